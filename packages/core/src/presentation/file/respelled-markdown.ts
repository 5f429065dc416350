/**
 * Warnings about Markdown that is written back otherwise than an agent wrote it. The next edit quotes the part that it
 * was given; so it has to know what stands there now.
 */
import { diffArrays } from 'diff';
import { FILE_NUMBER_RULE, FILE_READING_RULE } from '../../base/locales/number-format.ts';
import { pushIssue } from '../../issues/issue-list.ts';
import { IN_MARKDOWN_FILE } from '../../issues/issue-places.ts';
import type { Issue } from '../../issues/issue.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { respellChartNumber } from '../../objects/charts/written-numbers.ts';

/** One warning for each stretch of lines that changed. */
export function reportRespelledMarkdown(
  written: string,
  rewritten: string,
  at: KeyPath,
  issues: Issue[],
  isChart = false,
): void {
  if (written === rewritten) return;
  for (const [before, after] of changedStretches(written.split('\n'), rewritten.split('\n'))) {
    if (areSameRows(before, after)) continue;
    const isNumber = isChart && before.some(holdsRespelledNumber);
    const code = isNumber ? 'file.respelled-chart-number' : 'file.respelled-markdown';
    const message = { code, values: { written: before.join('\n'), rewritten: after.join('\n') } } as const;
    pushIssue(issues, 'warning', 'md', 'respelled-markdown', message, at, { location: IN_MARKDOWN_FILE });
  }
}

/** Rows of a table that differ only in the blanks around their words. Nobody means anything by these. */
function areSameRows(before: readonly string[], after: readonly string[]): boolean {
  const bare = (row: string) => row.trim().replaceAll(/[ \t]*\|[ \t]*/g, '|');
  return (
    before.length === after.length && before.every((row, at) => /^\s*\|/.test(row) && bare(row) === bare(after[at]!))
  );
}

/** Texts that differ in more lines are told as one change: nobody would follow so many. */
const MOST_CHANGED_LINES = 1000;

type Stretch = [before: string[], after: string[]];

function changedStretches(before: string[], after: string[]): Stretch[] {
  const changes = diffArrays(before, after, { maxEditLength: MOST_CHANGED_LINES });
  if (!changes) return [[before, after]];
  const stretches: Stretch[] = [];
  let isOpen = false;
  for (const { added, removed, value } of changes) {
    if (added || removed) {
      if (!isOpen) stretches.push([[], []]);
      stretches.at(-1)![added ? 1 : 0].push(...value);
    }
    isOpen = added || removed;
  }
  return stretches;
}

/** Whether a cell of the row holds a number with something between its digits, which files don't keep. */
function holdsRespelledNumber(row: string): boolean {
  return row.split('|').some((cell) => {
    const number = cell.trim();
    const respelled = respellChartNumber(number, FILE_READING_RULE, FILE_NUMBER_RULE);
    return respelled !== null && respelled !== number;
  });
}
