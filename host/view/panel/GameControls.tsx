import { GAMES } from '../../games';
import { closeGame, forgetGrants, grants, phone, restartGame } from '../../session/phone';
import { gameStore } from '../../Store';

export function GameControls() {
  const bundle = phone.game.value;
  const game = GAMES.find((card) => card.bundle === bundle);
  if (!bundle || !game) return <section class="section"><h1>Pick a game</h1></section>;

  const startFresh = () => {
    const store = gameStore(bundle);
    store.names().forEach((name) => store.remove(name));
    forgetGrants(bundle);
    restartGame();
  };
  const granted = grants.value.filter((grant) => grant.game === bundle);
  return (
    <section class="section">
      <h1>{game.name}</h1>
      <div class="row">
        <button onClick={closeGame}>Back to the list</button>
        <button onClick={restartGame}>Reopen</button>
        <button onClick={startFresh}>Start from nothing</button>
      </div>
      {granted.length > 0 && (
        <ul class="grants" aria-label="Achievements">
          {granted.map(({ achievement, players, time }) => (
            <li key={time + achievement} title={`Granted to ${players.join(', ')}`}>{achievement}</li>
          ))}
        </ul>
      )}
    </section>
  );
}
