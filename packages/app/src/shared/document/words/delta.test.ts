/*
 * Checks that a document survives the way into a delta and back. Markdown samples and two adjacent
 * quotes make the round trip, while hand-written deltas with combinations that don't fit together
 * show which document they end up as.
 */
import { markdownToEditorDocument } from '@velmora/core/words/rich-text/editor-document';
import { expect, test } from 'vitest';
import { deltaToEditorDoc, editorDocToDelta } from './delta.ts';

test.each([
  '',
  '# a **b**\nc *d `e`*<br>f {{date}}',
  '> - a\n> - b\n>\n> > c\n\n- > d\n  >\n  > e',
  '> a\n\n<!-- -->\n\n> b',
  '```js\na\n\nb\n```\n\n---\n\n<div>c\n</div>\n\n- ```\n  ```',
  '1. a <!-- id: a -->\n\n   b\n\n1) [c]{font-weight=600 color=accent-1}',
])('%j comes back from a shared text', (markdown) => {
  const document = markdownToEditorDocument(markdown);
  const delta = editorDocToDelta(document);
  // The copy through JSON shows that the delta is plain data, with nothing lost when it is
  // serialized.
  expect(editorDocToDelta(deltaToEditorDoc(JSON.parse(JSON.stringify(delta))))).toEqual(delta);
  expect(withoutNull(deltaToEditorDoc(delta))).toEqual(withoutNull(document));
});

/** An attribute that is null is the same as none, and marks have no order. */
function withoutNull(value: unknown): unknown {
  const clean = (key: string, each: unknown) => {
    // JSON.stringify leaves out a property whose replacer gives undefined, so a null attribute and
    // an absent one compare equal.
    if (each === null) return undefined;
    return key === 'marks' ? (each as { type: string }[]).toSorted((a, b) => (a.type < b.type ? -1 : 1)) : each;
  };
  return JSON.parse(JSON.stringify(value, clean));
}

const text = (words: string) => ({ type: 'text', text: words });

// Both hold one paragraph and have no attributes, so only the delta can tell where the first ends;
// otherwise "a" and "b" would land in one quote.
test('quotes beside each other stay apart', () => {
  const quote = (words: string) => ({ type: 'blockquote', content: [{ type: 'paragraph', content: [text(words)] }] });
  const document = { type: 'doc', content: [quote('a'), quote('b')] };
  expect(deltaToEditorDoc(editorDocToDelta(document))).toEqual(document);
});

// Each row has a name, a delta and the content expected from it. A line end opens a block and
// carries its attributes, and the words follow it. Blocks that can't hold what follows become
// paragraphs: the code block with a field loses its language but keeps its bullet.
test.each([
  ['words before any block', [{ insert: 'a' }], [{ type: 'paragraph', content: [text('a')] }]],
  [
    'a field in code',
    [
      { insert: '\n', attributes: { block: 'codeBlock', language: 'js', list: 'bullet' } },
      { insert: { type: 'field', attrs: { name: 'date' } } },
    ],
    [{ type: 'paragraph', attrs: { list: 'bullet' }, content: [{ type: 'field', attrs: { name: 'date' } }] }],
  ],
  [
    'marks that exclude each other, and what no editor knows',
    [
      { insert: '\n', attributes: { block: 'table', bold: {} } },
      { insert: 'a', attributes: { subscript: {}, superscript: {}, block: 'x' } },
      { insert: { type: 'script' } },
    ],
    [{ type: 'paragraph', content: [{ ...text('a'), marks: [{ type: 'superscript' }] }] }],
  ],
  [
    'a rule and kept Markdown with words',
    [
      { insert: '\na', attributes: { block: 'horizontalRule' } },
      { insert: '\n', attributes: { block: 'opaque' } },
      { insert: { type: 'opaque', attrs: { raw: '<hr>' } } },
      { insert: 'b' },
    ],
    [
      { type: 'paragraph', content: [text('a')] },
      { type: 'paragraph', content: [{ type: 'opaqueInline', attrs: { raw: '<hr>' } }, text('b')] },
    ],
  ],
])('%s', (_, delta, content) => {
  expect(deltaToEditorDoc(delta)).toEqual({ type: 'doc', content });
});
