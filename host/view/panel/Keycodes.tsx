import { signal } from '@preact/signals';
import { useEffect } from 'preact/hooks';
import { Section } from './controls';

const FOLDER = '/games/kovarra/assets/code-redeem';
/** The sheet has one symbol after the other in a row. */
const SYMBOLS = 12;

const codes = signal<readonly (readonly number[])[]>([]);

async function readCodes(): Promise<void> {
  const response = await fetch(`${FOLDER}/codes.json`);
  if (response.ok) ({ codes: codes.value } = await response.json());
}

/** The codes that hang in the queue of the space game, for its party to find. */
export function Keycodes() {
  useEffect(() => void readCodes(), []);
  return (
    <Section title="Keycodes in the queue" isOpen>
      <ol class="keycodes">
        {codes.value.map((code) => (
          <li key={code.join()} role="img" aria-label={`Symbols ${code.map((symbol) => symbol + 1).join(', ')}`}>
            {code.map((symbol, place) => (
              <i
                key={place}
                style={{ backgroundImage: `url(${FOLDER}/queue_symbols.png)`, backgroundPositionX: `${(100 * symbol) / (SYMBOLS - 1)}%` }}
              />
            ))}
          </li>
        ))}
      </ol>
    </Section>
  );
}
