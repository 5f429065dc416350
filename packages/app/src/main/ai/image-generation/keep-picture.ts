/**
 * Where a picture goes that was paid for: into the presentation, whatever became of its window since. When its folder is
 * gone, holds another presentation or can't be written, the picture goes among the author's documents.
 */
import { mkdir, readdir } from 'node:fs/promises';
import { basename, join } from 'node:path';
import { FolderNames, freeFileName, portableNameFrom } from '@velmora/core/base/names/file-names';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import { writeFileExclusive } from '@velmora/storage/files/durable-writes';
import type { DocumentHost } from '../../documents/document-host.ts';
import { readPresentationId } from '../../documents/own-presentation-id.ts';
import { importPaidPicture } from '../../media/imports.ts';

export interface PictureHome {
  readonly presentationId: string;
  /** The presentation where it is open now. */
  readonly open: DocumentHost | undefined;
  /** As it was when the picture was asked for. Its window may have closed. */
  readonly asked: DocumentHost;
  /** The folder of the author's documents. */
  readonly documents: string | undefined;
}

/** Its path in the presentation, or the path of the file among the documents. */
export type KeptPicture = { readonly file: string } | { readonly outside: string };

export async function keepPicture(
  { presentationId, open, asked, documents }: PictureHome,
  name: string,
  { bytes, extension }: { readonly bytes: Uint8Array; readonly extension: string },
): Promise<KeptPicture> {
  const wanted = `${name}.${extension}`;
  try {
    if (open) return { file: await importPaidPicture(open, wanted, bytes) };
    if ((await readPresentationId(asked.folder.root)) === presentationId) {
      return { file: await importPaidPicture(asked, wanted, bytes) };
    }
  } catch (error) {
    if (documents === undefined) throw error;
    reportUnexpectedError(error);
  }
  if (documents === undefined) throw new Error('There is no folder for documents');
  await mkdir(documents, { recursive: true });
  const portable = portableNameFrom(name, { extension: `.${extension}`, fallback: 'image' });
  const free = freeFileName(new FolderNames(await readdir(documents)), portable);
  await writeFileExclusive(join(documents, free), bytes, 0o644);
  return { outside: basename(free) };
}
