/*
 * Runs the lantern's show as one long sequence in play(): wait for the tap, send the party's eyes
 * to the real lantern, ask for the effect, then light the lantern on the page and grant the
 * trinket. A busy lantern leads back to the location question instead, but only a limited number
 * of times. One text and one button serve every stage, so each stage sets what it needs and
 * reset() undoes it all before the next showing.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { ShowEffectResult } from 'corvail-common/orbly/ShowEffectController';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds, scaleToSingleBound, tabletFit } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Easing } from 'engine/Easing';
import { Sprite } from 'engine/display/Sprite';
import type { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/zaffrins_flight/Game';
import { FKAnalyticsManager } from 'games/zaffrins_flight/logic/FKAnalyticsManager';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import { LANTERN_TRINKET } from 'games/zaffrins_flight/model/ZaffrinSaveState';
import { bookText } from 'games/zaffrins_flight/pages/bookText';
import { LanternBasePage } from 'games/zaffrins_flight/pages/lantern-overlay/groups/LanternBasePage';
import { LANTERN_FIELDS, reportLanternAction, reportLanternState } from 'games/zaffrins_flight/pages/lantern-overlay/lanternReports';
import { MediumButton, RibbonWidth } from 'games/zaffrins_flight/view/MediumButton';

/**
 * In seconds, unlike the other durations here.
 */
const EFFECT_TIMEOUT_S = 5;
const TIMING_KEY = 'OffToOddmere:Installation:LanternTrigger';
/** In the game's own units, whatever the screen's shape. */
const WATCH_FONT_SIZE = 85;
/** The lantern fills with colour, then Sprell appears in it. */
const FILL_MS = 1500;
const SPRELL_MS = 2000;
/**
 * Glow and sparkles take half as long to appear as Sprell.
 */
const GLOW_MS = SPRELL_MS / 2;

/** Lights the lantern in the queue, if it is free, and the one on the page. */
export class LanternTriggerPage extends LanternBasePage {
  static readonly MAX_IN_USE_ATTEMPTS = 3;
  /**
   * How long the page holds its own reveal back after a successful effect.
   */
  static readonly LANTERN_INSTALLATION_DURATION_MS = 5000;
  /** How often this run of the app found the lantern in use. */
  private static inUseAttemptCount = 0;

  private readonly topText: Text;
  /**
   * The top edge of the text for the instructions and for the last message; in between, the text
   * stands in the middle of the screen.
   */
  private readonly topTextOrigTopPos: number;
  private readonly button: MediumButton;
  private readonly lanternBackground: Sprite;
  private readonly lanternSparkles: Sprite;
  private readonly lanternGlowRing: Sprite;
  private readonly lanternGlowLines: Sprite;
  private readonly lanternWireframe: Sprite;
  private readonly lanternFilled: Sprite;
  private readonly lanternFilledWithSprell: Sprite;

