/*
 * Holds the writer to exact strings, so even a spelling that would read back the same fails here.
 * Most cases build a small tree with the helpers below and serialize it as a document of one
 * paragraph or one block. Others start from Markdown and canonicalize it, which runs the reader
 * first and then the writer, so those also fail when the reader changes.
 */
import { expect, test } from 'vitest';
import { velMoraSemanticTree } from './semantic-tree.ts';
import { canonicalizeVelMora, serializeVelMoraSemanticTree } from './write-blocks.ts';
import type { RichTextNode, TextMark } from './record.ts';

const words = (text: string, ...marks: TextMark[]): RichTextNode => ({ type: 'text', text, marks });
const paragraph = (...content: RichTextNode[]): RichTextNode => ({ type: 'paragraph', content });
/**
 * Each argument holds the blocks of one item, so `[]` is an item without any, which is written as
 * `<br>`.
 */
const list = (...items: RichTextNode[][]): RichTextNode => ({
  type: 'bulletList',
  content: items.map((content) => ({ type: 'listItem', content })),
});
const BREAK: RichTextNode = { type: 'hardBreak' };

// White space at the edge of marked words gets a node of its own, so in `' a '` the first space
// moves out of the bold while the last stays in, because bold words follow it. Code drops
// emphasis, hence bold closes before it and opens again behind it. A paragraph of breaks alone
// takes another path: one `<br>` line per break and a last one, so two breaks give three.
test.each<[string, RichTextNode[], string]>([
  ['marks in marks', [words('a', 'italic', 'bold'), words(' b', 'bold'), words(' c')], '***a* b** c'],
  ['code ends emphasis', [words('a ', 'bold'), words('b', 'bold', 'code'), words(' c', 'bold')], '**a** `b` **c**'],
  ['white space leaves its marks', [words(' a ', 'bold'), words('b', 'bold', 'highlight')], ' **a ==b==**'],
  [
    'what is marked further encloses the rest',
    [words('a', 'bold', 'highlight'), words(' b', 'highlight')],
    '==**a** b==',
  ],
  ['a field has marks', [{ type: 'field', attrs: { name: 'date' }, marks: ['bold'] }], '**{{date}}**'],
  [
    'attributes stand in order',
    [
      words(
        'a',
        { type: 'attributes', attributes: 'x=1' },
        { type: 'weight', weight: 700 },
        { type: 'color', color: '#f00' },
      ),
    ],
    '[a]{color="#FF0000" font-weight=700 x=1}',
  ],
  [
    'a link is written once in each span',
    [
      words('a', { type: 'link', href: 'b c', title: '"d"' }),
      words('e', { type: 'link', href: 'b c', title: '"d"' }, { type: 'color', color: 'red' }),
    ],
    '[a](<b c> "\\"d\\"")[[e](<b c> "\\"d\\"")]{color=red}',
  ],
  ['breaks end lines between words', [words('a'), BREAK, words('b'), BREAK], 'a\\\nb<br>'],
  ['only breaks', [BREAK, BREAK], '<br>\n<br>\n<br>'],
  ['kept HTML opens no block', [{ type: 'opaqueInline', raw: '<div>' }, words('a')], '[<div>]{}a'],
  [
    'characters',
    [words('2*3 * snake_case _x_ a==b = ~ fish & chips &amp; [a] {{date}} {x} a<b')],
    '2\\*3 * snake_case \\_x\\_ a\\=\\=b = ~ fish & chips \\&amp; \\[a] \\{{date}} {x} a<b',
  ],
  ['line starts', [words('1. a\n2) b\n- c\n# d\n---\n> e\n+f')], '1\\. a\n2\\) b\n\\- c\n\\# d\n\\---\n\\> e\n+f'],
  ['addresses', [words('www.a.bc, www.d.e/*f')], 'www.a.bc, www\\.d.e/\\*f'],
])('%s', (_, content, markdown) => {
  expect(serializeVelMoraSemanticTree({ type: 'doc', content: [paragraph(...content)] })).toBe(markdown);
});

// The empty paragraph before a nested list is left out, which gives `- - a`. A second list right
// behind another switches to `*`, or both would be read as one. A fence is one longer than the
// longest run of its own character in the code, and at least three: five backticks need six. A
// backtick in the language switches the fence to tildes.
test.each<[string, RichTextNode, string]>([
  ['an item that begins with a list', list([paragraph(), list([paragraph(words('a'))], [])]), '- - a\n  - <br>'],
  ['tasks', list([paragraph(words('[x] [a]'))], [paragraph(words('[ ] b'))]), '- [x] \\[a]\n- [ ] b'],
  [
    'blocks of an item',
    list([paragraph(words('a')), list([paragraph(words('b'))]), list([]), paragraph(words('c'))]),
    '- a\n  - b\n  * <br>\n\n  c',
  ],
  [
    'a tag in a line of its own in an item',
    list([paragraph(words('a')), paragraph(words('b\n'), { type: 'opaqueInline', raw: '<b>' })]),
    '- a\n\n  b\n  [<b>]{}',
  ],
  ['a rule in an item', list([{ type: 'horizontalRule' }]), '- ___'],
  [
    'a heading',
    { type: 'heading', attrs: { level: 2, id: 'b' }, content: [words(' a\nb #')] },
    '## &#32;a&#10;b # <!-- id: b -->',
  ],
  ['a heading that ends with a number sign', { type: 'heading', content: [words('a #')] }, '# a \\#'],
  ['a quote', { type: 'blockquote', content: [paragraph(words('a')), paragraph()] }, '> a\n>\n> <br>'],
  // A language of several lines would end the fence's line
  ['code', { type: 'codeBlock', attrs: { language: 'js\nx' }, text: '`````' }, '``````js\n`````\n``````'],
  ['code with odd languages', { type: 'codeBlock', attrs: { language: '~`' }, text: '' }, '~~~ ~`\n\n~~~'],
])('%s', (_, block, markdown) => {
  expect(serializeVelMoraSemanticTree({ type: 'doc', content: [block] })).toBe(markdown);
});

