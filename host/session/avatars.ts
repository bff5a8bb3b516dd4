const ANIMALS = ['frog', 'lion', 'elephant', 'rabbit', 'panda', 'parrot', 'moose', 'axolotl'];

/**
 * The players' pictures, by name. A player keeps the same animal from party to party, unless somebody before them has it
 * already.
 */
export function avatars(names: readonly string[]): string[] {
  const taken = new Set<string>();
  return names.map((name) => {
    const own = [...name].reduce((sum, letter) => sum + letter.charCodeAt(0), 0) % ANIMALS.length;
    const inTurn = [...ANIMALS.slice(own), ...ANIMALS.slice(0, own)];
    const animal = inTurn.find((each) => !taken.has(each)) ?? inTurn[0];
    taken.add(animal);
    return `avatars/${animal}`;
  });
}
