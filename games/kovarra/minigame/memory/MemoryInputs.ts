/*
 * Builds the touchable controls of the launch panel: a sliding knob, a spinning burner and a pair
 * of power buttons. Each tap is reported through onInputClickedSignal as the MemoryInput that
 * carries the operation's id, and then the control changes its own look. The signal is set from
 * outside after construction; until then a tap changes only the look. Sizes follow the game's
 * width and panelHeight, not the real height of the screen.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { EngineSignal } from 'engine/EngineSignal';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/kovarra/Game';
import { panelFontSize, panelHeight } from 'games/kovarra/minigame/memory/launchPanelSize';
import type { MemoryInputButton } from 'games/kovarra/minigame/memory/MemoryInputButton';

/** A picture that stands for an operation, anchored at its middle. */
export class MemoryInput extends Sprite {
  constructor(game: EngineGame, x: number, y: number, key: string, readonly inputId: MemoryInputButton) {
    super(game, x, y, key);
    // Turning and scaling then happen about the centre, which the spinning burner and the
    // half-turned power button rely on.
    this.anchor.set(0.5);
  }
}

/** A control of the launch panel. It reports each tap, and looks changed whether or not that was asked for. */
abstract class Control extends Group {
  /** All controls share their owner's. */
  onInputClickedSignal?: EngineSignal<[input: MemoryInput]>;

  /**
   * The signal is shared, so destroying one control ends it for the others that hold it: controls
   * have to go together. Clearing the field keeps a repeated call from disposing it again.
   */
  override destroy(): void {
    this.onInputClickedSignal?.dispose();
    this.onInputClickedSignal = undefined;
    super.destroy();
  }

  /**
   * Input is switched on for every part added here, labels included, so a tap on a toggle's text
   * counts like one on its picture. Parts that should not react are added with plain add().
   */
  protected addPart<T extends DisplayObject>(part: T): T {
    part.inputEnabled = true;
    return this.add(part);
  }

  /**
   * The label comes back at 0, 0 and not yet added. As its anchor is the middle, the caller places
   * its centre.
   */
  protected makeLabel(text: string, fontSize: number, fill: string): Text {
    const label = new Text(this.game, 0, 0, text, { fontFamily: Game.DEFAULT_FONT, fontSize: panelFontSize(fontSize), fill });
    label.anchor.set(0.5);
    return label;
  }
}

/** A knob on a track with two ends. */
export class SlidingToggle extends Control {
  /**
   * Flips when the slide starts, so it tells where the knob is heading and not where it is seen.
   */
  isToggledLeft = true;
  readonly background: MemoryInput;
  readonly toggleCircle: Sprite;
  /** From the knob to the end of the track. */
  readonly toggleCircleOffset: number;
  readonly toggledLeftText: Text;
  readonly toggledRightText: Text;

  constructor(game: EngineGame, toggledLeftText: string, toggledRightText: string, inputId: MemoryInputButton) {
    super(game);
    const track = (this.background = this.addPart(new MemoryInput(game, 0, 0, 'button-toggle', inputId)));
    // The track has to be scaled first, because the knob and its offset are measured from the
    // scaled height: a track 100 high gives an offset of 20 and a knob that fits into 65.
    scaleToBounds(track, game.width * 0.45, panelHeight(game) * 0.15);
    this.toggleCircleOffset = track.height * 0.2;
    const knob = (this.toggleCircle = this.addPart(new Sprite(game, 0, 0, 'button-toggle-circle')));
    scaleToBounds(knob, track.height * 0.65, track.height * 0.65);
    knob.centerY = 0;
    knob.left = track.left + this.toggleCircleOffset;
    const addLabel = (text: string, x: number): Text => {
      const label = this.addPart(this.makeLabel(text, Game.FONT_SIZE_SMALL, Game.DEFAULT_FONT_COLOUR));
      label.x = x;
      return label;
    };
    // Each label is moved half a knob away from the end where the knob rests while that label
    // shows. With a knob 60 wide, the left state's text sits at x = 30 and the right state's at
    // -30.
    this.toggledLeftText = addLabel(toggledLeftText, knob.width / 2);
    this.toggledRightText = addLabel(toggledRightText, -knob.width / 2);
    this.toggledRightText.alpha = 0;
    // Listening on the group makes a release on the track, the knob or a label the same tap. The
    // track is sent because it holds the operation's id, and it is sent before the toggle, so
    // listeners still see the old state.
    this.events.onChildRelease.add(() => {
      this.onInputClickedSignal?.dispatch(track);
      this.toggleState();
    });
  }

  toggleState(): void {
    const { background: track, toggleCircle: knob, toggleCircleOffset: offset } = this;
    const { tweens } = this.game;
    const slide = { duration: 500 };
    this.isToggledLeft = !this.isToggledLeft;
    tweens.to(this.toggledLeftText, { alpha: this.isToggledLeft ? 1 : 0 }, slide);
    tweens.to(this.toggledRightText, { alpha: this.isToggledLeft ? 0 : 1 }, slide);
    // Both targets are for the knob's left edge, hence the knob's width is taken off on the right.
    // For a track from -200 to 200, an offset of 20 and a knob of 65, they are -180 and 115, which
    // leaves 20 free at either end.
    tweens.to(knob, { left: this.isToggledLeft ? track.left + offset : track.right - offset - knob.width }, slide);
  }
}

