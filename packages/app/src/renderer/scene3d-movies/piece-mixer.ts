/** Puts a picture and its matte together again. A page has one of these: a browser gives it few contexts. */
import type { VideoSample } from 'mediabunny';
import type { SlideSize } from '@velmora/core/themes/records';
import { hasGpu } from './has-gpu.ts';
import type { PiecePair } from './piece-track.ts';

const VERTICES = `#version 300 es
out vec2 place;
void main() {
  vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1);
  place = vec2(corner.x, 1.0 - corner.y);
  gl_Position = vec4(corner * 2.0 - 1.0, 0.0, 1.0);
}`;

const COLORS = `#version 300 es
precision highp float;
uniform sampler2D picture;
uniform sampler2D matte;
in vec2 place;
out vec4 color;
void main() {
  float covered = texture(matte, place).g;
  color = vec4(texture(picture, place).rgb * covered, covered);
}`;

export interface PieceMixer {
  readonly isLost: boolean;
  /** It shows the pair until the page's next task. */
  mix(pair: PiecePair): OffscreenCanvas;
}

export function newPieceMixer(): PieceMixer {
  const context = new OffscreenCanvas(1, 1).getContext('webgl2');
  const isFast = hasGpu(context);
  context?.getExtension('WEBGL_lose_context')?.loseContext();
  return isFast ? new CardMixer() : new PlainMixer();
}

/** Pixel by pixel: without a graphics card that is several times as fast. */
class PlainMixer implements PieceMixer {
  readonly isLost = false;
  readonly #picture = readContext();
  readonly #matte = readContext();

  mix([picture, matte]: PiecePair): OffscreenCanvas {
    const size = { width: picture.codedWidth, height: picture.codedHeight };
    const mixed = pixelsOf(picture, this.#picture, size);
    const colors = new Uint32Array(mixed.data.buffer);
    const covered = new Uint32Array(pixelsOf(matte, this.#matte, size).data.buffer);
    // Each is a number with red in its lowest byte. The green of the matte becomes the opacity of the picture.
    for (let at = 0; at < colors.length; at += 1) {
      colors[at] = (colors[at]! & 0xff_ff_ff) | ((covered[at]! & 0xff_00) << 16);
    }
    this.#picture.putImageData(mixed, 0, 0);
    return this.#picture.canvas;
  }
}

function readContext(): OffscreenCanvasRenderingContext2D {
  return new OffscreenCanvas(1, 1).getContext('2d', { willReadFrequently: true })!;
}

function pixelsOf(
  sample: VideoSample,
  context: OffscreenCanvasRenderingContext2D,
  { width, height }: SlideSize,
): ImageData {
  const { canvas } = context;
  if (canvas.width !== width || canvas.height !== height) Object.assign(canvas, { width, height });
  sample.draw(context, 0, 0, width, height);
  return context.getImageData(0, 0, width, height);
}

class CardMixer implements PieceMixer {
  readonly #canvas = new OffscreenCanvas(1, 1);
  readonly #gl: WebGL2RenderingContext;

  constructor() {
    const gl = this.#canvas.getContext('webgl2', { antialias: false, depth: false });
    if (!gl) throw new Error('A video needs WebGL 2');
    this.#gl = gl;
    const program = gl.createProgram();
    for (const [type, source] of [
      [gl.VERTEX_SHADER, VERTICES],
      [gl.FRAGMENT_SHADER, COLORS],
    ] as const) {
      const shader = gl.createShader(type)!;
      gl.shaderSource(shader, source);
      gl.compileShader(shader);
      gl.attachShader(program, shader);
    }
    gl.linkProgram(program);
    gl.useProgram(program);
    for (const [unit, name] of ['picture', 'matte'].entries()) {
      gl.uniform1i(gl.getUniformLocation(program, name), unit);
      gl.activeTexture(gl.TEXTURE0 + unit);
      gl.bindTexture(gl.TEXTURE_2D, gl.createTexture());
      for (const edge of [gl.TEXTURE_WRAP_S, gl.TEXTURE_WRAP_T]) {
        gl.texParameteri(gl.TEXTURE_2D, edge, gl.CLAMP_TO_EDGE);
      }
      gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.LINEAR);
    }
  }

  get isLost(): boolean {
    return this.#gl.isContextLost();
  }

  mix(pair: PiecePair): OffscreenCanvas {
    const gl = this.#gl;
    const [{ codedWidth: width, codedHeight: height }] = pair;
    if (this.#canvas.width !== width || this.#canvas.height !== height) Object.assign(this.#canvas, { width, height });
    gl.viewport(0, 0, width, height);
    for (const [unit, sample] of pair.entries()) {
      gl.activeTexture(gl.TEXTURE0 + unit);
      upload(gl, sample);
    }
    gl.drawArrays(gl.TRIANGLE_STRIP, 0, 4);
    return this.#canvas;
  }
}

function upload(gl: WebGL2RenderingContext, sample: VideoSample): void {
  const frame = sample.toVideoFrame();
  gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, frame);
  frame.close();
}
