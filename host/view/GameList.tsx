/*
 * Shows the games as cards and opens the one that is tapped, through the page's address.
 */
import { askForSensors } from '../devices/motion';
import { GAMES, playable, type GameCard } from '../games';
import { openGame } from '../session/phone';

export const GameList = () => (
  <div class="list">
    <header>
      <h1>While you wait</h1>
      <p>Four games for everyone in the queue</p>
    </header>
    {GAMES.map((game) => <Card key={game.bundle} game={game} />)}
  </div>
);

function Card({ game }: { game: GameCard }) {
  // Until the playable games are known, a card is disabled but keeps its invitation; only a known
  // list can call it not built.
  const ready = playable.value?.includes(game.bundle) ?? false;
  const open = () => {
    // Asked inside the click, as some browsers grant motion sensors only on a user's gesture.
    void askForSensors();
    openGame(game.bundle);
  };
  return (
    <button class="card" disabled={!ready} onClick={open}>
      <img src={game.picture} alt="" />
      <span>
        <strong>{game.name}</strong>
        <small>{ready || !playable.value ? game.invitation : 'not built yet'}</small>
      </span>
    </button>
  );
}
