/*
 * Builds the screen that the title and the result of a minigame have in common. init settles which
 * game it is about, preload fetches the pictures named by that game's info, and create stacks them
 * from back to front. Subclasses add their own parts after super.create and leave through
 * transitionToGame or returnToHub. The game's key is shared with the controller, so the choice
 * made here holds for the screens that follow.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { whileOpen } from 'corvail-common/state/sequence';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { BigButton } from 'games/brackwell_mania/component/BigButton';
import { GameTitle } from 'games/brackwell_mania/component/GameTitle';
import { GoalBarBig } from 'games/brackwell_mania/component/GoalBarBig';
import { type KitKey, loadKit, SNATCH_KEYS } from 'games/brackwell_mania/component/kitFiles';
import { loadPortrait } from 'games/brackwell_mania/component/portraits';
import { Snatch } from 'games/brackwell_mania/component/Snatch';
import { ToyLife } from 'games/brackwell_mania/component/ToyLife';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import { CharacterInfo } from 'games/brackwell_mania/model/CharacterInfo';
import { GameInfo } from 'games/brackwell_mania/model/GameInfo';
import { StateNames } from 'games/brackwell_mania/StateNames';
import { BrackwellBaseState } from 'games/brackwell_mania/state/BrackwellBaseState';
import { CutSceneState } from 'games/brackwell_mania/state/CutSceneState';

const IMAGES = ['goal-bar-frame', 'goal-bar-fill', 'goal-bar-overlay', 'score-marker', 'title-backdrop', 'title-backplate'];
/** Seen while the screen darkens. */
const SHORT_JOY_MS = 400;

/** A minigame's stall, before and after a play: its name, its character, and how much of its quota is filled. */
export abstract class MiniGameInfoState extends BrackwellBaseState {
  /** The game's key. */
  currentGameState = '';
  info!: GameInfo;
  backdrop!: Sprite;
  header!: Sprite;
  footer!: Sprite;
  /** Behind the title and the character. */
  stars!: Snatch;
  characterPortrait!: Sprite;
  toy!: ToyLife;
  title!: GameTitle;
  goalBar!: GoalBarBig;
  /** Behind the footer, before the character. */
  scoreGroup!: Group;
  buttonGroup!: Group;
  buttonNext!: BigButton;
  /**
   * Read by both preload and create, so a subclass that names another picture gets it loaded and
   * shown without further changes.
   */
  protected readonly buttonNextKey: KitKey = 'button-green-next';

  override init(...args: unknown[]): void {
    super.init(...args);
    // The key is written back to the controller when it had none, so later reads there agree with
    // this screen.
    const controller = GameController.Instance;
    // Opened by itself, the screen shows the game that comes next.
    this.currentGameState = controller.currentGameState ??= controller.getGameToPlayNext();
    // A key without an entry gets a blank GameInfo, so info is set in either case before preload
    // reads it.
    this.info = controller.gameInfo.get(this.currentGameState) ?? new GameInfo(() => controller.state);
  }

  override preload(): void {
    super.preload();
    const { load, info } = this;
    // The icon's tag differs by game and is both cache key and file name.
    for (const key of [...IMAGES, info.scoreIconTag]) load.image(key, `assets/title/${key}.png`);
    load.sheet('goal-bar-sign', 'assets/title/goal-bar-sign.png', 296, 230);
    loadPortrait(load, info.titleCharacter);
    loadKit(load, ...SNATCH_KEYS, 'button-big-backplate', 'button-big-frame', this.buttonNextKey, 'ui-bottom-panel', 'generic-header', 'snd_ui_click');
  }

  override create(): void {
    void super.create();
    const { game, info } = this;
    const { width, height } = game;
    const controller = GameController.Instance;
    // Backdrop and footer meet at three quarters of the height: on a screen 1000 high, 0 to 750
    // and 750 to 1000. The header lies over the top 200 of the backdrop.
    this.backdrop = this.addPanel('title-backdrop', 0, 0.75);
    this.header = this.addPanel('generic-header', 0, 0.2);
    this.stars = this.add.existing(new Snatch(game, null));
    this.title = this.add.existing(new GameTitle(game, info.titleCharacterKey, info.titleTextKey));
    this.title.centerX = width / 2;
    this.title.top = height * 0.015;

    this.characterPortrait = this.add.existing(new Sprite(game, width * 0.75, height * 0.75, CharacterInfo.getInfo(info.titleCharacter).portraitKey));
    // Four fifths of the portrait stand above the footer's edge, and the rest is hidden by the
    // footer, which is added later. At 680 high on a screen of 1000, it reaches from 206 to 886.
    this.characterPortrait.anchor.set(0.5, 0.8);
    // Infinity leaves the width free, so the height alone decides the size.
    scaleToBounds(this.characterPortrait, Infinity, height * 0.68);
    this.toy = new ToyLife(this.characterPortrait, info.titleCharacter);
    // Empty here. Added before the footer, so that whatever a subclass puts in can rise from
    // behind it.
    this.scoreGroup = this.add.existing(new Group(game, null));
    this.footer = this.addPanel('ui-bottom-panel', 0.75, 0.25);

    const { currentGameState: key } = this;
    // Takes the progress as it stands now. A subclass that books new points must do so after
    // super.create, or the bar would start with them already in it.
    this.goalBar = this.add.existing(new GoalBarBig(game, controller.getQuotaTargetForGame(key), controller.getQuotaProgressForGame(key), info.scoreIconTag));
    scaleToBounds(this.goalBar, width * 0.5, height * 0.65);
    this.goalBar.left = 0;
    this.goalBar.y = this.footer.top;

    this.buttonGroup = this.add.existing(new Group(game, null));
    this.buttonNext = this.buttonGroup.add(new BigButton(game, LocalizationManager.Instance.text('common.play'), this.buttonNextKey));
    // On tablets, the footer is too low for its whole width.
    scaleToBounds(this.buttonNext, width * 0.45, height * 0.25);
    this.buttonNext.centerX = width / 2;
    // The middle of the footer, which runs from 0.75 to 1.
    this.buttonNext.centerY = height * 0.875;
  }

  /** Starts a play, with its story before it. */
  async transitionToGame(): Promise<void> {
    this.toy.cheer(SHORT_JOY_MS);
    await whileOpen(this, this.showOverlay());
    const { state, currentGameState, gameInfo } = GameController.Instance;
    // The controller's choice goes first; the screen's own key steps in when the controller has
    // none.
    const key = currentGameState ?? this.currentGameState;
    // Counted before the story, so a play is on record even if the party leaves during the
    // cutscene.
    state.trackMinigamePlay(key);
    // A missing or empty name leads straight into the game. Otherwise the cutscene is given the
    // game's key as the state to open next.
    const scene = gameInfo.get(key)?.introCutsceneName;
    if (scene) CutSceneState.showCutScene(this.game, scene, key);
    else this.startState(key);
  }

  async returnToHub(): Promise<void> {
    await this.fadeToState(StateNames.HUB);
  }

  /** Across the whole screen; place and height as shares of the screen's height. */
  private addPanel(key: string, top: number, share: number): Sprite {
    // Width and height are set separately, so a panel is stretched to its share and doesn't keep
    // its proportions.
    const { width, height } = this.game;
    const panel = this.add.existing(new Sprite(this.game, 0, height * top, key));
    panel.width = width;
    panel.height = height * share;
    return panel;
  }
}
