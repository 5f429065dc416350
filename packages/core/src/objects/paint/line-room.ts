/**
 * The room between lines for letters that carry marks above and below, as Thai and Arabic ones do. Themes set their titles
 * as close as Latin capitals allow, where such lines run into each other until nobody can read them.
 */
const TALL_SCRIPTS =
  `Thai Lao Khmer Myanmar Tibetan Arabic Devanagari Bengali Gurmukhi Gujarati Oriya Tamil Telugu Kannada
  Malayalam Sinhala`.split(/\s+/);
const TALL_LETTER = new RegExp(`[${TALL_SCRIPTS.map((script) => `\\p{Script=${script}}`).join('')}]`, 'u');

/** A Thai vowel with its tone mark finds room right below one that hangs from the line before. */
const ROOMY = 1.32;
/** Lines that aren't closer than this hardly touch, and their boxes have no room to spare. */
const CLOSE = 1.2;

/** @param lineHeight what a theme says, in font sizes: an author's own stays as it is */
export function lineHeightFor(words: string | undefined, lineHeight: number): number {
  return lineHeight < CLOSE && words !== undefined && TALL_LETTER.test(words) ? ROOMY : lineHeight;
}
