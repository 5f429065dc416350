/*
 * Checks which key the address of a file carries in a show: the author's for what plays, that of
 * the copies for what is drawn.
 */
import type { ResourceRecord } from '@velmora/core/render/files';
import { parseSchemeUrl } from '@velmora/shell/addresses';
import { expect, test } from 'vitest';
import { showAddressing } from './show-addressing.ts';

test('a show copies what it draws, and plays films and sounds where their author keeps them', () => {
  const { fileAddress, frame } = showAddressing({ key: 'author', root: '/talk' }).under('copies', {
    still: () => ({ hash: '1a', size: { width: 16, height: 9 } }),
  });
  // A record with just these fields, hence the cast. Its kind decides between the author's folder
  // and the copies.
  const record = (kind: string, path: string) =>
    ({
      kind,
      reference: { scope: 'presentation', path },
      absolutePath: `/talk/${path}`,
      fingerprint: 'f',
    }) as unknown as ResourceRecord;
  const placeOf = (address = '') => parseSchemeUrl(address);
  const film = record('video', 'media/film.mp4');
  expect(placeOf(fileAddress(film))).toEqual({ key: 'author', path: 'media/film.mp4' });
  expect(placeOf(fileAddress(record('audio', 'media/song.mp3')))?.key).toBe('author');
  expect(placeOf(fileAddress(record('image', 'media/tree.jpg')))?.key).toBe('copies');
  // The still of a film is drawn, so it comes from the copies, though the film itself plays from
  // the author's folder.
  expect(placeOf(frame?.(film, 0)?.url)).toEqual({ key: 'copies', path: 'stills/film.mp4' });
});
