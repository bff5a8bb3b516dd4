/*
 * Drives the real screen from its launch by running game time and tapping controls, then compares
 * what is shown with the logic behind it. The helpers go in the order of play: open the game, pass
 * the intro, confirm the dialogs, press controls. Since the clock and the dialogs depend on
 * elapsed time, the amounts of time between taps are part of what is tested.
 */
import { expect, it, vi } from 'vitest';
import { tap } from 'engine/testingInput';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { GameController } from 'games/kovarra/logic/GameController';
import { MemoryInput } from 'games/kovarra/minigame/memory/MemoryInputs';
import type { MemoryGameState } from 'games/kovarra/minigame/memory/MemoryGameState';
import { MemoryInputButton } from 'games/kovarra/minigame/memory/MemoryInputButton';
import { launchKovarra, onScreen, reach, tapOn, type Launch } from 'games/kovarra/testing';

interface Play extends Launch {
  screen: MemoryGameState;
  /** Presses the control of an operation. */
  press(id: MemoryInputButton): void;
}

async function openGame(party = ['Ada', 'Bo']): Promise<Play> {
  const launched = launchKovarra({ state: 'game_memory', party, saved: { _ftueCompleted: true }, pictures: true });
  const { game } = launched;
  const screen = await reach<MemoryGameState>(game, 'game_memory');
  // Searches depth first and returns the first control with this id; branches without one give
  // undefined and are skipped.
  const find = (object: DisplayObject, id: MemoryInputButton): DisplayObject | undefined =>
    (object instanceof MemoryInput && object.inputId === id ? object : object.children.map((child) => find(child, id)).find(Boolean));
  return { ...launched, screen, press: (id) => tap(game, find(screen.gameplayGroup, id)!) };
}

/**
 * The third page tells the commander about having nothing to memorize only if somebody else can do
 * all the remembering, which takes more than two players.
 */
async function passIntro({ game, screen }: Play): Promise<void> {
  for (let page = 1; page <= 3; page++) {
    await game.run(1200);
    if (page === 3) expect(onScreen(game, /you will not memorize/) !== undefined).toBe(screen.logic.playersArray.length > 2);
    await tapOn(game, 'buttons.next', 900);
  }
}

/** Confirms what everybody has to remember. */
async function startRound({ game }: Play, dialogs = 2): Promise<void> {
  // One dialog for each player who is asked. From round 2 on the announcement of the round comes
  // first, so a party of two needs 3.
  for (let dialog = 0; dialog < dialogs; dialog++) {
    await game.run(600);
    await tapOn(game, 'buttons.ok');
  }
  await game.run(50);
}

/** An operation that nobody asked for. */
const mistake = (screen: MemoryGameState): MemoryInputButton =>
  (taskOf(screen) === MemoryInputButton.AIRLOCK ? MemoryInputButton.VENT_ARM : MemoryInputButton.AIRLOCK);

/**
 * Right answers stay in playerActions and wrong ones are taken out again, so its length is the
 * index of the open task.
 */
const taskOf = ({ logic }: MemoryGameState): MemoryInputButton => logic.instructionsInPlay[logic.playerActions.length].answer;

it('plays two rounds, with the clock running only while the commander works', async () => {
  const play = await openGame();
  const { game, screen, press } = play;
  await passIntro(play);
  const sound = vi.spyOn(game.sound, 'play');
  // The timer exists by now but is paused while the dialogs wait, so these three seconds must not
  // count.
  await game.run(3000);
  expect(screen.timeLeftCountdown.text).toBe('00:00');
  await startRound(play);
  await game.run(1000);
  expect(screen.timeLeftCountdown.text).toBe('01:29');

  press(taskOf(screen));
  // Comes while the first press is being handled and must not be scored: the score below is 1, not
  // 2.
  press(taskOf(screen));
  await game.run(200);
  expect([screen.logic.score, screen.instructionPanel.correctDisplayGroup.visible]).toEqual([1, true]);
  await game.run(1500);
  sound.mockClear();
  press(mistake(screen));
  await game.run(850);
  expect([onScreen(game, 'The task was:'), onScreen(game, screen.logic.operations.get(taskOf(screen))!)]).not.toContain(undefined);
  await game.run(2850);
  // The first sound belongs to the pressed control and differs with the mistake, so it is left
  // out. The last one shows that the same task is given again.
  expect(sound.mock.calls.slice(1).map(([key]) => key)).toEqual(['memory-incorrect', 'flash-correct-answer', 'memory-task-given']);
  const { controllerPlayer, instructionsInPlay } = screen.logic;
  const lines = screen.instructionPanel.instructionDisplayGroup.children as unknown as { text: string }[];
  // In round 1 the stored index is 0, which is shown as FIRST. Index 1 is still the open task,
  // because the mistake did not use it up.
  expect(lines.map(({ text }) => text)).toEqual([controllerPlayer.playerName, `Perform ${instructionsInPlay[1].playerName}'s FIRST Task`]);
  press(taskOf(screen));
  await game.run(1500);
  expect([onScreen(game, 'ROUND 2 STARTING') !== undefined, screen.logic.round]).toEqual([true, 2]);
  // Kept to show that three dialogs, which take about two seconds, cost no time on the clock.
  const { text } = screen.timeLeftCountdown;
  await startRound(play, 3);
  expect([screen.timeLeftCountdown.text, screen.instructionPanel.isDialogShown]).toEqual([text, false]);
});

