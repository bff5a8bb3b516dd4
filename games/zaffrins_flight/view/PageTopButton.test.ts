/*
 * Checks the hanging buttons on a manual clock: taps count only when the ribbon is down, and the
 * two icons of the trinkets button alternate until it is destroyed.
 */
import { expect, it } from 'vitest';
import { Sprite } from 'engine/display/Sprite';
import { addPicture, testGame } from 'engine/testing';
import { tap } from 'engine/testingInput';
import { QuitButton, TrinketsButton } from 'games/zaffrins_flight/view/PageTopButton';

function gameWithRibbons() {
  const game = testGame();
  for (const color of ['red', 'green']) addPicture(game, `button-corner-${color}`, 190, 200);
  for (const icon of ['quit', 'sprell', 'arrow']) addPicture(game, `button-icon-${icon}`, 130, 130);
  return game;
}

it('can be tapped only while it hangs down', async () => {
  const game = gameWithRibbons();
  const button = game.world.add(new QuitButton(game));
  button.x = 500;
  let clicks = 0;
  button.clickedSignal.add(() => clicks++);
  // Receives a movement that has already begun; 300 ms outlast its 250 ms, so the await returns.
  // The count adds up over the calls, hence 1, 1, 2.
  const tapAfter = async (change: Promise<void>): Promise<number> => {
    await game.run(300);
    await change;
    tap(game, { x: 500, y: 80 });
    return clicks;
  };
  expect([await tapAfter(button.show()), await tapAfter(button.hide()), await tapAfter(button.show())]).toEqual([1, 1, 2]);
});

it('shows the fairy and the arrow in turns, until it is destroyed', async () => {
  const game = gameWithRibbons();
  const button = game.world.add(new TrinketsButton(game));
  // The third child holds the icons, after the shadow and the ribbon.
  const icons = button.children[2].children.filter((icon) => icon instanceof Sprite);
  const widths = (): string => icons.map((icon) => (icon.width > 1 ? icon.key : '-')).join(' ');
  expect(widths()).toBe('button-icon-sprell -');
  void button.animate();
  const seen: string[] = [];
  // Looks at 300, 1100, 1700 and 2500 ms. The arrow unfolds from 200 to 400 ms and rests until
  // 1400; the fairy unfolds from 1600 to 1800.
  for (const ms of [300, 800, 600, 800]) {
    await game.run(ms);
    seen.push(widths());
  }
  expect(seen).toEqual(['- button-icon-arrow', '- button-icon-arrow', 'button-icon-sprell -', 'button-icon-sprell -']);
  button.destroy();
  // Runs past the next swap, which must not touch the destroyed icons.
  await game.run(3000);
});
