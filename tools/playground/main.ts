import { addScreens } from 'corvail-common/state/addScreens';
import { Game } from 'engine/Game';
import { showBareScene } from 'tools/bench/scenes/barePage';
import { Menu } from 'tools/playground/Menu';
import { starPicture } from 'tools/playground/pictures';
import { screenNamed, sections } from 'tools/playground/sections';

const BARE = '#benchmark-pixi';

/**
 * Shows what the engine and the components can do, one screen each, as small examples to start from. The address names
 * the screen, such as `#tweens`; without a name comes the menu.
 */
function start(): void {
  const game = new Game();
  game.state.add('menu', Menu);
  addScreens(game, Object.fromEntries(sections.flatMap(({ screens }) => screens).map(({ name, code }) => [name, code])));

  const showAddressed = (): void => {
    const name = location.hash.slice(1);
    game.state.start(screenNamed(name) ? name : 'menu');
  };
  addEventListener('hashchange', () => (location.hash === BARE ? location.reload() : showAddressed()));
  showAddressed();
}

if (location.hash === BARE) void showBareScene(starPicture());
else start();
