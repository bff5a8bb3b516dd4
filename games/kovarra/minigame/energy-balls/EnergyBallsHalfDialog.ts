/*
 * Runs one player's half between rounds: a looping lesson in when to tap, a row of marks for
 * finished rounds and a ready button. The constructor builds everything and starts the loop, while
 * showThenHide slides the panel in, waits for the button and slides it out. The loop keeps ticking
 * behind a hidden panel, but each pass then ends before it moves anything, and destroy stops the
 * ticking. Positions count from the player's own edge, with negative y running towards the middle
 * of the screen.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import { Easing } from 'engine/Easing';
import type { Game as EngineGame } from 'engine/Game';
import type { Tween } from 'engine/Tween';
import { CTAButton } from 'games/kovarra/component/button/CTAButton';
import { HalfPanel } from 'games/kovarra/component/HalfPanel';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';
import { playThrough } from 'corvail-common/state/sequence';

const LOOP_MS = 1200;
/**
 * The finger is down from 480 to 720 ms, which centres the tap on 600 ms, half of LOOP_MS, when
 * the canister is deepest. Changing one of these times means moving the others with it.
 */
const TAP_AT_MS = 480;
const TAP_MS = 240;
const FADE_MS = 150;
/** Where the practice canister comes down, in shares of the width, in turn. */
const PLACES = [0.5, 0.75, 0.25];

/** A player's half of the screen before each round: it shows over and over when to tap, and how many rounds are done. */
export class EnergyBallsHalfDialog extends HalfPanel {
  static readonly FLASH_COLOR = 0xffed2e;
  static readonly FLASH_ALPHA = 0.3;

  /**
   * Stays empty in the top panel, because only the lower one creates stars.
   */
  readonly filledNotches: Sprite[] = [];
  readonly notchGroup: Group;
  readonly readyButton: CTAButton;
  readonly dummyCanister: Sprite;
  readonly tapRectTop: Sprite;
  readonly tapRectBottom: Sprite;
  readonly tapRectGraphic: Graphics;
  readonly handImage: Sprite;
  private _progress = 0;
  private animationLoopTween?: Tween;
  private loops = 0;
  /** Where the brackets rest. */
  private readonly restTop: number;
  private readonly restBottom: number;
  /** Right below the text. */
  private readonly canisterStart: number;

  constructor(game: EngineGame, isTop: boolean, numNotches: number, shutdownSignal: ShutdownSignal) {
    // The code button stands below the marks of the rounds, which may reach from side to side.
    super(game, isTop, shutdownSignal, { codeAt: game.width * 0.08 });
    const { width, height } = game;
    const depth = height / 2;
    const instruction = this.add(new Text(game, width / 2, height * -0.4, LocalizationManager.Instance.text('energy_balls.intro'), {
      ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_SMALL * 1.25, align: 'center',
    }));
    instruction.anchor.set(0.5, 0);
    TextUtil.evenOutLines(instruction, width * 0.85);

    this.dummyCanister = this.addPicture('eb-tutorial-canister', 0);
    // The canister is anchored at its middle, so half its height is added to bring its top edge to
    // the end of the text. The text has to be broken into lines first, since that decides where it
    // ends.
    this.canisterStart = instruction.bottom + this.dummyCanister.height / 2;
    this.dummyCanister.visible = false;
    // With a screen 1000 high, depth is 500, so the brackets rest at -145 and -215 and the
    // canister turns round midway at -180.
    this.restBottom = depth * -0.29;
    this.restTop = this.restBottom - depth * 0.14;
    this.tapRectBottom = this.addPicture('eb-charge-zone', this.restBottom);
    this.tapRectBottom.angle = 180;
    this.tapRectTop = this.addPicture('eb-charge-zone', this.restTop);
    for (const bracket of [this.tapRectTop, this.tapRectBottom]) bracket.scale.set((width * 0.825) / bracket.naturalWidth);
    // drawFlash measures both brackets, so they must already be placed and scaled here.
    this.tapRectGraphic = this.add(this.drawFlash());
    this.handImage = this.add(new Sprite(game, 0, 0, 'eb-anim-hand'));
    this.handImage.centerX = width / 2;
    this.handImage.centerY = depth * -0.33;
    scaleToBounds(this.handImage, width * 0.2, depth * 0.25);

    this.notchGroup = new Group(game, null);
    this.createScoreNotches(numNotches);
    // Added after the empty sockets, so that the stars are drawn over them.
    this.add(this.notchGroup);
    this.readyButton = this.add(new CTAButton(game, LocalizationManager.Instance.text('buttons.ready'), Game.FONT_SIZE_MEDIUM, true, shutdownSignal));
    this.readyButton.x = width / 2;
    this.readyButton.bottom = height * -0.025;
    this.doAnimations();
  }

  /** Each time that it is set, one more round is marked as done. */
  set progress(_rounds: number) {
    this._progress++;
    // The assigned number is ignored and the private count decides: after the second assignment
    // the marks 0 and 1 are visible. In the top panel the list is empty and nothing happens.
    this.filledNotches.forEach((notch, index) => (notch.visible = index < this._progress));
  }

  /** Until the player is ready and the panel has gone. */
  async showThenHide(): Promise<void> {
    await this.slideIn();
    await this.readyButton.show();
    await PromiseUtil.signal(this.readyButton.onButtonClickedSignal, this.shutdownSignal);
    this.game.sound.play('eb-add-charge');
    await this.readyButton.hide();
    await this.hide();
  }

