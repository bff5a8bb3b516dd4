/*
 * Builds three lights around the middle of the screen's height and two lines of text that wait
 * beyond opposite edges. Nothing moves until appear is called, which starts lights and lines
 * together and returns without waiting. Places are in the group's own coordinates, so they match
 * the screen as long as the group stays at the origin and unscaled.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { Easing } from 'engine/Easing';
import { Group } from 'engine/display/Group';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { TitleLight } from 'games/kovarra/component/TitleLight';
import { Game } from 'games/kovarra/Game';

/** Says that the race is over: a ring and a beam of light, on which two lines slide in from the sides. */
export class FinishBanner extends Group {
  readonly circle: TitleLight;
  private readonly lights: readonly TitleLight[];
  private readonly lines: readonly [Text, Text];

  constructor(game: EngineGame) {
    super(game, null);
    const { width, height } = game;
    this.circle = this.add(new TitleLight(game, height / 2, 'circle-design', width * 0.65, width * 0.65));
    const band = this.add(new TitleLight(game, height / 2, 'title-band', width * 0.94, height * 0.22));
    const beam = this.add(new TitleLight(game, height / 2, 'lightbeam', width, height * 0.05));
    this.lights = [this.circle, band, beam];
    const [race, finished] = (this.lines = [
      this.addLine('race.race_complete_1', Game.DEFAULT_FONT_COLOUR),
      this.addLine('race.race_complete_2', Game.FONT_COLOUR_BLUE),
    ]);
    race.left = width;
    // Both lines reach into the beam by 2 percent of the screen's height, one from above and one
    // from below.
    race.bottom = beam.top + height * 0.02;
    finished.right = 0;
    finished.top = beam.bottom - height * 0.02;
  }

  appear(): void {
    const { tweens } = this.game;
    const { circle, lights, lines: [race, finished] } = this;
    for (const light of lights) light.appear();
    const slide = { duration: 500, easing: Easing.Expo.Out };
    // The ring's edges are where the lines stop: the first line aligns left, the second right.
    // They are read once here, so a ring moved later isn't followed.
    tweens.to(race, { left: circle.left }, slide);
    tweens.to(finished, { right: circle.right }, slide);
  }

  private addLine(key: string, fill: string): Text {
    return this.add(new Text(this.game, 0, 0, LocalizationManager.Instance.text(key), {
      fontFamily: Game.DEFAULT_FONT, fontSize: Game.FONT_SIZE_LARGE, fill, stroke: Game.DEFAULT_FONT_STROKE, strokeThickness: Game.FONT_STROKE_SMALL,
    }));
  }
}
