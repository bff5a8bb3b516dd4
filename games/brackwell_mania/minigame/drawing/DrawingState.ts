/*
 * Runs a drawing game in turns, in which one player draws and each guessed drawing brings the
 * party a point. `play` starts the first turn and then only waits for the shared timer, while the
 * turns carry themselves on: `onNextClicked` closes one, counts it and passes to the next player.
 * The timer runs from `startDrawing` to `stopDrawing`, so passing the device costs no time.
 * `paper.canDraw` marks the same span, and `update` measures the drawing by it. When the time is
 * up, `endGame` posts the score and leads to the results.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import type { PartyPlayer } from 'corvail-common/orbly/OrblyAPI';
import { playThrough, whileOpen } from 'corvail-common/state/sequence';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToSingleBound, tabletFit } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import { BigButton } from 'games/brackwell_mania/component/BigButton';
import { Curtain } from 'games/brackwell_mania/component/Curtain';
import { loadKit, PASS_KEYS, TIMER_KEYS } from 'games/brackwell_mania/component/kitFiles';
import { MessageBar } from 'games/brackwell_mania/component/MessageBar';
import { TimerBar } from 'games/brackwell_mania/component/TimerBar';
import { TurnScreens } from 'games/brackwell_mania/component/TurnScreens';
import { Game } from 'games/brackwell_mania/Game';
import { BKMAnalyticsManager } from 'games/brackwell_mania/logic/BKMAnalyticsManager';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import { DrawingConfig } from 'games/brackwell_mania/minigame/drawing/DrawingConfig';
import { drawingFiles } from 'games/brackwell_mania/minigame/drawing/drawingFiles';
import { Paper } from 'games/brackwell_mania/minigame/drawing/Paper';
import { BrackwellConfig } from 'games/brackwell_mania/model/BrackwellConfig';
import { GameBaseState } from 'games/brackwell_mania/state/GameBaseState';
import { StateNames } from 'games/brackwell_mania/StateNames';

const SKIPPED_SCORE = 6;
const GAP = 0.01;
const INSTRUCTION_POINTS = 32;

/** One draws, the others guess, until the time that all share is over. */
export class DrawingState extends GameBaseState {
  config = new DrawingConfig();
  score = 0;
  currentPlayer!: PartyPlayer;
  /** Seconds. */
  gameDuration = 0;
  /** Of the turn's drawing, in ms. */
  timeTaken = 0;

  timerBar!: TimerBar;
  topMessageBar!: MessageBar;
  buttonClear!: BigButton;
  buttonNext!: BigButton;
  paper!: Paper;
  curtain!: Curtain;
  turnScreens!: TurnScreens;

  override init(...args: unknown[]): void {
    this.stateName = StateNames.GAME_DRAWING;
    super.init(...args);
    // Without a loaded configuration the defaults count.
    this.config = this.loadConfig(DrawingConfig) ?? new DrawingConfig();
    this.score = 0;
    this.timeTaken = 0;
    // Three players at 20 seconds each share 60. `createScreen` hands this to the timer, so it has
    // to be known before.
    this.gameDuration = GameController.Instance.players.length * this.config.gameplay_duration_per_player;
    // A thumb that rests on the paper doesn't keep out the finger that draws.
    this.ensurePointers(1);
    this.shutdownSignal.addOnce(() => this.ensurePointers(4));
  }

  override preload(): void {
    super.preload();
    loadKit(this.load, ...Curtain.KEYS, ...PASS_KEYS, ...TIMER_KEYS, 'cta-header');
    drawingFiles.load(this.load);
  }

  override async create(): Promise<void> {
    void super.create();
    this.createScreen();
    await this.dismissOverlay();
    // The state may have been left during the wait; no game may start then.
    if (this.isShutdown) return;
    // A skipped game posts its fixed score without a single turn.
    playThrough(BrackwellConfig.Instance.skipGames ? this.endGame(SKIPPED_SCORE) : this.play());
  }

  override update(): void {
    super.update();
    // Only drawing counts, not the time for passing the device or reading.
    if (this.paper.canDraw) this.timeTaken += this.time.elapsed;
  }

  async play(): Promise<void> {
    this.trackGameState();
    this.trackGameStartTime();
    // Not awaited: the turns go on by themselves, and this method has to be listening for the end
    // of the time meanwhile.
    playThrough(this.passToNextPlayer());
    await PromiseUtil.signal(this.timerBar.timeUpSignal, this.shutdownSignal);
    await this.onDrawingComplete();
  }

  async passToNextPlayer(): Promise<void> {
    this.trackGamePassAndPlay();
    // Changed before the phrase is made, because `phrase` puts this player's name into it.
    this.currentPlayer = GameController.Instance.playerManager.changePlayer();
    await this.turnScreens.pass(this.phrase('drawing.instructions_pass'));
    await this.startDrawing();
  }

  async startDrawing(): Promise<void> {
    // Takes away the last player's drawing. As it is the button's own handler, each turn also
    // begins with a click and one reported 'Clear'.
    this.onClearClicked();
    this.topMessageBar.text = this.phrase('drawing.instruction1');
    // The buttons get their handlers only when the curtain is away, so no press counts before.
    await whileOpen(this, this.curtain.hide());
    this.buttonClear.events.onChildPress.add(this.onClearClicked, this);
    // Once a turn: a second press must not score again.
    this.buttonNext.events.onChildPress.addOnce(this.onNextClicked, this);
    this.paper.canDraw = true;
    this.timeTaken = 0;
    this.timerBar.start();
  }

  onClearClicked(): void {
    BKMAnalyticsManager.Instance.onGameButtonClick(this.stateName, 'Clear');
    this.game.sound.play('snd_ui_click');
    this.paper.wipe();
  }

