/** Objects moved, resized, turned and scaled, and their animation with them. */
import { ownEntry, type PlainRecord } from '../base/data/plain-data.ts';
import { PresentationOperationRefusedError } from '../messages/refused-operation.ts';
import { isWholeFlatScale } from '../objects/catalogue/spatial-values.ts';
import { type SpaceObject, spaceOverrideChanges } from '../objects/geometry/camera.ts';
import type { PlaceChange } from '../objects/geometry/group-poses.ts';
import { flatScaleOf } from '../objects/geometry/poses.ts';
import { grownTextFrame } from '../objects/geometry/text-growth.ts';
import { ObjectHierarchy } from '../objects/hierarchy.ts';
import type { TableObject } from '../objects/records/object-record.ts';
import type { Point } from '../objects/records/property-values.ts';
import { resizedColumnWidths, resizedMinRowHeights } from '../objects/tables/resized-tracks.ts';
import { standTable, tableShapeOf } from '../objects/tables/tracks.ts';
import type { SlideObject } from '../scene/resolution-types.ts';
import { groupScaleAnimatedRefusal } from './animation-checks.ts';
import {
  animationMoves,
  type SlideAnimation,
  transformAnimationValue,
  transformedAnimation,
} from './animation-values.ts';
import type { EditedSlide, SlideOutcome } from './edited-slide.ts';
import { groupLengthScales, type LengthScale, resolvedTransformsWithGroups } from './group-transforms.ts';
import type { FrameTransform, OperationOf } from './operations.ts';
import { rescaledObjectProperties } from './scaled-lengths.ts';

type Transform = PlaceChange & Pick<FrameTransform, 'scaleLengths' | 'withAnimation'>;

interface Transforms extends Pick<OperationOf<'transformObjects'>, 'plannedSides'> {
  readonly transforms: readonly Transform[];
}

/** @param operation names only objects that are there and aren't locked */
export function transformedObjects(slide: EditedSlide, { transforms, plannedSides }: Transforms): SlideOutcome {
  const { objects } = slide;
  const scales = groupLengthScales(objects, transforms);
  refuseAnimatedGroups(slide, scales);

  const changes = new Map(resolvedTransformsWithGroups(objects, transforms).map((change) => [change.objectId, change]));
  const changed = objects.map((object) => {
    const [change, scale] = [changes.get(object.id), scales.get(object.id)];
    const placed = change
      ? placedObject(object, change, slide, { plannedSides, isScaled: scale !== undefined })
      : object;
    // Lengths are grown from the object before it was placed, then laid over the placed one, so a
    // property that both give comes from the grown lengths. An object with a scale but no change
    // of place still grows.
    return scale ? ({ ...placed, ...grownLengths(object, scale, slide) } as SlideObject) : placed;
  });
  const animation = followingAnimation(slide, transforms, scales);
  return { objects: changed, ...(animation && { animation }) };
}

/** Lengths that an animation takes from the theme can't grow with the group. */
function refuseAnimatedGroups({ objects, animation }: EditedSlide, scales: ReadonlyMap<string, LengthScale>): void {
  // Without a scaled group the animation isn't even asked for.
  if (scales.size === 0) return;
  const refusalOf = groupScaleAnimatedRefusal(objects, animation());
  // Objects of one group share it in their scales, so the set asks about each group once. The
  // first refusal found ends the whole edit.
  for (const group of new Set(Array.from(scales.values(), (scale) => scale.group))) {
    const message = refusalOf(group);
    if (message) throw new PresentationOperationRefusedError(message);
  }
}

// Places

const PLACES = ['start', 'end', 'bend', 'iconPosition', 'repeater'] as const;

interface Placing {
  readonly plannedSides: Transforms['plannedSides'];
  /** Its lengths grow with those of its group. */
  readonly isScaled: boolean;
}

function placedObject(
  object: SlideObject,
  change: PlaceChange,
  slide: EditedSlide,
  { plannedSides, isScaled }: Placing,
): SlideObject {
  const { frame, rotation, space, scale } = change;
  // Space and flat scale each return at once, so a change that has one of them takes nothing from
  // the frame, rotation or places below.
  if (space) return withChanges(object, spaceOverrideChanges(object as SpaceObject, space as PlainRecord, [object.id]));
  if (scale) {
    // An axis that isn't given keeps its present value: with x 1 and y 3 before, `{ x: 2 }` gives
    // x 2 and y 3. When `isWholeFlatScale` holds for the result, null makes `withChanges` drop the
    // property instead of storing it.
    const whole = { ...flatScaleOf(object as { scale?: Point }), ...(scale as Partial<Point>) };
    return withChanges(object, { scale: isWholeFlatScale(whole) ? null : whole });
  }
  // A web video keeps its rotation as it is; the rest of the change still applies to it.
  const turned = rotation !== undefined && object.type !== 'web-video' ? { rotation } : {};
  // Places left undefined are skipped, since spreading them would wipe out what the object has.
  const places = PLACES.flatMap((name) => (change[name] === undefined ? [] : [[name, change[name]]]));
  const moved = { ...object, ...Object.fromEntries(places), ...turned } as SlideObject;
  if (!frame || !('frame' in moved) || !moved.frame) return moved;

  // A planned height takes precedence over the present one, but counts only while the change
  // itself gives no height.
  const { height } = { ...moved.frame, ...ownEntry(plannedSides, object.id) };
  if (moved.type === 'table') return placedTable(moved, { ...frame, shownHeight: height }, slide, isScaled);
  const placed = { ...moved, frame: { ...moved.frame, ...frame } } as typeof moved;
  if (frame.height !== undefined || height === placed.frame.height) return placed;
  // Where it stands was said for the height that it had.
  const grows = placed.type === 'text' && placed.frame.height > 0;
  // With 40 before and 60 planned, an image simply becomes 60 high. A text goes through
  // `grownTextFrame`, which may settle more of the frame than its height; a text of height 0 just
  // takes the number.
  return { ...placed, frame: grows ? grownTextFrame(placed, { axis: 'height', height }) : { ...placed.frame, height } };
}

