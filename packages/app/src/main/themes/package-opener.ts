/**
 * Theme packages that the system asks to open. The theme goes into the presentation that the author has in front of them,
 * who is asked first: a double click doesn't say where to.
 */
import { basename } from 'node:path';
import { setTimeout as delay } from 'node:timers/promises';
import { Turns } from '@velmora/core/base/async';
import { THEME_PACKAGE_EXTENSION } from '@velmora/core/base/names/member-paths';
import { text } from '@velmora/core/interface/text/current-text';
import { errorMessage } from '@velmora/core/messages/caught-errors';
import type { Page } from '@velmora/shell/desktop-shell';
import { themesContract } from '../../shared/contracts/themes.ts';
import { tellPage } from '../requests/page-events.ts';
import type { ScratchFolders } from '../run-folders.ts';
import type { WindowRuntimes } from '../runtime/window-runtimes.ts';
import type { AuthorQuestions } from '../windows/author-questions.ts';
import type { EditorWindows } from '../windows/editor-windows.ts';
import { failureSentence } from '../windows/failure-words.ts';
import { installThemePackage, type PackagedTheme } from './package-files.ts';

export interface ThemePackageOpenerServices {
  /** Settles when the windows are open that the application was started with. */
  readonly ready: () => Promise<void>;
  readonly editors: Pick<EditorWindows, 'authorEditor' | 'reveal'>;
  readonly runtimes: Pick<WindowRuntimes, 'rootIn' | 'sessions'>;
  readonly questions: Pick<AuthorQuestions, 'ask'>;
  readonly scratch: Pick<ScratchFolders, 'temporary'>;
}

export class ThemePackageOpener {
  readonly #services: ThemePackageOpenerServices;
  /**
   * Packages are dealt with one after another, so two files opened together don't ask their
   * questions at the same time.
   */
  readonly #turns = new Turns();

  constructor(services: ThemePackageOpenerServices) {
    this.#services = services;
  }

  /** Settles when the author has dealt with it. */
  open(path: string): Promise<void> {
    // The ending is compared in lower case, so capitals in a file name don't matter. Anything else
    // is logged, and the author isn't bothered.
    if (!path.toLowerCase().endsWith(THEME_PACKAGE_EXTENSION)) {
      log(`Ignored unsupported file: ${path}`);
      return Promise.resolve();
    }
    return this.#turns.take(() => this.#open(path));
  }

  async #open(path: string): Promise<void> {
    const { editors, questions, scratch } = this.#services;
    const { needsPresentation, notInstalled } = text.themeMessages.install;
    const { editor, presentation } = await this.#target();
    const page = editor?.window.page;
    // `page` may be undefined when no editor is open; the question is then asked without one.
    const tell = (type: 'warning' | 'error', message: string) =>
      questions.ask(page, { type, message, detail: notInstalled(basename(path)), buttons: [text.appWindow.ok] });
    // Either there is no editor, or the one in front has no presentation and isn't opening one.
    if (!page || !presentation) {
      await tell('warning', needsPresentation);
      return;
    }
    try {
      // The window comes to the front before the question appears in it. A failure here is told
      // like one of the installation.
      await editors.reveal(editor.id);
      const { name } = presentation.snapshot.document;
      const confirm = (theme: PackagedTheme) => this.#confirm(page, theme, name);
      const theme = await installThemePackage(presentation.session, path, scratch, { confirm });
      // Undefined means that the author declined, which needs no notice.
      if (theme) tellPage(page, themesContract.onThemeInstalled, { notice: text.themeMessages.installed(theme.name) });
    } catch (error) {
      // The log gets the error's own message, the author a sentence made for them. As the error
      // ends here, `open` settles normally after a failed installation.
      log(`Could not install the theme: ${errorMessage(error)}`);
      await tell('error', failureSentence(error));
    }
  }

  /** A window that is still opening its presentation is waited for. */
  async #target() {
    const { ready, editors, runtimes } = this.#services;
    // At the start of the application the file may arrive before its windows do.
    await ready();
    // The editor is asked for anew in each round, so the answer follows the author to another
    // window. The wait ends once the presentation is there, no editor is left, or the editor has
    // no `claim` any more.
    for (;;) {
      const editor = editors.authorEditor();
      const root = editor ? runtimes.rootIn(editor.id) : null;
      // With a root of null no session is found, and the `claim` below decides whether to wait.
      const presentation = runtimes.sessions().find((each) => each.root === root);
      if (presentation || !editor?.claim) return { editor, presentation };
      await delay(50);
    }
  }

  async #confirm(page: Page, { name, canvas }: PackagedTheme, presentation: string): Promise<boolean> {
    const { title, question, detail, install } = text.themeMessages.install;
    const { response } = await this.#services.questions.ask(page, {
      type: 'question',
      title,
      message: question(name, presentation),
      detail: detail(canvas),
      buttons: [install, text.dialog.cancel],
      defaultId: 0,
      cancelId: 1,
    });
    // The response is an index into `buttons`: 0 installs. Cancelling gives 1, the `cancelId`.
    return response === 0;
  }
}

function log(words: string): void {
  process.stderr.write(`[open-file] ${words}\n`);
}
