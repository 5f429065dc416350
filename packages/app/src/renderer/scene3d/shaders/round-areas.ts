/** Area lights in the shape of a disc, which the library lacks. What is smooth shows the shape of its light. */
import { ShaderLib } from 'three';
import type { ShaderEdit } from './patch.ts';

const MOST_AREA_LIGHTS = 64;

/** For each area light of the scene, in the library's order: 1 for a disc, 0 for a rectangle. */
export const AREA_DISCS = { value: new Float32Array(MOST_AREA_LIGHTS) };

/** All lit materials read the very same list. */
export function addAreaDiscs(): void {
  for (const shader of [ShaderLib.standard, ShaderLib.physical]) shader.uniforms.areaDiscs = AREA_DISCS;
}

/** Of the lights that shine from now on. */
export function tellDiscs(areDiscs: readonly boolean[]): void {
  AREA_DISCS.value.set(areDiscs.slice(0, MOST_AREA_LIGHTS).map(Number));
}

const EVALUATE =
  'vec3 LTC_Evaluate( const in vec3 N, const in vec3 V, const in vec3 P, const in mat3 mInv, const in vec3 rectCoords[ 4 ] ) {';
const CORNERS = 'vec3 coords[ 4 ];\ncoords[ 0 ] = mat * ( rectCoords[ 0 ] - P );';

/** Of the chunk `lights_physical_pars_fragment`. */
export const ROUND_AREAS: readonly ShaderEdit[] = [
  {
    find: EVALUATE,
    put: /* glsl */ `
#if NUM_RECT_AREA_LIGHTS > 0
	uniform float areaDiscs[ NUM_RECT_AREA_LIGHTS ];
#endif

// Of the light whose turn it is.
bool areaIsDisc = false;

#define DISC_CORNERS 12

// The disc touches the sides of the rectangle.
float discFormFactor( const in mat3 mat, const in vec3 P, const in vec3 rectCoords[ 4 ] ) {

	vec3 middle = 0.5 * ( rectCoords[ 0 ] + rectCoords[ 2 ] ) - P;
	vec3 across = 0.5 * ( rectCoords[ 0 ] - rectCoords[ 1 ] );
	vec3 up = 0.5 * ( rectCoords[ 3 ] - rectCoords[ 0 ] );
	vec3 sum = vec3( 0.0 );
	vec3 last = normalize( mat * ( middle + across ) );

	for ( int i = 1; i <= DISC_CORNERS; i ++ ) {

		float angle = - PI2 * float( i ) / float( DISC_CORNERS );
		vec3 next = normalize( mat * ( middle + cos( angle ) * across + sin( angle ) * up ) );
		sum += LTC_EdgeVectorFormFactor( last, next );
		last = next;

	}

	return LTC_ClippedSphereFormFactor( sum );

}

${EVALUATE}`,
  },
  { find: CORNERS, put: `if ( areaIsDisc ) return vec3( discFormFactor( mat, P, rectCoords ) );\n${CORNERS}` },
];

/** Of the chunk `lights_fragment_begin`. */
export const ROUND_AREA_TURNS: readonly ShaderEdit[] = [
  {
    find: 'rectAreaLight = rectAreaLights[ i ];',
    put: 'rectAreaLight = rectAreaLights[ i ];\nareaIsDisc = areaDiscs[ i ] > 0.5;',
  },
];
