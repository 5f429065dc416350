/** An edit that can't be made as things stand. The author is told why. */
import type { SkippedItem } from '../edits/operation-results.ts';
import { coded, type CodedError } from './author-message.ts';
import type { AuthorMessage } from './message-record.ts';

export class PresentationOperationRefusedError extends Error implements CodedError {
  declare authorMessage: AuthorMessage;
  /** The locked objects that stood in the way. */
  readonly skipped: readonly SkippedItem[];

  constructor(message: AuthorMessage, skipped: readonly SkippedItem[] = []) {
    super();
    this.name = 'PresentationOperationRefusedError';
    this.skipped = skipped;
    coded(this, message);
  }
}
