import { hz, score, tapped, tune, type Note, type Score } from 'tools/art/score';

// A toy box tipped out on a fairground: a wheezy organ and a glockenspiel, ratchet, wood, tin and squeaky rubber.
// C major, 112 beats a minute. Right is a pop and glockenspiel, wrong a slide whistle and a squeak.

/** A sixteenth. */
const STEP = 0.134;
/** Two notes of one gesture. */
const QUICK = 0.085;

const wood = (pitch: number, at = 0, volume = 1): Note => ({ play: 'wood', at, pitch, volume });
const tin = (pitch: number, at = 0, volume = 0.5): Note => ({ play: 'tin', at, pitch, volume });
const wind = (at: number, length: number, pitch: number[], volume = 0.4, swell = [0.3, 1, 0]): Note => ({ play: 'air', at, length, pitch, volume, swell, width: 0.6 });
const squeak = (at: number, length: number, pitch: number[], volume = 0.5): Note => ({ play: 'squeak', at, length, pitch, volume, swell: [0.7, 1, 0.8] });
const slide = (at: number, length: number, pitch: number[], volume = 0.6): Note => ({ play: 'slide', at, length, pitch, volume });

const glock = (melody: string, at = 0, step = STEP, volume = 0.7): Note[] => tune('glock', step, melody, { at, volume });
const organ = (melody: string, at = 0, step = STEP, volume = 0.4, length = step * 0.92): Note[] => tune('organ', step, melody, { at, volume, length });

const ratchet = (at: number, count: number, gap = 0.05, volume = 0.4): Note[] =>
  Array.from({ length: count }, (_, index) => [tin(900 + 40 * index, at + index * gap, volume), wood(640 + 30 * index, at + index * gap, volume * 0.8)]).flat();
/** Somebody knocks on a box. */
const knock = (at: number, volume = 0.9): Note[] => [wood(430, at, volume), { play: 'card', at, pitch: 300, volume: volume * 0.7 }];
const pop = (at: number, pitch = 500, volume = 0.7): Note[] => [
  { play: 'slide', at, length: 0.05, pitch: [pitch * 0.7, pitch * 1.9], volume, swell: [1, 1, 0.3] },
  { play: 'card', at, pitch: pitch * 1.2, volume: volume * 0.8 },
];
const rip = (at: number, volume = 0.6): Note[] => [
  { play: 'air', at, length: 0.3, pitch: [1500, 2300, 3600], volume, width: 0.9, flutter: [46, 0.85], swell: [0.4, 1, 0.7] },
  ...tapped({ play: 'card', at, pitch: 380, volume: volume * 0.6 }, [0, 0.07, 0.13, 0.2, 0.26], 5),
];

const right = (at = 0): Note[] => [...pop(at, 500, 0.5), ...tune('glock', QUICK, 'E6 G6', { at: at + 0.03, volume: 0.9, grow: 0.3 })];
const wrong = (at = 0, top = 900): Note[] => [slide(at, 0.34, [top, top * 0.8, top * 0.45]), squeak(at + 0.36, 0.1, [760, 700, 430], 0.4)];
/** The fair's own turn: thirds that climb, an oompah under them, a bell at the end. */
const fanfare = (at = 0, step = STEP): Note[] => [
  ...tune('organ', step, 'E5 C5 F5 D5 G5', { at, length: step * 0.92, volume: 0.5, grow: 0.25 }),
  ...organ('C4 . D4 . G4', at, step, 0.35),
  ...glock('E6 C6 F6 D6 G6', at, step, 0.4),
  ...[1, 3].map((place) => wood(760, at + place * step, 0.35)),
  ...finale(at + 6 * step, step * 4),
];
const finale = (at: number, length = 0.5): Note[] => [
  ...tune('organ', STEP, 'C4+C5+E5+G5+C6', { at, length, volume: 0.27, swell: [1, 1, 0.85, 0.5] }),
  ...glock('G6 C7', at, 0.05, 0.5),
  { play: 'bell', at, pitch: hz('C6'), volume: 0.5 },
  ...tapped(tin(1150, at, 0.22), [0, 0.07, 0.14, 0.2], 6),
];

const roomy = { room: 0.45, drive: 1.5 };
const shining = { room: 0.4, plate: [0.16, 0.9] as [number, number], drive: 1.5 };

const click = (notes: Note[], more = {}): Score => score('click', notes, more);
const move = (notes: Note[], more = {}): Score => score('move', notes, { ...roomy, ...more });
const hit = (notes: Note[], more = {}): Score => score('hit', notes, { ...roomy, ...more });
const reward = (notes: Note[], more = {}): Score => score('reward', notes, { ...shining, ...more });

