/** What outputs of an open presentation are made from, together with what earlier ones of the same window left. */
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { Page } from '@velmora/shell/desktop-shell';
import { pageSignal } from '../requests/page-events.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';
import { toldAsChange } from './files-changed.ts';
import type { StoreServices } from './output-store.ts';
import { SharedOutputs } from './shared-outputs.ts';
import type { JoinedPresentation } from './staged-document.ts';

/**
 * The presentation as it stands now, or the version that is shown instead. Edits that follow aren't in it.
 *
 * @param isCurrent whatever the window shows
 */
export async function openPresentation(
  page: Page,
  runtime: PresentationRuntime,
  services: StoreServices,
  signal: AbortSignal,
  isCurrent = false,
): Promise<JoinedPresentation> {
  const { root, snapshot, textSizes } = runtime;
  const joining = isCurrent ? runtime.joinNow(signal) : runtime.joinForOutput(signal);
  const joined = await joining.catch(async (error: unknown) => {
    signal.throwIfAborted();
    const { folder } = runtime.session.host;
    const isGone = (await folder.availableRoot()) === null;
    if (isGone) throw new AuthorError(text.presentationFolder.folderMissing(folder.name), { cause: error });
    throw toldAsChange(error);
  });
  const shared = sharedOutputs(page, runtime, services);
  return { joined, root, presentationName: snapshot.document.name, textSizes, shared };
}

const sharedBy = new WeakMap<PresentationRuntime, SharedOutputs>();

function sharedOutputs(page: Page, runtime: PresentationRuntime, services: StoreServices): SharedOutputs {
  const known = sharedBy.get(runtime);
  if (known) return known;
  const made = new SharedOutputs(services);
  sharedBy.set(runtime, made);
  const over = AbortSignal.any([pageSignal(page), runtime.closed]);
  over.addEventListener('abort', () => void made.close(), { once: true });
  return made;
}
