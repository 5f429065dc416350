/*
 * Tries the upload and the client against real HTTP servers on the local machine, each started by
 * `served` for one test and closed after it. The first tests call `uploadPublication` directly and
 * look at destinations, redirects, early refusals, silence and aborts. The next one goes through
 * `ViewLinkClient` to see what a rejected sign-in becomes. The last needs no server and checks
 * which messages of the service reach the author.
 */
import { createServer, type RequestListener } from 'node:http';
import type { AddressInfo } from 'node:net';
import { expect, onTestFinished, test } from 'vitest';
import type { MakerAccount } from '../../shared/contracts/maker-account.ts';
import { serviceMessage, ViewLinkClient } from './service-client.ts';
import { uploadPublication } from './upload.ts';

async function served(answer: RequestListener): Promise<string> {
  const server = createServer(answer);
  // Port 0 lets the system choose a free port, so tests can't collide.
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening));
  onTestFinished(() => {
    // A server that never answers still holds its connection open, and `close` alone would wait
    // for it.
    server.closeAllConnections();
    server.close();
  });
  return `http://127.0.0.1:${(server.address() as AddressInfo).port}/`;
}

const { signal } = new AbortController();
const order = { signal, headers: {}, body: 'films' };

/** Goes on for as long as somebody listens. */
async function* endless(): AsyncGenerator<Uint8Array> {
  // The pause gives the answer a chance to be read between two pieces. The loop ends when the
  // reader closes the generator.
  for (;;) {
    yield new Uint8Array(1000);
    await new Promise((wake) => setTimeout(wake, 1));
  }
}

test('only the service itself is sent anything', async () => {
  // The second host merely begins like the local address, and must be refused because the whole
  // name is compared.
  for (const address of ['http://service.example/', 'http://127.0.0.1.example/', 'file:///etc/passwd']) {
    await expect(uploadPublication(address, order)).rejects.toThrow('Invalid publication destination');
  }
  const asked: string[] = [];
  // Stands where the redirect points and notes every request, so the empty list proves that it
  // wasn't followed.
  const other = await served((request) => void asked.push(request.url!));
  const address = await served((_, response) => response.writeHead(302, { location: other }).end());
  expect((await uploadPublication(address, order)).status).toBe(302);
  expect(asked).toEqual([]);
});

test('a refusal is heard before everything is sent, and silence ends', async () => {
  const refusing = await served((_, response) => response.writeHead(413).end('{}'));
  // The body never ends, so this settles only because the answer is returned without waiting for
  // the rest to be sent.
  expect(await uploadPublication(refusing, { ...order, body: endless() })).toEqual({ status: 413, body: '{}' });
  const silent = await served(() => undefined);
  await expect(uploadPublication(silent, { ...order, quiet: 50 })).rejects.toThrow('didn’t answer in time');
  const calledOff = { ...order, signal: AbortSignal.timeout(50) };
  await expect(uploadPublication(silent, calledOff)).rejects.toThrow('aborted due to timeout');
});

test('whoever isn’t signed in any more is asked to sign in, not told of a refusal', async () => {
  const origin = await served((_, response) => response.writeHead(401).end('{}'));
  let account: MakerAccount | null = { id: 'ada', name: 'Ada', email: 'ada@example.org', photo: null };
  const client = new ViewLinkClient({
    origin: async () => origin.slice(0, -1),
    account: async () => account,
    token: async () => 'ended',
    // Plays a sign-in that has ended: the 401 leads here, and the client then finds no account.
    recheck: async () => (account = null),
  });
  const status = await client.status('talk', signal);
  expect([status.account, status.error]).toEqual([undefined, undefined]);
});

test.each([
  [
    { code: 'publication.capacity', values: { limit: 2, spy: 1 } },
    { code: 'publication.capacity', values: { limit: 2 } },
  ],
  [{ code: 'publication.capacity', values: { limit: 'many' } }, undefined],
  [{ code: 'publication.font-unavailable', values: { family: 'Call 555-0100' } }, undefined],
  [{ code: 'publication.changed', values: { at: 'x' } }, { code: 'publication.changed' }],
  [{ code: 'file.uuid', values: { at: 'x' } }, undefined],
])('of %j the author reads %j', (told, message) => {
  expect(serviceMessage(told)).toEqual(message);
});
