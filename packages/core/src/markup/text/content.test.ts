/*
 * Turns short pieces of Markdown into markup, prints it and compares the whole string with what is
 * expected. A table holds a name, the Markdown, the markup and sometimes options for each case,
 * and one test body runs through them. Two more tests use very large inputs: code that would be
 * slow to colour, and a box with hundreds of thousands of children, which goes to the box function
 * directly.
 */
import { expect, test } from 'vitest';
import { printMarkup } from '../write.ts';
import type { PaintedTextStyle } from '../../scene/node-types.ts';
import { textContentBox } from './content-box.ts';
import { textContentMarkup } from './content.ts';
import type { TextContentOptions } from './render-options.ts';

const html = (markdown: string, options?: TextContentOptions) => printMarkup(textContentMarkup(markdown, options));

// Only the first string of a row goes into the test's name. The marks case has three runs that
// share the bold element, so it opens once, with the italic one inside. In the case that counts on
// from 9, two items make the largest number 9 + 2 - 1 = 10, hence the digits attribute of 2; the
// ordered list that ends at 3 prints none.
test.each<[string, string, string, TextContentOptions?]>([
  ['marks that neighbours share stay open', '**a *b* c**', '<p><strong>a <em>b</em> c</strong></p>'],
  ['code has the look of code alone', '**a `b`**', '<p><strong>a </strong><code>b</code></p>'],
  ['author’s words are never markup', 'a < b & "c"', '<p>a &lt; b &amp; &quot;c&quot;</p>'],
  ['a field that says nothing is a line high', '{{footer}}', '<p><br></p>', { fields: { footer: '' } }],
  [
    'a link to a slide of this output',
    '[x](slide:a "T<")',
    '<p><a class="vq-inline-link" data-vq-link="slide:a" data-vq-link-title="T&lt;" href="#slide-a">x</a></p>',
    { linkSlideIds: new Set(['a']) },
  ],
  [
    'a link that leads nowhere here',
    '[x](slide:b)',
    '<p><span class="vq-inline-link" data-vq-link="slide:b">x</span></p>',
    { linkSlideIds: new Set(['a']) },
  ],
  [
    'links tell their title, or where they lead',
    '[x](slide:b "T") [y](https://example.com)',
    '<p><span class="vq-inline-link" data-vq-link="slide:b" title="T">x</span> <a class="vq-inline-link" data-vq-link="https://example.com" title="https://example.com" href="https://example.com">y</a></p>',
    { linkTitles: true },
  ],
  [
    'a colour that the scheme lacks',
    '[x]{color=gold}',
    '<p><span class="vq-text-color" data-vq-color="gold" style="color:inherit">x</span></p>',
    { unknownRoles: ['gold'] },
  ],
  [
    'numbers go on from the first, and tell how many digits they need',
    '9. a\n10. b',
    `<ol role="list" start="9" data-vq-list-digits="2"><li style="--vq-list-number:'9.'"><p>a</p></li><li style="--vq-list-number:'10.'"><p>b</p></li></ol>`,
  ],
  [
    'a list in a list has the next bullet',
    '- a\n  - b',
    '<ul role="list" style="--vq-list-bullet:var(--vq-bullet-0,var(--vq-bullet-last))"><li><p>a</p><ul role="list" style="--vq-list-bullet:var(--vq-bullet-1,var(--vq-bullet-last))"><li><p>b</p></li></ul></li></ul>',
  ],
  [
    'an item without words has no mark, and is counted',
    '1. a\n2.\n3. b',
    `<ol role="list"><li style="--vq-list-number:'1.'"><p>a</p></li><li style="--vq-list-number:'2.';--vq-list-mark:none"><p><br></p></li><li style="--vq-list-number:'3.'"><p>b</p></li></ol>`,
  ],
  [
    'among Arabic words, those without an Arabic letter keep their order',
    'Horizon شركة!\n\n+25%\n\n{{footer}}',
    '<p>Horizon شركة!</p><p class="vq-left-to-right">+25%</p><p>شركة</p>',
    { isRightToLeft: true, fields: { footer: 'شركة' } },
  ],
  [
    'tokens across numbered lines',
    '```js {lines:true}\n/*\n*/\n```',
    '<pre data-vq-line-numbers><code class="language-js"><span class="vq-code-line"><span class="hljs-comment">/*</span></span>\n<span class="vq-code-line"><span class="hljs-comment">*/</span></span></code></pre>',
  ],
  [
    'places for the editor',
    '# a\n\nb  \nc',
    '<h1 data-vq-motion-paragraph="1" data-vq-source="0">a</h1><p data-vq-motion-paragraph="2" data-vq-source="1">b<br data-vq-break>c</p>',
    { sourceBlocks: true },
  ],
])('%s', (_, markdown, markup, options) => {
  // The match is exact, so the order of attributes and the line breaks inside code count too.
  expect(html(markdown, options)).toBe(markup);
});

test('code that would hold up its reader has no colours', () => {
  // 3001 links are begun and none is closed, 12,004 characters in all. None of them needs
  // escaping, so the same string can stand in the expected markup, where the language class stays
  // but no colour spans appear.
  const code = '[a](' + '[a]('.repeat(3000);
  expect(html(`\`\`\`md\n${code}\n\`\`\``)).toBe(`<pre><code class="language-md">${code}</code></pre>`);
});

// Spreading so many children into the arguments of a call would overflow the engine's limit and
// throw, so the box has to hand them on as one array.
test('a text may have more paragraphs than a call takes arguments', () => {
  // The cast lets a partial style through; a field that the box comes to read must be added here.
  const style = { columnCount: 1, align: 'left', verticalAlign: 'top', direction: 'ltr' } as PaintedTextStyle;
  expect(textContentBox(Array<string>(300_000).fill('a'), style).children).toHaveLength(300_000);
});
