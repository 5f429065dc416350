/**
 * The room between lines for letters that carry marks above and below, as Thai and Arabic ones do. Themes set their titles
 * as close as Latin capitals allow, where such lines run into each other until nobody can read them.
 */
const scripts = (names: string) =>
  new RegExp(`[${names.replaceAll(/\w+ ?/g, (name) => `\\p{Script=${name.trim()}}`)}]`, 'u');

/** From the highest: how far apart lines must be, in font sizes. */
const NEEDS: readonly (readonly [letters: RegExp, lineHeight: number])[] = [
  // A vowel with its tone mark, right below one that hangs from the line before.
  [scripts('Thai Lao Khmer Myanmar Tibetan'), 1.32],
  [scripts('Arabic Devanagari Bengali Gurmukhi Gujarati Oriya Tamil Telugu Kannada Malayalam Sinhala'), 1.2],
];
/** Lines that aren't closer than this hardly touch, and the boxes of small labels have no room to spare. */
const CLOSE = 1.2;

/** @param lineHeight what a theme says, in font sizes: an author's own stays as it is */
export function lineHeightFor(words: string | undefined, lineHeight: number): number {
  if (words === undefined || lineHeight >= CLOSE) return lineHeight;
  return NEEDS.find(([letters]) => letters.test(words))?.[1] ?? lineHeight;
}
