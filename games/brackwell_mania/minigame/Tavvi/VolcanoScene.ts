/*
 * Builds the landscape in layers and turns a single number, the volatility level, into what each
 * part of it shows. createScene() must run first, since it creates the parts and fills the lists
 * that the other methods walk through. setVolatilityState() is the way in after that: for levels 0
 * to 9 it looks up a row of LEVELS and hands its counts to the setters, and for level 10 it plays
 * the eruption. Ordinary levels start their animations without waiting for them, while the
 * eruption can be awaited to its end.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { shuffle } from 'corvail-common/util/CollectionUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Tween } from 'engine/Tween';
import type { IShakeableComponent } from 'games/brackwell_mania/minigame/Tavvi/component/IShakeableComponent';
import { LavaFlow } from 'games/brackwell_mania/minigame/Tavvi/component/LavaFlow';
import { MiniDino } from 'games/brackwell_mania/minigame/Tavvi/component/MiniDino';
import { Puff } from 'games/brackwell_mania/minigame/Tavvi/component/Puff';
import { EmoteState, TavviEmote } from 'games/brackwell_mania/minigame/Tavvi/component/TavviEmote';
import { TiledBg } from 'games/brackwell_mania/minigame/Tavvi/component/TiledBg';
import { sway } from 'games/brackwell_mania/minigame/Tavvi/component/Tremor';
import { Volcano } from 'games/brackwell_mania/minigame/Tavvi/component/Volcano';
import { GameBaseState } from 'games/brackwell_mania/state/GameBaseState';

/** Of every slat of the sky. */
export enum BackgroundFrame {
  NEUTRAL,
  ERUPTING,
}

/**
 * One row of LEVELS. The numbers say how many of each kind are active, and the setters switch the
 * rest off, so a row describes the whole scene and levels can be set in any order.
 */
interface Unrest {
  /**
   * Left out, the face is hidden.
   */
  face?: EmoteState;
  lavaBalloons: number;
  isVolcanoShaking: boolean;
  /**
   * Counted from the largest flow.
   */
  lavaFlows: number;
  miniDinos: number;
  /**
   * Counted from the foreground backwards: 1 moves only the foreground, 3 also the middle ground
   * and the small volcanoes.
   */
  grounds: number;
  /** The one puff that comes at once, in shares of the screen, or how many come by chance. */
  puffs?: readonly [x: number, y: number] | number;
}

/**
 * Shared by the rows from level 3 on, where all three flows and all three grounds are moving.
 */
const SHAKING = { isVolcanoShaking: true, lavaFlows: 3, grounds: 3 };

/** What each level shows, from a calm turn's start to its last moment. */
const LEVELS: readonly Unrest[] = [
  { lavaBalloons: 0, isVolcanoShaking: false, lavaFlows: 0, miniDinos: 3, grounds: 0 },
  { lavaBalloons: 0, isVolcanoShaking: false, lavaFlows: 1, miniDinos: 2, grounds: 1 },
  { lavaBalloons: 0, isVolcanoShaking: false, lavaFlows: 2, miniDinos: 2, grounds: 2 },
  { ...SHAKING, lavaBalloons: 0, miniDinos: 1 },
  { ...SHAKING, lavaBalloons: 1, miniDinos: 1, puffs: [0.45, 0.55] },
  { ...SHAKING, lavaBalloons: 2, miniDinos: 0, puffs: [0.5, 0.555] },
  { ...SHAKING, lavaBalloons: 3, miniDinos: 0, puffs: [0.556, 0.55] },
  { ...SHAKING, lavaBalloons: 3, miniDinos: 0, face: EmoteState.NEUTRAL },
  { ...SHAKING, lavaBalloons: 3, miniDinos: 0, face: EmoteState.WORRIED, puffs: 3 },
  { ...SHAKING, lavaBalloons: 3, miniDinos: 0, face: EmoteState.ABSOLUTELY_TERRIFIED, puffs: 3 },
];
/**
 * One past the last index of LEVELS, so it has no row there and is handled apart.
 */
