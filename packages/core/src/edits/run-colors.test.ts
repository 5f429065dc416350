/*
 * Checks textRunColors on a paragraph and a code block, with inks that return the marks or classes
 * themselves, so an answer shows which run was found.
 */
import { expect, test } from 'vitest';
import { velMoraSemanticTree } from '../words/rich-text/semantic-tree.ts';
import { textRunColors } from './run-colors.ts';

test('each place in a text has the colour of its run', () => {
  const tree = velMoraSemanticTree('ab**cd**\n\n```js\nlet x\n```');
  const colorAt = textRunColors(tree, { ofMarks: (marks) => marks.join(), ofCode: (classes) => classes.join() });
  // The plain run ends at 2, so offset 2 is already bold; 4 lies behind the last run.
  expect([0, 1, 2, 3, 4].map((offset) => colorAt(0, offset))).toEqual(['', '', 'bold', 'bold', undefined]);
  expect([0, 2, 3].map((offset) => colorAt(1, offset))).toEqual(['hljs-keyword', 'hljs-keyword', '']);
  expect(colorAt(2, 0)).toBeUndefined();
});
