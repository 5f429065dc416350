/**
 * A font that is made of outlines, in the compact form in which a PDF carries the letters of PostScript fonts: every
 * program and every press takes them. Its letters have the codes from 1 on.
 */
export interface FontLetter {
  /** In thousandths of the letters' size, like all places here. They are counted upwards. */
  readonly width: number;
  readonly outline: readonly OutlineStep[];
}

export interface OutlineStep {
  readonly command: keyof typeof COMMANDS;
  /** Where it goes to, x and y of one place after the other. */
  readonly places: readonly number[];
}

const COMMANDS = { move: 21, line: 5, curve: 8 } as const;
const END = 14;
/** So many numbers may wait for one command. */
const MOST_NUMBERS = 48;

/** Parts of a thousandth: fine enough for letters as high as a slide, and the largest ones still have room. */
const PARTS = 4;
const LARGEST = 32_767;

/** Whether the font can tell where all of it goes. */
export const fitsFont = ({ width, outline }: FontLetter): boolean =>
  [width, ...outline.flatMap(({ places }) => places)].every((place) => Math.abs(place * PARTS) < LARGEST / 2);

export const letterName = (code: number): string => `g${code}`;

export function letterFont(name: string, letters: readonly FontLetter[]): Buffer {
  const header = [1, 0, 4, 4];
  const before = Buffer.concat([Buffer.from(header), list([Buffer.from(name)])]);
  const names = list(letters.map((_, index) => Buffer.from(letterName(index + 1))));
  const between = Buffer.concat([names, list([])]);
  // The names of the letters follow each other, behind those that every program knows.
  const order = Buffer.from([2, ...twoBytes(FIRST_OWN_NAME), ...twoBytes(letters.length - 1)]);
  const drawings = list([Buffer.from([END]), ...letters.map(drawing)]);

  const orderAt = before.length + list([facts(0, 0)]).length + between.length;
  const drawingsAt = orderAt + order.length;
  return Buffer.concat([before, list([facts(orderAt, drawingsAt)]), between, order, drawings]);
}

const FIRST_OWN_NAME = 391;

/** The places of its parts are as long, whatever they are. */
function facts(orderAt: number, drawingsAt: number): Buffer {
  const scale = realNumber(1 / (1000 * PARTS));
  const none = realNumber(0);
  const matrix = [...scale, ...none, ...none, ...scale, ...none, ...none, 12, 7];
  return Buffer.from([
    ...matrix,
    ...place(orderAt),
    15,
    ...place(drawingsAt),
    17,
    ...place(0),
    ...place(drawingsAt),
    18,
  ]);
}

function drawing({ width, outline }: FontLetter): Buffer {
  const bytes = outlineNumber(Math.round(width * PARTS));
  let [x, y] = [0, 0];
  let waiting: number[] = [];
  let command: OutlineStep['command'] | undefined;
  const write = (): void => {
    if (command) bytes.push(...waiting.flatMap(outlineNumber), COMMANDS[command]);
    waiting = [];
  };
  for (const step of outline) {
    const isFull = waiting.length + step.places.length > MOST_NUMBERS;
    if (step.command !== command || command === 'move' || isFull) write();
    command = step.command;
    for (let index = 0; index < step.places.length; index += 2) {
      const [toX, toY] = [step.places[index]!, step.places[index + 1]!].map((each) => Math.round(each * PARTS));
      waiting.push(toX! - x, toY! - y);
      [x, y] = [toX!, toY!];
    }
  }
  write();
  return Buffer.from([...bytes, END]);
}

// Numbers

const twoBytes = (value: number): number[] => [(value >> 8) & 255, value & 255];
const fourBytes = (value: number): number[] => [...twoBytes(value >> 16), ...twoBytes(value)];
const place = (value: number): number[] => [29, ...fourBytes(value)];

function outlineNumber(value: number): number[] {
  if (Math.abs(value) <= 107) return [value + 139];
  if (Math.abs(value) > 1131) return [28, ...twoBytes(value)];
  const rest = Math.abs(value) - 108;
  return [(value > 0 ? 247 : 251) + (rest >> 8), rest & 255];
}

/** Half a byte for each character. */
function realNumber(value: number): number[] {
  const halves = [...String(value)].map((each) => (each === '.' ? 10 : Number(each)));
  halves.push(15);
  if (halves.length % 2 === 1) halves.push(15);
  return [30, ...halves.flatMap((half, index) => (index % 2 === 0 ? [half * 16 + halves[index + 1]!] : []))];
}

/** Things of any length, with a table of where they begin. */
function list(items: readonly Buffer[]): Buffer {
  if (items.length === 0) return Buffer.from([0, 0]);
  let at = 1;
  const starts = [at, ...items.map(({ length }) => (at += length))];
  return Buffer.concat([Buffer.from([...twoBytes(items.length), 4, ...starts.flatMap(fourBytes)]), ...items]);
}
