/*
 * Joins two ends directly, each one's `send` calling the other's `receive`, so messages are really
 * packed and unpacked but need no network.
 */
import { expect, test } from 'vitest';
import { PageSocket } from './page-socket.ts';

test('an answer that can not be sent fails its call, and a message that can not be handled ends nothing', async () => {
  // `page` is read only when the host sends, and by then it exists.
  const host: PageSocket = new PageSocket(
    { send: (bytes) => page.receive(bytes) },
    {
      call: (channel) => (channel === 'function' ? () => 1 : channel),
      notice: () => Promise.reject(new Error('No use for it')),
    },
  );
  const page = new PageSocket(
    { send: (bytes) => host.receive(bytes) },
    { call: () => undefined, notice: () => undefined },
  );
  // Packing the function fails on the host, which sends a failure instead; otherwise the call
  // would wait forever.
  await expect(page.call('function', [])).rejects.toThrow('Unrecognized object');
  page.notify('anything', []);
  expect(await page.call('still there', [])).toBe('still there');
});

test('maps, sets, bytes, numbers and every key arrive as they were sent', async () => {
  const heard: unknown[] = [];
  const page: PageSocket = new PageSocket(
    { send: (bytes) => host.receive(bytes) },
    { call: () => undefined, notice: () => undefined },
  );
  const host = new PageSocket(
    { send: (bytes) => page.receive(bytes) },
    { call: (_, [word]) => (heard.push(word), word), notice: () => undefined },
  );
  // `JSON.parse` makes `__proto__` a key of its own, where a literal would set the prototype.
  const fromFile = JSON.parse('{"a":{"__proto__":{"isAdmin":true},"b":[1]}}');
  const sent = {
    fromFile,
    absent: undefined,
    map: new Map<unknown, unknown>([
      ['constructor', new Set([1, 'two'])],
      [3, new Uint8Array([4])],
      [5, new Float32Array([0.5, -6])],
    ]),
  };
  // Undefined fields aren't packed, so the echo lacks `absent`.
  const { absent: _, ...expected } = sent;
  expect(await page.call('echo', [sent])).toStrictEqual(expected);
  expect(Object.keys((heard[0] as typeof sent).fromFile.a)).toEqual(['__proto__', 'b']);
  expect((heard[0] as typeof sent).fromFile.a.isAdmin).toBeUndefined();

  const endless = new Map<string, unknown>();
  endless.set('itself', endless);
  // Each round through the map is packed one level deeper; past 100 levels packing throws on the
  // page's side, before anything is sent.
  await expect(page.call('echo', [endless])).rejects.toThrow('too deeply');
});
