import type { Random } from 'engine/Random';

/** What a player is for the ride: the keys of its phrases. */
export interface Role {
  readonly title: string;
  readonly description: string;
}

const ROLES: readonly Role[] = ['pilot', 'engineer', 'commander', 'maintenance', 'navigator'].map((role) => ({
  title: `outro.role_${role}`, description: `outro.role_${role}_description`,
}));

/** A role for each player. None comes twice before each has come once. */
export function dealRoles(players: number, random: Pick<Random, 'shuffle'>): Role[] {
  let pile: Role[] = [];
  return Array.from({ length: players }, () => {
    if (!pile.length) pile = random.shuffle([...ROLES]);
    return pile.pop()!;
  });
}
