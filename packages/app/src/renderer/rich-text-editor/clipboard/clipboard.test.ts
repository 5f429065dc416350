/*
 * Sends words through the clipboard of live editors and checks the Markdown that comes out. HTML
 * or plain text is pasted with the view's own methods, and the copying tests serialize a selection
 * or slice and paste its HTML again, often into a second editor. One variable holds the current
 * editor, and making the next destroys the one before. Positions are counted by hand: a block's
 * opening, its end and each letter take one place.
 */
import { Slice } from '@tiptap/pm/model';
import { Selection, TextSelection } from '@tiptap/pm/state';
import { afterEach, expect, test } from 'vitest';
import type { TextEditorOptions } from '../editor-options.ts';
import { SlideTextEditor } from '../slide-text-editor.ts';
import { picturesAmongWords } from './pictures-among-words.ts';
import { cleanPastedHtml } from './pasted-page.ts';

let open: SlideTextEditor | undefined;
// Elements of earlier editors stay in the page until the test ends; only the last editor is still
// to be destroyed.
afterEach(() => {
  open?.destroy();
  document.body.replaceChildren();
});

function editorOf(markdown = '', options: Partial<TextEditorOptions> = {}): SlideTextEditor {
  open?.destroy();
  const element = document.createElement('div');
  document.body.append(element);
  open = new SlideTextEditor({
    schema: 'rich-text',
    markdown,
    objectId: 'title',
    objectLabel: 'Title',
    onBlur: () => undefined,
    onEscape: () => undefined,
    ...options,
  });
  open.mount(element);
  // The caret stands behind the last word, so a paste continues that block unless a test moves the
  // caret first.
  open.focus({ kind: 'end' });
  return open;
}

/**
 * Paragraphs that are list items only by their style: the level stands in mso-list, the mark in a
 * span. The text counts “3.” and “4.” by itself, while “a)” has to stay among the words, indented
 * below item 3.
 */
const WORD_LIST = [
  ['level1', '3.', 'three'],
  ['level2', 'a)', 'inner'],
  ['level1', '4.', 'four'],
]
  .map(
    ([level, marker, words]) =>
      `<p class="MsoListParagraph" style="mso-list:l0 ${level} lfo1"><span style="mso-list:Ignore">${marker}<span>&nbsp; </span></span>${words}<o:p></o:p></p>`,
  )
  .join('');

/**
 * Letters and roman numbers can't be counted by a text, so this outline is expected as words with
 * one tab for each depth. The first tab is an entity, because Markdown takes a raw one at the
 * start of a line for indentation.
 */
const OUTLINE = '<ol type="A"><li>a<ol type="I"><li>b<ol><li>c</li><li>d\n e</li></ol></li></ol></li><li>f</li></ol>';

