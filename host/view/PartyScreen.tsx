import { PartyNames } from './PartyNames';

/** Who plays: the host app's own screen, which a game opens at its start. */
export const PartyScreen = ({ answer }: { answer: (yes: boolean) => void }) => (
  <div class="question">
    <div class="dialog" role="dialog" aria-label="Party">
      <h2>Who’s playing?</h2>
      <PartyNames />
      <div class="answers">
        <button class="main" autofocus onClick={() => answer(true)}>Let’s go</button>
      </div>
    </div>
  </div>
);
