/** The typefaces of the interface, out of the fonts that ship with the application. */
import { SERVED_FONT_FACES } from '@velmora/core/media/fonts/served-font-faces';
import type { ServedFontFace } from '@velmora/core/media/fonts/shipped-fonts';

const FAMILIES: readonly string[] = ['Inter', 'Source Code Pro'];
/** For letters that the system has no font for, as on a plain Linux desktop. */
const ASIAN_FAMILIES: readonly string[] = ['Noto Sans JP', 'Noto Sans KR', 'Noto Sans SC'];
const FIRST_ASIAN = 0x2e80;

export const INTERFACE_FONT_FACES: readonly ServedFontFace[] = SERVED_FONT_FACES.flatMap((face) => {
  if (FAMILIES.includes(face.family)) return [face];
  return ASIAN_FAMILIES.includes(face.family) ? [{ ...face, unicodeRange: asianRange(face.unicodeRange) }] : [];
});

/**
 * Where the system has no font for Asian letters, it would show boxes until these are there. An interface that is
 * written in them waits instead; in another one a single name would make all words of the window vanish meanwhile.
 */
export function interfaceFontDisplay(family: string, language: string): 'block' | 'swap' {
  return ASIAN_FAMILIES.includes(family) && /^(ja|ko|zh)/.test(language) ? 'block' : 'swap';
}

/** They have Latin letters, too, for which several megabytes would load while the other fonts are on their way. */
function asianRange(unicodeRange: string): string {
  const ranges = unicodeRange.split(', ');
  return ranges.filter((range) => Number.parseInt(range.slice('U+'.length), 16) >= FIRST_ASIAN).join(', ');
}
