/*
 * Checks the race packet against known texts and the attitude against readings on both sides of a
 * right angle.
 */
import { expect, test } from 'vitest';
import { attitude } from './attitude';
import { raceMessage } from './race';

// Race 1 after 39 s is packed as the bytes 0, 2, 0, 1, 39 before it becomes base64.
test.each([
  { race: 0, seconds: 0, data: 'AAIAAAA=' },
  { race: 1, seconds: 39, data: 'AAIAASc=' },
  { race: 8, seconds: 60, data: 'AAIACDw=' },
])('the installation announces race $race after $seconds s', ({ race, seconds, data }) => {
  expect(raceMessage(race, seconds)).toEqual({ experienceName: 'tvq-qh-kovarra-race', data });
});

test('the roll goes on smoothly while the phone turns past upright', () => {
  const degrees = (beta: number, gamma: number) => {
    const { roll, pitch } = attitude({ beta: (beta * Math.PI) / 180, gamma: (gamma * Math.PI) / 180 });
    return [roll, pitch].map((angle) => Math.round((angle * 180) / Math.PI));
  };
  expect(degrees(10, 89)).toEqual([89, 10]);
  // The browser tells the next two degrees of the same turn like this.
  expect(degrees(170, -89)).toEqual([91, 10]);
});
