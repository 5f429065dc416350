/**
 * Shadows of area lights, which the library doesn't know. A spot light without any light of its own stands in the place
 * of each that casts one, and its shadow map tells how much of the area light is seen. Those spots are the only ones
 * with a map, so they come first, in the order of their area lights.
 */
import type { ShaderEdit } from './patch.ts';

const SPOT_TURN = `		spotLight = spotLights[ i ];

		getSpotLightInfo( spotLight, geometryPosition, directLight );
`;

const SPOT_END = `		directLight.color *= ( directLight.visible && receiveShadow ) ? getShadow( spotShadowMap[ i ], spotLightShadow.shadowMapSize, spotLightShadow.shadowIntensity, spotLightShadow.shadowBias, spotLightShadow.shadowRadius, vSpotLightCoord[ i ] ) : 1.0;
		#endif

		RE_Direct( directLight, geometryPosition, geometryNormal, geometryViewDir, geometryClearcoatNormal, material, reflectedLight );
`;

const AREA_LIGHT = `		RE_Direct_RectArea( rectAreaLight, geometryPosition, geometryNormal, geometryViewDir, geometryClearcoatNormal, material, reflectedLight );
`;

const IS_STAND_IN = 'defined( USE_SHADOWMAP ) && ( UNROLLED_LOOP_INDEX < NUM_SPOT_LIGHT_SHADOWS_WITH_MAPS )';

/** Of the chunk `lights_fragment_begin`. */
export const AREA_SHADOWS: readonly ShaderEdit[] = [
  { find: SPOT_TURN, put: `		#if ! ( ${IS_STAND_IN} )\n${SPOT_TURN}` },
  { find: SPOT_END, put: `${SPOT_END}		#endif\n` },
  {
    find: AREA_LIGHT,
    put: `		#if ${IS_STAND_IN}
		{
		vec3 diffuseBefore = reflectedLight.directDiffuse;
		vec3 specularBefore = reflectedLight.directSpecular;
		#endif

${AREA_LIGHT}
		#if ${IS_STAND_IN}
		// Faces that the light hardly meets lie in their own shadow where a round model is made of them.
		float facing = dot( normalize( faceNormal ), normalize( rectAreaLight.position - geometryPosition ) );
		if ( receiveShadow && facing > 0.0 ) {
			float seen = getShadow( spotShadowMap[ i ], spotLightShadows[ i ].shadowMapSize, spotLightShadows[ i ].shadowIntensity, spotLightShadows[ i ].shadowBias, spotLightShadows[ i ].shadowRadius, vSpotLightCoord[ i ] );
			seen = mix( 1.0, seen, min( 1.0, facing / 0.2 ) );
			reflectedLight.directDiffuse = mix( diffuseBefore, reflectedLight.directDiffuse, seen );
			reflectedLight.directSpecular = mix( specularBefore, reflectedLight.directSpecular, seen );
		}
		}
		#endif
`,
  },
];
