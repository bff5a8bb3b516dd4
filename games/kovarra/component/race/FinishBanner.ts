import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Easing } from 'engine/Easing';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/kovarra/Game';

/** Says that the race is over: a ring and a beam of light, on which two lines slide in from the sides. */
export class FinishBanner extends Group {
  readonly circle: Sprite;
  private readonly band: Sprite;
  private readonly beam: Sprite;
  private readonly lines: readonly [Text, Text];

  constructor(game: EngineGame) {
    super(game, null);
    const { width, height } = game;
    const circle = (this.circle = this.addHidden('circle-design', width * 0.65, width * 0.65));
    this.band = this.addHidden('title-band', width * 0.94, height * 0.22);
    const beam = (this.beam = this.addHidden('lightbeam', width, height * 0.05));
    const [race, finished] = (this.lines = [
      this.addLine('race.race_complete_1', Game.DEFAULT_FONT_COLOUR),
      this.addLine('race.race_complete_2', Game.FONT_COLOUR_BLUE),
    ]);
    beam.y = circle.y;
    race.left = width;
    race.bottom = beam.top + height * 0.02;
    finished.right = 0;
    finished.top = beam.bottom - height * 0.02;
  }

  appear(): void {
    const { tweens } = this.game;
    const { circle, band, beam, lines: [race, finished] } = this;
    for (const part of [circle, band, beam]) {
      tweens.to(part, { alpha: 1 }, { duration: 400 });
      tweens.from(part.scale, { x: 0.8, y: 0.8 }, { duration: 200 });
    }
    const slide = { duration: 500, easing: Easing.Expo.Out };
    tweens.to(race, { left: circle.left }, slide);
    tweens.to(finished, { right: circle.right }, slide);
  }

  private addHidden(key: string, maxWidth: number, maxHeight: number): Sprite {
    const picture = this.add(new Sprite(this.game, this.game.width / 2, this.game.height / 2, key));
    picture.anchor.set(0.5);
    scaleToBounds(picture, maxWidth, maxHeight);
    picture.alpha = 0;
    return picture;
  }

  private addLine(key: string, fill: string): Text {
    return this.add(new Text(this.game, 0, 0, LocalizationManager.Instance.text(key), {
      fontFamily: Game.DEFAULT_FONT, fontSize: Game.FONT_SIZE_LARGE, fill, stroke: Game.DEFAULT_FONT_STROKE, strokeThickness: Game.FONT_STROKE_SMALL,
    }));
  }
}
