/** Several selected objects that a gesture holds as one: a group, or one that exists only while it is dragged. */
import { groupSelection, type SelectedGroup, selectedGroupTransforms } from '@velmora/core/edits/group-transforms';
import type { ObjectTransform, OperationOf } from '@velmora/core/edits/operations';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import { restPlacement } from '@velmora/core/objects/geometry/group-poses';
import { mustKeepProportions } from '@velmora/core/objects/geometry/group-transforms';
import { flatScaleOf } from '@velmora/core/objects/geometry/poses';
import { scaledFrame } from '@velmora/core/objects/geometry/scaled-records';
import type { ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import { drawnObjects } from '../../../shared/plans/drawn-objects.ts';

export interface HeldGroup {
  /** Of a group that only exists while it is held, a new id. */
  readonly id: string;
  readonly members: readonly string[];
  /** The group with its box, and its members, as they are drawn. */
  readonly objects: ReadonlyMap<string, CanvasObject>;
  readonly box: Frame;
  /** Something in it stands aslant and can't be stretched. */
  readonly proportional: boolean;
  readonly selected: SelectedGroup;
}

/** Whether there would be a held group of them. */
export function canHoldTogether(objects: readonly ObjectRecord[], members: readonly string[]): boolean {
  return selectedGroup(objects, members) !== undefined;
}

function selectedGroup(
  objects: readonly ObjectRecord[],
  members: readonly string[],
  id?: string,
): SelectedGroup | undefined {
  const present = new Set(objects.map((object) => object.id));
  if (members.length === 0 || !members.every((member) => present.has(member))) return undefined;
  const selected = groupSelection(objects, members, id === undefined ? {} : { id });
  return selected?.groupable ? selected : undefined;
}

/** Nothing when a member is gone, or when the members can't stand in one group. */
export function heldGroup(
  objects: readonly ObjectRecord[],
  members: readonly string[],
  groupId?: string,
): HeldGroup | undefined {
  const selected = selectedGroup(objects, members, groupId);
  if (!selected) return undefined;

  const drawn = drawnObjects(selected.objects);
  const group = drawn.get(selected.id);
  if (group?.type !== 'group') return undefined;
  const subtree = drawn.subtree(group.id);
  return {
    id: group.id,
    members: selected.roots,
    objects: new Map(subtree.map((object) => [object.id, object])),
    box: group.frame,
    proportional: mustKeepProportions(subtree, group.rotation ?? 0),
    selected,
  };
}

export interface GroupResize {
  readonly transforms: readonly ObjectTransform[];
  /** Copies that repeaters draw keep their distances in the new box. */
  readonly repeaters: readonly OperationOf<'updateObjectProperties'>[];
}

/** The transform of the held group becomes one of each member: no record can be changed that isn't there. */
export function groupResizeTransforms(
  { id, selected }: HeldGroup,
  slideId: string,
  transforms: readonly ObjectTransform[],
): GroupResize {
  const others = transforms.filter(({ objectId }) => objectId !== id);
  const own = transforms.find(({ objectId }) => objectId === id);
  const frame = own && 'frame' in own ? own.frame : undefined;
  if (!own || frame?.height === undefined) return { transforms: others, repeaters: [] };

  const { placed } = restPlacement(selected.objects);
  const rotation = ('rotation' in own && own.rotation) || 0;
  const resized = selectedGroupTransforms(selected, { ...frame, height: frame.height }, rotation);
  return {
    transforms: [
      ...others,
      ...resized.flatMap(({ objectId, frame: box, rotation: turn, start, end }): ObjectTransform[] => {
        if (start || end) return [{ objectId, ...(start && { start }), ...(end && { end }) }];
        if (!box) return [];
        const scale = flatScaleOf((placed(objectId) ?? {}) as { readonly scale?: Point });
        return [{ objectId, frame: asLargeAsDrawn(box, scale), ...(turn !== undefined && { rotation: turn }) }];
      }),
    ],
    repeaters: resized.flatMap(({ objectId, repeater }) =>
      repeater
        ? [{ type: 'updateObjectProperties', slideId, objectId, changes: [{ property: 'repeater', value: repeater }] }]
        : [],
    ),
  };
}

type Box = Omit<Frame, 'height'> & Partial<Pick<Frame, 'height'>>;

function asLargeAsDrawn(box: Box, scale: Point): Box {
  if (box.height !== undefined) return scaledFrame({ ...box, height: box.height }, scale);
  const { height: _height, ...rest } = scaledFrame({ ...box, height: 0 }, { x: scale.x, y: 1 });
  return rest;
}
