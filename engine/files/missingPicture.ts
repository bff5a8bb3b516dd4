import { CanvasSource, TextureSource } from 'pixi.js';
import { wholePicture, type Picture } from 'engine/files/Picture';

const SIZE = 64;

let shared: Picture | undefined;

/** Stands in for a picture that couldn't be had, and can't be overlooked: a magenta box, crossed out. */
export function missingPicture(): Picture {
  return (shared ??= wholePicture(typeof document === 'undefined'
    ? new TextureSource({ width: SIZE, height: SIZE })
    : new CanvasSource({ resource: crossedBox() })));
}

function crossedBox(): HTMLCanvasElement {
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = SIZE;
  const pen = canvas.getContext('2d');
  if (!pen) return canvas;
  pen.fillStyle = '#ff00ff';
  pen.fillRect(0, 0, SIZE, SIZE);
  pen.strokeStyle = '#ffffff';
  pen.lineWidth = 6;
  pen.strokeRect(0, 0, SIZE, SIZE);
  pen.moveTo(0, 0);
  pen.lineTo(SIZE, SIZE);
  pen.moveTo(SIZE, 0);
  pen.lineTo(0, SIZE);
  pen.stroke();
  return canvas;
}
