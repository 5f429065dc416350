/**
 * A browser whose process outlives the application, for tests: most of them begin with a new application, and each would
 * start two browsers. The application has a session of its own, and can't tell the difference.
 */
import { setTimeout as wait } from 'node:timers/promises';
import { Browser } from './browser.ts';
import type { BrowserProcess } from './browser-process.ts';
import type { BrowserOptions } from './switches.ts';

const CLOSE_PATIENCE = 2000;

export class LentBrowser extends Browser {
  override readonly gone: Promise<void>;
  readonly #lender: BrowserProcess;
  readonly #onReturn: () => void;

  private constructor(options: BrowserOptions, lender: BrowserProcess, session: string, onReturn: () => void) {
    const control = lender.protocol.open(session);
    super(options, lender, control);
    this.#lender = lender;
    this.#onReturn = onReturn;
    this.gone = new Promise((settle) => void control.on('end', () => settle()));
  }

  /** @param onReturn called when the next application may have the browser; never after one that took harm */
  static async of(lender: BrowserProcess, options: BrowserOptions, onReturn: () => void): Promise<LentBrowser> {
    const { sessionId } = await lender.protocol.browser.send('Target.attachToBrowserTarget');
    const browser = new LentBrowser(options, lender, sessionId, onReturn);
    await browser.prepare();
    return browser;
  }

  /** Closes every page. What else the application had changed in the browser goes with its session. */
  override async close(): Promise<void> {
    try {
      const { browser } = this.#lender.protocol;
      await this.#closePages();
      const { browserContextIds } = await browser.send('Target.getBrowserContexts');
      await Promise.all(
        browserContextIds.map((browserContextId) => browser.send('Target.disposeBrowserContext', { browserContextId })),
      );
      await browser.send('Target.detachFromTarget', { sessionId: this.control.id! });
    } catch {
      await this.#lender.close();
      return;
    }
    this.#onReturn();
  }

  async #closePages(): Promise<void> {
    const { browser } = this.#lender.protocol;
    const end = performance.now() + CLOSE_PATIENCE;
    for (;;) {
      const { targetInfos } = await browser.send('Target.getTargets');
      const pages = targetInfos.filter(({ type }) => type === 'page');
      if (pages.length === 0) return;
      if (performance.now() > end) throw new Error('A page doesn’t close.');
      await Promise.all(
        pages.map(({ targetId }) => browser.send('Target.closeTarget', { targetId }).catch(() => undefined)),
      );
      await wait(10);
    }
  }
}
