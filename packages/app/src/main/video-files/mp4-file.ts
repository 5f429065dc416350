/** Writes encoded pictures into an MP4 file, whose index stands at its beginning: it plays before it is read to its end. */
import { EncodedPacket, EncodedVideoPacketSource, FilePathTarget, Mp4OutputFormat, Output } from 'mediabunny';
import type { FilmedPacket, PacketConfig } from '../../shared/contracts/movie-page.ts';
import { h264Level } from '../../shared/movie/h264-levels.ts';
import { MOVIE_COLORS, rewriteParameterSets, withOrderedPictures } from './parameter-sets.ts';

export interface Mp4Request {
  readonly path: string;
  readonly fps: number;
  /** The most packets that a track gets. */
  readonly frames: number;
  /** A picture, and maybe its matte. */
  readonly tracks?: 1 | 2;
  /** Called once, with the first failure. */
  readonly failed?: (error: Error) => void;
}

export type Mp4Packet = FilmedPacket & { readonly track?: number };

/** More packets than these don't wait in memory. */
const MUXER_QUEUE_LIMIT = 120;

export async function openMp4Muxer(request: Mp4Request): Promise<Mp4Muxer> {
  const output = new Output({
    format: new Mp4OutputFormat({ fastStart: 'reserve' }),
    target: new FilePathTarget(request.path),
  });
  const tracks = Array.from({ length: request.tracks ?? 1 }, () => {
    const source = new EncodedVideoPacketSource('avc');
    output.addVideoTrack(source, { frameRate: request.fps, maximumPacketCount: request.frames });
    return { source, last: -Infinity };
  });
  await output.start();
  return new Mp4Muxer(request, output, tracks);
}

/** Writes a whole film from the packets that come run by run. Nothing stays of one that fails. */
export async function writeMp4(
  request: Mp4Request,
  film: (write: (packets: readonly Mp4Packet[]) => Promise<void>) => Promise<void>,
): Promise<void> {
  const muxer = await openMp4Muxer(request);
  try {
    await film(async (packets) => {
      for (const packet of packets) muxer.add(packet);
      await muxer.room();
    });
    await muxer.finish();
  } catch (error) {
    await muxer.cancel();
    throw error;
  }
}

interface Track {
  readonly source: EncodedVideoPacketSource;
  /** The time of its last packet, in microseconds. */
  last: number;
}

class Mp4Muxer {
  readonly #request: Mp4Request;
  readonly #output: Output;
  readonly #tracks: readonly Track[];
  #queue: Promise<void> = Promise.resolve();
  #queued = 0;
  #waiting: (() => void)[] = [];
  #failure: Error | undefined;
  #isStopped = false;
  #finishing: Promise<void> | undefined;

  constructor(request: Mp4Request, output: Output, tracks: readonly Track[]) {
    this.#request = request;
    this.#output = output;
    this.#tracks = tracks;
  }

  /** Never waits and never fails: `finish` tells. */
  add(packet: Mp4Packet): void {
    this.#queued += 1;
    this.#queue = this.#queue.then(async () => {
      try {
        if (!this.#isStopped) await this.#write(packet);
      } catch (error) {
        this.#failure = error as Error;
        this.#isStopped = true;
        this.#request.failed?.(this.#failure);
      }
      this.#queued -= 1;
      if (this.#hasRoom) this.#wake();
    });
  }

  /** Settles when more packets may come. */
  async room(): Promise<void> {
    if (!this.#hasRoom) await new Promise<void>((settle) => this.#waiting.push(settle));
  }

  async finish(): Promise<void> {
    await this.#queue;
    if (this.#failure) throw this.#failure;
    this.#finishing ??= this.#output.finalize();
    await this.#finishing;
  }

  /** Never fails. */
  async cancel(): Promise<void> {
    this.#isStopped = true;
    this.#wake();
    await this.#queue;
    await (this.#finishing ?? this.#output.cancel()).catch(() => undefined);
  }

  get #hasRoom(): boolean {
    return this.#isStopped || this.#queued <= MUXER_QUEUE_LIMIT;
  }

  #wake(): void {
    for (const settle of this.#waiting.splice(0)) settle();
  }

  async #write({ track: number = 0, data, type, timestamp, duration, decoderConfig }: Mp4Packet): Promise<void> {
    const track = this.#tracks[number];
    if (!track) throw new Error(`A packet of track ${number}, where the video holds ${this.#tracks.length}`);
    if (timestamp < track.last) {
      throw new Error(
        `A packet of track ${number} at ${timestamp} µs comes after one at ${track.last} µs, where the video says its pictures come in decoding order`,
      );
    }
    track.last = timestamp;
    const packet = new EncodedPacket(data, type, timestamp / 1e6, duration / 1e6);
    const config = decoderConfig && writtenConfig(decoderConfig, this.#request);
    await track.source.add(packet, config && { decoderConfig: config });
  }
}

/** Encoders tell too low a level for fast pictures, and nothing of their order. */
function writtenConfig(
  { codec, codedWidth, codedHeight, description }: PacketConfig,
  { fps, frames }: Mp4Request,
): VideoDecoderConfig {
  const told = description?.[LEVEL] ?? Number.parseInt(codec.slice(-2), 16);
  const size = codedWidth && codedHeight ? { width: codedWidth, height: codedHeight } : undefined;
  const needed = size ? h264Level(size, fps) : told;
  const level = frames === 1 ? needed : Math.max(told, needed);
  const sets = description && rewriteParameterSets(description, (unit) => withLevel(withOrderedPictures(unit), level));
  if (sets) sets[LEVEL] = level;
  return {
    codec: `${codec.slice(0, -2)}${level.toString(16).padStart(2, '0')}`,
    ...(size && { codedWidth: size.width, codedHeight: size.height }),
    ...(sets && { description: sets }),
    colorSpace: MOVIE_COLORS,
  };
}

/** The byte of the level: behind the profile, in the record as in each of its sets. */
const LEVEL = 3;

function withLevel(unit: Uint8Array, level: number): Uint8Array {
  return unit.map((byte, at) => (at === LEVEL ? level : byte));
}
