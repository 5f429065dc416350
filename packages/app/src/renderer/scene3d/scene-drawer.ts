/** Draws a placed scene for one target. Each effect is a pass of its own, in its own file, and has its line here. */
import type { WebGLRenderer } from 'three';
import { FloorReflections } from './catchers/reflections.ts';
import { LAYERS } from './layers.ts';
import { CarriedLights } from './lights/carried-lights.ts';
import type { SceneLights } from './lights/scene-lights.ts';
import type { Ground } from './passes/glass.ts';
import { PartDrawing } from './passes/part-drawing.ts';
import { RenderEffects } from './passes/render-effects.ts';
import { SeeThrough } from './passes/see-through.ts';
import type { RenderHooks } from './programs/render-hooks.ts';
import type { PlacedScene } from './scene/placer.ts';
import type { PixelSize } from './targets.ts';

export class SceneDrawer {
  readonly #renderer: WebGLRenderer;
  readonly #reflections: FloorReflections;
  readonly #carried: CarriedLights;
  readonly #seeThrough: SeeThrough;
  readonly #effects: RenderEffects;

  constructor(renderer: WebGLRenderer, hooks: RenderHooks, makeLights: () => SceneLights) {
    this.#renderer = renderer;
    this.#reflections = new FloorReflections(renderer);
    this.#carried = new CarriedLights(renderer, makeLights);
    // The see-through pass and the effects share this one drawing, so both work with the same
    // render hooks.
    const drawing = new PartDrawing(renderer, hooks);
    this.#seeThrough = new SeeThrough(renderer, drawing);
    this.#effects = new RenderEffects(renderer, drawing);
  }

  /** Into the target that is open, which is as large as told. */
  drawScene(placed: PlacedScene, size: PixelSize, ground?: Ground): void {
    const { camera } = placed;
    // Reflections come before the clear below, so nothing they leave in the open target can end up
    // in the picture. The spread swaps in the mirrored camera for this pass only and leaves the
    // placed scene's own camera alone.
    this.#reflections.draw(placed, size, (mirror) =>
      this.#seeThrough.draw({ ...placed, camera: mirror }, { mirrored: true }),
    );
    // `set` drops every other layer and `enable` adds one, so swapping these two lines would lose
    // the catchers.
    camera.layers.set(LAYERS.drawn);
    camera.layers.enable(LAYERS.catchers);
    // Scene3dRenderer turns `autoClear` off, so the target has to be emptied by hand before the
    // first part is drawn.
    this.#renderer.clear();
    this.#effects.during(placed, size, () => {
      // The ground goes along with whatever parts are handed back, whereas the mirrored pass above
      // gets none.
      this.#carried.draw(placed, (parts) => this.#seeThrough.draw({ ...placed, parts }, { ground }));
    });
  }

  dispose(): void {
    this.#reflections.dispose();
    this.#carried.dispose();
    this.#seeThrough.dispose();
    this.#effects.dispose();
  }
}
