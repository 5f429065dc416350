/** Puts a picture and its matte together again. A page has one of these: a browser gives it few contexts. */
import type { VideoSample } from 'mediabunny';
import type { SlideSize } from '@velmora/core/themes/records';
import { pageHasGpu } from './has-gpu.ts';
import { joinedWithMatte, letGo } from './matte-joiner.ts';

/**
 * Needs no vertex buffer: the numbers 0 to 3 give the corners of a strip that fills the canvas.
 * Number 2 is corner (0, 1), at the top left, and gets place (0, 0), where the first row of an
 * uploaded frame lies.
 */
const VERTICES = `#version 300 es
out vec2 place;
void main() {
  vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1);
  place = vec2(corner.x, 1.0 - corner.y);
  gl_Position = vec4(corner * 2.0 - 1.0, 0.0, 1.0);
}`;

/**
 * Colours leave multiplied by their coverage, as a WebGL canvas expects by default: red 1.0 under
 * a matte of 0.5 becomes 0.5 with alpha 0.5. Places run from 0 to 1, so the matte may have fewer
 * rows than the picture.
 */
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

/** A picture and its matte. */
export type PiecePair = readonly [picture: VideoSample, matte: VideoSample];

/** What shows of a pair: both, or one picture that lets through by itself. */
export type PiecePicture = PiecePair | ImageData;

export function pictureSize(picture: PiecePicture): SlideSize {
  if (picture instanceof ImageData) return picture;
  const [{ codedWidth: width, codedHeight: height }] = picture;
  return { width, height };
}

/**
 * The memory of joined pixels goes back to be used for a later picture, so nothing may draw them
 * after this.
 */
export function closePicture(picture: PiecePicture): void {
  if (picture instanceof ImageData) letGo(picture);
  else for (const sample of picture) sample.close();
}

export interface PieceMixer {
  readonly isLost: boolean;
  /** What takes long is done before the pair shows. The pair is closed. */
  readonly ahead?: ((pair: PiecePair) => Promise<PiecePicture>) | undefined;
  /** Draws over the whole canvas, as its context says. */
  draw(context: Drawing, picture: PiecePicture): void;
}

type Drawing = CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D;

export function newPieceMixer(): PieceMixer {
  return pageHasGpu() ? new CardMixer() : new PlainMixer();
}

/** Without a graphics card. */
class PlainMixer implements PieceMixer {
  readonly isLost = false;
  /** For pictures that others show through. */
  readonly #single = new OffscreenCanvas(1, 1).getContext('2d', { willReadFrequently: true })!;

  readonly ahead = async (pair: PiecePair): Promise<PiecePicture> => {
    // The frames hold the pixels on their own, so the pair can be closed at once. Joining closes
    // the frames in turn.
    const [picture, matte] = pair.map((sample) => sample.toVideoFrame());
    closePicture(pair);
    return joinedWithMatte(picture!, matte!);
  };

  draw(context: Drawing, picture: PiecePicture): void {
    if (!(picture instanceof ImageData)) return;
    const { canvas, globalCompositeOperation: way } = context;
    const { width, height } = picture;
    // putImageData replaces pixels and ignores the composite operation, alpha and scaling, so it
    // only fits a plain copy at the same size.
    if (way === 'copy' && canvas.width === width && canvas.height === height) {
      context.putImageData(picture, 0, 0);
      return;
    }
    const { canvas: single } = this.#single;
    if (single.width !== width || single.height !== height) Object.assign(single, { width, height });
    // drawImage does heed the context's operation and alpha, which a fading picture laid over
    // another one needs.
    this.#single.putImageData(picture, 0, 0);
    context.drawImage(single, 0, 0, canvas.width, canvas.height);
  }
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
    // The picture stays bound to unit 0 and the matte to unit 1, so each later draw only has to
    // select the unit and upload.
    for (const [unit, name] of ['picture', 'matte'].entries()) {
      gl.uniform1i(gl.getUniformLocation(program, name), unit);
      gl.activeTexture(gl.TEXTURE0 + unit);
      gl.bindTexture(gl.TEXTURE_2D, gl.createTexture());
      for (const edge of [gl.TEXTURE_WRAP_S, gl.TEXTURE_WRAP_T]) {
        gl.texParameteri(gl.TEXTURE_2D, edge, gl.CLAMP_TO_EDGE);
      }
      // The default filter reads mipmaps, which are never made here; without this line the
      // textures would be incomplete and sample as black.
      gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.LINEAR);
    }
  }

  /**
   * LayerMovies asks this before it paints, and replaces a lost mixer along with the tracks opened
   * for it.
   */
  get isLost(): boolean {
    return this.#gl.isContextLost();
  }

  draw(context: Drawing, picture: PiecePicture): void {
    const { width, height } = context.canvas;
    if (!(picture instanceof ImageData)) context.drawImage(this.#mixed(picture), 0, 0, width, height);
  }

  /**
   * The canvas returned is shared by all draws, so it has to be copied before the next pair is
   * mixed.
   */
  #mixed(pair: PiecePair): OffscreenCanvas {
    const gl = this.#gl;
    const [{ codedWidth: width, codedHeight: height }] = pair;
    // Setting a canvas size clears it and allocates anew even when the size is unchanged, hence
    // the check. The viewport doesn't follow the canvas by itself.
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
  // The frame is a handle separate from the sample: it is closed here after the upload, while the
  // sample stays open and can be drawn again.
  const frame = sample.toVideoFrame();
  gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, frame);
  frame.close();
}
