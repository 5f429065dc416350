/** What is selected in space, as its handles hold it: where it is drawn, and what of it can turn and grow. */
import { axesOf, type Matrix4 } from '@velmora/core/base/numbers/matrices';
import type { Vector3 } from '@velmora/core/base/numbers/quaternions';
import { frameCenter } from '@velmora/core/geometry/plane';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import type { SpaceMember } from '../../geometry/manipulator/changes.ts';
import {
  areaAxes,
  type Axes,
  floorManipulator,
  lightManipulator,
  type Manipulator,
  manipulatorHandles,
  type ManipulatorTool,
  nodeManipulator,
  textManipulator,
  WORLD_AXES,
} from '../../geometry/manipulator/handles.ts';
import { plus, type SpaceView, spaceView, times, unit, vectorOf } from '../../geometry/manipulator/view.ts';
import { textAxes } from '../../plans/space-texts.ts';
import { spaceRoots } from '../../plans/space-writes.ts';
import { editorUi } from '../../state/editor-ui-store.ts';
import type { CanvasContext } from '../canvas-context.ts';

/**
 * Gathers the selected objects into one thing that handles can hold. spaceSelection reduces the
 * ids to their roots, has heldObject build a member and a manipulator for each, and returns a
 * single one as it is or merges several around their mean origin. The records come from what is
 * painted and the places from the space in the store, so an object must be found in both.
 * spaceViewNow supplies the view that the gestures measure the pointer in.
 */
export interface SpaceSelection {
  readonly members: readonly SpaceMember[];
  readonly manipulator: Manipulator;
  /** A light that is selected alone, and can be aimed. */
  readonly aims?: { readonly targeted: boolean };
}

/** How the slide's space is seen on the canvas now; nothing on a slide without any of it. */
export function spaceViewNow({ store, viewport }: CanvasContext): SpaceView | undefined {
  const { space } = store.getState();
  // The scale has to be above zero, because the view is built with its reciprocal.
  return space && viewport.scale > 0 ? spaceView(space, space.camera, 1 / viewport.scale) : undefined;
}

/** Null unless everything that is selected can be held together. */
export function spaceSelection(context: CanvasContext, selected: readonly string[]): SpaceSelection | null {
  const { manipulatorTool: tool } = editorUi();
  // Before anything is painted the map is empty, so no object can be held.
  const records = new Map((context.painter.painted?.objects ?? []).map((object) => [object.id, object]));
  const held = spaceRoots(selected, records).map((id) => {
    const record = records.get(id);
    return record && mayBeHeld(record) ? heldObject(context, record, tool) : undefined;
  });
  // One object that is locked, hidden or not found in space makes the whole selection impossible
  // to hold, and so does an empty one.
  if (held.length === 0 || !held.every((one) => one !== undefined)) return null;
  const [first, ...others] = held as readonly SpaceSelection[];
  // A single object keeps its own manipulator, with its own axes and, for a light, its aims.
  if (!first || others.length === 0) return first ?? null;

  const members = held.flatMap((one) => one!.members);
  if (members.some(({ id }) => records.get(id)!.type === 'floor')) return null; // it only goes up and down
  const carried = members.map((member) => member.origin);
  // The mean of all the origins: members at (0, 0, 0) and (100, 40, 0) are held at (50, 20, 0).
  const origin = times(carried.reduce(plus), 1 / members.length);
  const handles = manipulatorHandles('several', tool);
  return { members, manipulator: { tool, handles, origin, axes: WORLD_AXES, carried } };
}

/**
 * A record without these fields counts as unlocked and visible.
 */
const mayBeHeld = (record: SlideObject): boolean =>
  !('locked' in record && record.locked) && !('visible' in record && record.visible === false);

function heldObject({ store }: CanvasContext, record: SlideObject, tool: ManipulatorTool): SpaceSelection | undefined {
  const { space } = store.getState();
  const { id } = record;
  if (!space) return undefined;
  if (record.type === 'light') {
    const light = space.lights.find((each) => each.id === id);
    if (!light) return undefined;
    // A light with a point of interest gets its direction from there, so below it is marked as not
    // turning. Only an area light can be sized.
    const targeted = record.pointOfInterest !== undefined;
    const manipulator = lightManipulator(light, tool, targeted);
    const member = memberOf(id, vectorOf(light.position), areaAxes(light), light.parentFrame);
    return {
      members: [{ ...member, turns: !targeted, sizes: light.lightType === 'area' }],
      manipulator,
      ...(manipulator.target && { aims: { targeted } }),
    };
  }
  const node = space.nodes.find((each) => each.id === id);
  if (node?.type === 'floor') {
    const manipulator = floorManipulator(node.height, space.width, tool);
    return { members: [memberOf(id, manipulator.origin, WORLD_AXES)], manipulator };
  }
  if (node?.type === 'text-model' && record.type === 'text') {
    const { x, y } = frameCenter(node.frame);
    // The height is turned over between frame and space: in a space 1080 high, a frame centre at y
    // 200 stands at 880.
    const manipulator = textManipulator([x, space.height - y, node.z], node.tilt, tool);
    return { members: [memberOf(id, manipulator.origin, textAxes(node.rotation, node.tilt))], manipulator };
  }
  // Any other kind of node, or a record without a node, cannot be held, which makes spaceSelection
  // return null.
  if (node?.type !== 'model' && node?.type !== 'shadow-catcher') return undefined;
  const place = node.type === 'model' ? node.world : node.plane;
  const up = record.type === 'shadow-catcher' ? (record.orientation ?? 'y') : 'y';
  const manipulator = nodeManipulator(node.type, place, tool, up);
  // Scaling goes along the axes that the manipulator shows; the other tools take the axes from the
  // object's own matrix.
  const own = tool === 'scale' ? manipulator.axes : axesOfPlace(place);
  return { members: [memberOf(id, manipulator.origin, own, node.parentFrame)], manipulator };
}

/**
 * Members can turn and be sized unless the caller overrides it, as the light branch does. Without
 * a parent frame the key is left out altogether.
 */
function memberOf(id: string, origin: Vector3, axes: Axes, parentFrame?: Matrix4): SpaceMember {
  return { id, origin, axes, turns: true, sizes: true, ...(parentFrame && { parentFrame }) };
}

function axesOfPlace(place: Matrix4): Axes {
  // The axes are brought to unit length, so the scale in the matrix does not carry over. A missing
  // axis is replaced by that of the world.
  const [x, y, z] = axesOf(place).map((axis) => unit(axis));
  return { x: x ?? WORLD_AXES.x, y: y ?? WORLD_AXES.y, z: z ?? WORLD_AXES.z };
}
