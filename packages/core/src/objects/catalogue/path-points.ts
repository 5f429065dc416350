/** Points that a path is drawn through, as a request gives them. */
import { isRecord } from '../../base/data/plain-data.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { locationText } from '../../messages/format-message.ts';
import type { Point } from '../records/property-values.ts';
import { canonicalSlidePoint } from './spatial-values.ts';

export interface WayPoint extends Point {
  /** The path turns here sharply. */
  readonly corner?: true;
}

/** The points as they are kept. What is wrong with them is told in plain words, which callers put into their own. */
export function canonicalPathThroughPoints(points: unknown, at: KeyPath): WayPoint[] {
  if (!Array.isArray(points) || points.length < 2) throw pointRefusal(at, 'must list at least two points');
  return points.map((point, index) => canonicalPathPoint(point, [...at, index]));
}

function canonicalPathPoint(point: unknown, at: KeyPath): WayPoint {
  if (!isRecord(point)) throw pointRefusal(at, 'must be a point');
  const { x, y, corner, ...others } = point;
  const [unknownKey] = Object.keys(others);
  if (unknownKey !== undefined) throw pointRefusal([...at, unknownKey], 'is unknown');
  if (typeof x !== 'number' || typeof y !== 'number') throw pointRefusal(at, 'must have numeric x and y');
  if (corner !== undefined && typeof corner !== 'boolean') throw pointRefusal([...at, 'corner'], 'must be boolean');
  return { ...canonicalSlidePoint({ x, y }, at), ...(corner && { corner }) };
}

function pointRefusal(at: KeyPath, tail: string): TypeError {
  return new TypeError(`${locationText(at)} ${tail}`);
}
