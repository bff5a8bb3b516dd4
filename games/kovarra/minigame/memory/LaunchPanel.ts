/*
 * Builds the rocket's controls in a group laid out at full screen width and at the height given by
 * panelHeight, then scales that group as a whole and centres it. The sections are measured from
 * shared padding and fullHeight values, which must be set before any section is built. Every
 * control receives the same input signal, so one listener can hear them all.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text, type TextStyle } from 'engine/display/Text';
import { TileSprite } from 'engine/display/TileSprite';
import type { EngineSignal } from 'engine/EngineSignal';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/kovarra/Game';
import { YELLOW } from 'games/kovarra/minigame/memory/colours';
import { panelFontSize, panelHeight, panelScale } from 'games/kovarra/minigame/memory/launchPanelSize';
import { MemoryInputButton } from 'games/kovarra/minigame/memory/MemoryInputButton';
import { type MemoryInput, PowerButtonPanel, RoundToggle, SlidingToggle } from 'games/kovarra/minigame/memory/MemoryInputs';

/**
 * One delay for each thruster, matched by position, each 450 ms after the one before.
 */
const SPIN_DELAYS_MS = [0, 450, 900, 1350];

const phrase = (key: string): string => LocalizationManager.Instance.text(`memory.${key}`);

/** All controls of the rocket, and the clock. */
export class LaunchPanel extends Group {
  /**
   * Starts at 00:00 and is not changed by this class; whoever owns the panel writes the time into
   * it.
   */
  readonly countdown: Text;
  private readonly panel: Group;
  private readonly padding: number;
  /**
   * Counts in the panel's units before scaling, like all positions in the methods below.
   */
  private readonly fullHeight: number;

  constructor(game: EngineGame, private readonly inputSignal: EngineSignal<[input: MemoryInput]>) {
    super(game);
    const { width, height } = game;
    this.padding = width * 0.025;
    this.fullHeight = panelHeight(game);
    // Added outside the scaled group, so that the background keeps covering the full screen.
    this.add(new TileSprite(game, 0, 0, width, height, 'bg-tile'));
    this.panel = new Group(game, this);
    const title = this.addText(phrase('launch_panel'));
    title.x = width / 2;
    title.top = this.padding;
    this.countdown = this.createTopPanel();
    this.createThrustersToggles();
    this.createBottomPanel();
    const scale = panelScale(game);
    this.panel.scale.set(scale);
    // Scaling works from the group's left edge, so half of the freed width is put in front: at a
    // scale of 0.8 on a width of 1000, x is 100.
    this.panel.x = (width * (1 - scale)) / 2;
  }

  private createTopPanel(): Text {
    const { game, padding, fullHeight } = this;
    const { width } = game;
    const plate = this.panel.add(new Sprite(game, 0, 0, 'top-panel'));
    scaleToBounds(plate, width - 2 * padding, fullHeight * 0.32);
    plate.centerX = width / 2;
    plate.top = fullHeight * 0.18 + padding;

    const caption = this.addText(phrase('time_left'), { fill: YELLOW });
    const countdown = this.addText('00:00', { fill: YELLOW });
    // Centres the caption, gap and clock as one row. On a width of 1000, with 300, 25 and 175 for
    // the three, the row starts at 250 and ends at 750. The 00:00 text supplies the clock's width
    // here.
    caption.left = (width - caption.width - padding - countdown.width) / 2;
    countdown.left = caption.right + padding;
    caption.top = countdown.top = plate.top + width * 0.04;

    const airlock = this.addControl(new SlidingToggle(game, phrase('airlock_open'), phrase('airlock_close'), MemoryInputButton.AIRLOCK));
    airlock.top = plate.top + fullHeight * 0.085;
    const ventArm = this.addControl(new SlidingToggle(game, phrase('vent_arm_retract'), phrase('vent_arm_extend'), MemoryInputButton.VENT_ARM));
    // Hangs below the airlock toggle, which therefore has to be placed first.
    ventArm.top = airlock.bottom + padding;
    for (const [toggle, key] of [[airlock, 'airlock'], [ventArm, 'vent_arm']] as const) {
      toggle.right = plate.right - padding;
      const label = this.addText(phrase(key));
      // Centres the label in the space left of the toggle. With a padding of 25, a plate of 950
      // and a toggle of 325, the toggle starts at 625 and the label sits at 325, halfway between
      // 25 and 625.
      label.x = padding + (plate.width - toggle.width - padding) / 2;
      label.y = toggle.centerY;
    }
    return countdown;
  }

