/**
 * What floors and shadow catchers wear: they show only what falls on them, the light that others hold back and the
 * picture of what stands above. Everything else of them is transparent.
 */
import { Color, DoubleSide, ShaderMaterial, UniformsLib, UniformsUtils, Vector2, type Texture } from 'three';
import { EFFECTS_INPUTS, RENDER_EFFECTS } from '../shaders/render-effects.ts';
import { AREA_DISCS } from '../shaders/round-areas.ts';

/**
 * CatcherPlanes.place sets the colour, opacity and world light for a frame and puts
 * reflectionStrength back to 0; FloorReflections then fills in the picture, its size and its
 * strength for floors that reflect. So a plane must be placed before its reflection is drawn, or
 * the strength is wiped again.
 */
export interface CatcherUniforms {
  /**
   * Converted to the output colour space but not tone mapped, unlike the reflection, so that
   * exposure doesn't shift the chosen colour.
   */
  readonly shadowColor: { readonly value: Color };
  /**
   * Multiplies all four channels of the finished colour, so shadow and reflection fade together: a
   * shadow of alpha 0.4 at opacity 0.5 is drawn with 0.2.
   */
  readonly opacity: { value: number };
  /** What the World gives a white surface, where 1 makes it white. */
  readonly worldLight: { value: number };
  /** What the floor reflects, mirrored and in linear light. */
  readonly reflection: { value: Texture | null };
  /** Of the whole picture that the catcher is drawn in. */
  readonly drawnSize: { readonly value: Vector2 };
  /** 0 where nothing is reflected. */
  readonly reflectionStrength: { value: number };
}

export type CatcherMaterial = ShaderMaterial & { readonly uniforms: CatcherUniforms };

/**
 * Each plane needs a material of its own, since colour, opacity, cuts and reflection differ
 * between catchers. The caller has to dispose it, as CatcherPlanes.keepOnly does.
 */
export function makeCatcherMaterial(): CatcherMaterial {
  // Usable before a frame sets anything: at strength 0 the shader skips the reflection, which is
  // still null, and a size of 1 by 1 avoids a division by zero.
  const own: CatcherUniforms = {
    shadowColor: { value: new Color() },
    opacity: { value: 1 },
    worldLight: { value: 0 },
    reflection: { value: null },
    drawnSize: { value: new Vector2(1, 1) },
    reflectionStrength: { value: 0 },
  };
  // With lights on, the renderer writes into the uniforms of UniformsLib.lights, so they must be
  // present; the clone keeps them apart from other materials. The uniform objects of areaDiscs and
  // RENDER_EFFECTS are shared instead, so a value set there reaches each catcher. Without
  // clipping, a ShaderMaterial ignores its clippingPlanes. Depth isn't written, or the nearly
  // invisible plane would hide what is drawn after it.
  return new ShaderMaterial({
    name: 'catcher',
    uniforms: { ...UniformsUtils.clone(UniformsLib.lights), areaDiscs: AREA_DISCS, ...RENDER_EFFECTS, ...own },
    vertexShader: VERTEX,
    fragmentShader: FRAGMENT,
    lights: true,
    clipping: true,
    side: DoubleSide,
    transparent: true,
    premultipliedAlpha: true,
    depthWrite: false,
  }) as CatcherMaterial;
}

/**
 * The order of the chunks matters: the shadow coordinates need the world position and
 * transformedNormal, and clipping needs mvPosition, all made by chunks further up. Position and
 * normal are passed on in view space, where three.js keeps its lights.
 */
const VERTEX = /* glsl */ `
#include <common>
#include <shadowmap_pars_vertex>
#include <clipping_planes_pars_vertex>

varying vec3 vPosition;
varying vec3 vNormal;

void main() {

	#include <beginnormal_vertex>
	#include <defaultnormal_vertex>
	#include <begin_vertex>
	#include <project_vertex>
	#include <worldpos_vertex>
	#include <shadowmap_vertex>
	#include <clipping_planes_vertex>

	vPosition = mvPosition.xyz;
	vNormal = transformedNormal;

}
`;

/**
 * The shadow's alpha is the share of light held back, turned into sRGB. With whole 2, missing 1,
 * no world light and an effects alpha of 1, dark is 0.5 and the alpha about 1 - 0.735 = 0.265. The
 * divisor is at least 1, so a lone light of 0.5 that is fully blocked also gives 0.5, not 1. The
 * normal is turned toward the eye, as both sides are drawn. The reflection is read from the right
 * and divided by its alpha before tone mapping, then laid over the shadow.
 */
