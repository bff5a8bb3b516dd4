import { startHostCall } from 'corvail-common/orbly/callHost';
import { asJson } from 'corvail-common/util/asJson';

/**
 * A game's save record. The host stores the record's own fields, which therefore all begin with an underscore, and
 * gives them back at the next launch, where `parse` reads them.
 */
export abstract class SaveState {
  protected _isSaveEnabled = true;
  /** When it was last stored, by the phone's clock. */
  protected _savedAt?: number;

  /** Sets every field from the stored data, or to its default: an empty list or record resets them all. */
  abstract parse(data?: unknown): this;

  /** To be called after every change that should last. */
  save(): void {
    if (this._isSaveEnabled) this.forceSave();
  }

  /** Writes the record whether or not saving is enabled. */
  forceSave(): void {
    this._savedAt = Date.now();
    startHostCall(() => OrblyAPI.gameStateSave(GameStatus.GAME_STATUS_IN_PROGRESS, this))
      .then(SaveState.onSaveSucceed, SaveState.onSaveFailed)
      .catch(SaveState.onSaveExcept);
  }

  clear(): void {
    console.log('[SaveState] clear');
    this.parse([]);
    this.forceSave();
  }

  /** From now on only `clear` and `forceSave` write. Gives what takes this back: saving is then as it was before. */
  disableSave(): () => void {
    const wasEnabled = this._isSaveEnabled;
    this._isSaveEnabled = false;
    return () => (this._isSaveEnabled = wasEnabled);
  }

  static onSaveSucceed(this: void): void {
    console.log('[SaveState] save() success');
  }

  static onSaveFailed(this: void, reason: unknown): void {
    console.error(`[SaveState] save() failed ${asJson(reason)}`);
  }

  static onSaveExcept(this: void, error: unknown): void {
    console.error(`[SaveState] save() inner exception${asJson(error)}`);
  }
}
