/*
 * Looks up which recipe makes a requested path and returns the cached file, having it made by a
 * pool of child processes if it isn't there. Files are named by a hash of all that shapes them, so
 * a changed recipe gets a new name and nothing has to be invalidated. Tasks wait in a queue until
 * a worker is idle; a worker's answer or its end settles the promise of its task. New sources
 * replace the workers without interrupting those still drawing.
 */
import { fork, type ChildProcess } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { basename, join } from 'node:path';
import { readCatalogue, type Catalogue, type Entry } from './catalogue';
import { cacheFolder } from './compile';
import type { Answer, Task } from './worker';

interface Waiting {
  task: Task;
  resolve: () => void;
  reject: (error: Error) => void;
}

/**
 * Makes the named files of the games, each only once for the same recipe, on all cores. Its workers are processes, since
 * some drawings end the whole process that draws them.
 */
export class Studio {
  private readonly idle: ChildProcess[] = [];
  /**
   * Only workers of the current version. A dismissed one that is still drawing is found in `busy`
   * alone.
   */
  private readonly workers = new Set<ChildProcess>();
  private readonly queue: Waiting[] = [];
  private readonly busy = new Map<ChildProcess, Waiting>();
  private readonly running = new Map<string, Promise<void>>();
  private readonly catalogues = new Map<string, Promise<Catalogue>>();
  private version = '';
  private nextId = 0;

  /** What a game's sources make, as they were when they were first needed. */
  catalogue(bundle: string): Promise<Catalogue> {
    const known = this.catalogues.get(bundle);
    if (known) return known;
    const reading = readCatalogue(bundle);
    this.catalogues.set(bundle, reading);
    // A failed reading is dropped, so that the next request tries again.
    reading.catch(() => this.catalogues.delete(bundle));
    return reading;
  }

  /** Has all sources read anew, since some have changed. */
  forget(): void {
    this.catalogues.clear();
  }

  /**
   * The file in the cache that a path below the game's `assets/` is made into; null when nothing makes it. Fails with the
   * name of the file.
   */
  async file(bundle: string, path: string): Promise<string | null> {
    const catalogue = await this.catalogue(bundle);
    const { entries, faults } = catalogue;
    const entry = entries.get(path);
    // With failed modules the catalogue may be incomplete, so a missing entry can't be reported as
    // a path that nothing makes.
    if (!entry && faults.length > 0) throw new Error(`${bundle}/assets/${path} may be one of a module that failed: ${faults.join('; ')}`);
    if (!entry) return null;
    try {
      const targets = await this.produce(entry, catalogue);
      // For the name `ui/button` and the path `ui/button.png`, the rest after the dot is `png`,
      // whose position picks the target.
      return targets[entry.extensions.indexOf(path.slice(entry.name.length + 1))];
    } catch (error) {
      throw new Error(`${bundle}/assets/${path}: ${error instanceof Error ? error.message : String(error)}`, { cause: error });
    }
  }

  close(): void {
    for (const worker of [...this.workers, ...this.busy.keys()]) worker.kill();
    // Emptied before the exits are reported, so that `lose` hires no replacements.
    this.workers.clear();
    this.idle.length = 0;
  }

  private async produce({ name, extensions, recipe }: Entry, { codeFolder, version }: Catalogue): Promise<string[]> {
    const made = await recipe();
    if (version !== this.version) this.dismissWorkers();
    this.version = version;
    // The name is part of the key because an atlas writes it into its data file.
    const key = createHash('sha256')
      .update(version)
      .update(JSON.stringify([basename(name), extensions, made]))
      .digest('hex')
      .slice(0, 24);
    const folder = join(cacheFolder, 'files');
    const targets = extensions.map((extension) => join(folder, `${key}.${extension}`));
    if (targets.every((target) => existsSync(target))) return targets;
    // Nothing is awaited between this lookup and the `set` below, so two requests for the same key
    // can't both start a run.
    let run = this.running.get(key);
    if (!run) {
      mkdirSync(folder, { recursive: true });
      const fontFolder = join(cacheFolder, 'fonts');
      const task: Task = { id: this.nextId++, name: basename(name), extensions, recipe: made, targets, fontFolder };
      run = this.send(task, join(codeFolder, 'worker.cjs')).finally(() => this.running.delete(key));
      this.running.set(key, run);
    }
    await run;
    return targets;
  }

  /** Those at work finish first. */
  private dismissWorkers(): void {
    for (const worker of this.idle.splice(0)) worker.kill();
    // Busy workers leave the set here and are killed when they answer. They no longer count
    // towards the limit in `send`.
    this.workers.clear();
  }

  private send(task: Task, script: string): Promise<void> {
    return new Promise((resolve, reject) => {
      this.queue.push({ task, resolve, reject });
      if (this.idle.length === 0 && this.workers.size < availableParallelism()) this.hire(script);
      this.next();
    });
  }

  private hire(script: string): void {
    const worker = fork(script, { execArgv: [] });
    this.workers.add(worker);
    this.idle.push(worker);
    rest(worker);
    worker.on('message', ({ error }: Answer) => {
      const done = this.busy.get(worker);
      this.busy.delete(worker);
      if (this.workers.has(worker)) this.idle.push(worker);
      else worker.kill();
      if (error) done?.reject(new Error(error));
      else done?.resolve();
      // Has to come before `next`, which may give this worker a task and hold the process open for
      // it again; the other way round, the process could end during that task.
      rest(worker);
      this.next();
    });
    const lose = (reason: string): void => {
      // Both `error` and `exit` may report the same loss. `delete` is true just the first time, so
      // at most one replacement is hired.
      const wasOurs = this.workers.delete(worker);
      if (this.idle.includes(worker)) this.idle.splice(this.idle.indexOf(worker), 1);
      this.busy.get(worker)?.reject(new Error(reason));
      this.busy.delete(worker);
      if (wasOurs && this.queue.length > 0) this.hire(script);
      this.next();
    };
    worker.on('error', (error) => lose(error.message));
    worker.on('exit', (code, signal) => lose(`drawing it ended the process (${signal ?? code})`));
  }

  private next(): void {
    while (this.queue.length > 0 && this.idle.length > 0) {
      const worker = this.idle.pop();
      const waiting = this.queue.shift();
      if (!worker || !waiting) return;
      this.busy.set(worker, waiting);
      // While a task is out, the worker and its channel must both keep this process alive, or it
      // could end before the answer arrives.
      worker.ref();
      worker.channel?.ref();
      worker.send(waiting.task);
    }
  }
}

/** An idle worker keeps nobody from ending. */
function rest(worker: ChildProcess): void {
  worker.unref();
  worker.channel?.unref();
}
