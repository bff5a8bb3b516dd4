import type { PlaygroundScreen } from 'tools/playground/sections';

/** The screens that show the framework's components. */
export const componentScreens: readonly PlaygroundScreen[] = [
  { name: 'fades', title: 'Fades', code: () => import('tools/playground/components/Fades') },
  { name: 'fitting', title: 'Fitting', code: () => import('tools/playground/components/Fitting') },
  { name: 'typing', title: 'Typing', code: () => import('tools/playground/components/Typing') },
  { name: 'bars', title: 'Radial bars', code: () => import('tools/playground/components/Bars') },
  { name: 'plates', title: 'Backplates', code: () => import('tools/playground/components/Plates') },
  { name: 'shaking', title: 'Shaking', code: () => import('tools/playground/components/Shaking') },
  { name: 'motions', title: 'Ready-made tweens', code: () => import('tools/playground/components/Motions') },
  { name: 'slices', title: 'Nine-slice', code: () => import('tools/playground/components/Slices') },
  { name: 'button-kinds', title: 'Buttons', code: () => import('tools/playground/components/ButtonKinds') },
  { name: 'keyboard', title: 'Keyboard', code: () => import('tools/playground/components/Typist') },
  { name: 'scrolling', title: 'Scrolling', code: () => import('tools/playground/components/Scrolling') },
  { name: 'desktop-host', title: 'Desktop host', code: () => import('tools/playground/components/DesktopHost') },
];
