/**
 * The hidden page that films the 3D layer of a slide for shows: how it moves from one rest to the next, or how it stands at
 * one. Each piece is two films, a picture and its matte, which tells how much of each pixel is covered.
 */
import type { TimingItem } from '@velmora/core/animation/records';
import { ANIMATION_FRAME_RATE } from '@velmora/core/objects/motion-defaults';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import type { SlideSize } from '@velmora/core/themes/records';
import type { FilmedPacket, FilmedRun } from './movie-page.ts';

export const PIECE_PAGE_FILE = 'piece-page.html';
export const PIECE_PAGE_SERVICE = 'piece';

export const PIECE_FRAME_RATE = ANIMATION_FRAME_RATE;

export interface PiecePage {
  prepare(piece: FilmedPiece): Promise<void>;
  /** Films so many frames, and answers what is encoded by now of the picture and of its matte. */
  film(run: FilmedRun): Promise<readonly [picture: readonly FilmedPacket[], matte: readonly FilmedPacket[]]>;
}

export interface FilmedPiece {
  /** The stylesheet of the slide, with its fonts. */
  readonly style: string;
  /** Only the 3D layer of it moves. */
  readonly scene: AnimationScene;
  /** Of the slide. */
  readonly settings: SlideSize;
  /** Of the picture, in pixels. */
  readonly size: SlideSize;
  readonly item: Pick<TimingItem, 'start' | 'click' | 'seconds' | 'tail' | 'id'>;
  /** How many seconds into the item the first frame stands. */
  readonly from: number;
  /** The frames from which on a player can begin. */
  readonly keyFrames: readonly number[];
}
