import { hz, score, tapped, tune, type Note, type Score } from 'tools/art/score';

// The warmest kitchen in the sky: kalimba, rubbed glasses, spoons on pots, a kettle, doors that breathe.
// D major pentatonic, 100 beats a minute. Right goes up and is struck, wrong goes down and is blown.

/** A sixteenth. */
const STEP = 0.15;
/** Two notes of one gesture. */
const QUICK = 0.09;

const spoon = (pitch: string, at = 0, volume = 1): Note => ({ play: 'wood', at, pitch: hz(pitch), volume });
const pot = (pitch: string, at = 0, volume = 0.6): Note => ({ play: 'pot', at, pitch: hz(pitch), volume });
const steam = (at: number, length: number, pitch: number[], volume = 0.4, swell = [0.2, 1, 0.6, 0]): Note => ({ play: 'air', at, length, pitch, volume, swell, width: 0.6 });
/** A pot lid that is put down and settles. */
const lid = (at = 0, volume = 0.5, pitch = 520): Note[] => [
  { play: 'lid', at, pitch, volume },
  ...tapped({ play: 'lid', at: at + 0.06, pitch: pitch * 1.04, volume: volume * 0.3, ring: 0.4 }, [0, 0.05, 0.09, 0.12], 3),
];
/** Something heavy that lands softly. The wooden knock is what a phone hears of it. */
const thump = (at: number, volume = 1): Note[] => [
  { play: 'cushion', at, pitch: [230, 150], volume },
  { play: 'wood', at, pitch: 410, volume: volume * 0.5, hard: 0.6 },
];

const kalimba = (melody: string, at = 0, step = STEP, volume = 1): Note[] => tune('kalimba', step, melody, { at, volume });
const glasses = (melody: string, at = 0, step = STEP, volume = 0.5): Note[] => tune('glass', step, melody, { at, volume });
const whistle = (melody: string, at: number, length: number, volume = 0.6): Note[] => tune('slide', length + 0.03, melody, { at, length, volume });

/** All strings of something homemade, from below. */
const strum = (at: number, volume = 0.3): Note[] => tune('string', 0.016, 'D4 A4 D5 F#5 A5', { at, volume });

const right = (at = 0): Note[] => [...tune('kalimba', QUICK, 'F#5 A5', { at, grow: 0.4 }), ...glasses('. A6', at, QUICK, 0.22)];
const wrong = (at = 0): Note[] => [...whistle('E5>D5 B4>A4', at, 0.17), { play: 'wood', at: at + 0.4, pitch: 390, volume: 0.35 }];
/** The family's call: four up, and glasses that are touched to it. */
const cheer = (at = 0, step = STEP): Note[] => [
  ...tune('kalimba', step, 'D5 E5 A5 B5 D6', { at, volume: 1.1, grow: 0.35 }),
  ...kalimba('D4 . A4 . D5', at, step, 0.4),
  ...glasses('. . . . D6+F#6 A6', at, step, 0.7),
  ...strum(at + 4 * step, 0.22),
];
/** A kettle that comes to the boil. */
const boil = (at: number, length: number, top: string, volume = 0.5): Note[] => [
  steam(at, length, [500, 900, 2600], 0.12 * volume, [0.1, 0.5, 1, 0]),
  { play: 'kettle', at: at + length * 0.25, length: length * 0.75, pitch: [hz(top) * 0.6, hz(top) * 0.9, hz(top), hz(top)], volume: volume * 1.6, swell: [0, 0.5, 1, 0.8] },
];

const roomy = { room: 0.5, drive: 1.5 };
const shining = { room: 0.4, plate: [0.22, 1.1] as [number, number] };

const click = (notes: Note[]): Score => score('click', notes);
const hit = (notes: Note[], more = {}): Score => score('hit', notes, { ...roomy, ...more });
const move = (notes: Note[], more = {}): Score => score('move', notes, { ...roomy, ...more });
const reward = (notes: Note[], more = {}): Score => score('reward', notes, { ...shining, drive: 1.5, ...more });

