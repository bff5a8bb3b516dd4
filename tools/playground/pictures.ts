/*
 * Draws the examples' pictures on canvases and hands them to the loader as data URLs.
 * queuePictures() names each with its size and its drawing function; picture() makes the canvas,
 * lets the function draw and keeps the URL by name. The sizes are repeated inside the drawing
 * functions as plain coordinates, so the two have to be changed together.
 */
import type { Loader } from 'engine/Loader';

type Draw = (pen: CanvasRenderingContext2D) => void;

/**
 * Lasts as long as the page, so that screens queueing the same pictures again don't draw them
 * again.
 */
const drawn = new Map<string, string>();

/** Queues the pictures that the examples show. They are drawn here; to the loader they are files like others. */
export function queuePictures(load: Loader): void {
  load.image('ball', picture('ball', 120, 120, ball));
  load.image('star', starPicture());
  load.image('ship', picture('ship', 200, 260, ship));
  load.image('tile', picture('tile', 128, 128, tile));
  load.image('spark', picture('spark', 48, 48, spark));
  load.sheet('coin', picture('coin', 8 * 120, 120, coin), 120, 120);
  load.sheet('button', picture('button', 2 * 440, 140, button), 440, 140);
}

/** Its address, for who draws it without the engine. */
export function starPicture(): string {
  return picture('star', 120, 120, star);
}

/** Draws it once and gives its address. */
export function picture(name: string, width: number, height: number, draw: Draw): string {
  // Only the name counts: a second call with another size or drawing under a known name gets the
  // first picture.
  const known = drawn.get(name);
  if (known) return known;
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = height;
  const pen = canvas.getContext('2d');
  if (pen) draw(pen);
  const url = canvas.toDataURL();
  drawn.set(name, url);
  return url;
}

function disc(pen: CanvasRenderingContext2D, x: number, y: number, radius: number, color: string): void {
  pen.fillStyle = color;
  pen.beginPath();
  pen.arc(x, y, radius, 0, 2 * Math.PI);
  pen.fill();
}

/** White, so that a tint gives it any colour. */
function ball(pen: CanvasRenderingContext2D): void {
  disc(pen, 60, 60, 56, '#c9cfe6');
  disc(pen, 56, 54, 50, '#ffffff');
  pen.fillStyle = '#c9cfe6';
  pen.fillRect(20, 56, 80, 8);
}

function star(pen: CanvasRenderingContext2D): void {
  pen.fillStyle = '#ffc53d';
  pen.strokeStyle = '#fff4dc';
  pen.lineWidth = 6;
  pen.lineJoin = 'round';
  pen.beginPath();
  for (let point = 0; point < 10; point++) {
    const radius = point % 2 ? 24 : 54;
    // Ten points lie 36 degrees apart, with outer and inner radius in turn. The quarter turn taken
    // off puts point 0 straight up, at (60, 8).
    const angle = (point * Math.PI) / 5 - Math.PI / 2;
    pen.lineTo(60 + Math.cos(angle) * radius, 62 + Math.sin(angle) * radius);
  }
  // Joins the last point to the first, so that the stroke has no gap and rounds that corner too.
  pen.closePath();
  pen.fill();
  pen.stroke();
}

function ship(pen: CanvasRenderingContext2D): void {
  pen.fillStyle = '#ff6f61';
  pen.beginPath();
  pen.moveTo(60, 120);
  pen.lineTo(6, 214);
  pen.lineTo(194, 214);
  pen.lineTo(140, 120);
  pen.fill();
  pen.fillStyle = '#fff4dc';
  pen.beginPath();
  pen.moveTo(100, 4);
  pen.bezierCurveTo(160, 60, 160, 160, 140, 224);
  pen.lineTo(60, 224);
  pen.bezierCurveTo(40, 160, 40, 60, 100, 4);
  pen.fill();
  disc(pen, 100, 104, 28, '#2e3a66');
  disc(pen, 100, 104, 20, '#58b7ff');
  pen.fillStyle = '#ffc53d';
  pen.fillRect(76, 224, 48, 32);
}

function tile(pen: CanvasRenderingContext2D): void {
  pen.fillStyle = '#2e3a66';
  pen.fillRect(0, 0, 128, 128);
  pen.fillStyle = '#3d4c85';
  // Two squares on the diagonal make a chequered pattern that goes on without a seam when the tile
  // is repeated.
  pen.fillRect(0, 0, 64, 64);
  pen.fillRect(64, 64, 64, 64);
  disc(pen, 96, 32, 12, '#58b7ff');
}

function spark(pen: CanvasRenderingContext2D): void {
  const glow = pen.createRadialGradient(24, 24, 2, 24, 24, 24);
  glow.addColorStop(0, '#ffffff');
  // White without opacity, so that the glow fades without darkening.
  glow.addColorStop(1, '#ffffff00');
  pen.fillStyle = glow;
  pen.fillRect(0, 0, 48, 48);
}

/** Eight frames of half a turn. */
function coin(pen: CanvasRenderingContext2D): void {
  for (let frame = 0; frame < 8; frame++) {
    // The cosine narrows the coin from 1 at frame 0 to nothing at frame 4, where 0.12 keeps the
    // edge visible. Frames 5 to 7 widen again, and a frame 8 would equal frame 0, so the turn
    // loops.
    const width = Math.max(Math.abs(Math.cos((frame * Math.PI) / 8)), 0.12);
    pen.save();
    // Moved before it's scaled, so that the coin narrows around its own middle. save() and
    // restore() keep the shifts of the frames from adding up.
    pen.translate(frame * 120 + 60, 60);
    pen.scale(width, 1);
    disc(pen, 0, 0, 54, '#c98a12');
    disc(pen, 0, 0, 44, '#ffc53d');
    pen.fillStyle = '#c98a12';
    pen.fillRect(-8, -26, 16, 52);
    pen.restore();
  }
}

/** At rest, and pressed. */
function button(pen: CanvasRenderingContext2D): void {
  for (const [frame, color, top] of [[0, '#4fd1a5', 0], [1, '#37b389', 12]] as const) {
    // Leaves 4 free at both sides of a 440 wide frame, so that neighbours don't touch; the pressed
    // one starts at 444.
    const left = frame * 440 + 4;
    pen.fillStyle = '#1f7a5b';
    pen.beginPath();
    pen.roundRect(left, 16, 432, 120, 32);
    pen.fill();
    pen.fillStyle = color;
    pen.beginPath();
    // The face sinks by 12 over a base that stays: 16 of the base shows below it at rest, 4 when
    // pressed.
    pen.roundRect(left, 4 + top, 432, 116, 32);
    pen.fill();
  }
}
