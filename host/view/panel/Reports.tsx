/*
 * Lists the latest reports, newest first, each with its time, its operation and its arguments as
 * JSON.
 */
import { reports } from '../../reports';
import { keepFocus } from './controls';

/**
 * `slice` copies this many from the end, so `reverse` leaves the shared list alone.
 */
const SHOWN = 100;

export const Reports = () => (
  <aside class="reports" onMouseDown={keepFocus}>
    <h2>What the game reported</h2>
    <ol>
      {reports.value.slice(-SHOWN).reverse().map(({ number, time, operation, args }) => (
        <li key={number}>
          <time>{new Date(time).toLocaleTimeString('en-GB')}</time> <b>{operation}</b>
          {args.length > 0 && <code>{args.map((value) => JSON.stringify(value)).join(', ')}</code>}
        </li>
      ))}
    </ol>
  </aside>
);
