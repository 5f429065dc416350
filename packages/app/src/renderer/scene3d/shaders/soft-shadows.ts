/**
 * Shadows that are sharp where something stands and soft farther away, as wide lights cast them: first the mean gap to
 * what holds back the light is measured, then the shadow is blurred as far as that gap and the light's width ask for.
 *
 * Depths are counted as nearness, 1 at the lamp and 0 at the end of its reach. Seen from a lamp it grows with one over
 * the distance, and so the blur is the light's `shadowRadius` times the difference of two nearnesses, for every light.
 */
import type { ShaderEdit } from './patch.ts';

/**
 * For flat maps, softShadow searches 16 places for blockers, within width times (1 - nearness) but
 * at most 0.06 of the map, and returns 1 if there are none. With width 0.1 and nearness 0.5 the
 * reach is 0.05; blockers 0.2 nearer on average give a blur of 0.02. On a map 1024 pixels wide
 * that is about 20 pixels, so 24 taps follow; below 1.5 pixels, 4 do. The search loop's 16 must
 * stay a literal equal to SEARCH_TAPS, and offset and nearer must stay declared outside it:
 * unrolling repeats the body in one scope.
 */
const FUNCTIONS = /* glsl */ `
		#define SEARCH_TAPS 16
		#define FILTER_TAPS 24
		#define SHARP_TAPS 4
		#define WIDEST_BLUR 0.06

		float nearnessOf( float depth ) {

			#ifdef USE_REVERSED_DEPTH_BUFFER
				return depth;
			#else
				return 1.0 - depth;
			#endif

		}

		// Points that fill a disc evenly, turned in each pixel, so that too few of them show as grain and not as steps.
		vec2 discPoint( int index, int count, float turn ) {

			float angle = float( index ) * 2.399963229728653 + turn;
			return sqrt( ( float( index ) + 0.5 ) / float( count ) ) * vec2( cos( angle ), sin( angle ) );

		}

		float discTurn() {

			return PI2 * fract( 52.9829189 * fract( dot( gl_FragCoord.xy, vec2( 0.06711056, 0.00583715 ) ) ) );

		}

		float texelNearness( sampler2D shadowMap, ivec2 texel, ivec2 last ) {

			return nearnessOf( texelFetch( shadowMap, clamp( texel, ivec2( 0 ), last ), 0 ).r );

		}

		// How much of the light reaches a point, between the four pixels around it.
		float lightAt( sampler2D shadowMap, vec2 size, vec2 at, float nearness ) {

			vec2 place = at * size - 0.5;
			ivec2 corner = ivec2( floor( place ) );
			ivec2 last = ivec2( size ) - 1;
			vec4 around = vec4(
				texelNearness( shadowMap, corner, last ),
				texelNearness( shadowMap, corner + ivec2( 1, 0 ), last ),
				texelNearness( shadowMap, corner + ivec2( 0, 1 ), last ),
				texelNearness( shadowMap, corner + ivec2( 1, 1 ), last )
			);
			vec4 lit = step( around, vec4( nearness ) );
			vec2 part = fract( place );
			vec2 rows = mix( lit.xz, lit.yw, part.x );
			return mix( rows.x, rows.y, part.y );

		}

		// A slanted surface would shade itself: this is how its nearness changes across the map.
		vec2 nearnessSlope( vec3 point ) {

			vec3 across = dFdx( point );
			vec3 down = dFdy( point );
			float area = across.x * down.y - across.y * down.x;
			if ( abs( area ) < 1e-14 ) return vec2( 0.0 );
			return vec2( down.y * across.z - across.y * down.z, across.x * down.z - down.x * across.z ) / area;

		}

		float softShadow( sampler2D shadowMap, vec2 size, float width, vec3 coord ) {

			vec3 point = vec3( coord.xy, nearnessOf( coord.z ) );
			vec2 slope = nearnessSlope( point );
			float turn = discTurn();
			float blur = 0.0;

			if ( width > 0.0 ) {

				float reach = min( width * ( 1.0 - point.z ), WIDEST_BLUR );
				float gap = 0.0;
				float blockers = 0.0;
				mat2 spread = reach * mat2( cos( turn ), sin( turn ), - sin( turn ), cos( turn ) );
				vec2 offset;
				float nearer;

				// Most of a floor gets no farther than this. Without a loop its places are known when it is compiled.
				#pragma unroll_loop_start
				for ( int i = 0; i < 16; i ++ ) {

					offset = spread * discPoint( UNROLLED_LOOP_INDEX, SEARCH_TAPS, 0.0 );
					nearer = nearnessOf( textureLod( shadowMap, point.xy + offset, 0.0 ).r ) - point.z - dot( slope, offset );
					gap += max( nearer, 0.0 );
					blockers += float( nearer > 0.0 );

				}
				#pragma unroll_loop_end

				if ( blockers == 0.0 ) return 1.0;
				blur = min( width * gap / blockers, reach );

			}

			bool isSharp = blur * size.x < 1.5;
			int taps = isSharp ? SHARP_TAPS : FILTER_TAPS;
			blur = max( blur, 1.0 / size.x );
			float light = 0.0;

			for ( int i = 0; i < taps; i ++ ) {

				vec2 offset = blur * discPoint( i, taps, isSharp ? 0.0 : turn );
				light += lightAt( shadowMap, size, point.xy + offset, point.z + dot( slope, offset ) );

			}

			return light / float( taps );

		}

		#if NUM_POINT_LIGHT_SHADOWS > 0

			float farthestAxis( vec3 way ) {

				vec3 size = abs( way );
				return max( max( size.x, size.y ), size.z );

			}

			// Each side of the cube counts along its own axis.
			float lampNearness( float distance, float near, float far ) {

				return near * ( far - distance ) / ( distance * ( far - near ) );

			}

			float softPointShadow( samplerCube shadowMap, float size, float width, vec3 way, float near, float far ) {

				float distance = length( way );
				vec3 toward = way / distance;
				vec3 side = normalize( cross( toward, abs( toward.x ) > abs( toward.z ) ? vec3( 0.0, 1.0, 0.0 ) : vec3( 1.0, 0.0, 0.0 ) ) );
				vec3 up = cross( toward, side );
				vec3 surface = cross( dFdx( way ), dFdy( way ) );
				float offPlane = dot( surface, way );
				float scale = near * far / ( far - near );
				float turn = discTurn();
				float blur = 0.0;

				for ( int pass = 0; pass < 2; pass ++ ) {

					// The first pass looks for what holds back the light, the second one for how much comes by.
					bool searches = pass == 0;
					if ( searches && width <= 0.0 ) continue;
					float reach = searches ? min( width * ( 1.0 / near - 1.0 / distance ), 4.0 * WIDEST_BLUR ) : max( blur, 2.0 / size );
					int taps = searches ? SEARCH_TAPS : blur > 0.0 ? FILTER_TAPS : 2 * SHARP_TAPS;
					float gap = 0.0;
					float blockers = 0.0;

					for ( int i = 0; i < taps; i ++ ) {

						vec2 offset = reach * discPoint( i, taps, turn );
						vec3 look = toward + offset.x * side + offset.y * up;
						float along = dot( surface, look );
						float meets = abs( along ) > 1e-6 * length( surface ) ? clamp( offPlane / along, 0.5 * distance, 2.0 * distance ) : distance;
						float own = lampNearness( meets * farthestAxis( look ), near, far );
						float blocker = nearnessOf( textureLod( shadowMap, look, 0.0 ).r );
						if ( blocker <= own ) continue;
						gap += ( blocker - own ) / scale;
						blockers += 1.0;

					}

					if ( ! searches ) return 1.0 - blockers / float( taps );
					if ( blockers == 0.0 ) return 1.0;
					blur = min( width * gap / blockers, reach );

				}

				return 1.0;

			}

		#endif
`;

