/*
 * Tells the party what to do, how it went and what comes next, on a plate that slides between a
 * strip at the top and the middle of the screen. The contents are built once and then shown or
 * hidden. Instructions and feedback appear on the strip, while the dialog and the round notice
 * bring the plate down and reveal the OK button. A tap on that button is only passed on through
 * onButtonClickedSignal; the plate stays down until hideDialog is called. If the screen ends
 * during feedback, the rest is skipped and isShutdown is set.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import { Easing, type EasingFunction } from 'engine/Easing';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game as EngineGame } from 'engine/Game';
import type { Tween } from 'engine/Tween';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';
import { YELLOW } from 'games/kovarra/minigame/memory/colours';
import {
  DialogInstructionTextGroup, FeedbackAnimationGroup, InstructionGroup, panelStyle,
} from 'games/kovarra/minigame/memory/SlidingInstructionPanelComponents';

const SLIDE_MS = 500;
const FLASH_MS = 200;
/** From the origin, in shares of the screen's height, to where the plate hangs in the middle of the screen. */
const MIDDLE = 0.42;
/** The share of the strip above its hem. */
const ABOVE_HEM = 0.94;

/**
 * A curtain with all that the party is told. It rests as a strip at the top of the screen, and comes down to the middle
 * for what has to be confirmed. Its origin is the strip's upper edge.
 */
export class SlidingInstructionPanel extends Group {
  readonly onButtonClickedSignal = new EngineSignal<[]>();
  /** The screen ended during a wait. */
  isShutdown = false;
  /** The strip's height. */
  readonly retractedPanelPosition: number;
  /**
   * Set as the way down starts and cleared as the way up starts. comeDown reads it to choose
   * between sliding the plate and merely holding back the button.
   */
  isDialogShown = false;
  readonly backgroundImage: Sprite;
  readonly instructionDisplayGroup: InstructionGroup;
  readonly correctDisplayGroup: FeedbackAnimationGroup;
  readonly incorrectDisplayGroup: FeedbackAnimationGroup;
  readonly taskReminderGroup: Group;
  readonly taskReminderText: Text;
  readonly dialogContents: DialogInstructionTextGroup;
  readonly nextRoundText: Text;
  readonly okButton: Sprite;

  constructor(game: EngineGame, private shutdownSignal: ShutdownSignal) {
    super(game);
    const { width, height } = game;
    const strip = (this.retractedPanelPosition = height * 0.18);
    const plate = (this.backgroundImage = this.add(new Sprite(game, 0, 0, 'instruction-panel')));
    plate.width = width;
    plate.height = height * 0.4;
    // Most of the plate hangs above the screen at rest. On a screen 1000 high the strip is 180 and
    // the plate 400, so the plate reaches from -220 to 180; slid down by 420 it covers 200 to 600.
    plate.bottom = strip;
    this.instructionDisplayGroup = this.add(new InstructionGroup(game, strip * 0.9));
    this.correctDisplayGroup = this.add(new FeedbackAnimationGroup(game, true, strip * ABOVE_HEM));
    this.incorrectDisplayGroup = this.add(new FeedbackAnimationGroup(game, false, strip * ABOVE_HEM));
    for (const group of [this.correctDisplayGroup, this.incorrectDisplayGroup]) {
      // These groups have their origin at the middle of their lower edge, so half the width
      // centres them.
      group.x = width / 2;
      group.bottom = strip * ABOVE_HEM;
    }
    this.taskReminderGroup = new Group(game, this);
    const reminderTitle = this.taskReminderGroup.add(new Text(game, width / 2, 0, LocalizationManager.Instance.text('memory.the_task_was'), panelStyle()));
    reminderTitle.anchor.set(0.5, 0);
    this.taskReminderText = this.taskReminderGroup.add(new Text(game, width / 2, reminderTitle.bottom, '', {
      ...panelStyle(), fill: YELLOW, wrapWidth: width * 0.9,
    }));
    this.taskReminderText.anchor.set(0.5, 0);
    this.dialogContents = this.add(new DialogInstructionTextGroup(game, plate.height * 0.8));
    this.nextRoundText = this.add(new Text(game, width / 2, plate.centerY, '', {
      ...panelStyle(), fontSize: Game.FONT_SIZE_LARGE, fill: YELLOW, wrapWidth: width * 0.9,
    }));
    this.nextRoundText.anchor.set(0.5);
    this.okButton = this.addOkButton();
    // The owner has to show something first. The OK button is not covered by this call and hides
    // itself in addOkButton.
    this.hideAllContent();
  }

  /** The strip: who has to do what. */
  showInstructions(instructions: string, name: string): void {
    const { instructionDisplayGroup: group } = this;
    group.show(instructions, name);
    group.visible = true;
    // Centring comes after the texts are set, because the group's size depends on them.
    this.centre(group, this.retractedPanelPosition / 2);
  }

  /** Ends early with the screen. */
  async showFeedback(isCorrect: boolean, correctInstructionText: string): Promise<void> {
    // The instructions give way to the feedback and return only if it ran to its end. A shutdown
    // does not reject the promise, so callers have to look at isShutdown after awaiting it.
    this.instructionDisplayGroup.visible = false;
    try {
      if (isCorrect) await this.praise();
      else await this.correct(correctInstructionText);
      this.instructionDisplayGroup.visible = true;
    } catch {
      this.isShutdown = true;
    }
  }

