/**
 * Questions and menus, drawn by our own pages: message boxes, file dialogs, menus that pop up and the application's
 * menus. A question without a window that could show it gets a small window of its own.
 */
import { homedir } from 'node:os';
import { dirname } from 'node:path';
import type { ChromiumPage } from '../chromium/page.ts';
import type { ChromiumWindows } from '../chromium/windows.ts';
import type {
  MenuEntry,
  MenuPlace,
  OpenDialogOptions,
  Question,
  QuestionAnswer,
  Questions,
  QuestionsEvents,
  SaveDialogOptions,
  Serving,
  Size,
  Window,
  WindowOptions,
} from '../desktop-shell.ts';
import { Emitter } from '../emitter.ts';
import { systemFolderOf } from '../linux/system-folders.ts';
import type { DrawnFileDialog, DrawnMenu, DrawnMenuBar, MenuKey } from './drawn-questions.ts';
import { FileDialog, startingPoint } from './file-dialog.ts';
import { FolderPictures } from './folder-pictures.ts';
import { drawnMenu, menuKeys, type AcceleratorText } from './menu-entries.ts';
import { knownPlaces } from './places.ts';
import { QuestionPage, type Drawing, type UnaskedSaying } from './question-page.ts';
import type { FileDialogWords } from './words.ts';

export interface QuestionLooks {
  /** The script that draws in pages, as text. */
  readonly script: string;
  readonly language: string;
  /**
   * Asked for anew with each dialog or menu bar, so a change of words shows from the next one on.
   */
  readonly words: () => FileDialogWords;
  readonly acceleratorText: AcceleratorText;
}

/**
 * The sizes a question's own window opens with; `fitContent` changes them once the page reports
 * how much room its content takes.
 */
const MESSAGE_WINDOW: Size = { width: 460, height: 220 };
const FILE_WINDOW: Size = { width: 840, height: 600 };

/**
 * What is asked goes through `#draw`, which picks the window's own page or a new window, while
 * menus go straight to the page through `#drawMenu`. Either way `undefined` means that nothing was
 * chosen, and the public methods turn it into `null` or the cancel button. `join` must have run
 * for a window before its page can draw.
 */
export class PageQuestions extends Emitter<QuestionsEvents> implements Questions {
  readonly #looks: QuestionLooks;
  /**
   * A function, so the windows are looked up when a question needs one of its own and not while
   * this object is made.
   */
  readonly #windows: () => ChromiumWindows;
  readonly #pages = new WeakMap<Window, QuestionPage>();
  /** The windows whose pages leave the keys of the menus to the shell. */
  readonly #keyWindows = new Set<Window>();
  /** How many menus a window has open: for a moment, the next one is there before the last one has gone. */
  readonly #openMenus = new WeakMap<Window, number>();
  readonly #pictures: FolderPictures;
  #menus: readonly MenuEntry[] = [];
  #menuKeys: readonly MenuKey[] = [];
  /**
   * Shared by open and save dialogs of every window, and kept as long as this object lives.
   */
  #lastFolder: string | undefined;

  constructor(looks: QuestionLooks, windows: () => ChromiumWindows, serving: Serving) {
    super();
    this.#looks = looks;
    this.#pictures = new FolderPictures(serving);
    this.#windows = windows;
  }

