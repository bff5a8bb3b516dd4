/*
 * Shows the missions on offer and settles what the party has earned. show keeps a fixed order:
 * bring the dialog in, animate and credit the progress panel by panel, celebrate and reward what
 * is completed, put new missions in the freed places, and then offer the button. A wait that ends
 * with the screen sets isShutdown, and the steps after it check the flag and stop. Results are
 * kept in the missions, the mission manager and the game state, not in the dialog.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { EngineSignal } from 'engine/EngineSignal';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { TextButton } from 'games/kovarra/component/button/TextButton';
import { BasicSpaceDialog } from 'games/kovarra/component/dialog/BasicSpaceDialog';
import { MissionCompleteDialog } from 'games/kovarra/component/missions/MissionCompleteDialog';
import { MissionPanelDetail } from 'games/kovarra/component/missions/MissionPanelDetail';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';
import { GameController } from 'games/kovarra/logic/GameController';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import { MissionRewardType, type Mission } from 'games/kovarra/logic/mission/Mission';
import { MissionManager } from 'games/kovarra/logic/mission/MissionManager';

/** The missions on offer. At each opening it credits what the party has earned, and replaces what is completed. */
export class MissionDialog extends BasicSpaceDialog {
  readonly onButtonClickedSignal = new EngineSignal<[]>();
  readonly missionPanels: readonly MissionPanelDetail[];
  readonly button: TextButton;

  constructor(game: EngineGame, missions: readonly Mission[], shutdownSignal: ShutdownSignal) {
    super(game, shutdownSignal);
    const { width, height } = game;
    const phrases = LocalizationManager.Instance;
    const title = new Text(game, 0, 0, phrases.text('mission.title'), { ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_LARGE });
    title.anchor.set(0.5, 0);
    const beam = this.content.add(new Sprite(game, 0, title.centerY, 'lightbeam'));
    beam.anchor.set(0.5);
    scaleToSingleBound(beam, width * 0.75);
    this.content.add(title);

    // Passed from panel to panel: each starts 1.5 percent of the screen's height below the one
    // before, and the last value places the button.
    let top = title.bottom;
    this.missionPanels = Array.from({ length: MissionManager.MAX_NUM_SIMULTANEOUS_MISSIONS }, (_, index) => {
      const panel = this.content.add(new MissionPanelDetail(game, shutdownSignal));
      // With fewer missions than panels the index runs past the end, and undefined makes an empty
      // card.
      panel.setMission(missions[index]);
      panel.top = top;
      top = panel.bottom + height * 0.015;
      return panel;
    });
    this.button = this.content.add(new TextButton(game, phrases.text('buttons.home'), undefined, shutdownSignal));
    scaleToSingleBound(this.button, width * 0.8);
    this.button.top = top;
    this.resizeBackground(true, 0.03);
  }

  /** Until all is credited and HOME can be pressed, or the screen ends. */
  override async show(): Promise<void> {
    KVAnalyticsManager.Instance.trackState('content/game/inqueue/hub/missions', 'Missions', this.score);
    await super.show();
    // The flag is asked again before each step, because the step before may have set it.
    if (!this.isShutdown) await this.updateAllMissions();
    if (!this.isShutdown) await this.replaceCompletedMissions();
    if (this.isShutdown) return;
    if (await this.button.show()) this.button.onButtonClickedSignal.addOnce(() => this.onButtonClickedSignal.dispatch());
    else this.isShutdown = true;
  }

  override async hide(): Promise<void> {
    KVAnalyticsManager.Instance.trackAction('Back', 'Missions', 'Back', '', this.score);
    void this.button.hide(150);
    // A press that was still awaited is dropped, so it can't reach the owner while the dialog
    // closes.
    this.button.onButtonClickedSignal.removeAll();
    await super.hide();
  }

  /** One after the other, each to its end. */
  async updateAllMissions(): Promise<void> {
    for (const panel of this.missionPanels) {
      // Missions not reached keep their pending progress, as nothing has credited it.
      if (this.isShutdown) return;
      await this.updateMission(panel);
    }
  }

  /** Tells whether the mission was completed. */
  async updateMission(panel: MissionPanelDetail): Promise<boolean> {
    const mission = panel.getMission();
    // An empty card, or a mission with nothing new, passes without animation. The answer is then
    // false even if the mission was completed earlier.
    if (!mission || mission.pendingProgress <= 0) return false;
    // Credited only after the bar has run. If the screen ends during the animation, the progress
    // stays pending.
    if (!(await panel.updatePendingProgress())) {
      this.isShutdown = true;
      return false;
    }
    mission.awardPendingProgress();
    // Asked after the award, since the award is what can complete the mission.
    if (mission.hasBeenCompleted) await this.celebrate(mission);
    return mission.hasBeenCompleted;
  }

  async replaceCompletedMissions(): Promise<void> {
    const panels = this.getReplaceableMissionPanels();
    // Asks for as many missions as there are free places. Where the answer is shorter, the card
    // becomes empty.
    const missions = GameController.Instance.missionManager.getNewMissions(panels.length);
    for (const [index, panel] of panels.entries()) {
      // One card at a time, 350 ms out and 350 ms in, so two cards take about 1.4 seconds.
      await panel.replaceMission(missions[index]);
      if (panel.isShutdown) {
        this.isShutdown = true;
        return;
      }
    }
  }

  getReplaceableMissionPanels(): MissionPanelDetail[] {
    // Depends on celebrate, which makes a completed mission inactive. An empty card gives
    // undefined here, not false, and is left as it is.
    return this.missionPanels.filter((panel) => panel.getMission()?.isActive === false);
  }

  override destroy(): void {
    this.onButtonClickedSignal.dispose();
    super.destroy();
  }

  /** The reward is given when the party goes on. */
  private async celebrate(mission: Mission): Promise<void> {
    const dialog = this.game.add.existing(new MissionCompleteDialog(this.game, mission, this.shutdownSignal));
    await dialog.show();
    try {
      // If the screen ends before the press, the mission stays as it is and no reward is given.
      await PromiseUtil.signal(dialog.onButtonClickedSignal, this.shutdownSignal);
    } catch {
      this.isShutdown = true;
      return;
    }
    // Done before the dialog hides, so a screen that ends during the closing doesn't cost the
    // party its reward. An inactive mission also frees its card for replaceCompletedMissions.
    mission.isActive = false;
    this.reward(mission);
    await dialog.hide();
    if (dialog.isShutdown) this.isShutdown = true;
    else dialog.destroy();
  }

  private reward({ rewardType, rewardValue }: Mission): void {
    const controller = GameController.Instance;
    // Parts go to the pending ones of the controller, a race is unlocked in the state. A type that
    // is neither does nothing.
    if (rewardType === MissionRewardType.PARTS) controller.addPendingShipParts(rewardValue);
    if (rewardType !== MissionRewardType.RACE) return;
    controller.state.isSpaceRaceUnlocked = true;
    KVAnalyticsManager.Instance.trackAction('Installation_Unlocked', 'Installation', 'Unlocked', 'SpaceRace', {
      [KVAnalyticsManager.INSTALLATION_NAME]: 'SpaceRace',
    });
  }

  private get score(): Record<string, number> {
    return { [KVAnalyticsManager.GAME_SCORE]: GameController.Instance.missionManager.getNumMissionsCompleted() };
  }
}
