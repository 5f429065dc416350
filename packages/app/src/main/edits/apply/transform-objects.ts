/** Objects moved, resized, turned and scaled: what every such gesture and script comes to. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { groupScaleAnimatedRefusal } from '@velmora/core/edits/animation-checks';
import { animationMoves, transformAnimationValue, transformedAnimation } from '@velmora/core/edits/animation-values';
import {
  groupLengthScales,
  type LengthScale,
  resolvedTransformsWithGroups,
} from '@velmora/core/edits/group-transforms';
import { PresentationNoChangeError, type SkippedItem } from '@velmora/core/edits/operation-results';
import { rescaledObjectProperties } from '@velmora/core/edits/scaled-lengths';
import { type TransformKind, transformRecordKind } from '@velmora/core/edits/transform-input';
import type { KeyPath } from '@velmora/core/messages/any-message';
import { coded } from '@velmora/core/messages/author-message';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import { PresentationOperationRefusedError } from '@velmora/core/messages/refused-operation';
import { grownSides } from '@velmora/core/objects/catalogue/grown-sides';
import { canonicalSourceForms, WHOLE_FLAT_SCALE } from '@velmora/core/objects/catalogue/spatial-values';
import { type SpaceObject, spaceOverrideChanges } from '@velmora/core/objects/geometry/camera';
import type { ObjectTransform } from '@velmora/core/objects/geometry/group-poses';
import { flatScaleOf } from '@velmora/core/objects/geometry/poses';
import { isAxisScaledObjectType, isPresentationSpaceObject } from '@velmora/core/objects/object-types';
import type { Point } from '@velmora/core/objects/records/property-values';
import { resizedColumnWidths, resizedMinRowHeights } from '@velmora/core/objects/tables/resized-tracks';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { requireStableId } from '@velmora/core/values/ids';
import { animationWrites, authoredAnimation } from '../animation-writes.ts';
import type { Applier } from '../operation-run.ts';
import { ObjectPropertyWriter } from '../property-writer.ts';
import { editedSlide } from '../slide-edit-context.ts';

type CheckedTransform = ObjectTransform & { readonly scaleLengths?: true; readonly withAnimation?: true };

export const transformObjects: Applier<'transformObjects'> = ({ slideId, transforms }, run) => {
  if (!Array.isArray(transforms)) throw new TypeError('transformObjects.transforms must be an array');
  if (transforms.length === 0) throw new RangeError('transformObjects.transforms must contain at least one record');
  const at = ['transformObjects', 'transforms'];
  const kinds = transforms.map((transform, index) => transformRecordKind(transform, [...at, index]));
  const view = editedSlide(run, slideId, ['transformObjects', 'slideId']);

  const skipped: SkippedItem[] = [];
  const checked: CheckedTransform[] = [];
  const seen = new Set<string>();
  for (const [index, transform] of (transforms as readonly CheckedTransform[]).entries()) {
    const { objectId } = transform;
    requireStableId(objectId, [...at, index, 'objectId']);
    if (seen.has(objectId)) throw new TypeError(`transformObjects contains duplicate object id "${objectId}"`);
    seen.add(objectId);
    const object = view.object(objectId, [...at, index, 'objectId']);
    if (view.isLocked(objectId)) skipped.push(view.skipped(objectId));
    else {
      view.refuseLocked(object);
      checked.push(checkedTransform(object, transform, kinds[index]!, [...at, index]));
    }
  }

  const writer = new ObjectPropertyWriter(view);
  const scales = groupLengthScales(view.scene, checked);
  const refusalOf = groupScaleAnimatedRefusal(view.scene, authoredAnimation(view));
  for (const group of new Set(Array.from(scales.values(), (scale) => scale.group))) {
    const message = refusalOf(group);
    if (message) throw new PresentationOperationRefusedError(message);
  }
  for (const transform of resolvedTransformsWithGroups(view.scene, checked)) {
    applyTransform(writer, transform as CheckedTransform, scales);
  }
  if (scales.size > 0) scaleLengths(writer, scales);
  moveAnimation(writer, checked, scales);
  if (!writer.stage()) throw new PresentationNoChangeError(skipped);
  return { skipped };
};

// Checks

const NEEDED: Readonly<Record<Exclude<TransformKind, 'scale'>, string>> = {
  line: 'start or end',
  iconPosition: 'iconPosition',
  space: 'space',
  frame: 'frame and rotation',
};

function checkedTransform(
  object: SlideObject,
  transform: CheckedTransform,
  kind: TransformKind,
  at: KeyPath,
): CheckedTransform {
  const { id, type } = object;
  if (type === 'world') throw refused({ code: 'edit.world-position' });
  if (kind === 'scale') {
    if (type === 'model' || type === 'light') {
      return { objectId: id, space: checkedSpace(object, { scale: transform.scale }, at) };
    }
    if (!isAxisScaledObjectType(type)) throw refused({ code: 'edit.no-axis-scale', values: { id } });
    const scale = { ...flatScaleOf(object as { scale?: Point }), ...(transform.scale as Partial<Point>) };
    return { objectId: id, scale: canonicalSourceForms.flatScale(scale, [...at, 'scale']) };
  }
  const needed = neededKind(object);
  if (kind !== needed) throw new TypeError(`Object "${id}" requires ${NEEDED[needed]}`);
  if (kind === 'space') return { objectId: id, space: checkedSpace(object, transform.space!, at) };
  if (kind !== 'frame') return transform;

  const { frame, rotation = ('rotation' in object && (object.rotation as number | undefined)) || 0 } = transform;
  if (type === 'web-video' && rotation !== 0) throw refused({ code: 'edit.web-video-rotation' });
  const turned = canonicalSourceForms.rotation(rotation, [...at, 'rotation']);
  if (type === 'group') return { ...transform, rotation: turned };
  const findsHeight = type === 'table' || (object.type === 'text' && grownSides(object).height);
  const height = frame!.height ?? (findsHeight && 'frame' in object ? object.frame.height : undefined);
  // A text without words has no height yet, which no frame of a file could say.
  const whole = canonicalSourceForms.frame({ ...frame, height: findsHeight ? height || 1 : height }, [...at, 'frame']);
  return { ...transform, rotation: turned, frame: { ...whole, ...(findsHeight && { height: height! }) } };
}

function neededKind(object: SlideObject): Exclude<TransformKind, 'scale'> {
  if (object.type === 'line') return 'line';
  if (object.type === 'audio') return 'iconPosition';
  return isPresentationSpaceObject(object) ? 'space' : 'frame';
}

function checkedSpace(object: SlideObject, space: object, at: KeyPath): object {
  const { id, type } = object;
  const given = space as Readonly<Record<string, unknown>>;
  if (given.scale !== undefined && type !== 'model' && type !== 'light') {
    throw refused({ code: 'edit.no-scale', values: { id } });
  }
  if ((given.width !== undefined || given.height !== undefined) && type !== 'shadow-catcher') {
    throw new TypeError(`Object "${id}" has no width or height to size`);
  }
  return spaceOverrideChanges(object as SpaceObject, given, [...at, 'space']);
}

function refused(message: AuthorMessage): TypeError {
  return coded(new TypeError(), message);
}

// Changes

function applyTransform(
  writer: ObjectPropertyWriter,
  transform: CheckedTransform,
  scales: ReadonlyMap<string, LengthScale>,
): void {
  const { objectId, frame, rotation, start, end, bend, iconPosition, repeater, space, scale } = transform;
  const { view } = writer;
  const object = view.hierarchy.get(objectId)!;
  if (scale) {
    const { x, y } = scale as Point;
    const isWhole = x === WHOLE_FLAT_SCALE.x && y === WHOLE_FLAT_SCALE.y;
    writer.setProperty(objectId, 'scale', isWhole && !view.isInherited(objectId) ? null : scale);
  }
  for (const [key, value] of Object.entries(space ?? {})) {
    writer.setProperty(objectId, key, value ?? WHOLE_SPACE[key], {});
  }
  if (iconPosition) writer.setProperty(objectId, 'iconPosition', iconPosition);
  if (frame) {
    if (object.type === 'table') placeTable(writer, object, frame, scales.has(objectId));
    else if (object.type !== 'group') writer.setFrame(objectId, frame);
  }
  if (rotation !== undefined && object.type !== 'web-video') writer.setProperty(objectId, 'rotation', rotation);
  if (start) writer.setLineEnd(objectId, 'start', start);
  if (end) writer.setLineEnd(objectId, 'end', end);
  if (bend !== undefined) writer.setProperty(objectId, 'bend', bend);
  if (repeater) writer.setProperty(objectId, 'repeater', repeater);
}

/** What an object shows that isn't turned or scaled in space. An inherited one has to say so. */
const WHOLE_SPACE: Readonly<Record<string, unknown>> = { rotation: { x: 0, y: 0, z: 0 }, scale: { x: 1, y: 1, z: 1 } };

