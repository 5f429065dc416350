/** How the address and the title of a link stand in its parentheses. */
import { startsCharacterReference } from '../markdown/character-references.ts';

export function linkTarget(href: string, title?: string): string {
  const address = withReferences(href).replace(/\\/g, '\\\\');
  const needsAngles = address === '' || address.includes(' ') || !hasPairedParentheses(address);
  const destination = needsAngles ? `<${address}>` : address;
  return title ? `${destination} "${withReferences(title).replace(/["\\]/g, '\\$&')}"` : destination;
}

/** Line breaks, controls and angle brackets by number, and so an ampersand that would begin such a number. */
function withReferences(text: string): string {
  return text.replace(/[\u0000-\u001f<>&]/g, (character, offset: number) => {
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