  private createThrustersToggles(): void {
    const { game, padding, fullHeight } = this;
    const title = this.addText(phrase('thrusters'), { stroke: Game.DEFAULT_FONT_STROKE, strokeThickness: Game.FONT_STROKE_SMALL });
    title.x = game.width / 2;
    title.y = fullHeight / 2;
    const { THRUSTERS_1, THRUSTERS_2, THRUSTERS_3, THRUSTERS_4 } = MemoryInputButton;
    const buttons = [THRUSTERS_1, THRUSTERS_2, THRUSTERS_3, THRUSTERS_4].map((id, index) =>
      this.addControl(new RoundToggle(game, String(id), id, SPIN_DELAYS_MS[index])));
    // The first button's width stands for all four, as they are of the same kind.
    const [{ width: size }] = buttons;
    buttons.forEach((button, index) => {
      // Subtracting 1.5 puts the four buttons symmetrically around the middle. With a size of 200
      // and a padding of 25 on a width of 1000, they stand at 162.5, 387.5, 612.5 and 837.5.
      button.x = game.width / 2 + (index - 1.5) * (size + padding);
      button.y = title.bottom + padding / 2 + size / 2;
    });
  }

  private createBottomPanel(): void {
    const { game, padding, fullHeight } = this;
    const { width } = game;
    const plate = this.panel.add(new Sprite(game, padding, 0, 'bottom-panel'));
    plate.width = width - 2 * padding;
    plate.height = fullHeight * 0.37;
    // Set after the height, because the position of the bottom edge depends on it.
    plate.bottom = fullHeight - padding;
    const {
      INTERNAL_POWER_DECREASE, INTERNAL_POWER_INCREASE, THROTTLE_DECREASE, THROTTLE_INCREASE,
    } = MemoryInputButton;
    const addPair = (less: MemoryInputButton, more: MemoryInputButton): PowerButtonPanel =>
      this.addControl(new PowerButtonPanel(game, phrase('toggle_decrease'), phrase('toggle_increase'), less, more));
    // The order here is the order on screen from top to bottom. The parts are added to the panel
    // while the list is built, after the plate, so they are drawn over it.
    const column: readonly DisplayObject[] = [
      this.addText(phrase('internal_power')), addPair(INTERNAL_POWER_DECREASE, INTERNAL_POWER_INCREASE),
      this.addText(phrase('throttle')), addPair(THROTTLE_DECREASE, THROTTLE_INCREASE),
    ];
    let top = plate.top + fullHeight * 0.06;
    for (const part of column) {
      part.centerX = width / 2;
      part.top = top;
      // Each part starts half a padding below the previous one, so a taller text or button pushes
      // down everything after it.
      top = part.bottom + padding / 2;
    }
  }

  private addText(text: string, style: TextStyle = {}): Text {
    // The given style is spread last, so it overrides the defaults, as the yellow fill of the
    // clock does.
    const object = this.panel.add(new Text(this.game, 0, 0, text, {
      fontFamily: Game.DEFAULT_FONT, fontSize: panelFontSize(Game.FONT_SIZE_MEDIUM), fill: Game.DEFAULT_FONT_COLOUR, ...style,
    }));
    object.anchor.set(0.5);
    return object;
  }

  /**
   * Hands over the shared signal and returns the control with its own type, so callers can go on
   * to place it.
   */
  private addControl<T extends SlidingToggle | RoundToggle | PowerButtonPanel>(control: T): T {
    control.onInputClickedSignal = this.inputSignal;
    return this.panel.add(control);
  }
}
