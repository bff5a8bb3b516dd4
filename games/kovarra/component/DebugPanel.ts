/*
 * Builds a row of event shortcuts and a row of minigame shortcuts in one camera-fixed group, with
 * a plus button that shows or hides them, and keeps an optional frame rate text up to date.
 * Presses go to the game controller or its race controller; a minigame press also changes the
 * state. The order of building matters: the minigame row takes its size from the first event
 * button, and the toggle relies on being the last child.
 */
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { Button } from 'engine/display/Button';
import { Group } from 'engine/display/Group';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { KovarraConfig } from 'games/kovarra/config/KovarraConfig';
import { Game } from 'games/kovarra/Game';
import { GameController } from 'games/kovarra/logic/GameController';
import { RaceState } from 'games/kovarra/logic/RaceController';
import { StateNames, type ByMinigame } from 'games/kovarra/StateNames';

const FONT_SIZE = 50;

/**
 * The order here is the order of the buttons from left to right.
 */
const MINIGAME_LABELS: ByMinigame<string> = {
  [StateNames.GAME_DOCKING]: 'D',
  [StateNames.GAME_PIPES]: 'P',
  [StateNames.GAME_MEMORY]: 'M',
  [StateNames.GAME_RELAY_INTRO]: 'R',
  [StateNames.GAME_ASTEROIDS]: 'A',
  [StateNames.GAME_ENERGY_BALLS]: 'E',
};

/** Shortcuts for developers behind a plus sign, and the frame rate. On every screen while the settings ask for them. */
export class DebugPanel extends Group {
  readonly fpsText?: Text;
  readonly interruptButtonGroup: Group;

  constructor(game: EngineGame) {
    super(game);
    if (KovarraConfig.Instance.enableFPS) {
      this.fpsText = this.add(new Text(game, game.width, 0, '', { fontSize: FONT_SIZE, fill: 'white', align: 'right' }));
      this.fpsText.anchor.set(1, 0);
      this.fpsText.fixedToCamera = true;
    }
    this.interruptButtonGroup = this.add(new Group(game, null));
    this.interruptButtonGroup.fixedToCamera = true;
    this.addEventButtons();
    this.addMinigameButtons();
    this.addToggle();
  }

  override update(): void {
    super.update();
    if (this.fpsText) this.fpsText.text = Math.round(this.game.time.framesPerSecond);
  }

  createButton(x: number, y: number, label: string): Button {
    const { game } = this;
    const button = new Button(game, x, y, 'back_button_small');
    const text = button.add(new Text(game, button.naturalWidth / 2, button.naturalHeight / 2, label, {
      fontFamily: Game.DEFAULT_FONT,
      fontSize: FONT_SIZE,
      fill: Game.DEFAULT_FONT_COLOUR,
      stroke: Game.DEFAULT_FONT_STROKE,
      strokeThickness: Game.DEFAULT_STROKE_THICKNESS,
      align: 'center',
    }));
    scaleToSingleBound(button, game.width * 0.13);
    // Read after the scaling, so the label wraps at the scaled width and not at that of the
    // picture.
    text.wrapWidth = button.width;
    text.anchor.set(0.5);
    text.fixedSize = true;
    return button;
  }

  onMinigameButtonClicked(key: string): void {
    // The controller takes on the minigame first, so it is already the active one when the
    // briefing begins.
    GameController.Instance.startGame(key);
    this.game.state.start(StateNames.NARRATIVE_BRIEFING);
  }

  private addEventButtons(): void {
    const controller = GameController.Instance;
    const { raceController } = controller;
    const left = this.game.width * 0.1;
    // Stands just right of the plus sign, which takes up the first tenth of the width. Its own
    // width sets the spacing of the row.
    const first = this.addButton(left, 0, 'O', () => (controller.isExitBeaconTriggered = true));
    // With a game 1000 wide and buttons 130 wide, index 1 lands at 100 + 143 = 243 and index 5 at
    // 815, which ends at 945.
    const place = (index: number): number => left + index * first.width * 1.1;
    this.addButton(place(1), 0, '🗑', () => controller.state.clear());
    const race = this.addButton(place(2), 0, 'R');
    // Works for one press per panel. A race is scheduled only when none is queued; the transition
    // is asked for in either case.
    race.events.onPress.addOnce(() => {
      if (raceController.getRaceState() === RaceState.NOT_QUEUED) raceController.scheduleOnDeviceRaceFromLast(0);
      raceController.transitionToRaceSignal.dispatch();
    });
    this.addButton(place(3), 0, 'Rx', () => raceController.triggerDebugBeaconRace());
    this.addButton(place(4), 0, '+P', () => controller.addPendingShipParts(1));
    this.addButton(place(5), 0, '+BP', () => controller.addPendingBonusShipParts(1));
  }

  private addMinigameButtons(): void {
    const { width, height } = this.interruptButtonGroup.children[0];
    for (const [index, [key, label]] of Object.entries(MINIGAME_LABELS).entries()) {
      const button = this.addButton(index * width * 1.1, height * 1.5, label);
      button.events.onPress.addOnce(() => this.onMinigameButtonClicked(key));
    }
  }

  private addToggle(): void {
    const toggle = this.interruptButtonGroup.add(new Button(this.game, 0, 0, 'plus'));
    toggle.width = toggle.height = this.game.width * 0.1;
    toggle.events.onPress.add(() => {
      // Each button flips its own state, and they stay in step because all of them start hidden.
      // The slice spares the last child, the toggle itself, which would otherwise vanish with no
      // way to bring it back.
      for (const button of this.interruptButtonGroup.children.slice(0, -1)) button.visible = !button.visible;
    });
  }

  /** Out of sight at first; acts when it is touched. */
  private addButton(x: number, y: number, label: string, onPress?: () => void): Button {
    const button = this.interruptButtonGroup.add(this.createButton(x, y, label));
    button.visible = false;
    if (onPress) button.events.onPress.add(onPress);
    return button;
  }
}
