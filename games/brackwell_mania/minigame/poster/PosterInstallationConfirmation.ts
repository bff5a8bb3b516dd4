import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Group } from 'engine/display/Group';
import { Easing } from 'engine/Easing';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game } from 'engine/Game';
import type { Tween } from 'engine/Tween';
import { BigButton } from 'games/brackwell_mania/component/BigButton';
import { MessageBar } from 'games/brackwell_mania/component/MessageBar';

const BAR_SLIDE = { duration: 500, easing: Easing.Back.Out };
const BUTTON_SLIDE = { duration: 300, easing: Easing.Back.Out };
/** For the question alone. */
const READING_MS = 2500;
const PAUSE_MS = 200;

/** Asks whether the party stands before the poster of the finale. The same prompt serves again and again. */
export class PosterInstallationConfirmation extends Group {
  readonly responseSignal = new EngineSignal<[boolean]>();
  private readonly topMessageBar: MessageBar;
  private readonly yesButton: BigButton;
  private readonly noButton: BigButton;
  private _isShowing = false;

  constructor(game: Game) {
    super(game, null);
    const { width } = game;
    this.topMessageBar = this.add(new MessageBar(game, LocalizationManager.Instance.text('poster.installation_confirmation'), 32));
    this.topMessageBar.centerY = -this.topMessageBar.height;
    this.yesButton = this.addButton('yes', 'snd_ui_click');
    this.yesButton.left = width * 0.51;
    this.noButton = this.addButton('no', 'snd_back');
    this.noButton.right = width * 0.49;
  }

  isShowing(): boolean {
    return this._isShowing;
  }

  /** The answer, which counts once both buttons stand there. */
  async show(): Promise<boolean> {
    const { game } = this;
    this._isShowing = true;
    game.tweens.to(this.topMessageBar, { centerY: game.height / 2 }, BAR_SLIDE);
    await PromiseUtil.time(game, READING_MS);
    await Promise.all(this.buttons.map((button) => PromiseUtil.tween2(this.slide(button, true))));
    this.takesAnswers = true;
    const answer = await PromiseUtil.signal(this.responseSignal);
    this.takesAnswers = false;
    await PromiseUtil.time(game, PAUSE_MS);
    return answer;
  }

  async hide(): Promise<void> {
    this._isShowing = false;
    this.takesAnswers = false;
    for (const button of this.buttons) this.slide(button, false);
    await PromiseUtil.tween2(this.game.tweens.to(this.topMessageBar, { centerY: -this.topMessageBar.height }, BAR_SLIDE));
  }

  override destroy(): void {
    this.responseSignal.dispose();
    super.destroy();
  }

  private get buttons(): readonly BigButton[] {
    return [this.yesButton, this.noButton];
  }

  private set takesAnswers(value: boolean) {
    for (const button of this.buttons) button.ignoresInput = !value;
  }

  private addButton(answer: 'yes' | 'no', sound: string): BigButton {
    const { game } = this;
    const button = this.add(new BigButton(game, LocalizationManager.Instance.text(`common.${answer}`), `poster-button-${answer}`));
    scaleToBounds(button, game.width * 0.475, game.height * 0.18);
    button.bottom = game.height + button.height;
    button.ignoresInput = true;
    button.events.onChildPress.add(() => {
      game.sound.play(sound);
      this.responseSignal.dispatch(answer === 'yes');
    });
    return button;
  }

  /** Reckoned from its frame: the cap may be on its way back from a press. */
  private slide(button: BigButton, isComing: boolean): Tween {
    const { height, tweens } = this.game;
    const ownHeight = button.frame.height * button.scale.y;
    return tweens.to(button, { y: isComing ? height * 0.99 - ownHeight : height }, BUTTON_SLIDE);
  }
}
