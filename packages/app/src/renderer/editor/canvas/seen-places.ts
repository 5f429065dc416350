/**
 * Where objects are seen on the slide, flat ones as well as models, lights and floors. Whatever draws around an object,
 * measures it or looks for it asks here.
 */
import { enclosing, grownRegion } from '@velmora/core/geometry/plane';
import { AUDIO_MARKER_SIZE } from '@velmora/core/markup/styles/drawings';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import { isTiltedGroup } from '@velmora/core/objects/geometry/standing-planes';
import type { ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import type { DrawnObjects } from '../../../shared/plans/drawn-objects.ts';
import { boundsWithCopies, objectBounds } from '../../../shared/plans/object-bounds.ts';
import { slideHierarchy } from '../../../shared/plans/slide-hierarchy.ts';
import { selectionNow } from '../state/selection.ts';
import type { CanvasContext } from './canvas-context.ts';
import { lightPlace } from './overlays/light-icons.ts';
import { spaceBounds } from './overlays/space-outlines.ts';
import { rotationOf } from './rotation-of.ts';

/** A frame that is turned about its middle. */
export interface SeenPlace {
  readonly place: Frame;
  readonly rotation?: number;
  /** Of a sound or a light: as large on the screen at every zoom. */
  readonly isIcon?: true;
  /** The upright box around an object in the slide's space. */
  readonly isProjected?: true;
}

/** Nothing for an object that isn't drawn. */
export function seenPlace(context: CanvasContext, id: string): SeenPlace | undefined {
  const { objects } = context.store.getState();
  const object = objects.get(id);
  if (!object) {
    const icon = lightPlace(context, id);
    const place = icon ?? spaceBounds(context, [id]);
    return place && { place, isProjected: true, ...(icon && { isIcon: true }) };
  }
  if (object.type === 'audio') {
    const size = AUDIO_MARKER_SIZE / context.viewport.scale;
    return { place: { ...object.iconPosition, width: size, height: size }, isIcon: true };
  }
  if (isTilted(objects, object)) {
    const place = boxOnScreen(context, id);
    return place && { place };
  }
  if (object.type !== 'line') return { place: object.frame, rotation: rotationOf(object) };
  const place = objectBounds(object);
  return place && { place };
}

export function isSeen(context: CanvasContext, id: string): boolean {
  const { objects } = context.store.getState();
  if (objects.get(id)) return objects.isVisible(id);
  const record = paintedObject(context, id);
  return record !== undefined && !('visible' in record && record.visible === false);
}

/** The record of an object, flat or not. */
export function paintedObject({ painter }: CanvasContext, id: string): SlideObject | undefined {
  return painter.painted ? slideHierarchy(painter.painted).get(id) : undefined;
}

/** The upright box around objects, with the copies that repeaters draw of them. Icons only count among themselves. */
export function seenBounds(context: CanvasContext, ids: readonly string[]): Frame | undefined {
  const { objects } = context.store.getState();
  const places = ids.flatMap((id): SeenPlace[] => {
    const object = objects.get(id);
    const place = object && !isTilted(objects, object) ? boundsWithCopies(objects, object) : undefined;
    const seen = place ? { place } : seenPlace(context, id);
    return seen ? [seen] : [];
  });
  const sized = places.filter(({ isIcon }) => !isIcon);
  const boxes = (sized.length > 0 ? sized : places).map(({ place }) => place);
  return boxes.length > 0 ? boxes.reduce(enclosing) : undefined;
}

export const selectionBounds = (context: CanvasContext): Frame | undefined =>
  seenBounds(context, selectionNow()?.objectIds ?? []);

/** What its author wants to see of the selection: an icon has no size, and is looked for with what stands around it. */
export function selectionRoom(context: CanvasContext): Frame | undefined {
  const box = selectionBounds(context);
  const places = (selectionNow()?.objectIds ?? []).flatMap((id) => seenPlace(context, id) ?? []);
  const room = places.every(({ isIcon }) => isIcon) ? context.viewport.slideSize.height / 4 : 0;
  return box && grownRegion(box, room);
}

/** Objects that are tilted out of the slide can't be drawn around, and not be dragged either. */
export function isTilted(objects: DrawnObjects, { id }: CanvasObject): boolean {
  return [objects.get(id), ...objects.ancestorChain(id)].some(
    (object) => object !== undefined && isTiltedGroup(object as ObjectRecord),
  );
}

/** Of what is tilted out of the slide no frame tells where it is seen. */
function boxOnScreen({ store, surface, elements, viewport }: CanvasContext, id: string): Frame | undefined {
  const { left, top } = elements.size.getBoundingClientRect();
  const members = store.getState().objects.expand([id]);
  const boxes = members.flatMap((member) => surface.dom?.element(`object:${member.id}`)?.getBoundingClientRect() ?? []);
  if (boxes.length === 0) return undefined;
  const [x, y] = [Math.min(...boxes.map((box) => box.left)), Math.min(...boxes.map((box) => box.top))];
  const right = Math.max(...boxes.map((box) => box.right));
  const bottom = Math.max(...boxes.map((box) => box.bottom));
  const { scale } = viewport;
  return { x: (x - left) / scale, y: (y - top) / scale, width: (right - x) / scale, height: (bottom - y) / scale };
}
