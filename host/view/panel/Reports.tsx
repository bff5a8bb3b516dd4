import { reports } from '../../reports';
import { Section } from './controls';

const SHOWN = 60;

export const Reports = () => (
  <Section title="What the game reported">
    <ol class="reports">
      {reports.value.slice(-SHOWN).reverse().map(({ number, time, operation, args }) => (
        <li key={number}>
          <time>{new Date(time).toLocaleTimeString('en-GB')}</time> <b>{operation}</b>
          {args.length > 0 && <code>{args.map((value) => JSON.stringify(value)).join(', ')}</code>}
        </li>
      ))}
    </ol>
  </Section>
);
