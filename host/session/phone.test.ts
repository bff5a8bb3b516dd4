// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest';
import { grantAchievement, grants, phone } from './phone';

test('an achievement that comes while another is shown takes its place, and goes in its turn', () => {
  // Both grants run as far as their notice before they return, since nothing in grantAchievement
  // is awaited. The second notice starts at 2000 ms and cancels the first one's timer, due at 3500
  // ms. So it still stands at 4000 ms, ends at 5500 ms and is gone at 6000 ms.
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

test('an achievement is shown once to those who have it, by a name that people can read', async () => {
  const grant = async (players: string[]) => {
    // Without this, the name left over from the grant before would pass for a new notice.
    phone.notice.value = null;
    await grantAchievement('brackwellManiaEMX-brackwellSteadyAsARock', players, true);
    return phone.notice.value;
  };
  expect([await grant(['a']), await grant(['a']), await grant(['a', 'b'])]).toEqual(['Steady As A Rock', null, 'Steady As A Rock']);
  expect(grants.value.at(-1)?.players).toEqual(['a', 'b']);
  expect(grants.value.filter(({ achievement }) => achievement.startsWith('brackwell'))).toHaveLength(1);
});
