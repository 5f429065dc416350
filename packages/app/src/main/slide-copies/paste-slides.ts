/**
 * Pastes slides with their files. Where the theme lacks a layout of theirs, their author decides whether it comes along
 * or each slide gets the closest one that is here.
 */
import { join, posix } from 'node:path';
import { FolderNames, freeFileName } from '@velmora/core/base/names/file-names';
import type { OperationRecord } from '@velmora/core/edits/operations';
import { awaitedId, linkedIdHere, linkedSlideIds, wordsBySlide } from '@velmora/core/edits/landing/slides-elsewhere';
import { presentationFileUses, renameSlideFiles } from '@velmora/core/presentation/file/file-uses';
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import { AuthorError } from '@velmora/core/messages/author-message';
import { text } from '@velmora/core/interface/text/current-text';
import { humanizeThemeKey } from '@velmora/core/themes/names';
import { requireDownloaded } from '@velmora/storage/files/cloud-placeholders';
import { pathExists } from '@velmora/storage/files/file-identity';
import { folderEntries } from '@velmora/storage/files/folder-paths';
import { namedRecord, ownEntry, type PlainRecord } from '@velmora/core/base/data/plain-data';
import type { DocumentHost } from '../documents/document-host.ts';
import { type Bring, bringingFiles } from '../media/brought-files.ts';
import { importCarriedFile } from '../media/carried-files.ts';
import { importFile } from '../media/imports.ts';
import { pastedFile, type ReadablePresentations } from '../media/pasted-files.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';
import { beginWithLayouts, missingLayouts } from './brought-layouts.ts';
import { type CopiedSlides, readSlideClipboard } from './slide-clipboard.ts';

export interface SlidePasting {
  readonly clipboard: unknown;
  readonly afterSlideId?: string | undefined;
  readonly readable: ReadablePresentations;
  /** Whether these layouts come along; nothing when their author thinks better of it. */
  readonly bringsLayouts: (names: readonly string[]) => Promise<boolean | undefined>;
}

export type SlidePasteOutcome =
  | { readonly status: 'applied'; readonly slideIds: readonly string[] }
  | { readonly status: 'stale' | 'canceled' };

/**
 * Reads the clipboard, asks about layouts, brings the files and only then inserts the slides. The
 * question comes before the files, so that an author who cancels has had nothing copied into the
 * presentation.
 */
export async function pasteSlides(
  runtime: PresentationRuntime,
  { clipboard, afterSlideId, readable, bringsLayouts }: SlidePasting,
): Promise<SlidePasteOutcome> {
  const { host } = runtime.session;
  const copied = readSlideClipboard(clipboard);
  // Where the theme has no folder or the session refuses changes to it, nobody is asked, and the
  // slides are pasted without their layouts.
  const mayBring = host.theme.root !== undefined && runtime.session.themeRefusal === undefined;
  const missing = mayBring ? missingLayouts(host, copied) : [];
  // Has three outcomes: true brings the layouts, false pastes without them, and undefined cancels.
  // With nothing missing it is false without a question, so the check below must compare with
  // undefined and not just test for a falsy value.
  const brings =
    missing.length > 0 && (await bringsLayouts(missing.map(({ key, name }) => name ?? humanizeThemeKey(key))));
  if (brings === undefined) return { status: 'canceled' };
  return bringingFiles(host, async (bring) => {
    const files = await filesHere(host, copied, { readable, bring });
    return pasteWithFiles(runtime, copied, { files, afterSlideId, layoutsFrom: brings ? readable : undefined });
  });
}

interface PasteWithFiles extends Pick<SlidePasting, 'afterSlideId'> {
  /** The new path of each file that comes along. */
  readonly files: ReadonlyMap<string, string>;
  /** Where the layouts that come along are read; nothing when none do. */
  readonly layoutsFrom: ReadablePresentations | undefined;
}

async function pasteWithFiles(
  runtime: PresentationRuntime,
  copied: CopiedSlides,
  { files, afterSlideId, layoutsFrom }: PasteWithFiles,
): Promise<SlidePasteOutcome> {
  const { host } = runtime.session;
  const { presentation } = copied.paste;
  // Only files that came along have an entry in the map. The other paths stay, as they do for
  // slides pasted into their own presentation.
  const slides = presentation.slides.map((slide) => renameSlideFiles(slide, (path) => files.get(path) ?? path));
  // Slides from the same folder already use the ids of this presentation, so no ids need to be
  // translated for them.
  const isForeign = copied.source.folder !== host.folder.key;
  const paste = {
    ...copied.paste,
    presentation: { ...presentation, slides },
    ...(isForeign && { idsHere: idsHere(copied, host.core.document) }),
  };
  // The slide may have gone while the author was answering or files were being copied. Then, as
  // when no slide was given, the operation names none.
  const isThere = host.core.document.slides.some(({ id }) => id === afterSlideId);
  const operation: OperationRecord = {
    type: 'insertSlidePaste',
    paste: paste as unknown as PlainRecord,
    ...(isThere && { afterSlideId: afterSlideId! }),
  };
  // Without layouts the paste is a plain edit of the presentation. With them, the theme's files
  // and the operation go to the session as one step, so that one undo takes back both.
  if (!layoutsFrom) {
    const outcome = await runtime.mutate({ operation, step: 'paste' });
    return outcome.status === 'applied'
      ? { status: 'applied', slideIds: outcome.ids.slides.created }
      : { status: 'stale' };
  }
  // Filled by the made callback below, as changeThemeFiles is not asked for the ids here.
  let slideIds: readonly string[] = [];
  await runtime.session.changeThemeFiles(async () => ({
    name: text.historySteps.paste,
    files: await beginWithLayouts(host, copied, layoutsFrom),
    operation,
    made: ({ slides: { created } }) => {
      slideIds = created;
    },
  }));
  return { status: 'applied', slideIds };
}

