/**
 * Keyframes on the clipboard: what they are of, how long after the earliest one, and everything they hold. Any program can
 * write there, so what comes back is read as strictly as an edit of a stranger.
 */
import type { AnimationKeyframe, AnimationValue } from '@velmora/core/animation/records';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { MAX_PRESENTATION_ANIMATION_TIME } from '@velmora/core/base/limits';
import { smallest, wholeMicroseconds } from '@velmora/core/base/numbers/rounding';
import { mintId } from '@velmora/core/base/text/stable-ids';
import { readInterpolation } from '@velmora/core/objects/records/easings';
import { pathGeometryContours } from '@velmora/core/values/path-data';
import type { PastedKeyframe } from '../plans/animation/keyframes/paste-keyframes.ts';
import type { ResolvedKeyframe } from './chosen-keyframes.ts';

export interface CopiedKeyframe {
  readonly objectId: string;
  readonly parameter: string;
  /** Seconds after the earliest keyframe. */
  readonly offset: number;
  readonly value: AnimationValue;
  /** How long before the keyframe its move starts, when that isn't at the keyframe before. */
  readonly move?: number;
  readonly interpolation?: unknown;
  readonly path?: unknown;
  readonly exponentialScale?: unknown;
}

const MOST_KEYFRAMES = 10_000;

export function copiedKeyframes(resolved: readonly ResolvedKeyframe[]): readonly CopiedKeyframe[] {
  const earliest = smallest(resolved.map(({ keyframe }) => keyframe.time));
  return resolved.map(({ curve, keyframe }) => {
    const { time, start, value, interpolation, path, exponentialScale } = keyframe;
    return {
      ...curve.target,
      offset: wholeMicroseconds(time - earliest),
      value,
      ...(start !== undefined && { move: wholeMicroseconds(time - start) }),
      ...(interpolation !== undefined && { interpolation }),
      ...(path && { path }),
      ...(exponentialScale && { exponentialScale }),
    };
  });
}

/** Null for anything that isn't a list of keyframes. */
export function readKeyframeClipboard(record: string): readonly CopiedKeyframe[] | null {
  let items: unknown;
  try {
    items = JSON.parse(record);
  } catch {
    return null;
  }
  if (!Array.isArray(items) || items.length === 0 || items.length > MOST_KEYFRAMES) return null;
  return items.every(isCopiedKeyframe) ? items : null;
}

function isCopiedKeyframe(item: unknown): item is CopiedKeyframe {
  return (
    isRecord(item) &&
    typeof item.objectId === 'string' &&
    typeof item.parameter === 'string' &&
    isSpan(item.offset) &&
    Object.hasOwn(item, 'value')
  );
}

const isSpan = (value: unknown): value is number =>
  typeof value === 'number' && value >= 0 && value <= MAX_PRESENTATION_ANIMATION_TIME;

/** Values are checked as they are pasted. What else is wrong with a keyframe is left out of it. */
export function keyframesAt(copied: readonly CopiedKeyframe[], playhead: number): readonly PastedKeyframe[] {
  const taken = new Map<string, true>();
  return copied.map(({ objectId, parameter, offset, value, ...rest }) => {
    const time = wholeMicroseconds(Math.min(playhead + offset, MAX_PRESENTATION_ANIMATION_TIME));
    const keyframeId = mintId('keyframe', taken);
    taken.set(keyframeId, true);
    return { target: { objectId, parameter }, keyframeId, keyframe: { time, value, ...movesOf(rest, time) } };
  });
}

function movesOf(
  { move, interpolation, path, exponentialScale }: Partial<CopiedKeyframe>,
  time: number,
): Partial<AnimationKeyframe> {
  const start = isSpan(move) ? wholeMicroseconds(time - move) : 0;
  const easing = interpolation === undefined ? undefined : read(() => readInterpolation(interpolation, []));
  return {
    ...(start > 0 && start < time && { start }),
    ...(easing !== undefined && { interpolation: easing }),
    ...(exponentialScale === true && { exponentialScale }),
    ...(isPath(path) && { path: { geometry: path.geometry, ...(path.orient === true && { orient: true as const }) } }),
  };
}

function isPath(path: unknown): path is { readonly geometry: string; readonly orient?: unknown } {
  if (!isRecord(path) || typeof path.geometry !== 'string') return false;
  const { geometry } = path;
  return (read(() => pathGeometryContours(geometry)) ?? []).length === 1;
}

function read<Value>(make: () => Value): Value | undefined {
  try {
    return make();
  } catch {
    return undefined;
  }
}
