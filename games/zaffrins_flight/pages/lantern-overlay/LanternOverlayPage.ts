import { Park } from 'corvail-common/enum/Park';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { Easing } from 'engine/Easing';
import { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';
import { FKAnalyticsManager } from 'games/zaffrins_flight/logic/FKAnalyticsManager';
import { ZaffrinConfig } from 'games/zaffrins_flight/model/ZaffrinConfig';
import { LanternLocationConfirmPage } from 'games/zaffrins_flight/pages/lantern-overlay/groups/LanternLocationConfirmPage';
import { LanternTriggerPage } from 'games/zaffrins_flight/pages/lantern-overlay/groups/LanternTriggerPage';
import { LANTERN_FIELDS, LANTERN_NAME } from 'games/zaffrins_flight/pages/lantern-overlay/lanternReports';

const TIMING_KEY = 'OffToOddmere:Installation:Lantern';
const SLIDE_MS = 800;

/** Comes down over the trinket hunt when the party taps the lantern: first asks where the party is, then lights it. */
export class LanternOverlayPage extends Group {
  static readonly LANTERN_NAME = LANTERN_NAME;

  readonly triggerGroup: LanternTriggerPage;
  /** Only the first resort has a lantern to stand at. */
  private readonly locationConfirmGroup?: LanternLocationConfirmPage;
  private readonly clickBlocker: Graphics;
  private readonly pageGroup: Group;
  private readonly backgroundImg: Sprite;
  /** From the start of an opening to the end of the closing. */
  private isBeingShown = false;

  constructor(game: Game) {
    super(game, null);
    const { width, height } = game;
    this.clickBlocker = this.add(new Graphics(game));
    this.clickBlocker.beginFill(0x000000, 0.5);
    // At the end the hunt rises with this in it, while the shade still fades: it must reach down to the book's lower edge.
    this.clickBlocker.rect(0, 0, width, height * 2);
    this.clickBlocker.endFill();
    this.clickBlocker.alpha = 0;
    this.clickBlocker.inputEnabled = true;

    this.pageGroup = this.add(new Group(game, null));
    this.backgroundImg = this.pageGroup.add(new Sprite(game, 0, 0, 'page-sprells-trinkets'));
    this.backgroundImg.width = width;
    this.backgroundImg.height = height;
    if (ZaffrinConfig.Instance.park === Park.EMX) {
      const location = (this.locationConfirmGroup = this.pageGroup.add(new LanternLocationConfirmPage(game)));
      location.completeSignal.add(async () => {
        await location.hide();
        void this.triggerGroup.show();
      });
      location.dismissSignal.add(() => void this.hide());
    }
    this.triggerGroup = this.pageGroup.add(new LanternTriggerPage(game));
    this.triggerGroup.completeSignal.add(() => void this.hide());
    this.triggerGroup.dismissSignal.add(() => void this.onTriggerPageInUse());

    this.pageGroup.y = -height;
    this.visible = false;
  }

  async show(): Promise<void> {
    if (this.isBeingShown) return;
    FKAnalyticsManager.Instance.startTiming(TIMING_KEY);
    this.visible = true;
    this.isBeingShown = true;
    for (const step of [this.locationConfirmGroup, this.triggerGroup]) {
      if (!step) continue;
      step.alpha = 0;
      step.visible = false;
    }
    await Promise.all([this.locationConfirmGroup?.show(), this.slide(0, 1)]);
  }

  async hide(): Promise<void> {
    if (!this.isBeingShown) return;
    void FKAnalyticsManager.Instance.endTiming(TIMING_KEY, LANTERN_NAME, 'Installation', '', LANTERN_FIELDS);
    await this.slide(-this.game.height, 0);
    this.isBeingShown = false;
    this.visible = false;
  }

  /** The lantern is busy: back to the question where the party is, with the page staying down. */
  async onTriggerPageInUse(): Promise<void> {
    this.isBeingShown = false;
    await this.show();
  }

  /** Moves the page by its place: its light reaches beyond its edges. */
  private async slide(y: number, shade: number): Promise<void> {
    const { game } = this;
    await Promise.all([
      PromiseUtil.tween(game, game.tweens.to(this.pageGroup, { y }, { duration: SLIDE_MS, easing: Easing.Sine.In })),
      PromiseUtil.tween(game, game.tweens.to(this.clickBlocker, { alpha: shade }, { duration: SLIDE_MS })),
    ]);
  }
}
