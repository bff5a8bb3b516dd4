import { TextUtil } from 'corvail-common/util/TextUtil';
import { Easing } from 'engine/Easing';
import type { Sprite } from 'engine/display/Sprite';
import type { Text, TextStyle } from 'engine/display/Text';
import { CutsceneScreen } from 'games/kovarra/component/CutsceneScreen';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';

/** Free above whatever is highest on a page, as a share of the screen's height. */
const MARGIN = 0.03;

/** A page of the story at the beginning. It is laid out around the middle of the screen's width. */
export abstract class IntroPage extends CutsceneScreen {
  /** Comes in and stands in the middle. */
  protected enter(): Promise<void> {
    return this.slideIn(this.game.width / 2, Easing.Sine.In);
  }

  protected report(page: number): void {
    KVAnalyticsManager.Instance.trackState(`content/game/inqueue/cutscene/${page}_4`, `IntroCutscene${page}_4`, {
      [KVAnalyticsManager.CUTSCENE]: 'Intro',
    });
  }

  /** A sentence over several lines. */
  protected addSentence(key: string, style: TextStyle = {}): Text {
    const { width } = this.game;
    const sentence = this.addPhrase(key, { strokeThickness: width * 0.01, ...style });
    TextUtil.evenOutLines(sentence, width * 0.9);
    return sentence;
  }

  /** Its first click is the page's. Gives where the room for all else ends. */
  protected addNext(): number {
    const { width, height } = this.game;
    const button = this.addArrowButton();
    button.x = width * 0.3;
    button.bottom = height * 0.95;
    button.onButtonClickedSignal.addOnce(() => this.onButtonClickedSignal.dispatch());
    return button.top - height * 0.015;
  }

  /**
   * Fits a picture into a square around that height. On screens too low for it and its texts it gets smaller and makes
   * way: `above` is the room that its texts need over it, `bottom` where it has to end.
   */
  protected addStoryPicture(key: string, side: number, centerY: number, above: number, bottom: number): Sprite {
    const top = this.game.height * MARGIN + above;
    const size = Math.min(side, bottom - top);
    const picture = this.addPicture(key, size, size);
    picture.y = Math.max(Math.min(centerY, bottom - picture.height / 2), top + picture.height / 2);
    return picture;
  }
}
