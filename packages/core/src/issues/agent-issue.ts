/** An issue as programs and agents are told of it: by `velc check --json`, and with whatever else gives them issues. */
import type { PlainRecord } from '../base/data/plain-data.ts';
import { locationText } from '../messages/format-message.ts';
import type { Issue } from './issue.ts';

export interface AgentIssue extends Omit<Issue, 'id' | 'authorMessage' | 'subject' | 'at' | 'property' | 'details'> {
  /** Where in the file's data. */
  readonly path?: string;
  /** The key that is wrong, as files spell it. */
  readonly key?: string;
  /** When the object is a copy: what draws it. */
  readonly copies?: Readonly<Record<string, { readonly original: string }>>;
  /** What else a check tells, by the object's id. */
  readonly details?: Readonly<Record<string, PlainRecord>>;
}

/** Without what only the application itself can use, and in the words of the files. */
export function agentIssue({
  id: _id,
  authorMessage: _message,
  subject: _subject,
  details = {},
  at,
  property,
  ...issue
}: Issue): AgentIssue {
  const { objectId } = issue;
  const { original, ...others } = details;
  return {
    ...issue,
    ...(at?.length && { path: locationText(at) }),
    ...(property !== undefined && { key: property }),
    ...(objectId !== undefined && typeof original === 'string' && { copies: { [objectId]: { original } } }),
    ...(objectId !== undefined && Object.keys(others).length > 0 && { details: { [objectId]: others } }),
  };
}
