/*
 * Plays the rules without a screen: a seated party, a fresh logic object, then rounds assigned and
 * answered by direct calls. The table covers who is left to be asked and how the tasks of a round
 * grow up to their cap. The second test follows one wrong answer through clock, score and player
 * counts.
 */
import { expect, it } from 'vitest';
import { MemoryGameLogic } from 'games/kovarra/minigame/memory/MemoryGameLogic';
import { ALL_OPERATIONS } from 'games/kovarra/minigame/memory/MemoryInputButton';
import { seatParty } from 'games/kovarra/testing';

const NAMES = ['Ada', 'Bo', 'Cleo', 'Dan', 'Eve', 'Finn'];

async function newGame(players: number, plays = 0): Promise<MemoryGameLogic> {
  // The logic reads this saved count in its constructor as the difficulty, capped at 2, so the
  // party must be seated first.
  await seatParty({ _minigamePlays: { game_memory: plays } }, NAMES.slice(0, players));
  return new MemoryGameLogic();
}

function answerAll(logic: MemoryGameLogic): void {
  for (const { answer } of logic.instructionsInPlay) {
    logic.addPlayerAction(answer);
    expect(logic.checkAction()).toBe(true);
  }
}

it.each([
  { players: 1, plays: 0, crew: 1, tasks: [1, 2, 3, 3] },
  { players: 2, plays: 1, crew: 2, tasks: [2, 4, 6, 6] },
  { players: 3, plays: 2, crew: 2, tasks: [2, 4, 4, 4] },
  { players: 6, plays: 9, crew: 5, tasks: [5, 10, 10, 10] },
])('$players players, after $plays plays: each remembers one task more a round, and nobody is asked the same twice in a row', async ({ players, plays, crew, tasks }) => {
  const logic = await newGame(players, plays);
  expect([logic.playersInGame.length, logic.dedicatedController]).toEqual([crew, players > 2]);
  const lastAsked = new Map<string, number>();
  for (let round = 1; round <= 12; round++) {
    logic.assignPlayerOperations();
    // Index 3 stands for round 4 and later, when the cap holds: with 3 players after 2 plays, two
    // people get 2 tasks each, which makes 4.
    expect(logic.instructionsInPlay).toHaveLength(tasks[Math.min(round, 4) - 1]);
    for (const { operationsAssigned } of logic.playersArray) {
      expect(operationsAssigned).toHaveLength(round);
      expect(operationsAssigned.at(-1)).not.toBe(operationsAssigned.at(-2));
    }
    const passes = logic.instructionsInPlay.map(({ playerName }) => playerName);
    // Cuts the names into passes of one crew each; a pass must not name anybody twice.
    while (passes.length) expect(new Set(passes.splice(0, crew)).size).toBe(crew);
    for (const { playerName, roundNumber, player, answer } of logic.instructionsInPlay) {
      // Round 1 has only index 0 to ask for, so a repeat from round 1 to itself cannot be ruled
      // out there.
      if (round > 1) expect(roundNumber).not.toBe(lastAsked.get(playerName));
      lastAsked.set(playerName, roundNumber);
      expect(answer).toBe(player.operationsAssigned[roundNumber]);
    }
    answerAll(logic);
  }
  expect([11, 10, 12].map((round) => logic.getTaskNumber(round))).toEqual(['11TH', 'TENTH', '12TH']);
});

it.each([[0, 84], [1, 82], [2, 80]])('at difficulty %i a wrong answer leaves %i seconds, and the task stays', async (plays, left) => {
  const logic = await newGame(2, plays);
  logic.assignPlayerOperations();
  const [{ answer, player }] = logic.instructionsInPlay;
  logic.addPlayerAction(ALL_OPERATIONS.find((id) => id !== answer)!);
  expect(logic.checkAction()).toBe(false);
  expect([logic.timeRemainingS, logic.playerActions, logic.score]).toEqual([left, [], 0]);
  logic.addPlayerAction(answer);
  expect(logic.checkAction()).toBe(true);
  expect([logic.score, player.correctActions, player.totalActions]).toEqual([1, 1, 2]);

  // Less than the smallest penalty of 6, so the clock must stop at 0. Once the game is over, even
  // the right answer counts as wrong.
  logic.timeRemainingS = 5;
  logic.gameOver = true;
  logic.addPlayerAction(logic.instructionsInPlay[1].answer);
  expect([logic.checkAction(), logic.timeRemainingS, logic.score]).toEqual([false, 0, 1]);
});
