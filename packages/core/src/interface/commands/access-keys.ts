/**
 * The letters that choose an item while its menu is open. A label marks its letter with `&`; what is meant as that
 * character is written `&&`.
 *
 * Items that have a letter by custom get it first. The others share the rest so that as many as possible have one of
 * their own.
 */
import { text } from '../text/current-text.ts';

export interface MenuItemLabel {
  readonly id?: string;
  readonly label?: string;
  readonly type?: string;
  readonly submenu?: readonly MenuItemLabel[];
}

/** Recent presentations are numbered instead. Their ids are this, their place in the list and their folder. */
export const RECENT_ITEM = 'open-recent:';

/** Letters by the command, where the label alone would get another one. */
const LETTERS_BY_COMMAND: Readonly<Record<string, string>> = {
  'save-copy': 'a',
  'select-all-slides': 'l',
  'find-replace': 'r',
  'insert-slide-number': 'n',
};

export function assignAccessKeys<Item extends MenuItemLabel>(items: readonly Item[]): Item[] {
  const taken = new Set<string>();
  const letters = new Map<Item, string>();
  for (const item of items) {
    const letter = customaryLetter(item);
    if (letter === undefined || taken.has(letter) || !canMark(item.label ?? '', letter)) continue;
    taken.add(letter);
    letters.set(item, letter);
  }
  for (const [item, letter] of sharedLetters(items, letters, taken)) letters.set(item, letter);
  return items.map((item) => {
    const { label, submenu } = item;
    if (label === undefined || item.type === 'separator') return item;
    const inside = submenu && { submenu: assignAccessKeys(submenu) };
    return { ...item, label: markedLabel(item, letters.get(item)), ...inside };
  });
}

/** A label whose `&` are shown as they are. */
export function escapedLabel(label: string): string {
  return label.replaceAll('&', '&&');
}

function customaryLetter({ id = '', label, type }: MenuItemLabel): string | undefined {
  if (label === undefined || type === 'separator' || id.startsWith(RECENT_ITEM)) return undefined;
  const byCommand = Object.hasOwn(LETTERS_BY_COMMAND, id) ? LETTERS_BY_COMMAND[id] : undefined;
  return byCommand ?? text.menus.accessKeys.find(([name]) => name === plain(label))?.[1].toLowerCase();
}

const plain = (label: string) => label.replace(/…$/, '');

/** Labels in scripts without such letters get one behind them, in brackets. */
const takesAppendedMark = (label: string) => !/\p{Script=Latin}/u.test(label);

const canMark = (label: string, letter: string) => label.toLowerCase().includes(letter) || takesAppendedMark(label);

/** Finds letters for the items without one; an item gives way when it can take another letter itself. */
function sharedLetters<Item extends MenuItemLabel>(
  items: readonly Item[],
  given: ReadonlyMap<Item, string>,
  taken: ReadonlySet<string>,
): Map<Item, string> {
  const open = items.filter(
    ({ id = '', label, type }) => label !== undefined && type !== 'separator' && !id.startsWith(RECENT_ITEM),
  );
  const candidates = new Map(
    open.filter((item) => !given.has(item)).map((item) => [item, candidateLetters(item, taken)]),
  );
  const holders = new Map<string, Item>();
  const findLetter = (item: Item, tried: Set<string>): boolean => {
    for (const letter of candidates.get(item)!) {
      if (tried.has(letter)) continue;
      tried.add(letter);
      const holder = holders.get(letter);
      if (holder && !findLetter(holder, tried)) continue;
      holders.set(letter, item);
      return true;
    }
    return false;
  };
  for (const item of candidates.keys()) findLetter(item, new Set());
  const letters = new Map([...holders].map(([letter, item]) => [item, letter]));
  for (const [item, [first]] of candidates) {
    if (!letters.has(item) && first !== undefined) letters.set(item, first); // two items may share a letter
  }
  return letters;
}

/**
 * The first letters of words come before the others. Where a label has none of them, those of its command do, and then all
 * that there are.
 */
function candidateLetters({ id = '', label = '' }: MenuItemLabel, taken: ReadonlySet<string>): string[] {
  const letters = [...(takesAppendedMark(label) ? `${id} abcdefghijklmnopqrstuvwxyz` : label.toLowerCase())];
  const isLetter = (letter: string) => /^[a-z0-9]$/.test(letter);
  const initials = letters.filter((_, index) => index === 0 || !/[\p{L}\p{N}’]/u.test(letters[index - 1]!));
  return [...new Set([...initials, ...letters])].filter((letter) => isLetter(letter) && !taken.has(letter));
}

function markedLabel({ id = '', label = '' }: MenuItemLabel, letter: string | undefined): string {
  const escaped = escapedLabel(label);
  if (id.startsWith(RECENT_ITEM)) return `&${Number.parseInt(id.slice(RECENT_ITEM.length)) + 1} ${escaped}`;
  if (letter === undefined) return escaped;
  const place = markPlace(label, letter);
  if (place < 0) return escaped.replace(/…?$/, (dots) => `(&${letter.toUpperCase()})${dots}`);
  return `${escapedLabel(label.slice(0, place))}&${escapedLabel(label.slice(place))}`;
}

/** The letter at the beginning of a word, if there is one. */
function markPlace(label: string, letter: string): number {
  const lower = label.toLowerCase();
  const initial = [...lower.matchAll(/(?<![\p{L}\p{N}’])[\p{L}\p{N}]/gu)].find(([first]) => first === letter);
  return initial?.index ?? lower.indexOf(letter);
}
