/*
 * Turns the common message bar into a warning: the base class gets the text, then its background
 * and lettering are restyled.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import type { Game as EngineGame } from 'engine/Game';
import { MessageBar } from 'games/brackwell_mania/component/MessageBar';
import { Game } from 'games/brackwell_mania/Game';

/** Comes while the phone is handed on and the pile leans too far. */
export class WarningBar extends MessageBar {
  constructor(game: EngineGame) {
    super(game, LocalizationManager.Instance.text('stacker.careful'));
    const { tilingBackground, instructionText } = this;
    tilingBackground.setPicture('warning-tile');
    // One tile fills the bar's height: a bar of 120 and a tile of 60 give 2, on both axes to keep
    // its proportions.
    const scale = tilingBackground.height / tilingBackground.tileHeight;
    tilingBackground.tileScale.set(scale, scale);
    instructionText.fill = Game.TEXT_COLOR_RED;
    instructionText.stroke = '#000000';
    instructionText.strokeThickness = Game.TEXT_STROKE_THICKNESS_HUMONGOUS;
  }
}
