// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import { grantAchievement, phone } from './phone';

test('an achievement that comes while another is shown takes its place, and goes in its turn', () => {
  vi.useFakeTimers();
  void grantAchievement('first', [], true);
  vi.advanceTimersByTime(2000);
  void grantAchievement('second', [], true);
  vi.advanceTimersByTime(2000);
  expect(phone.notice.value).toBe('second');
  vi.advanceTimersByTime(2000);
  expect(phone.notice.value).toBeNull();
  vi.useRealTimers();
});
