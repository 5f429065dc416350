/** A resize that is drawn to guides, and to the sizes that other objects have. */
import { finiteNumber } from '@velmora/core/base/numbers/rounding';
import { frameCenter, roundedFrame, turnedPoint } from '@velmora/core/geometry/plane';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import { objectBoundsOfFrame } from '../../../shared/plans/object-bounds.ts';
import {
  type Dimension,
  type FrameResize,
  handleSigns,
  isCorner,
  resizedFrame,
  type ResizeHandle,
  settleFrameSize,
  withSides,
} from './resize.ts';
import {
  type Axis,
  type ChromeGuides,
  chooseSnap,
  extentOf,
  type GuideElection,
  type GuideMark,
  SAME_DISTANCE,
  type SizeMatch,
  snapMatches,
  type SnapContext,
  type SnapMatch,
  type SnapReference,
} from './snapping.ts';

export interface ResizeSnap {
  readonly frame: Frame;
  readonly handle: ResizeHandle;
  readonly guideX: SnapMatch | null;
  readonly guideY: SnapMatch | null;
  readonly width: SizeMatch | null;
  readonly height: SizeMatch | null;
}

export interface ResizeOptions extends Omit<FrameResize, 'least'> {
  readonly suspended: boolean;
  /** Of a table: its rows need so much. */
  readonly leastHeight?: number;
}

/** A length of the frame that a guide or another object asks for. */
interface LengthOffer {
  readonly key: string;
  readonly distance: number;
  readonly priority: number;
  readonly dimension: Dimension;
  /**
   * The whole length that the frame would get, not the change.
   */
  readonly length: number;
  /**
   * An offer carries either this or a size. The check for what is held relies on one of them being
   * there.
   */
  readonly guide?: { readonly axis: Axis; readonly match: SnapMatch };
  readonly size?: SizeMatch;
}

const NOTHING = { guideX: null, guideY: null, width: null, height: null };
const DIMENSIONS: readonly Dimension[] = ['width', 'height'];

/** @param delta how far the pointer has moved since the press, on the slide */
export function resizeFrame(
  context: SnapContext | null,
  options: ResizeOptions,
  delta: Point,
  held: GuideElection,
): ResizeSnap {
  const { handle, suspended, leastHeight = 0 } = options;
  const minimum = context?.minimumFrame ?? 1;
  // The aspect is a width divided by a height later on, so a frame without sides needs some first.
  const frame = withSides(options.frame, { width: minimum, height: minimum });
  // What is thinner already can stay so.
  const least = {
    width: Math.min(minimum, frame.width),
    height: Math.max(leastHeight, Math.min(minimum, frame.height)),
  };
  const resize: FrameResize = { ...options, frame, least };
  // Where the pointer alone would take the frame. Offers are measured from here.
  const free = resizedFrame(resize, delta);
  if (suspended) return { frame: roundedFrame(free), handle, ...NOTHING };

  const chosen = context ? chosenOffers(resize, free, context, held) : [];
  // The chosen lengths aren't written into the frame. They become a pointer movement that goes
  // through the same resize again, so the anchor, the rotation and the least size are treated as
  // in a free resize.
  const snapped = chosen.length > 0 ? resizedFrame(resize, pointerFor(resize, delta, chosen)) : free;
  const has = (dimension: Dimension) => chosen.some((offer) => offer.dimension === dimension);
  const isLocked = resize.keepAspect && isCorner(handle);
  // A snapped length must not be rounded away. While the sides are bound, one offer sets both, so
  // neither is settled: rounding the derived one would spoil the proportions.
  const settles = isLocked
    ? { x: chosen.length === 0, y: chosen.length === 0 }
    : { x: !has('width'), y: !has('height') };
  const settled = options.fromCenter
    ? settledFromCenter(resize, snapped, settles)
    : settleFrameSize(snapped, handle, settles, resize);
  // Looked up by the axis of the guide, not by the dimension: at 90 degrees the width meets guides
  // on y.
  const guideOn = (axis: Axis) => chosen.find(({ guide }) => guide?.axis === axis)?.guide?.match ?? null;
  const sizeOf = (dimension: Dimension) => chosen.find(({ size }) => size?.size.dimension === dimension)?.size ?? null;
  return {
    frame: roundedFrame(settled),
    handle,
    guideX: guideOn('x'),
    guideY: guideOn('y'),
    width: sizeOf('width'),
    height: sizeOf('height'),
  };
}

