/**
 * The texts of a page, which the browser writes letter by letter. Here the letters of a line are shown together, each
 * where it stood: some readers pass over a text that is only a blank, and would give words without spaces.
 */
import { withLettersApart } from './joined-letters.ts';
import type { PlacedLetter, PrintedFonts } from './printed-letter.ts';
import { digits } from './unicode-map.ts';

/** @returns nothing when a text is written in a way that isn't known here */
export function withWholeLines(content: string, fonts: PrintedFonts): string | undefined {
  let isKnown = true;
  const written = content.replaceAll(/^BT\n(.*?)^ET$/gms, (text, inside: string) => {
    const items = readText(inside, fonts);
    isKnown &&= items !== undefined;
    return items ? `BT\n${writtenText(items, fonts)}ET` : text;
  });
  return isKnown ? written : undefined;
}

/** A font, a frame, a step, letters, or a mark around letters that says what they are. */
const STATEMENT =
  /\/F(\d+) (\S+) Tf\s|(\S+) (\S+) (\S+) (\S+) (\S+) (\S+) Tm\s|(\S+) (\S+) Td\s|<([\dA-F]*)> Tj\s|((?:EMC|\/Span<<.*?>> BDC|\/\w+ BMC)\s)/sy;

function readText(text: string, fonts: PrintedFonts): readonly (PlacedLetter | string)[] | undefined {
  const items: (PlacedLetter | string)[] = [];
  let [font, size] = [0, 0];
  let frame: readonly number[] = [];
  let [lineX, y, x] = [0, 0, 0];
  STATEMENT.lastIndex = 0;
  while (STATEMENT.lastIndex < text.length) {
    const found = STATEMENT.exec(text);
    if (!found) return undefined;
    const [, fontName, fontSize, ...others] = found;
    const [stepX, stepY, codes, mark] = others.slice(6);
    if (fontName) [font, size] = [Number(fontName), Number(fontSize)];
    else if (others[0]) [frame, lineX, y, x] = [others.slice(0, 6).map(Number), 0, 0, 0];
    else if (stepX) {
      lineX += Number(stepX);
      y += Number(stepY);
      x = lineX;
    } else if (mark) items.push(mark);
    for (const code of codes?.match(new RegExp(`.{${fonts.digits(font)}}`, 'g')) ?? []) {
      const letter = fonts.letter(font, Number.parseInt(code, 16));
      if (!letter) return undefined;
      items.push({ ...letter, frame, size, x, y });
      x += (letter.advance / 1000) * size;
    }
  }
  return withLettersApart(items, fonts);
}

/** Letters of this size, in points, would visibly move by half a thousandth of it. */
const LARGE = 40;

function writtenText(items: readonly (PlacedLetter | string)[], fonts: PrintedFonts): string {
  let written = '';
  let before: PlacedLetter | undefined;
  /** Where the next letter would stand by itself. */
  let pen = 0;
  for (let index = 0; index < items.length; index += 1) {
    const first = items[index]!;
    if (typeof first === 'string') {
      written += first;
      continue;
    }
    if (first.share !== undefined) {
      written += unseenLetter(first, fonts);
      before = undefined;
      continue;
    }
    const line = [first];
    while (isBeside(first, items[index + 1])) line.push(items[(index += 1)] as PlacedLetter);
    const { frame, size, font, x, y } = first;
    if (font !== before?.font || size !== before.size) written += `/F${font} ${size} Tf\n`;
    if (frame !== before?.frame || y !== before.y) {
      written += `${frameAt(frame, x, y)} Tm\n`;
      pen = x;
    }
    // Two blanks, one upon the other, are more than a blank.
    if (line.every(({ isBlank }) => isBlank)) line.push({ ...line.at(-1)!, x: line.at(-1)!.x + size / 100 });
    let codes = '';
    for (const letter of line) {
      const back = Number((((pen - letter.x) / size) * 1000).toFixed(size > LARGE ? 1 : 0));
      if (back !== 0) codes += `>${back}<`;
      codes += digits(letter.code, fonts.digits(font));
      pen += ((letter.width - back) / 1000) * size;
    }
    written += `[<${codes}>] TJ\n`.replace('<>', '');
    before = first;
  }
  return written;
}

function unseenLetter({ font, size, frame, x, y, code, share = 1 }: PlacedLetter, fonts: PrintedFonts): string {
  const place = `/F${font} ${size} Tf\n${frameAt(frame, x, y)} Tm\n`;
  return `${place}3 Tr ${Number((100 * share).toFixed(3))} Tz\n<${digits(code, fonts.digits(font))}> Tj\n0 Tr 100 Tz\n`;
}

const isBeside = (one: PlacedLetter, other: PlacedLetter | string | undefined): boolean =>
  typeof other === 'object' &&
  other.font === one.font &&
  other.size === one.size &&
  other.frame === one.frame &&
  other.y === one.y;

/** The same frame, moved within itself. */
function frameAt([a = 0, b = 0, c = 0, d = 0, e = 0, f = 0]: readonly number[], x: number, y: number): string {
  return [a, b, c, d, a * x + c * y + e, b * x + d * y + f].map((each) => Number(each.toFixed(5))).join(' ');
}
