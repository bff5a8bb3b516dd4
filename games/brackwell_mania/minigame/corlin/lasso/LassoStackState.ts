import { playThrough } from 'corvail-common/state/sequence';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import type { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import type { Tween } from 'engine/Tween';
import type { Snatch } from 'games/brackwell_mania/component/Snatch';
import { takes } from 'games/brackwell_mania/minigame/corlin/component/corlinFiles';
import { Cracker } from 'games/brackwell_mania/minigame/corlin/component/Cracker';
import { Item } from 'games/brackwell_mania/minigame/corlin/component/Item';
import { LassoConfig } from 'games/brackwell_mania/minigame/corlin/lasso/LassoConfig';
import { LassoDifficultyConfig } from 'games/brackwell_mania/minigame/corlin/lasso/LassoDifficultyConfig';
import { GameBaseState } from 'games/brackwell_mania/state/GameBaseState';

const CRATE = 10;
/** In shares of the screen's width. */
const ITEM_WIDTH = 0.5;
const CRACKER_WIDTH = 0.65;
const FARTHEST_ASIDE = 0.03;
/** How far items reach into the one below, in shares of the screen's height: a new one, and one that has dropped. */
const NEW_OVERLAP = 0.0025;
const OVERLAP = 0.005;
const BLAST_MS = 500;

/** The load on the train: how it grows, what a pull leaves behind, and its crackers. */
export abstract class LassoStackState extends GameBaseState {
  config = new LassoConfig();
  difficultyConfig = new LassoDifficultyConfig();
  numThrowsLeft = 0;
  /** Pulls until the lowest cracker in sight explodes. */
  throwsUntilExplosion = 0;
  /** They count bundles only. */
  itemsGeneratedSinceLastCracker = 0;
  itemsGeneratedSinceLastCrate = 0;
  /** Its items from the top one down. Its place is that of the lowest one's foot. */
  protected stack!: Group;
  protected snatch!: Snatch;
  protected pullRope!: Sprite;

  get items(): readonly Item[] {
    return this.stack.children as readonly Item[];
  }

  getRandomItemValue(): number {
    const { config, game: { random } } = this;
    if (this.difficultyConfig.isCrackerEnabled) {
      if (random.real() > 0.75 && this.itemsGeneratedSinceLastCracker > config.minItemsBetweenCrackers) {
        this.itemsGeneratedSinceLastCracker = 0;
        return 0;
      }
      if (random.real() < 0.75 && this.itemsGeneratedSinceLastCrate > config.minItemsBetweenCrates) return this.nextCrate();
    } else if (random.real() > 0.6 && this.itemsGeneratedSinceLastCrate >= config.minItemsBetweenCrates) {
      return this.nextCrate();
    }
    this.itemsGeneratedSinceLastCracker++;
    this.itemsGeneratedSinceLastCrate++;
    return random.pick([1, 2]);
  }

  /** Puts an item on top, and more until the stack reaches far out of sight. `i`: how many there are. */
  addItem(i: number, value: number): void {
    const { game, stack } = this;
    const { width, height, random } = game;
    const farthest = width * FARTHEST_ASIDE;
    const offset = i === 0 ? 0 : random.integer(-farthest, farthest);
    const base = i === 0 ? 0 : this.items[0].top;
    const item = value === 0 ? new Cracker(game, offset) : new Item(game, offset, value);
    scaleToSingleBound(item, width * (value === 0 ? CRACKER_WIDTH : ITEM_WIDTH));
    item.x = offset;
    item.y = base + height * NEW_OVERLAP;
    stack.addAt(item, 0);
    if (base >= -1.5 * stack.y) this.addItem(this.items.length, this.getRandomItemValue());
  }

  async showPullAnimation(targetY: number): Promise<void> {
    const { pullRope } = this;
    this.sound.playRandom(takes('corlin-pull-lasso'));
    pullRope.top = targetY - pullRope.height * 0.2;
    pullRope.visible = true;
    await PromiseUtil.animation(pullRope.play('pull'), this.shutdownSignal);
    pullRope.visible = false;
  }

  /** Until a copy of the item has flown past the player. The item itself is only taken off. */
  async pullItemTowardsCamera(selectedItem: Item): Promise<void> {
    const { game, stack, tweens, shutdownSignal } = this;
    const { width, height } = game;
    const duration = this.config.pullDurationMs;
    const bottom = stack.y + selectedItem.y;
    stack.remove(selectedItem);
    selectedItem.visible = false;
    await this.dropStackBranched();

    const copy = this.add.existing(new Sprite(game, width / 2, bottom, `target-dropping-${selectedItem.value}`));
    copy.anchor.set(0.5);
    scaleToSingleBound(copy, selectedItem.width);
    void this.animateSnatch(selectedItem, bottom);
    tweens.to(copy, { scale: width / copy.naturalWidth, angle: -200 }, { duration });
    tweens.to(copy, { alpha: 0 }, { duration: duration * 0.25, delay: duration * 0.75 });
    await PromiseUtil.tween2(tweens.sequence(copy, [
      { values: { y: bottom + height * 0.25 }, duration: duration * 0.1, easing: Easing.Sine.In },
      { values: { y: bottom - height * 0.08 }, duration: duration * 0.25, easing: Easing.Sine.Out },
      { values: { y: height * 1.25 }, duration: duration * 0.65, easing: Easing.Sine.In },
    ]), shutdownSignal);
    copy.destroy();
  }

  /** Closes the gap a moment later, and doesn't wait for it. */
  async dropStackBranched(): Promise<void> {
    await PromiseUtil.time(this.game, this.config.pullDurationMs * 0.3, this.shutdownSignal);
    playThrough(this.dropStack());
  }

  /** Brings every item down onto the one below it. */
  async dropStack(): Promise<void> {
    const overlap = this.game.height * OVERLAP;
    const drops: Tween[] = [];
    let base = 0;
    for (const item of [...this.items].reverse()) {
      const from = item.y;
      item.y = base + overlap;
      base = item.top;
      // None starts yet: it would lift the item again, under the one that is placed next.
      if (item.y !== from) {
        drops.push(this.tweens.from(item, { y: from }, { duration: this.config.stackDropTimeMs, easing: Easing.Sine.In, autoStart: false }));
      }
    }
    await Promise.all(drops.map((drop) => PromiseUtil.tween2(drop.start(), this.shutdownSignal)));
  }

  async animateSnatch(item: Item, bottom: number): Promise<void> {
    this.putSnatchOnTop();
    await this.snatch.show(this.stack.x + item.x, bottom - item.height / 2, 1.125);
  }

  putSnatchOnTop(): void {
    this.snatch.bringToTop();
  }

  isLastCrackerOnScreen(): boolean {
    const cracker = this.lowestCracker;
    return cracker !== undefined && this.stack.y + cracker.y > 0;
  }

  async explodeLastCracker(): Promise<void> {
    const cracker = this.lowestCracker;
    if (!cracker) return;
    await this.explode(cracker);
    cracker.destroy();
  }

  /** The cracker itself stays its caller's. */
  async explode(explodedItem: Item): Promise<void> {
    this.sound.play('corlin-cracker-explode');
    this.throwsUntilExplosion = this.config.crackerMaxThrows;
    const items = this.getExplodingItems(explodedItem);
    await this.animateExplosion(items);
    this.addItem(this.items.length, this.getRandomItemValue());
    for (const item of items) if (item !== explodedItem) item.destroy();
    await this.dropStack();
  }

  /** The cracker and those below it. Another cracker among them reaches on from its own place. */
  getExplodingItems(cracker: Item): Item[] {
    const { items, config: { crackerBlowDistance } } = this;
    const first = items.indexOf(cracker);
    let last = first;
    for (let place = first; place <= last && place < items.length; place++) {
      if (items[place] instanceof Cracker) last = place + crackerBlowDistance;
    }
    return items.slice(first, last + 1);
  }

  /** Crackers burst; the others fly off, to the right and to the left in turns. */
  async animateExplosion(items: readonly Item[]): Promise<void> {
    const { stack, tweens, game: { width } } = this;
    const ends = [this.cameraShake(0.02, BLAST_MS)];
    let side = 1;
    for (const item of items) {
      if (item instanceof Cracker) {
        this.addBlast(stack.x + item.x, stack.y + item.centerY);
        stack.remove(item);
        continue;
      }
      this.add.existing(item);
      item.x += stack.x;
      item.y += stack.y;
      item.visible = true;
      const flight = tweens.to(item, { x: item.x + side * width, angle: side * 180 }, { duration: BLAST_MS });
      ends.push(PromiseUtil.tween2(flight, this.shutdownSignal));
      side = -side;
    }
    await Promise.all(ends);
  }

  async cameraShake(intensity: number, durationMS: number): Promise<void> {
    this.camera.shake(intensity, durationMS);
    await PromiseUtil.time(this.game, durationMS, this.shutdownSignal);
  }

  private get lowestCracker(): Cracker | undefined {
    return this.items.filter((item) => item instanceof Cracker).at(-1);
  }

  private nextCrate(): number {
    this.itemsGeneratedSinceLastCrate = 0;
    return CRATE;
  }

  private addBlast(x: number, y: number): void {
    const { game } = this;
    const blast = this.add.existing(new Sprite(game, x, y, 'lasso-explosion'));
    blast.anchor.set(0.5);
    scaleToSingleBound(blast, game.width * 2);
    blast.animations.add('burst', [0, 1, 2, 3, 4, 5], 10).onComplete.addOnce(() => blast.destroy());
    blast.play('burst');
  }
}