  constructor(game: EngineGame) {
    super(game);
    const { width, height } = game;
    // Added from back to front, since later pictures cover earlier ones.
    this.lanternBackground = this.addPicture('lantern-background');
    this.lanternSparkles = this.addPicture('lantern-sparkles');
    this.lanternGlowRing = this.addPicture('lantern-glow-ring');
    this.lanternGlowLines = this.addPicture('lantern-glow-lines');
    // Frames 0, 1 and 2 are the same lantern unlit, filled and with Sprell; they lie on top of
    // each other and are faded in turn.
    this.lanternWireframe = this.addPicture('lantern-spritesheet', 0);
    this.lanternFilled = this.addPicture('lantern-spritesheet', 1);
    this.lanternFilledWithSprell = this.addPicture('lantern-spritesheet', 2);

    this.topTextOrigTopPos = this.header.bottom + height * 0.02;
    this.topText = this.add(bookText(game, '', { size: 30, outlined: true }));
    this.say('lantern.trigger_instructions');
    this.topText.anchor.set(0.5);
    this.topText.x = width / 2;
    // After the text and anchor are set, because the top edge depends on both.
    this.topText.top = this.topTextOrigTopPos;

    this.button = this.add(new MediumButton(game, 0, phrase('button.tap_here'), RibbonWidth.LARGE));
    this.button.x = width / 2;
    this.button.bottom = height * 0.975;

    // The lantern gets the space between text and button. With the text ending at 300 and the
    // button starting at 900, the gap is 600: the lantern is at most 540 high and centred on 600.
    const gap = this.button.top - this.topText.bottom;
    scaleToBounds(this.lanternWireframe, width * 0.8, gap * 0.9);
    const { scale, width: lanternWidth } = this.lanternWireframe;
    // The very same scale as the outline, or the lantern would jump as one frame fades in over
    // another.
    for (const lantern of [this.lanternFilled, this.lanternFilledWithSprell]) lantern.scale.set(scale.x, scale.y);
    for (const glow of [this.lanternGlowRing, this.lanternGlowLines]) scaleToSingleBound(glow, lanternWidth * 2);
    // Clear of the text above it on a tablet, too.
    this.lanternBackground.scale.set(1.5, 1.5 * tabletFit(game));
    // After the background has its scale, as its width is the measure here.
    scaleToSingleBound(this.lanternSparkles, this.lanternBackground.width);
    for (const picture of [this.lanternWireframe, ...this.light]) {
      picture.x = width / 2;
      picture.y = this.topText.bottom + gap / 2;
    }
  }

  override async show(): Promise<void> {
    // Before the fade-in, so that nothing of an earlier showing comes into view.
    this.reset();
    await super.show();
    // Not awaited: it runs until the party's last tap, while show() is done once the step has
    // faded in.
    void this.play();
  }

  /** Back to the unlit lantern and its instructions. */
  reset(): void {
    const { game, topText, button } = this;
    // An earlier showing may have left the text hidden, large, and hung by its upper edge; all of
    // that is put back here.
    topText.visible = true;
    topText.alpha = 1;
    topText.fontSize = Game.FONT_SIZE_MEDIUM;
    this.say('lantern.trigger_instructions');
    topText.anchor.set(0.5);
    topText.top = this.topTextOrigTopPos;
    button.text = phrase('button.tap_here');
    button.visible = true;
    button.alpha = 1;
    this.lanternWireframe.alpha = 1;
    for (const picture of this.light) {
      // The pulses and the turning never end by themselves; still running, they would change the
      // alpha again after the next line.
      game.tweens.stopAllOf(picture);
      picture.alpha = 0;
    }
  }

  async play(): Promise<void> {
    reportLanternState('installation/trigger', 'InstallationLanternTrigger');
    FKAnalyticsManager.Instance.startTiming(TIMING_KEY, LANTERN_FIELDS);
    // Tapping is what starts the effect, so the timing measures how long the party takes to do it.
    await this.buttonPressed();
    void FKAnalyticsManager.Instance.endTiming(TIMING_KEY, 'Trigger', 'Installation', '', LANTERN_FIELDS);
    reportLanternAction('Installation_Trigger', 'Installation', 'Trigger');
    // Not awaited, so the outline fades while the text and button do.
    void this.fade(this.lanternWireframe, 0);
    await this.showLookAtLantern();

    const result = await GameController.Instance.showEffectController.triggerDefaultEffect(EFFECT_TIMEOUT_S);
    reportLanternAction('Installation_Result', 'Installation', 'Result', { [FKAnalyticsManager.INSTALLATION_TRIGGER]: result });
    // The count goes up only on IN_USE. Counts 0, 1 and 2 lead to another try; at 3 the test fails
    // and the party gets the reveal although the lantern is busy.
    if (result === ShowEffectResult.IN_USE && LanternTriggerPage.inUseAttemptCount++ < LanternTriggerPage.MAX_IN_USE_ATTEMPTS) {
      await this.showTryAgain();
      this.dismiss();
      // The overlay has taken over with the dismissal; going on would start the reveal behind the
      // question.
      return;
    }
    // Any other outcome goes straight to the reveal, so a failure or a silent host does not keep
    // the party from its trinket.
    if (result === ShowEffectResult.SUCCESS) {
      await PromiseUtil.time(this.game, LanternTriggerPage.LANTERN_INSTALLATION_DURATION_MS);
    }

    // showLanternEffects() hides the text at once; this brings its alpha to 0, from where the last
    // message fades in.
    void this.fade(this.topText, 0, 200);
    reportLanternState('installation/animation', 'InstallationLanternAnimation');
    await this.showLanternEffects();
    // Listens before the button returns, so that a tap during its fade-in counts. The trinket is
    // still granted first, because lanternRevealComplete() is awaited before the tap.
    const leaving = this.buttonPressed();
    await this.lanternRevealComplete();
    await leaving;
    reportLanternAction('Installation_End', 'Installation', 'End');
    this.complete();
  }

