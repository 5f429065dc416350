/*
 * Runs latexPicture on real code, with the typesetter and its letters in place, and checks the
 * drawing or the refusal. Nothing is mocked, so letters loaded on demand are covered too.
 */
import { expect, test } from 'vitest';
import { latexPicture } from './formula.ts';

test('the same formula is the same text, as large as its letters', async () => {
  const drawn = await latexPicture('\\mathfrak{A} + \\text{Жук}');
  // Equal only because typeset strips the document number from the ids; the second call would
  // otherwise differ.
  expect(await latexPicture('\\mathfrak{A} + \\text{Жук}')).toEqual(drawn);
  expect(drawn.svg).not.toMatch(/currentColor|data-|<text/);
  const { svg, width } = await latexPicture('\\!\\!\\!\\!f'); // reaches out of its box, to the left
  const [, x, , inUnits] = /viewBox="(\S+) (\S+) (\S+) /.exec(svg)!.map(Number);
  expect(x).toBeLessThan(0);
  // 48 pixels for 1000 units make 0.048 pixels a unit.
  expect(width).toBeCloseTo(inUnits! * 0.048, 2);
});

test('the lines of a table keep the look that a style sheet would give them', async () => {
  const { svg } = await latexPicture('\\begin{array}{c:c}a&b\\end{array}');
  expect(svg).toContain('stroke-width="70" fill="none" stroke-dasharray="140"');
});

test.each([
  ['a\u0007', 'U+0007'],
  ['\\frac{1', 'Missing close brace'],
  ['漢\\tag{1}', 'Remove the \\tag'],
  ['漢字漢', 'its font has no “漢” or “字”'],
  ['\\quad', 'draws nothing'],
  ['', 'draws nothing'],
  ['\\sqrt{'.repeat(2000) + '}'.repeat(2000), 'nested too deeply'],
])('%j is refused', async (code, reason) => {
  await expect(latexPicture(code)).rejects.toMatchObject({
    name: 'AuthorError',
    message: expect.stringContaining(reason),
  });
});
