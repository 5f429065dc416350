/**
 * What surfaces do to each other's light when they come close: they hold back the light from around, darken the floor
 * that they stand on, and send it some of their own light. It is worked out from pictures of what the camera sees.
 */
import { DEFAULT_RENDER_EFFECTS_DISTANCE } from '@velmora/core/objects/catalogue/camera';
import {
  FloatType,
  HalfFloatType,
  NearestFilter,
  NoBlending,
  ShaderMaterial,
  Vector2,
  Vector4,
  WebGLRenderTarget,
  type Material,
  type RenderTargetOptions,
  type Texture,
  type WebGLRenderer,
} from 'three';
import { FullScreenQuad } from 'three/addons/postprocessing/Pass.js';
import type { PlacedScene } from '../scene/placer.ts';
import { letTakePart, RENDER_EFFECTS, takesPart } from '../shaders/render-effects.ts';
import type { PixelSize } from '../targets.ts';
import type { PartDrawing } from './part-drawing.ts';
import { isSeenThrough } from './see-through.ts';

/**
 * The pictures form a chain: the surfaces and their light are drawn from the scene, one pass
 * gathers from them into the rough picture, and another softens that into the smooth one. Shaders
 * of the scene read the smooth one through RENDER_EFFECTS while the work runs.
 */
