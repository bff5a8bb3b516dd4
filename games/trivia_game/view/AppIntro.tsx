import type { ComponentChildren } from 'preact';

/** The text that stands alone on the page while the game loads. */
export function AppIntro({ children }: { children?: ComponentChildren }) {
  return <div class="appIntro H3W" role="alert">{children}</div>;
}
