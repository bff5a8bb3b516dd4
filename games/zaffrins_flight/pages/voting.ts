import { GameController } from 'games/zaffrins_flight/logic/GameController';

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
