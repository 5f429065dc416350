/*
 * Checks that a rewritten text says exactly the new words, yet keeps the letters and paragraph ids
 * that stayed. Markdown goes through the editor's document into a shared text and is read back the
 * same way. For simultaneous edits, a copy is changed before it learns of the rewrite, and its
 * update is merged afterwards.
 */
import { editorDocumentToMarkdown, markdownToEditorDocument } from '@velmora/core/words/rich-text/editor-document';
import { array, assert, constantFrom, property } from 'fast-check';
import { expect, test } from 'vitest';
import { copySharedDocument, encodeDocument, encodeStateVector, newSharedDocument, type SharedText } from '../crdt.ts';
import { applyCheckedUpdate } from '../crdt.ts';
import { deltaOf, deltaToEditorDoc, editorDocToDelta } from './delta.ts';
import { rewriteSharedText } from './rewrite.ts';

function textWith(markdown: string): SharedText {
  const text = newSharedDocument().getText('words');
  write(text, markdown);
  return text;
}

/**
 * The rewrite has to run inside a transaction, which is opened here on the text's own document.
 */
const write = (text: SharedText, markdown: string) =>
  text.doc!.transact(() => rewriteSharedText(text, markdownToEditorDocument(markdown)));

const read = (text: SharedText) => editorDocumentToMarkdown(deltaToEditorDoc(deltaOf(text)));

/** What somebody else typed in a copy while the text was written anew. */
function typedMeanwhile(markdown: string, next: string, before: string, typed: string): string {
  const text = textWith(markdown);
  const copy = copySharedDocument(text.doc!);
  const words = copy.getText('words');
  // The copy still holds the old words, so the place is looked up in those, behind the first
  // occurrence of `before`.
  words.insert(words.toString().indexOf(before) + before.length, typed);
  write(text, next);
  applyCheckedUpdate(text.doc!, encodeDocument(copy), 'other');
  return read(text);
}

// From "Draft 1" to "Draft 2", the 2 goes in before the 1 is deleted, so " mine", typed behind the
// 1, ends up behind the 2. The two emoji share their first code unit; keeping that one alone would
// cut a character apart.
test.each([
  ['The quick fox runs.\n\nb', 'The slow fox ran.\n\nb', 'fox', ', tired,', 'The slow fox, tired, ran.\n\nb'],
  ['a\n\nb\n\nc', 'a\n\nnew\n\nb\n\nc', 'b', '!', 'a\n\nnew\n\nb!\n\nc'],
  ['- one\n- two', '# one\n\n1. **two**', 'one', ' more', '# one more\n\n1. **two**'],
  ['😀 a', '😁 a', 'a', 'b', '😁 ab'],
  ['Draft 1', 'Draft 2', '1', ' mine', 'Draft 2 mine'],
  ['Draft one', 'Draft two', 'Draft ', 'my ', 'Draft my two'],
  ['Plans to go', 'Plans to stay to go', 'Plans to', 'day', 'Plans to stay today go'],
  ['We write ', 'We write about it ', 'write ', 'more', 'We write about it more'],
])('from %j to %j', (markdown, next, before, typed, result) => {
  expect(typedMeanwhile(markdown, next, before, typed)).toBe(result);
});

// Were the s of "cats" reused for "dogs", the other side's deletion of "cats" would take it away
// and leave "dog".
test('a new word at the end takes no letter of an old one', () => {
  const text = textWith('My cats');
  const copy = copySharedDocument(text.doc!);
  const words = copy.getText('words');
  words.delete(words.toString().indexOf('cats'), 4);
  write(text, 'All my cats, your dogs');
  applyCheckedUpdate(text.doc!, encodeDocument(copy), 'other');
  expect(read(text)).toBe('All my , your dogs');
});

test('a look costs no letters', () => {
  const word = 'x'.repeat(5000);
  const text = textWith(`a ${word} b`);
  const state = encodeStateVector(text.doc!);
  write(text, `a **${word}** b`);
  // Only what came after `state` is encoded: bold set on letters that stay is small, while writing
  // the word again would carry 5000 letters.
  expect(encodeDocument(text.doc!, state).length).toBeLessThan(200);
  write(text, '');
  expect(text.length).toBe(0);
});

// A paragraph finds its id by equal words, as when a and b swap places, or by its beginning that
// stayed. In the last row the text doesn't know id b, so that mark remains among the words and the
// paragraph keeps a.
test.each([
  ['a <!-- id: a -->\n\nb <!-- id: b -->', 'b\n\na', 'b <!-- id: b -->\n\na <!-- id: a -->'],
  ['a <!-- id: a -->\n\nb', 'c\n\na more\n\nb', 'c\n\na more <!-- id: a -->\n\nb'],
  ['a <!-- id: a -->\n\nb <!-- id: b -->', 'a <!-- id: b -->\n\nc', 'a <!-- id: b -->\n\nc'],
  ['- a\n- b <!-- id: b -->', '- a\n- b <!-- id: b --> and **more**', '- a\n- b and **more** <!-- id: b -->'],
  ['a <!-- id: a -->', 'a <!-- id: b --> c', 'a <!-- id: b --> c <!-- id: a -->'],
])('the ids of %j in %j', (markdown, next, result) => {
  const text = textWith(markdown);
  write(text, next);
  expect(read(text)).toBe(result);
});

test('any text becomes any other', () => {
  const pieces = constantFrom(
    'a',
    'b ',
    '😀',
    '😁',
    '\n\n',
    '\n',
    '**',
    '> ',
    '- ',
    '1. ',
    '{{date}}',
    '`',
    '# ',
    '```\n',
  );
  const markdown = array(pieces, { maxLength: 25 }).map((parts) => parts.join(''));
  assert(
    property(markdown, markdown, (from, to) => {
      const text = textWith(from);
      write(text, to);
      const written = editorDocToDelta(markdownToEditorDocument(to));
      // Both sides end as deltas from the same conversion, so runs that are merely split
      // differently still compare as equal.
      expect(editorDocToDelta(deltaToEditorDoc(deltaOf(text)))).toEqual(written);
    }),
    { numRuns: 300 },
  );
});

test('texts with nothing in common are compared in time', () => {
  // Each side comes to about 53,000 units, so comparing every unit with every other would take
  // billions of steps.
  const paragraphs = (word: string) =>
    Array.from({ length: 5000 }, (_, index) => `${word}${index} ${index}`).join('\n\n');
  const text = textWith(paragraphs('a'));
  write(text, paragraphs('b'));
  expect(read(text)).toBe(paragraphs('b'));
});
