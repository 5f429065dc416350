/** Plans throw what their author is told, an `AuthorError`; whoever makes an edit of them gets it as a refusal. */
import { authorMessageOf, isAuthorError } from '@velmora/core/messages/author-message';

export function answered<Answer extends { readonly operation: unknown }>(
  plan: () => Answer,
): Answer | { readonly operation: null; readonly refusal: string } {
  try {
    return plan();
  } catch (error) {
    // One with a code is told by whoever knows the presentation.
    if (isAuthorError(error) && !authorMessageOf(error)) return { operation: null, refusal: error.message };
    throw error;
  }
}
