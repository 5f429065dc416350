/** The contract of reader and writer: what is written reads back as the same rich text. */
import { array, assert, constant, constantFrom, integer, letrec, oneof, property, record, tuple } from 'fast-check';
import type { Arbitrary } from 'fast-check';
import { expect, test } from 'vitest';
import { canonicalMarks } from './marks.ts';
import { withoutRepeatedIds } from './read-blocks.ts';
import { opaqueInlineNode } from './read-inline.ts';
import { isList, mergeMarkdownTextNodes } from './record.ts';
import { velMoraSemanticTree } from './semantic-tree.ts';
import { canonicalizeVelMora, serializeVelMoraSemanticTree } from './write-blocks.ts';
import type { RichTextNode, TextMark } from './record.ts';
import type { TextSchema } from './semantic-tree.ts';

// Simple things come first: a failure shrinks to them.
const WORDS = [
  ['a', 'b', ' ', '  ', '\n', 'é', '😀', '“', '\t', '\u00a0', '\u2028', '\r', '\f'],
  ['*', '**', '_', '=', '==', '~', '~~', '`', '``', '\\', '!', '#', '##', '>', '<', '&', ';', '|', '/', '@'],
  ['-', '--', '+', '1.', '2)', ':', '[', ']', '(', ')', '{', '}', '[x] ', '[ ]', ']:', '{{date}}', '&amp;', '&#32;'],
  [
    '<br>',
    '<b>',
    '</sup>',
    '<!--',
    '-->',
    '<div',
    'www.a.bc',
    'www.i.jk/*l',
    'https://a.b/',
    'd@e.fg',
    '---',
    '===',
    '~~~',
    'x=1',
  ],
].flat();
/**
 * Joined without anything between them, so that pieces can form Markdown together, as "[", "a" and
 * "]" do.
 */
const text = array(constantFrom(...WORDS), { minLength: 1, maxLength: 6 }).map((words) => words.join(''));

const mark: Arbitrary<TextMark> = oneof(
  constantFrom<TextMark>('bold', 'italic', 'highlight', 'strikethrough', 'code', 'superscript', 'subscript'),
  record(
    { type: constant('link' as const), href: oneof(constant('b'), text), title: text },
    { requiredKeys: ['type', 'href'] },
  ),
  constantFrom<TextMark>(
    { type: 'color', color: 'accent' },
    { type: 'color', color: '#AABBCC' },
    { type: 'color', written: 'color=1' },
    { type: 'weight', weight: 700 },
    { type: 'slant', slant: 'normal' },
    { type: 'attributes', attributes: 'x=1 y="2 ]"' },
  ),
);
/**
 * A mark may come twice, or two links at once; canonicalMarks is applied to both sides before they
 * are compared.
 */
const marks = array(mark, { maxLength: 3 });

const RAWS = ['<b>', '</b>', '<!-- c -->', '<!-- id: c -->', '![d](e)', '<https://f.gh>'];
const BLOCKS = ['<div>\n*a*\n</div>', '<!-- note -->', '| a |\n| - |\n| b |'];
/**
 * Gives "[ref]" and "[m][ref]" their target. Without it Markdown takes them for plain words, so
 * they are only generated together with it.
 */
const DEFINITION = '[ref]: b "c"';

const textNode = record({ type: constant('text' as const), text, marks });
const hardBreak = constant<RichTextNode>({ type: 'hardBreak' });
const field = record({ type: constant('field' as const), attrs: constant({ name: 'date' }), marks });
/**
 * The code can hold fences of its own, and the language can hold backticks or a line break, of
 * which only the first line is expected back.
 */
const codeBlock = record({
  type: constant('codeBlock' as const),
  attrs: record({ language: constantFrom('', 'js', 'a `b`', '~c\\*', 'd\ne') }),
  text: array(constantFrom('a', ' ', '\n', '`', '````', '~~~', '*', '<b>'), { maxLength: 6 }).map((t) => t.join('')),
});

/** Words that may hold this Markdown which the record has no form for. */
function wordsWith(raws: readonly string[]): Arbitrary<RichTextNode[]> {
  const opaqueInline = tuple(constantFrom(...raws), marks).map(([raw, marks]) => opaqueInlineNode(raw, marks));
  return array(oneof({ weight: 8, arbitrary: textNode }, hardBreak, field, opaqueInline), { maxLength: 5 });
}

