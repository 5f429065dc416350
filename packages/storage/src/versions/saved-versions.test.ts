import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect } from 'vitest';
import { test } from '../../../../tests/scratch-folder.ts';
import { deleteVersions, readVersions, saveVersion } from './saved-versions.ts';

/**
 * The id keeps only the first 19 characters of the ISO text, so .999 is cut off and not rounded up
 * to 12.00.01.
 */
const NOON = new Date('2026-03-01T12:00:00.999Z');
const pair = { presentation: '{}', slides: '# Täglich' };
const atOnce = <Result>(work: () => Promise<Result>) => work();

test('versions are numbered, also those of one second, and the newest stands first', async ({ folder }) => {
  expect(await readVersions(folder)).toEqual({ next: 1, versions: [], unreadable: [] });
  const first = await saveVersion(folder, pair, { now: NOON });
  // Counter 0 of this second is taken, so the id ends in 1. The line break and outer blanks must
  // not reach the stored name.
  const second = await saveVersion(folder, pair, { now: NOON, name: ' Draft\n two ' });
  expect([first, second]).toEqual([
    { id: '2026-03-01T12.00.00Z-0', number: 1 },
    { id: '2026-03-01T12.00.00Z-1', number: 2 },
  ]);

  const { next, versions, unreadable } = await readVersions(folder);
  expect([next, unreadable]).toEqual([3, []]);
  expect(versions.map(({ number }) => number)).toEqual([2, 1]);
  const place = join(folder, 'versions', second.id);
  expect(versions[0]).toEqual({
    ...second,
    name: 'Draft two',
    created: '2026-03-01T12:00:00Z',
    jsonPath: join(place, 'presentation.velc'),
    markdownPath: join(place, 'slides.md'),
  });
  expect(readFileSync(versions[0]!.markdownPath, 'utf8')).toBe(pair.slides);
});

test('a version that replaces another takes over its number', async ({ folder }) => {
  const old = await saveVersion(folder, pair, { now: NOON });
  await saveVersion(folder, pair);
  const { id, number } = await saveVersion(folder, pair, { now: NOON, replaces: old.id });
  // The old folder still stands while the new one is named, hence counter 1, yet number 1 carries
  // over from its record.
  expect({ id, number }).toEqual({ id: '2026-03-01T12.00.00Z-1', number: 1 });
  expect(readdirSync(join(folder, 'versions'))).toHaveLength(2);
  expect(existsSync(join(folder, 'versions', old.id))).toBe(false);
});

test('a damaged version is listed with what can still be told about it', async ({ folder }) => {
  const at = (second: number) => new Date(Date.UTC(2026, 2, 1, 9, 15, second));
  for (const second of [0, 1, 2, 3]) await saveVersion(folder, pair, { now: at(second) });
  const file = (second: number, name: string) => join(folder, `versions/2026-03-01T09.15.0${second}Z-0`, name);
  rmSync(file(0, 'slides.md'));
  writeFileSync(file(1, 'version.json'), '{"number": 2');
  // A newer minor format is still read despite the unknown `mood`, while the newer major one below
  // counts as having no record.
  writeFileSync(file(2, 'version.json'), '{"velmora":"1.7","type":"saved-version","number":8,"mood":"new"}');
  writeFileSync(file(3, 'version.json'), '{"velmora":"2.0","type":"saved-version","number":9}');
  mkdirSync(join(folder, 'versions/notes'));

  const { next, versions, unreadable } = await readVersions(folder);
  // The highest readable number is 8, so 9 comes next; the 9 in the 2.0 record is not seen.
  expect(next).toBe(9);
  expect(versions.map(({ number }) => number)).toEqual([8]);
  expect(unreadable.map(({ id, number }) => [id, number])).toEqual([
    ['2026-03-01T09.15.03Z-0', undefined],
    ['2026-03-01T09.15.01Z-0', undefined],
    ['2026-03-01T09.15.00Z-0', 1],
  ]);
});

test('deleting hands over each folder that exists, once', async ({ folder }) => {
  const { id } = await saveVersion(folder, pair);
  const removed: string[] = [];
  const remove = async (path: string) => void removed.push(path);
  const gone = '2020-01-01T00.00.00Z-0';
  // The missing folder's id is returned too, but `remove` is not called for it.
  expect(await deleteVersions(atOnce, folder, [id, gone, id], remove)).toEqual([id, gone]);
  expect(removed).toEqual([join(folder, 'versions', id)]);
  // All ids are checked before the first removal. The folder of `id` still exists here, so a check
  // made one by one would have recorded it a second time.
  await expect(deleteVersions(atOnce, folder, [id, '../media'], remove)).rejects.toThrow('names no saved version');
  expect(removed).toHaveLength(1);
});

test('nothing is read or changed through a link', async ({ folder }) => {
  const [own, other] = [join(folder, 'own'), join(folder, 'other')];
  for (const each of [own, other]) mkdirSync(each);
  const { id } = await saveVersion(other, pair);
  symlinkSync(join(other, 'versions'), join(own, 'versions'));
  expect((await readVersions(own)).versions).toEqual([]);
  await expect(saveVersion(own, pair)).rejects.toThrow('no version is saved through it');
  await expect(deleteVersions(atOnce, own, [id], async () => {})).rejects.toThrow('no version is deleted through it');
});

test('versions that two computers save in one second have names of their own', async ({ folder }) => {
  // The counter is a lower bound: 7 stays 7, 900 beats 7 + 1, and the second 900 gives way to 900
  // + 1.
  const saves = [7, 900, 900].map(
    (counter) => async () => (await saveVersion(folder, pair, { now: NOON, counter })).id,
  );
  const ids: string[] = [];
  // One after the other, as each id depends on the folders already there.
  for (const save of saves) ids.push(await save());
  expect(ids.map((id) => id.split('Z-')[1])).toEqual(['7', '900', '901']);
});
