/**
 * Diagrams as drawings. Their library lays them out with the fonts of the theme; then words become outlines and colours
 * become inks, so that the picture needs nothing else and follows the colours of its slide.
 */
import { Resvg } from '@resvg/resvg-js';
import { thousandths } from '@velmora/core/base/numbers/rounding';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { createMermaid, MermaidError, type InitializeConfig, type RenderResult } from 'mermaid';
import { PaintInks } from './diagram-inks.ts';
import { layeredDiagram } from './diagram-layers.ts';
import { diagramMarks, type WrittenPaint } from './diagram-marks.ts';
import { LabelFonts, LABEL_SIZE } from './label-fonts.ts';
import { labelFormulas } from './label-formulas.ts';
import type { CodeDrawing, DiagramFonts } from './picture-requests.ts';
import { elements, readSvg, viewBoxOf } from './svg-tree.ts';
import { withUtcDates } from './utc-date.ts';

/** Letters in a diagram are smaller than those of slides. */
const SCALE = 1.75;

const mermaid = createMermaid();
const formulas = labelFormulas();
const ready = mermaid.registerPlugins([formulas.extension]);

/** Fails with a sentence for the author when the code can't be drawn. Its `letters` are those that no font has. */
export async function mermaidPicture(code: string, given: DiagramFonts, { live = false } = {}): Promise<CodeDrawing> {
  const words = live ? text.pictureRender.preview : text.pictureRender;
  const fonts = await LabelFonts.open(given);
  if (!fonts) throw new AuthorError(words.diagramFontMissing(given.labelFont));
  await ready;
  const { svg, authored } = await drawn(code, fonts).catch((error: unknown) => {
    if (!(error instanceof MermaidError) || error.code === 'INTERNAL') throw error;
    throw new AuthorError(words.mermaidRefused(error.shortMessage, error.line));
  });
  const root = readSvg(svg.svg);
  if (elements(root).some(({ localName }) => localName === 'image')) throw new AuthorError(words.diagramImage);

  const marks = diagramMarks(root, { fonts, variables: variablesOf(root.getAttribute('style') ?? '') });
  const { missing } = fonts;
  if (missing.length > 0) {
    throw Object.assign(new AuthorError(words.diagramLettersMissing(missing)), { letters: missing });
  }
  const [x, y, width, height] = viewBoxOf(root.getAttribute('viewBox')) ?? [0, 0, svg.width, svg.height];
  const page = { box: { x, y, width, height }, scale: SCALE };
  const picture = layeredDiagram(marks, new PaintInks(code, authored), page);
  if (!new Resvg(picture, { font: { loadSystemFonts: false } }).getBBox()) {
    throw new AuthorError(words.diagramDrawsNothing);
  }
  return { svg: picture, width: thousandths(width * SCALE), height: thousandths(height * SCALE) };
}

async function drawn(code: string, fonts: LabelFonts) {
  const options = { config: settings(fonts), now: 0 };
  await mermaid.prepare(code, options);
  const { config } = await mermaid.parse(code);
  const draw = (): RenderResult => withUtcDates(() => mermaid.renderSync(code, options));
  const first = formulas.recording(draw);
  const svg = first.formulas.length > 0 ? await formulas.drawing(first.formulas, draw) : first.result;
  return { svg, authored: new Set(Object.keys(config.themeVariables ?? {})) };
}

function settings(fonts: LabelFonts): InitializeConfig {
  const { font } = fonts.primary({ bold: false, italic: false });
  const em = (length: number, size: number) => (length / font.unitsPerEm) * size;
  return {
    theme: 'base',
    secure: ['theme', 'look', 'layout'], // the code may name them: they are ours
    themeVariables: { fontSize: `${LABEL_SIZE}px` },
    measurer: {
      id: `velmora ${fonts.id}`,
      width: (words, { size, weight }, style) => {
        const isSmall = (style & (SUB | SUP)) !== 0;
        const bold = weight >= 600 || (style & BOLD) !== 0;
        return fonts.width(words, isSmall ? size / SMALLER : size, { bold, italic: (style & ITALIC) !== 0 });
      },
      metrics: ({ size }) => ({
        ascent: em(font.ascent, size),
        descent: em(-font.descent, size),
        lineHeight: em(font.ascent - font.descent + font.lineGap, size),
      }),
    },
  };
}

/** How the library marks the style of words, and how much smaller raised ones are. */
const [BOLD, ITALIC, SUB, SUP] = [1, 2, 8, 16];
const SMALLER = 1.2;

/** The root's style names the colours of the library's theme, and shorter names for them. */
function variablesOf(style: string): ReadonlyMap<string, WrittenPaint> {
  const variables = new Map<string, WrittenPaint>();
  const written = declarations(style);
  for (const [variable, value] of written) {
    const themed = /^var\(--mermaid-(\w+),(.*)\)$/.exec(value);
    const name = themed?.[1];
    let plain = themed?.[2] ?? value;
    for (let depth = 0; depth < 8; depth++) {
      const next = /^var\((--_\w+)\)$/.exec(plain)?.[1];
      const of = next === undefined ? undefined : written.get(next);
      if (of === undefined) break;
      plain = /^var\(--mermaid-\w+,(.*)\)$/.exec(of)?.[1] ?? of;
    }
    variables.set(variable, { name, value: plain });
  }
  return variables;
}

function declarations(style: string): ReadonlyMap<string, string> {
  return new Map(
    style.split(';').flatMap((declaration) => {
      const [, name, value] = /^\s*(--[\w-]+):(.*)$/s.exec(declaration) ?? [];
      return name === undefined || value === undefined ? [] : [[name, value.trim()] as const];
    }),
  );
}
