/*
 * Checks the order of turns that MiniGamePlaySession draws up, first through its static generators
 * and then through a whole session. The order is partly random, so the tests assert rules that
 * hold for every shuffle, and narrow the choice of who begins to one player where they need a
 * certain one.
 */
import { describe, expect, it, vi } from 'vitest';
import { MiniGamePlaySession, PlayerCount } from './MiniGamePlaySession';

const party = ['A', 'B', 'C', 'D', 'E'].map((name) => ({ name, type: '', identifier: name }));
/**
 * Can be taken off the class because neither uses this.
 */
const { generateSinglePlayerGroups, generateTwoPlayerGroups } = MiniGamePlaySession;

describe('one at a time', () => {
  it('everyone plays once, and who was kept back doesn\'t begin', () => {
    const groups = generateSinglePlayerGroups(party, party.slice(0, 4));
    expect(groups[0].players).toEqual([party[4]]);
    expect(new Set(groups.flatMap(({ players }) => players)).size).toBe(5);
    expect(groups.length).toBe(5);
    // With everyone kept back nobody is picked to begin, yet all five still get a turn.
    expect(generateSinglePlayerGroups(party, party).length).toBe(5);
  });
});

describe('two at a time', () => {
  it.each([3, 4, 5])('%d players play twice each, and who plays on keeps the seat', (count) => {
    const players = party.slice(0, count);
    const groups = generateTwoPlayerGroups(players, players.slice(1)).map((group) => group.players);
    // Only the first player may begin, and takes the ring's second place, which is seat 1 of the
    // first group.
    expect(groups[0][1]).toBe(players[0]);
    for (const player of players) expect(groups.flat().filter((other) => other === player).length).toBe(2);
    groups.slice(1).forEach((group, index) => {
      // A ring of B, A, C gives BA, CA, CB: A keeps seat 1, then C keeps seat 0.
      const seat = index % 2 ? 0 : 1;
      expect(group[seat]).toBe(groups[index][seat]);
      expect(group[1 - seat]).not.toBe(groups[index][1 - seat]);
    });
  });

  it('two play once, and one not at all', () => {
    const error = vi.spyOn(console, 'error').mockImplementation(() => {});
    expect(generateTwoPlayerGroups(party.slice(0, 2), []).length).toBe(1);
    expect(error).not.toHaveBeenCalled();
    expect(generateTwoPlayerGroups(party.slice(0, 1), [])).toEqual([]);
    expect(error).toHaveBeenCalled();
  });
});

it('goes from minigame to minigame, each begun by somebody new', () => {
  const session = new MiniGamePlaySession(party);
  expect([session.currentPlayGroup, session.isMiniGameSessionFinished]).toEqual([undefined, true]);
  for (let game = 0; game < 20; game++) {
    const last = session.previousMiniGameLastPlayers;
    session.startMiniGame(game % 2 ? PlayerCount.TWO : PlayerCount.SINGLE);
    expect(session.currentPlayGroup?.players.some((player) => !last.includes(player))).toBe(true);
    while (!session.isMiniGameSessionFinished) session.playGroupFinished();
    // Five players make five groups in either mode: one each, or one for each neighbouring pair of
    // the ring.
    expect(session.roundIndex).toBe(5);
  }
  session.startMiniGame(MiniGamePlaySession.PlayerCount.ALL);
  expect(session.currentPlayGroup?.players).toEqual(party);
});
