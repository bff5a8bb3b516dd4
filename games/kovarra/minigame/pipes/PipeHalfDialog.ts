/*
 * Builds and plays one player's half-screen panel between levels. The constructor lays the parts
 * out from the screen width and the background's height, and starts the endless tweens.
 * showThenListen then resets the panel, slides it in and waits in play, either for the READY
 * button or for a two-tap lesson that runs as one chain of awaited steps. The probe's frame is the
 * shared colour: playerIndex sets it, and the lit pipes derive theirs from it. The panel can be
 * shown again because the reset undoes what the lesson changed.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text, type TextStyle } from 'engine/display/Text';
import { Easing } from 'engine/Easing';
import type { Game as EngineGame } from 'engine/Game';
import type { Tween } from 'engine/Tween';
import { CTAButton } from 'games/kovarra/component/button/CTAButton';
import { HalfPanel } from 'games/kovarra/component/HalfPanel';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';

const TURN_MS = 200;
const FLIGHT_MS = 800;
const RIPPLE_MS = 500;
/** Where the panel's parts lie, in shares of its height from the upper edge. */
const NAME_AT = 0.11;
const ROW_AT = 0.35;
const CLOTHESLINE_AT = 0.64;

/**
 * A player's half of the screen before each level. In tutorial mode it holds a lesson: a short pipe that two taps join,
 * always the same two. Later there is a READY button in its place.
 */
export class PipeHalfDialog extends HalfPanel {
  /** The board row; only in tutorial mode in sight, as all that belongs to it. */
  readonly tileGroup: Group;
  /** The tap, three pipes and the goal. */
  readonly tiles: Sprite[] = [];
  readonly tapTile: Sprite;
  readonly probe: Sprite;
  /** What points at the tile to tap: marker, ripple and hand. */
  readonly pointer: Group;
  readonly marker: Sprite;
  readonly target: Sprite;
  readonly targetTweens: Tween[];
  readonly handAnim: Sprite;
  readonly successBox: Sprite;
  readonly successFlare: Sprite;
  readonly successText: Text;
  readonly readyButton?: CTAButton;
  /** "WAITING...", for who is done first. */
  readonly bottomGroup: Group;
  readonly bottomText: Text;
  readonly bottomTextFlare: Sprite;
  private readonly cell: number;
  private readonly rowY: number;
  private flarePulse?: Tween;

