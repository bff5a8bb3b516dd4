/*
 * Shows the open game's controls and the achievements granted in it, and follows the session's
 * signals as they change.
 */
import { GAMES } from '../../games';
import { closeGame, forgetGrants, grants, phone, restartGame } from '../../session/phone';
import { achievementName } from '../../session/achievementName';
import { gameStore } from '../../Store';

export function GameControls() {
  const bundle = phone.game.value;
  const game = GAMES.find((card) => card.bundle === bundle);
  // Nothing is shown over the list, nor for an address that names an unknown game.
  if (!bundle || !game) return null;

  const startFresh = () => {
    const store = gameStore(bundle);
    // The game's records go first and the reload comes last, so that the new page starts without
    // them. The grants need a call of their own, as they are in the host's store and not in the
    // game's. The seed stays as it was.
    store.names().forEach((name) => store.remove(name));
    forgetGrants(bundle);
    restartGame();
  };
  const granted = grants.value.filter((grant) => grant.game === bundle);
  return (
    <section class="section">
      <h2>{game.name}</h2>
      <div class="row">
        <button onClick={closeGame}>Back to the list</button>
        <button onClick={restartGame}>Reopen</button>
        <button onClick={startFresh}>Start from nothing</button>
      </div>
      <p class="hint">A new party, resort or land counts once the game is opened again.</p>
      {granted.length > 0 && (
        <ul class="grants" aria-label="Achievements">
          {granted.map(({ achievement, players, time }) => (
            <li key={time + achievement} title={`Granted to ${players.join(', ')}`}>{achievementName(achievement)}</li>
          ))}
        </ul>
      )}
    </section>
  );
}
