/** Which frame of a movie is seen at a time, and where a decoder must begin so that this is the first one it gives. */
import { isRecord } from '@velmora/core/base/data/plain-data';

export interface FrameSeek {
  /** In seconds from the start of the file. */
  readonly seek: number;
  /** The frames between the key frame that the decoder begins with and the wanted one. */
  readonly before: number;
}

/** What the program says of a movie's packets and its start. */
export interface ProbedPackets {
  readonly packets?: readonly unknown[];
  readonly format?: { readonly start_time?: unknown };
}

/** Times are rounded when they are written. */
const ROUNDING = 0.000001;

/**
 * Null when there is no frame, or when only a part of the movie was read and the wanted one may lie before it.
 *
 * @param isPart the packets begin somewhere in the movie
 */
export function planFrameSeek(
  { packets = [], format }: ProbedPackets,
  toSeconds: (pts: number) => number,
  time: number,
  isPart: boolean,
): FrameSeek | null {
  const shown = packets.flatMap((packet) => {
    if (!isRecord(packet) || typeof packet.pts !== 'number') return [];
    const flags = String(packet.flags ?? '');
    return flags.includes('D') ? [] : [{ pts: packet.pts, isKey: flags.includes('K') }];
  });
  if (shown.length === 0) return null;
  const keys = new Set(shown.filter(({ isKey }) => isKey).map(({ pts }) => pts));
  const frames = [...new Set(shown.map(({ pts }) => pts))].sort((a, b) => a - b);
  const after = frames.findIndex((pts, index) => index > 0 && toSeconds(pts) > time + ROUNDING);
  const wanted = after < 0 ? frames.length - 1 : after - 1;
  if (wanted === 0) return isPart ? null : { seek: 0, before: 0 };

  const start = Number(format?.start_time);
  const middle = (toSeconds(frames[wanted - 1]!) + toSeconds(frames[wanted]!)) / 2;
  let key = wanted - 1;
  while (key > 0 && !keys.has(frames[key]!)) key -= 1;
  return { seek: Math.max(0, middle - (Number.isFinite(start) ? start : 0)), before: wanted - key };
}
