import { circle, randomSource } from '../svg';

/** Small stars all over the page down to a height, but none behind the small text under the emblem. */
export function starrySky(count: number, height: number, seed: number): string {
  const random = randomSource(seed);
  const stars = Array.from({ length: count }, () => ({ x: random() * 400, y: random() * height, size: random(), light: random() }));
  return stars
    .filter(({ x, y }) => x < 130 || x > 270 || y < 60 || y > 190)
    .map(({ x, y, size, light }) => circle(x, y, 0.5 + size * 1.2, { fill: light > 0.7 ? '#b8ecff' : '#fff', opacity: 0.3 + light * 0.5 }))
    .join('');
}
