/*
 * Adds a plus button that shows and hides a row of shortcuts acting directly on the game
 * controller. The plus stays outside the row's group, so it remains when the row is hidden. Each
 * button is placed from the right edge of the one before it, so the order of creation is the order
 * on screen.
 */
import { Park } from 'corvail-common/enum/Park';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Button } from 'engine/display/Button';
import { Group } from 'engine/display/Group';
import { Text } from 'engine/display/Text';
import type { Game } from 'engine/Game';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import { ZaffrinConfig } from 'games/zaffrins_flight/model/ZaffrinConfig';

const GAP = 0.025;

/** Shortcuts for developers, behind a plus sign. */
export class DebugPanel extends Group {
  private readonly buttonGroup: Group;

  constructor(game: Game) {
    super(game, null);
    this.buttonGroup = this.add(new Group(game, null));
    const toggle = this.add(new Button(game, 0, 0, 'plus', () => {
      this.buttonGroup.visible = !this.buttonGroup.visible;
    }));
    scaleToBounds(toggle, game.width * 0.125, game.height * 0.1);

    const clear = this.addButton('CLEAR', toggle.right, () => void GameController.Instance.recycleState());
    // Only this park gets the second shortcut. It merely sets a flag on the controller.
    if (ZaffrinConfig.Instance.park === Park.TVQ) {
      this.addButton('OUTRO', clear.right, () => {
        GameController.Instance.exitTriggered = true;
      });
    }
    this.buttonGroup.visible = false;
  }

  private addButton(text: string, left: number, onClick: () => void): Button {
    const { game } = this;
    const button = this.buttonGroup.add(new Button(game, 0, 0, 'button-basic', onClick, { out: 0, down: 1 }));
    scaleToBounds(button, game.width * 0.15, game.height * 0.1);
    // Set after scaling, since the edge depends on the width. The gap is 27 pixels on a 1080 wide
    // screen.
    button.left = left + game.width * GAP;
    // A sibling of the button, so the button's scale doesn't distort the text.
    const label = this.buttonGroup.add(new Text(game, 0, 0, text));
    label.centerX = button.centerX;
    label.centerY = button.centerY;
    return button;
  }
}
