/**
 * Makes the letters of a printed file those of real fonts. The browser draws most of them one by one, which print shops
 * refuse and readers warn of, and in which some find no spaces between words.
 */
import { dataOf, type PdfContent, type PdfPart, readPdf, withData, writtenPdf } from '../pdf-objects.ts';
import { embeddedFonts } from './drawn-fonts.ts';
import { silentFonts } from './joined-letters.ts';
import type { PrintedFonts, PrintedLetter } from './printed-letter.ts';
import { withWholeLines } from './text-lines.ts';
import { readLetterTexts } from './unicode-map.ts';

type Objects = PdfContent['objects'];

export function withPrintLetters(pdf: Uint8Array): Uint8Array {
  const content = readPdf(pdf);
  const { letters, objects: fonts, left } = embeddedFonts(content.objects);
  const copied = copiedFonts(content.objects);
  const silent = silentFonts(content.objects, Math.max(...content.objects.keys(), ...fonts.keys()) + 1);
  const printed: PrintedFonts = {
    digits: (font) => (copied.has(font) || silent.added.has(font) ? 4 : 2),
    letter: (font, code) =>
      letters.get(font)?.get(code) ?? copied.get(font)?.(code) ?? drawnLetter(font, code, content),
    silent: (font) => silent.numbers.get(font),
  };
  const written = new Map<number, PdfPart>();
  const pages = pageContents(content.objects);
  for (const [number, part] of content.objects) {
    if (left.has(number)) continue;
    const isDrawn = pages.has(number) || /\/Subtype \/Form|\/PatternType 1/.test(part.head);
    const data = isDrawn ? withWholeLines(dataOf(part).toString('latin1'), printed) : '';
    if (data === undefined) return pdf; // another way of writing texts: better as the browser made it
    const head = withWholeWidths(withNewFonts(part.head, letters, silent.numbers));
    written.set(number, isDrawn ? withData({ ...part, head }, Buffer.from(data, 'latin1')) : { ...part, head });
  }
  return writtenPdf({ ...content, objects: new Map([...written, ...fonts, ...silent.added]) });
}

const pageContents = (objects: Objects): ReadonlySet<number> =>
  new Set([...objects.values()].flatMap(({ head }) => Number(/\/Contents (\d+) 0 R/.exec(head)?.[1]) || []));

/** Pages and drawings list their fonts by name. */
function withNewFonts(
  head: string,
  letters: ReadonlyMap<number, ReadonlyMap<number, PrintedLetter>>,
  silent: ReadonlyMap<number, number>,
): string {
  return head.replaceAll(/\/Font <<([^>]*)>>/g, (_, list: string) => {
    const numbers = Array.from(list.matchAll(/(\d+) 0 R/g), ([, number]) => Number(number));
    const now = numbers.flatMap((number) => [...(letters.get(number)?.values() ?? [{ font: number }])]);
    const fonts = [...new Set(now.flatMap(({ font }) => [font, silent.get(font) ?? font]))];
    return `/Font <<${fonts.map((font) => `/F${font} ${font} 0 R`).join('\n')}>>`;
  });
}

// Fonts that the browser copied

const WIDTHS = /\/W \[((?:[^[\]]|\[[^\]]*\])*)\]/;

/** By their numbers, the letters of fonts with two bytes for each. */
function copiedFonts(objects: Objects): ReadonlyMap<number, (code: number) => PrintedLetter> {
  const fonts = [...objects].filter(([, { head }]) => head.includes('/Subtype /Type0'));
  return new Map(
    fonts.map(([font, { head }]) => {
      const { head: facts = '' } = objects.get(Number(/\/DescendantFonts \[(\d+)/.exec(head)?.[1])) ?? {};
      const texts = objects.get(Number(/\/ToUnicode (\d+)/.exec(head)?.[1]));
      const textOf = texts && readLetterTexts(dataOf(texts).toString('latin1'));
      const widths = letterWidths(WIDTHS.exec(facts)?.[1] ?? '');
      const usual = Number(/\/DW (\S+?)[\s/>]/.exec(`${facts} `)?.[1] ?? 1000);
      const letter = (code: number): PrintedLetter => {
        const advance = widths.get(code) ?? usual;
        return { font, code, advance, width: Math.round(advance), isBlank: textOf?.get(code) === '0020' };
      };
      return [font, letter];
    }),
  );
}

/** Either a code and the widths from there on, or two codes and the width of all between them. */
function letterWidths(list: string): ReadonlyMap<number, number> {
  const widths = new Map<number, number>();
  for (const [, first, several, last, width] of list.matchAll(/(\d+)\s*(?:\[([^\]]*)\]|\s(\d+)\s+(\S+))/g)) {
    if (several === undefined) {
      for (let code = Number(first); code <= Number(last); code += 1) widths.set(code, Number(width));
    } else {
      several
        .trim()
        .split(/\s+/)
        .forEach((each, index) => widths.set(Number(first) + index, Number(each)));
    }
  }
  return widths;
}

const withWholeWidths = (head: string): string =>
  head.replace(WIDTHS, (list) => list.replaceAll(/\d*\.\d+/g, (width) => String(Math.round(Number(width)))));

/** Of a font that stays as it is, such as one in colours. */
function drawnLetter(font: number, code: number, { objects }: PdfContent): PrintedLetter | undefined {
  const { head = '' } = objects.get(font) ?? {};
  const unit = 1000 * Number(/\/FontMatrix \[(\S+)/.exec(head)?.[1]);
  const first = Number(/\/FirstChar (\d+)/.exec(head)?.[1]);
  const width = /\/Widths \[([^\]]*)\]/.exec(head)?.[1]?.split(' ')[code - first];
  if (!width) return undefined;
  const advance = Number(width) * unit;
  return { font, code, advance, width: advance, isBlank: false };
}
