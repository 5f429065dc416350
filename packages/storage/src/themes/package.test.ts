/*
 * Tests that build a theme in a scratch folder, package it with `writeThemePackageFolder`, and
 * check what `verifyThemePackageFolder` accepts or refuses. Most of them start from `packaged`; a
 * refusal test then changes one thing in the finished package, so only that change can explain the
 * refusal. The last table needs no disk: it gives lists of paths straight to
 * `themePackageEntryRules` and compares the issues with their order.
 */
import { mkdir, readdir, rename, symlink, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { englishAuthorMessage } from '@velmora/core/messages/author-message';
import { expect } from 'vitest';
import { test } from '../../../../tests/scratch-folder.ts';
import { MAX_PACKAGE_PATH_BYTES, themePackageEntryRules } from './package-entries.ts';
import { verifyThemePackageFolder, writeThemePackageFolder } from './package.ts';

const MASTER = {
  velmora: '1.0',
  type: 'master',
  id: '6a1f0a52-9f65-4c3e-8f3b-0c86cf4a1b11',
  name: 'Calm',
  size: { width: 1440, height: 1080 },
};
const LOGO = { id: 'logo', type: 'image', file: 'media/logo.png', frame: { x: 0, y: 0, width: 9, height: 9 } };

/**
 * Strings are written as they are and objects as JSON. A file that is already there is
 * overwritten, which the changes to a finished package rely on.
 */
async function files(folder: string, contents: Readonly<Record<string, object | string>>): Promise<void> {
  for (const [name, content] of Object.entries(contents)) {
    await mkdir(dirname(join(folder, name)), { recursive: true });
    await writeFile(join(folder, name), typeof content === 'string' ? content : JSON.stringify(content));
  }
}

/** A theme with one picture that it shows and one that it doesn't. */
async function packaged(folder: string): Promise<string> {
  const themeRoot = join(folder, 'source');
  await files(themeRoot, {
    'master.json': MASTER,
    'title.json': { velmora: '1.0', type: 'layout', objects: [LOGO] },
    'media/logo.png': 'logo',
    'media/unused.png': 'unused',
  });
  // The package lands in `packages/calm`, since the theme key becomes the folder's name, and
  // verification later reads the key back from that name.
  return (await writeThemePackageFolder({ themeKey: 'calm', themeRoot }, join(folder, 'packages'))).themeRoot;
}

test('a theme is packaged with the files that it shows', async ({ folder }) => {
  const root = await packaged(folder);
  const names = await readdir(root, { recursive: true });
  // `readdir` promises no order, hence the sort. With `recursive` it names folders too, so `media`
  // stands beside its file, while `media/unused.png` must be absent.
  expect(names.sort()).toEqual(['manifest.json', 'master.json', 'media', 'media/logo.png', 'title.json']);
  expect(await verifyThemePackageFolder(root)).toMatchObject({ id: MASTER.id, name: 'Calm', size: MASTER.size });
});

/**
 * “Logo” is as long as “logo”, so only the digest can tell them apart, not the size.
 */
const CHANGES: readonly [what: string, change: (root: string) => Promise<unknown>, refusal: RegExp][] = [
  ['another byte', (root) => files(root, { 'media/logo.png': 'Logo' }), /first one that doesn’t match is “media\/logo/],
  ['one file more', (root) => files(root, { 'media/a.png': '' }), /first one that doesn’t match is “media\/a.png”/],
  ['a link', (root) => symlink('/etc/hosts', join(root, '.hosts')), /symbolic links: .*hosts/],
  ['a folder with nothing of the theme', (root) => mkdir(join(root, 'fonts')), /“fonts” has no file that “manifest/],
  [
    'a path that leads out',
    (root) => manifest(root, { '../a': {} }),
    /manifest.json: .*"\.\.\/a".* must be a file path/,
  ],
  ['a newer format', (root) => files(root, { 'manifest.json': { velmora: '2.0' } }), /Update VelMora to open it/],
];
/**
 * Replaces the manifest with one whose head is valid, so that the refusal can only be about the
 * listed files. The table above may use it before its declaration because its functions run only
 * within the tests.
 */
const manifest = (root: string, listed: object) =>
  files(root, { 'manifest.json': { velmora: '1.0', type: 'theme', files: listed } });

test.for(CHANGES)('a package with %s is refused', async ([, change, refusal], { folder }) => {
  const root = await packaged(folder);
  await change(root);
  await expect(verifyThemePackageFolder(root)).rejects.toMatchObject({ name: 'AuthorError', message: refusal });
});

test('a package bears the key of its theme', async ({ folder }) => {
  const root = await packaged(folder);
  const renamed = join(dirname(root), 'Not A Key');
  await rename(root, renamed);
  // The manifest is untouched and is parsed before the key is checked, so the refusal comes from
  // the folder's name alone.
  await expect(verifyThemePackageFolder(renamed)).rejects.toThrow(/"Not A Key".* must be a theme key/);
});

/**
 * The limit counts the theme's folder as well: “calm/” takes 5 bytes, so this path just fits and
 * one more “a” is too long.
 */
const LONGEST = 'a'.repeat(MAX_PACKAGE_PATH_BYTES - 'calm/'.length);
/**
 * An unlisted folder is reported once, at its highest level without a listed file: `fonts` for
 * both of its files, but `media/more`, because `media` holds the listed logo. Listed files that a
 * row lacks aren't reported here; the first row has no `master.json` and expects no issue.
 */
const ENTRIES: readonly [entries: readonly string[], issues: readonly string[]][] = [
  [
    ['manifest.json', 'example/presentation.velc', 'example/slides.md', 'example/media/a.png', 'previews/cover.jpg'],
    [],
  ],
  [['Manifest.JSON', 'media/Manifest.JSON'], ['reserved-name Manifest.JSON']],
  [
    ['previews', 'example'],
    ['invalid-previews previews', 'invalid-example example'],
  ],
  [
    ['previews/cover.jpg', 'previews/slides/1.jpg', 'previews/slides/01.jpg', 'previews/a.jpg'],
    ['invalid-preview previews/slides/01.jpg', 'invalid-preview previews/a.jpg'],
  ],
  [
    ['example/slides.md', 'example/notes.txt'],
    ['invalid-example example/notes.txt', 'missing-file example/presentation.velc'],
  ],
  [['example/a.velc'], ['renamed-presentation example/a.velc']],
  [['example/a.velc', 'example/presentation.velc'], ['duplicate-presentation example/a.velc']],
  [
    ['fonts/a/b.ttf', 'media/logo.png', 'media/more/x.png', 'fonts/.DS_Store'],
    ['unlisted-entry fonts', 'unlisted-entry media/more'],
  ],
  [[LONGEST, `${LONGEST}a`], [`path-too-long ${LONGEST}a`]],
];

test.for(ENTRIES)('of %j in a package, wrong is %j', ([paths, expected]) => {
  // All paths count as files, which is why a bare `previews` or `example` is wrong.
  const entries = paths.map((path) => ({ path, directory: false }));
  const issues = themePackageEntryRules('calm', entries, ['master.json', 'media/logo.png']);
  expect(issues.map(({ code, entry }) => `${code} ${entry}`)).toEqual(expected);
  // A value missing from a message would show up as “undefined” in its text.
  for (const { message } of issues) expect(englishAuthorMessage(message)).not.toMatch(/undefined/);
});
