/** What windows ask of their surroundings, and the menu states that they report. */
import type { KeyboardLayout } from '@velmora/core/interface/commands/accelerators';
import { APP_COMMANDS, commandEnabled, isCommandId } from '@velmora/core/interface/commands/command-catalogue';
import { DEFAULT_MENU_STATE, isEditorMenuState, type MenuState } from '@velmora/core/interface/commands/menu-state';
import { interfaceLanguage, text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { linkDestination } from '@velmora/core/scene/link-reader';
import type { EditCommand, Page } from '@velmora/shell/desktop-shell';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import { AUTHOR_ACTIVITIES, type windowContract } from '../../shared/contracts/window.ts';
import type { Dispatch } from '../commands/dispatch.ts';
import type { MenuStates } from '../menus/menu-states.ts';
import { menuItems, menuPlace, showPopupMenu } from '../menus/page-menus.ts';
import type { RestGate } from '../rest-gate.ts';
import type { AheadPreparations } from '../runtime/ahead-preparations.ts';
import type { AuthorQuestions } from '../windows/author-questions.ts';
import { requireFlag, requireString, requireWord } from './argument-checkers.ts';

export interface WindowServices {
  readonly questions: AuthorQuestions;
  readonly menus: MenuStates;
  /** The menus must show something else than before. */
  readonly menusChanged: () => void;
  readonly dispatch: Dispatch;
  readonly keyboardLayout: () => KeyboardLayout;
  readonly reload: (page: Page) => Promise<void>;
  readonly restGate: Pick<RestGate, 'input' | 'pressing' | 'previewing'>;
  readonly ahead: Pick<AheadPreparations, 'ask' | 'end'>;
  readonly openApplicationMenu: (page: Page) => void;
  readonly toggleDevTools: (page: Page) => Promise<void>;
  readonly openOutside: (address: string) => Promise<void>;
  readonly openNotices: () => Promise<void>;
}

/**
 * Requests are checked against this list, so a new `EditCommand` stays refused until it is added
 * here.
 */
const EDITS: readonly EditCommand[] = [
  'undo',
  'redo',
  'cut',
  'copy',
  'paste',
  'pasteAndMatchStyle',
  'selectAll',
  'delete',
];

/**
 * State that belongs to a window is filed under the id of the page that made the request. The id
 * is not an argument, so a page reports only for itself. Requests without `validate` use nothing
 * but the page, if even that.
 */
export function windowHandlers(services: WindowServices): HandlersOf<typeof windowContract, Page> {
  const { questions, menus, menusChanged, dispatch, openOutside, restGate, ahead } = services;
  return {
    fullKeyboardAccess: { handle: () => true }, // only macOS has a setting that takes it away
    interfaceLanguage: { handle: () => interfaceLanguage() },
    keyboardLayout: { handle: () => services.keyboardLayout() },
    authorActivity: {
      validate: [(activity) => requireWord(activity, AUTHOR_ACTIVITIES, 'Activity')],
      // Input counts for the app as a whole and carries no page id. 'watch' and 'watched' switch
      // previewing on and off for the page. Every other word ends in the last branch, where only
      // 'press' means true, so a new activity without a branch of its own would be taken as a
      // release.
      handle: (page, activity) => {
        if (activity === 'input') restGate.input();
        else if (activity === 'watch' || activity === 'watched') restGate.previewing(page.id, activity === 'watch');
        else restGate.pressing(page.id, activity === 'press');
      },
    },
    preparesAhead: {
      validate: [(wantsTurn) => requireFlag(wantsTurn, 'Wish for a turn')],
      // True asks for a turn and false gives it up, both under the id of the page.
      handle: ({ id }, wantsTurn) => (wantsTurn ? ahead.ask(id) : ahead.end(id)),
    },
    updateInfoViewOpen: {
      validate: [(open) => requireFlag(open, 'Info view state')],
      handle: (page, open) => {
        // The result says whether the menus have to be renewed. Unlike the menu state below, this
        // does not depend on which window is active.
        if (menus.infoViewOpen(page.id, open)) menusChanged();
      },
    },
    updateMenuState: {
      validate: [editorMenuState],
      handle: (page, state) => {
        // The update must stand first: it records the state of a window in the background too, and
        // `&&` would skip it if the test for the active window came before it. The menus are
        // renewed only for a change in the active window.
        if (menus.update(page.id, state) && menus.active === page.id) menusChanged();
      },
    },
    performEdit: {
      validate: [(edit) => requireWord(edit, EDITS, 'Edit')],
      handle: (page, edit) => page.performEdit(edit),
    },
    runMainCommand: {
      validate: [commandId],
      handle: (page, command) => {
        // A window that has not reported a state yet is judged by the default one.
        const state = menus.stateOf(page.id) ?? DEFAULT_MENU_STATE;
        // A command runs only if it is marked as one for the main process and is enabled in the
        // state last reported by this window. Otherwise the request does nothing and raises no
        // error, so the page cannot tell the difference.
        if (APP_COMMANDS[command].main && commandEnabled(command, state)) dispatch({ command }, page.id);
      },
    },
    reloadWindow: { handle: (page) => services.reload(page) },
    toggleDevTools: { handle: (page) => services.toggleDevTools(page) },
    openLink: {
      validate: [(address) => requireString(address, 'Link')],
      handle: async (_, address) => {
        // What is opened is the `href` that the link reader returns, not the text from the page. A
        // destination of any other kind is refused with a message in the words of the interface,
        // whereas the checks here throw plain type errors.
        const destination = linkDestination(address);
        if (destination.kind !== 'external') throw new AuthorError(text.files.notExternal);
        await openOutside(destination.href);
      },
    },
    openThirdPartyNotices: { handle: () => services.openNotices() },
    pasteAndMatchStyle: { handle: (page) => dispatch({ command: 'paste-and-match-style' }, page.id) },
    pointerPlace: { handle: () => null },
    openApplicationMenu: { handle: (page) => services.openApplicationMenu(page) },
    popupContextMenu: {
      validate: [menuItems, menuPlace],
      // Both arguments have been read by the checks from the menu module, so the items and the
      // place arrive in the form that `showPopupMenu` expects.
      handle: (page, items, place) => showPopupMenu(questions, page, items, place),
    },
  };
}

/**
 * Accepts the state as a whole or not at all; nothing is repaired or filled in.
 */
function editorMenuState(value: unknown): MenuState {
  if (!isEditorMenuState(value)) throw new TypeError('Menu state does not match the current format');
  return value;
}

/**
 * The return type is left to inference, so the guard's narrower type reaches the handler, which
 * uses the command as a key of `APP_COMMANDS`.
 */
function commandId(value: unknown) {
  if (!isCommandId(value)) throw new TypeError('Command must be the id of a command');
  return value;
}
