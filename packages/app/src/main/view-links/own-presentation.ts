/** A copy of a presentation carries the id of its original, and so its link. Here it gets both for itself. */
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { PresentationStore } from '@velmora/storage/store/store';
import type { DocumentHost } from '../documents/document-host.ts';
import { giveOwnPresentationId } from '../documents/own-presentation-id.ts';

/** The open presentation follows its files, which have a new id then. */
export async function becomeOwnPresentation(host: DocumentHost, store: PresentationStore): Promise<string> {
  const isSaved = host.access.writesPair() && ['saved', 'unchanged'].includes((await host.save()).status);
  const id = isSaved ? await giveOwnPresentationId(host.folder.root, store) : null;
  await host.refreshExternalFromDisk();
  if (id === null || host.core.document.id !== id) throw new AuthorError(text.viewLink.preparedChanged);
  return id;
}