// These have one encoding in `ui` and the other beside it.
const clicks: Record<string, () => Score> = {
  ui_click: () => click([wood(hz('C6')), { play: 'glock', at: 0, pitch: hz('C6'), volume: 0.15, ring: 0.15 }]),
  back: () => click([wood(hz('G5')), wood(hz('D5'), 0.08, 0.9)]),
};

const hub = {
  'ui/typewriter_loop': () => score('loop', tapped({ play: 'block', at: 0.012, pitch: hz('E6'), volume: 0.8, ring: 0.5 }, [0, 0.067, 0.13, 0.21, 0.268, 0.34, 0.4, 0.475], 21), { loop: 4 * STEP, playedAt: 0.5 }),
  'hub/snd_unbox': () => reward([...rip(0), ...organ('D4+D5 E4+E5 G4+G5', 0.3, STEP, 0.4), ...glock('D6 E6 G6', 0.3, STEP, 0.3), { play: 'bell', at: 0.72, pitch: hz('C6'), volume: 0.9 }, ...organ('C5+E5', 0.72, STEP, 0.22, 0.6), ...pop(0.7, 450, 0.4)]),
  'hub/snd_node_upgrade': () => reward([...ratchet(0, 4, 0.067, 0.4), ...knock(0.29, 0.55), ...organ('E4+E5 G4+G5', 0.42, STEP, 0.4), ...organ('C4 E4', 0.42, STEP, 0.3), ...glock('E6 G6', 0.42, STEP, 0.5), { play: 'bell', at: 0.554, pitch: hz('G5'), volume: 0.4 }]),
  'hub/snd_node_complete': () => reward([...ratchet(0, 4, 0.067, 0.4), ...knock(0.29, 0.55), ...fanfare(0.42)]),
  // The bar gets faster, so do the clicks; a full bar takes 2.2 s.
  'quota/quota_filling': () =>
    hit([
      ...Array.from({ length: 30 }, (_, index) => {
        const at = 0.1 + 2.05 * (Math.acos(1 - index / 30) / (Math.PI / 2));
        return [tin(820 + 22 * index, at, 0.35), wood(560 + 18 * index, at, 0.3)];
      }).flat(),
      ...['C5', 'D5', 'E5', 'F5', 'G5', 'A5', 'B5'].flatMap((note, index) => glock(note, 0.1 + 2.05 * (Math.acos(1 - index / 7.5) / (Math.PI / 2)), STEP, 0.7)),
      { play: 'organ', at: 0.05, length: 2.15, pitch: [hz('C4'), hz('D4'), hz('G4')], volume: 0.16, swell: [0, 0.5, 1] },
    ]),
  'quota/quota_complete': () => reward([...tune('bell', 0.1, 'C6 C6 C6 . . C6', { volume: 0.6 }), ...organ('D4+D5 . F4+F5 G4+G5 B4+B5', 0.2, 0.12), ...glock('D6 . F6 G6', 0.2, 0.12), ...finale(0.92, 0.7)]),
};

const poster = {
  'poster/valid_location': () => hit([...knock(0, 0.5), ...right(0.02)]),
  // It springs back for a third of a second.
  'poster/invalid_location': () => hit([{ play: 'string', at: 0, pitch: hz('G4'), volume: 0.6, ring: 0.4 }, { ...slide(0.02, 0.34, [820, 640, 700, 520, 560, 400]), vibrato: [14, 60] }, squeak(0.36, 0.09, [700, 420], 0.35)]),
  'poster/jigsaw_complete': () => reward([wind(0, 0.25, [700, 2400], 0.25), ...knock(0.22), ...glock('E6', 0.34, STEP, 0.8), ...organ('G4+G5', 0.46, STEP, 0.5), ...tune('string', STEP, 'D5+F5', { at: 0.58, volume: 0.8 }), ...organ('G4+B4+G5', 0.7, STEP, 0.4), ...finale(0.88, 0.6)]),
  'poster/dart_fire': () => hit([...pop(0, 420, 1), { play: 'cushion', at: 0, pitch: [300, 170], volume: 1 }, wind(0.02, 0.35, [900, 2600, 3400], 0.6, [1, 0.5, 0])]),
};

/** Tin that gives way and springs back. */
const dent = (pitch: number, seed: number): Score =>
  hit([
    { play: 'pot', at: 0, pitch: [pitch * 1.25, pitch * 0.9, pitch], volume: 0.8 },
    tin(pitch * 1.5, 0, 0.8),
    ...tapped(tin(pitch * 2.1, 0.07, 0.25), [0, 0.05, 0.11], seed),
  ]);

