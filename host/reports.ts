import { signal } from '@preact/signals';

/** One thing that the open game told or asked the host. */
export interface Report {
  readonly number: number;
  readonly time: number;
  readonly operation: string;
  readonly args: readonly unknown[];
}

const MOST_REPORTS = 1000;

/** The latest last. */
export const reports = signal<readonly Report[]>([]);

export function addReport(operation: string, args: readonly unknown[]): void {
  const number = (reports.value.at(-1)?.number ?? 0) + 1;
  reports.value = [...reports.value.slice(1 - MOST_REPORTS), { number, time: Date.now(), operation, args }];
}

export function clearReports(): void {
  reports.value = [];
}
