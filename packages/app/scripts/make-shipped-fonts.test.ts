/*
 * Checks that the committed table of fonts and the files on disk belong together, and that pages
 * would pick a font that can draw their text. Before the tests a child process runs the script
 * that makes the fonts; if that fails, so do the tests. They then take the faces from the table
 * and the bytes from `.shipped/bundled/fonts`. One compares digests and looks for doubles, the
 * other tries sample texts on the first face of a family.
 */
import { execFileSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { coverageFont, drawnForm } from '@velmora/core/media/fonts/glyph-coverage';
import { SERVED_FONT_FACES } from '@velmora/core/media/fonts/served-font-faces';
import { beforeAll, expect, test } from 'vitest';

const root = fileURLToPath(new URL('../../..', import.meta.url));
const fontBytes = (file: string) => readFileSync(join(root, '.shipped/bundled/fonts', file));

/** Makes the fonts where they are missing, and fails when the committed table doesn't fit them. */
beforeAll(() => {
  const words = ['scripts/run-script.mjs', 'packages/app/scripts/make-shipped-fonts.ts', '--check'];
  // An exit code other than 0 makes this throw, and `--check` sets 1 for a table that doesn't fit.
  // The long timeout leaves time to make the fonts.
  execFileSync(process.execPath, words, { cwd: root, stdio: 'pipe' });
}, 120_000);

test('pages ask for the very files that ship, and each face is the only one of its kind', () => {
  const digests = SERVED_FONT_FACES.map(({ file }) => createHash('sha256').update(fontBytes(file)).digest('hex'));
  expect(digests).toEqual(SERVED_FONT_FACES.map(({ sha256 }) => sha256));
  const kinds = SERVED_FONT_FACES.map(({ family, weight, style }) => [family, weight, style].join());
  expect(new Set(kinds).size).toBe(kinds.length);
});

test.each([
  ['Inter', 'Zażółć gęślą jaźń. Ξεσκεπάζω. Съешь ещё.'],
  ['Noto Sans JP', '色は匂へど カタカナ'],
  ['Noto Sans KR', '다람쥐'],
  ['Noto Sans SC', '视野无限广'],
  ['Noto Sans TC', '視野無限廣'],
  ['Noto Sans Arabic', 'نصحكيم'],
  ['Noto Sans Devanagari', 'ऋषियों'],
  ['Noto Sans Thai', 'เป็นมนุษย์'],
  ['Noto Sans Hebrew', 'שָׁלוֹם'],
  ['Noto Color Emoji', '👨‍👩‍👧☺️🇵🇱'],
  ['Noto Emoji', '👍❤️'],
  ['Adobe NotDef', '\u0378\u{1FBFF}'],
])('%s draws %s, and its range says so', async (family, text) => {
  const face = SERVED_FONT_FACES.find((each) => each.family === family)!;
  const font = await coverageFont(fontBytes(face.file));
  // Whole clusters are tried, because a family of three is five code points that should give one
  // picture.
  const clusters = Array.from(new Intl.Segmenter().segment(text), ({ segment }) => segment);
  expect(clusters.filter((cluster) => drawnForm(font, cluster) === undefined)).toEqual([]);
  // `U+41-5A` becomes 65 to 90. A range without an end, such as `U+20AC`, ends where it starts.
  const ranges = Array.from(face.unicodeRange.matchAll(/U\+(\w+)(?:-(\w+))?/g), ([, first = '', last = first]) => [
    Number.parseInt(first, 16),
    Number.parseInt(last, 16),
  ]);
  // Joiners and variation selectors draw nothing by themselves, so the range needn't name them.
  const visible = Array.from(text.replaceAll(/\u200D|\uFE0F/g, ''), (character) => character.codePointAt(0)!);
  const outside = visible.filter((each) => !ranges.some(([first = 0, last = 0]) => first <= each && each <= last));
  expect(outside).toEqual([]);
});
