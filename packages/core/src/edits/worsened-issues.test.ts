/*
 * Checks which changes in a slide's issues count as worse. Each row gives the issues after the
 * edit, those before it and the expected verdict, so the order of the two lists matters.
 */
import { expect, test } from 'vitest';
import type { Issue } from '../issues/issue.ts';
import { worsenedIssue } from './worsened-issues.ts';

const issue = (code: string, objectId: string, authorMessage?: object) =>
  ({ severity: 'warning', source: 'slide', code, message: code, objectId, authorMessage }) as unknown as Issue;
/**
 * Columns stay at 10, so the rows decide: 8 rows make 80 cells against 90 for 9 rows.
 */
const table = (rows: number) =>
  issue('table-cell-limit', 'table', { code: 'scene.table-cell-limit', values: { rows, columns: 10 } });

test.each([
  ['nothing new', [issue('a', 'x')], [issue('a', 'x')], false],
  ['the same at another object', [issue('a', 'y')], [issue('a', 'x')], true],
  ['fewer cells', [table(8)], [table(9)], false],
  ['more cells', [table(10)], [table(9)], true],
  [
    'one more object limit',
    [issue('object-count-limit', 'x'), issue('object-count-limit', 'x')],
    [issue('object-count-limit', 'x')],
    true,
  ],
])('%s', (_, after, before, isWorse) => {
  expect(worsenedIssue(after, before) !== undefined).toBe(isWorse);
});
