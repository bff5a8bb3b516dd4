/*
 * Draws the card of one mission or, when there is none, a line saying that one is awaited.
 * setMission stores the mission and fills the card through populatePanelWithMission, which a
 * subclass can extend for lines of its own. replaceMission slides the card out, changes the
 * mission out of sight and slides it in again. A slide cut short sets isShutdown instead of
 * throwing, so callers have to look at the flag afterwards.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Easing } from 'engine/Easing';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text, type TextStyle } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import type { Tween } from 'engine/Tween';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';
import type { Mission } from 'games/kovarra/logic/mission/Mission';

const SLIDE_MS = 350;
const QUIET_BLUE = '#335f90';

/** The card of one mission. Its place is the middle of its upper edge. */
export class MissionPanel extends Group {
  /** The screen ended during a slide. */
  isShutdown = false;
  readonly bgPanel: Sprite;
  readonly missionNumberText: Text;
  readonly titleText: Text;
  readonly emptyMissionText: Text;
  private _mission?: Mission;

  constructor(game: EngineGame, bgPanelKey: string, protected shutdownSignal?: ShutdownSignal) {
    super(game);
    this.bgPanel = this.add(new Sprite(game, 0, 0, bgPanelKey));
    this.bgPanel.anchor.set(0.5, 0);
    scaleToSingleBound(this.bgPanel, game.width * 0.8);
    this.missionNumberText = this.addText(0.13, { fontFamily: Game.DEFAULT_FONT, fill: QUIET_BLUE, fontSize: Game.FONT_SIZE_SMALL });
    this.titleText = this.addText(0.55, { ...Game.DEFAULT_FONT_STYLE, fill: Game.FONT_COLOUR_YELLOW, fontSize: Game.FONT_SIZE_LARGE });
    this.emptyMissionText = this.addText(0.55, {
      fontFamily: Game.DEFAULT_FONT, fill: QUIET_BLUE, fontSize: Game.FONT_SIZE_LARGE, wrapWidth: this.bgPanel.width * 0.9, align: 'center',
    });
    this.emptyMissionText.text = 'AWAITING MISSION';
  }

  getMission(): Mission | undefined {
    return this._mission;
  }

  setMission(mission?: Mission): void {
    this._mission = mission;
    this.populatePanelWithMission(mission);
  }

  populatePanelWithMission(mission?: Mission): void {
    // The two lines of the mission and the line of the empty card exclude each other. Without a
    // mission the old texts stay in place, unseen.
    this.missionNumberText.visible = this.titleText.visible = mission !== undefined;
    this.emptyMissionText.visible = !mission;
    if (!mission) return;
    // Ids count from 0, so the mission with id 0 is shown as number 1.
    this.fillText(this.missionNumberText, LocalizationManager.Instance.textWithReplacements('mission.number', { mission_number: mission.id + 1 }), Game.FONT_SIZE_SMALL);
    this.fillText(this.titleText, mission.title, Game.FONT_SIZE_LARGE);
  }

  async replaceMission(mission?: Mission): Promise<void> {
    await this.slideOut();
    // The card keeps its old mission when the screen ends during the slide.
    if (this.isShutdown) return;
    this.setMission(mission);
    await this.slideIn();
  }

  async slideOut(): Promise<void> {
    // Moves by the full width of the game to the right, counted from where the card stands.
    await this.arrive(this.game.tweens.to(this, { x: this.x + this.game.width }, { duration: SLIDE_MS, easing: Easing.Sine.In }));
    if (!this.isShutdown) this.visible = false;
  }

  async slideIn(): Promise<void> {
    this.visible = true;
    // The card comes back from the other side. At a width of 400 its centre starts at -600 and its
    // right edge at -400, and the slide ends with the centre at 0.
    this.centerX = -1.5 * this.width;
    await this.arrive(this.game.tweens.to(this, { centerX: 0 }, { duration: SLIDE_MS, easing: Easing.Sine.Out }));
  }

  /** In the size that is wanted, or smaller. */
  protected fillText(line: Text, text: string, fontSize: number): void {
    line.text = text;
    // Set anew at each filling, before the line is narrowed to 90 percent of the card, so that
    // every text starts from the wanted size.
    line.fontSize = fontSize;
    TextUtil.scaleDownSingleLineTextToWidth(line, this.bgPanel.width * 0.9);
  }

  /** The height is a share of the card's. */
  private addText(height: number, style: TextStyle): Text {
    const line = this.add(new Text(this.game, 0, this.bgPanel.height * height, '', style));
    line.anchor.set(0.5);
    return line;
  }

  private async arrive(slide: Tween): Promise<void> {
    // Turns a broken-off slide into the flag, which keeps slideOut and slideIn from failing.
    await PromiseUtil.tween2(slide, this.shutdownSignal).catch(() => (this.isShutdown = true));
  }
}