  override destroy(): void {
    // The tween repeats without end, so it has to stop before the sprites that its callback moves
    // are destroyed.
    this.animationLoopTween?.stop();
    this.animationLoopTween = undefined;
    super.destroy();
  }

  private doAnimations(): void {
    // This tween changes no property and serves only as a clock that ticks every LOOP_MS. It
    // reports repeats but not its start, which is why the first pass is launched by hand below.
    this.animationLoopTween = this.game.tweens.to(this, {}, { duration: LOOP_MS, repeat: Infinity });
    this.animationLoopTween.onRepeat.add(() => playThrough(this.showTap()));
    playThrough(this.showTap());
  }

  /** A canister dips into the zone, and the finger taps when it is deepest. */
  private async showTap(): Promise<void> {
    const { game, dummyCanister, tapRectTop, tapRectBottom, handImage, tapRectGraphic } = this;
    const { width, height, tweens } = game;
    // The counter moves on even when the panel is hidden. Passes 0, 1, 2 and 3 land at 0.5, 0.75,
    // 0.25 and 0.5 of the width.
    const place = PLACES[this.loops++ % PLACES.length];
    // Nobody sees it during the round, when every millisecond counts.
    if (!this.visible) return;
    const reach = height * 0.015;
    dummyCanister.visible = true;
    dummyCanister.x = width * place;
    dummyCanister.y = this.canisterStart;
    dummyCanister.alpha = 0;
    // The brackets start spread apart by reach, close to their resting places at half time and
    // open again on the way back.
    tapRectTop.y = this.restTop - reach;
    tapRectBottom.y = this.restBottom + reach;
    // Down takes 600 ms and back another 600 ms, together one LOOP_MS.
    const half = { duration: LOOP_MS / 2, yoyo: true };
    // Leftovers of the previous pass would pull at the same properties. This must come before the
    // new tweens, or it would stop those too.
    for (const part of [dummyCanister, tapRectTop, tapRectBottom]) tweens.stopAllOf(part);
    tweens.to(dummyCanister, { y: (this.restTop + this.restBottom) / 2 }, half);
    // Fades in for 150 ms, holds for 900 ms by moving alpha from 1 to 1, and fades out for 150 ms,
    // so the canister is invisible when it jumps back to the start.
    tweens.sequence(dummyCanister, [[1, FADE_MS], [1, LOOP_MS - 2 * FADE_MS], [0, FADE_MS]].map(([alpha, duration]) => ({ values: { alpha }, duration })));
    tweens.to(tapRectTop, { y: this.restTop }, { ...half, easing: Easing.Sine.InOut });
    tweens.to(tapRectBottom, { y: this.restBottom }, { ...half, easing: Easing.Sine.InOut });
    handImage.frame = 0;
    tapRectGraphic.visible = false;
    await PromiseUtil.time(game, TAP_AT_MS, this.shutdownSignal);
    handImage.frame = 1;
    tapRectGraphic.visible = true;
    await PromiseUtil.time(game, TAP_MS, this.shutdownSignal);
    handImage.frame = 0;
    tapRectGraphic.visible = false;
  }

  /** Half a socket in each panel makes a whole one on the middle line; the star over it belongs to the lower panel. */
  private createScoreNotches(numNotches: number): void {
    const { game } = this;
    for (let index = 0; index < numNotches; index++) {
      // Dividing by one more than the number of notches leaves equal gaps at the edges too: three
      // notches on a width of 600 stand at 150, 300 and 450.
      const x = (game.width * (index + 1)) / (numNotches + 1);
      const notch = this.add(new Sprite(game, x, game.height / -2, 'eb-notch-bg'));
      notch.anchor.set(0.5, 0);
      scaleToBounds(notch, game.width * 0.15, game.width * 0.15);
      if (this.isTop) continue;
      const filled = this.notchGroup.add(new Sprite(game, x, notch.y, 'eb-filled-notch'));
      // Anchored at its middle on the line between the halves, the star reaches equally into both,
      // whereas the socket hangs from that line by its top edge.
      filled.anchor.set(0.5);
      // Relies on the notch having been scaled already, as the star is made 1.2 times its final
      // width.
      filled.scale.set((notch.width * 1.2) / filled.naturalWidth);
      filled.visible = false;
      this.filledNotches.push(filled);
    }
  }

  private drawFlash(): Graphics {
    const { tapRectTop: top, tapRectBottom: bottom, game } = this;
    const flash = new Graphics(game);
    flash.beginFill(EnergyBallsHalfDialog.FLASH_COLOR, EnergyBallsHalfDialog.FLASH_ALPHA);
    // The middles of the brackets are bottom.y and top.y. For brackets 40 high, the light starts 9
    // above the upper middle and ends 7 below the lower one. It is drawn once for the resting
    // places, which the brackets reach in the middle of the tap.
    flash.rect(top.left + top.width * 0.025, top.top + top.height * 0.275, top.width * 0.95, bottom.y - top.y + bottom.height * 0.4);
    flash.endFill();
    flash.visible = false;
    return flash;
  }

  private addPicture(key: string, y: number): Sprite {
    const picture = this.add(new Sprite(this.game, this.game.width / 2, y, key));
    picture.anchor.set(0.5);
    return picture;
  }
}
