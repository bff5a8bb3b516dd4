/*
 * Builds its content once, in the constructor: circle and beam lie at the origin, and the words,
 * the text, the reward and the button take their places from the edges of earlier pieces. The
 * background is fitted last, when all of them are in. Showing waits for the base dialog, takes the
 * dark shade away and then brings the button in. Destroying it also disposes of the button's
 * signal, which listeners reach through the dialog.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import type { EngineSignal } from 'engine/EngineSignal';
import { Sprite } from 'engine/display/Sprite';
import { Text, type TextStyle } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { TextButton } from 'games/kovarra/component/button/TextButton';
import { BasicSpaceDialog } from 'games/kovarra/component/dialog/BasicSpaceDialog';
import { RewardPanel } from 'games/kovarra/component/RewardPanel';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';
import { GameController } from 'games/kovarra/logic/GameController';

/** Tells a party whose minigame a race has ended what it has earned all the same. */
export class RaceInterruptDialog extends BasicSpaceDialog {
  static readonly RED_TINT = 0xd80005;

  readonly button: TextButton;
  readonly onButtonClickedSignal: EngineSignal<[]>;

  constructor(game: EngineGame, shutdownSignal: ShutdownSignal) {
    super(game, shutdownSignal);
    const { content } = this;
    const { width, height } = game;
    const margin = width * 0.05;
    const phrases = LocalizationManager.Instance;
    const controller = GameController.Instance;

    const circle = content.add(new Sprite(game, 0, 0, 'prerace-circle-design-red'));
    circle.anchor.set(0.5);
    scaleToSingleBound(circle, width * 0.6);
    const beam = content.add(new Sprite(game, 0, 0, 'prerace-lightbeam'));
    beam.anchor.set(0.5);
    beam.width = width * 0.9;
    beam.height = height * 0.1;
    beam.tint = RaceInterruptDialog.RED_TINT;

    const training = this.addText('race.training', { fontSize: Game.FONT_SIZE_EXTRA_LARGE });
    // Both words overlap the beam, one from its upper left and one from its lower right. On a
    // screen of 1000 by 2000 the margin is 50 and the beam runs from -100 to 100, so this word
    // ends at 0, where the other begins.
    training.left = beam.left + margin;
    training.bottom = beam.top + 2 * margin;
    const paused = this.addText('race.paused', { fontSize: Game.FONT_SIZE_EXTRA_LARGE, fill: Game.FONT_COLOUR_RED });
    paused.right = beam.right - margin;
    paused.top = beam.bottom - 2 * margin;

    const text = this.addText('race.interrupt_text', { fontSize: Game.FONT_SIZE_SMALL * 1.2, align: 'center' });
    TextUtil.evenOutLines(text, width * 0.8);
    text.centerX = 0;
    text.top = circle.bottom + margin;
    const reward = content.add(new RewardPanel(game, controller.getNumberPartsEarnedForLastPlayOf(controller.activeGameState)));
    reward.top = text.bottom + margin;
    this.button = new TextButton(game, phrases.text('buttons.continue'), undefined, shutdownSignal);
    scaleToSingleBound(this.button, width * 0.8);
    this.button.top = reward.bottom + margin;
    content.add(this.button);
    this.onButtonClickedSignal = this.button.onButtonClickedSignal;
    // On a tablet the plate would be higher than the screen.
    const room = (height * 0.98 - content.height) / 2;
    // With a height of 1000, content of 900 leaves (980 - 900) / 2 = 40, a share of 0.04. Content
    // of 800 would give 0.09 and is held to 0.075; content of 960 would give 0.01 and is raised to
    // 0.02.
    this.resizeBackground(true, Math.max(0.02, Math.min(0.075, room / height)));
  }

  /** The red light behind it shows through. */
  override async show(): Promise<void> {
    await super.show();
    if (this.isShutdown) return;
    // A fade still running on the shade would overwrite the alpha set next.
    this.game.tweens.stopAllOf(this.shade);
    this.shade.alpha = 0;
    await this.button.show();
  }

  override destroy(): void {
    this.onButtonClickedSignal.dispose();
    super.destroy();
  }

  private addText(key: string, style: TextStyle): Text {
    return this.content.add(new Text(this.game, 0, 0, LocalizationManager.Instance.text(key), { ...Game.DEFAULT_FONT_STYLE, ...style }));
  }
}
