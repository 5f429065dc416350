/**
 * The titles that readers of a PDF list beside its pages. The browser puts them together from what it draws, and it draws
 * no space where a line ends: words would run into each other. So those titles are written again, behind the file's
 * end, as the format provides for changes.
 */

/** @param titles of the slides, whole */
export function withWholeTitles(pdf: Uint8Array, titles: readonly string[]): Uint8Array {
  const whole = new Map(titles.map((title) => [squeezed(title), title]));
  const file = new PdfFile(pdf);
  const changed = file.outlineEntries().flatMap(({ number, text }) => {
    const [given = '', shown] = TITLE.exec(text) ?? [];
    const title = shown === undefined ? undefined : whole.get(squeezed(titleText(shown)));
    const isNew = title !== undefined && title !== titleText(shown!);
    return isNew ? [{ number, text: text.replace(given, () => `/Title ${pdfText(title)}`) }] : [];
  });
  return changed.length === 0 ? pdf : Buffer.concat([pdf, file.update(changed)]);
}

const squeezed = (title: string): string => title.replaceAll(/\s+/g, '');

// Texts: one byte for a letter in parentheses, or UTF-16 as hexadecimal digits

const TITLE = /\/Title (\((?:\\.|[^\\)])*\)|<[\dA-F]*>)/s;
const UTF_16_MARK = 'FEFF';

function titleText(given: string): string {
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

  outlineEntries(): PdfObject[] {
    const catalog = this.#linked(this.#trailer, 'Root');
    const outline = catalog && this.#linked(catalog.text, 'Outlines');
    const entries: PdfObject[] = [];
    let entry = outline && this.#linked(outline.text, 'First');
    while (entry) {
      entries.push(entry);
      entry = this.#linked(entry.text, 'Next');
    }
    return entries;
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

  #linked(text: string, key: string): PdfObject | undefined {
    const number = new RegExp(`/${key} (\\d+) 0 R`).exec(text)?.[1];
    return number === undefined ? undefined : this.#object(Number(number));
  }

  #object(number: number): PdfObject | undefined {
    const first = this.#bytes.indexOf('0000000000 65535 f', this.#table);
    const line = first + 20 * number;
    const offset = Number(this.#bytes.toString('latin1', line, line + 10));
    const start = `${number} 0 obj\n`;
    const end = this.#bytes.indexOf('endobj', offset);
    const text = this.#bytes.toString('latin1', offset, end);
    return text.startsWith(start) ? { number, text: text.slice(start.length) } : undefined;
  }
}
