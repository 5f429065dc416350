/*
 * Stops a build at the one moment when its page has been asked for but hasn't arrived, and records
 * what then happens to the page.
 */
import { writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import type { HiddenPages } from '@velmora/shell/desktop-shell';
import { expect } from 'vitest';
import { test } from '../../../../../../tests/scratch-folder.ts';
import { ModelSandbox } from './sandbox.ts';

test('a build that is stopped while its page opens never begins, and leaves no page', async ({ folder }) => {
  await writeFile(join(folder, 'model-kit.js'), '');
  const stop = new AbortController();
  const seen: string[] = [];
  const page = { on: () => undefined, runScript: async () => seen.push('run'), close: async () => seen.push('close') };
  const open = async () => {
    // A check made before opening has already passed by now, so only one made after it can notice
    // the stop.
    stop.abort(new Error('Stopped'));
    return page;
  };
  const sandbox = new ModelSandbox({ open } as unknown as HiddenPages, folder);
  const request = { module: '', data: null, models: {} };
  await expect(sandbox.run(request, { signal: stop.signal })).rejects.toThrow('Stopped');
  // A script that had started would put run before close.
  expect(seen).toEqual(['close']);
});
