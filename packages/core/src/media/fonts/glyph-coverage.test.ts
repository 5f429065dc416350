/*
 * Tests which form of a cluster a font draws, and which instance it gives for a weight and a size.
 * The cluster tests run on plain objects with just the two members that the lookup reads; the last
 * test opens real font files, since axes and instances come from the font library.
 */
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { expect, test } from 'vitest';
import { coverageFont, drawnForm, fontInstance } from './glyph-coverage.ts';
import type { CoverageFont } from './glyph-coverage.ts';

/** A font that has glyphs for these characters, and some of them as emoji. */
function fontOf(characters: string, emoji = ''): CoverageFont {
  const codePoints = (text: string) => new Set(Array.from(text, (character) => character.codePointAt(0)!));
  const glyphs = codePoints(characters);
  return {
    hasGlyphForCodePoint: (codePoint: number) => glyphs.has(codePoint),
    emoji: codePoints(emoji),
  } as Partial<CoverageFont> as CoverageFont;
}

// The Thai font has no glyph for the ring U+0E4D, yet the result holds one: glyphs are looked up
// for the written form, and only then is the vowel U+0E33 split around the tone.
test.each([
  ['as it is written', 'e\u0301', 'e\u0301é', 'e\u0301'],
  ['composed, when the accent is missing', 'e\u0301', 'eé', 'é'],
  ['not at all, when half of it is missing', 'e\u0301', 'e', undefined],
  ['without a glyph for a joiner', 'a\u200D', 'a', 'a\u200D'],
  ['with the ring of a Thai vowel below the tone', 'น้ำ', 'น้ำ', 'น\u0E4D\u0E49\u0E32'],
  ['only with a glyph for a Hangul filler', '\u3164', 'a', undefined],
])('a cluster is drawn %s', (_, cluster, characters, form) => {
  expect(drawnForm(fontOf(characters), cluster)).toBe(form);
});

test('an emoji is drawn only by a font that has it as one', () => {
  expect(drawnForm(fontOf('☺'), '☺')).toBe('☺');
  // The selector needs no glyph, so it is the empty emoji set that turns the font down.
  expect(drawnForm(fontOf('☺'), '☺\uFE0F')).toBeUndefined();
  expect(drawnForm(fontOf('☺', '☺'), '☺\uFE0F')).toBe('☺\uFE0F');
});

test('an instance is as near to the weight and size as the axes reach, and made once', async () => {
  const require = createRequire(import.meta.url);
  const openFont = (path: string) => coverageFont(readFileSync(require.resolve(`source-serif/${path}`)));
  const font = await openFont('VAR/SourceSerif4Variable-Roman.ttf');
  // The axes end no higher than 900 and 60, so both requests clamp to the same settings and share
  // one key.
  const heaviest = fontInstance(font, 950, 100);
  expect(heaviest).toBe(fontInstance(font, 900, 60));
  expect(heaviest.layout('a').advanceWidth).toBeGreaterThan(fontInstance(font, 200, 60).layout('a').advanceWidth);

  const fixed = await openFont('TTF/SourceSerif4-Regular.ttf');
  // Without axes no setting is left, and the font itself comes back.
  expect(fontInstance(fixed, 700, 12)).toBe(fixed);
});
