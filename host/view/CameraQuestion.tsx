import { useEffect, useRef } from 'preact/hooks';

/** The phone's own question, when a game starts the camera for the first time. It takes the keyboard, so the game pauses. */
export function CameraQuestion({ answer }: { answer: (yes: boolean) => void }) {
  const allow = useRef<HTMLButtonElement>(null);
  useEffect(() => allow.current?.focus(), []);
  return (
    <div class="question">
      <div class="dialog" role="dialog" aria-label="Camera">
        <h2>Use the camera?</h2>
        <p>The game would like to show what the camera sees.</p>
        <div class="answers">
          <button onClick={() => answer(false)}>Don’t allow</button>
          <button ref={allow} class="main" onClick={() => answer(true)}>Allow</button>
        </div>
      </div>
    </div>
  );
}
