/*
 * Gives screens their common frame: hearing the exit signal, an optional frame rate and an
 * optional menu for developers. Starting a screen sets up its cleanup in `init`, before `create`
 * adds the listener and the displays that the cleanup takes away. The exit signal belongs to the
 * shared controller, which outlives a screen, so an ended screen has to leave it. Subclasses
 * override `onExitTriggered` to act on an exit, and may add buttons of their own to the debug
 * layer, which exists only after `create` and with the menu switched on.
 */
import { Park } from 'corvail-common/enum/Park';
import { BaseState } from 'corvail-common/state/BaseState';
import { Button } from 'engine/display/Button';
import { Group } from 'engine/display/Group';
import { Text } from 'engine/display/Text';
import { Game } from 'games/brackwell_mania/Game';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import { BrackwellConfig } from 'games/brackwell_mania/model/BrackwellConfig';
import { StateNames } from 'games/brackwell_mania/StateNames';

const DEBUG_BUTTON_SIZE = 0.1;
const DEBUG_BUTTON_STEP = 0.12;
const DEBUG_BUTTONS_IN_A_ROW = 7;

/** The root of every screen but the loading screen. It hears of the end of the queue. */
export abstract class BrackwellBaseState extends BaseState {
  fpsText?: Text;
  /** The developers' buttons, behind one that shows them. */
  debugButtonLayer?: Group;

  override init(...args: unknown[]): void {
    super.init(...args);
    const controller = GameController.Instance;
    if (controller.players.length) controller.playerManager.refreshPlayersArray();
    // Clearing `fpsText` keeps `update` from writing to a text of the ended screen. `remove` needs
    // the same function and context that `create` passed.
    this.shutdownSignal.addOnce(() => {
      controller.onExitTriggeredSignal.remove(this.onExitTriggered, this);
      this.debugButtonLayer = undefined;
      this.fpsText = undefined;
    });
  }

  override preload(): void {
    super.preload();
    this.load.image('plus', 'assets/common/plus.png');
    this.load.sheet('button-basic', 'assets/common/button-basic.png', 100, 60);
  }

  override create(): void | Promise<void> {
    void super.create();
    const config = BrackwellConfig.Instance;
    if (config.enableFPS) this.showFrameRate();
    if (config.showDebugMenu) this.createDebugMenu();
    GameController.Instance.onExitTriggeredSignal.addOnce(this.onExitTriggered, this);
  }

  override update(): void {
    super.update();
    if (this.fpsText) this.fpsText.text = this.time.framesPerSecond;
  }

  /** True when the screen has acted on it and the party is on its way out. */
  async onExitTriggered(): Promise<boolean> {
    return false;
  }

  /** Slots go from left to right, seven in a row. The caller adds the button to the layer. */
  createDebugButton(label: string, slot: number, callback: () => void): Button {
    const { width } = this.game;
    const button = new Button(this.game, 0, 0, 'button-basic', callback, { out: 0, over: 0, down: 1, up: 0 });
    button.anchor.set(0.5);
    button.width = button.height = width * DEBUG_BUTTON_SIZE;
    // Slot 8 lands in the second column of the second row: left and top are both 0.12 of the
    // width. A full row ends at 6 × 0.12 + 0.1 = 0.82 of the width.
    button.left = (slot % DEBUG_BUTTONS_IN_A_ROW) * DEBUG_BUTTON_STEP * width;
    button.top = Math.floor(slot / DEBUG_BUTTONS_IN_A_ROW) * DEBUG_BUTTON_STEP * width;
    const text = button.add(new Text(this.game, 0, 0, label, { fontFamily: Game.DEFAULT_FONT, fontSize: Game.FONT_SIZE_LARGE, fill: 'black' }));
    text.anchor.set(0.5);
    text.fixedSize = true;
    // Hidden until the toggle is pressed, which flips what it finds: a button added visible would
    // vanish when the others appear.
    button.visible = false;
    return button;
  }

  private showFrameRate(): void {
    const { game } = this;
    this.fpsText = this.add.existing(new Text(game, game.width, 0, '', { fontSize: 50, fill: 'white', align: 'right' }));
    this.fpsText.anchor.set(1, 0);
    this.fpsText.fixedToCamera = true;
  }

  private createDebugMenu(): void {
    const controller = GameController.Instance;
    const config = BrackwellConfig.Instance;
    const layer = (this.debugButtonLayer = new Group(this.game));
    const toggle = layer.add(new Button(this.game, 0, 0, 'plus', () => {
      for (const button of layer.children) if (button !== toggle) button.visible = !button.visible;
    }));
    toggle.width = toggle.height = this.game.width * DEBUG_BUTTON_SIZE;
    // Slots are fixed, so without this button slot 1 stays empty and the others keep their places.
    // Slot 0 is where the toggle sits.
    if (config.park === Park.TVQ && !config.useTVQInstallation) {
      layer.add(this.createDebugButton('X', 1, () => controller.onExitBeaconTriggered()));
    }
    // The state is cleared before closing begins. Nobody awaits a button's callback, so a failed
    // closing is caught and logged here.
    layer.add(this.createDebugButton('\u{1F5D1}', 2, () => {
      controller.state.clear();
      controller.closeGame().catch((error: unknown) => console.error(error));
    }));
    layer.add(this.createDebugButton('P', 3, () => this.startState(StateNames.POSTER)));
  }
}