export const ERUPTION_LEVEL = 10;
/**
 * The least time that the eruption takes; it lasts longer if one of its animations does.
 */
const ERUPTION_MS = 2000;

const LAVA_COLOR = 0x8f2a5c;

/** The land around the volcano, which grows more and more restless. */
export abstract class VolcanoScene extends GameBaseState {
  /** The level that the scene shows. */
  displayedVolatility = 0;
  tiledBg!: TiledBg;
  /** Balloons on their way into the crater, behind the mountain. */
  balloonInsertingLayer!: Group;
  mainVolcano!: Volcano;
  /** The largest first. */
  lavaFlows: LavaFlow[] = [];
  miniDinos: MiniDino[] = [];
  puffLayer!: Group;
  tutorialArrowRight!: Sprite;
  tutorialArrowLeft!: Sprite;
  balloonLayer!: Group;
  tavviEmote!: TavviEmote;
  /** The foreground first. */
  bgTweensToUpdate: Tween[] = [];
  componentsToShake: IShakeableComponent[] = [];
  puffMinMaxXPos: [number, number] = [0, 0];
  puffMinMaxYPos: [number, number] = [0, 0];

  /** From back to front. */
  protected createScene(): void {
    const { game, add } = this;
    const { width, height } = game;
    this.tiledBg = add.existing(new TiledBg(game, width));
    // Added before the mountain, so what is put into it is drawn behind.
    this.balloonInsertingLayer = add.existing(new Group(game));
    const miniVolcanoes = this.addWide('mini-volcanoes', 0.15, 0.59);
    const volcano = (this.mainVolcano = add.existing(new Volcano(game)));
    volcano.centerX = width / 2;
    volcano.top = height * 0.5;
    // Two dinosaurs are added before the middle ground, and the third before the foreground, so
    // that the ground added next covers them when they sink.
    const dinosBehind = [[0.25, 0.76], [0.68, 0.76]].map(([x, y]) => add.existing(new MiniDino(game, width * x, height * y)));
    const middleGround = this.addMiddleGround();
    const small = this.addLavaFlow(0.484, 0.085, 0.02);
    small.top = height * 0.71;
    const medium = this.addLavaFlow(0.724, 0.12, 0.015);
    medium.top = height * 0.76;
    this.miniDinos = [...dinosBehind, add.existing(new MiniDino(game, width * 0.08, height * 0.91))];
    const foreground = this.addWide('ground-1', 0.165, 0.874);
    // Added before the large flow to lie behind it, but drawn only after that flow has its place,
    // because the first rectangle is measured from the large and medium flows.
    const lavaBed = add.existing(new Graphics(game));
    const large = this.addLavaFlow(1, 0.165, 0.02);
    large.bottom = height;
    // Shows between the waves, and below the screen's edge in the eruption's shock.
    lavaBed.beginFill(LAVA_COLOR);
    lavaBed.rect(large.left + large.width * 0.28, medium.bottom - 6, large.width * 0.44, height * 0.05);
    lavaBed.rect(0, height, width, height * 0.05);
    lavaBed.endFill();
    // setShakingLavaFlows() counts from the start of this list, so the order decides which flow
    // trembles first.
    this.lavaFlows = [large, medium, small];

    this.puffLayer = add.existing(new Group(game));
    this.tutorialArrowRight = this.addTutorialArrow();
    this.tutorialArrowLeft = this.addTutorialArrow();
    // The arrow is anchored at its left end on the middle of the screen, so mirroring swings it
    // over to the left half.
    this.tutorialArrowLeft.scale.x *= -1;
    this.balloonLayer = add.existing(new Group(game));
    this.tavviEmote = add.existing(new TavviEmote(game, width * 1.05, height * 1.05));

    const shakes = [[foreground, 0.007, 150], [middleGround, 0.004, 200], [miniVolcanoes, 0.003, 250]] as const;
    // Nearer layers move further and faster: on a screen 1000 high, the foreground shifts by 7 in
    // 150 ms, and the small volcanoes by 3 in 250 ms.
    this.bgTweensToUpdate = shakes.map(([object, offset, duration]) => sway(object, { y: object.y + height * offset }, duration));
    this.componentsToShake = [small, medium, large, volcano, this.tavviEmote];
    // Random puffs appear in the middle 30% of the width, and within a tenth of the volcano's
    // width above or below its top.
    this.puffMinMaxXPos = [width * 0.35, width * 0.65];
    this.puffMinMaxYPos = [volcano.top - volcano.width * 0.1, volcano.top + volcano.width * 0.1];
    // Dinosaurs are created in view, so they have to be sent into hiding before one can come out.
    for (const dino of this.miniDinos) void dino.hide();
  }

