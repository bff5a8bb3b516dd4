/**
 * Paints a hall on a canvas that is never added to the page and hands out the canvas's capture as
 * a stream, so callers can treat it like a camera's. A timer repaints the whole picture from the
 * clock until the stream's track is stopped.
 */
const WIDTH = 720;
const HEIGHT = 1280;
const FRAMES_PER_SECOND = 20;

/** A drawn queue hall with a swinging lantern, in place of a camera's picture. */
export function drawnScene(): MediaStream {
  const canvas = document.createElement('canvas');
  canvas.width = WIDTH;
  canvas.height = HEIGHT;
  const context = canvas.getContext('2d');
  const stream = canvas.captureStream(FRAMES_PER_SECOND);
  const [track] = stream.getVideoTracks();
  const draw = () => {
    // `stop()` on a track fires no `ended` event, so the state is looked up at each tick. Without
    // this the timer would run on after the camera is ended.
    if (track.readyState === 'ended') clearInterval(timer);
    else if (context) drawHall(context, performance.now() / 1000);
  };
  const timer = setInterval(draw, 1000 / FRAMES_PER_SECOND);
  // The first picture is there at once, not after the first 50 ms.
  draw();
  return stream;
}

function drawHall(context: CanvasRenderingContext2D, seconds: number): void {
  const wall = context.createLinearGradient(0, 0, 0, HEIGHT);
  wall.addColorStop(0, '#33425f');
  wall.addColorStop(0.7, '#8a7f92');
  // Two stops at the same place make a hard edge: wall and floor meet at 0.7 × 1280 = 896.
  wall.addColorStop(0.7, '#5d4a43');
  wall.addColorStop(1, '#2f2522');
  context.fillStyle = wall;
  context.fillRect(0, 0, WIDTH, HEIGHT);

  context.fillStyle = '#1f2a40';
  for (const x of [60, 510]) {
    context.beginPath();
    // From π to 0 the arc runs over the top, a half circle as wide as the 150 of the opening below
    // it.
    context.arc(x + 75, 420, 75, Math.PI, 0);
    context.rect(x, 420, 150, 260);
    context.fill();
  }

  // The swing reaches 0.18 radians, about 10° to either side, and takes about 3.9 s there and
  // back.
  const swing = Math.sin(seconds * 1.6) * 0.18;
  context.save();
  // The origin moves to the middle of the upper edge, so the lantern turns about the point it
  // hangs from. `restore` undoes this before the ropes are drawn.
  context.translate(WIDTH / 2, 0);
  context.rotate(swing);
  context.fillStyle = '#20180f';
  context.fillRect(-4, 0, 8, 300);
  const glow = context.createRadialGradient(0, 380, 20, 0, 380, 260);
  glow.addColorStop(0, 'rgba(255, 214, 120, 0.95)');
  glow.addColorStop(1, 'rgba(255, 190, 80, 0)');
  context.fillStyle = glow;
  context.fillRect(-260, 120, 520, 520);
  context.fillStyle = '#ffe9ae';
  context.beginPath();
  context.ellipse(0, 370, 42, 70, 0, 0, 2 * Math.PI);
  context.fill();
  context.restore();

  context.strokeStyle = '#c49a4a';
  context.lineWidth = 14;
  for (const y of [960, 1060]) {
    context.beginPath();
    context.moveTo(0, y);
    // The curve goes halfway to its control point: the rope at 960 hangs down to 995.
    context.quadraticCurveTo(WIDTH / 2, y + 70, WIDTH, y);
    context.stroke();
  }
}
