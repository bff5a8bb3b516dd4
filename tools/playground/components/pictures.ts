/*
 * Draws the pictures of the components on canvases and queues them under their keys, so that no
 * image files are needed for them. Buttons become a strip with a named frame for each state, keys
 * a sheet of two frames, and the rest single images. `plate` draws the rounded shape that all but
 * the ornate frame are made of.
 */
import type { Loader } from 'engine/Loader';
import { picture } from 'tools/playground/pictures';

type Pen = CanvasRenderingContext2D;

/**
 * The order here is the order of the frames on the strip. `queueButton` reads colours and names
 * separately and matches them by index.
 */
const BUTTON_FRAMES = {
  out: '#5a6cad', over: '#6f82c7', down: '#44548f', disabled: '#3a4266',
  toggleout: '#4fd1a5', toggleover: '#6fe3bb', toggledown: '#37b389', toggledisabled: '#3f6b5f',
};
const KEY = { width: 90, height: 110 };

/** Queues the pictures of the components: buttons, keys and a frame. */
export function queueComponentPictures(load: Loader): void {
  queueButton(load, 'framed-button', 440, 140);
  queueButton(load, 'button-basic', 180, 100);
  load.image('kb-bg', picture('kb-bg', 960, 600, (pen) => plate(pen, 0, 960, 600, '#2e3a66')));
  load.image('kb-output', picture('kb-output', 640, 110, (pen) => plate(pen, 0, 640, 110, '#10162b')));
  queueKey(load, 'kb-regular', 1, '#5a6cad');
  queueKey(load, 'kb-cancel', 1.83, '#ff6f61');
  queueKey(load, 'kb-submit', 3.125, '#1f9d74');
  // An arrow to the left: the shaft runs through 55, half the height of a key, and both strokes of
  // the head end at its left tip.
  queueKey(load, 'kb-delete', 1.56, '#9b6bff', (pen, centerX) => {
    pen.strokeStyle = '#fff4dc';
    pen.lineWidth = 8;
    pen.lineCap = pen.lineJoin = 'round';
    pen.beginPath();
    pen.moveTo(centerX + 28, 55);
    pen.lineTo(centerX - 28, 55);
    pen.lineTo(centerX - 6, 33);
    pen.moveTo(centerX - 28, 55);
    pen.lineTo(centerX - 6, 77);
    pen.stroke();
  });
  load.image('ornate', picture('ornate', 100, 100, ornate));
}

/** A frame for each state, by its name. */
function queueButton(load: Loader, key: string, width: number, height: number): void {
  const colors = Object.values(BUTTON_FRAMES);
  const url = picture(key, colors.length * width, height, (pen) => {
    colors.forEach((color, index) => plate(pen, index * width, width, height, color));
  });
  // The third state, `down`, has index 2, so on a strip with frames 440 wide it starts at x 880.
  const frames = Object.fromEntries(Object.keys(BUTTON_FRAMES).map((name, index) => (
    [name, { frame: { x: index * width, y: 0, w: width, h: height } }]
  )));
  // The atlas description travels as a data address, encoded because JSON holds quotes and braces.
  load.atlas(key, url, `data:application/json,${encodeURIComponent(JSON.stringify({ frames }))}`);
}

/** At rest, and held down. */
function queueKey(load: Loader, key: string, keys: number, color: string, sign?: (pen: Pen, centerX: number) => void): void {
  // Rounding keeps the frames on whole pixels: 1.83 keys are 164.7, so each frame is 165 wide and
  // the second starts at 165.
  const width = Math.round(KEY.width * keys);
  const url = picture(key, 2 * width, KEY.height, (pen) => {
    plate(pen, 0, width, KEY.height, color);
    plate(pen, width, width, KEY.height, '#c98a12');
    // The sign is drawn on both frames, so it stays visible while the key is held down.
    for (const left of [0, width]) sign?.(pen, left + width / 2);
  });
  load.sheet(key, url, width, KEY.height);
}

function plate(pen: Pen, left: number, width: number, height: number, color: string): void {
  pen.fillStyle = color;
  pen.beginPath();
  // The inset of 2 on each side leaves 4 clear pixels between neighbouring frames on a strip.
  pen.roundRect(left + 2, 2, width - 4, height - 4, 20);
  pen.fill();
}

/** A border of 20 with a knob in each corner, around a dotted middle. */
function ornate(pen: Pen): void {
  pen.fillStyle = '#2e3a66';
  pen.fillRect(6, 6, 88, 88);
  pen.strokeStyle = '#ffc53d';
  pen.lineWidth = 6;
  pen.strokeRect(10, 10, 80, 80);
  pen.fillStyle = '#ff6f61';
  // A knob with radius 10 around (10, 10) reaches from 0 to 20, so it just fits into the border of
  // 20 and isn't cut when the frame is sliced.
  for (const [x, y] of [[10, 10], [90, 10], [10, 90], [90, 90]]) {
    pen.beginPath();
    pen.arc(x, y, 10, 0, 2 * Math.PI);
    pen.fill();
  }
  pen.fillStyle = '#5a6cad';
  // The middle runs from 20 to 80 and its dots are 30 apart. Repeated every 60, the next dot after
  // 65 falls on 95, so the spacing goes on evenly across tiles.
  for (const x of [35, 65]) for (const y of [35, 65]) pen.fillRect(x - 5, y - 5, 10, 10);
}
