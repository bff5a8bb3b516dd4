import { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import type { Sprite } from 'engine/display/Sprite';
import type { Tween } from 'engine/Tween';
import type { TweenOptions } from 'engine/Tweens';
import { even, falling, type Pose, rising, soft, type Toy, TOYS } from 'games/brackwell_mania/component/toys';

/** The portraits are drawn this large, whatever size their pictures have. */
const DRAWN = { width: 1080, height: 1589 };
const FEET = 0.88;
const INK = 0x2a1238;
const DEGREE = Math.PI / 180;
/** From the middle of the eyes down to below the mouth, in heights of an eye. */
const MOUTH = 1.3;
/** Of an eye, on both sides; the lids hide them too. */
const OUTLINES = 18;

const BREATH = { wide: 0.992, tall: 1.016, ms: 1250 };
const BLINK_MS = 110;
/** Between two blinks, in turn. */
const STARES_MS = [1700, 3100, 260, 4300, 2600];

const HOP: readonly Pose[] = [[80, 0, 1.06, 0.91, 0, rising], [150, 0.055, 0.97, 1.05, 3, rising], [130, 0, 1, 1, 0, falling], [60, 0, 1.05, 0.93, 0, even]];
const HOP_MS = HOP.reduce((sum, [ms]) => sum + ms, 0);
const MOST_HOPS = 5;
const SHIVER: readonly Pose[] = [
  [110, 0, 1.06, 0.9, 0, rising], ...[-5, 5, -5, 5, -4, 4, -3, 3].map((lean): Pose => [55, 0, 1.03, 0.95, lean, even]), [240, 0, 1, 1, 0, soft],
];

/** Makes a portrait that stands at its place breathe and blink, and act when there is a reason. Nobody has to wait for it. */
export class ToyLife {
  private readonly toy?: Toy;
  private readonly lids: Group;
  private readonly rest: { y: number; height: number; wide: number; tall: number };
  private movement?: Tween;
  /** With its eyes shut. */
  private isLaughing = false;

  constructor(private readonly portrait: Sprite, character: string) {
    this.toy = TOYS[character.toLowerCase()];
    this.turnAbout(0.5, this.toy?.middle ?? FEET);
    const { y, height, scale } = portrait;
    this.rest = { y, height, wide: scale.x, tall: scale.y };
    this.lids = portrait.add(this.drawLids());
    this.breathe();
    this.blink();
  }

  /** In its own way. Its `x` is free for whatever brings it. */
  enter(): void {
    if (this.toy) this.act(this.toy.entrance);
  }

  /** Hops and laughs for about so long. */
  cheer(ms: number): void {
    const hops = Math.min(MOST_HOPS, Math.max(1, Math.round(ms / HOP_MS)));
    this.act([...Array<typeof HOP>(hops).fill(HOP).flat(), [120, 0, 1, 1, 0, soft]], true);
  }

  shiver(): void {
    this.act(SHIVER);
  }

  /** Goes up until its mouth shows above that height, and stays there. It does nothing else meanwhile. */
  lookOver(top: number, tween: TweenOptions): void {
    const { portrait, rest, toy } = this;
    if (!toy?.eyes) return;
    const { at: [[, left], [, right]], height } = toy.eyes;
    const mouth = ((left + right) / 2 + height * MOUTH) / DRAWN.height;
    rest.y = Math.min(rest.y, top + (portrait.anchor.y - mouth) * rest.height);
    portrait.game.tweens.to(portrait, { y: rest.y }, tween);
  }

  /** Its place on the screen stays. */
  private turnAbout(x: number, y: number): void {
    const { portrait } = this;
    const { anchor, width, height } = portrait;
    portrait.x += (x - anchor.x) * width;
    portrait.y += (y - anchor.y) * height;
    anchor.set(x, y);
  }

  private act(poses: readonly Pose[], isLaughing = false): void {
    const { portrait, rest } = this;
    this.movement?.stop();
    this.isLaughing = this.lids.visible = isLaughing;
    this.movement = portrait.game.tweens.sequence(portrait, poses.map(([duration, rise, wide, tall, lean, easing]) => ({
      values: { y: rest.y - rise * rest.height, angle: lean, scale: { x: rest.wide * wide, y: rest.tall * tall } }, duration, easing,
    })));
    this.movement.onComplete.addOnce(() => {
      this.isLaughing = this.lids.visible = false;
      this.breathe();
    });
  }

  private breathe(): void {
    const { portrait, rest } = this;
    const scale = { x: rest.wide * BREATH.wide, y: rest.tall * BREATH.tall };
    this.movement = portrait.game.tweens.to(portrait, { scale }, { duration: BREATH.ms, easing: soft, yoyo: true, repeat: Infinity });
  }

  private blink(turn = 0): void {
    const { lids, portrait: { game: { time } } } = this;
    time.once(STARES_MS[turn % STARES_MS.length], () => {
      lids.visible = true;
      time.once(BLINK_MS, () => {
        lids.visible = this.isLaughing;
        this.blink(turn + 1);
      });
    });
  }

  /** They turn and stretch with the face. Their line is arched, so that eyes kept shut are a laugh. */
  private drawLids(): Group {
    const { portrait: { game, anchor, naturalWidth }, toy } = this;
    const lids = new Group(game, null);
    lids.visible = false;
    lids.scale.set(naturalWidth / DRAWN.width);
    if (!toy?.eyes) return lids;
    const { at: [left, right], width, height, lid, rim: [from, to] = [0, 360] } = toy.eyes;
    const radius = (height + OUTLINES) / 2;
    for (const [x, y] of [left, right]) {
      const eye = lids.add(new Graphics(game, x - anchor.x * DRAWN.width, y - anchor.y * DRAWN.height));
      eye.rotation = Math.atan2(right[1] - left[1], right[0] - left[0]);
      eye.scale.x = ((width + OUTLINES) / (height + OUTLINES)) * (x === left[0] ? 1 : -1);
      eye.beginFill(lid).arc(0, 0, radius, from * DEGREE, to * DEGREE).endFill();
      eye.lineStyle(12, INK).arc(0, height * 0.21, height * 0.36, Math.PI * 1.1, Math.PI * 1.9);
    }
    return lids;
  }
}
