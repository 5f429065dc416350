/** The media library, as a window's page asks about it and changes it. */
import { dirname, join, sep } from 'node:path';
import { isNormalizedFilePath } from '@velmora/core/base/names/file-paths';
import {
  isMediaListPath,
  mediaFileExtensions,
  mediaFileType,
  PRESENTATION_FILE_DIRECTORIES,
} from '@velmora/core/base/names/member-paths';
import { sha256 } from '@velmora/core/base/digests';
import type { MediaRemovalPolicy } from '@velmora/core/edits/media-removal';
import { text } from '@velmora/core/interface/text/current-text';
import { schemeAddress } from '@velmora/shell/addresses';
import type { Page } from '@velmora/shell/desktop-shell';
import { isWithinFolder, posixRelativePath } from '@velmora/storage/files/folder-paths';
import { walkContainedPath } from '@velmora/storage/files/folder-walks';
import { lstat } from 'node:fs/promises';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import { type MediaRow, mediaLibraryContract } from '../../shared/contracts/media-library.ts';
import { importChosenFile, type ImportTools, lastMediaFolder } from '../media/imports.ts';
import { forgetInventory, mediaInventory } from '../media/inventory.ts';
import { copyIntoMedia } from '../media/library-copy.ts';
import {
  cleanUpMedia,
  deleteMedia,
  moveMediaInto,
  newMediaFolder,
  relinkMedia,
  renameMedia,
  type UsedMedia,
} from '../media/library.ts';
import type { VideoStill, VideoStills } from '../media/movie-stills/video-stills.ts';
import type { ShownPictures } from '../media/shown-pictures.ts';
import { pastedFile, type ReadablePresentations } from '../media/pasted-files.ts';
import { unusedMedia } from '../media/unused-media.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';
import type { WindowRuntimes } from '../runtime/window-runtimes.ts';
import { FIRST_STILL } from '../serving/held-folders.ts';
import type { AuthorQuestions } from '../windows/author-questions.ts';
import {
  requestRecord,
  requireIdText,
  requireList,
  requireString,
  requireWholeNumber,
  sessionOf,
  sessionRequest,
} from './argument-checkers.ts';
import { copySource, givenFilePath } from './media.ts';
import { pageSignal, tellPage } from './page-events.ts';

export interface MediaLibraryServices {
  readonly runtimes: Pick<WindowRuntimes, 'sessionOf'>;
  readonly questions: Pick<AuthorQuestions, 'ask' | 'openDialog'>;
  readonly reveal: (path: string) => Promise<void>;
  readonly readable: ReadablePresentations;
  readonly stills: Pick<VideoStills, 'peek'>;
  readonly shownPictures: Pick<ShownPictures, 'listed'>;
  readonly tools: ImportTools;
}

/**
 * Handlers that list files also prepare addresses for the page and report later changes to it.
 * Handlers that change files hand the session to the functions of the library, after the request's
 * paths have passed `mediaPath`.
 */
