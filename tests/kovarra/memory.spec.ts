/*
 * Plays the memory minigame by reading the screen as a player would. Every task that is shown goes
 * into a map under its owner and number, and each request is later looked up there by the same
 * words and carried out on the controls. The rounds have to be played in order, since later
 * requests can build on earlier entries.
 */
import { expect, test, type Play } from '../play';

/** What each player was told, by name and number, as in "Ada's SECOND". */
type Memory = Map<string, string>;

/**
 * The captured number becomes part of the key, so it must be written exactly as in the request
 * that PERFORM matches.
 */
const REMEMBER = /^Remember, your (\w+) task is:$/;
const PERFORM = /^Perform (.+) Task$/;

/** Everybody reads and remembers, and confirms it. */
async function remember(game: Play, memory: Memory, players: number): Promise<void> {
  for (let player = 0; player < players; player++) {
    await game.find(REMEMBER);
    await game.run(600);
    const texts = await game.inSight();
    const reminder = texts.findIndex((text) => REMEMBER.test(text));
    // The topmost comes first, and what is further down on the plate lies above.
    memory.set(`${texts[reminder + 1]}'s ${REMEMBER.exec(texts[reminder])?.[1]}`, texts[reminder - 1]);
    await game.tap('buttons.ok');
  }
}

/** The commander asks, hears the answer, and carries it out. */
async function perform(game: Play, memory: Memory): Promise<void> {
  await game.find(PERFORM);
  const sentence = (await game.inSight()).find((text) => PERFORM.test(text)) ?? '';
  // The first word is the action and the rest names the control: "INCREASE FUEL FLOW" gives
  // INCREASE and "FUEL FLOW".
  const [verb, ...things] = memory.get(PERFORM.exec(sentence)?.[1] ?? '')?.split(' ') ?? [];
  const thing = things.join(' ');
  // Thrusters are told apart by the last character of the task, and that character is the label to
  // tap.
  if (thing.startsWith('THRUSTERS')) await game.tap(thing.slice(-1));
  else {
    // The label's height locates its control. The name goes into the pattern unescaped, so it must
    // hold no special characters.
    const { y } = await game.find(new RegExp(`^${thing}:$`, 'i'));
    if (verb === 'TOGGLE') await game.tapAt(0.73, y);
    else await game.tapAt(verb === 'INCREASE' ? 0.75 : 0.25, y + 0.07);
  }
  await game.find('CORRECT');
  await game.run(1400);
}

test('two players remember their tasks until the time is up', async ({ open }) => {
  const game = await open('kovarra', { party: ['Ada', 'Ben'], saved: { _ftueCompleted: true }, state: 'game_memory' });
  for (let page = 1; page <= 3; page++) {
    await game.find('buttons.next');
    await game.run(1100);
    await game.tap('buttons.next');
    await game.run(900);
  }
  // Kept across the rounds: round 2 asks for 4 tasks after at most 2 new keys, so entries from
  // round 1 may be needed again.
  const memory: Memory = new Map();
  await remember(game, memory, 2);
  for (let task = 0; task < 2; task++) await perform(game, memory);
  await game.find('ROUND 2 STARTING');
  await game.tap('buttons.ok');
  await remember(game, memory, 2);
  for (let task = 0; task < 4; task++) await perform(game, memory);
  await game.find('ROUND 3 STARTING');
  await game.tap('buttons.ok');
  await remember(game, memory, 2);
  // Nothing is performed in round 3, so the time runs out at 2 + 4 = 6 actions, the high score
  // checked below.
  await game.find(/You correctly sequenced 6 launch actions/, 120_000);
  await game.run(1200);
  await game.tap('buttons.ok');
  await game.reach('NarrativeDebriefing');
  expect(await game.saved()).toMatchObject({ _numGamePlays: 1, _minigameScores: [{ gameName: 'game_memory', highScore: 6 }] });
});
