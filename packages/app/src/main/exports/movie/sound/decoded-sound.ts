/**
 * The samples of a sound file, read in order while a program decodes them. The beginning of what plays again and again is
 * kept: each play begins there.
 */
import { INPUT_GUARD, inputFile, startTool } from '../../../media-tools/run-tool.ts';

export const MOVIE_SAMPLE_RATE = 48_000;
/** Left and right, one after the other. */
export const CHANNELS = 2;

/** Half a minute takes 11 MB. */
const MOST_KEPT = 30 * MOVIE_SAMPLE_RATE;

export interface SoundPart {
  readonly path: string;
  /** Where in the file it begins, in seconds. */
  readonly start: number;
  readonly repeats: boolean;
}

export class DecodedSound {
  readonly #ffmpeg: string;
  readonly #part: SoundPart;
  readonly #signal: AbortSignal;
  readonly #kept: Float32Array[] = [];
  #keptLength = 0;
  #stream: SampleStream | undefined;

  constructor(ffmpeg: string, part: SoundPart, signal: AbortSignal) {
    this.#ffmpeg = ffmpeg;
    this.#part = part;
    this.#signal = signal;
  }

  /**
   * Both counted in samples of either side. Behind the end of the file there is silence.
   *
   * @param from counted from where the part begins
   */
  async read(from: number, count: number): Promise<Float32Array> {
    const samples = new Float32Array(count * CHANNELS);
    const known = this.#copyKept(from, samples);
    if (known === count) return samples;
    const at = from + known;
    if (this.#stream?.at !== at) {
      this.close();
      const { path, start } = this.#part;
      this.#stream = new SampleStream(this.#ffmpeg, path, start, at, this.#signal);
    }
    const fresh = samples.subarray(known * CHANNELS);
    await this.#stream!.fill(fresh);
    if (this.#part.repeats && at === this.#keptLength && at < MOST_KEPT) {
      this.#kept.push(fresh.slice());
      this.#keptLength += count - known;
    }
    return samples;
  }

  /** Another reading begins anew. */
  close(): void {
    this.#stream?.close();
    this.#stream = undefined;
  }

  #copyKept(from: number, target: Float32Array): number {
    let [start, copied] = [0, 0];
    for (const chunk of this.#kept) {
      const end = start + chunk.length / CHANNELS;
      const at = from + copied;
      if (at >= start && at < end) {
        const room = target.length / CHANNELS - copied;
        const piece = chunk.subarray((at - start) * CHANNELS, (Math.min(end, at + room) - start) * CHANNELS);
        target.set(piece, copied * CHANNELS);
        copied += piece.length / CHANNELS;
      }
      start = end;
    }
    return copied;
  }
}

class SampleStream {
  readonly #chunks: AsyncIterator<Buffer>;
  readonly #ending = new AbortController();
  readonly #ended: Promise<void>;
  #left: Buffer = Buffer.alloc(0);
  at: number;

  constructor(ffmpeg: string, path: string, start: number, at: number, signal: AbortSignal) {
    this.at = at;
    const seconds = start + at / MOVIE_SAMPLE_RATE;
    const words = [
      '-hide_banner',
      '-loglevel',
      'error',
      '-nostdin',
      ...(seconds > 0 ? ['-ss', seconds.toFixed(6)] : []),
    ];
    // A sound that begins later than its film has silence before it.
    const form = [
      '-map',
      '0:a:0',
      '-af',
      `aresample=${MOVIE_SAMPLE_RATE}:async=1:first_pts=0`,
      '-ac',
      String(CHANNELS),
    ];
    const { child, ended } = startTool(
      ffmpeg,
      [...words, ...INPUT_GUARD, '-i', inputFile(path), ...form, '-f', 'f32le', 'pipe:1'],
      AbortSignal.any([signal, this.#ending.signal]),
    );
    this.#chunks = child.stdout![Symbol.asyncIterator]() as AsyncIterator<Buffer>;
    this.#ended = ended.then(({ code, errors }) => {
      if (code !== 0) throw new Error(errors.trim() || `Movie encoding failed (${code})`);
    });
    this.#ended.catch(() => undefined); // told to the next reader
  }

  async fill(samples: Float32Array): Promise<void> {
    const bytes = new Uint8Array(samples.buffer, samples.byteOffset, samples.byteLength);
    let filled = 0;
    while (filled < bytes.length) {
      if (this.#left.length === 0) {
        const { value, done } = await this.#chunks.next();
        if (done) {
          await this.#ended;
          break;
        }
        this.#left = value;
      }
      const piece = this.#left.subarray(0, bytes.length - filled);
      bytes.set(piece, filled);
      filled += piece.length;
      this.#left = this.#left.subarray(piece.length);
    }
    this.at += samples.length / CHANNELS;
  }

  close(): void {
    this.#ending.abort(new Error('Nobody hears the sound any longer'));
    void this.#chunks.return?.()?.catch(() => undefined);
  }
}
