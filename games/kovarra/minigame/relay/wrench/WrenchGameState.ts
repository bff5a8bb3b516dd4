/*
 * Lets tools and junk drift over the screen while a panel asks for one tool after another. update
 * moves whatever is in itemsToMove, and play runs beside it as an async loop: show the clue, wait
 * for a press on that tool, send it into the toolbox, hide the clue. The two share the list of
 * moving items, so a caught tool has to leave it before its flight. Time may run out during a
 * wait, which is why isGamePlaying is looked at again afterwards.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { chance } from 'corvail-common/util/chance';
import { shuffle } from 'corvail-common/util/CollectionUtil';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToCover, scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { Clock } from 'engine/Clock';
import { Easing } from 'engine/Easing';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { type PointLike, Rectangle } from 'engine/geometry';
import type { TimedEvent } from 'engine/TimedEvent';
import { Game } from 'games/kovarra/Game';
import { addFullScreen } from 'games/kovarra/component/addFullScreen';
import { introOf } from 'games/kovarra/minigame/relay/introOf';
import { RelayGameState } from 'games/kovarra/minigame/relay/RelayGameState';
import { playThrough } from 'corvail-common/state/sequence';

interface TargetItem {
  item: Sprite;
  /** The picture by which the player is asked for it. */
  clueTag: string;
}

interface MovingItem {
  item: Sprite;
  /** A direction, of length 1. */
  velocity: PointLike;
}

const NUMBERS = [1, 2, 3, 4, 5];
/**
 * Of each of the five kinds, so fifteen pieces of junk float among the five tools.
 */
const JUNK_COPIES = 3;
const IMAGES: Readonly<Record<string, string>> = {
  'wrench-background': 'minigame/relay/wrench/wrench_bg.jpg',
  toolbox: 'minigame/relay/wrench/Toolbox.png',
  'bg-frame': 'common/bg-frame.png',
  'clue-panel': 'minigame/relay/wrench/Clue_Panel.png',
  ...Object.fromEntries(NUMBERS.flatMap((number) => [
    [`item${number}`, `minigame/relay/wrench/Item_0${number}.png`],
    [`clue${number}`, `minigame/relay/wrench/Item_0${number}_Find.png`],
    [`junk${number}`, `minigame/relay/wrench/DummyItem_0${number}.png`],
  ])),
};
/** The width of the screen for which the items are drawn. */
const DRAWN_FOR_WIDTH = 980;
/** A tool's length, in its picture's own units. Fingers reach no further, or random taps would catch them all. */
const REACH = 250;
/** In shares of the screen's height: there stands the clue, and there the items turn back. */
const CLUE_Y = 0.85;
/**
 * The clue vanishes for 100 ms once in every 800 ms.
 */
const BLINK = { everyMs: 800, ms: 100 };
/** Behind the background, whose corners come into sight when it turns. */
const WALL_COLOUR = 0x111c47;

/** A repair of the relay: catch five tools that float about among other things, each when it is asked for. */
export class WrenchGameState extends RelayGameState {
  /** Units in a millisecond. */
  static readonly DRIFT_SPEED = 0.3;
  static readonly CLUE_FADE_TIME_MS = 150;

  /**
   * Holds tools and junk alike. createItems appends to it, so init has to empty it; targetItems
   * needs no such reset, since it is assigned anew.
   */
  itemsToMove: MovingItem[] = [];
  /** Still to be caught; the first is asked for. */
  targetItems: TargetItem[] = [];
  toolBox!: Sprite;
  cluePanel!: Group;
  findText!: Text;
  clue!: Sprite;
  clueBlinkTimer?: TimedEvent;

  static override unloadAssets(game: EngineGame): void {
    for (const key of Object.keys(IMAGES)) game.cache.removeImage(key);
  }

  override init(): void {
    super.init();
    this.itemsToMove = [];
    this.clueBlinkTimer = undefined;
    this.paintWall(WALL_COLOUR);
  }

  override preload(): void {
    super.preload();
    for (const [key, file] of Object.entries(IMAGES)) this.load.image(key, `assets/${file}`);
  }

