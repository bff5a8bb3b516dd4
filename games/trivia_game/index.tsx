import { render } from 'preact';
import { startNavigation } from 'games/trivia_game/router/navigation';
import { App } from 'games/trivia_game/view/App';

startNavigation();
render(<App />, document.getElementById('app')!);
