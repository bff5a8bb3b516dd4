/*
 * Checks the container's arithmetic, and that a failed parse leaves `superview` as it was.
 */
import { expect, it } from 'vitest';
import { OrblyContainer } from './orbly-container';

it('lays out boxes by their constraints, and keeps the last layout that could be read', () => {
  const container = new OrblyContainer();
  container.setupAutolayout(300, 100, ['H:|[menu(25%)][page]|', 'V:|[menu,page]|']);
  const { superview } = container;
  // 25% of 300 is 75, which leaves 225 for the page.
  expect(superview?.subViews).toMatchObject({ menu: { left: 0, width: 75, height: 100 }, page: { left: 75, width: 225 } });
  // The bracket is never closed, so parsing throws before `superview` is assigned.
  expect(() => container.setupAutolayout(300, 100, 'H:|[menu')).toThrow();
  expect(container.superview).toBe(superview);
  container.setupAutolayout(200, 100, '|[page]|');
  expect(container.superview).not.toBe(superview);
});
