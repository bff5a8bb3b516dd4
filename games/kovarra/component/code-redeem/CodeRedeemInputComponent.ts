/*
 * Builds the keypad and turns key presses into an entry. Each key reports its number to
 * onSymbolButtonClicked, which appends it to inputSymbolSequence, and updateInputDisplay copies
 * that array into the fields. The fourth symbol locks the component and sends the entry out
 * through attemptRedeemSignal. The owner answers with displayResultAnimation and, to allow another
 * try, clearInputSequence, which opens the lock again.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { type CancelSignal, PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { EngineSignal } from 'engine/EngineSignal';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { CodeSymbolButton } from 'games/kovarra/component/code-redeem/CodeSymbolButton';
import { CodeSymbolInputField, InputState } from 'games/kovarra/component/code-redeem/CodeSymbolInputField';
import { CODE_LENGTH, type RedeemCode } from 'games/kovarra/component/code-redeem/RedeemCode';
import { Game } from 'games/kovarra/Game';

const COLUMNS = 4;
const SYMBOLS = 12;
/** Where the plate's patterned hem begins, as a share of its height. */
const HEM = 0.9;
/**
 * Three fades out and back at 100 ms each way, so the verdict takes 600 ms and ends fully visible.
 */
const BLINK = { duration: 100, yoyo: true, repeat: 2 };

/**
 * Twelve keys and the entry above them. It hands over each complete entry, and takes nothing more until its owner has
 * cleared that.
 */
export class CodeRedeemInputComponent extends Group {
  readonly attemptRedeemSignal = new EngineSignal<[code: RedeemCode]>();
  inputSymbolSequence: number[] = [];
  readonly inputSymbolFields: CodeSymbolInputField[] = [];
  readonly symbolButtons: Group;
  /** The part that blinks. */
  readonly inputSymbolDisplay: Group;
  private isBusy = false;

  constructor(game: EngineGame) {
    super(game);
    // The layout test takes the plate and the strip as the first two children, so they are added
    // before everything else.
    const plate = this.add(new Sprite(game, 0, 0, 'large-dialog'));
    plate.width = game.width * 0.9;
    plate.height = game.height * 0.6;
    const strip = this.add(new Sprite(game, plate.width / 2, plate.height * 0.2, 'code-backdrop'));
    strip.anchor.set(0.5);
    strip.width = plate.width * 0.9;
    strip.height = plate.height * 0.25;
    strip.inputEnabled = true;
    strip.events.onPress.add(() => this.onInputDisplayTapped());
    this.addHeader(plate, strip);
    this.inputSymbolDisplay = new Group(game, this);
    this.addFields(plate);
    this.symbolButtons = new Group(game, this);
    this.addKeys(plate);
    // Comes last because it needs the final edges of both the strip and the scaled keys.
    this.addBunting(strip.bottom, this.symbolButtons.top);
  }

  onSymbolButtonClicked(symbol: number): void {
    if (this.isBusy) return;
    this.inputSymbolSequence.push(symbol);
    this.updateInputDisplay();
    // With [7, 3, 0] entered the method ends here; a fourth symbol makes the length 4 and the
    // entry is handed over.
    if (this.inputSymbolSequence.length < CODE_LENGTH) return;
    // Locked before the dispatch, so that a listener which clears the entry at once is not
    // overruled by a lock set afterwards.
    this.isBusy = true;
    // A copy, because the listener keeps the code across waits while this array may change.
    this.attemptRedeemSignal.dispatch([...this.inputSymbolSequence]);
  }

  /** Takes the last symbol back. */
  onInputDisplayTapped(): void {
    if (this.isBusy) return;
    // On an empty entry pop does nothing, so a tap too many does no harm.
    this.inputSymbolSequence.pop();
    this.updateInputDisplay();
  }

  /** Shows the verdict on the entry. Rejects when the screen ends meanwhile. */
  async displayResultAnimation(isCorrect: boolean, cancel?: CancelSignal): Promise<void> {
    this.updateAllInputFieldStates(isCorrect ? InputState.CORRECT : InputState.INCORRECT);
    await PromiseUtil.tween2(this.game.tweens.to(this.inputSymbolDisplay, { alpha: 0 }, BLINK), cancel);
  }

