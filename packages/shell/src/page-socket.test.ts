import { expect, test } from 'vitest';
import { PageSocket } from './page-socket.ts';

test('an answer that can not be sent fails its call, and a message that can not be handled ends nothing', async () => {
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
  await expect(page.call('function', [])).rejects.toThrow('Unrecognized object');
  page.notify('anything', []);
  expect(await page.call('still there', [])).toBe('still there');
});
