/*
 * Checks the rules by which labels, sentences, values, reasons and name lists are fitted into
 * other text. Most tests use the helpers shared by all languages; units and the joining of lists
 * come from the English words.
 */
import { expect, test } from 'vitest';
import { listingWords, valueWithUnit } from './en/phrases.ts';
import {
  detailInSentence,
  labelInSentence,
  lowerFirstWord,
  objectNameList,
  ownSentence,
  valueInSentence,
  withoutValueMarks,
} from './phrases.ts';

// "LaTeX" stays for its later capital and "3D" for its digit. "Mediation" is lowered because the
// protected name "Media" counts only as a whole word.
test.each([
  ['Font size', 'font size'],
  ['X', 'X'],
  ['3D model', '3D model'],
  ['LaTeX', 'LaTeX'],
  ['Markdown comment', 'Markdown comment'],
  ['Mediation', 'mediation'],
])('the label "%s" is "%s" inside a sentence', (label, inside) => {
  expect(labelInSentence(label)).toBe(inside);
});

test('a language keeps the capitals of its own names', () => {
  // Names passed in replace the default list; they are not added to it.
  const names = ['Multimédia', 'Agent'];
  expect(labelInSentence('Multimédia', names)).toBe('Multimédia');
  expect(labelInSentence('Média', names)).toBe('média');
});

test.each([
  ['El objeto está bloqueado.', 'el objeto está bloqueado.'],
  ['Intro no existe.', 'Intro no existe.'],
  ['VelMora no puede abrirlo.', 'VelMora no puede abrirlo.'],
  ['A veces falla.', 'A veces falla.'],
])('"%s" goes on after other words as "%s"', (sentence, inside) => {
  // Every string starts with an empty one, so without the check for '' the empty value would keep
  // each sentence from being lowered.
  expect(lowerFirstWord({ code: 'any', values: { name: 'Intro', empty: '' } }, sentence)).toBe(inside);
});

test('a marked value holds no marks of its own, and comes out as it went in', () => {
  const marked = valueInSentence(valueInSentence('a.png'));
  expect(marked).toBe('\u2068a.png\u2069');
  expect(withoutValueMarks(`${marked} is missing`)).toBe('a.png is missing');
});

// An end mark still counts when a closing quote follows it, so “Save…” gets no period.
test.each([
  ['the disk is full', 'The disk is full.'],
  ['Choose “Save…”', 'Choose “Save…”'],
  ['try again!', 'Try again!'],
  [`${valueInSentence('notes.md')} is open`, `${valueInSentence('notes.md')} is open.`],
])('the reason "%s" stands alone as "%s"', (reason, sentence) => {
  expect(ownSentence(reason)).toBe(sentence);
});

test('a detail loses its period, and a value gets its unit', () => {
  expect(detailInSentence(' Unexpected token. ')).toBe('Unexpected token');
  // The period is dropped only when no other period stands before it, which spares an ellipsis
  // typed as three dots.
  expect(detailInSentence('Wait...')).toBe('Wait...');
  expect(['s', '%', ''].map((unit) => valueWithUnit(1.5, unit))).toEqual(['1.5 s', '1.5%', '1.5']);
});

test('a long list names eight objects and counts the rest', () => {
  const names = Array.from('abcdefghij');
  expect(objectNameList(names.slice(0, 2), listingWords)).toBe('“a” and “b”');
  // Ten names are cut to eight, and the remaining two become the last item of the list.
  expect(objectNameList(names, listingWords)).toBe('“a”, “b”, “c”, “d”, “e”, “f”, “g”, “h”, and 2 more');
});
