/*
 * Plays the pipe minigame in a launched game, with simulated taps and a clock that the tests move
 * on themselves. The helper open launches the state with a party, a save and a level file, begin
 * gets past the READY buttons, and connect solves one side by its hints. On these the tests build
 * rounds that check the lesson, the hints' timing, the scores, the pairing and the time limit.
 * Many waits are chosen to end just before or just after the moment in question.
 */
import { expect, it, vi } from 'vitest';
import { overlap } from 'engine/geometry';
import { tap } from 'engine/testingInput';
import levelFile from 'games/kovarra/assets/minigame/pipe/levels.json';
import { GameController } from 'games/kovarra/logic/GameController';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import { MapController } from 'games/kovarra/logic/MapController';
import { PipeTileType as T } from 'games/kovarra/minigame/pipes/PipeLogic';
import type { PipeState } from 'games/kovarra/minigame/pipes/PipeState';
import { launchKovarra, onScreen, reach, tapOn, type Launch } from 'games/kovarra/testing';

/**
 * A party that has played once, so READY takes the lesson's place. A shorter time is the better
 * score, and 500 seconds is easily beaten.
 */
const played = { _minigameScores: [{ gameName: 'game_pipes', highScore: 500, currentScore: 500 }], _minigamePlays: { game_pipes: 1 } };

async function open(party = ['Ada', 'Bo'], saved: object = played, levels: object = levelFile, height?: number): Promise<Launch & { state: PipeState }> {
  const files = { 'pipe/levels.json': JSON.stringify(levels) };
  // The save is cloned, so one test's play can't alter the shared record for the next.
  const launched = launchKovarra({ height, state: 'game_pipes', pictures: true, party, saved: structuredClone(saved), files });
  const state = await reach<PipeState>(launched.game, 'game_pipes');
  return { ...launched, state };
}

/** Both players say that they are ready, and the board comes. */
async function begin({ game, state }: { game: Launch['game']; state: PipeState }): Promise<void> {
  // Time for the panels to slide in before the taps. The save must have a play in it, as there is
  // no READY button in the lesson.
  await game.run(1500);
  for (const { readyButton } of [state.topDialog, state.bottomDialog]) tap(game, readyButton!);
  await game.run(2500);
}

/** Turns that side's tiles as its hints say, until its pipe is complete. The last turn is not awaited. */
function connect({ game, state }: { game: Launch['game']; state: PipeState }, side: number): void {
  const { logic, tileImageForTile } = state.tileGroup!;
  // Asks again after each tap, as a tile may need up to three turns. The method was taken off its
  // object above, so it is called with the tile group as its this.
  for (let tile = logic.getHint(side); tile; tile = logic.getHint(side)) tap(game, tileImageForTile.call(state.tileGroup, tile));
}

it('teaches with two taps, and then no more until both are done', async () => {
  const { game, state } = await open(undefined, {});
  await game.run(1500);
  const { topDialog, bottomDialog } = state;
  const [, first, middle, third] = bottomDialog.tiles;
  for (const tile of [third, middle, bottomDialog.tapTile]) tap(game, tile);
  await game.run(500);
  expect([first, middle, third].map(({ angle }) => angle)).toEqual([0, 90, 0]);
  for (const dialog of [bottomDialog, topDialog]) {
    tap(game, dialog.tiles[1]);
    await game.run(350);
    // After 350 ms the first stage, a turn of 200 and a pause of 100, is over and the third pipe
    // is open. The first no longer reacts, so the extra tap doesn't turn it past 90.
    tap(game, dialog.tiles[1]);
    tap(game, dialog.tiles[3]);
    await game.run(2500);
    expect(dialog.tiles.slice(1, 4).map(({ angle, frame }) => [angle, frame])).toEqual(Array(3).fill([90, dialog.probe.frame + 1]));
    expect([dialog.successText.alpha, dialog.bottomText.alpha]).toEqual([1, 1]);
  }
  await game.run(2000);
  const { alpha, tileImages } = state.tileGroup!;
  expect([topDialog.visible, bottomDialog.visible, alpha]).toEqual([false, false, 1]);
  // At the first play, hints come soon.
  await game.run(200);
  expect(tileImages.flat().filter(({ hintImg }) => hintImg)).toHaveLength(2);
});

it('keeps the lesson\'s marker clear of a long name on a tablet', async () => {
  const { game, state: { bottomDialog: panel } } = await open(['Christoph', 'Wilhelmine'], {}, levelFile, 1440);
  // Ten steps of 100 ms follow the marker through its bob, 500 ms up and 500 down.
  for (let time = 0; time < 1000; time += 100) {
    await game.run(100);
    expect(overlap(panel.marker.worldBounds, panel['nameText'].worldBounds)).toBe(false);
  }
});

