/*
 * Lays made-up letters on a level line and checks the cells they get, then where a line that comes
 * back over itself begins new layers. The cells of the first function are the input of the second.
 */
import { expect, test } from 'vitest';
import { letterCells, letterLayers, type LetterChord } from './letter-cells.ts';

const SIZE = 20;

/** Letters that stand upright one after the other, each 10 wide, from these places on. */
function chords(text: string, places: readonly (readonly [x: number, y: number])[]): LetterChord[] {
  // The distance along the line follows the order of the text, wherever a letter is placed, so a
  // letter can lie over an earlier one and still come last.
  return places.map(([x, y], index) => ({
    p: { x, y },
    q: { x: x + 10, y },
    normal: { x: 0, y: -1 },
    inked: text[index] !== ' ',
    along: index * 10,
    advance: 10,
  }));
}

// The first letter ends at 10. A start at 16 leaves 6, just 0.3 × 20, and both edges move to the
// middle, 13; 6.1 is too wide.
test.each([
  ['a gap of 0.3 font sizes lies between', 16, 13],
  ['they keep a wider gap', 16.1, 16.1],
])('letters that stand near to each other share an edge: %s', (_, x, start) => {
  const [, second] = letterCells(
    chords('ab', [
      [0, 0],
      [x, 0],
    ]),
    SIZE,
  );
  expect(second!.cell[0]!.x).toBe(start);
});

test('a blank has a place but no room', () => {
  const [, blank] = letterCells(
    chords('a b', [
      [0, 0],
      [10, 0],
      [20, 0],
    ]),
    SIZE,
  );
  // All four corners fall on the middle of the blank, between 10 and 20, so the set keeps one.
  expect(new Set(blank!.cell.map(({ x, y }) => `${x} ${y}`))).toEqual(new Set(['15 0']));
});

// The last letter, at index 4, lies over the first, yet the layer begins at 3, where its word
// starts. Letters of one word never begin a layer over each other.
test.each<[string, string, number, number[]]>([
  ['that stays beside itself', 'ab cd', 500, []],
  ['whose last letter lies over the first', 'ab cd', 0, [3]],
  ['without blanks', 'ab-cd', 0, [3]],
  ['that is one word', 'abxcd', 0, []],
])('a word over another begins a new layer: a line %s', (_, text, x, layers) => {
  const cells = letterCells(
    chords(text, [
      [0, 0],
      [10, 0],
      [20, 0],
      [30, 0],
      [x, 4],
    ]),
    SIZE,
  );
  expect(letterLayers(text, cells)).toEqual(layers);
});
