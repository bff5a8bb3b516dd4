/*
 * Lays out a picture with a tray beneath it, slides that tray in and out, and reports the start
 * and end of a play. A subclass adds what is played and dispatches the two signals. The owner
 * places and scales the whole group, calls show once it fills the screen and hide before it
 * shrinks again. Results go through the saved entry of this poster, which trackEnd reads when the
 * tray leaves.
 */
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game } from 'engine/Game';
import { BKMAnalyticsManager } from 'games/brackwell_mania/logic/BKMAnalyticsManager';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import type { PosterData } from 'games/brackwell_mania/minigame/poster/posterFile';
import { StateNames } from 'games/brackwell_mania/StateNames';

/** A poster that can be played with, above a tray. At scale 1 both together are as tall as the screen. */
export abstract class Poster extends Group {
  /** What reports call them. */
  static readonly MICRO_NAMES_FOR_ID: Readonly<Record<string, string | undefined>> = {
    how_to_play: 'HowToPlay',
    travel_between_games: 'Travel',
    corlin: 'Corlin',
    zorbo: 'Zorbo',
    kommo: 'Kommo',
    porcell: 'Porcell',
  };

  readonly completeSignal = new EngineSignal<[]>();
  readonly dragStartSignal = new EngineSignal<[]>();
  readonly posterBackground: Sprite;
  /** The tray. */
  readonly footerGroup: Group;
  readonly footerPanel: Sprite;

  constructor(game: Game, readonly posterData: PosterData) {
    super(game, null);
    const { width, height } = game;
    const image = (this.posterBackground = this.add(new Sprite(game, 0, 0, posterData.backgroundTag)));
    scaleToBounds(image, width, height * 0.85);

    this.footerGroup = new Group(game, this);
    const panel = (this.footerPanel = this.footerGroup.add(new Sprite(game, 0, 0, 'ui-bottom-panel')));
    panel.width = width;
    // The tray takes what the picture leaves: on a screen 1000 high, a picture of 800 gives a tray
    // of 200.
    panel.height = height - image.height;
    panel.bottom = height;
    // The tray is as wide as the screen and may stick out on both sides of the picture. With a
    // screen of 1000 and a picture of 700 it starts at -150, so it fills the screen once the
    // poster is moved to x 150.
    this.footerGroup.centerX = image.centerX;
    this.footerGroup.alpha = 0;
  }

  /**
   * Does nothing here; a subclass with things to drag overrides it.
   */
  set enabled(_value: boolean) {}

  /** Pushes the tray in, when the poster has its full size. */
  async show(durationMs: number): Promise<void> {
    this.trackStart();
    // One tray height down puts its upper edge at the bottom of the screen.
    this.footerGroup.y = this.footerPanel.height;
    this.footerGroup.alpha = 1;
    await this.slideTray(0, durationMs);
  }

  async hide(durationMs: number): Promise<void> {
    this.trackEnd();
    await this.slideTray(this.footerPanel.height, durationMs);
    this.footerGroup.alpha = 0;
    this.footerGroup.y = 0;
  }

  trackStart(): void {
    const { microName } = this;
    // A poster without an entry in the table is played without reports.
    if (!microName) return;
    const analytics = BKMAnalyticsManager.Instance;
    analytics.onMicroGameStart(StateNames.POSTER, microName);
    analytics.onMicroTime(StateNames.POSTER, microName);
    analytics.onGameState(StateNames.POSTER, null, microName);
  }

  trackEnd(): void {
    const { microName, saveData } = this;
    if (microName) BKMAnalyticsManager.Instance.onMicroTime(StateNames.POSTER, microName, false, saveData.scorePendingResultsScreen);
  }

  override destroy(): void {
    this.completeSignal.dispose();
    this.dragStartSignal.dispose();
    super.destroy();
  }

  /** What is remembered of this poster. */
  protected get saveData() {
    // The id keeps this entry apart from the gallery's own, which is stored under the bare state
    // name.
    return GameController.Instance.state.getMinigameSaveData(`${StateNames.POSTER}-${this.posterData.id}`);
  }

  private get microName(): string | undefined {
    return Poster.MICRO_NAMES_FOR_ID[this.posterData.id];
  }

  private async slideTray(y: number, duration: number): Promise<void> {
    await PromiseUtil.tween2(this.game.tweens.to(this.footerGroup, { y }, { duration, easing: Easing.Sine.Out }));
  }
}
