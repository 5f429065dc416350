/** Whether an edit makes a slide worse. What was wrong before doesn't keep anybody from working on. */
import { issuesNotIn } from '../issues/issue-list.ts';
import type { Issue } from '../issues/issue.ts';

/** Problems that can grow while they stay the same problem. */
const OBJECT_COUNT = 'object-count-limit';
const TABLE_CELLS = 'table-cell-limit';

/** The first issue that is new, or that there is more of. */
export function worsenedIssue<Item extends Issue>(after: readonly Item[], before: readonly Item[]): Item | undefined {
  const isLimit = ({ code }: Issue) => code === OBJECT_COUNT || code === TABLE_CELLS;
  const fresh = new Set(
    issuesNotIn(
      after.filter((issue) => !isLimit(issue)),
      before.filter((issue) => !isLimit(issue)),
    ),
  );
  const count = (issues: readonly Item[]) => issues.filter(({ code }) => code === OBJECT_COUNT).length;
  const hasMoreObjects = count(after) > count(before);
  const cells = new Map(
    before.flatMap((issue) => (issue.code === TABLE_CELLS ? [[issue.objectId, cellsOf(issue)]] : [])),
  );
  return after.find((issue) => {
    if (issue.code === OBJECT_COUNT) return hasMoreObjects;
    if (issue.code === TABLE_CELLS) return cellsOf(issue) > (cells.get(issue.objectId) ?? 0);
    return fresh.has(issue);
  });
}

function cellsOf({ authorMessage }: Issue): number {
  if (authorMessage?.code !== 'scene.table-cell-limit') return 0;
  const { rows, columns } = authorMessage.values;
  return Number(rows) * Number(columns);
}
