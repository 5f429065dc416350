/*
 * Covers the naming of endpoints, then opens, probes and closes a real socket in a scratch folder.
 * The platform is a parameter of the name, so all three spellings are checked on one machine.
 */
import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { expect } from 'vitest';
import { test } from '../../../../tests/scratch-folder.ts';
import { openEndpoint, probeEndpoint, transactionEndpointName } from './transaction-endpoints.ts';

const ID = '0f8fad5b-d9cb-469f-a165-70867728950e';

test('each platform takes the name, however long the way to the workspace is', () => {
  const name = (workspace: string, platform: NodeJS.Platform) =>
    transactionEndpointName({ workspace, workspaceKey: 'k'.repeat(32) }, ID, platform);
  expect(name('/state/tvq/1-2-3', 'linux')).toBe('/state/tvq/1-2-3/owner-0f8fad5b');
  // The limit of 103 counts bytes: 50 ä take 100, so the near path has 1 + 100 + 15 = 116, though
  // only 66 characters.
  expect(name(`/${'ä'.repeat(50)}`, 'darwin')).toMatch(/^\/tmp\/velmora-\d+\/k{32}-0f8fad5b$/);
  expect(name('C:\\state', 'win32')).toBe(`\\\\.\\pipe\\velmora-${'k'.repeat(32)}-0f8fad5b`);
});

test('an endpoint answers as long as it is open', async ({ folder }) => {
  const name = join(folder, 'owner');
  expect(await probeEndpoint(name)).toBe('dead');
  const endpoint = await openEndpoint(name);
  expect(await probeEndpoint(name)).toBe('accepts');
  await expect(openEndpoint(name)).rejects.toMatchObject({ code: 'EADDRINUSE' });
  await endpoint.close();
  expect([await probeEndpoint(name), existsSync(name)]).toEqual(['dead', false]);
});
