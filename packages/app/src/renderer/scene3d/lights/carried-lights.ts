/**
 * Models that travel from one slide to the next take along the lights that shine on them. The library lights everything
 * that it draws at once with the same lights, so each group is drawn by itself. What isn't its turn stays in the scene
 * without being drawn, and casts its shadows.
 */
import type { Material, WebGLRenderer } from 'three';
import type { PageFrame } from '../frame/page-frame.ts';
import { LAYERS } from '../layers.ts';
import type { DrawPart } from '../models/draw-parts.ts';
import { isGlass } from '../passes/glass.ts';
import type { PlacedScene } from '../scene/placer.ts';
import type { SceneLights } from './scene-lights.ts';

export class CarriedLights {
  readonly #renderer: WebGLRenderer;
  readonly #makeLights: () => SceneLights;
  readonly #lights: SceneLights[] = [];

  constructor(renderer: WebGLRenderer, makeLights: () => SceneLights) {
    this.#renderer = renderer;
    this.#makeLights = makeLights;
  }

  /** @param drawRest draws the scene with the lights of its slide, which shine on these parts */
  draw(placed: PlacedScene, drawRest: (parts: readonly DrawPart[]) => void): void {
    const { carried = [] } = placed.frame;
    for (const lights of this.#lights.splice(carried.length)) lights.dispose(); // shadow maps are large
    if (carried.length === 0) return drawRest(placed.parts);
    const { shadowMap } = this.#renderer;
    const drawsShadows = shadowMap.needsUpdate;
    const drawGroups = (seeThrough: boolean): void => {
      for (const [index, { ids, lights }] of carried.entries()) {
        const parts = partsOf(placed, ids).filter((part) => isSeeThrough(part) === seeThrough);
        if (parts.length > 0) this.#drawGroup(placed, this.#lightsOf(index), lights, parts);
      }
    };
    drawGroups(false);
    shadowMap.needsUpdate = drawsShadows;
    const travelling = carried.flatMap(({ ids }) => partsOf(placed, ids));
    const rest = placed.parts.filter((part) => !travelling.includes(part));
    withoutDrawing(travelling, () => drawRest(rest));
    drawGroups(true); // one sees through them what is there already
  }

  dispose(): void {
    for (const lights of this.#lights.splice(0)) lights.dispose();
  }

  #lightsOf(index: number): SceneLights {
    return (this.#lights[index] ??= this.#makeLights());
  }

  #drawGroup(
    { scene, camera, frame, lights, parts: all }: PlacedScene,
    own: SceneLights,
    shining: PageFrame['lights'],
    parts: readonly DrawPart[],
  ): void {
    own.place({ ...frame, lights: shining });
    scene.add(own.group);
    lights.visible = false;
    this.#renderer.shadowMap.needsUpdate = true;
    const { mask } = camera.layers;
    camera.layers.set(LAYERS.drawn);
    try {
      const others = all.filter((part) => !parts.includes(part));
      withoutDrawing(others, () => this.#renderer.render(scene, camera));
    } finally {
      camera.layers.mask = mask;
      lights.visible = true;
      own.group.removeFromParent();
    }
  }
}

/** Without glass: it shows what is behind it, and has to wait until the rest is drawn. */
function partsOf({ parts, objects }: PlacedScene, ids: readonly string[]): DrawPart[] {
  const members = new Set(ids);
  const holders = new Set(objects.filter(({ node }) => members.has(node.id)).map(({ object }) => object));
  return parts.filter(({ holder, materials }) => holders.has(holder) && !materials.some(isGlass));
}

function isSeeThrough({ materials }: DrawPart): boolean {
  return materials.some(({ transparent }) => transparent);
}

function withoutDrawing(parts: readonly DrawPart[], work: () => void): void {
  const muted = new Map<Material, Pick<Material, 'colorWrite' | 'depthWrite'>>();
  for (const material of parts.flatMap(({ materials }) => materials)) {
    if (muted.has(material)) continue;
    const { colorWrite, depthWrite } = material;
    muted.set(material, { colorWrite, depthWrite });
    Object.assign(material, { colorWrite: false, depthWrite: false });
  }
  try {
    work();
  } finally {
    for (const [material, own] of muted) Object.assign(material, own);
  }
}
