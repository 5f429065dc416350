/*
 * Opens endpoints on the real file system and checks what they leave there: the record, the modes
 * of the socket and its folder, and an empty state folder after closing. The second test makes
 * opening fail and follows the reason to stderr, to the record and to the `failed` callback.
 */
import { mkdir, readdir, stat, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { readEndpointRecord } from '@velmora/storage/files/agent-endpoint';
import { expect, vi } from 'vitest';
import { test } from '../../../../../tests/scratch-folder.ts';
import { openAgentEndpoint } from './endpoint.ts';

const answerLine = async () => ({ id: 1, result: null });

// The second name has 180 characters, more than a Unix socket path can hold, so the socket’s
// address can’t simply be the state folder’s path with a name added.
test.for([
  ['a', 'state'],
  ['a long path', 'state-'.repeat(30)],
] as const)('only its user reaches the endpoint, and a closed one leaves nothing: %s', async ([, name], { folder }) => {
  const stateFolder = join(folder, name);
  await mkdir(stateFolder);
  const endpoint = openAgentEndpoint({ stateFolder, answerLine });
  await endpoint.opened;
  expect(await readEndpointRecord(stateFolder)).toEqual({ endpoint: endpoint.socketPath });
  const modes = [dirname(endpoint.socketPath), endpoint.socketPath].map(
    async (path) => (await stat(path)).mode & 0o777,
  );
  expect(await Promise.all(modes)).toEqual([0o700, 0o600]);
  await endpoint.close();
  expect(await readdir(stateFolder)).toEqual([]);
  await expect(stat(dirname(endpoint.socketPath))).rejects.toThrow('ENOENT');
});

test('an endpoint that can’t open says why, once', async ({ folder }) => {
  await writeFile(join(folder, 'agent'), 'in the way');
  const log = vi.spyOn(process.stderr, 'write').mockReturnValue(true);
  const failed = vi.fn();
  // `opened` resolves here too: the endpoint catches its own failure, so nothing is thrown at
  // whoever waits.
  await openAgentEndpoint({ stateFolder: folder, answerLine, failed }).opened;
  const told = log.mock.calls.join('');
  log.mockRestore();
  expect(told).toMatch(/^\[agent\] endpoint could not open: /);
  expect(await readEndpointRecord(folder)).toEqual({ failed: expect.any(String) });
  expect(failed).toHaveBeenCalledOnce();
});
