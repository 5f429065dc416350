import { NoBlending, ShaderMaterial, type ShaderMaterialParameters } from 'three';

/** For passes that paint a whole picture from others. `at` says where, from the lower left corner to 1 and 1. */
const WHOLE_PICTURE = /* glsl */ `
varying vec2 at;

void main() {

	at = uv;
	gl_Position = vec4( position.xy, 0.5, 1.0 );

}
`;

/** Paints every pixel with what the code says, over what was there. */
export const wholePictureMaterial = (
  fragmentShader: string,
  uniforms: NonNullable<ShaderMaterialParameters['uniforms']>,
  options: ShaderMaterialParameters = {},
): ShaderMaterial =>
  new ShaderMaterial({
    uniforms,
    vertexShader: WHOLE_PICTURE,
    fragmentShader,
    blending: NoBlending,
    depthTest: false,
    depthWrite: false,
    toneMapped: false,
    ...options,
  });
