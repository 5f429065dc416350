/*
 * Pins down what the lexer makes of words and blocks, mostly by printing the token tree in a short
 * notation and comparing strings. Further tests look at token fields that the notation drops: span
 * values, link targets, definition tags and row counts. The last one joins random pieces of syntax
 * and checks that no character is lost, neither between blocks nor inside nested words.
 */
import { array, assert, constantFrom, property } from 'fast-check';
import { expect, test } from 'vitest';
import { definitionLinks, inlineTokens, plainInlineTokens, velMoraTokens } from './dialect.ts';
import type { BlockToken, InlineToken } from './tokens.ts';

/** Tokens in short: `em(a "b")` would be emphasis with two pieces of words. */
function brief(tokens: readonly (BlockToken | InlineToken)[]): string {
  return tokens.map(briefToken).join(' ');
}

function briefToken(token: BlockToken | InlineToken): string {
  const name = token.type.replace('vq_', '');
  if (token.type === 'list') return `list(${token.items.map((item) => brief(item.tokens)).join(' | ')})`;
  // The header counts as a row, so two columns with a single row below print as `table(2 × 2)`.
  if (token.type === 'table') return `table(${token.header.length} × ${token.rows.length + 1})`;
  // This must come before the case for plain text: a text token in a list item can hold tokens
  // itself, and then prints as `text("a")` instead of a bare string.
  if ('tokens' in token && token.tokens) return `${name}(${brief(token.tokens)})`;
  if (token.type === 'text') return JSON.stringify(token.text);
  // The text is shown bare only where it differs from the source, as in `escape:*` for a backslash
  // and a star. Otherwise the raw is quoted, which makes blanks and line feeds visible.
  return 'text' in token && token.text !== token.raw ? `${name}:${token.text}` : `${name}:${JSON.stringify(token.raw)}`;
}

// In `foo******bar*********baz` the six stars pair with nine, two at a time, which gives three
// nested strongs and leaves `***` as words. Pairing is allowed although the nine could also open,
// because nine is a multiple of three. In `*foo**bar* **foo*` that same rule refuses one star with
// two, since the inner pair can open and close and the lengths add up to three.
test.each([
  // CommonMark's emphasis
  ['*foo**bar**baz*', 'em("foo" strong("bar") "baz")'],
  ['***foo** bar*', 'em(strong("foo") " bar")'],
  ['*foo**bar* **foo*', 'em("foo**bar") " *" em("foo")'],
  ['foo******bar*********baz', '"foo" strong(strong(strong("bar"))) "***baz"'],
  ['*a\\** \\\\*b*', 'em("a" escape:*) " " escape:\\ em("b")'],
  ['snake_case_name _(b)_ 2 * 3 * 4', '"snake_case_name " em("(b)") " 2 * 3 * 4"'],
  ['*a `*` <b c="*"> [*](*) \\**', 'em("a " codespan:* " " html:"<b c=\\"*\\">" " " link("*") " " escape:*)'],
  // Highlights and strikes
  ['==a==b==', 'highlight("a") "b=="'],
  ['== a== ~b~ ~~c~~', '"== a== ~b~ " strike("c")'],
  ['==a `==` [b==c](d) e==', 'highlight("a " codespan:== " " link("b==c") " e")'],
  // Emphasis crosses them where it closes first, and else stays inside
  ['*a ==b* c==', 'em("a ==b") " c=="'],
  ['*a ==_b_ c* d==', 'em("a ==" em("b") " c") " d=="'],
  ['**a ==b *c* d== e**', 'strong("a " highlight("b " em("c") " d") " e")'],
  ['*a ==b [c*](d) `*` e== f*', 'em("a " highlight("b " link("c*") " " codespan:* " e") " f")'],
  // Spans
  ['[a [b](c]d) e]{}[]{}[f]', 'span("a " link("b") " e") "[]{}[f]"'],
  ['[a]{b=1\n c=2}[a]{b=1 c}', 'span("a") "[a]{b=1 c}"'],
  // Baselines, line breaks and fields
  ['H<sub>2</SUB >O<sup> </sup>', '"H" baseline("2") "O" html:"<sup>" " " html:"</sup>"'],
  ['<sup>a<sub>b</sub><sup>c</sup></sup>', 'baseline("a" baseline("b") baseline("c"))'],
  ['a <BR /> \n  b<br>\n', '"a " line_break:"<BR /> \\n  " "b" line_break:"<br>"'],
  ['{{slide-number}}{{Date}}', 'field:slide-number "{{Date}}"'],
  // Words as CommonMark and GFM read them
  ['`a\n    b`  \nc\n  d &amp; e', 'codespan:a b br:"  \\n" "c\\nd &amp; e"'],
  ['[a \\[b\\](c)](d) ![e](f)', 'link("a " escape:[ "b" escape:] "(c)") " " image("e")'],
  [
    'a_b@c.de, (www.f.gh/i). http://j.k\\<',
    'link("a_b@c.de") ", (" link("www.f.gh/i") "). " link("http://j.k") escape:<',
  ],
  ['http://a.b/c(d)?e&f;!', 'link("http://a.b/c(d)?e") "&f;!"'],
])('the words %j', (text, tokens) => {
  // Only the first block is compared, so a text that fell apart into several blocks fails here
  // just by what its first paragraph lacks.
  expect(brief(velMoraTokens(text).slice(0, 1))).toBe(`paragraph(${tokens})`);
});

