/*
 * Runs `outside` against shell scripts that are found before the system's programs because their
 * folder leads PATH. One test reads back the arguments a script wrote down, the other lets the
 * programs fail.
 */
import { chmod, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { delimiter, join } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { outside } from './outside.ts';

/** The system's programs, as scripts in a folder that is looked into first. */
async function withPrograms(programs: Readonly<Record<string, string>>): Promise<string> {
  const folder = await mkdtemp(join(tmpdir(), 'velmora-outside-'));
  onTestFinished(() => rm(folder, { recursive: true, force: true }));
  for (const [name, script] of Object.entries(programs)) {
    // Going to the folder first makes a relative name such as `asked` land where the test reads
    // it.
    await writeFile(join(folder, name), `#!/bin/sh\ncd '${folder}'\n${script}\n`);
    await chmod(join(folder, name), 0o755);
  }
  vi.stubEnv('PATH', folder + delimiter + process.env['PATH']);
  onTestFinished(() => void vi.unstubAllEnvs());
  return folder;
}

test('a file is shown in its folder by one address, whatever its name holds', async () => {
  const folder = await withPrograms({ 'dbus-send': `printf '%s\\n' "$@" > asked` });
  await outside.reveal('/talks/Bern, May/a b.pdf');
  // Each argument has its own line, so the line break shows that the address ends there.
  expect(await readFile(join(folder, 'asked'), 'utf8')).toContain(
    'array:string:file:///talks/Bern%2C%20May/a%20b.pdf\n',
  );
});

test('what no program opens is told by its name', async () => {
  // When `dbus-send` fails, `reveal` opens the folder instead; that fails too, so the error names
  // `talks` and not `a.pdf`.
  await withPrograms({ 'dbus-send': 'exit 1', 'xdg-open': 'exit 3' });
  const refused = (name: string) => ({ authorMessage: { code: 'outside.no-program', values: { name } } });
  await expect(outside.openFile('/talks/notes.txt')).rejects.toMatchObject(refused('notes.txt'));
  await expect(outside.reveal('/talks/a.pdf')).rejects.toMatchObject(refused('talks'));
});
