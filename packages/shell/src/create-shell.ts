/** Puts the desktop shell together: the page server, the author's browser, the painter and what asks questions. */
import { readFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import type { Channels, HiddenPages, Questions, Serving, Windows } from './desktop-shell.ts';
import { ChromiumHiddenPages } from './chromium/hidden-pages.ts';
import type { KeptBrowserOptions } from './chromium/kept-browser.ts';
import type { PageLine } from './chromium/page-line.ts';
import { PageServer } from './chromium/page-server.ts';
import { ChromiumWindows } from './chromium/windows.ts';
import { findBrowser } from './find-programs.mjs';
import type { QuestionFont } from './questions/drawn-questions.ts';
import type { AcceleratorText } from './questions/menu-entries.ts';
import { PageChannels } from './page-channels.ts';
import { PageQuestions } from './questions/page-questions.ts';
import type { FileDialogWords } from './questions/words.ts';

export type { QuestionFont } from './questions/drawn-questions.ts';

export interface ShellOptions {
  /** Where the browsers keep their profiles. */
  readonly stateFolder: string;
  /** The built pages, and `icon.svg` for their windows. Beside the folder stands `dialog-page.js`, which draws questions in them. */
  readonly pagesFolder: string;
  readonly language: string;
  /** Windows without a screen, as in tests and on a computer without a display. */
  readonly headless: boolean;
  readonly displays?: string;
  /** Where browsers come from that several applications use, one after the other. */
  readonly startBrowser?: KeptBrowserOptions['startBrowser'];
  /** Nobody opens a window here, so no browser starts ahead of one. */
  readonly hiddenOnly?: boolean;
  /** What a page of ours may do without being asked; everything else is refused. */
  readonly permissions: readonly string[];
  /** The words of file dialogs in the author's language, and how menus write accelerators. */
  readonly dialogWords: () => FileDialogWords;
  readonly acceleratorText?: AcceleratorText;
  /** What dialogs are written in. Each loads when words use it. */
  readonly dialogFonts?: readonly QuestionFont[];
}

export interface BrowserShell {
  readonly windows: Windows;
  readonly hiddenPages: HiddenPages;
  readonly channels: Channels;
  readonly questions: Questions;
  readonly serving: Serving;
  /** Ends both browsers and the page server. */
  close(): Promise<void>;
}

export async function createBrowserShell(options: ShellOptions): Promise<BrowserShell> {
  const program = findBrowser();
  if (!program) throw new Error('VelMora shows its windows with Chromium, Chrome or Edge, and found none.');
  const { stateFolder, pagesFolder, language, headless, displays, permissions, startBrowser } = options;
  const [server, script] = await Promise.all([
    PageServer.start(pagesFolder),
    readFile(join(dirname(pagesFolder), 'dialog-page.js'), 'utf8'),
  ]);
  const channels = new PageChannels();
  const common = {
    program,
    language,
    origin: server.origin,
    permissions,
    startBrowser,
    ...(displays !== undefined && { displays }),
  };
  const serving: Serving = {
    serve: (scheme, handler, rules) => server.serve(scheme, handler, rules),
    grant: (page, scheme, key) => server.grant((page as PageLine).secret, scheme, key),
  };
  const questions = new PageQuestions(
    {
      script: `globalThis.velmoraDialogFonts = ${JSON.stringify(options.dialogFonts ?? [])};\n${script}`,
      language,
      words: options.dialogWords,
      acceleratorText: options.acceleratorText ?? ((accelerator) => accelerator.split('|', 1)[0]!),
    },
    () => windows,
    serving,
  );
  const windows: ChromiumWindows = new ChromiumWindows(
    { ...common, headless, profile: join(stateFolder, 'browser') },
    server,
    channels.listenerOf,
    (window, opened) => questions.join(window, opened),
    channels.portsOf,
  );
  const hiddenPages = new ChromiumHiddenPages(
    { ...common, headless: true, profile: join(stateFolder, 'painter') },
    server,
    channels.listenerOf,
  );
  if (!options.hiddenOnly) windows.warmUp();
  return {
    windows,
    hiddenPages,
    channels,
    questions,
    serving,
    close: async () => {
      await windows.close(); // who drew and measured for them stops, and misses no hidden page
      await hiddenPages.close();
      await server.close();
    },
  };
}