const interfaceSounds = {
  'ui/cta-button': () => click([spoon('A5'), { play: 'kalimba', at: 0.004, pitch: hz('D5'), volume: 0.3, ring: 0.12 }]),
  'ui/back': () => click([spoon('A5'), spoon('E5', 0.08, 0.9)]),
  'ui/intro-start': () =>
    reward(
      [
        ...tune('rubbed', 0.6, 'D5+A5 F#5 . B5+D6', { length: 2.3, volume: 0.3 }),
        ...kalimba('. . A4 D5 . E5 B5 . A5 F#5 . E5 . D5', 0, 0.2, 0.9),
        ...glasses('D6+A6', 2.6, STEP, 0.35),
      ],
      { plate: [0.3, 1.6] },
    ),
  'ui/intro-end': () => reward([...boil(0, 0.9, 'D6', 0.35), ...kalimba('A4 D5 F#5 E5 B5 . D6', 0.1, 0.12), ...lid(0.82, 0.35), ...glasses('D6+F#6 A6', 0.82, 0.12), ...strum(0.82)]),
  'hub/mission-dialog': () =>
    move([steam(0, 0.5, [600, 1700, 800], 0.4, [0.1, 1, 0.4, 0]), ...thump(0.42, 0.7), ...kalimba('D5+A5', 0.44, STEP, 0.6)]),
  'hub/button-appear': () => move([...thump(0, 0.35), ...kalimba('D5 A5', 0.02, 0.07, 0.9), steam(0, 0.2, [900, 2200], 0.15)]),
  'narrative/mission-brief-anim': () =>
    move([
      steam(0, 1.1, [500, 1500, 2200, 900], 0.3, [0, 0.8, 0.5, 0]),
      ...tune('rubbed', 0.5, 'A5 D6', { length: 0.8, volume: 0.5 }),
      ...tapped({ play: 'glass', at: 0, pitch: hz('D7'), volume: 0.12, ring: 0.3 }, [0, 0.1, 0.21, 0.34, 0.5, 0.7, 0.95], 5),
      ...kalimba('A5 . B5', 1, STEP, 0.8),
    ]),
  'narrative/mission-brief-cta-appear': () => move([...tune('kalimba', 0.1, 'F#5 A5', { grow: 0.3 }), spoon('A5', 0.1, 0.3)]),
  'narrative/mission-brief-text-loop': () =>
    score('loop', tapped({ play: 'wood', at: 0.012, pitch: hz('B5'), volume: 0.8 }, [0, 0.08, 0.15, 0.24, 0.31, 0.4, 0.47, 0.55], 11), { loop: 0.64, playedAt: 0.5 }),
};

const doors = {
  // The halves are quick at first; they meet after a second.
  'race/doors_close': () =>
    move([
      steam(0, 1, [2600, 1300, 700, 480], 0.6, [0.3, 1, 0.6, 0.35, 0.15]),
      ...tapped({ play: 'tin', at: 0, pitch: 640, volume: 0.12 }, [0.05, 0.16, 0.3, 0.48, 0.72], 2),
      ...thump(0.98, 1.5),
      spoon('D5', 1.09, 0.5),
      steam(1.02, 0.3, [1600, 700], 0.2),
    ]),
  'race/doors_open': () =>
    move([
      spoon('D5', 0, 0.6),
      ...thump(0.05, 0.7),
      steam(0.06, 1, [500, 900, 1900, 2800], 0.8, [0.5, 1, 0.6, 0.3, 0]),
      ...tapped({ play: 'tin', at: 0.1, pitch: 700, volume: 0.1 }, [0, 0.1, 0.24, 0.42, 0.66], 4),
    ]),
};

/** A part is put on: a lid, and a note of the kalimba. */
const fitted = (pitch: string): Score => hit([...lid(0, 0.45), ...thump(0, 0.4), ...kalimba(pitch, 0.05, STEP, 1.2)]);

