/**
 * Moves of whole points. The path of a move is told along its chord, from 0 0 where it starts to 1 0 where it ends; what
 * lies aside of the chord is measured in its length, too.
 */
import type { AnimationValue } from '@velmora/core/animation/records';
import { isRecord } from '@velmora/core/base/data/plain-data';
import type { Point } from '@velmora/core/objects/records/property-values';

export interface Chord {
  readonly from: Point;
  readonly to: Point;
}

/** The place in the terms of paths; nothing for a move that leads nowhere. */
export function alongChord({ from, to }: Chord, { x, y }: Point): Point | undefined {
  const chord = { x: to.x - from.x, y: to.y - from.y };
  const way = { x: x - from.x, y: y - from.y };
  const square = chord.x ** 2 + chord.y ** 2;
  if (!(square >= LEAST_CHORD)) return undefined;
  return { x: (way.x * chord.x + way.y * chord.y) / square, y: (chord.x * way.y - chord.y * way.x) / square };
}

/** The square of its length. */
const LEAST_CHORD = 1e-12;

export function onChord({ from, to }: Chord, { x, y }: Point): Point {
  const chord = { x: to.x - from.x, y: to.y - from.y };
  return { x: from.x + x * chord.x - y * chord.y, y: from.y + x * chord.y + y * chord.x };
}

/**
 * A keyed point on the plane in which its paths run: the slide, or the ground of the 3D scene. Down on the slide is away
 * on the ground, so that paths turn the same way on both.
 */
export function pathPoint(parameter: string, value: AnimationValue | undefined): Point | undefined {
  if (!isRecord(value)) return undefined;
  const { x, y, z } = value as Readonly<Record<string, number>>;
  const up = parameter === 'position.xyz' ? -z! : y!;
  return Number.isFinite(x) && Number.isFinite(up) ? { x: x!, y: up } : undefined;
}
