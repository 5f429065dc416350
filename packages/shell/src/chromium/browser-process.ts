/**
 * The program of a browser, a child of the host. It ends when its control pipe does, so no host, however it dies,
 * leaves a browser behind.
 */
import { spawn, type ChildProcess, type StdioOptions } from 'node:child_process';
import type { Readable, Writable } from 'node:stream';
import { prepareProfile } from './profile.ts';
import { Protocol } from './protocol.ts';
import { browserSwitches, newWindowSwitches, type BrowserOptions } from './switches.ts';

/** The control pipe takes the numbers 3 and 4. */
const CONTROLLED: StdioOptions = ['ignore', 'ignore', 'ignore', 'pipe', 'pipe'];

/** On Linux the words in fields for dates and times are in the language of this variable, whatever the switches say. */
const speaking = ({ language }: BrowserOptions): NodeJS.ProcessEnv => ({ ...process.env, LANGUAGE: language });

const END_PATIENCE = 3000;

export class BrowserProcess {
  readonly protocol: Protocol;
  /** Settles when the browser has ended, whatever the reason. */
  readonly gone: Promise<void>;
  readonly #options: BrowserOptions;
  readonly #child: ChildProcess;
  /** Processes that are about to hand over the wish for a window. Without a browser each would become one itself. */
  readonly #wishes = new Set<ChildProcess>();

  private constructor(options: BrowserOptions, child: ChildProcess) {
    this.#options = options;
    this.#child = child;
    this.protocol = new Protocol(child.stdio[3] as Writable, child.stdio[4] as Readable);
    this.gone = new Promise((settle) => {
      child.once('exit', () => settle());
      child.once('error', () => settle());
    });
    void this.gone.then(() => {
      this.protocol.close();
      for (const wish of this.#wishes) wish.kill('SIGKILL');
    });
  }

  static async start(options: BrowserOptions): Promise<BrowserProcess> {
    await prepareProfile(options.profile, options.language);
    const child = spawn(options.program, browserSwitches(options), {
      stdio: CONTROLLED,
      env: speaking(options),
      detached: process.platform !== 'win32', // Ctrl+C in a terminal is for the host, which may have questions first
    });
    return new BrowserProcess(options, child);
  }

  /** Has the browser open a window without tabs and address field. Settles once the wish is handed over. */
  startWindow(address: string): Promise<void> {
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

  async close(): Promise<void> {
    this.protocol.expectEnd();
    const patience = setTimeout(() => this.#child.kill('SIGKILL'), END_PATIENCE);
    await this.protocol.browser.send('Browser.close').catch(() => undefined);
    await this.gone;
    clearTimeout(patience);
  }
}
