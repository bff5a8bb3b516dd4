/*
 * Draws a modal dialog and moves the focus to its button as it appears. `aria-modal` only informs
 * assistive software, so the caller has to make the content behind it inert, and also decides what
 * closing does.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { focus } from 'games/trivia_game/util/focus';

/** Says that there are no questions; its button is the only way on. */
export function ErrorAlert({ onClose }: { onClose: () => void }) {
  const texts = LocalizationManager.Instance;
  return (
    <div class="alertLayer">
      <div
        class="alertBox animateRightWithBounce"
        role="alertdialog"
        aria-modal="true"
        aria-labelledby="alertTitle"
        aria-describedby="alertMessage"
      >
        <h2 id="alertTitle">{texts.text('gameView.alertTitle')}</h2>
        <p id="alertMessage">{texts.text('gameView.alertMessage')}</p>
        <button ref={focus} onClick={onClose}>
          {texts.text('gameView.alertButton')}
        </button>
      </div>
    </div>
  );
}
