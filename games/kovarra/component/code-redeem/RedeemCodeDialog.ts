/*
 * Runs a visit to the keypad, from preloading to the signal that it is over. A complete entry goes
 * from the input component to attemptRedemption, which refuses it as invalid, refuses it as
 * already used, or stores it and opens the success page. Each wait takes the shutdown signal, and
 * its rejection ends the check in one place. A dialog that was closed meanwhile is recognised by
 * exists, which is asked after the waits before anything on screen is touched.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { SoundUtil } from 'corvail-common/util/SoundUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { EngineSignal } from 'engine/EngineSignal';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { ArrowButton } from 'games/kovarra/component/button/ArrowButton';
import { CodeRedeemDialog } from 'games/kovarra/component/code-redeem/CodeRedeemDialog';
import { CodeRedeemInputComponent } from 'games/kovarra/component/code-redeem/CodeRedeemInputComponent';
import { CODE_LENGTH, type RedeemCode } from 'games/kovarra/component/code-redeem/RedeemCode';
import { RedeemCodeSuccessDialog } from 'games/kovarra/component/code-redeem/RedeemCodeSuccessDialog';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';
import { GameController } from 'games/kovarra/logic/GameController';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';

const IMAGES: readonly (readonly [key: string, file: string])[] = [
  ['code_btn_floating', 'code-redeem/code_btn_floating'],
  ['code_btn_splitscreen', 'code-redeem/code_btn_splitscreen'],
  ['code-backdrop', 'code-redeem/code_backdrop'],
  ['large-dialog', 'code-redeem/large_dialog'],
  ['code-bunting', 'code-redeem/bunting'],
  ['lightbeam', 'common/lightbeam'],
  ['cursor-symbol', 'code-redeem/cursor_symbol'],
  ['next-circle', 'common/next_circle'],
  ['next-arrow', 'common/next_arrow'],
  ['next-line', 'common/next_line'],
  ['lightbeams', 'common/lightbeams'],
  ['boost-symbol', 'code-redeem/boost_symbol'],
];
const SYMBOL_SIZE = 128;
/** People type with both thumbs. */
const FINGERS = 2;
/** Enough for a title of two lines. */
const NOTICE_PLATES = 10;

/** The keypad for the codes that hang in the queue. Each new one earns the party's rocket a part. */
export class RedeemCodeDialog extends Group {
  static readonly CODE_LENGTH = CODE_LENGTH;

  /** The visit is over. Tells whether a code was redeemed. */
  readonly onButtonClickedSignal = new EngineSignal<[isSuccess: boolean]>();
  /** All that are valid. */
  readonly redeemCodes: readonly RedeemCode[];
  readonly inputArea: CodeRedeemInputComponent;
  readonly backButton: ArrowButton;
  readonly codeProgressText: Text;
  readonly alreadyRedeemedDialog: CodeRedeemDialog;
  successDialog?: RedeemCodeSuccessDialog;
  /** The screen ended during a wait. */
  isShutdown = false;
  /** How many fingers count without the keypad. */
  private readonly usualFingers: number;

  /** Queues the files that every screen with a code button needs. */
  static preload(game: EngineGame): void {
    const { load } = game;
    load.json('codes', 'assets/code-redeem/codes.json');
    for (const [key, file] of IMAGES) load.image(key, `assets/${file}.png`);
    load.image('redeem-background', 'assets/common/background.jpg');
    // Both sheets are cut alike and are indexed by the same symbol number, one for the keys and
    // one for the entry.
    load.sheet('input-symbols', 'assets/code-redeem/queue_symbols.png', SYMBOL_SIZE, SYMBOL_SIZE);
    load.sheet('input-symbols-flat', 'assets/code-redeem/queue_symbols_flat.png', SYMBOL_SIZE, SYMBOL_SIZE);
    SoundUtil.loadSound(load, 'sound-back', 'assets/sound/ui/back');
  }

