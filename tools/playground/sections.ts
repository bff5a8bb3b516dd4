import type { Screens } from 'corvail-common/state/addScreens';
import { componentScreens } from 'tools/playground/components/screens';
import { engineScreens } from 'tools/playground/examples/screens';

/** One example: its name is its address, its title stands in the menu and above the screen. */
export interface PlaygroundScreen {
  readonly name: string;
  readonly title: string;
  readonly code: Screens[string];
}

export interface Section {
  readonly title: string;
  readonly screens: readonly PlaygroundScreen[];
}

export const sections: readonly Section[] = [
  { title: 'Engine', screens: engineScreens },
  { title: 'Components', screens: componentScreens },
];

export function screenNamed(name: string): PlaygroundScreen | undefined {
  return sections.flatMap((section) => section.screens).find((screen) => screen.name === name);
}
