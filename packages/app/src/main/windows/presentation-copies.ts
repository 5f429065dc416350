/**
 * Copies that an author asks for, with their dialogs. A presentation whose own folder can't take it any more goes on in
 * its copy.
 */
import { constants } from 'node:fs';
import { access, mkdir, readdir, rm } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';
import { FolderNames, freeFileName } from '@velmora/core/base/names/file-names';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { errnoCode, reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import type { Page } from '@velmora/shell/desktop-shell';
import { writingInto } from '@velmora/storage/files/drive-refusals';
import { stagedFolderName } from '@velmora/storage/files/staged-names';
import { blockingIssues } from '../documents/open-refusals.ts';
import { type CopySnapshot, type CopySource, publishSaveCopy, stageSaveCopy } from '../documents/save-copy.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';
import type { AuthorQuestions } from './author-questions.ts';
import { failureSentence } from './failure-words.ts';
import type { OpenPresentations, PresentationCopies } from './open-presentations.ts';

export interface PresentationCopiesHost {
  readonly questions: Pick<AuthorQuestions, 'ask' | 'saveDialog'>;
  readonly presentations: Pick<OpenPresentations, 'close'> & {
    runtimeIn(page: number): PresentationRuntime | undefined;
  };
  readonly pageOf: (id: number) => Page | undefined;
  /** Whether another window shows or opens this folder. */
  readonly isOpenElsewhere: (root: string, page: number) => Promise<boolean>;
  /** Where a copy goes that has no room beside the presentation. */
  readonly documents: () => string | undefined;
  /** Makes a folder for what is being gathered. */
  readonly temporary: () => Promise<string>;
  /** Opens the folder in the window, or without one in a window of its own. */
  readonly open: (root: string, instead?: number) => Promise<unknown>;
}

export function presentationCopies(host: PresentationCopiesHost): PresentationCopies {
  const { presentations, open } = host;
  return {
    async saveCopy(page) {
      const copy = await copyOf(host, page);
      if (copy !== null) await open(copy.root);
    },
    async salvage(page) {
      const copy = await copyOf(host, page, true);
      if (copy === null) return false;
      await presentations.close(page, { discard: true }).finally(copy.resume);
      await open(copy.root, page);
      return true;
    },
  };
}

interface MadeCopy {
  readonly root: string;
  /** The window takes input again. */
  readonly resume: () => void;
}

/**
 * Asks for a place until there is a copy. Null when the author gave up.
 *
 * @param isLast the presentation is discarded then: what was typed while its files are copied would go with it, so the
 * window takes no input until then
 */
async function copyOf(host: PresentationCopiesHost, id: number, isLast = false): Promise<MadeCopy | null> {
  const { questions, presentations, pageOf, isOpenElsewhere } = host;
  const [page, runtime] = [pageOf(id), presentations.runtimeIn(id)];
  if (!page || !runtime) return null;
  const { title, button } = text.openDialogs.saveCopy;
  let defaultPath = await proposedPlace(runtime, host.documents);
  for (;;) {
    const options = { title, button, nameLabel: text.openDialogs.nameField, defaultPath };
    const place = await questions.saveDialog(page, options);
    if (place === null) return null;
    try {
      if (await isOpenElsewhere(place, id)) throw new AuthorError(text.files.openPlace(basename(place)));
      return await copyTo(place, runtime, host, isLast);
    } catch (error) {
      await questions.ask(page, { type: 'error', message: failureSentence(error), buttons: [text.appWindow.ok] });
    }
    defaultPath = place;
  }
}

/** As the author sees the presentation: with the words that are being typed, or a saved version that is shown instead. */
async function copyTo(
  place: string,
  { session, versions }: PresentationRuntime,
  { temporary }: Pick<PresentationCopiesHost, 'temporary'>,
  isLast: boolean,
): Promise<MadeCopy> {
  const resume = await session.seal('copy');
  let copy: CopySnapshot | undefined;
  try {
    const version = versions.shown?.version;
    if (version && blockingIssues(version.parsed).length > 0) {
      throw new AuthorError(text.collaboration.saveCopy.versionUnreadable(version.number));
    }
    const source = await session.host.saveCopySources(version?.parsed.record);
    if (!isLast) resume();
    copy = await gatherCopy(source, temporary, dirname(place));
    return { root: await writingInto(dirname(place), () => publishSaveCopy(place, copy!)), resume };
  } catch (error) {
    resume();
    throw error;
  } finally {
    await copy?.dispose().catch(reportUnexpectedError); // the copy stands all the same
  }
}

/** The application's own drive may be full, and the one that the copy goes to is not. */
function gatherCopy(source: CopySource, temporary: () => Promise<string>, target: string): Promise<CopySnapshot> {
  const gatherIn = async (newFolder: () => Promise<string>): Promise<CopySnapshot> => {
    const folder = await newFolder();
    const dispose = () => rm(folder, { recursive: true, force: true });
    try {
      return { ...(await stageSaveCopy(source, folder)), dispose };
    } catch (error) {
      await dispose();
      throw error;
    }
  };
  const inTarget = async () => {
    const folder = join(target, stagedFolderName());
    await mkdir(folder, { mode: 0o700 });
    return folder;
  };
  return gatherIn(temporary).catch((error: unknown) => {
    if (errnoCode(error) !== 'ENOSPC') throw error;
    return writingInto(target, () => gatherIn(inTarget));
  });
}

/** Beside the presentation, unless it lies on a locked stick. One whose folder is gone can have its old place. */
async function proposedPlace({ session }: PresentationRuntime, documents: () => string | undefined): Promise<string> {
  const { folder } = session.host;
  const root = await folder.availableRoot();
  if (root === null) return folder.root;
  const isLocked = await access(dirname(root), constants.W_OK).then(
    () => false,
    () => true,
  );
  const parent = (isLocked && documents()) || dirname(root);
  const names = new FolderNames(await readdir(parent).catch(() => []));
  return join(parent, freeFileName(names, text.copyName(folder.name)));
}