  constructor(game: EngineGame, private shutdownSignal: ShutdownSignal) {
    super(game);
    const { width, height, input } = game;
    // Read before the limit is raised, as destroy puts this value back.
    this.usualFingers = input.maxPointers;
    // Raises the limit but never lowers it: 1 becomes 2, while 5 stays 5.
    input.maxPointers = Math.max(FINGERS, this.usualFingers);
    this.redeemCodes = this.parseCodeJson();
    const background = this.add(new Sprite(game, 0, 0, 'redeem-background'));
    background.width = width;
    background.height = height;
    // Taps that miss the controls end here and do not reach what lies under the dialog.
    background.inputEnabled = true;

    const title = this.addTitle();
    this.inputArea = this.add(new CodeRedeemInputComponent(game));
    this.inputArea.centerX = width / 2;
    this.inputArea.centerY = height * 0.55;
    // The signal does not wait for the check; the input component keeps itself locked meanwhile.
    this.inputArea.attemptRedeemSignal.add((code) => void this.attemptRedemption(code));
    // Needs the final positions of the title and the input area, between which the text is fitted.
    this.addInstructions(title.bottom, this.inputArea.top);

    this.backButton = this.add(new ArrowButton(game, 'code_redeem.back', false, undefined, false, shutdownSignal));
    this.backButton.left = width * 0.05;
    this.backButton.centerY = height * 0.9;
    // Once, so a second tap cannot report the end of the visit again.
    this.backButton.events.onChildPress.addOnce(() => this.onBack());
    this.codeProgressText = this.add(new Text(game, width * 0.9, height * 0.9, '', { ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_MEDIUM }));
    this.codeProgressText.anchor.set(1, 0.5);
    this.updateCodeProgressText(this.codeProgressText);

    this.alreadyRedeemedDialog = this.add(new CodeRedeemDialog(game, 'code_redeem.already_redeemed', 'code_redeem.tap_to_close', NOTICE_PLATES));
    // The dialog puts itself on the game, so its creator need not add it.
    game.add.existing(this);
  }

  show(): void {
    // Restarts the time after which the hub reminds the party of codes.
    GameController.Instance.codeReminderTimer = this.game.time.now;
    void this.backButton.show();
    KVAnalyticsManager.Instance.trackState('content/game/inqueue/redeem', 'Redeem');
  }

  /** Checks a complete entry. Ends silently with the screen. */
  async attemptRedemption(code: RedeemCode): Promise<void> {
    try {
      // Validity is asked first, so the stored codes matter only for an entry that is on the list.
      if (!this.codeExistsInCollection(code, this.redeemCodes)) await this.refuseInvalid(code);
      else if (this.codeExistsInCollection(code, GameController.Instance.state.redeemedCodes)) await this.refuseUsed();
      else await this.accept(code);
    } catch (reason) {
      // The end of the screen arrives as a rejection without a reason. Everything else is a real
      // error and is passed on.
      if (reason !== undefined) throw reason;
      this.isShutdown = true;
    }
  }

  codeExistsInCollection(code: RedeemCode, collection: readonly RedeemCode[]): boolean {
    // Compares as many symbols as the entry has, in order: [3, 1, 7, 0] does not match [1, 3, 7,
    // 0]. The entry must be complete, as [3, 1] alone would match the first of these.
    return collection.some((known) => code.every((symbol, index) => symbol === known[index]));
  }

  updateCodeProgressText(text: Text): void {
    text.text = `${GameController.Instance.state.redeemedCodes.length} / ${this.redeemCodes.length}`;
  }

  /** A new code whose check is under way is still stored. */
  override destroy(): void {
    this.game.input.maxPointers = this.usualFingers;
    this.onButtonClickedSignal.dispose();
    // Waits already begun hold the signal they were given, so this does not detach them from the
    // end of the screen.
    this.shutdownSignal = undefined;
    super.destroy();
  }

  private async accept(code: RedeemCode): Promise<void> {
    const { state, achievementManager } = GameController.Instance;
    const analytics = KVAnalyticsManager.Instance;
    const item = itemOf(code);
    analytics.trackAction('CodeValid', 'Redeem', 'CodeValid', '', item);
    // A rejection here leaves before the next line, so a code is not stored when the screen ends
    // during the blink.
    await this.inputArea.displayResultAnimation(true, this.shutdownSignal);
    // Must precede the progress text, the success page and the achievement, which follow the new
    // count.
    state.addRedeemedCode([...code]);
    // At once: the poster lies behind the party, should the app be closed now.
    state.save();
    // The visit may have been ended by BACK during the blink: the code counts, but there is
    // nothing left to show it on.
    if (!this.exists) return;
    this.updateCodeProgressText(this.codeProgressText);
    const dialog = this.add(new RedeemCodeSuccessDialog(this.game, state.redeemedCodes.length, this.redeemCodes.length, this.shutdownSignal));
    this.successDialog = dialog;
    dialog.onButtonClickedSignal.addOnce(() => void this.leaveAfter(dialog));
    // Not awaited, so the report and the achievement do not wait for the page to appear.
    void dialog.show();
    analytics.trackState('content/game/inqueue/redeem/success', 'RedeemSuccess', item);
    await achievementManager.onQueueCodeRedeemed();
  }