// Rows hold a name, the pasted HTML and the expected Markdown. Marks must read as they did on the
// page: value 4 in a roman list becomes “iv.”. After “7.” comes “9)”, since Markdown would count a
// second item with a full stop as 8, while another delimiter begins a new list.
test.each([
  ['a word processor’s list', WORD_LIST, '3. three\n\n   a) inner\n4. four'],
  [
    'clauses that a text can’t count',
    '<ol type="a"><li>a<ol type="i"><li value="4">b</li></ol></li></ol><dl><dt>§ 2</dt><dd>c</dd></dl><ol><li value="7">d</li><li value="9">e</li></ol><ol style="list-style:none"><li>(1) f</li></ol>',
    'a. a\n\n&#9;iv. b\n\n§ 2 c\n\n7. d\n\n9) e\n\n(1) f',
  ],
  ['an outline', OUTLINE, 'A. a\n\n&#9;I. b\n\n&#9;\t1. c\n\n&#9;\t2. d e\n\nB. f'],
  ['a song', '<pre>a\nb</pre>', 'a\\\nb'],
  [
    'a page’s lists',
    '<ul><li>a<ol start="2"><li>b</li></ol></li><li><p>c</p><p>d</p></li></ul>',
    '- a\n\n  2. b\n- c\n\n  d',
  ],
  ['a heading alone', '<h1><b>a</b> b</h1>', '**a** b'],
  [
    'a heading and a link',
    '<h2><b>a </b><span style="font-weight:700">b</span></h2><p><a href="https://b.example">b</a></p>',
    '## a b\n\n[b](https://b.example)',
  ],
  [
    'the notes of an encyclopedia',
    '<p>a<sup><a href="https://b.example/c#note-1">[1]</a></sup> <a href="#d">d</a> <a href="https://b.example/c#d">e</a></p>',
    'a<sup>\\[1]</sup> d [e](https://b.example/c#d)',
  ],
  [
    'a page’s own claims',
    '<p data-vq-list="x" data-vq-paragraph-id="No!"><span data-vq-color="red;x">a</span><span data-vq-field="B c">d</span></p>',
    'ad',
  ],
  ['a spreadsheet’s rows', '<table><tr><td>a</td><td><b>b</b></td></tr><tr><td>c</td></tr></table>', 'a\t**b**\n\nc'],
  [
    'a word processor’s rows',
    '<p>Rooms:</p><table>\n <tr>\n  <td>\n  <p>Long\n  hall <b>\n  4</b><o:p></o:p></p>\n  </td>\n  <td>\n  <p>1<br>\n  2</p>\n  </td>\n </tr>\n</table>',
    'Rooms:\n\nLong hall **4**\t1\\\n2',
  ],
  [
    'lines that are no paragraphs',
    '<div style="white-space:pre"><div>a</div><div>  <i>b</i></div></div><ul><li><div>c</div></li></ul><p>\u00a0</p><p>d</p>',
    'a\n\n  *b*\n\n- c\n\n<br>\n\nd',
  ],
  [
    'empty lines of word processors',
    '<b style="font-weight:normal"><p>a</p><br><p>b<br>c</p><p><br>\n</p>\n<p>d</p></b><br>',
    'a\n\n<br>\n\nb\\\nc\n\n<br>\n\nd',
  ],
  [
    'a word processor’s notes',
    '<p>a[1]</p>\n\n<div><br clear=all>\n\n<hr align=left>\n\n<div id=ftn1>\n\n<p>[1] b</p>\n\n</div></div>',
    'a\\[1]\n\n---\n\n\\[1] b',
  ],
  ['a picture in a line of its own', '<p>a</p><p><img src="b.png"><br>\n</p><p>c</p>', 'a\n\nc'],
  ['a link that runs something', '<p><a href="javascript:alert(1)">a</a></p>', 'a'],
])('%s', (_, html, markdown) => {
  const editor = editorOf();
  editor.editor.view.pasteHTML(html);
  expect(editor.markdown()).toBe(markdown);
});

// The numbers are the pictures brought along and those only named. A web address is named, not
// brought; an emoji as high as the line and a picture without a source count as neither.
test.each([
  ['<img src="https://b.example/c.jpg">', 0, 1],
  ['<img width=640 src="file:///C:/one.png"><img src="data:image/png;base64,AAAA">', 1, 1],
  ['<img class="emoji" style="height:1em;width:1em" width="16" src="https://b.example/smile.png"><img>', 0, 0],
])('of the pictures among pasted words %s some are brought along', (html, brought, named) => {
  const pictures = picturesAmongWords(`<p>a${html}</p>`);
  expect([pictures.brought.length, pictures.named]).toEqual([brought, named]);
});

// The first pasted item merges into b at the second level, so d, one level below it, has to land
// on the third.
test('pasted levels follow the place where they land', () => {
  const editor = editorOf('- a\n  - b');
  editor.editor.view.pasteHTML('<ul><li>c<ul><li>d</li></ul></li></ul>');
  expect(editor.markdown()).toBe('- a\n  - bc\n    - d');
});

// Were the picture loaded in this page, its failure would run the handler and set a global.
test('pasted pages load nothing', () => {
  expect(cleanPastedHtml('<li><img src="x" onerror="window.pasted=true">a</li>')).toContain('<p');
  expect('pasted' in globalThis).toBe(false);
});

