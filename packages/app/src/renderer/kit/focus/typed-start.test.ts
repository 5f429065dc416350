/*
 * Types into one list of rows with its own clock, 200 ms a letter, so each expectation starts from
 * the row that the one before it chose.
 */
import { expect, test } from 'vitest';
import { nextNamed, TypedStart } from './typed-start.ts';

test('letters typed in one go find the row that they begin, and single ones go on from row to row', () => {
  const rows = ['Title', 'Comparison', 'Table', 'Chart', 'Two columns'].map((name) => ({ name }));
  const typed = new TypedStart();
  let [current, timeStamp] = [0, 0];
  const type = (letters: string, pause = 0) => {
    timeStamp += pause;
    for (const key of letters) {
      const found = nextNamed(rows, current, typed.take({ key, timeStamp: (timeStamp += 200) }) ?? '');
      if (found) current = rows.indexOf(found);
    }
    return rows[current]!.name;
  };
  expect(type('chart')).toBe('Chart');
  expect(type('t', 2000)).toBe('Two columns');
  expect(type('t', 2000)).toBe('Title');
  // The t alone goes from Title to Table; tw doesn't fit there and goes on to Two columns.
  expect(type('two c', 2000)).toBe('Two columns');
  expect(type('ttt', 2000)).toBe('Two columns'); // by way of the other two
});
