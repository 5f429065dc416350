/** A model by itself, seen from a little above while the camera goes around it: a frame as slides have them. */
import type { VertexBox } from '@velmora/core/media/models/posed-vertices';
import { resolveSlideCamera } from '@velmora/core/objects/geometry/camera';
import type { SpacePoint } from '@velmora/core/objects/records/property-values';
import type { SlideSize } from '@velmora/core/themes/records';
import { type PageFrame, pageFrame } from '../../../scene3d/frame/page-frame.ts';
import type { ModelFile } from '../../../scene3d/models/model-files.ts';

/** In slide pixels: models have units of their own. */
const RADIUS = 400;
const VIEW_ANGLE = Math.PI / 6;
const ELEVATION = Math.PI / 12;
/** Air around the model. */
const ROOM = 1.08;
const LEAST_RADIUS = 1e-6;

/** @param angle how far the camera has gone around it, in radians */
export function turningModel(file: ModelFile, box: VertexBox, { width, height }: SlideSize, angle: number): PageFrame {
  const sides = [box.max.x - box.min.x, box.max.y - box.min.y, box.max.z - box.min.z];
  const scale = RADIUS / Math.max(LEAST_RADIUS, Math.hypot(...sides) / 2);
  const middle = (axis: keyof SpacePoint) => (-scale * (box.min[axis] + box.max[axis])) / 2;
  const distance = (RADIUS / Math.sin(VIEW_ANGLE / 2)) * ROOM;
  const around = distance * Math.cos(ELEVATION);
  const position = { x: around * Math.sin(angle), y: distance * Math.sin(ELEVATION), z: around * Math.cos(angle) };
  const camera = resolveSlideCamera(
    { width, height },
    { position, pointOfInterest: { x: 0, y: 0, z: 0 }, focalLength: focalLength({ width, height }) },
  );
  return pageFrame({
    width,
    height,
    unitScale: 1,
    camera,
    world: { intensity: 0.6 },
    lights: [
      {
        id: 'key',
        lightType: 'directional',
        color: '#FFFFFF',
        intensity: 0.6,
        position: { x: -500, y: 900, z: 900 },
        target: { x: 0, y: 0, z: 0 },
        castShadow: true,
        radius: 10,
      },
    ],
    nodes: [
      {
        type: 'model',
        id: 'model',
        file,
        world: [scale, 0, 0, 0, 0, scale, 0, 0, 0, 0, scale, 0, middle('x'), middle('y'), middle('z'), 1],
        colors: {},
        opacity: 1,
        castShadow: true,
      },
    ],
  });
}

/** Of a lens that sees the angle from the lower to the upper edge; film is 36 mm long. */
function focalLength({ width, height }: SlideSize): number {
  return (36 * height) / (2 * Math.tan(VIEW_ANGLE / 2) * Math.max(width, height));
}