/** A spinning burner, light at first. */
export class RoundToggle extends Control {
  isToggledOn = false;
  readonly lightStateBackground: MemoryInput;
  readonly darkStateBackground: Sprite;
  readonly buttonLabel: Text;

  constructor(game: EngineGame, buttonContent: string, inputId: MemoryInputButton, spinDelay: number) {
    super(game);
    // Only the light picture carries the operation's id, so it is the one reported even while the
    // dark one is showing.
    this.lightStateBackground = this.addPart(new MemoryInput(game, 0, 0, 'button-thrusters', inputId));
    this.lightStateBackground.frame = 1;
    this.darkStateBackground = this.addPart(new Sprite(game, 0, 0, 'button-thrusters'));
    this.darkStateBackground.anchor.set(0.5);
    // Both pictures turn with the same speed and delay, the hidden one too, so swapping them
    // causes no jump in the angle.
    for (const background of [this.lightStateBackground, this.darkStateBackground]) {
      scaleToBounds(background, game.width * 0.2, game.width * 0.2);
      game.tweens.to(background, { angle: 360 }, { duration: 4000, delay: spinDelay, repeat: Infinity });
    }
    // Added after the burners so that it lies above them, and as their sibling so that it does not
    // spin along.
    this.buttonLabel = this.addPart(this.makeLabel(buttonContent, Game.FONT_SIZE_MEDIUM, 'black'));
    this.darkStateBackground.visible = false;
    this.events.onChildRelease.add(() => {
      this.onInputClickedSignal?.dispatch(this.lightStateBackground);
      this.toggleState();
    });
  }

  toggleState(): void {
    this.isToggledOn = !this.isToggledOn;
    this.darkStateBackground.visible = this.isToggledOn;
    this.lightStateBackground.visible = !this.isToggledOn;
    this.buttonLabel.fill = this.isToggledOn ? 'white' : 'black';
  }
}

/** Two buttons for less and more, and bars that dance when one is pressed. */
export class PowerButtonPanel extends Control {
  readonly powerBarsIdle: Sprite;
  readonly powerBarsActive: Sprite;

  constructor(
    game: EngineGame, leftButtonText: string, rightButtonText: string, leftInputId: MemoryInputButton, rightInputId: MemoryInputButton,
  ) {
    super(game);
    const { width } = game;
    const height = panelHeight(game);
    const outline = this.add(new Sprite(game, 0, 0, 'powerbutton-outline'));
    scaleToBounds(outline, width * 0.9, height * 0.1);
    // One picture serves both ends, with the left one turned by half. The edges are set after
    // scaling, since they depend on the button's final size.
    const left = this.addButton(outline, leftInputId);
    left.angle = 180;
    left.left = outline.left + width * 0.015;
    const right = this.addButton(outline, rightInputId);
    right.right = outline.right - width * 0.015;
    for (const [button, text] of [[left, leftButtonText], [right, rightButtonText]] as const) {
      // The labels are siblings of the buttons, not children, so neither the half turn nor the
      // press animation touches them. They take no input themselves.
      const label = this.add(this.makeLabel(text, Game.FONT_SIZE_SMALL, 'black'));
      label.x = button.centerX;
      label.y = button.centerY;
    }
    const addBars = (key: string): Sprite => {
      const bars = this.add(new Sprite(game, outline.centerX, outline.centerY, key));
      bars.anchor.set(0.5);
      scaleToBounds(bars, width * 0.15, height * 0.1);
      return bars;
    };
    this.powerBarsIdle = addBars('powerbars-idle');
    this.powerBarsIdle.animations.add('idle', null, 20, true);
    this.powerBarsActive = addBars('powerbars-active');
    this.powerBarsActive.animations.add('active', null, 18, true);
    this.showIdle();
  }

  /**
   * The active animation loops, so the timer and not the animation decides when the idle bars
   * return.
   */
  async playActiveAnimation(): Promise<void> {
    this.powerBarsIdle.visible = false;
    this.powerBarsActive.visible = true;
    this.powerBarsActive.play('active');
    await PromiseUtil.time(this.game, 2500);
    this.showIdle();
  }

  /**
   * Also sets the first state in the constructor, so that one set of bars is visible and the other
   * hidden from the start.
   */
  private showIdle(): void {
    this.powerBarsIdle.visible = true;
    this.powerBarsActive.visible = false;
    this.powerBarsIdle.play('idle');
  }

  /**
   * Listens on the button itself and not on the group, because the two buttons report different
   * operations.
   */
  private addButton(outline: Sprite, inputId: MemoryInputButton): MemoryInput {
    const { game } = this;
    const button = this.addPart(new MemoryInput(game, 0, outline.centerY, 'button-power', inputId));
    scaleToBounds(button, game.width * 0.34, panelHeight(game) * 0.09);
    // The scale that scaleToBounds arrived at is kept, and put back before each press animation. A
    // quick second tap would otherwise start from a half-shrunk button, and the yoyo would return
    // to that size.
    const { x, y } = button.scale;
    button.events.onRelease.add(() => {
      this.onInputClickedSignal?.dispatch(button);
      button.scale.set(x, y);
      game.tweens.to(button, { scale: 0.8 }, { duration: 100, yoyo: true });
      void this.playActiveAnimation();
    });
    return button;
  }
}