/** Null gives a property back to its default. */
function withChanges(object: SlideObject, changes: PlainRecord): SlideObject {
  // Null removes only what `changes` names. A property that was null before and isn't mentioned
  // stays null.
  const kept = Object.entries({ ...object, ...changes }).filter(
    ([name, value]) => value !== null || !(name in changes),
  );
  return Object.fromEntries(kept) as unknown as SlideObject;
}

/** A table is as large as its columns and rows. */
function placedTable<Table extends TableObject>(
  table: Table,
  { shownHeight, ...frame }: NonNullable<PlaceChange['frame']> & { readonly shownHeight: number },
  { defaultScale, textNeeds }: EditedSlide,
  isScaled: boolean,
): Table {
  // Only the position moves at first. The old width and height stay in the frame while the new
  // sizes are handed separately to the functions that resize columns and rows.
  const at = { ...table, frame: { ...table.frame, x: frame.x, y: frame.y } };
  // In a group scaled as one, the frame is taken as given and the tracks are left alone here; the
  // caller lays the grown lengths over the result.
  if (isScaled) return { ...at, frame: { ...at.frame, ...frame, height: frame.height ?? shownHeight } };
  const needs = ownEntry(textNeeds, table.id);
  const rows = Array.isArray(needs) ? (needs as readonly number[]) : undefined;
  const columnWidths = resizedColumnWidths(at, frame.width, defaultScale);
  const minRowHeights = frame.height === undefined ? undefined : resizedMinRowHeights(at, rows, frame.height);
  const resized = { ...at, ...(columnWidths && { columnWidths }), ...(minRowHeights && { minRowHeights }) };
  // The shape must come from the resized table, or it would still describe the old columns and
  // rows.
  const standing = standTable(resized, tableShapeOf(resized), rows, defaultScale);
  // A planned height holds when none was asked for: a table 100 high with 120 planned ends at 120.
  // Without a plan both heights are equal, and the height from `standTable` stands.
  const isAsHigh = frame.height === undefined && shownHeight !== table.frame.height;
  return isAsHigh ? { ...standing, frame: { ...standing.frame, height: shownHeight } } : standing;
}

/** Sizes of type, outlines and the like of what is in a group that is scaled as one. */
function grownLengths(
  object: SlideObject,
  { factor }: LengthScale,
  { slideId, textStyles, defaultScale }: EditedSlide,
): PlainRecord {
  const style = ownEntry(textStyles, ('textStyle' in object && object.textStyle) || '')?.properties;
  return rescaledObjectProperties(object, { factor, style, defaultScale, ...(slideId && { slide: slideId }) });
}

// Animation

/** It goes where its objects go, and its lengths grow with theirs. Nothing when it stays as it is. */
function followingAnimation(
  { slideId, objects, animation }: EditedSlide,
  transforms: readonly Transform[],
  scales: ReadonlyMap<string, LengthScale>,
): SlideAnimation | undefined {
  const moves = animationMoves(objects, transforms);
  // Returning here spares asking for the animation when no object moves or grows.
  if (moves.size === 0 && scales.size === 0) return undefined;
  const hierarchy = new ObjectHierarchy<SlideObject>(objects);
  const before = animation();
  const after = transformedAnimation(before, (target, value) => {
    const [move, scale] = [moves.get(target.objectId), scales.get(target.objectId)];
    if (!move && !scale) return value;
    const object = hierarchy.get(target.objectId);
    // The move comes first and the scale works on its result, so a value whose object has both
    // gets both in turn.
    const moved = move ? transformAnimationValue(target, value, object, move) : value;
    if (!scale) return moved;
    // Offsets of 0 and a lens of 1 leave only the factor to act, as the change of place has been
    // dealt with by the move.
    const fit = { factor: scale.factor, offsetX: 0, offsetY: 0, lens: 1 };
    const rescaling = { fit, ...(slideId && { slide: slideId }) };
    return transformAnimationValue(target, moved, object, { scale: rescaling, keepFrames: true });
  });
  // This compares identity, not content: `transformedAnimation` has to hand back the very same
  // object for the animation to count as unchanged.
  return after === before ? undefined : after;
}
