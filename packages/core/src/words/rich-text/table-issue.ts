/** What is wrong with a table, and in which of its cells. */
import { englishAuthorMessage } from '../../messages/author-message.ts';
import type { TableSubject } from '../../messages/english/words.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';

export interface TableIssue {
  /**
   * Counts from 1. In Markdown that was read it is the line in the text block, so the delimiter row and blank lines
   * before the table count; in a table that is being written only its own rows do.
   */
  readonly row: number;
  readonly column: number;
  readonly reason: AuthorMessage;
}

/** Thrown where only a sound table is of use. */
export class MarkdownTableError extends TypeError {
  readonly issue: TableIssue;
  readonly authorMessage: AuthorMessage;

  /** @param object the object whose words the table is, for a sentence that stands alone */
  constructor(issue: TableIssue, object?: TableSubject) {
    const message: AuthorMessage = object
      ? { code: 'table.object-error', values: { ...object, ...issue } }
      : { code: 'table.cell-error', values: { ...issue } };
    super(englishAuthorMessage(message));
    this.issue = issue;
    this.authorMessage = message;
  }
}
