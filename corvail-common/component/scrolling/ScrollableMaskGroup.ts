import type { DisplayObject } from 'engine/display/DisplayObject';
import { Graphics } from 'engine/display/Graphics';
import type { Game } from 'engine/Game';
import type { IScrollableGroupSettings } from 'corvail-common/component/scrolling/IScrollableGroupSettings';
import { ScrollableGroup } from 'corvail-common/component/scrolling/ScrollableGroup';

/** Hides the contents outside the view. */
export class ScrollableMaskGroup extends ScrollableGroup {
  /** Stands on the world by itself. */
  private readonly contentMask: Graphics;

  constructor(
    game: Game, viewableWidth: number, viewableHeight: number,
    settings?: Partial<IScrollableGroupSettings> | null, parent: DisplayObject | null = null,
  ) {
    super(game, viewableWidth, viewableHeight, settings, parent);
    this.contentMask = game.add.graphics().beginFill(0x000000, 0).rect(0, 0, viewableWidth, viewableHeight);
    this._contents.mask = this.contentMask;
  }

  /** To be called whenever the group's place on the screen has changed. */
  updateMaskPosition(): void {
    const { x, y } = this.worldPosition;
    this.contentMask.x = x;
    this.contentMask.y = y;
  }
}
