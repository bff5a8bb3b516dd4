import { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { CodeButton } from 'games/kovarra/component/code-redeem/CodeButton';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';

/** The instructions for one of two players who sit at the two ends of the phone; the upper one's are turned round. */
export abstract class HalfPanel extends Group {
  readonly codeButton: CodeButton;
  isShutdown = false;
  private readonly nameText: Text;

  constructor(game: EngineGame, isTop: boolean, protected readonly shutdownSignal: ShutdownSignal) {
    super(game);
    const { width, height } = game;
    const plate = this.add(new Graphics(game));
    plate.beginFill(0x0b2233);
    plate.rect(0, 0, width, height / 2);
    plate.endFill();
    plate.inputEnabled = true;
    this.nameText = this.add(new Text(game, width / 2, height * 0.1, '', { ...Game.FONT_STYLE_TITLE, align: 'center' }));
    this.nameText.anchor.set(0.5);
    this.codeButton = this.add(new CodeButton(game, shutdownSignal));
    this.codeButton.x = width * 0.15;
    this.codeButton.y = height * 0.45;
    if (isTop) this.angle = 180;
    this.x = isTop ? width : 0;
    this.y = height / 2;
  }

  set playerName(name: string) {
    this.nameText.text = name;
  }

  async hide(): Promise<void> {
    this.visible = false;
  }
}
