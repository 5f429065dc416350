/**
 * One running browser, a child of the host. It ends when its control pipe does, so no host, however it dies, leaves a
 * browser behind.
 */
import { spawn, type ChildProcess } from 'node:child_process';
import { mkdir } from 'node:fs/promises';
import type { Readable, Writable } from 'node:stream';
import type { Bounds } from '../desktop-shell.ts';
import { Protocol, type ProtocolSession } from './protocol.ts';
import { browserSwitches, rootSwitches, type BrowserOptions } from './switches.ts';

/** A page that the browser made, halted before its first script until `start` is called. */
export interface FreshPage {
  readonly target: string;
  readonly session: ProtocolSession;
  start(): Promise<void>;
}

export class Browser {
  readonly protocol: Protocol;
  /** Settles when the browser has ended, whatever the reason. */
  readonly gone: Promise<void>;
  readonly #options: BrowserOptions;
  readonly #process: ChildProcess;
  #awaited: ((page: FreshPage) => void) | undefined;
  #opening: Promise<unknown> = Promise.resolve();

  private constructor(options: BrowserOptions, child: ChildProcess) {
    this.#options = options;
    this.#process = child;
    this.protocol = new Protocol(child.stdio[3] as Writable, child.stdio[4] as Readable);
    this.gone = new Promise((settle) => {
      child.once('exit', () => settle());
      child.once('error', () => settle());
    });
    void this.gone.then(() => this.protocol.close('The browser is gone.'));
  }

  static async start(options: BrowserOptions): Promise<Browser> {
    await mkdir(options.profile, { recursive: true, mode: 0o700 });
    const child = spawn(options.program, browserSwitches(options), {
      stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe'],
    });
    const browser = new Browser(options, child);
    browser.protocol.on('Target.attachedToTarget', ({ sessionId, targetInfo }) => {
      void browser.#receivePage(sessionId, targetInfo.targetId, targetInfo.type, targetInfo.openerId);
    });
    try {
      await browser.protocol.send('Target.setAutoAttach', {
        autoAttach: true,
        waitForDebuggerOnStart: true,
        flatten: true,
      });
      await browser.protocol.send('Target.setDiscoverTargets', { discover: true });
    } catch {
      throw new Error(`The browser ${options.program} did not start.`);
    }
    return browser;
  }

  /** A new window with one page that shows the address, which must be an address of our own. */
  openWindow(address: string, bounds: Partial<Bounds>): Promise<FreshPage> {
    return this.#next(async () => {
      if (this.#options.headless) await this.#createTarget(address, bounds);
      else this.#startApplicationWindow(address);
    });
  }

  /** A page in a storage of its own, in a window of its own. */
  openApart(context: string, bounds: Partial<Bounds>): Promise<FreshPage> {
    return this.#next(() => this.#createTarget('about:blank', bounds, context));
  }

  async close(): Promise<void> {
    await this.protocol.send('Browser.close').catch(() => undefined);
    const patience = setTimeout(() => this.#process.kill('SIGKILL'), 3000);
    await this.gone;
    clearTimeout(patience);
  }

  /**
   * Nothing tells which command a new page belongs to, so windows are opened one after the other and the next page is
   * the one asked for.
   */
  #next(open: () => Promise<void>): Promise<FreshPage> {
    const page = this.#opening.then(async () => {
      const arrival = new Promise<FreshPage>((settle) => (this.#awaited = settle));
      await open();
      const ended = this.gone.then(() => Promise.reject(new Error('The browser is gone.')));
      return Promise.race([arrival, ended]);
    });
    this.#opening = page.catch(() => undefined);
    return page;
  }

  async #createTarget(address: string, bounds: Partial<Bounds>, context?: string): Promise<void> {
    await this.protocol.send('Target.createTarget', {
      url: address,
      newWindow: true,
      ...(bounds.width !== undefined && { width: Math.round(bounds.width) }),
      ...(bounds.height !== undefined && { height: Math.round(bounds.height) }),
      ...(bounds.x !== undefined && { left: Math.round(bounds.x) }),
      ...(bounds.y !== undefined && { top: Math.round(bounds.y) }),
      ...(context !== undefined && { browserContextId: context }),
    });
  }

  /**
   * A window without tabs and address field comes from starting the program once more with the same profile: that
   * process hands the wish to the running browser and ends.
   */
  #startApplicationWindow(address: string): void {
    const words = [`--user-data-dir=${this.#options.profile}`, `--app=${address}`, ...rootSwitches()];
    spawn(this.#options.program, words, { stdio: 'ignore' }).on('error', () => undefined);
  }

  async #receivePage(sessionId: string, target: string, type: string, opener: string | undefined): Promise<void> {
    const session = this.protocol.session(sessionId);
    const start = () => session.send('Runtime.runIfWaitingForDebugger');
    if (type !== 'page') {
      await start().catch(() => undefined);
      return;
    }
    const settle = opener === undefined ? this.#awaited : undefined;
    if (!settle) {
      // Nobody asked for this window: a page tried to open it.
      await this.protocol.send('Target.closeTarget', { targetId: target }).catch(() => undefined);
      return;
    }
    this.#awaited = undefined;
    settle({ target, session, start });
  }
}