export function mediaLibraryHandlers({
  runtimes,
  questions,
  reveal,
  readable,
  stills,
  shownPictures,
  tools,
}: MediaLibraryServices): HandlersOf<typeof mediaLibraryContract, Page> {
  const runtimeOf = (page: Page, request: { readonly sessionId: string }) => runtimes.sessionOf(page, request);
  // Created once for all pages, because its memory of who is followed must outlive a single
  // request.
  const follow = changeFollower();
  // Builds the function that turns the rows of one presentation into rows a page can show. Both
  // picture lookups get `arrived`, which sends the change event, so a picture that is not ready
  // yet can make the page ask again later.
  const addressed = (page: Page, { root, fileKey, sessionId }: PresentationRuntime) => {
    const arrived = () => tellPage(page, mediaLibraryContract.onMediaChanged, { sessionId });
    return addressesOf(fileKey, {
      still: (file, fingerprint) => stills.peek({ absolutePath: join(root, file), fingerprint }, 0, arrived),
      copy: (fingerprint) => shownPictures.listed(fingerprint, arrived),
    });
  };
  return {
    mediaInventory: {
      validate: [sessionRequest],
      handle: async (page, request) => {
        const runtime = runtimeOf(page, request);
        // Comes before the inventory is read. Followed afterwards, a change that happened during
        // the reading would go unreported, and the page would keep an old list.
        follow(page, runtime);
        const inventory = await mediaInventory(runtime.session.host);
        return { ...inventory, files: inventory.files.map(addressed(page, runtime)) };
      },
    },
    renameMedia: {
      validate: [
        (value) => {
          const record = requestRecord(value, 'Rename media request', ['sessionId', 'path', 'name']);
          // The new name is checked apart from the path: it is a name for the entry at `path` and
          // not a second path.
          return { ...sessionOf(record), path: mediaPath(record.path), name: requireIdText(record.name, 'Media name') };
        },
      ],
      handle: (page, request) => renameMedia(runtimeOf(page, request).session, request.path, request.name),
    },
    moveMediaInto: {
      validate: [
        (value) => {
          const record = requestRecord(value, 'Move media request', ['sessionId', 'paths', 'folder']);
          return { ...sessionOf(record), paths: mediaPaths(record.paths), folder: mediaPath(record.folder) };
        },
      ],
      handle: (page, request) => moveMediaInto(runtimeOf(page, request).session, request.paths, request.folder),
    },
    newMediaFolder: {
      validate: [
        (value) => {
          const record = requestRecord(value, 'New media folder request', ['sessionId'], ['inside']);
          // Without `inside` the key is left out, and `newMediaFolder` gets undefined as the
          // place.
          return { ...sessionOf(record), ...(record.inside !== undefined && { inside: mediaPath(record.inside) }) };
        },
      ],
      handle: (page, request) => newMediaFolder(runtimeOf(page, request).session, request.inside),
    },
    deleteMedia: {
      validate: [pathsRequest],
      // The question is handed over as a function, so the author is asked only when `deleteMedia`
      // calls it with the uses it found.
      handle: (page, request) =>
        deleteMedia(runtimeOf(page, request).session, request.paths, (used) => askToDelete(questions, page, used)),
    },
    unusedMedia: {
      validate: [sessionRequest],
      handle: async (page, request) => {
        const runtime = runtimeOf(page, request);
        // The rows get the same addresses as in the inventory, so a page can show both lists in
        // the same way.
        return (await unusedMedia(runtime.session.host)).map(addressed(page, runtime));
      },
    },
    cleanUpMedia: {
      validate: [pathsRequest],
      // Unlike deleting, this passes no question along, so nothing here asks the author before the
      // files go.
      handle: (page, request) => cleanUpMedia(runtimeOf(page, request).session, request.paths),
    },
    copyIntoMedia: {
      validate: [
        (value) => {
          const record = requestRecord(value, 'Media drop', ['sessionId', 'files'], ['copied', 'folder']);
          // The page names dropped files by number and not by path. `givenFilePath` looks up the
          // path that belongs to a number for this very page.
          const files = requireList(record.files, 'Dropped files', (file) =>
            requireWholeNumber(file, 'Dropped file number'),
          );
          return {
            ...sessionOf(record),
            files,
            ...(record.copied !== undefined && { copied: copiedPaths(record.copied) }),
            ...(record.folder !== undefined && { folder: mediaPath(record.folder) }),
          };
        },
      ],
      handle: async (page, request) => {
        const { session } = runtimeOf(page, request);
        const { files, copied, folder } = request;
        // The order of the drop is kept, and a single file that cannot be resolved fails the whole
        // request before anything is copied.
        const given = await Promise.all(files.map((file) => givenFilePath(page, file)));
        // A drop of files alone ends here and is copied with the import tools. One that also
        // brings copied media goes on below, where a containment root is passed instead.
        if (!copied) return copyIntoMedia(session, given, { folder, tools });
        const { source, paths } = copied;
        // All paths come from the one `source`, so the containment root of the first file found is
        // used for the copy. With no paths there is none, and it stays undefined. The dropped
        // files stand before the copied ones.
        const found = await Promise.all(paths.map((path) => pastedFile(source, path, readable)));
        const containmentRoot = found[0]?.containmentRoot;
        return copyIntoMedia(session, [...given, ...found.map(({ path }) => path)], { folder, containmentRoot });
      },
    },
    locateMedia: {
      validate: [
        (value) => {
          const record = requestRecord(value, 'Media locate', ['sessionId', 'missing'], ['file']);
          // Stricter than `mediaPath`: the path must also be one that a presentation can list as
          // media, which a folder is not. `locate` relies on this when it asks for the type of the
          // missing file.
          const listed = (path: unknown): string => {
            const file = mediaPath(path);
            if (!isMediaListPath(file)) throw new TypeError('Media file must be a file the presentation can use');
            return file;
          };
          const missing = listed(record.missing);
          return { ...sessionOf(record), missing, ...(record.file !== undefined && { file: listed(record.file) }) };
        },
      ],
      handle: async (page, request) => {
        const runtime = runtimeOf(page, request);
        const { missing, file } = request;
        // Without a file the author is asked to show one. With a file the page has already chosen,
        // so the uses are linked to it directly and the same path is the answer.
        if (file === undefined) return locate(runtime, missing, { questions, tools }, page);
        await relinkMedia(runtime.session, missing, file);
        return file;
      },
    },
    revealMedia: {
      validate: [
        (value) => {
          const record = requestRecord(value, 'Reveal media request', ['sessionId', 'path']);
          return { ...sessionOf(record), path: pathOnDisk(record.path) };
        },
      ],
      handle: async (page, request) => {
        const { root } = runtimeOf(page, request);
        // `lstat` describes a symbolic link itself and not what it points to, so the walk can see
        // links on the way. If the walk fails or finds no entry at the end, the folder is
        // revealed: 'media/a/b.png' leads to 'media/a' under the root.
        const walk = await walkContainedPath(root, request.path, (each) => lstat(each, { bigint: true }));
        // What is missing is looked for in its folder.
        await reveal('error' in walk || !walk.leaf ? join(root, dirname(request.path)) : walk.path);
      },
    },
  };
}

