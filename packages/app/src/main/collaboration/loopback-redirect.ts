/**
 * Hears how the author answered in the browser, when an account of a cloud drive is connected. The service sends the
 * browser back to an address on this computer, where a server waits for this one answer and then is gone.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { escapeHtml } from '@velmora/core/markup/write';
import { AuthorError } from '@velmora/core/messages/author-message';
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';

/** What the author reads of an account that is being connected. */
export interface ConnectionTexts {
  readonly failed: string;
  readonly page: { readonly connected: string; readonly notConnected: string };
}

export interface LoopbackRedirectRequest {
  /** Tried in this order; the service knows them all. */
  readonly ports: readonly number[];
  readonly path: string;
  /** Drawn for this connection. Who doesn't know it isn't heard. */
  readonly state: string;
  readonly signal: AbortSignal;
  readonly texts: () => ConnectionTexts;
}

export interface LoopbackRedirect {
  readonly query: URLSearchParams;
  /** Tells the author in the browser, and resolves when he has the page. */
  answer(isConnected: boolean): Promise<void>;
}

export interface LoopbackRedirectListener {
  readonly port: number;
  readonly redirect: Promise<LoopbackRedirect>;
  close(): void;
}

export async function loopbackRedirectListener(request: LoopbackRedirectRequest): Promise<LoopbackRedirectListener> {
  const { signal, texts } = request;
  const server = createServer();
  const port = await firstFreePort(server, request);
  const close = () => {
    server.close();
    server.closeAllConnections();
  };
  if (signal.aborted) close();
  signal.throwIfAborted();
  if (port === undefined) throw new AuthorError(texts().failed);

  const redirect = new Promise<LoopbackRedirect>((resolve, reject) => {
    const giveUp = () => {
      close();
      reject(signal.reason);
    };
    signal.addEventListener('abort', giveUp, { once: true });
    let isHeard = false;
    server.on('request', (asked: IncomingMessage, response: ServerResponse) => {
      response.setHeader('Connection', 'close');
      const query = isHeard || asked.method !== 'GET' ? undefined : queryAt(request.path, asked.url);
      if (query?.get('state') !== request.state) {
        response.writeHead(query ? 400 : 404).end();
        return;
      }
      isHeard = true;
      signal.removeEventListener('abort', giveUp);
      server.close();
      resolve({ query, answer: (isConnected) => answered(response, texts().page, isConnected) });
    });
  });
  redirect.catch(() => undefined); // whoever gave up may not wait for it
  return { port, redirect, close };
}

/** None when other programs listen on all of them. */
async function firstFreePort(
  server: Server,
  { ports, signal }: Pick<LoopbackRedirectRequest, 'ports' | 'signal'>,
): Promise<number | undefined> {
  for (const port of ports) {
    signal.throwIfAborted();
    const isFree = await new Promise<boolean>((resolve) => {
      const isTaken = () => resolve(false);
      server.once('error', isTaken).listen(port, '127.0.0.1', () => {
        server.off('error', isTaken);
        resolve(true);
      });
    });
    if (isFree) return (server.address() as AddressInfo).port;
    server.removeAllListeners('listening');
  }
  return undefined;
}

function queryAt(path: string, address = '/'): URLSearchParams | undefined {
  const origin = 'http://127.0.0.1';
  const url = URL.canParse(address, origin) ? new URL(address, origin) : undefined;
  return url?.pathname === path ? url.searchParams : undefined;
}

const HEADERS = {
  'Content-Type': 'text/html; charset=utf-8',
  'Cache-Control': 'no-store',
  'Referrer-Policy': 'no-referrer',
  'Content-Security-Policy': "default-src 'none'; style-src 'unsafe-inline'",
};

function answered(response: ServerResponse, page: ConnectionTexts['page'], isConnected: boolean): Promise<void> {
  return new Promise((resolve) => {
    response.once('close', resolve); // also when the browser is gone
    response.writeHead(200, HEADERS).end(answerPage(isConnected ? page.connected : page.notConnected));
  });
}

function answerPage(sentence: string): string {
  const words = escapeHtml(sentence);
  return `<!doctype html>
<html lang="${escapeHtml(text.language)}">
<head>
<meta charset="utf-8">
<meta name="color-scheme" content="light dark">
<title>${words}</title>
<style>
body { margin: 0; min-height: 100vh; display: grid; place-items: center; font: 15px system-ui, sans-serif }
p { margin: 24px; text-align: center }
</style>
</head>
<body><p>${words}</p></body>
</html>
`;
}
