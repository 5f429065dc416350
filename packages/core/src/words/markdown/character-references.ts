/** Characters written by name or number: `&amp;`, `&#38;` and `&#x26;` are one character each. */
import { characterEntities } from 'character-entities';
import { ownEntry } from '../../base/data/plain-data.ts';

const REFERENCE = /&(?:#(\d{1,7})|#[xX]([\da-fA-F]{1,6})|([a-zA-Z][a-zA-Z\d]*));/;
const EVERY_REFERENCE = new RegExp(REFERENCE, 'g');
const REFERENCE_HERE = new RegExp(REFERENCE, 'y');

/** The text with every reference replaced by its character. Names that HTML doesn't know are words. */
export function decodeCharacterReferences(text: string): string {
  if (!text.includes('&')) return text;
  return text.replace(EVERY_REFERENCE, (raw, decimal?: string, hexadecimal?: string, name?: string) =>
    name === undefined ? numberedCharacter(decimal, hexadecimal) : (ownEntry(characterEntities, name) ?? raw),
  );
}

export function startsCharacterReference(text: string, offset: number): boolean {
  if (text[offset] !== '&') return false;
  REFERENCE_HERE.lastIndex = offset;
  const name = REFERENCE_HERE.exec(text);
  return name !== null && (name[3] === undefined || Object.hasOwn(characterEntities, name[3]));
}

function numberedCharacter(decimal: string | undefined, hexadecimal: string | undefined): string {
  const codePoint = decimal === undefined ? Number.parseInt(hexadecimal ?? '', 16) : Number(decimal);
  const isCharacter = codePoint > 0 && codePoint <= 0x10_ff_ff && (codePoint < 0xd8_00 || codePoint > 0xdf_ff);
  return isCharacter ? String.fromCodePoint(codePoint) : '\ufffd';
}
