/**
 * One running browser, a child of the host. It ends when its control pipe does, so no host, however it dies, leaves a
 * browser behind.
 */
import { spawn, type ChildProcess, type StdioOptions } from 'node:child_process';
import type { Readable, Writable } from 'node:stream';
import type { Bounds } from '../desktop-shell.ts';
import { prepareProfile } from './profile.ts';
import { Protocol, type ProtocolSession } from './protocol.ts';
import { browserSwitches, newWindowSwitches, type BrowserOptions } from './switches.ts';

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

/** The control pipe takes the numbers 3 and 4. */
const CONTROLLED: StdioOptions = ['ignore', 'ignore', 'ignore', 'pipe', 'pipe'];

/** On Linux the words in fields for dates and times are in the language of this variable, whatever the switches say. */
const speaking = ({ language }: BrowserOptions): NodeJS.ProcessEnv => ({ ...process.env, LANGUAGE: language });

const WINDOW_PATIENCE = 30_000;
const END_PATIENCE = 3000;

export class Browser {
  /** Commands and events of the browser itself. */
  readonly control: ProtocolSession;
  /** Settles when the browser has ended, whatever the reason. */
  readonly gone: Promise<void>;
  readonly #options: BrowserOptions;
  readonly #process: ChildProcess;
  readonly #protocol: Protocol;
  /** The pages that were asked for and aren't there yet, by their addresses. */
  readonly #awaited = new Map<string, AwaitedPage>();
  /** Processes that are about to hand over the wish for a window. Without a browser each would become one itself. */
  readonly #wishes = new Set<ChildProcess>();
  #lastWindow = 0;
  #popup: Promise<unknown> = Promise.resolve();

  private constructor(options: BrowserOptions, child: ChildProcess) {
    this.#options = options;
    this.#process = child;
    this.#protocol = new Protocol(child.stdio[3] as Writable, child.stdio[4] as Readable);
    this.control = this.#protocol.browser;
    this.gone = new Promise((settle) => {
      child.once('exit', () => settle());
      child.once('error', () => settle());
    });
    void this.gone.then(() => {
      this.#protocol.close();
      for (const wish of this.#wishes) wish.kill('SIGKILL');
      for (const { fail } of this.#awaited.values()) fail(new Error('The browser is gone.'));
    });
  }

  static async start(options: BrowserOptions): Promise<Browser> {
    await prepareProfile(options.profile);
    const child = spawn(options.program, browserSwitches(options), {
      stdio: CONTROLLED,
      env: speaking(options),
      detached: process.platform !== 'win32', // Ctrl+C in a terminal is for the host, which may have questions first
    });
    const browser = new Browser(options, child);
    browser.control.on('Target.attachedToTarget', ({ sessionId, targetInfo }) => {
      void browser.#receivePage(sessionId, targetInfo.targetId, targetInfo.type, targetInfo.url);
    });
    try {
      const { origin, permissions } = options;
      await Promise.all([
        browser.control.send('Target.setAutoAttach', { autoAttach: true, waitForDebuggerOnStart: true, flatten: true }),
        browser.control.send('Target.setDiscoverTargets', { discover: true }),
        browser.control.send('Browser.setDownloadBehavior', { behavior: 'deny' }),
        browser.control.send('Browser.grantPermissions', { origin, permissions: [...permissions] as never }),
      ]);
    } catch (error) {
      await browser.close();
      throw new Error(`The browser ${options.program} did not start.`, { cause: error });
    }
    return browser;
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
      this.#options.headless ? this.#createTarget(marked, bounds, context) : this.#startApplicationWindow(marked),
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

  async close(): Promise<void> {
    this.#protocol.expectEnd();
    const patience = setTimeout(() => this.#process.kill('SIGKILL'), END_PATIENCE);
    await this.control.send('Browser.close').catch(() => undefined);
    await this.gone;
    clearTimeout(patience);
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

  #startApplicationWindow(address: string): Promise<void> {
    const wish = spawn(this.#options.program, newWindowSwitches(this.#options, address), {
      stdio: CONTROLLED,
      env: speaking(this.#options),
    });
    this.#wishes.add(wish);
    return new Promise((settle, fail) => {
      wish.once('error', fail);
      wish.once('exit', () => {
        this.#wishes.delete(wish);
        settle();
      });
    });
  }

  async #receivePage(sessionId: string, target: string, type: string, address: string): Promise<void> {
    const session = this.#protocol.open(sessionId);
    const start = () => session.send('Runtime.runIfWaitingForDebugger');
    const awaited = this.#awaited.get(address);
    if (awaited) awaited.settle({ target, session, browser: this.control, start });
    // A window that nobody asked for: a page tried to open it.
    else if (type === 'page')
      await this.control.send('Target.closeTarget', { targetId: target }).catch(() => undefined);
    else await start().catch(() => undefined);
  }
}
