/**
 * Where pictures are drawn before the canvas shows them. The depth buffer of a canvas is too coarse for slides, which
 * are as deep as they are wide, so the display colours of a picture go into a target of our own.
 */
import { DepthTexture, FloatType, SRGBColorSpace, WebGLRenderTarget, type Texture, type WebGLRenderer } from 'three';
import { EDGE_SAMPLES } from './values.ts';

export interface PixelSize {
  readonly width: number;
  readonly height: number;
}

export class DisplayTarget {
  readonly #renderer: WebGLRenderer;
  #target: WebGLRenderTarget | undefined;

  constructor(renderer: WebGLRenderer) {
    this.#renderer = renderer;
  }

  /** Directs the drawing here, in this size. */
  open({ width, height }: PixelSize): void {
    if (this.#target?.width !== width || this.#target.height !== height) {
      this.#target?.dispose();
      this.#target = displayTarget(width, height);
    }
    this.#renderer.setRenderTarget(this.#target);
  }

  /** What was drawn, in the colours of a screen. */
  get picture(): Texture {
    return this.#target!.texture;
  }

  /** Brings the picture to the canvas, which takes its size. */
  show(): void {
    const { state, properties, domElement: canvas } = this.#renderer;
    const { width, height } = this.#target!;
    const gl = this.#renderer.getContext() as WebGL2RenderingContext;
    const { __webglFramebuffer } = properties.get(this.#target!) as { __webglFramebuffer: WebGLFramebuffer };
    this.#renderer.setRenderTarget(null);
    if (canvas.width !== width || canvas.height !== height) this.#renderer.setSize(width, height, false);
    state.bindFramebuffer(gl.READ_FRAMEBUFFER, __webglFramebuffer);
    state.bindFramebuffer(gl.DRAW_FRAMEBUFFER, null);
    gl.blitFramebuffer(0, 0, width, height, 0, 0, width, height, gl.COLOR_BUFFER_BIT, gl.NEAREST);
    state.bindFramebuffer(gl.READ_FRAMEBUFFER, null);
  }

  dispose(): void {
    this.#target?.dispose();
    this.#target = undefined;
  }
}

/** For the colours of a screen. */
export function displayTarget(width: number, height: number): WebGLRenderTarget {
  const target = new WebGLRenderTarget(width, height, {
    samples: EDGE_SAMPLES,
    depthTexture: new DepthTexture(width, height, FloatType),
    colorSpace: SRGBColorSpace,
    internalFormat: 'RGBA8',
    resolveDepthBuffer: false,
  });
  // The library encodes colours only for the canvas and for the targets of headsets.
  return Object.assign(target, { isXRRenderTarget: true });
}
