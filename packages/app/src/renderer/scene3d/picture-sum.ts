/**
 * A picture that is the weighted sum of others. Light adds up, and the numbers of a screen's colours don't: so the sum
 * is kept in linear light, and in more than the eight bits of a screen.
 */
import {
  AddEquation,
  CustomBlending,
  FloatType,
  HalfFloatType,
  NoBlending,
  OneFactor,
  WebGLRenderTarget,
  type ShaderMaterialParameters,
  type Texture,
  type WebGLRenderer,
} from 'three';
import { FullScreenQuad } from 'three/addons/postprocessing/Pass.js';
import { wholePictureMaterial } from './shaders/whole-picture.ts';
import type { PixelSize } from './targets.ts';

export class PictureSum {
  readonly #renderer: WebGLRenderer;
  readonly #uniforms = { picture: { value: null as Texture | null }, weight: { value: 1 } };
  readonly #add = this.#pass(`${LINEAR}\ngl_FragColor = vec4( linear * color.a, color.a ) * weight;`, {
    blending: CustomBlending,
    blendEquation: AddEquation,
    blendSrc: OneFactor,
    blendDst: OneFactor,
  });
  readonly #show = this.#pass(`${SHOWN}\ngl_FragColor = vec4( shown * color.a, color.a );`, { blending: NoBlending });
  #sum: WebGLRenderTarget | undefined;

  constructor(renderer: WebGLRenderer) {
    this.#renderer = renderer;
  }

  begin({ width, height }: PixelSize): void {
    // Not every GPU can add to numbers of 32 bits.
    const type = this.#renderer.extensions.has('EXT_float_blend') ? FloatType : HalfFloatType;
    this.#sum ??= new WebGLRenderTarget(width, height, { type, depthBuffer: false });
    this.#sum.setSize(width, height);
    this.#renderer.setRenderTarget(this.#sum);
    this.#renderer.clear();
  }

  /** @param picture in the colours of a screen */
  add(picture: Texture, weight: number): void {
    this.#uniforms.picture.value = picture;
    this.#uniforms.weight.value = weight;
    this.#renderer.setRenderTarget(this.#sum!);
    this.#add.render(this.#renderer);
  }

  /** Draws the sum into the target that is open, in the colours of a screen. */
  show(): void {
    this.#uniforms.picture.value = this.#sum!.texture;
    this.#show.render(this.#renderer);
  }

  dispose(): void {
    this.#sum?.dispose();
    for (const pass of [this.#add, this.#show]) {
      pass.material.dispose();
      pass.dispose();
    }
  }

  #pass(code: string, options: ShaderMaterialParameters): FullScreenQuad {
    return new FullScreenQuad(wholePictureMaterial(`${READ}\n${code}\n}`, this.#uniforms, options));
  }
}

const READ = /* glsl */ `
uniform sampler2D picture;
uniform float weight;
varying vec2 at;

void main() {

	vec4 color = textureLod( picture, at, 0.0 );
	vec3 straight = color.a > 0.0 ? color.rgb / color.a : vec3( 0.0 );
`;

const LINEAR = 'vec3 linear = sRGBTransferEOTF( vec4( straight, 1.0 ) ).rgb;';
const SHOWN = 'vec3 shown = sRGBTransferOETF( vec4( straight, 1.0 ) ).rgb;';
