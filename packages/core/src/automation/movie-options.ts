/**
 * What a presentation can be exported as, and what a movie of it is made with. The window's dialog and requests of other
 * programs give the same record, spelled as in files.
 */
import { LONGEST_DELAY } from '../objects/motion-defaults.ts';
import {
  assertKeys,
  fieldRefusal,
  optionalField,
  readBoolean,
  readNumber,
  readOneOf,
  readRecord,
  readWholeNumber,
} from './field-checks.ts';

export const EXPORT_FORMATS = ['pdf', 'png', 'pptx', 'movie'] as const;
export type ExportFormat = (typeof EXPORT_FORMATS)[number];

/** Lines of the picture, or its width where that is the shorter side. */
export const MOVIE_RESOLUTIONS = [720, 1080, 2160] as const;
export type MovieResolution = (typeof MOVIE_RESOLUTIONS)[number];

export const MOVIE_CODECS = ['h264', 'prores4444'] as const;
export type MovieCodec = (typeof MOVIE_CODECS)[number];

/** Of the file that a movie is written to. */
export function movieFileEnding({ codec }: Pick<MovieExportOptions, 'codec'> = {}): 'mov' | 'mp4' {
  return codec === 'prores4444' ? 'mov' : 'mp4';
}

export interface MovieExportOptions {
  readonly resolution: MovieResolution;
  /** Seconds before the next slide and before each click, as a presentation that plays by itself has them. */
  readonly 'slide-delay': number;
  readonly 'click-delay': number;
  /** By number, both ends included; otherwise all. */
  readonly slides?: { readonly first: number; readonly last: number };
  /** H.264 unless told otherwise. */
  readonly codec?: MovieCodec;
  readonly transparentBackground?: true;
}

const TAKES = 'takes { resolution, slide-delay, click-delay, slides?, codec?, transparentBackground? }.';

/** @param at the place of the options, such as `exports_run.movie` */
export function readMovieOptions(value: unknown, at: string): MovieExportOptions {
  const options = readRecord(value, at, TAKES);
  assertKeys(options, at, ['resolution', 'slide-delay', 'click-delay'], ['slides', 'codec', 'transparentBackground']);
  const resolution = readOneOf(options.resolution, `${at}.resolution`, MOVIE_RESOLUTIONS);
  const delays = {
    'slide-delay': readDelay(options['slide-delay'], `${at}.slide-delay`),
    'click-delay': readDelay(options['click-delay'], `${at}.click-delay`),
  };
  const slides = optionalField(options, 'slides', at, readSlideRange);
  const codec = optionalField(options, 'codec', at, (each, place) => readOneOf(each, place, MOVIE_CODECS));
  const { transparentBackground } = optionalField(options, 'transparentBackground', at, readBoolean);
  if (transparentBackground && codec.codec !== 'prores4444') {
    throw fieldRefusal(`${at}.transparentBackground`, `needs "${at}.codec" to be "prores4444".`);
  }
  return { resolution, ...delays, ...slides, ...codec, ...(transparentBackground && { transparentBackground }) };
}

function readDelay(value: unknown, at: string): number {
  const words = `must be between 0 and ${LONGEST_DELAY} seconds.`;
  return readNumber(value, at, { minimum: 0, maximum: LONGEST_DELAY, words });
}

function readSlideRange(value: unknown, at: string): NonNullable<MovieExportOptions['slides']> {
  const range = readRecord(value, at, 'must be { first, last }.');
  assertKeys(range, at, ['first', 'last']);
  const words = 'must run from one slide number to the same or a later one.';
  const first = readWholeNumber(range.first, at, { minimum: 1, words });
  return { first, last: readWholeNumber(range.last, at, { minimum: first, words }) };
}
