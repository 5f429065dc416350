import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { InstanceLock } from './instance-lock.ts';

test('of several starts at once one is the first and receives what the others were asked to open', async () => {
  // A long name proves that the socket's path doesn't matter.
  const folder = await mkdtemp(join(tmpdir(), `velmora-${'long-'.repeat(20)}`));
  await writeFile(join(folder, 'instance.sock'), ''); // left behind by a dead instance
  const received: unknown[] = [];
  const locks = [1, 2, 3, 4].map(() => new InstanceLock(folder));
  const firsts = await Promise.all(locks.map((lock, index) => lock.take({ index }, (record) => received.push(record))));
  expect(firsts.filter(Boolean)).toHaveLength(1);
  expect(received).toHaveLength(3);

  locks[firsts.indexOf(true)]?.release();
  const next = new InstanceLock(folder);
  expect(await next.take({}, () => undefined)).toBe(true);
  next.release();
  await rm(folder, { recursive: true });
});
