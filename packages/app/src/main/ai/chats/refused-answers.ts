/** Answers that came and can't be used. The conversation stands as if nobody had asked. */
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';

export const declined = (): AuthorError => new AuthorError(text.agent.provider.declined);
export const tooLong = (): AuthorError => new AuthorError(text.agent.provider.tooLong);