it('has easy levels for the first two plays, and then hard ones', async () => {
  for (const [plays, difficulty] of [[0, 1], [1, 1], [2, 2], [3, 2]]) {
    const { state } = await open(undefined, { _minigamePlays: { game_pipes: plays } });
    expect(state.levelData.map((level) => level.difficulty)).toEqual(Array(4).fill(difficulty));
  }
});

it.each([[1, 3000, 5000], [2, 5000, 10_000]])('after %i plays the first hint comes after %i ms, and the next ones after %i', async (plays, hintMs, laterMs) => {
  const opened = await open(undefined, { ...played, _minigamePlays: { game_pipes: plays } });
  const { game, state } = opened;
  await begin(opened);
  // Stops 100 ms short of the hint, counted from lastRoundTimeMS and not from now: with that at
  // 4000, a hint after 3000 and the clock at 5200, it runs 1700 to reach 6900.
  await game.run(state.lastRoundTimeMS + hintMs - 100 - game.time.now);
  const board = state.tileGroup!;
  const countHints = (): number => board.tileImages.flat().filter(({ hintImg }) => hintImg).length;
  expect(countHints()).toBe(0);
  await game.run(200);
  expect(countHints()).toBe(2);
  // Both heed them.
  for (const side of [0, 1]) tap(game, board.tileImageForTile(board.logic.getHint(side)!));
  // The last check was 100 ms past the first hint. This goes to 200 ms before the next interval is
  // over, counted from that hint, and the 400 below go to 200 past it.
  await game.run(laterMs - 300);
  expect(countHints()).toBe(0);
  await game.run(400);
  expect(countHints()).toBe(2);
});

it('is played to its end by a pair, whose time is the best', async () => {
  const opened = await open();
  const { game, state } = opened;
  // Whoever reads slowly loses nothing.
  await game.run(60_000);
  const seats = state.playersSession.map(([top]) => top);
  expect([state.levelData.length, seats[0]]).toEqual([4, seats[1]]);
  for (let level = 0; level < 4; level++) {
    await begin(opened);
    expect([state.levelsPlayed, state.isLevelComplete]).toEqual([level, false]);
    connect(opened, 0);
    await game.run(4000);
    expect(state.isLevelComplete).toBe(false);
    const { logic, tileImages } = state.tileGroup!;
    // A picture's angle may run past 360 while the logic's wraps, hence the remainder.
    expect(tileImages.flat().map((picture) => picture.getAngle() % 360)).toEqual(logic.grid.flat().map(({ angle }) => angle));
    // The first pipe can't be broken any more.
    const [, joined] = state.tileGroup!.logic.getPath(0);
    const { angle } = joined;
    tap(game, state.tileGroup!.tileImageForTile(joined));
    expect(joined.angle).toBe(angle);
    connect(opened, 1);
    await game.run(8000);
  }
  await reach(game, 'NarrativeDebriefing');
  const { highScore } = GameController.Instance.state.getMinigameScore('game_pipes');
  // The score is the sum of the rounds in seconds. The minute spent before the first READY would
  // lift it over 60, so the bounds show that reading time is left out.
  expect(highScore).toBeCloseTo(state.roundTimes.reduce((sum, ms) => sum + ms, 0) / 1000);
  expect(highScore).toBeGreaterThan(20);
  expect(highScore).toBeLessThan(60);
});

it('gives each pair its names, colours, planets and level, and reports them', async () => {
  const track = vi.spyOn(KVAnalyticsManager.prototype, 'trackState');
  const opened = await open(['Ada', 'Bo', 'Cy']);
  const { game, state, host } = opened;
  expect(state.levelData.map(({ difficulty }) => difficulty)).toEqual([1, 1, 1]);
  const boxes = [state.topBox, state.bottomBox];
  for (const pair of state.playersSession) {
    const names = pair.map((player) => GameController.Instance.players[player].name);
    expect([state.topDialog, state.bottomDialog].map((dialog) => dialog['nameText'].text)).toEqual(names);
    await begin(opened);
    const { ships, logic: { planets } } = state.tileGroup!;
    expect(boxes.map((box) => box.playerNameText.text)).toEqual(names);
    expect(boxes.map((box) => box.planetLabel.text)).toEqual(planets.map((id) => `Planet: ${MapController.Instance.planets.get(id)?.name}`));
    for (const probes of [ships, [state.topDialog.probe, state.bottomDialog.probe]]) expect(probes.map(({ frame }) => frame)).toEqual(pair);
    connect(opened, 0);
    connect(opened, 1);
    while (!state.isLevelComplete) await game.run(100);
    // By then the next pair's names have to be on the panels, for the loop checks them first.
    await game.run(1100);
  }
  await reach(game, 'NarrativeDebriefing');
  const level = ['NavigatorPassAndPlay', 'NavigatorInstructions', 'NavigatorGame'];
  expect(track.mock.calls.map(([, id]) => id).slice(0, 10)).toEqual([...level, ...level, ...level, 'NavigatorScore']);
  // For the average of the rounds, which is below twelve seconds.
  expect(host.grantAchievementToPlayers).toHaveBeenCalledTimes(1);
});

