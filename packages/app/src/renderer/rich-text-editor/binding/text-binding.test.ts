/*
 * Runs pairs of mounted editors, each bound to its own copy of a shared document, and checks where
 * words, carets and marks end up when edits cross. An edit in one copy leaves an update in a
 * waiting list, and the other copy learns of it when a test calls exchange. The origin given to
 * exchange decides how the receiving editor treats its caret. Positions in the tests are those of
 * the editor, where the first letter of the first paragraph stands at 1. Two property tests do the
 * same with random edits and random delivery.
 */
import { markdownToEditorDocument } from '@velmora/core/words/rich-text/editor-document';
import * as fc from 'fast-check';
import { afterEach, expect, test } from 'vitest';
import {
  applyCheckedUpdate,
  encodeDocument as encode,
  newSharedDocument,
  type SharedText,
  UndoManager,
  writeInPage,
} from '../../../shared/document/crdt.ts';
import { deltaOf, editorDocToDelta } from '../../../shared/document/words/delta.ts';
import { rewriteSharedText } from '../../../shared/document/words/rewrite.ts';
import { turning } from '../../kit/history-turn.ts';
import { ORIGINS } from '../../../shared/document/origins.ts';
import { SlideTextEditor } from '../slide-text-editor.ts';

const open: SlideTextEditor[] = [];
// splice empties the list while handing it over, so editors that a property run has already
// destroyed aren't destroyed twice.
afterEach(() => {
  for (const editor of open.splice(0)) editor.destroy();
  document.body.replaceChildren();
});

function editorOf(text: SharedText): SlideTextEditor {
  const element = document.createElement('div');
  document.body.append(element);
  const editor = new SlideTextEditor({
    schema: 'rich-text',
    text,
    objectId: 'title',
    objectLabel: 'Title',
    onBlur: () => undefined,
    onEscape: () => undefined,
  });
  editor.mount(element);
  open.push(editor);
  return editor;
}

/** Two people with a copy each. Nothing is exchanged before they say so. */
function pair(markdown?: string) {
  const docs = [newSharedDocument(), newSharedDocument()];
  const [first, second] = docs as [(typeof docs)[0], (typeof docs)[0]];
  if (markdown !== undefined) first.getText('words').applyDelta(editorDocToDelta(markdownToEditorDocument(markdown)));
  const waiting: [number, Uint8Array][] = [];
  const exchange = (origin: unknown = 'elsewhere') => {
    // The list is taken out before anything is applied. Updates that arise meanwhile wait for the
    // next exchange.
    for (const [from, update] of waiting.splice(0)) applyCheckedUpdate(docs[1 - from]!, update, origin);
  };
  // The second copy takes over the first one's state instead of writing the same words itself,
  // which would double them on the first exchange. It happens before the listeners are there, so
  // it doesn't count as waiting.
  applyCheckedUpdate(second, encode(first), 'start');
  for (const [index, doc] of docs.entries()) {
    doc.on('update', (update: Uint8Array, origin: unknown) => {
      // An update with a string for its origin isn't queued. That holds for the default
      // 'elsewhere', so what was delivered doesn't travel back.
      if (typeof origin !== 'string') waiting.push([index, update]);
    });
  }
  const editors = docs.map((doc) => editorOf(doc.getText('words')));
  return { a: editors[0]!, b: editors[1]!, exchange, docs, waiting };
}

/**
 * Dispatched at a place of its own, whatever is selected. Without a third place it inserts, with
 * one it replaces what lies between.
 */
const type = ({ editor }: SlideTextEditor, words: string, from: number, to = from) =>
  editor.view.dispatch(editor.state.tr.insertText(words, from, to));
const caretAt = ({ editor }: SlideTextEditor, from: number, to = from) =>
  editor.commands.setTextSelection({ from, to });

test('two people type into one paragraph, and each caret stays with its words', () => {
  const { a, b, exchange } = pair('aaa');
  caretAt(a, 2);
  caretAt(b, 4);
  type(a, 'a', 2);
  type(b, 'b', 4);
  exchange();
  expect([a.markdown(), b.markdown()]).toEqual(['aaaab', 'aaaab']);
  // The first caret went from 2 to 3 behind its letter. The second went from 4 to 5, and to 6 when
  // the letter in front of it arrived.
  expect([a.editor.state.selection.from, b.editor.state.selection.from]).toEqual([3, 6]);
});