const hub = {
  'hub/ship-fly-in': () =>
    hit([
      steam(0, 0.75, [900, 2600, 1200, 600], 0.3, [0.2, 1, 0.6, 0.1]),
      { play: 'kettle', at: 0, length: 0.62, pitch: [hz('D6'), hz('A5'), hz('D5')], volume: 0.7, swell: [0.6, 1, 0] },
      ...thump(0.55, 0.8),
      ...tapped({ play: 'pot', at: 0.58, pitch: hz('A5'), volume: 0.2 }, [0, 0.07, 0.16, 0.28], 6),
    ]),
  'hub/ship-take-off': () =>
    hit([...thump(0, 0.5), ...boil(0.05, 1.2, 'D6', 0.6), steam(0.35, 0.85, [400, 700, 1800, 3200], 0.3, [0, 0.6, 1, 0]), ...tapped({ play: 'pot', at: 0, pitch: hz('D5'), volume: 0.25 }, [0, 0.08, 0.15, 0.21, 0.26, 0.3], 8)]),
  'hub/click-minigame': () => click([spoon('A5'), pot('D6', 0.01, 0.25)].map((note) => ({ ...note, ring: 0.45 }))),
  'hub/click-launch': () => click([spoon('D6'), { play: 'lid', at: 0.004, pitch: 620, volume: 0.25, ring: 0.3 }]),
  'hub/upgrade_applied1': () => fitted('D5'),
  'hub/upgrade_applied2': () => fitted('F#5'),
  'hub/upgrade_applied3': () => fitted('A5'),
  // A shade, two words at half a second, the icon that lands at 1.1 s, then the prize.
  'hub/race_speed_increased': () =>
    reward([
      steam(0, 0.6, [500, 1400, 2400], 0.4, [0, 0.6, 1, 0]),
      ...kalimba('D5 E5 A5', 0.5, 0.12, 0.8),
      ...boil(0.4, 0.8, 'A5', 0.3),
      ...lid(1.1, 0.3),
      ...thump(1.1, 0.35),
      ...kalimba('B4+D5 . A5 B5 . D6', 1.25, 0.12),
      ...glasses('D6+F#6 A6', 1.85, 0.12),
      ...strum(1.85),
    ]),
  'hub/missions_prebar_fill': () => move([steam(0, 0.45, [700, 1900], 0.3, [0.1, 1, 0]), ...kalimba('D5 E5 F#5 A5', 0, 0.1, 0.7)]),
  'hub/missions_bar_fill': () => hit([...kalimba('D5 F#5 E5 A5 B5', 0, 0.09), ...glasses('. . . . D6', 0, 0.09, 0.4)]),
  // The words meet, the icon lands on them at 0.45 s.
  'hub/missions_complete_anim': () =>
    reward([steam(0, 0.3, [800, 2400], 0.4), spoon('D5', 0.02, 0.6), spoon('A5', 0.2, 0.6), ...lid(0.45, 0.35), ...thump(0.45, 0.4), ...cheer(0.6, 0.13), ...kalimba('A5 B5 . D6', 1.45, 0.13)]),
};

const puff = (pitch: string, next: string): Score =>
  move([{ play: 'card', at: 0, pitch: 420, volume: 0.6 }, steam(0.01, 0.32, [700, 1600, 3000], 0.3, [1, 0.7, 0]), ...tune('slide', 0.1, `${pitch}>${next}`, { at: 0.02, length: 0.22, volume: 0.55 })]);

