/**
 * Why a file wasn't read although it is there: it belongs to the author and to other programs, which may be writing
 * it, and to cloud drives, which may have only its name here.
 */
import { basename } from 'node:path';
import { englishAuthorMessage, readFailedMessage } from '@velmora/core/messages/author-message';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import { isTransientError } from './retry.ts';

/** A failure that passes by itself: whoever meets it waits and tries again. */
export class PassingError extends Error {}

/** The file changed while it was read. */
export class UnstableFileReadError extends PassingError {
  readonly authorMessage?: AuthorMessage;

  constructor(message: string, path?: string) {
    super(message);
    this.name = 'UnstableFileReadError';
    if (path !== undefined) this.authorMessage = readFailedMessage(basename(path));
  }
}

/** The file's content is with a cloud drive. Its download was asked for, if the system can be asked. */
export class ICloudFileUnavailableError extends PassingError {
  readonly authorMessage: AuthorMessage;
  readonly path: string;

  constructor(path: string, options?: ErrorOptions) {
    const message: AuthorMessage = { code: 'file.not-downloaded', values: { file: basename(path) } };
    super(englishAuthorMessage(message), options);
    this.name = 'ICloudFileUnavailableError';
    this.authorMessage = message;
    this.path = path;
  }
}

/** The file is empty, or it ends too early. */
export class IncompleteFileReadError extends Error {
  readonly authorMessage: AuthorMessage;
  readonly path: string;

  constructor(path: string) {
    const message: AuthorMessage = { code: 'file.incomplete', values: { file: basename(path) } };
    super(englishAuthorMessage(message));
    this.name = 'IncompleteFileReadError';
    this.authorMessage = message;
    this.path = path;
  }
}

/** Whether the same read may succeed a little later. */
export function isRetryableRead(error: unknown): boolean {
  return error instanceof PassingError || isTransientError(error);
}
