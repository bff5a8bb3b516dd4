import { rename, writeFile } from 'node:fs/promises';
import sharp from 'sharp';
import { make, type Order } from './render/make';

export interface Task extends Order {
  id: number;
  /** Where the files go, one for each ending. */
  targets: string[];
}

export interface Answer {
  id: number;
  error?: string;
}

// Each worker is a core's worth of work by itself.
sharp.concurrency(1);

async function work(task: Task): Promise<void> {
  const files = await make(task);
  await Promise.all(
    files.map(async (file, index) => {
      // Another process may be making the same file.
      const draft = `${task.targets[index]}.${process.pid}`;
      await writeFile(draft, file);
      await rename(draft, task.targets[index]);
    }),
  );
}

process.on('message', (task: Task) => {
  work(task).then(
    () => process.send?.({ id: task.id } satisfies Answer),
    (error: unknown) => process.send?.({ id: task.id, error: String(error) } satisfies Answer),
  );
});
