/**
 * Fonts whose letters the browser draws one by one, as it does with variable and PostScript fonts. It writes one for each
 * size and for each handful of letters; here those of a family, a weight and a slant become one font again.
 */
import { dataOf, type PdfContent, pdfObject, type PdfPart, pdfStream } from '../pdf-objects.ts';
import { fitsFont, type FontLetter, letterFont, letterName, type OutlineStep } from './letter-font.ts';
import type { PrintedLetter } from './printed-letter.ts';
import { type LetterTexts, readLetterTexts, writtenLetterTexts } from './unicode-map.ts';

export interface EmbeddedFonts {
  /** By the number of a drawn font, its letters by their codes, where they are found now. */
  readonly letters: ReadonlyMap<number, ReadonlyMap<number, PrintedLetter>>;
  readonly objects: ReadonlyMap<number, PdfPart>;
  /** The numbers of what nobody needs any more. */
  readonly left: ReadonlySet<number>;
}

interface DrawnFont {
  readonly number: number;
  readonly look: FontLook;
  readonly letters: ReadonlyMap<number, DrawnLetter>;
  readonly parts: readonly number[];
}

interface FontLook {
  /** Fonts of the same kind become one. */
  readonly kind: string;
  readonly name: string;
  readonly descriptor: string;
}

interface DrawnLetter extends FontLetter {
  /** The same letter of another size may have another outline. */
  readonly key: string;
  readonly text: string | undefined;
}

interface NewFont extends FontLook {
  readonly number: number;
  /** By their keys, in the order of their codes. */
  readonly letters: Map<string, DrawnLetter>;
}

type Objects = PdfContent['objects'];

/** Codes are bytes, and the first one stands for what is missing. */
const MOST_LETTERS = 255;
/** The font, what it tells of itself, its outlines and its texts. */
const PARTS_OF_A_FONT = 4;

export function embeddedFonts(objects: Objects): EmbeddedFonts {
  const all = [...objects].filter(([, { head }]) => head.includes('/Subtype /Type3'));
  const drawn = all.flatMap(([number, part]) => drawnFont(number, part, objects) ?? []);
  const converted = new Set(drawn.map(({ number }) => number));
  const kept = all.filter(([number]) => !converted.has(number));
  const needed = new Set(kept.flatMap(([, { head }]) => references(head)));

  const first = Math.max(...objects.keys()) + 1;
  const fonts: NewFont[] = [];
  const letters = drawn.map((font) => [font.number, movedLetters(font, fonts, first)] as const);
  return {
    letters: new Map(letters),
    objects: new Map(fonts.flatMap((font, index) => fontObjects(font, index))),
    left: new Set(drawn.flatMap(({ number, parts }) => [number, ...parts]).filter((number) => !needed.has(number))),
  };
}

/** Takes the letters up into the fonts of their kind, and begins another one when there is no room. */
function movedLetters(drawn: DrawnFont, fonts: NewFont[], first: number): ReadonlyMap<number, PrintedLetter> {
  const moved = [...drawn.letters].map(([code, letter]) => {
    const ofKind = fonts.filter(({ kind }) => kind === drawn.look.kind);
    let font = ofKind.find(({ letters }) => letters.has(letter.key) || letters.size < MOST_LETTERS);
    if (!font) {
      font = { ...drawn.look, number: first + fonts.length * PARTS_OF_A_FONT, letters: new Map() };
      fonts.push(font);
    }
    if (!font.letters.has(letter.key)) font.letters.set(letter.key, letter);
    const newCode = [...font.letters.keys()].indexOf(letter.key) + 1;
    const { width: advance, outline } = letter;
    const isBlank = outline.length === 0;
    return [code, { font: font.number, code: newCode, advance, width: Math.round(advance), isBlank }] as const;
  });
  return new Map(moved);
}

// What the browser wrote

/** Nothing for a font with a letter that isn't a plain outline, such as a colourful one. */
function drawnFont(number: number, { head }: PdfPart, objects: Objects): DrawnFont | undefined {
  const unit = 1000 * Number(/\/FontMatrix \[(\S+)/.exec(head)?.[1]);
  const drawings = new Map(
    Array.from(head.matchAll(/\/(g[\dA-F]+) (\d+) 0 R/g), ([, name, drawing]) => [name!, Number(drawing)]),
  );
  const [first = 0, ...names] = (/\/Differences \[([^\]]*)\]/.exec(head)?.[1] ?? '').split(/\s*\/|\s+/);
  const textsAt = reference(head, 'ToUnicode');
  const texts: LetterTexts = textsAt ? readLetterTexts(dataOf(objects.get(textsAt)!).toString('latin1')) : new Map();
  const letters = new Map<number, DrawnLetter>();
  for (const [index, name] of names.entries()) {
    const code = Number(first) + index;
    if (name === MISSING && code > 0) continue; // it stands for all codes that aren't used
    const text = texts.get(code);
    const drawing = dataOf(objects.get(drawings.get(name)!)!).toString('latin1');
    const letter = outlined(drawing, unit);
    if (!letter || !fitsFont(letter)) return undefined;
    letters.set(code, { ...letter, text, key: `${text} ${drawing}` });
  }
  const descriptorAt = reference(head, 'FontDescriptor')!;
  const look = lookOf(objects.get(descriptorAt)!.head, unit);
  return { number, look, letters, parts: references(head) };
}

const MISSING = 'g0';