  showInstructionsDialog(playerName: string, taskNumber: string, task: string): void {
    const { dialogContents } = this;
    dialogContents.setDialogInstructions(playerName, taskNumber, task);
    dialogContents.visible = true;
    // The plate's centre is in the panel's own coordinates, so the text is right before the slide
    // and travels with it: -20 on a screen 1000 high.
    this.centre(dialogContents, this.backgroundImage.centerY);
    this.comeDown(Easing.Sine.InOut);
  }

  showNextRoundStarting(nthRound: number): void {
    // The plate may still be down with a dialog on it, so the old contents go first.
    this.hideAllContent();
    this.nextRoundText.text = LocalizationManager.Instance.textWithReplacements('memory.next_round_starting', { nth: nthRound });
    this.nextRoundText.visible = true;
    this.comeDown(Easing.Linear);
  }

  hideDialog(): void {
    this.isDialogShown = false;
    this.hideAllContent();
    // The contents vanish at once, but the button rides up with the plate and is hidden only when
    // the slide has ended.
    this.slide(0, Easing.Sine.InOut).onComplete.addOnce(() => (this.okButton.visible = false));
  }

  /** All but the plate and the button. */
  hideAllContent(): void {
    for (const part of [
      this.instructionDisplayGroup, this.correctDisplayGroup, this.incorrectDisplayGroup, this.taskReminderGroup, this.dialogContents, this.nextRoundText,
    ]) part.visible = false;
  }

  override destroy(): void {
    this.shutdownSignal = undefined;
    this.onButtonClickedSignal.dispose();
    super.destroy();
  }

  private async praise(): Promise<void> {
    await this.playFeedback(this.correctDisplayGroup);
    // The finished animation stays in sight for another half second.
    await this.wait(500);
    this.correctDisplayGroup.visible = false;
  }

  /**
   * Plays the "incorrect" animation, then shows the right task in its place: four flashes of 200
   * ms on and 200 ms off, then one steady second, 2600 ms in all. A shutdown leaves it at
   * whichever wait is running.
   */
  private async correct(task: string): Promise<void> {
    const { taskReminderGroup: reminder } = this;
    await this.playFeedback(this.incorrectDisplayGroup);
    this.incorrectDisplayGroup.visible = false;
    this.game.sound.play('flash-correct-answer');
    this.taskReminderText.text = task;
    // Has to follow the new text, whose number of lines changes the group's height.
    reminder.centerY = this.retractedPanelPosition / 2;
    for (let flash = 0; flash < 4; flash++) {
      reminder.visible = true;
      await this.wait(FLASH_MS);
      reminder.visible = false;
      await this.wait(FLASH_MS);
    }
    reminder.visible = true;
    await this.wait(1000);
    reminder.visible = false;
  }

  private async playFeedback(group: FeedbackAnimationGroup): Promise<void> {
    group.visible = true;
    // playAnimation answers false on a shutdown instead of rejecting. Throwing here stops praise
    // and correct, and ends in the same catch in showFeedback as an interrupted wait.
    if (!(await group.playAnimation(this.shutdownSignal))) throw undefined;
  }

  private wait(ms: number): Promise<void> {
    return PromiseUtil.time(this.game, ms, this.shutdownSignal);
  }

  private centre(part: Group, y: number): void {
    part.centerX = this.game.width / 2;
    part.centerY = y;
  }

  /** What replaces something that was just confirmed can't be confirmed by the second tap of a quick finger. */
  private comeDown(easing: EasingFunction): void {
    const { okButton, game } = this;
    // With the plate already down only the contents change, so the button is dimmed and deaf for
    // 500 ms. Otherwise it appears when the slide has ended, and can't be tapped on the way.
    if (this.isDialogShown) {
      okButton.inputEnabled = false;
      okButton.alpha = 0.4;
      game.tweens.to(okButton, { alpha: 1 }, { duration: SLIDE_MS, easing: Easing.Quad.In }).onComplete.addOnce(() => (okButton.inputEnabled = true));
      return;
    }
    this.isDialogShown = true;
    this.slide(game.height * MIDDLE, easing).onComplete.addOnce(() => (okButton.visible = true));
  }

  private slide(y: number, easing: EasingFunction): Tween {
    // The target is the panel's own y: 0 is the resting strip.
    return this.game.tweens.to(this, { y }, { duration: SLIDE_MS, easing });
  }

  private addOkButton(): Sprite {
    const { game } = this;
    const { width, height } = game;
    // Its upper edge touches the plate's lower edge. At rest it would hang visibly below the
    // strip, which is why it is hidden there.
    const button = this.add(new Sprite(game, width / 2, this.backgroundImage.bottom, 'button-ok'));
    button.anchor.set(0.5, 0);
    // Placed by the button's unscaled height and added before the scaling, so that the label
    // shrinks together with the button and stays in its middle.
    const label = button.add(new Text(game, 0, button.height / 2, LocalizationManager.Instance.text('buttons.ok'), {
      fontFamily: Game.DEFAULT_FONT, fontSize: Game.FONT_SIZE_MEDIUM, fill: 'black',
    }));
    label.anchor.set(0.5);
    label.fixedSize = true;
    scaleToBounds(button, width * 0.4, height * 0.1);
    button.inputEnabled = true;
    button.events.onRelease.add(() => this.onButtonClickedSignal.dispatch());
    button.visible = false;
    return button;
  }
}
