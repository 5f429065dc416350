/**
 * Files that come into an open presentation. They are copied while everything else goes on; only giving the copy its name
 * takes a turn, so that no other file can have that name meanwhile.
 */
import { createHash } from 'node:crypto';
import { dirname, extname } from 'node:path';
import { portableNameFrom } from '@velmora/core/base/names/file-names';
import type { MediaFileType } from '@velmora/core/base/names/member-paths';
import { text } from '@velmora/core/interface/text/current-text';
import { readEncodedPicture } from '@velmora/core/media/pictures/encoded-pictures';
import { AuthorError } from '@velmora/core/messages/author-message';
import { writeFully } from '@velmora/storage/files/durable-writes';
import { readStableFileParts, readStableFileStream, type StableReadOptions } from '@velmora/storage/files/stable-reads';
import { isUsableSize } from '@velmora/storage/resources/picture-files';
import type { ImportedFile } from '../../shared/contracts/media.ts';
import type { DocumentHost } from '../documents/document-host.ts';
import { nameByContent } from './file-kinds.ts';
import { describeMedia } from './media-files.ts';
import {
  importImageBytes,
  type PublishedFile,
  stageMediaFile,
  type StagedMediaFile,
  type StageOptions,
} from './media-staging.ts';
import type { FileDigests } from './same-files.ts';

/** Where the author took the last file from, by presentation: the next dialog opens there. */
const lastFolders = new WeakMap<DocumentHost, string>();
export const lastMediaFolder = (host: DocumentHost): string | undefined => lastFolders.get(host);

/** A file that its author chose or dropped. */
export async function importChosenFile(host: DocumentHost, path: string): Promise<ImportedFile> {
  lastFolders.set(host, dirname(path));
  return importFile(host, path);
}

export async function importFile(
  host: DocumentHost,
  path: string,
  options: StageOptions & Pick<StableReadOptions, 'containmentRoot'> = {},
): Promise<ImportedFile> {
  return published(host, await stageFile(host.folder.root, path, options));
}

/** @param mimeType what the clipboard says it is; the bytes say it better */
export async function importPicture(host: DocumentHost, name: string, data: Uint8Array): Promise<ImportedFile> {
  const named = nameByContent(name, data);
  if (named.type.type !== 'image') throw new AuthorError(text.images.import.unsupported(name));
  const facts = await readEncodedPicture(
    async (offset, length) => data.subarray(offset, offset + length),
    data.length,
    named.type.mime,
  );
  if (!facts || !isUsableSize(facts, named.type.mime)) throw new AuthorError(text.images.import.clipboardUndecodable);
  return published(host, await importImageBytes(host.folder.root, named.name, data, { digests }));
}

/** Gives the staged file its name. It is told of as the presentation has it now. */
export async function published(host: DocumentHost, staged: StagedMediaFile): Promise<ImportedFile> {
  const { file, created } = await publish(host, staged);
  return { ...(await describeFile(host.folder.root, file)), created };
}

export async function publish(host: DocumentHost, staged: StagedMediaFile): Promise<PublishedFile> {
  try {
    return await host.lane.enqueue('external', () => staged.publish(host.fileTurn()));
  } finally {
    await staged.discard();
  }
}

async function describeFile(root: string, file: string): Promise<ImportedFile> {
  return /\.glb$/i.test(file) ? { file, created: false, type: 'model' } : describeMedia(root, file);
}

export async function stageFile(
  root: string,
  path: string,
  { containmentRoot, ...options }: StageOptions & Pick<StableReadOptions, 'containmentRoot'> = {},
): Promise<StagedMediaFile> {
  const read = containmentRoot === undefined ? {} : { containmentRoot };
  const { name, type } = await checkedKind(path, read);
  const extension = extname(name);
  const wanted = portableNameFrom(name.slice(0, name.length - extension.length), { extension, fallback: type.type });
  return stageMediaFile(root, wanted, { digests, ...options }, async (file) => {
    const hash = createHash('sha256');
    const room = new Uint8Array(1 << 20);
    let written = 0;
    const { size } = await readStableFileStream(
      path,
      'Media file',
      read,
      () => room,
      async (chunk) => {
        hash.update(chunk);
        await writeFully(file, chunk, written);
        written += chunk.length;
      },
    );
    return { sha256: hash.digest('hex'), bytes: size };
  });
}

/** What the file is. A picture that can't be read would stand on its slide as a hole. */
async function checkedKind(path: string, read: StableReadOptions): Promise<{ name: string; type: MediaFileType }> {
  const { value } = await readStableFileParts(
    path,
    'Media file',
    async (range, size) => {
      if (size === 0) throw new AuthorError(text.images.import.empty);
      const named = nameByContent(path, await range(0, 16));
      if (named.type.type !== 'image') return named;
      const facts = await readEncodedPicture(range, size, named.type.mime);
      if (!facts || !isUsableSize(facts, named.type.mime)) throw new AuthorError(text.images.undecodable);
      return named;
    },
    read,
  );
  return value;
}

/** Of all presentations of this host: most files are asked about again and again. */
const known = new Map<string, { readonly fingerprint: string; readonly sha256: string }>();
const KNOWN = 10_000;

const digests: FileDigests = {
  get(path, fingerprint) {
    const found = known.get(path);
    return found?.fingerprint === fingerprint ? found.sha256 : undefined;
  },
  set(path, fingerprint, sha256) {
    known.delete(path);
    known.set(path, { fingerprint, sha256 });
    if (known.size > KNOWN) known.delete(known.keys().next().value!);
  },
};