const zorbo = {
  'zorbo/click_magnet': () => click([tin(760, 0, 0.8), { play: 'block', at: 0, pitch: hz('C5'), volume: 0.5, ring: 0.7 }], { playedAt: 0.5 }),
  'zorbo/magnet_loop': () =>
    score('loop', [{ play: 'hum', at: 0, pitch: hz('C4'), volume: 0.3, flutter: [7.5, 0.85] }, { play: 'hum', at: 0, pitch: hz('G4'), volume: 0.3, flutter: [3.75, 0.85], vibrato: [3.75, 40] }, ...tapped(tin(1250, 0.02, 0.05), [0, 0.13, 0.27, 0.4, 0.54, 0.67, 0.8, 0.94], 4)], { loop: 8 * STEP }),
  'zorbo/alien_hole': () => reward([...[0, 0.09, 0.17, 0.235, 0.29, 0.335, 0.37].map((at, index) => tin(620 + 70 * index, at, 0.4)), ...pop(0.41, 420), ...organ('E4+E5 G4+G5 . C5+E5+C6', 0.5, 0.11, 0.3, 0.2), ...glock('E6 G6 . G6+C7', 0.5, 0.11, 0.6)]),
  'zorbo/hit_wall_1': () => dent(392, 1),
  'zorbo/hit_wall_2': () => dent(466, 2),
  'zorbo/hit_wall_3': () => dent(349, 3),
};

/** A card with a new animal is turned: who may that be? */
const whoIsIt = (melody: string): Score => move([{ play: 'card', at: 0, pitch: 520, volume: 0.8 }, wind(0, 0.16, [1200, 2800], 0.2), ...organ(melody, 0.12, 0.11, 0.4), squeak(0.36, 0.13, [620, 1050], 0.5)]);

const porcell = {
  'porcell/correct': () => reward([...right(), ...organ('E4+E5 G4+G5 . E5+G5+C6', 0.03, QUICK, 0.28, 0.2), ...glock('. . . C7', 0.03, QUICK), ...tapped({ play: 'card', at: 0.3, pitch: 900, volume: 0.35 }, [0, 0.09, 0.17, 0.27, 0.35], 8)]),
  'porcell/incorrect': () => hit([...wrong(), { play: 'reed', at: 0.5, length: 0.22, pitch: [hz('E4'), hz('C4')], volume: 0.35 }]),
  'porcell/new_animal_1': () => whoIsIt('C5 E5'),
  'porcell/new_animal_2': () => whoIsIt('D5 F5'),
  'porcell/new_animal_3': () => whoIsIt('E5 G5'),
};

const kommo = {
  'kommo/kommo_move': () => move([{ play: 'slide', at: 0, length: 0.16, pitch: 1900, volume: 0.4, vibrato: [34, 110] }, ...tapped(tin(720, 0.08, 0.7), [0, 0.09, 0.18, 0.27], 12)]),
  'kommo/tick_correct': () => hit([...right(), { play: 'slide', at: 0.14, length: 0.2, pitch: 2093, volume: 0.22, vibrato: [34, 90] }]),
  'kommo/tick_incorrect': () => hit(wrong(0, 1000)),
  'kommo/crate_fall_correct': () => hit([...knock(0, 1), { play: 'cushion', at: 0, pitch: [300, 190], volume: 0.6 }, ...tapped(wood(560, 0.09, 0.7), [0, 0.09, 0.16, 0.21], 2), ...tapped({ play: 'card', at: 0.1, pitch: 420, volume: 0.5 }, [0, 0.12], 4)]),
};

const whirl = (pitch: number): Score => move([{ play: 'air', at: 0, length: 0.5, pitch: [pitch, pitch * 1.6, pitch * 2.6], volume: 0.8, width: 0.45, flutter: [9, 0.75], swell: [0.4, 1, 0.8, 0] }, { play: 'string', at: 0.42, pitch: hz('G4'), volume: 0.4, ring: 0.3 }]);
/** A rope that runs through a wooden ring. */
const heave = (pitch: number): Score => move([wind(0, 0.36, [pitch * 2.2, pitch * 3.4], 0.12, [0.6, 1, 0.2]), ...Array.from({ length: 6 }, (_, index) => wood(pitch + 45 * index, index * 0.06, 0.7)), squeak(0.1, 0.24, [pitch * 0.9, pitch * 1.3], 0.18)]);
const fall = (top: number): Score => move([wood(620, 0, 0.6), { play: 'slide', at: 0.04, length: 0.94, pitch: [top, top * 0.92, top * 0.72, top * 0.4], volume: 0.6, swell: [0.4, 1, 0.9, 0.5] }]);
const planks = (pitch: number, seed: number): Score => hit([...knock(0, 1.1), ...tapped(wood(pitch, 0.02, 0.8), [0, 0.05, 0.11, 0.15, 0.24, 0.36], seed), ...tapped({ play: 'block', at: 0.04, pitch: pitch * 1.4, volume: 0.4 }, [0, 0.1, 0.26], seed + 1)]);
const toss = (pitch: number): Score => move([wood(pitch, 0, 0.7), wind(0.01, 0.36, [pitch, pitch * 2.4, pitch * 4], 0.25, [1, 0.7, 0]), slide(0.03, 0.26, [pitch, pitch * 1.9], 0.45)]);

