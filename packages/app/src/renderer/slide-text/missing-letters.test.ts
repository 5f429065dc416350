/*
 * Checks with real font files that `lacksLetters` tells words that a font can draw from words that
 * fall through to the box font.
 */
import { sceneFontFamily } from '@velmora/core/markup/fonts';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { forgetLetters, lacksLetters } from './missing-letters.ts';

const shipped = (family: string, url: string) => new FontFace(sceneFontFamily(family), `url(${url})`);
const faces = [
  shipped('Inter', new URL('../../../../../.shipped/bundled/fonts/InterVariable.ttf', import.meta.url).href),
  shipped(
    'Adobe NotDef',
    new URL('../../../../../.shipped/bundled/fonts/AdobeNotDef-Regular.otf', import.meta.url).href,
  ),
];
// Until the box font is loaded, `lacksLetters` answers false for any words, and the third case
// would fail.
beforeAll(async () => {
  for (const face of faces) document.fonts.add(await face.load());
});
afterAll(() => faces.forEach((face) => document.fonts.delete(face)));

test.each([
  ['Überall – 40 €', false],
  ['Rom\u00ad an\u200dtik', false],
  ['Hello ሰላም', true],
])('%s has letters that are missing: %s', (words, lacks) => {
  const object = document.createElement('p');
  object.style.fontFamily = `"${sceneFontFamily('Inter')}", "${sceneFontFamily('Adobe NotDef')}"`;
  object.textContent = words;
  document.body.append(object);
  // Answers are kept by letter and family list, and the cases share one list.
  forgetLetters();
  expect(lacksLetters(object)).toBe(lacks);
  object.remove();
});