const FRAGMENT = /* glsl */ `
#include <common>
#include <packing>
#include <lights_pars_begin>
#include <shadowmap_pars_fragment>
#include <clipping_planes_pars_fragment>

#if NUM_RECT_AREA_LIGHTS > 0
	uniform float areaDiscs[ NUM_RECT_AREA_LIGHTS ];
#endif

uniform vec3 shadowColor;
uniform float opacity;
uniform float worldLight;
uniform sampler2D reflection;
uniform vec2 drawnSize;
uniform float reflectionStrength;

${EFFECTS_INPUTS}

varying vec3 vPosition;
varying vec3 vNormal;

// All light that would fall here, and how much of it others hold back.
float whole = 0.0;
float missing = 0.0;

void count( vec3 color, float facing, float seen ) {

	float light = luminance( color ) * max( facing, 0.0 ) * RECIPROCAL_PI;
	whole += light;
	missing += light * ( 1.0 - seen );

}

void countLights( vec3 normal ) {

	IncidentLight light;
	float seen;

	#if NUM_DIR_LIGHTS > 0

		#pragma unroll_loop_start
		for ( int i = 0; i < NUM_DIR_LIGHTS; i ++ ) {

			getDirectionalLightInfo( directionalLights[ i ], light );
			seen = 1.0;
			#if defined( USE_SHADOWMAP ) && ( UNROLLED_LOOP_INDEX < NUM_DIR_LIGHT_SHADOWS )
			seen = getShadow( directionalShadowMap[ i ], directionalLightShadows[ i ].shadowMapSize, 1.0, directionalLightShadows[ i ].shadowBias, directionalLightShadows[ i ].shadowRadius, vDirectionalShadowCoord[ i ] );
			#endif
			count( light.color, dot( normal, light.direction ), seen );

		}
		#pragma unroll_loop_end

	#endif

	#if NUM_SPOT_LIGHTS > 0

		#pragma unroll_loop_start
		for ( int i = 0; i < NUM_SPOT_LIGHTS; i ++ ) {

			getSpotLightInfo( spotLights[ i ], vPosition, light );
			seen = 1.0;
			#if defined( USE_SHADOWMAP ) && ( UNROLLED_LOOP_INDEX < NUM_SPOT_LIGHT_SHADOWS )
			seen = getShadow( spotShadowMap[ i ], spotLightShadows[ i ].shadowMapSize, 1.0, spotLightShadows[ i ].shadowBias, spotLightShadows[ i ].shadowRadius, vSpotLightCoord[ i ] );
			#endif
			count( light.color, dot( normal, light.direction ), seen );

		}
		#pragma unroll_loop_end

	#endif

	#if NUM_POINT_LIGHTS > 0

		#pragma unroll_loop_start
		for ( int i = 0; i < NUM_POINT_LIGHTS; i ++ ) {

			getPointLightInfo( pointLights[ i ], vPosition, light );
			seen = 1.0;
			#if defined( USE_SHADOWMAP ) && ( UNROLLED_LOOP_INDEX < NUM_POINT_LIGHT_SHADOWS )
			seen = getPointShadow( pointShadowMap[ i ], pointLightShadows[ i ].shadowMapSize, 1.0, pointLightShadows[ i ].shadowBias, pointLightShadows[ i ].shadowRadius, vPointShadowCoord[ i ], pointLightShadows[ i ].shadowCameraNear, pointLightShadows[ i ].shadowCameraFar );
			#endif
			count( light.color, dot( normal, light.direction ), seen );

		}
		#pragma unroll_loop_end

	#endif

	#if NUM_RECT_AREA_LIGHTS > 0

		vec3 way;
		vec3 face; // as long as the light is large

		#pragma unroll_loop_start
		for ( int i = 0; i < NUM_RECT_AREA_LIGHTS; i ++ ) {

			// From this far, an area is as bright as a lamp in its middle.
			way = rectAreaLights[ i ].position - vPosition;
			face = mix( 4.0, PI, areaDiscs[ i ] ) * cross( rectAreaLights[ i ].halfWidth, rectAreaLights[ i ].halfHeight );
			seen = 1.0;
			#if defined( USE_SHADOWMAP ) && ( UNROLLED_LOOP_INDEX < NUM_SPOT_LIGHT_SHADOWS_WITH_MAPS )
			seen = getShadow( spotShadowMap[ i ], spotLightShadows[ i ].shadowMapSize, 1.0, spotLightShadows[ i ].shadowBias, spotLightShadows[ i ].shadowRadius, vSpotLightCoord[ i ] );
			#endif
			count( rectAreaLights[ i ].color * max( dot( face, normalize( way ) ), 0.0 ) / dot( way, way ), dot( normal, normalize( way ) ), seen );

		}
		#pragma unroll_loop_end

	#endif

}

void main() {

	#include <clipping_planes_fragment>

	vec3 normal = normalize( vNormal );
	if ( dot( normal, vPosition ) > 0.0 ) normal = - normal;
	if ( surfacesOnly > 0.5 ) {

		gl_FragColor = vec4( normal, - vPosition.z );
		return;

	}

	countLights( normal );

	// A white surface of the slide gets so much darker. Dim lights leave faint shadows.
	float dark = 1.0 - ( 1.0 - missing / max( whole + worldLight, 1.0 ) ) * effectsHere().a;
	float shadow = 1.0 - sRGBTransferOETF( vec4( vec3( 1.0 - dark ), 1.0 ) ).r;
	vec4 shown = vec4( linearToOutputTexel( vec4( shadowColor, 1.0 ) ).rgb, 1.0 ) * shadow;

	if ( reflectionStrength > 0.0 ) {

		vec2 at = gl_FragCoord.xy / drawnSize;
		vec4 mirrored = textureLod( reflection, vec2( 1.0 - at.x, at.y ), 0.0 );
		if ( mirrored.a > 0.0 ) {

			gl_FragColor = vec4( mirrored.rgb / mirrored.a, 1.0 );
			#include <tonemapping_fragment>
			#include <colorspace_fragment>
			float share = mirrored.a * reflectionStrength;
			shown = vec4( gl_FragColor.rgb, 1.0 ) * share + shown * ( 1.0 - share );

		}

	}

	gl_FragColor = shown * opacity;

}
`;