const corlin = {
  'corlin/throw_lasso_1': () => whirl(700),
  'corlin/throw_lasso_2': () => whirl(800),
  'corlin/throw_lasso_3': () => whirl(610),
  'corlin/pull_lasso_1': () => heave(520),
  'corlin/pull_lasso_2': () => heave(580),
  'corlin/pull_lasso_3': () => heave(465),
  'corlin/pull_crate': () => reward([...knock(0, 0.9), ...ratchet(0.04, 4, 0.05, 0.3), ...glock('C6 E6 G6 A6 C7', 0.22, 0.07), ...organ('C4+E5 . . . C5+E5+G5', 0.22, 0.07, 0.28, 0.25)]),
  'corlin/pull_target': () => hit([wood(620, 0, 0.9), ...right(0.04)]),
  'corlin/cracker_explode': () =>
    hit([
      { play: 'cushion', at: 0, pitch: [420, 160], volume: 1.6 },
      { play: 'air', at: 0, length: 0.4, pitch: [2600, 900, 500], volume: 1.4, width: 1, swell: [1, 0.35, 0.12, 0] },
      ...tapped({ play: 'card', at: 0.08, pitch: 900, volume: 0.6 }, [0, 0.06, 0.1, 0.17, 0.21, 0.3], 4),
      slide(0.3, 0.5, [1300, 1000, 480], 0.5),
      ...tapped(tin(900, 0.82, 0.4), [0, 0.07, 0.12], 2),
    ]),
  // Two bars: a puff on each eighth, and wheels over a joint.
  'corlin/train_loop': () =>
    score(
      'loop',
      Array.from({ length: 16 }, (_, index): Note[] => [
        { play: 'air', at: 0.02 + index * 2 * STEP, length: 0.17, pitch: [index % 4 ? 900 : 700, 1500], volume: index % 4 ? 0.4 : 0.7, swell: [1, 0.5, 0], width: 0.7 },
        ...(index % 4 === 2 ? [wood(470, 0.02 + index * 2 * STEP, 0.7), wood(520, 0.1 + index * 2 * STEP, 0.6)] : []),
        ...(index % 8 === 7 ? [tin(1150, 0.02 + index * 2 * STEP, 0.12)] : []),
      ]).flat(),
      { loop: 32 * STEP, room: 0.3 },
    ),
  'corlin/target_fall_1': () => fall(1250),
  'corlin/target_fall_2': () => fall(1400),
  'corlin/target_fall_3': () => fall(1110),
  'corlin/target_break_1': () => planks(560, 1),
  'corlin/target_break_2': () => planks(640, 5),
  'corlin/target_break_3': () => planks(500, 9),
  'corlin/target_basket': () => reward([{ play: 'card', at: 0, pitch: 420, volume: 1 }, ...pop(0.02), ...glock('E6 G6 . C7', 0.06, QUICK), ...organ('E4+E5 G4+G5 . E5+G5+C6', 0.06, QUICK, 0.25, 0.18)]),
  'corlin/toss_target_1': () => toss(520),
  'corlin/toss_target_2': () => toss(590),
  'corlin/toss_target_3': () => toss(465),
  'corlin/trotto_run': () =>
    score('loop', [0, 1, 2, 3].flatMap((stride) => [[0, 620, 0.9], [0.12, 740, 0.7], [0.22, 560, 1]].map(([at, pitch, volume]): Note => ({ play: 'block', at: 0.02 + stride * 3 * STEP + at, pitch: pitch * (1 + 0.02 * (stride % 2)), volume }))), { loop: 12 * STEP, room: 0.3 }),
};

