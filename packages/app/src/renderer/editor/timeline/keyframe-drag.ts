/** Where keyframes land that are dragged along the timeline: moved, stretched, or with another start of their move. */
import { MAX_PRESENTATION_ANIMATION_TIME } from '@velmora/core/base/limits';
import { clamp, LEAST_POSITIVE, wholeMicroseconds } from '@velmora/core/base/numbers/rounding';
import { keptInTime } from '../plans/animation/keyframes/timeline-edit.ts';

export interface DraggedKeyframe {
  readonly key: string;
  /** As it was when it was taken. */
  readonly startTime: number;
  /** When the move to it began then, if that was later than the keyframe before. */
  readonly begins?: number | undefined;
}

export interface KeyframeDrag {
  readonly mode: 'start' | 'move' | 'stretch';
  /** Where the pointer took hold, in pixels. */
  readonly startX: number;
  /** The seconds that the track shows, and its pixels. */
  readonly scale: number;
  readonly width: number;
  readonly keyframes: readonly DraggedKeyframe[];
  /** The time that was taken hold of. */
  readonly handle: number;
  /** What stays: the end on the other side, or the earliest time at which the move can start. */
  readonly anchor: number;
}

export interface DraggedTimes {
  /** By key; only those that a drag of this kind changes. */
  readonly times: ReadonlyMap<string, number>;
  /** 0: the move starts as early as it can. */
  readonly starts: ReadonlyMap<string, number>;
}

/** How close to the keyframe before it the start of a move is taken there. */
const SNAP_PIXELS = 6;
/** Ends that are stretched never come closer. */
const LEAST_SPAN = 0.01;

/** Pointers are no finer than this. */
export const draggedSeconds = (seconds: number): number => Math.round(seconds * 100) / 100;

export function keyframeDragTimes(drag: KeyframeDrag, clientX: number): DraggedTimes {
  const { mode, startX, scale, width, keyframes, handle, anchor } = drag;
  const delta = draggedSeconds(((clientX - startX) * scale) / width);
  if (mode === 'start') {
    const [keyframe] = keyframes;
    const start = handle + delta;
    const isAtOnce = start - anchor <= (SNAP_PIXELS * scale) / width;
    const latest = keyframe!.startTime - LEAST_POSITIVE;
    const begins = isAtOnce ? 0 : wholeMicroseconds(Math.min(start, latest));
    return { times: new Map(), starts: new Map([[keyframe!.key, begins]]) };
  }
  const moved = mode === 'move' ? shifted(keyframes, delta) : stretched(anchor, handle, delta);
  const mapped = (time: number): number => wholeMicroseconds(clamp(moved(time), 0, MAX_PRESENTATION_ANIMATION_TIME));
  return {
    times: new Map(keyframes.map(({ key, startTime }) => [key, mapped(startTime)])),
    starts: new Map(keyframes.flatMap(({ key, begins }) => (begins === undefined ? [] : [[key, mapped(begins)]]))),
  };
}

function shifted(keyframes: readonly DraggedKeyframe[], delta: number): (time: number) => number {
  const kept = keptInTime(
    keyframes.map(({ startTime }) => startTime),
    delta,
  );
  return (time) => time + kept;
}

function stretched(anchor: number, handle: number, delta: number): (time: number) => number {
  const span = handle - anchor;
  const candidate = handle + delta;
  const apart = span > 0 ? Math.max(candidate, anchor + LEAST_SPAN) : Math.min(candidate, anchor - LEAST_SPAN);
  const factor = (clamp(apart, 0, MAX_PRESENTATION_ANIMATION_TIME) - anchor) / span;
  return (time) => anchor + (time - anchor) * factor;
}