// Indentation counts from the item's content. In the fourth case six columns before `b` merely go
// on with the paragraph, but after a blank line the same six leave four behind the item's two,
// which makes `d` code.
test.each([
  ['- \n  a\n- [x]  b\n- [ ]', 'list(space:"\\n" text("a") | checkbox:"[x] " text("b") | text("[ ]"))'],
  ['1. [X] a\n\n2. b', 'list(paragraph(checkbox:"[X] " "a") | paragraph("b"))'],
  ['-\t- a\n\t\t- b', 'list(list(text("a") list(text("b"))))'],
  ['- a\n      b\n  c\n\n      d\n  e', 'list(paragraph("a\\nb\\nc") space:"\\n\\n" code:d paragraph("e"))'],
  ['<br>\n<div>a', 'paragraph(line_break:"<br>") html:"<div>a"'],
  ['<div\n\na\n\n<pre', 'html:"<div" space:"\\n\\n" paragraph("a") space:"\\n\\n" html:"<pre"'],
  ['````\na\n```\n~~~~\n````` \nb', 'code:a\n```\n~~~~ paragraph("b")'],
  ['[a]: b "c\n> d"', 'paragraph("[a]: b \\"c") blockquote(paragraph("d\\""))'],
  ['a|b\n-|-\nc', 'table(2 × 2)'],
  // Lines that go on without a quote mark
  ['> - a\nb\n> - c\nd\n\ne', 'blockquote(list(text("a\\nb")) list(text("c\\nd"))) space:"\\n\\n" paragraph("e")'],
  ['> > a\nb\n> # c', 'blockquote(blockquote(paragraph("a\\nb")) heading("c"))'],
  // Lines that can't, behind what holds no words that go on
  ['> - # a\nb', 'blockquote(list(heading("a"))) paragraph("b")'],
  ['> a\n>  \nb\n ', 'blockquote(paragraph("a") space:"\\n ") paragraph("b") space:"\\n "'],
  ['>-\t|\n>\t\n->', 'blockquote(list(text("|"))) paragraph("->")'],
  ['> > a\n> b\nc\n---', 'blockquote(blockquote(paragraph("a\\nb\\nc"))) hr:"---"'],
])('the blocks %j', (text, tokens) => {
  expect(brief(velMoraTokens(text))).toBe(tokens);
});

test('a span tells what it applies, and why it leaves the rest', () => {
  const [span] = inlineTokens(`[a]{color=#abc color=red font-weight=750 font-style='normal' x="1 2"}`);
  // Extra keys in `values` would pass this match, but `unread` must agree in length and order. The
  // first `color` wins, and the second is reported as repeated.
  expect(span).toMatchObject({
    values: { color: '#AABBCC', 'font-style': 'normal' },
    unread: [
      { raw: 'color=red', why: 'repeated' },
      { raw: 'font-weight=750', why: 'value' },
      { raw: 'x="1 2"', value: '1 2', why: 'key' },
    ],
  });
});

