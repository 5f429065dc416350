/**
 * A page in a browser: what it shows, the calls between it and the host, and what it may not do. It can't leave the
 * address it was given, can't open windows, and gets no permission beyond a short list.
 */
import type { WebSocket } from 'ws';
import type { CallOptions, EditCommand, Page, PageEnd, PageEvents, PageSource } from '../desktop-shell.ts';
import { PageSocket, type SocketListener } from '../page-socket.ts';
import { Emitter } from '../emitter.ts';
import type { FreshPage } from './browser.ts';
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
}

const GONE = 'The page is gone.';

let lastPage = 0;

export class ChromiumPage extends Emitter<PageEvents> implements Page {
  readonly id: number;
  readonly session: ProtocolSession;
  readonly target: string;
  readonly secret: string;
  /** The browser that the page lives in. */
  readonly browser: ProtocolSession;
  /** Whether its scripts keep it from hearing anything. */
  isHanging = false;
  /** The event after which the page counts as loaded. A window doesn't wait for its pictures. */
  protected readonly lastStep: 'DOMContentLoaded' | 'load' = 'DOMContentLoaded';
  readonly #server: PageServer;
  readonly #listener: SocketListener;
  #socket: PageSocket | undefined;
  /** Notices that were sent before the page's socket was there. */
  #early: { channel: string; words: readonly unknown[] }[] = [];
  /** Who waits for the page's socket. */
  readonly #waiting = new Set<() => void>();
  #view: View | undefined;
  /** The view that the page has reached, or failed to reach. */
  #settledView: View | undefined;
  #loadedDocument = '';
  #answersScript: Promise<string> | undefined;
  #title = '';
  #end: PageEnd | undefined;
  #isDestroyed = false;