  constructor(game: EngineGame, isTop: boolean, readonly isTutorialMode: boolean, shutdownSignal: ShutdownSignal) {
    super(game, isTop, shutdownSignal, {
      background: 'pipes-tutorial-panel', nameSize: Game.FONT_SIZE_LARGE, nameAt: NAME_AT, codeAt: game.height * 0.01,
    });
    const { width, height, tweens } = game;
    const { top, height: depth } = this.background;
    // Five tiles a cell wide, centred on one to five cells, leave half a cell free at either edge:
    // at a width of 1080 the cell is 180, the centres run from 180 to 900 and the margins are 90.
    const cell = (this.cell = width / 6);
    const rowY = (this.rowY = top + depth * ROW_AT);

    // It is built in both modes and just hidden in the later one, so the reset and the tweens need
    // not ask which parts exist. The READY button is the one optional part.
    const lesson = this.add(new Group(game, null));
    lesson.visible = isTutorialMode;
    this.tileGroup = lesson.add(new Group(game, null));
    const keys = ['pipes-tutorial-taps', ...Array<string>(3).fill('pipes-tutorial-tiles'), 'pipes-tutorial-kv'];
    for (const [index, key] of keys.entries()) {
      const tile = this.tileGroup.add(this.makeCentred(key, cell * (index + 1), rowY));
      tile.scale.set(cell / tile.naturalWidth);
      this.tiles.push(tile);
    }
    [this.tapTile] = this.tiles;
    this.tapTile.angle = 90;
    this.probe = lesson.add(this.makeCentred('pipes-vessels', cell, rowY));
    this.probe.angle = 90;

    this.pointer = lesson.add(new Group(game, null));
    this.pointer.y = rowY;
    // Anchored at its lower edge, half a cell above the row's centre, so it rests on the tile's
    // upper edge whatever its scale.
    this.marker = this.pointer.add(new Sprite(game, 0, -cell / 2, 'pipes-tutorial-marker'));
    this.marker.anchor.set(0.5, 1);
    const bob = height * 0.02;
    // Smaller where the name above it leaves less room. Where there is next to none, the name stays between the marker's two places.
    const room = depth * (ROW_AT - NAME_AT) - cell / 2 - bob - Game.FONT_SIZE_LARGE / 2;
    // With a depth of 900, a cell of 180, a bob of 38 and a name 60 high, the room is 216 - 90 -
    // 38 - 30 = 58, so the least height of 63 is used and the name keeps its width. At a depth of
    // 700 the room is 10, less than half of 63, and the name is narrowed.
    const leastHeight = cell * 0.35;
    scaleToBounds(this.marker, cell * 0.8, Math.max(leastHeight, room));
    // The marker's two places are two cells apart, and half a marker reaches in from each, which
    // leaves 2 * cell - width. Another half width is kept as a margin. This reads the scaled
    // width, so it has to follow scaleToBounds.
    if (isTutorialMode && room < leastHeight / 2) this.nameRoom = 2 * cell - this.marker.width * 1.5;
    tweens.to(this.marker, { y: this.marker.y - bob }, { duration: 500, easing: Easing.Sine.InOut, yoyo: true, repeat: Infinity });
    this.target = this.pointer.add(this.makeCentred('pipes-tutorial-target', 0, 0));
    scaleToBounds(this.target, cell * 0.5, cell * 0.5);
    // Both have the same duration and are paused and resumed together, so the ripple has faded out
    // just as it is widest.
    this.targetTweens = [
      tweens.to(this.target, { scale: (cell * 1.2) / this.target.naturalWidth }, { duration: RIPPLE_MS, easing: Easing.Sine.Out, repeat: Infinity }),
      tweens.to(this.target, { alpha: 0 }, { duration: RIPPLE_MS, repeat: Infinity }),
    ];
    this.handAnim = this.pointer.add(new Sprite(game, 0, 0, 'pipes-hand-anim'));
    scaleToBounds(this.handAnim, cell * 0.7, cell * 0.7);
    this.handAnim.x = this.handAnim.y = -this.handAnim.width / 4;
    this.handAnim.animations.add('tap', [1, 0, 0, 1, 1], 10, true).play();

    this.successBox = lesson.add(this.makeCentred('pipes-success-box', width / 2, rowY));
    this.successBox.scale.set((width * 0.8) / this.successBox.naturalWidth);
    this.successFlare = lesson.add(this.makeCentred('pipe-box-flare', width / 2, rowY));
    this.successText = lesson.add(this.makeText('pipes.success', width / 2, rowY, { fill: Game.FONT_COLOUR_GREEN, fontSize: Game.FONT_SIZE_LARGE }));

    if (!isTutorialMode) {
      this.readyButton = this.add(new CTAButton(game, 'READY', Game.FONT_SIZE_MEDIUM, true, shutdownSignal));
      this.readyButton.x = width / 2;
      this.readyButton.y = rowY;
    }
    // Added to the panel and not to the lesson, so it is there in both modes. It grows downwards
    // from just below the row, and is shrunk to what is left above the clothesline.
    const instruction = this.add(this.makeText('pipes.tutorial', width / 2, rowY + cell / 2 + height * 0.02, { fontSize: 50, wrapWidth: width * 0.8 }));
    instruction.anchor.set(0.5, 0);
    TextUtil.scaleDownTextToHeight(instruction, top + depth * CLOTHESLINE_AT - instruction.y);

    this.bottomGroup = this.add(new Group(game, null));
    this.bottomGroup.x = width / 2;
    this.bottomGroup.y = -depth * 0.15;
    this.bottomTextFlare = this.bottomGroup.add(this.makeCentred('lightbeam', 0, 0));
    this.bottomTextFlare.scale.set((width * 0.8) / this.bottomTextFlare.naturalWidth);
    this.bottomText = this.bottomGroup.add(this.makeText('pipes.tutorial_waiting', 0, 0, {
      fill: Game.FONT_COLOUR_BLUE, fontSize: Game.FONT_SIZE_LARGE, wrapWidth: width * 0.8,
    }));
    tweens.to(this.bottomGroup, { scale: 1.05 }, { duration: 650, easing: Easing.Sine.InOut, yoyo: true, repeat: Infinity });
  }

