/*
 * Installs theme packages into presentations on a real disk and compares what lies there
 * afterwards. Most tests let `places` build a package and a presentation, run installThemeFolder
 * and then look at the folder listing, the names in the masters or the refusal. They cover
 * repeated and changed themes, a validation that fails after publishing, journals that name
 * foreign places, and processes killed midway. The `report` mock is shared by all tests and takes
 * the unexpected errors, so it is cleared before each.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { cp, mkdir, readdir, readFile, rm, symlink, writeFile } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import { setUnexpectedErrorSink } from '@velmora/core/messages/caught-errors';
import { isShippedThemeId } from '@velmora/core/themes/own-ids';
import { build } from 'rolldown';
import { afterEach, beforeEach, expect, vi } from 'vitest';
import { test } from '../../../../tests/scratch-folder.ts';
import { listBundledThemes, type ShippedTheme, shippedThemeFolder } from '../new-presentations/shipped-themes.ts';
import { installThemeFolder, THEME_INSTALL_JOURNAL } from './install.ts';
import { verifyThemePackage, writeThemePackageFolder } from './package.ts';

const SHIPPED = resolve(import.meta.dirname, '../../../app/bundled');
const MASTER = { velmora: '1.0', type: 'master', id: '6a1f0a52-9f65-4c3e-8f3b-0c86cf4a1b11', name: 'Calm' };
const report = vi.fn();

beforeEach(() => {
  report.mockClear();
  setUnexpectedErrorSink(report);
});
// Hands the sink back to the console, so that errors reported between tests don't vanish in the
// mock.
afterEach(() => setUnexpectedErrorSink((error) => console.error(error)));

/** A package of the theme "calm", and a presentation without themes. */
async function places(folder: string): Promise<{ readonly calm: string; readonly talk: string }> {
  const [source, talk] = [join(folder, 'source'), join(folder, 'talk')];
  await mkdir(source);
  await mkdir(join(talk, 'media'), { recursive: true });
  // Stands for the author's own work: `BARE` expects it after failed, repeated and recovered
  // installs alike.
  await writeFile(join(talk, 'media/photo.png'), 'photo');
  await writeFile(join(source, 'master.json'), JSON.stringify(MASTER));
  await writeFile(join(source, 'title.json'), JSON.stringify({ velmora: '1.0', type: 'layout' }));
  // The package is a copy in a folder of its own. The source stays behind in "source", where a
  // later test changes it and packs it again.
  const { themeRoot } = await writeThemePackageFolder(
    { themeKey: 'calm', themeRoot: source },
    join(folder, 'packages'),
  );
  return { calm: themeRoot, talk };
}

