/*
 * Lays out a page from top to bottom in the constructor. Two bars of the same picture frame the
 * icon and the title, and a light with a second picture fills the lower part. Title and lower bar
 * hang on the edge of what was placed before them, so the order of the steps matters.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import type { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';
import { OutroPage } from 'games/kovarra/component/outro/OutroPage';

/** The mission is complete. */
export class Outro1 extends OutroPage {
  constructor(game: EngineGame) {
    super(game);
    this.cutsceneName = 'MissionComplete';
    const { width, height } = game;
    // The two limits differ in kind: maxWidth is a share of the screen's width, while maxHeight is
    // already a length.
    const addPicture = (key: string, maxWidth: number, maxHeight: number, y: number): Sprite => {
      const picture = this.addPicture(key, width * maxWidth, maxHeight);
      picture.x = width / 2;
      picture.y = y;
      return picture;
    };
    const upperBar = addPicture('lightbar', 0.8, height * 0.1, height * 0.1);
    const icon = addPicture('kv-icon', 0.25, width * 0.25, upperBar.y);
    const title = this.addLine(LocalizationManager.Instance.text('outro.mission_complete'), 0.2, {
      fill: '#fce100', fontSize: 110, wrapWidth: width * 0.8,
    });
    title.top = icon.bottom;
    const lowerBar = addPicture('lightbar', 0.8, height * 0.1, 0);
    // The 0 given above is replaced here, once the title's lower edge is known.
    lowerBar.top = title.bottom;
    const glow = addPicture('zephrane-glow', 1, height * 0.7, height * 0.59);
    // Below the light also on low screens.
    addPicture('zephrane-backlit', 0.6, Math.min(height * 0.4, (glow.y - lowerBar.y) * 2), glow.y);
    this.addNext();
    this.left = width;
  }
}
