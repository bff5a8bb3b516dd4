/*
 * Turns what happens in the game into state, action and timing reports, handed to the methods
 * inherited from AnalyticsManager. The progress fields are read from the controller's save state
 * at the moment of each report, so a change to that state must come before the report that should
 * show it. Reports of a single game mostly pass through forGame, which builds a fresh field object
 * and gives it to a callback that adds its own values and sends it. Timings come in pairs: the
 * start and the end have to build the same key. The controller must be set before the first
 * report, which GameController's constructor does.
 */
import { Park } from 'corvail-common/enum/Park';
import { AnalyticsManager, type ReportData } from 'corvail-common/orbly/AnalyticsManager';
import { reportPostedWait } from 'corvail-common/orbly/postedWait';
import type { ShowEffectResult } from 'corvail-common/orbly/ShowEffectController';
import { CUTSCENE_DATA } from 'games/brackwell_mania/logic/cutsceneReports';
import type { GameController } from 'games/brackwell_mania/logic/GameController';
import { NODE_LEVELS } from 'games/brackwell_mania/logic/nodeLevels';
import { StateNames, type ByMinigame } from 'games/brackwell_mania/StateNames';

type Fields = Record<string, unknown>;

const MINIGAME = 'content/game/inqueue/minigame';
const INSTALLATION = 'content/game/inqueue/installation';

/**
 * Indexed by the EXITING_ constants, so the order here must follow their values: stage 1 gives the
 * action Exit_Cancel and the event ExitCancel.
 */
const EXITS = [['Exit', 'Exit'], ['Exit_Cancel', 'ExitCancel'], ['Exit_Confirm', 'ExitConfirm']] as const;
/**
 * Indexed by the GAMETITLE_ constants in the same way: 2 gives the action PlayAgain and the event
 * Replay.
 */
const TITLE_ACTIONS = [['PlayMiniGame', 'Play'], ['ContinueGame', 'Continue'], ['PlayAgain', 'Replay']] as const;
/** With every playset complete. */
const FULL_PROGRESS = Object.values(NODE_LEVELS).reduce((sum, level) => sum + level);

/**
 * Reports what the party does in the toy game. Every report tells how far the party has come; those of a game also tell
 * which one. What belongs to a game without a name isn't reported.
 */
export class BKMAnalyticsManager extends AnalyticsManager {
  /**
   * The values from here to INSTALLATION_NAME are the keys of the report fields, and gaNameMap has
   * to know each of them.
   */
  static readonly GAME_NAME = 'game.name.mini';
  static readonly GAME_NAME_MICRO = 'game.name.micro';
  static readonly GAME_SCORE = 'game.score';
  static readonly GAME_SCORE_TOTAL = 'game.score.total';
  static readonly GAME_PLAYS = 'game.plays';
  static readonly GAME_ALL_PLAYS = 'game.allplays';
  static readonly GAME_PROGRESS = 'game.progress';
  static readonly CUTSCENE = 'cutscene';
  static readonly INSTALLATION_TRIGGER = 'installation.trigger';
  static readonly INSTALLATION_NAME = 'installation.name';

  /** The stages of the hub's exit question. */
  static readonly EXITING_SHOW = 0;
  static readonly EXITING_CANCEL = 1;
  static readonly EXITING_CONFIRM = 2;
  /** PLAY on a title screen; HOME and REPLAY on a results screen. */
  static readonly GAMETITLE_PLAY = 0;
  static readonly GAMETITLE_CONTINUE = 1;
  static readonly GAMETITLE_REPLAY = 2;
  /**
   * First part of every timing key, and the whole key for the time of the full game.
   */
  static readonly T_MIRTHBOX = 'Mirthbox';

  /**
   * The three Corlin parts share one name, so their labels and timing keys are the same too. A key
   * that is absent here makes getGameAndCommons return undefined, and forGame then sends nothing.
   */
  static readonly GAME_NAMES_FOR_STATES: ByMinigame<string> = {
    [StateNames.GAME_CORLIN_LASSO]: 'Corlin',
    [StateNames.GAME_CORLIN_BALANCE]: 'Corlin',
    [StateNames.GAME_CORLIN_THROW]: 'Corlin',
    [StateNames.GAME_HURLWINGS]: 'Zorbo',
    [StateNames.GAME_TAVVI]: 'Tavvi',
    [StateNames.GAME_KOMMO]: 'Kommo',
    [StateNames.GAME_PORCELL]: 'Porcell',
    [StateNames.GAME_DRAWING]: 'Maribet',
    [StateNames.GAME_DRESS_UP]: 'Grumbo',
    [StateNames.POSTER]: 'Poster',
  };

