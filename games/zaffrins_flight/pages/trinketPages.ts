/*
 * Builds the hunt's images and pages and hands them back for the caller to place. Sizes are shares
 * of the screen or of the height passed in, and the contents lie around x = 0. The phrases come
 * from the localization, and whether a trinket is coloured comes from the saved state.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { scaleToBounds, scaleToSingleBound, tabletFit } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import { bookText } from 'games/zaffrins_flight/pages/bookText';
import { TextButton } from 'games/zaffrins_flight/pages/component/TextButton';

// The middle of each page's top edge is its origin.

const COLUMNS = 2;
const ROWS = 4;
/**
 * Eight trinkets fill a page. `trinketGrid` doesn't enforce it: a ninth image would begin a fifth
 * row.
 */
export const TRINKETS_PER_PAGE = COLUMNS * ROWS;

/** A thing to spot, in colour once it has been found. */
export function trinketImage(game: Game, key: string): Sprite {
  // The frame is chosen when the sprite is made, so an image built before its trinket is found
  // keeps frame 0 until it is changed from outside.
  return new Sprite(game, 0, 0, key, GameController.Instance.state.isTrinketSelected(key) ? 1 : 0);
}

/** Explains the hunt. `height`: how much there is for a page. */
export function introPage(game: Game, height: number): Group {
  const page = new Group(game, null);
  const text = page.add(bookText(game, phrase('intro'), { size: 30 }));
  // The lines are broken before the picture is placed, because its top depends on where the text
  // ends.
  TextUtil.evenOutLines(text, game.width * 0.85);
  const picture = page.add(new Sprite(game, 0, 0, 'sprells_trinkets_title'));
  scaleToBounds(picture, game.width * 0.8, height * 0.8);
  picture.top = text.bottom + game.height * 0.01;
  text.centerX = picture.centerX = 0;
  return page;
}

/** Two columns of trinkets, row by row. */
export function trinketGrid(game: Game, images: readonly Sprite[], rowHeight: number): Group {
  const grid = new Group(game, null);
  for (const image of images) scaleToBounds(grid.add(image), game.width * 0.45, rowHeight);
  // Measured after the scaling, so that the widest image sets the distance for both columns.
  const columnWidth = Math.max(...images.map((image) => image.width));
  images.forEach((image, index) => {
    // With two columns, index 3 gives x = 0 and y = `rowHeight`; index 2 gives x = `-columnWidth`
    // in the same row.
    image.x = ((index % COLUMNS) - 1) * columnWidth;
    image.y = Math.floor(index / COLUMNS) * rowHeight;
  });
  return grid;
}

/** Lets the party end the hunt. */
export function outroPage(game: Game, height: number, onFinished: () => void): Group {
  const page = new Group(game, null);
  const picture = page.add(new Sprite(game, 0, 0, 'sprells_trinkets_outro'));
  scaleToBounds(picture, game.width * 0.8, height * 0.9);
  picture.centerX = 0;
  const button = page.add(new TextButton(game, phrase('finished'), 'button-medium', 3));
  scaleToSingleBound(button, game.width * 0.7 * tabletFit(game));
  // Comes after the scaling, as the button's height has to be final before its lower edge can meet
  // the picture's.
  button.bottom = picture.bottom;
  button.events.onChildPress.add(onFinished);
  return page;
}

function phrase(key: string): string {
  return LocalizationManager.Instance.text(`sprells_trinkets.${key}`);
}
