/*
 * Checks how the words of a block go into the shared document and come back as Markdown, as rich
 * text and as a table. The tests get their block from one helper, whose writer opens its own
 * transaction and whose reader looks up the block's current generation on each call. So the same
 * pair of functions goes on working after a write has started a new generation.
 */
import { expect, test } from 'vitest';
import { prepareWords, readBlockMarkdown, writeBlockWords } from './block-words.ts';
import {
  applyCheckedUpdate,
  copySharedDocument,
  encodeDocument,
  newSharedDocument,
  type SharedDocument,
} from './crdt.ts';
import { elementRegistry, TEXT_ORDER } from './element-registry.ts';

const TABLE = '| a | b |\n| --- | --- |\n| 1 | 2 |';

function blockIn(doc: SharedDocument) {
  const registry = elementRegistry(doc, 's1');
  // A copied document holds the block already, so the second author in the merge test gets that
  // one and makes none.
  const block = registry.own('data') ?? registry.objects.make('data', { type: 'table', [TEXT_ORDER]: 'a0' });
  const write = (markdown: string, schema: 'rich-text' | 'table' = 'table') =>
    doc.transact(() => writeBlockWords(block, prepareWords(markdown, schema)));
  return { registry, block, write, read: () => readBlockMarkdown(registry, block) };
}

test('a block turns from a table into text and back, and keeps nothing of the other', () => {
  const { write, read } = blockIn(newSharedDocument());
  // Each row is written over what the row before it left. The words that are no table fall back to
  // rich text in `prepareWords`, although a table is asked for, and still have to come back
  // unchanged.
  for (const [markdown, schema] of [
    [TABLE, 'table'],
    ['Only **words**', 'rich-text'],
    ['| new |\n| --- |', 'table'],
    ['no table at all', 'table'],
    ['', 'table'],
    [TABLE, 'table'],
  ] as const) {
    write(markdown, schema);
    expect(read()).toBe(markdown);
  }
});

test('two people who write a table as a whole keep the cells that each of them changed', () => {
  const mine = blockIn(newSharedDocument());
  mine.write(TABLE);
  // The copy is taken after the first write, so both sides start from the same cells. One then
  // changes `1`, the other changes `2` and adds a row, and the merged table has to show all three
  // changes.
  const theirs = blockIn(copySharedDocument(mine.registry.doc));
  mine.write(TABLE.replace('1', 'one'));
  theirs.write(`${TABLE.replace('2', 'two')}\n| 3 | 4 |`);
  applyCheckedUpdate(mine.registry.doc, encodeDocument(theirs.registry.doc), 'meet');
  expect(mine.read()).toBe('| a | b |\n| --- | --- |\n| one | two |\n| 3 | 4 |');
});

test('words by name are never a table', () => {
  const { registry } = blockIn(newSharedDocument());
  const named = registry.text.make('title', { [TEXT_ORDER]: 'a0' });
  expect(() => writeBlockWords(named, prepareWords(TABLE, 'table'))).toThrow('Words by name are rich text');
});