// The blank line makes no item of its own, and asterisks are escaped because plain text is no
// markup. Typing at the selection afterwards shows where the caret was left.
test('lines of plain text become blocks of the place, and the caret stands behind the last word', () => {
  const editor = editorOf('- a\n- b');
  editor.editor.view.pasteText('c\n\n*d*\ne');
  expect(editor.markdown()).toBe('- a\n- bc\n- \\*d\\*\n- e');
  editor.editor.view.dispatch(editor.editor.state.tr.insertText('!'));
  expect(editor.markdown()).toContain('- e!');
});

// The final break is dropped only where nothing follows it: in front of “ab” it must stay, or x
// would run into that line.
test('lines pasted at the end of code leave no empty one behind them', () => {
  const editor = editorOf('```\na\n```');
  editor.editor.view.pasteText('b\nc\n');
  expect(editor.markdown()).toBe('```\nab\nc\n```');
  editor.editor.commands.setTextSelection(1);
  editor.editor.view.pasteText('x\n');
  expect(editor.markdown()).toBe('```\nx\nab\nc\n```');
});

// Plain text loses the link's address and the id but keeps the raised 4 as a character. The HTML
// has to bring everything back, down to the address without the slash that the DOM's href property
// adds.
test('copied lists are lists for other programs, and the same ones here', () => {
  const markdown = '1. a\n   - b\n2. c\n\nd<sup>4</sup> <!-- check -->\\\n[e](https://f.example) <!-- id: here -->';
  const { view } = editorOf(markdown).editor;
  const { doc } = view.state;
  view.dispatch(view.state.tr.setSelection(TextSelection.create(doc, 1, doc.content.size - 1)));
  const { dom, text } = view.serializeForClipboard(view.state.selection.content());
  expect(text).toBe('1. a\n   - b\n2. c\n\nd⁴ <!-- check -->\ne');
  expect(dom.querySelector('ol > li > ul > li')?.textContent).toBe('b');
  expect(dom.querySelector('a')?.href).toBe('https://f.example/');
  const other = editorOf();
  other.editor.view.pasteHTML(dom.innerHTML);
  expect(other.markdown()).toBe(markdown);
});

test.each(['# one two', '> one two', '```\none two\n```'])(
  'a word out of %j is only a word in front of others',
  (markdown) => {
    const { view } = editorOf(markdown).editor;
    const { from } = Selection.atStart(view.state.doc);
    // With the parents included, the slice also carries the heading, quote or code around the four
    // letters, and that block must not replace the list item it lands in.
    const word = view.state.doc.slice(from, from + 4, true);
    const other = editorOf('- three');
    other.editor.commands.setTextSelection(1);
    other.editor.view.pasteHTML(view.serializeForClipboard(word).dom.innerHTML);
    expect(other.markdown()).toBe('- one three');
  },
);

test.each(['# two', '- two', '> two'])('a line pasted in front of %j again is what it was', (next) => {
  const editor = editorOf(`one\n\n${next}`);
  const { view } = editor.editor;
  const { doc } = view.state;
  // “one” fills places 1 to 4, and 6 lies behind the opening of the next block, so the break
  // between the two is cut and pasted as well.
  view.dispatch(view.state.tr.setSelection(TextSelection.between(doc.resolve(1), doc.resolve(6))));
  const { dom } = view.serializeForClipboard(view.state.selection.content());
  view.dispatch(view.state.tr.deleteSelection());
  view.pasteHTML(dom.innerHTML);
  expect(editor.markdown()).toBe(`one\n\n${next}`);
});

test('a line that is cut out with its break is pasted with it', () => {
  const editor = editorOf('one\\\ntwo');
  const { view } = editor.editor;
  // Three letters and the hard break make places 1 to 5. The break ends the copied words, where
  // HTML would not show it without a second one.
  const { dom } = view.serializeForClipboard(view.state.doc.slice(1, 5));
  view.dispatch(view.state.tr.delete(1, 5));
  editor.editor.commands.setTextSelection(1);
  view.pasteHTML(dom.innerHTML);
  expect(editor.markdown()).toBe('one\\\ntwo');
});

