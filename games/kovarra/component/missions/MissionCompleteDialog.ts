/*
 * Lays out the dialog for a completed mission and runs its entrance: title and icon, then the
 * mission, then the reward, and the button last. show first calls reset, which hides or shrinks
 * the parts and records the scales the tweens must lead back to. The waits take the shutdown
 * signal; one that is broken off sets isShutdown and ends show without throwing. A press on the
 * button leaves through onButtonClickedSignal, and the owner then hides and destroys the dialog.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds, scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { Easing } from 'engine/Easing';
import { EngineSignal } from 'engine/EngineSignal';
import type { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import type { PointLike } from 'engine/geometry';
import type { Tween } from 'engine/Tween';
import { TextButton } from 'games/kovarra/component/button/TextButton';
import { BasicSpaceDialog } from 'games/kovarra/component/dialog/BasicSpaceDialog';
import { MissionPanel } from 'games/kovarra/component/missions/MissionPanel';
import { MissionRewardPanel } from 'games/kovarra/component/missions/MissionRewardPanel';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';
import { GameController } from 'games/kovarra/logic/GameController';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import type { Mission } from 'games/kovarra/logic/mission/Mission';

const FADE = { duration: 250 };
const SPRING = { duration: 250, easing: Easing.Back.Out };
const POP = { duration: 400, easing: Easing.Back.Out };

/** Celebrates a completed mission, and shows what it pays. */
export class MissionCompleteDialog extends BasicSpaceDialog {
  readonly onButtonClickedSignal = new EngineSignal<[]>();
  readonly iconCircle: Sprite;
  readonly animatingIcon: Sprite;
  readonly titleLines: Sprite;
  readonly titleText1: Text;
  readonly titleText2: Text;
  readonly missionPanel: MissionPanel;
  readonly rewardPanel: MissionRewardPanel;
  readonly button: TextButton;
  /**
   * The scales at rest. reset fills the map, and the tweens read it without a check, so reset has
   * to come first.
   */
  private readonly fullScales = new Map<Sprite | Group, PointLike>();

  constructor(game: EngineGame, mission: Mission, shutdownSignal: ShutdownSignal) {
    super(game, shutdownSignal);
    const { width, height } = game;
    const gap = height * 0.015;
    const phrases = LocalizationManager.Instance;
    const circle = (this.iconCircle = new Sprite(game, 0, 0, 'mission-wheel'));
    // The wheel hangs mostly to the left of the middle: with 0.82 of its width on that side, its
    // centre lies at -0.32 of its width.
    circle.anchor.set(0.82, 0);
    // Scaled before the icon is made, because the icon takes its place and its size from the
    // wheel.
    scaleToBounds(circle, width * 0.5, height * 0.25);
    const icon = (this.animatingIcon = new Sprite(game, circle.centerX, circle.centerY, 'boost-symbol'));
    icon.anchor.set(0.475, 0.5);
    scaleToBounds(icon, circle.width * 0.95, circle.height * 0.95);
    icon.animations.add('enter', null, 24);
    const lines = (this.titleLines = new Sprite(game, 0, circle.centerY, 'text-lines'));
    lines.anchor.set(0.5);
    scaleToSingleBound(lines, width * 0.8);
    const style = { ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_LARGE };
    // The first half of the title starts a tenth of the way into the lines, the second ends at
    // their right edge, a step lower.
    this.titleText1 = new Text(game, lines.left + lines.width * 0.1, lines.centerY, phrases.text('mission.mission_complete_1'), style);
    this.titleText1.anchor.set(0, 0.45);
    this.titleText2 = new Text(game, lines.right, this.titleText1.bottom, phrases.text('mission.mission_complete_2'), {
      ...style, fill: Game.FONT_COLOUR_BLUE,
    });
    this.titleText2.anchor.set(1, 0.2);
    this.missionPanel = new MissionPanel(game, 'mission-window', shutdownSignal);
    this.missionPanel.setMission(mission);
    // From here down each part hangs from the bottom of the one before, so these placements must
    // keep their order.
    this.missionPanel.top = this.titleText2.bottom + gap;
    this.rewardPanel = new MissionRewardPanel(game, mission);
    this.rewardPanel.top = this.missionPanel.bottom + gap;
    this.button = new TextButton(game, phrases.text('buttons.continue'), undefined, shutdownSignal);
    scaleToSingleBound(this.button, width * 0.8);
    this.button.top = this.rewardPanel.bottom + gap;
    // The lines go in first, so that the wheel, the icon and the titles lie over them.
    for (const part of [lines, circle, icon, this.titleText1, this.titleText2, this.missionPanel, this.rewardPanel, this.button]) this.content.add(part);
    this.resizeBackground(true, 0.0275);
  }

