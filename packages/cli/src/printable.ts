/**
 * Text as a terminal may show it. A stranger's file can hold any character, and terminals take some of them for orders:
 * to rename their window, to write to the clipboard.
 */
import { CONTROL_CHARACTERS } from '@velmora/core/base/text/character-classes';

const CONTROLS = new RegExp(`[${CONTROL_CHARACTERS}]`, 'g');

/** One line. Its control characters are written as JSON writes them. */
export function printableLine(text: string): string {
  return text.replace(CONTROLS, (character) => `\\u${character.charCodeAt(0).toString(16).padStart(4, '0')}`);
}
