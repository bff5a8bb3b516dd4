/** More device pixels than these to a CSS pixel can't be told apart at arm's length, but cost an old phone its smoothness. */
const MOST_PIXELS_PER_CSS_PIXEL = 2;
const USUAL_WIDTH = 1080;
const USUAL_HEIGHT = 1920;

/** The canvas on the page, and the game's size in its own units, which stays as it was at the start. */
export class Screen {
  readonly canvas: HTMLCanvasElement | null = null;
  readonly width: number;
  readonly height: number;
  private readonly observer: ResizeObserver | null = null;
  private readonly refit = (): void => this.fit();

  constructor(private readonly parent: HTMLElement | null, width = USUAL_WIDTH, height?: number) {
    const page = this.pageSize();
    this.width = width;
    // A phone that still lies on its side is about to be held upright.
    this.height = height ?? (page ? Math.round((width * Math.max(page.width, page.height)) / Math.min(page.width, page.height)) : USUAL_HEIGHT);
    if (!parent) return;
    this.canvas = document.createElement('canvas');
    this.canvas.style.cssText = 'position: absolute; touch-action: none; user-select: none; -webkit-user-select: none;';
    if (parent !== document.body && getComputedStyle(parent).position === 'static') parent.style.position = 'relative';
    parent.append(this.canvas);
    this.fit();
    // A body is as high as what stands in it, and doesn't change with the window's height.
    addEventListener('resize', this.refit);
    if (typeof ResizeObserver === 'undefined') return;
    this.observer = new ResizeObserver(this.refit);
    this.observer.observe(parent);
  }

  /** Canvas pixels to a unit of the game: as fine as the device shows it, whichever way it is turned. */
  get resolution(): number {
    const page = this.pageSize();
    const ratio = page ? Math.max(this.ratioIn(page.width, page.height), this.ratioIn(page.height, page.width)) : 1;
    return (Math.round(this.width * ratio) * Math.min(devicePixelRatio || 1, MOST_PIXELS_PER_CSS_PIXEL)) / this.width;
  }

  destroy(): void {
    if (!this.canvas) return;
    removeEventListener('resize', this.refit);
    this.observer?.disconnect();
    this.canvas.remove();
  }

  /** As large as the page allows in the game's own proportions, in its middle. */
  private fit(): void {
    const page = this.pageSize();
    if (!page || !this.canvas) return;
    const ratio = this.ratioIn(page.width, page.height);
    const width = this.width * ratio;
    const height = this.height * ratio;
    // Half a pixel of rounding is no reason for a bar at the edge.
    const isFull = page.width - width < 1 && page.height - height < 1;
    const box = isFull ? { left: 0, top: 0, ...page } : { left: (page.width - width) / 2, top: (page.height - height) / 2, width, height };
    for (const [name, value] of Object.entries(box)) this.canvas.style.setProperty(name, `${value}px`);
  }

  private ratioIn(width: number, height: number): number {
    return Math.min(width / this.width, height / this.height);
  }

  private pageSize(): { width: number; height: number } | null {
    if (!this.parent) return null;
    // While a phone is turned, the canvas is still too wide: the window then gives the size of a page zoomed out.
    const { clientWidth, clientHeight } = this.parent === document.body ? document.documentElement : this.parent;
    const width = clientWidth || innerWidth;
    const height = clientHeight || innerHeight;
    return width && height ? { width, height } : null;
  }
}
