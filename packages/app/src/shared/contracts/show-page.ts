/**
 * The pages on which a show runs: its host gives them the slides once, and then with each command how the show stands.
 * They draw that, and tell the host what the presenter presses.
 */
import type { ShowSchedule } from '@velmora/core/animation/schedule/show-schedule';
import type { Transition } from '@velmora/core/presentation/file/records';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import type { PieceNews, Scene3dMovieManifest } from '../scene3d-movies/manifest.ts';
import type { PlayedMedium, PlayedSoundtrack, SlideWebVideo } from '../show/played-media.ts';
import type { ShownShow } from '../show/running-show.ts';
import type { ShowSignal } from '../show/show-keys.ts';
import type { ShowCommand } from '../show/show-state.ts';
import { send } from './contract.ts';

export const SHOW_PAGE_FILE = 'show-page.html';
export const SHOW_PAGE_SERVICE = 'show';

/** What the host asks of a show page. */
export interface ShowPage {
  /** Gives the page its slides, and the language in which it speaks to its presenter. It shows none of them yet. */
  retake(deck: ShowDeck, language: string): Promise<void>;
  /**
   * Settles when the slide can be shown whole, or when the audience would have waited too long. Ask it before each move
   * to another slide, or its words and pictures come late.
   */
  slideReady(slide: number): Promise<void>;
  /**
   * Shows it. Settles when the transition to the slide is over, or when the next state has come.
   *
   * @param now on the clock that the state's times are on
   * @param count how many states have been shown, this one included
   */
  applyState(shown: ShownShow, now: number, count: number): Promise<void>;
  /** Settles when nothing moves. What loops until the next click counts as moving. */
  whenStill(): Promise<void>;
  scrollNotes(direction: 'up' | 'down'): Promise<void>;
  /** Pieces of 3D layers that were filmed meanwhile. */
  takePieces(news: readonly PieceNews[]): Promise<void>;
  /** What somebody did with a video on another page of the show. */
  followVideo(change: VideoChange): Promise<void>;
}

export interface VideoChange {
  readonly objectId: string;
  readonly paused: boolean;
  /** In seconds. */
  readonly time: number;
  /** How loud it shall be beside its author, from 0 to 1. Nobody can tell that to other sites. */
  readonly loudness?: number;
}

export interface ShowDeck {
  readonly settings: ShowPageSettings;
  /** The stylesheet of its slides, with their fonts. */
  readonly style: string;
  readonly slides: readonly ShowSlide[];
  /** In the same order. */
  readonly schedule: ShowSchedule;
  /** What is known of the films of 3D layers by now. */
  readonly pieces?: readonly PieceNews[];
  /** The address below which pictures of 3D layers are kept, as they stood in the editor. */
  readonly spaces?: string;
}

export interface ShowPageSettings {
  readonly role: 'audience' | 'presenter';
  /** Of a slide. */
  readonly width: number;
  readonly height: number;
  readonly locale?: string;
  /** Another page of the show is heard. */
  readonly silent?: true;
  /** Notes may lie over the slides. */
  readonly overlayNotes?: true;
  readonly rehearsal?: true;
  /** The page lies in the window in which the presentation is made. */
  readonly view?: true;
  /** Seconds that the presenter has. */
  readonly countdown?: number;
  readonly soundtrack?: PlayedSoundtrack;
}

export interface ShowSlide {
  readonly slideId: string;
  /** What titles it; empty without a title. */
  readonly heading: string;
  /** The lines of the speaker notes. */
  readonly notes: readonly string[];
  /** The address of its small picture, if there is one. */
  readonly picture?: string;
  /** To the next slide. */
  readonly motion?: { readonly transition?: Transition };
  readonly animationScene?: AnimationScene;
  /** Which films its 3D layer plays. Without them it stands still. */
  readonly movies?: Scene3dMovieManifest;
  readonly media?: readonly PlayedMedium[];
  readonly webVideos?: readonly SlideWebVideo[];
}

/**
 * What show pages tell their host, each time with the count of the last state that the presenter has seen: what was pressed
 * a moment before another slide showed was meant for the slide before. 0: nothing has been seen yet.
 */
export const showPageContract = {
  /** A key. What it means, the host knows. */
  showSignal: send<[signal: ShowSignal, seen: number]>('show-signal'),
  /** A control or a link. */
  showCommand: send<[command: ShowCommand, seen: number]>('show-command'),
  /** Somebody plays a video, or pauses it, moves through it or makes it louder. */
  showVideo: send<[change: VideoChange]>('show-video'),
};
