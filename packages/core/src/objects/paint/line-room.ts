/**
 * The room between lines for letters that carry marks above and below, as Thai and Arabic ones do. Themes set their titles
 * as close as Latin capitals allow, where such lines run into each other until nobody can read them.
 */
const TALL_SCRIPTS =
  `Thai Lao Khmer Myanmar Tibetan Arabic Devanagari Bengali Gurmukhi Gujarati Oriya Tamil Telugu Kannada
  Malayalam Sinhala`.split(/\s+/);
const TALL_LETTER = new RegExp(`[${TALL_SCRIPTS.map((script) => `\\p{Script=${script}}`).join('')}]`, 'u');

/** A Thai vowel with its tone mark, right below a vowel that hangs from the line before. */
const LEAST = 1.35;

/** @param lineHeight what a theme says, in font sizes: an author's own stays as it is */
export function lineHeightFor(words: string | undefined, lineHeight: number): number {
  return lineHeight < LEAST && words !== undefined && TALL_LETTER.test(words) ? LEAST : lineHeight;
}