  /**
   * Stays undefined until Instance is first read.
   */
  private static instance?: BKMAnalyticsManager;

  /** Knows the progress, and hands itself over before the first report. */
  controller!: GameController;

  /**
   * Gives each field name above a slot of its own. As an instance field it is set only after the
   * base constructor has run, so that constructor can't read it.
   */
  override gaNameMap: Record<string, string> = {
    [BKMAnalyticsManager.GAME_NAME]: 'dimension7',
    [BKMAnalyticsManager.GAME_NAME_MICRO]: 'dimension8',
    [BKMAnalyticsManager.GAME_SCORE]: 'dimension9',
    [BKMAnalyticsManager.GAME_SCORE_TOTAL]: 'dimension10',
    [BKMAnalyticsManager.GAME_PLAYS]: 'dimension11',
    [BKMAnalyticsManager.GAME_ALL_PLAYS]: 'dimension12',
    [BKMAnalyticsManager.GAME_PROGRESS]: 'dimension13',
    [BKMAnalyticsManager.CUTSCENE]: 'dimension14',
    [BKMAnalyticsManager.INSTALLATION_TRIGGER]: 'dimension15',
    [BKMAnalyticsManager.INSTALLATION_NAME]: 'dimension16',
  };

  /**
   * Creates the manager on first use but leaves its controller unset; GameController's constructor
   * fills that in.
   */
  static get Instance(): BKMAnalyticsManager {
    return (BKMAnalyticsManager.instance ??= new BKMAnalyticsManager());
  }

  init(park: string, parkText: string, hasPrimaryPlayer: boolean, partySize: number, partyVisits: number): void {
    // Any park other than TVQ counts as the second land.
    const land = park === Park.TVQ ? AnalyticsManager.LAND_YL : AnalyticsManager.LAND_VRA;
    const line = AnalyticsManager.QUEUE_NONE;
    this.initialise('InQueue', land, 'Brackwell', 'brackwellMania', 'Mirthbox', parkText, line, hasPrimaryPlayer, partySize, partyVisits);
    // Hands over the promise of the wait time, not the number, so init returns without waiting for
    // it. The controller must already be set here.
    reportPostedWait(this.controller.getEstimatedWaitTime(), this);
  }

  // Start, resume and hub

  onGameResumeState(newGroup: boolean): void {
    if (newGroup) this.trackState('content/game/inqueue/resume/newgroup', 'ResumeNewGroup', this.getCommons());
    else this.trackState('content/game/inqueue/resume', 'Resume', this.getCommons());
  }

  onGameResumed(resume: boolean, newGroup: boolean): void {
    // Going on gives Continue and ContinueGame; declining gives Exit and NewGame.
    this.trackAction(resume ? 'Continue' : 'Exit', 'Resume', resume ? 'ContinueGame' : 'NewGame', groupOf(newGroup), this.getCommons());
  }

  onGameResumeChoice(confirmed: boolean, newGroup: boolean): void {
    const action = confirmed ? 'Exit_Confirm' : 'Exit_Cancel';
    this.trackAction(action, 'Resume', action, groupOf(newGroup), this.getCommons());
  }

  onGameExit(stage: number): void {
    // The stage must be 0, 1 or 2: any other index yields undefined, and taking it apart throws.
    const [action, event] = EXITS[stage];
    this.trackAction(action, 'Hub', event, '', this.getCommons());
  }

  onOutroPrompt(): void {
    this.trackState('content/game/inqueue/declare', 'OutroAreYouHere', this.getCommons());
  }

  onQueueEndConfirmation(confirmed: boolean): void {
    this.trackAction(declared(confirmed), 'Location', confirmed ? 'Yes' : 'No', 'Outro', this.getCommons());
  }

  onGameHub(): void {
    this.trackState('content/game/inqueue/hub', 'Hub', this.getCommons());
  }

  /**
   * One word serves as both path and label. A node with 3 levels gives StartGame and one with 1
   * gives PlayMiniGame; so does a key without an entry in NODE_LEVELS, since undefined > 1 is
   * false.
   */
  onGameStart(key: string): void {
    // Those whose playset comes whole out of its box are the small ones.
    const page = NODE_LEVELS[key] > 1 ? 'StartGame' : 'PlayMiniGame';
    this.trackState(page, page, this.getGameAndCommons(key));
  }

  onIntroCutscene(page: number, count: number): void {
    // Page 2 of 5 becomes 2_5, in the path as well as in the label. The other cut-scene reports
    // build their index alike.
    const index = `${page}_${count}`;
    this.trackState(`content/game/inqueue/cutscene/${index}`, `IntroCutscene${index}`, { ...this.getCommons(), [BKMAnalyticsManager.CUTSCENE]: 'Intro' });
  }