  /**
   * Empties the lists, so that the state keeps no hold on objects of a scene that is closing.
   */
  protected forgetScene(): void {
    this.lavaFlows = [];
    this.miniDinos = [];
    this.bgTweensToUpdate = [];
    this.componentsToShake = [];
  }

  /** 0 is calm, 9 the last moment before the eruption, which is 10 and takes its time. */
  async setVolatilityState(level: number): Promise<void> {
    // Stored before any waiting, because the turn's update compares against it in the next frame.
    this.displayedVolatility = level;
    // Level 1 gives 1.2, level 5 gives 2 and level 9 gives 2.8. For level 10 the remainder is 0,
    // so the eruption runs at the usual speed of 1.
    const speed = level === 0 ? 0 : 1 + (level % ERUPTION_LEVEL) / 5;
    for (const component of this.componentsToShake) component.updateShake(speed);
    void this.tiledBg.changeState(BackgroundFrame.NEUTRAL);
    if (level === ERUPTION_LEVEL) {
      await this.erupt();
      return;
    }
    // The level has to be a whole number from 0 to 9 here; a fraction would find no row.
    const { face, lavaBalloons, isVolcanoShaking, lavaFlows, miniDinos, puffs, grounds } = LEVELS[level];
    // Not awaited, like the other animations of an ordinary level, so that all parts change
    // together.
    void (face === undefined ? this.tavviEmote.hide() : this.tavviEmote.show(face));
    void this.mainVolcano.setVisibleLavaBalloons(lavaBalloons);
    if (isVolcanoShaking) this.mainVolcano.startShake();
    else this.mainVolcano.stopShake();
    this.setShakingLavaFlows(lavaFlows);
    this.setVisibleMiniDinos(miniDinos);
    // A number asks for that many puffs at random; a pair asks for one puff at that place, without
    // delay.
    if (typeof puffs === 'number') void this.showPuffs(puffs);
    else if (puffs) void this.showPuffs(1, this.game.width * puffs[0], this.game.height * puffs[1], 0);
    this.setShakingBg(grounds, speed);
  }

  /**
   * The tweens past the count get speed 0, which holds them where they are instead of ending them,
   * so a later level can set them going again.
   */
  setShakingBg(count: number, speed: number): void {
    this.bgTweensToUpdate.forEach((tween, index) => this.updateTween(tween, index < count ? speed : 0));
  }

  setShakingLavaFlows(count: number): void {
    this.lavaFlows.forEach((flow, index) => {
      if (index < count) void flow.startShake();
      else flow.stopShake();
    });
  }

  /** Whichever they are. */
  setVisibleMiniDinos(count: number): void {
    // The order is drawn afresh at each call, so another dinosaur may come out even if the count
    // stays the same. One that is already where it should be ignores the call.
    shuffle(this.miniDinos).forEach((dino, index) => {
      // Up to two seconds, drawn for each one, so they don't all move at once.
      const delay = this.game.random.integer(0, 2000);
      void (index < count ? dino.show(delay) : dino.hide(delay));
    });
  }

