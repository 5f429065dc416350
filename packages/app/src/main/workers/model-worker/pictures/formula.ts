/**
 * Formulas as drawings. TeX is set in letters that come with the typesetter, as outlines: a formula looks the same on
 * every computer. Its ink is one colour, in whose place slides put their own.
 */
import { MathJaxNewcmFont } from '@mathjax/mathjax-newcm-font/mjs/svg.js';
import { liteAdaptor } from '@mathjax/src/mjs/adaptors/liteAdaptor.js';
import { RegisterHTMLHandler } from '@mathjax/src/mjs/handlers/html.js';
import { TeX } from '@mathjax/src/mjs/input/tex.js';
import '@mathjax/src/mjs/input/tex/ams/AmsConfiguration.js';
import '@mathjax/src/mjs/input/tex/boldsymbol/BoldsymbolConfiguration.js';
import '@mathjax/src/mjs/input/tex/textmacros/TextMacrosConfiguration.js';
import TexError from '@mathjax/src/mjs/input/tex/TexError.js';
import { mathjax } from '@mathjax/src/mjs/mathjax.js';
import { SVG } from '@mathjax/src/mjs/output/svg.js';
import { Resvg } from '@resvg/resvg-js';
import { thousandths } from '@velmora/core/base/numbers/rounding';
import { codePointNotation } from '@velmora/core/base/text/code-points';
import { segmenter } from '@velmora/core/base/text/segmenter';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { FORMULA_INK } from '@velmora/core/objects/paint/code-pictures';
import type { Element } from '@xmldom/xmldom';
import { loadLetters } from './formula-letters.ts';
import type { CodeDrawing } from './picture-requests.ts';
import { elements, readSvg, svgText, viewBoxOf } from './svg-tree.ts';

/** How large letters are in a formula that nobody has resized, in pixels. */
const SIZE = 48;
const UNITS_PER_EM = 1000;

const adaptor = liteAdaptor();
RegisterHTMLHandler(adaptor);
mathjax.asyncLoad = loadLetters;
const output = new SVG({ fontData: MathJaxNewcmFont, fontCache: 'local' });
/** In a diagram each letter is an outline of its own. */
const labelOutput = new SVG({ fontData: MathJaxNewcmFont, fontCache: 'none', linebreaks: { inline: false } });

/** Fails with a sentence for the author when the code can't be drawn. */
export async function latexPicture(code: string, { live = false } = {}): Promise<CodeDrawing> {
  const words = live ? text.pictureRender.preview : text.pictureRender;
  const invalid = INVALID.exec(code);
  if (invalid) throw new AuthorError(words.invalidCharacter(codePointNotation(invalid[0])));
  const svg = await typeset(code, output, true).catch((error: unknown) => {
    const reason = refusalOf(error);
    throw reason === undefined ? error : new AuthorError(words.latexRefused(reason));
  });
  if (svg.getAttribute('width') === '100%') throw new AuthorError(words.numbered);
  const missing = unknownLetters(svg);
  if (missing.length > 0) throw new AuthorError(words.lettersMissing(missing));

  const viewBox = viewBoxOf(svg.getAttribute('viewBox'));
  if (!viewBox) throw new Error('The typesetter drew a formula with no view box');
  clean(svg);
  const ink = new Resvg(svgText(svg), { font: { loadSystemFonts: false } }).getBBox();
  if (!ink) throw new AuthorError(words.drawsNothing);
  const [x, y, width, height] = boxAround(viewBox, ink);
  if (!(width > 0 && height > 0)) throw new Error('The typesetter drew a formula with no size');
  const size = { width: inPixels(width), height: inPixels(height) };
  svg.setAttribute('viewBox', `${x} ${y} ${width} ${height}`);
  svg.setAttribute('width', `${size.width}`);
  svg.setAttribute('height', `${size.height}`);
  return { svg: svgText(svg), ...size };
}

// eslint-disable-next-line no-control-regex
const INVALID = /[\u0000-\u0008\u000B\u000C\u000E-\u001F]/;

