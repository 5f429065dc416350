/**
 * Which movie of a slide's 3D layer plays when. The layer is never drawn while people watch: its motions were filmed
 * ahead, with a still of each state in which it rests.
 *
 * Motion i leads from state i to state i + 1, and the first one is the slide's entry.
 */
import type { Scene3dAnimation } from '@velmora/core/animation/schedule/motion-plan';
import type { AnimationMoment, TimingClick } from '@velmora/core/animation/records';
import type { TransitionType } from '@velmora/core/objects/motion-defaults';

export interface Scene3dMovieManifest {
  readonly slide: string;
  /** The slide's animation, as the movies play it. */
  readonly animation: Scene3dAnimation;
  readonly states: readonly LayerState[];
  readonly motions: readonly LayerMotion[];
  /** By the number of steps played: the index of the motion that plays then; null where the last one goes on. */
  readonly stepMotions: readonly (number | null)[];
  /** At most one, to the next slide. */
  readonly transitions: readonly LayerTransition[];
  /** How the slide goes on when the transition to it has played: its movie shows the entry, too. */
  readonly entered?: MotionTiming & { readonly animation: Scene3dAnimation };
}

/** By the places of the slides in the show; nothing for a slide without a 3D layer. */
export type MovieManifests = readonly (Scene3dMovieManifest | undefined)[];

export interface LayerState {
  readonly still: StillMovie;
  /** The index of the motion whose movie loops meanwhile. */
  readonly loop?: number;
}

export interface MotionTiming {
  /** The number of steps played when it begins; 0 for the entry. */
  readonly step: number;
  readonly seconds: number;
  readonly start: AnimationMoment;
  readonly click?: Omit<TimingClick, 'id'>;
  readonly tail: { readonly kind: 'still' } | { readonly kind: 'loop'; readonly period: number };
}

export interface LayerMotion extends MotionTiming {
  readonly video: VideoMovie;
  readonly from: number;
  readonly to: number;
}

export interface LayerTransition {
  /** The id of the slide that arrives. */
  readonly slide: string;
  readonly kind: TransitionType;
  /** The state in which the layer is left, and the one of the next slide in which it lands. */
  readonly leaving: number;
  readonly arriving: number;
  readonly seconds: number;
  readonly videos: { readonly leaving: VideoMovie; readonly arriving: VideoMovie };
  /** Of a scroll: how far it has come, frame by frame. */
  readonly travel?: readonly number[];
  readonly departure?: { readonly moment: AnimationMoment; readonly animation: Scene3dAnimation };
  /** The ids of the objects that go over to the next slide. */
  readonly handed?: readonly string[];
  readonly follows?: true;
  /** It fits only behind this movie, with which the slide before arrived. */
  readonly after?: string;
  /** The layer is left while it moves. */
  readonly setsOutMoving?: true;
}

export type PieceMovie = StillMovie | VideoMovie;

interface Movie {
  /** Names its file, and changes with everything that it shows. */
  readonly key: string;
  readonly rendition: {
    readonly width: number;
    readonly height: number;
    readonly fps: number;
    readonly bitrate: number;
  };
  readonly frames: number;
  /** Absent: the player has a table of addresses by key. */
  readonly url?: string;
  readonly bytes?: number;
}

export interface StillMovie extends Movie {
  readonly kind: 'still';
}

export interface VideoMovie extends Movie {
  readonly kind: 'video';
  /** The frame from which it repeats, once it has played through. */
  readonly loopStart?: number;
}

export function layerMovies({ states, motions, transitions }: Scene3dMovieManifest): readonly PieceMovie[] {
  return [
    ...states.map(({ still }) => still),
    ...motions.map(({ video }) => video),
    ...transitions.flatMap(({ videos }) => [videos.leaving, videos.arriving]),
  ];
}

/** Such a motion has no film: the state to which it leads says it all. */
export const standsStill = ({ seconds, tail }: Pick<MotionTiming, 'seconds' | 'tail'>): boolean =>
  seconds === 0 && tail.kind === 'still';

/** A piece can be fetched now, or never will be. */
export type PieceNews =
  | {
      readonly key: string;
      readonly url: string;
      /** The same with fewer pixels, for a copy beside. It is there where no graphics card helps to play it. */
      readonly small?: string;
    }
  | { readonly key: string; readonly failed: true };

/** The index of the state in which the layer rests after so many steps. */
export function stateAtStep({ stepMotions, motions }: Scene3dMovieManifest, step: number): number {
  const motion = stepMotions.slice(0, step + 1).findLast((each) => each !== null);
  return motion === undefined || motion === null ? 0 : motions[motion]!.to;
}
