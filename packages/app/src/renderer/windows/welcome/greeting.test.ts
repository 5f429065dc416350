/*
 * Checks which greeting is chosen for an hour and a day, how its Markdown is split into words and
 * runs, and where its source breaks into rows.
 */
import { expect, test } from 'vitest';
import { backToLine, firstLine, greetingLine, greetingRuns, greetingSourceRows, greetingWords } from './greeting.ts';

// The times carry no offset, so they are read as local time, as greetingLine does with getHours.
// The last case falls between the special hours: with one candidate, 15 % 1 is 0 and picks it.
test.each([
  ['2026-05-15T00:30', 'night-owl'], // a Friday
  ['2026-05-12T04:59', 'tomorrow'],
  ['2026-05-12T05:00', 'early-bird'],
  ['2026-05-15T15:00', 'friday'],
  ['2026-05-11T09:00', 'monday'],
  ['2026-05-12T09:00', 'coffee'],
  ['2026-05-14T17:00', 'evening'],
  ['2026-05-15T11:00', 'first'],
])('at %s the line is "%s"', (time, id) => {
  expect(greetingLine([firstLine()], new Date(time)).id).toBe(id);
});

test('what looks like a mark inside of a name is part of the name', () => {
  const { markdown } = backToLine('A == B\\C');
  expect(greetingRuns(markdown)).toEqual([
    { text: 'Back to ', point: false, name: false },
    { text: 'A == B\\C', point: false, name: true },
    { text: '.', point: true, name: false },
  ]);
  // The second word has four segments: "feeling", a mark, "." and a mark.
  expect(greetingWords('Friday feeling==.==').map((word) => word.length)).toEqual([1, 4]);
});

test('the source breaks where the set line breaks, and no row ends in a space', () => {
  const shown = (starts: number[]) =>
    greetingSourceRows('Coffee first. Then slides==.==', new Set(starts)).map((row) =>
      row.map((segment) => ('mark' in segment ? segment.mark : segment.text)).join(''),
    );
  // "Coffee first." fills 0 to 12, so the space at 13 is dropped and "T" at 14 begins the row.
  expect(shown([0, 14])).toEqual(['Coffee first.', 'Then slides==.==']);
  expect(shown([0])).toEqual(['Coffee first. Then slides==.==']);
  expect(shown([0, 3])).toEqual(['Cof', 'fee first. Then slides==.==']);
});