const inPixels = (length: number): number => thousandths((length / UNITS_PER_EM) * SIZE);

/** A formula among words, in thousandths of their size. Null when the code is none. */
export async function labelMath(code: string): Promise<Element | null> {
  try {
    const svg = await typeset(code, labelOutput, false);
    clean(svg);
    return svg;
  } catch (error) {
    if (refusalOf(error) === undefined) throw error;
    return null;
  }
}

/** Letters that the typesetter lacks are loaded while it works: it then begins again. */
async function typeset(code: string, to: typeof output, display: boolean): Promise<Element> {
  const input = new TeX({
    packages: ['base', 'ams', 'boldsymbol', 'textmacros'],
    ams: { multlineWidth: '0' },
    formatError: (_input: unknown, error: unknown) => {
      throw error;
    },
  });
  const document = mathjax.document('', { InputJax: input, OutputJax: to });
  const container = await mathjax.handleRetriesFor(() => {
    input.reset();
    return document.convert(code, { display });
  });
  const [svg] = adaptor.tags(container, 'svg');
  if (!svg) throw new Error('The typesetter drew no formula');
  // It numbers its documents. The same formula is the same text.
  return readSvg(adaptor.serializeXML(svg).replaceAll(/MJX-\d+-/g, 'MJX-'));
}

/** Why the author's code can't be set; nothing when the fault is another one. */
function refusalOf(error: unknown): string | undefined {
  if (error instanceof RangeError) return text.pictureRender.tooDeep; // the stack is full
  return error instanceof TexError ? error.message : undefined;
}

/** The typesetter writes them as words, for any font that may have them. */
function unknownLetters(svg: Element): string[] {
  const words = elements(svg).flatMap((each) => (each.localName === 'text' ? [each.textContent ?? ''] : []));
  const letters = words.flatMap((each) =>
    Array.from(segmenter('und', 'grapheme').segment(each), ({ segment }) => segment),
  );
  return [...new Set(letters.filter((letter) => letter.trim() !== ''))];
}

/** What only screen readers and the typesetter's own style sheet need goes; what that sheet would draw stays. */
function clean(svg: Element): void {
  svg.removeAttribute('style');
  for (const element of [svg, ...elements(svg)]) {
    const rule = ruleLook(element);
    for (const { name } of Array.from(element.attributes)) {
      if (/^(?:role|focusable|class|aria-.*|data-.*)$/.test(name)) element.removeAttribute(name);
      else if (element.getAttribute(name) === 'currentColor') element.setAttribute(name, FORMULA_INK);
    }
    for (const [name, value] of Object.entries(rule)) element.setAttribute(name, value);
  }
}

/** The lines of a table, and the frame around it. */
function ruleLook(element: Element): Readonly<Record<string, string>> {
  const isRule = element.localName === 'line' && element.hasAttribute('data-line');
  const isFrame = element.localName === 'rect' && element.hasAttribute('data-frame');
  if (!isRule && !isFrame) return {};
  const kinds = (element.getAttribute('class') ?? '').split(' ');
  return {
    'stroke-width': '70',
    fill: 'none',
    ...(kinds.includes('mjx-dashed') && { 'stroke-dasharray': '140' }),
    ...(kinds.includes('mjx-dotted') && { 'stroke-linecap': 'round', 'stroke-dasharray': '0,140' }),
  };
}

type Box = readonly [x: number, y: number, width: number, height: number];

/** Ink can overhang the box in which the typesetter set it. */
function boxAround([x, y, width, height]: Box, ink: { x: number; y: number; width: number; height: number }): Box {
  const left = Math.min(x, Math.floor(ink.x));
  const top = Math.min(y, Math.floor(ink.y));
  const right = Math.max(x + width, Math.ceil(ink.x + ink.width));
  const bottom = Math.max(y + height, Math.ceil(ink.y + ink.height));
  return [left, top, right - left, bottom - top];
}