const reference = (head: string, key: string): number | undefined =>
  Number(new RegExp(`/${key} (\\d+) 0 R`).exec(head)?.[1]) || undefined;

const references = (head: string): number[] => Array.from(head.matchAll(/(\d+) 0 R/g), ([, number]) => Number(number));

/** Drawings count downwards. */
function outlined(drawing: string, unit: number): FontLetter | undefined {
  let width: number | undefined;
  const outline: OutlineStep[] = [];
  for (const line of drawing.trim().split('\n')) {
    const words = line.split(' ');
    const command = words.pop()!;
    const places = words.map((word, index) => Number(word) * (index % 2 === 0 ? unit : -unit));
    if (command === 'd1') [width] = places;
    else if (command === 'm') outline.push({ command: 'move', places });
    else if (command === 'l') outline.push({ command: 'line', places });
    else if (command === 'c') outline.push({ command: 'curve', places });
    else if (command === 're') outline.push(...rectangle(places));
    else if (command !== 'h' && command !== 'f') return undefined;
  }
  return width === undefined ? undefined : { width, outline: withBrokenSide(outline) };
}

/**
 * A reader lays plain rectangles on whole pixels, and an "l" that is one would be bolder than the letters around it. One
 * more point on a side makes it a letter like others.
 */
function withBrokenSide(outline: readonly OutlineStep[]): readonly OutlineStep[] {
  const [start, ...sides] = outline;
  if (!start || sides.length === 0 || sides.length > 4 || sides.some(({ command }) => command !== 'line'))
    return outline;
  const [x = 0, y = 0] = start.places;
  const [toX = 0, toY = 0] = sides[0]!.places;
  return [start, { command: 'line', places: [(x + toX) / 2, (y + toY) / 2] }, ...sides];
}

function rectangle([x = 0, y = 0, width = 0, height = 0]: readonly number[]): readonly OutlineStep[] {
  const [right, other] = [x + width, y + height];
  return [
    { command: 'move', places: [x, y] },
    { command: 'line', places: [right, y, right, other, x, other] },
  ];
}

function lookOf(head: string, unit: number): FontLook {
  const fact = (key: string): string => new RegExp(`/${key} (\\([^)]*\\)|/?[^\\s/>]+)`).exec(head)?.[1] ?? '0';
  const height = (key: string): number => Math.round(Math.abs(Number(fact(key)) * unit));
  const name = fact('FontName').replace(/^\/(?:[A-Z]{6}\+)?/, '');
  const [weight, slant] = [fact('FontWeight'), fact('ItalicAngle')];
  return {
    kind: [name, weight, slant].join(' '),
    name,
    descriptor: [
      `/FontFamily ${fact('FontFamily')}\n/FontWeight ${weight}\n/ItalicAngle ${slant}\n/Flags ${fact('Flags')}`,
      `/CapHeight ${height('CapHeight')}\n/XHeight ${height('XHeight')}\n/StemV ${height('StemV')}`,
    ].join('\n'),
  };
}

// What stands in its place

function fontObjects({ number, name, descriptor, letters }: NewFont, index: number): [number, PdfPart][] {
  const shapes = [...letters.values()];
  const ownName = `${partMark(index)}+${name}`;
  const names = shapes.map((_, place) => `/${letterName(place + 1)}`);
  const texts = shapes.flatMap(({ text }, place) => (text === undefined ? [] : [[place + 1, text] as const]));
  const box = boxOf(shapes);
  const font = `<</Type /Font
/Subtype /Type1
/BaseFont /${ownName}
/FirstChar 1
/LastChar ${shapes.length}
/Widths [${shapes.map(({ width }) => Math.round(width)).join(' ')}]
/Encoding <</Type /Encoding
/Differences [1 ${names.join(' ')}]>>
/FontDescriptor ${number + 1} 0 R
/ToUnicode ${number + 3} 0 R>>`;
  const facts = `<</Type /FontDescriptor
/FontName /${ownName}
${descriptor}
/FontBBox [${box.join(' ')}]
/Ascent ${box[3]}
/Descent ${box[1]}
/FontFile3 ${number + 2} 0 R>>`;
  return [
    [number, pdfObject(number, font)],
    [number + 1, pdfObject(number + 1, facts)],
    [number + 2, pdfStream(number + 2, '/Subtype /Type1C\n', letterFont(ownName, shapes))],
    [number + 3, pdfStream(number + 3, '', Buffer.from(writtenLetterTexts(new Map(texts))))],
  ];
}

/** Six letters before the name of a font say that it isn't the whole font, and which part. */
function partMark(index: number): string {
  const letters = index.toString(26).padStart(6, '0');
  return [...letters].map((letter) => String.fromCharCode(65 + Number.parseInt(letter, 26))).join('');
}

/** Left, bottom, right and top of all letters together. */
function boxOf(letters: readonly FontLetter[]): readonly [number, number, number, number] {
  let [left, bottom, right, top] = [0, 0, 0, 0];
  for (const { places } of letters.flatMap(({ outline }) => outline)) {
    for (let index = 0; index < places.length; index += 2) {
      [left, right] = [Math.min(left, places[index]!), Math.max(right, places[index]!)];
      [bottom, top] = [Math.min(bottom, places[index + 1]!), Math.max(top, places[index + 1]!)];
    }
  }
  return [Math.floor(left), Math.floor(bottom), Math.ceil(right), Math.ceil(top)];
}
