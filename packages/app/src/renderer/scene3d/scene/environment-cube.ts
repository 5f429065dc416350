/** The light between two Worlds: of two places, or of a place and an even colour, each with its share. */
import { opaqueHexColor } from '@velmora/core/base/colors/colors';
import {
  BackSide,
  BoxGeometry,
  Color,
  CubeCamera,
  HalfFloatType,
  LinearMipmapLinearFilter,
  Mesh,
  NoBlending,
  ShaderChunk,
  ShaderMaterial,
  WebGLCubeRenderTarget,
  type Texture,
  type WebGLRenderer,
} from 'three';
import type { EnvironmentName, PageWorld } from '../frame/page-frame.ts';

/** The sides of its levels, as the library's own maps have them. */
const LEVELS = [256, 128, 64, 32, 16, 8];

/**
 * Mixes up to two maps and a colour into one cube map, level by level. The target is made at the
 * first drawing and reused, so `draw` returns the same texture each time, and a new mixture also
 * changes what earlier callers hold.
 */
export class EnvironmentCube {
  readonly #renderer: WebGLRenderer;
  /**
   * The material holds this very object, so values written here in `draw` reach the shader without
   * touching the material.
   */
  readonly #uniforms = {
    first: { value: null as Texture | null },
    second: { value: null as Texture | null },
    firstShare: { value: 0 },
    secondShare: { value: 0 },
    color: { value: new Color() },
    level: { value: 0 },
  };
  /**
   * The cube camera stands in the middle of this box and sees its inner sides, hence `BackSide`.
   * Blending is off because each pixel is the finished mixture.
   */
  readonly #inside = new Mesh(
    new BoxGeometry(2, 2, 2),
    new ShaderMaterial({
      uniforms: this.#uniforms,
      vertexShader: ShaderChunk.cube_vert,
      fragmentShader: FRAGMENT,
      side: BackSide,
      blending: NoBlending,
      depthTest: false,
      depthWrite: false,
      toneMapped: false,
    }),
  );
  #target: WebGLCubeRenderTarget | undefined;
  #drawn = '';

  constructor(renderer: WebGLRenderer) {
    this.#renderer = renderer;
  }

  /** What the shares leave is of the World's colour. */
  draw({ shares = {}, color = '#000000' }: PageWorld, mapOf: (name: EnvironmentName) => Texture | null): Texture {
    // A place without a map counts with a share of 0, so its part falls to the colour instead of
    // going dark.
    const [first, second] = Object.entries(shares).map(([name, share]) => {
      const map = mapOf(name as EnvironmentName);
      return { map, share: map ? share : 0 };
    });
    const target = (this.#target ??= cubeTarget());
    const key = JSON.stringify([first?.map?.uuid, first?.share, second?.map?.uuid, second?.share, color]);
    if (key === this.#drawn) return target.texture;
    this.#drawn = key;
    this.#uniforms.first.value = first?.map ?? null;
    this.#uniforms.second.value = second?.map ?? null;
    this.#uniforms.firstShare.value = first?.share ?? 0;
    this.#uniforms.secondShare.value = second?.share ?? 0;
    this.#uniforms.color.value.set(opaqueHexColor(color));
    this.#drawLevels(target);
    return target.texture;
  }

  dispose(): void {
    this.#target?.dispose();
    this.#inside.geometry.dispose();
    this.#inside.material.dispose();
  }

  #drawLevels(target: WebGLCubeRenderTarget): void {
    const camera = new CubeCamera(0.1, 10, target);
    try {
      // Each level is drawn from the same level of the sources, which keeps their blur for that
      // roughness. Level 3, for example, fills 32 by 32 pixels. The viewport is set by hand
      // because the target's own stays at the full 256.
      for (const [level, side] of LEVELS.entries()) {
        camera.activeMipmapLevel = level;
        this.#uniforms.level.value = level;
        target.viewport.set(0, 0, side, side);
        camera.update(this.#renderer, this.#inside);
      }
    } finally {
      target.viewport.set(0, 0, target.width, target.height);
    }
  }
}

function cubeTarget(): WebGLCubeRenderTarget {
  // `generateMipmaps` stays off because the library would otherwise overwrite the levels drawn by
  // hand with plain averages of the largest one.
  const target = new WebGLCubeRenderTarget(LEVELS[0], {
    type: HalfFloatType,
    minFilter: LinearMipmapLinearFilter,
    generateMipmaps: false,
    depthBuffer: false,
  });
  const mipmaps = LEVELS.map((side) => ({ width: side, height: side }));
  // Without its mark the library would blur the map once more.
  Object.assign(target.texture, { mipmaps, isPMREMTexture: true });
  return target;
}

/**
 * Shares of 0.5 and 0.25 leave 0.25 for the colour, and `max` keeps shares that exceed 1 together
 * from taking light away. A map is read only when its share is above 0, since its uniform may be
 * null.
 */
const FRAGMENT = /* glsl */ `
varying vec3 vWorldDirection;
uniform samplerCube first;
uniform samplerCube second;
uniform float firstShare;
uniform float secondShare;
uniform vec3 color;
uniform float level;

void main() {

	vec3 light = color * max( 1.0 - firstShare - secondShare, 0.0 );
	if ( firstShare > 0.0 ) light += firstShare * textureLod( first, vWorldDirection, level ).rgb;
	if ( secondShare > 0.0 ) light += secondShare * textureLod( second, vWorldDirection, level ).rgb;
	gl_FragColor = vec4( light, 1.0 );

}
`;
