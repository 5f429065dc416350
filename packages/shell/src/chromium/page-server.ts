/**
 * The loopback server that gives pages their files and their socket.
 *
 * Every program and every web site of this user can reach it, so nothing is answered without the secret drawn for a
 * page, which begins each of its addresses. `Host` and `Origin` are checked too, which shuts out sites that point a
 * name of theirs at this computer.
 */
import { randomBytes } from 'node:crypto';
import { createReadStream } from 'node:fs';
import { readFile, stat } from 'node:fs/promises';
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname, join } from 'node:path';
import { Readable } from 'node:stream';
import { pipeline } from 'node:stream/promises';
import { WebSocketServer, type WebSocket } from 'ws';
import { parseSchemeUrl, SCHEMES, type Scheme } from '../addresses.ts';
import type { PageSource, ServedResponse, Serving, ServingHandler, Unsubscribe } from '../desktop-shell.ts';

/** What the server knows of a page that may ask it. */
export interface ServedPage {
  /** Takes the page's new socket; the one before it is closed. */
  connect(socket: WebSocket): void;
}

interface Guest {
  /** The name under which it asks, with the port. */
  readonly host: string;
  readonly page: ServedPage;
  readonly grants: Set<string>;
  /** The sites that it may show in frames. */
  frames: readonly string[];
  socket?: WebSocket;
}

interface Server {
  readonly handler: ServingHandler;
  readonly everyPage: boolean;
}

const HOST_NAME = 'velmora.localhost';

/** For pages that lie over others. Another site of the browser's: so they get a process of their own. */
const LAID_HOST_NAME = 'velmora-show.localhost';

const CONTENT_TYPES: Readonly<Record<string, string>> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.woff2': 'font/woff2',
  '.wasm': 'application/wasm',
};

/** What our own pages may load and run. */
const pagePolicy = (frames: string, ancestors: string): string =>
  [
    "default-src 'none'",
    "script-src 'self' 'wasm-unsafe-eval'",
    "worker-src 'self' blob:",
    "style-src 'self' 'unsafe-inline'",
    "img-src 'self' data: blob:",
    "media-src 'self' blob:",
    "font-src 'self' data:",
    "connect-src 'self' blob: ws: wss:",
    `frame-src ${frames}`,
    `frame-ancestors ${ancestors}`,
    "base-uri 'none'",
    "form-action 'none'",
  ].join('; ');

/** A file of a presentation that is opened by itself runs nothing and reaches nothing of ours. */
const FILE_POLICY = "sandbox; default-src 'none'; style-src 'unsafe-inline'; img-src data:; font-src data:";

/** One page may send a whole movie's packets in one message. */
const LARGEST_MESSAGE = 1 << 30;

export class PageServer implements Pick<Serving, 'serve'> {
  readonly origin: string;
  readonly #host: string;
  readonly #laidHost: string;
  readonly #folder: string;
  readonly #icon: Promise<Buffer | undefined>;
  /** A window begins with many scripts. Their names change with their content, so each is read once. */
  readonly #scripts = new Map<string, Promise<Buffer>>();
  readonly #http: ReturnType<typeof createServer>;
  readonly #sockets = new WebSocketServer({ noServer: true, maxPayload: LARGEST_MESSAGE, perMessageDeflate: false });
  readonly #guests = new Map<string, Guest>();
  readonly #servers = new Map<string, Server>();

