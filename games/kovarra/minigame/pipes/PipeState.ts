/*
 * Runs the pipes minigame level by level: init sets up the pairs, create picks the levels and
 * builds the screen, then onLevelStart and onLevelComplete hand over to each other until
 * levelsPlayed reaches levelsToPlay. The board reports a finished puzzle through completeSignal,
 * while update adds up the time and ends the game when it runs over. isLevelComplete stands
 * between the two: whichever comes first sets it through stopLevel, and the other then does
 * nothing. currentRound picks the pair in playersSession and its entry in roundTimes; within a
 * pair, side 0 is the upper player and side 1 the lower.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { shuffle } from 'corvail-common/util/CollectionUtil';
import { SoundUtil } from 'corvail-common/util/SoundUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { RedeemCodeDialog } from 'games/kovarra/component/code-redeem/RedeemCodeDialog';
import { KovarraConfig } from 'games/kovarra/config/KovarraConfig';
import { GameController } from 'games/kovarra/logic/GameController';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import { PairGameState } from 'games/kovarra/minigame/PairGameState';
import { type HintDelays, PipeBoard } from 'games/kovarra/minigame/pipes/PipeBoard';
import { PipeHalfDialog } from 'games/kovarra/minigame/pipes/PipeHalfDialog';
import type { PipeLevelData } from 'games/kovarra/minigame/pipes/PipeLogic';
import { PlayerBox } from 'games/kovarra/minigame/pipes/PlayerBox';
import { playThrough, whileOpen } from 'corvail-common/state/sequence';
import { StateNames } from 'games/kovarra/StateNames';

/**
 * Texture keys with their files, below assets/ and without the ending, which preload adds.
 * TileImage also asks for its own key with "-lights" added, so a tile picture needs both keys,
 * here or in SHEETS.
 */
const IMAGES: Readonly<Record<string, string>> = {
  'pipes-background': 'minigame/pipe/background',
  'pipes-tile-null': 'minigame/pipe/null-tile',
  'pipes-tile-straight': 'minigame/pipe/tile-straight',
  'pipes-tile-sink': 'minigame/pipe/tile-sink',
  'pipes-tile-corner': 'minigame/pipe/tile-corner',
  // A tap is seen only by its light.
  'pipes-tile-tap': 'minigame/pipe/null-tile',
  'pipes-tile-null-lights': 'minigame/pipe/null-tile',
  'pipes-tile-sink-lights': 'minigame/pipe/null-tile',
  'pipes-tile-hint': 'minigame/pipe/tile-hint',
  'pipes-tutorial-panel': 'minigame/pipe/pipes-tutorial-panel',
  'pipes-tutorial-kv': 'minigame/pipe/tutorial-kv',
  'pipes-tutorial-marker': 'minigame/pipe/tutorial-marker',
  'pipes-tutorial-target': 'minigame/memory/target',
  'pipes-success-box': 'minigame/pipe/success_border',
  'pipe-box': 'minigame/pipe/box',
  'pipe-box-flare': 'minigame/pipe/success_flare',
  lightbeam: 'common/lightbeam',
};

/** With the size of their frames, which are square. */
const SHEETS: readonly (readonly [key: string, file: string, size: number])[] = [
  ['pipes-tile-corner-lights', 'minigame/pipe/tile-corner-lights', 200],
  ['pipes-tile-straight-lights', 'minigame/pipe/tile-straight-lights', 200],
  ['pipes-tile-tap-lights', 'minigame/pipe/tile-tap-lights', 200],
  ['pipes-tutorial-tiles', 'minigame/pipe/tutorial_tiles', 200],
  ['pipes-tutorial-taps', 'minigame/pipe/tutorial_taps', 200],
  ['pipes-vessels', 'minigame/pipe/probes', 108],
  ['planet-base', 'map/planet-base', 400],
  ['planet-textures', 'map/planet-textures', 200],
];
const PLANET_FEATURES = 10;

const SOUNDS: Readonly<Record<string, string>> = {
  'pipes-tap': 'pipes/tap_pipe',
  'pipes-probe-launch-1': 'pipes/probe_launch_1',
  'pipes-probe-launch-2': 'pipes/probe_launch_2',
  'pipes-probe-launch-3': 'pipes/probe_launch_3',
  'pipes-complete': 'memory/correct',
};

