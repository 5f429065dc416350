/** The typefaces of the interface, out of the fonts that ship with the application. */
import { SERVED_FONT_FACES } from '@velmora/core/media/fonts/served-font-faces';
import type { ServedFontFace } from '@velmora/core/media/fonts/shipped-fonts';

const FAMILIES: readonly string[] = ['Inter', 'Source Code Pro'];
const ASIAN_FAMILIES: readonly string[] = ['Noto Sans JP', 'Noto Sans KR', 'Noto Sans SC'];
/** For letters that the system has no font for, as on a plain Linux desktop: from which character on they are needed. */
const FALLBACKS: ReadonlyMap<string, number> = new Map([
  ...ASIAN_FAMILIES.map((family) => [family, 0x2e80] as const),
  ...['Hebrew', 'Arabic', 'Devanagari', 'Thai'].map((script) => [`Noto Sans ${script}`, 0x590] as const),
  ['Noto Color Emoji', 0x2600],
]);

/** With arrows and the like: the typeface of the interface has what it writes of them. */
const PUNCTUATION = { first: 0x2000, last: 0x25ff } as const;

export const INTERFACE_FONT_FACES: readonly ServedFontFace[] = SERVED_FONT_FACES.flatMap((face) => {
  if (FAMILIES.includes(face.family)) return [face];
  const first = FALLBACKS.get(face.family);
  return first === undefined ? [] : [{ ...face, unicodeRange: rangeFrom(first, face.unicodeRange) }];
});

/**
 * Where the system has no font for Asian letters, it would show boxes until these are there. An interface that is
 * written in them waits instead; in another one a single name would make all words of the window vanish meanwhile.
 */
export function interfaceFontDisplay(family: string, language: string): 'block' | 'swap' {
  return ASIAN_FAMILIES.includes(family) && /^(ja|ko|zh)/.test(language) ? 'block' : 'swap';
}

/** They have Latin letters, too, for which several megabytes would load while the other fonts are on their way. */
function rangeFrom(first: number, unicodeRange: string): string {
  const isNeeded = (range: string): boolean => {
    const start = Number.parseInt(range.slice('U+'.length), 16);
    return start >= first && (start < PUNCTUATION.first || start > PUNCTUATION.last);
  };
  return unicodeRange.split(', ').filter(isNeeded).join(', ');
}
