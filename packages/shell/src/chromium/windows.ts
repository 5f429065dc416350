/**
 * The author's windows. They live in one browser, which starts with the first window and lives on without any; when it
 * dies, its windows are gone and the next one starts a new browser.
 */
import { setTimeout as wait } from 'node:timers/promises';
import type {
  Bounds,
  DisplayView,
  LaidPage,
  PageSource,
  Size,
  Window,
  WindowEvents,
  WindowOptions,
  Windows,
} from '../desktop-shell.ts';
import { Emitter } from '../emitter.ts';
import { tokens } from '../tokens.ts';
import { WindowClosedError } from '../window-closed.ts';
import type { SocketListener } from '../page-socket.ts';
import { followDisplays, seenDisplays } from './displays.ts';
import { watchHanging } from './hang-watch.ts';
import { KeptBrowser, type KeptBrowserOptions } from './kept-browser.ts';
import { ChromiumLaidPage } from './laid-page.ts';
import { ChromiumPage, type PageListener } from './page.ts';
import type { PageServer } from './page-server.ts';
import type { ProtocolSession } from './protocol.ts';
import { WindowFocus, type FocusClaimant } from './window-focus.ts';

/** Called with each new window while its page is still halted. */
export type OpeningListener = (window: Window, options: OpenedWindow) => Promise<void>;

/** The page of a window, or the whole text of one that has no file of its own. */
export type OpenedWindow = Omit<WindowOptions, 'page'> & { readonly page: PageSource | { readonly html: string } };

type WindowState = 'normal' | 'minimized' | 'maximized' | 'fullscreen';

const DEFAULT_SIZE = { width: 1200, height: 800 };

/** What a window shows until its page does. */
const GROUND = `${tokens} :root { background: var(--color-ground); }`;

export class ChromiumWindows implements Windows {
  readonly #headless: boolean;
  readonly #browser: KeptBrowser;
  readonly #server: PageServer;
  readonly #listenerOf: PageListener;
  readonly #onOpening: OpeningListener;
  readonly #portsOf: (page: LaidPage) => SocketListener;
  readonly #windows = new Set<ChromiumWindow>();
  readonly #focus = new WindowFocus();

  constructor(
    options: KeptBrowserOptions,
    server: PageServer,
    listenerOf: PageListener,
    onOpening: OpeningListener,
    portsOf: (page: LaidPage) => SocketListener,
  ) {
    this.#headless = options.headless;
    this.#browser = new KeptBrowser(options);
    this.#server = server;
    this.#listenerOf = listenerOf;
    this.#onOpening = onOpening;
    this.#portsOf = portsOf;
  }

