/** How a list of values is gone through: from one to the next, or as the control points of one curve. */
export type Interpolation = 'linear' | 'bezier';

/** The edges of display objects follow from their size, so they are written after all that may change it. */
const EDGES: ReadonlySet<string> = new Set(['left', 'right', 'top', 'bottom', 'centerX', 'centerY']);

/** One number of an object on its way from a start to one or more targets. */
export class Track {
  readonly isEdge: boolean;
  private path: number[] = [];
  private last = 0;

  constructor(readonly holder: object, readonly key: string, private readonly targets: readonly number[], private readonly interpolation: Interpolation) {
    this.isEdge = EDGES.has(key);
  }

  /** Takes the value as it stands now for the start; backwards, for the end of a way that starts at the target. */
  begin(isBackwards: boolean): void {
    const now = Number(Reflect.get(this.holder, this.key));
    this.path = isBackwards ? [...this.targets, now] : [now, ...this.targets];
  }

  write(progress: number): void {
    this.last = this.valueAt(progress);
    this.rewrite();
  }

  rewrite(): void {
    Reflect.set(this.holder, this.key, this.last);
  }

  private valueAt(progress: number): number {
    const { path } = this;
    const end = path.length - 1;
    if (progress === 0) return path[0];
    if (progress === 1) return path[end];
    if (this.interpolation === 'bezier') return curve(path, progress);
    const from = Math.min(Math.max(Math.floor(progress * end), 0), end - 1);
    return between(path[from], path[from + 1], progress * end - from);
  }
}

function between(a: number, b: number, part: number): number {
  return a + (b - a) * part;
}

function curve(points: readonly number[], part: number): number {
  if (points.length === 1) return points[0];
  return curve(points.slice(1).map((point, i) => between(points[i], point, part)), part);
}