const race = {
  'race/countdownbeep1': () => click([pot('A5', 0, 0.5), spoon('A5')].map((note) => ({ ...note, ring: 0.5 }))),
  'race/countdownbeep2': () => hit([pot('D6', 0, 0.5), spoon('D6'), ...kalimba('D5+A5+D6'), steam(0, 0.5, [900, 2800], 0.3)]),
  // Four bars over a simmering pot.
  'race/race_background_loop': () =>
    score(
      'loop',
      [
        { play: 'hum', at: 0, pitch: hz('D3'), volume: 0.06, flutter: [0.42, 0.9] },
        { play: 'hum', at: 0, pitch: hz('A4'), volume: 0.03, flutter: [0.84, 0.9] },
        { play: 'air', at: 0, pitch: [700, 1100, 800, 1300, 700], volume: 0.06, flutter: [3.33, 0.8], width: 0.7 },
        ...kalimba('D4 . A4 . E5 . D5 . . A4 . . F#5 . E5 . B3 . F#4 . D5 . B4 . . F#4 . . E5 . D5 .', 0.02, STEP, 0.6),
        ...kalimba('A3 . E4 . B4 . A4 . . E4 . . D5 . B4 . D4 . A4 . F#5 . E5 . . A4 . D5 . A4 . .', 4.82, STEP, 0.6),
        ...Array.from({ length: 32 }, (_, index) => spoon(index % 4 === 2 ? 'D5' : 'A5', 0.02 + index * 2 * STEP, index % 4 === 2 ? 0.4 : 0.16)),
      ],
      { loop: 64 * STEP, room: 0.3 },
    ),
  'race/hit_boost': () => hit([steam(0, 0.3, [900, 3400], 0.5, [1, 0.5, 0]), ...glasses('A5 D6 E6', 0, 0.06, 0.8), pot('D5', 0, 0.3)]),
  'race/race_complete': () =>
    reward([...lid(0, 0.35), ...thump(0, 0.4), steam(0, 0.5, [2600, 800], 0.2, [1, 0.4, 0]), ...kalimba('F#5 . A5 E5 . B5 . D6', 0.12, 0.13), ...kalimba('D4 . . A4 . . . D5', 0.12, 0.13, 0.6), ...glasses('D6+A6', 1.03), ...strum(1.03)]),
  'race/race_won': () =>
    reward([
      ...cheer(0),
      ...kalimba('B5 A5 . E5 F#5 . A5 B5 . D6', 0.9),
      ...kalimba('B4 . . A4 . . A4 . . D5', 0.9, STEP, 0.6),
      ...[0, 0.3, 0.6, 0.9, 1.2, 1.5, 1.8].flatMap((at) => [pot('D5', at, 0.2), spoon('A5', at + 0.15, 0.3)]),
      ...lid(2.25, 0.3),
      ...glasses('D6+F#6 A6 D7', 2.25, 0.12),
      ...strum(2.25, 0.4),
    ]),
  'race/race_not_won': () =>
    hit([...kalimba('A5 F#5 . E5 . F#5 A5', 0, 0.17), ...kalimba('D5 . . B4 . . A4', 0, 0.17, 0.5), ...tune('rubbed', 1, 'A5+D6', { at: 0.8, length: 0.9, volume: 0.2 })], shining),
  'pipes/probe_launch_1': () => puff('D5', 'A5'),
  'pipes/probe_launch_2': () => puff('E5', 'B5'),
  'pipes/probe_launch_3': () => puff('F#5', 'D6'),
};

/** A rock meets kitchenware: a bang, what falls over, and a wobble. */
const crash = (pitch: string, seed: number): Score =>
  hit([
    ...thump(0, 1.2),
    { play: 'pot', at: 0, pitch: [hz(pitch) * 1.15, hz(pitch)], volume: 0.9 },
    steam(0, 0.25, [1800, 500], 0.7, [1, 0.4, 0]),
    ...tapped({ play: 'tin', at: 0.09, pitch: hz(pitch) * 1.7, volume: 0.3 }, [0, 0.07, 0.17, 0.24, 0.36], seed),
  ]);

const asteroids = {
  'asteroids/collect-fuel': () => hit([{ play: 'slide', at: 0, length: 0.11, pitch: [420, 900], volume: 0.5 }, ...kalimba('B5 D6', 0.08, 0.07), ...glasses('. D6', 0.08, 0.07, 0.3)]),
  'asteroids/game-start': () => hit([...kalimba('D5 . E5 B5', 0, 0.12), ...boil(0.1, 0.8, 'A5', 0.35), steam(0.36, 0.6, [600, 2600], 0.25, [0.2, 1, 0]), pot('D5', 0.36, 0.5)]),
  'asteroids/hit-asteroid-0': () => crash('D4', 1),
  'asteroids/hit-asteroid-1': () => crash('E4', 2),
  'asteroids/hit-asteroid-2': () => crash('B3', 3),
  'asteroids/shield-down': () =>
    hit([
      { play: 'glass', at: 0, pitch: [hz('A5'), hz('E5')], volume: 0.7 },
      ...tapped({ play: 'glass', at: 0.03, pitch: hz('D7'), volume: 0.25, ring: 0.4 }, [0, 0.04, 0.1, 0.15, 0.24], 9),
      { play: 'slide', at: 0.08, length: 0.6, pitch: [hz('A5'), hz('F#5'), hz('A4')], volume: 0.45, vibrato: [9, 60] },
      steam(0.05, 0.65, [2400, 600], 0.35, [1, 0.5, 0]),
    ]),
};

