/** The floors and shadow catchers of a frame as planes in its scene. Each stays from frame to frame, by its object. */
import { opaqueHexColor } from '@velmora/core/base/colors/colors';
import { Mesh, PlaneGeometry, Vector3, type Plane } from 'three';
import type { NodeOfType, PageFrame } from '../frame/page-frame.ts';
import { LAYERS } from '../layers.ts';
import { makeCatcherMaterial, type CatcherMaterial } from './catcher-material.ts';

export type CatcherNode = NodeOfType<'floor' | 'shadow-catcher'>;

export interface PlacedCatcher {
  readonly node: CatcherNode;
  readonly plane: Mesh<PlaneGeometry, CatcherMaterial>;
}

export class CatcherPlanes {
  readonly #geometry = new PlaneGeometry();
  readonly #planes = new Map<string, PlacedCatcher['plane']>();

  /** @param cuts where the plane ends, in a transition */
  place(node: CatcherNode, frame: PageFrame, cuts: Plane[] | null = null): PlacedCatcher {
    const plane = this.#planes.get(node.id) ?? this.#makePlane();
    this.#planes.set(node.id, plane);
    if (node.type === 'floor') layFloor(plane, node, frame);
    else plane.matrix.fromArray(node.plane);

    const { uniforms } = plane.material;
    uniforms.shadowColor.value.set(opaqueHexColor(node.shadowColor));
    uniforms.opacity.value = node.opacity;
    uniforms.worldLight.value = frame.world.intensity;
    uniforms.reflectionStrength.value = 0;
    plane.material.clippingPlanes = cuts;
    return { node, plane };
  }

  /** Releases all others. */
  keepOnly(kept: ReadonlySet<string>): void {
    for (const [id, plane] of this.#planes) {
      if (kept.has(id)) continue;
      plane.removeFromParent();
      plane.material.dispose();
      this.#planes.delete(id);
    }
  }

  release(): void {
    this.keepOnly(new Set());
    this.#geometry.dispose();
  }

  #makePlane(): PlacedCatcher['plane'] {
    const plane = new Mesh(this.#geometry, makeCatcherMaterial());
    plane.matrixAutoUpdate = false;
    plane.receiveShadow = true;
    plane.layers.set(LAYERS.catchers);
    plane.renderOrder = UNDER_THE_REST;
    return plane;
  }
}

/** Of what one can see through, floors are drawn first. */
const UNDER_THE_REST = -1;

/** A floor has no end, but shadows do: it reaches for so many slides to each side. */
const FLOOR_REACH = 20;

function layFloor(plane: Mesh, { height }: NodeOfType<'floor'>, { width, height: slideHeight }: PageFrame): void {
  const side = 2 * FLOOR_REACH * Math.max(width, slideHeight);
  plane.matrix.makeRotationX(-Math.PI / 2).setPosition(width / 2, height, 0);
  plane.matrix.scale(new Vector3(side, side, 1));
}