/** For slides of another presentation: what they and those to which their links lead are called in this one. */
function idsHere({ from, paste }: CopiedSlides, { id: ownId, slides }: PresentationRecord): Record<string, string> {
  const here = { id: ownId, words: wordsBySlide(slides) };
  // Ids to which links of this presentation lead although no slide here has them. An arriving
  // slide may be the very one that such a link has been waiting for.
  const awaited = new Set([...linkedSlideIds(slides)].filter((id) => !ownEntry(here.words, id)));
  const arriving = paste.presentation.slides;
  // Begins with an entry for each id to which an arriving slide links. The loop below then has the
  // last word on the arriving slides themselves: one that is awaited gets the id that the links
  // here use, and any other loses its entry, even if another arriving slide links to it.
  const ids = new Map([...linkedSlideIds(arriving)].map((id) => [id, linkedIdHere(id, { from, here })]));
  for (const { id } of arriving) {
    const wanted = awaitedId(id, { from, here }, awaited);
    if (wanted === undefined) ids.delete(id);
    else ids.set(id, wanted);
  }
  return namedRecord(ids);
}

interface FileSources extends Pick<SlidePasting, 'readable'> {
  readonly bring: Bring;
}

/** The new path of each file that comes along. */
async function filesHere(
  host: DocumentHost,
  { source, paste, generated }: CopiedSlides,
  sources: FileSources,
): Promise<ReadonlyMap<string, string>> {
  // Contents that travel on the clipboard come first, even for slides of this presentation, as the
  // file may be gone from its folder by now. Other files are fetched only from another
  // presentation; within the same one they get no entry and keep their paths.
  const files = new Map<string, string>();
  const isFromHere = source.folder === host.folder.key;
  for (const path of presentationFileUses({ slides: paste.presentation.slides }).keys()) {
    const bytes = generated[path];
    if (bytes !== undefined) files.set(path, await sources.bring(importCarriedFile(host, path, bytes)));
    else if (!isFromHere) files.set(path, await fetched(host, source, path, sources));
  }
  return files;
}

async function fetched(
  host: DocumentHost,
  source: CopiedSlides['source'],
  path: string,
  { readable, bring }: FileSources,
): Promise<string> {
  const { path: found, containmentRoot } = await pastedFile(source, path, readable);
  // The containment root goes along to the import, which reads the file where pastedFile found it.
  if (await pathExists(found)) return bring(importFile(host, found, { containmentRoot }));
  // A file may be absent only because its cloud drive has not downloaded it. That has to be ruled
  // out before it counts as missing.
  await requireDownloaded(found);
  // Its drive may come back, and the slides can be pasted whole then.
  if (!(await pathExists(containmentRoot))) throw new AuthorError(text.files.fileMissing);
  // Reached only when the folder is there and the file is not, so the slide keeps a path that
  // leads to nothing instead of failing the whole paste.
  return missingHere(host, path);
}

/** What was missing there is missing here as well, and never another file of that name. */
async function missingHere(host: DocumentHost, path: string): Promise<string> {
  const folder = posix.dirname(path);
  // A folder that can't be listed counts as empty, and the path can then stay as it is.
  const entries = await folderEntries(join(host.folder.root, folder)).catch(() => []);
  // With no file of that name here, the old path is just as missing in this presentation.
  if (!new FolderNames(entries).clashes(posix.basename(path))) return path;
  const { taken, retired } = host.fileTurn();
  // Names that the presentation has taken or retired count too, though no file may lie there now.
  // If "media/a.png" exists here, the slide needs a name that is neither on disk nor among these,
  // or it would show a picture that isn't its own.
  const known = [...taken, ...retired].filter((each) => posix.dirname(each) === folder);
  const names = new FolderNames([...entries, ...known.map((each) => posix.basename(each))]);
  return `${folder}/${freeFileName(names, posix.basename(path))}`;
}
