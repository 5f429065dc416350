/**
 * Where letters have ink, read off a picture of them. Browsers tell it only in whole pixels and only for upright letters.
 *
 * The picture is drawn and read in columns as they are asked for, each of them once, and never kept.
 */
import { mapped, type LinearMap } from './transform-chain.ts';
import { setFont, type TextOutline, type TextRun } from './text-run.ts';

/** From the point where the letters begin on their line. */
export interface InkBox {
  readonly left: number;
  readonly top: number;
  readonly right: number;
  readonly bottom: number;
}

/** The sides of a picture that browsers draw without trouble. */
const RASTER_LIMIT = 2048;

export class InkScanner {
  /** All that the letters can cover. */
  readonly room: InkBox;
  /** Pixels of the picture for each pixel of the text. */
  readonly scale: number;
  /** For each column its first row with ink, or -1. */
  readonly tops: Int32Array;
  /** For each column the row after its last one with ink. */
  readonly bottoms: Int32Array;
  /** Whether any letter that was read has a colour of its own, as emoji have. */
  colored = false;
  readonly #rows: number;
  readonly #isRead: Uint8Array;

  /** @param inkBox what the browser tells of the letters, without their outline */
  constructor(
    readonly context: CanvasRenderingContext2D,
    readonly letters: string,
    readonly run: TextRun,
    readonly outline: TextOutline | null,
    inkBox: InkBox,
    scale: number,
    readonly readsColor = false,
  ) {
    const reach = 1 + outlineReach(outline); // whole pixels may be rounded off
    this.room = {
      left: inkBox.left - reach,
      top: inkBox.top - reach,
      right: inkBox.right + reach,
      bottom: inkBox.bottom + reach,
    };
    const height = this.room.bottom - this.room.top;
    this.scale = Math.min(scale, RASTER_LIMIT / height);
    const columns = Math.ceil((this.room.right - this.room.left) * this.scale);
    this.#rows = Math.ceil(height * this.scale);
    this.tops = new Int32Array(columns).fill(-1);
    this.bottoms = new Int32Array(columns);
    this.#isRead = new Uint8Array(columns);
  }

  read(from: number, to: number): void {
    for (let start = from; start < to;) {
      if (this.#isRead[start]) {
        start += 1;
        continue;
      }
      let end = start + 1;
      while (end < to && !this.#isRead[end] && end - start < RASTER_LIMIT) end += 1;
      this.#render(start, end);
      this.#isRead.fill(1, start, end);
      start = end;
    }
  }

  #render(start: number, end: number): void {
    const { context, letters, outline, scale, room } = this;
    const { canvas } = context;
    const width = end - start;
    canvas.width = width;
    canvas.height = this.#rows;
    context.setTransform(scale, 0, 0, scale, -room.left * scale - start, -room.top * scale);
    setFont(context, this.run);
    if (outline) {
      context.lineWidth = outline.weight;
      context.lineJoin = outline.join;
      context.miterLimit = outline.limit;
      context.strokeText(letters, 0, 0);
    }
    context.fillText(letters, 0, 0);
    const pixels = context.getImageData(0, 0, width, this.#rows).data;
    canvas.width = 0;
    canvas.height = 0;

    for (let row = 0, at = 0; row < this.#rows; row += 1) {
      for (let column = start; column < end; column += 1, at += 4) {
        if (pixels[at + 3] === 0) continue;
        if (this.tops[column] === -1) this.tops[column] = row;
        this.bottoms[column] = row + 1;
        // Letters are drawn in black.
        if (this.readsColor && (pixels[at]! > 0 || pixels[at + 1]! > 0 || pixels[at + 2]! > 0)) this.colored = true;
      }
    }
  }
}

/** The corners of an outline reach out furthest. */
function outlineReach(outline: TextOutline | null): number {
  if (!outline) return 0;
  return (outline.weight / 2) * (outline.join === 'miter' ? Math.max(1, outline.limit) : 1);
}

/**
 * The smallest box around the ink between two places on the line, once the map has turned and scaled it.
 *
 * @param margin in pixels of the picture, on every side
 * @returns null without any ink
 */
export function inkBounds(
  scanner: InkScanner,
  [from, to]: readonly [from: number, to: number],
  linear: LinearMap,
  margin: number,
): InkBox | null {
  const { room, scale, tops, bottoms } = scanner;
  const first = Math.max(0, Math.floor((from - room.left) * scale));
  const last = Math.min(tops.length, Math.ceil((to - room.left) * scale));
  scanner.read(first, last);
  let [left, top, right, bottom] = [Infinity, Infinity, -Infinity, -Infinity];
  for (let column = first; column < last; column += 1) {
    if (tops[column] === -1) continue;
    for (const across of [column - margin, column + 1 + margin]) {
      for (const down of [tops[column]! - margin, bottoms[column]! + margin]) {
        const [x, y] = mapped(linear, room.left + across / scale, room.top + down / scale);
        [left, top, right, bottom] = [Math.min(left, x), Math.min(top, y), Math.max(right, x), Math.max(bottom, y)];
      }
    }
  }
  return left < right ? { left, top, right, bottom } : null;
}
