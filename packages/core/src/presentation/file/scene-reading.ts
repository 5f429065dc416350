/** What the readers of a scene's objects hand each other: whose scene it is and where its problems go. */
import { pushIssue } from '../../issues/issue-list.ts';
import type { Issue } from '../../issues/issue.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import type { FormatReading } from '../../values/format-reading.ts';

export interface SceneReading {
  /** Where the scene's record stands in its file. */
  readonly path: KeyPath;
  readonly issues: Issue[];
  readonly formatReading?: FormatReading | undefined;
  /** Absent for a slide. */
  readonly theme?: 'master' | 'layout';
  /** Whether objects of a layout or a master come through: on slides and layouts. */
  readonly inherits: boolean;
}

export function reportObject(
  { issues }: SceneReading,
  code: string,
  message: AuthorMessage,
  at: KeyPath,
  subject?: string,
): void {
  pushIssue(issues, 'error', 'velc', code, message, at, { subject });
}
