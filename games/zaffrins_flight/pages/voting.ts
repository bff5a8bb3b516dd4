import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { TextUtil } from 'corvail-common/util/TextUtil';
import type { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/zaffrins_flight/Game';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import { bookText } from 'games/zaffrins_flight/pages/bookText';

/**
 * The votes on the tapped answer after the tap: one more, until there are as many votes as players; then one less.
 * Nobody says who taps.
 */
export function votesAfterTap(votes: readonly number[], tapped: number): number {
  const cast = votes.reduce((sum, count) => sum + count, 0);
  return cast < GameController.Instance.players.length ? votes[tapped] + 1 : Math.max(0, votes[tapped] - 1);
}

/** To be told of every tap's outcome. */
export function checkUnanimity(votes: number): void {
  const { players, achievementManager } = GameController.Instance;
  if (votes === players.length) void achievementManager.onUnanimousDecision();
}

/** Calls for the votes, below the last answer. */
export function voteInstruction(game: EngineGame, answersBottom: number): Text {
  const phrase = LocalizationManager.Instance.text('instructions.everybody_add_your_vote');
  const instruction = bookText(game, phrase, { size: 25, color: Game.TEXT_COLOR_RED });
  TextUtil.evenOutLines(instruction, game.width * 0.6);
  instruction.centerX = game.width / 2;
  // On a tablet the answers reach further down than that.
  instruction.top = answersBottom + Math.max(0, game.height * 0.9 - answersBottom) * 0.4;
  return instruction;
}
