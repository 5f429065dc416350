/** How programs change a presentation while its author works on it. */
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import { OUTSIDE_CHANGE } from '../../../shared/contracts/flush.ts';
import type { DocumentHost } from '../../documents/document-host.ts';
import { takeInFiles } from '../slide-inspection/view.ts';

/**
 * Runs the change once files and window say the same: what another program wrote is taken in, and so is the author's last
 * letter. His caret stays where it is.
 */
export function besideAuthor<Result>(host: DocumentHost, change: () => Promise<Result>): Promise<Result> {
  return host.lane.enqueue('external', async () => {
    await takeInFiles(host);
    const resume = await host.window.pause(OUTSIDE_CHANGE, reportUnexpectedError);
    try {
      return await change();
    } finally {
      await resume();
    }
  });
}

/**
 * Saves what was changed at once, so that whoever asked for it finds it in the files.
 *
 * @returns why it isn't there yet, if so: on a full drive, say. The change stands all the same, and saving is tried again
 */
export async function unsavedReason(host: DocumentHost): Promise<{ readonly unsaved?: string }> {
  const saved = await host.save({ autosave: true }).catch(() => undefined); // one that closes saves by itself
  return saved && 'message' in saved ? { unsaved: saved.message } : {};
}
