/** An issue as programs and agents are told of it: by `velc check --json`, and with whatever else gives them issues. */
import { locationText } from '../messages/format-message.ts';
import type { Issue } from './issue.ts';

/** Without what only the application itself can use, and in the words of the files. */
export function agentIssue({
  id: _id,
  authorMessage: _message,
  subject: _subject,
  details,
  at,
  property,
  ...issue
}: Issue) {
  const { objectId } = issue;
  return {
    ...issue,
    ...(at?.length && { path: locationText(at) }),
    ...(property !== undefined && { key: property }),
    ...(objectId !== undefined && details && { details: { [objectId]: details } }),
  };
}
