/*
 * Runs the bar with real pictures and a simulated clock, and checks its labels, its resting time,
 * its level, its sign and its sounds. fill() seats a party, loads what the bar needs and records
 * each sound key; the cases then call addScore and step the game's time by hand. The level is read
 * from where the icon stands on screen, not from the bar's own fields.
 */
import { expect, it } from 'vitest';
import { SoundUtil } from 'corvail-common/util/SoundUtil';
import { Text } from 'engine/display/Text';
import { GoalBarBig } from 'games/brackwell_mania/component/GoalBarBig';
import { loadKit, SNATCH_KEYS } from 'games/brackwell_mania/component/kitFiles';
import { onScreen, seatParty, type Party } from 'games/brackwell_mania/testing';

async function fill(total: number, current: number): Promise<{ party: Party; bar: GoalBarBig; sounds: string[] }> {
  const party = await seatParty({ pictures: true });
  const { game, table } = party;
  for (const key of ['goal-bar-frame', 'goal-bar-fill', 'goal-bar-overlay', 'score-marker']) game.load.image(key, `assets/title/${key}.png`);
  game.load.sheet('goal-bar-sign', 'assets/title/goal-bar-sign.png', 296, 230);
  game.load.image('icon', 'assets/title/score-icon-tavvi.png');
  loadKit(game.load, ...SNATCH_KEYS);
  for (const key of ['quota_filling', 'quota_complete']) SoundUtil.loadSound(game.load, key, `assets/sound/quota/${key}`);
  // The bar measures its pictures in its constructor, so they have to be loaded before it is
  // built.
  await new Promise<void>((resolve) => game.load.start(resolve));
  const sounds: string[] = [];
  const play = game.sound.play.bind(game.sound);
  // Records the key and still plays the sound, since addScore needs the returned handle to stop
  // the filling sound.
  game.sound.play = (key, options) => {
    sounds.push(key);
    return play(key, options);
  };
  const bar = table.add.existing(new GoalBarBig(game, total, current, 'icon'));
  bar.y = 1400;
  return { party, bar, sounds };
}

/** In shares of the whole bar. */
const level = ({ party: { game } }: { party: Party }): number => (1400 - onScreen(game, 'icon')!.worldBounds.centerY) / 815;

it.each([[12, ['0', '2', '5', '7', '10', '12']], [3, ['0', '1', '2', '3']]])('counts its steps up to a quota of %i', async (total, steps) => {
  const { bar } = await fill(total, 0);
  expect(bar.children.filter((label) => label instanceof Text).map(({ text }) => text)).toEqual(steps);
});

// The resting times follow from the bar's constants: a gain of 20 out of 40 takes 100 ms of delay
// and 1000 ms of filling. Of the gain of 25 only 10 count, which makes 50 + 500 ms, and the
// marker's hop adds 2 × 250.
it.each([
  { what: 'half a quota', total: 40, current: 0, gain: 20, restsAfter: 1100, to: 0.5, isFull: false, heard: ['quota_filling'] },
  { what: 'more than is missing', total: 40, current: 30, gain: 25, restsAfter: 1050, to: 1, isFull: true, heard: ['quota_filling', 'quota_complete'] },
  { what: 'a gain on a full bar', total: 40, current: 55, gain: 5, restsAfter: 50, to: 1, isFull: true, heard: [] },
  { what: 'a theft', total: 40, current: 20, gain: -4, restsAfter: 1100, to: 0.4, isFull: false, heard: [] },
])('shows $what', async ({ total, current, gain, restsAfter, to, isFull, heard }) => {
  const open = await fill(total, current);
  const { party: { game }, bar, sounds } = open;
  let isAtRest = false;
  void bar.addScore(gain).then(() => (isAtRest = true));
  await game.run(restsAfter - 50);
  expect(isAtRest).toBe(false);
  await game.run(100);
  expect(isAtRest).toBe(true);
  // addScore doesn't wait for the marker's pulse of 2 × 160 ms, so it gets time to end here.
  await game.run(400);
  expect(level(open)).toBeCloseTo(to, 2);
  expect([(onScreen(game, 'goal-bar-sign') as { frame?: unknown }).frame === 1, sounds]).toEqual([isFull, heard]);
});
