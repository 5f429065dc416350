import { expect, test } from 'vitest';
import {
  deckFieldsShown,
  presentationFieldsShown,
  presentationFieldTable,
  presentationFieldValues,
  type FieldPresentation,
  type FieldSlide,
} from './field-table.ts';

function slide(id: string, more: Partial<FieldSlide> = {}): FieldSlide {
  return { id, skipped: false, text: { title: 'Slide {{slide-number}}' }, ...more };
}

const sections = [
  { id: 'empty', name: 'Empty' },
  { id: 'start', name: 'Start' },
  { id: 'end', name: 'End' },
];
const slides = [
  slide('a', { section: 'empty', skipped: true }),
  slide('b', { section: 'start' }),
  slide('c', { section: 'end', text: { title: '{{foo}} {{footer}}', body: '{{date}}' } }),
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
  expect(presentationFieldValues(deck, slides[0]!)).toMatchObject({
    'slide-number': '',
    'section-number': '',
    'section-name': 'Empty',
  });
});

test('a presentation that says nothing leaves its fields empty, and the date without a value', () => {
  expect(presentationFieldValues({ slides: [slide('a')] }, slide('a'))).toEqual({
    'slide-number': '1',
    'slide-count': '1',
    'section-number': '',
    'section-name': '',
    date: null,
    footer: '',
  });
});

test('a slide shows the fields that its text uses, and keeps the record while they stay the same', () => {
  const shown = presentationFieldsShown(deck, slides[2]!);
  expect(Object.entries(shown)).toEqual([
    ['date', '14.03.2026'],
    ['footer', 'Sales'],
  ]);
  expect(
    presentationFieldsShown({ ...deck, slides: slides.with(1, slide('b', { section: 'start' })) }, slides[2]!),
  ).toBe(shown);
  expect(presentationFieldsShown({ ...deck, locale: 'sv' }, slides[2]!)).toEqual({
    date: '2026-03-14',
    footer: 'Sales',
  });
  expect(presentationFieldsShown(deck, slide('d', { text: { title: 'Words' } }))).toEqual({});
});

test('the table is the same object until a field somewhere shows something else', () => {
  const [first, second, third] = [slide('a', { skipped: true }), slide('b'), slide('c')];
  const table = presentationFieldTable({ ...deck, slides: [first, second, third] });
  const edited = { ...deck, sections: [...sections], slides: [first, second, { ...third, text: {} }] };
  expect(presentationFieldTable(edited)).toBe(table);

  const unskipped = presentationFieldTable({ ...deck, slides: [{ ...first, skipped: false }, second, third] });
  expect(deckFieldsShown(table, second)).toEqual({ 'slide-number': '1' });
  expect(deckFieldsShown(unskipped, second)).toEqual({ 'slide-number': '2' });
});
