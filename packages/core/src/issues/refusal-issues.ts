/**
 * From refusals to issues: readers that go on after a wrong value report it here and leave it out.
 */
import { isRecord, type PlainRecord } from '../base/data/plain-data.ts';
import { isLowercaseCanonicalUuid } from '../base/text/stable-ids.ts';
import type { KeyPath } from '../messages/any-message.ts';
import {
  authorReason,
  missingKeyRefusal,
  refusal,
  unknownKeyRefusal,
  type CodedError,
} from '../messages/author-message.ts';
import { keepsUnknown, keepsUnknownKey, type FormatReading } from '../values/format-reading.ts';
import { FORMAT_MAJOR, FORMAT_VERSION, formatVersionStanding, opensFormatVersion } from '../values/format-version.ts';
import { pushIssue } from './issue-list.ts';
import type { Issue, IssueLocation, IssueSource } from './issue.ts';

/** Reports a value of the JSON member that was refused, unless a newer file may hold it: then it is kept unread. */
export function memberRefusalIssue(
  refused: unknown,
  at: KeyPath,
  issues: Issue[],
  code: string,
  reading?: FormatReading,
): void {
  const { at: place, unknownKey, unknownValue }: Partial<CodedError> = refused instanceof Error ? refused : {};
  if (unknownValue && keepsUnknown(reading)) return;
  pushIssue(issues, 'error', 'velc', code, authorReason(refused), place ?? at, { subject: unknownKey });
}

export function reportMissingKey(key: string, at: KeyPath, issues: Issue[], source: IssueSource = 'velc'): void {
  const { authorMessage } = missingKeyRefusal(at, key);
  pushIssue(issues, 'error', source, 'missing-key', authorMessage, [...at, key], { subject: key });
}

/** Reports each required key that the record lacks, and gives them. */
export function reportMissingKeys(
  record: PlainRecord,
  required: readonly string[],
  at: KeyPath,
  issues: Issue[],
): ReadonlySet<string> {
  const missing = required.filter((key) => record[key] === undefined);
  for (const key of missing) reportMissingKey(key, at, issues);
  return new Set(missing);
}

export function reportUnknownKeys(
  record: PlainRecord,
  allowed: ReadonlySet<string>,
  at: KeyPath,
  issues: Issue[],
  reading?: FormatReading,
): void {
  for (const key of Object.keys(record)) {
    if (allowed.has(key) || keepsUnknownKey(key, reading)) continue;
    const { authorMessage } = unknownKeyRefusal(at, key, allowed);
    pushIssue(issues, 'error', 'velc', 'unknown-key', authorMessage, [...at, key], { subject: key });
  }
}

export function requiredRecord(value: unknown, at: KeyPath, issues: Issue[]): PlainRecord | undefined {
  if (isRecord(value)) return value;
  memberRefusalIssue(refusal(TypeError, at, { kind: 'record' }), at, issues, 'invalid-value');
  return undefined;
}

export function uuidOrIssue(
  value: unknown,
  at: KeyPath,
  issues: Issue[],
  source: IssueSource = 'velc',
): string | undefined {
  if (isLowercaseCanonicalUuid(value)) return value;
  pushIssue(issues, 'error', source, 'invalid-uuid', { code: 'file.uuid', values: { at } }, at);
  return undefined;
}

/** Reports the merge conflict that opens at the offset. */
export function pushConflict(offset: number, issues: Issue[], locate: (offset: number) => IssueLocation): void {
  pushIssue(issues, 'error', 'md', 'merge-conflict', { code: 'file.merge-conflict' }, [], { location: locate(offset) });
}

/** The format version that a member of the pair declares, if this program can open it. */
export function readableFormatVersion(version: unknown, source: 'md' | 'velc', issues: Issue[]): string | undefined {
  if (opensFormatVersion(version)) return version;
  const record = source === 'md' ? ['frontmatter'] : [];
  const at = [...record, 'velmora'];
  if (version === undefined) reportMissingKey('velmora', record, issues, source);
  else if (formatVersionStanding(version) === 'newer') {
    const values = { kind: 'presentation', declared: String(version), readable: String(FORMAT_MAJOR) };
    pushIssue(issues, 'error', source, 'newer-major-version', { code: 'file.newer-format', values }, at);
  } else {
    const values = { at, readable: FORMAT_VERSION };
    pushIssue(issues, 'error', source, 'invalid-format-version', { code: 'file.format-version', values }, at);
  }
  return undefined;
}