const MOST_ROUNDS = 4;
/** Where the tap stands on a phone, in shares of the width. */
const TAP_X = 0.14;
/** By the number of earlier plays; the last one goes on. */
const HINT_DELAYS: readonly HintDelays[] = [
  { hintDelayFirst: 500, hintDelayGeneral: 2000 },
  { hintDelayFirst: 3000, hintDelayGeneral: 5000 },
  { hintDelayFirst: 5000, hintDelayGeneral: 10000 },
];

/** Two players turn pipes at the same time, until a probe has flown from each end of the phone to the middle. */
export class PipeState extends PairGameState {
  levelsPerTeam = 1;
  levelsToPlay = 0;
  /** In playing order. */
  levelData: PipeLevelData[] = [];
  levelsPlayed = 0;
  currentRound = 0;
  /** When the level became playable. */
  lastRoundTimeMS = 0;
  /** How long the level has gone on, its instructions included, but not the keypad. */
  roundTimeMs = 0;
  /** No level is being played. */
  isLevelComplete = true;
  mainGroup!: Group;
  tileGroup?: PipeBoard;
  topBox!: PlayerBox;
  bottomBox!: PlayerBox;
  topDialog!: PipeHalfDialog;
  bottomDialog!: PipeHalfDialog;

  override init(): void {
    this.stateName = StateNames.GAME_PIPES;
    super.init();
    const { players } = GameController.Instance;
    this.playersSession = GameController.Instance.getPairSession(Math.min(MOST_ROUNDS, players.length));
    this.roundTimes = this.playersSession.map(() => 0);
    // A party of two plays two levels for each entry of the session, a larger one a single level.
    this.levelsPerTeam = players.length > 2 ? 1 : 2;
    this.levelData = [];
    this.levelsToPlay = this.levelsPlayed = this.currentRound = this.lastRoundTimeMS = this.roundTimeMs = 0;
    this.MAX_PLAYTIME_BEFORE_STUCK = 120_000;
    this.isLevelComplete = true;
    // createLevel destroys whatever is held here before it builds a new board, so none may be left
    // from an earlier run.
    this.tileGroup = undefined;
    // A tile's light never shows beyond its picture. Other screens move more smoothly without.
    this.stage.roundPixels = true;
    this.shutdownSignal.addOnce(() => (this.stage.roundPixels = false));
  }

  override preload(): void {
    super.preload();
    RedeemCodeDialog.preload(this.game);
    const { load } = this;
    load.json('pipe-levels', 'assets/minigame/pipe/levels.json');
    for (const [key, file] of Object.entries(IMAGES)) load.image(key, `assets/${file}.png`);
    for (const [key, file, size] of SHEETS) load.sheet(key, `assets/${file}.png`, size, size);
    for (let feature = 0; feature < PLANET_FEATURES; feature++) {
      load.sheet(`planet-feature-${feature}`, `assets/map/features/feature-${feature}.png`, 200, 200);
    }
    load.atlas('pipes-hand-anim', 'assets/common/anim-hand.png', 'assets/common/anim-hand.json');
    for (const [key, file] of Object.entries(SOUNDS)) SoundUtil.loadSound(load, key, `assets/sound/${file}`);
  }

  override async create(): Promise<void> {
    void super.create();
    // Both players touch the screen at once, so one pointer is not enough.
    this.ensurePointers(2);
    this.paintWall(0x000000);
    this.levelData = this.chooseLevels();
    this.levelsToPlay = this.levelData.length;
    // Without levels the game ends before anything is built. The dialogs are then never made, and
    // update keeps away from them because isLevelComplete is still true.
    if (this.levelsToPlay === 0) {
      console.error('[PipeState] There are no levels to play.');
      this.onGameOver();
      return;
    }
    const { game, shutdownSignal } = this;
    this.mainGroup = this.add.existing(new Group(game, null));
    const background = this.mainGroup.add(new Sprite(game, 0, 0, 'pipes-background'));
    background.width = game.width;
    background.height = game.height;
    this.topBox = this.mainGroup.add(new PlayerBox(game, shutdownSignal));
    this.bottomBox = this.mainGroup.add(new PlayerBox(game, shutdownSignal));
    // The order matters: the board is handed the boxes, so they exist already, and placeBoxes
    // measures the board, so it comes after. The boxes are placed only this once and stay there
    // for the later boards.
    this.createLevel(0);
    this.placeBoxes();

    const isTutorial = !GameController.Instance.hasCompletedMinigame(this.stateName);
    this.topDialog = this.add.existing(new PipeHalfDialog(game, true, isTutorial, shutdownSignal));
    this.bottomDialog = this.add.existing(new PipeHalfDialog(game, false, isTutorial, shutdownSignal));
    for (const dialog of this.dialogs) dialog.resetForInteraction();
    this.showNames();
    await this.dismissOverlay();
    // The screen may have been left while the overlay was going away.
    if (!this.isShutdown) playThrough(this.onLevelStart());
  }