/** A table is as large as its columns and rows. */
function placeTable(
  writer: ObjectPropertyWriter,
  table: SlideObject & { readonly type: 'table' },
  { x, y, width, height }: Point & { readonly width: number; readonly height?: number },
  isScaled: boolean,
): void {
  const { view } = writer;
  writer.setFrame(table.id, { x, y });
  if (isScaled) return; // its tracks grow with all other lengths
  const widths = resizedColumnWidths(table, width, view.materialized.defaultScale);
  if (widths) writer.setProperty(table.id, 'columnWidths', widths);
  const needs = ownEntry(view.materialized.textNeeds, table.id);
  const heights =
    height === undefined
      ? undefined
      : resizedMinRowHeights(table, Array.isArray(needs) ? (needs as number[]) : undefined, height);
  if (heights) writer.setProperty(table.id, 'minRowHeights', heights);
}

/** Sizes of type, outlines and the like of everything in a group that is scaled as one. */
function scaleLengths(writer: ObjectPropertyWriter, scales: ReadonlyMap<string, LengthScale>): void {
  const { view } = writer;
  const { master, themeDocument } = view.context.theme;
  for (const object of view.scene) {
    const scale = scales.get(object.id);
    if (!scale) continue;
    const styleName = 'textStyle' in object ? object.textStyle : undefined;
    const properties = rescaledObjectProperties(object, {
      factor: scale.factor,
      style: ownEntry(master.textStyles, styleName ?? '')?.properties,
      defaultScale: view.materialized.defaultScale,
      ...(!themeDocument && { slide: view.slideId }),
    });
    for (const [property, value] of Object.entries(properties)) writer.setProperty(object.id, property, value);
  }
}

/** Animation goes where its objects go, and its lengths grow with theirs. */
function moveAnimation(
  writer: ObjectPropertyWriter,
  transforms: readonly CheckedTransform[],
  scales: ReadonlyMap<string, LengthScale>,
): void {
  const { view } = writer;
  const moves = animationMoves(view.scene, transforms);
  if (moves.size === 0 && scales.size === 0) return;
  const { themeDocument } = view.context.theme;
  const before = authoredAnimation(view);
  const after = transformedAnimation(before, (target, value) => {
    const [move, scale] = [moves.get(target.objectId), scales.get(target.objectId)];
    if (!move && !scale) return value;
    const object = view.hierarchy.get(target.objectId);
    const moved = move ? transformAnimationValue(target, value, object, move) : value;
    if (!scale) return moved;
    const { factor } = scale;
    const rescaling = { fit: { factor, offsetX: 0, offsetY: 0 }, ...(!themeDocument && { slide: view.slideId }) };
    return transformAnimationValue(target, moved, object, { scale: rescaling as never, keepFrames: true });
  });
  writer.push(...animationWrites(view, before, after));
}
