/*
 * Puts a yes and a no button on screen and turns the first press into one boolean. Both buttons
 * start deaf; waitForAnswer opens them, and a press closes both before answer() sends the choice
 * through responseSignal, which the waiting promise listens to. A subclass may call waitForAnswer
 * again for another question, as each call opens the buttons anew.
 */
import { LONG_PAUSE_MS, restWhereTapped } from 'corvail-common/component/dialog/restWhereTapped';
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { Group } from 'engine/display/Group';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game } from 'engine/Game';
import { BigButton } from 'games/brackwell_mania/component/BigButton';

const PAUSE_MS = 200;

/** Asks the party something, over two big buttons. The first answer counts, and only while the dialog waits for one. */
export abstract class YesNoDialog extends Group {
  readonly responseSignal = new EngineSignal<[boolean]>();
  protected readonly yesButton: BigButton;
  protected readonly noButton: BigButton;

  /** The caps of the buttons. Their places are the dialog's own. */
  constructor(game: Game, yesKey: string, noKey: string) {
    super(game, null);
    this.yesButton = this.createButton(true, yesKey);
    this.noButton = this.createButton(false, noKey);
    // Only possible once both fields are set, since the setter goes through the buttons getter.
    this.takesAnswers = false;
  }

  override destroy(): void {
    this.responseSignal.dispose();
    super.destroy();
  }

  protected get buttons(): readonly BigButton[] {
    return [this.yesButton, this.noButton];
  }

  protected set takesAnswers(value: boolean) {
    for (const button of this.buttons) button.ignoresInput = !value;
  }

  protected async waitForAnswer(): Promise<boolean> {
    this.takesAnswers = true;
    restWhereTapped(this, LONG_PAUSE_MS);
    const answer = await PromiseUtil.signal(this.responseSignal);
    // Holds back only the caller of waitForAnswer: other listeners of responseSignal hear the
    // answer 200 ms earlier.
    await PromiseUtil.time(this.game, PAUSE_MS);
    return answer;
  }

  protected answer(isYes: boolean): void {
    this.responseSignal.dispatch(isYes);
  }

  private createButton(isYes: boolean, key: string): BigButton {
    const button = this.add(new BigButton(this.game, LocalizationManager.Instance.text(isYes ? 'common.yes' : 'common.no'), key));
    button.events.onChildPress.add(() => {
      // Closes both buttons before anything else happens, so that a quick second press, even on
      // the other one, can't send a second answer.
      this.takesAnswers = false;
      this.game.sound.play(isYes ? 'snd_ui_click' : 'snd_back');
      this.answer(isYes);
    });
    return button;
  }
}
