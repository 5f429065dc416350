/**
 * Objects in line, evenly spaced and equally large. They are compared as they are drawn. Locked ones are neither moved
 * nor measured.
 */
import { ARRANGE_COMMANDS, type ArrangeCommand } from '@velmora/core/interface/commands/menu-state';
import { joinOperations, type ObjectTransform, type OperationRecord } from '@velmora/core/edits/operations';
import { frameCenter } from '@velmora/core/geometry/plane';
import { grownSides } from '@velmora/core/objects/catalogue/grown-sides';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import type { ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { autoSizeAfterResize, resizedSides } from './auto-size.ts';
import { boundsWithCopies } from './object-bounds.ts';
import { heldResize } from './held-resize.ts';
import { type DrawnObjects, drawnObjects } from './drawn-objects.ts';
import { awaitsPicture, isUnstretchable, keepsProportions } from './proportions.ts';
import { moveTransform } from './move-transform.ts';
import { resizeOperation } from './resize-operation.ts';

export interface ArrangePlan {
  readonly transforms: readonly ObjectTransform[];
  /** Locked objects that were left out. */
  readonly skipped: readonly string[];
}

export interface ArrangedSlide {
  readonly objects: readonly ObjectRecord[];
  readonly size: { readonly width: number; readonly height: number };
  /** Whose size the others take. */
  readonly primaryId?: string | null;
  /** The objects for which a picture is being made. */
  readonly generating: ReadonlySet<string>;
}

/**
 * Lines and gaps go by the bounds, while matched sizes read the object's own frame.
 */
interface Arranged {
  readonly object: CanvasObject;
  readonly bounds: Frame;
}

/** Tells the changes one by one: whoever only asks whether there are any stops at the first. */
type Rule = (arranged: readonly Arranged[], slide: ArrangedSlide, drawn: DrawnObjects) => Iterable<ObjectTransform>;

/**
 * The least number counts what is left once locked objects are dropped. One object can line up
 * with the slide, a size needs a second object to take it from, and an even gap needs something
 * between the two outermost.
 */
const RULES: Readonly<Record<ArrangeCommand, { readonly least: number; readonly rule: Rule }>> = {
  'align-left': { least: 1, rule: aligned('x', 0) },
  'align-center': { least: 1, rule: aligned('x', 0.5) },
  'align-right': { least: 1, rule: aligned('x', 1) },
  'align-top': { least: 1, rule: aligned('y', 0) },
  'align-middle': { least: 1, rule: aligned('y', 0.5) },
  'align-bottom': { least: 1, rule: aligned('y', 1) },
  'distribute-horizontally': { least: 3, rule: distributed('x') },
  'distribute-vertically': { least: 3, rule: distributed('y') },
  'match-width': { least: 2, rule: matched('width') },
  'match-height': { least: 2, rule: matched('height') },
  'match-width-and-height': { least: 2, rule: matched('width', 'height') },
};

/** Null when too few objects are left or nothing would change. */
export function arrangePlan(
  command: ArrangeCommand,
  slide: ArrangedSlide,
  selectedIds: Iterable<string>,
): ArrangePlan | null {
  // If nothing but locked objects is selected there are no transforms, so the answer is null and
  // the skipped ids go untold.
  const selected = arrangedSelection(slide, selectedIds);
  const transforms = [...arrangement(command, slide, selected)];
  return transforms.length === 0 ? null : { transforms, skipped: selected.skipped };
}

/** Those that would change something. */
export function usefulArrangements(slide: ArrangedSlide, selectedIds: Iterable<string>): readonly ArrangeCommand[] {
  const selected = arrangedSelection(slide, selectedIds);
  return ARRANGE_COMMANDS.filter((command) => !isEmpty(arrangement(command, slide, selected)));
}

/**
 * Leaving the loop closes the generator, so a rule works out no more than its first change.
 */
function isEmpty(items: Iterable<unknown>): boolean {
  for (const _ of items) return false;
  return true;
}

interface ArrangedSelection {
  readonly drawn: DrawnObjects;
  readonly arranged: readonly Arranged[];
  readonly skipped: ArrangePlan['skipped'];
}

/**
 * Reduces the ids to the roots of the selection and parts these: locked ones are listed as
 * skipped, the others are measured. An unlocked one without bounds lands in neither list.
 */
function arrangedSelection({ objects }: ArrangedSlide, selectedIds: Iterable<string>): ArrangedSelection {
  const drawn = drawnObjects(objects);
  const roots = drawn.selectionRoots(selectedIds);
  const isLocked = ({ id }: CanvasObject) => drawn.hasFlag(id, 'locked');
  const arranged = roots.flatMap((object): Arranged[] => {
    const bounds = isLocked(object) ? undefined : boundsWithCopies(drawn, object);
    return bounds ? [{ object, bounds }] : [];
  });
  return { drawn, arranged, skipped: roots.filter(isLocked).map(({ id }) => id) };
}

function arrangement(
  command: ArrangeCommand,
  slide: ArrangedSlide,
  { drawn, arranged }: ArrangedSelection,
): Iterable<ObjectTransform> {
  const { least, rule } = RULES[command];
  // The rules rely on this check: over an empty list the edges in aligned would be infinite, and
  // distributed takes its first and last object unasked. A rule does its work only while the
  // caller iterates.
  return arranged.length < least ? [] : rule(arranged, slide, drawn);
}

/** The edit that a plan comes to. */
export function arrangeOperation(
  slide: Pick<ResolvedSlide, 'id' | 'objects'>,
  { transforms }: Pick<ArrangePlan, 'transforms'>,
): OperationRecord {
  const drawn = drawnObjects(slide.objects);
  const released = autoSizeAfterResize(slide, resizedSides(drawn, transforms));
  // The list holds at least the resize, so a joined record is taken for granted. What
  // autoSizeAfterResize returns stands before it.
  return joinOperations([...released, resizeOperation(slide.id, drawn, transforms)])!;
}

// Lines and gaps

type Axis = 'x' | 'y';
const SIDE_ALONG = { x: 'width', y: 'height' } as const;

/** @param part where the line runs, from the first edge to the last. One object alone lines up with the slide */
function aligned(axis: Axis, part: number): Rule {
  // Puts the same part of each object on one line. With part 0.5, bounds from 0 to 100 and from
  // 200 to 260 reach from 0 to 260, so the line is at 130: the first moves by 130 − 50 = 80, the
  // second by 130 − 230 = −100.
  return function* (arranged, { size }) {
    const side = SIDE_ALONG[axis];
    // Locked objects are gone by now, so a free one selected beside a locked one lines up with the
    // slide, not with its neighbour.
    const isAlone = arranged.length === 1;
    const start = isAlone ? 0 : Math.min(...arranged.map(({ bounds }) => bounds[axis]));
    const end = isAlone ? size[side] : Math.max(...arranged.map(({ bounds }) => bounds[axis] + bounds[side]));
    const line = start + (end - start) * part;
    for (const { object, bounds } of arranged) {
      const transform = moveTransform(object, along(axis, line - (bounds[axis] + bounds[side] * part)));
      if (transform) yield transform;
    }
  };
}

function along(axis: Axis, by: number): Point {
  return axis === 'x' ? { x: by, y: 0 } : { x: 0, y: by };
}

function distributed(axis: Axis): Rule {
  // Keeps the outermost objects and makes the gaps equal. Bounds of 0 to 10, 20 to 50 and 90 to
  // 100 fill 50 of 100, so each gap is 50 / 2 = 25 and the middle one moves by 15 to start at 35.
  return function* (arranged) {
    const row = arranged
      .map(({ object, bounds }) => {
        const start = bounds[axis];
        return { object, start, end: start + bounds[SIDE_ALONG[axis]] };
      })
      .sort((a, b) => a.start + a.end - (b.start + b.end));
    // The row is sorted by middles, as start + end is twice the middle. An object in between may
    // therefore reach beyond these two.
    const [first, last] = [row[0]!, row.at(-1)!];
    const lengths = row.reduce((sum, { start, end }) => sum + end - start, 0);
    // Negative when the objects are longer than their span, and then they overlap evenly: 0 to 60,
    // 30 to 90 and 50 to 110 give (110 − 180) / 2 = −35.
    const gap = (last.end - first.start - lengths) / (row.length - 1);
    let next = first.start;
    for (const each of row) {
      const by = next - each.start;
      next += each.end - each.start + gap;
      // The sum brings the last object back to its own start except for rounding, which could
      // otherwise move it by a hair.
      const isOutermost = each === first || each === last;
      const transform = isOutermost ? null : moveTransform(each.object, along(axis, by));
      if (transform) yield transform;
    }
  };
}

// Sizes

type Side = 'width' | 'height';

/** Sizes count before objects are turned. The corner of each stays where it is. */
function matched(...sides: readonly Side[]): Rule {
  return function* (arranged, { primaryId, generating }, drawn) {
    // Objects without a frame take no part, so fewer may be left here than the least number
    // promised, even none.
    const sized = arranged.flatMap(({ object }) => ('frame' in object ? [{ object, frame: object.frame }] : []));
    // A primary object that is locked or has no frame isn't found here, and the last one gives the
    // size instead.
    const model = sized.find(({ object }) => object.id === primaryId) ?? sized.at(-1);
    if (!model) return;
    for (const { object, frame } of sized) {
      if (object === model.object) continue;
      const wanted = { ...frame, ...Object.fromEntries(sides.map((side) => [side, model.frame[side]])) };
      const transform = resizeTransform(
        object,
        proportional(frame, wanted, sides[0]!, keepsProportions(object, drawn, generating)),
      );
      if (transform) yield transform;
    }
  };
}

/** What can't be stretched follows its first side. */
function proportional(was: Frame, wanted: Frame, side: Side, isKept: boolean): Frame {
  // From 200 by 100 to a wanted width of 300 the factor is 1.5, so the height becomes 150. When
  // both sides are asked for, the width decides and the wanted height is dropped. A side of 0
  // allows no factor, so the wanted frame passes unchanged.
  if (!isKept || was[side] === 0) return wanted;
  const factor = wanted[side] / was[side];
  return { ...was, width: was.width * factor, height: was.height * factor };
}

/** Null when the size stays the same. A side that follows the words isn't written. */
function resizeTransform(object: CanvasObject, size: Pick<Frame, Side>): ObjectTransform | null {
  if (!('frame' in object)) return null;
  const { frame } = object;
  const findsHeight = object.type === 'table' || (object.type === 'text' && grownSides(object).height);
  const height = findsHeight && size.height === frame.height ? frame.height : size.height;
  // An object that has the size already yields nothing, so a command that finds only such objects
  // isn't offered.
  if (size.width === frame.width && height === frame.height) return null;
  const rotation = ('rotation' in object && object.rotation) || 0;
  const resized = heldResize(frame, { x: 1, y: 1 }, { width: size.width, height }, rotation);
  // The height is split off so that it can be left out: a table that only becomes wider gets a
  // frame without one. If its height changes too, it is written.
  const { height: drawnHeight, ...rest } = resized;
  const isAsHigh = findsHeight && height === frame.height;
  return { objectId: object.id, frame: isAsHigh ? rest : { ...rest, height: drawnHeight }, rotation };
}

// The whole slide

export type FitRefusal = 'constrained' | 'generating' | 'members' | 'fills' | 'line' | 'audio';

export interface FitPlan extends Partial<ArrangePlan> {
  /** Why it can't be done; each is a sentence of the inspector. */
  readonly refusal?: FitRefusal;
}

/** Fills the slide with each selected object. */
export function fitToSlidePlan(slide: ArrangedSlide, selectedIds: Iterable<string>): FitPlan {
  const drawn = drawnObjects(slide.objects);
  const roots = drawn.selectionRoots(selectedIds);
  const free = roots.filter(({ id }) => !drawn.hasFlag(id, 'locked'));
  // A single refusal ends the whole plan before any transform is made, so a selection isn't fitted
  // in part. Locked objects aren't asked.
  for (const object of free) {
    const refusal = fitRefusal(object, slide, drawn);
    if (refusal) return { refusal };
  }
  // The rotation is set to 0 along with this frame, since a turned frame of the slide's size would
  // not cover its corners.
  const whole = { x: 0, y: 0, ...slide.size };
  const transforms = free.flatMap((object): ObjectTransform[] =>
    isFilling(object, slide.size) ? [] : [{ objectId: object.id, frame: whole, rotation: 0 }],
  );
  // Nothing is left when each free object fills the slide already, and also when none is free.
  if (transforms.length === 0) return { refusal: 'fills' };
  return { transforms, skipped: roots.flatMap(({ id }) => (drawn.hasFlag(id, 'locked') ? [id] : [])) };
}

/** Why a group can't be asked to keep its proportions or not. */
export function proportionsRefusal(
  { objects, generating }: Pick<ArrangedSlide, 'objects' | 'generating'>,
  groupId: string,
): Extract<FitRefusal, 'generating' | 'members'> | undefined {
  const drawn = drawnObjects(objects);
  const group = drawn.get(groupId);
  // An id that isn't found or belongs to something other than a group gets no refusal.
  if (group?.type !== 'group') return undefined;
  if (awaitsPicture(group, drawn, generating)) return 'generating';
  return isUnstretchable(group, drawn) ? 'members' : undefined;
}

function fitRefusal(object: CanvasObject, { size: { width, height }, generating }: ArrangedSlide, drawn: DrawnObjects) {
  if (object.type === 'line' || object.type === 'audio') return object.type;
  if (awaitsPicture(object, drawn, generating)) return 'generating';
  if (object.type !== 'group') return undefined;
  // Compares the proportions without dividing, within a millionth of the slide's area. A group of
  // 960 by 540 on a slide of 1920 by 1080 gives 1,036,800 on both sides. Such a group grows
  // evenly, so neither its constraint nor its members stand in the way.
  const isSameShape = Math.abs(object.frame.width * height - object.frame.height * width) < 1e-6 * width * height;
  if (isSameShape) return undefined;
  if (object.constrainProportions) return 'constrained';
  return isUnstretchable(object, drawn) ? 'members' : undefined;
}

function isFilling(object: CanvasObject, { width, height }: ArrangedSlide['size']): boolean {
  // Any rotation but 0 counts as not filling, so the plan turns the object back even if its frame
  // fits.
  if (!('frame' in object) || ('rotation' in object && object.rotation)) return false;
  // With equal sizes, a centre in the middle of the slide means that the frame begins at 0, 0.
  const center = frameCenter(object.frame);
  return (
    object.frame.width === width && object.frame.height === height && center.x * 2 === width && center.y * 2 === height
  );
}
