/** What of a picture one object covers, whatever stands before it. */
import {
  DoubleSide,
  MeshBasicMaterial,
  PerspectiveCamera,
  WebGLRenderTarget,
  type Object3D,
  type WebGLRenderer,
} from 'three';
import type { Rect } from '@velmora/core/base/paths/contours';
import { LAYERS } from '../layers.ts';
import { placeCamera, setReversedDepth } from '../scene/camera.ts';
import type { PlacedScene } from '../scene/placer.ts';
import type { PixelSize } from '../targets.ts';
import { EDGE_SAMPLES } from '../values.ts';

export interface Mask extends PixelSize {
  /** From 0 to 255, row by row from the top. The outermost pixels are free. */
  readonly covered: Uint8Array;
}

export class ObjectMask {
  readonly #renderer: WebGLRenderer;
  readonly #camera = new PerspectiveCamera();
  /**
   * Without a depth test and with both sides drawn, each part of the object leaves its alpha,
   * whichever way it faces and whatever lies before it.
   */
  readonly #material = new MeshBasicMaterial({ side: DoubleSide, depthTest: false, toneMapped: false });

  constructor(renderer: WebGLRenderer) {
    this.#renderer = renderer;
    this.#camera.layers.set(LAYERS.drawn);
    setReversedDepth(this.#camera, renderer);
  }

  /** @param region of the slide, which the mask shows */
  draw({ scene, frame, lights }: PlacedScene, object: Object3D, region: Rect, { width, height }: PixelSize): Mask {
    const { shadowMap } = this.#renderer;
    const { needsUpdate } = shadowMap;
    // The object has to be a direct child of the scene, or its parent would be hidden with the
    // rest. Children that are hidden already are left out of the list, so setting the listed ones
    // visible afterwards doesn't reveal them.
    const others = scene.children.filter((child) => child !== object && child !== lights && child.visible);
    const target = new WebGLRenderTarget(width, height, { samples: EDGE_SAMPLES });
    const pixels = new Uint8Array(4 * width * height);
    placeCamera(this.#camera, frame, region);
    for (const other of others) other.visible = false;
    scene.overrideMaterial = this.#material;
    // Rendering shadow maps clears this flag. A pending request is put back afterwards, so that it
    // isn't used up while the other objects are hidden.
    shadowMap.needsUpdate = false;
    try {
      this.#renderer.setRenderTarget(target);
      this.#renderer.clear();
      this.#renderer.render(scene, this.#camera);
      this.#renderer.readRenderTargetPixels(target, 0, 0, width, height, pixels);
    } finally {
      shadowMap.needsUpdate = needsUpdate;
      scene.overrideMaterial = null;
      for (const other of others) other.visible = true;
      this.#renderer.setRenderTarget(null);
      target.dispose();
    }
    const covered = new Uint8Array(width * height);
    // The outermost rows and columns are skipped and stay 0, so a mask less than 3 pixels wide or
    // high is empty.
    for (let row = 1; row + 1 < height; row += 1) {
      // At a height of 4, row 1 from the top is row 2 from the bottom, so it starts at 2 * width.
      const from = (height - 1 - row) * width; // the GPU counts from the lowest one
      for (let column = 1; column + 1 < width; column += 1)
        covered[row * width + column] = pixels[4 * (from + column) + 3]!;
    }
    return { width, height, covered };
  }

  dispose(): void {
    this.#material.dispose();
  }
}
