/**
 * What the canvas shows beside the slide itself. The canvas alone writes it, at most once a frame, and the overlays
 * follow it.
 */
import type { PathPoint } from '@velmora/core/base/paths/contours';
import type { Scene3dFrame } from '@velmora/core/markup/scene-3d';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import { createStore, type StoreApi } from 'zustand/vanilla';
import type { OverflowingText } from '../../slide-text/overflow.ts';
import type { CroppedPicture } from '../../../shared/plans/crop-frame.ts';
import type { ChromeGuides } from '../geometry/snapping.ts';
import type { PlacementTool } from '../state/editor-ui-store.ts';

export interface CanvasState {
  /** The slide that stands there; null before the first one. */
  readonly slideId: string | null;
  /** Its objects as they are painted now, with their scale in their frames. */
  readonly objects: ObjectHierarchy<CanvasObject>;
  /** Everything that stands in space, as it is painted now; null on a slide without any of it. */
  readonly space: Scene3dFrame | null;
  /** Another number when models have arrived: marks around them have their place by now. */
  readonly spaceArrivals: number;
  readonly gesture: RunningGesture | null;
  readonly marquee: Frame | null;
  readonly guides: ChromeGuides | null;
  readonly readout: Readout | null;
  /** The object that a press would act on. */
  readonly hovered: string | null;
  /** The pointer is on what is selected, or close to it. */
  readonly nearSelection: boolean;
  /** The linked object whose button stands beside it. */
  readonly linked: string | null;
  /** The option key is held: the distances from the selection to this object are shown, or to the slide. */
  readonly measured: { readonly object: string | null } | null;
  /** The end of a line attaches there. */
  readonly attachment: { readonly object: string; readonly side: string } | null;
  readonly placement: PlacementDraft | null;
  readonly crop: CropView | null;
  /** The texts that don't fit. */
  readonly overflowing: readonly OverflowingText[];
  /** The selected video, when it can be played. */
  readonly video: { readonly objectId: string; readonly isPlaying: boolean } | null;
  /** What is dragged over the slide would become the picture of this object. */
  readonly dropTarget: string | null;
  /** What the pen has drawn so far. */
  readonly penPoints: readonly PathPoint[];
  /** Where its next point would stand. */
  readonly penNext: Point | null;
  /** The line of the pencil, as path data. */
  readonly pencilStroke: string | null;
}

/** A gesture whose objects move by now. */
export interface RunningGesture {
  readonly kind: 'move' | 'resize' | 'rotate' | 'endpoint' | 'marquee' | 'place' | 'draw' | 'adjust' | 'space';
  /** The handle that the pointer holds. */
  readonly handle?: string;
  /** By the objects that stay: the copies that follow the pointer in their place. */
  readonly copies?: Readonly<Record<string, string>>;
}

export interface Readout {
  readonly text: string;
  /** The pointer, in pixels of the window. */
  readonly at: Point;
}

export type PlacementDraft = { readonly tool: PlacementTool } & (
  | { readonly frame: Frame }
  | { readonly start: Point; readonly end: Point }
);

/** A picture whose crop is open. */
export interface CropView {
  readonly objectId: string;
  /** With the crop that is tried out. */
  readonly picture: CroppedPicture;
  /** Path data, 0 to 1 across the frame. */
  readonly mask: string | undefined;
  readonly cornerRadius: number;
  /** As the slide shows it, with its colours. */
  readonly images: readonly Element[];
  readonly name: string;
  readonly type: 'image' | 'video';
}

export type CanvasStore = StoreApi<CanvasState>;

export const NO_OBJECTS = new ObjectHierarchy<CanvasObject>([]);

export function createCanvasStore(): CanvasStore {
  return createStore<CanvasState>(() => ({
    slideId: null,
    objects: NO_OBJECTS,
    space: null,
    spaceArrivals: 0,
    gesture: null,
    marquee: null,
    guides: null,
    readout: null,
    hovered: null,
    nearSelection: false,
    linked: null,
    measured: null,
    attachment: null,
    placement: null,
    crop: null,
    overflowing: [],
    video: null,
    dropTarget: null,
    penPoints: [],
    penNext: null,
    pencilStroke: null,
  }));
}

/** What only stands there while something moves. */
const NO_GESTURE = {
  gesture: null,
  marquee: null,
  guides: null,
  readout: null,
  attachment: null,
  placement: null,
} satisfies Partial<CanvasState>;

/** After a mere click there is nothing to take away, and nothing to draw anew. */
export function endGesture(store: CanvasStore): void {
  const state = store.getState();
  const isOver = (Object.keys(NO_GESTURE) as (keyof typeof NO_GESTURE)[]).every((key) => state[key] === null);
  if (!isOver) store.setState(NO_GESTURE);
}
