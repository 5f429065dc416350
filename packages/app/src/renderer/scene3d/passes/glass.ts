/**
 * Glass shows what lies behind it, bent and blurred by its roughness. The library looks through glass by itself, but
 * only at what is opaque, and on a white ground. So what lies behind is drawn here, in linear light, and laid over the
 * picture that the library makes for its glass: it then blurs ours.
 */
import {
  ConstantAlphaFactor,
  CustomBlending,
  HalfFloatType,
  Mesh,
  MeshPhysicalMaterial,
  NoBlending,
  OneMinusConstantAlphaFactor,
  PlaneGeometry,
  ShaderMaterial,
  WebGLRenderTarget,
  type Material,
} from 'three';
import { WHOLE_PICTURE } from '../shaders/whole-picture.ts';
import type { PixelSize } from '../targets.ts';
import { EDGE_SAMPLES } from '../values.ts';

export function isGlass(material: Material): boolean {
  return material instanceof MeshPhysicalMaterial && material.transmission > 0;
}

/** Glass holds what is behind it, and takes its place. As it fades, the two are mixed. */
export function glassLook(material: Material, opacity: number): Partial<Material> {
  return {
    opacity: material.opacity / opacity,
    blending: CustomBlending,
    blendSrc: ConstantAlphaFactor,
    blendDst: OneMinusConstantAlphaFactor,
    blendAlpha: opacity,
  };
}

export class GlassBackdrop {
  readonly #target = new WebGLRenderTarget(1, 1, { type: HalfFloatType, samples: EDGE_SAMPLES });
  /** Covers the library's picture. It belongs into the scene while glass is drawn. */
  readonly cover = new Mesh(
    new PlaneGeometry(2, 2),
    new ShaderMaterial({
      uniforms: { behind: { value: this.#target.texture } },
      vertexShader: WHOLE_PICTURE,
      fragmentShader: FRAGMENT,
      blending: NoBlending,
      depthTest: false,
      depthWrite: false,
      toneMapped: false,
    }),
  );

  constructor() {
    this.cover.frustumCulled = false;
  }

  /** Where to draw what lies behind. */
  sized({ width, height }: PixelSize): WebGLRenderTarget {
    this.#target.setSize(width, height);
    return this.#target;
  }

  dispose(): void {
    this.#target.dispose();
    this.cover.geometry.dispose();
    this.cover.material.dispose();
  }
}

const FRAGMENT = /* glsl */ `
uniform sampler2D behind;
varying vec2 at;

void main() {

	gl_FragColor = textureLod( behind, at, 0.0 );

}
`;
