import type { PointLike } from 'engine/geometry';
import { Random } from 'engine/Random';
import { MazeScreen } from 'games/brackwell_mania/minigame/hurlwing/MazeScreen';
import type { Flight, MazeTrial } from 'games/brackwell_mania/tools/maze/MazeTrial';
import type { Ways } from 'games/brackwell_mania/tools/maze/Ways';

export const STEP_S = 1 / 60;
export const NO_HANDS: readonly boolean[] = [false, false, false, false];
/** Where each magnet pulls, by its number. */
const PULLS = [[-1, -1], [1, -1], [1, 1], [-1, 1]] as const;
/** The magnets of each player, the left one first. */
const PLAYERS = [{ magnets: [3, 2], side: 1 }, { magnets: [0, 1], side: -1 }] as const;
/** People reckon with an alien of middling weight. */
const BRAKE = MazeScreen.PULL_FORCE * 60 * 0.65;
const LONGEST_S = 60;

type Span = readonly [least: number, most: number];

interface Skill {
  /** Seconds before the first press, from seeing to pressing, between two changes of mind, until a mistake is noticed. */
  look: Span;
  react: Span;
  pause: Span;
  notice: Span;
  /** How much of the reaction they foresee. */
  ahead: number;
  /** Speeds they dare on a straight and at a corner, and what they don't bother to correct. */
  top: number;
  turn: number;
  dead: number;
  /** How often a change takes the other magnet. */
  wrong: number;
}

export const PAIRS = {
  novice: { look: [0.9, 2], react: [0.28, 0.4], pause: [0.25, 0.45], notice: [0.4, 0.8], ahead: 0.45, top: 480, turn: 230, dead: 90, wrong: 0.12 },
  practised: { look: [0.3, 0.6], react: [0.25, 0.34], pause: [0.12, 0.22], notice: [0.3, 0.5], ahead: 0.9, top: 950, turn: 300, dead: 60, wrong: 0.03 },
} satisfies Record<string, Skill>;

interface Change {
  time: number;
  left: boolean;
  right: boolean;
}

/** Seconds that two people take to bring the alien to the hatch; a minute when they give up. */
export function playLevel(trial: MazeTrial, ways: Ways, pair: keyof typeof PAIRS, seed: number, from: Flight = trial.start): number {
  const random = new Random(seed);
  const skill: Skill = { ...PAIRS[pair] };
  const within = ([least, most]: Span): number => random.between(least, most);
  trial.flight = from;
  const look = within(skill.look);
  const people = PLAYERS.map((player) => ({ ...player, mind: look + 0.3 * random.real(), hands: '', coming: [] as Change[] }));
  const held = [...NO_HANDS];
  for (let step = 0; step < LONGEST_S / STEP_S; step++) {
    const time = step * STEP_S;
    if (step % 60 === 0 && time > 8) takeCare(skill);
    for (const person of people) {
      const [leftMagnet, rightMagnet] = person.magnets;
      while (person.coming.length > 0 && person.coming[0].time <= time) {
        const [change] = person.coming.splice(0, 1);
        held[leftMagnet] = change.left;
        held[rightMagnet] = change.right;
      }
      if (time < person.mind) continue;
      const react = within(skill.react);
      const want = wish(trial, ways, skill, held, react);
      // One's own corners help when they lie on the wished side; straight sideways takes a magnet of each player.
      const helps = want.y === 0 || want.y === person.side;
      let left = helps && (want.x < 0 || (want.x === 0 && want.y !== 0));
      let right = helps && (want.x > 0 || (want.x === 0 && want.y !== 0));
      const hands = `${left}${right}`;
      person.mind = time + 0.05;
      if (hands === person.hands) continue;
      person.hands = hands;
      person.mind = time + within(skill.pause);
      if (left !== right && random.real() < skill.wrong) {
        [left, right] = [right, left];
        person.hands = '';
        person.mind = time + within(skill.notice);
      }
      person.coming.push({ time: time + react, left, right });
    }
    if (trial.step(held)) return time;
  }
  return LONGEST_S;
}

/** Who keeps missing goes slower. */
function takeCare(skill: Skill): void {
  skill.top = Math.max(300, skill.top * 0.96);
  skill.turn = Math.max(150, skill.turn * 0.96);
  skill.ahead = Math.min(0.9, skill.ahead + 0.03);
}

/** To which of eight sides they want to pull now, if at all. */
function wish(trial: MazeTrial, ways: Ways, skill: Skill, held: readonly boolean[], react: number): PointLike {
  const { speedX, speedY } = trial.flight;
  const here = trial.middle;
  const time = react * skill.ahead;
  const [pullX, pullY] = [0, 1].map((axis) => PULLS.reduce((sum, pull, id) => sum + (held[id] ? pull[axis] : 0), 0) * BRAKE);
  let then = { x: here.x + speedX * time + (pullX * time * time) / 2, y: here.y + speedY * time + (pullY * time * time) / 2 };
  if (!ways.sees(here, then)) then = here;
  const aim = ways.aim(then);
  if (!aim) return { x: 0, y: 0 };
  const way = { x: aim.point.x - then.x, y: aim.point.y - then.y };
  const bend = { x: aim.next.x - aim.point.x, y: aim.next.y - aim.point.y };
  const length = Math.hypot(way.x, way.y) || 1;
  const straight = (bend.x * way.x + bend.y * way.y) / length / (Math.hypot(bend.x, bend.y) || 1);
  const corner = skill.turn * (1.2 + Math.max(-0.4, straight));
  const speed = aim.isHatch ? skill.top : Math.min(skill.top, Math.sqrt(corner ** 2 + 2 * BRAKE * length * 0.7));
  const change = { x: (way.x / length) * speed - (speedX + pullX * time), y: (way.y / length) * speed - (speedY + pullY * time) };
  if (Math.hypot(change.x, change.y) < skill.dead) return { x: 0, y: 0 };
  const eighth = Math.round(Math.atan2(change.y, change.x) / (Math.PI / 4)) * (Math.PI / 4);
  return { x: Math.round(Math.cos(eighth)), y: Math.round(Math.sin(eighth)) };
}
