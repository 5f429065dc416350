/** Why a 3D model isn't shown: the three reasons an author can do something about, and all others. */
import { AuthorError } from '../../messages/author-message.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';

export type ModelLimit =
  | { readonly kind: 'too-large' }
  | { readonly kind: 'extension'; readonly extension: string }
  | { readonly kind: 'version' };

/** The file is sound, but more than a presentation shows. Any other error tells of a damaged file. */
export class ModelLimitError extends Error {
  readonly reason: ModelLimit;

  constructor(message: string, reason: ModelLimit) {
    super(message);
    this.name = 'ModelLimitError';
    this.reason = reason;
  }
}

/** What the author reads about the model at the path, after its reading or drawing failed with the error. */
export function modelRefusal(error: unknown, path: string): AuthorError {
  return new AuthorError(refusalMessage(error, path), { cause: error });
}

function refusalMessage(error: unknown, model: string): AuthorMessage {
  if (!(error instanceof ModelLimitError)) {
    return { code: 'file.unavailable', values: { state: 'invalid', kind: 'model', path: model } };
  }
  switch (error.reason.kind) {
    case 'too-large':
      return { code: 'file.model-too-large', values: { model } };
    case 'extension':
      return { code: 'file.model-extension', values: { model, extension: error.reason.extension } };
    case 'version':
      return { code: 'file.model-version', values: { model } };
  }
}