it('shares out a pipe that runs from one player to the other', async () => {
  const straight = { type: T.STRAIGHT, angle: 0 };
  const none = { type: T.NULL, angle: 0 };
  const across = { type: T.STRAIGHT, angle: 90 };
  const side = [straight, straight, straight, straight, straight];
  // The pipe leaves the upper tap downwards, passes four upright pieces, a corner, three pieces
  // across and another corner, and enters the lower tap: 1 + 4 + 1 + 3 + 1 + 1 = 11 tiles. The
  // sink lies off this course.
  const tiles = [
    [none, none, none, none, { type: T.TAP, angle: 180 }],
    side, side, [straight, straight, { type: T.SINK, angle: 0 }, straight, straight], side,
    [{ type: T.CORNER, angle: 90 }, across, across, across, { type: T.CORNER, angle: 270 }],
    [{ type: T.TAP, angle: 0 }, none, none, none, none],
  ];
  const opened = await open(undefined, played, { levels: Array(4).fill({ planets: [0, 1], difficulty: 1, tiles }) });
  const { game, state } = opened;
  await begin(opened);
  const board = state.tileGroup!;
  // The angles are set without any taps, so refreshBoard is called by hand below. It isn't awaited
  // there, because game.run has yet to move the clock.
  for (const tile of board.logic.grid.flat()) tile.angle = tile.correctAngle;
  const [pipe] = board.logic.getPaths();
  void board.refreshBoard();
  await game.run(4000);
  const pictures = pipe.map((tile) => board.tileImageForTile(tile));
  expect(pictures.map(({ filled }) => filled)).toEqual(Array(11).fill(true));
  expect([pictures[0], pictures[10]].map((tap) => tap.getColor())).toEqual(state.playersSession[0]);
  // The pipe ends in a tap and not in the sink, so it wins nothing and neither side stays locked.
  expect(board.logic.pathLocked).toEqual([false, false]);
});

it('ends no level under a flying probe, and none that was not played', async () => {
  const opened = await open();
  const { game, state } = opened;
  await begin(opened);
  const board = state.tileGroup!;
  // A tile that can be turned but is neither side's next hint. It has to be picked before connect,
  // after which there are no hints left.
  const loose = board.tileImages.flat().find((picture) => picture.inputEnabled && !board.logic.taps.some((_, side) => picture === board.tileImageForTile(board.logic.getHint(side)!)))!;
  connect(opened, 0);
  connect(opened, 1);
  await game.run(50);
  tap(game, loose);
  await game.run(300);
  // Listening starts after the stray tap, while the probes are still flying. Two landings must be
  // heard before the level counts as complete.
  const land = vi.spyOn(game.sound, 'play');
  while (!state.isLevelComplete) await game.run(50);
  expect(land.mock.calls.filter(([key]) => key === 'pipes-complete')).toHaveLength(2);
  await game.run(2000);
  expect(state.tileGroup).not.toBe(board);
  await begin(opened);
  expect([state.levelsPlayed, state.isLevelComplete]).toEqual([1, false]);
});

it('gives up after two minutes, and no such time is a best one', async () => {
  const { game, state, host } = await open(['Ada', 'Bo', 'Cy']);
  await game.run(1500);
  // One second below the limit, so the five at the keypad would pass it if they counted.
  state.roundTimeMs = 119_000;
  // What the party does at the keypad meanwhile is not part of the game.
  await tapOn(game, 'Code', 5000);
  await tapOn(game, 'code_redeem.back', 500);
  expect(onScreen(game, 'activity_timout.button')).toBeUndefined();
  await game.run(2500);
  await tapOn(game, 'activity_timout.button');
  await reach(game, 'NarrativeDebriefing');
  // A precision of -2 allows 50 ms either way. The rounds that were not played stay at 0.
  expect(state.roundTimes.map(Math.floor)).toEqual([expect.closeTo(120_000, -2), 0, 0]);
  expect(GameController.Instance.state.getMinigameScore('game_pipes')).toMatchObject({ highScore: 500, wasHighScoreInLastPlay: false });
  expect(host.grantAchievementToPlayers).not.toHaveBeenCalled();
});

it('lets a party of one play both ends, and goes on without its levels', async () => {
  const { game, state } = await open(['Ada']);
  expect([state.playersSession, state.levelData.length]).toEqual([[[0, 0]], 2]);
  vi.spyOn(console, 'error').mockImplementation(() => {});
  // The restarted state finds no levels, and has to end without touching the score.
  vi.spyOn(game.cache, 'json').mockReturnValue(null);
  game.state.start('game_pipes');
  await game.run(100);
  await reach(game, 'NarrativeDebriefing');
  expect(GameController.Instance.state.getMinigameScore('game_pipes').highScore).toBe(500);
  expect(onScreen(game, 'pipes-background')).toBeUndefined();
});
