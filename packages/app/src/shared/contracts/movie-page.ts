/**
 * The hidden pages that film a movie. Each gets the whole course of it, and then films the parts that the host gives it:
 * several do that side by side.
 */
import type { MediaPlay } from '../movie/media-plays.ts';
import type { MovieTimeline } from '../movie/movie-timeline.ts';
import type { ShowDeck, ShowSlide } from './show-page.ts';

export const MOVIE_PAGE_FILE = 'movie-page.html';
export const MOVIE_PAGE_SERVICE = 'movie';

export interface MoviePage {
  /** Gives the page its movie. */
  prepare(movie: FilmedMovie): Promise<void>;
  /** Looks at every film and moving picture, and answers the first that can't be played. */
  findUnplayable(): Promise<UnplayableMedium | null>;
  /** Films so many frames, and answers what of them is encoded by now. */
  film(run: FilmedRun): Promise<readonly FilmedPacket[]>;
  /**
   * The pixels of one frame: red, green, blue and alpha, which isn't multiplied into them. Null when they are those that
   * the page gave last.
   */
  pixels(frame: number): Promise<Uint8Array | null>;
  /** A PNG of any time of the movie, in seconds. */
  picture(seconds: number): Promise<Uint8Array>;
}

export interface FilmedMovie extends Pick<ShowDeck, 'style'> {
  readonly slides: readonly Pick<ShowSlide, 'animationScene' | 'motion' | 'media'>[];
  readonly settings: Pick<ShowDeck['settings'], 'width' | 'height'>;
  readonly timeline: Pick<MovieTimeline, 'schedule' | 'states' | 'slides'>;
  /** By the places of the slides. */
  readonly plays: readonly (readonly MediaPlay[])[];
  /** Of a frame, in pixels. */
  readonly size: { readonly width: number; readonly height: number };
  /** The backgrounds of the slides are left out. */
  readonly transparent?: true;
}

export interface UnplayableMedium {
  readonly kind: 'gif' | 'video';
  /** Its place in the movie. */
  readonly slide: number;
}

export interface FilmedRun {
  readonly first: number;
  readonly count: number;
  /** Another page goes on, or nobody: all that is still in the encoder comes out. */
  readonly ends: boolean;
}

/** Times are in microseconds. */
export interface FilmedPacket {
  readonly data: Uint8Array;
  readonly type: 'key' | 'delta';
  readonly timestamp: number;
  readonly duration: number;
  readonly decoderConfig?: PacketConfig;
}

export interface PacketConfig {
  readonly codec: string;
  readonly codedWidth?: number;
  readonly codedHeight?: number;
  /** An avcC record. */
  readonly description?: Uint8Array;
}
