/**
 * What the canvas does for those who can't import it: keys, commands and panes ask through these slots. The canvas fills
 * them while it is shown, so a slot may be empty at any time.
 */
import type { OperationOf } from '@velmora/core/edits/operations';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import type { SlideSize } from '@velmora/core/themes/records';
import type { WordSizes } from '../plans/word-sizes.ts';

export interface CanvasSlots {
  readonly viewport: CanvasViewportSlot;
  // Each answers whether it took the key.
  readonly panKey: KeySlot;
  readonly modeKeys: KeySlot;
  readonly optionKey: KeySlot;
  readonly pathPoints: { open(objectId: string): void };
  readonly pathEdit: PathEditSlot;
  /** False for what can't be cropped. */
  readonly crop: { enter(objectId: string): boolean };
  /** How large the picture of an object is that the canvas shows. */
  readonly pictureSize: (objectId: string) => SlideSize | undefined;
  /** Makes the box of a text as high as its words. */
  readonly fitWords: (objectId: string) => void;
  /** Shows an object with words that aren't written yet. */
  readonly tryWords: (words: OperationOf<'setText'> | null) => void;
  /** The room that the words of the painted slide take. */
  readonly wordSizes: () => WordSizes;
  readonly nudges: { hold(nudge: HeldNudge): boolean };
  /** What the canvas paints of a slide, with the edits that are on their way. */
  readonly drawn: (slideId: string) => DrawnSlideState | null;
  readonly painted: PaintedObjects;
  /** What gets ready before the step plays; nothing where it is ready by itself. */
  readonly stepPreparation: (
    plan: AnimationScene,
    stepId: string,
  ) => ((signal: AbortSignal) => Promise<void>) | undefined;
  readonly entering: EnteredGroup;
  readonly camera: CameraSlot;
  readonly overSlide: OverSlide;
}

export type KeySlot = (event: KeyboardEvent) => boolean;

export interface CanvasViewportSlot {
  /** `content`: the slide and all that lies around it. `selection`: the selected objects. */
  fit(what: 'content' | 'selection'): void;
  recenter(): void;
  /** In pixels of the window, like the next one. Rulers hide a part of the canvas. */
  bounds(): { readonly slide: DOMRect; readonly visible: DOMRect } | null;
  selection(): DOMRect | null;
  /** Gives the canvas the keyboard. */
  takeKeys(): void;
}

export interface SelectedPathPoint {
  readonly objectId: string;
  readonly contour: number;
  readonly index: number;
}

export interface PathEditSlot {
  readonly selectedPoint: SelectedPathPoint | null;
  /** @param expected whether the point is still the one that the key was pressed for */
  deleteSelectedPoint(expected?: () => boolean): boolean;
  /** @param coalesceKey moves with the same one are one step of the history */
  moveSelectedPoint(by: Point, coalesceKey: string): void;
}

/** An arrow key that repeats. The canvas moves the objects until the key is let go, then writes one edit. */
export interface HeldNudge {
  readonly key: string;
  readonly delta: { readonly x: number; readonly y: number };
  /** Another one is another movement. */
  readonly holdKey: string;
  readonly objectIds: readonly string[];
  /** Writes the whole way as one edit. */
  readonly run: (delta: { readonly x: number; readonly y: number }) => Promise<unknown>;
}

export interface DrawnSlideState {
  readonly base: AnimationScene;
  /** The base with all edits that are on their way. */
  readonly plan: AnimationScene;
  readonly edits: boolean;
}

/** For what follows everything that moves, such as numbers that are written straight into their fields. */
export interface PaintedObjects {
  /** In a step with the values that they have at the playhead. Null where nothing is painted. */
  objects(): readonly SlideObject[] | null;
  /** The whole slide with its steps, as it would be with all that is tried out. */
  plan(): AnimationScene | null;
  /** Told at most once a frame. */
  subscribe(listener: () => void): () => void;
}

/** Where panes put marks of their own: places in it are in `--vq-unit`. */
export interface OverSlide {
  readonly element: HTMLElement;
  /** In units of the slide, like everything here. */
  place(event: { readonly clientX: number; readonly clientY: number }): Point;
  /** Of the part of the slide that is in sight. */
  middle(): Point;
  size(): SlideSize;
  /** Shows a few words beside the pointer, or none. */
  tell(words: string | null, event: { readonly clientX: number; readonly clientY: number }): void;
}

export interface CameraSlot {
  /** The camera of the slide follows the pointer until it is let go. */
  drag(tool: 'move' | 'dolly' | 'orbit', event: PointerEvent): void;
}

export interface EnteredGroup {
  readonly group: string | null;
  /** Scrolls the object into view. */
  bringIn(objectId: string): void;
}

const slots = new Map<keyof CanvasSlots, unknown>();

/** @returns what empties the slot again, unless somebody else has filled it meanwhile */
export function registerCanvasSlot<Name extends keyof CanvasSlots>(name: Name, filled: CanvasSlots[Name]): () => void {
  slots.set(name, filled);
  return () => {
    if (slots.get(name) === filled) slots.delete(name);
  };
}

export function canvasSlot<Name extends keyof CanvasSlots>(name: Name): CanvasSlots[Name] | undefined {
  return slots.get(name) as CanvasSlots[Name] | undefined;
}