  override create(): void {
    const { game } = this;
    const { width, height } = game;
    const background = this.addCentred('wrench-background', width / 2, height / 2);
    scaleToCover(background, width, height);
    this.sway(background, 15_000);
    this.toolBox = this.addCentred('toolbox', width / 2, 0);
    scaleToSingleBound(this.toolBox, width * 0.8);
    this.toolBox.bottom = height;
    this.sway(this.toolBox, 12_000);
    // Added before the frame and the clue panel so that the items pass behind them, though it is
    // filled later.
    const items = this.add.existing(new Group(game));
    addFullScreen(this, 'bg-frame');
    this.createCluePanel();
    this.createItems(items);
    this.introText = introOf('wrench');
    super.create();
  }

  override beginGame(): void {
    super.beginGame();
    playThrough(this.play());
  }

  override update(): void {
    super.update();
    const { width, height } = this.game;
    // The distance for one fixed step, the same for all items because their velocities have length
    // 1.
    const way = Clock.STEP_MS * WrenchGameState.DRIFT_SPEED;
    for (const { item, velocity } of this.itemsToMove) {
      item.x += velocity.x * way;
      item.y += velocity.y * way;
      velocity.x = turnedBack(velocity.x, item.x, width);
      velocity.y = turnedBack(velocity.y, item.y, height * CLUE_Y);
    }
  }

  override onGameOver(won: boolean): void {
    // After a win play has already hidden the last clue, so this is needed just for a loss, which
    // can come while a clue is on show.
    if (!won) playThrough(this.hideTarget());
    super.onGameOver(won);
  }

  async showTarget({ clueTag }: TargetItem): Promise<void> {
    const { clue, findText, tweens } = this;
    const options = { duration: WrenchGameState.CLUE_FADE_TIME_MS, easing: Easing.Sine.In };
    clue.setPicture(clueTag);
    findText.visible = true;
    tweens.to(findText, { alpha: 1 }, options);
    await PromiseUtil.tween2(tweens.to(this.cluePanel, { scale: 1 }, options), this.shutdownSignal);
    // The game may have been lost during the fade. hideTarget has then already run, and a blink
    // timer started now would bring the clue back with nothing left to remove it.
    if (!this.isGamePlaying) return;
    clue.visible = true;
    this.clueBlinkTimer = this.time.repeat(BLINK.everyMs, () => playThrough(this.blink()));
  }

  async hideTarget(): Promise<void> {
    const { clue, findText, tweens } = this;
    const options = { duration: WrenchGameState.CLUE_FADE_TIME_MS, easing: Easing.Sine.Out };
    this.time.remove(this.clueBlinkTimer);
    // Clearing the field also tells a blink that is halfway through its pause not to show the clue
    // again.
    this.clueBlinkTimer = undefined;
    clue.visible = findText.visible = false;
    // Unseen, as the text is already invisible, but it brings alpha back to 0 so that the next
    // showTarget can fade it in.
    tweens.to(findText, { alpha: 0 }, options);
    await PromiseUtil.tween2(tweens.to(this.cluePanel, { scale: 0 }, options), this.shutdownSignal);
  }

  private async play(): Promise<void> {
    shuffle(this.targetItems);
    while (this.targetItems.length > 0) {
      const [target] = this.targetItems;
      await this.showTarget(target);
      // Tools get their input one at a time, when they are asked for, so a press on a later tool
      // doesn't count.
      target.item.inputEnabled = true;
      await PromiseUtil.signal(target.item.events.onPress, this.shutdownSignal);
      await this.putAway(target.item);
      this.targetItems.shift();
      await this.hideTarget();
      // The time ran out meanwhile.
      if (!this.isGamePlaying) return;
    }
    this.onGameOver(true);
  }

  /**
   * Input goes off first, so a second tap can't count. The endless spin must stop before the
   * sprite is destroyed, and the item leaves the moving list because update would otherwise keep
   * pushing it off its flight path.
   */
  private async putAway(item: Sprite): Promise<void> {
    const { toolBox, tweens } = this;
    item.inputEnabled = false;
    this.sound.play('wrenchgame_tap_corrrect');
    tweens.stopAllOf(item);
    this.itemsToMove = this.itemsToMove.filter((moving) => moving.item !== item);
    const flight = tweens.to(item, { x: toolBox.centerX, y: toolBox.top + toolBox.height * 0.4, alpha: 0 }, { duration: 300, easing: Easing.Sine.InOut });
    await PromiseUtil.tween2(flight, this.shutdownSignal);
    item.destroy();
  }

