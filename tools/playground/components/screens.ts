import { Bars } from 'tools/playground/components/Bars';
import { ButtonKinds } from 'tools/playground/components/ButtonKinds';
import { DesktopHost } from 'tools/playground/components/DesktopHost';
import { Fades } from 'tools/playground/components/Fades';
import { Fitting } from 'tools/playground/components/Fitting';
import { Motions } from 'tools/playground/components/Motions';
import { Plates } from 'tools/playground/components/Plates';
import { Scrolling } from 'tools/playground/components/Scrolling';
import { Shaking } from 'tools/playground/components/Shaking';
import { Slices } from 'tools/playground/components/Slices';
import { Typing } from 'tools/playground/components/Typing';
import { Typist } from 'tools/playground/components/Typist';
import type { PlaygroundScreen } from 'tools/playground/sections';

/** The screens that show the framework's components. */
export const componentScreens: readonly PlaygroundScreen[] = [
  { name: 'fades', title: 'Fades', state: Fades },
  { name: 'fitting', title: 'Fitting', state: Fitting },
  { name: 'typing', title: 'Typing', state: Typing },
  { name: 'bars', title: 'Radial bars', state: Bars },
  { name: 'plates', title: 'Backplates', state: Plates },
  { name: 'shaking', title: 'Shaking', state: Shaking },
  { name: 'motions', title: 'Ready-made tweens', state: Motions },
  { name: 'slices', title: 'Nine-slice', state: Slices },
  { name: 'button-kinds', title: 'Buttons', state: ButtonKinds },
  { name: 'keyboard', title: 'Keyboard', state: Typist },
  { name: 'scrolling', title: 'Scrolling', state: Scrolling },
  { name: 'desktop-host', title: 'Desktop host', state: DesktopHost },
];
