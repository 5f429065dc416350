/** What the media library lists: every media file of the presentation, also those that it uses and that are missing. */
import { lstat } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { compareText } from '@velmora/core/base/data/lists';
import { isNormalizedFilePath } from '@velmora/core/base/names/file-paths';
import {
  isMediaListPath,
  mediaFileType,
  PRESENTATION_GENERATED_DIRECTORY,
  PRESENTATION_MEDIA_DIRECTORY,
} from '@velmora/core/base/names/member-paths';
import { caselessKey } from '@velmora/core/base/text/caseless-names';
import { presentationFileUses, type PresentationFileUse } from '@velmora/core/presentation/file/file-uses';
import { nsFileFingerprint } from '@velmora/storage/files/file-identity';
import type { MediaInventory, MediaRow } from '../../shared/contracts/media-library.ts';
import type { DocumentHost } from '../documents/document-host.ts';
import { mediaEntries } from './media-folders.ts';

interface FoundFile {
  readonly path: string;
  readonly bytes: number;
  readonly version: string;
}

interface FoundMedia {
  /**
   * Together with `key` this says which folder was walked. `mediaInventory` compares both before
   * it trusts a kept result.
   */
  readonly root: string;
  /** The folder's identity name: another one may have taken its place since. */
  readonly key: string;
  readonly files: readonly FoundFile[];
  readonly folders: readonly string[];
  /**
   * Paths of files that look like media but aren't normalized. They are reported apart and get no
   * row.
   */
  readonly misnamed: readonly string[];
}

/** Walking the folders takes time, so it is done again only when something in them has changed. */
const known = new WeakMap<DocumentHost, Promise<FoundMedia>>();

/**
 * The next `mediaInventory` walks the folders again. Returns whether there was a result to forget.
 */
export const forgetInventory = (host: DocumentHost): boolean => known.delete(host);

/**
 * Joins two sources: the files found on disk, which are kept between calls, and the uses in the
 * document, which are gathered anew on each call. A path in only one of them still gets its row,
 * as unused or as missing.
 */
export async function mediaInventory(host: DocumentHost): Promise<MediaInventory> {
  const { folder, core, pair, retired } = host;
  const isThere = ({ root, key }: FoundMedia) => root === folder.root && key === folder.key;
  let reading = known.get(host);
  // The promise is stored before the walk ends, so calls that come during a first walk share it. A
  // result for another folder is replaced.
  if (!reading || !isThere(await reading)) known.set(host, (reading = foundMedia(folder)));
  const found = await reading;
  // Keyed without regard to case: uses of `Photo.png` and `photo.PNG` end in one entry, which
  // keeps the spelling met first.
  const uses = new Map<string, { readonly path: string; readonly of: PresentationFileUse[] }>();
  const refused = pair.refusedFileUses.map(([path, use]) => [path, [use]] as const);
  for (const [path, of] of [...presentationFileUses(core.document), ...refused]) {
    const entry = uses.get(caselessKey(path));
    // A new entry copies its list, because this `push` would otherwise grow a list that belongs to
    // `presentationFileUses`.
    if (entry) entry.of.push(...of);
    else uses.set(caselessKey(path), { path, of: [...of] });
  }
  const onDisk = new Set(found.files.map(({ path }) => caselessKey(path)));
  // Files on disk come first: a retired one is left out unless something uses it. Then come used
  // paths that no file on disk matches, as missing rows; those without a media type are skipped,
  // since `rowOf` needs one.
  const files = [
    ...found.files
      .filter(({ path }) => uses.has(caselessKey(path)) || !retired.has(path))
      .map((file) => ({ file, of: uses.get(caselessKey(file.path))?.of }))
      .flatMap(({ file, of }) => (isModelOfText(of) ? [] : [rowOf(file.path, of, file)])),
    ...[...uses].flatMap(([key, { path, of }]) =>
      onDisk.has(key) || isModelOfText(of) || !mediaFileType(path) ? [] : [rowOf(path, of)],
    ),
  ];
  return {
    folders: foldersOf([
      ...found.folders.filter((path) => !retired.has(path)),
      ...files.map(({ file }) => dirname(file)),
    ]),
    files: files.sort((a, b) => compareText(a.file, b.file)),
    misnamed: found.misnamed,
  };
}

/** The letters of a text in space belong to the text: nobody places them by themselves. */
const isModelOfText = (uses: readonly PresentationFileUse[] = []): boolean =>
  uses.some((use) => use.kind === 'object' && use.field === 'model.file');

async function foundMedia({ root, key }: Pick<FoundMedia, 'root' | 'key'>): Promise<FoundMedia> {
  const files: FoundFile[] = [];
  const folders: string[] = [];
  const misnamed: string[] = [];
  for (const top of [PRESENTATION_MEDIA_DIRECTORY, PRESENTATION_GENERATED_DIRECTORY]) {
    const entry = await lstat(join(root, top)).catch(() => undefined);
    // `lstat` doesn't follow links, so a link in place of the top folder is passed over like a
    // missing one.
    if (!entry?.isDirectory()) continue;
    for await (const { path, kind } of mediaEntries(root, top)) {
      if (!isNormalizedFilePath(path)) {
        // The backslash is replaced only for the question whether this would be a media file:
        // `a\b.png` is asked about as `a_b.png`, but listed under its real name. Other paths that
        // aren't normalized are dropped.
        if (kind === 'file' && isMediaListPath(path.replaceAll('\\', '_'))) misnamed.push(path);
        continue;
      }
      if (kind === 'folder') folders.push(path);
      if (kind === 'folder' || !isMediaListPath(path)) continue;
      // A file can vanish between the walk and this call; it is then left out instead of failing
      // the whole inventory. `bigint` gives times in nanoseconds, finer than the usual
      // milliseconds.
      const stats = await lstat(join(root, path), { bigint: true }).catch(() => undefined);
      if (stats) files.push({ path, bytes: Number(stats.size), version: nsFileFingerprint(stats) });
    }
  }
  return { root, key, files, folders, misnamed: misnamed.sort(compareText) };
}

/**
 * Without `found` the row is a missing file and has neither size nor version. The path must have a
 * known media type, or reading `.type` throws.
 */
function rowOf(file: string, uses: readonly PresentationFileUse[] = [], found?: FoundFile): MediaRow {
  return {
    file,
    type: mediaFileType(file)!.type,
    ...(found && { bytes: found.bytes, version: found.version }),
    missing: !found,
    used: uses.length > 0,
    slides: [
      ...new Set(uses.flatMap((use) => ('slideId' in use && typeof use.slideId === 'string' ? [use.slideId] : []))),
    ],
    soundtrack: uses.some(({ kind }) => kind === 'soundtrack'),
  };
}

/** The folders inside the media folder, each with those around it. */
function foldersOf(paths: readonly string[]): readonly string[] {
  const folders = new Map<string, string>();
  for (const path of paths) {
    const segments = path.split('/');
    if (segments[0] !== PRESENTATION_MEDIA_DIRECTORY) continue;
    // Starts at 2 to leave out the media folder itself. For a path of the three segments
    // `media/a/b` it adds `media/a`, then `media/a/b`.
    for (let length = 2; length <= segments.length; length += 1) {
      const folder = segments.slice(0, length).join('/');
      // The first spelling wins. The caller passes the folders found on disk first, so theirs goes
      // before one taken from a file's path.
      if (!folders.has(caselessKey(folder))) folders.set(caselessKey(folder), folder);
    }
  }
  return [...folders.values()].sort(compareText);
}
