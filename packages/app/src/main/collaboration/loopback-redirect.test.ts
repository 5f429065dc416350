/*
 * Runs the listener on real local ports and plays the browser with fetch and a raw socket. A
 * redirect is heard once, its response stays open until the test answers it, and the port is free
 * afterwards. Taken ports and an aborted signal are covered too.
 */
import { createServer } from 'node:http';
import { type AddressInfo, connect } from 'node:net';
import { expect, test } from 'vitest';
import { loopbackRedirectListener, type LoopbackRedirectRequest } from './loopback-redirect.ts';

const texts = () => ({ failed: 'Failed.', page: { connected: 'You & I are connected.', notConnected: 'Not yet.' } });

/**
 * Port 0 lets the system choose a free one, so tests don't collide.
 */
const listener = (change: Partial<LoopbackRedirectRequest> = {}) =>
  loopbackRedirectListener({
    ports: [0],
    path: '/connected',
    state: 's1',
    signal: new AbortController().signal,
    texts,
    ...change,
  });

test('one answer with the right secret is heard, and told to the author', async () => {
  const { port, redirect } = await listener();
  const ask = (path: string, method = 'GET') => fetch(`http://127.0.0.1:${port}${path}`, { method });
  expect((await ask('/other?state=s1')).status).toBe(404);
  expect((await ask('/connected?state=s1', 'POST')).status).toBe(404);
  expect((await ask('/connected?state=s2&code=1')).status).toBe(400);

  // Connected beforehand, because the server takes no new connections once it has heard an answer.
  const late = connect(port, '127.0.0.1');
  await new Promise((connected) => late.once('connect', connected));
  // Not awaited here: the response comes only after answer() is called below.
  const asked = ask('/connected?state=s1&code=a%20b');
  const { query, answer } = await redirect;
  expect(query.get('code')).toBe('a b');
  // Even the right secret gets 404 now, since the first redirect was already heard.
  late.write('GET /connected?state=s1&code=2 HTTP/1.1\r\nHost: 127.0.0.1\r\n\r\n');
  const refusal = await new Promise<Buffer>((given) => late.once('data', given));
  expect(refusal.toString()).toMatch(/^HTTP\/1.1 404/);

  await answer(true);
  const response = await asked;
  expect(response.headers.get('content-security-policy')).toBe("default-src 'none'; style-src 'unsafe-inline'");
  expect(await response.text()).toContain('<p>You &amp; I are connected.</p>');
  await expect(ask('/connected?state=s1')).rejects.toThrow(); // nobody listens any more
});

test('ports that others use are passed over', async () => {
  const other = createServer();
  await new Promise<void>((listening) => other.listen(0, '127.0.0.1', listening));
  const taken = (other.address() as AddressInfo).port;
  // The taken port fails to listen, so the same server goes on to the next entry.
  const { port, close } = await listener({ ports: [taken, 0] });
  expect(port).not.toBe(taken);
  close();
  await expect(listener({ ports: [taken] })).rejects.toThrow('Failed.');
  other.close();
});

test('giving up frees the port', async () => {
  const giving = new AbortController();
  const { port, redirect } = await listener({ signal: giving.signal });
  giving.abort(new Error('Canceled'));
  await expect(redirect).rejects.toThrow('Canceled');
  // The abort closes the server before the promise rejects, so this port can be bound again at
  // once.
  const next = await listener({ ports: [port] });
  expect(next.port).toBe(port);
  next.close();
  // A signal aborted beforehand rejects the call itself, before a port is tried.
  await expect(listener({ signal: giving.signal })).rejects.toThrow('Canceled');
});
