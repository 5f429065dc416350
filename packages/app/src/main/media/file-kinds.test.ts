/*
 * Hands `nameByContent` paths with short made-up file beginnings, and checks that content decides
 * the ending, and that foreign photos and unusable files are refused.
 */
import { expect, test } from 'vitest';
import { nameByContent } from './file-kinds.ts';

test('a picture has the ending of its content, and photos that no browser shows are told apart', () => {
  const head = (text: string) => Buffer.from(text, 'latin1');
  expect(nameByContent('/a/harbour.png', head('\xff\xd8\xff\xe0')).name).toBe('harbour.jpg');
  // Three zeros and a space fill the four characters that the pattern expects before `ftyp`.
  expect(() => nameByContent('/a/IMG_1.HEIC', head('\0\0\0 ftypheic'))).toThrow('Save it as JPEG first.');
  expect(() => nameByContent('/a/IMG_1.jpg', head('\0\0\0 ftypheix'))).toThrow('Save it as JPEG first.');
  expect(() => nameByContent('/a/notes.doc', head('notes'))).toThrow('is in a format VelMora can’t use.');
});
