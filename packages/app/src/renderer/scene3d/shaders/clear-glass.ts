/**
 * Glass with nothing of the 3D layer behind it lets the slide through, which the layer can't read: it can only leave
 * itself open there. One opacity has to do for three colours, so it is the one that is right on a white slide.
 */
import type { ShaderEdit } from './patch.ts';

/** Of the chunk `transmission_pars_fragment`. */
export const GLASS_COLORS: readonly ShaderEdit[] = [
  {
    find: 'vec3 attenuatedColor = transmittance * transmittedLight.rgb;',
    put: `
      float open = 1.0 - transmittedLight.a;
      float least = min( transmittance.r, min( transmittance.g, transmittance.b ) );
      vec3 attenuatedColor = transmittance * transmittedLight.rgb + open * ( transmittance - least );
    `,
  },
  { find: '1.0 - ( 1.0 - transmittedLight.a ) * transmittanceFactor', put: '1.0 - open * least' },
];

/** Of the chunk `opaque_fragment`. What shines on glass hides what is behind. */
export const GLASS_SHINE: readonly ShaderEdit[] = [
  {
    find: 'diffuseColor.a *= material.transmissionAlpha;',
    put: `
      float shine = max( outgoingLight.r, max( outgoingLight.g, outgoingLight.b ) );
      diffuseColor.a = clamp( max( diffuseColor.a * material.transmissionAlpha, shine ), 0.0, 1.0 );
      outgoingLight /= max( diffuseColor.a, 1e-4 );
    `,
  },
];

/** Of the chunk `premultiplied_alpha_fragment`. Glass replaces what is behind, which its own picture holds already. */
export const GLASS_ALPHA: readonly ShaderEdit[] = [
  { find: '#ifdef PREMULTIPLIED_ALPHA', put: '#if defined( PREMULTIPLIED_ALPHA ) || defined( USE_TRANSMISSION )\n' },
];
