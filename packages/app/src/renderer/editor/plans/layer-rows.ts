/**
 * The rows of the list of layers, frontmost first. What stands in a group is listed under it; so is what hangs on a
 * model or a light of the 3D scene.
 */
import { appendTo } from '@velmora/core/base/data/lists';
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import { isPresentationSpaceObject } from '@velmora/core/objects/object-types';
import { spaceParentType } from '@velmora/core/objects/parents';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { objectsBesideKeptWords } from './kept-words.ts';

export interface LayerRow {
  readonly object: SlideObject;
  readonly depth: number;
}

export interface LayerRows {
  readonly rows: readonly LayerRow[];
  /** The outermost closed row that hides an object, by the id of the object. */
  readonly closedOver: ReadonlyMap<string, string>;
}

/**
 * Groups the objects by the row above them, then walks down from the top rows. A closed row is
 * still walked, so that `closedOver` knows what it hides.
 */
export function layerRows(objects: readonly SlideObject[], collapsed: ReadonlySet<string>): LayerRows {
  const byId = new Map(objects.map((object) => [object.id, object]));
  const below = new Map<string | undefined, SlideObject[]>();
  // The reversal puts the frontmost first within each parent. A parent that isn't among the given
  // objects doesn't count: its members become top rows.
  for (const object of objects.toReversed()) appendTo(below, rowAbove(object, byId), object);

  const rows: LayerRow[] = [];
  const closedOver = new Map<string, string>();
  const met = new Set<string>();
  const list = (above: string | undefined, depth: number, closed: string | undefined): void => {
    for (const object of below.get(above) ?? []) {
      // Each id is listed once. Without this, a repeated id could list its members twice or lead
      // the walk back into itself.
      if (met.has(object.id)) continue;
      met.add(object.id);
      if (closed === undefined) rows.push({ object, depth });
      else closedOver.set(object.id, closed);
      // A closed row stays visible itself and hides only what is below it. An id that is already
      // handed down wins, so of two nested closed rows the outer one is recorded.
      list(object.id, depth + 1, closed ?? (collapsed.has(object.id) ? object.id : undefined));
    }
  };
  list(undefined, 0, undefined);
  return { rows, closedOver };
}

/** The group or the carrier that the object is listed under. */
export function rowAbove(object: SlideObject, byId: ReadonlyMap<string, SlideObject>): string | undefined {
  const parent = 'parent' in object ? object.parent : undefined;
  const holder = parent === undefined ? undefined : byId.get(parent);
  // A parent that can't be found leaves the object at the top. Callers rely on this: an id
  // returned from here is in `byId`.
  if (!holder) return undefined;
  if (spaceParentType(object, (id) => byId.get(id)?.type)) return parent;
  // A group lists only objects that aren't in 3D space. Those are listed under a parent only if
  // the check for carriers above accepts it.
  return holder.type === 'group' && !isPresentationSpaceObject(object) ? parent : undefined;
}

// The whole list

export interface LayersModel {
  readonly rows: readonly LayerRow[];
  readonly closedOver: ReadonlyMap<string, string>;
  /** Listed after those of the slide. */
  readonly masterObjects: readonly SlideObject[];
  /** Listed on its own, after everything else. */
  readonly camera?: SlideObject;
  readonly collapsed: ReadonlySet<string>;
  /** Closed rows that hide something selected. */
  readonly holdingSelection: ReadonlySet<string>;
  /** In the order in which keys walk through them. */
  readonly navIds: readonly string[];
  /**
   * `layersDropOperation` refuses to move these objects as well.
   */
  readonly takesNothing: ReadonlySet<string>;
}

type Slide = Pick<ResolvedSlide, 'objects' | 'provenance' | 'initial' | 'steps'>;

