/*
 * Checks which paths a slide, a theme and the media library accept, and what an extension says
 * about a file. The path rules build on one another: the library takes only what a slide may name,
 * then drops hidden files and unknown types.
 */
import { expect, test } from 'vitest';
import {
  AUTHORED_FILE_PATH,
  canonicalThemeImageFiles,
  isGeneratedPicturePath,
  isMediaListPath,
  isPresentationFilePath,
  isThemeFilePath,
  mediaFileExtensions,
  mediaFileType,
  presentationMediaTypeForPath,
  visualMediaTypeForPath,
} from './member-paths.ts';

// "media" has no slash and so no top folder. The parameter is unknown, so 7 must be refused before
// a string method runs on it.
test.each([
  ['media/a.png', true],
  ['generated/deep/er/b.glb', true],
  ['media', false],
  ['media/', false],
  ['Media/a.png', false],
  ['media/../slides.md', false],
  ['media//a.png', false],
  ['media/./a.png', false],
  ['/media/a.png', false],
  ['media\\a.png', false],
  ['media/a\0.png', false],
  ['themes/a.png', false],
  [7, false],
])('a slide may name the file %j: %s', (path, allowed) => {
  expect(isPresentationFilePath(path)).toBe(allowed);
});

// Package names are compared with the first segment only, in lower case: "a/manifest.json" passes,
// "Previews/cover.jpg" doesn't.
test.each([
  ['fonts/a.eot', true],
  ['master.json', true],
  ['a/manifest.json', true],
  ['manifest.json', false],
  ['Previews/cover.jpg', false],
  ['example/slides.md', false],
  ['art/.hidden/a.png', false],
  ['../other/a.png', false],
  ['C:/a.png', false],
  ['', false],
])('a theme may name the file %j: %s', (path, allowed) => {
  expect(isThemeFilePath(path)).toBe(allowed);
});

test('the library lists visible media, and only pictures of the generated folder count as generated', () => {
  const paths = [
    'media/a.PNG',
    'media/.a.png',
    'media/.old/a.png',
    'media/notes.txt',
    'generated/b.webp',
    'generated/c.glb',
  ];
  expect(paths.filter(isMediaListPath)).toEqual(['media/a.PNG', 'generated/b.webp', 'generated/c.glb']);
  expect(paths.filter(isGeneratedPicturePath)).toEqual(['generated/b.webp']);
});

test('a path tells what its file holds by its extension alone', () => {
  expect(mediaFileType('media/Talk.Final.MOV')).toEqual({ type: 'video', mime: 'video/quicktime' });
  // The folders are cut off before the dot is sought, so the dot in "a.b" doesn't count. In ".png"
  // the dot comes first, which makes it a hidden name without an extension.
  expect(mediaFileType('media/a.b/png')).toBeUndefined();
  expect(mediaFileType('media/.png')).toBeUndefined();
  expect(['a.svg', 'a.mp3', 'a.glb'].map(presentationMediaTypeForPath)).toEqual(['image', 'audio', undefined]);
  expect(['a.svg', 'a.mp3', 'a.glb'].map(visualMediaTypeForPath)).toEqual(['image', undefined, undefined]);
});

test('authored paths have no hidden or empty segment', () => {
  const paths = ['slides.md', 'themes/plain/master.json', 'media/.DS_Store', '.git/config', 'media//a', 'media/a/'];
  expect(paths.filter((path) => AUTHORED_FILE_PATH.test(path))).toEqual(['slides.md', 'themes/plain/master.json']);
});

test('the files of a theme picture stand in one order, whatever the schemes are called', () => {
  // Plain objects inherit a "constructor", so the scheme of that name must be found and kept as a
  // key of its own.
  const files = canonicalThemeImageFiles({ sand: 's.png', dark: 'd.png', constructor: 'c.png', light: 'l.png' });
  expect(Object.keys(files)).toEqual(['light', 'dark', 'constructor', 'sand']);
});

test('dialogs list photos that can’t be shown, so that their author hears how to save them', () => {
  expect(mediaFileExtensions(['image', 'video'])).toEqual(expect.arrayContaining(['png', 'heic', 'mp4']));
  // The pictures that can't be shown are added only when images are among the kinds asked for.
  expect(mediaFileExtensions(['video'])).not.toContain('heic');
});
