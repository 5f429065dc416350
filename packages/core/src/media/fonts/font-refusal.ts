/** Why a font can't be used, told so that its author understands it. */
import { AuthorError } from '../../messages/author-message.ts';
import type { AuthorMessage, MessageCode } from '../../messages/message-record.ts';

export type FontRefusal = AuthorMessage<Extract<MessageCode, `font.${string}`>>;

/** Whoever goes through many fonts catches this one and goes on with the next; other errors are no fault of the font. */
export class FontRefusalError extends AuthorError {
  override readonly authorMessage: FontRefusal;

  constructor(refusal: FontRefusal) {
    super(refusal);
    this.authorMessage = refusal;
  }
}
