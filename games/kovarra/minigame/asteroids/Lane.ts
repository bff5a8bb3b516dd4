import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import type { TimerGroup } from 'engine/TimerGroup';
import { Game } from 'games/kovarra/Game';
import type { LaneObject } from 'games/kovarra/minigame/asteroids/LaneObject';
import { NUM_LANES, SCORE_Y_POS, TURN } from 'games/kovarra/minigame/asteroids/layout';

const WARNING_COLOUR = '#ff4e00';
const WARNING_SIZE = 55;
const FLASH_MS = 150;
/** The warning stays that much longer than whoever waits for it. */
const AFTERGLOW_MS = 100;
/** Where the icon's middle is, in shares of the screen's width: further on in the lane in which the score stands. */
const ICON_X = { usual: 0.27, besideScore: 0.37 };

/** A band across the screen in which things fly towards the ship's side. */
export class Lane extends Group {
  /** What travels here now, in order of entry. */
  laneObjects: LaneObject[] = [];
  readonly centre: number;
  private readonly warningText: Text;
  private readonly warningIcon: Sprite;
  private readonly timer: TimerGroup;

  constructor(game: EngineGame, readonly startingY: number) {
    super(game, null);
    const { width, height } = game;
    const end = startingY + height / NUM_LANES;
    this.centre = (startingY + end) / 2;
    this.timer = game.time.group();

    const iconX = end > height * SCORE_Y_POS ? ICON_X.besideScore : ICON_X.usual;
    this.warningIcon = new Sprite(game, width * iconX, this.centre, 'asteroid-incoming-alert');
    this.warningIcon.anchor.set(0.5);
    this.warningIcon.angle = TURN;
    scaleToBounds(this.warningIcon, width * 0.3, height * 0.3);
    const warning = LocalizationManager.Instance.text('asteroids.tutorial_incoming').toUpperCase();
    this.warningText = this.add(new Text(game, this.warningIcon.right + width * 0.015, this.centre, warning, {
      ...Game.DEFAULT_FONT_STYLE, fontSize: WARNING_SIZE, fill: WARNING_COLOUR,
    }));
    this.warningText.anchor.set(0.5, 0);
    this.warningText.angle = TURN;
    this.add(this.warningIcon);
    this.showsWarning = false;

    const line = this.add(new Sprite(game, width / 2, startingY, 'asteroids-lane'));
    line.anchor.set(0.5);
    line.angle = TURN;
    line.width = width * 0.03;
    line.height = width;
  }

  /** Flashes a little longer than the caller waits. A later warning takes over the flashing of an earlier one. */
  async showWarning(duration: number): Promise<void> {
    const { timer } = this;
    this.stopWarning();
    this.showsWarning = true;
    timer.repeat(FLASH_MS, () => (this.showsWarning = !this.showsWarning), Math.floor(duration / FLASH_MS) + 1);
    timer.once(duration + AFTERGLOW_MS, () => this.stopWarning());
    timer.start();
    await PromiseUtil.time(this.game, duration);
  }

  stopWarning(): void {
    this.timer.stop();
    this.showsWarning = false;
  }

  addItem(item: LaneObject): void {
    this.laneObjects.push(item);
    this.add(item);
  }

  destroyItem(laneObject: LaneObject): void {
    this.laneObjects = this.laneObjects.filter((other) => other !== laneObject);
    laneObject.destroy();
  }

  clear(): void {
    for (const object of this.laneObjects) object.destroy();
    this.laneObjects = [];
  }

  override destroy(): void {
    this.timer.destroy();
    this.laneObjects = [];
    super.destroy();
  }

  private get showsWarning(): boolean {
    return this.warningIcon.visible;
  }

  private set showsWarning(value: boolean) {
    this.warningIcon.visible = this.warningText.visible = value;
  }
}