it('a quick second tap confirms no task unread', async () => {
  const play = await openGame(['Ada', 'Bo', 'Cleo']);
  const { game, screen } = play;
  await passIntro(play);
  await game.run(600);
  await tapOn(game, 'buttons.ok', 100);
  // Too soon after the first tap, so the second player's dialog has to stay open.
  await tapOn(game, 'buttons.ok', 100);
  expect(screen.instructionPanel.isDialogShown).toBe(true);
  await game.run(400);
  await tapOn(game, 'buttons.ok', 100);
  expect(screen.instructionPanel.isDialogShown).toBe(false);
});

it('ends when the time is up, also in the middle of an answer, and posts the score once', async () => {
  const play = await openGame();
  const { game, screen, press, host } = play;
  await passIntro(play);
  await startRound(play);
  press(taskOf(screen));
  await game.run(1500);
  // The mistake costs 6 seconds at this difficulty, which takes 3 to 0; the next tick goes below 0
  // and ends the game while the feedback is still running.
  screen.logic.timeRemainingS = 3;
  // The round reached is what the achievement check receives. It must still be 5 afterwards, as no
  // new round may begin.
  screen.logic.round = 5;
  press(mistake(screen));
  await game.run(3000);
  expect([screen.logic.gameOver, screen.logic.round, GameController.Instance.state.getMinigamePlays('game_memory')]).toEqual([true, 5, 1]);
  expect(host.grantAchievementToPlayers.mock.calls.join()).toContain('kovarraCommander');
  expect(onScreen(game, /^Great job cadets! You correctly sequenced 1 launch action$/)).toBeDefined();
  press(MemoryInputButton.AIRLOCK);
  await game.run(500);
  // The mask has to be black and dark, although the game ended during the red flashing of a wrong
  // answer.
  expect([screen.logic.score, screen.mask.alpha, screen.mask.tint]).toEqual([1, 0.8, 0]);
  await tapOn(game, 'buttons.ok', 600);
  await reach(game, 'NarrativeDebriefing');
  const states = host.analyticsStateLog.mock.calls.map(([path]) => String(path)).filter((path) => path.includes('minigame'));
  expect(states).toEqual(['/instructions/1_3', '/instructions/2_3', '/instructions/3_3', '', '/score'].map((end) => `content/game/inqueue/minigame${end}`));
});

it('begins the next round in the last second, too, and ends by the clock', async () => {
  const play = await openGame();
  const { game, screen, press } = play;
  await passIntro(play);
  await startRound(play);
  for (let task = 0; task < 2; task++) {
    // Set anew before each press, so that the clock gets close to the end but does not run out
    // during the feedback.
    screen.logic.timeRemainingS = 2;
    press(taskOf(screen));
    await game.run(1500);
  }
  expect([onScreen(game, 'ROUND 2 STARTING') !== undefined, screen.logic.timeRemainingS < 2]).toEqual([true, true]);
  await startRound(play, 3);
  expect(onScreen(game, /^Perform /)).toBeDefined();
  await game.run(2000);
  expect(onScreen(game, /^Great job cadets!/)).toBeDefined();
});

it('a race takes the party out of the intro, and the game counts as played', async () => {
  const { game, screen } = await openGame();
  await game.run(1000);
  GameController.Instance.raceController.transitionToRaceSignal.dispatch();
  await reach(game, 'PreRace');
  expect(screen.isShutdown).toBe(true);
  expect(GameController.Instance.state.getMinigameScore('game_memory')).toMatchObject({ currentScore: 0 });
  expect(GameController.Instance.state.getMinigamePlays('game_memory')).toBe(1);
  // Lets time pass after the screen has ended, so that a step left waiting would show itself.
  await game.run(3000);
});
