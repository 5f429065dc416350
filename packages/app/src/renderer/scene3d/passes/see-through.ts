/**
 * What one can see through is drawn after everything else, one by one and the farthest first: models that fade, without
 * showing their inside, blurred texts, and glass.
 */
import type { Box3, Material, PerspectiveCamera, WebGLRenderer, WebGLRenderTarget } from 'three';
import type { DrawPart } from '../models/draw-parts.ts';
import type { PlacedScene } from '../scene/placer.ts';
import { RENDER_EFFECTS } from '../shaders/render-effects.ts';
import { extentOf } from './extents.ts';
import { GlassBackdrop, glassLook, type Ground, isGlass } from './glass.ts';
import { blurredArea } from './layer-blur/blurred-area.ts';
import { LayerBlur } from './layer-blur/layer-blur.ts';
import type { PartDrawing, PassLook } from './part-drawing.ts';

interface Item extends Pick<DrawPart, 'opacity' | 'holder' | 'roots' | 'blur'> {
  readonly kind: 'fade' | 'glass';
  /** No other model wears them. */
  readonly materials: ReadonlySet<Material>;
  readonly extent: Box3;
}

type Seen = Pick<PlacedScene, 'scene' | 'parts'> & { readonly camera: PerspectiveCamera };

export class SeeThrough {
  readonly #renderer: WebGLRenderer;
  readonly #drawing: PartDrawing;
  #backdrop: GlassBackdrop | undefined;
  #blur: LayerBlur | undefined;

  constructor(renderer: WebGLRenderer, drawing: PartDrawing) {
    this.#renderer = renderer;
    this.#drawing = drawing;
  }

  /**
   * Draws the scene into the target that is open.
   *
   * @param options.mirrored for the picture of a floor: without glass, and with the depth of everything else
   * @param options.ground what glass sees behind the layer, which otherwise stays open there
   */
  draw(
    seen: Seen,
    { mirrored = false, ground }: { readonly mirrored?: boolean; readonly ground?: Ground | undefined } = {},
  ): void {
    const { scene, camera } = seen;
    const apart = itemsOf(seen);
    if (apart.length === 0) return this.#renderer.render(scene, camera);

    const items = apart.filter(({ kind, opacity }) => opacity > 0 && (!mirrored || kind === 'fade'));
    const target = this.#renderer.getRenderTarget()!;
    const rest = new Set(apart.flatMap(({ materials }) => [...materials]));
    const restLook: PassLook = (material) => (rest.has(material) ? null : {});
    this.#drawInto(target, seen, restLook);
    const lastGlass = items.findLastIndex(({ kind }) => kind === 'glass');
    const backdrop = lastGlass < 0 ? undefined : (this.#backdrop ??= new GlassBackdrop());
    const behind = backdrop?.sized(target);
    if (behind) {
      this.#renderer.setRenderTarget(behind);
      this.#renderer.clear();
      if (ground) backdrop!.layGround(this.#renderer, ground);
      this.#drawInto(behind, seen, restLook);
    }
    if (backdrop) scene.add(backdrop.cover);
    RENDER_EFFECTS.effectsOn.value = 0; // they know only what is solid
    const hidden = hiddenItems(items);
    try {
      for (const [index, item] of items.entries()) {
        // Glass looks at what is behind it before it becomes a part of that itself.
        const places = behind && index < lastGlass ? [target, behind] : [target];
        for (const place of places) {
          if (hidden.has(item)) this.#restoreDepth(place, seen, rest);
          if (item.blur) this.#drawBlurred(place, seen, item, item.blur, rest);
          else this.#drawItem(place, seen, item);
        }
      }
      if (mirrored) for (const item of items) this.#drawDepth(target, seen, item);
    } finally {
      backdrop?.cover.removeFromParent();
      this.#renderer.setRenderTarget(target);
    }
  }

  dispose(): void {
    this.#backdrop?.dispose();
    this.#blur?.dispose();
  }

  #drawBlurred(target: WebGLRenderTarget, seen: Seen, item: Item, blur: number, apart: ReadonlySet<Material>): void {
    const area = blurredArea(item, blur, seen.camera, target, this.#renderer.capabilities.maxTextureSize);
    if (!area) return;
    this.#blur ??= new LayerBlur(this.#renderer);
    this.#blur.draw(target, area, seen.camera, (layer) => {
      this.#restoreDepth(layer, seen, apart);
      this.#drawItem(layer, seen, item);
    });
  }

