import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Easing } from 'engine/Easing';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import type { CTAButton } from 'games/kovarra/component/button/CTAButton';
import { CodeButton } from 'games/kovarra/component/code-redeem/CodeButton';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';

const SLIDE = { duration: 500, easing: Easing.Sine.InOut };
const CODE_SLIDE_MS = 300;

/** How a panel differs from the others. */
export interface HalfPanelLook {
  background?: string;
  nameSize?: number;
  /** Where the name's middle is, in shares of the panel's height from its upper edge. */
  nameAt?: number;
  /** Where the code button begins, below the panel's upper edge. */
  codeAt?: number;
}

/**
 * The instructions for one of two players who sit at the two ends of the phone, over that half of the screen; the upper
 * one's are turned round. Built in the player's own view: the origin is the lower left corner, on the player's edge.
 * It takes all taps on its half. Every wait of it rejects when the screen ends.
 */
export abstract class HalfPanel extends Group {
  readonly codeButton: CodeButton;
  /** The screen ended during a wait. */
  isShutdown = false;
  protected readonly background: Sprite;
  protected readonly nameText: Text;
  /** How wide a name may be: as far from one edge as the code button reaches from the other. */
  protected nameRoom: number;
  private readonly nameSize: number;

  constructor(
    game: EngineGame,
    readonly isTop: boolean,
    protected shutdownSignal: ShutdownSignal,
    { background = 'eb-instruction-panel', nameSize = Game.FONT_SIZE_MEDIUM, nameAt = 0.15, codeAt = game.height * 0.005 }: HalfPanelLook = {},
  ) {
    super(game);
    const { width, height } = game;
    this.background = this.add(new Sprite(game, 0, 0, background));
    this.background.anchor.set(0, 1);
    this.background.width = width;
    this.background.height = height / 2;
    this.background.inputEnabled = true;

    this.codeButton = this.add(new CodeButton(game, shutdownSignal));
    this.codeButton.top = this.background.top + codeAt;
    this.codeButton.visible = false;

    this.nameRoom = width - 2 * this.codeButton.width;
    this.nameSize = nameSize;
    this.nameText = this.add(new Text(game, width / 2, this.background.top + this.background.height * nameAt, '', {
      ...Game.DEFAULT_FONT_STYLE, fill: Game.FONT_COLOUR_BLUE, align: 'center',
    }));
    this.nameText.anchor.set(0.5);

    if (isTop) this.angle = 180;
    this.x = isTop ? width : 0;
    this.y = isTop ? 0 : height;
  }

  set playerName(name: string) {
    this.nameText.fontSize = this.nameSize;
    this.nameText.text = name;
    TextUtil.scaleDownSingleLineTextToWidth(this.nameText, this.nameRoom);
  }

  /** Off the screen, the way it came. A keypad that was opened at the last moment holds the panel, and so the game. */
  async hide(): Promise<void> {
    this.codeButton.ignoresInput = true;
    await this.codeButton.visit;
    const { tweens, height } = this.game;
    const slide = this.isTop ? tweens.to(this, { bottom: 0 }, SLIDE) : tweens.to(this, { top: height }, SLIDE);
    await PromiseUtil.tween2(slide, this.shutdownSignal).catch(() => (this.isShutdown = true));
    this.visible = false;
  }

  override destroy(): void {
    this.shutdownSignal = undefined;
    super.destroy();
  }

  /** Takes as long when the panel is in its place already. The code button follows, and nobody waits for it. */
  protected async slideIn(): Promise<void> {
    const { tweens, height } = this.game;
    this.visible = true;
    const slide = this.isTop ? tweens.to(this, { top: 0 }, SLIDE) : tweens.to(this, { bottom: height }, SLIDE);
    await PromiseUtil.tween2(slide, this.shutdownSignal);
    this.codeButton.bringToTop();
    this.codeButton.visible = true;
    this.codeButton.ignoresInput = false;
    this.codeButton.right = 0;
    tweens.to(this.codeButton, { left: 0 }, { duration: CODE_SLIDE_MS });
  }

  /** Shows the button until it is pressed. */
  protected async pressOf(button: CTAButton): Promise<void> {
    await button.show();
    await PromiseUtil.signal(button.onButtonClickedSignal, this.shutdownSignal);
    await button.hide();
  }
}