const rub = (pitch: string): Score => move([squeak(0, 0.15, [hz(pitch) * 0.85, hz(pitch) * 1.12, hz(pitch)], 0.7)], { playedAt: 0.75 });
const burst = (pitch: number, seed: number): Score =>
  hit([
    { play: 'air', at: 0, length: 0.13, pitch: [3200, 900], volume: 1.5, width: 1, swell: [1, 0.3, 0] },
    { play: 'block', at: 0, pitch: [pitch * 1.6, pitch], volume: 1 },
    ...[0.1, 0.16, 0.21].map((at, index) => squeak(at, 0.05, [pitch * (2 - 0.2 * index), pitch * (1.6 - 0.2 * index)], 0.25)),
    ...tapped({ play: 'card', at: 0.26, pitch: 640, volume: 0.25 }, [0, 0.06], seed),
  ]);

const tavvi = {
  'tavvi/balloon_correct': () => hit([squeak(0, 0.09, [520, 980], 0.4), ...right(0.08)]),
  'tavvi/grab_balloon_1': () => rub('C5'),
  'tavvi/grab_balloon_2': () => rub('D5'),
  'tavvi/grab_balloon_3': () => rub('E5'),
  'tavvi/grab_balloon_4': () => rub('G5'),
  'tavvi/grab_balloon_5': () => rub('A5'),
  'tavvi/balloon_pop_1': () => burst(520, 1),
  'tavvi/balloon_pop_2': () => burst(610, 2),
  'tavvi/balloon_pop_3': () => burst(455, 3),
  'tavvi/countdown_beep': () => move([...organ('G5', 0, STEP, 0.5, 0.13), ...glock('G6', 0, STEP, 0.6), wood(780, 0, 0.5)]),
  'tavvi/volcano_explode': () =>
    hit([
      { play: 'air', at: 0, length: 0.42, pitch: [400, 700, 1500], volume: 0.5, width: 0.8, flutter: [17, 0.7], swell: [0.2, 1] },
      slide(0.05, 0.36, [420, 700, 1500], 0.35),
      { play: 'cushion', at: 0.42, pitch: [420, 150], volume: 2 },
      { play: 'air', at: 0.42, length: 1.1, pitch: [2400, 1000, 600, 420], volume: 1.6, width: 1, swell: [1, 0.5, 0.3, 0.12, 0] },
      ...[0.62, 0.78, 0.9, 1.06, 1.25].map((at, index) => squeak(at, 0.08, [1250 - 150 * index, 800 - 90 * index], 0.55)),
      ...tapped({ play: 'card', at: 0.7, pitch: 520, volume: 0.5 }, [0, 0.13, 0.21, 0.38, 0.52], 3),
      ...glock('G6 E6 C6', 1.4, 0.1, 0.3),
    ]),
};

const felt = {
  'grumbo/complete': () => reward([...tune('reed', 0.19, 'E4 C4 F4 D4 G4', { length: 0.17, volume: 0.8 }), ...glock('E6 C6 F6 D6 G6', 0, 0.19, 0.5), squeak(1.12, 0.1, [620, 900], 0.35), ...finale(1.4, 0.6)]),
  'grumbo/countdown_loop': () => score('loop', [wood(hz('G5'), 0.02), wood(hz('E5'), 0.02 + 4 * STEP, 0.9), { play: 'tin', at: 0.02 + 2 * STEP, pitch: 1300, volume: 0.08 }, { play: 'tin', at: 0.02 + 6 * STEP, pitch: 1240, volume: 0.08 }], { loop: 8 * STEP, room: 0.3 }),
  'grumbo/toggle': () => click([{ play: 'card', at: 0, pitch: 560, volume: 0.7 }, wind(0, 0.12, [900, 2400], 0.4), wood(hz('E5'), 0.07, 0.5)]),
  // A pencil, back and forth.
  'maribet/drawing_loop': () =>
    score('loop', [[0, 0.2], [0.23, 0.15], [0.41, 0.24], [0.69, 0.13], [0.85, 0.2]].map(([at, length], index): Note => ({ play: 'air', at: at + 0.01, length, pitch: index % 2 ? [3400, 2300] : [2100, 3600], volume: 0.7, width: 0.5, flutter: [38, 0.55], swell: [0.4, 1, 0.6] })), { loop: 8 * STEP }),
};

const sounds: Record<string, () => Score> = { ...hub, ...zorbo, ...porcell, ...kommo, ...corlin, ...tavvi, ...felt };

export default Object.fromEntries([
  ...Object.entries(clicks).flatMap(([name, recipe]) => [[`ui/${name}.m4a`, recipe], [`${name}.ogg`, recipe]]),
  ...Object.entries(poster).map(([name, recipe]) => [`${name}.ogg+mp4`, recipe]),
  ...Object.entries(sounds).map(([name, recipe]) => [`${name}.ogg+m4a`, recipe]),
]) as Record<string, () => Score>;
