/**
 * Draws some of a scene and leaves the rest of it where it is. Whatever sits out still casts its shadow, which it
 * wouldn't if it were taken out of the scene or hidden from the camera.
 */
import type { Camera, Material, Scene, WebGLRenderer } from 'three';
import type { RenderHooks } from '../programs/render-hooks.ts';

/** What a material is for this pass, or nothing when it sits out. */
export type PassLook = (material: Material) => Partial<Material> | null;

export class PartDrawing {
  readonly #renderer: WebGLRenderer;
  readonly #hooks: RenderHooks;

  constructor(renderer: WebGLRenderer, hooks: RenderHooks) {
    this.#renderer = renderer;
    this.#hooks = hooks;
  }

  draw(scene: Scene, camera: Camera, look: PassLook): void {
    this.#hooks.within(
      {
        renderBufferDirect: (below, eye, drawn, geometry, material, object, group) => {
          const draw = () => below(eye, drawn, geometry, material, object, group);
          if (!drawn) return draw(); // into a shadow map
          const changes = look(material);
          if (changes) changedFor(material, changes, draw);
        },
      },
      () => this.#renderer.render(scene, camera),
    );
  }
}

function changedFor(material: Material, changes: Partial<Material>, work: () => void): void {
  const own = Object.fromEntries(Object.keys(changes).map((key) => [key, material[key as keyof Material]]));
  Object.assign(material, changes);
  try {
    work();
  } finally {
    Object.assign(material, own);
  }
}