export function layerRowsModel(
  slide: Slide,
  selectedIds: Iterable<string>,
  isOpen: (objectId: string) => boolean,
): LayersModel {
  const selected = new Set(selectedIds);
  const isOfMaster = ({ id }: SlideObject) => ownEntry(slide.provenance.objects, id)?.level === 'master';
  const byId = new Map(slide.objects.map((object) => [object.id, object]));
  const camera = slide.objects.find(({ type }) => type === 'camera');
  const carrier = camera && byId.get(rowAbove(camera, byId) ?? '');
  // A camera that hangs on an object of the slide is an ordinary row under it. If its carrier
  // comes from the master, that carrier isn't among the rows, so the camera is treated as standing
  // alone.
  const isCarried = carrier !== undefined && !isOfMaster(carrier);
  const listed = slide.objects.filter((object) => {
    if (object.type === 'camera') return isCarried;
    return object.type !== 'world' && !isOfMaster(object);
  });
  // Objects without members are asked about too, so this set can hold ids that hide nothing.
  const collapsed = new Set(listed.flatMap(({ id }) => (isOpen(id) ? [] : [id])));
  const { rows, closedOver } = layerRows(listed, collapsed);
  const ofMaster = slide.objects.filter(({ type }) => type !== 'camera' && type !== 'world').filter(isOfMaster);
  // Nothing is collapsed here, and the depth is dropped: objects of the master form a flat list.
  const masterObjects = layerRows(ofMaster, new Set()).rows.map(({ object }) => object);
  // A selected camera is shown even when nothing else calls for it, so that the selection has a
  // row.
  const isCameraAlone = camera && !isCarried && (selected.has(camera.id) || cameraListed(slide));
  const alone = isCameraAlone ? [camera] : [];
  return {
    rows,
    closedOver,
    masterObjects,
    ...(isCameraAlone && { camera }),
    collapsed,
    holdingSelection: new Set([...selected].flatMap((id) => closedOver.get(id) ?? [])),
    navIds: [...rows.map(({ object }) => object), ...masterObjects, ...alone].map(({ id }) => id),
    takesNothing: objectsBesideKeptWords(slide),
  };
}

/** A camera matters where there is something in space to see, or where somebody has set it. */
function cameraListed({ objects, provenance, initial = [], steps }: Slide): boolean {
  const camera = objects.find(({ type }) => type === 'camera');
  if (!camera) return false;
  const hasSpace = objects.some(
    (object) =>
      (isPresentationSpaceObject(object) && object.type !== 'camera' && object.type !== 'world') ||
      (object.type === 'text' && object.model !== undefined),
  );
  // A value before the first step or a curve in any step counts as setting the camera.
  const targets = [...initial, ...steps.flatMap(({ curves }) => curves)].map(({ target }) => target.objectId);
  const { level, overridden = [] } = ownEntry(provenance.objects, camera.id) ?? {};
  return hasSpace || targets.includes(camera.id) || level === 'slide' || overridden.length > 0;
}

// States

export interface LayerRowState {
  /**
   * This and `hidden` are the effective states, also when they come from a parent. The two
   * inherited flags tell whether the parent alone is the cause.
   */
  readonly locked: boolean;
  readonly hidden: boolean;
  readonly parentLocked: boolean;
  readonly parentHidden: boolean;
  readonly lockInherited: boolean;
  readonly eyeInherited: boolean;
  /** How many marks show while the pointer is elsewhere. */
  readonly restingSlots: 0 | 1 | 2;
  readonly takesNothing: boolean;
}

export function layerRowState(
  hierarchy: ObjectHierarchy<SlideObject>,
  object: SlideObject,
  takesNothing: ReadonlySet<string>,
): LayerRowState {
  const { id } = object;
  const parent = hierarchy.ancestorChain(id)[0]?.id;
  const parentLocked = parent !== undefined && hierarchy.hasFlag(parent, 'locked');
  const parentHidden = parent !== undefined && !hierarchy.isVisible(parent);
  const locked = hierarchy.hasFlag(id, 'locked');
  const hidden = !hierarchy.isVisible(id);
  // An object with a lock of its own inside a locked parent doesn't count as inheriting it, and
  // the same goes for the eye. A locked object gets two resting slots whether or not it is hidden;
  // one that is only hidden gets one.
  return {
    locked,
    hidden,
    parentLocked,
    parentHidden,
    lockInherited: parentLocked && !('locked' in object && object.locked),
    eyeInherited: parentHidden && !('visible' in object && object.visible === false),
    restingSlots: locked ? 2 : hidden ? 1 : 0,
    takesNothing: takesNothing.has(id),
  };
}
