import { shake } from 'corvail-common/extension/Easing';
import { SoundUtil } from 'corvail-common/util/SoundUtil';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Sprite } from 'engine/display/Sprite';
import { TileSprite } from 'engine/display/TileSprite';
import type { Loader } from 'engine/Loader';
import type { Sound } from 'engine/Sound';
import type { BrackwellBaseState } from 'games/brackwell_mania/state/BrackwellBaseState';

const TRAIN_LOOP = 'corlin-train-loop';
const SOUND_FADE_MS = 500;
const BEHIND_CURTAIN_MS = 800;

/** The country that a running train goes through, and the rails under it. */
export function addTrainScenery({ game, add }: BrackwellBaseState): void {
  const { width, height } = game;
  // Explosions shake the screen, and would show what lies beyond its edges.
  const edge = width * 0.05;
  const ground = add.existing(new TileSprite(game, -edge, -edge, width + 2 * edge, height + 2 * edge, 'tiling-bg'));
  ground.tileScale.set(ground.width / ground.tileWidth, ground.height / ground.tileHeight);

  const addStrip = (key: string, thickness: number, speed: number): TileSprite => {
    const strip = add.existing(new TileSprite(game, 0, 0, width, thickness, key));
    const scale = thickness / strip.tileHeight;
    strip.tileScale.set(scale, scale);
    strip.autoScroll(-width * speed, 0);
    return strip;
  };
  addStrip('clouds', height * 0.5, 0.025);
  addStrip('bg-detail', height * 0.075, 0.05).bottom = height * 0.715;

  const rails = add.existing(new Sprite(game, width, height, 'track-sheet'));
  rails.anchor.set(1, 0.95);
  rails.height = height * 0.34;
  rails.scale.x = rails.scale.y;
  rails.animations.add('run', [0, 1, 2, 3, 4], 30, true);
  rails.play('run');
}

/** As all on the train does: up by a share of the screen's height, for ever. */
export function rumble(object: DisplayObject, share = 0.01, duration = 200): void {
  const { tweens, height } = object.game;
  tweens.to(object, { y: object.y - height * share }, { duration, easing: shake(0.1, 0.1), repeat: Infinity });
}

/**
 * To be called when all is there that the closed curtain will hide. It is drawn bit by bit, before anybody can open the
 * curtain: the screen shows itself sooner.
 */
export function drawBehindCurtain({ gameGroup, FADE_DURATION_MS }: BrackwellBaseState): void {
  gameGroup?.drawInTurn(BEHIND_CURTAIN_MS, FADE_DURATION_MS);
}

/** It stays for the next part. */
export function loadTrainSound(load: Loader): void {
  SoundUtil.loadSound(load, TRAIN_LOOP, 'assets/sound/corlin/train_loop');
}

/** Ends with the screen. */
export function startTrainSound({ sound, tweens, shutdownSignal }: BrackwellBaseState): Sound {
  const loop = sound.make(TRAIN_LOOP, { loop: true, volume: 0 }).play();
  tweens.to(loop, { volume: 1 }, { duration: SOUND_FADE_MS });
  shutdownSignal.addOnce(() => loop.destroy());
  return loop;
}

export function fadeTrainSound({ tweens }: BrackwellBaseState, loop: Sound): void {
  tweens.to(loop, { volume: 0 }, { duration: SOUND_FADE_MS });
}
