/** What every window asks of its surroundings, and what it reports about itself. */
import type { KeyboardLayout } from '@velmora/core/interface/commands/accelerators';
import type { AppCommandId } from '@velmora/core/interface/commands/command-keys';
import type { MenuState } from '@velmora/core/interface/commands/menu-state';
import type { EditCommand, MenuEntry, MenuPlace } from '@velmora/shell/desktop-shell';
import { event, invoke, send, sendSync } from './contract.ts';

export interface PagePoint {
  readonly x: number;
  readonly y: number;
}

export const AUTHOR_ACTIVITIES = ['input', 'press', 'release', 'watch', 'watched'] as const;
export type AuthorActivity = (typeof AUTHOR_ACTIVITIES)[number];

export const windowContract = {
  /** Whether the system lets Tab reach every control. */
  fullKeyboardAccess: sendSync<boolean>('full-keyboard-access'),
  interfaceLanguage: sendSync<string>('interface-language'),
  keyboardLayout: sendSync<KeyboardLayout>('keyboard-layout'),
  /** The author changed the keyboard, or more is known of it. */
  onKeyboardLayout: event<KeyboardLayout>('keyboard-layout-changed'),
  /** The author does something, holds a button down, or watches a preview. Heavy work waits until this rests. */
  authorActivity: send<[activity: AuthorActivity]>('author-activity'),
  /** Whether the page has something to get ready that nobody has asked for yet. Each time it gets one turn. */
  preparesAhead: send<[wantsTurn: boolean]>('prepares-ahead'),
  /** The page has its turn, or it was taken back. */
  onAheadTurn: event<boolean>('ahead-turn'),
  updateInfoViewOpen: send<[open: boolean]>('update-info-view-open'),
  updateMenuState: invoke<(state: MenuState) => void>('update-menu-state'),
  /** Lets the browser make an edit in the focused field. */
  performEdit: invoke<(edit: EditCommand) => void>('perform-edit'),
  /** Runs a command of the host, if the window's menu state lets it run. */
  runMainCommand: invoke<(command: AppCommandId) => void>('run-main-command'),
  /** Loads the window's page anew. It shows the same presentation again. */
  reloadWindow: invoke<() => void>('reload-window'),
  toggleDevTools: invoke<() => void>('toggle-dev-tools'),
  openLink: invoke<(address: string) => void>('open-link'),
  /** Opens the text file with the licences of what the application includes. */
  openThirdPartyNotices: invoke<() => void>('open-third-party-notices'),
  pasteAndMatchStyle: invoke<() => void>('paste-and-match-style'),
  /** Null where the system doesn't tell: the page knows the pointer from its own events. */
  pointerPlace: invoke<() => PagePoint | null>('pointer-place'),
  /** Where no system shows them: brings up their bar over the page. */
  openApplicationMenu: send<[]>('open-application-menu'),
  popupContextMenu: invoke<(entries: readonly MenuEntry[], place: MenuPlace) => string | null>('popup-context-menu'),
};
