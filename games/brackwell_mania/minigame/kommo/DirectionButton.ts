/*
 * Builds the corner controls that send the soldier, and animates their presses and tutorial hints.
 * A press on the arrow or on the red button around it ends in one click signal that carries the
 * current direction; what follows from it is up to the listeners, which call back for the press
 * animation. The same drawing serves each corner by mirroring, with the arrow and the prompt
 * mirrored a second time so that they come out the right way round.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game } from 'engine/Game';
import type { PointLike } from 'engine/geometry';
import type { Tween } from 'engine/Tween';
import { ButtonPressTutorialPrompt } from 'games/brackwell_mania/minigame/hurlwing/ButtonPressTutorialPrompt';
import type { Direction } from 'games/brackwell_mania/minigame/kommo/DropZoneLocation';

const ANGLES: Readonly<Record<Direction, number>> = { UP: 0, DOWN: 180, LEFT: -90, RIGHT: 90 };
const PRESSED_TINT = 0x5c3f2b;
const PRESS = { duration: 150, easing: Easing.Sine.In, yoyo: true };

/** The arrow on a red button. It points where it sends the soldier. */
export class DirectionButton extends Group {
  readonly clickedSignal = new EngineSignal<[direction: Direction]>();
  private readonly arrow: Sprite;
  private _direction: Direction = 'UP';

  constructor(game: Game) {
    super(game);
    this.arrow = this.add(new Sprite(game, 0, 0, 'radio-btn-arrow'));
    this.arrow.anchor.set(0.5);
    this.arrow.inputEnabled = true;
    this.arrow.events.onPress.add(() => this.dispatchDirection());
  }

  get direction(): Direction {
    return this._direction;
  }

  set direction(value: Direction) {
    // The signal reads this field when a press comes, so a button that is dealt a new direction
    // needs no new listeners.
    this._direction = value;
    this.arrow.angle = ANGLES[value];
  }

  dispatchDirection(): void {
    this.game.sound.play('snd_ui_click');
    this.clickedSignal.dispatch(this._direction);
  }
}

/** A walkie-talkie in a corner of the screen, drawn for the bottom left one. */
export class DirectionButtonGroup extends Group {
  readonly walkieTalkieImage: Sprite;
  readonly redButtonGroup: Group;
  readonly buttonCenter: Readonly<PointLike>;
  readonly directionButton: DirectionButton;
  readonly pressPrompt: ButtonPressTutorialPrompt;
  /** How far it stands beyond the screen's side. */
  readonly buttonGroupOffset: number;
  private readonly buttonGlow: Sprite;
  private readonly antennaFlash: Sprite;
  private tutorialButtonTweens: Tween[] = [];

  constructor(game: Game, direction: Direction) {
    super(game);
    const body = this.add(new Sprite(game, 0, 0, 'radio-base'));
    scaleToBounds(body, 0.35 * game.width, 0.4 * game.height);
    body.inputEnabled = true;
    this.walkieTalkieImage = body;
    // Read after the body has been scaled, so this is in the group's own units. It is also where
    // the red button returns to when a prompt ends.
    this.buttonCenter = { x: 0.4 * body.width, y: 0.558 * body.height };

    this.redButtonGroup = this.add(new Group(game));
    const red = this.redButtonGroup.add(new Sprite(game, 0, 0, 'radio-btn'));
    red.anchor.set(0.5);
    red.inputEnabled = true;
    this.directionButton = this.redButtonGroup.add(new DirectionButton(game));
    // In the red button's unscaled units, since the group around it gets its scale further down. A
    // height of 100 puts the arrow 7.54 above the centre.
    this.directionButton.y = (0.4246 - 0.5) * red.height;
    this.directionButton.direction = direction;
    this.buttonGlow = this.redButtonGroup.add(new Sprite(game, 0, 0, 'radio-btn-glow'));
    this.buttonGlow.anchor.set(0.5);
    this.buttonGlow.alpha = 0;
    this.buttonGroupOffset = (this.buttonGlow.width - body.width) / 2;
    this.redButtonGroup.scale.set(body.scale.x);
    Object.assign(this.redButtonGroup, this.buttonCenter);
    // The arrow hears its own presses.
    this.redButtonGroup.events.onChildPress.add(() => this.directionButton.dispatchDirection());

    this.antennaFlash = this.add(new Sprite(game, 0, -0.07 * body.height, 'radio-btn-spark'));
    this.antennaFlash.scale.set(body.scale.x);
    this.antennaFlash.anchor.set(0.5, 0);
    this.antennaFlash.x = this.antennaFlash.width / 2;
    this.antennaFlash.alpha = 0;

    this.pressPrompt = this.add(new ButtonPressTutorialPrompt(game));
    this.pressPrompt.bottom = 0.3 * body.height;
    this.pressPrompt.left = this.buttonGroupOffset;
  }

