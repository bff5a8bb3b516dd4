import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import type { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';
import { addFullScreen } from 'games/kovarra/component/addFullScreen';
import { introOf } from 'games/kovarra/minigame/relay/introOf';
import { Lock, LockDifficulty } from 'games/kovarra/minigame/relay/locks/Lock';
import { RelayGameState } from 'games/kovarra/minigame/relay/RelayGameState';
import { playThrough, whileOpen } from 'corvail-common/state/sequence';

const IMAGES: Readonly<Record<string, string>> = {
  'lock-background': 'minigame/relay/locks/locks-background',
  'bg-frame': 'common/bg-frame',
  'lock-bar-target': 'minigame/relay/locks/bar_target',
  'lock-bar-background': 'minigame/relay/locks/bar_bg',
  'lock-bar': 'minigame/relay/locks/bar',
  'lock-bar-frame': 'minigame/relay/locks/bar-frame',
  'lock-arm': 'minigame/relay/locks/lock-arm',
  'lock-light': 'minigame/relay/locks/lock-light',
};
/** From the top. */
const DIFFICULTIES = [LockDifficulty.EASY, LockDifficulty.EASY, LockDifficulty.MEDIUM, LockDifficulty.MEDIUM, LockDifficulty.HARD];
/** From one lock's middle to the next, in shares of the screen's height. */
const DISTANCE = 0.175;
/** Behind the background, beside which a shaking screen looks. */
const WALL_COLOUR = 0x152258;

/** A repair of the relay: stop the bars of five locks over their zones. A miss opens the lock before again. */
export class LocksGameState extends RelayGameState {
  static readonly NUM_LOCKS = DIFFICULTIES.length;

  /** From the top. */
  locks: Lock[] = [];
  /** Takes the taps, wherever they are. */
  background!: Sprite;

  static override unloadAssets(game: EngineGame): void {
    for (const key of Object.keys(IMAGES)) game.cache.removeImage(key);
  }

  override init(): void {
    super.init();
    this.paintWall(WALL_COLOUR);
  }

  override preload(): void {
    super.preload();
    for (const [key, file] of Object.entries(IMAGES)) this.load.image(key, `assets/${file}.png`);
  }

  override create(): void {
    const { game, shutdownSignal } = this;
    this.background = addFullScreen(this, 'lock-background');
    this.background.inputEnabled = true;
    this.locks = DIFFICULTIES.map((difficulty, index) => {
      const lock = this.add.existing(new Lock(game, difficulty, shutdownSignal));
      lock.centerY = game.height * DISTANCE * (index + 1);
      // Every other arm comes from the left.
      if (index % 2 === 0) {
        lock.scale.x = -1;
        lock.x = game.width;
      }
      return lock;
    });
    addFullScreen(this, 'bg-frame');
    this.introText = introOf('locks');
    super.create();
  }

  override beginGame(): void {
    void this.locks[0].unlock();
    playThrough(this.play());
    super.beginGame();
  }

  async play(): Promise<void> {
    const { locks } = this;
    let open = 0;
    while (open < locks.length) {
      await PromiseUtil.signal(this.background.events.onPress, this.shutdownSignal);
      if (locks[open].tryLock()) {
        await whileOpen(this, locks[open].lock());
        open++;
      } else if (open > 0) {
        locks[open].clear();
        open--;
        this.sound.play('lockgame_incorrect');
      } else continue;
      if (open < locks.length) await whileOpen(this, locks[open].unlock());
    }
    if (this.isGamePlaying) this.onGameOver(true);
  }
}
