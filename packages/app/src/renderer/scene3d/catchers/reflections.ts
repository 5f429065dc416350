/**
 * What stands on a floor, seen in it. A second camera, mirrored at the floor, draws the scene once more for each floor
 * that reflects; the floor's own material blurs and fades the picture.
 */
import {
  DepthTexture,
  FloatType,
  HalfFloatType,
  LinearMipmapLinearFilter,
  PerspectiveCamera,
  RGFormat,
  WebGLRenderTarget,
  type RenderTargetOptions,
  type WebGLRenderer,
} from 'three';
import type { NodeOfType } from '../frame/page-frame.ts';
import { setReversedDepth } from '../scene/camera.ts';
import type { PlacedScene } from '../scene/placer.ts';
import type { PixelSize } from '../targets.ts';
import { EDGE_SAMPLES } from '../values.ts';
import { BlurredReflection, blurredTarget, type MirroredPicture } from './blurred-reflection.ts';
import { mirrorCamera } from './mirrored-camera.ts';
import type { PlacedCatcher } from './planes.ts';
import { ReflectionHeights } from './reflection-heights.ts';

interface Reflection extends MirroredPicture {
  /** As the floor shows it. */
  readonly shown: WebGLRenderTarget;
}

type ReflectingFloor = PlacedCatcher & { readonly node: NodeOfType<'floor'> };

export class FloorReflections {
  readonly #renderer: WebGLRenderer;
  readonly #heights: ReflectionHeights;
  readonly #blurred: BlurredReflection;
  readonly #mirrored = new PerspectiveCamera();
  readonly #reflections: Reflection[] = [];

  constructor(renderer: WebGLRenderer) {
    this.#renderer = renderer;
    this.#heights = new ReflectionHeights(renderer);
    this.#blurred = new BlurredReflection(renderer);
    setReversedDepth(this.#mirrored, renderer);
  }

  /**
   * Draws a picture for each floor that reflects, and hands it to the floor.
   *
   * @param drawMirrored draws the scene as this camera sees it
   */
  draw(placed: PlacedScene, size: PixelSize, drawMirrored: (camera: PerspectiveCamera) => void): void {
    const floors = placed.catchers.filter((catcher) => reflects(catcher, placed.camera));
    if (floors.length === 0) return;
    const drawnTo = this.#renderer.getRenderTarget();
    for (const [index, floor] of floors.entries()) {
      const reflection = this.#reflectionOf(index, reflectionSize(size, floor.node));
      this.#drawFloor(floor, placed, size, reflection, drawMirrored);
    }
    this.#renderer.setRenderTarget(drawnTo);
  }

  dispose(): void {
    for (const { picture, heights, shown } of this.#reflections.splice(0)) {
      for (const target of [picture, heights, shown]) target.dispose();
    }
    this.#heights.dispose();
    this.#blurred.dispose();
  }

  #drawFloor(
    { node, plane }: ReflectingFloor,
    { camera }: PlacedScene,
    size: PixelSize,
    { picture, heights, shown }: Reflection,
    drawMirrored: (camera: PerspectiveCamera) => void,
  ): void {
    mirrorCamera(this.#mirrored, camera, node.height);
    this.#renderer.setRenderTarget(picture);
    this.#renderer.clear();
    drawMirrored(this.#mirrored);
    this.#heights.draw(heights, picture.depthTexture!, this.#mirrored, node);

    this.#blurred.draw(shown, { picture, heights }, this.#mirrored, size, node);

    const { uniforms } = plane.material;
    uniforms.reflection.value = shown.texture;
    uniforms.drawnSize.value.set(size.width, size.height);
    uniforms.reflectionStrength.value = node.reflection.strength;
  }

  #reflectionOf(index: number, { width, height }: PixelSize): Reflection {
    const reflection = (this.#reflections[index] ??= makeReflection(width, height));
    for (const target of [reflection.picture, reflection.heights, reflection.shown]) target.setSize(width, height);
    return reflection;
  }
}

/** From below, a floor shows nothing. */
function reflects(catcher: PlacedCatcher, { position }: PerspectiveCamera): catcher is ReflectingFloor {
  const { node } = catcher;
  return node.type === 'floor' && node.opacity > 0 && node.reflection.strength > 0 && position.y > node.height;
}

/**
 * A rough floor blurs all but the foot of what stands on it: a quarter of the pixels will do. Each level of blur is half
 * as large as the one before; where a side can't be halved evenly, the thin things in its middle would get lost.
 */
function reflectionSize(size: PixelSize, { reflection: { roughness } }: NodeOfType<'floor'>): PixelSize {
  if (roughness === 0) return size;
  const part = roughness >= ROUGH ? 2 : 1;
  const side = (length: number) => 2 ** Math.round(Math.log2(Math.ceil(length / part)));
  return { width: side(size.width), height: side(size.height) };
}

const ROUGH = 0.1;

/** Both have levels that are blurred more and more. */
const BLURRED: RenderTargetOptions = {
  type: HalfFloatType,
  generateMipmaps: true,
  minFilter: LinearMipmapLinearFilter,
};

function makeReflection(width: number, height: number): Reflection {
  const depthTexture = new DepthTexture(width, height, FloatType);
  return {
    picture: new WebGLRenderTarget(width, height, { ...BLURRED, samples: EDGE_SAMPLES, depthTexture }),
    heights: new WebGLRenderTarget(width, height, { ...BLURRED, format: RGFormat, depthBuffer: false }),
    shown: blurredTarget({ width, height }),
  };
}
