/**
 * Round models are made of flat faces. Where their light ends, some faces are turned away from the lamp already and lie
 * in their own shadow, though they are shaded as if they were round: the edge of the light would show every face. Such
 * faces get the light that their roundness gives them.
 */
import type { ShaderEdit } from './patch.ts';

const NORMAL = 'vec3 geometryNormal = normal;\n';

const shadowed = (shadow: string): ShaderEdit => ({
  find: `( directLight.visible && receiveShadow ) ? ${shadow}`,
  put: `( directLight.visible && receiveShadow && dot( faceNormal, directLight.direction ) > 0.0 ) ? ${shadow}`,
});

/** Of the chunk `lights_fragment_begin`. */
export const SMOOTH_SHADE: readonly ShaderEdit[] = [
  { find: NORMAL, put: `${NORMAL}vec3 faceNormal = cross( dFdx( vViewPosition ), dFdy( vViewPosition ) );\n` },
  shadowed('getPointShadow( pointShadowMap[ i ]'),
  shadowed('getShadow( spotShadowMap[ i ]'),
  shadowed('getShadow( directionalShadowMap[ i ]'),
];
