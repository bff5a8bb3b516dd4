/*
 * Edits the party straight in its setting, so each keystroke is kept at once and there is nothing
 * to confirm. Rows are keyed by their place and not by name, so an input keeps its focus while its
 * name changes. The party can't shrink below one player or grow past MOST_PLAYERS here.
 */
import { pictureAddress } from '../pictureData';
import { avatars } from '../session/avatars';
import { MOST_PLAYERS, settings } from '../settings';

/**
 * One more than MOST_PLAYERS, so an unused name is left for whoever is added.
 */
const NEW_NAMES = ['Ada', 'Bruno', 'Cleo', 'Dimitri', 'Esperanza', 'Finn', 'Guinevere'];
const LONGEST_NAME = 20;

/** The party's names in turn order, to write, add and take away. */
export function PartyNames() {
  const names = settings.party.value;
  const pictures = avatars(names);
  // Takes a new array each time: a signal tells nobody of a change made inside its old one.
  const change = (changed: string[]) => (settings.party.value = changed);
  const newName = NEW_NAMES.find((name) => !names.includes(name)) ?? '';
  return (
    <ol class="party">
      {names.map((name, index) => (
        <li key={index}>
          <img src={pictureAddress(pictures[index])} alt="" />
          <input
            aria-label={`Player ${index + 1}`}
            value={name}
            maxLength={LONGEST_NAME}
            onInput={({ currentTarget }) => change(names.map((old, place) => (place === index ? currentTarget.value : old)))}
          />
          {names.length > 1 && (
            <button class="remove" aria-label={`Remove ${name}`} onClick={() => change(names.filter((_, place) => place !== index))}>×</button>
          )}
        </li>
      ))}
      {names.length < MOST_PLAYERS && (
        <li><button class="add" onClick={() => change([...names, newName])}>Add a player</button></li>
      )}
    </ol>
  );
}