// The closer is added only when another block follows. Without it the comment would run on to the
// end and `b` would be part of it.
test('what follows HTML that its author left open isn’t swallowed', () => {
  const content: RichTextNode[] = [{ type: 'opaque', raw: '<!-- a\n' }, paragraph(words('b'))];
  const markdown = serializeVelMoraSemanticTree({ type: 'doc', content });
  expect(markdown).toBe('<!-- a\n-->\n\nb');
  expect(velMoraSemanticTree(markdown).content).toHaveLength(2);
});

// A heading written with `#` ends with its line, so the line break inside the kept image becomes a
// space.
test('an underlined heading of several lines stays a heading', () => {
  expect(canonicalizeVelMora('a ![b\nc](d)\n===')).toBe('# a ![b c](d)');
});

// The marker accounts for two of the six spaces; the other four belong to the kept Markdown. With
// fewer, `- b` would begin a nested list.
test.each(['- a <!-- n\n      - b -->', '- a ![x\n      - b](c)'])('the lines of %j stay indented', (markdown) => {
  expect(canonicalizeVelMora(markdown)).toBe(markdown);
});

test('what has no place among the blocks of a text or in a line gives its words', () => {
  const table = velMoraSemanticTree('| a | |\n| - | - |\n| **b** | c |', 'table');
  expect(serializeVelMoraSemanticTree(table)).toBe('a\n\n**b** c');
  expect(serializeVelMoraSemanticTree(table, 'inline')).toBe('a **b** c');
  // Neither child is a `listItem`, so each becomes an item by itself.
  const lists: RichTextNode = { type: 'bulletList', content: [paragraph(words('a')), words('b', 'bold')] };
  const heading: RichTextNode = { type: 'heading', content: [words('c'), paragraph(words('d')), words('e')] };
  // The loose words around the break join into one paragraph, where `#` is escaped because it
  // begins a line. The cast lets in a type that the record doesn't know.
  const content = [lists, heading, words('# f'), BREAK, words('g'), { type: 'mention' as never, text: 'h' }];
  expect(serializeVelMoraSemanticTree({ type: 'doc', content })).toBe('- a\n- **b**\n\n# c d e\n\n\\# f\\\ng\n\nh');
});

// Here `- b` has no indentation and a blank line follows, so the first attempt doesn't read back
// as one paragraph. Each line break, with the white space around it, then becomes one space.
test('kept Markdown with lines that would begin a block stands on one line', () => {
  const note: RichTextNode = { type: 'opaqueInline', raw: '<!-- a\n- b\n\nc -->' };
  expect(serializeVelMoraSemanticTree({ type: 'doc', content: [list([paragraph(words('d '), note)])] })).toBe(
    '- d <!-- a - b c -->',
  );
});

test('addresses stay links', () => {
  const markdown = 'https://a.b<br>c ==https://d.e== *~~www.f.gh~~* [https://i.j]{}[**k**]{}';
  expect(canonicalizeVelMora(markdown)).toBe(markdown);
  const typed = paragraph(words('See https://a.b/c_(d), https://a.b/c_ and _e'));
  expect(serializeVelMoraSemanticTree({ type: 'doc', content: [typed] })).toBe(
    'See https://a.b/c_(d), https\\://a.b/c\\_ and \\_e',
  );
});

// Since `b` is defined, `[b]` would become a link, so its closing bracket is escaped too.
test('with link definitions every word in brackets is escaped', () => {
  const markdown = '\\[b\\] [a]\n\n[a]: c\n[b]: d';
  expect(canonicalizeVelMora(markdown)).toBe('\\[b\\] [a]\n\n[a]: c\n\n[b]: d');
});

// Spreading this many pieces into one call could exceed the engine's limit on arguments.
test('a paragraph may have any number of words', () => {
  const text = 'a '.repeat(100_000);
  expect(serializeVelMoraSemanticTree({ type: 'doc', content: [paragraph(words(text))] })).toBe(text);
});

// The refusal is recognized by its code, so the wording of the message may change.
test('a field without a proper name is refused', () => {
  const content = [paragraph({ type: 'field', attrs: { name: 'A' } })];
  expect(() => serializeVelMoraSemanticTree({ type: 'doc', content })).toThrow(
    expect.objectContaining({ authorMessage: { code: 'field.invalid-name' } }),
  );
});