  private async leaveAfter(dialog: RedeemCodeSuccessDialog): Promise<void> {
    await dialog.hide();
    // Closing the page because the screen ended is not a success to report.
    if (!dialog.isShutdown) this.onButtonClickedSignal.dispatch(true);
  }

  private async refuseUsed(): Promise<void> {
    // The signal is taken once at the start, because destroy clears the field while these waits
    // may still be running.
    const { alreadyRedeemedDialog: popup, shutdownSignal } = this;
    await popup.show(shutdownSignal);
    // Listening begins after the notice has fully appeared, so a tap meant for the keys cannot
    // close it unread.
    await PromiseUtil.signal(popup.events.onChildPress, shutdownSignal);
    await popup.hide(shutdownSignal);
    await this.refuse();
  }

  private async refuseInvalid(code: RedeemCode): Promise<void> {
    KVAnalyticsManager.Instance.trackAction('CodeInvalid', 'Redeem', 'CodeInvalid', '', itemOf(code));
    await this.refuse();
  }

  private async refuse(): Promise<void> {
    // BACK may have ended the visit while the notice was up.
    if (!this.exists) return;
    await this.inputArea.displayResultAnimation(false, this.shutdownSignal);
    // Asked again after the blink. Clearing also unlocks the keys for the next try.
    if (this.exists) this.inputArea.clearInputSequence();
  }

  private onBack(): void {
    void this.backButton.hide();
    this.game.sound.play('sound-back');
    KVAnalyticsManager.Instance.trackAction('Back', 'Redeem', 'Back', '');
    // Last, because the owner may destroy the dialog in answer to it.
    this.onButtonClickedSignal.dispatch(false);
  }

  /** None when the file is missing. */
  private parseCodeJson(): RedeemCode[] {
    const file = this.game.cache.json<{ codes: RedeemCode[] }>('codes');
    // Each code is copied, so the cached file keeps its own arrays. With an empty list every entry
    // is refused as invalid.
    return (file?.codes ?? []).map((code) => [...code]);
  }

  private addTitle(): Text {
    const { game } = this;
    const { width, height } = game;
    const beam = this.add(new Sprite(game, width / 2, height * 0.06, 'lightbeam'));
    beam.anchor.set(0.5);
    const title = this.add(new Text(game, beam.x, beam.y, LocalizationManager.Instance.text('code_redeem.title'), {
      ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_LARGE,
    }));
    title.anchor.set(0.5);
    beam.width = width * 0.9;
    // The beam takes its height from the title, so it is sized after the text exists.
    beam.height = title.height * 0.8;
    return title;
  }

  /** As large as fits between the two. */
  private addInstructions(top: number, bottom: number): void {
    const { game } = this;
    const text = this.add(new Text(game, game.width / 2, (top + bottom) / 2, LocalizationManager.Instance.text('code_redeem.instructions'), {
      ...Game.DEFAULT_FONT_STYLE, fill: Game.FONT_COLOUR_BLUE, fontSize: Game.FONT_SIZE_MEDIUM, align: 'center',
    }));
    text.anchor.set(0.5);
    // Bounded by 90% of the screen's width and of the gap, which leaves a margin on all sides.
    TextUtil.fitLines(text, game.width * 0.9, (bottom - top) * 0.9);
  }
}

/**
 * Turns [3, 1, 7, 0] into "3,1,7,0" under the analytics item key. Defined below the class, which
 * works because it is first called when a code is checked, long after the module has loaded.
 */
const itemOf = (code: RedeemCode): Record<string, string> => ({ [KVAnalyticsManager.ITEM_ID]: code.join(',') });
