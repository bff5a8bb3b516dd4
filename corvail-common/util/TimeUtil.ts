export class TimeUtil {
  /** Minutes, a colon and two-digit seconds, to the nearest second. */
  static toDigitalTime(timeMS: number): string {
    const time = Math.round(timeMS * 0.001);
    const seconds = String(time % 60).padStart(2, '0');
    return `${Math.floor(time / 60)}:${seconds}`;
  }
}
