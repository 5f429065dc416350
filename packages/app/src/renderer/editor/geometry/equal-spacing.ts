/** Rows and columns of objects with equal gaps, whose gaps an author can change all at once. */
import { millionths } from '@velmora/core/base/numbers/rounding';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import type { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import { boundsWithCopies } from '../../../shared/plans/object-bounds.ts';
import { type Axis, extentOf, type Span } from './snapping.ts';

export interface EqualSpacing {
  readonly axis: 'horizontal' | 'vertical';
  readonly gap: number;
  /** In order along the axis. */
  readonly members: readonly SpacedMember[];
}

export interface SpacedMember {
  readonly object: CanvasObject;
  readonly bounds: Frame;
}

const SAME_GAP = 0.01;

/** Null for fewer than three objects, for objects that can't move, and where both a row and a column could be meant. */
export function equalSpacing(
  objects: ObjectHierarchy<CanvasObject>,
  selectedIds: Iterable<string>,
): EqualSpacing | null {
  const roots = objects.selectionRoots(selectedIds);
  const members = roots.flatMap((object): SpacedMember[] => {
    const bounds = boundsWithCopies(objects, object);
    const isTied = object.type === 'line' && (object.startAnchor ?? object.endAnchor) !== undefined;
    const canMove = !isTied && !objects.hasFlag(object.id, 'locked') && objects.isVisible(object.id);
    return bounds && canMove ? [{ object, bounds }] : [];
  });
  if (members.length < 3 || members.length < roots.length) return null;
  const [row, column] = [spacedAlong('x', members), spacedAlong('y', members)];
  return row && column ? null : (row ?? column);
}

function spacedAlong(axis: Axis, members: readonly SpacedMember[]): EqualSpacing | null {
  const across = axis === 'x' ? 'y' : 'x';
  const placed = members
    .map((member) => ({
      member,
      along: extentOf(member.bounds, axis),
      across: extentOf(member.bounds, across),
    }))
    .sort((a, b) => a.along.start - b.along.start || lengthOf(a.along) - lengthOf(b.along));
  const gap = placed[1]!.along.start - placed[0]!.along.end;
  const isSpaced = placed.every(({ along, across: band }, index) => {
    const before = placed[index - 1];
    if (!before) return true;
    const isBehind = along.start >= (before.along.start + before.along.end) / 2 && along.end > before.along.end;
    return (
      isBehind &&
      Math.abs(along.start - before.along.end - gap) <= SAME_GAP &&
      Math.min(band.end, before.across.end) > Math.max(band.start, before.across.start)
    );
  });
  if (!isSpaced) return null;
  return {
    axis: axis === 'x' ? 'horizontal' : 'vertical',
    gap: millionths(gap),
    members: placed.map(({ member }) => member),
  };
}

function lengthOf({ start, end }: Span): number {
  return end - start;
}

/** How far each member moves when all gaps change by the same; the first one stays. */
export function respacedOffsets(
  { axis, members }: Pick<EqualSpacing, 'axis' | 'members'>,
  change: number,
): ReadonlyMap<string, Point> {
  return new Map(
    members.map(({ object }, index) => {
      const by = millionths(change * index);
      return [object.id, axis === 'horizontal' ? { x: by, y: 0 } : { x: 0, y: by }];
    }),
  );
}
