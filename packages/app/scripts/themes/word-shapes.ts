/** Words as outlines, for pictures and for decoration that nobody should read aloud. */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { coverageFont } from '@velmora/core/media/fonts/glyph-coverage';
import type { OpenedFont } from '@velmora/core/media/fonts/opened-font';
import type { DrawnShape, DrawnText, ThemeDesign } from './design.ts';

/**
 * Only these six weights have a file name of their own, so a style must ask for one of them
 * exactly: 650 is not rounded to a neighbour.
 */
const STATIC_WEIGHTS: Readonly<Record<number, string>> = {
  400: 'Regular',
  500: 'Medium',
  600: 'SemiBold',
  700: 'Bold',
  800: 'ExtraBold',
  900: 'Black',
};

/** The words on one line, as a browser sets them in the frame. `fonts` is the folder of the shipped fonts. */
export async function wordShape(
  words: DrawnText,
  { fonts, textStyles }: ThemeDesign,
  folder: string,
): Promise<DrawnShape> {
  const { font: role, ...style } = textStyles[words.style]!;
  // What the drawn words say themselves wins over their text style, since they are spread last;
  // the defaults fill what neither gives.
  const { size = 0, weight = 400, lineHeight = 1.2, tracking = 0, color = 'text' } = { ...style, ...words };
  const font = await openedFont(folder, fonts[role], weight);
  const scale = size / font.unitsPerEm;
  const { glyphs, positions, advanceWidth } = font.layout(words.text);
  const [left, top, width] = words.frame;
  // Tracking counts behind the last glyph too, as in the advance of `x` below. A frame 200 wide
  // with an advance of 120 and ten glyphs tracked by 2 leaves 60, so centred words start at 30.
  const room = width - advanceWidth * scale - glyphs.length * tracking * size;
  let x = words.align === 'center' ? room / 2 : words.align === 'right' ? room : 0;
  // The descent is negative. Size 100, line height 1.2, ascent 90 and descent -20 once scaled give
  // (120 + 70) / 2 = 95 below the top.
  const baseline = (lineHeight * size + (font.ascent + font.descent) * scale) / 2;
  const d = glyphs.map(({ path }, index) => {
    const start = x;
    x += positions[index]!.xAdvance * scale + tracking * size;
    // Arguments alternate between x and y. Fonts count y upwards and the picture downwards, hence
    // the subtraction.
    const placed = (value: number, at: number) =>
      Math.round((at % 2 === 0 ? start + value * scale : baseline - value * scale) * 100) / 100;
    return path.commands.map(({ command, args }) => LETTERS[command] + args.map(placed).join(' ')).join('');
  });
  return { kind: 'path', frame: [left, top, 0, 0], d: d.join(''), fill: color };
}

const LETTERS = { moveTo: 'M', lineTo: 'L', quadraticCurveTo: 'Q', bezierCurveTo: 'C', closePath: 'Z' } as const;

const opened = new Map<string, Promise<OpenedFont>>();

/**
 * Keeps the promise and not the font, so that calls made while a file is still being read share
 * that reading.
 */
function openedFont(folder: string, family: string, weight: number): Promise<OpenedFont> {
  const file = `${family.replaceAll(' ', '')}-${STATIC_WEIGHTS[weight]}.ttf`;
  const font = opened.get(file) ?? readFile(join(folder, file)).then(coverageFont);
  opened.set(file, font);
  return font;
}
