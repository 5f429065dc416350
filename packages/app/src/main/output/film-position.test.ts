/*
 * Builds a small film in memory, hides its position on disk and compares every byte with a film
 * built with blanks.
 */
import { chmod, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { hideFilmPosition } from './film-position.ts';

test('a film no longer tells where it was taken, and nothing else in it changes', async () => {
  const folder = await mkdtemp(join(tmpdir(), 'velmora-film-'));
  onTestFinished(() => rm(folder, { recursive: true }));
  const file = join(folder, 'film.mp4');
  const film = (android: string, apple: string, numbers: string) => {
    const name = box('\xa9nam', 'Berlin 2+2');
    const facts = [
      box('udta', box('\xa9xyz', `\0\x12\x15\xc7${android}`) + numbers + name),
      box('meta', box('ilst', apple)),
    ];
    // `mdat` holds a position, too, and must keep it: only boxes within `moov` are searched.
    return Buffer.from(box('ftyp', 'isom') + box('mdat', '+52.5200+013.4050/') + box('moov', facts.join('')), 'latin1');
  };
  await writeFile(file, film('+52.5200+013.4050/', '+52.5200+013.4050+034.123/', box('loci', '0123456789'.repeat(3))));
  // Read-only, as a copy of a locked film would be, so it has to be unlocked before it is opened
  // for writing.
  await chmod(file, 0o400);
  await hideFilmPosition(file);
  expect(await readFile(file)).toEqual(film(' '.repeat(18), ' '.repeat(26), box('free', '\0'.repeat(30))));
});

/**
 * The length counts the head of eight bytes: 30 characters of data give 38.
 */
function box(type: string, data: string): string {
  const length = Buffer.alloc(4);
  length.writeUInt32BE(8 + data.length);
  return `${length.toString('latin1')}${type}${data}`;
}