  async open(options: OpenedWindow): Promise<Window> {
    const focused = options.focus === false ? this.focused() : undefined;
    const browser = await this.#browser.started();
    const bounds = { ...DEFAULT_SIZE, ...(await besides(options.near)), ...options.bounds };
    const opener = options.openedBy?.page as ChromiumPage | undefined;
    const fresh = opener
      ? await browser.openPopup(opener.session, opener.target, { x: 0, y: 0, ...bounds })
      : await browser.openWindow(this.#server.emptyAddress, bounds);
    const page = new ChromiumPage(fresh, this.#server, this.#listenerOf);
    const window = new ChromiumWindow(
      browser.control,
      page,
      options.title,
      this.#focus,
      this.#headless,
      async (source) => {
        const laid = new ChromiumLaidPage(page, this.#server, this.#portsOf);
        await laid.open(source);
        return laid;
      },
    );
    this.#windows.add(window);
    window.on('closed', () => this.#windows.delete(window));
    try {
      const prepared = [page.prepare(), window.prepare(options), this.#onOpening(window, options)];
      if (opener) prepared.push(page.darken(), fresh.start());
      await Promise.all(prepared);
      if (!opener) {
        if (!this.#headless) await window.place(bounds); // the running browser heeds no size on its command line
        await fresh.start();
      }
      await ('html' in options.page ? page.loadText(options.page.html) : page.load(options.page));
      // The system gives it to every new window. The one that had it may have closed meanwhile.
      await focused?.focus().catch(() => undefined);
    } catch (error) {
      if (window.isDestroyed) throw new WindowClosedError({ cause: error });
      await window.close();
      throw error;
    }
    return window;
  }

  all(): readonly Window[] {
    return [...this.#windows];
  }

  focused(): Window | undefined {
    return [...this.#windows].find((window) => window.isFocused);
  }

  /** Starts the browser ahead of the first window, while the host is still busy with other things. */
  warmUp(): void {
    this.#browser.started().catch(() => undefined); // the first window tells what is wrong
  }

  close(): Promise<void> {
    return this.#browser.close();
  }
}

class ChromiumWindow extends Emitter<WindowEvents> implements Window, FocusClaimant {
  readonly page: ChromiumPage;
  readonly lay: (source: PageSource) => Promise<LaidPage>;
  readonly #browser: ProtocolSession;
  #id = 0;
  #title: string;
  #edited = false;
  /** Whether the page says that it has the focus, and whether the window has it. */
  #claimsFocus: boolean;
  #focused = false;
  readonly #focus: WindowFocus;
  /** What was seen last. */
  #state: WindowState = 'normal';
  #bounds: Bounds | undefined;
  #devTools: string | undefined;

  constructor(
    browser: ProtocolSession,
    page: ChromiumPage,
    title: string,
    focus: WindowFocus,
    headless: boolean,
    lay: (source: PageSource) => Promise<LaidPage>,
  ) {
    super();
    this.#browser = browser;
    this.page = page;
    this.#title = title;
    this.#focus = focus;
    this.#claimsFocus = headless;
    this.lay = lay;
    page.on('gone', () => {
      if (!page.isDestroyed) return;
      focus.drop(this);
      this.emit('closed');
    });
  }

  get isDestroyed(): boolean {
    return this.page.isDestroyed;
  }
  get isFocused(): boolean {
    return this.#focused && !this.isDestroyed;
  }
  get claimsFocus(): boolean {
    return this.#claimsFocus;
  }
  get isVisible(): boolean {
    return this.#state !== 'minimized' && !this.isDestroyed;
  }
  get isFullScreen(): boolean {
    return this.#state === 'fullscreen';
  }

  /** The system shows the window already: it has its title, and its colour unless it opens dark. */
  async prepare({ focus = true, openedBy }: OpenedWindow): Promise<void> {
    const { session, target } = this.page;
    this.#showTitle();
    if (!openedBy) void this.page.insertStyle(GROUND).catch(() => undefined);
    if (focus) this.#focus.bringForward(this);
    else this.#focus.addBehind(this);
    session.on('Page.javascriptDialogOpening', ({ type }) => {
      if (type === 'beforeunload' && !this.page.isLoading) this.emit('closeAsked');
    });
    session.on('Runtime.bindingCalled', ({ name, payload }) => {
      if (name === STATE_BINDING) void this.#hearState(JSON.parse(payload) as { focused: boolean });
    });
    this.page.on('loaded', () => void this.#greet().catch(() => undefined));
    watchHanging(this.page, (over) => this.emit('hang', over));
    const { windowId } = await this.#browser.send('Browser.getWindowForTarget', { targetId: target });
    this.#id = windowId;
    await Promise.all([
      session.send('Runtime.enable'),
      session.send('Runtime.addBinding', { name: STATE_BINDING }),
      session.send('Page.addScriptToEvaluateOnNewDocument', {
        source: `(${watchWindow})(${JSON.stringify(STATE_BINDING)})`,
      }),
      focus ? session.send('Page.bringToFront') : undefined,
    ]);
  }

  async bounds(): Promise<Bounds> {
    return (await this.#look()).bounds;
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
    await this.#browser.send('Browser.setWindowBounds', {
      windowId: this.#id,
      bounds: {
        ...(x !== undefined && { left: Math.round(x) }),
        ...(y !== undefined && { top: Math.round(y) }),
        ...(width !== undefined && { width: Math.round(width) }),
        ...(height !== undefined && { height: Math.round(height) }),
      },
    });
  }

  /** Gives a new window its bounds. One that its display has no room for fills that. */
  async place(bounds: Partial<Bounds> & Size): Promise<void> {
    const room = (await this.page.runScript('({ width: screen.availWidth, height: screen.availHeight })')) as Size;
    if (bounds.width < room.width && bounds.height < room.height) await this.setBounds(bounds);
    else await this.#become('maximized');
  }

  minimize(): Promise<void> {
    return this.#become('minimized');
  }

  restore(): Promise<void> {
    return this.#become('normal');
  }

  setFullScreen(on: boolean): Promise<void> {
    return on || this.isFullScreen ? this.#become(on ? 'fullscreen' : 'normal') : Promise.resolve();
  }

  async focus(): Promise<void> {
    if ((await this.#look()).state === 'minimized') await this.restore();
    await this.page.session.send('Page.bringToFront');
    this.#focus.bringForward(this);
  }

  /** Called by what knows all windows. */
  setFocused(focused: boolean): void {
    if (focused === this.#focused) return;
    this.#focused = focused;
    this.emit(focused ? 'focus' : 'blur');
  }

  setTitle(title: string): void {
    this.#title = title;
    this.#showTitle();
  }

  represent(_root: string | null, edited: boolean): void {
    this.#edited = edited;
    this.#showTitle();
  }

  async toggleDevTools(): Promise<void> {
    const [send, open] = [this.#browser.send.bind(this.#browser), this.#devTools];
    this.#devTools = undefined;
    const isClosed = open && (await send('Target.closeTarget', { targetId: open }).catch(() => undefined));
    if (isClosed) return; // else its author has closed it already
    const name = 'Target.openDevTools' as 'Target.createTarget'; // the types don't know it yet
    const { targetId } = await send(name, { targetId: this.page.target } as never);
    this.#devTools = targetId;
  }

  displays(): Promise<DisplayView> {
    return seenDisplays(this.page);
  }

  followDisplays(changed: (view: DisplayView) => void): Promise<DisplayView> {
    return followDisplays(this.page, changed);
  }

  close(): Promise<void> {
    return this.page.close();
  }

  /** Each page that loads here needs the window's title, and the touch without which it would close unasked. */
  async #greet(): Promise<void> {
    this.#showTitle();
    if (this.page.end === 'crashed') await this.page.session.send('Page.bringToFront'); // it took the keyboard along
    await this.page.runScript('void 0', { userGesture: true });
  }

  #showTitle(): void {
    const title = `${this.#edited ? '• ' : ''}${this.#title}`;
    void this.page.runScript(`document.title = ${JSON.stringify(title)}`).catch(() => undefined);
  }

  /** The browser leaves one state only by way of the normal one. */
  async #become(state: WindowState): Promise<void> {
    const { state: before } = await this.#look();
    if (state === before) return;
    if (before !== 'normal') await this.#enter('normal');
    if (state !== 'normal') await this.#enter(state);
  }

  /** The system's window manager takes its time, and may refuse. */
  async #enter(windowState: WindowState): Promise<void> {
    await this.#browser.send('Browser.setWindowBounds', { windowId: this.#id, bounds: { windowState } });
    for (let looks = 0; looks < 50 && (await this.#look()).state !== windowState; looks += 1) await wait(10);
  }

  async #hearState({ focused }: { focused: boolean }): Promise<void> {
    if (focused !== this.#claimsFocus) {
      this.#claimsFocus = focused;
      if (focused) this.#focus.bringForward(this);
      else this.#focus.settle();
    }
    await this.#look().catch(() => undefined); // it has just closed
  }

  /** Author and window manager change a window too, so the browser is asked, and what is new is told. */
  async #look(): Promise<{ readonly state: WindowState; readonly bounds: Bounds }> {
    const { bounds: found } = await this.#browser.send('Browser.getWindowBounds', { windowId: this.#id });
    const { left: x = 0, top: y = 0, width = 0, height = 0, windowState: state = 'normal' } = found;
    const bounds = { x, y, width, height };
    const [stateBefore, before] = [this.#state, this.#bounds ?? bounds];
    this.#state = state;
    if (state !== stateBefore) {
      if (state === 'minimized') this.emit('minimize');
      if (stateBefore === 'minimized') this.emit('restore');
      if (state === 'fullscreen' || stateBefore === 'fullscreen') this.emit('fullScreen', state === 'fullscreen');
    }
    if (state === 'minimized') return { state, bounds };
    this.#bounds = bounds;
    if (width !== before.width || height !== before.height) this.emit('resize', bounds);
    if (x !== before.x || y !== before.y) this.emit('move', bounds);
    return { state, bounds };
  }
}

const STATE_BINDING = 'velmoraWindowState';

/** Runs in the page: the browser has no events for a window's place, so the page tells when to look. */
function watchWindow(binding: string): void {
  const page = globalThis as unknown as WatchedPage;
  const tell = page[binding] as (state: string) => void;
  Reflect.deleteProperty(page, binding);
  if (page !== page.top) return; // a frame has the focus for itself, or not
  let seen = '';
  const look = () => {
    const { document, screenX, screenY, outerWidth, outerHeight } = page;
    const focused = document.hasFocus();
    const now = [focused, document.visibilityState, screenX, screenY, outerWidth, outerHeight].join(' ');
    if (now !== seen) tell(JSON.stringify({ focused }));
    seen = now;
  };
  for (const event of ['focus', 'blur', 'resize', 'visibilitychange', 'DOMContentLoaded']) {
    page.addEventListener(event, look);
  }
  page.setInterval(look, 500); // a move has no event at all
}

interface WatchedPage {
  readonly [name: string]: unknown;
  readonly top: unknown;
  readonly document: { hasFocus(): boolean; readonly visibilityState: string };
  readonly screenX: number;
  readonly screenY: number;
  readonly outerWidth: number;
  readonly outerHeight: number;
  addEventListener(name: string, listener: () => void): void;
  setInterval(work: () => void, milliseconds: number): void;
}

/** A new window stands a little below and to the right of the one it came from. */
async function besides(near: Window | undefined): Promise<Partial<Bounds>> {
  const bounds = await near?.bounds().catch(() => undefined); // it is closing, or opening itself
  return bounds ? { ...bounds, x: bounds.x + 24, y: bounds.y + 24 } : {};
}
