/*
 * Compares the frames a second that a game reaches with those of a page that only fills the
 * screen, on the same machine. Both pages stay open and take turns: an engine game is paused after
 * its turn, and the bare page draws only while window.drawsLayers is set. Each round averages its
 * turns, and medians over the rounds make the result.
 */
import type { Browser, Frame, Page } from '@playwright/test';
import { median } from './median';
import { gameFrame, openGame } from './opened';

/** A usual phone. */
const SCREEN = { viewport: { width: 390, height: 844 }, deviceScaleFactor: 2 };
const ROUNDS = 5;
/** Short turns, so that other programs slow down both alike. */
const TURNS = 3;
const TURN_MS = 1000;
/** Until the game rests on its first screen. */
const SETTLING_MS = 5000;

export interface Pictures {
  perSecond: number;
  /** What a page draws in the same time that does nothing else. */
  bare: number;
  /**
   * The median of each round's own ratio, so it may differ from perSecond / bare. Rounds of 30/60,
   * 40/50 and 20/50 give 0.5 here, though their medians, 30 and 50, would give 0.6.
   */
  ratio: number;
}

/** Pictures a second that the processor draws by itself, in turns with a bare page. */
export async function measurePictures(browser: Browser, address: string, bundle: string, state?: string): Promise<Pictures> {
  const bare = await browser.newPage(SCREEN);
  await bare.evaluate(drawLayers);
  const page = await browser.newPage(SCREEN);
  await page.goto(address);
  const frame = await openGame(page, bundle, { state });
  await frame.waitForLoadState();
  if (await frame.evaluate(() => '__GAME__' in globalThis)) {
    await frame.waitForFunction(() => __GAME__.renderer && __GAME__.state.currentKey !== 'Load', null, { timeout: 120_000 });
  }
  await page.waitForTimeout(SETTLING_MS);

  const rounds: { game: number; bare: number }[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    const sum = { game: 0, bare: 0 };
    for (let turn = 0; turn < TURNS; turn++) {
      // Looks the frame up anew for each turn, since the host may have replaced it, and falls back
      // on the first one.
      sum.game += await drawnAlone(gameFrame(page, bundle) ?? frame);
      sum.bare += await drawnAlone(bare);
    }
    rounds.push({ game: sum.game / TURNS, bare: sum.bare / TURNS });
  }
  await Promise.all([page.close(), bare.close()]);
  return {
    perSecond: median(rounds.map((round) => round.game)),
    bare: median(rounds.map((round) => round.bare)),
    ratio: median(rounds.map((round) => round.game / round.bare)),
  };
}

/** Lets a page draw for a while, which stands still before and afterwards. */
function drawnAlone(page: Page | Frame): Promise<number> {
  // Runs in either page. In the bare page there is no game to resume, and in a game's page nothing
  // here reads drawsLayers.
  return page.evaluate(async (ms) => {
    const game = '__GAME__' in globalThis ? __GAME__ : null;
    game?.resume();
    window.drawsLayers = true;
    const next = () => new Promise(requestAnimationFrame);
    // Two frames pass uncounted, so that drawing is under way again when the clock starts.
    for (let warming = 0; warming < 2; warming++) await next();
    const start = performance.now();
    let pictures = 0;
    for (; performance.now() - start < ms; pictures++) await next();
    // The last frame may end after the turn's time, so the real time divides: five frames of 230
    // ms end at 1150 ms and give 4.35 a second, not 5.
    const seconds = (performance.now() - start) / 1000;
    window.drawsLayers = false;
    game?.pause();
    return pictures / seconds;
  }, TURN_MS);
}

declare global {
  interface Window {
    drawsLayers?: boolean;
  }
}

/** Runs in an empty page: draws six half-transparent pictures over the whole screen, one upon the other, with nothing in between. */
function drawLayers(): void {
  const LAYERS = 6;
  const canvas = document.createElement('canvas');
  // Counts real pixels, 780 by 1688 on this screen, so that a layer costs as much as a picture
  // over the whole screen.
  canvas.width = innerWidth * devicePixelRatio;
  canvas.height = innerHeight * devicePixelRatio;
  canvas.style.cssText = 'position: fixed; inset: 0; width: 100%; height: 100%';
  document.body.append(canvas);
  const gl = canvas.getContext('webgl2', { antialias: false });
  if (!gl) throw new Error('No WebGL');
  const program = gl.createProgram();
  const add = (type: number, source: string): void => {
    const shader = gl.createShader(type)!;
    gl.shaderSource(shader, source);
    gl.compileShader(shader);
    gl.attachShader(program, shader);
  };
  add(gl.VERTEX_SHADER, `attribute vec2 place; varying vec2 at;
    void main() { at = place; gl_Position = vec4(place * 2.0 - 1.0, 0.0, 1.0); }`);
  // Halves the alpha along with the colours, as the blending below expects of colours already
  // multiplied by their alpha.
  add(gl.FRAGMENT_SHADER, `precision mediump float; varying vec2 at; uniform sampler2D picture;
    void main() { gl_FragColor = texture2D(picture, at) * 0.5; }`);
  gl.linkProgram(program);
  gl.useProgram(program);
  gl.bindBuffer(gl.ARRAY_BUFFER, gl.createBuffer());
  // The corners in the order of a triangle strip: four points make the two triangles that cover
  // the screen.
  gl.bufferData(gl.ARRAY_BUFFER, new Float32Array([0, 0, 1, 0, 0, 1, 1, 1]), gl.STATIC_DRAW);
  gl.enableVertexAttribArray(0);
  gl.vertexAttribPointer(0, 2, gl.FLOAT, false, 0, 0);
  gl.bindTexture(gl.TEXTURE_2D, gl.createTexture());
  const noise = new ImageData(Uint8ClampedArray.from({ length: 1024 * 1024 * 4 }, (_, index) => (index * 7919) % 256), 1024);
  gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, noise);
  // The default filter wants mipmaps, which this texture lacks; without this line it would be
  // sampled as black.
  gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.LINEAR);
  gl.enable(gl.BLEND);
  gl.blendFunc(gl.ONE, gl.ONE_MINUS_SRC_ALPHA);
  const draw = (): void => {
    // Asks for the next frame before looking at the flag, so that the loop lives on between turns
    // and can draw again.
    requestAnimationFrame(draw);
    if (!window.drawsLayers) return;
    for (let layer = 0; layer < LAYERS; layer++) gl.drawArrays(gl.TRIANGLE_STRIP, 0, 4);
  };
  draw();
}
