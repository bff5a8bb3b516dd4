/*
 * Draws a disc on a canvas and fills it up to the given share, then tells the parent. Mounting
 * prepares the canvas and starts a timer; its callback draws the first step, and each step
 * requests the next frame until the share is reached.
 */
import { Component, createRef } from 'preact';

interface Props {
  /** Share of right answers, in per cent. */
  percentage: number;
  strokeColor: string;
  remainingStrokeColor: string;
  /** The ring has reached its share. */
  onFilled: () => void;
}

const SIZE = 130;
const CENTER = SIZE / 2;
const RADIUS = 52;
const FULL_CIRCLE = 2 * Math.PI;
/**
 * Canvas angles start at three o'clock and grow clockwise, so a quarter turn back puts the start
 * at the top.
 */
const TWELVE_O_CLOCK = -Math.PI / 2;
const START_DELAY_MS = 1000;

/** A disc that fills clockwise, by one per cent a frame. */
export class ScoreRing extends Component<Props> {
  private readonly canvas = createRef<HTMLCanvasElement>();
  private timer?: ReturnType<typeof setTimeout>;
  private frame = 0;

  override componentDidMount(): void {
    this.drawArc();
  }

  /**
   * Stops both the waiting timer and a requested frame; otherwise the animation would go on and
   * call onFilled for a view that is gone.
   */
  override componentWillUnmount(): void {
    clearTimeout(this.timer);
    cancelAnimationFrame(this.frame);
  }

  drawArc(): void {
    const canvas = this.canvas.current!;
    const context = canvas.getContext('2d');
    if (!context) return;
    // Drawn in the pixels of the screen, so that the edge is sharp on a phone.
    const scale = Math.ceil(devicePixelRatio);
    // Setting the size resets the context, so scaling has to follow. A ratio of 2.625 rounds up to
    // 3 and gives 390 pixels, while the drawing code keeps counting in 130.
    canvas.width = canvas.height = SIZE * scale;
    context.scale(scale, scale);
    this.arcBorder(context);
    this.timer = setTimeout(() => this.animatedArc(context, 0), START_DELAY_MS);
  }

  render() {
    return <canvas ref={this.canvas} class="ring" width={SIZE} height={SIZE} aria-hidden="true" />;
  }

  private arcBorder(context: CanvasRenderingContext2D): void {
    context.fillStyle = context.strokeStyle = this.props.remainingStrokeColor;
    context.beginPath();
    context.arc(CENTER, CENTER, RADIUS, 0, FULL_CIRCLE);
    context.fill();
    context.stroke();
  }

  private animatedArc(context: CanvasRenderingContext2D, percent: number): void {
    context.clearRect(0, 0, SIZE, SIZE);
    this.arcBorder(context);
    context.fillStyle = context.strokeStyle = this.props.strokeColor;
    context.beginPath();
    context.moveTo(CENTER, CENTER);
    context.arc(CENTER, CENTER, RADIUS, TWELVE_O_CLOCK, TWELVE_O_CLOCK + (FULL_CIRCLE * percent) / 100);
    context.closePath();
    context.fill();
    // At zero the path is just a line from the centre to the top, which a stroke would make
    // visible.
    if (percent > 0) context.stroke();
    const next = percent + 1;
    // Fractions round up: for 66.7 the last step drawn is 67. For 0 the empty disc is drawn once
    // and onFilled follows at once.
    if (next < this.props.percentage + 1) this.frame = requestAnimationFrame(() => this.animatedArc(context, next));
    else this.props.onFilled();
  }
}
