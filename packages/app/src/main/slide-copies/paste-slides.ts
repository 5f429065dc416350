/** Pastes slides with their files. Each gets the layout of this presentation that is closest to its own. */
import { join } from 'node:path';
import { presentationFileUses, renameSlideFiles } from '@velmora/core/presentation/file/file-uses';
import { AuthorError } from '@velmora/core/messages/author-message';
import { text } from '@velmora/core/interface/text/current-text';
import { pathExists } from '@velmora/storage/files/file-identity';
import type { PlainRecord } from '@velmora/core/base/data/plain-data';
import type { DocumentHost } from '../documents/document-host.ts';
import { importCarriedFile } from '../media/carried-files.ts';
import { importFile } from '../media/imports.ts';
import { pastedFile, type ReadablePresentations } from '../media/pasted-files.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';
import { type CopiedSlides, readSlideClipboard } from './slide-clipboard.ts';

export interface SlidePasting {
  readonly clipboard: unknown;
  readonly afterSlideId?: string | undefined;
  readonly readable: ReadablePresentations;
}

/** The ids of the new slides; nothing when something else changed meanwhile. */
export async function pasteSlides(
  runtime: PresentationRuntime,
  { clipboard, afterSlideId, readable }: SlidePasting,
): Promise<readonly string[] | undefined> {
  const { host } = runtime.session;
  const copied = readSlideClipboard(clipboard);
  const files = await filesHere(host, copied, readable);
  const { presentation } = copied.paste;
  const slides = presentation.slides.map((slide) => renameSlideFiles(slide, (path) => files.get(path) ?? path));
  const paste = { ...copied.paste, presentation: { ...presentation, slides } };
  const isThere = host.core.document.slides.some(({ id }) => id === afterSlideId);
  const outcome = await runtime.mutate({
    operation: {
      type: 'insertSlidePaste',
      paste: paste as unknown as PlainRecord,
      ...(isThere && { afterSlideId: afterSlideId! }),
    },
    step: 'paste',
  });
  return outcome.status === 'applied' ? outcome.ids.slides.created : undefined;
}

/** The new path of each file that comes along. */
async function filesHere(
  host: DocumentHost,
  { source, paste, generated }: CopiedSlides,
  readable: ReadablePresentations,
): Promise<ReadonlyMap<string, string>> {
  const files = new Map<string, string>();
  const isFromHere = source.folder === host.folder.key;
  for (const path of presentationFileUses({ slides: paste.presentation.slides }).keys()) {
    const bytes = generated[path];
    if (bytes !== undefined) files.set(path, (await importCarriedFile(host, path, bytes)).file);
    else if (!isFromHere) files.set(path, await fetched(host, source, path, readable));
  }
  return files;
}

async function fetched(
  host: DocumentHost,
  source: CopiedSlides['source'],
  path: string,
  readable: ReadablePresentations,
): Promise<string> {
  const { path: found, containmentRoot } = await pastedFile(source, path, readable);
  if (await pathExists(found)) return (await importFile(host, found, { containmentRoot })).file;
  // It was missing there, too. Here it may be missing as well, but never another file of that name.
  if (await pathExists(join(host.folder.root, path))) throw new AuthorError(text.files.fileMissing);
  return path;
}
