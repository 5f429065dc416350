/**
 * Hidden pages: they paint slides for pictures, PDF pages and movies, and measure. They live in a headless browser of
 * their own, the painter, each in a window of its own, since pages that share one can't be captured.
 */
import type { HiddenPage, HiddenPageOptions, HiddenPages, HiddenPagesEvents, PageEnd, Size } from '../desktop-shell.ts';
import { Emitter } from '../emitter.ts';
import { Browser, type FreshPage } from './browser.ts';
import { ChromiumPage, type PageListener } from './page.ts';
import type { PageServer } from './page-server.ts';
import type { BrowserOptions } from './switches.ts';

/** A proxy that answers nothing: port 9 discards. `<-loopback>` sends even this computer's own names there. */
const NO_NETWORK = { proxyServer: 'http://127.0.0.1:9', proxyBypassList: '<-loopback>' };

const CSS_PIXELS_IN_AN_INCH = 96;

export class ChromiumHiddenPages extends Emitter<HiddenPagesEvents> implements HiddenPages {
  readonly #options: BrowserOptions;
  readonly #server: PageServer;
  readonly #listenerOf: PageListener;
  readonly #pages = new Set<PaintedPage>();
  #browser: Promise<Browser> | undefined;

  constructor(options: BrowserOptions, server: PageServer, listenerOf: PageListener) {
    super();
    this.#options = options;
    this.#server = server;
    this.#listenerOf = listenerOf;
  }

  async open({ size, transparent = false, source, sandbox = false }: HiddenPageOptions): Promise<HiddenPage> {
    const browser = await this.#startedBrowser();
    const context = sandbox ? await this.#storageApart(browser) : undefined;
    const fresh = await (context === undefined
      ? browser.openWindow('about:blank', size)
      : browser.openApart(context, size));
    const page = new PaintedPage(fresh, this.#server, this.#listenerOf, async () => {
      await browser.protocol.send('Target.closeTarget', { targetId: fresh.target }).catch(() => undefined);
      if (context === undefined) return;
      await browser.protocol.send('Target.disposeBrowserContext', { browserContextId: context }).catch(() => undefined);
    });
    this.#pages.add(page);
    page.on('gone', () => this.#pages.delete(page));
    try {
      await page.prepare();
      await page.setContentSize(size);
      if (transparent) await page.clearBackground();
      await fresh.start();
      await ('html' in source ? page.loadText(source.html) : page.load(source));
    } catch (error) {
      await page.close();
      throw error;
    }
    return page;
  }

  async close(): Promise<void> {
    const browser = await this.#browser?.catch(() => undefined);
    this.#browser = undefined;
    await browser?.close();
  }

  async #storageApart(browser: Browser): Promise<string> {
    const { browserContextId } = await browser.protocol.send('Target.createBrowserContext', NO_NETWORK);
    return browserContextId;
  }

  #startedBrowser(): Promise<Browser> {
    if (this.#browser) return this.#browser;
    const started = Browser.start({ ...this.#options, headless: true }).then((browser) => {
      void browser.gone.then(() => {
        if (this.#browser === started) this.#browser = undefined;
        this.#end(() => true, 'browser-gone');
      });
      browser.protocol.on('Target.targetDestroyed', ({ targetId }) =>
        this.#end((page) => page.target === targetId, 'closed'),
      );
      browser.protocol.on('Target.targetCrashed', ({ targetId }) =>
        this.#end((page) => page.target === targetId, 'crashed'),
      );
      this.#watchGpu(browser);
      return browser;
    });
    this.#browser = started;
    started.catch(() => {
      if (this.#browser === started) this.#browser = undefined;
    });
    return started;
  }

  #end(ended: (page: PaintedPage) => boolean, reason: PageEnd): void {
    for (const page of this.#pages) if (ended(page)) page.finish(reason);
  }

  /** The browser has no event for it, but its GPU process gets a new number. */
  #watchGpu(browser: Browser): void {
    let known: number | undefined;
    const look = async () => {
      const { processInfo } = await browser.protocol.send('SystemInfo.getProcessInfo');
      const now = processInfo.find(({ type }) => type === 'GPU')?.id;
      if (known !== undefined && now !== undefined && now !== known) this.emit('gpuRestarted');
      known = now ?? known;
    };
    const timer = setInterval(() => void look().catch(() => undefined), 1000);
    timer.unref();
    void browser.gone.then(() => clearInterval(timer));
  }
}

class PaintedPage extends ChromiumPage implements HiddenPage {
  readonly #closeTarget: () => Promise<void>;
  #size: Size = { width: 1, height: 1 };

  constructor(fresh: FreshPage, server: PageServer, listenerOf: PageListener, closeTarget: () => Promise<void>) {
    super(fresh, server, listenerOf);
    this.#closeTarget = closeTarget;
  }

  async setContentSize({ width, height }: Size): Promise<void> {
    this.#size = { width, height };
    await this.session.send('Emulation.setDeviceMetricsOverride', {
      width,
      height,
      deviceScaleFactor: 1,
      mobile: false,
    });
  }

  async clearBackground(): Promise<void> {
    await this.session.send('Emulation.setDefaultBackgroundColorOverride', { color: { r: 0, g: 0, b: 0, a: 0 } });
  }

  async frame(): Promise<Uint8Array> {
    // The first picture can come before the fonts, and a frame is painted only after the one that laid it out.
    await this.runScript(`document.fonts.ready.then(() => new Promise((painted) =>
      requestAnimationFrame(() => requestAnimationFrame(() => painted()))))`);
    const { data } = await this.session.send('Page.captureScreenshot', {
      format: 'png',
      clip: { x: 0, y: 0, ...this.#size, scale: 1 },
    });
    return Buffer.from(data, 'base64');
  }

  async pdf({ width, height }: Size): Promise<Uint8Array> {
    await this.runScript("document.title ||= 'VelMora'"); // else the file is titled with the page's secret address
    const { data } = await this.session.send('Page.printToPDF', {
      preferCSSPageSize: true,
      printBackground: true,
      paperWidth: width / CSS_PIXELS_IN_AN_INCH,
      paperHeight: height / CSS_PIXELS_IN_AN_INCH,
      marginTop: 0,
      marginRight: 0,
      marginBottom: 0,
      marginLeft: 0,
      pageRanges: '1',
    });
    return Buffer.from(data, 'base64');
  }

  async close(): Promise<void> {
    if (this.isDestroyed) return;
    await this.#closeTarget();
    this.finish('closed');
  }
}
