/** Files of the presentation changed while an output was made of them: whoever asked for it may ask again. */
import { AuthorError, authorMessageOf } from '@velmora/core/messages/author-message';
import { JoinStaleError } from '@velmora/core/render/join';

const MOST_TRIES = 3;

export const filesChanged = (cause?: unknown): AuthorError =>
  new AuthorError({ code: 'output.files-changed' }, { cause });

/** What the error tells the author, if it is one of a change. */
export const toldAsChange = (error: unknown): unknown =>
  error instanceof JoinStaleError ? filesChanged(error) : error;

/** For what an author needn't ask for again, since nothing of it is seen before it is done. */
export async function despiteChanges<Result>(work: () => Promise<Result>): Promise<Result> {
  for (let tries = 1; ; tries += 1) {
    try {
      return await work();
    } catch (error) {
      if (authorMessageOf(error)?.code !== 'output.files-changed' || tries === MOST_TRIES) throw error;
    }
  }
}
