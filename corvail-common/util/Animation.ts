import type { DisplayObject } from 'engine/display/DisplayObject';
import { Emitter } from 'engine/display/Emitter';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Easing, type EasingFunction } from 'engine/Easing';
import type { Game } from 'engine/Game';
import type { PointLike } from 'engine/geometry';
import type { Tween } from 'engine/Tween';

// Ready-made tweens. Unless they say otherwise, the caller starts, chains or awaits what they return.

const BOUNCE_STEP_MS = 200;
const JOLT_MS = 20;
const JOLTS = { least: 5, most: 7 };
const POP_FADE_MS = 200;
/** The way of the stars in `popSpin`, as a share of its width. */
const POP_REACH = 0.4;
/** Where each star begins, in shares of the width, and the points that bend its way. */
const POP_STARS = [
  { start: [-0.2, -0.1], curve: [[-0.287, -0.413], [-0.705, -0.508], [-1, -0.539]] },
  { start: [-0.25, 0.05], curve: [[-0.609, 0.025], [-0.882, 0.28], [-1, 0.593]] },
  { start: [0.2, 0], curve: [[0.287, -0.413], [0.705, -0.508], [1, -0.539]] },
] as const;

/** Shows the object, transparent at first. */
export function fadeIn(game: Game, object: DisplayObject, duration: number, easing: EasingFunction = Easing.Linear): Tween {
  object.alpha = 0;
  object.visible = true;
  return game.tweens.to(object, { alpha: 1 }, { duration, easing, autoStart: false });
}

/** The object stays visible in the end, but transparent. */
export function fadeOut(game: Game, object: DisplayObject, duration: number, easing: EasingFunction = Easing.Linear): Tween {
  object.alpha = 1;
  return game.tweens.to(object, { alpha: 0 }, { duration, easing, autoStart: false });
}

export function slideTo(
  game: Game, object: DisplayObject, targetPosition: PointLike, duration = 200, easing: EasingFunction = Easing.Linear,
): Tween {
  const { x, y } = targetPosition;
  return game.tweens.to(object, { x, y }, { duration, easing, autoStart: false });
}

/** Up and down again, and as often more as it is repeated. Without a height, a tenth of the screen's. */
export function bounce(game: Game, object: DisplayObject, repeat = 0, bounceHeight = 0): Tween {
  const { y } = object;
  return game.tweens.sequence(object, [
    { values: { y: y - (bounceHeight || game.height / 10) }, duration: BOUNCE_STEP_MS },
    { values: { y }, duration: BOUNCE_STEP_MS },
  ], { repeat, autoStart: false });
}

/** To that share of the present size and back, until stopped. */
export function pulse(
  game: Game, object: DisplayObject, targetScale: number, duration = 200, easing: EasingFunction = Easing.Linear,
): Tween {
  const { width, height } = object;
  const options = { duration, easing, autoStart: false };
  const there = game.tweens.to(object, { width: width * targetScale, height: height * targetScale }, options);
  const back = game.tweens.to(object, { width, height }, options);
  there.chain(back).chain(there);
  return there;
}

/** Jolts the object about and puts it back. `severity` is the farthest jolt as a share of the screen's width. */
export function shake(game: Game, object: DisplayObject, amount = 0, severity = 0): Tween {
  const { x, y } = object;
  const farthest = game.width * (severity || 0.02);
  const offset = (): number => game.random.integer(-farthest, farthest);
  const move = (to: PointLike): Tween =>
    game.tweens.to(object, { x: to.x, y: to.y }, { duration: JOLT_MS, autoStart: false });

  const first = move({ x: x + offset(), y: y + offset() });
  let last = first;
  const jolts = amount || game.random.integer(JOLTS.least, JOLTS.most);
  for (let jolt = 1; jolt < jolts; jolt++) last = last.chain(move({ x: x + offset(), y: y + offset() }));
  last.chain(move({ x, y }));
  return first;
}

/** Shows and hides the object in turns. An odd number of times leaves it the other way round. */
export function blink(game: Game, object: DisplayObject, duration: number, times: number, autostart = true): Tween {
  const tween = game.tweens.to(object, {}, { duration, repeat: times, autoStart: autostart });
  tween.onRepeat.add(() => (object.visible = !object.visible));
  return tween;
}