test('the first definition of a label counts, and none is lost', () => {
  const links = definitionLinks('[a]: outer\n[Constructor]: c');
  // The text's own `[a]` hides the outer one, while `[constructor][]` still finds the outer
  // definition, whose label is matched without regard to case.
  const tokens = velMoraTokens('[a]\n\n[a]: inner\n[a]: again\n[b]: b\n\n[constructor][]', { links });
  // The repeated definition still gets a token, with a tag of its own, though references don't use
  // it.
  expect(tokens.flatMap((token) => (token.type === 'def' ? [token.tag] : []))).toEqual(['a', 'a\n1', 'b']);
  expect(tokens[0]).toMatchObject({ tokens: [{ type: 'link', href: 'inner' }] });
  expect(tokens.at(-1)).toMatchObject({ tokens: [{ type: 'link', href: 'c' }] });
  // The lexer writes its definitions to an object that inherits from the given links, so the
  // caller's record stays as it was.
  expect(links.a).toMatchObject({ href: 'outer' });
  // A plain `{}` inherits a `constructor` from its prototype. It must not be taken for a
  // definition, so the words stay words.
  expect(brief(inlineTokens('[constructor]', {}))).toBe('"[constructor]"');
});

test('of a table past the budget only the drawn rows are lexed', () => {
  const tableOf = (rows: number) => `a|\n-|\n${'1|\n'.repeat(rows)}`;
  // One row past the limit and millions past it must give the same 62,699 rows. The raw still
  // covers the whole text and nothing follows the table, so the rows left out don't come back as
  // paragraphs.
  for (const text of [tableOf(62_700), tableOf(3_000_000)]) {
    const [table, ...rest] = velMoraTokens(text);
    expect(table).toMatchObject({ type: 'table', rows: { length: 62_699 } });
    expect(table?.raw).toHaveLength(text.length);
    expect(rest).toEqual([]);
  }
  expect(velMoraTokens(tableOf(62_700), { wholeTables: true })[0]).toMatchObject({ rows: { length: 62_700 } });
});

test('nesting ends in plain words', () => {
  // Counts the token lists on the deepest path, including the outermost. It follows `tokens` only,
  // so items of lists would not add to it.
  const depth = (tokens: readonly (BlockToken | InlineToken)[]): number =>
    1 + Math.max(0, ...tokens.map((token) => ('tokens' in token && token.tokens ? depth(token.tokens) : 0)));
  // Of 101 marks 100 become quotes and the last stays a word: 100 lists for the quotes' contents,
  // one for the paragraph's words and the outermost make 102. The spans below have no paragraph
  // around them, hence 101.
  expect(depth(velMoraTokens(`${'>'.repeat(101)}a`))).toBe(102);
  expect(depth(inlineTokens(`${'['.repeat(200)}a${']{}'.repeat(200)}`))).toBe(101);
});

test('without the dialect only GitHub’s words are read', () => {
  expect(brief(plainInlineTokens('==a== www.b.cd'))).toBe('"==a== " link("www.b.cd")');
});

/**
 * The middle dot separates the pieces, so blanks and line feeds can be pieces themselves, but a
 * dot can't.
 */
const BLOCKS = 'a·b c· ·  ·\n·\n\n·\t·- ·1. ·> ·# ·[x] ·```·~~~·---·|·-|-·<div>·<!--·-->·[a]: b'.split('·');
const WORDS = '*·**·_·==·~~·`·``·[·](·)·]·{·}·]{color=red}·<sup>·</sup>·<br>·{{date}}·\\·!·@b.cd·www.'.split('·');

test('the raws of the tokens join to the text', () => {
  const raws = (tokens: readonly { readonly raw: string }[]) => tokens.map((token) => token.raw).join('');
  const checkWords = (tokens: readonly InlineToken[], text: string) => {
    expect(raws(tokens)).toBe(text);
    // The raws inside a token join to its text, not to its raw, which also holds the delimiters.
    for (const token of tokens) if ('tokens' in token && token.tokens) checkWords(token.tokens, token.text);
  };
  const checkBlocks = (blocks: readonly BlockToken[]) => {
    for (const block of blocks) {
      // Lists and quotes are only descended into: their raws hold markers and indentation that the
      // inner blocks no longer have, so joining those would not give the source.
      if (block.type === 'list') for (const item of block.items) checkBlocks(item.tokens);
      else if (block.type === 'blockquote') checkBlocks(block.tokens);
      else if ('tokens' in block) checkWords(block.tokens, block.text);
    }
  };
  const texts = array(constantFrom(...BLOCKS, ...WORDS), { maxLength: 25 }).map((pieces) => pieces.join(''));
  assert(
    property(texts, (text) => {
      const blocks = velMoraTokens(text);
      // No piece holds a carriage return, so normalizing newlines leaves the text alone and the
      // raws can be compared with it directly.
      expect(raws(blocks)).toBe(text);
      checkBlocks(blocks);
    }),
    { numRuns: 3000 },
  );
});
