import type { PlaygroundScreen } from 'tools/playground/sections';

/** The screens that show the framework's components. */
export const componentScreens: readonly PlaygroundScreen[] = [];
