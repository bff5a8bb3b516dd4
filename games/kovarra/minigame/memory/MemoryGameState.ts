/*
 * Runs the memory game on screen, with the rules and the score kept in MemoryGameLogic. One
 * asynchronous sequence leads from the intro through the dialogs of a round to its single tasks,
 * waiting at each step for a signal or an animation. Beside it a one-second timer counts down and
 * can end the game in the middle of a step. The two meet in the logic's gameOver flag, which the
 * sequence checks after each task. A mask over the launch panel both shades it and decides whether
 * taps get through.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { SoundUtil } from 'corvail-common/util/SoundUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Text } from 'engine/display/Text';
import { Easing } from 'engine/Easing';
import { EngineSignal } from 'engine/EngineSignal';
import type { TimedEvent } from 'engine/TimedEvent';
import type { Tween } from 'engine/Tween';
import { BasicSpaceButtonDialog } from 'games/kovarra/component/dialog/BasicSpaceButtonDialog';
import { GameController } from 'games/kovarra/logic/GameController';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import { GREEN, RED, tintOf, YELLOW } from 'games/kovarra/minigame/memory/colours';
import { Intro } from 'games/kovarra/minigame/memory/Intro';
import { LaunchPanel } from 'games/kovarra/minigame/memory/LaunchPanel';
import { panelScale } from 'games/kovarra/minigame/memory/launchPanelSize';
import { MemoryGameLogic } from 'games/kovarra/minigame/memory/MemoryGameLogic';
import { MemoryInputButton } from 'games/kovarra/minigame/memory/MemoryInputButton';
import type { MemoryInput } from 'games/kovarra/minigame/memory/MemoryInputs';
import { SlidingInstructionPanel } from 'games/kovarra/minigame/memory/SlidingInstructionPanel';
import { playThrough, whileOpen } from 'corvail-common/state/sequence';
import { SpaceGameBaseState } from 'games/kovarra/state/SpaceGameBaseState';
import { StateNames } from 'games/kovarra/StateNames';

const FOLDER = 'assets/minigame/memory';
const IMAGES = [
  'bg-tile', '1x1', 'top-panel', 'bottom-panel', 'instruction-panel', 'button-ok', 'button-power', 'powerbutton-outline', 'button-toggle',
  'button-toggle-circle', 'radar-gradient', 'target',
];
/**
 * Listed as pairs because these file names do not follow from the keys, as those of the images do.
 */
const ATLASES = {
  'correct-bars': 'anim_correctbars', 'incorrect-bars': 'anim_incorrectbars', 'powerbars-active': 'anim_powerbars_active', 'powerbars-idle': 'anim_powerbars_idle',
};
const SOUNDS = [
  'airlock-on', 'complete', 'correct', 'decrease-power', 'decrease-throttle', 'incorrect', 'increase-power', 'increase-throttle', 'task-given',
  'thruster-off', 'thruster-on', 'ventarm-on',
];
/**
 * Also the beat of the countdown's colour flashes, which use the same 200 milliseconds.
 */
const FADE = { duration: 200 };
const SHADE = 0.8;

/** Every player remembers a task a round, and the commander carries them out at the launch panel until the time is up. */
export class MemoryGameState extends SpaceGameBaseState {
  static readonly GREEN = GREEN;
  static readonly RED = RED;
  static readonly YELLOW = YELLOW;

