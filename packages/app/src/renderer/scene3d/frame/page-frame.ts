/**
 * The 3D layer of a slide as its page draws it: the frame that the markup holds, and what only pages add. Pure records:
 * nothing here knows the library that draws them.
 */
import { cameraViewMatrix } from '@velmora/core/animation/space/placed-camera';
import type { Matrix4 } from '@velmora/core/base/numbers/matrices';
import type { Scene3dFrame, Scene3dNode, Scene3dView } from '@velmora/core/markup/scene-3d';
import { defaultCameraDistance, lensShiftSlope } from '@velmora/core/objects/geometry/camera';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { LightRecord, SceneCamera, SceneWorld } from '@velmora/core/scene/types';
import type { SlideSize } from '@velmora/core/themes/records';
import { CAMERA_PLANES } from '../values.ts';

export interface PageFrame extends PageView, Pick<Scene3dFrame, 'width' | 'height' | 'unitScale'> {
  readonly shutter?: readonly (PageView & { readonly at: number })[];
  /** Only while somebody edits. */
  readonly floorGrid?: FloorGridRecord;
}

export interface FloorGridRecord {
  readonly height: number;
  /** The side of its squares, in slide pixels. */
  readonly square: number;
  readonly color: string;
}

/** The layer at one moment. */
export interface PageView extends Omit<Scene3dView, 'camera' | 'world' | 'nodes'> {
  readonly nodes: readonly PageNode[];
  readonly camera: PageCamera;
  readonly world: PageWorld;
  readonly carried?: readonly TravellingLights[];
  readonly seam?: Seam;
}

/** Lights that shine on some models only, while these travel from one slide to the next. */
export interface TravellingLights {
  readonly ids: readonly string[];
  readonly lights: readonly LightRecord[];
}

type DrawnText = Extract<Scene3dNode, { readonly type: 'text-model' }>;
export type PageNode = Exclude<Scene3dNode, DrawnText> | (DrawnText & { readonly crossing?: Crossing });
/** Letters that move on one slide or the next, while their text goes from one to the other. */
export interface Crossing {
  /** On the slide that arrives. */
  readonly motion?: NonNullable<DrawnText['motion']>;
  readonly part: number;
}

export type NodeOfType<Type extends PageNode['type']> = Extract<PageNode, { readonly type: Type }>;

export interface PageCamera extends SceneCamera {
  readonly projection: CameraProjection;
}

export interface CameraProjection {
  /** From the space of the slide to that of the camera. */
  readonly view: Matrix4;
  /** From the lower to the upper edge of the slide, in degrees. */
  readonly fovY: number;
  readonly near: number;
  /** Upward, in slide pixels. */
  readonly lensShift?: number;
}

export interface PageWorld extends SceneWorld {
  /** How much of the light comes from each environment, while one slide's World becomes the next one's. */
  readonly shares?: Readonly<Partial<Record<EnvironmentName, number>>>;
}

export type EnvironmentName = NonNullable<SceneWorld['environment']>;

/** Where two slides meet that pass through the picture. */
export interface Seam {
  readonly at: Point;
  /** The direction in which the arriving slide lies. */
  readonly toward: Point;
  /** The nodes that only one of the slides has. */
  readonly leaving: readonly string[];
  readonly arriving: readonly string[];
}

/** The frame of the markup, ready to be drawn. */
export function pageFrame(frame: Scene3dFrame): PageFrame {
  const { shutter, camera, ...rest } = frame;
  return {
    ...rest,
    camera: pageCamera(frame, camera),
    ...(shutter && { shutter: shutter.map((view) => ({ ...view, camera: pageCamera(frame, view.camera) })) }),
  };
}

/** The moments of a frame: itself, and those while its shutter is open. */
export function viewsOf(frame: PageFrame): readonly PageView[] {
  return [frame, ...(frame.shutter ?? [])];
}

function pageCamera(size: SlideSize, camera: SceneCamera): PageCamera {
  const { focalLength, lensShift } = camera;
  const halfHeight = size.height / 2 / defaultCameraDistance(size, focalLength);
  return {
    ...camera,
    projection: {
      view: cameraViewMatrix(camera, lensShiftSlope(size, focalLength, lensShift)),
      fovY: (2 * Math.atan(halfHeight) * 180) / Math.PI,
      near: CAMERA_PLANES.near,
      ...(lensShift !== 0 && { lensShift }),
    },
  };
}
