import { Bars } from 'tools/playground/components/Bars';
import { Fades } from 'tools/playground/components/Fades';
import { Fitting } from 'tools/playground/components/Fitting';
import { Plates } from 'tools/playground/components/Plates';
import { Shaking } from 'tools/playground/components/Shaking';
import { Typing } from 'tools/playground/components/Typing';
import type { PlaygroundScreen } from 'tools/playground/sections';

/** The screens that show the framework's components. */
export const componentScreens: readonly PlaygroundScreen[] = [
  { name: 'fades', title: 'Fades', state: Fades },
  { name: 'fitting', title: 'Fitting', state: Fitting },
  { name: 'typing', title: 'Typing', state: Typing },
  { name: 'bars', title: 'Radial bars', state: Bars },
  { name: 'plates', title: 'Backplates', state: Plates },
  { name: 'shaking', title: 'Shaking', state: Shaking },
];
