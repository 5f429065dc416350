/**
 * A picture that lets through what lies behind it, as two that films can hold: its colours, which reach past its edges so
 * that no edge turns dark, and its matte, which is white where it covers everything. The matte has half as many rows.
 */
import type { SlideSize } from '@velmora/core/themes/records';

/** How much smaller the copies are whose colours run into the holes, one after the other. */
const SPREADS = [4, 16, 64] as const;

/** How often a copy is laid behind itself. Each time doubles its layers, until a faint reflection has its full colour. */
const DOUBLINGS = 6;

export class MattedPicture {
  readonly colors: OffscreenCanvas;
  readonly matte: OffscreenCanvas;
  readonly matteSize: SlideSize;
  isTaken = false;
  #copies: readonly (readonly [copy: OffscreenCanvasRenderingContext2D, of: OffscreenCanvas])[] = [];
  readonly #colors: OffscreenCanvasRenderingContext2D;
  readonly #matte: OffscreenCanvasRenderingContext2D;
  readonly #small: readonly OffscreenCanvasRenderingContext2D[];

  /** @param size both sides can be divided by 4 */
  constructor({ width, height }: SlideSize) {
    this.matteSize = { width, height: height / 2 };
    this.colors = new OffscreenCanvas(width, height);
    this.matte = new OffscreenCanvas(width, height / 2);
    this.#colors = this.colors.getContext('2d')!;
    this.#matte = this.matte.getContext('2d')!;
    this.#small = SPREADS.map((spread) =>
      new OffscreenCanvas(Math.ceil(width / spread), Math.ceil(height / spread)).getContext('2d')!,
    );
  }

  /** The colours and the matte of each picture that is taken from now on, in another size. */
  smallCopies({ width, height }: SlideSize): readonly OffscreenCanvas[] {
    const copyOf = (of: OffscreenCanvas, rows: number) =>
      [new OffscreenCanvas(width, rows).getContext('2d')!, of] as const;
    this.#copies = [copyOf(this.colors, height), copyOf(this.matte, height / 2)];
    return this.#copies.map(([{ canvas }]) => canvas);
  }

  /** Nothing: an empty picture. */
  take(picture: HTMLCanvasElement | null): void {
    this.isTaken = true;
    this.#spreadColors(picture);
    const { width, height } = this.matteSize;
    const context = this.#matte;
    context.globalCompositeOperation = 'copy';
    context.fillStyle = 'transparent';
    if (picture) context.drawImage(picture, 0, 0, width, height);
    else context.fillRect(0, 0, width, height);
    context.globalCompositeOperation = 'source-in';
    context.fillStyle = 'white';
    context.fillRect(0, 0, width, height);
    fillBehind(context, width, height);
    for (const [copy, of] of this.#copies) {
      copy.imageSmoothingQuality = 'medium';
      copy.drawImage(of, 0, 0, copy.canvas.width, copy.canvas.height);
    }
  }

  #spreadColors(picture: HTMLCanvasElement | null): void {
    const { width, height } = this.colors;
    const context = this.#colors;
    context.clearRect(0, 0, width, height);
    if (picture) {
      context.globalCompositeOperation = 'source-over';
      context.drawImage(picture, 0, 0, width, height);
      context.globalCompositeOperation = 'destination-over';
      for (const small of this.#small) {
        small.globalCompositeOperation = 'copy';
        small.imageSmoothingQuality = 'high';
        small.drawImage(picture, 0, 0, small.canvas.width, small.canvas.height);
        small.globalCompositeOperation = 'destination-over';
        for (let times = 0; times < DOUBLINGS; times += 1) small.drawImage(small.canvas, 0, 0);
        context.drawImage(small.canvas, 0, 0, width, height);
      }
    }
    fillBehind(context, width, height);
  }
}

function fillBehind(context: OffscreenCanvasRenderingContext2D, width: number, height: number): void {
  context.globalCompositeOperation = 'destination-over';
  context.fillStyle = 'black';
  context.fillRect(0, 0, width, height);
}
