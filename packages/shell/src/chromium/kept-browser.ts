/** A browser that is there whenever it is needed: it starts with the first call, and anew when it has died. */
import { Browser } from './browser.ts';
import type { BrowserOptions } from './switches.ts';

export interface KeptBrowserOptions extends BrowserOptions {
  /** Gives another browser than a new one. */
  readonly startBrowser?: ((options: BrowserOptions) => Promise<Browser>) | undefined;
}

export class KeptBrowser {
  readonly #options: KeptBrowserOptions;
  readonly #onStart: (browser: Browser) => void;
  #running: Promise<Browser> | undefined;
  #isClosed = false;
  /** A browser that no longer answers may still hold the profile for a moment. */
  #profileFree: Promise<void> = Promise.resolve();

  constructor(options: KeptBrowserOptions, onStart: (browser: Browser) => void = () => undefined) {
    this.#options = options;
    this.#onStart = onStart;
  }

  started(): Promise<Browser> {
    if (this.#isClosed) return Promise.reject(new Error('The browsers have ended.'));
    if (this.#running) return this.#running;
    const running = this.#profileFree.then(() => (this.#options.startBrowser ?? Browser.start)(this.#options));
    const forget = () => {
      if (this.#running === running) this.#running = undefined;
    };
    running.then((browser) => {
      this.#profileFree = browser.gone;
      browser.control.on('end', forget);
      this.#onStart(browser);
    }, forget);
    this.#running = running;
    return running;
  }

  async close(): Promise<void> {
    this.#isClosed = true;
    const browser = await this.#running?.catch(() => undefined);
    await browser?.close();
  }
}