  /** At random places and moments, unless these are given. */
  async showPuffs(count: number, centerX = 0, centerY = 0, delay?: number): Promise<void> {
    const { random } = this.game;
    const puffs = Array.from({ length: count }, () => {
      const x = random.integer(...this.puffMinMaxXPos);
      const y = random.integer(...this.puffMinMaxYPos);
      // A coordinate of 0 counts as not given and is replaced by the random one. The delay
      // differs: there 0 is kept, and only a missing value is drawn at random.
      const puff = this.puffLayer.add(new Puff(this.game, centerX || x, centerY || y));
      return puff.emit(delay ?? random.integer(0, 800));
    });
    // Finishes with the last puff, each of which destroys itself.
    await Promise.all(puffs);
  }

  updateTween(tween: Tween, speed: number): void {
    tween.speed = speed;
  }

  /**
   * Stops the grounds, sends the dinosaurs away and keeps every lava flow trembling, then waits
   * for the animations.
   */
  private async erupt(): Promise<void> {
    this.setShakingBg(0, 0);
    this.game.sound.play('volcano-explode');
    this.setVisibleMiniDinos(0);
    this.setShakingLavaFlows(3);
    // All of these start together and the slowest decides the end. The puffs take at most 800 ms
    // of delay and 500 ms of growth, so they fit within ERUPTION_MS.
    await Promise.all([
      this.tavviEmote.hide(),
      this.mainVolcano.playEruptAnimation(),
      this.tiledBg.changeState(BackgroundFrame.ERUPTING, 500),
      this.showPuffs(10),
      PromiseUtil.time(this.game, ERUPTION_MS),
    ]);
  }

  /** As wide as the screen; where that height doesn't allow it, it is stretched. */
  private addWide(key: string, maxHeight: number, top: number, layer?: Group): Sprite {
    const { width, height } = this.game;
    const picture = new Sprite(this.game, 0, 0, key);
    if (layer) layer.add(picture);
    else this.add.existing(picture);
    // Fitted first, which settles the height; setting the width afterwards may stretch the picture
    // sideways.
    scaleToBounds(picture, width, height * maxHeight);
    picture.width = width;
    picture.top = height * top;
    return picture;
  }

  /** With a palm on each side. */
  private addMiddleGround(): Group {
    const layer = this.add.existing(new Group(this.game));
    const ground = this.addWide('ground-2', 0.3, 0.61, layer);
    const addPalm = (key: string, maxHeight: number, anchorX: number): Sprite => {
      const palm = layer.add(new Sprite(this.game, 0, 0, key));
      // The anchor lies near the foot, so the palm sways about its base and not about its middle.
      palm.anchor.set(anchorX, 0.92);
      scaleToBounds(palm, this.game.width * 0.3, this.game.height * maxHeight);
      return palm;
    };
    const left = addPalm('tree-tilt-right', 0.28, 0.5);
    left.right = ground.left + ground.width * 0.2;
    left.bottom = ground.bottom;
    sway(left, { angle: 8 }, 5000);
    const right = addPalm('tree-tilt-left', 0.3, 0.87);
    right.left = ground.left + ground.width * 0.7;
    right.bottom = ground.top + ground.height * 0.865;
    // Leans the other way from the left palm, and with a different duration, so the two don't move
    // in step.
    sway(right, { angle: -8 }, 4500);
    return layer;
  }

  /**
   * Width, height and shake offset are shares of the screen, turned into pixels here.
   */
  private addLavaFlow(maxWidth: number, maxHeight: number, shakeOffset: number): LavaFlow {
    const { width, height } = this.game;
    const flow = this.add.existing(new LavaFlow(this.game, width * maxWidth, height * maxHeight, height * shakeOffset));
    flow.centerX = width / 2;
    return flow;
  }

  private addTutorialArrow(): Sprite {
    const { width, height } = this.game;
    const arrow = this.add.existing(new Sprite(this.game, width / 2, this.mainVolcano.top, 'arrow-right'));
    arrow.anchor.set(0, 1);
    scaleToBounds(arrow, width / 2, height);
    // Unseen until a turn begins and makes it blink.
    arrow.alpha = 0;
    return arrow;
  }
}