function blocksWith(raws: readonly string[]): Arbitrary<RichTextNode[]> {
  const words = wordsWith(raws);
  // Half of the blocks get no id. With just two ids to choose from, repeated ones are frequent,
  // and they are removed before a tree is used.
  const id = constantFrom(undefined, undefined, 'a', 'b-1');
  const level = integer({ min: 1, max: 6 });
  const leaf: Arbitrary<RichTextNode> = oneof(
    {
      weight: 6,
      arbitrary: record({ type: constant('paragraph' as const), attrs: record({ id }), content: words }),
    },
    record({ type: constant('heading' as const), attrs: record({ level, id }), content: words }),
    codeBlock,
    constant<RichTextNode>({ type: 'horizontalRule' }),
    record({ type: constant('opaque' as const), raw: constantFrom(...BLOCKS) }),
  );
  // Blocks hold lists, lists hold items, and items hold blocks again. The leaf must stay first in
  // the choice: fast-check falls back to the first one at the maximum depth, and shrinks towards
  // it. A list has at least one item, since Markdown can't write one without.
  const { blocks } = letrec<{ blocks: RichTextNode[]; block: RichTextNode; items: RichTextNode[] }>((tie) => {
    const start = constantFrom(1, 2, 9);
    const item = record({ type: constant('listItem' as const), content: tie('blocks') });
    return {
      blocks: array(tie('block'), { maxLength: 3 }),
      block: oneof(
        { maxDepth: 3, withCrossShrink: true },
        leaf,
        record({ type: constant('blockquote' as const), content: tie('blocks') }),
        record({ type: constant('bulletList' as const), content: tie('items') }),
        record({ type: constant('orderedList' as const), attrs: record({ start }), content: tie('items') }),
      ),
      items: array(item, { minLength: 1, maxLength: 2 }),
    };
  });
  return blocks;
}

/**
 * The clone comes first because constant nodes, such as a hard break, are one object in all
 * generated trees; changing a tree must not reach them.
 */
const trees = oneof(
  blocksWith(RAWS),
  blocksWith([...RAWS, '[ref]', '[m][ref]']).map((blocks) => [...blocks, { type: 'opaque' as const, raw: DEFINITION }]),
).map((blocks) => withoutRepeatedIds(structuredClone(blocks)));

/**
 * Two things must hold: the tree read back equals the one written, apart from what Markdown can't
 * tell, and writing it again gives the very same Markdown. The Markdown is the message of a
 * failure.
 */
function checkReadsBack(content: RichTextNode[], schema: TextSchema): void {
  const markdown = serializeVelMoraSemanticTree({ type: 'doc', content }, schema);
  const read = velMoraSemanticTree(markdown, schema);
  expect(canonical(read.content ?? []), markdown).toEqual(canonical(content));
  expect(serializeVelMoraSemanticTree(read, schema)).toBe(markdown);
}

// The fixed seed generates the same trees in each run, so a failure can be repeated.
test('5,000 trees read back as they were written', () => {
  assert(
    property(trees, (content) => checkReadsBack(content, 'rich-text')),
    { numRuns: 5000, seed: 4 },
  );
}, 120_000);

test('so do words without blocks', () => {
  assert(
    property(wordsWith(RAWS), (content) => checkReadsBack([{ type: 'paragraph', content }], 'inline')),
    { numRuns: 1000, seed: 4 },
  );
});

// The random text itself needn't survive. It is read once, and from then on the tree it gave must
// hold through writing and reading.
test('whatever an author writes means the same in our spelling', () => {
  const pieces = [
    ...WORDS,
    ...RAWS,
    ...BLOCKS,
    '\n',
    '\n\n',
    '\n',
    '- ',
    '1. ',
    '> ',
    '```',
    '    ',
    '](',
    ']{color=red}',
    '[a]: b',
  ];
  const texts = array(constantFrom(...pieces), { maxLength: 20 }).map((all) => all.join(''));
  assert(
    property(texts, (text) => checkReadsBack(velMoraSemanticTree(text).content ?? [], 'rich-text')),
    { numRuns: 2000, seed: 4 },
  );
});

