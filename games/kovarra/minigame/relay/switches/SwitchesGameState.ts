/*
 * Lays out a grid of twenty switches and ends the game as won once they are all on. A press goes
 * through onSwitchFlipped, which toggles the switch, shows a ring if it went on, and then either
 * finishes the game or rolls for others to fall back. The state of play lives in the switches
 * themselves, so the win is found by asking them and no separate count has to be kept in step.
 */
import { chance } from 'corvail-common/util/chance';
import { shuffle } from 'corvail-common/util/CollectionUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';
import { addFullScreen } from 'games/kovarra/component/addFullScreen';
import { introOf } from 'games/kovarra/minigame/relay/introOf';
import { RelayGameState } from 'games/kovarra/minigame/relay/RelayGameState';

const FOLDER = 'assets/minigame/relay/switches';
const CLICKS = ['click_switch1', 'click_switch2', 'click_switch3', 'click_switch4'];
/** Middles of the first and the last switch, in shares of the screen. */
const PANEL = { left: 0.225, right: 0.775, top: 0.225, bottom: 0.865 };

/**
 * Keeps its state apart from its picture: state changes at once, while the five frames take a
 * quarter of a second to follow at 20 frames a second. Game logic must therefore ask isDown and
 * not look at the frame.
 */
export class Switch extends Sprite {
  static readonly A_TO_ON = 'to-on';
  static readonly A_TO_OFF = 'to-off';
  static readonly FPS = 20;

  /** True: on. */
  state = false;

  constructor(game: EngineGame, x: number, y: number) {
    super(game, x, y, 'switches-buttons', 0);
    this.putDown();
    this.animations.add(Switch.A_TO_ON, [0, 1, 2, 3, 4], Switch.FPS);
    this.animations.add(Switch.A_TO_OFF, [4, 3, 2, 1, 0], Switch.FPS);
  }

  /** Off at once. */
  putDown(): void {
    this.state = false;
    this.frame = 0;
  }

  /** True: on. */
  isDown(): boolean {
    return this.state;
  }

  setIsDown(down: boolean): void {
    // Setting the state it already has does nothing, so the animation isn't played again.
    if (this.state === down) return;
    this.state = down;
    this.play(down ? Switch.A_TO_ON : Switch.A_TO_OFF);
  }

  toggle(): void {
    this.setIsDown(!this.state);
  }
}

/** A repair of the relay: turn all switches on, while some of them fall back. */
export class SwitchesGameState extends RelayGameState {
  static readonly NUM_ROWS = 5;
  static readonly NUM_COLUMNS = 4;
  /** On from the beginning. */
  static readonly MAX_NUM_PRE_FLIPPED = 5;
  static readonly CHANCE_FOR_RE_FLIP = 0.25;

  switchButtons: Switch[] = [];
  tapFXPool!: Group;

  static override unloadAssets(game: EngineGame): void {
    for (const key of ['switches-background', 'switches-fx', 'switches-buttons']) game.cache.removeImage(key);
  }

  override preload(): void {
    super.preload();
    this.load.image('switches-background', `${FOLDER}/background.jpg`);
    this.load.image('switches-fx', `${FOLDER}/switch_fx.png`);
    this.load.sheet('switches-buttons', `${FOLDER}/switches.png`, 169, 185);
  }

  override create(): void {
    addFullScreen(this, 'switches-background');
    this.createSwitches();
    // Added after the switches, so the rings are drawn over them.
    this.tapFXPool = this.add.existing(new Group(this.game));
    this.introText = introOf('switches');
    super.create();
  }

  /** The ring that shows a press. */
  getTapFX(): Sprite {
    const { game, tapFXPool, tweens } = this;
    let ring = tapFXPool.firstDead(Sprite);
    if (ring) ring.revive();
    else {
      ring = tapFXPool.add(new Sprite(game, 0, 0, 'switches-fx'));
      ring.anchor.set(0.5);
    }
    const used = ring;
    const scale = game.width * 0.002;
    used.scale.set(scale * 0.1);
    used.alpha = 1;
    tweens.to(used, { scale }, { duration: 500 });
    // The fade fills the second half of the ring's 500 ms of growth. Killing the ring then makes
    // it the kind of dead sprite that firstDead finds, so quick presses add sprites only while the
    // earlier ones are still in use.
    tweens.to(used, { alpha: 0 }, { duration: 250, delay: 250 }).onComplete.addOnce(() => used.kill());
    return used;
  }

  createSwitches(): void {
    const { game } = this;
    const { NUM_ROWS, NUM_COLUMNS, MAX_NUM_PRE_FLIPPED } = SwitchesGameState;
    this.switchButtons = Array.from({ length: NUM_ROWS * NUM_COLUMNS }, (_, index) => {
      // Column and row become shares from 0 to 1, so the outer switches sit exactly on the panel's
      // edges. Index 6 is column 2 of 0 to 3 and row 1 of 0 to 4: x = 0.225 + 2/3 * 0.55 = 0.59
      // and y = 0.225 + 1/4 * 0.64 = 0.385.
      const column = (index % NUM_COLUMNS) / (NUM_COLUMNS - 1);
      const row = Math.floor(index / NUM_COLUMNS) / (NUM_ROWS - 1);
      const x = PANEL.left + column * (PANEL.right - PANEL.left);
      const y = PANEL.top + row * (PANEL.bottom - PANEL.top);
      const button = this.add.existing(new Switch(game, game.width * x, game.height * y));
      button.anchor.set(0.5);
      scaleToBounds(button, game.width / 5, game.height / 6);
      button.events.onPress.add(() => this.onSwitchFlipped(button));
      return button;
    });
    // The places are already given, so shuffling moves nothing on screen; it makes the first five
    // of the list a random choice without repeats.
    shuffle(this.switchButtons);
    for (const button of this.switchButtons.slice(0, MAX_NUM_PRE_FLIPPED)) button.setIsDown(true);
  }

  override beginGame(): void {
    this.takePresses(true);
    super.beginGame();
  }

  onSwitchFlipped(switchFlipped: Switch): void {
    if (!this.isGamePlaying) return;
    this.sound.playRandom(CLICKS);
    switchFlipped.toggle();
    if (switchFlipped.isDown()) {
      const ring = this.getTapFX();
      ring.x = switchFlipped.x;
      ring.y = switchFlipped.y - switchFlipped.height * 0.1;
    }
    // The win is tested before the roll, so a finished panel can't lose a switch again at the last
    // press.
    if (this.switchButtons.every((button) => button.isDown())) this.onGameOver(true);
    else this.rollForReFlip(switchFlipped);
  }

  /** Now and then one or two others fall back. */
  rollForReFlip(switchJustFlipped: Switch): void {
    // Three presses in four end here on average, including presses that turn a switch off. The
    // switch just pressed is left out of the choice, and with no other switch on the loop simply
    // has nothing to do.
    if (chance().real() >= SwitchesGameState.CHANCE_FOR_RE_FLIP) return;
    const others = shuffle(this.switchButtons.filter((button) => button.isDown() && button !== switchJustFlipped));
    for (const button of others.slice(0, chance().integer(1, 2))) button.setIsDown(false);
  }

  override onGameOver(won: boolean): void {
    this.takePresses(false);
    super.onGameOver(won);
  }

  private takePresses(value: boolean): void {
    for (const button of this.switchButtons) button.inputEnabled = value;
  }
}
