/**
 * A page in a browser: what it shows, the calls between it and the host, and what it may not do. It can't leave the
 * address it was given, can't open windows, and gets no permission beyond a short list.
 */
import type { EditCommand, Page, PageSource } from '../desktop-shell.ts';
import type { SocketListener } from '../page-socket.ts';
import type { FreshPage } from './browser.ts';
import { GONE, PageLine } from './page-line.ts';
import type { PageServer } from './page-server.ts';
import type { ProtocolSession } from './protocol.ts';
import { firstScript } from './first-script.ts';

/** Gives the listener of a page's calls. */
export type PageListener = (page: Page) => SocketListener;

/** What a page is told to show: an address of its own, whose text is given here when no file stands behind it. */
interface View {
  readonly address: string;
  readonly text?: string;
  readonly answers?: Readonly<Record<string, unknown>>;
  readonly frames?: readonly string[] | undefined;
}

/** How long the process of a page may take to end. */
const END_PATIENCE = 2000;

export class ChromiumPage extends PageLine implements Page {
  readonly session: ProtocolSession;
  readonly target: string;
  /** The browser that the page lives in. */
  readonly browser: ProtocolSession;
  /** Whether its scripts keep it from hearing anything. */
  isHanging = false;
  /** The event after which the page counts as loaded. A window doesn't wait for its pictures. */
  protected readonly lastStep: 'DOMContentLoaded' | 'load' = 'DOMContentLoaded';
  /** The documents of pages that lie over this one. */
  readonly #laid = new Set<string>();
  #view: View | undefined;
  /** The view that the page has reached, or failed to reach. */
  #settledView: View | undefined;
  #loadedDocument = '';
  #answersScript: Promise<string> | undefined;
  #title = '';
  /** Told when the page's process has ended, as long as the host is what ends it. */
  #ended: (() => void) | undefined;

  constructor(fresh: FreshPage, server: PageServer, listenerOf: PageListener) {
    super(server);
    this.session = fresh.session;
    this.browser = fresh.browser;
    this.target = fresh.target;
    this.answerWith(listenerOf(this));
    const stopHearing = this.browser.on('Target.targetInfoChanged', ({ targetInfo }) => {
      if (targetInfo.targetId === this.target) this.#hearTitle(targetInfo.title);
    });
    this.session.on('end', (reason) => {
      stopHearing();
      this.finish(reason);
    });
  }

  /** Whether the page is on its way to another address that the host gave it. */
  get isLoading(): boolean {
    return this.#view !== this.#settledView;
  }

  /** Readies the halted page, before any script of it runs. */
  async prepare(): Promise<void> {
    const { session } = this;
    session.on('Page.lifecycleEvent', ({ name, frameId, loaderId }) => {
      if (name !== this.lastStep || frameId !== this.target) return;
      this.#loadedDocument = loaderId;
      this.emit('loaded');
    });
    session.on('Inspector.targetCrashed', () => {
      if (this.#ended) this.#ended();
      else this.crashed();
    });
    session.on('Page.javascriptDialogOpening', () => {
      // Answered at once, or the browser's own question stays and the page stands still. A page may go when it was sent.
      void session.send('Page.handleJavaScriptDialog', { accept: this.isLoading }).catch(() => undefined);
    });
    session.on('Fetch.requestPaused', ({ requestId, request, frameId }) => {
      void this.#answerDocument(requestId, request.url, frameId !== this.target).catch(() => undefined);
    });
    await Promise.all([
      session.send('Page.enable'),
      session.send('Page.setLifecycleEventsEnabled', { enabled: true }),
      session.send('Inspector.enable'),
      session.send('Fetch.enable', { patterns: [{ urlPattern: '*', resourceType: 'Document' }] }),
      session.send('Page.addScriptToEvaluateOnNewDocument', { source: firstScript }),
    ]);
  }

  load(source: PageSource): Promise<void> {
    const address = this.server.pageAddress(this.secret, source);
    return this.#show({ address, answers: source.answers?.(this) ?? {}, frames: source.frames });
  }

  /** Shows a page that has no file: its whole text is given here. */
  loadText(text: string): Promise<void> {
    return this.#show({ address: this.server.pageAddress(this.secret, { file: 'composed.html' }), text });
  }

  async runScript(source: string, { userGesture = false } = {}): Promise<unknown> {
    const { result, exceptionDetails } = await this.session.send('Runtime.evaluate', {
      expression: source,
      awaitPromise: true,
      returnByValue: true,
      userGesture,
    });
    if (exceptionDetails) {
      throw new Error(exceptionDetails.exception?.description?.split('\n')[0] ?? exceptionDetails.text);
    }
    return result.value;
  }

  async insertStyle(css: string): Promise<void> {
    await this.runScript(`{
      const sheet = new CSSStyleSheet();
      sheet.replaceSync(${JSON.stringify(css)});
      document.adoptedStyleSheets.push(sheet);
    }`);
  }

  async capture(): Promise<Uint8Array> {
    const { data } = await this.session.send('Page.captureScreenshot', { format: 'png' });
    return Buffer.from(data, 'base64');
  }

  /** A key event may carry the names of the browser's own editing commands; no key is told to the page. */
  async performEdit(command: EditCommand): Promise<void> {
    await this.session.send('Input.dispatchKeyEvent', { type: 'rawKeyDown', commands: [command] });
    await this.session.send('Input.dispatchKeyEvent', { type: 'keyUp' });
  }

  async filePath(expression: string): Promise<string | undefined> {
    const { result } = await this.session.send('Runtime.evaluate', { expression });
    if (!result.objectId) return undefined;
    const { objectId } = result;
    const found = await this.session.send('DOM.getFileInfo', { objectId }).catch(() => undefined);
    void this.session.send('Runtime.releaseObject', { objectId }).catch(() => undefined);
    return found?.path || undefined;
  }

  /** Keeps the page black where it paints nothing, from before its first document on. */
  async darken(): Promise<void> {
    await this.session.send('Emulation.setDefaultBackgroundColorOverride', { color: { r: 0, g: 0, b: 0, a: 1 } });
  }

  /** Lets a frame of this page show the address. */
  letLie(address: string): void {
    this.#laid.add(address);
  }

  async close(): Promise<void> {
    if (this.isDestroyed) return;
    if (this.isHanging) await this.#endProcess();
    await this.browser.send('Target.closeTarget', { targetId: this.target }).catch(() => undefined);
    this.finish('closed');
  }

  /** The window stays, with an empty page in place of the browser's own words. */
  protected crashed(): void {
    void this.session.send('Page.navigate', { url: 'about:blank' }).catch(() => undefined);
    this.lose('crashed');
  }

  /** A page that hangs while it draws can't be stopped like a script. Its process hears this one command all the same. */
  async #endProcess(): Promise<void> {
    let patience: NodeJS.Timeout | undefined;
    await new Promise<void>((settle) => {
      this.#ended = settle;
      patience = setTimeout(settle, END_PATIENCE);
      this.session.send('Page.crash').catch(() => undefined); // it has no answer
    });
    clearTimeout(patience);
    this.#ended = undefined;
    this.isHanging = false;
  }

