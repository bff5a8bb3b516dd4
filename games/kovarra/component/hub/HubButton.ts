/*
 * Builds the button folded up, with the plate hidden and the texts transparent behind the face,
 * and then moves it through its life. Showing grows the face, unfolds the plate and slides the
 * texts out; hiding runs this backwards. The movements of both go through one helper, which ties
 * them to the signal for the end of the screen, and an interrupted one is recorded in a flag
 * instead of being thrown. The endless pulses are kept in a list, because hiding has to stop them
 * before it can shrink the same parts.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds, scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Easing } from 'engine/Easing';
import { EngineSignal } from 'engine/EngineSignal';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import type { Tween } from 'engine/Tween';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';
import { GameController } from 'games/kovarra/logic/GameController';

const GROW = { duration: 250, easing: Easing.Cubic.Out };
const SHRINK = { duration: 150, easing: Easing.Cubic.In };
/**
 * Repeats without end, so it is never awaited.
 */
const PULSE = { duration: 450, easing: Easing.Sine.InOut, yoyo: true, repeat: Infinity };
/** In shares of the plate's width. */
const TEXT_END = 0.775;
const SQUEEZE = { duration: 100, easing: Easing.Sine.InOut };

/**
 * What the party does next: a face, a plate that unfolds beside it with what to do, and a badge with the number of parts
 * to fit. It takes presses from when its face has grown until it leaves.
 */
export class HubButton extends Group {
  readonly onButtonClickedSignal = new EngineSignal<[]>();
  /** The screen ended during a wait. */
  isShutdown = false;
  readonly mainButton: Sprite;
  readonly upgradeCounter: Sprite;
  readonly upgradeCounterText: Text;
  readonly mainButtonBackplate: Sprite;
  readonly mainText: Text;
  readonly subText: Text;
  /**
   * Filled while the button is shown; nothing else would end these tweens when it leaves.
   */
  private readonly pulses: Tween[] = [];

  constructor(
    game: EngineGame,
    buttonFrame: string,
    primaryText: string,
    subText: string,
    primaryTextSize: number,
    textColor: string,
    private shutdownSignal: ShutdownSignal,
  ) {
    super(game);
    const { width, height } = game;
    const face = new Sprite(game, 0, 0, 'hub-buttons', buttonFrame);
    // The middle of the face is the origin of the group, so it grows and shrinks around the
    // button's own position.
    face.anchor.set(0.5);
    scaleToBounds(face, width * 0.5, height * 0.25);
    face.inputEnabled = true;

    // A face 400 wide reaches from -200 to 200, and the plate starts at 100, with its first part
    // hidden behind the face.
    const plate = new Sprite(game, face.left + face.width * 0.75, face.centerY, 'hub-button-backplate');
    plate.anchor.set(0, 0.45);
    scaleToBounds(plate, width * 0.6, face.height * 0.7);
    plate.inputEnabled = true;
    plate.visible = false;

    const label = (text: string, share: number, fontSize: number, strokeThickness: number): Text => {
      const line = new Text(game, face.centerX, plate.top + plate.height * share, text, {
        fontFamily: Game.DEFAULT_FONT, fill: textColor, stroke: Game.DEFAULT_FONT_STROKE, strokeThickness, fontSize, align: 'center',
      });
      line.anchor.set(0.5);
      line.alpha = 0;
      return line;
    };

    // The texts begin behind the face.
    this.mainButtonBackplate = this.add(plate);
    this.mainText = this.add(label(primaryText, 0.35, primaryTextSize, Game.FONT_STROKE_LARGE));
    // Up to the face, which lies over the plate's beginning.
    TextUtil.scaleDownSingleLineTextToWidth(this.mainText, plate.width * TEXT_END - face.width * 0.25);
    this.subText = this.add(label(subText, 0.8, Game.FONT_SIZE_SMALL, Game.DEFAULT_STROKE_THICKNESS));
    this.mainButton = this.add(face);

    const badge = (this.upgradeCounter = this.add(new Sprite(game, 0, 0, 'hub-button-upgrade-counter')));
    badge.anchor.set(1);
    scaleToSingleBound(badge, face.width * 0.2);
    // Placed by its middle, and only after scaling, because its anchor is the lower right corner
    // and the middle moves with the size.
    badge.centerX = -face.width * 0.2;
    badge.centerY = face.top + face.height * 0.1;
    const count = (this.upgradeCounterText = this.add(new Text(game, 0, 0, GameController.Instance.numShipPartsToAward, {
      ...Game.DEFAULT_FONT_STYLE, fill: Game.FONT_COLOUR_BLUE, strokeThickness: 0, fontSize: Game.FONT_SIZE_MEDIUM,
    })));
    count.anchor.set(1);
    TextUtil.scaleDownSingleLineTextToWidth(count, badge.width * 0.7);
    count.centerX = badge.centerX;
    count.centerY = badge.centerY;
    // Hidden until `show` or `updateUpgradeInfo` finds parts to award.
    badge.visible = count.visible = false;

    this.ignoresInput = true;
    // One listener serves both the face and the plate, the two children that have input enabled.
    this.events.onChildPress.add(() => this.onButtonClickedSignal.dispatch());
  }

