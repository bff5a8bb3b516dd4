import { artFile } from 'corvail-common/testing/artFiles';
import { Group } from 'engine/display/Group';
import type { Game } from 'engine/Game';
import type { PointLike, Rectangle } from 'engine/geometry';
import { addPicture, testGame } from 'engine/testing';
import type { Alien } from 'games/brackwell_mania/minigame/hurlwing/Alien';
import type { LevelData } from 'games/brackwell_mania/minigame/hurlwing/grid';
import { MAZE_ATLASES, MAZE_SHEETS } from 'games/brackwell_mania/minigame/hurlwing/mazeFiles';
import { MazeScreen } from 'games/brackwell_mania/minigame/hurlwing/MazeScreen';

/** Where the alien is, and how fast. */
export interface Flight extends PointLike {
  speedX: number;
  speedY: number;
}

interface Frames {
  frames: { filename: string; frame: { w: number; h: number } }[];
}

/** The game's own board without anything around it, to be played a step at a time. */
export class MazeTrial extends MazeScreen {
  /** The alien touched a wall in the last step. */
  touches = false;
  start!: Flight;

  /** With pictures of their real sizes, which say how big everything is. */
  static async open(height: number): Promise<MazeTrial> {
    const game = testGame({ width: 1080, height });
    await addPictures(game);
    game.state.add('Trial', MazeTrial);
    game.state.start('Trial');
    while (!(game.state.current instanceof MazeTrial) || game.state.isChanging) await game.run(20);
    return game.state.current;
  }

  override preload(): void {}

  override create(): void {
    this.displayHatches();
    this.setupBoundary();
    this.mazeGroup = this.add.existing(new Group(this.game));
  }

  show(level: LevelData): void {
    this.clearLevel();
    this.parseLevel(level);
    // What only moves for show takes time.
    for (const object of this.mazeGroup.children) if (object !== this.alien) object.destroyChildren();
    this.player.body.suspended = false;
    this.start = this.flight;
  }

  get player(): Alien {
    if (!this.alien) throw new Error('No level is on.');
    return this.alien;
  }

  set weight(weight: number) {
    Object.assign(this.player, { weight });
  }

  get flight(): Flight {
    const { x, y, body: { velocity } } = this.player;
    return { x, y, speedX: velocity.x, speedY: velocity.y };
  }

  set flight({ x, y, speedX, speedY }: Flight) {
    const { player } = this;
    player.x = x;
    player.y = y;
    player.body.velocity.set(speedX, speedY);
  }

  /** The middle of what bumps into walls. */
  get middle(): PointLike {
    const { centerX: x, centerY: y } = this.player.body.box;
    return { x, y };
  }

  get blocks(): Rectangle[] {
    return this.walls.map(({ box }) => box);
  }

  get edges(): Rectangle[] {
    return this.boundaries.map(({ box }) => box);
  }

  get goal(): Rectangle {
    if (!this.currentHatch?.body) throw new Error('No hatch is lit.');
    return this.currentHatch.body.box;
  }

  /** One step of play, with those magnets held. True when the alien has reached the hatch. */
  step(held: readonly boolean[]): boolean {
    this.game.step();
    this.touches = this.collideAlien(this.player);
    if (this.isAtHatch(this.player)) return true;
    this.pullAlien(this.player, held);
    return false;
  }
}

async function addPictures(game: Game): Promise<void> {
  const read = async (url: string): Promise<unknown> => (await artFile('brackwell_mania', url.replace(/^assets\//, ''))).json();
  for (const [key, , width, height, count] of MAZE_SHEETS) addPicture(game, key, width, height, count);
  for (const [key, file] of Object.entries(MAZE_ATLASES)) {
    const { frames } = await read(`${file}.json`) as Frames;
    const [{ frame: { w, h } }] = frames;
    addPicture(game, key, w, h, frames.map(({ filename }) => filename));
  }
}