test('a file that changed another paragraph moves nobody’s caret, and a look sends no letters', () => {
  const { a, b, exchange, docs, waiting } = pair(`Teh start.\n\n${'x'.repeat(5000)}\n\nThe end.`);
  // One less than the size is the end of the words in the last paragraph.
  const end = a.editor.state.doc.content.size - 1;
  caretAt(a, end);
  type(a, ' More.', end);
  exchange();
  const merged = markdownToEditorDocument(b.markdown().replace('Teh start', 'The very start'));
  docs[1]!.transact(() => rewriteSharedText(docs[1]!.getText('words'), merged));
  exchange();
  expect(a.markdown()).toMatch(/^The very start\.[^]*The end\. More\.$/);
  expect(a.editor.state.selection.from).toBe(a.editor.state.doc.content.size - 1);

  // "The very start." takes 15 letters and two edges, so the x's begin at 18 and end at 5018.
  caretAt(a, 18, 5018);
  a.editor.commands.toggleMark('bold');
  expect(a.markdown()).toContain('**xxx');
  // Sending the 5000 letters again would go far beyond this; the format alone stays below it.
  expect(waiting.reduce((sum, [, update]) => sum + update.length, 0)).toBeLessThan(200);
});

// "Two" lies from 6 to 9. A caret at 9 is behind it, and 6 to 8 selects "Tw", which the typed mark
// replaces.
test.each([
  ['the caret goes', 9, 9, 'Two!'],
  ['what is selected goes', 6, 8, '!o'],
])('%s along with its line when a file has the lines in another order', (_, from, to, line) => {
  const { a, exchange, docs } = pair('One\n\nTwo\n\nThree');
  caretAt(a, from, to);
  const merged = markdownToEditorDocument('Three\n\nTwo\n\nOne');
  docs[1]!.transact(() => rewriteSharedText(docs[1]!.getText('words'), merged));
  exchange();
  a.insertText('!');
  expect(a.markdown()).toBe(`Three\n\n${line}\n\nOne`);
});

test('the caret stays in its line when somebody changes that, and another one says what it said', () => {
  const { a, b, exchange } = pair('same\n\nsame');
  // Behind the first "same". Once its last letter is gone that line says "sam", and the caret must
  // not jump to the second line that still matches.
  caretAt(a, 5);
  type(b, '', 4, 5);
  exchange();
  a.insertText('!');
  expect(a.markdown()).toBe('sam!\n\nsame');
});

test('words begin in a text that nobody has written in yet', () => {
  const { a, b, exchange } = pair();
  type(a, 'one', 1);
  exchange();
  caretAt(b, 4);
  type(b, '!', 4);
  exchange();
  expect([a.markdown(), b.markdown()]).toEqual(['one!', 'one!']);
  // The mark came in right at this caret, which stays in front of it.
  expect(a.editor.state.selection.from).toBe(4);
});

test('one edit is one transaction, and doesn’t come back', () => {
  const { a, waiting } = pair('one\n\n> two\n> - three');
  let changes = 0;
  a.editor.on('transaction', () => void (changes += 1));
  type(a, '😀', 2);
  // Both characters take two units and share the first one. A comparison by units would replace
  // just the second half, so this checks that the pair is exchanged whole.
  type(a, '😁', 2, 4);
  // Two edits make two editor transactions and two updates. A third transaction would be an edit
  // that came back through the shared text.
  expect([changes, waiting.length]).toEqual([2, 2]);
  expect(a.markdown()).toContain('o😁ne');
});

test('marks for the next letter stay while others change words elsewhere', () => {
  const { a, b, exchange } = pair('one\n\ntwo');
  caretAt(a, 4);
  // A step in a transaction clears stored marks, so they survive the other's letter only if the
  // binding puts them back.
  a.editor.view.dispatch(a.editor.state.tr.addStoredMark(a.editor.schema.marks.bold!.create()));
  type(b, 'x', 7);
  exchange();
  expect(a.editor.state.storedMarks?.map(({ type: { name } }) => name)).toEqual(['bold']);
});

test('a corrected word leaves the caret behind it', () => {
  const { a, b, exchange } = pair('a tehm');
  caretAt(a, 7);
  type(b, 'them', 3, 7);
  exchange(ORIGINS.rewriting);
  // The word from 3 to 7 is replaced by one as long, with the caret at its end.
  expect(a.editor.state.selection.from).toBe(7);
  expect(a.markdown()).toBe('a them');
});

