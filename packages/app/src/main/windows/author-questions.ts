/**
 * The one road on which the application asks its author: message boxes, file dialogs and menus. It knows which windows
 * wait for an answer, so that nobody else loses patience with them meanwhile.
 */
import { withoutValueMarks } from '@velmora/core/interface/text/phrases';
import type {
  MenuEntry,
  MenuPlace,
  OpenDialogOptions,
  Page,
  Question,
  QuestionAnswer,
  Questions,
  SaveDialogOptions,
  Unsubscribe,
  Window,
  Windows,
} from '@velmora/shell/desktop-shell';

type Asked = Pick<Questions, 'ask' | 'openDialog' | 'saveDialog' | 'popupMenu'>;

/** Whom a question is for: a page, whose window shows it, or nobody's window. A page that went answers "cancel". */
export type AskedPage = Page | undefined;

export class AuthorQuestions {
  readonly #questions: Asked;
  readonly #windows: Pick<Windows, 'all'>;
  /** How many questions each page has open, by its id. */
  readonly #open = new Map<number, number>();
  readonly #listeners = new Set<(page: number) => void>();

  constructor(questions: Asked, windows: Pick<Windows, 'all'>) {
    this.#questions = questions;
    this.#windows = windows;
  }

  async ask(page: AskedPage, question: Question): Promise<QuestionAnswer> {
    const cancelled = { response: question.cancelId ?? question.buttons.length - 1, checkboxChecked: false };
    return this.#askIn(page, cancelled, (window) => this.#questions.ask(window, plainWords(question)));
  }

  openDialog(page: AskedPage, options: OpenDialogOptions): Promise<readonly string[] | null> {
    return this.#askIn(page, null, (window) => this.#questions.openDialog(window, options));
  }

  saveDialog(page: AskedPage, options: SaveDialogOptions): Promise<string | null> {
    return this.#askIn(page, null, (window) => this.#questions.saveDialog(window, options));
  }

  popupMenu(page: Page, entries: readonly MenuEntry[], place: MenuPlace): Promise<string | null> {
    return this.#askIn(page, null, (window) => (window ? this.#questions.popupMenu(window, entries, place) : null));
  }

  /** Whether the page's window waits for the author. */
  asking(page: number): boolean {
    return this.#open.has(page);
  }

  /** Tells when a window begins or ends to wait for the author. */
  onChanged(listener: (page: number) => void): Unsubscribe {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  }

  async #askIn<Answer>(
    page: AskedPage,
    cancelled: Answer,
    ask: (window: Window | undefined) => Promise<Answer> | Answer,
  ): Promise<Answer> {
    if (!page) return ask(undefined);
    const window = this.#windows.all().find((each) => each.page === page);
    if (!window || window.isDestroyed) return cancelled;
    this.#count(page.id, 1);
    try {
      return await ask(window);
    } finally {
      this.#count(page.id, -1);
    }
  }

  #count(page: number, more: 1 | -1): void {
    const before = this.#open.get(page) ?? 0;
    if (before + more === 0) this.#open.delete(page);
    else this.#open.set(page, before + more);
    if (before !== 0 && before + more !== 0) return;
    for (const listener of this.#listeners) listener(page);
  }
}

/** The marks around values in sentences are for pages; the shell's boxes would show them as they are. */
function plainWords(question: Question): Question {
  const { title, message, detail, checkboxLabel, buttons } = question;
  return {
    ...question,
    message: withoutValueMarks(message),
    buttons: buttons.map(withoutValueMarks),
    ...(title !== undefined && { title: withoutValueMarks(title) }),
    ...(detail !== undefined && { detail: withoutValueMarks(detail) }),
    ...(checkboxLabel !== undefined && { checkboxLabel: withoutValueMarks(checkboxLabel) }),
  };
}
