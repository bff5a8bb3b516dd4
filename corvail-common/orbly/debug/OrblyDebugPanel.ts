/*
 * Draws a row of three labelled buttons on a faint backing and turns each click into a window
 * event through raiseHostEvent(). The event names are read from the OrblyAPI global at the click,
 * not while the panel is built. The location that goes with the third event is a made-up one from
 * MockOrblyAPI.
 */
import { Button, type ButtonFrames } from 'engine/display/Button';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game } from 'engine/Game';
import { MockOrblyAPI } from 'corvail-common/orbly/api/MockOrblyAPI';
import { raiseHostEvent } from 'corvail-common/orbly/raiseHostEvent';

export const DEBUG_BUTTON_KEY = 'button-basic';
export const DEBUG_BUTTON_FRAMES: ButtonFrames = { over: 'over', out: 'out', down: 'down', up: 'out' };

const BUTTON_PADDING = 5;
const BUTTON_WIDTH = 200;
const BUTTON_HEIGHT = 100;

/** Three buttons that raise events of the host. */
export class OrblyDebugPanel extends Group {
  constructor(game: Game) {
    super(game);
    // Added first, so it is child 0 and the buttons are children 1 to 3, which the panel's test
    // counts on.
    const backing = this.add(new Sprite(game, 0, 0, DEBUG_BUTTON_KEY));
    backing.alpha = 0.2;
    const buttons = [
      this.addButton(0, () => this.onBeaconEjectButtonClicked()),
      this.addButton(1, () => this.onBeaconStartButtonClicked()),
      this.addButton(2, () => this.onLocationChangeButtonClicked()),
    ];
    // Words and buttons are paired by index, so both lists must keep the same order.
    ['EJECT\nBEACON', 'START\nBEACON', 'RANDOM\nLOCATION'].forEach((words, index) => {
      const label = this.add(new Text(game, buttons[index].centerX, buttons[index].centerY, words));
      label.anchor.set(0.5);
    });
    // Both sizes are read before the backing is stretched, since it counts towards the group's own
    // size. The buttons reach to 615 by 105, which makes the backing 620 by 110.
    const { width, height } = this;
    backing.width = width + BUTTON_PADDING;
    backing.height = height + BUTTON_PADDING;
  }

  onBeaconEjectButtonClicked(): void {
    raiseHostEvent(OrblyAPI.gameEvents.GAME_EJECT);
  }

  onBeaconStartButtonClicked(): void {
    raiseHostEvent(OrblyAPI.gameEvents.GAME_INIT_EVENT);
  }

  onLocationChangeButtonClicked(): void {
    raiseHostEvent(OrblyAPI.gameEvents.DEVICE_ON_LOCATION_CHANGED, MockOrblyAPI.getFakeLocation());
  }

  private addButton(place: number, onClick: () => void): Button {
    // Places 0, 1 and 2 begin at x = 5, 210 and 415, which leaves a gap of 5 between buttons.
    const x = BUTTON_PADDING + place * (BUTTON_WIDTH + BUTTON_PADDING);
    const button = this.add(new Button(this.game, x, BUTTON_PADDING, DEBUG_BUTTON_KEY, onClick, DEBUG_BUTTON_FRAMES));
    button.width = BUTTON_WIDTH;
    button.height = BUTTON_HEIGHT;
    button.alpha = 0.5;
    return button;
  }
}