  /** Somebody has guessed it. */
  onNextClicked(): void {
    this.game.sound.play('snd_ui_click');
    // Has to come before `stopDrawing`, which sets `timeTaken` back to 0.
    void GameController.Instance.achievementManager.onDrawingEndTurn(this.timeTaken);
    this.stopDrawing();
    this.score++;
    playThrough(this.passToNextPlayer());
  }

  /**
   * Ends a turn, whether it was guessed or ran out of time. `endGame` also calls it when no turn
   * is under way, after a skipped game for instance, so it must do no harm then.
   */
  stopDrawing(): void {
    this.timeTaken = 0;
    this.buttonClear.events.onChildPress.remove(this.onClearClicked, this);
    this.buttonNext.events.onChildPress.remove(this.onNextClicked, this);
    this.paper.stopDrawing();
    this.timerBar.stop();
  }

  async onDrawingComplete(): Promise<void> {
    await this.endGame(this.score);
  }

  async endGame(score: number): Promise<void> {
    // Comes first, so that no late press on the button can begin another turn while the curtain
    // closes.
    this.stopDrawing();
    // Posted before the curtain moves, so the score doesn't depend on the party waiting for it.
    GameController.Instance.postScore(this.stateName, score);
    await whileOpen(this, this.curtain.show());
    await this.transitionTo(StateNames.RESULTS);
  }

  private phrase(key: string): string {
    // The name is put in before the capitals are made, so 'Ada' becomes 'ADA' like the rest.
    return LocalizationManager.Instance.textWithReplacements(key, { player_name: this.currentPlayer.name }).toUpperCase();
  }

  /** From the table up to the curtain. */
  private createScreen(): void {
    const { game, add } = this;
    const { width, height } = game;
    const phrases = LocalizationManager.Instance;
    // Squarer screens have lower buttons, and more room for the paper.
    const shrinking = tabletFit(game);
    // With a fit of 1, a screen 1920 high has gaps of 19.2.
    const gap = height * GAP * shrinking;

    const table = add.existing(new Sprite(game, 0, 0, 'drawing-background'));
    table.width = width;
    table.height = height;
    this.timerBar = add.existing(new TimerBar(game, this.gameDuration * 1000));
    this.timerBar.top = height * 0.01;
    this.topMessageBar = add.existing(new MessageBar(game, '', INSTRUCTION_POINTS));
    this.topMessageBar.top = this.timerBar.bottom;

    // Scaled before it is placed, since `centerX` and `bottom` depend on the size.
    const addButton = (label: string, picture: string, centerX: number): BigButton => {
      const button = add.existing(new BigButton(game, phrases.text(label), picture));
      scaleToSingleBound(button, width * 0.4 * shrinking);
      button.centerX = width * centerX;
      button.bottom = height - gap;
      return button;
    };
    this.buttonClear = addButton('drawing.clear', 'button-clear', 0.25);
    this.buttonNext = addButton('drawing.done', 'button-green-next', 0.75);
    // Built from below: the panel stands on the buttons, and the paper gets whatever is left
    // between the panel and the message bar.
    const panel = this.addInstruction(width * 0.85 * shrinking, this.buttonClear.top - gap);
    this.addPaper(this.topMessageBar.bottom + gap, panel.top - gap);

    // Added after the table, the buttons and the paper, so that it covers them; the turn screens
    // come on top of it.
    this.curtain = add.existing(new Curtain(game, true));
    this.turnScreens = add.existing(new TurnScreens(game, this.curtain));
  }

  private addInstruction(panelWidth: number, bottom: number): Sprite {
    const { game } = this;
    const panel = this.add.existing(new Sprite(game, 0, 0, 'drawing-instruction-back'));
    scaleToSingleBound(panel, panelWidth);
    panel.centerX = game.width / 2;
    panel.bottom = bottom;
    const fontSize = TextUtil.getFontSize(game.width, INSTRUCTION_POINTS);
    const text = this.add.existing(new Text(game, panel.centerX, panel.centerY - panel.height * 0.06, LocalizationManager.Instance.text('drawing.instruction2'), {
      fontFamily: Game.DEFAULT_FONT,
      fontSize,
      fill: Game.TEXT_COLOR_WHITE,
      stroke: Game.TEXT_COLOR_BLUE,
      strokeThickness: Game.TEXT_STROKE_THICKNESS_LARGE,
      align: 'center',
      lineSpacing: -0.15 * fontSize,
    }));
    text.anchor.set(0.5);
    // Fitted into 98 % of the panel's width and 72 % of its height, so longer translations stay
    // inside.
    TextUtil.fitLines(text, panel.width * 0.98, panel.height * 0.72);
    return panel;
  }

  /** In its frame of pencils, which lies over its edges. */
  private addPaper(top: number, bottom: number): void {
    const { game } = this;
    const back = this.add.existing(new Sprite(game, 0, 0, 'drawing-draw-area-back'));
    // Made here because its stretched size decides that of the back, but added last, so that the
    // pencils lie over the paper.
    const frame = new Sprite(game, 0, 0, 'drawing-draw-area');
    frame.width = game.width * 0.96;
    frame.height = bottom - top;
    frame.centerX = game.width / 2;
    frame.bottom = bottom;
    // The same stretch for both pictures keeps the back matched to its frame. The paper then takes
    // over the back's bounds.
    back.scale.set(frame.scale.x, frame.scale.y);
    back.centerX = frame.centerX;
    back.centerY = frame.centerY;
    this.paper = this.add.existing(new Paper(game, back.left, back.top, back.width, back.height));
    this.add.existing(frame);
  }
}
