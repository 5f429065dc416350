/*
 * Drives the slide text editor in a real browser page and compares the Markdown it gives back with
 * what was expected. A test opens one editor inside a shared shadow root, acts on it with real
 * keys, dispatched events or the editor's own methods, and reads the result through markdown() or
 * the selection. The variable for the open editor holds one at a time, so a test opens no second
 * one, and the cleanup after it destroys that editor and empties the root. Positions in the tests
 * are the framework's: the first paragraph begins at 0 and its first letter at 1.
 */
import { cdp, userEvent } from 'vitest/browser';
import { afterEach, expect, test } from 'vitest';
import { isTaken } from '../kit/focus/taken-keys.ts';
import { BARE_TABLE, type TextEditorOptions } from './editor-options.ts';
import { holdsNothing } from './empty-words.ts';
import { SlideTextEditor } from './slide-text-editor.ts';

const host = document.createElement('div');
const root = host.attachShadow({ mode: 'open' });
let open: SlideTextEditor | undefined;
afterEach(() => {
  // The variable keeps the destroyed editor until the next test replaces it; a second destroy
  // would return at once.
  open?.destroy();
  root.replaceChildren();
  host.remove();
});

/**
 * Mounts an editor in a fresh element. The host is attached to the page first, because focus,
 * coordinates and line breaks need a layout.
 */
function opened(markdown: string, options: Partial<TextEditorOptions> = {}): SlideTextEditor {
  const words = document.createElement('div');
  // Without this the browser would collapse runs of blanks and those at the end of a line, which
  // several tests type.
  words.style.whiteSpace = 'pre-wrap';
  root.append(words);
  document.body.append(host);
  // The callbacks here are defaults: the options are spread last, so a test can put its own in
  // their place.
  open = new SlideTextEditor({
    schema: 'rich-text',
    markdown,
    objectId: 'title',
    objectLabel: 'Title',
    onBlur: () => undefined,
    onEscape: () => undefined,
    ...options,
  });
  open.mount(words);
  return open;
}

test('words are typed into a slide’s shadow root, with the marks around the caret', async () => {
  const editor = opened('A **bold** word');
  editor.focus({ kind: 'end' });
  await userEvent.keyboard('s{Enter}next');
  expect(editor.markdown()).toBe('A **bold** words\n\nnext');
});

test('End leads behind the last word of a line that breaks by itself', async () => {
  const editor = opened('After the gap orders grew');
  // Narrow enough for the line to wrap. The fonts of the machine decide whether it breaks before
  // or behind "gap", so the pattern below accepts both.
  root.querySelector('div')!.style.width = '7em';
  editor.focus({ kind: 'start' });
  // The second End must stay on the same visual line, and the comma must land before the blank at
  // which the line wraps.
  await userEvent.keyboard('{End}{End},');
  expect(editor.markdown()).toMatch(/^After the( gap)?, /);
});

test('a key leads to the start of the words also right after they got the keyboard', async () => {
  const editor = opened('First words');
  editor.focus({ kind: 'start' });
  editor.selectAll();
  await userEvent.keyboard('{Home}');
  // Time for the framework to put the old selection back, as it may do shortly after focus. If it
  // did, "The " would replace all the words instead of standing before them.
  await new Promise((isTold) => setTimeout(isTold, 50));
  await userEvent.keyboard('The ');
  expect(editor.markdown()).toBe('The First words');
});

test('blanks at the end of what was typed go when the text closes, and others stay', async () => {
  // The blank is written as an entity because Markdown drops a plain one at the end of a
  // paragraph. It was there on opening, so settling keeps it.
  const editor = opened('stands&#32;\n\ntyped');
  editor.focus({ kind: 'end' });
  await userEvent.keyboard(' on  {Enter}last ');
  editor.settleTyping();
  expect(editor.markdown()).toBe('stands \n\ntyped on\n\nlast');
});

test('a list whose words are all gone is no list any more when the text closes', async () => {
  const editor = opened('- one\n- two');
  editor.focusSelection();
  editor.selectAll();
  await userEvent.keyboard('{Backspace}');
  // Deleting the words leaves one empty item; it takes settleTyping to remove the list itself.
  expect(editor.markdown()).toBe('- <br>');
  editor.settleTyping();
  expect(editor.markdown()).toBe('');
});

// A field counts as content even though no value is given for it here.
test.each([
  ['', true],
  ['{{footer}}', false],
  ['{{slide-number}}', false],
  ['a', false],
])('the words %j hold nothing: %s', (markdown, isEmpty) => {
  expect(holdsNothing(opened(markdown).editor.state.doc)).toBe(isEmpty);
});

