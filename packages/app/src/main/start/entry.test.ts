/*
 * Holds argument lists against the three answers: null without the mark, `args` with the mark in
 * place, refused when it is misplaced or lacks its `--`.
 */
import { expect, test } from 'vitest';
import { commandArguments } from './entry.ts';

test.each([
  [['velmora', 'talk', '--'], null],
  [['velmora', '--velc-command', '--'], { args: [] }],
  [['velmora', '--velc-command', '--', 'check', '--velc-command'], { args: ['check', '--velc-command'] }],
  [['velmora', '--velc-command', 'check'], { refused: true }],
  [['velmora', 'talk', '--velc-command', '--'], { refused: true }],
])('%o', (words, command) => {
  expect(commandArguments(words)).toEqual(command);
});
