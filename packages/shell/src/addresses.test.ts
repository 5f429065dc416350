/*
 * Addresses with spaces, percent and hash signs survive the round trip, while those that
 * parseSchemeUrl can't accept give undefined.
 */
import { expect, test } from 'vitest';
import { parseSchemeUrl, schemeAddress } from './addresses.ts';

test('an address reads back as the place it was made for', () => {
  const address = schemeAddress('vq-file', 'k1', 'media/50 % blue #2.png', 'still');
  expect(parseSchemeUrl(address)).toEqual({ key: 'k1', path: 'media/50 % blue #2.png' });
  // The host and the step behind it are skipped, and themed names a diagram layer, so the place
  // stays the same.
  expect(parseSchemeUrl(`http://velmora.localhost:1234/token/${address}#themed`)).toEqual({
    key: 'k1',
    path: 'media/50 % blue #2.png',
  });
});

test.each([
  ['another scheme', 'vq-model/k/a.png'],
  ['a fragment that names no layer', 'vq-file/k/a.png#part'],
  ['no path', 'vq-file/k/'],
  ['a zero byte', 'vq-file/k/a%00.png'],
  ['a broken escape', 'vq-file/k/a%zz.png'],
  ['a user name', 'http://me@velmora.localhost/token/vq-file/k/a.png'],
])('%s gives nothing', (_, address) => {
  // With only vq-file allowed, vq-model fails although SCHEMES has it.
  expect(parseSchemeUrl(address, ['vq-file'])).toBeUndefined();
});
