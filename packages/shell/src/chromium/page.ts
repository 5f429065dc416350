/**
 * A page in a browser: what it shows, the calls between it and the host, and what it may not do. It can't leave the
 * address it was given, can't open windows, and gets no permission beyond a short list.
 */
import type { WebSocket } from 'ws';
import type { CallOptions, EditCommand, Page, PageEnd, PageEvents, PageSource, Unsubscribe } from '../desktop-shell.ts';
import { PageSocket, type SocketListener } from '../page-socket.ts';
import { Emitter } from '../emitter.ts';
import type { FreshPage } from './browser.ts';
import type { PageServer } from './page-server.ts';
import type { ProtocolSession } from './protocol.ts';
import { firstScript } from './first-script.ts';

/** Gives the listener of a page's calls. */
export type PageListener = (page: Page) => SocketListener;

let lastPage = 0;

export class ChromiumPage extends Emitter<PageEvents> implements Page {
  readonly id: number;
  readonly session: ProtocolSession;
  readonly target: string;
  readonly secret: string;
  readonly #server: PageServer;
  readonly #listener: SocketListener;
  #socket: PageSocket | undefined;
  /** Notices that were sent before the page's socket was there. */
  #early: { channel: string; words: readonly unknown[] }[] = [];
  #address = '';
  #text: string | undefined;
  #answersScript: string | undefined;
  #end: PageEnd | undefined;
  #loading = false;
  readonly #connected: (() => void)[] = [];

  constructor(fresh: FreshPage, server: PageServer, listenerOf: PageListener) {
    super();
    lastPage += 1;
    this.id = lastPage;
    this.session = fresh.session;
    this.target = fresh.target;
    this.#server = server;
    this.#listener = listenerOf(this);
    this.secret = server.admit({ connect: (socket) => this.#connect(socket) });
  }

  get isDestroyed(): boolean {
    return this.#end !== undefined;
  }

  /** Why the page is gone, once it is. */
  get end(): PageEnd | undefined {
    return this.#end;
  }

  /** Whether the page is on its way to another address that the host gave it. */
  get isLoading(): boolean {
    return this.#loading;
  }

  /** Readies the halted page, before any script of it runs. */
  async prepare(): Promise<void> {
    const { session } = this;
    session.on('Page.loadEventFired', () => this.emit('loaded'));
    session.on('Inspector.targetCrashed', () => this.finish('crashed'));
    session.on('Fetch.requestPaused', ({ requestId, request }) => {
      void this.#answerDocument(requestId, request.url).catch(() => undefined);
    });
    await Promise.all([
      session.send('Page.enable'),
      session.send('Inspector.enable'),
      session.send('Fetch.enable', { patterns: [{ urlPattern: '*', resourceType: 'Document' }] }),
      session.send('Page.addScriptToEvaluateOnNewDocument', { source: firstScript }),
    ]);
  }

  async load(source: PageSource): Promise<void> {
    this.emit('loading');
    const { session } = this;
    const before = this.#answersScript;
    if (before) await session.send('Page.removeScriptToEvaluateOnNewDocument', { identifier: before });
    const answers = JSON.stringify(source.answers?.(this) ?? {});
    const { identifier } = await session.send('Page.addScriptToEvaluateOnNewDocument', {
      source: `globalThis.velmoraAnswers = JSON.parse(${JSON.stringify(answers)});`,
    });
    this.#answersScript = identifier;
    this.#text = undefined;
    this.#address = this.#server.pageAddress(this.secret, source);
    await this.#go(this.#address);
  }

  /** Shows a page that has no file: its whole text is given here. */
  async loadText(html: string): Promise<void> {
    this.emit('loading');
    this.#text = html;
    this.#address = this.#server.pageAddress(this.secret, { file: 'composed.html' });
    await this.#go(this.#address);
  }

  send(channel: string, payload?: unknown): void {
    const words = payload === undefined ? [] : [payload];
    if (this.#socket) this.#socket.notify(channel, words);
    else if (!this.isDestroyed) this.#early.push({ channel, words });
  }

  async call(
    service: string,
    method: string,
    words: readonly unknown[] = [],
    { optional = false, signal }: CallOptions = {},
  ): Promise<unknown> {
    const socket = this.#socket ?? (await this.#nextSocket());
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

  /** Called once, when the page is gone for whatever reason. */
  finish(end: PageEnd): void {
    if (this.isDestroyed) return;
    this.#end = end;
    this.#socket?.close();
    this.#server.dismiss(this.secret);
    this.#early = [];
    for (const wake of this.#connected.splice(0)) wake();
    this.emit('gone', end);
  }

  #connect(socket: WebSocket): void {
    this.#socket?.close();
    const opened = new PageSocket({ send: (bytes) => socket.send(bytes) }, this.#listener);
    socket.binaryType = 'nodebuffer';
    socket.on('message', (data) => opened.receive(data as Buffer));
    socket.on('error', () => socket.terminate());
    socket.on('close', () => {
      opened.close();
      if (this.#socket === opened) this.#socket = undefined;
    });
    this.#socket = opened;
    for (const { channel, words } of this.#early.splice(0)) opened.notify(channel, words);
    for (const wake of this.#connected.splice(0)) wake();
  }

  /** Lets the page show what the host gave it and nothing else. */
  async #answerDocument(requestId: string, url: string): Promise<void> {
    const { session } = this;
    if (url === this.#address && this.#text !== undefined) {
      await session.send('Fetch.fulfillRequest', {
        requestId,
        responseCode: 200,
        responseHeaders: [{ name: 'content-type', value: 'text/html; charset=utf-8' }],
        body: Buffer.from(this.#text).toString('base64'),
      });
    } else if (url === this.#address || url === this.#server.emptyAddress) {
      await session.send('Fetch.continueRequest', { requestId });
    } else {
      // "Aborted" leaves the page as it is; any other answer would show an error page.
      await session.send('Fetch.failRequest', { requestId, errorReason: 'Aborted' });
    }
  }

  async #nextSocket(): Promise<PageSocket> {
    if (!this.isDestroyed) await new Promise<void>((settle) => this.#connected.push(settle));
    if (!this.#socket) throw new Error('The page is gone.');
    return this.#socket;
  }

  async #go(url: string): Promise<void> {
    const loaded = new Promise<void>((settle) => {
      const stop: Unsubscribe[] = [this.on('loaded', finish), this.on('gone', finish)];
      function finish() {
        for (const each of stop) each();
        settle();
      }
    });
    this.#loading = true;
    try {
      const { errorText } = await this.session.send('Page.navigate', { url });
      if (errorText) {
        this.emit('failed', errorText);
        throw new Error(`The page did not load: ${errorText}`);
      }
      await loaded;
    } finally {
      this.#loading = false;
    }
    if (this.isDestroyed) throw new Error('The page is gone.');
  }
}
