import type { CSSProperties } from 'preact';

interface Props {
  /** The picture's address; the empty text shows nothing. */
  source: string;
  styles: string;
  style?: CSSProperties;
}

/** A picture that only decorates. */
export function Picture({ source, styles, style }: Props) {
  return source ? <img class={styles} style={style} src={source} alt="" draggable={false} /> : null;
}
