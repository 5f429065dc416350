/** Texts that a wipe crosses: how much of a point shows is its distance from a plane, in feathers. */
import type { ShaderEdit } from './patch.ts';

/** Of the library's materials that models wear, and of those that draw their shadows. */
export const WIPED_VERTEX: readonly ShaderEdit[] = [
  {
    find: '#include <common>',
    put: /* glsl */ `#include <common>
uniform vec4 wipePlane;
varying float wipeShare;
`,
  },
  {
    find: '#include <project_vertex>',
    put: /* glsl */ `#include <project_vertex>
	wipeShare = dot( wipePlane, modelMatrix * vec4( transformed, 1.0 ) );
`,
  },
];

export const WIPED_FRAGMENT: readonly ShaderEdit[] = [
  {
    find: '#include <common>',
    put: /* glsl */ `#include <common>
varying float wipeShare;
`,
  },
  {
    find: '#include <clipping_planes_fragment>',
    put: /* glsl */ `#include <clipping_planes_fragment>
	if ( wipeShare <= 0.0 ) discard;
	diffuseColor.a *= min( wipeShare, 1.0 );
`,
  },
];
