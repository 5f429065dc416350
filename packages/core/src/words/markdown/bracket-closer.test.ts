/*
 * Compares `BracketCloser` with a plain search on random texts. One closer answers all questions
 * about a text, so later answers can rest on what earlier ones left behind.
 */
import { array, assert, boolean, constantFrom, nat, property, tuple } from 'fast-check';
import { expect, test } from 'vitest';
import { BracketCloser } from './bracket-closer.ts';

/** The same search without a memory. */
function closerFrom(text: string, start: number): number | undefined {
  // Counts the openers still unmatched; a closer met at zero is the answer. In `[a]]` from 0 that
  // is offset 3.
  let open = 0;
  for (let at = start; at < text.length; at++) {
    if (text[at] === '\\') at++;
    else if (text[at] === '[') open++;
    else if (text[at] === ']' && open-- === 0) return at;
  }
  return undefined;
}

test('remembered answers are those of a fresh search, in any order and after forgetting', () => {
  // The piece of 600 characters carries a text past the first chunk of 512, without which `forget`
  // would drop nothing.
  const texts = array(constantFrom('[', ']', 'a', '\\', 'b'.repeat(600)), { maxLength: 20 });
  const questions = array(tuple(nat(), boolean()), { maxLength: 20 });
  assert(
    property(texts, questions, (pieces, asked) => {
      const text = pieces.join('');
      const depth = (at: number) => (text[at] === '[' ? 1 : text[at] === ']' ? -1 : 0);
      const closer = new BracketCloser(text, depth, (at) => (text[at] === '\\' ? at + 2 : at + 1));
      for (const [number, forget] of asked) {
        // The remainder brings any number into the text, its end included.
        const start = number % (text.length + 1);
        // An escaped character is no place to begin a search.
        if (/(?<!\\)(?:\\\\)*\\$/.test(text.slice(0, start))) continue;
        if (forget) closer.forget(start);
        expect(closer.close(start)).toBe(closerFrom(text, start));
      }
    }),
  );
});
