import { Group } from 'engine/display/Group';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/kovarra/Game';

/** Tells how many parts a play has earned. Its place is the middle of its upper edge. */
export class RewardPanel extends Group {
  constructor(game: EngineGame, upgrades: number) {
    super(game);
    const text = this.add(new Text(game, 0, 0, `+${upgrades}`, { ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_LARGE }));
    text.anchor.set(0.5, 0);
  }
}
