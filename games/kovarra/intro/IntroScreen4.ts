import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/kovarra/Game';
import { IntroPage } from 'games/kovarra/intro/IntroPage';

const BLINK_MS = 75;

/** Where the drawing is explained: the corner by which each note is placed, and how it is turned or mirrored about it. */
const NOTES = [
  { side: -1, y: 0.45, delay: 100 },
  { side: 1, y: 0.7, angle: 180, delay: 250 },
  { side: -1, y: 0.77, flipY: true, delay: 450 },
  { side: 1, y: 0.41, flipX: true, delay: 500 },
];

/** How the rocket gets faster. */
export class IntroScreen4 extends IntroPage {
  private readonly notes: readonly Sprite[];

  constructor(game: EngineGame) {
    super(game);
    const { width, height } = game;
    const gap = height * 0.05;
    const side = width * 0.85;
    const text = this.addSentence('intro.intro_screen_4a', { fill: Game.FONT_COLOUR_BLUE, fontSize: Game.FONT_SIZE_MEDIUM });
    const ship = this.addStoryPicture('ship-wireframe', side, height * 0.55, text.height + gap, this.addNext());
    text.bottom = ship.top - gap;

    const addWriting = (key: string, x: number, y: number): Sprite => {
      const writing = this.add(new Sprite(game, x, y, key));
      scaleToBounds(writing, ship.width / 2, ship.width);
      return writing;
    };
    addWriting('jargon2', -ship.width * 0.47, ship.y - ship.height * 0.48);
    const zoom = ship.width / side;
    // As far apart as on a tall screen, or they meet in the middle of the rocket.
    const spread = Math.max(height, width * 2);
    this.notes = NOTES.map(({ side: edge, y, angle = 0, flipX, flipY }) => {
      const note = addWriting('jargon1', edge * width * 0.4 * zoom, ship.y + spread * (y - 0.55) * zoom);
      note.angle = angle;
      if (flipX) note.scale.x *= -1;
      if (flipY) note.scale.y *= -1;
      note.alpha = 0;
      return note;
    });
    this.left = width;
  }

  override async show(): Promise<void> {
    await this.enter();
    const isButtonThere = this.button?.show();
    this.notes.forEach((note, index) => {
      const blink = [0, 1, 0, 1].map((alpha) => ({ values: { alpha }, duration: BLINK_MS }));
      this.game.tweens.sequence(note, [{ values: { alpha: 1 }, duration: 250, delay: NOTES[index].delay }, ...blink]);
    });
    await isButtonThere;
    this.report(3);
  }
}