  /** Mirrors it into a corner: x 0 left, 1 right, y 0 top, 1 bottom. What is read stays readable from that end. */
  set location({ x, y }: { x: number; y: number }) {
    // The bottom left corner gives 1 and 1, the top right one -1 and -1. The children get the same
    // signs, and -1 times -1 is 1 again, so an arrow set to UP still points up on the screen.
    const [mirrorX, mirrorY] = [x ? -1 : 1, y ? 1 : -1];
    this.scale.set(mirrorX, mirrorY);
    this.directionButton.scale.set(mirrorX, mirrorY);
    this.pressPrompt.scale.set(mirrorX, mirrorY);
    this.pressPrompt.angle = y ? 0 : 180;
  }

  async onClick(): Promise<void> {
    const { antennaFlash, redButtonGroup } = this;
    const { tweens, width } = this.game;
    const scale = this.walkieTalkieImage.scale.x;
    // A flash cut off halfway would leave its alpha there, and the new one would swing back to
    // that value instead of to 0.
    tweens.stopAllOf(antennaFlash);
    antennaFlash.alpha = 0;
    tweens.to(antennaFlash, { alpha: 1 }, { duration: 300, yoyo: true, repeat: 1 });
    redButtonGroup.tint = PRESSED_TINT;
    // The target comes from the body's fixed scale and not from the button's present one, so a
    // press during another press doesn't shrink it further.
    tweens.to(redButtonGroup, { scale: 0.8 * scale }, PRESS).onComplete.addOnce(() => (redButtonGroup.tint = 0xffffff));
    // The sign of the scale sends it towards its own edge: on a screen 400 wide, a scale of 1
    // moves it 20 down and a scale of -1 moves it 20 up, and the yoyo brings it back.
    await PromiseUtil.tween2(tweens.to(this, { y: this.y + this.scale.y * 0.05 * width }, PRESS));
  }

  showButtonPrompt(): void {
    const { buttonGlow, redButtonGroup: red, pressPrompt } = this;
    const { tweens } = this.game;
    void pressPrompt.showHoldAnimation('kommo.press');
    // These repeat without end, so they are kept for hideButtonPrompt to stop.
    this.tutorialButtonTweens = [
      tweens.to(buttonGlow, { alpha: 1 }, { duration: 300, yoyo: true, repeat: Infinity }),
      tweens.to(red, { y: red.y - 0.04 * red.height }, { duration: 400, easing: Easing.Elastic.InOut, yoyo: true, repeat: Infinity }),
    ];
  }

  hideButtonPrompt(): void {
    void this.pressPrompt.hide();
    for (const tween of this.tutorialButtonTweens) tween.stop();
    this.tutorialButtonTweens = [];
    // A stopped tween leaves its target wherever it was, so the glow and the position are put back
    // by hand, after the stop.
    this.buttonGlow.alpha = 0;
    Object.assign(this.redButtonGroup, this.buttonCenter);
  }
}
