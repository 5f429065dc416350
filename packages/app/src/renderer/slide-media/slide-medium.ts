/** What plays on a slide, and what its players are told while the slide plays. */
import type { Cue } from '@velmora/core/animation/records';
import type { VideoView } from './video-view.ts';

export interface SlideMedium {
  readonly kind: 'video' | 'audio' | 'gif';
  readonly objectId: string;
  readonly src: string;
  /** The part of the file that plays, in seconds. */
  readonly mediaTrim?: { readonly start?: number; readonly end?: number } | undefined;
  /** It starts with its slide. */
  readonly autoplay: boolean;
  readonly loop: boolean;
  readonly volume: number;
  readonly fadeIn?: number | undefined;
  readonly fadeOut?: number | undefined;
  /** How a video lies in its frame. */
  readonly view?: VideoView;
}

/** The slide at one moment. */
export interface MediaSample {
  /** Time goes on. Otherwise somebody looks at a moment. */
  readonly isRunning: boolean;
  /** What has happened since the last sample. */
  readonly cues: readonly Cue[];
  shows(objectId: string): boolean;
  volumeOf(objectId: string): number | undefined;
}

export interface MediaPlayer {
  readonly objectId: string;
  sample?(sample: MediaSample): void;
  pause(isPaused: boolean): void;
  /** Plays again what the browser refused before its author had pressed anything. */
  retry(): boolean;
  close(): void;
}

export const startsByCue = (cues: readonly Cue[], objectId: string): boolean =>
  cues.some((cue) => cue.type === 'play' && cue.object === objectId);
