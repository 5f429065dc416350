/** The commands that the application runs itself, the one road for all of them, and the menus that offer them. */
import type { AppCommandId } from '@velmora/core/interface/commands/command-keys';
import type { Page } from '@velmora/shell/desktop-shell';
import { outside } from '@velmora/shell/linux/outside';
import { isEditorCommand } from '../../shared/editor-commands.ts';
import { appCommandDispatcher } from '../commands/dispatch.ts';
import { hostCommands, type HostCommands } from '../commands/host-commands.ts';
import { ApplicationMenus } from '../menus/application-menus.ts';
import { choosePresentation } from '../requests/presentations.ts';
import type { Launches } from './launches.ts';
import type { ApplicationParts } from './parts.ts';

interface Needed extends Pick<
  ApplicationParts,
  | 'application'
  | 'shell'
  | 'recents'
  | 'questions'
  | 'restGate'
  | 'keyboard'
  | 'editors'
  | 'secondary'
  | 'copies'
  | 'quit'
> {
  readonly queue: Launches['queue'];
  readonly pageOf: (id: number) => Page | undefined;
  /** The asking window takes it when nothing is open there. */
  readonly openPresentation: (root: string, asking?: Page) => Promise<void>;
}

/**
 * Commands and menus need each other: the menus send what is chosen to dispatch, and some commands
 * refresh the menus. So the commands are made first and reach the menus through a callback, which
 * must not run before the menus exist.
 */
export function commandsAndMenus(parts: Needed): Pick<ApplicationParts, 'dispatch' | 'menus'> {
  const { application, shell, recents, questions, editors, secondary, copies, pageOf, openPresentation } = parts;
  const { windows } = shell;
  // The order matters: a key written after the spread replaces the one of the same name from
  // hostCommands. A command without a window opens its presentation with no asking page.
  const commands: HostCommands = {
    ...hostCommands({
      version: application.version,
      editors,
      secondary,
      questions,
      copies,
      recents,
      refreshRecents: () => menus.refreshRecents(),
      focusedWindow: () => windows.focused(),
      pageOf,
      openPresentation,
      openOutside: outside.openOutside,
    }),
    // The windows don't take this one yet, so the host runs it in their place.
    'open-presentation': (_, window) =>
      choosePresentation({ questions, recents, open: openPresentation }, window === null ? undefined : pageOf(window)),
  };
  const dispatch = appCommandDispatcher({
    editors,
    queue: parts.queue,
    commands,
    // Without a window, or when its page has gone, the focused window is asked. The script runs as
    // a user gesture because browsers may refuse to read the clipboard without one. No page at
    // all, or no result, gives an empty text.
    clipboardText: async (window) => {
      const page = (window === null ? undefined : pageOf(window)) ?? windows.focused()?.page;
      return String((await page?.runScript('navigator.clipboard.readText()', { userGesture: true })) ?? '');
    },
    log: (tag, error) => process.stderr.write(`[${tag}] ${String(error)}\n`),
  });
  const menus = new ApplicationMenus({
    questions: shell.questions,
    windows,
    recents,
    restGate: parts.restGate,
    installed: application.installed,
    layout: () => parts.keyboard.now(),
    isEditor: (window) => editors.has(window),
    // A command is offered if either side can run it, the host or an editor page.
    offers: (id: AppCommandId) => commands[id] !== undefined || isEditorCommand(id),
    dispatch,
    // Editor windows are asked, since they may hold unsaved work; others close directly.
    closeWindow: (window) => (editors.has(window.page.id) ? editors.askToClose(window.page.id) : window.close()),
    quit: parts.quit,
  });
  return { dispatch, menus };
}
