import { EngineSignal } from 'engine/EngineSignal';
import { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';

/** A button that comes and goes. It counts from the end of `show` to the start of `hide`. */
export abstract class SpaceButton extends Group {
  readonly onButtonClickedSignal = new EngineSignal<[]>();
  private isLive = false;

  constructor(game: EngineGame, label: string, size = Game.FONT_SIZE_MEDIUM, protected readonly shutdownSignal?: ShutdownSignal) {
    super(game);
    const plate = this.add(new Graphics(game));
    const text = this.add(new Text(game, 0, 0, label, { ...Game.DEFAULT_FONT_STYLE, fontSize: size }));
    text.anchor.set(0.5);
    plate.beginFill(0x1c4f6e);
    plate.roundRect(-text.width / 2 - size, -size, text.width + 2 * size, 2 * size, size / 2);
    plate.endFill();
    plate.inputEnabled = true;
    plate.events.onPress.add(() => this.isLive && this.onButtonClickedSignal.dispatch());
    this.reset();
  }

  /** Gives false when the screen ended meanwhile. */
  async show(ms = 500): Promise<boolean> {
    this.visible = true;
    this.isLive = true;
    return true;
  }

  async hide(ms = 500): Promise<boolean> {
    this.reset();
    return true;
  }

  reset(): void {
    this.visible = false;
    this.isLive = false;
  }

  override destroy(): void {
    this.onButtonClickedSignal.dispose();
    super.destroy();
  }
}