// The list's own start of 7 gives way to the count at the place: c follows 2 and becomes 3.
test('a numbered list pasted behind another goes on counting', () => {
  const editor = editorOf('1. a\n2. b');
  const { view } = editor.editor;
  editor.editor.view.pasteHTML('<p>x</p><ol start="7"><li>c</li></ol>');
  expect(editor.markdown()).toBe('1. a\n2. bx\n3. c');
  expect(view.state.selection.$from.parent.textContent).toBe('c');
});

// Place 4 is the front of b, as item a takes up 0 to 3. In an empty text b stays 2; put into the
// empty line above “1. d”, the items come first and push d to 3.
test.each([
  ['', '2. b\n3. c'],
  ['x\n\n1. d', 'x\n\n1. d\n2. b\n3. c'],
  ['<br>\n\n1. d', '1. b\n2. c\n3. d'],
])('copied items keep their numbers, or join the list in %j', (markdown, joined) => {
  const { view } = editorOf('1. a\n2. b\n3. c').editor;
  const { doc } = view.state;
  view.dispatch(view.state.tr.setSelection(TextSelection.create(doc, 4, doc.content.size - 1)));
  const { dom, text } = view.serializeForClipboard(view.state.selection.content());
  expect(text).toBe('2. b\n3. c');
  const other = editorOf(markdown);
  if (markdown.startsWith('<br>')) other.editor.commands.setTextSelection(1);
  else if (markdown !== '') other.editor.commands.splitBlock();
  other.editor.view.pasteHTML(dom.innerHTML);
  expect(other.markdown()).toBe(joined);
});

// Copying begins at c, the nested second item. Both c and d must say 2, so d's list takes the
// other delimiter, or it would read as 3.
test('items that are copied from within another one on have the numbers that they had', () => {
  const { view } = editorOf('1. a\n   1. b\n   2. c\n2. d\n3. e').editor;
  const { doc } = view.state;
  view.dispatch(view.state.tr.setSelection(TextSelection.create(doc, 7, doc.content.size - 1)));
  const { dom, text } = view.serializeForClipboard(view.state.selection.content());
  const other = editorOf();
  other.editor.view.pasteHTML(dom.innerHTML);
  expect([text, other.markdown()]).toEqual(['2. c\n\n2) d\n3) e', '2. c\n\n2) d\n3) e']);
});

// Place 5 is the end of b. The paragraph y splits the list, and c must still say 3 instead of
// starting at 1.
test('items below what was pasted keep their numbers', () => {
  const editor = editorOf('1. a\n2. b\n3. c');
  editor.editor.commands.setTextSelection(5);
  editor.editor.view.pasteHTML('<p>x</p><p>y</p>');
  expect(editor.markdown()).toBe('1. a\n2. bx\n\ny\n\n3. c');
});

// The transaction is dispatched directly, past any handling of pastes, and still must leave the
// text as it was.
test('a text that its file can’t hold isn’t pasted', () => {
  const editor = editorOf('a');
  const { state, view, schema } = editor.editor;
  const long = schema.text('x'.repeat(1_000_001));
  view.dispatch(state.tr.replaceSelection(new Slice(schema.nodes.paragraph!.create(null, long).content, 0, 0)));
  expect(editor.markdown()).toBe('a');
});

test.each([
  ['https://youtu.be/dQw4w9WgXcQ', true],
  ['https://youtu.be/', false],
])('of links that are dropped on words, the canvas takes those to videos: %s', (address, isLeft) => {
  const { view } = editorOf('', { canvasPlacesVideoLinks: true }).editor;
  const dataTransfer = new DataTransfer();
  for (const type of ['text/uri-list', 'text/plain']) dataTransfer.setData(type, address);
  // The view finds the place of a drop by its coordinates, so they are taken from a real place in
  // the words.
  const { left: clientX, top: clientY } = view.coordsAtPos(1);
  const drop = new DragEvent('drop', { dataTransfer, clientX, clientY, bubbles: true, cancelable: true });
  view.dom.dispatchEvent(drop);
  // A prevented default means that the editor took the drop. A link to a video must stay unhandled
  // and leave no words, so that the canvas can have it.
  expect(drop.defaultPrevented).toBe(!isLeft);
  expect(view.dom.textContent).toBe(isLeft ? '' : address);
});
