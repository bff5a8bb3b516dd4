/*
 * Spreads the channels of one round evenly over the screen and starts them together. Each channel
 * reports its completion once, and the report that brings the count to the target plays the sound
 * and fires roundCompleteSignal.
 */
import { Group } from 'engine/display/Group';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game as EngineGame } from 'engine/Game';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { EnergyBallChannel } from 'games/kovarra/minigame/energy-balls/EnergyBallChannel';

const MARGIN = 0.035;

/** The channels that one pair has to fill. */
export class Round extends Group {
  /** From left to right. */
  readonly channels: EnergyBallChannel[] = [];
  readonly roundCompleteSignal = new EngineSignal<[]>();
  readonly channelsToComplete: number;
  channelsCompleted = 0;

  constructor(game: EngineGame, numBalls: number, isTutorial: boolean, difficulty: number, shutdownSignal: ShutdownSignal) {
    super(game, null);
    this.channelsToComplete = numBalls;
    const margin = game.width * MARGIN;
    const spacing = (game.width - 2 * margin) / numBalls;
    for (let index = 0; index < numBalls; index++) {
      const channel = this.add(new EnergyBallChannel(game, isTutorial, difficulty, shutdownSignal));
      channel.x = margin + index * spacing;
      // Narrows a channel that is wider than its slot but never widens one. On a width of 1000,
      // five balls get slots of 930 / 5 = 186, so a channel 200 wide is scaled to 0.93; its height
      // stays as it is.
      channel.scale.x = Math.min(1, spacing / Math.max(channel.backplate.width, channel.ball.canisterImage.width));
      channel.channelCompleteSignal.addOnce(() => this.onChannelComplete());
      this.channels.push(channel);
    }
  }

  start(): void {
    for (const channel of this.channels) channel.start();
  }

  onChannelComplete(): void {
    this.channelsCompleted++;
    // An exact match lets the signal fire only on the report that reaches the target, not on
    // earlier ones.
    if (this.channelsCompleted !== this.channelsToComplete) return;
    this.game.sound.play('eb-all-charged');
    this.roundCompleteSignal.dispatch();
  }

  override destroy(): void {
    this.roundCompleteSignal.dispose();
    super.destroy();
  }
}
