/** Raised and lowered digits that are characters of their own, as in 10³ and CO₂. */

const PLAIN = '0123456789+-()';
const RAISED_SIGNS = '⁰¹²³⁴⁵⁶⁷⁸⁹⁺⁻⁽⁾';
const LOWERED_SIGNS = '₀₁₂₃₄₅₆₇₈₉₊₋₍₎';

/** The raised digits and signs, for a class of a pattern. */
export const RAISED = RAISED_SIGNS;

/** The same words with their digits and signs raised or lowered. Letters have no such characters. */
export function withSetDigits(words: string, mark: 'superscript' | 'subscript'): string {
  const signs = mark === 'superscript' ? RAISED_SIGNS : LOWERED_SIGNS;
  return words.replace(/[-0-9+()\u2212]/g, (sign) => signs[PLAIN.indexOf(sign === '\u2212' ? '-' : sign)]!);
}

/** Raised digits as ordinary ones. */
export function lowered(words: string): string {
  return words.replace(new RegExp(`[${RAISED}]`, 'g'), (sign) => PLAIN[RAISED_SIGNS.indexOf(sign)]!);
}
