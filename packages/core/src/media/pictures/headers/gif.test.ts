/*
 * Checks where the first picture of a GIF ends, using files joined from hand-written blocks. Every
 * shorter beginning must ask for more bytes, and broken variants must be refused.
 */
import { expect, test } from 'vitest';
import { latin1Bytes } from '../../bytes.ts';
import { gifFirstFrameEnd } from './gif.ts';

// A screen of 2 × 1 pixels with two colours, then the blocks.
const screen = 'GIF89a\x02\0\x01\0\x80\0\0' + '\0'.repeat(6);
const control = '!\xf9\x04\0\0\0\0\0';
const comment = '!\xfe\x02hi\0';
/**
 * A picture of 2 × 1 at the corner without colours of its own, then the code size 2, one piece of
 * two bytes and the empty piece that ends the data.
 */
const image = ',\0\0\0\0\x02\0\x01\0\0\x02\x02\x4c\x01\0';

test('the first picture ends after its data, whatever follows', () => {
  const first = screen + comment + control + image;
  expect(gifFirstFrameEnd(latin1Bytes(`${first}${image};`))).toBe(first.length);
  for (let length = 0; length < first.length; length++) {
    expect(gifFirstFrameEnd(latin1Bytes(first.slice(0, length)))).toBe('more');
  }
});

// Each file breaks one rule, mostly by changing a single byte of a good block.
test.each([
  ['another signature', 'GIF88a'],
  ['a screen without width', `${screen.replace('\x02', '\0')}${image}`],
  ['a control block of five bytes', `${screen}!\xf9\x05\0\0\0\0\0\0${image}`],
  ['a picture wider than the screen', `${screen}${image.replace(',\0', ',\x01')}`],
  ['no colours', `${screen.slice(0, 13).replace('\x80', '\0')}${image}`],
  ['no data', `${screen}${image.replace('\x02\x4c\x01\0', '\0')}`],
  ['an unknown block', `${screen}?`],
])('a GIF with %s is refused', (_name, file) => {
  expect(gifFirstFrameEnd(latin1Bytes(file))).toBeUndefined();
});
