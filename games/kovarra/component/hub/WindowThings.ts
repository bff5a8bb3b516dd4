import { tabletFit } from 'corvail-common/util/ScaleUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import type { Game as EngineGame } from 'engine/Game';
import type { Loader } from 'engine/Loader';

/** Size of the pictures, and on them where each thing stands or hangs. What lies deepest comes first. */
const PICTURE = { width: 1080, height: 2337 };
const PLACES = {
  lamp: [122, 314], plant: [966, 339], steam: [128, 1400], mug: [128, 1498], yarn: [262, 1498], photo: [952, 1497], cactus: [812, 1497],
} as const;
/** Degrees to each side. */
const SWAY = 1.6;
const STEAM_RISE = 26;

/** What stands on the hub's sill and hangs above it: the window's frame is stretched over the screen, these keep their shape. */
export class WindowThings extends Group {
  static preload(load: Loader): void {
    load.atlas('hub-things', 'assets/hub/hub-things.png', 'assets/hub/hub-things.json');
  }

  constructor(game: EngineGame) {
    super(game);
    const { width, height } = game;
    const scale = (width / PICTURE.width) * tabletFit(game);
    const things = new Map(Object.entries(PLACES).map(([name, [x, y]]) => {
      const thing = this.add(new Sprite(game, 0, (height * y) / PICTURE.height, 'hub-things', name));
      thing.anchor.set(x / PICTURE.width, y / PICTURE.height);
      thing.scale.set(scale);
      // As far from the nearer side as on phones.
      thing.x = x < PICTURE.width / 2 ? x * scale : width - (PICTURE.width - x) * scale;
      return [name, thing];
    }));
    this.sway(things.get('lamp')!, 2300);
    this.sway(things.get('plant')!, 1900);
    this.rise(things.get('steam')!, STEAM_RISE * scale);
  }

  private sway(thing: Sprite, duration: number): void {
    thing.angle = -SWAY;
    this.game.tweens.to(thing, { angle: SWAY }, { duration, easing: Easing.Sine.InOut, yoyo: true, repeat: Infinity });
  }

  private rise(steam: Sprite, way: number): void {
    const { tweens } = this.game;
    steam.alpha = 0;
    tweens.to(steam, { y: steam.y - way }, { duration: 2400, repeat: Infinity });
    tweens.sequence(steam, [{ values: { alpha: 1 }, duration: 700 }, { values: { alpha: 0 }, duration: 1700 }], { repeat: Infinity });
  }
}