/** Grows while it fades away. Gives both tweens, the scale's first. */
export function pulseFade(
  game: Game, object: DisplayObject, finalScale: number, duration: number, times = 0, autoStart = true,
): Tween[] {
  const options = { duration, repeat: times, autoStart };
  return [
    game.tweens.to(object.scale, { x: finalScale, y: finalScale }, options),
    game.tweens.to(object, { alpha: 0 }, { ...options, easing: Easing.Quart.In }),
  ];
}

/** Blends the object's tint into another. Always starts at once. */
export function tintTween(
  game: Game, tweenObj: DisplayObject, tint: number, duration = 500, ease: EasingFunction = Easing.Linear,
  _autoStart = false, delay = 0, repeat = 0, yoyo = false,
): Tween {
  const from = tweenObj.tint;
  const blend = { step: 0 };
  const tween = game.tweens.to(blend, { step: 100 }, { duration, easing: ease, delay, repeat, yoyo });
  tween.onUpdate.add(() => (tweenObj.tint = blendColors(from, tint, blend.step / 100)));
  return tween;
}

/** Swings about the angle. Gives the swing itself, which may be repeated; the way to its start runs once. */
export function wiggle(
  game: Game, tweenObj: DisplayObject, angle = 0, offsetAngle = 15, duration = 500, autoStart = true,
): Tween {
  const options = { duration, easing: Easing.Cubic.InOut };
  const swing = game.tweens.to(tweenObj, { angle: angle - offsetAngle }, { ...options, yoyo: true, autoStart: false });
  game.tweens.to(tweenObj, { angle: angle + offsetAngle }, { ...options, autoStart }).chain(swing);
  return swing;
}

/** One swing to both sides and back to rest. */
export function attentionWiggle(game: Game, tweenObj: DisplayObject, angle = 0, duration = 500): Tween {
  const rest = tweenObj.angle;
  const turn = (to: number, share: number): Tween =>
    game.tweens.to(tweenObj, { angle: to }, { duration: duration * share, easing: Easing.Cubic.InOut, autoStart: false });
  const first = turn(rest - angle, 0.25);
  first.chain(turn(rest + angle, 0.5)).chain(turn(rest, 0.25));
  return first.start();
}

export interface PopSpinParameters {
  /** Takes the stars; a new group on the world unless given. */
  parent?: Group;
  tweenMS?: number;
  spinMS?: number;
  iconWidth?: number;
}

/** Three spinning stars burst out, each with a trail. Resolves as soon as they are on their way. */
export async function popSpin(
  x: number, y: number, width: number, imageKey: string, trailKey: string, game: Game, parameters: PopSpinParameters = {},
): Promise<void> {
  const parent = parameters.parent ?? new Group(game);
  const duration = parameters.tweenMS || 600;
  const flight = { duration, interpolation: 'bezier' } as const;
  for (const { start, curve } of POP_STARS) {
    const from = { x: x + start[0] * width, y: y + start[1] * width };
    const pathX = curve.map(([unit]) => from.x + unit * POP_REACH * width);
    const pathY = curve.map(([, unit]) => from.y + unit * POP_REACH * width);

    const trail = parent.add(new Emitter(game, 0, 0, trailKey, { most: 50, life: 5000, scale: 0.5, alpha: 0.8 }));
    trail.emitX = from.x;
    trail.emitY = from.y;
    trail.start(10);
    game.tweens.to(trail, { emitX: pathX, emitY: pathY }, flight).onComplete.add(() => {
      game.tweens.to(trail, { alpha: 0 }, { duration: POP_FADE_MS });
      trail.stop();
    });

    const star = parent.add(new Sprite(game, from.x, from.y, imageKey));
    star.anchor.set(0.5);
    if (parameters.iconWidth) star.width = parameters.iconWidth;
    star.scale.y = star.scale.x;
    game.tweens.to(star, { angle: 360 }, { duration: parameters.spinMS || 750 });
    game.tweens.to(star, { x: pathX, y: pathY }, flight).onComplete.add(() => {
      game.tweens.to(star, { alpha: 0 }, { duration: POP_FADE_MS }).onComplete.add(() => star.destroy());
    });
  }
}

/** Each of red, green and blue by itself. */
export function blendColors(from: number, to: number, part: number): number {
  const channel = (shift: number): number => {
    const start = (from >> shift) & 0xff;
    const end = (to >> shift) & 0xff;
    return Math.min(255, Math.max(0, Math.round(start + (end - start) * part))) << shift;
  };
  return channel(16) | channel(8) | channel(0);
}
