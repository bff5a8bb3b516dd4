/*
 * Adds a description and a progress bar to the mission card and fills or hides them together with
 * the inherited lines. The progress still pending is animated here but not credited: the caller
 * does that once updatePendingProgress has given true.
 */
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { MissionPanel } from 'games/kovarra/component/missions/MissionPanel';
import { MissionProgressBar } from 'games/kovarra/component/missions/MissionProgressBar';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';
import type { Mission } from 'games/kovarra/logic/mission/Mission';

/** A card that also tells what to do, and how far the party has come. */
export class MissionPanelDetail extends MissionPanel {
  readonly descriptionText: Text;
  readonly bar: MissionProgressBar;

  constructor(game: EngineGame, shutdownSignal: ShutdownSignal) {
    super(game, 'mission-window-tall', shutdownSignal);
    const { width, height } = this.bgPanel;
    // Moves the inherited lines higher than the base class put them, to make room for the
    // description and the bar.
    this.missionNumberText.y = height * 0.075;
    this.titleText.y = height * 0.29;
    this.descriptionText = this.add(new Text(game, 0, height * 0.5, '', { ...Game.DEFAULT_FONT_STYLE, strokeThickness: game.width * 0.01 }));
    this.descriptionText.anchor.set(0, 0.5);
    this.bar = this.add(new MissionProgressBar(game));
    scaleToBounds(this.bar, width * 0.9, height * 0.3);
    this.bar.centerX = 0;
    this.bar.centerY = height * 0.75;
  }

  override populatePanelWithMission(mission?: Mission): void {
    // The title must be filled first, because the description is lined up with it below. The base
    // constructor can't call this method, as the description and the bar don't exist yet at that
    // time.
    super.populatePanelWithMission(mission);
    this.descriptionText.visible = this.bar.visible = mission !== undefined;
    if (!mission) return;
    this.fillText(this.descriptionText, mission.description, this.bgPanel.height * 0.11);
    // The title is centred, so its left edge shifts with its length and has to be read again for
    // each mission.
    this.descriptionText.left = this.titleText.left;
    this.bar.setProgress(mission.progressProportion);
  }

  /** Gives false when the screen ended meanwhile. */
  async updatePendingProgress(): Promise<boolean> {
    const mission = this.getMission();
    // An empty card has nothing to animate, which is not the end of the screen.
    if (!mission) return true;
    // A share of 0.5 with 0.75 pending would give 1.25; the bar stops at 1.
    return this.bar.animateProgress(Math.min(1, mission.progressProportion + mission.pendingProgressProportion), this.shutdownSignal);
  }
}
