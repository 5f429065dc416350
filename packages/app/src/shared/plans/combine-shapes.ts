/**
 * Several shapes become one path: all that they cover, what they share, what is left of the one at the back, or what
 * only one of them covers. The path takes the place of one of them, and its look.
 */
import { authoredAnimation } from '@velmora/core/animation/effects/expansion';
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { inSlices } from '@velmora/core/base/resumable';
import type { OperationRecord } from '@velmora/core/edits/operations';
import { pathOnFrame } from '@velmora/core/edits/path-input';
import { loadPathBooleans, type PathBoolean } from '@velmora/core/geometry/path-booleans';
import { mappedContours } from '@velmora/core/geometry/path-paint';
import { type CanvasObject, resolveCanvasObjects } from '@velmora/core/objects/geometry/canvas-objects';
import { restPlacement } from '@velmora/core/objects/geometry/group-poses';
import { isClipSource, siblingMasks } from '@velmora/core/objects/geometry/masks';
import { holdsWords } from '@velmora/core/objects/object-words';
import { clipOf, type MaskObject } from '@velmora/core/objects/paint/mask-clips';
import { groupOf } from '@velmora/core/objects/parents';
import type { ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { slideHierarchy } from './slide-hierarchy.ts';
import { transferredStyle } from './transferred-style.ts';

/** The names of the sentences that say why not. */
export type CombineRefusal = 'cannot' | 'animated' | 'empty';

type Slide = Pick<ResolvedSlide, 'objects' | 'provenance'>;
type ShapeRecord = Extract<SlideObject, MaskObject>;

/** The shapes from back to front; null when they can't become one. */
export function mergeableShapes({ objects, provenance }: Slide, ids: readonly string[]): readonly ShapeRecord[] | null {
  const chosen = new Set(ids);
  const shapes = objects.filter(({ id }) => chosen.has(id));
  const [first] = shapes;
  if (!first || chosen.size < 2 || shapes.length < chosen.size || !shapes.every(isPlainShape)) return null;
  const hierarchy = slideHierarchy({ objects });
  const masks = objects.some(isClipSource) ? siblingMasks(objects, hierarchy) : undefined;
  const fits = shapes.every(
    (shape) =>
      isOwn(shape.id, provenance) &&
      !hierarchy.hasFlag(shape.id, 'locked') &&
      groupOf(shape) === groupOf(first) &&
      masks?.get(shape.id) === masks?.get(first.id),
  );
  return fits ? (shapes as readonly ShapeRecord[]) : null;
}

/** An area that nothing else hangs on: no words, no copies, and it clips nothing. */
function isPlainShape(object: SlideObject): object is ShapeRecord {
  return isOutlined(object) && object.repeater === undefined && !isClipSource(object);
}

export function isOutlined(object: SlideObject): object is ShapeRecord {
  return object.type === 'path' || (object.type === 'shape' && !holdsWords(object.text));
}

/** The slide's own, and not the layout's or the master's. */
function isOwn(id: string, { objects }: Slide['provenance']): boolean {
  return (ownEntry(objects, id)?.level ?? 'slide') === 'slide';
}

/** @param styleSourceId the path looks like this one, when it is among them */
export async function combineShapes(
  slide: ResolvedSlide,
  ids: readonly string[],
  operation: PathBoolean,
  styleSourceId: string | null = null,
): Promise<OperationRecord | CombineRefusal> {
  const shapes = mergeableShapes(slide, ids);
  if (!shapes) return 'cannot';
  if (areAnimated(slide, new Set(ids))) return 'animated';

  const seen = shapesAsSeen(slide.objects);
  const { combined } = await loadPathBooleans();
  const outlines = shapes.map(({ id }) => clipOf(seen.get(id)!));
  const result = await inSlices(combined(outlines, operation));
  if (!result) return 'empty';

  const place = operation === 'subtract' ? shapes[0]! : shapes.at(-1)!;
  const styled = shapes.find(({ id }) => id === styleSourceId) ?? place;
  const group = groupOf(place) ?? null;
  const placement = restPlacement(slide.objects);
  const inGroup = mappedContours(result.outline, (point) =>
    group === null ? point : placement.point(group, point, true),
  );
  const { frame, geometry } = pathOnFrame(inGroup);
  const object = {
    type: 'path',
    frame,
    geometry,
    ...transferredStyle(seen.get(styled.id)!, frame),
    ...(result.evenodd && { fillRule: 'evenodd' }),
  } as const;
  const { id: slideId } = slide;
  // Themes know the path for the shape's successor by just this form.
  return {
    type: 'batch',
    operations: [
      {
        type: 'pasteObjects',
        slideId,
        objects: [object],
        offset: { x: 0, y: 0 },
        parent: group,
        beforeObjectId: place.id,
      },
      { type: 'deleteObjects', slideId, objectIds: shapes.map(({ id }) => id) },
    ],
  };
}

/** Whether steps of the slide move or show any of these objects. */
export function areAnimated(slide: ResolvedSlide, ids: ReadonlySet<string>): boolean {
  const { initial, steps } = authoredAnimation(slide);
  return (
    initial.some(({ target }) => ids.has(target.objectId)) ||
    steps.some(
      ({ curves, effects = [] }) =>
        curves.some(({ target }) => ids.has(target.objectId)) || effects.some(({ objectId }) => ids.has(objectId)),
    )
  );
}

/** Shapes and paths where they stand on the slide, turned about their middle. */
export function shapesAsSeen(objects: readonly ObjectRecord[]): ReadonlyMap<string, CanvasObject & MaskObject> {
  const drawn = resolveCanvasObjects(restPlacement(objects).records);
  return new Map(drawn.flatMap((object) => (isShape(object) ? [[object.id, object]] : [])));
}

const isShape = (object: CanvasObject): object is CanvasObject & MaskObject =>
  object.type === 'shape' || object.type === 'path';