  /** The look from which `show` begins. */
  reset(): void {
    for (const part of [this.iconCircle, this.animatingIcon, this.titleLines, this.titleText1, this.titleText2]) part.alpha = 0;
    // Recorded before the panels shrink. The other way round 0 would be kept as their full scale,
    // and they would never appear.
    for (const part of [this.animatingIcon, this.missionPanel, this.rewardPanel]) {
      this.fullScales.set(part, { x: part.scale.x, y: part.scale.y });
    }
    this.missionPanel.scale.set(0);
    this.rewardPanel.scale.set(0);
  }

  /** Until CONTINUE can be pressed, or the screen ends. */
  override async show(): Promise<void> {
    const { game, shutdownSignal } = this;
    KVAnalyticsManager.Instance.trackState('content/game/inqueue/hub/missions/complete', 'MissionComplete', missionsCompleted());
    // Comes before the dialog is brought in, so that it doesn't arrive with its parts already in
    // sight.
    this.reset();
    await super.show();
    if (this.isShutdown) return;
    try {
      await this.bringTitleIn();
      await PromiseUtil.time(game, 450, shutdownSignal);
      // One panel at a time, 400 ms each: the reward starts only when the mission stands.
      for (const panel of [this.missionPanel, this.rewardPanel]) {
        await this.arrive(game.tweens.to(panel.scale, this.fullScales.get(panel)!, POP));
      }
    } catch {
      // A wait broken off by the signal lands here. The caller learns of it from the flag, as show
      // itself ends normally.
      this.isShutdown = true;
      return;
    }
    // A button that doesn't report success is treated as the end of the screen.
    if (!(await this.button.show())) {
      this.isShutdown = true;
      return;
    }
    // Once only, so repeated presses can't send the owner on twice.
    this.button.onButtonClickedSignal.addOnce(() => this.onButtonClickedSignal.dispatch());
  }

  override async hide(): Promise<void> {
    KVAnalyticsManager.Instance.trackAction('Continue', 'MissionComplete', 'Continue', '', missionsCompleted());
    // Not awaited: the button leaves while the dialog is still closing. Taking its listeners off
    // makes a late press do nothing.
    void this.button.hide(150);
    this.button.onButtonClickedSignal.removeAll();
    await super.hide();
  }

  override destroy(): void {
    this.onButtonClickedSignal.dispose();
    super.destroy();
  }

  private async bringTitleIn(): Promise<void> {
    const { tweens, width, sound } = this.game;
    const { animatingIcon, titleText1, titleText2 } = this;
    const offset = width * 0.15;
    // The icon begins at scale 5 and drops to the scale that reset recorded.
    animatingIcon.scale.set(5);
    sound.play('missions_complete_anim');
    // The longest of the movements: 250 ms of delay and 350 ms of fall make the title's entrance
    // last about 600 ms.
    const iconArrives = tweens.to(animatingIcon.scale, this.fullScales.get(animatingIcon)!, { duration: 350, delay: 250, easing: Easing.Back.Out });
    // The frames of the icon start to run only once it has landed.
    iconArrives.onComplete.addOnce(() => animatingIcon.play('enter'));
    // The titles slide in from 15 percent of the screen's width on either side and end where the
    // constructor placed them.
    await this.arrive(
      ...[this.iconCircle, this.titleLines, titleText1, titleText2].map((part) => tweens.to(part, { alpha: 1 }, FADE)),
      tweens.from(titleText1, { x: titleText1.x - offset }, SPRING),
      tweens.from(titleText2, { x: titleText2.x + offset }, SPRING),
      tweens.to(animatingIcon, { alpha: 1 }, { duration: 200, delay: 250 }),
      iconArrives,
    );
  }

  private async arrive(...movements: Tween[]): Promise<void> {
    // Ends with the slowest movement, or fails as soon as one of them is broken off.
    await Promise.all(movements.map((movement) => PromiseUtil.tween2(movement, this.shutdownSignal)));
  }
}

/**
 * Reads the count at each call, so a mission completed in between is included.
 */
const missionsCompleted = (): Record<string, number> => ({
  [KVAnalyticsManager.GAME_SCORE]: GameController.Instance.missionManager.getNumMissionsCompleted(),
});
