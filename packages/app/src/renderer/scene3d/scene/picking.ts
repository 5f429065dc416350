/** What a ray from the eye meets in a placed scene, front to back. Lines and points are met by whoever comes close. */
import type { Point } from '@velmora/core/objects/records/property-values';
import {
  SkinnedMesh,
  Vector3,
  type BufferAttribute,
  type Camera,
  type Intersection,
  type Line,
  type Object3D,
  type Points,
  type Raycaster,
} from 'three';
import { boundSkin } from '../models/outline-points.ts';
import type { PixelSize } from '../targets.ts';
import { raycastByTree } from './picking-trees.ts';
import type { PlacedNode, PlacedScene } from './placer.ts';

export interface Pick {
  readonly placed: PlacedNode;
  readonly hit: Intersection;
}

/** @param reach how far from a line or a point still counts, in slide pixels */
export function pickAlong(ray: Raycaster, { objects }: PlacedScene, reach: number): Pick[] {
  ray.params.Line.threshold = reach;
  ray.params.Points.threshold = reach;
  const picks: Pick[] = [];
  for (const placed of objects) {
    placed.object.traverseVisible((object) => {
      // A batch shows what its meshes are, and these are met themselves.
      if ('isInstancedMesh' in object || !object.layers.test(ray.layers)) return;
      const hits: Intersection[] = [];
      if (object instanceof SkinnedMesh) boundSkin(object);
      if (isThin(object)) withEvenScale(object, () => object.raycast(ray, hits));
      else if (!raycastByTree(object, ray, hits)) object.raycast(ray, hits);
      picks.push(...hits.map((hit) => ({ placed, hit })));
    });
  }
  return picks.toSorted((a, b) => a.hit.distance - b.hit.distance);
}

/**
 * Whether a line or a point is as near to a place of the picture as told, in pixels: a ray that comes close in space may
 * pass it far away on the screen.
 */
export function lineHitHolds(
  { object, index }: Intersection,
  camera: Camera,
  size: PixelSize,
  at: Point,
  radius: number,
): boolean {
  if (!isThin(object) || index === undefined) return true;
  const positions = object.geometry.getAttribute('position') as BufferAttribute | undefined;
  if (!positions) return true;
  const onScreen = (vertex: number): Point | undefined => {
    const place = new Vector3().fromBufferAttribute(positions, vertex).applyMatrix4(object.matrixWorld);
    if (place.clone().applyMatrix4(camera.matrixWorldInverse).z >= 0) return undefined; // behind the eye
    const { x, y } = place.project(camera);
    return { x: ((x + 1) / 2) * size.width, y: ((1 - y) / 2) * size.height };
  };
  const from = onScreen(index);
  const to = 'isPoints' in object ? from : onScreen((index + 1) % positions.count);
  return !from || !to || distanceToSegment(at, from, to) <= radius;
}

type Thin = Line | Points;

function isThin(object: Object3D): object is Thin {
  return 'isLine' in object || 'isPoints' in object;
}

/** The library divides the reach by the object's own scale, and means that of all it hangs on. */
function withEvenScale(object: Object3D, work: () => void): void {
  const own = object.scale.clone();
  const { x, y, z } = object.getWorldScale(new Vector3());
  object.scale.setScalar((x + y + z) / 3);
  try {
    work();
  } finally {
    object.scale.copy(own);
  }
}

function distanceToSegment(point: Point, from: Point, to: Point): number {
  const [x, y] = [to.x - from.x, to.y - from.y];
  const length = x * x + y * y;
  const along = length > 0 ? ((point.x - from.x) * x + (point.y - from.y) * y) / length : 0;
  const part = Math.min(1, Math.max(0, along));
  return Math.hypot(from.x + part * x - point.x, from.y + part * y - point.y);
}
