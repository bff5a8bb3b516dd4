/*
 * Gathers the engine's examples into one list, each with a name for the address, a title and the
 * class of its screen. sections.ts puts the list under "Engine" beside that of the components, and
 * screenNamed() searches both for the name that main.ts reads from the address. sections.ts
 * imports this list in turn, so PlaygroundScreen comes in by a type import, which is gone at run
 * time and leaves no circle between the two modules.
 */
import { Benchmark } from 'tools/playground/examples/Benchmark';
import { Bitmaps } from 'tools/playground/examples/Bitmaps';
import { Buttons } from 'tools/playground/examples/Buttons';
import { CameraShake } from 'tools/playground/examples/CameraShake';
import { CardStrip } from 'tools/playground/examples/CardStrip';
import { Dragging } from 'tools/playground/examples/Dragging';
import { Files } from 'tools/playground/examples/Files';
import { Fingers } from 'tools/playground/examples/Fingers';
import { Frames } from 'tools/playground/examples/Frames';
import { Masks } from 'tools/playground/examples/Masks';
import { Objects } from 'tools/playground/examples/Objects';
import { Particles } from 'tools/playground/examples/Particles';
import { PhysicsBoxes } from 'tools/playground/examples/PhysicsBoxes';
import { Pool } from 'tools/playground/examples/Pool';
import { SoundBoard } from 'tools/playground/examples/SoundBoard';
import { StateChange } from 'tools/playground/examples/StateChange';
import { Steering } from 'tools/playground/examples/Steering';
import { Texts } from 'tools/playground/examples/Texts';
import { Tiling } from 'tools/playground/examples/Tiling';
import { Timers } from 'tools/playground/examples/Timers';
import { TweenRace } from 'tools/playground/examples/TweenRace';
import type { PlaygroundScreen } from 'tools/playground/sections';

/**
 * A name has to be unique among the components' screens too: main.ts makes all names keys of one
 * object, where the later of two equal ones wins, while screenNamed() returns the first. It
 * needn't match the class: #strip finds the entry of CardStrip. Renaming an entry changes its
 * address, and the old one then leads to the menu.
 */
export const engineScreens: readonly PlaygroundScreen[] = [
  { name: 'objects', title: 'Objects and edges', state: Objects },
  { name: 'frames', title: 'Frames', state: Frames },
  { name: 'texts', title: 'Texts', state: Texts },
  { name: 'tweens', title: 'Tweens', state: TweenRace },
  { name: 'timers', title: 'Timers', state: Timers },
  { name: 'buttons', title: 'Buttons', state: Buttons },
  { name: 'drag', title: 'Drag', state: Dragging },
  { name: 'strip', title: 'Strip of cards', state: CardStrip },
  { name: 'fingers', title: 'Four fingers', state: Fingers },
  { name: 'steering', title: 'Held buttons', state: Steering },
  { name: 'masks', title: 'Masks', state: Masks },
  { name: 'bitmaps', title: 'Bitmaps', state: Bitmaps },
  { name: 'particles', title: 'Particles', state: Particles },
  { name: 'pool', title: 'Used again', state: Pool },
  { name: 'physics', title: 'Physics', state: PhysicsBoxes },
  { name: 'camera', title: 'Camera', state: CameraShake },
  { name: 'sounds', title: 'Sounds', state: SoundBoard },
  { name: 'files', title: 'Files and keys', state: Files },
  { name: 'states', title: 'Change of state', state: StateChange },
  { name: 'tiling', title: 'Tiling', state: Tiling },
  { name: 'benchmark', title: 'Benchmark', state: Benchmark },
];