  /** What a press of each control sounds like. */
  readonly soundKeys: ReadonlyMap<MemoryInputButton, string> = new Map([
    [MemoryInputButton.THRUSTERS_1, 'memory-thruster-on'],
    [MemoryInputButton.THRUSTERS_2, 'memory-thruster-off'],
    [MemoryInputButton.THRUSTERS_3, 'memory-thruster-on'],
    [MemoryInputButton.THRUSTERS_4, 'memory-thruster-off'],
    [MemoryInputButton.AIRLOCK, 'memory-airlock-on'],
    [MemoryInputButton.VENT_ARM, 'memory-ventarm-on'],
    [MemoryInputButton.INTERNAL_POWER_INCREASE, 'memory-increase-power'],
    [MemoryInputButton.INTERNAL_POWER_DECREASE, 'memory-decrease-power'],
    [MemoryInputButton.THROTTLE_INCREASE, 'memory-increase-throttle'],
    [MemoryInputButton.THROTTLE_DECREASE, 'memory-decrease-throttle'],
  ]);
  logic!: MemoryGameLogic;
  /**
   * Carries each pressed control from the launch panel to the step that waits for it. It is made
   * in init because create hands it to the panel.
   */
  inputSignal!: EngineSignal<[input: MemoryInput]>;
  gameplayGroup!: LaunchPanel;
  /**
   * Lies between the launch panel and the sliding dialogs, and holds the mask, the answer effects
   * and, at the start, the intro.
   */
  maskGroup!: Group;
  slidingDialogGroup!: Group;
  /** Darkens the launch panel, and keeps taps from it. */
  mask!: Sprite;
  /**
   * Rests just below the screen and crosses it upwards after a right answer.
   */
  correctScreenSwipe!: Sprite;
  inputTargetImage!: Sprite;
  inputRadiusGraphics!: Graphics;
  instructionPanel!: SlidingInstructionPanel;
  timeLeftCountdown!: Text;
  /** None before play begins. */
  timer?: TimedEvent;

  override init(): void {
    super.init();
    this.inputSignal = new EngineSignal();
    this.logic = new MemoryGameLogic();
    // Without this, a second start of the same object would keep the old timer, and ending during
    // the intro would act on it.
    this.timer = undefined;
    this.shutdownSignal.addOnce(() => this.inputSignal.dispose());
  }

  override preload(): void {
    super.preload();
    const { load } = this;
    // For example, 'bg-tile' is loaded from bg_tile.png in the folder.
    const fileOf = (key: string): string => `${FOLDER}/${key.replaceAll('-', '_')}`;
    for (const key of IMAGES) load.image(key, `${fileOf(key)}.png`);
    load.sheet('button-thrusters', `${fileOf('button-thrusters')}.png`, 199, 199, 2);
    for (const [key, file] of Object.entries(ATLASES)) load.atlas(key, `${FOLDER}/${file}.png`, `${FOLDER}/${file}.json`);
    // Replaces the first hyphen only, which is enough for names with a single one: 'airlock-on'
    // becomes the key 'memory-airlock-on' and the file airlock_on. The keys must match those in
    // soundKeys.
    for (const key of SOUNDS) SoundUtil.loadSound(load, `memory-${key}`, `assets/sound/memory/${key.replace('-', '_')}`);
    SoundUtil.loadSound(load, 'flash-correct-answer', 'assets/sound/memory/flash_correct_answer');
  }

  /**
   * The order of adding is the order of drawing: launch panel, mask group, sliding panel. The
   * first round is assigned before play starts, because the loop there assigns a new one only
   * after a round is complete.
   */
  override create(): void {
    void super.create();
    this.gameplayGroup = this.add.existing(new LaunchPanel(this.game, this.inputSignal));
    this.timeLeftCountdown = this.gameplayGroup.countdown;
    this.buildMaskGroup();
    this.slidingDialogGroup = this.add.existing(new Group(this.game));
    this.instructionPanel = this.slidingDialogGroup.add(new SlidingInstructionPanel(this.game, this.shutdownSignal));
    this.instructionPanel.y = -this.instructionPanel.retractedPanelPosition;
    void this.dismissOverlay();
    this.logic.assignPlayerOperations();
    playThrough(this.play());
  }

  /**
   * Setting gameOver makes the logic refuse further answers and lets the sequence stop at its next
   * check. The timer may not exist yet, since a race can end the game during the intro.
   */
  override onEndGame(): void {
    this.logic.timeRemainingS = 0;
    this.logic.gameOver = true;
    this.timer?.remove();
  }

  /**
   * Posts the score in the same way for an interrupted game. The achievement check gets the round
   * reached, which need not be complete.
   */
  override postScore(_isInterrupted: boolean): void {
    this.logic.postScores();
    void GameController.Instance.achievementManager.onMemoryEndGame(this.logic.round);
  }

