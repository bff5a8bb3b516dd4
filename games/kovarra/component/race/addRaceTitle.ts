/*
 * Adds background, beam and title to the screen in that order, so that each lies over the one
 * before. It returns the title, from whose edges a caller can place what comes below.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import { addFullScreen } from 'games/kovarra/component/addFullScreen';
import { Game } from 'games/kovarra/Game';
import type { SpaceBaseState } from 'games/kovarra/state/SpaceBaseState';

const FONT_SIZE = 90;

/** What the screens after a race begin with: the common background, and a title on a beam of light. */
export function addRaceTitle(screen: SpaceBaseState, phrase: string): Text {
  const { add, game } = screen;
  const { width, height } = game;
  addFullScreen(screen, 'background');
  const beam = add.existing(new Sprite(game, width / 2, 0, 'lightbeam'));
  beam.anchor.set(0.5);
  scaleToBounds(beam, width, height * 0.05);
  const title = add.existing(new Text(game, width / 2, height * 0.025, LocalizationManager.Instance.text(phrase), {
    fontFamily: Game.DEFAULT_FONT,
    fontSize: FONT_SIZE,
    fill: Game.DEFAULT_FONT_COLOUR,
    stroke: Game.DEFAULT_FONT_STROKE,
    strokeThickness: Game.FONT_STROKE_SMALL,
  }));
  title.anchor.set(0.5, 0);
  TextUtil.scaleDownSingleLineTextToWidth(title, width * 0.75);
  // Only now is the title's height final, as the fitting to the width may have made it smaller.
  // Its upper edge stays at 2.5% of the height, so its middle moves up as it shrinks, and the beam
  // must follow.
  beam.y = title.centerY;
  return title;
}
