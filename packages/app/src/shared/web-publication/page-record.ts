/**
 * What a presentation is on the web: a folder with its pictures, sounds and films, one record that says how it plays, and a
 * list of all this. The application writes it, the publishing service reads it, and the player shows it in a browser.
 *
 * Nothing in it is called as the author called it, and all that no viewer ever sees is left out.
 */
import type { ShowSchedule } from '@velmora/core/animation/schedule/show-schedule';
import type { ShowAnimation } from '@velmora/core/animation/show-animation';
import type { ServedFontFace } from '@velmora/core/media/fonts/shipped-fonts';
import type { SelfPlaying } from '@velmora/core/presentation/file/records';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import type { Scene3dMovieManifest } from '../scene3d-movies/manifest.ts';
import type { PlayerTexts } from './player-texts.ts';
import type { PlayedMedium, PlayedSoundtrack, SlideWebVideo } from '../show/played-media.ts';

/** Changes whenever an older service or player would read the record wrongly. */
export const PUBLICATION_FORMAT = 'velmora-web-1';
export const PUBLICATION_PAGE = 'page.json';
export const PUBLICATION_MANIFEST = 'publication.json';

/** In bytes. A telephone has to read it in one piece. */
export const PUBLICATION_JSON_MAX_BYTES = 64 * 1024 * 1024;

export interface PublicationManifest {
  readonly format: string;
  /** Tells this writing of the folder from all others. */
  readonly generation: string;
  /** The player says what the presentation was made with. */
  readonly branding: boolean;
  /** All files but this list itself, sorted by their paths. */
  readonly files: readonly PublishedFile[];
}

export interface PublishedFile {
  /** In the folder, with forward slashes. */
  readonly path: string;
  readonly bytes: number;
  readonly sha256: string;
  readonly mime: string;
}

export interface PublicationPage {
  readonly format: string;
  readonly locale: string;
  readonly title: string;
  /** What the player says, in the language of its author's interface. */
  readonly texts: PlayerTexts;
  /** Of a slide. */
  readonly width: number;
  readonly height: number;
  /** The service has their files. */
  readonly fonts: readonly PublishedFont[];
  /** The stylesheet of the sections. */
  readonly css: string;
  /** The slides as markup, for those who read without playing. */
  readonly sections: readonly string[];
  /** In the same order: what the player draws. */
  readonly slides: readonly PublishedSlide[];
  readonly schedule: ShowSchedule;
  readonly soundtrack?: PlayedSoundtrack;
  readonly selfPlaying?: SelfPlaying;
  readonly player: PlayerDigests;
}

export type PublishedFont = Pick<ServedFontFace, 'family' | 'weight' | 'style' | 'sha256'>;

export interface PublishedSlide {
  readonly motion: Pick<ShowAnimation, 'transition' | 'automaticTransition'>;
  readonly media: readonly PublishedMedium[];
  readonly animationScene: AnimationScene;
  /** The films of its 3D layer, each with its address and its size. */
  readonly scene3d?: Scene3dMovieManifest;
  /** A picture of the slide, for browsers that can't play these films. */
  readonly still?: AnimationScene;
}

export type PublishedMedium = PlayedMedium | PublishedWebVideo;

export interface PublishedWebVideo extends Pick<SlideWebVideo, 'objectId' | 'url' | 'autoplay' | 'startsHidden'> {
  readonly kind: 'web-video';
}

/** The player that the presentation was published for, by the digests of its texts. */
export interface PlayerDigests {
  readonly script: string;
  /** What plays films of 3D layers. Only presentations that have some load it. */
  readonly scene3d: string;
  readonly css: string;
}

/** What the slides of a publication are called. */
export const publishedSlideId = (number: number): string => `s${number}`;
