/** What there is to snap to on a slide. Gestures collect it once, when they begin. */
import { finiteNumber, positiveFinite } from '@velmora/core/base/numbers/rounding';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import type { Frame } from '@velmora/core/objects/records/property-values';
import { MASTER_GRID_DOMAINS } from '@velmora/core/themes/file-grammar';
import { objectBounds } from '../../../shared/plans/object-bounds.ts';
import { type Axis, extentOf, type SnapCandidate } from './snapping.ts';

export interface Sides {
  readonly left: number;
  readonly top: number;
  readonly right: number;
  readonly bottom: number;
}

export interface SnapRect {
  readonly rect: Sides;
  /**
   * Only an explicit false hides the rect; left out, it counts as visible.
   */
  readonly visible?: boolean;
}

export interface StaticGuide {
  readonly axis: Axis;
  readonly position: number;
  /**
   * The first line is at position, the others follow a step apart, and none lies beyond end.
   */
  readonly repeat?: { readonly step: number; readonly end: number };
}

export interface SnapSettings {
  readonly width: number;
  readonly height: number;
  /** How far from its edges the slide's content begins. */
  readonly padding?: Sides;
  readonly staticGuides?: readonly StaticGuide[];
  /**
   * Checked against an object's own id and the id in its original, so the copies of an ignored
   * object drop out too.
   */
  readonly ignoreObjectIds?: ReadonlySet<string>;
}

const NO_PADDING: Sides = { left: 0, top: 0, right: 0, bottom: 0 };

/** The slide's middle and edges, then the edges and middles of its objects, then the guides of the theme. */
export function snapCandidates({
  width,
  height,
  padding = NO_PADDING,
  objects,
  staticGuides = [],
}: Omit<SnapSettings, 'ignoreObjectIds'> & { readonly objects: readonly SnapRect[] }): readonly SnapCandidate[] {
  // For one probe, chooseSnap keeps the earlier of two matches that are equal in distance and
  // priority, so this order breaks such ties.
  return [
    ...slideCandidates('x', width, padding.left, padding.right),
    ...slideCandidates('y', height, padding.top, padding.bottom),
    ...objects.flatMap(({ rect, visible }) => (visible === false ? [] : rectCandidates(rect))),
    ...staticGuides.flatMap(staticCandidate),
  ];
}

function slideCandidates(axis: Axis, length: number, before: number, after: number): readonly SnapCandidate[] {
  if (!positiveFinite(length)) return [];
  // Padding moves the edges but not the middle: a length of 1000 with 50 before and 30 after gives
  // 50 and 970, and still 500.
  const edges = [before, length - after].filter(finiteNumber);
  return [
    { axis, position: length / 2, kind: 'canvas-center' },
    ...edges.map((position): SnapCandidate => ({ axis, position, kind: 'edge' })),
  ];
}

function rectCandidates(rect: Sides): readonly SnapCandidate[] {
  const { left, top, right, bottom } = rect;
  // One side that isn't finite drops the whole rect, since the middles and spans are worked out
  // from all four.
  if (!isFiniteRect(rect)) return [];
  const on = (axis: Axis, start: number, end: number, span: SnapCandidate['span']) =>
    [start, (start + end) / 2, end].map((position): SnapCandidate => ({ axis, position, kind: 'object', span: span! }));
  return [
    ...on('x', left, right, { start: top, end: bottom }),
    ...on('y', top, bottom, { start: left, end: right }), //
  ];
}

function isFiniteRect({ left, top, right, bottom }: Sides): boolean {
  return [left, top, right, bottom].every(finiteNumber);
}

function staticCandidate({ axis, position, repeat }: StaticGuide): readonly SnapCandidate[] {
  if (!finiteNumber(position)) return [];
  if (!repeat) return [{ axis, position, kind: 'static-guide' }];
  // repeatInstances divides by step and clamps its index to the last line, so a step of 0 or an
  // end before position would yield places that aren't on the guide.
  const repeats = positiveFinite(repeat.step) && repeat.end >= position;
  return repeats ? [{ axis, position, kind: 'static-guide', repeat }] : [];
}

// Equal margins

/**
 * Places at which the moving thing, so long on the axis, is as far from one edge of the slide as an object is from the
 * other. Objects count as soon as a part of them is on the slide.
 */
