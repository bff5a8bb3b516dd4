/*
 * Shows the cover picture at screen size, reports presses on it through `onPageClicked`, and folds
 * itself open when `turn` is called.
 */
import { EngineSignal } from 'engine/EngineSignal';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';
import type { TurnDirection } from 'games/zaffrins_flight/enum/TurnDirection';
import type { ITurnable } from 'games/zaffrins_flight/pages/ITurnable';
import { PageBend } from 'games/zaffrins_flight/pages/PageBend';

const TURN_DURATION_MS = 1400;

/** The book's cover, which folds open once. */
export class Cover extends Group implements ITurnable {
  readonly onPageClicked = new EngineSignal<[]>();
  private readonly image: Sprite;

  constructor(game: Game) {
    super(game, null);
    this.image = new Sprite(game, 0, 0, 'cover');
    this.image.width = game.width;
    this.image.height = game.height;
    this.image.events.onPress.add(() => this.onPageClicked.dispatch());
    this.add(new Group(game, null)).add(this.image);
  }

  set turnable(value: boolean) {
    // Presses are heard through the image, so switching its input switches the whole cover.
    this.image.inputEnabled = value;
  }

  /**
   * The cover has nothing to wait for, so it is ready at once.
   */
  async readyToTurn(): Promise<void> {}

  /**
   * The direction is ignored: the fold is the same for either, and the promise completes with it.
   */
  async turn(_direction: TurnDirection): Promise<void> {
    await this.add(new PageBend(this.game)).fold(this, TURN_DURATION_MS);
  }

  override destroy(): void {
    this.onPageClicked.dispose();
    super.destroy();
  }
}
