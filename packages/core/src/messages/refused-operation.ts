/** An edit that can't be made as things stand. The author is told why. */
import { coded, type AuthorMessage, type CodedError } from './author-message.ts';

export class PresentationOperationRefusedError extends Error implements CodedError {
  declare authorMessage: AuthorMessage;

  constructor(message: AuthorMessage) {
    super();
    this.name = 'PresentationOperationRefusedError';
    coded(this, message);
  }
}
