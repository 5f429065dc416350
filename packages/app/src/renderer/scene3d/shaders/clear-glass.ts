/**
 * Glass with nothing of the 3D layer behind it lets the slide through, which the layer can't read: it can only leave
 * itself open there. One opacity has to do for three colours, so it is the one that is right on a white slide.
 */
import type { ShaderEdit } from './patch.ts';

/**
 * Of the chunk `transmission_pars_fragment`. The library blurs by pixels, so that rough glass would look rougher the
 * smaller it is drawn. Here it looks as it does where a slide of 1920 pixels is seen through the usual lens.
 */
export const GLASS_ROUGHNESS: readonly ShaderEdit[] = [
  {
    find: 'float lod = log2( transmissionSamplerSize.x ) * applyIorToRoughness( roughness, ior );',
    put: `
      float usualLens = 2.0 * 1920.0 * 50.0 / 36.0;
      float sharpness = transmissionSamplerSize.y * projectionMatrix[ 1 ][ 1 ] / usualLens;
      float lod = log2( 1.0 + sharpness * ( pow( 1920.0, applyIorToRoughness( roughness, ior ) ) - 1.0 ) );
    `,
  },
];

/** Of the same chunk. */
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
