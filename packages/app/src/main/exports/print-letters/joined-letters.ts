/**
 * Arabic letters that are drawn as one, such as both of "لا", and those with a mark above them. The browser names them in
 * one piece, from right to left, while all other letters stand in the file from left to right: readers that turn lines
 * around would find "إىل" where "إلى" stands. Here each letter is named by itself, in its share of the room.
 */
import { holdsRightToLeftLetters } from '@velmora/core/base/text/writing-direction';
import { dataOf, type PdfContent, type PdfPart, pdfStream } from '../pdf-objects.ts';
import type { PlacedLetter, PrintedFonts } from './printed-letter.ts';
import { readLetterTexts, writtenLetterTexts } from './unicode-map.ts';

type Item = PlacedLetter | string;

/** Several characters in one piece, as hexadecimal UTF-16. */
const NAMED = /^\/Span<<\/ActualText <FEFF((?:[\dA-F]{4}){2,})> >> BDC\s$/;

export function withLettersApart(items: readonly Item[], fonts: PrintedFonts): Item[] {
  const apart: Item[] = [];
  for (let index = 0; index < items.length; index += 1) {
    const item = items[index]!;
    const texts = typeof item === 'string' ? NAMED.exec(item)?.[1]!.match(/.{4}/g) : undefined;
    const drawn = texts ? lettersFrom(items, index + 1) : [];
    const pieces = texts?.some(isArabic) ? lettersApart(texts, drawn, fonts) : undefined;
    apart.push(...(pieces ?? [item]));
    if (pieces) index += drawn.length + 1; // and the end of the piece
  }
  return apart;
}

function lettersFrom(items: readonly Item[], start: number): PlacedLetter[] {
  const letters: PlacedLetter[] = [];
  for (let index = start; typeof items[index] === 'object'; index += 1) letters.push(items[index] as PlacedLetter);
  return letters;
}

/** The last letter stands on the left, with all that is drawn. Unseen copies tell where each of them is. */
function lettersApart(
  texts: readonly string[],
  drawn: readonly PlacedLetter[],
  fonts: PrintedFonts,
): Item[] | undefined {
  const [base, ...marks] = drawn.toSorted((one, other) => other.advance - one.advance);
  const font = base && fonts.silent?.(base.font);
  if (font === undefined || marks.some(({ advance }) => advance > 0)) return undefined;
  const room = ((base!.advance / 1000) * base!.size) / texts.length;
  return texts.toReversed().flatMap((text, index): Item[] => {
    const unseen = { ...base!, font, x: base!.x + index * room, share: 1 / texts.length };
    const shown = index === 0 ? [base!, ...marks] : [];
    return [`/Span<</ActualText <FEFF${text}> >> BDC\n`, ...shown, unseen, 'EMC\n'];
  });
}

/** For each font with Arabic letters another one of the same outlines, whose letters say nothing. By its number. */
export function silentFonts(objects: PdfContent['objects'], next: number) {
  const numbers = new Map<number, number>();
  const added = new Map<number, PdfPart>();
  for (const [font, part] of objects) {
    const textsAt = /\/Subtype \/Type0/.test(part.head) && Number(/\/ToUnicode (\d+)/.exec(part.head)?.[1]);
    const texts = textsAt && readLetterTexts(dataOf(objects.get(textsAt)!).toString('latin1'));
    if (!texts || ![...texts.values()].some(isArabic)) continue;
    const [number, silence] = [next + added.size, next + added.size + 1];
    const head = part.head.replace(/^\d+/, String(number)).replace(/(\/ToUnicode) \d+/, `$1 ${silence}`);
    const map = writtenLetterTexts(new Map([...texts.keys()].map((code) => [code, NOTHING])), 4);
    added.set(number, { ...part, head }).set(silence, pdfStream(silence, '', Buffer.from(map)));
    numbers.set(font, number);
  }
  return { numbers, added };
}

const isArabic = (text: string): boolean => holdsRightToLeftLetters(String.fromCharCode(Number.parseInt(text, 16)));

/** A character without width: readers leave it out, and guess where there is none. */
const NOTHING = '200B';
