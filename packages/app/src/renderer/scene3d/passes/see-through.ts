/**
 * What one can see through is drawn after everything else, one by one and the farthest first: models that fade, without
 * showing their inside, and glass.
 */
import { Box3, Vector3, type Camera, type Material, type WebGLRenderer, type WebGLRenderTarget } from 'three';
import type { DrawPart } from '../models/draw-parts.ts';
import type { PlacedScene } from '../scene/placer.ts';
import type { PixelSize } from '../targets.ts';
import { GlassBackdrop, glassLook, isGlass } from './glass.ts';
import { PartDrawing, type PassLook } from './part-drawing.ts';

interface Item {
  readonly kind: 'fade' | 'glass';
  readonly opacity: number;
  /** No other model wears them. */
  readonly materials: ReadonlySet<Material>;
}

type Seen = Pick<PlacedScene, 'scene' | 'parts'> & { readonly camera: Camera };

export class SeeThrough {
  readonly #renderer: WebGLRenderer;
  readonly #drawing: PartDrawing;
  #backdrop: GlassBackdrop | undefined;

  constructor(renderer: WebGLRenderer) {
    this.#renderer = renderer;
    this.#drawing = new PartDrawing(renderer);
  }

  /**
   * Draws the scene into the target that is open.
   *
   * @param size of the target; without it, glass is left out
   */
  draw(seen: Seen, size?: PixelSize): void {
    const { scene, camera } = seen;
    const apart = itemsOf(seen);
    if (apart.length === 0) return this.#renderer.render(scene, camera);

    const items = apart.filter(({ kind, opacity }) => opacity > 0 && (size || kind === 'fade'));
    const target = this.#renderer.getRenderTarget();
    const rest = new Set(apart.flatMap(({ materials }) => [...materials]));
    this.#drawInto(target, seen, (material) => (rest.has(material) ? null : {}));
    const lastGlass = items.findLastIndex(({ kind }) => kind === 'glass');
    const backdrop = lastGlass < 0 ? undefined : (this.#backdrop ??= new GlassBackdrop());
    const behind = backdrop?.sized(size!);
    if (behind) {
      this.#renderer.setRenderTarget(behind);
      this.#renderer.clear();
      this.#drawInto(behind, seen, (material) => (rest.has(material) ? null : {}));
    }
    if (backdrop) scene.add(backdrop.cover);
    try {
      for (const [index, item] of items.entries()) {
        // Glass looks at what is behind it before it becomes a part of that itself.
        for (const place of behind && index < lastGlass ? [target, behind] : [target]) {
          if (index > 0) this.#restoreDepth(place, seen, rest);
          this.#drawItem(place, seen, item);
        }
      }
    } finally {
      backdrop?.cover.removeFromParent();
      this.#renderer.setRenderTarget(target);
    }
  }

  dispose(): void {
    this.#backdrop?.dispose();
  }

  #drawItem(target: WebGLRenderTarget | null, seen: Seen, { kind, materials, opacity }: Item): void {
    if (kind === 'glass') {
      const cover = this.#backdrop!.cover.material;
      const look: PassLook = (material) => (materials.has(material) ? glassLook(material, opacity) : null);
      this.#drawInto(target, seen, look, (material) => (material === cover ? {} : null));
      return;
    }
    // Where its front is known, nothing farther back gets drawn.
    this.#drawInto(target, seen, (material) =>
      materials.has(material) && material.depthWrite ? { colorWrite: false } : null,
    );
    this.#drawInto(target, seen, (material) => (materials.has(material) ? {} : null));
  }

  /** The item before may stand in the same place, and hides nothing. */
  #restoreDepth(target: WebGLRenderTarget | null, seen: Seen, apart: ReadonlySet<Material>): void {
    this.#renderer.setRenderTarget(target);
    this.#renderer.clearDepth();
    const cover = this.#backdrop?.cover.material;
    this.#drawInto(target, seen, (material) =>
      apart.has(material) || material.transparent || material === cover
        ? null
        : { colorWrite: false, depthWrite: true },
    );
  }

  /** @param beneath what of the scene goes into the picture that the library makes for its glass */
  #drawInto(
    target: WebGLRenderTarget | null,
    { scene, camera }: Seen,
    look: PassLook,
    beneath: PassLook = () => null,
  ): void {
    this.#renderer.setRenderTarget(target);
    this.#drawing.draw(scene, camera, (material) =>
      (this.#renderer.getRenderTarget() === target ? look : beneath)(material),
    );
  }
}

/** The farthest first. */
function itemsOf({ parts, camera }: Seen): Item[] {
  const items = parts.flatMap((part) => {
    const glass = part.materials.filter(isGlass);
    const others = part.opacity < 1 ? part.materials.filter((material) => !isGlass(material)) : [];
    if (glass.length + others.length === 0) return [];
    const distance = distanceOf(part, camera);
    const item = (kind: Item['kind'], materials: readonly Material[]) =>
      materials.length > 0 ? [{ kind, opacity: part.opacity, materials: new Set(materials), distance }] : [];
    return [...item('fade', others), ...item('glass', glass)];
  });
  return items.toSorted((a, b) => b.distance - a.distance);
}

function distanceOf({ holder }: DrawPart, camera: Camera): number {
  const middle = new Box3().setFromObject(holder).getCenter(new Vector3());
  return -middle.applyMatrix4(camera.matrixWorldInverse).z;
}