  /**
   * Switches taps only. The mask catches them even while it is fully transparent; its darkness is
   * the business of fadeMask.
   */
  disableAllGameInput(): void {
    this.mask.inputEnabled = true;
  }

  enableAllGameInput(): void {
    this.mask.inputEnabled = false;
  }

  /** Rejects, without a reason, when the screen ends, as all steps do. */
  private async play(): Promise<void> {
    const { logic } = this;
    await this.showIntroDialog();
    // No tick can come before the first dialog, because displayRoundInstructions pauses the timer
    // before anything is awaited.
    this.makeTimer();
    KVAnalyticsManager.Instance.trackGamePlay(this.stateName);
    while (!logic.gameOver) {
      await this.displayRoundInstructions();
      while (!logic.isRoundComplete) {
        await this.displayNextTurnInstruction();
        // The clock may have run out during the feedback. Going on would show another task and
        // open the launch panel under the closing dialog.
        if (logic.gameOver) return;
      }
      // Raises the round number and clears the answers, so the next pass of the outer loop
      // announces round 2 and later ones.
      logic.assignPlayerOperations();
    }
  }

  private async showIntroDialog(): Promise<void> {
    const { logic } = this;
    this.disableAllGameInput();
    const intro = this.maskGroup.add(new Intro(this.game, logic.controllerPlayer.playerName, logic.dedicatedController, this.shutdownSignal));
    this.fadeMask(SHADE);
    await whileOpen(this, intro.show());
    intro.destroy();
    this.fadeMask(0);
    this.enableAllGameInput();
  }

  /** Tells everybody what to remember. The clock waits. */
  private async displayRoundInstructions(): Promise<void> {
    const { logic } = this;
    this.timer?.pause();
    if (logic.round > 1) await this.showNextRoundStarting();
    const taskNumber = logic.getTaskNumber(logic.round);
    // A copy, because the logic shuffles playersInGame in place; the order and the last player
    // must hold while the dialogs wait.
    const players = [...logic.playersInGame];
    for (const player of players) {
      // Only the newest operation is shown. Those of earlier rounds are not repeated, though they
      // can still be asked for.
      const task = logic.operations.get(player.operationsAssigned.at(-1)!)!;
      // Only the last dialog slides the panel away and lifts the shade; between players both stay
      // as they are.
      await this.showInstructionDialog(player.playerName, taskNumber, task, player === players.at(-1));
    }
    this.timer?.resume();
  }

  /**
   * Clears the text but leaves the panel and the shade in place, since the first player's dialog
   * follows at once.
   */
  private async showNextRoundStarting(): Promise<void> {
    this.instructionPanel.showNextRoundStarting(this.logic.round);
    await this.confirm();
    this.instructionPanel.hideAllContent();
    this.enableAllGameInput();
  }

  private async showInstructionDialog(playerName: string, taskNumber: string, task: string, hideOnClick: boolean): Promise<void> {
    this.instructionPanel.showInstructionsDialog(playerName, taskNumber, task);
    await this.confirm();
    if (hideOnClick) {
      this.instructionPanel.hideDialog();
      this.fadeMask(0);
    }
    this.enableAllGameInput();
  }

  /**
   * Expects the dialog to be on the panel already. Blocks the launch panel until the button is
   * pressed; if the screen ends first, the wait rejects and the callers go no further.
   */
  private async confirm(): Promise<void> {
    this.disableAllGameInput();
    this.fadeMask(SHADE);
    await PromiseUtil.signal(this.instructionPanel.onButtonClickedSignal, this.shutdownSignal);
  }

