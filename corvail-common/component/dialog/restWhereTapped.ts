import type { DisplayObject } from 'engine/display/DisplayObject';
import { Group } from 'engine/display/Group';
import { type PointLike, Rectangle } from 'engine/geometry';

/** How far the place of a tap reaches across, as a share of the screen's width. */
const PLACE = 0.16;
const REST_MS = 1200;
const PAUSE_MS = 750;
/** For a question whose YES can't be taken back: a hand that taps on once a second has to pause as well. */
export const LONG_PAUSE_MS = 1300;

/**
 * For a question, from when its answers count: whoever taps on where the last button was would answer it unread. That
 * place stays deaf for a while, and beyond it only for a hand that has tapped on there since before the question came,
 * until that hand first pauses. Everything else answers at once.
 */
export function restWhereTapped(question: DisplayObject, pauseMs = PAUSE_MS): void {
  const { input, time, width } = question.game;
  const { lastPress } = input;
  const size = width * PLACE;
  const area = new Rectangle(-size / 2, -size / 2, size, size);
  const place = question.add(new Group(question.game, null));
  place.hitArea = area;
  place.inputEnabled = true;
  ({ x: place.x, y: place.y } = question.toLocal(lastPress));

  let pausedAt = lastPress.at + pauseMs;
  // Not told by the place itself: doors that still open may lie over it.
  const tapOn = ({ x, y }: PointLike): void => {
    if (time.now < pausedAt && area.contains(x - lastPress.x, y - lastPress.y)) pausedAt = time.now + pauseMs;
  };
  input.onPress.add(tapOn);
  const answerAfterPause = (): void => {
    if (time.now < pausedAt) {
      time.once(pausedAt - time.now, answerAfterPause);
      return;
    }
    input.onPress.remove(tapOn);
    place.destroy();
  };
  time.once(REST_MS, answerAfterPause);
}
