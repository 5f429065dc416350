/*
 * Turns Markdown into inline tokens, reads them into nodes and compares a short notation of these
 * with the expected one. The table reads without options, where unsupported Markdown is kept as
 * written; the last test reads for showing, where it becomes words or links.
 */
import { expect, test } from 'vitest';
import { inlineTokens } from '../markdown/dialect.ts';
import { readInlineTokens } from './read-inline.ts';
import type { RichTextNode } from './record.ts';

/** Words in quotes, other nodes by what they are, each with its marks in front. */
function brief(nodes: readonly RichTextNode[]): string {
  return nodes
    .map(({ type, text, raw, marks = [], attrs }) => {
      const names = marks.map((mark) => {
        if (typeof mark === 'string') return mark;
        const { type: kind, ...values } = mark;
        // The values alone are joined, so a link to b titled c& reads `link=b/c&`.
        return `${kind}=${Object.values(values).join('/')}`;
      });
      // A field has no raw and shows its name; a hard break has neither and ends at the colon.
      const what = type === 'text' ? JSON.stringify(text) : `${type}:${raw ?? attrs?.name ?? ''}`;
      return [...names, what].join(' ');
    })
    .join(', ');
}

// Inner spans win key by key: red replaces #FFFFFF and x=3 replaces x=1, while y=2 and the weight
// of 700 carry on inwards. Code drops bold, and superscript replaces the subscript around it.
test.each([
  ['a **b *c*** ==d== \\*&amp;', '"a ", bold "b ", bold italic "c", " ", highlight "d", " *&"'],
  ['**a `b`**{{date}} <sub> 1 </sub>', 'bold "a ", code "b", field:date, "  ", subscript "1", " "'],
  ['<sub>a<sup>b</sup></sub>', 'subscript "a", superscript "b"'],
  ['a\\\nb<br>c', '"a", hardBreak:, "b", hardBreak:, "c"'],
  // Spans: what is inside holds
  [
    '[a [b]{color=red x=3}]{color=#fff x=1 y=2 font-weight=700}',
    'color=#FFFFFF weight=700 attributes=x=1 y=2 "a ", color=red weight=700 attributes=y=2 x=3 "b"',
  ],
  ['[a]{color=1 color=red}', 'color=color=1 color=red "a"'],
  // Links
  ['[*a*](b "c&amp;") <http://d.e> [f]', 'italic link=b/c& "a", " ", opaqueInline:<http://d.e>, " ", opaqueInline:[f]'],
  ['www.a.bc www.d.ef/*g', '"www.a.bc ", link=http://www.d.ef/*g "www.d.ef/*g"'],
  ['[](b)<!-- b --><i>![c](d)', 'opaqueInline:[](b), opaqueInline:<!-- b -->, opaqueInline:<i>, opaqueInline:![c](d)'],
])('the words %j', (markdown, nodes) => {
  // With this definition `[f]` is a link token, yet a reference is kept as written.
  const links = { f: { href: 'g', title: undefined } };
  expect(brief(readInlineTokens(inlineTokens(markdown, links)))).toBe(nodes);
});

test('whoever shows words gets no comments, and links of every kind', () => {
  // The definition is for `h`, not `*h*`, so those brackets stay words around an italic h.
  const tokens = inlineTokens('a <!-- b -->www.c.de <http://f.g> [*h*] <i>', { h: { href: 'i', title: undefined } });
  const nodes = readInlineTokens(tokens, [], { unsupportedAsText: true });
  expect(brief(nodes)).toBe(
    '"a ", link=http://www.c.de "www.c.de", " ", link=http://f.g "http://f.g", " [", italic "h", "] <i>"',
  );
});
