import { expect, test } from 'vitest';
import { pastDayWords } from './day-words.ts';

const now = new Date(2026, 2, 30, 0, 10); // a Monday, the day after clocks are changed in much of the world

test.each([
  [new Date(2026, 2, 30, 23), 'today'],
  [new Date(2026, 3, 2), { words: 'Apr 2' }],
  [new Date(2026, 2, 29, 23, 59), 'yesterday'],
  [new Date(2026, 2, 25), { words: 'Wed' }],
  [new Date(2026, 2, 23), { words: 'Mar 23' }],
  [new Date(2025, 11, 31), { words: 'Dec 31, 2025' }],
])('%s was %j', (time, expected) => expect(pastDayWords(time, now)).toEqual(expected));
