/*
 * Types keys into a mounted editor in a browser and compares the Markdown or the state that comes
 * out. Every test opens its editor through one helper, which keeps it in a shared variable so that
 * the hook can destroy it and empty the page afterwards. Most cases are pairs of keys and expected
 * Markdown; a backslash before a delimiter there shows that it stayed a character. The tests
 * behind them cover words that were there before, waiting delimiters, inserted ones and undo.
 */
import { userEvent } from 'vitest/browser';
import { afterEach, expect, test } from 'vitest';
import { SlideTextEditor } from '../slide-text-editor.ts';

let open: SlideTextEditor | undefined;
afterEach(() => {
  open?.destroy();
  document.body.replaceChildren();
});

function editorOf(markdown = ''): SlideTextEditor {
  const element = document.createElement('div');
  element.style.whiteSpace = 'pre-wrap';
  document.body.append(element);
  open = new SlideTextEditor({
    schema: 'rich-text',
    markdown,
    objectId: 'title',
    objectLabel: 'Title',
    onBlur: () => undefined,
    onEscape: () => undefined,
  });
  open.mount(element);
  // Keys go to what has the focus, and typing continues behind the given Markdown.
  open.focus({ kind: 'end' });
  return open;
}

test.each([
  ['**word** next', '**word** next'],
  ['***a*** b', '***a*** b'],
  ['a ~~b~~ ==c== `d` e', 'a ~~b~~ ==c== `d` e'],
  ['**a*', '\\*\\*a\\*'],
  ['*a **b***', '*a **b***'],
  ['`a *b* c`', '`a *b* c`'],
  ['\\*a* b', '\\*a\\* b'],
  ['2 * 3 * 4', '2 * 3 * 4'],
  ['a [b](https://example.com "c") d', 'a [b](https://example.com "c") d'],
  ['\\[b](#c)', '\\\\\\[b\\](#c)'],
  ['- a{Enter}b{Enter}{Tab}c{Enter}{Enter}{Enter}d', '- a\n- b\n  - c\n\nd'],
  ['3. a{Enter}b', '3. a\n4. b'],
  ['12. a{Enter}14. b{Enter}c', '12. a\n\n14) b\n15) c'],
  ['12. a{Enter}13. b', '12. a\n13. b'],
  ['- a{Enter}14. b', '- a\n- 14\\. b'],
  ['* a', '- a'],
  ['- {Backspace}a', '\\- a'],
  ['**a**{Backspace} b', '\\*\\*a\\*\\* b'],
  ['a{Enter}---{Enter}b', 'a\n\n---\n\nb'],
  ['a{Enter}---{Enter}{Backspace}b', 'a\n\n\\---\n\nb'],
  ['```js{Enter}let a{Enter}{Enter}{Enter}b', '```js\nlet a\n```\n\nb'],
  ['a{Tab}b', 'a\tb'],
  ['_a_b_ _c_, d', '*a_b* *c*, d'],
  ['# 1', '\\# 1'],
])('%s', async (typed, markdown) => {
  const editor = editorOf();
  // The keyboard syntax reads a single `[` as the start of a key code; doubled, it types the
  // bracket.
  await userEvent.keyboard(typed.replaceAll('[', '[['));
  expect(editor.markdown()).toBe(markdown);
});

test('words behind code that ends a line are words, and so is the next item', async () => {
  const editor = editorOf('- run `npm test`');
  await userEvent.keyboard(' and{Enter}wait');
  expect(editor.markdown()).toBe('- run `npm test` and\n- wait');
});

test('what waits is decided when the caret leaves the block', async () => {
  const editor = editorOf();
  await userEvent.keyboard('**a*');
  // One more star would make it bold, so nothing is converted yet. Enter moves the caret out, and
  // then the second star opens italic.
  expect(editor.formatState().italic).toBe(false);
  await userEvent.keyboard('{Enter}b');
  expect(editor.markdown()).toBe('\\**a*\n\nb');
});

test('pasted delimiters stay characters, also when others are typed around them', async () => {
  const editor = editorOf();
  // Dispatched directly, the words don't pass through the handler for typed text, so these stars
  // aren't recorded as typed.
  editor.editor.view.dispatch(editor.editor.state.tr.insertText('*a* '));
  await userEvent.keyboard('*b*');
  expect(editor.markdown()).toBe('\\*a\\* *b*');
});

test('undo brings back the characters', async () => {
  const editor = editorOf();
  await userEvent.keyboard('**a**');
  editor.history('undo');
  // The words are read from the document, because Markdown would show the stars with backslashes.
  expect(editor.editor.state.doc.textContent).toBe('**a**');
});
