/** What plays on the slides of an output, with the addresses of its files. */
import type { AudioNode, VideoNode, WebVideoNode } from '@velmora/core/scene/node-types';
import type { Soundtrack } from '@velmora/core/presentation/file/records';

export type PlayedMedium = MovingPicture | SlideSound | SlideMovie;

export interface MovingPicture {
  readonly kind: 'gif';
  readonly target: { readonly background: 'image' } | { readonly objectId: string };
  readonly src: string;
}

interface Playing {
  readonly objectId: string;
  readonly src: string;
  /** It plays by itself, on an object that the slide doesn't show yet when it begins. */
  readonly startsHidden?: true;
}

export type Playback = 'autoplay' | 'loop' | 'volume' | 'fadeIn' | 'fadeOut' | 'mediaTrim';

export interface Fades {
  /** In seconds. */
  readonly fadeIn?: number | undefined;
  readonly fadeOut?: number | undefined;
}

export interface SlideSound extends Playing, Pick<AudioNode, Playback> {
  readonly kind: 'audio';
}

export interface SlideMovie extends Playing, Pick<VideoNode, Playback | 'frame' | 'scaleMode' | 'crop' | 'flip'> {
  readonly kind: 'video';
}

/** A video that another site plays, in a frame of its own above the slide. */
export interface SlideWebVideo extends Omit<Playing, 'src'>, Pick<WebVideoNode, 'url' | 'autoplay' | 'frame'> {
  /** Objects lie in front of it, and it hides them while it plays. */
  readonly covered?: true;
}

export interface PlayedSoundtrack extends Pick<Soundtrack, 'fadeIn' | 'fadeOut'> {
  /** The addresses of its files. */
  readonly sources: readonly string[];
  readonly loop: boolean;
  readonly volume: number;
}
