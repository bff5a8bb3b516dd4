/** What one part of the game tells another about the installation. */
export class Message {
  details: Record<string, unknown> = {};

  constructor(readonly type: string, readonly isBroadcast: boolean, readonly targetId = '') {}
}