  /** Sends the party's eyes from the phone to the lantern in the queue. */
  async showLookAtLantern(): Promise<void> {
    const { topText, button } = this;
    await Promise.all([this.fade(button, 0), this.fade(topText, 0)]);
    button.visible = false;
    topText.fontSize = WATCH_FONT_SIZE;
    this.say('lantern.watch_description');
    // The anchor is still in the text's middle from reset(), so this centres it on the screen.
    topText.y = this.game.height / 2;
    await this.fade(topText, 1);
    reportLanternState('installation/watch', 'InstallationLanternWatch');
  }

  /** Somebody else's show is on. Completes when the party has read it. */
  async showTryAgain(): Promise<void> {
    const { topText } = this;
    // Set up before the button comes back, so an early tap is not lost.
    const leaving = this.buttonPressed();
    await this.fade(topText, 0);
    this.say('lantern.in_use');
    await Promise.all([this.fade(topText, 1), this.bringButton('lantern.try_again')]);
    reportLanternState('installation/inuse', 'InstallationLanternInUse');
    await leaving;
  }

  /** The reveal. The pulses that follow the movements go on until the step is reset. */
  async showLanternEffects(): Promise<void> {
    const { tweens } = this.game;
    const { lanternGlowRing: ring, lanternGlowLines: lines, lanternSparkles: sparkles } = this;
    this.topText.visible = false;
    // The sizes from the constructor are what the glow grows to, so they are read before the
    // scales go to 0.
    const ringScale = ring.scale.x;
    const linesScale = lines.scale.x;
    ring.scale.set(0);
    lines.scale.set(0);

    // Starts at 1350 ms, just before the lantern is full, and ends at 2350; the growth runs from
    // 1500 to 2500 and the lines appear from 1650 to 2650.
    const appear = { duration: GLOW_MS, delay: FILL_MS * 0.9 };
    const grow = { duration: GLOW_MS, delay: FILL_MS };
    // Started by the chain, not by themselves: a pulse begins when the movement before it has
    // ended, and swings from the value reached there.
    const endless = { yoyo: true, repeat: Infinity, autoStart: false };
    const sparklesAppear = tweens.to(sparkles, { alpha: 1 }, appear);
    const ringAppears = tweens.to(ring, { alpha: 1 }, appear);
    const ringGrows = tweens.to(ring.scale, { x: ringScale, y: ringScale }, { ...grow, easing: Easing.Sine.InOut });
    const linesAppear = tweens.to(lines, { alpha: 1 }, { duration: GLOW_MS, delay: FILL_MS * 1.1 });
    sparklesAppear.chain(tweens.to(sparkles, { alpha: 0.5 }, { ...endless, duration: 500 }));
    ringAppears.chain(tweens.to(ring, { alpha: 0.8 }, { ...endless, duration: 250 }));
    ringGrows.chain(tweens.to(ring.scale, { x: ringScale * 0.95, y: ringScale * 0.95 }, { ...endless, duration: 750, easing: Easing.Sine.InOut }));
    linesAppear.chain(tweens.to(lines, { alpha: 0.1 }, { ...endless, duration: 500, easing: Easing.Sine.InOut }));
    lines.angle = 0;
    // Runs beside the rest and is not awaited; reset() stops it.
    tweens.to(lines, { angle: 360 }, { duration: 10000, repeat: Infinity });

    // Only movements that end may stand here, as the caller waits for all of them. An endless
    // pulse in the list would hold up the reveal for good. The longest is Sprell's: 1500 + 2000 =
    // 3500 ms.
    const movements = [
      tweens.to(this.lanternFilled, { alpha: 1 }, { duration: FILL_MS }),
      tweens.to(this.lanternBackground, { alpha: 1 }, { duration: FILL_MS, easing: Easing.Quint.In }),
      tweens.to(this.lanternFilledWithSprell, { alpha: 1 }, { duration: SPRELL_MS, delay: FILL_MS }),
      tweens.to(lines.scale, { x: linesScale, y: linesScale }, { ...grow, easing: Easing.Expo.Out }),
      sparklesAppear, ringAppears, ringGrows, linesAppear,
    ];
    await Promise.all(movements.map((movement) => PromiseUtil.tween(this.game, movement)));
  }

