/**
 * The room between lines for letters that are higher than Latin ones: Thai and Arabic carry marks above and below, and
 * Japanese fills its whole square. Themes set their titles as close as Latin capitals allow, where such lines run into
 * each other until nobody can read them. So these letters are set smaller, on the same lines: as many as the designer of
 * the theme meant go into its box.
 */
const scripts = (names: string) => new RegExp(`[${names.replaceAll(/(\w+)\s*/g, '\\p{Script=$1}')}]`, 'u');

interface Need {
  readonly letters: RegExp;
  /** Lines that aren't closer than this hardly touch. */
  readonly close: number;
  /** How far apart lines must then be, in font sizes. */
  readonly lineHeight: number;
}

const NEEDS: readonly Need[] = [
  {
    // What stands below a letter, and right under it a letter with its marks.
    letters: scripts(
      `Thai Lao Khmer Myanmar Tibetan Arabic Devanagari Bengali Gurmukhi Gujarati Oriya Tamil Telugu Kannada Malayalam
      Sinhala`,
    ),
    close: 1.2,
    lineHeight: 1.25,
  },
  { letters: scripts('Han Hiragana Katakana Hangul'), close: 1, lineHeight: 1.06 },
];

export interface LetterSize {
  readonly fontSize: number;
  /** In font sizes. */
  readonly lineHeight: number;
}

/** @param given what a theme says: an author's own stays as it is */
export function letterSizeFor(words: string | undefined, given: LetterSize): LetterSize {
  const { fontSize, lineHeight } = given;
  const need =
    words === undefined ? undefined : NEEDS.find(({ letters, close }) => lineHeight < close && letters.test(words));
  if (!need) return given;
  return { fontSize: Math.floor((fontSize * lineHeight) / need.lineHeight), lineHeight: need.lineHeight };
}
