import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Easing, type EasingFunction } from 'engine/Easing';
import { EngineSignal } from 'engine/EngineSignal';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text, type TextStyle } from 'engine/display/Text';
import { ArrowButton } from 'games/kovarra/component/button/ArrowButton';
import { Game } from 'games/kovarra/Game';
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
    await this.slideIn();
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
    await PromiseUtil.tween2(this.game.tweens.to(this, { right: 0 }, { duration: SLIDE_MS, easing: Easing.Sine.InOut }));
  }

  override destroy(): void {
    this.button = undefined;
    this.onButtonClickedSignal.dispose();
    super.destroy();
  }

  protected async slideIn(x = 0, easing: EasingFunction = Easing.Sine.InOut): Promise<void> {
    this.game.tweens.from(this, { alpha: 0 }, { duration: SLIDE_MS });
    await PromiseUtil.tween2(this.game.tweens.to(this, { x }, { duration: SLIDE_MS, easing }));
  }

  /** The button's next click is the page's. */
  protected async showButton(): Promise<void> {
    await this.button?.show();
    this.button?.onButtonClickedSignal.addOnce(() => this.onButtonClickedSignal.dispatch());
  }

  /** Large and white, unless the style says otherwise, and placed by the middle of its upper edge. */
  protected addText(text: string, style: TextStyle = {}): Text {
    const label = this.add(new Text(this.game, 0, 0, text, {
      ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_LARGE, align: 'center', ...style,
    }));
    label.anchor.set(0.5, 0);
    return label;
  }

  protected addPhrase(key: string, style?: TextStyle): Text {
    return this.addText(LocalizationManager.Instance.text(key), style);
  }

  /** As large as the box allows, and placed by its middle. */
  protected addPicture(key: string, maxWidth: number, maxHeight: number): Sprite {
    const picture = this.add(new Sprite(this.game, 0, 0, key));
    picture.anchor.set(0.5);
    scaleToBounds(picture, maxWidth, maxHeight);
    return picture;
  }

  /** The page's button: a wide one for a thumb at the lower right. */
  protected addArrowButton(key = 'buttons.next'): ArrowButton {
    const button = this.add(new ArrowButton(this.game, key, true, Game.FONT_SIZE_LARGE));
    button.scale.set((this.game.width * 0.7) / button.naturalWidth);
    this.button = button;
    return button;
  }
}
