/**
 * What the browser can't write into a PDF. Its pages measure whole 1/300 inches, so they can be a hair larger than their
 * slides. It puts the titles that readers list beside the pages together from what it draws, in the order in which it
 * does: there is no space where a line ends, and words that run from right to left stand the wrong way round. And it says
 * that the file was made with a browser. All that is written again behind the file's end, as the format provides for
 * changes.
 */
import type { Size } from '@velmora/shell/desktop-shell';

export interface PdfFacts {
  /** Of each page, in pixels. */
  readonly size: Size;
  /** Of the slides. */
  readonly titles: readonly string[];
}

export function finishedPdf(printed: Uint8Array, { size, titles }: PdfFacts): Uint8Array {
  const file = new PdfFile(printed);
  const pages = file.pages();
  const titleOn = new Map(pages.map(({ number }, index) => [number, titles[index]]));
  const changed = [...ownName(file.info()), ...exactPages(pages, size), ...wholeTitles(file.outlineEntries(), titleOn)];
  return changed.length === 0 ? printed : Buffer.concat([printed, file.update(changed)]);
}

const POINTS_IN_A_PIXEL = 72 / 96;
/** In points. */
const TOLERANCE = 0.001;

/** Slides lie in the upper left corners of their pages, and pages are measured from below. */
function exactPages(pages: readonly PdfObject[], size: Size): PdfObject[] {
  const [width, height] = [size.width * POINTS_IN_A_PIXEL, size.height * POINTS_IN_A_PIXEL];
  return pages.flatMap(({ number, text }) => {
    const [given = '', across, up] = /\/MediaBox \[0 0 ([\d.]+) ([\d.]+)\]/.exec(text) ?? [];
    const isExact = Math.abs(Number(across) - width) < TOLERANCE && Math.abs(Number(up) - height) < TOLERANCE;
    if (!given || isExact) return [];
    const box = [0, Number(up) - height, width, Number(up)].map((edge) => Number(edge.toFixed(4)));
    return [{ number, text: text.replace(given, `/MediaBox [${box.join(' ')}]`) }];
  });
}

/** Readers list other headings, too. A slide's title is the one with the letters of the title, in whatever order. */
function wholeTitles(entries: readonly PdfObject[], titleOn: ReadonlyMap<number, string | undefined>): PdfObject[] {
  return entries.flatMap(({ number, text }) => {
    const [given = '', written = ''] = TITLE.exec(text) ?? [];
    const shown = writtenText(written);
    const title = titleOn.get(Number(/\/Dest \[(\d+) 0 R/.exec(text)?.[1]));
    if (title === undefined || title === shown || lettersOf(title) !== lettersOf(shown)) return [];
    return [{ number, text: text.replace(given, () => `/Title ${pdfText(title)}`) }];
  });
}

const lettersOf = (title: string): string => [...title.replaceAll(/\s+/g, '')].sort().join('');

function ownName(info: PdfObject | undefined): PdfObject[] {
  return info ? [{ ...info, text: info.text.replace(CREATOR, '/Creator (VelMora)') }] : [];
}

// Texts: one byte for a letter in parentheses, or UTF-16 as hexadecimal digits

const TITLE = /\/Title (\((?:\\.|[^\\)])*\)|<[\dA-F]*>)/s;
const CREATOR = /\/Creator \((?:\\.|[^\\)])*\)/s;
const UTF_16_MARK = 'FEFF';

function writtenText(given: string): string {
  if (given.startsWith(`<${UTF_16_MARK}`)) {
    return Buffer.from(given.slice(1 + UTF_16_MARK.length, -1), 'hex')
      .swap16()
      .toString('utf16le');
  }
  return given.slice(1, -1).replaceAll(/\\(\d{3}|.)/gs, (_, code: string) => {
    return code.length === 3 ? String.fromCharCode(Number.parseInt(code, 8)) : code;
  });
}

const pdfText = (text: string): string =>
  `<${UTF_16_MARK}${Buffer.from(text, 'utf16le').swap16().toString('hex').toUpperCase()}>`;

// The file

interface PdfObject {
  readonly number: number;
  readonly text: string;
}

/** As much of a PDF as it takes to follow its references: a table at its end tells where each object stands. */
class PdfFile {
  readonly #bytes: Buffer;
  /** Where the table begins. */
  readonly #table: number;
  readonly #trailer: string;

  constructor(pdf: Uint8Array) {
    this.#bytes = Buffer.from(pdf.buffer, pdf.byteOffset, pdf.length);
    const end = this.#bytes.toString('latin1', Math.max(0, pdf.length - 1024));
    this.#table = Number(/startxref\s+(\d+)\s+%%EOF\s*$/.exec(end)?.[1]);
    this.#trailer = /trailer\s*<<(.*)>>\s*startxref/s.exec(end)?.[1] ?? '';
  }

  /** In their order. */
  pages(): PdfObject[] {
    const leaves = (node: PdfObject): PdfObject[] => {
      const kids = /\/Kids \[([^\]]*)\]/.exec(node.text)?.[1];
      const numbers = kids?.match(/\d+(?= 0 R)/g);
      return numbers ? numbers.flatMap((number) => leaves(this.#object(Number(number)))) : [node];
    };
    const tree = this.#fromRoot('Pages');
    return tree ? leaves(tree) : [];
  }

  /** Those of the first level. */
  outlineEntries(): PdfObject[] {
    const outline = this.#fromRoot('Outlines');
    const entries: PdfObject[] = [];
    let entry = outline && this.#linked(outline.text, 'First');
    while (entry) {
      entries.push(entry);
      entry = this.#linked(entry.text, 'Next');
    }
    return entries;
  }

  /** What the file tells of itself. */
  info(): PdfObject | undefined {
    return this.#linked(this.#trailer, 'Info');
  }

  /** What is written behind the file to put other objects in the places of these. */
  update(objects: readonly PdfObject[]): Buffer {
    let written = '';
    let table = 'xref\n';
    for (const { number, text } of objects) {
      const offset = String(this.#bytes.length + written.length).padStart(10, '0');
      table += `${number} 1\n${offset} 00000 n \n`;
      written += `${number} 0 obj\n${text}endobj\n`;
    }
    const start = this.#bytes.length + written.length;
    const trailer = `trailer\n<<${this.#trailer}\n/Prev ${this.#table}>>\nstartxref\n${start}\n%%EOF\n`;
    return Buffer.from(written + table + trailer, 'latin1');
  }

  #fromRoot(key: string): PdfObject | undefined {
    const catalog = this.#linked(this.#trailer, 'Root');
    return catalog && this.#linked(catalog.text, key);
  }

  #linked(text: string, key: string): PdfObject | undefined {
    const number = new RegExp(`/${key} (\\d+) 0 R`).exec(text)?.[1];
    return number === undefined ? undefined : this.#object(Number(number));
  }

  #object(number: number): PdfObject {
    const first = this.#bytes.indexOf('0000000000 65535 f', this.#table);
    const line = first + 20 * number;
    const offset = Number(this.#bytes.toString('latin1', line, line + 10));
    const start = `${number} 0 obj\n`;
    const end = this.#bytes.indexOf('endobj', offset);
    const text = this.#bytes.toString('latin1', offset, end);
    if (!text.startsWith(start)) throw new Error(`The PDF has no object ${number} at its place`);
    return { number, text: text.slice(start.length) };
  }
}