/** Without what links lead to. */
const filesIn = async (folder: string) =>
  (await readdir(folder, { recursive: true })).filter((name) => !/^\..*\//.test(name)).sort();
const THEME = ['themes/calm', 'themes/calm/master.json', 'themes/calm/title.json'];
/**
 * "themes" is in here although `places` doesn't make it: an install creates the folder and leaves
 * it even when the theme goes again. Followed by `THEME`, the list is already in the sorted order
 * that filesIn returns.
 */
const BARE = ['media', 'media/photo.png', 'themes'];

test('a theme is installed once, under a key of its own', async ({ folder }) => {
  const { calm, talk } = await places(folder);
  // Differs from "calm" only in its letter case, which is enough to take the key, also on disks
  // that would keep both. Being empty, it isn't a theme that the package could be mistaken for.
  await mkdir(join(talk, 'themes/Calm'), { recursive: true });
  const { themePath } = await installThemeFolder(talk, calm);
  expect(themePath).toBe(join(talk, 'themes/calm-2'));
  expect(await filesIn(themePath)).toEqual(['master.json', 'title.json']);
  await expect(installThemeFolder(talk, calm)).rejects.toThrow('This presentation already has the theme “Calm”.');
  // Neither the install nor the refused second one may leave hidden working files behind.
  expect((await filesIn(talk)).filter((name) => name.startsWith('.'))).toEqual([]);
});

test('a shipped theme that somebody changed under its old id comes beside the one that is here, once', async ({
  folder,
}) => {
  const { talk } = await places(folder);
  const themes = await listBundledThemes(SHIPPED);
  // What the rest relies on: the ids of all bundled themes are known as shipped ones.
  expect(themes.filter(({ id }) => !isShippedThemeId(id))).toEqual([]);
  const [{ themeKey }] = themes as [ShippedTheme];
  const themeRoot = join(folder, 'changed', themeKey);
  await cp(shippedThemeFolder(SHIPPED, themeKey), themeRoot, { recursive: true });
  // Packs the theme as it is at the time of the call, each time into another folder, so a change
  // to `themeRoot` between two calls reaches the next package.
  const install = async (place: string) =>
    installThemeFolder(talk, (await writeThemePackageFolder({ themeKey, themeRoot }, join(folder, place))).themeRoot);

  await install('one');
  await expect(install('two')).rejects.toThrow('already has the theme');
  // One more layout changes the contents, while the master keeps the shipped id.
  await writeFile(join(themeRoot, 'odd.json'), JSON.stringify({ velmora: '1.0', type: 'layout' }));
  const { themePath, manifest } = await install('three');
  // The copy must match the manifest that the install returned, yet have another id than the
  // shipped theme.
  expect(await verifyThemePackage(themePath, manifest)).not.toMatchObject({ id: themes[0]!.id });
  // The changed package still has the old id, so it has to be recognized although its installed
  // copy goes by another.
  await expect(install('four')).rejects.toThrow('already has the theme');
});

test('a theme that its maker changed and sent again comes beside the earlier one, once, and is told apart', async ({
  folder,
}) => {
  const { calm, talk } = await places(folder);
  const source = join(folder, 'source');
  const changed = async (place: string, master: object) => {
    // Starts from `MASTER` each time, so changes don't add up: the stranger has a new id but not
    // the category of the second.
    await writeFile(join(source, 'master.json'), JSON.stringify({ ...MASTER, ...master }));
    return (await writeThemePackageFolder({ themeKey: 'calm', themeRoot: source }, join(folder, place))).themeRoot;
  };
  const names = async () => {
    const keys = await readdir(join(talk, 'themes'));
    const masters = await Promise.all(keys.map((key) => readFile(join(talk, 'themes', key, 'master.json'), 'utf8')));
    return masters.map((master) => (JSON.parse(master) as typeof MASTER).name).sort();
  };
  await installThemeFolder(talk, calm);
  // Same id and name, other contents: this becomes "Calm 2". The stranger below has an id of its
  // own and only the name in common, and still gets a number.
  const second = await changed('second', { category: 'business' });
  await installThemeFolder(talk, second);
  const stranger = await changed('stranger', { id: '0b6e2f0e-2f0f-4b57-a7a5-1d9b8a1f6d33' });
  await installThemeFolder(talk, stranger);
  expect(await names()).toEqual(['Calm', 'Calm 2', 'Calm 3']);
  await expect(installThemeFolder(talk, calm)).rejects.toThrow('already has the theme “Calm”.');
  await expect(installThemeFolder(talk, second)).rejects.toThrow('already has the theme “Calm 2”.');
  await expect(installThemeFolder(talk, stranger)).rejects.toThrow('already has the theme “Calm 3”.');

  await rm(join(talk, 'themes/calm'), { recursive: true }); // its id is free again
  // The second package carries the id that nobody uses now. It must be found by the copy that is
  // here, not be installed again under that id.
  await expect(installThemeFolder(talk, second)).rejects.toThrow('already has the theme “Calm 2”.');
});

test('a theme that turns out wrong in its place goes again, unless somebody has changed it there', async ({
  folder,
}) => {
  const { calm, talk } = await places(folder);
  const refuse = async () => {
    throw new Error('No');
  };
  // The message begins with the reason of the refusal and then tells that things were recovered.
  await expect(installThemeFolder(talk, calm, { validatePublished: refuse })).rejects.toThrow(/^No\. .* recovered/);
  expect(await filesIn(talk)).toEqual(BARE);

  const change = async (theme: string) => {
    // Changes the theme where it was published and only then refuses, so taking it back would
    // destroy the change.
    await writeFile(join(theme, 'title.json'), 'Mine');
    await refuse();
  };
  await expect(installThemeFolder(talk, calm, { validatePublished: change })).rejects.toThrow('No');
  expect(await readFile(join(talk, 'themes/calm/title.json'), 'utf8')).toBe('Mine');
});

// Names of a folder of the author, of one outside, of a way through the link, of a staging name
// with something appended, and last a well-formed staging name that is itself a link.
test.for(['media', '../other', '.vq-0123456789abcdef/../media', '.vq-0123456789abcdef.x', '.vq-0123456789abcdef'])(
  'a journal that names %s takes nothing away from the author',
  async (stagingName, { folder }) => {
    const { calm, talk } = await places(folder);
    const other = join(folder, 'other');
    await cp(join(talk, 'media'), other, { recursive: true });
    // Made in each of the five cases, so a cleanup that follows it would empty "other".
    await symlink(other, join(talk, '.vq-0123456789abcdef'));
    await writeFile(join(talk, THEME_INSTALL_JOURNAL), JSON.stringify({ version: 1, stagingName }));
    await installThemeFolder(talk, calm);
    // The link stays and the journal is gone, since filesIn would list it. The new theme is
    // installed regardless of what the journal said.
    expect(await filesIn(talk)).toEqual(['.vq-0123456789abcdef', ...BARE, ...THEME]);
    expect(await filesIn(other)).toEqual(['photo.png']);
    // The four malformed names are reported once each. The last has the right form, so it is no
    // unexpected error.
    expect(report).toHaveBeenCalledTimes(stagingName === '.vq-0123456789abcdef' ? 0 : 1);
  },
);

/** Installs in each presentation, stops after as many changes of its folder as its name says, and is killed. */
const DYING_PROGRAM = `
  import fs from 'node:fs';
  import { syncBuiltinESMExports } from 'node:module';
  import { installThemeFolder } from '${import.meta.dirname}/install.ts';
  const [folder, calm, steps] = process.argv.slice(2);
  const left = new Map(Array.from({ length: Number(steps) }, (_, step) => [String(step), step]));
  const stopped = new Map();
  const stops = new Map([...left.keys()].map((name) => [name, new Promise((stop) => stopped.set(name, stop))]));
  for (const name of ['mkdir', 'rename', 'rm', 'copyFile', 'chmod', 'open']) {
    const real = fs.promises[name];
    fs.promises[name] = async (...given) => {
      const place = given.map((each) => String(each).match(/step-(\\d+)/)?.[1]).find(Boolean);
      const changes = name !== 'open' || String(given[1]).includes('w');
      if (place !== undefined && changes) {
        if (left.get(place) === 0) {
          stopped.get(place)();
          return new Promise(() => {});
        }
        left.set(place, left.get(place) - 1);
      }
      return real(...given);
    };
  }
  syncBuiltinESMExports();
  const installs = [...left.keys()].map((name) =>
    Promise.race([installThemeFolder(folder + '/step-' + name, calm), stops.get(name)]));
  const ended = (await Promise.all(installs)).filter(Boolean).length;
  fs.writeFileSync(folder + '/ended', String(ended));
  process.kill(process.pid, 'SIGKILL');
`;

test('an install that was killed at any moment is made good by the next one', async ({ folder }) => {
  const { calm, talk } = await places(folder);
  // "step-0" stops before its first change, "step-5" after five, up to "step-23". The number has
  // to exceed the changes that one install makes.
  const steps = 24;
  const talks = Array.from({ length: steps }, (_, step) => join(folder, `step-${step}`));
  // Each install needs a presentation of its own, as all of them run at the same time in one
  // process.
  for (const each of talks) await cp(talk, each, { recursive: true });
  await writeFile(join(folder, 'program.ts'), DYING_PROGRAM);
  const file = join(folder, 'program.mjs');
  await build({ input: join(folder, 'program.ts'), platform: 'node', logLevel: 'warn', output: { file } });
  const program = spawn(process.execPath, ['--no-warnings', file, folder, calm, `${steps}`], { stdio: 'inherit' });
  // The exit code is null when a signal ended the process. A program that failed by itself would
  // exit with a code and be noticed here.
  expect(await once(program, 'exit')).toEqual([null, 'SIGKILL']);

  const ended = Number(await readFile(join(folder, 'ended'), 'utf8'));
  expect(ended).toBeGreaterThan(0); // so every step was the last one somewhere
  // Guards against counting too little. An install of 18 changes ends in step-18 to step-23, so 6
  // end; if the replaced functions weren't used at all, all 24 would.
  expect(ended).toBeLessThan(steps / 2);
  const outcomes = new Set<string>();
  for (const each of talks) {
    // Both outcomes are right: the killed install was undone or unfinished and this one does the
    // work, or it had come far enough to count as installed.
    await installThemeFolder(each, calm).then(
      () => outcomes.add('installed'),
      (error: Error) => outcomes.add(error.message),
    );
    // Soft, so that one run shows all the steps that went wrong and not just the first.
    expect.soft(await filesIn(each), each).toEqual([...BARE, ...THEME]);
  }
  // A Set keeps the order of insertion, and "step-0" comes first: nothing had changed there, so
  // its outcome is "installed". A third message from any step would make this fail.
  expect([...outcomes]).toEqual(['installed', 'This presentation already has the theme “Calm”.']);
});
