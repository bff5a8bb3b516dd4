import { DisplayObject } from 'engine/display/DisplayObject';
import { EngineSignal } from 'engine/EngineSignal';
import { Sound } from 'engine/Sound';

/** What every state has of the game's own, and never destroys. */
const STATE_MEMBERS: ReadonlySet<string> = new Set([
  'game', 'make', 'add', 'camera', 'cache', 'input', 'sound', 'scale',
  'stage', 'state', 'time', 'tweens', 'world', 'particles', 'physics', 'load',
]);

export class MemoryUtil {
  /**
   * For debugging: warns of each own member that is still alive, and tells whether there was none. To be called at the
   * end of an object, after it has destroyed its members and before it lets go of them.
   */
  static checkAllDestroyed(obj: object): boolean {
    if ('stateName' in obj && obj.stateName) console.warn(`Checking state ${String(obj.stateName)}`);
    let allDestroyed = true;
    const complain = (problem: string, name: string, value: object): void => {
      console.warn(`${problem} '${name}'`, value);
      allDestroyed = false;
    };
    for (const [name, value] of Object.entries(obj) as [string, unknown][]) {
      if (STATE_MEMBERS.has(name)) continue;
      if (value instanceof DisplayObject && (value.exists || value.parent)) complain('Object not properly destroyed.', name, value);
      if (value instanceof EngineSignal && value.count > 0) complain('Signal not properly disposed.', name, value);
      if (value instanceof Sound && value.game) complain('Sound not properly disposed.', name, value);
    }
    return allDestroyed;
  }
}
