/*
 * Draws its own end and middle pieces on canvases, puts them in the image cache and builds four
 * plates from them, two lying and two upright. One endless tween then changes a length, and each
 * update resizes all the plates to it, so stretching and tiling can be compared.
 */
import { JoinMethod, ThreePieceImage } from 'corvail-common/component/ThreePieceImage';
import { LABEL } from 'tools/playground/look';
import { Example } from 'tools/playground/Example';

const THICKNESS = 160;
const END = 60;
const TILE = 50;
const PADDING = 40;

/** Backplates that grow with what they hold, between two ends that keep their size. */
export class Plates extends Example {
  override show(): void {
    // Has to come before the plates are built, as they name their pictures by cache key.
    for (const isUpright of [false, true]) this.drawPieces(isUpright);
    const rows = [
      { method: JoinMethod.STRETCHED_HORIZONTALLY, title: 'Stretched' },
      { method: JoinMethod.TILED_HORIZONTALLY, title: 'Tiled' },
    ];
    const lying = rows.map(({ method, title }, index) => {
      const plate = this.plate(method, this.left, this.top + index * 220);
      this.add.text(this.left, plate.bottom + 5, title, LABEL);
      return plate;
    });
    const upright = [JoinMethod.STRETCHED_VERTICALLY, JoinMethod.TILED_VERTICALLY].map((method, index) =>
      this.plate(method, this.left + index * 220, this.top + 480));

    // A plain object, so that the tween has a property to change. It runs from 100 to 800 and
    // back.
    const content = { length: 100 };
    const resize = (): void => {
      for (const plate of lying) plate.resize(content.length, PADDING);
      // Upright plates get less of the length, at most 480 where the lying ones reach 800.
      for (const plate of upright) plate.resize(content.length * 0.6, PADDING);
    };
    this.tweens.to(content, { length: 800 }, { duration: 3000, yoyo: true, repeat: Infinity }).onUpdate.add(resize);
    this.note('Tiled plates grow by whole tiles.');
  }

  private plate(method: JoinMethod, x: number, y: number): ThreePieceImage {
    const isUpright = method === JoinMethod.STRETCHED_VERTICALLY || method === JoinMethod.TILED_VERTICALLY;
    // Kept in the order first, middle, last, in which the plate is given them.
    const keys = ['first', 'middle', 'last'].map((piece) => keyOf(piece, isUpright));
    const plate = new ThreePieceImage(this.game, [keys[0], keys[1], keys[2]], method);
    plate.x = x;
    plate.y = y;
    return plate;
  }

  private drawPieces(isUpright: boolean): void {
    for (const [piece, length, color] of [['first', END, '#9b6bff'], ['middle', TILE, '#2e3a66'], ['last', END, '#9b6bff']] as const) {
      const canvas = document.createElement('canvas');
      // The length runs along the plate: an end piece is 60 by 160 when lying and 160 by 60 when
      // upright.
      canvas.width = isUpright ? THICKNESS : length;
      canvas.height = isUpright ? length : THICKNESS;
      const pen = canvas.getContext('2d');
      if (!pen) return;
      pen.fillStyle = color;
      pen.fillRect(0, 0, canvas.width, canvas.height);
      pen.fillStyle = '#ffc53d';
      // A mark in the middle of each piece shows the join: stretching distorts it, tiling repeats
      // it.
      pen.fillRect(canvas.width / 2 - 10, canvas.height / 2 - 10, 20, 20);
      this.cache.addImage(keyOf(piece, isUpright), canvas);
    }
  }
}

/**
 * Drawing and building both get their keys here, so they must keep agreeing: 'first' upright gives
 * 'plate-first-upright'.
 */
function keyOf(piece: string, isUpright: boolean): string {
  return `plate-${piece}-${isUpright ? 'upright' : 'lying'}`;
}
