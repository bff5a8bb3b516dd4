import { Application, Assets } from 'pixi.js';
import { buildWithPixi } from 'tools/bench/scenes/withPixi';

const WIDTH = 1080;
const TOP = 170;
const STEP_MS = 1000 / 60;

/** Shows the scene on bare PixiJS, over the whole page and as sharp as the engine does. */
export async function showBareScene(pictureUrl: string): Promise<void> {
  const app = new Application();
  await app.init({
    width: WIDTH,
    height: (WIDTH * innerHeight) / innerWidth,
    resolution: (innerWidth * devicePixelRatio) / WIDTH,
    backgroundAlpha: 0,
    antialias: true,
  });
  app.canvas.style.cssText = 'display: block; width: 100%; height: 100%';
  document.body.append(app.canvas);
  app.stage.y = TOP;
  const step = buildWithPixi(app.stage, await Assets.load(pictureUrl));
  // In steps like the engine's, or a slow screen would make the two incomparable.
  let ms = 0;
  let due = 0;
  app.ticker.add(({ deltaMS }) => {
    for (due += deltaMS; due >= STEP_MS; due -= STEP_MS) step((ms += STEP_MS));
  });
}
