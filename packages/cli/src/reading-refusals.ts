/** Why a presentation can't be read, in a sentence that says what to do. */
import { InvalidUtf8Error } from '@velmora/core/base/text/utf8';
import { fileRefusal } from '@velmora/core/messages/author-message';
import type { AuthorMessage } from '@velmora/core/messages/message-record';

export function readingRefusal(folder: string, error: unknown): AuthorMessage {
  const message = fileRefusal(folder, error);
  const isOtherText = error instanceof InvalidUtf8Error && message.code === 'file.read-failed';
  return isOtherText ? { code: 'file.not-utf8', values: message.values } : message;
}
