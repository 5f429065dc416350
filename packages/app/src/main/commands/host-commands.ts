/** The commands that the application runs itself, whichever window they come from. */
import { arch, release, type } from 'node:os';
import { text } from '@velmora/core/interface/text/current-text';
import type { AppCommandId } from '@velmora/core/interface/commands/command-keys';
import type { Page, Window } from '@velmora/shell/desktop-shell';
import { feedbackPage, helpPage, SITE_ADDRESS } from '../../shared/site-addresses.ts';
import type { AuthorQuestions } from '../windows/author-questions.ts';
import type { EditorWindows } from '../windows/editor-windows.ts';
import type { PresentationCopies } from '../windows/open-presentations.ts';
import type { SecondaryWindow, SecondaryWindows } from '../windows/secondary-windows.ts';

export interface GivenCommand {
  readonly command: AppCommandId;
  /**
   * The dispatcher makes a random one when this is absent.
   */
  readonly activationId?: string;
  /** For "open recent": the folder of the presentation, and what is known of the folder itself. */
  readonly recentRoot?: string;
  /**
   * Handed to `recents.locate` beside the root, which may have to find the presentation by it.
   */
  readonly recentFolder?: string;
  /** For "delete theme". */
  readonly themeKey?: string;
}

export interface HostCommandServices {
  readonly version: string;
  readonly editors: EditorWindows;
  readonly secondary: SecondaryWindows;
  readonly questions: AuthorQuestions;
  /**
   * Undefined where copies can't be saved; then 'save-copy' isn't among the commands at all.
   */
  readonly copies: PresentationCopies | undefined;
  readonly recents: { locate(root: string, folder?: string): Promise<string | null> };
  readonly refreshRecents: () => void;
  readonly focusedWindow: () => Window | undefined;
  readonly pageOf: (id: number) => Page | undefined;
  /** The asking window takes it when nothing is open there. */
  readonly openPresentation: (root: string, asking?: Page) => Promise<void>;
  readonly openOutside: (address: string) => Promise<void>;
}

/**
 * The window is the one that the command came from, null when it came from none. A rejection is
 * logged by the dispatcher.
 */
type HostCommand = (given: GivenCommand, window: number | null) => Promise<unknown>;

/**
 * Being absent has a meaning: the dispatcher runs a command that it finds here and sends any other
 * one to a window.
 */
export type HostCommands = { readonly [Id in AppCommandId]?: HostCommand };

/** Those that lack something in this build aren't there, and no menu shows them. */
export function hostCommands(services: HostCommandServices): HostCommands {
  const { secondary, editors, copies, openOutside, version } = services;
  // Null and an id that has no page both give undefined, so a question or a presentation then has
  // no asking window.
  const pageOf = (window: number | null) => (window === null ? undefined : services.pageOf(window));
  // Gives an object of one command or of none, to be spread into the result. A window that
  // `secondary` doesn't have thus leaves no key behind, not a key with an undefined value.
  const opens = (id: AppCommandId, name: SecondaryWindow): HostCommands =>
    secondary.has(name) ? { [id]: () => secondary.show(name) } : {};
  return {
    'open-recent': async ({ recentRoot, recentFolder }, window) => {
      // Without a root there is nothing to look for, and the command ends quietly.
      if (recentRoot === undefined) return;
      // A lookup that fails counts as a presentation that wasn't found: both give null, and the
      // list of recent ones is refreshed instead of an error being logged.
      const root = await services.recents.locate(recentRoot, recentFolder).catch(() => null);
      if (root === null) services.refreshRecents();
      else await services.openPresentation(root, pageOf(window));
    },
    ...(copies && {
      'save-copy': async (_, window) => {
        // The command may come from a window that is no editor, or from none; there is nothing to
        // copy then.
        if (window !== null && editors.has(window)) await copies.saveCopy(window);
      },
    }),
    ...opens('browse-themes', 'themes'),
    ...opens('open-settings', 'settings'),
    ...opens('controls-gallery', 'controls-gallery'),
    ...opens('getting-started', 'getting-started'),
    ...opens('whats-new', 'whats-new'),
    ...opens('about', 'about'),
    'toggle-full-screen': async () => {
      // Goes by the focus and not by the window that the command came from, so it also works for
      // windows that aren't editors. Without a focused window nothing happens.
      const window = services.focusedWindow();
      await window?.setFullScreen(!window.isFullScreen);
    },
    ...(SITE_ADDRESS !== '' && {
      // These three lead to pages of the site, so they exist together or not at all: spreading
      // `false` adds no key.
      help: () => openOutside(helpPage()),
      'report-bug': () => openOutside(`${feedbackPage('bug')}?${systemQuery(version)}`),
      'request-feature': () => openOutside(feedbackPage('feature')),
    }),
    'check-for-updates': async (_, window) => {
      await services.questions.ask(pageOf(window), {
        type: 'info',
        message: text.appWindow.updates.unavailable,
        buttons: [text.appWindow.ok],
      });
    },
  };
}

/**
 * Encodes the values for an address: version 1.2 on Linux 6.1 with x64 gives
 * `version=1.2&os=Linux+6.1&arch=x64`.
 */
function systemQuery(version: string): URLSearchParams {
  return new URLSearchParams({ version, os: `${type()} ${release()}`, arch: arch() });
}