/**
 * Settling by a handle leaves the opposite edge in place, which would shift the centre. So only
 * the new size is taken, and laid around the old centre: x 100 and width 200.25 become x 100.125
 * and width 200.
 */
function settledFromCenter(resize: FrameResize, frame: Frame, settles: { x: boolean; y: boolean }): Frame {
  const { width, height } = settleFrameSize(frame, resize.handle, settles, resize);
  const { x, y } = frameCenter(frame);
  return { x: x - width / 2, y: y - height / 2, width, height };
}

/** One length for each dimension, or one for both while they are bound together. */
function chosenOffers(
  resize: FrameResize,
  free: Frame,
  context: SnapContext,
  held: GuideElection,
): readonly LengthOffer[] {
  const offers = changedDimensions(resize.handle)
    .flatMap((dimension) => [
      ...guideOffers(resize, free, dimension, context, held),
      ...sizeOffers(resize, free, dimension, context),
    ])
    .filter((offer) => reaches(resize, free, offer));
  // What is held is stored per axis for guides and per dimension for sizes. Guides compare the key
  // of their match, since the key of the offer has the axis in front.
  const isHeld = ({ guide, size }: LengthOffer) =>
    guide ? held[guide.axis]?.key === guide.match.key : held[size!.size.dimension]?.key === size!.key;
  const choose = (among: readonly LengthOffer[]) =>
    chooseSnap(among, among.find(isHeld)?.key ?? null, context.tolerance) ?? [];
  // Bound sides can follow only one length, so guides and sizes for both dimensions compete in a
  // single choice.
  if (resize.keepAspect && isCorner(resize.handle)) return [choose(offers)].flat();
  return DIMENSIONS.flatMap((dimension) => choose(offers.filter((offer) => offer.dimension === dimension)));
}

/**
 * A handle in the middle of a side has no sign across it: the upper one changes only the height.
 */
function changedDimensions(handle: ResizeHandle): readonly Dimension[] {
  const { x, y } = handleSigns(handle);
  return DIMENSIONS.filter((dimension) => (dimension === 'width' ? x : y) !== 0);
}

/** Guides stand straight, and so must the edge that meets them. */
function guideOffers(
  resize: FrameResize,
  free: Frame,
  dimension: Dimension,
  { xCandidates, yCandidates }: SnapContext,
  held: GuideElection,
): readonly LengthOffer[] {
  const { rotation, handle, fromCenter } = resize;
  const quarters = rotation / 90;
  // A frame at 30 degrees gets no guides, one at 90 does. The small allowance is for rotations
  // that carry a rounding error.
  if (Math.abs(quarters - Math.round(quarters)) > 1e-6) return [];
  const signs = handleSigns(handle);
  // Which way the dragged side faces on the slide once the frame is turned. This decides the axis
  // of the guides and whether the far or the near end of the bounds is the one that moves.
  const outward = turnedPoint(dimension === 'width' ? { x: signs.x, y: 0 } : { x: 0, y: signs.y }, rotation);
  const axis: Axis = Math.abs(outward.x) > 0.5 ? 'x' : 'y';
  // Turning leaves values like 0.9999999, so the direction is rounded before its sign is taken.
  const direction = Math.sign(Math.round(outward[axis]));
  const bounds = objectBoundsOfFrame(free, rotation);
  const { start, end } = extentOf(bounds, axis);
  const probe = {
    position: direction > 0 ? end : start,
    feature: direction > 0 ? 'trailing' : 'leading',
    band: extentOf(bounds, axis === 'x' ? 'y' : 'x'),
  } as const;
  const candidates = (axis === 'x' ? xCandidates : yCandidates).filter(({ kind }) => kind !== 'spacing');
  // The direction makes any outward move a gain in length: a left edge that moves by -3 adds 3.
  // From the centre the opposite side moves as well, so a free width of 294 with its edge 3 short
  // of a guide becomes 300, not 297.
  return snapMatches(axis, [probe], candidates, held[axis] ?? null).map((match) => ({
    key: `${axis}:${match.key}`,
    distance: match.distance,
    priority: match.priority,
    dimension,
    length: free[dimension] + match.delta * direction * (fromCenter ? 2 : 1),
    guide: { axis, match },
  }));
}

function sizeOffers(
  { fromCenter }: FrameResize,
  free: Frame,
  dimension: Dimension,
  { references = [], minimumFrame = 0 }: SnapContext,
): readonly LengthOffer[] {
  return sizeMatches(references, dimension, free[dimension], fromCenter, minimumFrame).map((size) => ({
    ...size,
    dimension,
    length: size.size.value,
    size,
  }));
}

