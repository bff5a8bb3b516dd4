import type { Game as EngineGame } from 'engine/Game';
import { StateNames } from 'games/brackwell_mania/StateNames';
import { BrackwellBaseState } from 'games/brackwell_mania/state/BrackwellBaseState';
import { showPlainly } from 'games/brackwell_mania/state/showPlainly';

/** The characters tell a piece of the story. */
export class CutSceneState extends BrackwellBaseState {
  private static nextState: string = StateNames.HUB;

  /** Goes on to that screen. A screen that has ended must not ask for it: nothing stops it here. */
  static showCutScene(game: EngineGame, scene: string, nextState: string, score: number | null = null): void {
    CutSceneState.nextState = nextState;
    game.state.start(StateNames.CUT_SCENE, scene, score);
  }

  override create(): void {
    void super.create();
    showPlainly(this, 'OK', () => void this.fadeToState(CutSceneState.nextState));
  }
}
