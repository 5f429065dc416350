/** The words of a PDF as a reader finds them, for files that the browser wrote. */
import { inflateSync } from 'node:zlib';

/**
 * Extracts the text of a PDF, one line for each text block. The bytes are split into numbered
 * objects, the ToUnicode map of each font becomes a table of letters, and the page contents are
 * walked with these tables at hand. Fonts are filed under F and their object number, so contents
 * have to name them the same way: object 12 is F12. Every stream that sets a font counts as a
 * page, in the order of the file.
 */
export function pdfWords(pdf: Buffer): string {
  const objects = objectsOf(pdf);
  const fonts = new Map<string, Font>();
  for (const [number, { head }] of objects) {
    const toUnicode = /\/ToUnicode (\d+) 0 R/.exec(head)?.[1];
    const letters = lettersOf(objects.get(Number(toUnicode))?.stream ?? '');
    if (toUnicode) fonts.set(`F${number}`, { digits: head.includes('/Type0') ? 4 : 2, letters });
  }
  const pages = [...objects.values()].filter(({ stream }) => stream.includes(' Tf'));
  return pages.map(({ stream }) => wordsOf(stream, fonts)).join('\n');
}

interface PdfObject {
  readonly head: string;
  readonly stream: string;
}

interface Font {
  /** Of one letter's code. */
  readonly digits: number;
  readonly letters: ReadonlyMap<number, string>;
}

/**
 * Latin-1 turns each byte into one character, so a position in the string is also an offset in the
 * buffer. An object without a stream gets an empty one.
 */
export function objectsOf(pdf: Buffer): ReadonlyMap<number, PdfObject> {
  const source = pdf.toString('latin1');
  return new Map(
    Array.from(source.matchAll(/(?<=^|\n)(\d+) 0 obj\n(.*?)(?:stream\n|endobj)/gs), (found) => {
      const [all, number, head = ''] = found;
      const length = Number(/\/Length (\d+)/.exec(head)?.[1] ?? 0);
      const start = found.index + all.length;
      const bytes = pdf.subarray(start, start + (all.endsWith('stream\n') ? length : 0));
      const stream = head.includes('/FlateDecode') ? inflateSync(bytes) : bytes;
      return [Number(number), { head, stream: stream.toString('latin1') }];
    }),
  );
}

function lettersOf(map: string): ReadonlyMap<number, string> {
  const letters = new Map<number, string>();
  // The map holds big-endian UTF-16, while Node decodes little-endian, hence the swap: 0041
  // becomes the bytes 41 00 and then "A".
  const unicode = (hex: string) => Buffer.from(hex, 'hex').swap16().toString('utf16le');
  for (const [, section = ''] of map.matchAll(/beginbfchar(.*?)endbfchar/gs)) {
    for (const [, code, to] of section.matchAll(/<(\w+)> <(\w+)>/g)) letters.set(Number(`0x${code}`), unicode(to!));
  }
  for (const [, section = ''] of map.matchAll(/beginbfrange(.*?)endbfrange/gs)) {
    // A range counts codes and letters up together: <0003> <0005> <0041> maps 3 to A, 4 to B and 5
    // to C.
    for (const [, from, to, first] of section.matchAll(/<(\w+)> <(\w+)> <(\w+)>/g)) {
      const start = Number(`0x${from}`);
      for (let code = start; code <= Number(`0x${to}`); code += 1) {
        letters.set(code, String.fromCharCode(Number(`0x${first}`) + code - start));
      }
    }
  }
  return letters;
}

function wordsOf(content: string, fonts: ReadonlyMap<string, Font>): string {
  // A chosen font holds until the next one is set. Its digits decide how strings are cut: with 4,
  // 00030004 is read as 0003 and 0004. Codes without a letter add nothing.
  let font: Font | undefined;
  let words = '';
  for (const [, name, codes, end] of content.matchAll(/\/(F\d+) \S+ Tf|<([\da-fA-F]+)>|\b(ET)\b/g)) {
    if (name) font = fonts.get(name);
    else if (end) words += '\n';
    else
      for (const code of codes!.match(new RegExp(`.{${font!.digits}}`, 'g')) ?? [])
        words += font!.letters.get(Number(`0x${code}`)) ?? '';
  }
  return words;
}
