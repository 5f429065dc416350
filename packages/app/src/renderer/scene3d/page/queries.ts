/** What lies where in the 3D layer that is drawn: for presses, for marks over the slide, and for what stands on floors. */
import { convexHullOf, polygonBounds } from '@velmora/core/geometry/polygons';
import type { Rect } from '@velmora/core/base/paths/contours';
import type { Point, SpacePoint } from '@velmora/core/objects/records/property-values';
import { Box3, Plane, Raycaster, Vector2, Vector3, type Mesh, type Object3D } from 'three';
import type { PageNode } from '../frame/page-frame.ts';
import { outlinePoints } from '../models/outline-points.ts';
import { lineHitHolds, pickAlong } from '../scene/picking.ts';
import type { PlacedScene } from '../scene/placer.ts';
import type { Scene3dRenderer } from '../renderer.ts';
import { maskOutlines } from './mask-outlines.ts';

/** An object under the pointer. */
export interface SpaceHit {
  readonly id: string;
  readonly type: PageNode['type'];
  readonly point: SpacePoint;
  /** From the camera. */
  readonly distance: number;
}

export class SceneQueries {
  readonly #placed: () => PlacedScene | undefined;
  readonly #renderer: Pick<Scene3dRenderer, 'maskOf'>;
  readonly #edges = new WeakMap<PlacedScene, Map<string, readonly (readonly Point[])[]>>();

  /** @param placed everything in its place, as it was drawn last */
  constructor(placed: () => PlacedScene | undefined, renderer: Pick<Scene3dRenderer, 'maskOf'>) {
    this.#placed = placed;
    this.#renderer = renderer;
  }

  /**
   * From the front to the back, each object once.
   *
   * @param at a point of the slide
   * @param reach how far from a thin line still counts, in slide pixels
   */
  hitsAt(at: Point, reach: number): readonly SpaceHit[] {
    const placed = this.#placed();
    if (!placed) return [];
    const { camera, frame } = placed;
    const ray = rayThrough(at, placed);
    const hits = new Map<string, SpaceHit>();
    for (const { placed: object, hit } of pickAlong(ray, placed, reach)) {
      const { id, type } = object.node;
      if (hits.has(id) || !lineHitHolds(hit, camera, frame, at, reach)) continue;
      const { x, y, z } = hit.point;
      hits.set(id, { id, type, point: { x, y, z }, distance: hit.distance });
    }
    return [...hits.values()];
  }

  /** How far from the camera the plane lies on which the letters of a 3D text stand. Nothing for all other objects. */
  textDistance(id: string, at: Point): number | undefined {
    const placed = this.#placed();
    const text = placed?.objects.find(({ node }) => node.id === id && node.type === 'text-model')?.object;
    if (!placed || !text) return undefined;
    const plane = new Plane(new Vector3(0, 0, 1), 0).applyMatrix4(text.matrixWorld);
    return rayThrough(at, placed).ray.distanceToPlane(plane) ?? undefined;
  }

  /** Around everything that the object draws, on the slide. Nothing for floors, and for what lies behind the camera. */
  outlineOf(id: string): readonly Point[] | undefined {
    const placed = this.#placed();
    const object = placed?.objects.find(({ node }) => node.id === id && node.type !== 'floor')?.object;
    if (!placed || !object) return undefined;
    const { width, height } = placed.frame;
    const points = cornersOf(object).flatMap((corner): Point[] => {
      if (corner.clone().applyMatrix4(placed.camera.matrixWorldInverse).z >= 0) return [];
      const { x, y } = corner.project(placed.camera);
      return [{ x: ((x + 1) / 2) * width, y: ((1 - y) / 2) * height }];
    });
    if (points.length < 3) return undefined;
    return convexHullOf(
      points.map(({ x }) => x),
      points.map(({ y }) => y),
    );
  }

  /** The lines along which the object ends on the slide, and those of its holes. */
  edgesOf(id: string): readonly (readonly Point[])[] | undefined {
    const placed = this.#placed();
    const object = placed?.objects.find(({ node }) => node.id === id)?.object;
    const outline = this.outlineOf(id);
    if (!placed || !object || !outline) return undefined;
    const known = this.#edges.get(placed) ?? new Map<string, readonly (readonly Point[])[]>();
    this.#edges.set(placed, known);
    const edges = known.get(id) ?? this.#edgesWithin(placed, object, polygonBounds(outline));
    known.set(id, edges);
    return edges;
  }

  #edgesWithin(placed: PlacedScene, object: Object3D, { x, y, width, height }: Rect): readonly (readonly Point[])[] {
    const pixel = Math.max(width, height) / (MASK_SIDE - 2 * MASK_MARGIN);
    const size = {
      width: Math.ceil(width / pixel) + 2 * MASK_MARGIN,
      height: Math.ceil(height / pixel) + 2 * MASK_MARGIN,
    };
    const corner = { x: x - MASK_MARGIN * pixel, y: y - MASK_MARGIN * pixel };
    const region = { ...corner, width: size.width * pixel, height: size.height * pixel };
    const outlines = maskOutlines(this.#renderer.maskOf(placed, object, region, size));
    return outlines.map((line) => line.map((at) => ({ x: corner.x + at.x * pixel, y: corner.y + at.y * pixel })));
  }

  /** How deep down the object reaches. */
  footOf(id: string): number | undefined {
    const object = this.#placed()?.objects.find(({ node }) => node.id === id)?.object;
    const box = object && new Box3().setFromPoints(cornersOf(object));
    return box && !box.isEmpty() ? box.min.y : undefined;
  }
}

function rayThrough({ x, y }: Point, { camera, frame }: PlacedScene): Raycaster {
  const ray = new Raycaster();
  ray.layers.enableAll();
  ray.setFromCamera(new Vector2((2 * x) / frame.width - 1, 1 - (2 * y) / frame.height), camera);
  return ray;
}

/** In pixels. */
const MASK_SIDE = 512;
/** What is round reaches a little farther than the outermost points that were looked for. */
const MASK_MARGIN = 16;

/** The outermost points of all meshes, where they stand. */
function cornersOf(object: Object3D): Vector3[] {
  const corners: Vector3[] = [];
  object.traverseVisible((each) => {
    if (!('isMesh' in each) || 'isInstancedMesh' in each) return;
    corners.push(...outlinePoints(each as Mesh).map((point) => point.applyMatrix4(each.matrixWorld)));
  });
  return corners;
}