  override update(): void {
    // The flag has to be tested first: the dialogs do not exist until create has made them, and it
    // stays true from init until onLevelStart. An open keypad on either side stops the clock for
    // both players.
    if (this.isLevelComplete || this.dialogs.some(({ codeButton }) => codeButton.isOpen)) return;
    this.roundTimeMs += this.time.elapsed;
    if (this.roundTimeMs <= this.MAX_PLAYTIME_BEFORE_STUCK) return;
    // Sets isLevelComplete, so the next update returns at once and the timeout is reported a
    // single time.
    this.stopLevel();
    this.roundTimes[this.currentRound] = this.roundTimeMs;
    this.onGameTimeout();
  }

  /**
   * Replaces the board with one for the pair of currentRound, which must therefore have moved on
   * before the call. The hint delays follow the earlier plays: 0 plays give 500 and 2000 ms, 1
   * gives 3000 and 5000, and 2 or 7 both end at index 2 with 5000 and 10000.
   */
  createLevel(levelIndex: number): void {
    this.tileGroup?.destroy();
    const plays = GameController.Instance.state.getMinigamePlays(this.stateName);
    const hints = HINT_DELAYS[Math.min(plays, HINT_DELAYS.length - 1)];
    const players = this.playersSession[this.currentRound];
    this.tileGroup = this.mainGroup.add(new PipeBoard(this.game, this.levelData[levelIndex], players, this.boxes, hints));
    this.tileGroup.completeSignal.add(() => playThrough(this.onLevelComplete()));
  }

  /**
   * Starts the clock first, then goes through the instructions, the fading in of the tiles and the
   * release of input. Time can therefore run out during the waits in between.
   */
  async onLevelStart(): Promise<void> {
    const { stateName, tileGroup: board } = this;
    if (!board) return;
    this.isLevelComplete = false;
    this.roundTimeMs = 0;
    this.setMessages(LocalizationManager.Instance.text('pipes.description'));
    // Not awaited: the planets and ships come in while the players are still reading.
    playThrough(this.resetProbes(board));
    const analytics = KVAnalyticsManager.Instance;
    analytics.trackPassAndPlay(stateName);
    analytics.trackInstructions(stateName);
    // Both players must be through their own instructions before either dialog is told to hide.
    if (!KovarraConfig.Instance.skipTutorials) await Promise.all(this.dialogs.map((dialog) => dialog.showThenListen()));
    await whileOpen(this, Promise.all(this.dialogs.map((dialog) => dialog.hide())));
    analytics.trackGamePlay(stateName);
    playThrough(board.refreshBoard());
    await board.fadeTiles(true);
    // The time may be up already.
    if (this.isLevelComplete) return;
    // Input, time stamp and hint timer start together once the tiles have faded in, so the time
    // that addPlayerTimes records leaves out the instructions and the fade.
    board.setInputEnabled(true);
    this.lastRoundTimeMS = this.time.now;
    board.restartHintTimer();
  }

  async onLevelComplete(): Promise<void> {
    // The level may have been stopped already, by the timeout or the end of the game; it must not
    // count then.
    if (this.isLevelComplete) return;
    this.stopLevel();
    // Has to run before currentRound moves on, or the time would go to the next pair.
    this.addPlayerTimes();
    // Two pairs with four levels play in the rounds 0, 1, 0, 1. levelsPlayed keeps rising
    // meanwhile and doubles as the index of the next level.
    this.currentRound = (this.currentRound + 1) % this.playersSession.length;
    this.levelsPlayed++;
    if (this.levelsPlayed === this.levelsToPlay) {
      this.onGameOver();
      return;
    }
    this.setMessages(LocalizationManager.Instance.text('pipes.next_level'));
    // The old board must have faded out before createLevel destroys it.
    await this.tileGroup?.fadeTiles(false);
    this.createLevel(this.levelsPlayed);
    await this.onLevelStart();
  }