  /** The time of the whole game. Its end is worth waiting for before the host closes the page. */
  async onFullGameTime(start: boolean): Promise<void> {
    const key = BKMAnalyticsManager.T_MIRTHBOX;
    if (start) {
      // Starting doesn't wait for anything; the returned promise matters only at the end.
      this.startTiming(key, this.getCommons());
      return;
    }
    // GameController awaits this before it asks the host to close. If the timing rejects, the Exit
    // action below isn't sent and the rejection reaches the closing code.
    await this.endTiming(key, key, '', '', this.getCommons());
    this.trackAction('Exit', 'Outro', 'Exit', '', this.getCommons());
  }

  // Title and results screens

  onGameTitle(key: string): void {
    this.forGame(key, (name, fields) => this.trackState(`${MINIGAME}/title`, `${name}Title`, fields));
  }

  onGameBack(key: string): void {
    this.forGame(key, (name, fields) => this.trackAction('Back', 'Title', 'Back', name, fields));
  }

  onGameTitleAction(key: string, action: number = BKMAnalyticsManager.GAMETITLE_PLAY, score?: number | null, totalScore?: number | null): void {
    this.forGame(key, (name, fields) => {
      // A score of 0 is reported here, as text; only null and undefined leave the field out.
      if (isGiven(score)) fields[BKMAnalyticsManager.GAME_SCORE] = String(score);
      // Replaces the total that forGame took from the save state, if the caller gives one.
      addTotal(fields, totalScore);
      const [host, event] = TITLE_ACTIONS[action];
      this.trackAction(host, 'Title', event, name, fields);
    });
  }

  onGameResult(key: string, score: number): void {
    this.forGame(key, (name, fields) => {
      this.trackState(`${MINIGAME}/result`, `${name}Result`, { ...fields, [BKMAnalyticsManager.GAME_SCORE]: score });
    });
  }

  // Plays

  /** Starts the time of one play, or ends it. */
  onGameTime(key: string, score?: number | null, finish = false): void {
    // All three Corlin parts use the key Mirthbox:Mini:Corlin, so a play may start in one part and
    // end in another and still be one timing.
    this.forGame(key, (name, fields) => {
      // A score of 0 leaves the field out, unlike in onGameResult, which sends it.
      if (score) fields[BKMAnalyticsManager.GAME_SCORE] = score;
      const timing = `${BKMAnalyticsManager.T_MIRTHBOX}:Mini:${name}`;
      // Nobody waits for the end of this timing; only the time of the full game is awaited.
      if (finish) void this.endTiming(timing, name, 'Game', '', fields);
      else this.startTiming(timing, fields);
    });
  }

  /**
   * Here the flag says start and defaults to true, while onGameTime has a finish flag that
   * defaults to false. Mind the difference when calling them side by side.
   */
  onMicroTime(key: string, micro: string, start = true, score?: number | null): void {
    this.forGame(key, (name, fields) => {
      fields[BKMAnalyticsManager.GAME_NAME_MICRO] = micro;
      if (score) fields[BKMAnalyticsManager.GAME_SCORE] = score;
      // The part's name is in the key, so parts of one game are timed apart from each other and
      // from the game itself.
      const timing = `${BKMAnalyticsManager.T_MIRTHBOX}:Micro:${name}${micro}`;
      if (start) this.startTiming(timing, fields);
      else void this.endTiming(timing, name + micro, 'Game', '', fields);
    });
  }

  onMicroGameStart(key: string, micro: string): void {
    this.forGame(key, (name, fields) => {
      this.trackAction('PlayMicroGame', 'Game', 'Play', name + micro, { ...fields, [BKMAnalyticsManager.GAME_NAME_MICRO]: micro });
    });
  }

  onGameState(key: string, totalScore?: number | null, micro?: string | null): void {
    // The given total overrides the saved one, which doesn't yet contain points still pending for
    // the results screen.
    this.trackPlay(key, micro, '', 'Game', (fields) => addTotal(fields, totalScore));
  }

  onGameInstructions(key: string, micro?: string | null): void {
    this.trackPlay(key, micro, '/instructions', 'Instructions');
  }

  onGamePassAndPlay(key: string, micro?: string | null): void {
    this.trackPlay(key, micro, '/passandplay', 'PassAndPlay');
  }

  onGameScore(key: string, score: number, micro?: string | null): void {
    this.trackPlay(key, micro, '/score', 'Score', (fields) => (fields[BKMAnalyticsManager.GAME_SCORE] = score));
  }

