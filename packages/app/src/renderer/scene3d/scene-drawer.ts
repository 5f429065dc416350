/** Draws a placed scene for one target. Each effect is a pass of its own, in its own file, and has its line here. */
import type { PerspectiveCamera, Scene, WebGLRenderer } from 'three';
import { LAYERS } from './layers.ts';

export class SceneDrawer {
  readonly #renderer: WebGLRenderer;

  constructor(renderer: WebGLRenderer) {
    this.#renderer = renderer;
  }

  /** Into the target that is open. */
  drawScene(scene: Scene, camera: PerspectiveCamera): void {
    camera.layers.set(LAYERS.drawn);
    this.#renderer.clear();
    this.#renderer.render(scene, camera);
  }
}
