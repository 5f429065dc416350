/** Adds the sounds of a movie up, sample by sample, from its start to its end. */
import { groupedBy, partitionPoint } from '@velmora/core/base/data/lists';
import { clamp } from '@velmora/core/base/numbers/rounding';
import { CHANNELS, DecodedSound, MOVIE_SAMPLE_RATE } from './decoded-sound.ts';
import type { MovieSound } from './movie-sounds.ts';

/** So many samples are added up at a time: half a second. */
const BLOCK = MOVIE_SAMPLE_RATE / 2;

/** @param seconds the length of the movie */
export async function* mixedSound(
  ffmpeg: string,
  sounds: readonly MovieSound[],
  seconds: number,
  signal: AbortSignal,
): AsyncGenerator<Float32Array> {
  const total = samplesIn(seconds);
  const open = new Map<unknown, readonly DecodedSound[]>();
  const plays = sounds.map((sound) => new SoundPlay(sound));
  // For a source with several plays, the end of the last one listed stays. If a play still needs
  // the source after it was closed, decodedOf opens it again.
  const lastUse = new Map(plays.map(({ sound, end }) => [sound.source, end]));
  const timesUsed = groupedBy(sounds, ({ source }) => source);
  const decodedOf = ({ source, parts, loop }: MovieSound): readonly DecodedSound[] => {
    let decoded = open.get(source);
    if (!decoded) {
      // Samples are worth keeping only if they are read twice: by a loop, or by several plays of
      // one source.
      const repeats = loop || timesUsed.get(source)!.length > 1;
      decoded = parts.map((part) => new DecodedSound(ffmpeg, { ...part, repeats }, signal));
      open.set(source, decoded);
    }
    return decoded;
  };
  const close = (source: unknown) => {
    for (const decoded of open.get(source) ?? []) decoded.close();
    open.delete(source);
  };
  try {
    for (let at = 0; at < total; at += BLOCK) {
      signal.throwIfAborted();
      const mix = new Float32Array(Math.min(BLOCK, total - at) * CHANNELS);
      for (const play of plays) {
        // Plays take turns rather than run at once, since those of one source share a decoder that
        // has a single reading position.
        if (play.start < at + BLOCK && play.end > at) await play.addTo(mix, at, decodedOf(play.sound));
      }
      // Limited only after all plays are added: 0.8 and 0.7 make 1.5, which becomes 1.
      yield mix.map((sample) => clamp(sample, -1, 1));
      // Ends a decoder as soon as no listed play needs it, instead of holding it until the movie
      // ends. Deleting from a Map while going through its keys is allowed.
      for (const source of open.keys()) if (lastUse.get(source)! <= at + BLOCK) close(source);
    }
  } finally {
    // Also reached when the signal aborts or the consumer stops reading early.
    for (const source of open.keys()) close(source);
  }
}

const samplesIn = (seconds: number): number => Math.round(seconds * MOVIE_SAMPLE_RATE);

/** A sound on the clock of samples. */
class SoundPlay {
  readonly sound: MovieSound;
  readonly start: number;
  readonly end: number;
  /** With how much has been played before each. */
  readonly #intervals: readonly { readonly from: number; readonly to: number; readonly before: number }[];
  readonly #lengths: readonly number[];
  readonly #length: number;

  /**
   * Needs at least one interval, and intervals in order of time. A one-second sound in 0.5–0.75
   * and 2–3 has 1.25 s of room; the 0.25 s too many come off the last interval, so it ends at
   * 2.75. If the excess is as long as the last interval or longer, the end stays at that
   * interval's end, and addTo stops by itself.
   */
  constructor(sound: MovieSound) {
    this.sound = sound;
    let before = 0;
    this.#intervals = sound.intervals.map(({ start, end }) => {
      const interval = { from: samplesIn(start), to: samplesIn(end), before };
      before += interval.to - interval.from;
      return interval;
    });
    this.#lengths = sound.parts.map(({ length }) => samplesIn(length));
    this.#length = this.#lengths.reduce((sum, length) => sum + length, 0);
    this.start = this.#intervals[0]!.from;
    const last = this.#intervals.at(-1)!;
    const unplayed = sound.loop ? 0 : Math.max(0, before - this.#length);
    this.end = unplayed < last.to - last.from ? last.to - unplayed : last.to;
  }

  async addTo(mix: Float32Array, at: number, decoded: readonly DecodedSound[]): Promise<void> {
    // Without any length, the remainder below would be NaN.
    if (this.#length === 0) return;
    const end = at + mix.length / CHANNELS;
    const first = partitionPoint(0, this.#intervals.length, (index) => this.#intervals[index]!.to <= at);
    for (const { from, to, before } of this.#intervals.slice(first)) {
      if (from >= end) return;
      // Each pass reads a run that stays within one interval, one block and one part, so a loop's
      // new beginning or a change of file starts another pass.
      for (let time = Math.max(from, at); time < Math.min(to, end);) {
        const played = before + time - from;
        if (!this.sound.loop && played >= this.#length) return;
        // In a loop of 0.25 s (12,000 samples), sample 14,400 falls on position 2,400 of the part.
        const { part, position } = this.#placeOf(played % this.#length);
        const count = Math.min(Math.min(to, end) - time, this.#lengths[part]! - position);
        const samples = await decoded[part]!.read(position, count);
        this.#add(mix, samples, { at: time - at, time, played });
        time += count;
      }
    }
  }

  #placeOf(played: number): { readonly part: number; readonly position: number } {
    let [part, position] = [0, played];
    // Ends because played is less than the sum of the lengths; parts of length zero are passed
    // over.
    while (position >= this.#lengths[part]!) position -= this.#lengths[part++]!;
    return { part, position };
  }

  #add(
    mix: Float32Array,
    samples: Float32Array,
    { at, time, played }: { readonly at: number; readonly time: number; readonly played: number },
  ): void {
    const { volumes, fadeIn, fadeOut } = this.sound;
    const count = samples.length / CHANNELS;
    // Finds the first change still to come. Before the very first one, its volume already counts,
    // so the list can't be empty.
    let change = partitionPoint(0, volumes.length, (index) => samplesIn(volumes[index]!.at) <= time);
    let volume = volumes[Math.max(0, change - 1)]!.volume;
    let next = change < volumes.length ? samplesIn(volumes[change]!.at) : Infinity;
    const fades = fadeIn > 0 || fadeOut > 0;
    for (let index = 0; index < count; index += 1) {
      if (time + index >= next) {
        volume = volumes[change]!.volume;
        change += 1;
        next = change < volumes.length ? samplesIn(volumes[change]!.at) : Infinity;
      }
      // Fades follow what has been played, not the movie's clock, so a break doesn't use them up.
      const level = fades ? volume * this.#fade(played + index) : volume;
      for (let side = 0; side < CHANNELS; side += 1) {
        mix[(at + index) * CHANNELS + side]! += samples[index * CHANNELS + side]! * level;
      }
    }
  }

  #fade(played: number): number {
    const { fadeIn, fadeOut, fadesOnce, loop } = this.sound;
    const since = (fadesOnce ? played : played % this.#length) / MOVIE_SAMPLE_RATE;
    // A looping sound that fades once has no end to fade towards. Otherwise, 0.75 s into a
    // one-second sound with a fade-out of 0.5, 0.25 s are left and the level is halved.
    const left = fadesOnce && loop ? Infinity : this.#length / MOVIE_SAMPLE_RATE - since;
    const risen = fadeIn > 0 ? clamp(since / fadeIn, 0, 1) : 1;
    return risen * (fadeOut > 0 ? clamp(left / fadeOut, 0, 1) : 1);
  }
}