  onGameButtonClick(key: string, button: string): void {
    this.forGame(key, (name, fields) => this.trackAction(button, 'Game', button, name, fields));
  }

  // Cut-scenes and outro

  onMiniGameCutscene(scene: string, page: number, count: number, score?: number | null): void {
    const info = CUTSCENE_DATA[scene];
    // A scene without an entry in CUTSCENE_DATA is passed over silently.
    if (!info) return;
    const { stateKey, isSteal, micro } = info;
    this.forGame(stateKey, (name, fields) => {
      // A theft from Tavvi without a part gives GrubbetRobsTavvi, and its page 1 of 3 is labelled
      // GrubbetRobsTavviCutscene1_3.
      const label = `${isSteal ? 'GrubbetRobs' : ''}${name}${micro ?? ''}`;
      const index = `${page}_${count}`;
      fields[BKMAnalyticsManager.CUTSCENE] = label;
      // For the poster the part shows in the label only, not as a field of its own.
      if (micro && stateKey !== StateNames.POSTER) fields[BKMAnalyticsManager.GAME_NAME_MICRO] = micro;
      if (isGiven(score)) fields[BKMAnalyticsManager.GAME_SCORE] = score;
      this.trackState(`${MINIGAME}/cutscene/${index}`, `${label}Cutscene${index}`, fields);
    });
  }

  onGrubbetCaughtCutscene(page: number, count: number): void {
    const index = `${page}_${count}`;
    this.trackState(`${INSTALLATION}/cutscene/${index}`, `GrubbetCaughtCutscene${index}`, {
      ...this.getPosterFields(), [BKMAnalyticsManager.CUTSCENE]: 'GrubbetCaught', [BKMAnalyticsManager.INSTALLATION_NAME]: 'Poster',
    });
  }

  onOutroCutscene(page: number, count: number): void {
    const index = `${page}_${count}`;
    this.trackState(`content/game/inqueue/outro/cutscene/${index}`, `OutroCutscene${index}`, {
      ...this.getCommons(), [BKMAnalyticsManager.CUTSCENE]: 'Outro',
    });
  }

  onLoadInstructionCutscene(page: number, count: number): void {
    const index = `${page}_${count}`;
    this.trackState(`content/game/inqueue/outro/loadinstructions/${index}`, `LoadInstructions${index}`, this.getCommons());
  }

  // Posters and the installation

  onPosterTitleState(micro: string, index: number, count: number): void {
    // The position goes into the path alone: each poster's title has the same label, and the
    // part's field tells them apart.
    this.trackState(`${MINIGAME}/title/${index}_${count}`, 'PosterTitle', { ...this.getPosterFields(), [BKMAnalyticsManager.GAME_NAME_MICRO]: micro });
  }

  onPosterRoomWayfindState(): void {
    this.trackState('content/game/inqueue/declare', 'PosterAreYouHere', this.getPosterFields());
  }

  onPosterRoomWayfind(confirmed: boolean): void {
    // Answers here are named Confirm and Cancel, whereas the installation's question uses Yes and
    // No; the action is Declare_Yes or Declare_No for both.
    this.trackAction(declared(confirmed), 'Location', confirmed ? 'Confirm' : 'Cancel', 'Poster', this.getPosterFields());
  }

  onPosterHubExit(): void {
    this.trackAction('GameResult_Home', 'PosterHub', 'Back', '', this.getPosterFields());
  }

  onInstallationWayfindState(): void {
    this.trackState('content/game/inqueue/declare', 'InstallationPosterAreYouHere', this.getInstallationFields());
  }

  onInstallationWayfind(confirmed: boolean): void {
    this.trackAction(declared(confirmed), 'Location', confirmed ? 'Yes' : 'No', 'InstallationPoster', this.getInstallationFields());
  }

  onInstallationStarts(): void {
    this.trackAction('PlayMicroGame', 'Installation', 'Play', 'Poster', this.getPosterFields());
  }

  onPosterWatch(): void {
    this.trackState(`${INSTALLATION}/watch`, 'InstallationPosterWatch', this.getInstallationFields());
  }

  onPosterTrigger(result: ShowEffectResult): void {
    // One set of fields serves all three reports, so they agree on plays and progress. The result
    // is added to a copy, which keeps it out of the object already handed to the first two.
    const fields = this.getInstallationFields();
    this.trackState(`${INSTALLATION}/trigger`, 'InstallationPosterTrigger', fields);
    this.trackAction('Installation_Trigger', 'Installation', 'Trigger', 'Poster', fields);
    this.trackAction('Installation_Result', 'Installation', 'Result', 'Poster', { ...fields, [BKMAnalyticsManager.INSTALLATION_TRIGGER]: result });
  }

