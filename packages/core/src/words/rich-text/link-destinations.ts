/** Links as they are written: addresses bare in the words, or behind them in parentheses. */
import { startsCharacterReference } from '../markdown/character-references.ts';

/**
 * Whether a bare address can be written as words. One that holds syntax would need a backslash, and would end there.
 */
export function isPlainAddress(address: string): boolean {
  if (address.length > MAX_PLAIN_ADDRESS || SYNTAX.test(address)) return false;
  return PAGE.test(address) || !EDGE_UNDERSCORE.test(address);
}

/** Whoever looks for addresses among words has to read no further than this. */
export const MAX_PLAIN_ADDRESS = 2000;

const SYNTAX = /[\\`*[\]<>]|==|~~|\{\{|&#?\w*;/;
/** Those of pages have underscores wherever they like. A mail address ends beside one that isn't inside a word. */
const PAGE = /^(?:www\.|\w+:\/\/)[^@]*$/i;
const EDGE_UNDERSCORE = /(?<![\p{L}\p{N}_])_|_(?![\p{L}\p{N}_])/u;

/**
 * Whether nothing but marks of the sentence follows an address in its word. Anything else would seem to belong to it once
 * it has a backslash or none.
 */
export function endsWord(following: string): boolean {
  return END_OF_WORD.test(following);
}

const END_OF_WORD = /^[?!.,:;'")]*(?:$|\s|\\?<)/;

/** What stands in the parentheses of a link. */
export function linkTarget(href: string, title?: string): string {
  const address = withReferences(href).replace(/\\/g, '\\\\');
  const needsAngles = address === '' || /\s/.test(address) || !hasPairedParentheses(address);
  const destination = needsAngles ? `<${address}>` : address;
  return title ? `${destination} "${withReferences(title).replace(/["\\]/g, '\\$&')}"` : destination;
}

/** Line breaks, controls and angle brackets by number, and so an ampersand that would begin such a number. */
function withReferences(text: string): string {
  return text.replace(/[\u0000-\u001f\u2028\u2029<>&]/g, (character, offset: number) => {
    if (character === '&' && !startsCharacterReference(text, offset)) return character;
    return `&#${character.charCodeAt(0)};`;
  });
}

function hasPairedParentheses(address: string): boolean {
  let depth = 0;
  for (const character of address) {
    if (character === '(') depth++;
    else if (character === ')' && --depth < 0) return false;
  }
  return depth === 0;
}
