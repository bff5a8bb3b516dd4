import { shuffle } from 'corvail-common/util/CollectionUtil';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import type { Game } from 'engine/Game';
import { Snatch } from 'games/brackwell_mania/component/Snatch';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import { completedBanner } from 'games/brackwell_mania/minigame/poster/completedBanner';
import { Poster } from 'games/brackwell_mania/minigame/poster/Poster';
import { PosterDraggable } from 'games/brackwell_mania/minigame/poster/PosterDraggable';
import type { PosterData } from 'games/brackwell_mania/minigame/poster/posterFile';

const LOCK_MS = 350;
const GROW_MS = 120;
// Every loose thing is drawn with a border around it, and smaller than on the poster if it wouldn't fit its picture.
const LOOSE_BORDER = 30;
const WIDEST_LOOSE = 208;
/** From one thing's hop to the next. */
const HOP_MS = 200;
const HOP_SIZE = 1.15;

/** The things that are missing on the poster lie in the tray, and are dragged to their places. */
export class DragPosterGame extends Poster {
  /** How near a thing has to be dropped, on the screen. */
  readonly dropThreshold: number;
  /** In the order of the file. */
  readonly solvedItems: Sprite[] = [];
  /** From left to right. */
  readonly draggableItems: PosterDraggable[];
  numCompleted = 0;
  private readonly solvedGroup: Group;
  private readonly dragGroup: Group;
  private dragged?: PosterDraggable;

  constructor(game: Game, posterData: PosterData) {
    super(game, posterData);
    const { footerPanel, posterBackground: image } = this;
    this.dropThreshold = game.width * 0.15;
    this.solvedGroup = new Group(game, null);
    this.addAt(this.solvedGroup, 1);
    this.dragGroup = new Group(game, this.footerGroup);
    // In the picture's frame: on squarer screens it is narrower than the tray.
    this.dragGroup.x = -this.footerGroup.x;

    for (const { pos, solvedTag } of posterData.targetItems) {
      const solved = this.solvedGroup.add(new Sprite(game, pos.x * image.width, pos.y * image.height, solvedTag));
      solved.anchor.set(0.5);
      solved.scale.set(image.scale.x);
      solved.alpha = 0;
      this.solvedItems.push(solved);
    }

    const { length } = posterData.targetItems;
    const step = image.width / (length + 1);
    this.draggableItems = shuffle(posterData.targetItems.map(({ dragTag, pos }, id) => new PosterDraggable(game, dragTag, id, pos)));
    this.draggableItems.forEach((item, index) => {
      item.events.onDragStart.add(() => {
        // The finger on it rested, and has given way to this one without a word.
        if (this.dragged && this.dragged !== item) void this.onDraggableReleased(this.dragged);
        this.dragged = item;
        item.bringToTop();
        game.tweens.to(item, { scale: item.posterScale }, { duration: GROW_MS });
        this.dragStartSignal.dispatch();
      });
      item.events.onDragStop.add(() => void this.onDraggableReleased(item));
      item.anchor.set(0.5);
      scaleToBounds(item, image.width / length, game.height * 0.15);
      item.trayScale = item.scale.x;
      item.posterScale = image.scale.x * Math.max(1, (this.solvedItems[item.id].naturalWidth + LOOSE_BORDER) / WIDEST_LOOSE);
      item.snapPoint = { x: step * (index + 1), y: footerPanel.centerY };
      this.dragGroup.add(item);
    });
  }

  /** Things that move by themselves or are in their places stay as they are. */
  override set enabled(value: boolean) {
    for (const item of this.draggableItems) if (item.inputEnabled) item.draggable = value;
  }

  async onDraggableReleased(item: PosterDraggable): Promise<void> {
    const { game, solvedItems } = this;
    const { tweens } = game;
    this.dragged = undefined;
    item.inputEnabled = false;
    const solved = solvedItems[item.id];
    tweens.stopAllOf(item);
    const { x, y } = item.worldPosition;
    const place = solved.worldPosition;
    if (Math.hypot(x - place.x, y - place.y) < this.dropThreshold) {
      await Promise.all([
        tweens.to(item, { x: solved.x, y: solved.y, scale: item.posterScale }, { duration: LOCK_MS, easing: Easing.Sine.InOut }),
        tweens.to(solved, { alpha: 1 }, { duration: LOCK_MS }),
        tweens.to(item, { alpha: 0 }, { duration: LOCK_MS }),
      ].map((tween) => PromiseUtil.tween2(tween)));
      await this.onItemCompleted();
      return;
    }
    game.sound.play('invalid_location');
    const { snapPoint, trayScale } = item;
    await PromiseUtil.tween2(tweens.to(item, { x: snapPoint.x, y: snapPoint.y, scale: trayScale }, { duration: LOCK_MS, easing: Easing.Elastic.Out }));
    item.inputEnabled = true;
  }

  async onItemCompleted(): Promise<void> {
    this.numCompleted++;
    this.trackScore();
    if (this.numCompleted === this.solvedItems.length) await this.onPosterCompleted();
    else this.game.sound.play('valid_location');
  }

  async onPosterCompleted(): Promise<void> {
    const { game } = this;
    GameController.Instance.state.addCompletedPoster(this.posterData.id);
    const banner = this.add(completedBanner(this.posterBackground));
    const scale = banner.scale.x;
    banner.scale.set(5);
    game.sound.play('jigsaw_complete');
    await PromiseUtil.tween2(game.tweens.to(banner, { scale }, { duration: LOCK_MS, easing: Easing.Back.Out }));
    this.completeSignal.dispatch();
    await this.celebrate();
  }

  /** One thing after the other hops in a burst of stars, while the poster goes back to its card. */
  private async celebrate(): Promise<void> {
    const { game, solvedItems } = this;
    const stars = this.addAt(new Snatch(game), 1);
    for (const item of solvedItems) {
      // The party may have left meanwhile.
      if (!this.exists) return;
      void stars.show(item.x, item.y, 0.7);
      game.tweens.to(item, { scale: item.scale.x * HOP_SIZE }, { duration: HOP_MS / 2, yoyo: true });
      await PromiseUtil.time(game, HOP_MS);
    }
  }

  /** Rides along with the next save. */
  trackScore(): void {
    const { numCompleted, saveData } = this;
    saveData.scorePendingResultsScreen = numCompleted;
    saveData.highscore = Math.max(saveData.highscore, numCompleted);
  }
}