  /** One task, until the commander has done something and the party has seen whether it was right. */
  private async displayNextTurnInstruction(): Promise<void> {
    const { logic } = this;
    // A wrong answer is removed from playerActions, so the next call finds the same task again.
    // After one right answer the index is 1, the second task.
    const { playerName, roundNumber, answer } = logic.instructionsInPlay[logic.playerActions.length];
    // The stored round counts from 0 and the spoken one from 1: index 0 becomes round 1, which
    // reads FIRST.
    const sentence = LocalizationManager.Instance.textWithReplacements('memory.perform_task', { name: playerName, nth: logic.getTaskNumber(roundNumber + 1) });
    this.instructionPanel.showInstructions(sentence, logic.controllerPlayer.playerName);
    this.sound.play('memory-task-given');
    this.enableAllGameInput();
    // Takes a single press; later ones find nobody waiting until the next task is given.
    const input = await PromiseUtil.signal(this.inputSignal, this.shutdownSignal);
    logic.addPlayerAction(input.inputId);
    this.disableAllGameInput();
    // The action must be added before it is judged, as checkAction looks at the last entry. Score
    // and penalty are thus settled before the feedback begins, and the countdown shows the penalty
    // with its next tick.
    await this.showFeedback(logic.checkAction(), logic.operations.get(answer)!, input);
  }

  /**
   * Marks the pressed control with a spinning, pulsing target for as long as the panel shows its
   * feedback. The effects started by celebrate and warn run beside it and are not waited for.
   */
  private async showFeedback(isCorrect: boolean, correctInstructionText: string, inputButton: MemoryInput): Promise<void> {
    const { inputTargetImage: target, tweens } = this;
    const { x, y } = inputButton.worldPosition;
    target.x = x;
    target.y = y;
    target.tint = tintOf(isCorrect ? GREEN : RED);
    target.visible = true;
    tweens.to(target, { angle: 360 }, { duration: 1200, repeat: 2 });
    tweens.to(target, { scale: 1.2 * panelScale(this.game) }, { duration: 300, yoyo: true, repeat: 4 });
    this.sound.play(this.soundKeys.get(inputButton.inputId)!);
    if (isCorrect) this.celebrate(x, y);
    else this.warn();
    await whileOpen(this, this.instructionPanel.showFeedback(isCorrect, correctInstructionText));
    // The tweens are cut off wherever they are, so angle and size must be put back, or the next
    // target would start turned or enlarged.
    tweens.stopAllOf(target);
    target.visible = false;
    target.angle = 0;
    this.fitTarget();
  }

  private celebrate(x: number, y: number): void {
    const { inputRadiusGraphics: circle, correctScreenSwipe: sweep, tweens } = this;
    this.sound.play('memory-correct');
    circle.x = x;
    circle.y = y;
    circle.alpha = 1;
    circle.visible = true;
    // Shrinks back after 1000 milliseconds, while the fade takes 1300. By then the easing has
    // brought alpha down to about 0.003, so the jump in size cannot be seen.
    tweens.to(circle, { scale: 30 }, { duration: 1000 }).onComplete.addOnce(() => circle.scale.set(1));
    tweens.to(circle, { alpha: 0 }, { duration: 1300, easing: Easing.Quart.Out });
    // Travels until its lower edge meets the top of the screen, then returns below the bottom for
    // the next right answer. At a height of 1000 its top goes from 1000 to -400.
    tweens.to(sweep, { bottom: 0 }, { duration: 1500 }).onComplete.addOnce(() => (sweep.top = this.game.height));
  }

  private warn(): void {
    const { mask } = this;
    this.sound.play('memory-incorrect');
    mask.tint = tintOf(RED);
    // Each flash returns to transparent. The tint goes back to black at the end, because the
    // dialogs use the same mask as their shade.
    this.tweens.to(mask, { alpha: SHADE }, { ...FADE, yoyo: true, repeat: 3 }).onComplete.addOnce(() => (mask.tint = 0x000000));
    playThrough(this.flashCountdownTimer());
  }

  /**
   * Three times red and yellow at 200 milliseconds each take 1.2 seconds and end on yellow.
   */
  private async flashCountdownTimer(): Promise<void> {
    for (let flash = 0; flash < 3; flash++) {
      for (const colour of [RED, YELLOW]) {
        this.timeLeftCountdown.fill = colour;
        await PromiseUtil.time(this.game, FADE.duration, this.shutdownSignal);
      }
    }
  }

  private makeTimer(): void {
    this.timer = this.time.repeat(1000, () => this.updateTimerDisplay());
  }

