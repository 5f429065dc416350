/*
 * Checks which control characters in picture code count as TeX commands that lost their backslash.
 */
import { expect, test } from 'vitest';
import { lostTexCommands, unescapedBackslashes } from './picture-code.ts';

test.each([
  ['a\times b', ['\\times']],
  ['\frac{1}{2}\n\frac{3}{4} \begin \b', ['\\frac', '\\begin', '\\b']],
  ['\rho\r\n+ 1', ['\\rho']],
  ['a\neq b\ne c\n\tand d', ['\\neq']],
])('the formula %j lost %j', (code, commands) => {
  expect(unescapedBackslashes({ type: 'latex', code })).toEqual(commands);
});

test('in a diagram, line breaks and tabs are lost commands only inside the formulas of its labels', () => {
  // Neither the dollars in the comment nor the pair split over two labels encloses a formula, so
  // `\times -->` and `\neq` don't count.
  const code = '%% $$ open\nA["$$x\times y$$"]\n\times --> B["1 $$"]\neq --> C["$$"]\n\frame';
  expect(lostTexCommands({ type: 'mermaid', code })).toEqual([
    { index: code.indexOf('\times y'), command: '\\times' },
    { index: code.indexOf('\frame'), command: '\\frame' },
  ]);
});