  onPosterInUse(): void {
    this.trackState(`${INSTALLATION}/inuse`, 'InstallationPosterInUse', this.getInstallationFields());
  }

  onPosterAnimation(): void {
    this.trackState(`${INSTALLATION}/animation`, 'InstallationPosterAnimation', this.getInstallationFields());
  }

  /** The whole finale, or only the way to its trigger. */
  onPosterInstallationTime(start: boolean, trigger: boolean): void {
    // The two timings have different keys, so the way to the trigger can be timed while the whole
    // finale is running. Start and end must pass the same trigger flag.
    const key = `${BKMAnalyticsManager.T_MIRTHBOX}:Installation:Poster${trigger ? 'Trigger' : ''}`;
    const fields = this.getInstallationFields();
    if (start) {
      this.startTiming(key, fields);
      return;
    }
    void this.endTiming(key, trigger ? 'Trigger' : 'Poster', 'Installation', trigger ? 'Poster' : undefined, fields);
    this.trackAction('Installation_End', 'Installation', 'End', 'Poster', fields);
  }

  /** How far the party has come. */
  getCommons(): Fields {
    // Returns a new object at each call, so callers may add to it. Progress counts the levels that
    // the hub has shown, not those already earned: with 5 shown out of 17 it reads 5_17.
    const { state } = this.controller;
    return {
      [BKMAnalyticsManager.GAME_ALL_PLAYS]: state.allPlays,
      [BKMAnalyticsManager.GAME_PROGRESS]: `${state.getGameProgress()}_${FULL_PROGRESS}`,
    };
  }

  /** Nothing for a game without a name. */
  getGameAndCommons(key: string): Fields | undefined {
    const name = BKMAnalyticsManager.GAME_NAMES_FOR_STATES[key];
    // Leaves before the save state is asked. The lookups below create an empty entry for a game
    // that has none, so even a report can add one to the record.
    if (name === undefined) return undefined;
    return {
      ...this.getCommons(),
      [BKMAnalyticsManager.GAME_NAME]: name,
      [BKMAnalyticsManager.GAME_PLAYS]: this.controller.state.getTrackedMinigamePlay(key),
      [BKMAnalyticsManager.GAME_SCORE_TOTAL]: Math.round(this.controller.getQuotaProgressForGame(key)),
    };
  }

  private getPosterFields(): Fields {
    // The poster has a name in the table, so the empty object only satisfies the type.
    return this.getGameAndCommons(StateNames.POSTER) ?? {};
  }

  private getInstallationFields(): ReportData {
    return { ...this.getPosterFields(), [BKMAnalyticsManager.INSTALLATION_NAME]: 'Poster' };
  }

  private forGame(key: string, report: (name: string, fields: Fields) => void): void {
    // Built anew for each report, which is why the callbacks may write into it. The callback runs
    // at once, before forGame returns.
    const fields = this.getGameAndCommons(key);
    if (fields) report(BKMAnalyticsManager.GAME_NAMES_FOR_STATES[key], fields);
  }

  /** A part of a game has a path and a page of its own. */
  private trackPlay(key: string, micro: string | null | undefined, path: string, page: string, addFields?: (fields: Fields) => void): void {
    this.forGame(key, (name, fields) => {
      // An empty or missing part leaves out the field, the /microgame step of the path and the
      // part's name in the label. For Tavvi, part A and the score screen, the path ends in
      // /minigame/microgame/score and the label is TavviAScore.
      if (micro) fields[BKMAnalyticsManager.GAME_NAME_MICRO] = micro;
      // Runs after the standard fields are in place, so it can replace them, as addTotal does.
      addFields?.(fields);
      this.trackState(`${MINIGAME}${micro ? '/microgame' : ''}${path}`, `${name}${micro ?? ''}${page}`, fields);
    });
  }
}

const groupOf = (isNew: boolean): string => (isNew ? 'NewGroup' : 'SameGroup');
const declared = (isConfirmed: boolean): string => (isConfirmed ? 'Declare_Yes' : 'Declare_No');
/**
 * Lets 0 through, which a plain truth test would drop.
 */
const isGiven = (value: number | null | undefined): value is number => value !== undefined && value !== null;

function addTotal(fields: Fields, total: number | null | undefined): void {
  // Rounded like the saved total, since thefts may leave fractions: 12.4 is sent as 12. Without a
  // total the field keeps what it had.
  if (isGiven(total)) fields[BKMAnalyticsManager.GAME_SCORE_TOTAL] = Math.round(total);
}
