/**
 * A piece as it plays: two films, decoded side by side a little ahead of what shows. Frames that belong together have the
 * same time. A film that repeats goes on without a gap.
 */
import { ALL_FORMATS, Input, UrlSource, type VideoSample, VideoSampleSink } from 'mediabunny';
import type { PieceMovie } from '../../shared/scene3d-movies/manifest.ts';
import { closePicture, type PieceMixer, type PiecePair, type PiecePicture } from './piece-mixer.ts';

interface TimedPicture {
  readonly picture: PiecePicture;
  /** In seconds since the film began, the repeated ones counted. */
  readonly time: number;
  /** When the next one of the film comes. */
  readonly end: number;
}

/** What decodes from a time on, until the track is asked for another one. */
interface Feed {
  readonly from: number;
  /** The time of the last picture that it took. */
  taken: number;
  isStopped: boolean;
  /** There is room for more. */
  wake: () => void;
}

export interface TrackOptions {
  readonly ahead: PieceMixer['ahead'];
  /** Called when a picture comes that somebody may wait for. */
  readonly landed: () => void;
  /** Called once; the track shows nothing from then on. */
  readonly failed: (error: unknown) => void;
}

/** How many pictures are decoded ahead. */
const MOST_AHEAD = 6;
/** Farther ahead than this it's faster to begin anew at a key frame. In seconds. */
const LONGEST_SKIP = 1;
/**
 * A track that falls back behind what shows decodes on, and shows what it has. Only this far back, in seconds, it leaves
 * out what lies between, or it would never catch up.
 */
const FARTHEST_BACK = 1.5;
/** More pictures for each second of a film would hold up a page that joins them by itself. */
const MOST_JOINED = 30;
/** A track that comes late again and again makes do with these, at even distances: more would come by fits and starts. */
const LEAST_JOINED = 12;
/** So often it may come late before, in pictures. */
const MOST_LATE = 3;
/** While a track is late, it joins one in so many milliseconds, and has the rest of the time to decode. */
const LATE_PACE = 50;
/** Of times, in seconds: much less than a frame. */
const TOLERANCE = 0.002;

export class PieceTrack {
  readonly #movie: PieceMovie;
  readonly #options: TrackOptions;
  readonly #input: Input;
  readonly #sinks: Promise<readonly VideoSampleSink[]>;
  #queue: TimedPicture[] = [];
  /** The time that was asked for last. */
  #wanted = 0;
  #feed: Feed | undefined;
  /** When the last picture was joined, on the clock of the page. */
  #joinedAt = 0;
  /** How many pictures were joined after their time. */
  #late = 0;

