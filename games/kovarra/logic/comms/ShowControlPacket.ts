import { base64ToByteArray } from 'corvail-common/util/MathUtil';

/** What the installation broadcasts about its show, over and over while the show runs. */
export interface ShowControlPacket {
  interID: number;
  directed: boolean;
  RFU: number;
  /** 0 while the installation is idle, otherwise the race that it runs, counted from 1. */
  seqID: number;
  /** Seconds since the show began; missing in a packet that was cut short. */
  seqTime?: number;
}

const MIN_BYTES = 4;

export function readShowControlPacket(data: string): { bytes: number[]; packet: ShowControlPacket } {
  const bytes = [...base64ToByteArray(data)];
  if (bytes.length < MIN_BYTES) throw new Error(`A packet of ${bytes.length} bytes is too short.`);
  const [high, low, flags, seqID, seqTime] = bytes;
  return { bytes, packet: { interID: high * 256 + low, directed: (flags & 0x80) !== 0, RFU: flags & 0x7f, seqID, seqTime } };
}
