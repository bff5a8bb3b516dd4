import { SaveState } from 'corvail-common/save/SaveState';
import { storedCounts, type Counts } from 'corvail-common/save/storedCounts';

/** `String`, `Number` and `Boolean` stand for a field of that kind that has no value, and no stored key, until it is set. */
type Default = number | string | boolean | readonly unknown[] | Counts | typeof String | typeof Number | typeof Boolean;
type Defaults = Readonly<Record<string, Default>>;

type Value<D> = D extends typeof String ? string | undefined
  : D extends typeof Number ? number | undefined
  : D extends typeof Boolean ? boolean | undefined
  : D extends boolean ? boolean
  : D;
type Values<D> = { -readonly [K in keyof D]: Value<D[K]> };

/**
 * Which fields save the record when they are set, told by the shorter list. The others ride along with the next save.
 * What `ofOneRide` names is gone on the next ride.
 */
type SaveRule<D> = { readonly ofOneRide?: readonly (keyof D)[] } & ({ readonly savedAtOnce: readonly (keyof D)[] } | { readonly savedLater: readonly (keyof D)[] });

/** Families queue twice, an hour or days later. */
const SAME_RIDE_MS = 20 * 60_000;

/** Whether a record was stored on an earlier ride. The phone's clock may have been set back since. */
export function isFromEarlierRide(data: unknown): boolean {
  const { _savedAt } = Object(data) as { _savedAt?: unknown };
  return typeof _savedAt === 'number' && Math.abs(Date.now() - _savedAt) > SAME_RIDE_MS;
}

/**
 * The base of a game's save record, with its fields and what each holds at first:
 *
 *     class Progress extends savedFields({ numVisits: 0, queue: String, _plays: {} as Counts }, { savedAtOnce: ['queue'] }) {}
 *
 * The host stores `numVisits` as `_numVisits`; the game reads and sets it without the underscore. A name that begins
 * with one is the bare field, for the record's own methods and accessors. What was stored in another kind than the
 * default's counts as absent, and so does a damaged number: all of them are counts and places in lists, so they are
 * whole and never below the default.
 */
export function savedFields<D extends Defaults>(defaults: D, rule: SaveRule<D> = { savedLater: [] }) {
  class SavedFields extends SaveState {
    override parse(data?: unknown): this {
      const stored = new Map<string, unknown>(typeof data === 'object' && data !== null ? Object.entries(data) : []);
      const gone = (isFromEarlierRide(data) && rule.ofOneRide) || [];
      for (const [name, initial] of Object.entries(defaults)) {
        const field = fieldOf(name);
        if (gone.includes(name)) stored.delete(field);
        setField(this, field, restored(stored.get(field), initial));
      }
      return this;
    }
  }
  for (const name of Object.keys(defaults)) {
    const field = fieldOf(name);
    if (field === name) continue;
    const savesAtOnce = 'savedAtOnce' in rule ? rule.savedAtOnce.includes(name) : !rule.savedLater.includes(name);
    Object.defineProperty(SavedFields.prototype, name, {
      get(this: SavedFields) {
        return Reflect.get(this, field);
      },
      set(this: SavedFields, value: unknown) {
        setField(this, field, value);
        if (savesAtOnce) this.save();
      },
    });
  }
  return SavedFields as new () => SavedFields & Values<D>;
}

const fieldOf = (name: string): string => (name.startsWith('_') ? name : `_${name}`);

function setField(record: SaveState, field: string, value: unknown): void {
  if (value === undefined) Reflect.deleteProperty(record, field);
  else Reflect.set(record, field, value);
}

function restored(stored: unknown, initial: Default): unknown {
  if (typeof initial === 'function') return typeof stored === typeof initial() && !isDamaged(stored, 0) ? stored : undefined;
  if (Array.isArray(initial)) return Array.isArray(stored) ? stored : [...initial];
  if (typeof initial === 'object') return storedCounts(stored);
  if (typeof stored !== typeof initial || isDamaged(stored, Number(initial))) return initial;
  // A stored 0 or empty text means that nothing was there yet; a stored false is an answer.
  return typeof stored === 'boolean' ? stored : stored || initial;
}

const isDamaged = (stored: unknown, lowest: number): boolean =>
  typeof stored === 'number' && (!Number.isInteger(stored) || stored < lowest);