/** Tells a page that asked once whenever the files of its presentation change. */
function changeFollower() {
  // Holds the ids of the followed sessions for each page, since one page may ask about several.
  // The map is weak, so an entry does not keep its page alive.
  const followed = new WeakMap<Page, Set<string>>();
  return (page: Page, { session, closed }: PresentationRuntime): void => {
    const known = followed.get(page) ?? new Set();
    followed.set(page, known);
    // A page asks for the inventory again after each change, so without this check every round
    // would add another pair of listeners and multiply the events.
    if (known.has(session.id)) return;
    known.add(session.id);
    const tell = () => tellPage(page, mediaLibraryContract.onMediaChanged, { sessionId: session.id });
    // Both subscriptions return a function that ends them, and these are kept here for the
    // clean-up below.
    const ends = [
      session.host.folder.onRelocated(tell),
      session.host.onFilesChanged(({ dependencies }) => {
        // A change that touches no dependencies is not reported. Otherwise the inventory is
        // forgotten before the page is told, because the page may ask at once and would get the
        // remembered list again.
        if (dependencies.length === 0) return;
        forgetInventory(session.host);
        tell();
      }),
    ];
    // Whichever comes first, the end of the page or the closing of the presentation, ends both
    // subscriptions. The id is removed as well, so the same page can be followed again if it asks
    // later.
    AbortSignal.any([pageSignal(page), closed]).addEventListener('abort', () => {
      known.delete(session.id);
      for (const end of ends) end();
    });
  };
}

/**
 * What `addressesOf` needs to know about pictures that stand in for a file. Either lookup may come
 * back without a result, and the row is then built without it.
 */
interface ListedPictures {
  readonly still: (file: string, fingerprint: string) => VideoStill | null | undefined;
  readonly copy: (fingerprint: string) => string | undefined;
}

/** The same row with the addresses under which the page sees its file. */
function addressesOf(fileKey: string, pictures: ListedPictures): (row: MediaRow) => MediaRow {
  // `version` is taken out of the row so that the raw value does not reach the page; a shortened
  // digest takes its place. A row without a version is returned with no address at all.
  return ({ version, ...row }) => {
    if (version === undefined) return row;
    // The stamp becomes part of the address, so a file whose version changes gets a new address,
    // and a picture the page has cached under the old one is not shown for it.
    const stamp = sha256(version).slice(0, 16);
    const address = schemeAddress('vq-file', fileKey, row.file, `v=${stamp}`);
    // Only a video is asked for a still and only an image for a copy, so other types start no
    // lookup.
    const still = row.type === 'video' ? pictures.still(row.file, version) : undefined;
    const copy = row.type === 'image' ? pictures.copy(version) : undefined;
    // A video gets `still` only if one is ready. An image gets one in any case: its copy, named by
    // adding a dash and the copy's name to the address, or the address with `FIRST_STILL` while
    // there is no copy.
    return {
      ...row,
      version: stamp,
      address,
      ...(still && { still: `${address}&still=${still.hash}` }),
      ...(row.type === 'image' && { still: copy === undefined ? address + FIRST_STILL : `${address}-${copy}` }),
    };
  };
}

