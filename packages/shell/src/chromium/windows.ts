/**
 * The author's windows. They live in one browser, which starts with the first window and lives on without any; when it
 * dies, its windows are gone and the next one starts a new browser.
 */
import type {
  Bounds,
  Page,
  PageEnd,
  PageSource,
  Window,
  WindowEvents,
  WindowOptions,
  Windows,
} from '../desktop-shell.ts';
import { Emitter } from '../emitter.ts';
import { Browser } from './browser.ts';
import { ChromiumPage, type PageListener } from './page.ts';
import type { PageServer } from './page-server.ts';
import type { BrowserOptions } from './switches.ts';

export interface WindowRules {
  /** What a page of ours may do without being asked; everything else is refused. */
  readonly permissions: readonly string[];
  /** Called with each new window while its page is still halted. */
  readonly onOpening: (window: Window, options: OpenedWindow) => Promise<void>;
}

/** The page of a window, or the whole text of one that has no file of its own. */
export type OpenedWindow = Omit<WindowOptions, 'page'> & { readonly page: PageSource | { readonly html: string } };

type WindowState = 'normal' | 'minimized' | 'maximized' | 'fullscreen';

const DEFAULT_SIZE = { width: 1200, height: 800 };

export class ChromiumWindows implements Windows {
  readonly #options: BrowserOptions;
  readonly #server: PageServer;
  readonly #listenerOf: PageListener;
  readonly #rules: WindowRules;
  readonly #windows = new Set<ChromiumWindow>();
  #browser: Promise<Browser> | undefined;

  constructor(options: BrowserOptions, server: PageServer, listenerOf: PageListener, rules: WindowRules) {
    this.#options = options;
    this.#server = server;
    this.#listenerOf = listenerOf;
    this.#rules = rules;
  }

