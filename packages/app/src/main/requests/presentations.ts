/** Windows that ask for a presentation. A page shows what others made, so it can't open just any folder. */
import { extname, join } from 'node:path';
import { PRESENTATION_FILE } from '@velmora/core/base/names/member-paths';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { Page } from '@velmora/shell/desktop-shell';
import { pathExists } from '@velmora/storage/files/file-identity';
import { classifyOpenPath } from '@velmora/storage/files/open-paths';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import type { presentationsContract } from '../../shared/contracts/presentations.ts';
import type { RecentPresentations } from '../stores/recent-presentations.ts';
import type { AuthorQuestions } from '../windows/author-questions.ts';
import type { PresentationCopies } from '../windows/open-presentations.ts';
import { requireIdText, sessionRequest } from './argument-checkers.ts';

export interface PresentationServices {
  readonly questions: AuthorQuestions;
  readonly recents: RecentPresentations;
  /** Takes the asking window when nothing is open in it. */
  readonly open: (root: string, asking?: Page) => Promise<unknown>;
  readonly recentsChanged: () => void;
  /** The folder of the presentation that the window shows or couldn't open. */
  readonly rootOf: (page: Page) => string | undefined;
  readonly reveal: (path: string) => Promise<void>;
  readonly copies: PresentationCopies;
}

const presentationRoot = (value: unknown) => requireIdText(value, 'Presentation folder');

/**
 * A root reaches `open` in two ways: through the dialog in `choosePresentation`, or from a page's
 * request once it is found among the recents. Copies and salvage go by the page's id and take no
 * path from the page.
 */
export function presentationHandlers(services: PresentationServices): HandlersOf<typeof presentationsContract, Page> {
  const { recents, open, recentsChanged } = services;
  return {
    openPresentation: { handle: (page) => choosePresentation(services, page) },
    openPresentationWindow: {
      validate: [presentationRoot],
      handle: async (page, root) => {
        // The root must equal a recent one as an exact string, so another spelling of the same
        // folder is refused too.
        const isKnown = (await recents.all()).some((recent) => recent.root === root);
        if (!isKnown) throw new Error('A window asked to open a presentation the author never chose');
        await open(root, page);
      },
    },
    listRecents: {
      // Picks the four fields by name, so anything else a recent entry may hold stays in the main
      // process.
      handle: async () =>
        (await recents.shown()).map(({ root, name, location, openedAt }) => ({ root, name, location, openedAt })),
    },
    forgetRecent: {
      validate: [presentationRoot],
      handle: async (_, root) => {
        await recents.forget(root);
        // Told only after the entry is forgotten, so whoever reads the list again finds it gone;
        // if forgetting fails, nothing is announced.
        recentsChanged();
      },
    },
    revealPresentation: {
      handle: async (page) => {
        const root = services.rootOf(page);
        if (root === undefined) throw new AuthorError(text.images.editor.noPresentation);
        const file = join(root, PRESENTATION_FILE);
        // The folder itself is revealed when the presentation file isn't there, for instance after
        // it was moved away.
        await services.reveal((await pathExists(file)) ? file : root);
      },
    },
    runtimeSaveCopy: { validate: [sessionRequest], handle: (page) => services.copies.saveCopy(page.id) },
    salvagePresentation: { handle: async (page) => void (await services.copies.salvage(page.id)) },
  };
}

/** Its folder, or the file that says what it is. */
export async function choosePresentation(
  {
    questions,
    open,
    recents,
  }: Pick<PresentationServices, 'questions' | 'open'> & {
    readonly recents: Pick<RecentPresentations, 'usualFolder'>;
  },
  page: Page | undefined,
): Promise<void> {
  // The filter takes the extension without its dot: for a name that ends in `.velc`, `extname`
  // gives `.velc` and the slice leaves `velc`.
  const filters = [{ name: PRESENTATION_FILE, extensions: [extname(PRESENTATION_FILE).slice(1)] }];
  const defaultPath = await recents.usualFolder();
  const options = { folders: true, documentFile: PRESENTATION_FILE, filters };
  // `defaultPath` is left out altogether, not passed as undefined, when there is no usual folder.
  const paths = await questions.openDialog(page, { ...options, ...(defaultPath !== undefined && { defaultPath }) });
  // No answer and an empty list both leave `chosen` undefined, so nothing opens. Of several paths
  // only the first counts.
  const [chosen] = paths ?? [];
  if (chosen === undefined) return;
  const found = await classifyOpenPath(chosen);
  // A path recognised as a presentation opens by the folder found for it, so the file and its
  // folder lead to the same root. Anything else goes to `open` just as it was chosen, and what
  // happens to it is decided there.
  await open(found && 'presentation' in found ? found.presentation : chosen, page);
}
