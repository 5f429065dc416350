/** All that is heard in a movie: its soundtrack, and what plays on its slides. */
import type { TimeSpan } from '@velmora/core/animation/records';
import type { PlayedSoundtrack } from '../../../../shared/show/played-media.ts';
import type { MediaPlay, VolumeChange } from '../../../../shared/movie/media-plays.ts';
import type { MovieFile } from '../movie-files.ts';

export interface MovieSound {
  /** Of the files that play one after the other, in seconds. */
  readonly parts: readonly { readonly path: string; readonly start: number; readonly length: number }[];
  readonly loop: boolean;
  readonly fadeIn: number;
  readonly fadeOut: number;
  /** A soundtrack fades once. What plays on a slide does so each time that it begins again. */
  readonly fadesOnce?: true;
  /** When it plays, in seconds of the movie. */
  readonly intervals: readonly TimeSpan[];
  readonly volumes: readonly VolumeChange[];
  /** Plays of the same object share what is decoded. */
  readonly source: unknown;
}

export function movieSounds(
  plays: readonly MediaPlay[],
  soundtrack: PlayedSoundtrack | undefined,
  files: ReadonlyMap<string, MovieFile>,
  seconds: number,
): readonly MovieSound[] {
  const track = soundtrack ? [soundtrackSound(soundtrack, files, seconds)] : [];
  const own = plays.flatMap(({ item, intervals, volumes }): MovieSound[] => {
    const { path, duration, hasAudio } = files.get(item.src)!;
    const { start = 0, end = duration } = item.mediaTrim ?? {};
    const length = Math.min(end, duration) - start;
    if (!hasAudio || length <= 0 || intervals.length === 0) return [];
    const { loop, fadeIn = 0, fadeOut = 0 } = item;
    return [{ parts: [{ path, start, length }], loop, fadeIn, fadeOut, intervals, volumes, source: item }];
  });
  return [...track, ...own];
}

function soundtrackSound(
  { sources, loop, volume, fadeIn = 0, fadeOut = 0 }: PlayedSoundtrack,
  files: ReadonlyMap<string, MovieFile>,
  seconds: number,
): MovieSound {
  const parts = sources.map((source) => {
    const { path, duration } = files.get(source)!;
    return { path, start: 0, length: duration };
  });
  return {
    parts,
    loop,
    fadeIn,
    fadeOut,
    fadesOnce: true,
    intervals: [{ start: 0, end: seconds }],
    volumes: [{ at: 0, volume }],
    source: sources,
  };
}
