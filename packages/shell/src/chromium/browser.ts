/** One running browser as an application has it: its windows, and what they may do. */
import type { Bounds } from '../desktop-shell.ts';
import { BrowserProcess } from './browser-process.ts';
import type { ProtocolSession } from './protocol.ts';
import type { BrowserOptions } from './switches.ts';

/** A page that the browser made, halted before its first script until `start` is called. */
export interface FreshPage {
  readonly target: string;
  readonly session: ProtocolSession;
  /** The browser itself. */
  readonly browser: ProtocolSession;
  start(): Promise<void>;
}

interface AwaitedPage {
  readonly settle: (page: FreshPage) => void;
  readonly fail: (error: Error) => void;
}

const WINDOW_PATIENCE = 30_000;

export class Browser {
  /** Commands and events of the browser itself. */
  readonly control: ProtocolSession;
  /** Settles when the browser has ended, whatever the reason. */
  readonly gone: Promise<void>;
  readonly #options: BrowserOptions;
  readonly #process: BrowserProcess;
  /** The pages that were asked for and aren't there yet, by their addresses. */
  readonly #awaited = new Map<string, AwaitedPage>();
  #lastWindow = 0;
  #popup: Promise<unknown> = Promise.resolve();

  protected constructor(options: BrowserOptions, process: BrowserProcess, control: ProtocolSession) {
    this.#options = options;
    this.#process = process;
    this.control = control;
    this.gone = process.gone;
    void this.gone.then(() => {
      for (const { fail } of this.#awaited.values()) fail(new Error('The browser is gone.'));
    });
  }

  static async start(options: BrowserOptions): Promise<Browser> {
    const process = await BrowserProcess.start(options);
    const browser = new Browser(options, process, process.protocol.browser);
    await browser.prepare();
    return browser;
  }

  protected async prepare(): Promise<void> {
    this.control.on('Target.attachedToTarget', ({ sessionId, targetInfo }) => {
      void this.#receivePage(sessionId, targetInfo.targetId, targetInfo.type, targetInfo.url);
    });
    try {
      const { origin, permissions } = this.#options;
      await Promise.all([
        this.control.send('Target.setAutoAttach', { autoAttach: true, waitForDebuggerOnStart: true, flatten: true }),
        this.control.send('Target.setDiscoverTargets', { discover: true }),
        this.control.send('Browser.setDownloadBehavior', { behavior: 'deny' }),
        this.control.send('Browser.grantPermissions', { origin, permissions: [...permissions] as never }),
      ]);
    } catch (error) {
      await this.close();
      throw new Error(`The browser ${this.#options.program} did not start.`, { cause: error });
    }
  }

  /**
   * A new window with one page. It shows the address, which must be an empty one of our own: the page is told by a mark
   * on it, since nothing else says which command a page came from.
   *
   * @param context the storage that the page gets, when it isn't the one that all share
   */
  async openWindow(address: string, bounds: Partial<Bounds>, context?: string): Promise<FreshPage> {
    this.#lastWindow += 1;
    const marked = `${address}#${this.#lastWindow}`;
    return this.#announced(marked, () =>
      this.#options.headless ? this.#createTarget(marked, bounds, context) : this.#process.startWindow(marked),
    );
  }

  /**
   * A window that a page opens, at once and on any display. Its page is told without an address, so one opens after the
   * other. It answers nothing before `start`, which must follow the first commands without waiting for them.
   */
  openPopup(opener: ProtocolSession, frame: string, bounds: Bounds): Promise<FreshPage> {
    const opened = this.#popup.then(() => this.#openPopup(opener, frame, bounds));
    this.#popup = opened.catch(() => undefined);
    return opened;
  }

  async #openPopup(opener: ProtocolSession, frameId: string, { x, y, width, height }: Bounds): Promise<FreshPage> {
    const places = Object.entries({ left: x, top: y, width, height }).map(([name, at]) => `${name}=${Math.round(at)}`);
    return this.#announced('', async () => {
      // In a world of its own, since pages of ours open no windows.
      const world = await opener.send('Page.createIsolatedWorld', { frameId, worldName: 'velmoraWindows' });
      await opener.send('Runtime.evaluate', {
        expression: `void open('', '', ${JSON.stringify(['popup', 'noopener', ...places].join())})`,
        contextId: world.executionContextId,
        userGesture: true,
      });
    });
  }

  /** The page that is announced under an address, once it was asked for. */
  async #announced(address: string, ask: () => Promise<void>): Promise<FreshPage> {
    let patience: NodeJS.Timeout | undefined;
    const page = new Promise<FreshPage>((settle, fail) => {
      this.#awaited.set(address, { settle, fail });
      patience = setTimeout(() => fail(new Error('The browser opened no window.')), WINDOW_PATIENCE);
      ask().catch(fail);
    });
    try {
      return await page;
    } finally {
      clearTimeout(patience);
      this.#awaited.delete(address);
    }
  }

  close(): Promise<void> {
    return this.#process.close();
  }

  async #createTarget(address: string, bounds: Partial<Bounds>, context?: string): Promise<void> {
    await this.control.send('Target.createTarget', {
      url: address,
      newWindow: true,
      ...(bounds.width !== undefined && { width: Math.round(bounds.width) }),
      ...(bounds.height !== undefined && { height: Math.round(bounds.height) }),
      ...(bounds.x !== undefined && { left: Math.round(bounds.x) }),
      ...(bounds.y !== undefined && { top: Math.round(bounds.y) }),
      ...(context !== undefined && { browserContextId: context }),
    });
  }

  async #receivePage(sessionId: string, target: string, type: string, address: string): Promise<void> {
    const session = this.#process.protocol.open(sessionId);
    const start = () => session.send('Runtime.runIfWaitingForDebugger');
    const awaited = this.#awaited.get(address);
    if (awaited) awaited.settle({ target, session, browser: this.control, start });
    // A window that nobody asked for: a page tried to open it.
    else if (type === 'page')
      await this.control.send('Target.closeTarget', { targetId: target }).catch(() => undefined);
    else await start().catch(() => undefined);
  }
}
