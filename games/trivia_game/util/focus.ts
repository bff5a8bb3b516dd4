/** For an element's `ref`: takes the keyboard and a screen reader along to what is new on the screen. */
export const focus = (element: HTMLElement | null): void => element?.focus({ preventScroll: true });