/** The sizes that other objects have. From the centre each side moves half as far. */
export function sizeMatches(
  references: readonly SnapReference[],
  dimension: Dimension,
  current: number,
  fromCenter: boolean,
  minimum: number,
): readonly SizeMatch[] {
  // Objects of equal size make one offer, not several with the same key.
  const lengths = new Set(references.map(({ frame }) => frame[dimension]));
  // The distance is counted as movement of the edge, to compare with that of guides. From the
  // centre a width of 244 is 6 short of 250 but only 3 away.
  return Array.from(lengths)
    .filter((value) => value >= minimum)
    .map((value) => ({
      key: `${dimension}:${value}`,
      distance: Math.abs(value - current) * (fromCenter ? 0.5 : 1),
      priority: 4,
      size: { dimension, value },
    }));
}

/** The way of the pointer that makes the frame just as long as it is asked to be. */
function pointerFor(
  { frame, handle, rotation, keepAspect, fromCenter }: FrameResize,
  delta: Point,
  offers: readonly LengthOffer[],
): Point {
  // The inverse of a resize. For a frame of 200 by 100 held at its lower right corner, a width of
  // 250 asks for the movement (50, 0), or (50, 25) while the sides are bound.
  const signs = handleSigns(handle);
  // Lengths are measured along the sides of the frame, so the movement is turned back into its own
  // axes here and out again at the end.
  const inside = turnedPoint(delta, -rotation);
  const share = fromCenter ? 0.5 : 1;
  const lengths: Partial<Record<Dimension, number>> = {};
  const aspect = frame.width / frame.height;
  for (const { dimension, length } of offers) {
    lengths[dimension] = length;
    // Both parts of the movement have to ask for the same scale. Otherwise the resize, which
    // weighs the two sides against each other, could follow the side without an offer.
    if (keepAspect && isCorner(handle)) {
      lengths[dimension === 'width' ? 'height' : 'width'] = dimension === 'width' ? length / aspect : length * aspect;
    }
  }
  const along = (dimension: Dimension, sign: number, as: number) => {
    const length = lengths[dimension];
    // A dimension that nothing asks for keeps the way of the real pointer.
    return length === undefined || sign === 0 ? as : sign * (length - frame[dimension]) * share;
  };
  return turnedPoint({ x: along('width', signs.x, inside.x), y: along('height', signs.y, inside.y) }, rotation);
}

/** Whether the frame can get that long. */
function reaches(resize: FrameResize, free: Frame, offer: LengthOffer): boolean {
  if (!finiteNumber(offer.length) || offer.length <= 0) return false;
  const still = { x: 0, y: 0 };
  // A trial with this offer alone. If the least size stops the frame at 150, an offer of 80 comes
  // back as 150 and is dropped, so no guide claims a length that the frame doesn't have.
  const frame = resizedFrame(resize, pointerFor(resize, still, [offer]));
  return Math.abs(frame[offer.dimension] - offer.length) <= SAME_DISTANCE && free[offer.dimension] > 0;
}

// What the canvas draws

export function resizeGuides(
  context: SnapContext | null,
  { frame, handle, guideX, guideY, width, height }: ResizeSnap,
  rotation: number,
): ChromeGuides {
  const lines = { x: guideX?.line ?? null, y: guideY?.line ?? null };
  // Without a snap there are no marks, even if some object happens to have the same size.
  if (!context || !(guideX ?? guideY ?? width ?? height)) return { ...lines, marks: [] };
  const marks = changedDimensions(handle).flatMap((dimension) => {
    // Compared with the final frame, so every object of that size is marked, not only the one that
    // was snapped to.
    const equal = (context.references ?? []).filter(
      (reference) => Math.abs(reference.frame[dimension] - frame[dimension]) <= SAME_DISTANCE,
    );
    return equal.length === 0 ? [] : [{ frame, rotation }, ...equal].map((each) => sizeMark(each, dimension));
  });
  return { ...lines, marks };
}

/** Across the middle of the frame. */
function sizeMark({ frame, rotation }: SnapReference, dimension: Dimension): GuideMark {
  // Each mark turns around the centre of its own frame, so it lies along the side that it
  // measures.
  const center = frameCenter(frame);
  const half = frame[dimension] / 2;
  const end = (sign: number) =>
    turnedPoint(
      dimension === 'width' ? { x: center.x + sign * half, y: center.y } : { x: center.x, y: center.y + sign * half },
      rotation,
      center,
    );
  return { kind: 'size', from: end(-1), to: end(1), value: frame[dimension] };
}
