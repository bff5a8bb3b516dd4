/*
 * Keeps the typed text and turns key codes into changes of it or into signals. Every change by a
 * key passes through one method that stores the text and then signals it, while submitting and
 * cancelling leave the text as it is. It also picks each key's picture from the options.
 */
import { Signal } from 'corvail-common/component/Signal';
import type { KeyCode } from 'corvail-common/component/keyboard/KeyCode';
import type { KeyboardOptions } from 'corvail-common/component/keyboard/KeyboardOptions';
import { SpecialChar } from 'corvail-common/component/keyboard/SpecialChars';

/** What is typed on a keyboard, without its picture. */
export class KeyboardController {
  /** Each carries the text as it is then. */
  readonly stringChangedSignal = new Signal<[string]>();
  readonly submitSignal = new Signal<[string]>();
  readonly cancelSignal = new Signal<[]>();
  private _currentString = '';

  constructor(private readonly _options: KeyboardOptions) {}

  get options(): KeyboardOptions {
    return this._options;
  }

  get currentString(): string {
    return this._currentString;
  }

  getTextureForKey(code: KeyCode): string {
    switch (code) {
      case SpecialChar.SUBMIT: return this._options.submitTexture;
      case SpecialChar.DELETE: return this._options.deleteTexture;
      case SpecialChar.CANCEL: return this._options.cancelTexture;
      default: return this._options.keysTexture;
    }
  }

  keyPressed(code: KeyCode): void {
    switch (code) {
      case SpecialChar.SUBMIT: return this.submitSignal.dispatch(this._currentString);
      case SpecialChar.CANCEL: return this.cancelSignal.dispatch();
      // With nothing typed there is nothing to take back, and no change is signalled.
      case SpecialChar.DELETE:
        // Letter by letter: some take up two places in a text.
        if (this._currentString) this.change([...this._currentString].slice(0, -1).join(''));
        return;
      default:
        // At the limit a key is ignored without a signal: with a limit of 2, a third A changes
        // nothing.
        if (this._currentString.length < this._options.charLimit) this.change(this._currentString + code);
    }
  }

  /** Tells nobody. */
  clearString(): void {
    this._currentString = '';
  }

  destroy(): void {
    this.stringChangedSignal.dispose();
    this.submitSignal.dispose();
    this.cancelSignal.dispose();
  }

  /**
   * Stores before it signals, so a listener that reads currentString already gets the new text.
   */
  private change(text: string): void {
    this._currentString = text;
    this.stringChangedSignal.dispatch(text);
  }
}