test('and shows the same, with its links', () => {
  const spaces = [' ', '\n', '\n\n', '\n- ', '\n  ', '\n      ', '<br>'];
  const addresses = ['https://a.b/c_d?e&f', 'www.g.hi', 'j@k.lm', 'mailto:n@o.pq', '(https://r.s)', '&#32;', '_', ', '];
  // Comments and pictures come in halves, so that line breaks, indentation and delimiters can get
  // between their parts.
  const kept = ['<!-- p\n', '      - q -->', '-->', '![r\n', '    - s](t)', '](t)'];
  const pieces = ['a', '*', '**', '==', '~~', ...spaces, ...addresses, ...kept];
  const texts = array(constantFrom(...pieces), { maxLength: 12 }).map((all) => all.join(''));
  // Pictures show as their Markdown, which a heading has on one line.
  const shown = (text: string) => {
    const { content = [] } = velMoraSemanticTree(text, 'rich-text', { unsupportedAsText: true });
    // A line break is the two characters "\n" in JSON, hence the escaped backslash. Any run of
    // breaks and blanks counts as one blank, so "a\n  b" and "a b" show the same.
    return JSON.stringify(canonical(content)).replace(/(?:\\n| )+/g, ' ');
  };
  assert(
    property(texts, (text) => void expect(shown(canonicalizeVelMora(text))).toBe(shown(text))),
    { numRuns: 5000, seed: 4 },
  );
});

/** What Markdown can tell of the blocks. */
function canonical(blocks: readonly RichTextNode[]): RichTextNode[] {
  return blocks.map(canonicalBlock);
}

function canonicalBlock(block: RichTextNode): RichTextNode {
  const { type, attrs = {}, content = [], text = '', raw = '' } = block;
  const id = attrs.id ? { id: attrs.id } : {};
  switch (type) {
    case 'paragraph':
      return { type, attrs: id, content: canonicalWords(content) };
    case 'heading': {
      const words = canonicalWords(content);
      // A heading without words can't keep its id, so the id is compared only where there are
      // words.
      return { type, attrs: { level: attrs.level, ...(words.length > 0 && id) }, content: words };
    }
    case 'codeBlock':
      return { type, attrs: { language: String(attrs.language).split('\n')[0] }, text };
    case 'horizontalRule':
      return { type };
    case 'opaque':
      return { type, raw: raw.trim() };
    case 'listItem':
      // An item that is empty or starts with a list is compared as if an empty paragraph came
      // first: no blocks become one paragraph, and a lone list becomes a paragraph and that list.
      return {
        type,
        content: [
          ...(!content[0] || isList(content[0]) ? [{ type: 'paragraph' as const, attrs: {}, content: [] }] : []),
          ...content.map(canonicalBlock),
        ],
      };
    default:
      return { type, attrs, content: content.map(canonicalBlock) };
  }
}

/** White space at the edge of marked words loses their delimiters, so it is compared without them. */
function canonicalWords(nodes: readonly RichTextNode[]): RichTextNode[] {
  // Where one node ends and the next begins doesn't matter: bold "a" and bold "b" are compared as
  // bold "ab".
  return mergeMarkdownTextNodes(
    nodes.flatMap((node): RichTextNode[] => {
      const marks: TextMark[] = canonicalMarks(node.marks ?? []);
      // Links, colors and other marks with values stay on white space; only the flags, such as
      // bold, are lost there.
      const objects = marks.filter((each) => typeof each !== 'string');
      // Code is a mark for text alone, so a field or a hard break is compared without it.
      if (node.type !== 'text') return [{ ...node, marks: marks.filter((each) => each !== 'code') }];
      const { text = '' } = node;
      // Code keeps no line breaks and no other flags: each break becomes one blank, "\r\n"
      // together just one.
      if (marks.includes('code'))
        return [{ ...node, text: text.replace(/\r\n?|[\n\u2028\u2029]/g, ' '), marks: ['code' as const, ...objects] }];
      // Bold "a b" becomes bold "a", a blank without marks and bold "b".
      return (text.match(/\s+|\S+/g) ?? []).map((piece) => ({
        ...node,
        text: piece,
        marks: piece.trim() ? marks : objects,
      }));
    }),
  );
}
