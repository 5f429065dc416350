/*
 * Checks how fields in a rich text tree are replaced by their values. The builders give fields and
 * words the same marks, so the text nodes that result can merge into one. One test passes values
 * and looks at the tree, the other passes none and looks at the report.
 */
import { expect, test } from 'vitest';
import type { RichTextNode } from '../rich-text/record.ts';
import { resolvePresentationFieldTree } from './field-text.ts';

const field = (name: string): RichTextNode => ({ type: 'field', attrs: { name }, marks: ['bold'] });
const bold = (text: string): RichTextNode => ({ type: 'text', text, marks: ['bold'] });
const paragraph = (...content: RichTextNode[]): RichTextNode => ({ type: 'paragraph', content });

test('fields become words in the marks around them, and those without a value stay written', () => {
  const title = paragraph(bold('Slide '), field('slide-number'), bold(' of '), field('slide-count'), field('footer'));
  const other = paragraph(bold('Words'));
  // An empty string is a value, so `footer` adds no words and isn't reported. `date` is null, but
  // no field asks for it.
  const values = { 'slide-number': '4', footer: '', date: null };
  const { tree, used, unresolved } = resolvePresentationFieldTree({ type: 'doc', content: [title, other] }, values);
  expect(tree).toEqual({ type: 'doc', content: [paragraph(bold('Slide 4 of {{slide-count}}')), other] });
  // The very same object has to come back for a paragraph in which nothing changed.
  expect(tree.content?.[1]).toBe(other);
  expect([used, unresolved]).toEqual([true, ['slide-count']]);
});

test('without values every field is told once, in order', () => {
  // Plain objects inherit `constructor`, so only a lookup of own entries leaves this name
  // unresolved.
  const tree = paragraph(field('date'), field('constructor'), field('date'));
  expect(resolvePresentationFieldTree(tree).unresolved).toEqual(['date', 'constructor']);
  expect(resolvePresentationFieldTree(paragraph(bold('None')))).toMatchObject({ used: false, unresolved: [] });
});