  #hearTitle(title: string): void {
    if (title === this.#title) return;
    this.#title = title;
    this.emit('title', title);
  }

  /** Lets the page show what the host gave it and nothing else. */
  async #answerDocument(requestId: string, url: string, isFrame: boolean): Promise<void> {
    const { session } = this;
    const { address, text, frames = [] } = this.#view ?? {};
    if (url === address && text !== undefined) {
      await session.send('Fetch.fulfillRequest', {
        requestId,
        responseCode: 200,
        responseHeaders: [{ name: 'content-type', value: 'text/html; charset=utf-8' }],
        body: Buffer.from(text).toString('base64'),
      });
    } else if (url === address || url === this.server.emptyAddress || this.#laid.has(url)) {
      await session.send('Fetch.continueRequest', { requestId });
    } else if (isFrame && frames.includes(new URL(url).origin)) {
      await session.send('Fetch.continueRequest', { requestId });
    } else {
      // "Aborted" leaves the page as it is; any other answer would show an error page.
      await session.send('Fetch.failRequest', { requestId, errorReason: 'Aborted' });
    }
  }

  /** Of several views that are asked for at once the last one counts, and the others fail. */
  async #show(view: View): Promise<void> {
    if (this.isDestroyed) throw new Error(GONE);
    this.begin(); // also after a crash
    this.#view = view;
    this.disconnect(); // what is said from now on is for the new page
    this.emit('loading');
    try {
      if (this.isHanging) await this.#endProcess();
      this.#giveAnswers(view.answers ?? {});
      const { loaderId, errorText } = await this.session.send('Page.navigate', { url: view.address });
      if (!errorText) await this.#untilLoaded(view, loaderId);
      if (this.#view !== view) throw new Error('The page was sent elsewhere.');
      if (this.end !== undefined) throw new Error(GONE);
      if (errorText) {
        this.emit('failed', errorText);
        throw new Error(`The page did not load: ${errorText}`);
      }
    } finally {
      if (this.#view === view) this.#settledView = view;
    }
  }

  /** Ends also when the page is sent elsewhere or goes. */
  async #untilLoaded(view: View, document: string | undefined): Promise<void> {
    while (this.#loadedDocument !== document && this.#view === view && this.end === undefined) {
      await new Promise<void>((settle) => {
        const stop = (['loading', 'loaded', 'gone'] as const).map((event) => this.on(event, step));
        function step() {
          for (const each of stop) each();
          settle();
        }
      });
    }
  }

  /** The script of the view before is still there for a moment, but the new one runs after it. */
  #giveAnswers(answers: Readonly<Record<string, unknown>>): void {
    const { session } = this;
    const source = `globalThis.velmoraAnswers = JSON.parse(${JSON.stringify(JSON.stringify(answers))});`;
    const before = this.#answersScript;
    this.#answersScript = session
      .send('Page.addScriptToEvaluateOnNewDocument', { source })
      .then(({ identifier }) => identifier);
    const removed = Promise.all([before, this.#answersScript]).then(async ([identifier]) => {
      if (identifier) await session.send('Page.removeScriptToEvaluateOnNewDocument', { identifier });
    });
    removed.catch(() => undefined); // the page is gone
  }
}
