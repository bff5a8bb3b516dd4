/*
 * Checks when the drawing game may be offered and how its turns are laid out. The first table
 * varies the prompt status, the count of sets and the time since the last game against a fixed
 * clock; the second varies the size of the party.
 */
import { describe, expect, it, vi } from 'vitest';
import { MinigamePromptStatus, MinigameSequenceController } from 'games/zaffrins_flight/logic/sequence-controllers/MinigameSequenceController';
import { DrawingPageData } from 'games/zaffrins_flight/pages/DrawingPageData';
import { seatParty } from 'games/zaffrins_flight/testing/party';

const { ACCEPTED, DONT_ASK, NOT_ACCEPTED, NOT_ASKED } = MinigamePromptStatus;
const FIVE_MINUTES = 300_000;

describe('the offer of the drawing game', () => {
  it.each([
    { when: 'a set has ended and there was no game yet', status: NOT_ASKED, sets: 3, since: undefined, isDue: true },
    { when: 'only the introduction has ended', status: DONT_ASK, sets: 2, since: undefined, isDue: false },
    { when: 'it was put off and no set has ended since', status: NOT_ACCEPTED, sets: 5, since: FIVE_MINUTES * 2, isDue: false },
    { when: 'it was accepted', status: ACCEPTED, sets: 3, since: undefined, isDue: false },
    { when: 'the last one is five minutes ago to the millisecond', status: NOT_ASKED, sets: 4, since: FIVE_MINUTES, isDue: false },
    { when: 'the last one is longer ago', status: NOT_ASKED, sets: 4, since: FIVE_MINUTES + 1, isDue: true },
  ])('is due: $isDue, when $when', ({ status, sets, since, isDue }) => {
    vi.spyOn(Date, 'now').mockReturnValue(1e12);
    const controller = new MinigameSequenceController();
    controller.setsSinceLastPrompt = sets;
    // Status and time live in an object that all controllers share, so each case sets both instead
    // of relying on a new controller to reset them.
    MinigameSequenceController.confirmedMinigamePrompt = status;
    // No earlier game is stored as 0. Otherwise the time lies that far before the fixed clock:
    // 300000 ms ago is still too soon, 300001 ms is enough.
    MinigameSequenceController.lastGameDisplay = since === undefined ? 0 : 1e12 - since;
    expect(controller.canShowPrompt()).toBe(isDue);
  });
});

it.each([[['Ada']], [['Ada', 'Bo', 'Cy']]])('%j play a turn each, and the last one ends the game', (names) => {
  seatParty({}, names);
  const pages = new MinigameSequenceController().getNextSequence();
  const isFinal = pages.map((page) => page instanceof DrawingPageData && page.isFinalTurnOfGame);
  // Every player adds an intro page and a drawing page, so three players make six pages: five
  // times false, then true. Intro pages count as false through the instanceof check.
  expect(isFinal).toEqual([...Array<boolean>(names.length * 2 - 1).fill(false), true]);
});