  addPlayerTimes(): void {
    // Adds to the entry, which init set to 0, because a pair can play several levels: 20 s and
    // then 30 s leave 50,000.
    this.roundTimes[this.currentRound] += this.time.now - this.lastRoundTimeMS;
  }

  override onEndGame(): void {
    this.stopLevel();
  }

  setMessages(msg: string): void {
    for (const box of this.boxes) playThrough(box.setText(msg));
  }

  protected override get isPlayedToEnd(): boolean {
    // With no levels at all both counts are 0, and the first test keeps that from passing as a
    // finished game.
    return this.levelsPlayed > 0 && this.levelsPlayed === this.levelsToPlay;
  }

  protected override testAchievement(average: number): Promise<void> {
    return GameController.Instance.achievementManager.onPipesEndGame(average);
  }

  /** The upper player's first, as everywhere. */
  private get dialogs(): PipeHalfDialog[] {
    return [this.topDialog, this.bottomDialog];
  }

  private get boxes(): PlayerBox[] {
    return [this.topBox, this.bottomBox];
  }

  /** The easy ones for the first two plays, then the hard ones, then any. */
  private chooseLevels(): PipeLevelData[] {
    // If the file is not in the cache the list is empty, and create then ends the game.
    const levels = this.cache.json<{ levels: PipeLevelData[] }>('pipe-levels')?.levels ?? [];
    if (KovarraConfig.Instance.forceAllPipesLevels) return levels;
    const plays = GameController.Instance.state.getMinigamePlays(this.stateName);
    const wanted = plays < 2 ? 1 : 2;
    const candidates = levels.filter(({ difficulty }) => plays >= 4 || difficulty === wanted);
    // Three entries at one level each ask for 3 levels, two entries at two each for 4. When there
    // are fewer candidates, slice gives what there is, so levelsToPlay is taken from the length of
    // the result.
    return shuffle(candidates).slice(0, this.playersSession.length * this.levelsPerTeam);
  }

  /** Each tucked a little under its end of the board, and as large as there is room. The tap stands on its corner. */
  private placeBoxes(): void {
    const { topBox, bottomBox, tileGroup: board, game } = this;
    if (!board) return;
    // Reaches from the edge of the screen nine tenths into the first row: a board top of 120 and
    // tiles of 100 give 210. A plate 280 high is then shown at scale 0.75.
    const room = board.top + board.tileHeight * 0.9;
    const tapX = board.left + board.tileHeight / 2;
    const scale = Math.min(1, room / bottomBox.box.height);
    // The point that lies TAP_X of the width in from the box's origin has to land on tapX. On a
    // width of 400 that is 56, or 42 at scale 0.75, so a tapX of 60 gives an x of 18.
    const x = tapX - scale * TAP_X * game.width;
    for (const box of this.boxes) box.scale.set(scale);
    // Turned half round, the box extends up and to the left of its origin. It therefore takes the
    // mirrored x, 382 in the example above, and reaches from room towards the upper edge.
    topBox.angle = 180;
    topBox.x = game.width - x;
    topBox.y = room;
    bottomBox.x = x;
    bottomBox.y = game.height - room;
  }

  private showNames(): void {
    const { players } = GameController.Instance;
    this.playersSession[this.currentRound].forEach((player, side) => {
      this.dialogs[side].playerIndex = player;
      this.dialogs[side].playerName = players[player].name;
    });
  }

  /** Tells the players of the round who sits where, and where their probes start. */
  private async resetProbes(board: PipeBoard): Promise<void> {
    const { players } = GameController.Instance;
    this.showNames();
    // Both planets must have faded in before the board shows the ships.
    await Promise.all(this.boxes.map((box, side) => {
      box.player = players[this.playersSession[this.currentRound][side]].name;
      return box.setPlanet(board.logic.planets[side]);
    }));
    await board.showShips();
  }

  /**
   * Before there is a board, only the flag is set.
   */
  private stopLevel(): void {
    this.isLevelComplete = true;
    this.tileGroup?.setInputEnabled(false);
    this.tileGroup?.destroyHintTimer();
  }
}