  private async blink(): Promise<void> {
    this.clue.visible = false;
    await PromiseUtil.time(this.game, BLINK.ms, this.shutdownSignal);
    if (this.clueBlinkTimer) this.clue.visible = true;
  }

  private addCentred(key: string, x: number, y: number): Sprite {
    const picture = this.add.existing(new Sprite(this.game, x, y, key));
    picture.anchor.set(0.5);
    return picture;
  }

  private sway(picture: Sprite, duration: number): void {
    this.tweens.to(picture, { angle: chance().pick([-15, 15]) }, { duration, easing: Easing.Sine.InOut, yoyo: true, repeat: Infinity });
  }

  private createCluePanel(): void {
    const { game } = this;
    const { width, height } = game;
    this.cluePanel = this.add.existing(new Group(game));
    const sign = this.cluePanel.add(new Sprite(game, 0, 0, 'clue-panel'));
    scaleToSingleBound(sign, width * 0.3);
    sign.anchor.set(0.5);
    this.cluePanel.x = width / 2;
    this.cluePanel.y = height * CLUE_Y;
    this.findText = this.add.existing(new Text(game, width / 2, this.cluePanel.bottom, LocalizationManager.Instance.text('relay.wrench_find'), {
      ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_EXTRA_LARGE,
    }));
    this.findText.anchor.set(0.5);
    // Squarer screens end above the sign's lower edge.
    this.findText.bottom = Math.min(this.findText.bottom, height);
    this.findText.alpha = 0;
    this.clue = this.addCentred('clue1', width / 2, height * CLUE_Y);
    scaleToSingleBound(this.clue, this.cluePanel.width);
    this.clue.visible = false;
    // Shrunk last: the text's place and the clue's size above are measured from the panel at full
    // size. showTarget later grows it back to 1.
    this.cluePanel.scale.set(0);
  }

  private createItems(layer: Group): void {
    const { width, height } = this.game;
    const create = (key: string): Sprite => {
      const item = new Sprite(this.game, width * chance().real(), height * CLUE_Y * chance().real(), key);
      item.anchor.set(0.5);
      item.scale.set(width / DRAWN_FOR_WIDTH);
      return item;
    };
    this.targetItems = NUMBERS.map((number) => ({ item: create(`item${number}`), clueTag: `clue${number}` }));
    // Centred on the item and scaled with it. On a screen 490 wide the items have scale 0.5, so
    // the area measures 125 across there.
    for (const { item } of this.targetItems) item.hitArea = new Rectangle(-REACH / 2, -REACH / 2, REACH, REACH);
    const junk = NUMBERS.flatMap((number) => Array.from({ length: JUNK_COPIES }, () => create(`junk${number}`)));
    // Mixed before they are added, so tools may lie under junk as well as over it.
    for (const item of shuffle([...this.targetItems.map((target) => target.item), ...junk])) {
      layer.add(item);
      // A whole turn in either direction ends where it began, so the repeats join without a jump.
      this.tweens.to(item, { angle: chance().pick([-360, 360]) }, { duration: chance().between(4000, 10_000), repeat: Infinity });
      // Never far from one of the diagonals.
      const angle = ((chance().between(22.5, 67.5) + chance().pick([0, 90, 180, 270])) * Math.PI) / 180;
      // The sine and cosine of one angle give a direction of length 1. For 30 + 90 = 120 degrees
      // it is x = -0.87, y = -0.5, up and to the left. Neither part falls below about 0.38 in
      // size, so no item creeps along an edge.
      this.itemsToMove.push({ item, velocity: { x: -Math.sin(angle), y: Math.cos(angle) } });
    }
  }
}

/** Whoever is outside comes back in. */
function turnedBack(speed: number, place: number, end: number): number {
  // Sets the sign by the side that was crossed instead of flipping it. An item still outside after
  // the next step then keeps heading inwards, where a flip would send it out again: at place -3 a
  // speed of -0.5 becomes 0.5 and stays 0.5 at place -1.
  if (place < 0) return Math.abs(speed);
  return place > end ? -Math.abs(speed) : speed;
}
