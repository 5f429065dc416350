/**
 * Makes a font that draws every character as an empty box. It stands last among the fonts of a page, so that what no
 * font knows looks the same on every computer.
 */
import { buildSfnt } from '@velmora/core/media/fonts/sfnt';

const NAME = 'VelMora Missing Character';

const UNITS_PER_EM = 1000;
const ADVANCE = 600;
const ASCENT = 880;
const DESCENT = -120;
const BOX = { left: 60, bottom: 0, right: 540, top: 700, line: 44 };

export function makeNotdefFont(): Uint8Array {
  const box = boxGlyph();
  return buildSfnt(
    0x00010000,
    new Map([
      ['OS/2', windowsMetrics()],
      ['cmap', characterMap()],
      ['glyf', box],
      ['head', header()],
      ['hhea', words(1, 0, ASCENT, DESCENT, 0, ADVANCE, 0, 0, BOX.right, 1, 0, 0, 0, 0, 0, 0, 0, 3)],
      ['hmtx', words([ADVANCE, 0], [ADVANCE, 0], [ADVANCE, BOX.left])],
      ['loca', words(0, 0, 0, box.length / 2)], // only the last glyph has an outline
      ['maxp', words(1, 0, 3, 8, 2, 0, 0, 2, 0, 0, 0, 0, 0, 0, 0, 0)],
      ['name', names()],
      ['post', words(3, 0, 0, 0, -100, 50, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0)],
    ]),
  );
}

/** A table of 16-bit numbers. Longer numbers are written as two, and groups only help the reader. */
function words(...groups: readonly (number | readonly number[])[]): Uint8Array {
  const values = groups.flat();
  const table = new DataView(new ArrayBuffer(values.length * 2));
  values.forEach((value, index) => table.setUint16(index * 2, value));
  return new Uint8Array(table.buffer);
}

/** The 32-bit number as two words. */
function long(value: number): [number, number] {
  return [value >>> 16, value & 0xffff];
}

/** Two rectangles, the inner one drawn the other way round and so left out. */
function boxGlyph(): Uint8Array {
  const { left, bottom, right, top, line } = BOX;
  const outer = [
    [left, bottom],
    [left, top],
    [right, top],
    [right, bottom],
  ] as const;
  const inner = [
    [left + line, bottom + line],
    [right - line, bottom + line],
    [right - line, top - line],
    [left + line, top - line],
  ] as const;
  const points = [...outer, ...inner];
  const steps = (axis: 0 | 1) => points.map((point, index) => point[axis] - (points[index - 1]?.[axis] ?? 0));
  const onCurve = 0x0101; // two flags of one byte
  return words(
    [2, left, bottom, right, top],
    [3, 7, 0], // the last point of each contour; no instructions
    [onCurve, onCurve, onCurve, onCurve],
    steps(0),
    steps(1),
  );
}

/** Glyph 0 stands for a character that a font lacks. */
const SPACE_GLYPH = 1;
const BOX_GLYPH = 2;

/**
 * Every code point but surrogates and those that never become characters. The space is empty, since browsers put it
 * in the place of characters that are never seen.
 */
function characterMap(): Uint8Array {
  const ranges: [first: number, last: number, glyph: number][] = [
    [0, 0x1f, BOX_GLYPH],
    [0x20, 0x20, SPACE_GLYPH],
    [0x21, 0xd7ff, BOX_GLYPH],
    [0xe000, 0xfdcf, BOX_GLYPH],
    [0xfdf0, 0xfffd, BOX_GLYPH],
  ];
  for (let plane = 0x10000; plane <= 0x100000; plane += 0x10000) ranges.push([plane, plane + 0xfffd, BOX_GLYPH]);
  const groups = ranges.flat().flatMap(long);
  return words(
    [0, 1, 3, 10, ...long(12)],
    [13, 0, ...long(16 + groups.length * 2), ...long(0), ...long(ranges.length)],
    groups,
  );
}

function header(): Uint8Array {
  const { left, bottom, right, top } = BOX;
  return words(
    [1, 0, 1, 0, ...long(0), ...long(0x5f0f3cf5)],
    [0b11, UNITS_PER_EM],
    [0, 0, 0, 0, 0, 0, 0, 0], // made and changed at no time: the same font each time
    [left, bottom, right, top],
    [0, 8, 2, 0, 0],
  );
}

function windowsMetrics(): Uint8Array {
  return words(
    [4, ADVANCE, 400, 5, 0],
    [650, 600, 0, 75, 650, 600, 0, 350, 50, 300, 0], // places of small letters and of the strike-out line
    [0, 0, 0, 0, 0], // PANOSE
    [0, 0, 0, 0, 0, 0, 0, 0],
    [0x2020, 0x2020],
    [0x40, 0, 0xffff],
    [ASCENT, DESCENT, 0, ASCENT, -DESCENT],
    [0, 1, 0, 0],
    [500, 700, 0, 0x20, 0],
  );
}

function names(): Uint8Array {
  const texts = [NAME, 'Regular', NAME, NAME, 'Version 1.000', NAME.replaceAll(' ', '')];
  const records: number[] = [];
  const characters: number[] = [];
  texts.forEach((text, index) => {
    records.push(3, 1, 0x0409, index + 1, text.length * 2, characters.length * 2);
    characters.push(...Array.from(text, (character) => character.charCodeAt(0)));
  });
  return words(0, texts.length, 6 + records.length * 2, records, characters);
}
