/*
 * Measures the text zoom and starts the navigation before `App` is first rendered.
 */
import { render } from 'preact';
import { startNavigation } from 'games/trivia_game/router/navigation';
import { measureTextZoom } from 'games/trivia_game/util/textZoom';
import { App } from 'games/trivia_game/view/App';

measureTextZoom();
startNavigation();
render(<App />, document.getElementById('app')!);
