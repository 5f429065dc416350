/**
 * Glyphs that know for which characters they stand. The font library keeps one of each shape, with the characters for
 * which it was needed first. By them it tells how the letters of a word join and in which order its vowels are drawn, so
 * one word would spoil the next.
 */
import { sameData } from '../../base/data/plain-data.ts';
import type { OpenedFont } from './opened-font.ts';

interface LibraryFont {
  getGlyph(id: number, codePoints?: readonly number[]): { readonly codePoints: readonly number[] } | null;
}

export function withOwnCharacters<Font extends OpenedFont>(font: Font): Font {
  const library = font as Font & LibraryFont;
  const kept = library.getGlyph;
  library.getGlyph = (id, codePoints = []) => {
    const glyph = kept.call(library, id, codePoints);
    if (!glyph || sameData(glyph.codePoints, codePoints)) return glyph;
    return Object.create(glyph, { codePoints: { value: codePoints } });
  };
  return font;
}
