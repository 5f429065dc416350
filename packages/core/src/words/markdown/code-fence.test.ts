/*
 * Checks what is read from the words behind a fence: `lines:true` counts only as a whole option
 * within braces.
 */
import { expect, test } from 'vitest';
import { codeFence } from './code-fence.ts';

test.each([
  ['js', 'js', false],
  [' js  {title: a} {x, lines: true}', 'js', true],
  ['{lines:true}', '', true],
  ['lines:true', 'lines:true', false],
  ['js{lines:truest}', 'js', false],
])('the fence %j', (info, language, lineNumbers) => {
  expect(codeFence(info)).toEqual({ language, lineNumbers });
});
