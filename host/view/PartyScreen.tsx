import { useEffect, useRef } from 'preact/hooks';
import { PartyNames } from './PartyNames';

/** Who plays: the host app's own screen, which a game opens at its start. */
export function PartyScreen({ answer }: { answer: (yes: boolean) => void }) {
  const done = useRef<HTMLButtonElement>(null);
  useEffect(() => done.current?.focus(), []);
  return (
    <div class="question">
      <div class="dialog" role="dialog" aria-label="Party">
        <h2>Who’s playing?</h2>
        <PartyNames />
        <div class="answers">
          <button ref={done} class="main" onClick={() => answer(true)}>Let’s go</button>
        </div>
      </div>
    </div>
  );
}
