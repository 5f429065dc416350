/**
 * The objects of a PDF as the browser writes it: a table at the file's end tells where each one begins, and they follow
 * each other without a gap.
 */
import { deflateSync, inflateSync } from 'node:zlib';

export interface PdfPart {
  /** Up to its data, if it has any. */
  readonly head: string;
  readonly rest: Buffer;
}

export interface PdfContent {
  /** What stands before the first object. */
  readonly opening: Buffer;
  /** By their numbers, in the order of the file. */
  readonly objects: ReadonlyMap<number, PdfPart>;
  readonly trailer: string;
}

/** Numbers that nothing has any more. */
const FREE = '0000000000 65535 f \n';
const LINE = FREE.length;
const DATA = '>> stream\n';
const AFTER_DATA = '\nendstream\nendobj\n';

export function readPdf(pdf: Uint8Array): PdfContent {
  const bytes = Buffer.from(pdf.buffer, pdf.byteOffset, pdf.length);
  const end = bytes.toString('latin1', Math.max(0, bytes.length - 1024));
  const table = Number(/startxref\s+(\d+)\s+%%EOF\s*$/.exec(end)?.[1]);
  const lines = bytes.indexOf(FREE, table);
  const afterLines = bytes.indexOf('trailer', lines);
  const starts = Array.from({ length: (afterLines - lines) / LINE }, (_, number) => {
    const line = lines + number * LINE;
    return { number, start: Number(bytes.toString('latin1', line, line + 10)) };
  });
  const inFile = starts.filter(({ start }) => start > 0).sort((one, other) => one.start - other.start);
  const objects = inFile.map(({ number, start }, index): [number, PdfPart] => {
    const object = bytes.subarray(start, inFile[index + 1]?.start ?? table);
    const data = object.indexOf(DATA);
    const split = data < 0 ? object.length : data;
    return [number, { head: object.toString('latin1', 0, split), rest: object.subarray(split) }];
  });
  return {
    opening: bytes.subarray(0, inFile[0]?.start ?? table),
    objects: new Map(objects),
    trailer: bytes.toString('latin1', afterLines, bytes.lastIndexOf('startxref')),
  };
}

export function writtenPdf({ opening, objects, trailer }: PdfContent): Buffer {
  const size = Math.max(...objects.keys()) + 1;
  const table = Array.from({ length: size }, () => FREE);
  const written = [opening];
  let length = opening.length;
  for (const [number, { head, rest }] of objects) {
    table[number] = `${String(length).padStart(10, '0')} 00000 n \n`;
    written.push(Buffer.from(head, 'latin1'), rest);
    length += head.length + rest.length;
  }
  const sized = trailer.replace(/\/Size \d+/, `/Size ${size}`);
  const end = `xref\n0 ${size}\n${table.join('')}${sized}startxref\n${length}\n%%EOF\n`;
  return Buffer.concat([...written, Buffer.from(end, 'latin1')]);
}

export const pdfObject = (number: number, text: string): PdfPart => ({
  head: `${number} 0 obj\n${text}\nendobj\n`,
  rest: Buffer.alloc(0),
});

/** @param facts what it says of its data, without their length */
export function pdfStream(number: number, facts: string, data: Uint8Array): PdfPart {
  return withData({ head: `${number} 0 obj\n<<${facts}/Filter /FlateDecode\n/Length 0`, rest: Buffer.alloc(0) }, data);
}

export function dataOf({ head, rest }: PdfPart): Buffer {
  const data = rest.subarray(DATA.length, DATA.length + Number(/\/Length (\d+)/.exec(head)?.[1]));
  return head.includes('/Filter /FlateDecode') ? inflateSync(data) : data;
}

export function withData({ head }: PdfPart, data: Uint8Array): PdfPart {
  const written = head.includes('/Filter /FlateDecode') ? deflateSync(data) : data;
  return {
    head: head.replace(/\/Length \d+/, `/Length ${written.length}`),
    rest: Buffer.concat([Buffer.from(DATA), written, Buffer.from(AFTER_DATA)]),
  };
}