  /** Readies the halted page of a new window. */
  async join(window: Window, { routesKeys = false }: Pick<WindowOptions, 'routesKeys'>): Promise<void> {
    const page = new QuestionPage(window.page as ChromiumPage, this.#looks.language, (saying) =>
      this.#receive(window, saying),
    );
    this.#pages.set(window, page);
    if (!routesKeys) {
      this.#keyWindows.add(window);
      window.on('closed', () => this.#keyWindows.delete(window));
      // A window may come after the menus were set, so it gets the present keys here; later
      // changes reach it through `#keyWindows`.
      page.setMenuKeys(this.#menuKeys);
    }
    await page.prepare(this.#looks.script);
  }

  async ask(window: Window | undefined, question: Question): Promise<QuestionAnswer> {
    // `signal` is taken out so that it doesn't become part of what is drawn in the page. With
    // three buttons and no `cancelId`, giving up answers 2.
    const { buttons, cancelId = buttons.length - 1, defaultId = 0, signal, ...rest } = question;
    const answer = await this.#draw(window, question.title, MESSAGE_WINDOW, {
      draw: () => ({ kind: 'message', buttons, cancelId, defaultId, ...rest }),
      signal,
    });
    return (answer as QuestionAnswer | undefined) ?? { response: cancelId, checkboxChecked: false };
  }

  openDialog(window: Window | undefined, options: OpenDialogOptions): Promise<readonly string[] | null> {
    const { folders = false, filters = [], several = false, mayCreate = false, defaultPath } = options;
    const words = this.#looks.words();
    // Filters given along with `folders` mean that files may be chosen as well; without filters,
    // folders alone.
    const alsoFiles = filters.length > 0 ? 'files-and-folders' : 'folders';
    const look = {
      title: options.title ?? words.open,
      button: options.button ?? words.open,
      chooses: folders ? alsoFiles : 'files',
      several,
      mayCreate,
      filters,
      nameLabel: words.name,
    } as const;
    return this.#drawFiles(window, defaultPath, look, options.documentFile);
  }

  async saveDialog(window: Window | undefined, options: SaveDialogOptions): Promise<string | null> {
    const { filters = [], defaultPath } = options;
    const words = this.#looks.words();
    const paths = await this.#drawFiles(window, defaultPath, {
      title: options.title ?? words.save,
      button: options.button ?? words.save,
      chooses: 'name',
      several: false,
      mayCreate: true,
      filters,
      nameLabel: options.nameLabel ?? words.name,
    });
    return paths?.[0] ?? null;
  }

  async popupMenu(window: Window, entries: readonly MenuEntry[], place: MenuPlace): Promise<string | null> {
    const menu = drawnMenu(entries, this.#looks.acceleratorText);
    return (await this.#drawMenu(window, menu.ids, { kind: 'menu', entries: menu.entries, place })) ?? null;
  }

  setApplicationMenu(entries: readonly MenuEntry[]): void {
    // Stored before the comparison below, since labels or check marks may have changed even when
    // the keys are the same.
    this.#menus = entries;
    const keys = menuKeys(entries);
    if (JSON.stringify(keys) === JSON.stringify(this.#menuKeys)) return; // menus are set anew with every selection
    this.#menuKeys = keys;
    for (const window of this.#keyWindows) this.#pages.get(window)?.setMenuKeys(keys);
  }

  openApplicationMenu(window: Window): void {
    this.#openMenuBar(window, true);
  }

  #openMenuBar(window: Window, opens: boolean): void {
    // Asking comes before `#menus` is read, so menus that a listener sets during this call are the
    // ones drawn.
    this.emit('menusAsked', window);
    const { entries: menus, ids } = drawnMenu(this.#menus, this.#looks.acceleratorText);
    if (menus.length === 0) return;
    const label = this.#looks.words().menuBar;
    void this.#drawMenu(window, ids, { kind: 'menu-bar', label, opens, menus }).then((id) => {
      if (id !== undefined) this.emit('menuChosen', window, id);
    });
  }

  #receive(window: Window, saying: UnaskedSaying): void {
    if (saying.say === 'menu-bar') this.#openMenuBar(window, false);
    else if (saying.say === 'field-menu') this.emit('fieldMenuAsked', window, saying.field);
    else if (this.#menuKeys.some(([, id]) => id === saying.entry)) this.emit('menuChosen', window, saying.entry);
  }

  async #drawMenu(
    window: Window,
    ids: readonly (string | undefined)[],
    menu: DrawnMenu | DrawnMenuBar,
  ): Promise<string | undefined> {
    const page = this.#pages.get(window);
    // No ids means that no entry is visible, and then no menu is drawn or counted as open.
    if (!page || ids.length === 0) return undefined;
    this.#countMenus(window, 1);
    let drawn = false;
    const number = await page.draw({
      draw: () => {
        if (drawn) return undefined; // a page that loads anew has lost its menu
        drawn = true;
        return menu;
      },
    });
    this.#countMenus(window, -1);
    // The page answers with an entry's number, which is its place in `ids`. An entry without an id
    // gives `undefined`, as if nothing had been chosen.
    return typeof number === 'number' ? ids[number] : undefined;
  }

  #countMenus(window: Window, more: 1 | -1): void {
    const before = this.#openMenus.get(window) ?? 0;
    this.#openMenus.set(window, before + more);
    // Tells of a change between none and some. When one menu follows another, the count goes 0, 1,
    // 2, 1, 0, and listeners hear of the first step and the last, without a flicker in between.
    if ((before === 0) !== (before + more === 0)) this.emit('menuOpen', window, more > 0);
  }

  async #drawFiles(
    window: Window | undefined,
    defaultPath: string | undefined,
    look: Omit<DrawnFileDialog, 'kind' | 'name' | 'places' | 'words' | 'folder' | 'pictures'>,
    documentFile?: string,
  ): Promise<readonly string[] | null> {
    const words = this.#looks.words();
    const { chooses, several, filters } = look;
    const places = await knownPlaces(words);
    const usual = this.#lastFolder ?? systemFolderOf('documents');
    const start = await startingPoint(defaultPath, chooses === 'name', usual);
    const dialog = new FileDialog({ chooses, several, filters, documentFile, home: homedir(), places, words });
    // The folder is read before anything is drawn, so the dialog appears with its list filled.
    await dialog.visit(start.folder, start.name);
    // The usual folder may have been removed since, and home takes its place. A folder that the
    // caller asked for stays, and the dialog shows what is wrong with it.
    if (dialog.view.problem !== undefined && start.folder === usual) await dialog.visit(homedir());

    const pictures = window && this.#pictures.open(window.page, dialog);
    const drawn = this.#draw(window, look.title, FILE_WINDOW, {
      // Built again whenever the page has to draw anew, so after a reload the dialog shows the
      // folder it had reached by then.
      draw: () => ({
        kind: 'files',
        pictures: pictures?.key,
        ...look,
        name: chooses === 'name' ? start.name : '',
        places: places.map(({ kind, name }) => ({ kind, name })),
        words,
        folder: dialog.view,
      }),
      onWish: (wish, end) => dialog.grant(wish, end),
    });
    const answer = await drawn.finally(() => pictures?.close());
    const paths = (answer as readonly string[] | undefined) ?? null;
    // For a chosen file this is the folder it lies in; for a chosen folder it is the one above, so
    // Talks is in the list again next time.
    if (paths?.[0] !== undefined) this.#lastFolder = dirname(paths[0]);
    return paths;
  }

  async #draw(window: Window | undefined, title: string | undefined, size: Size, drawing: Drawing): Promise<unknown> {
    const shown = window && this.#pages.get(window);
    // A page that doesn't respond can't show a question, so being joined and not destroyed isn't
    // enough.
    if (shown && !window.isDestroyed && (await shown.isAwake())) return shown.draw(drawing);
    // A closed window takes its questions with it, whereas a window whose page ended in another
    // way or doesn't answer still gets them, in a window of their own.
    const closed = (window?.page as ChromiumPage | undefined)?.end === 'closed';
    if (closed || drawing.signal?.aborted) return undefined;
    return this.#drawAlone(title, size, drawing);
  }

  async #drawAlone(title = 'VelMora', size: Size, drawing: Drawing): Promise<unknown> {
    const html = '<!doctype html><meta name="color-scheme" content="light dark">';
    const window = await this.#windows().open({ title, page: { html }, bounds: size });
    const closing = new AbortController();
    // Closing the question's own window counts as giving up: it ends the drawing like the caller's
    // signal, and the window closes in `finally`.
    window.on('closeAsked', () => closing.abort());
    const signal = drawing.signal ? AbortSignal.any([drawing.signal, closing.signal]) : closing.signal;
    // The window may be gone by the time the size arrives, and a failed resize must not disturb
    // the answer.
    const fit = (width: number, height: number) => void fitContent(window, { width, height }).catch(() => undefined);
    try {
      // Without `await` here, `finally` would close the window before the question is answered.
      return await this.#pages.get(window)!.draw({ ...drawing, signal, alone: true, onSize: fit });
    } finally {
      await window.close();
    }
  }
}

/** Gives a window's content this size, in the middle of its display. */
async function fitContent(window: Window, content: Size): Promise<void> {
  const [outer, inner, room] = await Promise.all([
    window.bounds(),
    window.contentBounds(),
    window.page.runScript(
      '({ x: screen.availLeft, y: screen.availTop, width: screen.availWidth, height: screen.availHeight })',
    ) as Promise<{ x: number; y: number; width: number; height: number }>,
  ]);
  // The frame's share is the outer size less the inner one: with 250 outside and 220 inside, a
  // content height of 300 needs 330. The room on the display is the limit.
  const width = Math.min(room.width, content.width + outer.width - inner.width);
  const height = Math.min(room.height, content.height + outer.height - inner.height);
  const x = room.x + (room.width - width) / 2;
  // A third of the spare height goes above, so the window sits a little higher than the middle:
  // with 1000 of room and a height of 400, 200 above and 400 below.
  await window.setBounds({ x, y: room.y + (room.height - height) / 3, width, height });
}
