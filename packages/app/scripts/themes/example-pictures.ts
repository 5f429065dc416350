/**
 * The pictures of the example presentations. Some are shapes on a colour, others scenes that the designer's program
 * paints on a canvas; a browser makes image files of both.
 */
import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { chromium, type Browser } from 'playwright';
import { findBrowser } from '../../../shell/src/find-programs.mjs';
import type { DrawnFill, DrawnPicture, DrawnShape, ThemeDesign } from './design.ts';
import { wordShape } from './word-shapes.ts';

/** Paints a scene over the canvas; runs in the page. `grain` is how coarse it looks. */
type Paint = (canvas: unknown, scene: string, grain: number) => void;

/** Pixels of the longer side: shapes are drawn larger than they were designed, as far as a screen shows it. */
const WIDEST = 1920;
/** Fine enough to look like a photograph, and small in a file. */
const GRAIN = 5;

/** Other words would stay English in the examples of all languages. */
const isFigure = (words: string): boolean => /^\d+$/.test(words);

export class PicturePainter {
  readonly #browser: Browser;
  readonly #paint: Paint | undefined;

  private constructor(browser: Browser, paint: Paint | undefined) {
    this.#browser = browser;
    this.#paint = paint;
  }

  /** `drawings` may hold the program that paints scenes, `pictures.mjs`. */
  static async start(drawings: string): Promise<PicturePainter> {
    const program = join(drawings, 'pictures.mjs');
    const { paint }: { paint?: Paint } = existsSync(program) ? await import(pathToFileURL(program).href) : {};
    return new PicturePainter(await chromium.launch({ executablePath: findBrowser() ?? 'chromium' }), paint);
  }

  close(): Promise<void> {
    return this.#browser.close();
  }

  /** A JPEG file of a painted scene, or a PNG file of shapes. */
  async picture(
    { size, drawn, fill, shapes = [] }: DrawnPicture,
    design: ThemeDesign,
    fonts: string,
  ): Promise<Uint8Array> {
    const { schemes } = design;
    const [width, height] = size;
    const context = await this.#browser.newContext({
      viewport: { width, height },
      deviceScaleFactor: drawn ? 1 : Math.min(2, WIDEST / Math.max(width, height)),
    });
    try {
      const page = await context.newPage();
      const style = '<style>*{margin:0}body{overflow:hidden}div,svg{position:absolute}</style>';
      if (drawn === undefined) {
        const background = cssFill(fill ?? 'background', schemes.light);
        const drawnShapes = await Promise.all(
          shapes
            .filter((shape) => shape.kind !== 'text' || isFigure(shape.text))
            .map((shape) => (shape.kind === 'text' ? wordShape(shape, design, fonts) : shape)),
        );
        const inside = drawnShapes.map((shape) => shapeMarkup(shape, schemes.light)).join('');
        await page.setContent(`${style}<body style="background:${background};height:100vh">${inside}</body>`);
        return await page.screenshot({ type: 'png' });
      }
      if (!this.#paint) throw new Error(`There is no program that paints “${drawn}”`);
      const canvas = `<canvas width="${width}" height="${height}" style="display:block"></canvas>`;
      const words = [drawn, GRAIN].map((word) => JSON.stringify(word)).join(', ');
      const script = `(${this.#paint.toString()})(document.querySelector('canvas'), ${words})`;
      await page.setContent(`${style}${canvas}<script>${script}</script>`);
      return await page.screenshot({ type: 'jpeg', quality: 80 });
    } finally {
      await context.close();
    }
  }
}

type Colors = Readonly<Record<string, string>>;

function shapeMarkup(
  { kind, frame, fill, opacity = 1, radius, stroke, width = 2, d, cap }: DrawnShape,
  colors: Colors,
): string {
  const [x, y, wide, high] = frame;
  const place = `left:${x}px;top:${y}px`;
  if (kind === 'rect' || kind === 'ellipse') {
    const border = stroke ? `;box-shadow:inset 0 0 0 ${width}px ${colorOf(stroke, colors)}` : '';
    const paint = fill === undefined ? '' : `;background:${cssFill(fill, colors, opacity)}`;
    const corners = kind === 'ellipse' ? '50%' : `${radius ?? 0}px`;
    return `<div style="${place};width:${wide}px;height:${high}px;border-radius:${corners}${paint}${border}"></div>`;
  }
  const line = kind === 'line' ? `M0 0L${wide} ${high}` : d;
  const ink = typeof fill === 'string' ? colorOf(fill, colors) : 'none';
  const outline = stroke ? ` stroke="${colorOf(stroke, colors)}" stroke-width="${width}"` : '';
  const ends = cap ? ` stroke-linecap="${cap}" stroke-linejoin="round"` : '';
  return `<svg style="${place};overflow:visible" width="1" height="1" opacity="${opacity}"><path d="${line}" fill="${ink}"${outline}${ends}/></svg>`;
}

function cssFill(fill: DrawnFill, colors: Colors, opacity = 1): string {
  if (typeof fill === 'string') return colorOf(fill, colors, opacity);
  const stops = fill.stops.map(([color, at, part = 1]) => `${colorOf(color, colors, part * opacity)} ${at * 100}%`);
  if (fill.gradient === 'linear') return `linear-gradient(${fill.angle ?? 180}deg, ${stops.join(', ')})`;
  const [x, y] = (fill.center ?? [0.5, 0.5]).map((at) => `${at * 100}%`);
  return `radial-gradient(farthest-corner at ${x} ${y}, ${stops.join(', ')})`;
}

/** A role of the scheme, or a hex colour. */
function colorOf(color: string, colors: Colors, opacity = 1): string {
  const hex = color.startsWith('#') ? color : colors[color];
  if (!hex) throw new Error(`No color “${color}”`);
  const alpha = Math.round(opacity * 255)
    .toString(16)
    .padStart(2, '0');
  return opacity === 1 ? hex : `${hex}${alpha}`;
}
