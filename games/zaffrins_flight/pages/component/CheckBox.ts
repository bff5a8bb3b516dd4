/*
 * Lays a tick over a box, both centred on the origin, and starts with the tick hidden.
 */
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';

/** Shows whether something is chosen. What is tapped to choose it is the owner's. */
export class CheckBox extends Group {
  private readonly checkMark: Sprite;

  constructor(game: Game) {
    super(game, null);
    const box = this.add(new Sprite(game, 0, 0, 'checkbox_background'));
    box.anchor.set(0.5);
    this.checkMark = this.add(new Sprite(game, 0, 0, 'selection_tick'));
    this.checkMark.anchor.set(0.5);
    scaleToBounds(this.checkMark, box.width, box.height);
    this.checkMark.visible = false;
  }

  /**
   * Has no getter, so reading it gives undefined: an owner that needs the choice again must keep
   * it itself.
   */
  set selected(value: boolean) {
    this.checkMark.visible = value;
  }
}