/** The last words before slides lose their pictures; nothing when the files shall stay. */
async function askToDelete(
  questions: Pick<AuthorQuestions, 'ask'>,
  page: Page,
  { files, folder, slides, soundtrack, versions, placeholders }: UsedMedia,
): Promise<MediaRemovalPolicy | undefined> {
  const words = text.mediaFiles;
  // The part after the last slash: 'media/a/b.png' gives 'b.png'. Without a slash `lastIndexOf` is
  // -1, so the slice starts at 0 and keeps the whole name.
  const last = (path: string) => path.slice(path.lastIndexOf('/') + 1);
  // Needs at least one used file, because the first one lends its name to the message.
  const message = words.inUse({
    files: files.length,
    file: last(files[0]!.file),
    folder: folder === null ? null : last(folder),
    slides,
    soundtrack,
    versions,
  });
  // With placeholders on the slides the author has two ways to delete, otherwise only one. Cancel
  // is added behind them, so its index equals `buttons.length`: 2 in the first case, 1 in the
  // second.
  const buttons = placeholders > 0 ? [words.leavePlaceholders, words.removeFromSlides] : [words.delete];
  const { response } = await questions.ask(page, {
    message,
    detail: placeholders > 0 ? words.placeholdersDetail : words.usesRemovedDetail(files.length),
    buttons: [...buttons, text.dialog.cancel],
    defaultId: buttons.length,
    cancelId: buttons.length,
    losesId: buttons.length - 1,
  });
  // The names stand in the order of the buttons, cut to as many as there are. With two buttons, 1
  // gives 'remove-from-slides' and 2, cancel, gives undefined. With one, 0 gives
  // 'leave-placeholders', where there are none to leave, and 1 gives undefined.
  return (['leave-placeholders', 'remove-from-slides'] as const).slice(0, buttons.length)[response];
}

/** The author shows where a missing file is. One of the presentation's own is taken as it is. */
async function locate(
  { session }: PresentationRuntime,
  missing: string,
  { questions, tools }: Pick<MediaLibraryServices, 'questions' | 'tools'>,
  page: Page,
): Promise<string | null> {
  // The path has passed `isMediaListPath` in the request's check, which the assertion relies on.
  // The type narrows the dialog to files that can take the missing one's place.
  const { type } = mediaFileType(missing)!;
  const folder = lastMediaFolder(session.host);
  const chosen = await questions.openDialog(page, {
    title: text.images.import.locateKind(type),
    filters: [
      { name: text.openDialogs.mediaFiles(type === 'model' ? 'any' : type), extensions: mediaFileExtensions([type]) },
    ],
    ...(folder !== undefined && { defaultPath: folder }),
  });
  // The author closed the dialog, so null is returned before anything is imported or linked.
  if (chosen?.[0] === undefined) return null;
  // Only a file inside the presentation's folder has a path relative to it. The path is written
  // with forward slashes, the form in which the presentation names its media.
  const own = isWithinFolder(session.root, chosen[0]) ? posixRelativePath(session.root, chosen[0]) : '';
  // Lying in the folder is not enough: a file that the presentation cannot list as media is
  // imported like one from elsewhere. The import must finish first, since its result is the path
  // that the uses are linked to.
  const file = isMediaListPath(own) ? own : (await importChosenFile(session.host, chosen[0], tools)).file;
  await relinkMedia(session, missing, file);
  return file;
}

// Requests

/** A file or folder of the library. Where it really lies is looked at again before anything happens to it. */
function mediaPath(value: unknown): string {
  const path = requireString(value, 'Media path');
  // The limit of 1 makes `split` return only the first segment, so 'media/a/b.png' is judged by
  // 'media'. The path must also be normalized, because the first segment alone says nothing about
  // where the later ones lead.
  const isInside = PRESENTATION_FILE_DIRECTORIES.includes(path.split('/', 1)[0]!) && isNormalizedFilePath(path);
  if (!isInside) throw new TypeError('Media path must lie in the media folder');
  return path;
}

/** The same of a file that no presentation can name: where a backslash is a letter, names may hold it. */
function pathOnDisk(value: unknown): string {
  const path = requireString(value, 'Media path');
  mediaPath(sep === '/' ? path.replaceAll('\\', '_') : path);
  return path;
}

/**
 * One path that breaks the rule refuses the whole list, so no request is carried out in part
 * because of it.
 */
const mediaPaths = (value: unknown) => requireList(value, 'Media paths', mediaPath);

/**
 * The source says where the paths were copied from. The paths obey the same rule as those of this
 * presentation.
 */
function copiedPaths(value: unknown) {
  const record = requestRecord(value, 'Copied media', ['source', 'paths']);
  return { source: copySource(record.source), paths: mediaPaths(record.paths) };
}

/**
 * Shared by deleting and cleaning up, which differ in what they do with the paths and not in what
 * they are sent.
 */
function pathsRequest(value: unknown) {
  const record = requestRecord(value, 'Media paths request', ['sessionId', 'paths']);
  return { ...sessionOf(record), paths: mediaPaths(record.paths) };
}
