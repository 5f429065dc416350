/**
 * Generated pictures and models travel with a copy: they may be gone from their folder when it is pasted. Only small ones
 * do, since the clipboard is slow; a paste reads the others from their presentation like any other file.
 */
import { basename } from 'node:path';
import { namedRecord } from '@velmora/core/base/data/plain-data';
import { PRESENTATION_GENERATED_DIRECTORY } from '@velmora/core/base/names/member-paths';
import { sha256 } from '@velmora/storage/files/digests';
import { writeFully } from '@velmora/storage/files/durable-writes';
import { readStableFileSnapshot } from '@velmora/storage/files/stable-reads';
import type { ImportedFile } from '../../shared/contracts/media.ts';
import type { DocumentHost } from '../documents/document-host.ts';
import { nameByContent } from './file-kinds.ts';
import { published } from './imports.ts';
import { containedMediaFile } from './media-files.ts';
import { stageMediaFile } from './media-staging.ts';

export const isGeneratedPath = (path: string): boolean => path.startsWith(`${PRESENTATION_GENERATED_DIRECTORY}/`);

/** Of all files of a copy together. */
const MOST_BYTES = 4 << 20;

export async function carriedFiles(root: string, files: readonly string[]): Promise<Readonly<Record<string, string>>> {
  const carried: (readonly [string, string])[] = [];
  let room = MOST_BYTES;
  for (const file of new Set(files)) {
    const read = await containedMediaFile(root, file)
      .then((path) => readStableFileSnapshot(path, room, 'Copied file', { containmentRoot: root }))
      .catch(() => undefined); // missing or too large: it is looked for again when it is pasted
    if (!read) continue;
    room -= read.bytes.length;
    carried.push([file, Buffer.from(read.bytes).toString('base64')]);
  }
  return namedRecord(carried);
}

/** The same file under the same name is taken instead, as it is when something is pasted where it was copied. */
export async function importCarriedFile(host: DocumentHost, file: string, base64: string): Promise<ImportedFile> {
  const bytes = Buffer.from(base64, 'base64');
  const { name } = nameByContent(basename(file), bytes);
  const options = { directory: PRESENTATION_GENERATED_DIRECTORY, reuse: 'same-name' } as const;
  const staged = await stageMediaFile(host.folder.root, name, options, async (handle) => {
    await writeFully(handle, bytes, 0);
    return { sha256: sha256(bytes), bytes: bytes.length };
  });
  return published(host, staged);
}