export class RenderEffects {
  readonly #renderer: WebGLRenderer;
  readonly #drawing: PartDrawing;
  /**
   * The passes read a normal from xyz and the depth before the camera from w. A w of 0 or less
   * means that there is no surface.
   */
  readonly #surfaces = picture({ type: FloatType, depthBuffer: true });
  readonly #light = picture({ type: HalfFloatType, depthBuffer: true });
  readonly #rough = picture({ type: HalfFloatType, depthBuffer: false });
  readonly #smooth = picture({ type: HalfFloatType, depthBuffer: false });
  /**
   * Fields are set from top to bottom, so the targets have to stand above this and the passes
   * below it. Both passes hold this same object, and one change reaches both. A target keeps its
   * texture object when it is resized, so the references stay valid.
   */
  readonly #uniforms = {
    surfaces: { value: this.#surfaces.texture },
    light: { value: this.#light.texture },
    rough: { value: this.#rough.texture },
    /** From a place on the picture to one before the camera: its middle, and the slopes of its sides. */
    view: { value: new Vector4() },
    size: { value: new Vector2() },
    reach: { value: 1 },
    occlusion: { value: 0 },
    bounce: { value: 0 },
  };
  /**
   * Its alpha is the share of light that still arrives: if all five sides together close 0.5, it
   * is (5 - 0.5) / 5 = 0.9. The colour is the light that the neighbours send. Where there is no
   * surface, it gives no colour and an alpha of 1.
   */
  readonly #gather = this.#pass(GATHER);
  readonly #soften = this.#pass(SOFTEN);

  constructor(renderer: WebGLRenderer, drawing: PartDrawing) {
    this.#renderer = renderer;
    this.#drawing = drawing;
  }

  /** Lets the effects of the frame's camera show in all that is drawn by the work. */
  during(placed: PlacedScene, size: PixelSize, work: () => void): void {
    const { renderEffects: asked } = placed.frame.camera;
    if (!asked || !(asked.ambientOcclusion || asked.globalIllumination)) return work();
    // Kept before the pictures are drawn, as each of them sets a target of its own. The work must
    // draw into the one the caller chose.
    const target = this.#renderer.getRenderTarget();
    this.#look(placed, size, asked.globalIllumination);
    const { projectionMatrix } = placed.camera;
    // Matrix elements go column by column: 0 and 5 scale the view, 8 and 9 shift it when it is off
    // centre. The shader undoes the projection with them: on a picture 480 wide, pixel 360 is at
    // 0.5, and at depth 100 with a scale of 2 and no shift its x is 100 * 0.5 / 2 = 25.
    const [across, up, x, y] = [0, 5, 8, 9].map((at) => projectionMatrix.elements[at]!) as [
      number,
      number,
      number,
      number,
    ];
    this.#uniforms.view.value.set(x, y, across, up);
    this.#uniforms.size.value.set(size.width, size.height);
    // A distance of 0 isn't replaced by the default. No sample is then nearer than the reach, so
    // nothing is gathered.
    this.#uniforms.reach.value = asked.distance ?? DEFAULT_RENDER_EFFECTS_DISTANCE;
    this.#uniforms.occlusion.value = Number(asked.ambientOcclusion);
    this.#uniforms.bounce.value = Number(asked.globalIllumination);
    // Softening reads what gathering has just written, so the order is fixed.
    for (const [pass, result] of [
      [this.#gather, this.#rough],
      [this.#soften, this.#smooth],
    ] as const) {
      result.setSize(size.width, size.height);
      this.#renderer.setRenderTarget(result);
      pass.render(this.#renderer);
    }
    this.#renderer.setRenderTarget(target);
    RENDER_EFFECTS.effects.value = this.#smooth.texture;
    RENDER_EFFECTS.effectsOn.value = 1;
    // The uniforms are shared with the scene's shaders. They are reset even if the work throws, or
    // later drawings would go on reading this frame's effects.
    try {
      work();
    } finally {
      RENDER_EFFECTS.effectsOn.value = 0;
      RENDER_EFFECTS.effects.value = null;
    }
  }

  dispose(): void {
    for (const target of [this.#surfaces, this.#light, this.#rough, this.#smooth]) target.dispose();
    for (const pass of [this.#gather, this.#soften]) {
      pass.material.dispose();
      pass.dispose();
    }
  }

  /** Draws where all surfaces are, and when it is asked for, how they are lit. */
  #look({ scene, camera, parts, catchers }: PlacedScene, size: PixelSize, withLight: boolean): void {
    // A material that a solid part shares with a see-through one counts as solid.
    const solid = new Set(parts.filter((part) => !isSeenThrough(part)).flatMap(({ materials }) => materials));
    for (const material of solid) letTakePart(material);
    const floors = new Set<Material>(catchers.map(({ plane }) => plane.material));
    const draw = (target: WebGLRenderTarget, look: (material: Material) => Partial<Material> | null): void => {
      target.setSize(size.width, size.height);
      this.#renderer.setRenderTarget(target);
      this.#renderer.clear();
      // While it renders, three.js may switch to a target of its own, as it does to picture what
      // is behind glass. Nothing needs to be drawn there, so all materials sit out.
      this.#drawing.draw(scene, camera, (material) =>
        this.#renderer.getRenderTarget() === target ? look(material) : null,
      );
    };
    RENDER_EFFECTS.surfacesOnly.value = 1;
    try {
      draw(this.#surfaces, (material) => {
        // The alpha holds a depth here, and blending would mix it with what is below. Floors also
        // write their depth, so that surfaces behind them, drawn later, don't replace them.
        if (floors.has(material)) return { blending: NoBlending, depthWrite: true };
        return solid.has(material) && takesPart(material) ? { blending: NoBlending } : null;
      });
    } finally {
      // Back to 0 before the light is drawn, which uses the same materials with their usual
      // shading.
      RENDER_EFFECTS.surfacesOnly.value = 0;
    }
    // An empty object draws a material as it is, while null leaves it out. Without this step the
    // light picture may be an old one, but gathering doesn't read it when bounce is 0.
    if (withLight) draw(this.#light, (material) => (solid.has(material) ? {} : null));
  }

  #pass(fragmentShader: string): FullScreenQuad {
    return new FullScreenQuad(
      new ShaderMaterial({
        uniforms: this.#uniforms,
        vertexShader: 'void main() {\n\n\tgl_Position = vec4( position.xy, 0.5, 1.0 );\n\n}\n',
        fragmentShader: `${INPUTS}\n${fragmentShader}`,
        blending: NoBlending,
        depthTest: false,
        depthWrite: false,
        toneMapped: false,
      }),
    );
  }
}

/**
 * Linear filtering of 32-bit float textures needs an extension in WebGL 2, nearest reading
 * doesn't. The size of 1 by 1 is replaced before each drawing.
 */
function picture(options: Pick<RenderTargetOptions, 'type' | 'depthBuffer'>): WebGLRenderTarget<Texture> {
  return new WebGLRenderTarget(1, 1, { ...options, minFilter: NearestFilter, magFilter: NearestFilter });
}

/**
 * PATTERN ties the two passes together. Gathering turns its directions differently in each pixel
 * of a 4 by 4 cell: pixel (1, 2) has number 6, so it turns by 6/16 of the 72 degrees between two
 * sides, and shifts its steps by 11/16. Softening averages a window of that same size.
 */
const INPUTS = /* glsl */ `
uniform sampler2D surfaces;
uniform sampler2D light;
uniform sampler2D rough;
uniform vec4 view;
uniform vec2 size;
uniform float reach;
uniform float occlusion;
uniform float bounce;

#define PATTERN 4
`;

/** From each pixel it looks along the picture to all sides, and adds up what rises above the surface there. */
const GATHER = /* glsl */ `
#define SIDES 5
#define STEPS 6
#define FLAT 0.06

vec3 placeOf( vec2 pixel, float depth ) {

	return vec3( depth * ( pixel / size * 2.0 - 1.0 + view.xy ) / view.zw, - depth );

}

void main() {

	gl_FragColor = vec4( 0.0, 0.0, 0.0, 1.0 );
	vec4 here = texelFetch( surfaces, ivec2( gl_FragCoord.xy ), 0 );
	if ( here.w <= 0.0 ) return;

	vec3 place = placeOf( gl_FragCoord.xy, here.w );
	float farthest = min( reach * view.w * size.y * 0.5 / here.w, size.y );

	// Neighbours look elsewhere. The next pass puts together what they saw.
	ivec2 cell = ivec2( gl_FragCoord.xy ) % PATTERN;
	int number = cell.x * PATTERN + cell.y;
	float turn = float( number ) / float( PATTERN * PATTERN );
	float shift = float( ( 7 * number ) % ( PATTERN * PATTERN ) + 1 ) / float( PATTERN * PATTERN );
	float closed = 0.0;
	vec3 sent = vec3( 0.0 );

	for ( int side = 0; side < SIDES; side ++ ) {

		float angle = ( float( side ) + turn ) * 6.283185307179586 / float( SIDES );
		vec2 way = vec2( cos( angle ), sin( angle ) );
		float horizon = FLAT;

		for ( int i = 0; i < STEPS; i ++ ) {

			float part = ( float( i ) + shift ) / float( STEPS );
			vec2 pixel = floor( gl_FragCoord.xy + way * ( 1.0 + part * part * farthest ) ) + 0.5;
			if ( any( lessThan( pixel, vec2( 0.0 ) ) ) || any( greaterThan( pixel, size ) ) ) break;
			vec4 there = texelFetch( surfaces, ivec2( pixel ), 0 );
			if ( there.w <= 0.0 ) continue;

			vec3 between = placeOf( pixel, there.w ) - place;
			float distance = length( between );
			float rise = dot( between, here.xyz ) / max( distance, 1e-4 );
			if ( distance >= reach || rise <= horizon ) continue;

			float nearness = 1.0 - pow( distance / reach, 4.0 );
			float share = ( rise * rise - horizon * horizon ) * nearness;
			closed += share;
			if ( bounce > 0.5 && dot( there.xyz, between ) < 0.0 ) sent += share * texelFetch( light, ivec2( pixel ), 0 ).rgb;
			horizon = rise;

		}

	}

	gl_FragColor = vec4( 3.141592653589793 * sent, float( SIDES ) - occlusion * closed ) / float( SIDES );

}
`;

/**
 * A window of 4 by 4 pixels holds each turn of the pattern once, wherever it starts. Neighbours
 * count if their depth is within 2 percent and their normals nearly agree: at depth 100, one at
 * 101 may count and one at 103 doesn't. The pixel itself counts in any case, so the weights are
 * never 0.
 */
const SOFTEN = /* glsl */ `
void main() {

	ivec2 pixel = ivec2( gl_FragCoord.xy );
	vec4 here = texelFetch( surfaces, pixel, 0 );
	vec4 sum = vec4( 0.0 );
	float weights = 0.0;

	for ( int x = 0; x < PATTERN; x ++ ) {

		for ( int y = 0; y < PATTERN; y ++ ) {

			ivec2 other = clamp( pixel + ivec2( x, y ) - PATTERN / 2, ivec2( 0 ), ivec2( size ) - 1 );
			vec4 there = texelFetch( surfaces, other, 0 );
			bool isSame = abs( there.w - here.w ) < 0.02 * here.w && dot( there.xyz, here.xyz ) > 0.8;
			if ( ! isSame && other != pixel ) continue;
			sum += texelFetch( rough, other, 0 );
			weights += 1.0;

		}

	}

	gl_FragColor = sum / weights;

}
`;
