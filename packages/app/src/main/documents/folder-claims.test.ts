/*
 * Runs PresentationFolderClaims on real folders that are copied, moved, cloned and deleted, and
 * reads the presentation ids afterwards. Before each test a folder named talk gets the fixture and
 * is claimed, so its place is already on record when another folder with the same id turns up. The
 * order of claims decides the outcome: the first folder of a drive or work tree keeps the id, and
 * a later one gets its own while the first still holds it.
 */
import { cp, mkdir, mkdtemp, readFile, realpath, rename, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { storeFileSystem } from '@velmora/storage/store/file-system';
import { createPresentationStore } from '@velmora/storage/store/store';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { PresentationFolderClaims } from './folder-claims.ts';
import { giveOwnPresentationId, readPresentationId } from './own-presentation-id.ts';

/**
 * This has to be the id in the fixture, since the tests expect to find it again in the folders
 * that keep theirs.
 */
const ID = '0b8f4c52-6d0e-4f6b-9c1d-2a7e5f3b9d10';
const FIXTURE = new URL('../../../../core/fixtures/first-presentation/', import.meta.url);

let home: string;
let claims: PresentationFolderClaims;
const folder = (name: string) => join(home, name);

beforeEach(async () => {
  // claim resolves links before it asks driveOf, which compares the beginnings of paths. If the
  // temporary folder were reached through a link, an unresolved home would never match.
  home = await realpath(await mkdtemp(join(tmpdir(), 'claims-')));
  const stateDirectory = folder('state');
  const store = createPresentationStore(storeFileSystem, { stateDirectory });
  claims = new PresentationFolderClaims({
    stateDirectory,
    own: (root) => giveOwnPresentationId(root, store),
    driveOf: async (root) => (root.startsWith(folder('Dropbox')) ? folder('Dropbox') : null),
  });
  await mkdir(folder('talk'));
  for (const name of ['presentation.velc', 'slides.md']) await cp(new URL(name, FIXTURE), join(folder('talk'), name));
  await claims.claim(folder('talk'));
});
afterEach(() => rm(home, { recursive: true, force: true }));

test('a copy gets an id of its own and keeps every other byte, while a moved folder keeps its id', async () => {
  const path = join(folder('talk'), 'presentation.velc');
  // Tabs in place of spaces would be lost if the new id were written by parsing and printing the
  // whole file again.
  await writeFile(path, (await readFile(path, 'utf8')).replaceAll('\n  ', '\n\t')); // the author's own spelling
  await cp(folder('talk'), folder('copy'), { recursive: true });
  await claims.claim(folder('copy'));
  const own = await readPresentationId(folder('copy'));
  expect(own).not.toBe(ID);
  for (const name of ['presentation.velc', 'slides.md']) {
    const [original, copied] = await Promise.all(
      ['talk', 'copy'].map((each) => readFile(join(folder(each), name), 'utf8')),
    );
    // Only the first occurrence of the id is swapped, so any other difference between the two
    // files fails here.
    expect(copied).toBe(original!.replace(ID, own!));
  }
  // The place on record for the new id is this very folder, so a second claim must not hand out a
  // third one.
  await claims.claim(folder('copy'));
  expect(await readPresentationId(folder('copy'))).toBe(own);

  // The renamed folder still has the identity on record for talk, so the claim notes the new place
  // and leaves the id alone.
  await rename(folder('talk'), folder('moved'));
  await claims.claim(folder('moved'));
  expect(await readPresentationId(folder('moved'))).toBe(ID);
});

test('a second clone keeps the id, and a copy within a clone gets its own', async () => {
  for (const clone of ['one', 'two']) {
    // An empty .git folder is enough to make a work tree, and claims are kept apart by its top
    // folder. So the talk in the second clone meets no earlier claim, while copy meets that of its
    // neighbour.
    await mkdir(join(folder(clone), '.git'), { recursive: true });
    for (const name of ['talk', 'copy']) {
      await cp(folder('talk'), join(folder(clone), name), { recursive: true });
      await claims.claim(join(folder(clone), name));
    }
    expect(await readPresentationId(join(folder(clone), 'talk'))).toBe(ID);
    expect(await readPresentationId(join(folder(clone), 'copy'))).not.toBe(ID);
  }
});

test('a presentation is the same one in a cloud drive, where a copy of it gets its own id', async () => {
  for (const name of ['shared', 'copy']) {
    // The original outside the drive has the same id and was claimed before, but under another
    // key, so shared still counts as the first.
    await cp(folder('talk'), join(folder('Dropbox'), name), { recursive: true });
    await claims.claim(join(folder('Dropbox'), name));
  }
  expect(await readPresentationId(join(folder('Dropbox'), 'shared'))).toBe(ID);
  expect(await readPresentationId(join(folder('Dropbox'), 'copy'))).not.toBe(ID);
});

test('folders are known until their presentations are gone', async () => {
  await cp(folder('talk'), folder('other'), { recursive: true });
  await claims.claim(folder('other'));
  // Identities are read from the folders themselves, so this must come before the removal.
  const identities = ['talk', 'other'].map((name) => storeFileSystem.directoryIdentitySync(folder(name)));
  await rm(folder('other'), { recursive: true });
  expect(await claims.standings(identities)).toEqual(['kept', 'gone']);
});

test('what a newer version remembers stays as it is', async () => {
  const path = join(folder('state'), 'presentation-folders.json');
  // With a newer version on record, claim stops before it gives out an id or writes its file.
  const newer = JSON.stringify({ ...JSON.parse(await readFile(path, 'utf8')), velmora: '9.0' });
  await writeFile(path, newer);
  await cp(folder('talk'), folder('copy'), { recursive: true });
  await claims.claim(folder('copy'));
  expect(await readFile(path, 'utf8')).toBe(newer);
});
