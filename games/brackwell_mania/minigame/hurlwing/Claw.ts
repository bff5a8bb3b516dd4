/*
 * Draws a claw on a cord that is as long as the screen is high, so that it never shows its upper
 * end, and switches between the closed frame 0 and the open frame 1.
 */
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { TileSprite } from 'engine/display/TileSprite';
import type { Game } from 'engine/Game';

/** Lowers the alien onto the board. */
export class Claw extends Group {
  private readonly claw: Sprite;

  constructor(game: Game) {
    super(game);
    const { width, height } = game;
    this.claw = this.add(new Sprite(game, 0, 0, 'claw'));
    this.claw.anchor.set(0.25, 0.5);
    this.claw.scale.set((0.2 * width) / this.claw.naturalWidth);
    const cord = this.add(new TileSprite(game, 0, 0, 0.03 * this.claw.width, height, 'claw-cord'));
    cord.tileScale.set(cord.width / cord.tileWidth, cord.width / cord.tileWidth);
    // Measured after the claw was scaled: the cord starts at 0.49 of its width and is 0.03 wide,
    // so it hangs near the middle.
    cord.left = this.claw.left + 0.49 * this.claw.width;
    cord.bottom = this.claw.top;
  }

  /** Its place when it hangs just above the screen. */
  get hiddenY(): number {
    return -this.claw.bottom;
  }

  open(): void {
    this.claw.frame = 1;
  }

  close(): void {
    this.claw.frame = 0;
  }
}
