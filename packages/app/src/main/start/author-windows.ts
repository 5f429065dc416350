/** The windows that the author has open, what he opens in them, and what they ask before they lose something. */
import { join } from 'node:path';
import { PRESENTATION_FILE } from '@velmora/core/base/names/member-paths';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import type { Page, PageSource, Window } from '@velmora/shell/desktop-shell';
import { pathExists } from '@velmora/storage/files/file-identity';
import { isMisplaced } from '@velmora/storage/new-presentations/location';
import { choiceSender, type SendChoice } from '../quit/unsaved-choices.ts';
import { SettingsWindowBounds } from '../stores/settings-window-bounds.ts';
import { EditorWindows } from '../windows/editor-windows.ts';
import { folderPlaces } from '../windows/folder-places.ts';
import { presentationCopies } from '../windows/presentation-copies.ts';
import { SecondaryWindows } from '../windows/secondary-windows.ts';
import type { ApplicationParts } from './parts.ts';

const EDITOR_PAGE = 'editor.html';

interface Needed extends Pick<
  ApplicationParts,
  | 'application'
  | 'shell'
  | 'stateFolder'
  | 'recents'
  | 'questions'
  | 'quitState'
  | 'restGate'
  | 'seals'
  | 'ahead'
  | 'keyboard'
  | 'presentations'
  | 'scratch'
  | 'quit'
> {
  readonly pageOf: (id: number) => Page | undefined;
  /** What a page knows before it asks anything. */
  readonly answers: NonNullable<PageSource['answers']>;
  readonly created: (window: Window) => void;
  /** The window has opened what it was told to, or it has closed. */
  readonly changed: (window: number) => void;
  /** The last editor window has closed, and none is on its way. */
  readonly emptied: () => void;
  readonly recentsChanged: () => void;
}

interface AuthorWindows extends Pick<ApplicationParts, 'editors' | 'secondary' | 'copies'> {
  /** The asking window takes it when nothing is open there. */
  readonly openPresentation: (root: string, asking?: Page) => Promise<void>;
  /** The presentation at the root is one that the author works on. */
  readonly remember: (root: string) => Promise<void>;
  readonly sendChoice: SendChoice;
}

export function authorWindows(parts: Needed): AuthorWindows {
  const { application, shell, questions, restGate, seals, ahead, presentations, pageOf, answers } = parts;
  const { windows } = shell;
  const rested = (window: number): void => {
    restGate.forget(window);
    ahead.end(window);
  };
  const created = (window: Window): void => {
    parts.created(window);
    parts.keyboard.watch(window);
    window.on('closed', () => rested(window.page.id));
    window.on('blur', () => presentations.left(window.page.id));
    const claim = editors.records.get(window.page.id)?.claim;
    if (claim) presentations.openAhead(window.page, claim.root);
  };

  const remember = async (root: string): Promise<void> => {
    // What is open stays open, also when the list can't be written.
    await parts.recents.remember(root, await folderPlaces.identityOf(root)).catch(reportUnexpectedError);
    parts.recentsChanged();
  };
  const openPresentation = async (root: string, asking?: Page): Promise<void> => {
    const opened = await editors.openPresentation(root, asking?.id);
    // The window tells what is wrong with the folder.
    if (!(await pathExists(join(opened.root, PRESENTATION_FILE))) || (await isMisplaced(opened.root))) return;
    await remember(opened.root);
  };

  const sendChoice = choiceSender({
    presentations,
    willHear: (page) => editors.commands.willHear(page),
    closeWindow: (page) => editors.askToClose(page),
    quit: parts.quit,
  });
  const copies = presentationCopies({
    questions,
    presentations,
    pageOf,
    isOpenElsewhere: (root, page) => editors.holdsPlace(root, page),
    documents: () => application.folder('documents'),
    temporary: () => parts.scratch.temporary('copy-'),
    open: async (root, instead) => {
      if (instead === undefined) return openPresentation(root);
      await editors.open({ requestedId: instead, root });
      await remember(root);
    },
  });
  const editors = new EditorWindows({
    windows,
    shellQuestions: shell.questions,
    questions,
    presentations,
    folders: folderPlaces,
    quitState: parts.quitState,
    copies,
    page: { file: EDITOR_PAGE, answers },
    sendChoice,
    created,
    settled: parts.changed,
    pageGone: (window) => {
      seals.release(window);
      rested(window);
    },
    closed: parts.changed,
    emptied: parts.emptied,
  });
  const secondary = new SecondaryWindows({
    windows,
    pagesFolder: join(application.resourcesFolder, 'pages'),
    answers,
    created,
    settingsBounds: new SettingsWindowBounds(parts.stateFolder),
  });
  return { editors, secondary, copies, openPresentation, remember, sendChoice };
}
