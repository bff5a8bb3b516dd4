import { Message } from 'games/kovarra/logic/comms/Message';

export class MessageType {
  static readonly RACE_ID = 'race_id';
}

/** A race that the installation announces; its time in ms since the epoch. */
export class RaceIdMessage extends Message {
  declare details: { raceId: number; raceTime: number };

  constructor(raceId: number, raceTime: number) {
    super(MessageType.RACE_ID, true);
    this.details = { raceId, raceTime };
  }
}