test('who leaves takes only his own blank along from the end', () => {
  const { a, b, exchange } = pair('one');
  type(a, ' two', 4);
  exchange();
  type(b, ' ', 8);
  exchange();
  // The text ends in the blank that the other one typed. It has to stay, or "three" at 9 would
  // have no blank before it.
  a.settleTyping();
  exchange();
  type(b, 'three', 9);
  exchange();
  expect(a.markdown()).toBe('one two three');
  type(b, ' ', 14);
  caretAt(b, 15);
  // This time the blank at the end is his own, and it goes.
  b.settleTyping();
  expect(b.markdown()).toBe('one two three');
});

test('the words of two people who type in one place stand whole, however late each letter arrives', () => {
  // Steps 0 and 1 let one of the two type a letter. Steps 2 and 3 deliver the oldest waiting
  // update of the first or the second to the other, so letters of one person arrive in order but
  // at odd times.
  fc.assert(
    fc.property(fc.array(fc.nat(3), { minLength: 30, maxLength: 60 }), (steps) => {
      const { a, b, docs, exchange, waiting } = pair('so');
      for (const doc of docs) writeInPage(doc);
      const written = [' ada1 ada2 ada3', ' ben1 ben2 ben3'];
      const people = [a, b].map((editor, index) => ({ editor, left: [...written[index]!] }));
      const typeNext = ({ editor, left }: (typeof people)[0]) => editor.insertText(left.shift() ?? '');
      for (const { editor } of people) caretAt(editor, 3);
      for (const step of steps) {
        const next = waiting.findIndex(([from]) => from === step - 2);
        if (step < 2) typeNext(people[step]!);
        else if (next >= 0) applyCheckedUpdate(docs[3 - step]!, waiting.splice(next, 1)[0]![1], 'elsewhere');
      }
      // Whatever the random steps left over is typed now, so that both sentences are complete
      // before the comparison.
      for (const person of people) while (person.left.length > 0) typeNext(person);
      exchange();
      expect(a.markdown()).toBe(b.markdown());
      // The expected words are in sorted order already. A word torn apart by the other's letters
      // would show up here.
      expect(a.markdown().split(' ').toSorted()).toEqual(`${written.join('')} so`.trim().split(' '));
      // The runs share one test, and afterEach comes after the last of them.
      for (const editor of open.splice(0)) editor.destroy();
    }),
    { numRuns: 60 },
  );
});

test('who waits behind a word that somebody else is writing begins behind all of it', () => {
  const { a, b, exchange } = pair('so');
  caretAt(a, 3);
  a.insertText(' wo');
  exchange();
  // Behind "so wo", where the other one is still writing. The caret has to follow "rd" but not the
  // new paragraph.
  caretAt(b, 6);
  a.insertText('rd');
  a.editor.commands.splitBlock();
  a.insertText('next');
  exchange();
  b.insertText(' too');
  expect(b.markdown()).toBe('so word too\n\nnext');
});

test('undo takes the caret to the words that it changed, but not for a look', () => {
  const { a, b, exchange } = pair('one\n\ntwo\n\nthree');
  caretAt(a, 14);
  b.editor.view.dispatch(b.editor.state.tr.addMark(1, 4, b.editor.schema.marks.bold!.create()));
  exchange(ORIGINS.quiet);
  expect(a.editor.state.selection.from).toBe(14);
  // " more" has five letters, so the caret lands at 4 + 5 = 9 and then at 9 + 5 = 14.
  for (const [at, behind] of [
    [4, 9],
    [9, 14],
  ] as const) {
    type(b, ' more', at);
    exchange(ORIGINS.quiet);
    expect(a.editor.state.selection.from).toBe(behind);
  }
});

test('undo selects the words that it brings back for others, and redo goes behind its own', async () => {
  const { a, b, exchange } = pair('five points');
  // "points" lies from 6 to 12 and "moments" from 6 to 13. The undo selects the word that came,
  // the redo leaves an empty selection.
  for (const [direction, from, to, word, selected] of [
    ['undo', 6, 12, 'moments', 'moments'],
    ['redo', 6, 13, 'points', ''],
  ] as const) {
    type(b, word, from, to);
    // The exchange runs inside turning, because the binding asks takeTurn for the direction while
    // it takes the change in.
    await turning(direction, async () => exchange(ORIGINS.quiet));
    const { doc, selection } = a.editor.state;
    expect(doc.textBetween(selection.from, selection.to)).toBe(selected);
  }
  expect(a.editor.state.selection.from).toBeGreaterThan(6);
});