  constructor(fresh: FreshPage, server: PageServer, listenerOf: PageListener) {
    super();
    lastPage += 1;
    this.id = lastPage;
    this.session = fresh.session;
    this.browser = fresh.browser;
    this.target = fresh.target;
    this.#server = server;
    this.#listener = listenerOf(this);
    this.secret = server.admit({ connect: (socket) => this.#connect(socket) });
    const stopHearing = this.browser.on('Target.targetInfoChanged', ({ targetInfo }) => {
      if (targetInfo.targetId === this.target) this.#hearTitle(targetInfo.title);
    });
    this.session.on('end', (reason) => {
      stopHearing();
      this.finish(reason);
    });
  }

  get isDestroyed(): boolean {
    return this.#isDestroyed;
  }

  /** Why the page is gone, once it is. */
  get end(): PageEnd | undefined {
    return this.#end;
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
    session.on('Inspector.targetCrashed', () => this.crashed());
    session.on('Page.javascriptDialogOpening', () => {
      // Answered at once, or the browser's own question stays and the page stands still. A page may go when it was sent.
      void session.send('Page.handleJavaScriptDialog', { accept: this.isLoading }).catch(() => undefined);
    });
    session.on('Fetch.requestPaused', ({ requestId, request }) => {
      void this.#answerDocument(requestId, request.url).catch(() => undefined);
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
    const address = this.#server.pageAddress(this.secret, source);
    return this.#show({ address, answers: source.answers?.(this) ?? {} });
  }

  /** Shows a page that has no file: its whole text is given here. */
  loadText(text: string): Promise<void> {
    return this.#show({ address: this.#server.pageAddress(this.secret, { file: 'composed.html' }), text });
  }

  send(channel: string, payload?: unknown): void {
    const words = payload === undefined ? [] : [payload];
    if (this.#socket) this.#socket.notify(channel, words);
    else if (this.#end === undefined) this.#early.push({ channel, words });
  }

  async call(
    service: string,
    method: string,
    words: readonly unknown[] = [],
    { optional = false, signal }: CallOptions = {},
  ): Promise<unknown> {
    const socket = this.#socket ?? (await this.#nextSocket(signal));
    return socket.call(`${optional ? '?' : ''}${service}.${method}`, words, signal);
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

  async close(): Promise<void> {
    if (this.isDestroyed) return;
    await this.browser.send('Target.closeTarget', { targetId: this.target }).catch(() => undefined);
    this.finish('closed');
  }

  /** Called when the page is gone for good. */
  protected finish(end: PageEnd): void {
    if (this.isDestroyed) return;
    this.#isDestroyed = true;
    this.#server.dismiss(this.secret);
    this.#lose(end);
  }

  /** The window stays, with an empty page in place of the browser's own words. */
  protected crashed(): void {
    void this.session.send('Page.navigate', { url: 'about:blank' }).catch(() => undefined);
    this.#lose('crashed');
  }

  #lose(end: PageEnd): void {
    this.#end = end;
    this.#disconnect();
    this.#early = [];
    for (const wake of this.#waiting) wake();
    this.emit('gone', end);
  }

  #disconnect(): void {
    this.#socket?.close();
    this.#socket = undefined;
  }

  #hearTitle(title: string): void {
    if (title === this.#title) return;
    this.#title = title;
    this.emit('title', title);
  }

  #connect(socket: WebSocket): void {
    this.#disconnect();
    const opened = new PageSocket({ send: (bytes) => socket.send(bytes) }, this.#listener);
    socket.binaryType = 'nodebuffer';
    socket.on('message', (data) => {
      try {
        opened.receive(data as Buffer);
      } catch {
        socket.terminate(); // whatever speaks there doesn't speak our language
      }
    });
    socket.on('error', () => socket.terminate());
    socket.on('close', () => {
      opened.close();
      if (this.#socket === opened) this.#socket = undefined;
    });
    this.#socket = opened;
    for (const { channel, words } of this.#early.splice(0)) opened.notify(channel, words);
    for (const wake of this.#waiting) wake();
  }

  /** Lets the page show what the host gave it and nothing else. */
  async #answerDocument(requestId: string, url: string): Promise<void> {
    const { session } = this;
    const { address, text } = this.#view ?? {};
    if (url === address && text !== undefined) {
      await session.send('Fetch.fulfillRequest', {
        requestId,
        responseCode: 200,
        responseHeaders: [{ name: 'content-type', value: 'text/html; charset=utf-8' }],
        body: Buffer.from(text).toString('base64'),
      });
    } else if (url === address || url === this.#server.emptyAddress) {
      await session.send('Fetch.continueRequest', { requestId });
    } else {
      // "Aborted" leaves the page as it is; any other answer would show an error page.
      await session.send('Fetch.failRequest', { requestId, errorReason: 'Aborted' });
    }
  }

  /** Waits for the page to connect, as long as the page is there and somebody wants its answer. */
  async #nextSocket(signal?: AbortSignal): Promise<PageSocket> {
    while (!this.#socket) {
      signal?.throwIfAborted();
      if (this.#end !== undefined) throw new Error(GONE);
      await new Promise<void>((settle) => {
        const wake = () => {
          this.#waiting.delete(wake);
          signal?.removeEventListener('abort', wake);
          settle();
        };
        this.#waiting.add(wake);
        signal?.addEventListener('abort', wake);
      });
    }
    return this.#socket;
  }

  /** Of several views that are asked for at once the last one counts, and the others fail. */
  async #show(view: View): Promise<void> {
    if (this.isDestroyed) throw new Error(GONE);
    this.#end = undefined; // a page that crashed begins anew
    this.#view = view;
    this.#disconnect(); // what is said from now on is for the new page
    this.emit('loading');
    try {
      if (this.isHanging) await this.session.send('Runtime.terminateExecution');
      this.#giveAnswers(view.answers ?? {});
      const { loaderId, errorText } = await this.session.send('Page.navigate', { url: view.address });
      if (!errorText) await this.#untilLoaded(view, loaderId);
      if (this.#view !== view) throw new Error('The page was sent elsewhere.');
      if (this.#end !== undefined) throw new Error(GONE);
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
    while (this.#loadedDocument !== document && this.#view === view && this.#end === undefined) {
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
