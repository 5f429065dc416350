/**
 * The hidden page that films the 3D layer of a slide for shows: how it moves from one rest to the next, how it stands at
 * one, or how it goes over to that of the next slide. Each piece is two films, a picture and its matte, which tells how much of each pixel is covered.
 */
import type { AnimationMoment, TimingItem } from '@velmora/core/animation/records';
import { ANIMATION_FRAME_RATE } from '@velmora/core/objects/motion-defaults';
import type { PlayingTransition } from '@velmora/core/presentation/file/records';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import type { Ends } from '@velmora/core/render/carried-records';
import type { SlideSize } from '@velmora/core/themes/records';
import type { FilmedPacket, FilmedRun } from './movie-page.ts';

export const PIECE_PAGE_FILE = 'piece-page.html';
export const PIECE_PAGE_SERVICE = 'piece';

export const PIECE_FRAME_RATE = ANIMATION_FRAME_RATE;

export interface PiecePage {
  prepare(piece: FilmedPiece): Promise<void>;
  /** Films so many frames, and answers what is encoded by now. */
  film(run: FilmedRun): Promise<FilmedTracks>;
}

/** A picture and its matte, and then those of the small film, if there is one. */
export type FilmedTracks = readonly (readonly FilmedPacket[])[];

export interface FilmedPiece {
  /** The stylesheet of the slide, with its fonts. */
  readonly style: string;
  readonly filmed: FilmedMotion | FilmedPassage;
  /** Of the slide. */
  readonly settings: SlideSize;
  /** Of the picture, in pixels. */
  readonly size: SlideSize;
  /** The frames from which on a player can begin. */
  readonly keyFrames: readonly number[];
  /** For others, who play it on their computers: it has each frame, and as many pictures as a movie. */
  readonly isSent: boolean;
  /** Of the small film that is made beside one for a show, where no graphics card helps to play it. */
  readonly small?: SlideSize;
}

/** What a slide does by itself. */
export interface FilmedMotion {
  /** Only the 3D layer of it moves. */
  readonly scene: AnimationScene;
  readonly item: TimingItem;
  /** How many seconds into the item the first frame stands. */
  readonly from: number;
  /** The flat objects stand still on the slide, and its glass shows them. */
  readonly seesFlat?: true;
}

/** The layer of one of two slides, while it goes over to the other one. */
export interface FilmedPassage {
  readonly scenes: Ends<AnimationScene>;
  /** The moment at which the first one is left. */
  readonly departure: AnimationMoment;
  /** What the next one does meanwhile, if it doesn't wait. */
  readonly arrival?: TimingItem;
  readonly transition: PlayingTransition;
  readonly end: 0 | 1;
}
