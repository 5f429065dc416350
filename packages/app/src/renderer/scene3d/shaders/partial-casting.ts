/**
 * What is half transparent casts half a shadow: it leaves out that share of the shadow map's pixels, in a pattern that
 * the blur of shadows evens out.
 */
import type { ShaderEdit } from './patch.ts';

/** Of the library's `depth` and `distance` materials. */
export const PARTIAL_CASTING: readonly ShaderEdit[] = [
  {
    find: '#include <common>',
    put: /* glsl */ `#include <common>
uniform float castShare;

// In which order the pixels of each square drop out.
const float CAST_RANKS[ 16 ] = float[ 16 ]( 0.0, 8.0, 2.0, 10.0, 12.0, 4.0, 14.0, 6.0, 3.0, 11.0, 1.0, 9.0, 15.0, 7.0, 13.0, 5.0 );
`,
  },
  {
    find: '#include <clipping_planes_fragment>',
    put: /* glsl */ `#include <clipping_planes_fragment>
	ivec2 castPixel = ivec2( gl_FragCoord.xy ) & 3;
	if ( ( CAST_RANKS[ 4 * castPixel.y + castPixel.x ] + 0.5 ) / 16.0 >= castShare ) discard;
`,
  },
];