  private constructor(http: ReturnType<typeof createServer>, folder: string) {
    this.#http = http;
    this.#folder = folder;
    this.#icon = readFile(join(folder, 'icon.svg')).catch(() => undefined);
    const { port } = http.address() as AddressInfo;
    this.#host = `${HOST_NAME}:${port}`;
    this.#laidHost = `${LAID_HOST_NAME}:${port}`;
    this.origin = `http://${this.#host}`;
    http.on('request', (request, response) => void this.#answer(request, response));
    http.on('upgrade', (request, socket, head) => {
      const guest = this.#guestAsking(request);
      const ours = request.headers.origin === `http://${guest?.host}` && /^\/[^/]+\/socket$/.test(request.url ?? '');
      if (!guest || !ours) {
        socket.destroy();
        return;
      }
      this.#sockets.handleUpgrade(request, socket, head, (opened) => {
        guest.socket?.terminate();
        guest.socket = opened;
        guest.page.connect(opened);
      });
    });
  }

  /** @param folder the built pages */
  static async start(folder: string): Promise<PageServer> {
    const http = createServer();
    await new Promise<void>((settle, fail) => {
      http.once('error', fail);
      http.listen(0, '127.0.0.1', settle);
    });
    return new PageServer(http, folder);
  }

  /** An address with nothing behind it, for a window that has no page yet. */
  get emptyAddress(): string {
    return `${this.origin}/`;
  }

  /** Draws the secret of a page. It holds until the page is dismissed. */
  admit(page: ServedPage, isLaid = false): string {
    const secret = randomBytes(18).toString('base64url');
    this.#guests.set(secret, { host: isLaid ? this.#laidHost : this.#host, page, grants: new Set(), frames: [] });
    return secret;
  }

  dismiss(secret: string): void {
    this.#guests.get(secret)?.socket?.terminate();
    this.#guests.delete(secret);
  }

  /** From now on it is the page's address, with what that page may do. */
  pageAddress(secret: string, { file, query = {}, frames = [] }: PageSource): string {
    const words = new URLSearchParams(query).toString();
    const guest = this.#guests.get(secret);
    if (guest) guest.frames = frames;
    return `http://${guest?.host ?? this.#host}/${secret}/${file}${words && `?${words}`}`;
  }

  serve(scheme: string, handler: ServingHandler, { everyPage = false } = {}): Unsubscribe {
    const server = { handler, everyPage };
    this.#servers.set(scheme, server);
    return () => {
      if (this.#servers.get(scheme) === server) this.#servers.delete(scheme);
    };
  }

  grant(secret: string, scheme: string, key: string): Unsubscribe {
    const grants = this.#guests.get(secret)?.grants;
    const name = `${scheme}/${key}`;
    grants?.add(name);
    return () => grants?.delete(name);
  }

  async close(): Promise<void> {
    for (const secret of this.#guests.keys()) this.dismiss(secret);
    this.#http.closeAllConnections();
    await new Promise((settle) => this.#http.close(settle));
  }

  #guestAsking(request: IncomingMessage): Guest | undefined {
    const guest = this.#guests.get(request.url?.split(/[/?]/, 2)[1] ?? '');
    const { host, origin } = request.headers;
    if (host !== guest?.host) return undefined;
    return origin === undefined || origin === `http://${host}` ? guest : undefined;
  }

  async #answer(request: IncomingMessage, response: ServerResponse): Promise<void> {
    response.setHeader('cache-control', 'no-store');
    response.setHeader('referrer-policy', 'no-referrer');
    response.setHeader('x-content-type-options', 'nosniff');
    response.setHeader('cross-origin-resource-policy', 'same-origin');
    const guest = this.#guestAsking(request);
    const method = request.method === 'HEAD' ? 'HEAD' : 'GET';
    if (!guest) {
      await this.#answerStranger(request, response);
      return;
    }
    if (request.method !== method) {
      response.writeHead(405).end();
      return;
    }
    const path = (request.url ?? '').replace(/^\/[^/]+\//, '');
    try {
      if (path.startsWith('vq-')) await this.#answerScheme(guest, path, method, request, response);
      else await this.#answerPageFile(guest, path, method, response);
    } catch {
      if (response.headersSent) response.destroy();
      else response.writeHead(404).end();
    }
  }

  /** The browser itself asks for the empty page of a new window, and for the icon that its windows show. */
  async #answerStranger({ url, headers }: IncomingMessage, response: ServerResponse): Promise<void> {
    const icon = headers.host === this.#host && url === '/favicon.ico' ? await this.#icon : undefined;
    if (icon) response.writeHead(200, { 'content-type': 'image/svg+xml' }).end(icon);
    else response.writeHead(url === '/' && headers.host === this.#host ? 204 : 404).end();
  }

  async #answerScheme(
    guest: Guest,
    address: string,
    method: 'GET' | 'HEAD',
    request: IncomingMessage,
    response: ServerResponse,
  ): Promise<void> {
    const scheme = SCHEMES.find((each) => address.startsWith(`${each}/`)) as Scheme;
    const place = parseSchemeUrl(address, [scheme]);
    const server = this.#servers.get(scheme);
    const mayRead = place && (server?.everyPage || guest.grants.has(`${scheme}/${place.key}`));
    if (!place || !server || !mayRead) {
      response.writeHead(404).end();
      return;
    }
    const wanted = new AbortController();
    response.on('close', () => wanted.abort());
    const query = address.split('?')[1] ?? '';
    const range = request.headers.range ?? null;
    const answer = await server.handler({ method, ...place, query, range, signal: wanted.signal });
    response.setHeader('content-security-policy', FILE_POLICY);
    response.writeHead(answer.status, answer.headers);
    await sendBody(method === 'HEAD' ? undefined : answer.body, response);
  }

  /** The built pages are flat names and one folder of assets; nothing else is looked for. */
  async #answerPageFile(
    { host, frames: sites }: Guest,
    path: string,
    method: string,
    response: ServerResponse,
  ): Promise<void> {
    const name = /^(?:[\w-]+\/)*[\w.-]+(?=\?|$)/.exec(path)?.[0] ?? '';
    const type = CONTENT_TYPES[extname(name)];
    if (!type || name.includes('..')) {
      response.writeHead(404).end();
      return;
    }
    const file = join(this.#folder, name);
    const script = type === CONTENT_TYPES['.js'] ? await this.#scriptIn(file) : undefined;
    const size = script?.length ?? (await stat(file)).size;
    const isLaid = host === this.#laidHost;
    const frames = [...(isLaid ? [] : [`http://${this.#laidHost}`]), ...sites].join(' ') || "'none'";
    response.setHeader('content-security-policy', pagePolicy(frames, isLaid ? this.origin : "'none'"));
    response.setHeader('permissions-policy', 'fullscreen=()'); // the window is the host's; a page couldn't leave it again
    response.writeHead(200, { 'content-type': type, 'content-length': size });
    await sendBody(method === 'HEAD' ? undefined : (script ?? createReadStream(file)), response);
  }

  #scriptIn(file: string): Promise<Buffer> {
    const known = this.#scripts.get(file);
    if (known) return known;
    const read = readFile(file);
    read.catch(() => this.#scripts.delete(file));
    this.#scripts.set(file, read);
    return read;
  }
}

async function sendBody(body: ServedResponse['body'], response: ServerResponse): Promise<void> {
  if (body === undefined || body instanceof Uint8Array) {
    response.end(body);
    return;
  }
  await pipeline(Readable.from(body as AsyncIterable<Uint8Array>), response);
}
