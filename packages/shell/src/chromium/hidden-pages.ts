/**
 * Hidden pages: they paint slides for pictures, PDF pages and movies, and measure. They live in a headless browser of
 * their own, the painter, each in a window of its own, since pages that share one can't be captured.
 */
import type {
  HiddenPage,
  HiddenPageOptions,
  HiddenPages,
  HiddenPagesEvents,
  PictureFormat,
  Size,
} from '../desktop-shell.ts';
import { Emitter } from '../emitter.ts';
import type { Browser } from './browser.ts';
import { KeptBrowser, type KeptBrowserOptions } from './kept-browser.ts';
import { watchMemory } from './memory-guard.ts';
import { ChromiumPage, type PageListener } from './page.ts';
import type { PageServer } from './page-server.ts';

/** A proxy that answers nothing: port 9 discards. `<-loopback>` sends even this computer's own names there. */
const NO_NETWORK = { proxyServer: 'http://127.0.0.1:9', proxyBypassList: '<-loopback>' };

const CSS_PIXELS_IN_AN_INCH = 96;

/** Of larger pictures Chromium may leave the lower part empty, without a word. */
const MOST_PIXELS = 8192 * 8192;

const JPEG_QUALITY = 85;

/** In bytes. While a larger part is read, nothing else happens in the host. */
const STREAM_PART = 1 << 20;

export class ChromiumHiddenPages extends Emitter<HiddenPagesEvents> implements HiddenPages {
  readonly #browser: KeptBrowser;
  readonly #server: PageServer;
  readonly #listenerOf: PageListener;

  constructor(options: KeptBrowserOptions, server: PageServer, listenerOf: PageListener) {
    super();
    this.#browser = new KeptBrowser({ ...options, headless: true }, (browser) => this.#watchGpu(browser));
    this.#server = server;
    this.#listenerOf = listenerOf;
  }

  async open({ size, transparent = false, source, sandbox = false }: HiddenPageOptions): Promise<HiddenPage> {
    const browser = await this.#browser.started();
    const context = sandbox ? await storageApart(browser) : undefined;
    // A window narrower than that never paints; its page gets its own size below.
    const window = { width: Math.max(320, size.width), height: Math.max(240, size.height) };
    const fresh = await browser.openWindow('about:blank', window, context);
    const page = new PaintedPage(fresh, this.#server, this.#listenerOf);
    if (context !== undefined) {
      const unwatch = watchMemory(browser, () => void page.close());
      page.on('gone', () => {
        unwatch();
        void browser.control.send('Target.disposeBrowserContext', { browserContextId: context }).catch(() => undefined);
      });
    }
    try {
      await Promise.all([
        page.prepare(),
        page.setContentSize(size),
        transparent ? page.clearBackground() : undefined,
        fresh.start(),
      ]);
      await ('html' in source ? page.loadText(source.html) : page.load(source));
    } catch (error) {
      await page.close();
      throw error;
    }
    return page;
  }

  close(): Promise<void> {
    return this.#browser.close();
  }

  /** The browser has no event for it, but its GPU process gets a new number. */
  #watchGpu(browser: Browser): void {
    let known: number | undefined;
    const look = async () => {
      const { processInfo } = await browser.control.send('SystemInfo.getProcessInfo');
      const now = processInfo.find(({ type }) => type === 'GPU')?.id;
      if (known !== undefined && now !== undefined && now !== known) this.emit('gpuRestarted');
      known = now ?? known;
    };
    const timer = setInterval(() => void look().catch(() => undefined), 1000);
    timer.unref();
    void browser.gone.then(() => clearInterval(timer));
  }
}

/** A storage without network, which also leaves no files in the author's folders. */
async function storageApart({ control }: Browser): Promise<string> {
  const { browserContextId } = await control.send('Target.createBrowserContext', NO_NETWORK);
  await control.send('Browser.setDownloadBehavior', { behavior: 'deny', browserContextId });
  return browserContextId;
}

class PaintedPage extends ChromiumPage implements HiddenPage {
  /** Its pictures are part of what it paints. */
  protected override readonly lastStep = 'load';
  #size: Size = { width: 1, height: 1 };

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

  async frame(format: PictureFormat = 'png'): Promise<Uint8Array> {
    const { width, height } = this.#size;
    if (width * height > MOST_PIXELS) throw new RangeError(`A picture can’t have ${width} × ${height} pixels.`);
    // The first picture can come before the fonts, and a frame is painted only after the one that laid it out.
    await this.runScript(`document.fonts.ready.then(() => new Promise((painted) =>
      requestAnimationFrame(() => requestAnimationFrame(() => painted()))))`);
    const { data } = await this.session.send('Page.captureScreenshot', {
      format,
      ...(format === 'jpeg' && { quality: JPEG_QUALITY }),
      clip: { x: 0, y: 0, ...this.#size, scale: 1 },
    });
    return Buffer.from(data, 'base64');
  }

  async pdf({ width, height }: Size): Promise<Uint8Array> {
    await this.runScript("document.title ||= 'VelMora'"); // else the file is titled with the page's secret address
    const { stream } = await this.session.send('Page.printToPDF', {
      transferMode: 'ReturnAsStream', // one text can't hold a long document
      preferCSSPageSize: true,
      printBackground: true,
      generateDocumentOutline: true, // of the headings
      paperWidth: width / CSS_PIXELS_IN_AN_INCH,
      paperHeight: height / CSS_PIXELS_IN_AN_INCH,
      marginTop: 0,
      marginRight: 0,
      marginBottom: 0,
      marginLeft: 0,
    });
    return this.#readStream(stream!);
  }

  async giveFiles(input: string, paths: readonly string[]): Promise<void> {
    const { objectId } = await this.#objectOf(`document.querySelector(${JSON.stringify(input)})`);
    await this.session.send('DOM.setFileInputFiles', { objectId, files: [...paths] });
  }

  async takeBytes(source: string, limit: number): Promise<Uint8Array> {
    const { objectId } = await this.#objectOf(source);
    const { uuid } = await this.session.send('IO.resolveBlob', { objectId });
    return this.#readStream(`blob:${uuid}`, limit);
  }

  async #objectOf(expression: string): Promise<{ readonly objectId: string }> {
    const { result, exceptionDetails } = await this.session.send('Runtime.evaluate', {
      expression,
      awaitPromise: true,
    });
    if (exceptionDetails) throw new Error(exceptionDetails.exception?.description ?? exceptionDetails.text);
    if (!result.objectId) throw new Error(`The page has no ${expression}`);
    return { objectId: result.objectId };
  }

  async #readStream(handle: string, limit = Infinity): Promise<Uint8Array> {
    const parts: Uint8Array[] = [];
    let length = 0;
    for (let isOver = false; !isOver;) {
      const { data, base64Encoded, eof } = await this.session.send('IO.read', { handle, size: STREAM_PART });
      const part = Buffer.from(data, base64Encoded ? 'base64' : 'utf8');
      length += part.length;
      if (length > limit) throw new RangeError(`The page gives more than ${limit} bytes`);
      parts.push(part);
      isOver = eof;
    }
    await this.session.send('IO.close', { handle });
    return Buffer.concat(parts);
  }

  /** Nobody looks at a hidden page, so one that crashed isn't kept. */
  protected override crashed(): void {
    this.finish('crashed');
    void this.browser.send('Target.closeTarget', { targetId: this.target }).catch(() => undefined);
  }
}
