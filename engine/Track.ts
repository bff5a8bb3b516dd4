/** How a list of values is gone through: from one to the next, or as the control points of one curve. */
export type Interpolation = 'linear' | 'bezier';

/** The edges of display objects, each with what is written to move it. */
const EDGES: Readonly<Record<string, 'x' | 'y' | undefined>> = {
  left: 'x', right: 'x', centerX: 'x', top: 'y', bottom: 'y', centerY: 'y',
};

/** Whatever has numbers to move. */
export type Holder = Record<string, unknown>;

type Write = (holder: Holder, value: number) => void;

/** What moves most often, each by its own name: written by a name that changes, a value takes several times as long. */
const WRITES: Readonly<Record<string, Write | undefined>> = {
  x: (holder, value) => (holder.x = value),
  y: (holder, value) => (holder.y = value),
  alpha: (holder, value) => (holder.alpha = value),
  angle: (holder, value) => (holder.angle = value),
};

/** One number of an object on its way from a start to one or more targets. */
export class Track {
  /** What an edge moves; undefined for other values. */
  readonly axis: 'x' | 'y' | undefined;
  private path: number[] = [];
  private last = 0;
  /** Where the object stood after an edge was written. */
  private place: unknown;
  private readonly writeValue: Write;

  constructor(private readonly holder: Holder, private readonly key: string, private readonly targets: readonly number[], private readonly interpolation: Interpolation) {
    this.axis = EDGES[key];
    this.writeValue = WRITES[key] ?? ((object, value) => (object[key] = value));
  }

  /** Takes the value as it stands now for the start; backwards, for the end of a way that starts at the target. */
  begin(isBackwards: boolean): void {
    const now = Number(this.holder[this.key]);
    this.path = isBackwards ? [...this.targets, now] : [now, ...this.targets];
  }

  write(progress: number): void {
    this.last = this.valueAt(progress);
    this.put();
  }

  /** Puts an edge right when the object's size has changed since, unless something else has moved the object. */
  correctEdge(): void {
    if (this.axis && this.holder[this.axis] === this.place) this.put();
  }

  private put(): void {
    this.writeValue(this.holder, this.last);
    if (this.axis) this.place = this.holder[this.axis];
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