/** A lever that goes through its notches. */
const notches = (melody: string): Note[] => [...tune('tin', 0.055, melody, { volume: 0.35 }), ...kalimba(melody, 0.005, 0.055, 0.8)];

const memory = {
  'memory/airlock_on': () => move([spoon('D5', 0, 0.6), steam(0.03, 0.42, [500, 2200, 1400], 0.7, [0.4, 1, 0.5, 0]), ...thump(0.4, 0.6)]),
  'memory/ventarm_on': () => move([...tapped({ play: 'tin', at: 0, pitch: 760, volume: 0.5 }, [0, 0.07, 0.14, 0.21], 4), { play: 'string', at: 0.27, pitch: hz('A4'), volume: 0.8, ring: 0.5 }, steam(0.27, 0.25, [1600, 900], 0.3)]),
  'memory/thruster_on': () => move([pot('D5', 0, 0.5), steam(0, 0.4, [400, 1500], 0.3, [0.6, 1, 0]), { play: 'hum', at: 0, length: 0.36, pitch: [hz('D4'), hz('A4')], volume: 0.5 }]),
  'memory/thruster_off': () => move([pot('A4', 0, 0.5), steam(0, 0.4, [1500, 400], 0.3, [1, 0.6, 0]), { play: 'hum', at: 0, length: 0.36, pitch: [hz('A4'), hz('D4')], volume: 0.5 }]),
  'memory/increase_power': () => move([...kalimba('D5 A5', 0, 0.08), pot('A5', 0.08, 0.3)]),
  'memory/decrease_power': () => move([...kalimba('A5 D5', 0, 0.08), pot('D5', 0.08, 0.3)]),
  'memory/increase_throttle': () => move(notches('D5 E5 F#5 A5 B5')),
  'memory/decrease_throttle': () => move(notches('B5 A5 F#5 E5 D5')),
  'memory/task_given': () => move([...glasses('A5 . A5', 0, QUICK, 0.9), spoon('D6', 0, 0.3)]),
  // Heard also when a probe lands.
  'memory/correct': () => hit([...right(), ...glasses('D6', 0.18, STEP, 0.35)], shining),
  'memory/incorrect': () => hit(wrong()),
  'memory/flash_correct_answer': () => move([...glasses('E6 . E6 . E6', 0, 0.1, 0.7), ...kalimba('E5 . E5 . E5', 0, 0.1, 0.5)]),
  'memory/complete': () => reward([...cheer(0, 0.13), ...kalimba('B5 . F#5 A5 . D6', 0.85, 0.13), ...kalimba('B4 . . A4 . D5', 0.85, 0.13, 0.6), ...lid(1.5, 0.3), ...glasses('D6+F#6', 1.5), ...strum(1.5)]),
};

const flip = (pitch: string): Score => click([{ play: 'block', at: 0, pitch: hz(pitch), volume: 0.9, ring: 0.8 }, { play: 'tin', at: 0.018, pitch: hz(pitch) * 1.5, volume: 0.25, ring: 0.6 }]);

const relay = {
  'relay/complete_microgame': () => reward(cheer(0, 0.11)),
  'relay/lockgame_correct': () => hit([{ play: 'tin', at: 0, pitch: 560, volume: 0.6 }, ...thump(0, 0.4), ...right(0.05)]),
  'relay/lockgame_incorrect': () => hit([{ play: 'string', at: 0, pitch: [hz('A4')], volume: 0.5, ring: 0.35 }, ...wrong(0.05)]),
  'relay/bar_charge': () => move([{ play: 'hum', at: 0, length: 0.24, pitch: [hz('D4'), hz('D5')], volume: 0.3 }, ...kalimba('E5 A5 B5', 0, 0.07)]),
  'relay/new_target': () => move([...glasses('B5', 0, STEP, 1), ...glasses('B5', 0.22, STEP, 0.3), { play: 'wood', at: 0, pitch: hz('B5'), volume: 0.3 }], { plate: [0.2, 0.7] }),
  'relay/target_1': () => move([spoon('E5', 0, 0.8), ...kalimba('E5')]),
  'relay/target_2': () => move([spoon('A5', 0, 0.8), ...kalimba('A5')]),
  'relay/click_switch1': () => flip('D5'),
  'relay/click_switch2': () => flip('E5'),
  'relay/click_switch3': () => flip('F#5'),
  'relay/click_switch4': () => flip('A5'),
  'relay/wrenchgame_tap_corrrect': () => hit([{ play: 'bell', at: 0, pitch: hz('D6'), volume: 0.4, ring: 0.3 }, { play: 'tin', at: 0, pitch: 900, volume: 0.5 }, ...kalimba('A5 B5', 0.03, 0.07)]),
};

