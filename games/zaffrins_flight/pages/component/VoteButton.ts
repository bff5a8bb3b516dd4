import { EngineSignal } from 'engine/EngineSignal';
import { Group } from 'engine/display/Group';
import type { Sprite } from 'engine/display/Sprite';
import type { VoteTicks } from 'games/zaffrins_flight/pages/component/VoteTicks';

/** An answer that shows its votes and tells of taps. What a tap does to the votes is the page's to decide. */
export abstract class VoteButton extends Group {
  readonly onSelectedSignal = new EngineSignal<[button: this]>();
  abstract readonly tickGroup: VoteTicks;

  get ticks(): readonly Sprite[] {
    return this.tickGroup.ticks;
  }

  get tickCount(): number {
    return this.ticks.length;
  }

  addTick(): void {
    this.tickGroup.addTick();
  }

  removeTick(): void {
    this.tickGroup.removeTick();
  }

  override destroy(): void {
    this.onSelectedSignal.dispose();
    super.destroy();
  }

  protected select(): void {
    this.game.sound.play('fk-sfx-ui-click');
    this.onSelectedSignal.dispatch(this);
  }
}
