/**
 * Blurs an object of the scene, as flat objects are blurred. It is drawn into a layer of its own, which is blurred as a
 * picture and then laid over the rest.
 */
import {
  CustomBlending,
  HalfFloatType,
  Matrix4,
  NoBlending,
  OneFactor,
  OneMinusSrcAlphaFactor,
  Vector2,
  Vector4,
  WebGLRenderTarget,
  type PerspectiveCamera,
  type ShaderMaterialParameters,
  type Texture,
  type WebGLRenderer,
} from 'three';
import { FullScreenQuad } from 'three/addons/postprocessing/Pass.js';
import { wholePictureMaterial } from '../../shaders/whole-picture.ts';
import { displayTarget, type PixelSize } from '../../targets.ts';
import { EDGE_SAMPLES } from '../../values.ts';
import type { BlurredArea } from './blurred-area.ts';
import { MOST_TAPS, strokePasses } from './strokes.ts';

export class LayerBlur {
  readonly #renderer: WebGLRenderer;
  readonly #uniforms = {
    picture: { value: null as Texture | null },
    /** The part of the picture that is in use, from its lower left corner. */
    used: { value: new Vector2() },
    way: { value: new Vector2() },
    deviation: { value: 1 },
    area: { value: new Vector4() },
  };
  readonly #stroke = this.#pass(STROKE, { blending: NoBlending });
  readonly #lay = this.#pass(LAY, {
    blending: CustomBlending,
    blendSrc: OneFactor,
    blendDst: OneMinusSrcAlphaFactor,
  });
  readonly #layers = new Map<'display' | 'linear', WebGLRenderTarget>();
  readonly #blurred = [0, 1].map(() => new WebGLRenderTarget(1, 1, { type: HalfFloatType, depthBuffer: false })) as [
    WebGLRenderTarget,
    WebGLRenderTarget,
  ];

  constructor(renderer: WebGLRenderer) {
    this.#renderer = renderer;
  }

  /**
   * Lays the blurred picture of the area over a target.
   *
   * @param drawLayer draws what is to be blurred into the layer, with the camera that looks at the area
   */
  draw(
    target: WebGLRenderTarget,
    area: BlurredArea,
    camera: PerspectiveCamera,
    drawLayer: (layer: WebGLRenderTarget) => void,
  ): void {
    const size = { width: area.width / area.scale, height: area.height / area.scale };
    const layer = this.#layerFor(target, size);
    this.#renderer.setRenderTarget(layer);
    this.#renderer.clear();
    lookAt(area, target, camera, () => drawLayer(layer));
    const blurred = this.#blur(layer, area, size);

    this.#renderer.setRenderTarget(target);
    this.#read(blurred, size);
    const { x, y, width, height } = area;
    this.#uniforms.area.value.set(x / target.width, y / target.height, width / target.width, height / target.height);
    this.#lay.render(this.#renderer);
  }

  dispose(): void {
    for (const target of [...this.#layers.values(), ...this.#blurred]) target.dispose();
    for (const pass of [this.#stroke, this.#lay]) {
      pass.material.dispose();
      pass.dispose();
    }
  }

  #blur(layer: WebGLRenderTarget, { strokes }: BlurredArea, size: PixelSize): WebGLRenderTarget {
    let [from, to, other] = [layer, ...this.#blurred];
    for (const { direction, deviation } of strokes) {
      for (const pass of strokePasses(deviation)) {
        useCorner(to, size);
        this.#read(from, size);
        this.#uniforms.way.value.set(direction.x, direction.y).multiplyScalar(pass.step);
        this.#uniforms.deviation.value = pass.deviation / pass.step;
        this.#renderer.setRenderTarget(to);
        this.#stroke.render(this.#renderer);
        [from, to, other] = [to, other, to];
      }
    }
    return from;
  }

  #read({ texture, width, height }: WebGLRenderTarget, size: PixelSize): void {
    this.#uniforms.picture.value = texture;
    this.#uniforms.used.value.set(size.width / width, size.height / height);
  }

  /** Colours add up in a layer as they do in the picture below it. */
  #layerFor({ isXRRenderTarget = false }: WebGLRenderTarget & { isXRRenderTarget?: boolean }, size: PixelSize) {
    const kind = isXRRenderTarget ? 'display' : 'linear';
    const make = () =>
      kind === 'display'
        ? displayTarget(1, 1)
        : new WebGLRenderTarget(1, 1, { type: HalfFloatType, samples: EDGE_SAMPLES });
    const layer = this.#layers.get(kind) ?? make();
    this.#layers.set(kind, layer);
    useCorner(layer, size);
    return layer;
  }

  #pass(fragmentShader: string, options: ShaderMaterialParameters): FullScreenQuad {
    return new FullScreenQuad(wholePictureMaterial(`${INPUTS}\n${fragmentShader}`, this.#uniforms, options));
  }
}

/** Objects that move need another size in each picture: a target only grows, and its lower left corner is used. */
function useCorner(target: WebGLRenderTarget, { width, height }: PixelSize): void {
  const roomFor = (length: number, room: number) => (length <= room ? room : Math.ceil(length / ROOM) * ROOM);
  target.setSize(roomFor(width, target.width), roomFor(height, target.height));
  target.viewport.set(0, 0, width, height);
}

const ROOM = 64;

/** The camera of the whole picture sees the area alone for a while. */
function lookAt(area: BlurredArea, picture: PixelSize, camera: PerspectiveCamera, work: () => void): void {
  const [projection, inverse] = [camera.projectionMatrix.clone(), camera.projectionMatrixInverse.clone()];
  const [across, up] = [picture.width / area.width, picture.height / area.height];
  const crop = new Matrix4().makeScale(across, up, 1);
  crop.elements[12] = across - (2 * area.x) / area.width - 1;
  crop.elements[13] = up - (2 * area.y) / area.height - 1;
  camera.projectionMatrix.premultiply(crop);
  camera.projectionMatrixInverse.copy(camera.projectionMatrix).invert();
  try {
    work();
  } finally {
    camera.projectionMatrix.copy(projection);
    camera.projectionMatrixInverse.copy(inverse);
  }
}

const INPUTS = /* glsl */ `
uniform sampler2D picture;
uniform vec2 used;
uniform vec2 way;
uniform float deviation;
uniform vec4 area;
varying vec2 at;

vec4 pixel( vec2 place ) {

	// Beside the part in use stand remains of other pictures.
	vec2 inside = step( vec2( 0.0 ), place ) * step( place, vec2( 1.0 ) );
	vec2 last = used - 0.5 / vec2( textureSize( picture, 0 ) );
	return inside.x * inside.y * textureLod( picture, min( place * used, last ), 0.0 );

}
`;

const STROKE = /* glsl */ `
void main() {

	vec2 next = way / ( vec2( textureSize( picture, 0 ) ) * used );
	vec4 sum = pixel( at );
	float weights = 1.0;

	for ( int i = 1; i <= ${MOST_TAPS}; i ++ ) {

		float distance = float( i );
		float weight = exp( - 0.5 * distance * distance / ( deviation * deviation ) );
		sum += weight * ( pixel( at + distance * next ) + pixel( at - distance * next ) );
		weights += 2.0 * weight;

	}

	gl_FragColor = sum / weights;

}
`;

const LAY = /* glsl */ `
void main() {

	gl_FragColor = pixel( ( at - area.xy ) / area.zw );

}
`;
