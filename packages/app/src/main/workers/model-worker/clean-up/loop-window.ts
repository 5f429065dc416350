/**
 * Finds the part of an Action that repeats best: where it ends as it has begun.
 *
 * Every pair of poses would have to be compared. So a long Action is first searched in wide steps, as many for each
 * length, and then ever more closely around what was found: twice the length takes no more than twice the time.
 */
import type { GltfTrack } from '@velmora/core/media/models/gltf-tracks';
import { type ActionPoses, sampleActionPoses } from './action-poses.ts';

export interface LoopWindow {
  /** In seconds. */
  readonly from: number;
  readonly length: number;
  /** How much the poses at its ends differ. */
  readonly distance: number;
  /** The same for the whole Action. */
  readonly whole: number;
}

interface LoopedAction {
  readonly channels: readonly GltfTrack[];
  readonly length: number;
  /** The node that carries all joints. */
  readonly root: number | undefined;
  readonly height: number;
}

/** Poses that are compared each with each. */
const MOST_COMPARED = 300;
const MOVE_WEIGHT = 6;

export function findLoopWindow({ channels, length, root, height }: LoopedAction): LoopWindow {
  const poses = sampleActionPoses(channels, 0, length);
  const last = poses.times.length - 1;
  const distance = poseDistance(poses, root, height);
  let stride = Math.max(1, Math.ceil(last / MOST_COMPARED));
  const least = Math.ceil((last + 1) / 4);
  const coarse = Array.from({ length: Math.floor(last / stride) + 1 }, (_, index) => index * stride);
  if (coarse.at(-1) !== last) coarse.push(last);
  let best: Span = { from: 0, to: last, distance: Infinity };
  for (const from of coarse) {
    for (const to of coarse) if (to >= from + least) best = better(best, { from, to, distance: distance(from, to) });
  }
  while (stride > 1) {
    stride = Math.ceil(stride / 2);
    const { from: start, to: end } = best;
    for (const from of [start - stride, start, start + stride]) {
      for (const to of [end - stride, end, end + stride]) {
        const isInside = from >= 0 && to <= last && to >= from + least;
        if (isInside) best = nearer(best, { from, to, distance: distance(from, to) });
      }
    }
  }
  const from = poses.times[best.from]!;
  return {
    from,
    length: poses.times[best.to]! - from,
    distance: best.distance,
    whole: distance(0, last),
  };
}

interface Span {
  readonly from: number;
  readonly to: number;
  readonly distance: number;
}

/** One that fits much better, or about as well and is longer. */
function better(best: Span, other: Span): Span {
  const isLonger = other.to - other.from > best.to - best.from;
  const isTaken = other.distance < 0.9 * best.distance || (other.distance <= 1.1 * best.distance && isLonger);
  return isTaken ? other : best;
}

const nearer = (best: Span, other: Span): Span => (other.distance < best.distance ? other : best);

/** Adds up how far each joint turns from one pose to the other, and how far the root goes. */
function poseDistance({ tracks }: ActionPoses, root: number | undefined, height: number) {
  const turns = tracks.filter(({ path }) => path === 'rotation').map(({ values }) => values);
  const moves = tracks.find(({ node, path }) => path === 'translation' && node === root)?.values;
  return (from: number, to: number): number => {
    let sum = 0;
    for (const values of turns) {
      const [a, b] = [values[from]!, values[to]!];
      const cosine = Math.abs(a[0]! * b[0]! + a[1]! * b[1]! + a[2]! * b[2]! + a[3]! * b[3]!);
      sum += 2 * Math.acos(Math.min(1, cosine));
    }
    if (!moves || height === 0) return sum;
    const [a, b] = [moves[from]!, moves[to]!];
    return sum + (MOVE_WEIGHT * Math.hypot(a[0]! - b[0]!, a[1]! - b[1]!, a[2]! - b[2]!)) / height;
  };
}
