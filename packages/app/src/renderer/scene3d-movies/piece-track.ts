/**
 * A piece as it plays: two films, decoded side by side a little ahead of what shows. Frames that belong together have the
 * same time. A film that repeats goes on without a gap.
 */
import { ALL_FORMATS, Input, UrlSource, type VideoSample, VideoSampleSink } from 'mediabunny';
import type { PieceMovie } from '../../shared/scene3d-movies/manifest.ts';

/** A picture and its matte. */
export type PiecePair = readonly [picture: VideoSample, matte: VideoSample];

interface TimedPair {
  readonly pair: PiecePair;
  /** In seconds since the film began, the repeated ones counted. */
  readonly time: number;
}

/** What decodes from a time on, until the track is asked for another one. */
interface Feed {
  readonly from: number;
  isStopped: boolean;
  /** There is room for more. */
  wake: () => void;
}

/** How many pairs are decoded ahead. */
const MOST_AHEAD = 6;
/** Farther ahead than this it's faster to begin anew at a key frame. In seconds. */
const LONGEST_SKIP = 1;
/** Of times, in seconds: much less than a frame. */
const TOLERANCE = 0.002;

export class PieceTrack {
  readonly #movie: PieceMovie;
  readonly #landed: () => void;
  readonly #failed: (error: unknown) => void;
  readonly #input: Input;
  readonly #sinks: Promise<readonly VideoSampleSink[]>;
  #queue: TimedPair[] = [];
  /** The time that was asked for last. */
  #wanted = 0;
  #feed: Feed | undefined;

  /**
   * @param landed called when a pair comes that somebody may wait for
   * @param failed called once; the track shows nothing from then on
   */
  constructor(url: string, movie: PieceMovie, landed: () => void, failed: (error: unknown) => void) {
    this.#movie = movie;
    this.#landed = landed;
    this.#failed = failed;
    this.#input = new Input({ source: new UrlSource(url), formats: ALL_FORMATS });
    this.#sinks = this.#input.getVideoTracks().then((tracks) => {
      if (tracks.length !== 2) {
        throw new Error(`A 3D video needs its picture and its matte, two video tracks: ${url}`);
      }
      return tracks.map((track) => new VideoSampleSink(track));
    });
    this.#sinks.catch(() => undefined); // the feed tells
    this.#begin(0);
  }

  /** What shows at the time: nothing while it is being decoded. The pair is good until the next call. */
  at(seconds: number): PiecePair | undefined {
    const { frames, rendition, kind } = this.#movie;
    const repeats = kind === 'video' && this.#movie.loopStart !== undefined;
    const time = repeats ? seconds : Math.min(seconds, (frames - 1) / rendition.fps);
    const first = this.#queue[0]?.time ?? this.#feed?.from ?? Infinity;
    const last = this.#queue.at(-1)?.time ?? first;
    if (time < first - TOLERANCE || time > last + LONGEST_SKIP) this.#begin(time);
    this.#wanted = time;
    this.#passOver();
    this.#feed?.wake();
    return this.#queue[0]?.pair;
  }

  /** Whether there is something to show. */
  get isThere(): boolean {
    return this.#queue.length > 0;
  }

  close(): void {
    this.#stop();
    this.#input.dispose();
  }

  #stop(): void {
    if (this.#feed) {
      this.#feed.isStopped = true;
      this.#feed.wake();
    }
    for (const pair of this.#queue.splice(0)) close(pair);
  }

  #begin(from: number): void {
    this.#stop();
    const feed: Feed = { from, isStopped: false, wake: () => undefined };
    this.#feed = feed;
    this.#run(feed).catch((error: unknown) => {
      if (!feed.isStopped) this.#failed(error);
    });
  }

  async #run(feed: Feed): Promise<void> {
    const sinks = await this.#sinks;
    const { rendition, frames } = this.#movie;
    const loopStart = this.#movie.kind === 'video' ? this.#movie.loopStart : undefined;
    const [loop, end] = [(loopStart ?? frames) / rendition.fps, frames / rendition.fps];
    const period = end - loop;
    let within = feed.from < end || period === 0 ? feed.from : loop + ((feed.from - loop) % period);
    let passed = feed.from - within;
    while (!feed.isStopped) {
      const films = sinks.map((sink) => sink.samples(Math.max(0, within)));
      try {
        while (!feed.isStopped) {
          const pair = await nextSamples(films);
          if (!pair[0] || !pair[1]) {
            for (const sample of pair) sample?.close();
            break;
          }
          const timed = { pair: [pair[0], pair[1]] as const, time: passed + pair[0].timestamp };
          if (feed.isStopped) close(timed);
          else await this.#take(timed, feed);
        }
      } finally {
        for (const film of films) void film.return();
      }
      if (period === 0) return;
      passed += period;
      within = loop;
    }
  }

  /** Lets go what is earlier than what shows. */
  #passOver(): void {
    while (this.#queue.length > 1 && this.#queue[1]!.time <= this.#wanted + TOLERANCE) close(this.#queue.shift()!);
  }

  /** What was asked for isn't decoded yet. */
  get isLate(): boolean {
    const frame = 1 / this.#movie.rendition.fps;
    return this.#queue.length > 0 && this.#queue[0]!.time + frame <= this.#wanted + TOLERANCE;
  }

  async #take(timed: TimedPair, feed: Feed): Promise<void> {
    this.#queue.push(timed);
    const wasLate = this.isLate;
    this.#passOver();
    if (this.#queue.length === 1 || (wasLate && !this.isLate)) this.#landed();
    while (this.#queue.length >= MOST_AHEAD && !feed.isStopped) {
      await new Promise<void>((settle) => (feed.wake = settle));
    }
  }
}

/** When one can't be had, the other one is let go. */
async function nextSamples(
  films: readonly AsyncGenerator<VideoSample, void>[],
): Promise<readonly (VideoSample | undefined)[]> {
  const coming = films.map(async (film) => (await film.next()).value ?? undefined);
  try {
    return await Promise.all(coming);
  } catch (error) {
    for (const sample of coming) sample.then((each) => each?.close()).catch(() => undefined);
    throw error;
  }
}

function close({ pair }: TimedPair): void {
  for (const sample of pair) sample.close();
}
