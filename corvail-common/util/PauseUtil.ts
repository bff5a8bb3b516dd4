import { EngineSignal } from 'engine/EngineSignal';
import type { Game } from 'engine/Game';
import { SoundUtil } from 'corvail-common/util/SoundUtil';

/** Tells, once for each change, that the game went to the background or came back, and brings the sound back with it. */
export class PauseUtil {
  static onBlur?: EngineSignal<[]>;
  static onFocus?: EngineSignal<[]>;
  static _isBlurred = false;
  static _onBlurListener?: () => void;
  static _onFocusListener?: () => void;

  /** Once, after the host's own screens have been shown: those pause the page as well. */
  static addHooks(game: Game): void {
    console.log('[PauseUtil] addHooks');
    PauseUtil.removeHooks(game);
    PauseUtil._isBlurred = false;
    PauseUtil.onBlur = new EngineSignal();
    PauseUtil.onFocus = new EngineSignal();
    PauseUtil._onBlurListener = () => PauseUtil.onBlurred(game);
    PauseUtil._onFocusListener = () => PauseUtil.onFocused(game);
    game.onPause.add(PauseUtil._onBlurListener);
    game.onResume.add(PauseUtil._onFocusListener);
    SoundUtil.resumeAudio(game);
  }

  static removeHooks(game: Game): void {
    PauseUtil.onBlur?.dispose();
    PauseUtil.onFocus?.dispose();
    PauseUtil.onBlur = undefined;
    PauseUtil.onFocus = undefined;
    if (PauseUtil._onBlurListener) game.onPause.remove(PauseUtil._onBlurListener);
    if (PauseUtil._onFocusListener) game.onResume.remove(PauseUtil._onFocusListener);
  }

  static onBlurred(game: Game): void {
    console.log(`[PauseUtil] onBlur. isBlurred= ${PauseUtil._isBlurred}`);
    if (PauseUtil._isBlurred) return;
    PauseUtil._isBlurred = true;
    PauseUtil.onBlur?.dispatch();
  }

  static onFocused(game: Game): void {
    console.log(`[PauseUtil] onFocus. isBlurred= ${PauseUtil._isBlurred}`);
    if (!PauseUtil._isBlurred) return;
    PauseUtil._isBlurred = false;
    SoundUtil.resumeAudio(game);
    PauseUtil.onFocus?.dispatch();
  }
}
