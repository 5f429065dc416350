/**
 * Ids: names that never change, whatever the author calls the thing.
 *
 * A stable id names a slide, object, comment, step, section or colour role: words of lowercase ASCII letters and
 * digits with single hyphens between them, a letter first (`title-card`). People read them in the files and may
 * write their own. Presentations and saves are named by UUIDs.
 */
import { domainHash } from '../digests.ts';
import { PATTERN_END } from './character-classes.ts';

/** The rule as pattern text, to stand inside larger patterns. */
export const STABLE_ID_PATTERN = '[a-z](?![a-z0-9-]*--[a-z0-9-])(?:[a-z0-9-]*[a-z0-9])?';

/** The rule for a whole text. */
export const STABLE_ID = new RegExp(`^${STABLE_ID_PATTERN}${PATTERN_END}`, 'u');

export function validStableId(value: unknown): value is string {
  return typeof value === 'string' && STABLE_ID.test(value);
}

/** Version and variant digits don't matter. */
export const LOWERCASE_UUID = new RegExp(`^[0-9a-f]{8}(?:-[0-9a-f]{4}){3}-[0-9a-f]{12}${PATTERN_END}`);

export function isLowercaseCanonicalUuid(value: unknown): value is string {
  return typeof value === 'string' && LOWERCASE_UUID.test(value);
}

/** No vowels, so that chance writes no words; and no `l`, which reads as 1. */
const LETTERS = 'bcdfghjkmnpqrstvwxz';
const LETTERS_AND_DIGITS = `${LETTERS}23456789`;

/**
 * A new id such as `text-k7m2qx`, which `taken` doesn't hold. The caller adds it there. Its end is drawn by
 * chance and not counted on: two people who add an object at the same moment must not name theirs alike.
 */
export function mintId(prefix: string | undefined, taken: { has(id: string): boolean }): string {
  for (;;) {
    const end = ending((count) => Math.floor(Math.random() * count));
    const id = prefix ? `${prefix}-${end}` : end;
    if (!taken.has(id)) return id;
  }
}

/** An id that looks like those, and is the same one whenever it is made of the same. */
export function derivedId(prefix: string, ...madeOf: readonly string[]): string {
  const digest = domainHash('stable id', madeOf);
  let at = 0;
  return `${prefix}-${ending((count) => Number.parseInt(digest.slice(at, (at += 8)), 16) % count)}`;
}

const MINTED_END = new RegExp(`(?:^|-)[${LETTERS}][${LETTERS_AND_DIGITS}]{5}$`);

/** What an id began with before chance ended it: a copy gets an ending of its own. Empty when there is nothing else. */
export function idStem(id: string): string {
  return id.replace(MINTED_END, '');
}

/** @param draw gives a number below the one that it is given */
function ending(draw: (count: number) => number): string {
  const letter = (characters: string): string => characters.charAt(draw(characters.length));
  return letter(LETTERS) + Array.from({ length: 5 }, () => letter(LETTERS_AND_DIGITS)).join('');
}