  clearInputSequence(): void {
    this.inputSymbolSequence = [];
    this.updateInputDisplay();
    // Nothing else lifts the lock. After an accepted code the dialog does not call this, and the
    // keys stay dead.
    this.isBusy = false;
  }

  override destroy(): void {
    this.attemptRedeemSignal.dispose();
    super.destroy();
  }

  private updateInputDisplay(): void {
    // Places beyond the end read undefined and become -1, the empty mark: [7, 3] fills the fields
    // with 7, 3, -1, -1.
    this.inputSymbolFields.forEach((field, index) => (field.symbol = this.inputSymbolSequence[index] ?? -1));
    this.updateAllInputFieldStates(InputState.AWAITING_INPUT);
  }

  private updateAllInputFieldStates(state: InputState): void {
    for (const field of this.inputSymbolFields) field.state = state;
  }

  private addHeader(plate: Sprite, strip: Sprite): void {
    const { game } = this;
    const beam = this.add(new Sprite(game, plate.width / 2, 0, 'lightbeam'));
    beam.anchor.set(0.5);
    beam.width = plate.width * 0.9;
    beam.height = plate.height * 0.05;
    // Set after the height, from which the overlap is taken: a fifth of the beam reaches over the
    // strip's upper edge.
    beam.bottom = strip.top + beam.height * 0.2;
    const header = this.add(new Text(game, beam.x, beam.y, LocalizationManager.Instance.text('code_redeem.enter_code'), {
      ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_SMALL, strokeThickness: game.width * 0.01, wrapWidth: game.width * 0.9, align: 'center',
    }));
    header.anchor.set(0.5);
  }

  private addFields(plate: Sprite): void {
    const size = this.game.width * 0.15;
    for (let index = 0; index < CODE_LENGTH; index++) {
      const field = this.inputSymbolDisplay.add(new CodeSymbolInputField(this.game));
      scaleToBounds(field, size, size);
      // Centres at 0.2, 0.4, 0.6 and 0.8 of the plate's width, which is symmetric for exactly four
      // fields.
      field.x = plate.width * 0.2 * (index + 1);
      field.y = plate.height * 0.2;
      // The visible cursor is a button lying over the strip, so its taps must be passed on to do
      // the same as the strip's.
      field.onButtonClickedSignal.add(() => this.onInputDisplayTapped());
      this.inputSymbolFields.push(field);
    }
  }

  private addKeys(plate: Sprite): void {
    const size = this.game.width * 0.15;
    const distance = plate.width * 0.2;
    for (let symbol = 0; symbol < SYMBOLS; symbol++) {
      const key = this.symbolButtons.add(new CodeSymbolButton(this.game, symbol));
      scaleToBounds(key, size, size);
      // Rows of four: symbol 6 lands in column 2, row 1.
      key.x = (symbol % COLUMNS) * distance;
      key.y = Math.floor(symbol / COLUMNS) * distance;
      key.onButtonClickedSignal.add((tapped) => this.onSymbolButtonClicked(tapped));
    }
    // Low screens have less room between the entry and the plate's hem.
    this.symbolButtons.scale.set(Math.min(1, (plate.height * 0.58) / this.symbolButtons.height));
    this.symbolButtons.centerX = plate.width / 2;
    // Centred at 0.65 unless the lower edge would pass the hem. Keys 0.58 of the plate high go to
    // 0.9 - 0.29 = 0.61; keys 0.4 high could go to 0.7 and stay at 0.65. The height must be read
    // after scaling.
    this.symbolButtons.centerY = Math.min(plate.height * 0.65, plate.height * HEM - this.symbolButtons.height / 2);
  }

  /** Where there is room for it. */
  private addBunting(top: number, bottom: number): void {
    const bunting = new Sprite(this.game, 0, 0, 'code-bunting');
    // Measured before it is added, so a gap that is too small leaves the screen as it was.
    if (bunting.height > bottom - top) return;
    this.add(bunting);
    bunting.centerY = (top + bottom) / 2;
  }
}
