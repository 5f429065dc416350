/**
 * A picture that stands on several slides is written once. The browser writes it anew for every page, so the background of
 * a theme would make a presentation of a hundred slides a hundred times as large.
 */
import { sha256 } from '@velmora/storage/files/digests';

export function withSharedPictures(pdf: Uint8Array): Uint8Array {
  const bytes = Buffer.from(pdf.buffer, pdf.byteOffset, pdf.length);
  const { objects, trailer } = contentOf(bytes);
  const sameAs = repeatedPictures(objects);
  if (sameAs.size === 0) return pdf;

  const [first] = objects.values();
  const written = [bytes.subarray(0, first!.start)];
  const table = [FREE];
  let length = written[0]!.length;
  for (const [number, { head, rest }] of objects) {
    if (sameAs.has(number)) {
      table[number] = FREE;
      continue;
    }
    table[number] = `${String(length).padStart(10, '0')} 00000 n \n`;
    const object = [Buffer.from(withReferences(head, sameAs), 'latin1'), rest];
    written.push(...object);
    length += object[0]!.length + rest.length;
  }
  const end = `xref\n0 ${table.length}\n${table.join('')}${trailer}startxref\n${length}\n%%EOF\n`;
  return Buffer.concat([...written, Buffer.from(end, 'latin1')]);
}

/** Numbers that nothing has any more. */
const FREE = '0000000000 65535 f \n';
const LINE = FREE.length;

interface PdfPart {
  readonly start: number;
  /** Up to its data, if it has any. */
  readonly head: string;
  readonly rest: Buffer;
}

interface PdfContent {
  /** By their numbers, in the order of the file. */
  readonly objects: ReadonlyMap<number, PdfPart>;
  readonly trailer: string;
}

/** A table at the file's end tells where each object begins, and they follow each other without a gap. */
function contentOf(bytes: Buffer): PdfContent {
  const end = bytes.toString('latin1', Math.max(0, bytes.length - 1024));
  const table = Number(/startxref\s+(\d+)\s+%%EOF\s*$/.exec(end)?.[1]);
  const lines = bytes.indexOf(FREE, table);
  const afterLines = bytes.indexOf('trailer', lines);
  const starts = Array.from({ length: (afterLines - lines) / LINE }, (_, number) => {
    const line = lines + number * LINE;
    return { number, start: Number(bytes.toString('latin1', line, line + 10)) };
  });
  const inFile = starts.slice(1).sort((one, other) => one.start - other.start);
  const objects = inFile.map(({ number, start }, index): [number, PdfPart] => {
    const object = bytes.subarray(start, inFile[index + 1]?.start ?? table);
    const data = object.indexOf('>> stream\n');
    const split = data < 0 ? object.length : data;
    return [number, { start, head: object.toString('latin1', 0, split), rest: object.subarray(split) }];
  });
  return { objects: new Map(objects), trailer: bytes.toString('latin1', afterLines, bytes.lastIndexOf('startxref')) };
}

/** By the numbers of pictures that stand in the file already, the numbers under which they do. */
function repeatedPictures(objects: PdfContent['objects']): ReadonlyMap<number, number> {
  const first = new Map<string, number>();
  const sameAs = new Map<number, number>();
  const pictures = [...objects].filter(([, { head }]) => head.includes('/Subtype /Image'));
  const isMasked = ([, { head }]: (typeof pictures)[number]) => head.includes('/SMask ');
  // Two pictures are the same only if their masks are.
  for (const [number, { head, rest }] of [
    ...pictures.filter((each) => !isMasked(each)),
    ...pictures.filter(isMasked),
  ]) {
    const facts = withReferences(head.slice(head.indexOf('<<')), sameAs);
    const key = `${facts} ${sha256(rest)}`;
    const known = first.get(key);
    if (known === undefined) first.set(key, number);
    else sameAs.set(number, known);
  }
  return sameAs;
}

/** What an object draws with is listed by name, and so is the mask of a picture. */
function withReferences(head: string, sameAs: ReadonlyMap<number, number>): string {
  return head.replaceAll(/\/XObject <<[^>]*>>|\/SMask \d+ 0 R/g, (list) =>
    list.replaceAll(/\d+(?= 0 R)/g, (number) => String(sameAs.get(Number(number)) ?? number)),
  );
}
