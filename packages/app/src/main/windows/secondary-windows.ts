/**
 * The windows beside the editors: settings, themes and the like. There is one of each, and whoever asks for it again
 * brings it forward.
 */
import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { text } from '@velmora/core/interface/text/current-text';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import type { Bounds, Page, PageSource, Size, Window, Windows } from '@velmora/shell/desktop-shell';
import { windowCommandsContract, type ShowRequest } from '../../shared/contracts/window-commands.ts';
import { tellPage } from '../requests/page-events.ts';
import type { SettingsWindowBounds } from '../stores/settings-window-bounds.ts';
import { keepLeastSize } from './least-size.ts';

export type SecondaryWindow = 'settings' | 'themes' | 'about' | 'controls-gallery' | 'getting-started' | 'whats-new';

/**
 * Titles are functions so that the text is looked up when a window opens, not when this module
 * loads.
 */
interface WindowLook {
  readonly size: Size;
  readonly least: Size;
  readonly title: () => string;
}

const WINDOWS: Readonly<Record<SecondaryWindow, WindowLook>> = {
  settings: {
    size: { width: 820, height: 680 },
    least: { width: 640, height: 480 },
    title: () => text.appWindow.settings,
  },
  themes: {
    size: { width: 1120, height: 760 },
    least: { width: 760, height: 600 },
    // The command's label may end in an ellipsis, which doesn't belong in a title.
    title: () => text.commands['browse-themes'].label.replace('…', ''),
  },
  about: {
    size: { width: 420, height: 520 },
    least: { width: 360, height: 400 },
    title: () => text.appWindow.about.title,
  },
  'controls-gallery': {
    size: { width: 1200, height: 860 },
    least: { width: 640, height: 560 },
    title: () => text.commands['controls-gallery'].label,
  },
  'getting-started': {
    size: { width: 640, height: 600 },
    least: { width: 480, height: 440 },
    title: () => text.appWindow.gettingStarted,
  },
  'whats-new': {
    size: { width: 640, height: 560 },
    least: { width: 480, height: 440 },
    title: () => text.appWindow.whatsNew,
  },
};

export interface SecondaryWindowsHost {
  readonly windows: Windows;
  readonly pagesFolder: string;
  readonly answers: (page: Page) => Readonly<Record<string, unknown>>;
  readonly created: (window: Window) => void;
  /** The settings window comes back where the author left it. */
  readonly settingsBounds: SettingsWindowBounds;
}

export class SecondaryWindows {
  readonly #host: SecondaryWindowsHost;
  /**
   * Holds the promise, not the window, so that `show` and `closeAll` can wait for one that is
   * still opening.
   */
  readonly #open = new Map<SecondaryWindow, Promise<Window>>();
  /**
   * What each window was opened with, for `reload`. The weak keys let an entry go together with
   * its window.
   */
  readonly #sources = new WeakMap<Window, PageSource>();

  constructor(host: SecondaryWindowsHost) {
    this.#host = host;
  }

  /** Whether this build has the window. */
  has(name: SecondaryWindow): boolean {
    return existsSync(join(this.#host.pagesFolder, `${name}.html`));
  }

  /**
   * A request reaches a new window in the query of its page and an open one as a command. An empty
   * request only brings the open window forward.
   */
  async show(name: SecondaryWindow, request: ShowRequest = {}): Promise<void> {
    const open = await this.#open.get(name);
    // The entry may still name a window that is gone; then a new one is made and takes its place
    // in the map.
    if (open && !open.isDestroyed) {
      if (Object.keys(request).length > 0) tellPage(open.page, windowCommandsContract.onCommand, request);
      await open.focus();
      return;
    }
    const opening = this.#create(name, request);
    this.#open.set(name, opening);
    try {
      await opening;
    } catch (error) {
      // Without this, the rejected promise would stay in the map and each later `show` of this
      // name would fail on it.
      this.#open.delete(name);
      throw error;
    }
  }

  async closeAll(): Promise<void> {
    for (const opening of this.#open.values()) {
      // A window that failed to open counts as none, so the others are still closed. The `closed`
      // handler may delete entries during this loop, which iterating a Map allows.
      const window = await opening.catch(() => undefined);
      if (window && !window.isDestroyed) await window.close();
    }
  }

  async reload(page: Page): Promise<void> {
    const window = this.#host.windows.all().find((each) => each.page === page);
    // Windows that weren't opened here have no source, so their pages are left alone.
    const source = window && this.#sources.get(window);
    if (source) await page.load(source);
  }

  /** For work on the pages. */
  reloadPages(): void {
    for (const { page } of this.#host.windows.all()) {
      void this.reload(page).catch(() => undefined); // the next change loads it again
    }
  }

  async #create(name: SecondaryWindow, query: ShowRequest): Promise<Window> {
    const { windows, answers, settingsBounds } = this.#host;
    const { size, least, title } = WINDOWS[name];
    // Read before the new window opens, so that it is placed by the window that had the focus
    // until then. The option is left out when there is none.
    const near = windows.focused();
    // Entries without a value are dropped: a request whose only field is undefined gives an empty
    // query. The source is kept for `reload`, which therefore loads the page with the same query
    // again.
    const source: PageSource = {
      file: `${name}.html`,
      query: Object.fromEntries(Object.entries(query).filter((entry): entry is [string, string] => Boolean(entry[1]))),
      answers,
    };
    // Only the settings window looks up stored bounds. Without any, it opens at its default of 820
    // by 680, as the others do at theirs.
    const bounds = (name === 'settings' && settingsBounds.read()) || size;
    const window = await windows.open({ title: title(), page: source, bounds, ...(near && { near }) });
    if (name === 'settings') rememberBounds(window, settingsBounds);
    keepLeastSize(window, least);
    this.#sources.set(window, source);
    this.#host.created(window);
    // Nothing is asked or saved first: a wish to close is granted at once, and a failure is only
    // reported.
    window.on('closeAsked', () => void window.close().catch(reportUnexpectedError));
    // Frees the name, so the next `show` makes a new window.
    window.on('closed', () => this.#open.delete(name));
    // A dead page of this kind holds nothing that could be lost.
    window.page.on('gone', (reason) => void (reason === 'crashed' && window.close().catch(reportUnexpectedError)));
    return window;
  }
}

/** A window that is dragged tells many places in a second; the last one is kept. */
const BOUNDS_REST = 500;

/**
 * Both events share one timer, and each one starts the wait anew. Moves at 0, 200 and 400 ms lead
 * to a single record at about 900 ms, with the bounds of the last.
 */
function rememberBounds(window: Window, settingsBounds: SettingsWindowBounds): void {
  let timer: NodeJS.Timeout | undefined;
  const record = (bounds: Bounds) => {
    clearTimeout(timer);
    timer = setTimeout(() => void settingsBounds.record(bounds).catch(reportUnexpectedError), BOUNDS_REST);
  };
  window.on('move', record);
  window.on('resize', record);
}
