/**
 * Glass shows what lies behind it, bent and blurred by its roughness. The library looks through glass by itself, but
 * only at what is opaque, and on a white ground. So what lies behind is drawn here, in linear light, and laid over the
 * picture that the library makes for its glass: it then blurs ours.
 */
import {
  ConstantAlphaFactor,
  CustomBlending,
  HalfFloatType,
  LinearFilter,
  Mesh,
  MeshPhysicalMaterial,
  OneMinusConstantAlphaFactor,
  PlaneGeometry,
  ShaderMaterial,
  Texture,
  WebGLRenderTarget,
  type Material,
  type WebGLRenderer,
} from 'three';
import { FullScreenQuad } from 'three/addons/postprocessing/Pass.js';
import type { Rect } from '@velmora/core/base/paths/contours';
import { wholePictureMaterial } from '../shaders/whole-picture.ts';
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

/** A picture of what lies below the 3D layer. */
export interface Ground {
  readonly picture: ImageBitmap;
  /** The part of it that is drawn, in shares; it can reach beyond. */
  readonly area: Rect;
}

export class GlassBackdrop {
  readonly #target = new WebGLRenderTarget(1, 1, { type: HalfFloatType, samples: EDGE_SAMPLES });
  /** Covers the library's picture. It belongs into the scene while glass is drawn. */
  readonly cover = new Mesh(
    new PlaneGeometry(2, 2),
    wholePictureMaterial(FRAGMENT, { behind: { value: this.#target.texture } }),
  );

  constructor() {
    this.cover.frustumCulled = false;
  }

  readonly #ground = new FullScreenQuad(
    wholePictureMaterial(GROUND, {
      picture: { value: new Texture() },
      corner: { value: [0, 0] },
      reach: { value: [1, 1] },
    }),
  );

  /** Draws the ground into the target that is open, behind all that comes after it. */
  layGround(renderer: WebGLRenderer, { picture, area }: Ground): void {
    const { uniforms } = this.#ground.material as ShaderMaterial;
    const texture = new Texture(picture);
    Object.assign(texture, { generateMipmaps: false, minFilter: LinearFilter, needsUpdate: true });
    uniforms.picture!.value = texture;
    uniforms.corner!.value = [area.x, area.y];
    uniforms.reach!.value = [area.width, area.height];
    this.#ground.render(renderer);
    texture.dispose();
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
    this.#ground.material.dispose();
    this.#ground.dispose();
  }
}

const FRAGMENT = /* glsl */ `
uniform sampler2D behind;
varying vec2 at;

void main() {

	gl_FragColor = textureLod( behind, at, 0.0 );

}
`;

/**
 * The layer's colours are toned down for the screen at the end, as `NeutralToneMapping` does. Those of the ground have
 * been on the screen before: they are taken back, so that they look the same through clear glass. White would have no
 * end, and outshine everything where glass is rough.
 */
const GROUND = /* glsl */ `
uniform sampler2D picture;
uniform vec2 corner;
uniform vec2 reach;
varying vec2 at;

vec3 untoned( vec3 color ) {

	const float start = 0.76;
	const float most = 0.95;
	float shown = max( color.r, max( color.g, color.b ) );
	if ( shown > start ) {

		float peak = min( shown, most );
		float was = ( 1.0 - start ) * ( 1.0 - start ) / ( 1.0 - peak ) - 1.0 + 2.0 * start;
		float faded = 1.0 - 1.0 / ( 0.15 * ( was - peak ) + 1.0 );
		color = max( ( color * peak / shown - faded * peak ) / ( 1.0 - faded ), 0.0 ) * was / peak;

	}
	float least = min( color.r, min( color.g, color.b ) );
	return color + ( least < 0.04 ? sqrt( least / 6.25 ) - least : 0.04 );

}

void main() {

	vec2 place = corner + vec2( at.x, 1.0 - at.y ) * reach;
	bool isInside = place == clamp( place, 0.0, 1.0 );
	vec4 color = isInside ? textureLod( picture, place, 0.0 ) : vec4( 0.0 );
	vec3 straight = color.a > 0.0 ? color.rgb / color.a : vec3( 0.0 );
	gl_FragColor = vec4( untoned( sRGBTransferEOTF( vec4( straight, 1.0 ) ).rgb ) * color.a, color.a );

}
`;