const pipesAndDocking = {
  'pipes/tap_pipe': () => click([{ play: 'pot', at: 0, pitch: hz('E5'), ring: 0.4 }, spoon('B5', 0, 0.5)]),
  'docking/hold_start': () => move([spoon('D5', 0, 0.5), ...kalimba('D5 E5', 0, QUICK), ...glasses('. E6', 0, QUICK, 0.2)]),
  'docking/hold_fail': () => move(whistle('F#5>D5', 0, 0.24)),
  'docking/hold_progress': () =>
    score('loop', [{ play: 'hum', at: 0, pitch: hz('D4'), volume: 0.12, flutter: [1.67, 0.9] }, ...kalimba('D5 A5 E5 A5 F#5 A5 E5 A5', 0.02)], { loop: 8 * STEP, room: 0.3 }),
  'docking/hold_success': () => reward([...thump(0, 1), ...lid(0, 0.5), steam(0.02, 0.4, [2400, 700], 0.5, [1, 0.5, 0]), ...cheer(0.16, 0.12)]),
  'docking/movement_loop': () =>
    score(
      'loop',
      [
        { play: 'air', at: 0, pitch: [800, 1150, 950, 1300, 800], volume: 0.4, width: 0.5, flutter: [5, 0.7] },
        { play: 'hum', at: 0, pitch: hz('D4'), volume: 0.2, flutter: [1.25, 0.9] },
      ],
      { loop: 2.4 },
    ),
};

const energy = {
  'energy-balls/tap_bar_normal': () => click([{ play: 'block', at: 0, pitch: hz('D5') }, spoon('D6', 0, 0.3)]),
  'energy-balls/add_charge': () => hit([...tune('kalimba', 0.07, 'A5 E6', { volume: 1.2, grow: 0.5 }), steam(0, 0.18, [1200, 3600], 0.2), pot('A5', 0, 0.2)]),
  'energy-balls/remove_charge': () => hit([{ play: 'slide', at: 0, length: 0.34, pitch: [hz('D5'), hz('B4'), hz('E4')], volume: 0.6 }, steam(0, 0.4, [1800, 500], 0.4, [1, 0.5, 0]), ...thump(0.3, 0.5)]),
  'energy-balls/charge_bar': () => hit([...kalimba('D5 A5 B5', 0, 0.08), { play: 'tin', at: 0.24, pitch: 620, volume: 0.5 }, ...thump(0.24, 0.6), ...glasses('D6+A6', 0.25, STEP, 0.5)], shining),
  'energy-balls/all_charged': () => reward([...boil(0, 0.6, 'D6', 0.25), ...cheer(0.05, 0.12), ...kalimba('A5 . D6', 0.85, 0.12), ...glasses('F#6+D7', 1.09)]),
  'energy-balls/tap_too_quickly': () => hit([{ play: 'wood', at: 0, pitch: 420, volume: 0.8 }, { play: 'wood', at: 0.1, pitch: 350, volume: 0.8 }, ...whistle('D5>B4 A4>F#4', 0.02, 0.12)]),
};

const sounds: Record<string, () => Score> = { ...interfaceSounds, ...doors, ...hub, ...race, ...asteroids, ...memory, ...relay, ...pipesAndDocking, ...energy };

export default Object.fromEntries(Object.entries(sounds).map(([name, recipe]) => [`${name}.ogg+m4a`, recipe]));