/**
 * The functions go in before this passage, which the edit puts back after them. GLSL needs a
 * function declared before its use, so the place must stay above the code that calls softShadow
 * and softPointShadow. They are compiled for the basic shadow type only, whose maps are read as
 * plain depths, without comparison by the sampler. The two later edits replace the library's
 * single lookups by calls to them, so a changed parameter list has to be changed there too. For
 * point lights the gap is divided by near * far / (far - near), which turns it into a difference
 * of one over the distance, the same measure that limits the search.
 */
const PLAIN_FILTER = '#if defined( SHADOWMAP_TYPE_PCF )\nfloat interleavedGradientNoise( vec2 position ) {';

/** Of the chunk `shadowmap_pars_fragment`. */
export const SOFT_SHADOWS: readonly ShaderEdit[] = [
  { find: PLAIN_FILTER, put: `#if defined( SHADOWMAP_TYPE_BASIC )\n${FUNCTIONS}\n#endif\n${PLAIN_FILTER}` },
  {
    find: `				float depth = textureLod( shadowMap, shadowCoord.xy, 0.0 ).r;

				#ifdef USE_REVERSED_DEPTH_BUFFER

					shadow = step( depth, shadowCoord.z );

				#else

					shadow = step( shadowCoord.z, depth );

				#endif
`,
    put: '				shadow = softShadow( shadowMap, shadowMapSize, shadowRadius, shadowCoord.xyz );\n',
  },
  {
    find: `			float depth = textureLod( shadowMap, bd3D, 0.0 ).r;

			#ifdef USE_REVERSED_DEPTH_BUFFER

				depth = 1.0 - depth;

			#endif

			shadow = step( dp, depth );
`,
    put: `			shadow = softPointShadow( shadowMap, shadowMapSize.x, shadowRadius, lightToPosition, shadowCameraNear, shadowCameraFar );\n`,
  },
];