export function edgeSpacingCandidates(
  objects: readonly SnapRect[],
  axis: Axis,
  extent: number,
  { width, height }: Pick<SnapSettings, 'width' | 'height'>,
): readonly SnapCandidate[] {
  if (!positiveFinite(width) || !positiveFinite(height) || !finiteNumber(extent) || extent < 0) return [];
  const length = axis === 'x' ? width : height;
  return objects.flatMap(({ rect, visible }): SnapCandidate[] => {
    const { left, top, right, bottom } = rect;
    // Both axes count, and an object that merely touches the slide's border from outside is left
    // out.
    const isOnSlide = isFiniteRect(rect) && left < width && right > 0 && top < height && bottom > 0;
    if (visible === false || !isOnSlide) return [];
    const [start, end] = axis === 'x' ? [left, right] : [top, bottom];
    const span = axis === 'x' ? { start: top, end: bottom } : { start: left, end: right };
    const cross = (span.start + span.end) / 2;
    const candidate = { axis, kind: 'spacing', span } as const;

    const after = length - end;
    const found: SnapCandidate[] = [];
    // The margin before the object is mirrored to the far end: with an object from 100 to 200 on a
    // length of 1000, the trailing edge of the moving thing belongs at 900. There must be a
    // margin, it must be shorter than half the slide, and the thing must fit without starting
    // before 0.
    if (start > 0 && start < length / 2 && length - start - extent >= 0) {
      found.push({
        ...candidate,
        position: length - start,
        feature: 'trailing',
        references: [{ axisStart: 0, axisEnd: start, cross }],
        gaps: [{ start: length - start, end: length }],
      });
    }
    // The same from the other side: an object from 700 to 900 leaves 100 after it, so the leading
    // edge belongs at 100. A centred object can pass both tests and give two places.
    if (after > 0 && after < length / 2 && after + extent <= length) {
      found.push({
        ...candidate,
        position: after,
        feature: 'leading',
        references: [{ axisStart: end, axisEnd: length, cross }],
        gaps: [{ start: 0, end: after }],
      });
    }
    return found;
  });
}

// Of a move

type SnapObject = CanvasObject & { readonly original?: string };

export interface MoveSnapBase {
  /** The boxes of the objects that stay. */
  readonly candidates: readonly SnapRect[];
  /**
   * Holds no equal margins: these depend on the length of what moves, which edgeSpacingCandidates
   * takes together with the boxes above.
   */
  readonly base: readonly SnapCandidate[];
}

/** @param objects as they are drawn, by id. The copies of an object that moves, move with it */
export function moveSnapBase(
  objects: ReadonlyMap<string, SnapObject>,
  moving: ReadonlySet<string>,
  { ignoreObjectIds, ...settings }: SnapSettings,
): MoveSnapBase {
  const candidates = [...objects.values()].flatMap((object): SnapRect[] => {
    // An object without an original is its own, so one test covers copies and originals alike.
    const { id, original = id } = object;
    const moves = [id, original].some((each) => moving.has(each) || ignoreObjectIds?.has(each));
    const isHidden = ('visible' in object && object.visible === false) || ('unseen' in object && object.unseen);
    const bounds = moves || isHidden ? undefined : objectBounds(object);
    return bounds ? [{ rect: sidesOf(bounds) }] : [];
  });
  return { candidates, base: snapCandidates({ ...settings, objects: candidates }) };
}

function sidesOf(frame: Frame): Sides {
  const [across, down] = [extentOf(frame, 'x'), extentOf(frame, 'y')];
  return { left: across.start, top: down.start, right: across.end, bottom: down.end };
}

// The grid of the theme

export interface ColumnLayout {
  readonly margin: number;
  readonly columnWidth: number;
  /** From one column to the next. */
  readonly step: number;
  readonly count: number;
}

export function columnGrid(
  { count, gutter, margin }: { readonly count: number; readonly gutter: number; readonly margin: number },
  width: number,
): ColumnLayout | null {
  const isCount = Number.isInteger(count) && count >= 1 && count <= MASTER_GRID_DOMAINS.count.maximum;
  if (!isCount || ![gutter, margin].every((length) => finiteNumber(length) && length >= 0)) return null;
  if (!positiveFinite(width)) return null;
  // Two columns with a gutter of 20 and margins of 50 on a width of 1000 are (1000 - 100 - 20) / 2
  // = 440 wide and start at 50 and 510. Margins and gutters that use up the whole width leave 0 or
  // less, which gives null.
  const columnWidth = (width - 2 * margin - (count - 1) * gutter) / count;
  return columnWidth > 0 ? { margin, columnWidth, step: columnWidth + gutter, count } : null;
}