  private updateTimerDisplay(): void {
    const { logic } = this;
    if (logic.gameOver) return;
    logic.timeRemainingS--;
    // Zero is still shown for a full second, and the tick after it ends the game. From 90, the
    // first tick shows 01:29, the 90th 00:00, and the 91st ends it. A penalty that leaves 0
    // therefore ends the game one tick later.
    if (logic.timeRemainingS < 0) this.onGameOver();
    else this.timeLeftCountdown.text = TextUtil.formattedTime(logic.timeRemainingS);
  }

  /**
   * Taps are blocked first, as the commander may be in the middle of a task. The zero is written
   * here because the timer no longer updates the display.
   */
  private onGameOver(): void {
    this.disableAllGameInput();
    this.endGame();
    this.sound.play('memory-complete');
    this.timeLeftCountdown.text = TextUtil.formattedTime(0);
    this.showGameOverDialog();
  }

  private showGameOverDialog(): void {
    const phrases = LocalizationManager.Instance;
    // Moves the whole group up out of sight, whatever the panel is showing at that moment.
    this.tweens.to(this.slidingDialogGroup, { bottom: 0 }, FADE);
    // A wrong answer, which takes the last seconds, may still flash.
    this.tweens.stopAllOf(this.mask);
    // Stopping the flash may leave the mask red, since the tint is otherwise reset only when the
    // flash completes.
    this.mask.tint = 0x000000;
    this.fadeMask(SHADE);
    const { score } = this.logic;
    // The score is passed twice: once as the number in the sentence and once to choose the
    // wording, as in '1 launch action'.
    const text = phrases.textWithReplacements('memory.great_job', { score, smart_count: score });
    const dialog = this.add.existing(new BasicSpaceButtonDialog(this.game, text, phrases.text('buttons.ok'), this.shutdownSignal));
    dialog.waitForRest();
    void dialog.show();
    // Listens once, so a second tap cannot finish the game again.
    dialog.onButtonClickedSignal.addOnce(() => {
      void dialog.hide();
      void this.transitionToOutro();
    });
  }

  private async transitionToOutro(): Promise<void> {
    // The race already moves the party to another screen, and a second change of state must not
    // compete with it.
    if (this.isLeavingForRace) return;
    GameController.Instance.finishGame();
    await this.fadeToState(StateNames.NARRATIVE_DEBRIEFING);
  }

  private fadeMask(alpha: number): Tween {
    return this.tweens.to(this.mask, { alpha }, FADE);
  }

  /**
   * Within the group the mask comes first, so the sweep, the target and the circle are drawn over
   * the shade, not under it.
   */
  private buildMaskGroup(): void {
    const { game } = this;
    const { width, height } = game;
    this.maskGroup = this.add.existing(new Group(game));
    const mask = (this.mask = this.maskGroup.add(new Sprite(game, 0, 0, '1x1')));
    mask.width = width;
    mask.height = height;
    mask.tint = 0x000000;
    mask.alpha = 0;
    // Blocks the launch panel from the start, before the sequence has reached its first step.
    mask.inputEnabled = true;
    const sweep = (this.correctScreenSwipe = this.maskGroup.add(new Sprite(game, 0, height, 'radar-gradient')));
    sweep.width = width;
    sweep.height = height * 0.4;
    this.inputTargetImage = this.maskGroup.add(new Sprite(game, 0, 0, 'target'));
    this.inputTargetImage.anchor.set(0.5);
    this.inputTargetImage.visible = false;
    this.fitTarget();
    const circle = (this.inputRadiusGraphics = this.maskGroup.add(new Graphics(game)));
    circle.beginFill(tintOf(GREEN));
    circle.circle(0, 0, width * 0.05);
    circle.endFill();
    circle.visible = false;
  }

  /**
   * Fits the target into a square that follows the launch panel's scale: on a screen 1000 wide,
   * 300 at scale 1 and 150 at scale 0.5. Also undoes what the pulsing did to its size.
   */
  private fitTarget(): void {
    const size = this.game.width * 0.3 * panelScale(this.game);
    scaleToBounds(this.inputTargetImage, size, size);
  }
}