  /** By the player's place in the party: the colour of the tap, the probe and the lit pipes. */
  set playerIndex(index: number) {
    // The remainder wraps a high index round: with four frames, index 5 gives frame 1. Set it
    // before the lesson is played, since lightTile reads the probe's frame.
    this.probe.frame = this.tapTile.frame = index % this.probe.frameCount;
  }

  /** Back to where the lesson begins. */
  resetForInteraction(): void {
    const { tiles, probe, cell, pointer, targetTweens, tileGroup, bottomGroup } = this;
    this.pipes.forEach((tile, index) => {
      tile.frame = 0;
      // The middle pipe has its final angle from the start; the outer two each need a quarter turn
      // to match it.
      tile.angle = index === 1 ? 90 : 0;
      tile.alpha = 1;
      tile.inputEnabled = false;
    });
    probe.x = tiles[0].x;
    probe.alpha = 1;
    // The flight left the probe a fifth larger, so its size is set anew.
    scaleToBounds(probe, cell * 0.8, cell * 0.8);
    pointer.x = tiles[1].x;
    pointer.alpha = 1;
    for (const tween of targetTweens) tween.resume();
    tileGroup.alpha = 1;
    // Must stop before the alphas are cleared, or the endless pulse would go on writing the
    // flare's alpha.
    this.flarePulse?.stop();
    for (const part of [this.successBox, this.successFlare, this.successText]) part.alpha = 0;
    bottomGroup.alpha = 1;
    for (const part of [this.bottomText, this.bottomTextFlare]) part.alpha = 0;
  }

  /** Until this player is done and waits for the other. */
  async showThenListen(): Promise<void> {
    this.resetForInteraction();
    await this.slideIn();
    await this.play();
  }

  async play(): Promise<void> {
    if (this.readyButton) {
      await this.pressOf(this.readyButton);
      this.bottomGroup.y = this.readyButton.y;
    } else {
      await this.teach();
    }
    // After the lesson the group itself is at alpha 0, since stage one faded it, so the text comes
    // in with the tween below. After READY the group is still at 1 from the reset, and the text
    // shows at once.
    for (const part of [this.bottomText, this.bottomTextFlare]) part.alpha = 1;
    this.game.tweens.to(this.bottomGroup, { alpha: 1 }, { duration: 350 });
  }

  /** The first pipe turns, and joins the second; the third is next. */
  async playStageOneAnimations(): Promise<void> {
    const [first, second, third] = this.pipes;
    const { tweens, sound } = this.game;
    tweens.to(this.bottomGroup, { alpha: 0 }, { duration: 200 });
    sound.play('pipes-tap');
    const leave = tweens.to(this.pointer, { alpha: 0 }, { duration: 200 });
    // The pointer moves while it is invisible, 200 ms in, and needs another 200 to return. The
    // turn and the pause take about 300, so the third pipe can be tapped before the pointer is
    // fully back.
    leave.onComplete.addOnce(() => (this.pointer.x = third.x));
    leave.chain(tweens.to(this.pointer, { alpha: 1 }, { duration: 200, autoStart: false }));
    await this.turnTile(first);
    await PromiseUtil.time(this.game, 100, this.shutdownSignal);
    this.lightTile(second);
  }

  /** The third pipe turns, and the course is complete. */
  async playStageTwoAnimations(): Promise<void> {
    this.game.sound.play('pipes-tap');
    // It may still be on its way in.
    this.game.tweens.stopAllOf(this.pointer);
    this.game.tweens.to(this.pointer, { alpha: 0 }, { duration: 300 }).onComplete.addOnce(() => {
      for (const tween of this.targetTweens) tween.pause();
    });
    await this.turnTile(this.pipes[2]);
  }