  async lanternRevealComplete(): Promise<void> {
    const { topText } = this;
    topText.visible = true;
    // Hung by its upper edge, so the text keeps its top when it is scaled down.
    topText.anchor.set(0.5, 0);
    topText.y = this.topTextOrigTopPos;
    this.say('lantern.sprell_reveal');
    // Keeps the message above the lantern: from 120 with the lantern's top at 300, it may be 180
    // high.
    TextUtil.scaleDownTextToHeight(topText, this.lanternFilled.top - this.topTextOrigTopPos);
    await this.fade(topText, 1);
    // After the message, not with it, so the party has something to read before it can go on.
    await this.bringButton('button.continue');
    const { state, achievementManager } = GameController.Instance;
    // A party that closes the game here comes back to the last page.
    state.setTrinketValue(LANTERN_TRINKET, true);
    // Follows the granting of the trinket and is not awaited, so the last page does not wait for
    // achievements.
    void achievementManager.onTrinketFound();
    void achievementManager.onLanternTrigger();
  }

  /** All that shines in the reveal, from back to front. */
  private get light(): readonly Sprite[] {
    // The outline is left out, since reset() shows it and hides these. The constructor also uses
    // the list to centre them.
    return [
      this.lanternBackground, this.lanternSparkles, this.lanternGlowRing, this.lanternGlowLines,
      this.lanternFilled, this.lanternFilledWithSprell,
    ];
  }

  private say(key: string): void {
    // Keeps the font size in force: after the watch text, the busy and the last message start from
    // that large size too.
    this.topText.text = phrase(key);
    TextUtil.evenOutLines(this.topText, this.game.width * 0.9);
  }

  private async buttonPressed(): Promise<void> {
    // Waits for the next press only, so each stage that needs a tap calls it anew.
    await PromiseUtil.signal(this.button.events.onPress);
  }

  private async bringButton(label: string): Promise<void> {
    this.button.text = phrase(label);
    // First made visible, still at alpha 0 from showLookAtLantern(), then faded in.
    this.button.visible = true;
    await this.fade(this.button, 1);
  }

  private addPicture(key: string, frame?: number): Sprite {
    const picture = this.add(new Sprite(this.game, 0, 0, key, frame));
    // Centred, so that pictures of different sizes share one middle when given the same place.
    picture.anchor.set(0.5);
    return picture;
  }
}

function phrase(key: string): string {
  return LocalizationManager.Instance.text(key);
}
