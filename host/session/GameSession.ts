import type { GamePage, HostLine } from '../bridge/line';
import { addReport } from '../reports';
import { settings } from '../settings';
import { wait } from '../wait';
import { operationsFor, type Operations } from './operations';
import { phone } from './phone';

const SLOW_ANSWER_MS = 3000;

/** One game's page, from its start until it goes: answers what the game asks, in the mood set in the panel, and raises its events. */
export class GameSession implements HostLine {
  private readonly subscriptions = new Set<string>();
  private readonly operations: Operations;

  constructor(
    readonly bundle: string,
    private readonly page: GamePage,
  ) {
    this.operations = operationsFor(this);
  }

  async ask(name: string, argsText: string): Promise<string> {
    const args: never[] = JSON.parse(argsText);
    addReport(name, args);
    const mood = settings.mood.value;
    if (mood === 'silent') return new Promise(() => {});
    if (mood === 'failing') throw new Error('The host failed');
    const answer = await this.answer(name, args);
    // What was asked is done at once, so a save is safe even when its answer comes late.
    if (mood === 'slow') await wait(SLOW_ANSWER_MS);
    return JSON.stringify(answer ?? {});
  }

  borrowsFocus(): boolean {
    return phone.question.value === null && document.hasFocus();
  }

  hears(event: string): boolean {
    return this.subscriptions.has(event);
  }

  /** Raises the event in the game's page, if the game has asked to hear it. */
  raise(event: string, payload: unknown = null): void {
    if (this.hears(event)) this.page.raise(event, JSON.stringify(payload));
  }

  subscribe(event: string): void {
    this.subscriptions.add(event);
  }

  unsubscribe(event: string): void {
    this.subscriptions.delete(event);
  }

  private answer(name: string, args: never[]): unknown {
    if (!Object.hasOwn(this.operations, name)) throw new Error(`The host knows no ${name}`);
    return this.operations[name](...args);
  }
}
