/** For passes that paint a whole picture from others. `at` says where, from the lower left corner to 1 and 1. */
export const WHOLE_PICTURE = /* glsl */ `
varying vec2 at;

void main() {

	at = uv;
	gl_Position = vec4( position.xy, 0.5, 1.0 );

}
`;
