/*
 * Plays one small game at three stages in a row and checks which difficulty entry it gets and what
 * a play reports.
 */
import { expect, it } from 'vitest';
import { GameBaseState } from 'games/brackwell_mania/state/GameBaseState';
import { reach, seatParty } from 'games/brackwell_mania/testing';

class Lanes {
  numberOfLanes = 0;

  parse(data: Partial<Lanes>): void {
    Object.assign(this, data);
  }
}

class Played extends GameBaseState {
  override init(): void {
    this.stateName = 'Game-corlin-throw';
    this._trackMicroName = 'Toss';
    super.init();
  }
}

it('is as hard as the stage, and times each play anew, though the screen is the same', async () => {
  const { game, controller, reports } = await seatParty();
  game.state.add('Played', Played);
  for (const [stage, lanes] of [[0, 3], [1, 4], [5, 5]]) {
    controller.state.forcedProgressionRound = stage;
    game.state.start('Played');
    await game.run(50);
    const screen = await reach<Played>(game, 'Played');
    expect(screen.loadDifficultyConfig(Lanes)?.numberOfLanes).toBe(lanes);
    for (let turn = 1; turn <= 2; turn++) screen.trackMicroStart();
    // Two turns, yet one micro time: the first turn clears the flag, so the second sends just game
    // time and start. init sets the flag again at the next stage, or the list would be shorter
    // there.
    expect(reports()).toEqual(['Mirthbox:Mini:Corlin', 'PlayMicroGame', 'Mirthbox:Micro:CorlinToss', 'Mirthbox:Mini:Corlin', 'PlayMicroGame']);
  }
});