  constructor(url: string, movie: PieceMovie, options: TrackOptions) {
    this.#movie = movie;
    this.#options = options;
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

  /** What shows at the time, or did last: nothing while none is decoded. It is good until the next call. */
  at(seconds: number): PiecePicture | undefined {
    const { frames, rendition } = this.#movie;
    const time = this.#loop ? seconds : Math.min(seconds, (frames - 1) / rendition.fps);
    const from = this.#feed?.from ?? Infinity;
    const first = Math.max(from, this.#queue[0]?.time ?? from);
    const last = Math.max(from, this.#queue.at(-1)?.time ?? from);
    if (time < first - TOLERANCE || time > Math.max(last, this.#wanted) + LONGEST_SKIP) this.#begin(time);
    else if (time > last + FARTHEST_BACK && this.#feed!.taken > -Infinity) this.#begin(this.#keyBefore(time), true);
    this.#wanted = time;
    this.#passOver();
    this.#feed?.wake();
    return this.#queue[0]?.picture;
  }

  /** What repeats, in seconds. */
  get #loop(): { readonly start: number; readonly period: number } | undefined {
    const { kind, frames, rendition } = this.#movie;
    const first = kind === 'video' ? this.#movie.loopStart : undefined;
    if (first === undefined || first >= frames) return undefined;
    return { start: first / rendition.fps, period: (frames - first) / rendition.fps };
  }

  /** The time within the film. */
  #within(time: number): number {
    const loop = this.#loop;
    return loop && time >= loop.start ? loop.start + ((time - loop.start) % loop.period) : time;
  }

  /** Films have a key frame at each of their seconds. */
  #keyBefore(time: number): number {
    const within = this.#within(time);
    const start = this.#loop && within >= this.#loop.start ? this.#loop.start : 0;
    return time - within + Math.max(start, Math.floor(within));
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
    for (const { picture } of this.#queue.splice(0)) closePicture(picture);
  }

  /** @param keeps whether what shows stays until the next picture comes */
  #begin(from: number, keeps = false): void {
    const shown = keeps ? this.#queue.pop() : undefined;
    this.#stop();
    if (shown) this.#queue.push(shown);
    const feed: Feed = { from, taken: -Infinity, isStopped: false, wake: () => undefined };
    this.#feed = feed;
    this.#run(feed).catch((error: unknown) => {
      if (!feed.isStopped) this.#options.failed(error);
    });
  }

  async #run(feed: Feed): Promise<void> {
    const sinks = await this.#sinks;
    let within = this.#within(feed.from);
    let passed = feed.from - within;
    let landing: Promise<void> | undefined;
    while (!feed.isStopped) {
      const films = sinks.map((sink) => sink.samples(Math.max(0, within)));
      try {
        while (!feed.isStopped) {
          const pair = await nextSamples(films);
          if (!pair[0] || !pair[1]) {
            for (const sample of pair) sample?.close();
            break;
          }
          const time = passed + pair[0].timestamp;
          if (this.#passesBy(time, feed)) {
            closePicture([pair[0], pair[1]]);
            continue;
          }
          const end = time + Math.max(pair[0].duration, 1 / this.#movie.rendition.fps); // not all decoders tell
          const picture = this.#joined([pair[0], pair[1]]);
          await landing; // one is joined while the one before lands
          landing = this.#land(picture, time, end, feed);
          landing.catch(() => undefined); // whoever waits for it hears of it
        }
        await landing;
      } finally {
        for (const film of films) void film.return();
      }
      const loop = this.#loop;
      if (!loop) return;
      passed += loop.period;
      within = loop.start;
    }
  }

  /** Lets go what is earlier than what shows. */
  #passOver(): void {
    while (this.#queue.length > 1 && this.#queue[1]!.time <= this.#wanted + TOLERANCE)
      closePicture(this.#queue.shift()!.picture);
  }

  /** What was asked for isn't decoded yet. */
  get isLate(): boolean {
    return this.#queue.length === 1 && this.#queue[0]!.end <= this.#wanted + TOLERANCE;
  }

  /** Whether the pictures before and after it are enough. The first one and the last one always show. */
  #passesBy(time: number, feed: Feed): boolean {
    if (feed.isStopped) return true;
    const { frames, rendition } = this.#movie;
    const isLast = this.#within(time) >= (frames - 1) / rendition.fps - TOLERANCE;
    if (!this.#options.ahead || feed.taken === -Infinity || isLast) return false;
    if (time >= this.#wanted - TOLERANCE) {
      const count = (at: number) =>
        Math.floor((at + TOLERANCE) * (this.#late > MOST_LATE ? LEAST_JOINED : MOST_JOINED));
      return count(time) === count(feed.taken);
    }
    if (performance.now() < this.#joinedAt + LATE_PACE) return true;
    this.#late += 1;
    return false;
  }

  async #joined(pair: PiecePair): Promise<PiecePicture> {
    this.#joinedAt = performance.now();
    return (await this.#options.ahead?.(pair)) ?? pair;
  }

  async #land(coming: Promise<PiecePicture>, time: number, end: number, feed: Feed): Promise<void> {
    feed.taken = time;
    const picture = await coming;
    if (feed.isStopped) return closePicture(picture);
    const wasLate = this.isLate;
    this.#queue.push({ picture, time, end });
    this.#passOver();
    if (this.#queue.length === 1 || wasLate) this.#options.landed();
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