  async open(options: OpenedWindow): Promise<Window> {
    const browser = await this.#startedBrowser();
    const bounds = { ...DEFAULT_SIZE, ...(await besides(options.near)), ...options.bounds };
    const fresh = await browser.openWindow(this.#server.emptyAddress, bounds);
    const page = new ChromiumPage(fresh, this.#server, this.#listenerOf);
    const window = new ChromiumWindow(browser, page, options.title);
    this.#windows.add(window);
    window.on('closed', () => this.#windows.delete(window));
    await page.prepare();
    await Promise.all([window.prepare(options), this.#rules.onOpening(window, options)]);
    if (!this.#options.headless) await window.setBounds(bounds); // the running browser heeds no size on its command line
    await fresh.start();
    await ('html' in options.page ? page.loadText(options.page.html) : page.load(options.page));
    // A page that nobody touched yet would close without asking.
    await page.runScript('void 0', { userGesture: true });
    return window;
  }

  all(): readonly Window[] {
    return [...this.#windows];
  }

  focused(): Window | undefined {
    return [...this.#windows].find((window) => window.isFocused);
  }

  windowOf(page: Page): Window | undefined {
    return [...this.#windows].find((window) => window.page === page);
  }

  /** Starts the browser ahead of the first window, while the host is still busy with other things. */
  warmUp(): void {
    void this.#startedBrowser().catch(() => undefined); // the first window tells what is wrong
  }

  async close(): Promise<void> {
    const browser = await this.#browser?.catch(() => undefined);
    this.#browser = undefined;
    await browser?.close();
  }

  #startedBrowser(): Promise<Browser> {
    if (this.#browser) return this.#browser;
    const started = Browser.start(this.#options).then(async (browser) => {
      await browser.protocol.send('Browser.grantPermissions', {
        origin: this.#server.origin,
        permissions: [...this.#rules.permissions] as never,
      });
      void browser.gone.then(() => this.#forget(started));
      browser.protocol.on('Target.targetDestroyed', ({ targetId }) => this.#end(targetId, 'closed'));
      browser.protocol.on('Target.targetCrashed', ({ targetId }) => this.#end(targetId, 'crashed'));
      return browser;
    });
    this.#browser = started;
    started.catch(() => this.#forget(started));
    return started;
  }

  #forget(browser: Promise<Browser>): void {
    if (this.#browser !== browser) return;
    this.#browser = undefined;
    for (const window of this.#windows) window.finish('browser-gone');
  }

  #end(target: string, reason: PageEnd): void {
    for (const window of this.#windows) if (window.page.target === target) window.finish(reason);
  }
}

class ChromiumWindow extends Emitter<WindowEvents> implements Window {
  readonly page: ChromiumPage;
  readonly #browser: Browser;
  #id = 0;
  #title: string;
  #edited = false;
  #state: WindowState = 'normal';
  #focused = false;
  #bounds: Bounds | undefined;

  constructor(browser: Browser, page: ChromiumPage, title: string) {
    super();
    this.#browser = browser;
    this.page = page;
    this.#title = title;
  }

  get isDestroyed(): boolean {
    return this.page.isDestroyed;
  }
  get isFocused(): boolean {
    return this.#focused && !this.isDestroyed;
  }
  get isVisible(): boolean {
    return this.#state !== 'minimized' && !this.isDestroyed;
  }
  get isFullScreen(): boolean {
    return this.#state === 'fullscreen';
  }

  async prepare({ focus = true, background }: OpenedWindow): Promise<void> {
    const { session, target } = this.page;
    session.on('Page.javascriptDialogOpening', ({ type }) => {
      // Only "beforeunload" comes here: the page is asked to go. Answered at once, or the browser's question stays.
      void session.send('Page.handleJavaScriptDialog', { accept: this.page.isLoading }).catch(() => undefined);
      if (type === 'beforeunload' && !this.page.isLoading) this.emit('closeAsked');
    });
    session.on('Runtime.bindingCalled', ({ name, payload }) => {
      if (name === STATE_BINDING) void this.#receiveState(JSON.parse(payload));
    });
    this.page.on('loaded', () => this.#showTitle());
    const { windowId } = await this.#browser.protocol.send('Browser.getWindowForTarget', { targetId: target });
    this.#id = windowId;
    await Promise.all([
      session.send('Runtime.enable'),
      session.send('Runtime.addBinding', { name: STATE_BINDING }),
      session.send('Page.addScriptToEvaluateOnNewDocument', {
        source: `(${watchWindow})(${JSON.stringify(STATE_BINDING)})`,
      }),
      background === undefined ? undefined : this.#paint(background),
      focus ? session.send('Page.bringToFront') : undefined,
    ]);
  }

  async bounds(): Promise<Bounds> {
    const { bounds } = await this.#browser.protocol.send('Browser.getWindowBounds', { windowId: this.#id });
    return { x: bounds.left ?? 0, y: bounds.top ?? 0, width: bounds.width ?? 0, height: bounds.height ?? 0 };
  }

  async contentBounds(): Promise<Bounds> {
    const [outer, inner] = await Promise.all([
      this.bounds(),
      this.page.runScript('({ width: innerWidth, height: innerHeight })') as Promise<{ width: number; height: number }>,
    ]);
    // The frame is as thick on the left as on the right and at the bottom; the title bar takes the rest.
    const side = Math.max(0, (outer.width - inner.width) / 2);
    return { ...inner, x: outer.x + side, y: outer.y + Math.max(0, outer.height - inner.height - side) };
  }

  async setBounds({ x, y, width, height }: Partial<Bounds>): Promise<void> {
    await this.#become('normal');
    await this.#browser.protocol.send('Browser.setWindowBounds', {
      windowId: this.#id,
      bounds: {
        ...(x !== undefined && { left: Math.round(x) }),
        ...(y !== undefined && { top: Math.round(y) }),
        ...(width !== undefined && { width: Math.round(width) }),
        ...(height !== undefined && { height: Math.round(height) }),
      },
    });
  }

  async minimize(): Promise<void> {
    await this.#become('minimized');
    this.emit('minimize');
  }

  async restore(): Promise<void> {
    await this.#become('normal');
    this.emit('restore');
  }

  async setFullScreen(on: boolean): Promise<void> {
    if (on === this.isFullScreen) return;
    await this.#become(on ? 'fullscreen' : 'normal');
    this.emit('fullScreen', on);
  }

  async focus(): Promise<void> {
    if (this.#state === 'minimized') await this.restore();
    await this.page.session.send('Page.bringToFront');
  }

  setTitle(title: string): void {
    this.#title = title;
    this.#showTitle();
  }

  represent(_root: string | null, edited: boolean): void {
    this.#edited = edited;
    this.#showTitle();
  }

  async close(): Promise<void> {
    if (this.isDestroyed) return;
    await this.#browser.protocol.send('Target.closeTarget', { targetId: this.page.target }).catch(() => undefined);
    this.finish('closed');
  }

  finish(reason: PageEnd): void {
    if (this.isDestroyed) return;
    this.page.finish(reason);
    this.emit('closed');
  }

  /** The browser leaves one state only by way of the normal one. */
  async #become(state: WindowState): Promise<void> {
    if (state === this.#state) return;
    const { protocol } = this.#browser;
    const windowId = this.#id;
    if (this.#state !== 'normal') {
      await protocol.send('Browser.setWindowBounds', { windowId, bounds: { windowState: 'normal' } });
    }
    if (state !== 'normal')
      await protocol.send('Browser.setWindowBounds', { windowId, bounds: { windowState: state } });
    this.#state = state;
  }

  #showTitle(): void {
    const title = `${this.#edited ? '• ' : ''}${this.#title}`;
    void this.page.runScript(`document.title = ${JSON.stringify(title)}`).catch(() => undefined);
  }

  async #paint(color: string): Promise<void> {
    const source = `document.documentElement?.style.setProperty('background', ${JSON.stringify(color)})`;
    await this.page.session.send('Page.addScriptToEvaluateOnNewDocument', { source });
  }

  async #receiveState(state: { focused: boolean }): Promise<void> {
    if (state.focused !== this.#focused) {
      this.#focused = state.focused;
      this.emit(state.focused ? 'focus' : 'blur');
    }
    const before = this.#bounds;
    const now = await this.bounds().catch(() => before);
    if (!now) return;
    this.#bounds = now;
    if (!before) return;
    if (now.width !== before.width || now.height !== before.height) this.emit('resize', now);
    if (now.x !== before.x || now.y !== before.y) this.emit('move', now);
  }
}

const STATE_BINDING = 'velmoraWindowState';

/** Runs in the page: the browser has no events for a window's place, so the page tells when to look. */
function watchWindow(binding: string): void {
  const page = globalThis as unknown as WatchedPage;
  const tell = page[binding] as (state: string) => void;
  Reflect.deleteProperty(page, binding);
  let place = '';
  const look = () => {
    const now = `${page.document.hasFocus()} ${page.screenX} ${page.screenY} ${page.outerWidth} ${page.outerHeight}`;
    if (now !== place) tell(JSON.stringify({ focused: page.document.hasFocus() }));
    place = now;
  };
  for (const event of ['focus', 'blur', 'resize', 'DOMContentLoaded']) page.addEventListener(event, look);
  page.setInterval(look, 500); // a move has no event at all
}

interface WatchedPage {
  readonly [name: string]: unknown;
  readonly document: { hasFocus(): boolean };
  readonly screenX: number;
  readonly screenY: number;
  readonly outerWidth: number;
  readonly outerHeight: number;
  addEventListener(name: string, listener: () => void): void;
  setInterval(work: () => void, milliseconds: number): void;
}

/** A new window stands a little below and to the right of the one it came from. */
async function besides(near: Window | undefined): Promise<Partial<Bounds>> {
  if (!near || near.isDestroyed) return {};
  const { x, y, width, height } = await near.bounds();
  return { x: x + 24, y: y + 24, width, height };
}
