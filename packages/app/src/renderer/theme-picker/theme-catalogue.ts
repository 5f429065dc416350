/** The themes for a new presentation as authors browse them: by category, with one of them chosen. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import { THEME_CATEGORIES } from '@velmora/core/themes/names';
import type { NewPresentationTheme } from '../../shared/contracts/new-presentations.ts';

export interface ThemeCategoryGroup {
  /** The key of a category, or "other". */
  readonly key: string;
  readonly label: string;
  /** What its button says of itself. */
  readonly info?: string;
  readonly themes: readonly NewPresentationTheme[];
}

export interface ThemeChoice {
  /** The key of a group, or "all". */
  readonly category: string;
  readonly selectedId: string | null;
}

export interface ShownCatalogue {
  readonly all: readonly ThemeCategoryGroup[];
  readonly category: string;
  /** The groups that are shown under headings of their own. */
  readonly groups: readonly ThemeCategoryGroup[];
  readonly shown: readonly NewPresentationTheme[];
  readonly selected: NewPresentationTheme | null;
}

export const ALL_CATEGORIES = 'all';

/** Fewer themes are seen at a glance, and headings would only drive them apart. */
const HEADED = 13;
const OTHER = 'other';

export function categoryName(key: string | undefined): string {
  const { names, other } = text.themes.categories;
  return key === undefined ? other : (ownEntry(names, key) ?? key);
}

export function themesByCategory(themes: readonly NewPresentationTheme[]): readonly ThemeCategoryGroup[] {
  const isKnown = (category: string | undefined) => THEME_CATEGORIES.some((each) => each === category);
  const groupOf = (category: string | undefined): ThemeCategoryGroup => ({
    key: category ?? OTHER,
    label: categoryName(category),
    themes: themes.filter((theme) => (isKnown(theme.category) ? theme.category : undefined) === category),
  });
  return [...THEME_CATEGORIES, undefined].map(groupOf).filter((group) => group.themes.length > 0);
}

/** What a choice shows. A category that has gone shows all, and what isn't shown isn't chosen. */
export function shownCatalogue(themes: readonly NewPresentationTheme[], choice: ThemeChoice): ShownCatalogue {
  return shownGroups(themesByCategory(themes), choice);
}

export function shownGroups(all: readonly ThemeCategoryGroup[], { category, selectedId }: ThemeChoice): ShownCatalogue {
  const group = all.find(({ key }) => key === category);
  const shown = group?.themes ?? all.flatMap((each) => each.themes);
  const isHeaded = !group && (shown.length >= HEADED || sharesNames(all));
  return {
    all,
    category: group ? category : ALL_CATEGORIES,
    groups: isHeaded ? all : [],
    shown,
    selected: shown.find(({ id }) => id === selectedId) ?? shown[0] ?? null,
  };
}

/** What somebody made of a theme may still be called like it: then only the headings tell the two apart. */
function sharesNames(groups: readonly ThemeCategoryGroup[]): boolean {
  const names = groups.flatMap(({ themes }) => [...new Set(themes.map(({ name }) => name))]);
  return new Set(names).size < names.length;
}
