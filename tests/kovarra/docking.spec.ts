import type { DockingGameState } from 'games/kovarra/minigame/docking/DockingGameState';
import { expect, test, type Play } from '../play';

interface Way {
  x: number;
  y: number;
}

/** How a pair goes towards the port, and lets a moment pass. */
type Steer = (game: Play, way: Way) => Promise<void>;

const saved = { _ftueCompleted: true, _ftueCodeTutorial: true };
/** How far the port may lie beside the reticle, in the game's units. */
const NEAR = 70;
const RADIANS_A_UNIT = 1 / 900;
/** What a held corner moves the ship in a millisecond, on each axis. */
const CORNER_SPEED = 0.45;

/** From the reticle to the port that it has to meet; nothing while none is sought. */
const wayToPort = (game: Play): Promise<Way | null> => game.frame.evaluate(() => {
  const { current, currentKey } = __GAME__.state;
  const docking = current as DockingGameState;
  if (currentKey !== 'game_docking' || !docking.isSeekingTarget) return null;
  const { centerX, centerY } = docking['ship'].getTargetDockArea(docking.target);
  return { x: centerX - __GAME__.width / 2, y: centerY - __GAME__.height / 2 };
});

const byTilt: Steer = async (game, { x, y }) => {
  const lean = (distance: number): number => Math.max(-0.4, Math.min(0.4, distance * RADIANS_A_UNIT)) || 0.001;
  const attitude = { roll: lean(x), pitch: lean(y) };
  await game.page.evaluate((held) => host.hold({ attitude: held, userAcceleration: { x: 0.01, y: 0.01, z: 0.01 } }), attitude);
  await game.run(150);
};

const byCorners: Steer = async (game, { x, y }) => {
  const farther = Math.max(Math.abs(x), Math.abs(y));
  if (farther > NEAR) {
    const letGo = await game.hold([x < 0 ? 0.08 : 0.92, y < 0 ? 0.05 : 0.95]);
    await game.run(Math.min(300, (farther - NEAR) / CORNER_SPEED));
    await letGo();
  }
  await game.run(150);
};

/** Both players are ready, and the phone lies flat between them. */
async function begin(game: Play): Promise<void> {
  await byTilt(game, { x: 0, y: 0 });
  for (let player = 0; player < 2; player++) {
    await game.find('buttons.ready');
    await game.run(1200);
    await game.tap('buttons.ready');
    await game.run(400);
  }
  await game.run(600);
}

/** Steers until that many boosters are on their ports. */
async function dock(game: Play, steer: Steer, count: number): Promise<void> {
  for (let done = 0; done < count; done++) {
    for (let way = await wayToPort(game); way; way = await wayToPort(game)) await steer(game, way);
    await game.find('docking.success');
    await game.run(2500);
  }
}

async function leave(game: Play): Promise<void> {
  await game.find(/Well done crew, you docked the boosters in \d+\.\d\d seconds\./);
  await game.find('buttons.ok');
  await game.run(700);
  await game.tap('buttons.ok');
  await game.reach('NarrativeDebriefing');
  const { _minigameScores: [score] } = await game.saved<{ _minigameScores: { highScore: number }[] }>();
  expect(score.highScore).toBeGreaterThan(17.5);
}

test('two players dock all boosters by tilting the phone', async ({ open }) => {
  const game = await open('kovarra', { state: 'game_docking', party: ['Ada', 'Ben'], saved, motion: 'sliders' });
  await game.page.evaluate(() => host.set({ motion: 'none' }));
  await begin(game);
  await dock(game, byTilt, 5);
  await leave(game);
});

test('when the phone stops telling its motion, the corner buttons come, and the two dock the others by them', async ({ open }) => {
  const game = await open('kovarra', { state: 'game_docking', party: ['Ada', 'Ben'], saved, motion: 'sliders' });
  await game.page.evaluate(() => host.set({ motion: 'none' }));
  await begin(game);
  await dock(game, byTilt, 1);
  expect(await game.see('btnTopLeft')).toBeNull();
  await game.run(11_000);
  expect(await game.see('btnTopLeft')).not.toBeNull();
  await dock(game, byCorners, 4);
  await leave(game);
});
