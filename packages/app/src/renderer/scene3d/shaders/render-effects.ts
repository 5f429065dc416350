/**
 * How lit materials take part in the render effects: they tell where their surface is and where it faces, and later
 * read how much light from around still reaches each of their pixels, and how much others send there.
 */
import { MeshStandardMaterial, type Material, type Texture } from 'three';
import { changeShader, isChanged } from './material-changes.ts';
import { patchedShader, type ShaderEdit } from './patch.ts';

/** All materials read these very same values. */
export const RENDER_EFFECTS = {
  /** For each pixel of the picture, the light that others send there and how open it lies. */
  effects: { value: null as Texture | null },
  effectsOn: { value: 0 },
  /** While surfaces are only asked where they are. */
  surfacesOnly: { value: 0 },
};

export const EFFECTS_INPUTS = /* glsl */ `
uniform sampler2D effects;
uniform float effectsOn;
uniform float surfacesOnly;

vec4 effectsHere() {

	return effectsOn > 0.5 ? texelFetch( effects, ivec2( gl_FragCoord.xy ), 0 ) : vec4( 0.0, 0.0, 0.0, 1.0 );

}
`;

const SURFACE = '#include <lights_physical_fragment>';
const LIGHT = '#include <lights_fragment_end>';

const EFFECTS_READING: readonly ShaderEdit[] = [
  { find: 'void main() {', put: `${EFFECTS_INPUTS}\nvoid main() {` },
  {
    find: SURFACE,
    put: `
      if ( surfacesOnly > 0.5 ) {
        gl_FragColor = vec4( normalize( normal ), vViewPosition.z );
        return;
      }
      ${SURFACE}
    `,
  },
  {
    find: LIGHT,
    put: `
      vec4 around = effectsHere();
      irradiance = irradiance * around.a + around.rgb;
      radiance *= around.a;
      clearcoatRadiance *= around.a;
      ${LIGHT}
    `,
  },
];

const EFFECTS = 'effects';

export function takesPart(material: Material): boolean {
  return isChanged(material, EFFECTS);
}

/** Only slides with effects pay for them: a material keeps its own program until it is first needed here. */
export function letTakePart(material: Material): void {
  if (!(material instanceof MeshStandardMaterial)) return;
  changeShader(material, EFFECTS, (shader) => {
    Object.assign(shader.uniforms, RENDER_EFFECTS);
    shader.fragmentShader = patchedShader(shader.fragmentShader, EFFECTS_READING);
  });
}
