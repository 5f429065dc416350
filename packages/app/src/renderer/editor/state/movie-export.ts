/** The dialog that exports movies: whether it is open, how far a movie is, and what its author chose last time. */
import type { MovieCodec, MovieResolution } from '@velmora/core/automation/movie-options';
import type { SelfPlaying } from '@velmora/core/presentation/file/records';
import { defaultSelfPlaying } from '@velmora/core/presentation/file/settings';
import { createStore } from 'zustand/vanilla';
import type { MovieProgress } from '../../../shared/contracts/exports.ts';

export interface MovieChoices {
  readonly range: 'all' | 'from';
  /** As typed. */
  readonly first: string;
  readonly last: string;
  readonly resolution: MovieResolution;
  /** Null while no number stands there. */
  readonly slideDelay: number | null;
  readonly clickDelay: number | null;
  readonly codec: MovieCodec;
  readonly transparent: boolean;
}

interface MovieExport {
  /** The presentation whose movie is asked for. */
  readonly sessionId: string | null;
  /** Null while its author chooses. */
  readonly progress: MovieProgress | null;
  readonly canceling: boolean;
  readonly failure: string | null;
}

export const CLOSED: MovieExport = { sessionId: null, progress: null, canceling: false, failure: null };

export const movieExport = createStore<MovieExport>(() => CLOSED);

interface KeptChoices {
  readonly sessionId: string;
  readonly selfPlaying: SelfPlaying | undefined;
  readonly choices: MovieChoices;
}

let kept: KeptChoices | undefined;

export function keepMovieChoices(next: KeptChoices): void {
  kept = next;
}

/** Delays that were set in the presentation since then count more than those of its last movie. */
export function movieChoices(
  sessionId: string,
  selfPlaying: SelfPlaying | undefined,
  slideCount: number,
): MovieChoices {
  const { slideDelay, clickDelay } = selfPlaying ?? defaultSelfPlaying;
  const last = kept?.sessionId === sessionId ? kept : undefined;
  const fresh: MovieChoices = {
    range: 'all',
    first: '1',
    last: String(slideCount),
    resolution: 1080,
    slideDelay,
    clickDelay,
    codec: 'h264',
    transparent: false,
  };
  if (!last) return fresh;
  const { first, last: end } = last.choices.range === 'all' ? fresh : last.choices; // slides may have been added
  const choices = { ...last.choices, first, last: end };
  const isSameCourse =
    last.selfPlaying?.slideDelay === selfPlaying?.slideDelay &&
    last.selfPlaying?.clickDelay === selfPlaying?.clickDelay;
  return isSameCourse ? choices : { ...choices, slideDelay, clickDelay };
}