  async playCompletionAnimations(): Promise<void> {
    const { probe, tiles, successBox, successFlare, successText, game: { tweens } } = this;
    for (const pipe of this.pipes) tweens.to(pipe, { alpha: 0.2 }, { duration: 400 });
    const goal = tiles[4];
    tweens.to(probe, { scale: probe.scale.x * 1.2 }, { duration: FLIGHT_MS });
    tweens.to(probe, { alpha: 0 }, { duration: 200, delay: FLIGHT_MS - 200 });
    await this.end(tweens.to(probe, { x: goal.x }, { duration: FLIGHT_MS }));
    await Promise.all([...this.pipes, goal].map((tile) => this.bounceTile(tile)));
    tweens.to(this.tileGroup, { alpha: 0 }, { duration: 200 });
    for (const part of [successBox, successText]) tweens.to(part, { alpha: 1 }, { duration: 200 });
    successFlare.scale.set(0);
    tweens.to(successFlare, { alpha: 1 }, { duration: 400 });
    tweens.to(successFlare, { scale: (this.game.width * 0.9) / successFlare.naturalWidth }, { duration: 500 });
    successText.scale.set(0);
    await this.end(tweens.to(successText, { scale: 1 }, { duration: 500, easing: Easing.Back.Out }));
    // Kept so that the reset can stop it. The flare's own fade-in of 400 ms is over once the
    // text's 500 have passed.
    this.flarePulse = tweens.to(successFlare, { alpha: 0.7 }, { duration: 550, yoyo: true, repeat: Infinity });
  }

  async bounceTile(tile: Sprite, amount = 1.25): Promise<void> {
    // Worked out from the cell and not from the current scale, so repeated bounces aim at the same
    // size: a cell of 180 and a picture 120 wide give 1.5, and 1.875 at the peak.
    const scale = this.cell / tile.naturalWidth;
    await this.end(this.game.tweens.to(tile, { scale: scale * amount }, { duration: 100, easing: Easing.Sine.InOut, yoyo: true }));
  }

  private get pipes(): Sprite[] {
    return this.tiles.slice(1, 4);
  }

  private async teach(): Promise<void> {
    const [first, , third] = this.pipes;
    await this.pressOn(first);
    await this.playStageOneAnimations();
    await this.pressOn(third);
    await this.playStageTwoAnimations();
    await this.playCompletionAnimations();
  }

  private async pressOn(tile: Sprite): Promise<void> {
    // The reset closes all three pipes to input, and just the awaited one is opened, so taps out
    // of turn have no effect.
    tile.inputEnabled = true;
    await PromiseUtil.signal(tile.events.onPress, this.shutdownSignal);
    tile.inputEnabled = false;
  }

  private async turnTile(tile: Sprite): Promise<void> {
    await this.end(this.game.tweens.to(tile, { angle: 90 }, { duration: TURN_MS }));
    this.lightTile(tile);
  }

  private lightTile(tile: Sprite): void {
    // Frame 0 is the unlit pipe, so the colours are shifted by one: a probe on frame 2 lights
    // pipes with frame 3.
    tile.frame = this.probe.frame + 1;
    // Nobody waits for this bounce, so a rejection is swallowed here instead of going unhandled.
    this.bounceTile(tile).catch(() => {});
  }

  private end(tween: Tween): Promise<void> {
    return PromiseUtil.tween2(tween, this.shutdownSignal);
  }

  private makeCentred(key: string, x: number, y: number): Sprite {
    const picture = new Sprite(this.game, x, y, key);
    picture.anchor.set(0.5);
    return picture;
  }

  private makeText(phrase: string, x: number, y: number, style: TextStyle): Text {
    const text = new Text(this.game, x, y, LocalizationManager.Instance.text(phrase), { ...Game.DEFAULT_FONT_STYLE, align: 'center', ...style });
    text.anchor.set(0.5);
    return text;
  }
}
