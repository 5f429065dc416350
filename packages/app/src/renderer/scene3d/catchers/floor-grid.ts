/** Lines on the ground, by which the author of a slide sees how deep it is. They thin out toward the horizon. */
import { opaqueHexColor } from '@velmora/core/base/colors/colors';
import { Color, DoubleSide, Mesh, PlaneGeometry, ShaderMaterial, Vector2, Vector3 } from 'three';
import type { PageFrame } from '../frame/page-frame.ts';
import { LAYERS } from '../layers.ts';

/** So many slides to each side. */
const REACH = 4;

export class FloorGrid {
  /**
   * Must stand before #plane, whose initializer hands this object to the material. place() changes
   * the values in it and the shader sees them.
   */
  readonly #uniforms = {
    color: { value: new Color() },
    square: { value: 1 },
    middle: { value: new Vector2() },
    reach: { value: 1 },
  };
  readonly #plane = new Mesh(
    new PlaneGeometry(),
    new ShaderMaterial({
      name: 'floor-grid',
      uniforms: this.#uniforms,
      vertexShader: VERTEX,
      fragmentShader: FRAGMENT,
      side: DoubleSide,
      transparent: true,
      premultipliedAlpha: true,
      depthWrite: false,
      toneMapped: false,
    }),
  );

  constructor() {
    // place() writes the matrix itself; an automatic update would overwrite it from position,
    // rotation and scale.
    this.#plane.matrixAutoUpdate = false;
    this.#plane.layers.set(LAYERS.catchers);
    this.#plane.renderOrder = UNDER_FLOORS;
  }

  /** Nothing for a frame without a grid. */
  place({ floorGrid, width, height }: PageFrame): Mesh | undefined {
    if (!floorGrid) return undefined;
    const reach = REACH * Math.max(width, height);
    // Lays the upright unit plane flat. The scale is multiplied in last and so acts on the plane's
    // own axes: a slide of 480 by 270 has a reach of 1920 and a plane 3840 wide.
    this.#plane.matrix.makeRotationX(-Math.PI / 2).setPosition(width / 2, floorGrid.height, 0);
    this.#plane.matrix.scale(new Vector3(2 * reach, 2 * reach, 1));
    this.#uniforms.color.value.set(opaqueHexColor(floorGrid.color));
    this.#uniforms.square.value = floorGrid.square;
    this.#uniforms.middle.value.set(width / 2, 0);
    this.#uniforms.reach.value = reach;
    return this.#plane;
  }

  release(): void {
    this.#plane.geometry.dispose();
    this.#plane.material.dispose();
  }
}

/** The shadows of a floor fall on its lines. */
const UNDER_FLOORS = -2;

const VERTEX = /* glsl */ `
varying vec2 ground;

void main() {

	vec4 place = modelMatrix * vec4( position, 1.0 );
	ground = place.xz;
	gl_Position = projectionMatrix * viewMatrix * place;

}
`;

/**
 * Lines lie where place is a whole number, and away is the distance to the nearest one in pixels.
 * If a pixel spans 0.2 squares, lines keep 1 - 0.6 = 0.4 of their strength; from a third of a
 * square on they vanish. The fade by reach ends before the plane's edge could show.
 */
const FRAGMENT = /* glsl */ `
uniform vec3 color;
uniform float square;
uniform vec2 middle;
uniform float reach;
varying vec2 ground;

void main() {

	vec2 place = ( ground - middle ) / square;
	vec2 pixel = fwidth( place );
	vec2 away = abs( fract( place - 0.5 ) - 0.5 ) / pixel;
	// Where squares are smaller than a few pixels, their lines would run together.
	vec2 lines = clamp( 1.0 - away, 0.0, 1.0 ) * clamp( 1.0 - 3.0 * pixel, 0.0, 1.0 );
	float alpha = max( lines.x, lines.y ) * clamp( 1.0 - length( ground - middle ) / reach, 0.0, 1.0 );
	gl_FragColor = vec4( color, 1.0 );
	#include <colorspace_fragment>
	gl_FragColor = vec4( gl_FragColor.rgb, 1.0 ) * alpha;

}
`;
