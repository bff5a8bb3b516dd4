/*
 * Stacks texts, names and two picture buttons from the top down, then waits for a press. Going on
 * leads straight to `selectOption`; starting again first lays a second dialog over this one and
 * gets there only on a yes, while a no leaves this dialog open for another press. Both ways end in
 * the same bookkeeping and a dispatch of `onOptionSelected`. If the screen ends during the
 * question, this dialog's own `isShutdown` is set for its owner.
 */
import { LONG_PAUSE_MS } from 'corvail-common/component/dialog/restWhereTapped';
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game as EngineGame } from 'engine/Game';
import { BasicSpaceDialog } from 'games/kovarra/component/dialog/BasicSpaceDialog';
import { buttonLabel } from 'games/kovarra/component/dialog/buttonLabel';
import { ConfirmDialog } from 'games/kovarra/component/dialog/ConfirmDialog';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';
import { GameController } from 'games/kovarra/logic/GameController';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';

/**
 * Asks whether the party goes on with its stored game or starts again, which it has to confirm. Takes the names of who
 * played that game, unless they are the same.
 */
export class ContinueGameDialog extends BasicSpaceDialog {
  /** True for going on. */
  readonly onOptionSelected = new EngineSignal<[shouldContinue: boolean]>();
  readonly isNewGroup: boolean;
  readonly gaLabel: string;
  readonly continueButton: Sprite;
  readonly startAgainButton: Sprite;

  constructor(game: EngineGame, shutdownSignal: ShutdownSignal, previousNames?: readonly string[]) {
    // Without a text the base makes no `dialogText`, so the content starts empty and `addBelow`
    // fills it from 0.
    super(game, shutdownSignal);
    // An empty list counts as a new group too; only a missing one means the same group.
    this.isNewGroup = previousNames !== undefined;
    this.gaLabel = this.isNewGroup ? 'NewGroup' : 'SameGroup';
    const width = this.backplate.width * 0.9;
    if (previousNames) {
      this.addBelow(this.text('continue_game.playing_with', width));
      const names = new Group(game, null);
      for (const name of previousNames) {
        const line = names.add(this.line(name, Game.FONT_SIZE_LARGE, Game.DEFAULT_FONT_COLOUR));
        line.y = names.height;
      }
      if (names.width > width) scaleToSingleBound(names, width);
      this.addBelow(names);
    }
    this.addBelow(this.text('continue_game.continue', width));
    this.continueButton = this.addButton('button-continue', 'buttons.continue', width);
    this.startAgainButton = this.addButton('button-startagain', 'buttons.start_again', width);
    this.continueButton.events.onPress.addOnce(() => this.continueGame());
    // Not `addOnce` as above, because after a no the button must work again.
    this.startAgainButton.events.onPress.add(() => void this.startAgain());
    this.resizeBackground();

    if (this.isNewGroup) KVAnalyticsManager.Instance.trackState('content/game/inqueue/resume/newgroup', 'ResumeNewGroup');
    else KVAnalyticsManager.Instance.trackState('content/game/inqueue/resume', 'Resume');
  }

  /** Counts a visit, from which the game's time is taken anew. */
  selectOption(shouldContinue: boolean): void {
    // Both go dead first, so that one visit isn't counted twice by a further press.
    this.continueButton.inputEnabled = false;
    this.startAgainButton.inputEnabled = false;
    const analytics = KVAnalyticsManager.Instance;
    const { state } = GameController.Instance;
    void analytics.endTiming('Zentaro', 'Zentaro', 'Game', '');
    state.numVisits += 1;
    // Taken after the increase: a stored 2 becomes 3 here as well, before the new timing starts.
    analytics.numPartyVisits = state.numVisits;
    analytics.startTiming('Zentaro');
    this.onOptionSelected.dispatch(shouldContinue);
  }

  override destroy(): void {
    this.onOptionSelected.dispose();
    super.destroy();
  }

  private continueGame(): void {
    this.track('ContinueGame', 'ContinueGame');
    this.selectOption(true);
  }

  private async startAgain(): Promise<void> {
    this.track('Exit', 'NewGame');
    const phrases = LocalizationManager.Instance;
    const question = phrases.text('continue_game.confirm');
    const confirmation = new ConfirmDialog(this.game, question, phrases.text('buttons.yes'), phrases.text('buttons.no'), this.shutdownSignal);
    // A sibling added later lies above this dialog, so its shade covers the buttons here.
    this.parent?.add(confirmation);
    await confirmation.show(LONG_PAUSE_MS);
    if (confirmation.isShutdown) return this.stop();
    let isConfirmed: boolean;
    try {
      // A rejection is taken as the end of the screen, not as a no.
      isConfirmed = await PromiseUtil.signal(confirmation.onButtonClickedSignal, this.shutdownSignal);
    } catch {
      return this.stop();
    }
    if (isConfirmed) this.track('Exit_Confirm', 'NewGameConfirm');
    else this.track('Exit_Cancel', 'NewGameCancel');
    // Listeners hear of the new game before the question slides out; the lines below still run
    // after that.
    if (isConfirmed) this.selectOption(false);
    await confirmation.hide();
    if (confirmation.isShutdown) return this.stop();
    confirmation.destroy();
  }

  /**
   * Passes the end on to this dialog, since the question's `isShutdown` is a separate flag.
   */
  private stop(): void {
    this.isShutdown = true;
  }

  private track(action: string, event: string): void {
    KVAnalyticsManager.Instance.trackAction(action, 'Resume', event, this.gaLabel);
  }

  private text(key: string, wrapWidth: number): Text {
    const text = this.line(LocalizationManager.Instance.text(key), Game.FONT_SIZE_MEDIUM, Game.FONT_COLOUR_BLUE);
    TextUtil.evenOutLines(text, wrapWidth);
    return text;
  }

  private line(text: string, fontSize: number, fill: string): Text {
    const line = new Text(this.game, 0, 0, text, {
      ...Game.DEFAULT_FONT_STYLE, fontSize, fill, strokeThickness: Game.DEFAULT_STROKE_THICKNESS, align: 'center',
    });
    line.anchor.set(0.5, 0);
    return line;
  }

  private addButton(key: string, labelKey: string, width: number): Sprite {
    const button = new Sprite(this.game, 0, 0, key);
    button.inputEnabled = true;
    scaleToSingleBound(button, width);
    this.addBelow(button);
    this.content.add(buttonLabel(this.game, button, LocalizationManager.Instance.text(labelKey)));
    return button;
  }

  private addBelow(item: DisplayObject): void {
    item.centerX = 0;
    const { children, height } = this.content;
    // Measured before the item is added, so its own size doesn't count. At a screen width of 1000
    // and a content height of 300 the next item begins at 330.
    item.top = children.length ? height + this.game.width * 0.03 : 0;
    this.content.add(item);
  }
}
