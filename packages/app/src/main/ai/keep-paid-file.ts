/**
 * Where a picture or a model goes that was paid for: into the presentation, whatever became of its window since. When its
 * folder is gone, holds another presentation or can't be written, the file goes among the author's documents. While no
 * drive has room for it, it waits.
 */
import { mkdir, readdir } from 'node:fs/promises';
import { join } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { FolderNames, freeFileName } from '@velmora/core/base/names/file-names';
import { text } from '@velmora/core/interface/text/current-text';
import { isAuthorError } from '@velmora/core/messages/author-message';
import { isDriveFull, reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import { writeFileExclusive } from '@velmora/storage/files/durable-writes';
import type { DocumentHost } from '../documents/document-host.ts';
import { readPresentationId } from '../documents/own-presentation-id.ts';
import { importPaidFile, paidFileName } from '../media/imports.ts';

export interface PaidFileHome {
  readonly presentationId: string;
  /** The presentation where it is open now. */
  readonly open: DocumentHost | undefined;
  /** As it was when the file was asked for. Its window may have closed. */
  readonly asked: DocumentHost;
  /** The folder of the author's documents. */
  readonly documents: string | undefined;
  /** Tells the author what the file waits for. */
  readonly tell: (sentence: string) => void;
}

/** Its path in the presentation, or the name of the file among the documents. */
export type KeptFile = { readonly file: string; readonly host: DocumentHost } | { readonly outside: string };

const LOOK_AGAIN = 1000;
/** In milliseconds. The application doesn't end before. */
const LONGEST_WAIT = 600_000;

export async function keepPaidFile(home: PaidFileHome, name: string, bytes: Uint8Array): Promise<KeptFile> {
  const end = performance.now() + LONGEST_WAIT;
  for (let waits = false; ; waits = true) {
    try {
      return await keepNow(home, name, bytes);
    } catch (error) {
      const isFull = isDriveFull(error) || (isAuthorError(error) && isDriveFull(error.cause));
      if (!isFull || performance.now() > end) throw error;
      if (!waits) home.tell(text.presentationFolder.driveFull);
    }
    await pause(LOOK_AGAIN);
  }
}

async function keepNow(
  { presentationId, open, asked, documents }: PaidFileHome,
  name: string,
  bytes: Uint8Array,
): Promise<KeptFile> {
  try {
    const host = open ?? ((await readPresentationId(asked.folder.root)) === presentationId ? asked : undefined);
    if (host) return { file: await importPaidFile(host, name, bytes), host };
  } catch (error) {
    if (documents === undefined) throw error;
    if (!isAuthorError(error)) reportUnexpectedError(error);
  }
  if (documents === undefined) throw new Error('There is no folder for documents');
  await mkdir(documents, { recursive: true });
  const free = freeFileName(new FolderNames(await readdir(documents)), paidFileName(name));
  await writeFileExclusive(join(documents, free), bytes, 0o644);
  return { outside: free };
}
