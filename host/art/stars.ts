import { circle, randomSource } from 'tools/art/svg';

/** Small stars all over the page down to a height, but none where small texts and signs stand at the top. */
export function starrySky(count: number, height: number, seed: number): string {
  const random = randomSource(seed);
  const stars = Array.from({ length: count }, () => ({ x: random() * 400, y: random() * height, size: random(), light: random() }));
  return stars
    .filter(({ x, y }) => y > 190 || (y > 100 && (x < 130 || x > 270)))
    .map(({ x, y, size, light }) => circle(x, y, 0.5 + size * 1.2, { fill: light > 0.7 ? '#b8ecff' : '#fff', opacity: 0.3 + light * 0.5 }))
    .join('');
}
