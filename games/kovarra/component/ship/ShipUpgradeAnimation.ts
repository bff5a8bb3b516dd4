/*
 * Runs a timed show over the hub: a dark sheet fades in, the title slides in with its icon, then
 * the race panel grows and rests, and all is taken away. The constructor lays everything out and
 * hides it; a showing fills the race panel with the state of the moment and then steps through the
 * stages on the game's clock. Bringing the title in and taking all away only start tweens, and the
 * waits between them set the pace, so a changed duration may need a changed wait.
 */
import { blackSheet } from 'corvail-common/component/blackSheet';
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds, scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { TimeUtil } from 'corvail-common/util/TimeUtil';
import { Easing } from 'engine/Easing';
import type { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import type { PointLike } from 'engine/geometry';
import type { Tween } from 'engine/Tween';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';
import { GameController } from 'games/kovarra/logic/GameController';

/** Covers the hub for a moment: the rocket has become faster, and so long it is until the next race. */
export class ShipUpgradeAnimation extends Group {
  /** Where the race panel stands, in shares of the screen's height. */
  static readonly RACE_PANEL_Y_OFFSET = 0.756;

  private readonly shade: Graphics;
  private readonly raceTimerPanel: Group;
  private readonly bgPanel: Sprite;
  private readonly raceTimeCaption: Text;
  private raceTime?: Text;
  private readonly iconCircle: Sprite;
  private readonly animatingIcon: Sprite;
  private readonly titleLines: Sprite;
  private readonly titleText1: Text;
  private readonly titleText2: Text;
  /**
   * Full sizes, to which the entrances return. These values only hold until a reset reads the real
   * ones.
   */
  private animatingIconOrigScale: PointLike = { x: 1, y: 1 };
  private raceTimerPanelOrigScale: PointLike = { x: 1, y: 1 };

  constructor(game: EngineGame) {
    super(game);
    const { width, height } = game;
    const phrases = LocalizationManager.Instance;
    this.shade = this.add(blackSheet(game, 0.75));
    this.shade.alpha = 0;

    this.raceTimerPanel = new Group(game, this);
    this.bgPanel = this.raceTimerPanel.add(new Sprite(game, 0, 0, 'mission-reward-window'));
    scaleToSingleBound(this.bgPanel, width * 0.8);
    const title = this.raceTimerPanel.add(new Text(game, this.bgPanel.centerX, this.bgPanel.height * 0.004, phrases.text('hub.race_title'), {
      fontFamily: Game.DEFAULT_FONT, fontSize: Game.FONT_SIZE_SMALL, fill: '#1992C9',
    }));
    title.anchor.set(0.5, 0);
    TextUtil.scaleDownSingleLineTextToWidth(title, this.bgPanel.width * 0.9);
    this.raceTimeCaption = this.raceTimerPanel.add(new Text(game, this.bgPanel.centerX, 0, '', {
      ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_MEDIUM, align: 'center',
    }));
    this.raceTimeCaption.anchor.set(0.5, 0);

    const panel = new Group(game, this);
    const wheel = (this.iconCircle = panel.add(new Sprite(game, 0, 0, 'mission-wheel')));
    // With three quarters of it left of the origin, a wheel 400 wide has its middle at -100. The
    // icon is placed by that middle, the lines and the first title by the origin.
    wheel.anchor.set(0.75, 0);
    scaleToBounds(wheel, width * 0.65, height * 0.33);
    this.titleLines = panel.add(new Sprite(game, 0, wheel.centerY, 'text-lines'));
    this.titleLines.anchor.set(0.5);
    scaleToSingleBound(this.titleLines, width * 0.8);
    this.animatingIcon = panel.add(new Sprite(game, wheel.centerX, wheel.centerY, 'boost-symbol'));
    this.animatingIcon.anchor.set(0.475, 0.5);
    scaleToBounds(this.animatingIcon, wheel.width * 0.95, wheel.height * 0.95);
    this.animatingIcon.animations.add('enter', null, 24);
    const style = { ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_LARGE };
    this.titleText1 = panel.add(new Text(game, 0, this.titleLines.centerY, phrases.text('hub.ship_upgrade_performance'), style));
    this.titleText1.anchor.set(0.5, 0.45);
    this.titleText2 = panel.add(new Text(game, this.titleLines.right, this.titleText1.bottom, phrases.text('hub.ship_upgrade_improved'), {
      ...style, fill: Game.FONT_COLOUR_BLUE,
    }));
    this.titleText2.anchor.set(1, 0.2);
    // The parts were laid out about the panel's own origin, so it can be centred only when its
    // full extent is known.
    panel.centerX = width / 2;
    panel.top = height * 0.15;
    this.placeRacePanel();
    this.visible = false;
  }

  /** Until it has gone again, or the screen ends. */
  async show(shutdownSignal: ShutdownSignal): Promise<void> {
    const { game } = this;
    const wait = (ms: number): Promise<void> => PromiseUtil.time(game, ms, shutdownSignal);
    this.visible = true;
    this.shade.inputEnabled = true;
    game.tweens.to(this.shade, { alpha: 1 }, { duration: 500 });
    // Must come before the title's entrance and the panel's growth, which use the scales that it
    // saves.
    this.reset();
    game.sound.play('race_speed_increased');
    try {
      // The title starts at about 500 ms and the panel at 1450; it is full at 1850 and rests until
      // 3350.
      await wait(500);
      this.bringTitleIn();
      await wait(950);
      await PromiseUtil.tween2(this.scaleRacePanel(this.raceTimerPanelOrigScale, { duration: 400, easing: Easing.Back.Out }), shutdownSignal);
      await wait(1500);
      this.takeAllAway();
      await wait(500);
    } catch {
      // A wait was broken off by the shutdown signal; what is left of the showing is dropped.
      return;
    }
    this.visible = false;
  }

  /** Prepares a showing: the title unseen, the race panel with what holds now. */
  reset(): void {
    const { animatingIcon, raceTimerPanel } = this;
    for (const part of this.titleParts) part.alpha = 0;
    this.animatingIconOrigScale = { x: animatingIcon.scale.x, y: animatingIcon.scale.y };
    this.raceTimerPanelOrigScale = { x: raceTimerPanel.scale.x, y: raceTimerPanel.scale.y };
    this.fillRacePanel();
    // Only after its scale has been saved, or the panel would grow back to nothing.
    raceTimerPanel.scale.set(0);
  }

  private get titleParts(): (Sprite | Text)[] {
    return [this.titleLines, this.titleText1, this.titleText2, this.iconCircle, this.animatingIcon];
  }

  private fillRacePanel(): void {
    const { raceController } = GameController.Instance;
    const phrases = LocalizationManager.Instance;
    const { width, height } = this.bgPanel;
    const caption = this.raceTimeCaption;
    // Both ways through this method fit the caption anew, and so start from the same size.
    caption.fontSize = Game.FONT_SIZE_MEDIUM;
    // The old time goes first, because two of the ways out add no new one and it would stay on the
    // panel.
    this.raceTime?.destroy();
    this.raceTime = undefined;
    if (!raceController.canShipParticipateInRace()) {
      caption.text = phrases.text('hub.race_unlock');
      // In a window 400 high the caption starts at 80 and may be 300 high, so it ends at 380 at
      // the latest.
      caption.wrapWidth = width * 0.95;
      TextUtil.scaleDownTextToHeight(caption, height * 0.75);
      caption.top = height * 0.2;
      return;
    }
    caption.text = phrases.text('hub.next_race_in');
    // Undoes the wrapping of the case above, since this caption is fitted as a single line.
    caption.wrapWidth = 0;
    TextUtil.scaleDownSingleLineTextToWidth(caption, width * 0.95);
    caption.top = height * 0.16;
    const time = raceController.getTimeUntilScheduledRaceMS();
    // No race is planned yet.
    if (time === Infinity) return;
    // A time of zero or less, a race already due, shows words in place of a clock.
    const text = time <= 0 ? phrases.text('hub.race_timer_now') : phrases.text('hub.race_timer') + TimeUtil.toDigitalTime(time);
    this.raceTime = this.raceTimerPanel.add(new Text(this.game, this.bgPanel.centerX, caption.bottom, text, {
      ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_EXTRA_LARGE,
    }));
    this.raceTime.anchor.set(0.5, 0);
    // The width comes first, then the height that is left down to 90% of the window. With a window
    // 400 high and a caption that ends at 160 that is 360 - 160 = 200.
    TextUtil.scaleDownSingleLineTextToWidth(this.raceTime, width * 0.95);
    // Below it the window has a ribbon.
    TextUtil.scaleDownTextToHeight(this.raceTime, height * 0.9 - caption.bottom);
  }

  private bringTitleIn(): void {
    const { tweens, width } = this.game;
    const { titleText1, titleText2, animatingIcon } = this;
    for (const part of [this.iconCircle, this.titleLines]) tweens.to(part, { alpha: 1 }, { duration: 350 });
    tweens.to(titleText1, { alpha: 1 }, { duration: 350 });
    tweens.to(titleText2, { alpha: 1 }, { duration: 250 });
    tweens.from(titleText1, { x: titleText1.x - width * 0.15 }, { duration: 350, easing: Easing.Back.Out });
    tweens.from(titleText2, { x: titleText2.x + width * 0.15 }, { duration: 250, easing: Easing.Back.Out });
    // It starts at scale 5 still unseen, shrinks from 250 to 700 ms and fades in from 350 to 600.
    // Its own animation plays when it has its size, before the 950 ms that the showing waits are
    // over.
    animatingIcon.scale.set(5);
    tweens.to(animatingIcon, { alpha: 1 }, { duration: 250, delay: 350 });
    tweens.to(animatingIcon.scale, this.animatingIconOrigScale, { duration: 450, delay: 250, easing: Easing.Back.Out })
      .onComplete.addOnce(() => animatingIcon.play('enter'));
  }

  private takeAllAway(): void {
    const { tweens, width } = this.game;
    const { titleText1, titleText2 } = this;
    tweens.to(titleText1, { alpha: 0, centerX: titleText1.left + width * 0.15 }, { duration: 350, easing: Easing.Back.In });
    tweens.to(titleText2, { alpha: 0, x: titleText2.x - width * 0.15 }, { duration: 250, easing: Easing.Back.In });
    for (const part of [this.iconCircle, this.titleLines]) tweens.to(part, { alpha: 0 }, { duration: 350, delay: 200 });
    tweens.to(this.animatingIcon, { alpha: 0 }, { duration: 250, delay: 200 });
    this.scaleRacePanel({ x: 0, y: 0 }, { duration: 400, delay: 500, easing: Easing.Back.In });
    tweens.to(this.shade, { alpha: 0 }, { duration: 500 });
  }

  /** It grows from the middle of its lower edge. */
  private scaleRacePanel(scale: PointLike, options: { duration: number; delay?: number; easing: typeof Easing.Linear }): Tween {
    const movement = this.game.tweens.to(this.raceTimerPanel.scale, scale, options);
    // A changed scale shifts the panel's edges, so it is put back in place on each update;
    // otherwise its lower edge wouldn't stay where it is.
    movement.onUpdate.add(() => this.placeRacePanel());
    return movement;
  }

  private placeRacePanel(): void {
    const { width, height } = this.game;
    this.raceTimerPanel.centerX = width / 2;
    this.raceTimerPanel.bottom = height * ShipUpgradeAnimation.RACE_PANEL_Y_OFFSET;
  }
}
