import { SoundUtil } from 'corvail-common/util/SoundUtil';
import { EngineSignal } from 'engine/EngineSignal';
import { Group } from 'engine/display/Group';
import type { Game as EngineGame } from 'engine/Game';
import { ArrowButton } from 'games/kovarra/component/button/ArrowButton';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';

const IMAGES: readonly (readonly [key: string, file: string])[] = [
  ['code_btn_floating', 'code-redeem/code_btn_floating'],
  ['code_btn_splitscreen', 'code-redeem/code_btn_splitscreen'],
  ['code-backdrop', 'code-redeem/code_backdrop'],
  ['large-dialog', 'code-redeem/large_dialog'],
  ['lightbeam', 'common/lightbeam'],
  ['cursor-symbol', 'code-redeem/cursor_symbol'],
  ['next-circle', 'common/next_circle'],
  ['next-arrow', 'common/next_arrow'],
  ['next-line', 'common/next_line'],
  ['lightbeams', 'common/lightbeams'],
  ['boost-symbol', 'code-redeem/boost_symbol'],
];
const SYMBOL_SIZE = 128;

/** The keypad for the codes that hang in the queue. */
export class RedeemCodeDialog extends Group {
  /** Tells whether a code was redeemed. */
  readonly onButtonClickedSignal = new EngineSignal<[isSuccess: boolean]>();
  private readonly backButton: ArrowButton;

  /** Queues the files that every screen with a code button needs. */
  static preload(game: EngineGame): void {
    const { load } = game;
    load.json('codes', 'assets/code-redeem/codes.json');
    for (const [key, file] of IMAGES) load.image(key, `assets/${file}.png`);
    load.image('redeem-background', 'assets/common/background.jpg');
    load.sheet('input-symbols', 'assets/code-redeem/queue_symbols.png', SYMBOL_SIZE, SYMBOL_SIZE);
    load.sheet('input-symbols-flat', 'assets/code-redeem/queue_symbols_flat.png', SYMBOL_SIZE, SYMBOL_SIZE);
    SoundUtil.loadSound(load, 'sound-back', 'assets/sound/ui/back');
  }

  constructor(game: EngineGame, shutdownSignal: ShutdownSignal) {
    super(game);
    this.backButton = this.add(new ArrowButton(game, 'buttons.back', false, undefined, false, shutdownSignal));
    this.backButton.x = game.width / 2;
    this.backButton.y = game.height * 0.9;
    this.backButton.onButtonClickedSignal.addOnce(() => this.onButtonClickedSignal.dispatch(false));
  }

  show(): void {
    void this.backButton.show();
  }

  override destroy(): void {
    this.onButtonClickedSignal.dispose();
    super.destroy();
  }
}