  #drawItem(target: WebGLRenderTarget, seen: Seen, item: Item): void {
    const { kind, materials, opacity } = item;
    if (kind === 'glass') {
      const cover = this.#backdrop!.cover.material;
      const look: PassLook = (material) => (materials.has(material) ? glassLook(material, opacity) : null);
      this.#drawInto(target, seen, look, (material) => (material === cover ? {} : null));
      return;
    }
    // Where its front is known, nothing farther back gets drawn.
    this.#drawDepth(target, seen, item);
    this.#drawInto(target, seen, (material) => (materials.has(material) ? {} : null));
  }

  #drawDepth(target: WebGLRenderTarget, seen: Seen, { materials }: Item): void {
    this.#drawInto(target, seen, (material) =>
      materials.has(material) && material.depthWrite ? { colorWrite: false } : null,
    );
  }

  /** Another item may stand in the same place, and hides nothing. */
  #restoreDepth(target: WebGLRenderTarget, seen: Seen, apart: ReadonlySet<Material>): void {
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
  #drawInto(target: WebGLRenderTarget, { scene, camera }: Seen, look: PassLook, beneath: PassLook = () => null): void {
    this.#renderer.setRenderTarget(target);
    this.#drawing.draw(scene, camera, (material) =>
      (this.#renderer.getRenderTarget() === target ? look : beneath)(material),
    );
  }
}

export function isSeenThrough({ opacity, blur, isWiped, materials }: DrawPart): boolean {
  return opacity < 1 || isWiped || blur !== undefined || materials.some(isGlass);
}

/** The farthest first. */
function itemsOf({ scene, parts, camera }: Seen): Item[] {
  const seeThrough = parts.filter(isSeenThrough);
  if (seeThrough.length > 0) scene.updateMatrixWorld();
  const items = fadedTogether(seeThrough).flatMap((part) => {
    const { materials, holder, roots, opacity, blur, isWiped } = part;
    const glass = materials.filter(isGlass);
    const others = opacity < 1 || blur || isWiped ? materials.filter((material) => !isGlass(material)) : [];
    const extent = extentOf(roots, camera);
    const item = (kind: Item['kind'], worn: readonly Material[], more: Pick<Item, 'blur'> = {}) =>
      worn.length > 0 ? [{ kind, opacity, holder, roots, materials: new Set(worn), extent, ...more }] : [];
    return [...item('fade', others, blur === undefined ? {} : { blur }), ...item('glass', glass)];
  });
  return items.toSorted((a, b) => distanceOf(b) - distanceOf(a));
}

/** Those that others before them may hide, though one sees through these. */
function hiddenItems(items: readonly Item[]): ReadonlySet<Item> {
  const hidden = new Set<Item>();
  let hiding: Box3[] = [];
  for (const item of items) {
    if (item.blur) continue;
    if (hiding.some((extent) => extent.intersectsBox(item.extent))) {
      hidden.add(item);
      hiding = [];
    }
    hiding.push(item.extent);
  }
  return hidden;
}

/** Letters fade each by itself, with materials of their own, and are drawn at once. Those that are blurred can't be. */
function fadedTogether(parts: readonly DrawPart[]): DrawPart[] {
  const together = new Map<unknown, DrawPart>();
  for (const part of parts) {
    const key = part.blur ? part : part.holder;
    const others = together.get(key);
    const [roots, materials] = [others?.roots ?? [], others?.materials ?? []];
    const opacity = Math.max(part.opacity, others?.opacity ?? 0);
    together.set(key, {
      ...part,
      opacity,
      roots: [...roots, ...part.roots],
      materials: [...materials, ...part.materials],
    });
  }
  return [...together.values()];
}

function distanceOf({ extent }: Item): number {
  return (extent.min.z + extent.max.z) / 2;
}