test('kept Markdown says what it is', () => {
  opened('[site][1] $x$ <!-- note --> <b>b</b>\n\n[1]: https://example.org');
  const kept = [...root.querySelectorAll<HTMLElement>('[data-vq-kept]')];
  // Order and further kept pieces are left open, so the formula and the HTML tag in the source are
  // not asserted.
  expect(kept.map((element) => [element.textContent, element.dataset.infoTitle])).toEqual(
    expect.arrayContaining([
      ['[site][1]', 'Link kept as written'],
      ['[1]: https://example.org', 'Link kept as written'],
      ['<!-- note -->', 'Markdown comment'],
    ]),
  );
});

test('what was typed before the editor stood there has its effect', () => {
  const editor = opened('old words', {});
  // In "old words" the w begins at 5 and the last s ends at 10, so the typed text replaces
  // "words".
  const [from, to] = [5, 10];
  editor.editor.commands.setTextSelection({ from, to });
  // Each character takes the path of a key: \r starts a new block or item and \t nests the item,
  // while the asterisks and the dash become formatting as they are typed.
  editor.insertText('**new**\r- item\r\tinner');
  expect(editor.markdown()).toBe('old **new**\n\n- item\n  - inner');
});

test('a read-only editor takes nothing, and its keys end with it', async () => {
  const escapes: string[] = [];
  const editor = opened('words', { isReadOnly: true, onEscape: () => escapes.push('escape') });
  editor.insertText('x');
  editor.focus({ kind: 'end' });
  // Sent straight to the editor's element, because the framework doesn't pass keys of read-only
  // words to handleKeyDown; the editor's own keydown listener has to catch this one.
  editor.editor.view.dom.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }));
  expect([editor.markdown(), editor.toggleFormat('bold'), escapes]).toEqual(['words', false, ['escape']]);
});

test('keys of the application leave the words as they are', async () => {
  const editor = opened('one two');
  const taken: [string, boolean][] = [];
  // Listens on the window, so it runs after the editor's handler and sees whether that one marked
  // the key as taken.
  const note = (press: KeyboardEvent) => void taken.push([press.key, isTaken(press)]);
  editor.focusSelection();
  // With everything selected, a key that wrongly typed or split something would visibly replace
  // the words.
  editor.selectAll();
  window.addEventListener('keydown', note);
  for (const [key, code, shiftKey] of [
    ['Enter', 'Enter', false],
    ['S', 'KeyS', true],
    ['w', 'KeyW', false],
    ['ArrowRight', 'ArrowRight', false],
  ] as const) {
    // The event must bubble and be composed, or it would not leave the shadow root and reach the
    // window.
    const press = { key, code, shiftKey, ctrlKey: true, bubbles: true, composed: true, cancelable: true };
    editor.editor.view.dom.dispatchEvent(new KeyboardEvent('keydown', press));
  }
  // The cleanup after each test knows nothing of this listener.
  window.removeEventListener('keydown', note);
  expect(editor.markdown()).toBe('one two');
  expect(taken).toEqual([
    ['Enter', false],
    ['S', false],
    ['w', false],
    ['ArrowRight', true],
  ]);
});

test('a double-click selects the word, and typing replaces it', async () => {
  const editor = opened('one two three');
  // Position 6 lies between the t and the w of "two", so the point is inside the word.
  const { left, top } = editor.editor.view.coordsAtPos(6);
  editor.focus({ kind: 'word', clientX: left + 1, clientY: top + 4 });
  editor.insertText('2');
  expect(editor.markdown()).toBe('one 2 three');
});

// The offsets x and y count from the start of the words in the given line, and the exclamation
// mark shows where the caret landed. Had the press selected a word, typing would have replaced it.
test.each([
  ['below the last line', { kind: 'word', x: 20, line: 2, y: 60 }, 'one\n\ntwo!'],
  ['above the first line', { kind: 'word', x: 20, line: 1, y: -60 }, '!one\n\ntwo'],
  ['beside a line', { kind: 'caret', x: -30, line: 2, y: 4 }, 'one\n\n!two'],
] as const)('a press %s loses no words', (_place, { kind, x, line, y }, expected) => {
  const editor = opened('one\n\ntwo');
  const { view } = editor.editor;
  // Leaves room for offsets of -60 and -30, which could otherwise point outside the window, where
  // the browser finds nothing.
  view.dom.parentElement!.style.margin = '100px';
  // The first paragraph takes positions 0 to 5, so the words of the second begin at 6.
  const { left, top } = view.coordsAtPos(line === 1 ? 1 : 6);
  editor.focus({ kind, clientX: left + x, clientY: top + y });
  editor.insertText('!');
  expect(editor.markdown()).toBe(expected);
});

