/** Objects moved, resized, turned and scaled: what every such gesture and script comes to. */
import { PresentationNoChangeError, type SkippedItem } from '@velmora/core/edits/operation-results';
import { transformedObjects } from '@velmora/core/edits/transform-objects';
import { type TransformKind, transformRecordKind } from '@velmora/core/edits/transform-input';
import type { KeyPath } from '@velmora/core/messages/any-message';
import { coded } from '@velmora/core/messages/author-message';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import { grownSides } from '@velmora/core/objects/catalogue/grown-sides';
import { canonicalSourceForms } from '@velmora/core/objects/catalogue/spatial-values';
import { type SpaceObject, spaceOverrideChanges } from '@velmora/core/objects/geometry/camera';
import type { PlaceChange } from '@velmora/core/objects/geometry/group-poses';
import { flatScaleOf } from '@velmora/core/objects/geometry/poses';
import { isAxisScaledObjectType, isPresentationSpaceObject } from '@velmora/core/objects/object-types';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { requireStableId } from '@velmora/core/values/ids';
import type { Applier } from '../operation-run.ts';
import { editedSlide } from '../slide-edit-context.ts';
import { editedSlideRecords, stageOutcome } from '../slide-outcome.ts';

type CheckedTransform = PlaceChange & { readonly scaleLengths?: true; readonly withAnimation?: true };

/**
 * Checks every record before anything is staged, so one wrong record stops the whole gesture. The
 * checked records then go to transformedObjects in a single call.
 */
export const transformObjects: Applier<'transformObjects'> = ({ slideId, transforms }, run) => {
  if (!Array.isArray(transforms)) throw new TypeError('transformObjects.transforms must be an array');
  if (transforms.length === 0) throw new RangeError('transformObjects.transforms must contain at least one record');
  const at = ['transformObjects', 'transforms'];
  // The kinds are read in a pass of their own and keep the order of the records, so kinds[index]
  // below belongs to the same transform.
  const kinds = transforms.map((transform, index) => transformRecordKind(transform, [...at, index]));
  const view = editedSlide(run, slideId, ['transformObjects', 'slideId']);

  const skipped: SkippedItem[] = [];
  const checked: CheckedTransform[] = [];
  const seen = new Set<string>();
  for (const [index, transform] of (transforms as readonly CheckedTransform[]).entries()) {
    const { objectId } = transform;
    requireStableId(objectId, [...at, index, 'objectId']);
    // Two records for one object would leave open which of them counts. Locked objects are
    // included, as this comes before the check for locks.
    if (seen.has(objectId)) throw new TypeError(`transformObjects contains duplicate object id "${objectId}"`);
    seen.add(objectId);
    const object = view.object(objectId, [...at, index, 'objectId']);
    // A locked object does not stop the others: it is left out and reported in the result.
    if (view.isLocked(objectId)) skipped.push(view.skipped(objectId));
    else {
      view.refuseLocked(object);
      checked.push(checkedTransform(object, transform, kinds[index]!, [...at, index]));
    }
  }

  const outcome = transformedObjects(editedSlideRecords(view), { transforms: checked });
  // The skipped objects go along with the error, so the caller still learns of them when nothing
  // changed.
  if (!stageOutcome(view, outcome)) throw new PresentationNoChangeError(skipped);
  return { skipped };
};

// Checks

const NEEDED: Readonly<Record<Exclude<TransformKind, 'scale'>, string>> = {
  line: 'start or end',
  iconPosition: 'iconPosition',
  space: 'space',
  frame: 'frame and rotation',
};

/**
 * Returns the record in the form that transformedObjects receives. A scale is accepted on its own
 * terms; any other kind has to be the one that neededKind gives for the object.
 */
function checkedTransform(
  object: SlideObject,
  transform: CheckedTransform,
  kind: TransformKind,
  at: KeyPath,
): CheckedTransform {
  const { id, type } = object;
  if (type === 'world') throw refused({ code: 'edit.world-position' });
  if (kind === 'scale') {
    // Models and lights carry their scale among their values in space, so the record is rewritten
    // as a space change.
    if (type === 'model' || type === 'light') {
      return { objectId: id, space: checkedSpace(object, { scale: transform.scale }, at) };
    }
    if (!isAxisScaledObjectType(type)) throw refused({ code: 'edit.no-axis-scale', values: { id } });
    // An axis that is not given keeps its present value: x 2 on an object scaled by 1 and 3 gives
    // 2 and 3.
    const scale = { ...flatScaleOf(object as { scale?: Point }), ...(transform.scale as Partial<Point>) };
    return { objectId: id, scale: canonicalSourceForms.flatScale(scale, [...at, 'scale']) };
  }
  const needed = neededKind(object);
  if (kind !== needed) throw new TypeError(`Object "${id}" requires ${NEEDED[needed]}`);
  if (kind === 'space') return { objectId: id, space: checkedSpace(object, transform.space!, at) };
  // Line ends and icon positions have no frame or rotation to complete, so they go on as given.
  if (kind !== 'frame') return transform;

  // Without a given rotation the object keeps the one it has, or 0 if it has none.
  const { frame, rotation = ('rotation' in object && (object.rotation as number | undefined)) || 0 } = transform;
  if (type === 'web-video' && rotation !== 0) throw refused({ code: 'edit.web-video-rotation' });
  const turned = canonicalSourceForms.rotation(rotation, [...at, 'rotation']);
  // For a group only the rotation is put into canonical form; its frame goes on as given.
  if (type === 'group') return { ...transform, rotation: turned };
  // These objects get their height from their content, so a record may leave it out, and the
  // present height is used.
  const findsHeight = type === 'table' || (object.type === 'text' && grownSides(object).height);
  const height = frame!.height ?? (findsHeight && 'frame' in object ? object.frame.height : undefined);
  // A text without words has no height yet, which no frame of a file could say.
  const whole = canonicalSourceForms.frame({ ...frame, height: findsHeight ? height || 1 : height }, [...at, 'frame']);
  // Puts the real height back. A text with height 0 was checked with 1, but still has to leave
  // here with 0.
  return { ...transform, rotation: turned, frame: { ...whole, ...(findsHeight && { height: height! }) } };
}

/**
 * Lines and audio come first because they are placed by their ends and their icon, whatever the
 * check for space would say.
 */
function neededKind(object: SlideObject): Exclude<TransformKind, 'scale'> {
  if (object.type === 'line') return 'line';
  if (object.type === 'audio') return 'iconPosition';
  return isPresentationSpaceObject(object) ? 'space' : 'frame';
}

/**
 * Returns the given values themselves. Width and height are for a shadow-catcher alone, and scale
 * for models and lights.
 */
function checkedSpace(object: SlideObject, space: object, at: KeyPath): object {
  const { id, type } = object;
  const given = space as Readonly<Record<string, unknown>>;
  if (given.scale !== undefined && type !== 'model' && type !== 'light') {
    throw refused({ code: 'edit.no-scale', values: { id } });
  }
  if ((given.width !== undefined || given.height !== undefined) && type !== 'shadow-catcher') {
    throw new TypeError(`Object "${id}" has no width or height to size`);
  }
  // The result is not used here, since the given space is what goes on.
  spaceOverrideChanges(object as SpaceObject, given, [...at, 'space']);
  return space;
}

/**
 * The error has no text of its own; its message is the coded one.
 */
function refused(message: AuthorMessage): TypeError {
  return coded(new TypeError(), message);
}
