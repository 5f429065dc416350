/**
 * Finding icons by what they are called and by words that describe them. The describing words are English; the
 * labels are those of the interface.
 */
import { ICON_NAMES } from '../../base/icon-names.ts';
import { holdsWord, searchForm } from '../../base/text/word-match.ts';
import { text } from '../text/current-text.ts';
import type { InterfaceText } from '../text/english.ts';
import { iconCategories, type IconCategory } from './categories.ts';
import { WRITTEN_ICON_WORDS } from './generated/icon-words.ts';
import { iconLabel } from './labels.ts';

export interface IconEntry {
  readonly name: string;
  readonly label: string;
  readonly categories: readonly IconCategory[];
  /** Label, name and describing words, ready to be searched. */
  readonly searched: SearchedText;
}

interface SearchedText {
  readonly names: readonly string[];
  readonly words: readonly string[];
}

/** The whole library, in the order of the icons' names. */
export function iconEntries(): readonly IconEntry[] {
  if (!library || library.language !== text) library = { language: text, entries: makeEntries() };
  return library.entries;
}

let library: { readonly language: InterfaceText; readonly entries: readonly IconEntry[] } | undefined;

function makeEntries(): readonly IconEntry[] {
  const described = new Map(
    WRITTEN_ICON_WORDS.trim()
      .split('\n')
      .map((line): [string, string] => [line.split(' ', 1)[0]!, line]),
  );
  return ICON_NAMES.map((name) => {
    const label = iconLabel(name);
    const names = [searchForm(label), searchForm(name)];
    const words = [...names, searchForm(described.get(name) ?? '')].join(' ').split(' ');
    return { name, label, categories: iconCategories(name), searched: { names, words: [...new Set(words)] } };
  });
}

/** Icons that match every word of the query; those that are called just that come first. */
export function searchIcons(
  entries: readonly IconEntry[],
  query: string,
  category?: IconCategory | null,
): readonly IconEntry[] {
  const sought = searchForm(query);
  if (sought === '') return category ? entries.filter((entry) => entry.categories.includes(category)) : entries;

  const words = sought.split(' ');
  const found = entries.filter(({ searched }) => words.every((word) => holdsWord(searched.words, word)));
  const isCalled = ({ searched }: IconEntry) => searched.names.includes(sought);
  return [...found.filter(isCalled), ...found.filter((entry) => !isCalled(entry))];
}