test('a press under the words of a cell goes into that cell', () => {
  const editor = opened('| a | b |\n| --- | --- |\n| c | d |', { schema: 'table', table: BARE_TABLE });
  const { view } = editor.editor;
  // The press 5 pixels above the bottom edge then falls into the padding, not on the words.
  for (const cell of view.dom.querySelectorAll<HTMLElement>('td, th')) cell.style.paddingBottom = '20px';
  for (const [cell, words] of [...view.dom.querySelectorAll('td, th')].map((each, at) => [each, 'abcd'[at]] as const)) {
    const { left, bottom } = cell.getBoundingClientRect();
    editor.focus({ kind: 'word', clientX: left + 4, clientY: bottom - 5 });
    const { $from } = view.state.selection;
    expect($from.parent.textContent).toBe(words);
  }
});

test('found words are shown while the text is the one that was searched', () => {
  const editor = opened('# one\n\n- two **three**');
  // Blocks count from 0 and offsets ignore the marks: in "two three", 2 to 6 is "o th", across the
  // start of the bold word.
  editor.focus({ kind: 'search', before: editor.markdown(), range: { block: 1, start: 2, end: 6 } });
  const { state } = editor.editor;
  expect(state.doc.textBetween(state.selection.from, state.selection.to)).toBe('o th');
  expect(editor.selectedWords()).toEqual({ markdown: editor.markdown(), ranges: [{ block: 1, start: 2, end: 6 }] });
  // Collapses the selection, so the next check can tell that a search made on other Markdown
  // selects nothing.
  editor.editor.commands.setTextSelection(1);
  editor.focus({ kind: 'search', before: 'other', range: { block: 1, start: 2, end: 6 } });
  expect(editor.editor.state.selection.empty).toBe(true);
});

test('links: their words and targets, as one step', () => {
  const editor = opened('a [long link](https://a.example) b', { fields: {} });
  // Position 5 is inside "long", whose l begins at 3; a caret within the link is enough to edit
  // it.
  editor.editor.commands.setTextSelection(5);
  const session = editor.editLink()!;
  expect(session.read()).toEqual({ target: 'https://a.example', display: 'long link', canEditDisplay: true });
  // A link without words is refused and leaves the text alone.
  expect(session.apply('https://b.example', '')).toBe(false);
  expect(session.apply('https://b.example', 'link')).toBe(true);
  expect(editor.markdown()).toBe('a [link](https://b.example) b');
  // A null target removes the link and keeps its words. The session still finds them after they
  // shrank from "long link" to "link".
  expect(session.apply(null)).toBe(true);
  expect([editor.markdown(), editor.linked()]).toEqual(['a link b', false]);
  session.close();
  expect(session.read()).toBe(null);
});

test('fields show their values, and change without the words', () => {
  const editor = opened('page ', { fields: { 'slide-number': '3' } });
  editor.focus({ kind: 'end' });
  expect(editor.insertField('slide-number')).toBe(true);
  expect(editor.editor.view.dom.textContent).toContain('page 3');
  // The update carries no change of the document, so the shown value turns to 4 while the Markdown
  // keeps the placeholder.
  editor.update({ fields: { 'slide-number': '4' } });
  expect(editor.editor.view.dom.textContent).toContain('page 4');
  expect(editor.markdown()).toBe('page {{slide-number}}');
});

/** The protocol of the browser, which the types of the test runner leave out. */
const browser = cdp() as unknown as { send(method: string, values: object): Promise<unknown> };

test('an input method’s letters hold back what others change', async () => {
  const told: boolean[] = [];
  // Records when a composition starts and ends. Its withLastChange never runs the change it is
  // given, so settling the text could not be tested with it.
  const mirror = {
    composing: (is: boolean) => told.push(is),
    withLastChange: () => undefined,
    bind: () => () => undefined,
  };
  const editor = opened('word', { mirror });
  editor.focus({ kind: 'end' });
  await browser.send('Input.imeSetComposition', { text: 'に', selectionStart: 1, selectionEnd: 1 });
  expect(told).toEqual([true]);
  // The letter is still being composed, yet markdown() reads it, since it asks the composition
  // first.
  expect(editor.markdown()).toBe('wordに');
  await browser.send('Input.insertText', { text: '日' });
  // The end of the composition may be told after the command has returned, hence the polling.
  await expect.poll(() => told).toEqual([true, false]);
  expect(editor.markdown()).toBe('word日');
});
