/*
 * Lets several locks in one process compete for a state folder over real sockets. The first to
 * take it listens, and later takes hand over their records, until it is released.
 */
import { once } from 'node:events';
import { mkdir, writeFile } from 'node:fs/promises';
import { createConnection } from 'node:net';
import { join } from 'node:path';
import { expect } from 'vitest';
import { test } from '../../../../tests/scratch-folder.ts';
import { InstanceLock } from './instance-lock.ts';

test('of several starts at once one is the first and receives what the others were asked to open', async ({
  folder: parent,
}) => {
  // The name's 100 characters and the 14 of `/instance.sock` already exceed 107 bytes.
  const folder = join(parent, 'long-'.repeat(20)); // longer than the path of a socket may be
  await mkdir(folder);
  await writeFile(join(folder, 'instance.sock'), ''); // left behind by a dead instance
  const received: unknown[] = [];
  const locks = [1, 2, 3, 4].map(() => new InstanceLock(folder));
  const firsts = await Promise.all(locks.map((lock, index) => lock.take({ index }, (record) => received.push(record))));
  expect(firsts.filter(Boolean)).toHaveLength(1);
  // The listener answers and calls `receive` in one go, so the three records are in once all takes
  // have settled.
  expect(received).toHaveLength(3);

  locks[firsts.indexOf(true)]?.release();
  const next = new InstanceLock(folder);
  expect(await next.take({}, () => undefined)).toBe(true);
  next.release();
});

test('a start that dies in the middle of a word leaves the first instance alone', async ({ folder }) => {
  const first = new InstanceLock(folder);
  const received: unknown[] = [];
  await first.take({}, (record) => received.push(record));
  const dying = createConnection(join(folder, 'instance.sock'));
  dying.end('{"arguments":["ta');
  // The connection closes only after the first instance has dropped it, so the next record comes
  // after the broken one has been dealt with.
  await once(dying, 'close');
  expect(await new InstanceLock(folder).take('next', () => undefined)).toBe(false);
  expect(received).toEqual(['next']);
  first.release();
});

test('a state folder that can not be written ends the start with its name', async ({ folder }) => {
  // A file stands where the folder should be, so `mkdir` fails and the error carries its path.
  const file = join(folder, 'file');
  await writeFile(file, '');
  await expect(new InstanceLock(file).take({}, () => undefined)).rejects.toThrow(file);
  // Root may write whatever the mode says, but nobody in the system's own folder of processes.
  await expect(new InstanceLock('/proc/self').take({}, () => undefined)).rejects.toThrow('/proc/self');
});
