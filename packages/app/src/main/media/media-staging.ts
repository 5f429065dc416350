/**
 * Adding a media file. It is written beside its place under a hidden name, and published once it is whole: under a name
 * that nothing has, or not at all when the presentation holds the same file already.
 */
import { chmod, open, realpath, type FileHandle } from 'node:fs/promises';
import { extname, join } from 'node:path';
import { FolderNames, freeFileName, portableNameFrom } from '@velmora/core/base/names/file-names';
import { PRESENTATION_MEDIA_DIRECTORY, presentationMediaTypeForPath } from '@velmora/core/base/names/member-paths';
import { caselessKey } from '@velmora/core/base/text/caseless-names';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { errnoCode } from '@velmora/core/messages/caught-errors';
import { sha256 } from '@velmora/storage/files/digests';
import { publishFileByClaim, removeQuietly, writeFully } from '@velmora/storage/files/durable-writes';
import { syncDirectory } from '@velmora/storage/files/flushes';
import { folderEntries } from '@velmora/storage/files/folder-paths';
import { containedFolder, FolderPathError } from '@velmora/storage/files/folder-walks';
import { stagedFileName } from '@velmora/storage/files/staged-names';
import { NEW_MEMBER_MODE } from '@velmora/storage/store/member-changes';
import { checkMediaFolders } from './media-folders.ts';
import { nameWithChance, nameWithDigest } from './names-apart.ts';
import { findSameMediaFile, type ContentBinding, type FileDigests, type FileSizes } from './same-files.ts';

export interface StageOptions {
  /** `media` unless it is told otherwise. */
  readonly directory?: string;
  /** A folder inside it. */
  readonly folder?: string;
  /** Which files that hold the same may be taken instead. */
  readonly reuse?: 'anywhere' | 'same-name' | 'never';
  readonly digests?: FileDigests;
  /** The same for all files that come together. */
  readonly sizes?: FileSizes;
}

export interface PublishOptions {
  /** Deleted files that undo can still bring back. */
  readonly retired?: readonly string[];
  /** Paths that are in use or claimed, whether there is a file or not. */
  readonly taken?: readonly string[];
  /** Told the new path once the file stands there. */
  readonly claim?: (files: readonly string[]) => void;
  /** Whether a cloud drive copies the presentation, and files that others add come without a word. */
  readonly isDelivered?: () => Promise<boolean>;
}

export interface PlacedFile {
  readonly file: string;
  readonly created: boolean;
}

/** Discard it after publishing too: when another file was taken instead, this one is still there. */
export interface StagedMediaFile {
  publish(options?: PublishOptions): Promise<PlacedFile>;
  discard(): Promise<void>;
}

const PUBLISHING_ATTEMPTS = 64;

/** May change the finished file, and then tells what it holds now. */
export type AfterStaging = (path: string) => Promise<ContentBinding | undefined>;

/** @param write writes the file and tells what it holds */
export async function stageMediaFile(
  root: string,
  wantedName: string,
  options: StageOptions,
  write: (file: FileHandle) => Promise<ContentBinding>,
  after?: AfterStaging,
): Promise<StagedMediaFile> {
  const { directory = PRESENTATION_MEDIA_DIRECTORY, folder = '', reuse = 'anywhere', digests, sizes } = options;
  const realRoot = await realpath(root);
  const place = folder === '' ? directory : `${directory}/${folder}`;
  const target = (await containedFolder(realRoot, place, { create: true, mode: 0o755 }).catch((error: unknown) => {
    throw error instanceof FolderPathError ? new AuthorError(text.mediaFiles.mediaFolderMissing) : error;
  }))!;
  const topFolder = join(realRoot, directory);
  const staged = join(topFolder, stagedFileName(extname(wantedName)));
  const discard = () => removeQuietly(staged);
  let binding: ContentBinding;
  try {
    binding = await writeStaged(staged, write);
    binding = (await after?.(staged)) ?? binding;
  } catch (error) {
    await discard();
    throw error;
  }

  return {
    discard,
    async publish({ retired = [], taken = [], claim, isDelivered } = {}) {
      await checkMediaFolders(target, topFolder, realRoot, directory);
      const same =
        reuse === 'never'
          ? undefined
          : await findSameMediaFile(binding, {
              root: realRoot,
              directory,
              wanted: `${place}/${wantedName}`,
              sameNameOnly: reuse === 'same-name',
              retired: new Set(retired.map(caselessKey)),
              digests,
              sizes,
            });
      if (same !== undefined) return { file: same.normalize('NFC'), created: false };

      await chmod(staged, NEW_MEMBER_MODE);
      const reserved = [...taken, ...retired].flatMap((path) => nameIn(place, path));
      const apart = () => (reuse === 'never' ? nameWithChance(wantedName) : nameWithDigest(wantedName, binding.sha256));
      const wanted = ((await isDelivered?.()) ? apart() : wantedName).normalize('NFC');
      const file = `${place}/${await publishedName(staged, target, wanted, reserved)}`;
      claim?.([file]);
      return { file, created: true };
    },
  };
}

/** Publishes the file in the folder, under the first free name like the wanted one. */
async function publishedName(
  staged: string,
  folder: string,
  wanted: string,
  reserved: readonly string[],
): Promise<string> {
  for (let attempt = 1; attempt <= PUBLISHING_ATTEMPTS; attempt++) {
    const name = freeFileName(new FolderNames([...(await folderEntries(folder)), ...reserved]), wanted);
    try {
      await publishFileByClaim(staged, join(folder, name));
    } catch (error) {
      if (errnoCode(error) === 'EEXIST') continue; // somebody was quicker
      throw error;
    }
    await syncDirectory(folder);
    return name;
  }
  throw new Error('Could not allocate a media filename');
}

async function writeStaged(
  staged: string,
  write: (file: FileHandle) => Promise<ContentBinding>,
): Promise<ContentBinding> {
  const file = await open(staged, 'wx', 0o600);
  try {
    const binding = await write(file);
    await file.sync();
    return binding;
  } finally {
    await file.close();
  }
}

/** The name that the path, or the folder on its way, has in the folder; none when it lies elsewhere. */
function nameIn(folder: string, path: string): string[] {
  const segments = path.split('/');
  const depth = folder.split('/').length;
  const isInside = segments.length > depth && caselessKey(segments.slice(0, depth).join('/')) === caselessKey(folder);
  return isInside ? [segments[depth]!] : [];
}

export async function importImageBytes(
  root: string,
  wantedName: string,
  bytes: Uint8Array,
  options: StageOptions = {},
  after?: AfterStaging,
): Promise<StagedMediaFile> {
  if (bytes.length === 0) throw new AuthorError(text.images.import.empty);
  const extension = extname(wantedName);
  const name = portableNameFrom(wantedName.slice(0, wantedName.length - extension.length), {
    extension,
    fallback: 'image',
  });
  if (presentationMediaTypeForPath(name) !== 'image') throw new Error('Image bytes need a picture name');
  const write = async (file: FileHandle) => {
    await writeFully(file, bytes, 0);
    return { sha256: sha256(bytes), bytes: bytes.length };
  };
  return stageMediaFile(root, name, options, write, after);
}
