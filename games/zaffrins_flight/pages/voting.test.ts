/*
 * Checks how votes are counted, drawn and rewarded, on pages that offer a pair of answers and on
 * polls. Pages are built from raw data, their buttons tapped and the ticks read back, while
 * `granted` tells which achievements the party has earned. The first suite runs the same taps on
 * both kinds of page, which ties them to one rule for adding and withdrawing votes.
 */
import { describe, expect, it } from 'vitest';
import { addPicture } from 'engine/testing';
import { tap } from 'engine/testingInput';
import { LargeOptionButton } from 'games/zaffrins_flight/pages/component/LargeOptionButton';
import { OptionButton } from 'games/zaffrins_flight/pages/component/OptionButton';
import { OptionResult } from 'games/zaffrins_flight/pages/component/OptionResult';
import { MultiPageOptionData } from 'games/zaffrins_flight/pages/MultiPageOptionData';
import type { Page } from 'games/zaffrins_flight/pages/Page';
import { PickOneOfTwoPageData } from 'games/zaffrins_flight/pages/PickOneOfTwoPageData';
import { voteInstruction } from 'games/zaffrins_flight/pages/voting';
import { seatParty } from 'games/zaffrins_flight/testing/party';

const HARMONY = 'zaffrinHarmony';
const POLL = {
  text_key: 'questions.quiz.question_1_text',
  options: ['1', '2', '3', '4'].map((number) => ({ key: `questions.quiz.question_1_option_${number}`, result: `${number}0%` })),
};

/**
 * Looks just at the children of the page's first child, so a widget that is nested deeper isn't
 * found.
 */
function partOf<T>(page: Page, kind: new (...args: never[]) => T): T[] {
  return page.children[0].children.filter((child): child is typeof child & T => child instanceof kind);
}

function seatVoters(names: readonly string[]) {
  const party = seatParty({}, names);
  addPicture(party.game, 'button-pattern-large', 896, 336);
  addPicture(party.game, 'option-button-large', 697, 125, 3);
  addPicture(party.game, 'selection_tick', 60, 60);
  return party;
}

describe.each(['PICK_ONE_OF_TWO', 'MULTI_OPTIONS'])('a vote on a %s page', (type) => {
  // Two players tapping AABAB: A gets both votes, which is unanimous. B has none to give back and
  // stays at 0, the next A withdraws one, and the freed vote goes to B. That makes one unanimous
  // moment. A single player is unanimous at each vote cast, hence three for AABBA.
  it.each([
    { party: ['Ada', 'Bo'], taps: 'AABAB', votes: ['1 0', '2 0', '2 0', '1 0', '1 1'], unanimous: 1 },
    { party: ['Ada'], taps: 'AABBA', votes: ['1 0', '0 0', '0 1', '0 0', '1 0'], unanimous: 3 },
    { party: ['Ada', 'Bo'], taps: 'BBBB', votes: ['0 1', '0 2', '0 1', '0 2'], unanimous: 2 },
  ])('of $party.length, tapping $taps', ({ party, taps, votes, unanimous }) => {
    const { game, granted } = seatVoters(party);
    const isPair = type === 'PICK_ONE_OF_TWO';
    const [page] = isPair ? new PickOneOfTwoPageData().parse({ title_key: 'x' })!.build(game) : new MultiPageOptionData().parse(POLL).build(game);
    game.world.add(page);
    const buttons = isPair ? partOf(page, LargeOptionButton) : partOf(page, OptionButton);
    // The ticks are read right after each tap, so the order of the taps matters and a wrong step
    // shows at its place.
    const counts = [...taps].map((answer) => {
      const button = buttons['AB'.indexOf(answer)];
      // The two kinds of button keep their tappable picture under different names.
      tap(game, 'image' in button ? button.image : button.buttonImage);
      return `${buttons[0].tickCount} ${buttons[1].tickCount}`;
    });
    expect(counts).toEqual(votes);
    // The achievement is reported again each time the votes become unanimous, not once per page.
    expect(granted()).toEqual(Array.from({ length: unanimous }, () => HARMONY));
  });
});

it('writes both answers of a pair in letters of one size', () => {
  const { game } = seatVoters(['Ada']);
  // The texts are replaced after parsing, so that one answer is far longer than the other.
  const pair = Object.assign(new PickOneOfTwoPageData().parse({ title_key: 'x' })!, {
    optionOneText: 'Have a kitchen that cooks by itself, whenever you are hungry',
    optionTwoText: 'Have a cook',
  });
  const [long, short] = partOf(pair.build(game)[0], LargeOptionButton);
  expect(short.answer.fontSize).toBe(long.answer.fontSize);
});

// At 0.7 the call lies at 0.7 + 0.2 * 0.4 = 0.78 of the height. At 0.93 the room left is negative
// and counts as 0, so it starts right at the answers' end.
it.each([0.7, 0.93])('calls for votes below answers that reach down to %d of the screen', (part) => {
  const { game } = seatVoters(['Ada']);
  const bottom = game.height * part;
  expect(voteInstruction(game, bottom).top).toBeGreaterThanOrEqual(bottom);
});

describe('a poll', () => {
  it('marks on its second page what the group voted for, each with the share of others', () => {
    const { game, granted } = seatVoters(['Ada', 'Bo', 'Cy']);
    const [ask, result] = new MultiPageOptionData().parse(POLL).build(game);
    game.world.add(ask);
    const rows = partOf(result, OptionResult);
    expect(rows.map(({ image }) => image.frame)).toEqual([0, 0, 0, 0]);
    // Three players vote for three different answers. The result page was built before that, so it
    // has to follow the votes as they come.
    for (const index of [0, 3, 1]) tap(game, partOf(ask, OptionButton)[index].image);
    expect(rows.map(({ image, resultField }) => [image.frame, resultField.text])).toEqual([[2, '10% -'], [2, '20% -'], [1, '30% -'], [2, '40% -']]);
    expect(granted()).toEqual([]);
  });

  it('closes up where an answer is missing, and stands without any', () => {
    const { game } = seatVoters(['Ada']);
    // The second option loses its key but keeps its result. The other three must then stand at
    // even distances, with no gap in its place.
    const options = POLL.options.map((option, index) => (index === 1 ? { result: '5%' } : option));
    const [ask] = new MultiPageOptionData().parse({ ...POLL, options }).build(game);
    expect(partOf(ask, OptionButton).map((button) => Math.round((button.centerY / game.height) * 100))).toEqual([35, 45, 55]);
    expect(new MultiPageOptionData().parse({}).build(game)).toHaveLength(2);
  });
});
