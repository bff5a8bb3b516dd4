/** Each star's place in shares of the width, how high it leaps, and its size. */
const STARS = [
  [0.04, 44, 16],
  [0.15, 86, 26],
  [0.27, 58, 18],
  [0.38, 116, 30],
  [0.5, 76, 20],
  [0.61, 126, 26],
  [0.73, 62, 20],
  [0.84, 98, 28],
  [0.96, 50, 16],
] as const;

/** Stars that leap up from behind a right answer. */
export function StarBurst({ color }: { color: string }) {
  return (
    <span class="starBurst" style={{ color }} aria-hidden="true">
      {STARS.map(([place, height, size]) => (
        <i key={place} style={{ '--place': place, '--height': `${height}px`, '--size': `${size}px` }} />
      ))}
    </span>
  );
}
