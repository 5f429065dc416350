import { chmod, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { delimiter, join } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { outside } from './outside.ts';

test('a file is shown in its folder by one address, whatever its name holds', async () => {
  const folder = await mkdtemp(join(tmpdir(), 'velmora-outside-'));
  onTestFinished(() => rm(folder, { recursive: true, force: true }));
  const program = join(folder, 'dbus-send');
  await writeFile(program, `#!/bin/sh\nprintf '%s\\n' "$@" > '${join(folder, 'asked')}'\n`);
  await chmod(program, 0o755);
  vi.stubEnv('PATH', folder + delimiter + process.env['PATH']);
  onTestFinished(() => void vi.unstubAllEnvs());
  await outside.reveal('/talks/Bern, May/a b.pdf');
  expect(await readFile(join(folder, 'asked'), 'utf8')).toContain(
    'array:string:file:///talks/Bern%2C%20May/a%20b.pdf\n',
  );
});
