/*
 * Checks what the fields of a slide show, worked out from a whole presentation, and when the table
 * behind them is kept or replaced. The tests share one small deck and spread it to make variants.
 */
import { expect, test } from 'vitest';
import {
  deckFieldValues,
  presentationFieldTable,
  presentationFieldValues,
  type FieldPresentation,
} from './field-table.ts';
import type { NumberedSlide } from './slide-numbers.ts';

function slide(id: string, more: Partial<NumberedSlide> = {}): NumberedSlide {
  return { id, skipped: false, ...more };
}

const sections = [
  { id: 'empty', name: 'Empty' },
  { id: 'start', name: 'Start' },
  { id: 'end', name: 'End' },
];
/**
 * Slide a is skipped and alone in its section, so neither gets a number: b is slide 1 in section
 * 1, c is slide 2 in section 2.
 */
const slides = [
  slide('a', { section: 'empty', skipped: true }),
  slide('b', { section: 'start' }),
  slide('c', { section: 'end' }),
];
const deck: FieldPresentation = { slides, sections, footer: 'Sales', date: '2026-03-14', locale: 'de' };

test('only what is presented counts', () => {
  expect(presentationFieldValues(deck, slides[2]!)).toEqual({
    'slide-number': '2',
    'slide-count': '2',
    'section-number': '2',
    'section-name': 'End',
    date: '14.03.2026',
    footer: 'Sales',
  });
  // The name is looked up by the section's id rather than by its number, so a skipped slide still
  // has one.
  expect(presentationFieldValues(deck, slides[0]!)).toMatchObject({
    'slide-number': '',
    'section-number': '',
    'section-name': 'Empty',
  });
});

test('a presentation that says nothing leaves its fields empty, and the date without a value', () => {
  // The date is null rather than empty, which lets its field show as it is written.
  expect(presentationFieldValues({ slides: [slide('a')] }, slide('a'))).toEqual({
    'slide-number': '1',
    'slide-count': '1',
    'section-number': '',
    'section-name': '',
    date: null,
    footer: '',
  });
});

test('the table is the same object until a field somewhere shows something else', () => {
  const [first, second, third] = [slide('a', { skipped: true }), slide('b'), slide('c')];
  const table = presentationFieldTable({ ...deck, slides: [first, second, third] });
  const edited = {
    ...deck,
    sections: [...sections],
    slides: [first, second, { ...third, name: 'Last' } as NumberedSlide],
  };
  // An equal copy of the sections and a slide property that the table doesn't hold change no
  // field, so the identical object is expected, not just an equal one.
  expect(presentationFieldTable(edited)).toBe(table);

  // Presenting the first slide moves the second from 1 to 2, although the second is the same
  // object as before.
  const unskipped = presentationFieldTable({ ...deck, slides: [{ ...first, skipped: false }, second, third] });
  expect([table, unskipped].map((each) => deckFieldValues(each, second)['slide-number'])).toEqual(['1', '2']);
});
