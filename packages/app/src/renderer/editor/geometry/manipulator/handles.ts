/** Which handles an object in space has for each tool, where they stand and along which axes they work. */
import { axesOf, type Matrix4 } from '@velmora/core/base/numbers/matrices';
import { cross, type Vector3 } from '@velmora/core/base/numbers/quaternions';
import { RADIANS_PER_DEGREE } from '@velmora/core/base/numbers/rounding';
import type { Point, SpacePoint } from '@velmora/core/objects/records/property-values';
import type { LightRecord } from '@velmora/core/scene/types';
import { across, minus, times, unit, vectorOf } from './view.ts';

export type ManipulatorTool = 'move' | 'rotate' | 'scale';
export type Axis = 'x' | 'y' | 'z';
export type Axes = Readonly<Record<Axis, Vector3>>;

export type Handle =
  | { readonly part: 'axis' | 'ring'; readonly axis: Axis }
  /** In the plane of the two other axes. */
  | { readonly part: 'plane'; readonly normal: Axis }
  /** On the screen, or evenly. */
  | { readonly part: 'center' }
  | { readonly part: 'view' | 'free' | 'aim' };

export interface Manipulator {
  readonly tool: ManipulatorTool;
  readonly handles: readonly Handle[];
  readonly origin: Vector3;
  readonly axes: Axes;
  /** Of a light that can be aimed. */
  readonly target?: Vector3;
  /** Where the objects stand that it moves together. */
  readonly carried?: readonly Vector3[];
}

export type ManipulatedKind = 'text' | 'model' | 'light' | 'shadow-catcher' | 'floor' | 'several';

export const AXES: readonly Axis[] = ['x', 'y', 'z'];
export const WORLD_AXES: Axes = { x: [1, 0, 0], y: [0, 1, 0], z: [0, 0, 1] };

/** Tells a handle from all others of its manipulator. */
export function handleKey(handle: Handle): string {
  if ('axis' in handle) return `${handle.part}-${handle.axis}`;
  return 'normal' in handle ? `${handle.part}-${handle.normal}` : handle.part;
}

export interface HandleOptions {
  /** Which way a shadow catcher faces. */
  readonly up?: 'y' | 'z';
  /** The light turns by its crosshair. */
  readonly targeted?: boolean;
  /** Only an area light has a size. */
  readonly area?: boolean;
  readonly aims?: boolean;
}

export function manipulatorHandles(
  kind: ManipulatedKind,
  tool: ManipulatorTool,
  { up = 'y', targeted = false, area = false, aims = false }: HandleOptions = {},
): readonly Handle[] {
  if (kind === 'floor') return tool === 'move' ? [{ part: 'axis', axis: 'y' }] : [];
  if (kind === 'text') return TEXT_HANDLES[tool];
  if (kind === 'shadow-catcher' && tool === 'scale') return flatScaleHandles(up);
  if (kind !== 'light') return HANDLES[tool];
  const own = { move: HANDLES.move, rotate: targeted ? [] : HANDLES.rotate, scale: area ? flatScaleHandles('z') : [] };
  return aims ? [{ part: 'aim' }, ...own[tool]] : own[tool];
}

const ALONG: readonly Handle[] = [
  ...AXES.map((normal) => ({ part: 'plane', normal }) as const),
  ...AXES.map((axis) => ({ part: 'axis', axis }) as const),
  { part: 'center' },
];

/** From the back to the front. */
const HANDLES: Readonly<Record<ManipulatorTool, readonly Handle[]>> = {
  move: ALONG,
  rotate: [{ part: 'free' }, { part: 'view' }, ...AXES.map((axis) => ({ part: 'ring', axis }) as const)],
  scale: ALONG,
};

/** A text in space lies on the slide like any other, and has the handles of its box: these are for what those can't do. */
const TEXT_HANDLES: Readonly<Record<ManipulatorTool, readonly Handle[]>> = {
  move: [{ part: 'axis', axis: 'z' }],
  rotate: [
    { part: 'ring', axis: 'x' },
    { part: 'ring', axis: 'y' },
  ],
  scale: [],
};

/** For what has no depth along the axis. */
function flatScaleHandles(normal: Axis): readonly Handle[] {
  return ALONG.filter((handle) => {
    if (handle.part === 'plane') return handle.normal === normal;
    return handle.part !== 'axis' || handle.axis !== normal;
  });
}

// Where they stand

/** @param place the matrix of a model, or of the plane of a catcher */
export function nodeManipulator(
  kind: 'model' | 'shadow-catcher',
  place: Matrix4,
  tool: ManipulatorTool,
  up: 'y' | 'z' = 'y',
): Manipulator {
  const [x, y, z] = axesOf(place).map((axis, at) => unit(axis) ?? WORLD_AXES[AXES[at]!]) as [Vector3, Vector3, Vector3];
  // A plane that lies flat has its height along the depth of its object.
  const own = kind === 'shadow-catcher' && up === 'y' ? { x, y: z, z: times(y, -1) } : { x, y, z };
  return {
    tool,
    handles: manipulatorHandles(kind, tool, { up }),
    origin: [place[12], place[13], place[14]],
    axes: tool === 'scale' ? own : WORLD_AXES,
  };
}

export function floorManipulator(height: number, slideWidth: number, tool: ManipulatorTool): Manipulator {
  return { tool, handles: manipulatorHandles('floor', tool), origin: [slideWidth / 2, height, 0], axes: WORLD_AXES };
}

/** @param middle of the text, on the slide's own plane or in front of it */
export function textManipulator(middle: Vector3, tilt: Point | undefined, tool: ManipulatorTool): Manipulator {
  return { tool, handles: manipulatorHandles('text', tool), origin: middle, axes: textTiltAxes(tilt) };
}

/** It tilts about the first axis of the slide, then about its own second one: each changes one of its angles. */
export function textTiltAxes({ x }: Point = { x: 0, y: 0 }): Axes {
  const angle = x * RADIANS_PER_DEGREE;
  return { ...WORLD_AXES, y: [0, Math.cos(angle), -Math.sin(angle)] };
}

/** @param isTargeted it has a point of interest, and shines there wherever it stands */
export function lightManipulator(light: LightRecord, tool: ManipulatorTool, isTargeted: boolean): Manipulator {
  const { lightType, position, target } = light;
  const area = lightType === 'area';
  const aims = lightType !== 'point' && target !== undefined;
  return {
    tool,
    handles: manipulatorHandles('light', tool, { targeted: isTargeted, area, aims }),
    origin: vectorOf(position),
    axes: area && tool === 'scale' ? areaAxes(light) : WORLD_AXES,
    ...(aims && { target: vectorOf(target) }),
  };
}

/** Those of the surface that shines: its width, its height, and the way that it looks away from. */
export function areaAxes({ position, target, frame }: Pick<LightRecord, 'position' | 'target' | 'frame'>): Axes {
  if (frame) {
    const [x, y, z] = axesOf(frame).map((axis) => unit(axis));
    if (x && y && z) return { x, y, z };
  }
  const back = target && unit(minus(vectorOf(position), vectorOf(target as SpacePoint)));
  if (!back) return WORLD_AXES;
  const side = unit(cross([0, 1, 0], back)) ?? across(back)[0];
  return { x: side, y: cross(back, side), z: back };
}
