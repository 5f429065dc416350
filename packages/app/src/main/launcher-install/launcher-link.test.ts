/*
 * Runs `LauncherLink` on real files in a temporary folder that stands in for the home folder, so
 * the link, the record and the profile all lie there. `beforeEach` makes that folder anew, and the
 * tests build their launchers from it. The shell's path comes from a function given by the test,
 * so no login shell is started.
 */
import { mkdtemp, readFile, readlink, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { LauncherLink } from './launcher-link.ts';

let home: string;
beforeEach(async () => {
  home = await mkdtemp(join(tmpdir(), 'velmora-launcher-'));
});
afterEach(() => rm(home, { recursive: true }));

async function launcherOf(name: string): Promise<LauncherLink> {
  const launcher = join(home, name);
  await writeFile(launcher, '#!/bin/sh\n');
  // The slash at the end is there on purpose: `resolve` drops it before the folders are compared,
  // so `onPath` is still true.
  const shellPath = async () => `/usr/bin:${home}/.local/bin/`;
  return new LauncherLink({ home, launcher, record: join(home, 'record.json'), shellPath });
}

test('the tool of a newer version takes the place of the older one, and leaves nothing when it is removed', async () => {
  const older = await launcherOf('older');
  expect(await older.status()).toMatchObject({ available: true, installed: false, conflict: false, onPath: true });
  expect(await older.install()).toMatchObject({ installed: true });
  const newer = await launcherOf('newer');
  // The link still points to `older`, which isn't this launcher, but the shared record names that
  // target. So it counts as a former link, and not as a conflict.
  expect(await newer.status()).toMatchObject({ installed: false, conflict: false });
  const { installed, linkPath } = await newer.install();
  expect([installed, await readlink(linkPath)]).toEqual([true, join(home, 'newer')]);
  expect(await newer.remove()).toMatchObject({ installed: false, conflict: false });
});

test("somebody else's file stays where it is", async () => {
  const tool = await launcherOf('tool');
  const { linkPath } = await tool.install();
  // Writing without this would follow the link and change the tool itself.
  await rm(linkPath);
  await writeFile(linkPath, 'theirs');
  expect(await tool.install()).toMatchObject({ installed: false, conflict: true });
  expect(await tool.remove()).toMatchObject({ conflict: true });
});

test('a shell that doesn’t find the command is told of it once, and forgets it with the last command there', async () => {
  const [launcher, profile] = [join(home, 'tool'), join(home, '.zprofile')];
  await writeFile(launcher, '#!/bin/sh\n');
  await writeFile(profile, 'alias v=vi');
  const link = new LauncherLink({
    home,
    launcher,
    record: join(home, 'r'),
    shellPath: async () => '/usr/bin',
    profile,
  });
  // The second round finds `.local/bin` in the profile and adds nothing.
  for (let count = 0; count < 2; count += 1) await link.install();
  expect(await readFile(profile, 'utf8')).toBe('alias v=vi\nexport PATH="$HOME/.local/bin:$PATH"\n');
  const other = join(home, '.local/bin/other');
  // Any other entry in the folder keeps the line in the profile.
  await writeFile(other, '');
  await link.remove();
  expect(await readFile(profile, 'utf8')).toContain('.local/bin');
  await rm(other);
  await link.install();
  await link.remove();
  // The line break put before the added line stays, since only the line itself is cut out.
  expect(await readFile(profile, 'utf8')).toBe('alias v=vi\n');
});

test('a build without the tool says so', async () => {
  const link = new LauncherLink({ home, launcher: undefined, record: join(home, 'r'), shellPath: async () => '' });
  expect(await link.install()).toMatchObject({ available: false, unavailableReason: expect.stringMatching(/velc/) });
});