test('undo leaves the blank alone before the words that it brings back', async () => {
  const { a, exchange, docs } = pair('a bus');
  const words = docs[1]!.getText('words');
  // The blank is deleted and written anew along with the word, yet the selection must hold the
  // word alone.
  docs[1]!.transact(() => {
    words.delete(2, 4);
    words.insert(2, ' car');
  });
  await turning('undo', async () => exchange(ORIGINS.quiet));
  const { doc, selection } = a.editor.state;
  expect(doc.textBetween(selection.from, selection.to)).toBe('car');
});

test('whoever takes in an undo among formats changes nothing himself', () => {
  const { docs, exchange, waiting } = pair('**bold *both***');
  const words = docs[1]!.getText('words');
  // Made before the deletion, so that it has something to undo.
  const history = new UndoManager(words);
  words.delete(2, 4);
  for (const direction of ['undo', 'redo', 'undo'] as const) {
    history[direction]();
    exchange(ORIGINS.quiet);
    // An editor that tidied up formats while taking the change in would have left an update of its
    // own here.
    expect(waiting).toEqual([]);
  }
});

test('the caret stays in its quote while paragraphs around it come and go', () => {
  const { a, b, exchange } = pair('one\n\n> two\n\nthree');
  // Behind the "t" of "two", whose words begin at 7 because the quote and its paragraph each open
  // before them. With "so " in front, offset 1 becomes 4.
  caretAt(a, 8);
  b.editor.view.dispatch(b.editor.state.tr.delete(0, 5).insertText('so ', 2));
  exchange();
  expect(a.markdown()).toBe('> so two\n\nthree');
  expect(a.editor.state.selection.$from.parent.textContent).toBe('so two');
  expect(a.editor.state.selection.$from.parentOffset).toBe(4);
});

test('whatever two people do, their editors and texts end up equal', () => {
  // Kinds 0 to 6 choose the edit below. Without sends the updates pile up, so that later edits are
  // made on copies that differ.
  const edit = fc.record({ who: fc.nat(1), kind: fc.nat(6), from: fc.nat(40), to: fc.nat(40), sends: fc.boolean() });
  fc.assert(
    fc.property(fc.array(edit, { maxLength: 12 }), (edits) => {
      const { a, b, exchange, docs } = pair('one 😀 two\n\n- a\n  - **b**\n\n> quote\n>\n> more\n\n```js\nlet a\n```');
      for (const { who, kind, from, to, sends } of edits) {
        const { editor } = who ? a : b;
        const { doc, tr, schema } = editor.state;
        // Nobody's caret stands inside of a character.
        const whole = (at: number) => (/^[\ud800-\udbff]/.test(doc.textBetween(Math.max(0, at - 1), at)) ? at - 1 : at);
        const [start, end] = [from, to].map((at) => whole(at % doc.content.size)).sort((x, y) => x - y) as [
          number,
          number,
        ];
        const marks = schema.marks.bold!.create();
        const $start = doc.resolve(start);
        // Kinds 2 and 4 need a fitting place. Where there is none they end in the last branch,
        // like kind 6, and paste a piece from the start of the document.
        if (kind === 0) tr.insertText('😁a', start);
        else if (kind === 1) tr.delete(start, end);
        else if (kind === 2 && $start.parent.isTextblock) tr.split(start);
        else if (kind === 3) tr.addMark(start, end, marks);
        else if (kind === 4 && $start.depth > 0) tr.setNodeMarkup($start.before(1), null, { list: 'bullet' });
        else if (kind === 5) tr.setBlockType(start, end, schema.nodes.heading!, { level: 2 });
        else tr.replace(start, end, doc.slice(0, whole(Math.min(9, doc.content.size))));
        editor.view.dispatch(tr);
        if (sends) exchange();
      }
      // The library tidies up behind formatting that met, and tells the others of it.
      for (let round = 0; round < 5; round++) exchange();
      const shared = docs.map((each) => deltaOf(each.getText('words')));
      expect(shared[0]).toEqual(shared[1]);
      expect(a.editor.state.doc.toJSON()).toEqual(b.editor.state.doc.toJSON());
      // Throws when the merged document breaks the schema, which equal documents alone wouldn't
      // show.
      a.editor.state.doc.check();
      for (const editor of open.splice(0)) editor.destroy();
    }),
    { numRuns: 40 },
  );
});
