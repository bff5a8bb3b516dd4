import type { Game } from 'engine/Game';

/**
 * One screen of a game. There is one object for each key, made at its first start and kept, so `init` sets every field
 * anew. `create` may go on by itself: `update` runs from the end of its synchronous part on.
 */
export class State {
  /** Set, like `key`, before the first `init`. */
  game!: Game;
  key!: string;

  get add(): Game['add'] {
    return this.game.add;
  }

  get make(): Game['make'] {
    return this.game.make;
  }

  get camera(): Game['camera'] {
    return this.game.camera;
  }

  get cache(): Game['cache'] {
    return this.game.cache;
  }

  get input(): Game['input'] {
    return this.game.input;
  }

  get load(): Game['load'] {
    return this.game.load;
  }

  get sound(): Game['sound'] {
    return this.game.sound;
  }

  get stage(): Game['stage'] {
    return this.game.stage;
  }

  get state(): Game['state'] {
    return this.game.state;
  }

  get time(): Game['time'] {
    return this.game.time;
  }

  get tweens(): Game['tweens'] {
    return this.game.tweens;
  }

  get world(): Game['world'] {
    return this.game.world;
  }

  get physics(): Game['physics'] {
    return this.game.physics;
  }

  /** Takes what the state was started with. */
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- each state declares its own arguments
  init(...args: any[]): void {}

  /** Names the files that must be there before `create`. */
  preload(): void {}

  create(): void | Promise<void> {}

  update(): void {}

  /** What the state showed is still there, and is cleared away afterwards. */
  shutdown(): void {}

  /** Follows every `shutdown`, also one that failed: for base classes, whose end must not hang on a screen's own code. */
  afterShutdown(): void {}
}
