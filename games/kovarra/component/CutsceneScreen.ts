import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { Easing } from 'engine/Easing';
import { EngineSignal } from 'engine/EngineSignal';
import { Group } from 'engine/display/Group';
import type { Tween } from 'engine/Tween';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';

const SLIDE_MS = 300;

/** What leads on from a page. */
interface PageButton {
  readonly onButtonClickedSignal: EngineSignal<[]>;
  show(): Promise<unknown>;
  hide(): Promise<unknown>;
}

/**
 * A full page of a story, which one button leads on from. It slides in from where it is placed. Its slides aren't
 * cancelled: when the screen ends, they never come to an end, and nothing after them runs.
 */
export class CutsceneScreen extends Group {
  readonly onButtonClickedSignal = new EngineSignal<[]>();
  /** What reports call the page, if it is reported. */
  cutsceneName?: string;
  /** Made and placed by the page itself. */
  button?: PageButton;

  async show(): Promise<void> {
    this.game.tweens.from(this, { alpha: 0 }, { duration: SLIDE_MS });
    await PromiseUtil.tween2(this.slide({ x: 0 }));
    if (this.cutsceneName) {
      KVAnalyticsManager.Instance.trackState('content/game/inqueue/outro/cutscene', `Outro${this.cutsceneName}`, {
        [KVAnalyticsManager.CUTSCENE]: this.cutsceneName,
      });
    }
    await this.showButton();
  }

  async hide(): Promise<void> {
    this.button?.onButtonClickedSignal.removeAll();
    await this.button?.hide();
    this.game.tweens.to(this, { alpha: 0 }, { duration: SLIDE_MS });
    await PromiseUtil.tween2(this.slide({ right: 0 }));
  }

  override destroy(): void {
    this.button = undefined;
    this.onButtonClickedSignal.dispose();
    super.destroy();
  }

  /** The button's next click is the page's. */
  protected async showButton(): Promise<void> {
    await this.button?.show();
    this.button?.onButtonClickedSignal.addOnce(() => this.onButtonClickedSignal.dispatch());
  }

  private slide(values: { x: number } | { right: number }): Tween {
    return this.game.tweens.to(this, values, { duration: SLIDE_MS, easing: Easing.Sine.InOut });
  }
}
