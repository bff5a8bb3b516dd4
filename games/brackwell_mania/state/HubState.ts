/*
 * Builds the fairground in layers and then runs a visit as one long sequence: a saved exit, earned
 * upgrades, the stage's banner, a reminder, the panels, and last the lead to the next game. Waits
 * hang on one of two things: the state itself, or the course, which also ends when the party
 * leaves the queue. An exit can be asked for at any moment; flags hold it back until the sequence
 * and open questions are through, and followUpExit then takes it up. The helpers under hub/ get
 * this state as their argument and do the highlights, banner, questions and goodbye.
 */
import { blackSheet } from 'corvail-common/component/blackSheet';
import { Park } from 'corvail-common/enum/Park';
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { playThrough, whileOpen } from 'corvail-common/state/sequence';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds, scaleToSingleBound, tabletFit } from 'corvail-common/util/ScaleUtil';
import type { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import { EngineSignal } from 'engine/EngineSignal';
import type { Sound } from 'engine/Sound';
import { CharacterDialog } from 'games/brackwell_mania/component/CharacterDialog';
import { ConfirmationDialog } from 'games/brackwell_mania/component/ConfirmationDialog';
import { HubFooter } from 'games/brackwell_mania/component/HubFooter';
import { HubHeader } from 'games/brackwell_mania/component/HubHeader';
import type { HubNode } from 'games/brackwell_mania/component/HubNode';
import { HUB_NODES } from 'games/brackwell_mania/component/hubNodes';
import { hasInstallation, installationOf } from 'games/brackwell_mania/component/installation';
import { PosterReminderDialog } from 'games/brackwell_mania/component/PosterReminderDialog';
import { WayfindingDialog } from 'games/brackwell_mania/component/WayfindingDialog';
import { BKMAnalyticsManager } from 'games/brackwell_mania/logic/BKMAnalyticsManager';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import { BrackwellConfig } from 'games/brackwell_mania/model/BrackwellConfig';
import { BrackwellBaseState } from 'games/brackwell_mania/state/BrackwellBaseState';
import { completeNodes, confirmExit, leaveQueue } from 'games/brackwell_mania/state/hub/exitSequence';
import { endHighlight, fadeArrow, highlight } from 'games/brackwell_mania/state/hub/highlight';
import { askForPosterRoom, leadToInstallation, remindOfFooter } from 'games/brackwell_mania/state/hub/installationFlows';
import { loadHub } from 'games/brackwell_mania/state/hub/loadHub';
import { announceStage } from 'games/brackwell_mania/state/hub/stageBanner';
import { StateNames } from 'games/brackwell_mania/StateNames';

/**
 * Share of the screen's width, before tabletFit: at 1080 px and a fit of 1, a node is scaled to
 * 648 px.
 */
const NODE_WIDTH = 0.6;
/** With its hat, as a share of its node's width. */
const TOY_HEIGHT = 0.65;
/** Nodes that stand above it have their dialog at the foot of the screen, the others at its head. */
const DIALOG_BORDER = 0.6;
/**
 * Shared by header, footer and quit button, so that they arrive together.
 */
const SHOW_UI = { duration: 500, easing: Easing.Sine.InOut };

/** The fairground with its seven playsets. It leads the party from one game to the next, and in the end to the outro. */
export class HubState extends BrackwellBaseState {
  /** By the key of each game, from back to front. */
  nodes = new Map<string, HubNode>();
  /**
   * Each game's place in nodeLayer as the floor was built, 0 being furthest back.
   */
  nodeChildIndexes = new Map<string, number>();
  /** While the start sequence runs, an exit waits for its end. */
  canShowExitSequence = false;
  /**
   * An exit was asked for while it could not be shown. followUpExit acts on it; the start of a
   * game or a new visit drops it.
   */
  needToShowExitSequence = false;
  /**
   * While it is false an exit waits, just as it does while the quit question is open.
   */
  canClickInstallationButton = true;

  nodeLayer!: Group;
  screenDimOverlay!: Graphics;
  spotlight!: Sprite;
  highlightTargetLayer!: Group;
  arrow!: Sprite;
  /** Lies over the floor: whoever taps the floor taps this. */
  clickBlocker!: Graphics;
  header!: HubHeader;
  /** None where there is no installation. */
  footer?: HubFooter;
  quitButton!: Sprite;
  quitDialog!: ConfirmationDialog;
  installationWayfindingDialog!: WayfindingDialog;
  posterReminderDialog!: PosterReminderDialog;
  activeCharacterDialog?: CharacterDialog;
  highlightedNode?: HubNode;
  /**
   * Upper edge of a dialog at the head of the screen; the next field is the lower edge of one at
   * its foot. buildPanels works out both, since they depend on header and footer.
   */
  characterDialogTopY = 0;
  characterDialogBottomY = 0;

  /**
   * The latest upgrade sound, kept so that the next one can cut it short.
   */
  private fanfare?: Sound;
  /** The party has tapped its next game. */
  private isStartingGame = false;
  /** From the question whether it has reached the end of the queue on. */
  private isExiting = false;
  /** Ends with the visit, or when the party leaves the queue: no lead to a game goes on then. */
  private course!: { shutdownSignal: EngineSignal<[]> };

  override init(): void {
    super.init();
    // A visit must inherit nothing from the one before: old nodes, a held exit or a set
    // isStartingGame would block or mislead the new one.
    this.nodes = new Map();
    this.nodeChildIndexes = new Map();
    this.canShowExitSequence = this.needToShowExitSequence = false;
    this.canClickInstallationButton = true;
    this.isStartingGame = this.isExiting = false;
    this.footer = this.activeCharacterDialog = this.highlightedNode = this.fanfare = undefined;
    // abandonCourse disposes of the signal, so a visit can't go on with the last one's.
    this.course = { shutdownSignal: new EngineSignal() };
    GameController.Instance.state.ftueCompleted = true;
    // Leaving the state ends the course too, or waits that hang on the course alone would outlive
    // the visit.
    this.shutdownSignal.addOnce(() => this.abandonCourse());
  }

  override preload(): void {
    super.preload();
    loadHub(this.load);
  }

  override create(): void {
    void super.create();
    // The order of these calls is also the stacking order: panels come to lie over the floor's
    // clickBlocker, dialogs over the panels. buildPanels moves nodes as well, so the floor has to
    // be there first.
    this.buildFloor();
    this.buildPanels();
    this.buildDialogs();
    if (BrackwellConfig.Instance.showDebugMenu) this.addDebugButtons();
    playThrough(whileOpen(this, this.dismissOverlay()).then(() => this.start()));
  }

  /** All that happens until the party is led to its next game. */
  async start(): Promise<void> {
    const controller = GameController.Instance;
    BKMAnalyticsManager.Instance.onGameHub();
    // When the exit ends without the party having left, the visit goes on as usual.
    if (controller.state.exitTriggered && await this.exitNow()) return;
    // A node that is several steps behind takes one round of the inner loop for each, with its own
    // line and sound. The loop relies on upgradeOne to bring shouldUpgrade down in the end.
    for (const node of this.nodes.values()) while (node.shouldUpgrade) await this.upgradeNode(node);
    if (controller.didJustStartForcedProgressionRound) await this.onForcedProgressionRoundIncrease();
    if (await this.remind()) return;
    await whileOpen(this.course, this.showUI());

    // When the controller names a game that has no node, nobody is led anywhere and the hub just
    // stays open.
    const next = this.nodes.get(controller.getGameToPlayNext());
    // Not awaited: the lead waits for a tap, and a held exit must be able to come up meanwhile.
    // Target level 0 means that the box is still closed.
    if (next) playThrough(next.targetLevel === 0 ? this.unlockNode(next) : this.focusNode(next));
    this.canShowExitSequence = true;
    await this.followUpExit();
  }

  /** Slides in what surrounds the floor. */
  async showUI(): Promise<void> {
    const { footer, header, quitButton, tweens } = this;
    quitButton.visible = true;
    tweens.to(header, { top: 0 }, SHOW_UI);
    footer?.slideIn(SHOW_UI);
    // The slides share one duration, so the button's tween stands for the others too.
    await PromiseUtil.tween2(tweens.to(quitButton, { alpha: 1 }, SHOW_UI));
  }

  /** Shows a step that the party has earned. */
  async upgradeNode(node: HubNode): Promise<void> {
    await this.speakFor(node);
    this.playUpgradeSound(node);
    await whileOpen(this.course, node.upgradeOne());
    await whileOpen(this.course, this.dismissCharacterDialog());
    await whileOpen(this.course, this.dismissHighlight());
  }

  /** Leads to a game whose box is closed yet. */
  async unlockNode(node: HubNode): Promise<void> {
    const { state } = GameController.Instance;
    await this.speakFor(node);
    // Set right after the tap and before the next wait. From here on exits are refused and the
    // quit button does nothing, so neither can cut in while the box opens.
    this.isStartingGame = true;
    state.incrementGameTargetLevel(node.stateName);
    // Counted before the box opens, so that the progress stands even if the visit ends during the
    // animation.
    state.forcedProgressionStep += 1;
    this.playUpgradeSound(node);
    // These waits hang on the state and no longer on the course, as the game is chosen now.
    await whileOpen(this, node.unlock());
    await whileOpen(this, this.dismissCharacterDialog());
    await this.startGame(node.stateName);
  }

  /** Leads to a game that the party knows. */
  async focusNode(node: HubNode): Promise<void> {
    // Not awaited, so a tap counts even while the highlight is still coming in.
    void this.highlightNode(node);
    // The course's signal ends this wait as well, so that no tap during the goodbye starts a game.
    await PromiseUtil.signal(this.clickBlocker.events.onPress, this.course.shutdownSignal);
    this.isStartingGame = true;
    // Unlike in unlockNode the target level stays as it is, because the box is open already.
    GameController.Instance.state.forcedProgressionStep += 1;
    await this.startGame(node.stateName);
  }

  highlightNode(node: HubNode): Promise<void> {
    return highlight(this, node);
  }

  hideArrow(): Promise<void> {
    return fadeArrow(this);
  }

  dismissHighlight(): Promise<void> {
    return endHighlight(this);
  }

  /** Says the text, where it hides no node whose bottom edge is the given one. */
  async showCharacterDialog(nodeBottom: number, text: string, character: string): Promise<CharacterDialog> {
    const dialog = new CharacterDialog(this.game, character);
    this.activeCharacterDialog = dialog;
    // On a screen 1920 px high the border is at 1152: a node that ends at 900 has its dialog at
    // the foot, one that ends at 1300 has it at the head.
    if (nodeBottom < this.game.height * DIALOG_BORDER) {
      dialog.bottom = this.characterDialogBottomY;
      // On squarer screens the dialog would hide half of it.
      this.arrow.y = Math.min(this.arrow.y, dialog.backplate.worldBounds.top - this.arrow.height);
    } else dialog.top = this.characterDialogTopY;
    // The last index before the insertion puts the dialog right below the topmost child, which
    // stays in front of it.
    this.gameGroup?.addAt(dialog, this.gameGroup.children.length - 1);
    await whileOpen(this.course, dialog.show());
    await whileOpen(this.course, dialog.writeMessage(text));
    return dialog;
  }

  async dismissCharacterDialog(): Promise<void> {
    const dialog = this.activeCharacterDialog;
    if (!dialog) return;
    // Cleared before the wait, so that a second call meanwhile finds nothing and the dialog is not
    // destroyed twice.
    this.activeCharacterDialog = undefined;
    await dialog.hide();
    dialog.destroy();
  }

  onForcedProgressionRoundIncrease(): Promise<void> {
    return announceStage(this);
  }

  async startGame(key: string): Promise<void> {
    // Set here as well, since debugStartGame comes without a lead that would have set it.
    this.isStartingGame = true;
    this.canShowExitSequence = this.needToShowExitSequence = false;
    await whileOpen(this, this.showOverlay());
    BKMAnalyticsManager.Instance.onGameStart(key);
    this.transitionToGameTitle(key);
  }

  transitionToGameTitle(key: string): void {
    GameController.Instance.currentGameState = key;
    this.startState(StateNames.MINIGAME_TITLE);
  }

  getUnfinishedNodes(): HubNode[] {
    // Goes by the level that is shown, so a node whose last step is earned but not yet played
    // still counts as unfinished.
    return [...this.nodes.values()].filter((node) => node.visualLevel < node.maxLevel);
  }

  /** To be played before the node goes up. It takes over from the one before. */
  playUpgradeSound(node: HubNode): void {
    // With a maxLevel of 3, the step from 1 to 2 sounds as an upgrade and the one from 2 to 3 as
    // completion. A closed box gets the unboxing sound instead, whatever its level.
    const upgrade = node.visualLevel + 1 < node.maxLevel ? 'snd_node_upgrade' : 'snd_node_complete';
    this.fanfare?.stop();
    this.fanfare = this.sound.play(node.isViewUnlocked ? upgrade : 'snd_unbox');
  }

  /** The party is on its way into a game or out of the queue, and the footer leads nowhere any more. */
  get isLeaving(): boolean {
    return this.isStartingGame || this.isExiting;
  }

  onInstallationButtonClickedEMX(): Promise<void> {
    const hasEntered = GameController.Instance.state.hasEnteredPosterRoom;
    // The question is handed over as a function. A party that has been in the room answers it with
    // yes, unseen.
    return leadToInstallation(this, async () => hasEntered || this.showInstallationWayfindEMX(), 'posters_intro', StateNames.POSTER);
  }

  showInstallationWayfindEMX(): Promise<boolean> {
    return askForPosterRoom(this);
  }

  onInstallationButtonClickedTVQ(): Promise<void> {
    const { installationWayfindingDialog: dialog } = this;
    return leadToInstallation(this, () => {
      // Raised first, since other things may have come to lie above it after it was built.
      dialog.bringToTop();
      return dialog.show();
    }, 'grubbet_caught', StateNames.HUB);
  }

  showPosterReminder(): Promise<void> {
    return remindOfFooter(this);
  }

  /** One exit at a time. It waits for the end of the start sequence, and of a question that the party is answering. */
  override async onExitTriggered(): Promise<boolean> {
    // On the way into a game, or with an exit already running, the request is dropped and not
    // noted for later.
    if (this.isLeaving) return false;
    if (!this.canShowExitSequence || !this.canClickInstallationButton || this.quitDialog.visible) {
      // start looks at this note when it is through, and onQuitAnswer once the quit question has
      // closed.
      this.needToShowExitSequence = true;
      return false;
    }
    this.needToShowExitSequence = false;
    // Set before the first wait, so that a second request is refused while the question is still
    // open.
    this.isExiting = true;
    BKMAnalyticsManager.Instance.onGameExit(BKMAnalyticsManager.EXITING_SHOW);
    try {
      // Where there is an installation nobody is asked here. Elsewhere a No skips the block, and
      // the lead to the next game stays alive.
      if (hasInstallation() || await this.showExitConfirmation()) {
        // Has to come before the goodbye: the lead may still be waiting for a tap on the floor,
        // and such a tap would start a game in the middle of it.
        this.abandonCourse();
        await leaveQueue(this);
        return true;
      }
    } catch (reason) {
      // The hub was left meanwhile.
      if (reason !== undefined) throw reason;
    }
    // Reached after a No, and also when the question broke off because the visit ended.
    this.isExiting = false;
    return false;
  }

  /** For whoever an exit may have waited for. */
  async followUpExit(): Promise<void> {
    // Goes through the full check again, so an exit that still has to wait is simply noted once
    // more.
    if (this.canShowExitSequence && this.needToShowExitSequence) await this.onExitTriggered();
  }

  showExitConfirmation(): Promise<boolean> {
    return confirmExit(this);
  }

  completeAllNodes(): Promise<void> {
    return completeNodes(this);
  }

  /** For developers: a game by its place in the order. */
  debugStartGame(position: number): void {
    const { gameOrder, state } = GameController.Instance;
    this.sound.play('snd_ui_click');
    // Steps count on across the rounds: in round 1 with seven games, position 2 is step 1 × 7 + 2
    // = 9.
    state.forcedProgressionStep = state.forcedProgressionRound * gameOrder.length + position;
    playThrough(this.startGame(gameOrder[position]));
  }

  private abandonCourse(): void {
    // The dispatch is what ends the waits, so it has to come before the listeners are let go.
    this.course.shutdownSignal.dispatch();
    this.course.shutdownSignal.dispose();
  }

  private exitNow(): Promise<boolean> {
    // start is not through yet, so the flag would still hold the exit back.
    this.canShowExitSequence = true;
    return whileOpen(this, this.onExitTriggered());
  }

  /** True when the party has left. */
  private async remind(): Promise<boolean> {
    const controller = GameController.Instance;
    if (!this.footer) {
      // Without a footer the exit itself is the reminder, and its answer tells start whether to
      // stop.
      return BrackwellConfig.Instance.useTVQExitTimer && controller.shouldShowExitReminder() && this.exitNow();
    }
    if (!controller.shouldShowInstallationReminder()) return false;
    if (BrackwellConfig.Instance.park === Park.TVQ) await this.onInstallationButtonClickedTVQ();
    else if (!controller.state.hasEnteredPosterRoom) await this.onInstallationButtonClickedEMX();
    // Questions about the installation don't count as having left, so start goes on after them.
    return false;
  }

  /** A node's character says its line, until a tap on the floor or on the dialog. */
  private async speakFor(node: HubNode): Promise<void> {
    // Read before the highlight begins, so the dialog's place goes by where the node stands on the
    // floor.
    const { bottom, characterText, speakingCharacter } = node;
    void this.highlightNode(node);
    const dialog = await this.showCharacterDialog(bottom, characterText, speakingCharacter);
    const { shutdownSignal } = this.course;
    await whileOpen(this.course, dialog.waitForTap(PromiseUtil.signal(this.clickBlocker.events.onPress, shutdownSignal)));
    void this.hideArrow();
  }

  private buildFloor(): void {
    const { add, game } = this;
    const { width, height } = game;
    const floor = add.existing(new Sprite(game, 0, 0, 'map-bg'));
    floor.width = width;
    floor.height = height;
    this.nodeLayer = add.existing(new Group(game));
    for (const { Node, x, y } of Object.values(HUB_NODES)) {
      const node = this.nodeLayer.add(new Node(game));
      scaleToSingleBound(node, width * NODE_WIDTH * tabletFit(game));
      node.x = width * x;
      node.y = height * y;
      // The size is read before the node goes into the map, so the first gets 0, in step with its
      // place in nodeLayer. With the two lines swapped all places would be off by one.
      this.nodeChildIndexes.set(node.stateName, this.nodes.size);
      this.nodes.set(node.stateName, node);
    }
    // Lies over the nodes but below highlightTargetLayer, so what is put in there is not dimmed.
    this.screenDimOverlay = add.existing(blackSheet(game, 0.8));
    this.screenDimOverlay.alpha = 0;
    this.spotlight = add.existing(new Sprite(game, 0, 0, 'cta-spotlight'));
    this.highlightTargetLayer = add.existing(new Group(game));
    this.arrow = add.existing(new Sprite(game, 0, 0, 'cta-arrow'));
    // Anchored at the middle of its lower edge, so y is where the arrow ends. showCharacterDialog
    // counts on that when it lifts the arrow above the panel.
    this.arrow.anchor.set(0.5, 1);
    this.spotlight.alpha = this.arrow.alpha = 0;
    this.clickBlocker = add.existing(blackSheet(game, 0));
    this.clickBlocker.inputEnabled = true;
  }

  private buildPanels(): void {
    const { add, game } = this;
    const { width, height } = game;
    this.header = add.existing(new HubHeader(game, this.objective));
    // Just above the screen, from where showUI slides it in. The footer below waits under the
    // lower edge in the same way.
    this.header.bottom = 0;
    // On squarer screens the top row moves down, or the header would hide its toy's face.
    for (const node of this.nodes.values()) node.y = Math.max(node.y, this.header.height + node.width * TOY_HEIGHT);
    // The header is still outside here, so its centre is negative: at a height of 200 this gives
    // -100 + 200 = 100, the middle of the header once it has slid in. Worked out after the slide
    // it would be lower.
    this.characterDialogTopY = this.header.centerY + this.header.height;
    this.characterDialogBottomY = height * 0.9;
    if (hasInstallation()) {
      const { footerIcon, footerText } = installationOf();
      const isSecondResort = BrackwellConfig.Instance.park === Park.TVQ;
      const footer = (this.footer = add.existing(new HubFooter(game, footerIcon, LocalizationManager.Instance.text(footerText))));
      footer.top = height;
      // Dialogs keep clear of the whole footer, while the nodes only have to clear its panel.
      this.characterDialogBottomY = height - footer.height;
      this.keepNodesAbove(height - footer.panel.height);
      footer.events.onChildPress.add(() => {
        // isMeant is asked at the press itself, so it goes by the footer's state at that moment.
        if (footer.isMeant) playThrough(isSecondResort ? this.onInstallationButtonClickedTVQ() : this.onInstallationButtonClickedEMX());
      });
    }
    this.quitButton = add.existing(new Sprite(game, 0, 0, 'close-game-btn'));
    scaleToBounds(this.quitButton, width * 0.15, height * 0.1);
    this.quitButton.top = height * 0.01;
    this.quitButton.right = width * 0.98;
    this.quitButton.alpha = 0;
    this.quitButton.visible = false;
    this.quitButton.inputEnabled = true;
    this.quitButton.events.onPress.add(() => this.askToQuit());
  }

  /** On squarer screens the lower rows stand closer together. */
  private keepNodesAbove(bottom: number): void {
    const nodes = [...this.nodes.values()];
    const middle = this.game.height / 2;
    const lowest = Math.max(...nodes.map(({ y }) => y));
    // With the middle at 720, the lowest node at 1400 and the limit at 1250, the share is 530 /
    // 680, about 0.78: the lowest node moves to 1250, one at 1000 to about 938. The cap of 1 keeps
    // rows from being spread out where there is room enough. Some node must stand below the middle
    // for this to work.
    const share = Math.min(1, (bottom - middle) / (lowest - middle));
    for (const node of nodes) if (node.y > middle) node.y = middle + (node.y - middle) * share;
  }

  private buildDialogs(): void {
    const { add, game } = this;
    const phrases = LocalizationManager.Instance;
    // The keys must stay in the order of the names on the left.
    const [title, question, cancel, exit] = ['warning_leave', 'exit_qn', 'cancel', 'exit'].map((key) => phrases.text(`confirm_dialog.${key}`));
    this.quitDialog = add.existing(new ConfirmationDialog(game, title, question, cancel, exit, false));
    this.quitDialog.onButtonClickedSignal.add((isQuitting) => playThrough(this.onQuitAnswer(isQuitting)));
    const installation = installationOf();
    this.installationWayfindingDialog = add.existing(
      new WayfindingDialog(game, installation.photo, phrases.text(installation.question), installation.isInstallation),
    );
    this.posterReminderDialog = add.existing(new PosterReminderDialog(game));
    this.posterReminderDialog.x = game.width / 2;
    this.posterReminderDialog.y = game.height * 0.6;
  }

  private get objective(): string {
    const controller = GameController.Instance;
    // Quotas are asked about first: a party that has met them may have everything unlocked too,
    // and would otherwise still be told to assemble.
    const key = controller.getAreAllQuotasComplete() ? 'finished' : controller.getAreAllGamesUnlocked() ? 'assemble_all' : 'unbox_all';
    return LocalizationManager.Instance.text(`objectives.${key}`);
  }

  private askToQuit(): void {
    // Just the start of a game blocks the question; it can still be opened while an exit is
    // running.
    if (this.isStartingGame) return;
    this.sound.play('snd_back');
    this.quitDialog.bringToTop();
    void this.quitDialog.show();
  }

  /** Also goes on when the host doesn't close the game. */
  private async onQuitAnswer(isQuitting: boolean): Promise<void> {
    this.sound.play(isQuitting ? 'snd_ui_click' : 'snd_back');
    if (isQuitting) {
      // A failure is logged and then counts as done, so the dialog closes in that case too.
      const closing = GameController.Instance.closeGame().catch((error: unknown) => console.error('[Hub] closeGame()', error));
      await whileOpen(this, closing);
    }
    await whileOpen(this, this.quitDialog.hide());
    // Has to follow the hiding, because a visible quit question would hold the exit back again.
    await this.followUpExit();
  }

  private addDebugButtons(): void {
    const controller = GameController.Instance;
    // Slots run seven to a row, so 4 is the fifth place in the top row, and the games from 7 on
    // fill the second.
    this.debugButtonLayer?.add(this.createDebugButton('S', 4, () => {
      // The step is left alone here; debugStartGame works it out from the round once a game is
      // chosen.
      controller.state.forcedProgressionRound += 1;
      playThrough(this.onForcedProgressionRoundIncrease());
    }));
    controller.gameOrder.forEach((_, position) => {
      this.debugButtonLayer?.add(this.createDebugButton(String(position + 1), 7 + position, () => this.debugStartGame(position)));
    });
  }
}
