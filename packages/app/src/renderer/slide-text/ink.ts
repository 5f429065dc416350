/**
 * The ink of letters: the pixels that they cover. A line is higher than most letters, and some reach out of it.
 *
 * Browsers measure ink in whole pixels of an upright text. That is enough while the text is drawn no larger; otherwise
 * the letters are drawn and their pixels read.
 */
import { BoundedCache } from '@velmora/core/base/caches/bounded-cache';
import { segmenter } from '@velmora/core/base/text/segmenter';
import { InkScanner, inkBounds, type InkBox } from './ink-scanner.ts';
import { setFont, type TextOutline, type TextRun } from './text-run.ts';
import { isUpright, type LinearMap } from './transform-chain.ts';

export interface InkMeasure {
  /** From where the text begins on its line; null for letters without any. */
  readonly ink: InkBox | null;
  /** How far the line goes on with these letters. */
  readonly advance: number;
  /** Of the font's line. */
  readonly ascent: number;
  readonly descent: number;
  /** The same as the page lays it out, in whole pixels of the screen. */
  readonly device: { readonly ascent: number; readonly descent: number };
}

export interface InkOptions {
  /** How the letters are turned and scaled; their ink is told as it is then. */
  readonly linear?: LinearMap;
  readonly outline?: TextOutline | null;
  /** Only the ink between these places on the line. */
  readonly range?: readonly [from: number, to: number];
}

/** Answers null where the browser has nothing to draw on. */
export type InkMeasurer = (text: string, run: TextRun, options?: InkOptions) => InkMeasure | null;

/** Pixels that are read for each one of the text. */
const BASE_SCALE = 2;
/** In pixels that are read: letters can stand between two of them. */
const RASTER_MARGIN = 0.5;
const UPRIGHT: LinearMap = [1, 0, 0, 1];

/** Made anew for each pass of measuring, it notices fonts that have come. What was measured is kept until then. */
export function createInkMeasurer(document: Document): InkMeasurer {
  const known = inkOf.get(document);
  const fonts = fontState(document);
  const ink = known?.fonts === fonts ? known : new DocumentInk(fonts, known?.context ?? drawingContext(document));
  inkOf.set(document, ink);
  return (text, run, options = {}) => ink.measure(text, run, options);
}

const inkOf = new WeakMap<Document, DocumentInk>();

function drawingContext(document: Document): CanvasRenderingContext2D | null {
  return document.createElement('canvas').getContext('2d', { willReadFrequently: true });
}

function fontState({ fonts }: Document): string {
  let loaded = 0;
  for (const { status } of fonts) if (status === 'loaded') loaded += 1;
  return `${fonts.size} ${loaded} ${fonts.status}`;
}

class DocumentInk {
  readonly #measures = new BoundedCache<string, InkMeasure>(4000);
  readonly #scanners = new BoundedCache<string, InkScanner>(64);
  readonly #colored = new BoundedCache<string, boolean>(4000);

  constructor(
    readonly fonts: string,
    readonly context: CanvasRenderingContext2D | null,
  ) {}

  measure(text: string, run: TextRun, options: InkOptions): InkMeasure | null {
    const { context } = this;
    if (!context) return null;
    const { linear, outline, range } = options;
    const font = Object.values(run).join(' ');
    const key = [font, linear?.join(' ') ?? 'measured', outlineKey(outline), range?.join(' ') ?? '', text].join('\n');
    return this.#measures.get(key, () => {
      const { ink, ...line } = measured(context, text, run);
      const letters: Letters = { context, text, run, font, ink };
      const device = measured(context, text, run, run.ratio);
      return {
        ...line,
        ink: this.#inkOf(letters, options),
        device: { ascent: device.ascent / run.ratio, descent: device.descent / run.ratio },
      };
    });
  }

  #inkOf(letters: Letters, { linear, outline = null, range }: InkOptions): InkBox | null {
    const { ink } = letters;
    if (!linear && !range) return hasSize(ink) ? ink : null;
    const map = linear ?? UPRIGHT;
    const enlargement = enlargementOf(map);
    const isMeasured = !range && !outline && isUpright(map) && enlargement <= 1 && !this.#drawsColor(letters);
    if (isMeasured) return hasSize(ink) ? scaled(ink, enlargement) : null;
    const scanner = this.#scannerOf(letters, outline, rasterScale(enlargement, map));
    return inkBounds(scanner, range ?? [scanner.room.left, scanner.room.right], map, RASTER_MARGIN);
  }

  #scannerOf({ context, text, run, font, ink }: Letters, outline: TextOutline | null, scale: number): InkScanner {
    const key = [font, scale, outlineKey(outline), text].join('\n');
    return this.#scanners.get(key, () => new InkScanner(context, text, run, outline, ink, scale));
  }

  /** What the browser measures of letters that are pictures isn't what it draws. */
  #drawsColor({ context, text, run, font }: Letters): boolean {
    for (const { segment } of segmenter('und', 'grapheme').segment(text)) {
      const isColored = this.#colored.get(`${font}\n${segment}`, () => {
        const { ink } = measured(context, segment, run);
        const scanner = new InkScanner(context, segment, run, null, ink, 1, true);
        scanner.read(0, scanner.tops.length);
        return scanner.colored;
      });
      if (isColored) return true;
    }
    return false;
  }
}

interface Letters {
  readonly context: CanvasRenderingContext2D;
  readonly text: string;
  readonly run: TextRun;
  readonly font: string;
  readonly ink: InkBox;
}

function measured(context: CanvasRenderingContext2D, text: string, run: TextRun, scale = 1) {
  setFont(context, run, scale);
  const metrics = context.measureText(text);
  return {
    advance: metrics.width,
    ascent: metrics.fontBoundingBoxAscent,
    descent: metrics.fontBoundingBoxDescent,
    ink: {
      left: -metrics.actualBoundingBoxLeft,
      top: -metrics.actualBoundingBoxAscent,
      right: metrics.actualBoundingBoxRight,
      bottom: metrics.actualBoundingBoxDescent,
    },
  };
}

const outlineKey = (outline: TextOutline | null | undefined): string =>
  outline ? `${outline.weight} ${outline.join} ${outline.limit}` : '';

const enlargementOf = ([a, b, c, d]: LinearMap): number => Math.max(Math.hypot(a, b), Math.hypot(c, d));

/** Sizes that are near to each other share a picture. */
function rasterScale(enlargement: number, map: LinearMap): number {
  if (!isUpright(map)) return Number((BASE_SCALE * enlargement).toPrecision(3));
  return BASE_SCALE * (enlargement > 1.001 ? 2 ** Math.ceil(Math.log2(enlargement)) : 1);
}

const hasSize = ({ left, top, right, bottom }: InkBox): boolean => left < right && top < bottom;

const scaled = ({ left, top, right, bottom }: InkBox, by: number): InkBox => ({
  left: left * by,
  top: top * by,
  right: right * by,
  bottom: bottom * by,
});
