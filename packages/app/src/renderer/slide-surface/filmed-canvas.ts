/**
 * A canvas that draws the elements inside it, as they stand in the page. What it has drawn can be encoded or read pixel by
 * pixel, without a picture of the page.
 */
import type { SlideSize } from '@velmora/core/themes/records';

/** What the shell's browser adds to canvases, and no type library knows yet. */
interface LayoutCanvas extends HTMLCanvasElement {
  requestPaint(): void;
}
interface ElementContext extends CanvasRenderingContext2D {
  drawElementImage(element: Element, x: number, y: number): void;
}

export class FilmedCanvas {
  readonly canvas: LayoutCanvas;
  /** Stands in the canvas. Nothing outside it is drawn. */
  readonly host: HTMLElement;
  readonly #context: ElementContext;

  /** @param slide gives the host its proportions: it covers the canvas, whose sides are even, and may reach past it */
  constructor(page: HTMLElement, { width, height }: SlideSize, slide: SlideSize) {
    this.canvas = document.createElement('canvas') as LayoutCanvas;
    this.canvas.setAttribute('layoutsubtree', '');
    Object.assign(this.canvas, { width, height });
    this.canvas.style.cssText = `display:block;width:${width}px;height:${height}px`;
    this.host = document.createElement('div');
    const scale = Math.max(width / slide.width, height / slide.height);
    const [across, down] = [Math.ceil(slide.width * scale), Math.ceil(slide.height * scale)];
    this.host.style.cssText = `width:${across}px;height:${down}px`;
    this.canvas.append(this.host);
    page.replaceChildren(this.canvas);
    this.#context = this.canvas.getContext('2d') as ElementContext;
  }

  /** Settles when the canvas shows what stands in it now. */
  paint(): Promise<void> {
    return new Promise((settle, fail) => {
      const draw = (): void => {
        try {
          const { width, height } = this.canvas;
          this.#context.clearRect(0, 0, width, height);
          this.#context.drawElementImage(this.host, 0, 0);
          settle();
        } catch (error) {
          fail(error as Error); // nobody else hears of it
        }
      };
      this.canvas.addEventListener('paint', draw, { once: true });
      this.canvas.requestPaint();
    });
  }

  /** Red, green, blue and alpha, row by row. */
  pixels(): Uint8Array {
    const { width, height } = this.canvas;
    const { data } = this.#context.getImageData(0, 0, width, height);
    return new Uint8Array(data.buffer, data.byteOffset, data.byteLength);
  }

  async png(): Promise<Uint8Array> {
    const blob = await new Promise<Blob | null>((settle) => this.canvas.toBlob(settle));
    if (!blob) throw new Error('The picture could not be written');
    return new Uint8Array(await blob.arrayBuffer());
  }
}
