/*
 * Checks the line-by-line fence reader by itself and against the lexer, which finds code in its
 * own way. Fixed cases show where fences open, close or are ignored, and how an open one is
 * completed. A large random sample then bounds how often the two disagree.
 */
import { array, constantFrom, sample, tuple } from 'fast-check';
import { expect, test } from 'vitest';
import { velMoraTokens } from './dialect.ts';
import { closeOpenMarkdown, markdownFenceReader, openMarkdownFence } from './fence-scanner.ts';
import type { BlockToken } from './tokens.ts';

/** The lines that the reader takes for code. */
function codeLines(text: string): string[] {
  // The reader remembers the lines before, so each text needs a new one and its lines must come in
  // order.
  const reader = markdownFenceReader();
  return text.split('\n').filter((line) => reader.line(line));
}

test.each([
  ['a backtick behind backticks opens no fence', '``` a `\nb', []],
  ['behind tildes it does', '~~~ a `\nb', ['b']],
  ['a fence ends with its quote', '> ```\n> a\nb', ['> a']],
  ['a closer is as long and of the same kind', '````\n```\n~~~~\n````` \nb', ['```', '~~~~']],
  ['a code block that is indented holds no fence', 'a\n\n    ```\nb', []],
  ['a list item begins under a paragraph only with 1', 'a\n2. ```\nb\n\n1. ```\n   c', ['   c']],
  ['a line-break tag opens no HTML', '<br>\n```\na', ['a']],
  ['other HTML goes on to a blank line', '<p>\n```\n\n~~~\na', ['a']],
  ['a comment ends in its own line', '<!-- a -->\n```\nb', ['b']],
])('%s', (_, text, code) => {
  expect(codeLines(text)).toEqual(code);
});

test('a fence left open is closed in its own spelling', () => {
  // The offset 2 is the start of the fence's line, behind `a` and its line feed. The closer keeps
  // the indentation and all four tildes, but not `js`.
  expect(openMarkdownFence('a\n  ~~~~ js\nb')).toEqual({ start: 2, closer: '  ~~~~' });
  expect(closeOpenMarkdown('a\n  ~~~~ js\nb')).toBe('a\n  ~~~~ js\nb\n  ~~~~');
  // The fence in the list item is still open, but only one outside quotes and lists is reported,
  // so that text comes back unchanged.
  for (const closed of ['- ```\n  a', '```\na\n```', 'a']) expect(closeOpenMarkdown(closed)).toBe(closed);
});

/**
 * The empty prefix is repeated so that lines without a marker are drawn more often.
 */
const PREFIXES = ['', '', '', '> ', '>', '- ', '* ', '1. ', '2. ', ' ', '  ', '   ', '    ', '> > ', '> - ', '- > '];
const LINES =
  'a·b c···```·```·````·~~~·~~~~·```js·~~~ x·``` `·-·*·- a·# a·---·===·<div>·</div>·<br>·<b>·<!-- a -->·<!--·-->·<pre>·</pre>';

test('reader and lexer agree about the code in 999 of 1000 texts', () => {
  const line = tuple(constantFrom(...PREFIXES), constantFrom(...LINES.split('·'))).map((parts) => parts.join(''));
  const texts = array(line, { minLength: 1, maxLength: 9 }).map((lines) => lines.join('\n'));
  // The reader gives whole lines with their quote marks and indentation, while the lexer's code
  // has lost them. Both are stripped alike, and empty lines dropped, before they are compared.
  const words = (lines: string[]) => lines.map((code) => code.replace(/^[>\s]+/, '').trimEnd()).filter(Boolean);
  const lexedCode = (blocks: readonly BlockToken[]): string[] =>
    blocks.flatMap((block) => {
      if (block.type === 'list') return block.items.flatMap((item) => lexedCode(item.tokens));
      if (block.type === 'blockquote') return lexedCode(block.tokens);
      // Indented code carries a `codeBlockStyle` and is left out, since the reader reports fenced
      // code only.
      return block.type === 'code' && !block.codeBlockStyle ? block.text.split('\n') : [];
    });

  // The fixed seed draws the same texts in every run, so the count changes only with the code or
  // the generator.
  const differing = sample(texts, { numRuns: 50_000, seed: 4 }).filter(
    (text) => words(codeLines(text)).join('\n') !== words(lexedCode(velMoraTokens(text))).join('\n'),
  );
  expect(differing.length).toBeLessThanOrEqual(50);
}, 30_000);
