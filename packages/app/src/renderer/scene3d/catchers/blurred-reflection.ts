/**
 * A mirrored picture as its floor shows it: sharp at the foot of things, and the more blurred and faint the higher they are.
 * A rough floor has it in a quarter of the pixels, since no finer detail is left.
 */
import {
  HalfFloatType,
  Vector2,
  Vector3,
  Vector4,
  WebGLRenderTarget,
  type PerspectiveCamera,
  type Texture,
  type WebGLRenderer,
} from 'three';
import { FullScreenQuad } from 'three/addons/postprocessing/Pass.js';
import type { NodeOfType } from '../frame/page-frame.ts';
import { wholePictureMaterial } from '../shaders/whole-picture.ts';
import type { PixelSize } from '../targets.ts';

export interface MirroredPicture {
  /** In linear light. */
  readonly picture: WebGLRenderTarget;
  /** How high what it shows stands above the floor, as a part of the reach, and how much of the pixel it covers. */
  readonly heights: WebGLRenderTarget;
}

export class BlurredReflection {
  readonly #renderer: WebGLRenderer;
  readonly #uniforms = {
    reflection: { value: null as Texture | null },
    heights: { value: null as Texture | null },
    /** In pixels that are as wide as they are high. */
    size: { value: new Vector2() },
    /** What a pixel covers at a distance of one. */
    pixel: { value: 1 },
    /** From a place on the picture to one before the camera: its middle, and the slopes of its sides. */
    view: { value: new Vector4() },
    /** As the camera sees it. */
    up: { value: new Vector3() },
    eyeHeight: { value: 0 },
    roughness: { value: 0 },
    reach: { value: 1 },
  };
  readonly #quad = new FullScreenQuad(wholePictureMaterial(FRAGMENT, this.#uniforms));

  constructor(renderer: WebGLRenderer) {
    this.#renderer = renderer;
  }

  /**
   * @param camera the mirrored one
   * @param drawn the size of the picture in which the floor is seen
   */
  draw(
    target: WebGLRenderTarget,
    { picture, heights }: MirroredPicture,
    camera: PerspectiveCamera,
    drawn: PixelSize,
    { height, reflection: { roughness, reach } }: NodeOfType<'floor'>,
  ): void {
    const { elements } = camera.matrixWorld;
    const [across, up, x, y] = [0, 5, 8, 9].map((at) => camera.projectionMatrix.elements[at]!);
    this.#uniforms.reflection.value = picture.texture;
    this.#uniforms.heights.value = heights.texture;
    this.#uniforms.size.value.set(drawn.width, drawn.height).multiplyScalar(picture.height / drawn.height);
    this.#uniforms.pixel.value = 2 / (up! * picture.height);
    this.#uniforms.view.value.set(x!, y!, across!, up!);
    this.#uniforms.up.value.set(elements[1], elements[5], elements[9]);
    this.#uniforms.eyeHeight.value = elements[13] - height;
    this.#uniforms.roughness.value = roughness;
    this.#uniforms.reach.value = reach;
    this.#renderer.setRenderTarget(target);
    this.#quad.render(this.#renderer);
  }

  dispose(): void {
    this.#quad.material.dispose();
    this.#quad.dispose();
  }
}

export function blurredTarget({ width, height }: PixelSize): WebGLRenderTarget {
  return new WebGLRenderTarget(width, height, { type: HalfFloatType, depthBuffer: false });
}

const FRAGMENT = /* glsl */ `
uniform sampler2D reflection;
uniform sampler2D heights;
uniform vec2 size;
uniform float pixel;
uniform vec4 view;
uniform vec3 up;
uniform float eyeHeight;
uniform float roughness;
uniform float reach;
varying vec2 at;

// The picture around a point. Its levels are blurred already, so a few of their pixels make it smooth.
vec4 blurred( sampler2D picture, float radius, int taps ) {

	if ( radius < 1.0 ) return textureLod( picture, at, 0.0 );
	vec4 sum = vec4( 0.0 );
	float level = log2( radius * 2.0 / sqrt( float( taps ) ) );

	for ( int i = 0; i < taps; i ++ ) {

		float angle = float( i ) * 2.399963229728653;
		vec2 offset = radius * sqrt( ( float( i ) + 0.5 ) / float( taps ) ) * vec2( cos( angle ), sin( angle ) );
		sum += textureLod( picture, at + offset / size, level );

	}

	return sum / float( taps );

}

void main() {

	gl_FragColor = vec4( 0.0 );
	vec3 way = normalize( vec3( ( 2.0 * at - 1.0 + view.xy ) / view.zw, - 1.0 ) );
	float falls = - dot( up, way ) * sign( eyeHeight );
	if ( falls <= 0.0 ) return; // above the horizon

	float widest = roughness * reach * falls / ( abs( eyeHeight ) * pixel );
	vec4 found = textureLod( heights, at, log2( max( 1.0, 1.5 * widest ) ) );
	if ( found.g <= 0.0 ) return;
	float height = found.r / found.g;

	// The wider one looks, the higher things come into view: closing in finds what really shows here.
	for ( int i = 0; i < 2; i ++ ) {

		found = blurred( heights, widest * height, 4 );
		if ( found.g < 1e-4 ) return;
		height = min( height, found.r / found.g );

	}

	float left = 1.0 - height;
	gl_FragColor = blurred( reflection, widest * height, 12 ) * left * left;

}
`;
