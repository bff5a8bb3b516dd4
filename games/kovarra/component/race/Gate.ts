/*
 * Shows an animated ring with a hit box smaller than its picture. A hit speeds up the animation
 * and takes the box out of the physics, while the picture stays. Destroying the gate removes the
 * box as well if it is still there.
 */
import type { Body } from 'engine/Body';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';
import { Rectangle } from 'engine/geometry';

const FRAMES = [5, 2, 4, 0, 3, 1];
/**
 * Shares of the picture's unscaled size.
 */
const HIT_BOX = { width: 0.2, height: 0.6 };

/** A ring to fly through. Its place is its top left corner. */
export class Gate extends Group {
  /** None once it was hit: a gate counts once. */
  hitBox?: Body;
  private readonly image: Sprite;

  constructor(game: EngineGame) {
    super(game, null);
    const image = (this.image = this.add(new Sprite(game, 0, 0, 'gate')));
    image.width = game.width * 0.2;
    image.scale.y = image.scale.x;
    image.animations.add('idle', FRAMES, 6, true);
    image.animations.add('hit', FRAMES, 24, true);
    image.play('idle');
    const { naturalWidth, naturalHeight } = image;
    const width = naturalWidth * HIT_BOX.width;
    const height = naturalHeight * HIT_BOX.height;
    // Centres the box: a picture of 200 by 300 gets one of 40 by 180 at 80, 60.
    this.hitBox = game.physics.add(image, { box: new Rectangle((naturalWidth - width) / 2, (naturalHeight - height) / 2, width, height) });
  }

  hitGate(): void {
    console.log('[Gate] hitGate()');
    this.image.play('hit');
    this.removeHitBox();
  }

  override destroy(): void {
    this.removeHitBox();
    super.destroy();
  }

  private removeHitBox(): void {
    if (this.hitBox) this.game.physics.remove(this.hitBox);
    // Cleared so that a destroy after a hit doesn't remove the same body twice.
    this.hitBox = undefined;
  }
}