  /** Until the texts are in place. */
  async show(): Promise<void> {
    const { tweens } = this.game;
    const { mainButton: face, mainButtonBackplate: plate, upgradeCounter: badge, upgradeCounterText: count } = this;
    try {
      // The scale set in the constructor is the goal here and zero the start, so the fitted size
      // needn't be kept anywhere else.
      await this.arrive(tweens.from(face.scale, { x: 0, y: 0 }, GROW));
      this.ignoresInput = false;
      if (GameController.Instance.hasShipPartsToAward) {
        badge.visible = count.visible = true;
        this.pulses.push(
          tweens.to(badge.scale, { x: badge.scale.x * 0.9, y: badge.scale.y * 0.9 }, PULSE),
          tweens.to(count, { x: count.x * 0.95, y: count.y * 0.95 }, PULSE),
        );
      }
      // Begins only after the face has grown. Earlier, two tweens would work on the same scale,
      // and the one read here wouldn't be the full one.
      this.pulses.push(tweens.to(face.scale, { x: face.scale.x * 0.95, y: face.scale.y * 0.95 }, PULSE));
      plate.visible = true;
      // Read before the plate is squeezed to nothing, so the texts head for their places on the
      // unfolded plate.
      const { left, width } = plate;
      await this.arrive(tweens.from(plate.scale, { x: 0 }, GROW));
      // The second text starts 125 ms after the first, which makes this step 375 ms long.
      await this.arrive(
        tweens.to(this.mainText, { right: left + width * TEXT_END, alpha: 1 }, GROW),
        tweens.to(this.subText, { centerX: left + width * 0.48, alpha: 1 }, { ...GROW, delay: 125 }),
      );
    } catch {
      // The promise of `show` still resolves, so whoever awaits it has to look at this flag to
      // learn that the screen is gone.
      this.isShutdown = true;
    }
  }

  async hide(): Promise<void> {
    const { tweens } = this.game;
    const { mainButton: face, mainButtonBackplate: plate, mainText, subText, upgradeCounter, upgradeCounterText } = this;
    // Presses end at once, before anything moves.
    this.ignoresInput = true;
    // A pulse left running would go on setting the scale of the face while it is being shrunk.
    for (const pulse of this.pulses) pulse.stop();
    // What is still coming in doesn't go on.
    for (const part of [plate, mainText, subText]) tweens.stopAllOf(part);
    try {
      // The texts slip back behind the face while the plate folds up. The face has to stay until
      // this is over, or it would uncover them.
      await this.arrive(
        ...[mainText, subText].map((text) => tweens.to(text, { centerX: face.centerX, alpha: 0 }, SHRINK)),
        tweens.to(plate.scale, { x: 0 }, SHRINK),
      );
      // The second step of 150 ms, so the whole leaving takes about 300 ms.
      await this.arrive(...[face, upgradeCounter, upgradeCounterText].map((part) => tweens.to(part.scale, { x: 0, y: 0 }, SHRINK)));
    } catch {
      this.isShutdown = true;
    }
  }

  /** The button gives way under the finger, and with `yoyo` comes back. */
  async animateButtonClick(yoyo: boolean): Promise<void> {
    const { tweens } = this.game;
    const { scale } = this.mainButton;
    const badge = this.upgradeCounter.scale;
    // If the screen ends meanwhile, the rejection is swallowed and the flag isn't set. A caller
    // that must not go on then has to check for itself.
    await this.arrive(
      tweens.to(scale, { x: scale.x * 0.9, y: scale.y * 0.9 }, { ...SQUEEZE, yoyo }),
      tweens.to(badge, { x: badge.x * 0.9 }, { ...SQUEEZE, yoyo }),
    ).catch(() => {});
  }

  updateUpgradeInfo(): void {
    const { hasShipPartsToAward, numShipPartsToAward } = GameController.Instance;
    // At zero the badge and its number vanish together, and the old number stays in the hidden
    // text.
    this.upgradeCounter.visible = this.upgradeCounterText.visible = hasShipPartsToAward;
    if (hasShipPartsToAward) this.upgradeCounterText.text = String(numShipPartsToAward);
  }

  override destroy(): void {
    // The signal belongs to the screen, so it is only let go of here; the button disposes of its
    // own signal alone.
    this.shutdownSignal = undefined;
    this.onButtonClickedSignal.dispose();
    super.destroy();
  }

  /**
   * Waits for all the movements together and rejects as soon as one of them does, which is what
   * takes `show` and `hide` into their `catch`.
   */
  private async arrive(...movements: Tween[]): Promise<void> {
    await Promise.all(movements.map((movement) => PromiseUtil.tween2(movement, this.shutdownSignal)));
  }
}
