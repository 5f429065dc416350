/**
 * Issue lists: ordinary lists that grow while a presentation is read or checked. How many errors a list was given
 * is kept beside it, since a reader asks whether the piece just read had any.
 *
 * What an issue leads to is decided here, once. A warning only shows. What is wrong in `slides.md` or in the folder
 * refuses the presentation, also when a single slide is concerned: a text that wasn't understood can't be written
 * back. The other members keep what a slide holds apart, so an error there refuses that slide alone.
 */
import { dataKey } from '../base/data/plain-data.ts';
import type { KeyPath } from '../messages/any-message.ts';
import { issueMessage } from '../messages/author-message.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import type {
  Issue,
  IssueDisposition,
  IssueFile,
  IssueLocation,
  IssueSeverity,
  IssueSource,
  IssueTarget,
} from './issue.ts';
import { locationWithin, pathTarget, placedSource } from './issue-places.ts';

/** How many issues the reading of a presentation lists. Beyond it, those that lead to nothing are only counted. */
const MAX_READ_ISSUES = 1000;

interface ListState {
  readonly limit: number;
  errors: number;
  leftOut: number;
  leftOutErrors: number;
}

const states = new WeakMap<readonly Issue[], ListState>();

function stateOf(issues: readonly Issue[]): ListState {
  let state = states.get(issues);
  if (!state) states.set(issues, (state = { limit: Infinity, errors: 0, leftOut: 0, leftOutErrors: 0 }));
  return state;
}

/** A list for the reading of a presentation, whose files may hold any number of problems. */
export function readIssues(): Issue[] {
  const issues: Issue[] = [];
  states.set(issues, { limit: MAX_READ_ISSUES, errors: 0, leftOut: 0, leftOutErrors: 0 });
  return issues;
}

/** A list that goes on from another one, which stays as it is. */
export function continuedReadIssues(earlier: readonly Issue[]): Issue[] {
  const issues = [...earlier];
  states.set(issues, { ...stateOf(earlier) });
  return issues;
}

/** The issues of a finished reading; one more says how many were left out. */
export function closeReadIssues(issues: readonly Issue[]): readonly Issue[] {
  const { leftOut, leftOutErrors } = stateOf(issues);
  if (leftOut === 0) return issues;
  const closing: Issue = {
    severity: leftOutErrors > 0 ? 'error' : 'warning',
    source: 'folder',
    code: 'issue-count-limit',
    ...issueMessage({ code: 'file.issue-count-limit', values: { count: leftOut } }),
    disposition: 'show-presentation',
  };
  return [...issues, closing];
}

/** How many errors the list was given, those left out included. */
export function errorCount(issues: readonly Issue[]): number {
  return states.get(issues)?.errors ?? 0;
}

export interface IssueDetails {
  readonly location?: IssueLocation | undefined;
  readonly subject?: string | undefined;
  /** Where the key path doesn't tell it. */
  readonly target?: IssueTarget | undefined;
  readonly disposition?: IssueDisposition | undefined;
  readonly file?: IssueFile | undefined;
}

export function pushIssue(
  issues: Issue[],
  severity: IssueSeverity,
  source: IssueSource,
  code: string,
  message: AuthorMessage,
  at: KeyPath = [],
  { location, subject, target = pathTarget(at, code, location), disposition, file }: IssueDetails = {},
): void {
  const state = stateOf(issues);
  if (severity === 'error') state.errors += 1;
  const consequence = disposition ?? defaultDisposition(severity, source, target.slideId, at);
  if (issues.length >= state.limit && consequence === 'show-presentation') {
    state.leftOut += 1;
    if (severity === 'error') state.leftOutErrors += 1;
    return;
  }
  issues.push({
    severity,
    source,
    code,
    ...issueMessage(message),
    disposition: consequence,
    ...(at.length > 0 && { at }),
    ...target,
    ...(location && { location }),
    ...(subject !== undefined && { subject }),
    ...file,
  });
}

const FOOTER: KeyPath = ['frontmatter', 'footer'];

/** Without one of these keys `presentation.velc` holds no presentation. */
const NEEDED_KEYS: ReadonlySet<unknown> = new Set(['velmora', 'id', 'theme', 'slides']);

function defaultDisposition(
  severity: IssueSeverity,
  source: IssueSource,
  slideId: string | undefined,
  at: KeyPath,
): IssueDisposition {
  if (severity === 'warning') return 'show-presentation';
  if (source === 'md' || source === 'folder') {
    return locationWithin(at, FOOTER) ? 'show-presentation' : 'refuse-presentation'; // a bad footer is only left out
  }
  if (slideId !== undefined) return 'refuse-slide';
  const isLeftOut = source === 'velc' && at.length > 0 && !(at.length === 1 && NEEDED_KEYS.has(at[0]));
  return isLeftOut ? 'show-presentation' : 'refuse-presentation';
}

/** An issue in a file of the theme, for lists that are put together elsewhere. */
export function themeFileIssue(
  severity: IssueSeverity,
  code: string,
  message: AuthorMessage,
  at: KeyPath,
  location: IssueLocation,
  disposition?: IssueDisposition,
): Issue {
  const issues: Issue[] = [];
  pushIssue(issues, severity, placedSource(location, 'theme'), code, message, at, { location, disposition });
  return issues[0]!;
}

/** Equal for the same problem at the same place. */
export function issueKey({ code, authorMessage, message, at, location, slideId, objectId, file }: Issue): string {
  return dataKey([code, authorMessage ?? message, at, location, slideId, objectId, file]);
}

/** The issues that the other list doesn't have. */
export function issuesNotIn<Item extends Issue>(
  issues: readonly Item[],
  others: readonly Issue[],
  keyOf: (issue: Issue) => string = issueKey,
): Item[] {
  const known = new Set(others.map(keyOf));
  return issues.filter((issue) => !known.has(keyOf(issue)));
}
