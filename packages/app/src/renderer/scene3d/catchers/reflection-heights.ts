/**
 * How high above its floor each pixel of a mirrored picture lies: red tells it as a part of the floor's reach, green
 * whether anything is there. So the mean height around a point is one over the other, at every level of blur.
 */
import { Matrix4, type DepthTexture, type PerspectiveCamera, type WebGLRenderer, type WebGLRenderTarget } from 'three';
import { FullScreenQuad } from 'three/addons/postprocessing/Pass.js';
import type { NodeOfType } from '../frame/page-frame.ts';
import { wholePictureMaterial } from '../shaders/whole-picture.ts';

export class ReflectionHeights {
  readonly #renderer: WebGLRenderer;
  readonly #uniforms = {
    depths: { value: null as DepthTexture | null },
    toSlide: { value: new Matrix4() },
    floorHeight: { value: 0 },
    reach: { value: 1 },
  };
  readonly #quad = new FullScreenQuad(wholePictureMaterial(FRAGMENT, this.#uniforms));

  constructor(renderer: WebGLRenderer) {
    this.#renderer = renderer;
  }

  draw(
    target: WebGLRenderTarget,
    depths: DepthTexture,
    camera: PerspectiveCamera,
    { height, reflection }: NodeOfType<'floor'>,
  ): void {
    this.#uniforms.depths.value = depths;
    this.#uniforms.toSlide.value.multiplyMatrices(camera.matrixWorld, camera.projectionMatrixInverse);
    this.#uniforms.floorHeight.value = height;
    this.#uniforms.reach.value = reflection.reach;
    this.#renderer.setRenderTarget(target);
    this.#quad.render(this.#renderer);
  }

  dispose(): void {
    this.#quad.material.dispose();
    this.#quad.dispose();
  }
}

const FRAGMENT = /* glsl */ `
uniform sampler2D depths;
uniform mat4 toSlide;
uniform float floorHeight;
uniform float reach;
varying vec2 at;

void main() {

	float depth = textureLod( depths, at, 0.0 ).r;
	#ifdef USE_REVERSED_DEPTH_BUFFER
		bool isThere = depth > 0.0;
	#else
		bool isThere = depth < 1.0;
		depth = 2.0 * depth - 1.0;
	#endif
	vec4 place = toSlide * vec4( 2.0 * at - 1.0, depth, 1.0 );
	float height = clamp( ( place.y / place.w - floorHeight ) / reach, 0.0, 1.0 );
	gl_FragColor = isThere ? vec4( height, 1.0, 0.0, 1.0 ) : vec4( 0.0 );

}
`;
