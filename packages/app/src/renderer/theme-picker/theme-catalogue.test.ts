/*
 * Checks when shownCatalogue puts themes under headings, by counting the groups it returns for
 * lists of different lengths and categories.
 */
import { expect, test } from 'vitest';
import type { NewPresentationTheme } from '../../shared/contracts/new-presentations.ts';
import { shownCatalogue } from './theme-catalogue.ts';

test('only many themes and namesakes need headings, and those of one category never', () => {
  const themes = Array.from({ length: 13 }, (_, index) => {
    const category = index % 2 ? 'business' : 'personal';
    return { id: String(index), name: `Theme ${index}`, category } as unknown as NewPresentationTheme;
  });
  const headings = (count: number, category: string, more: readonly NewPresentationTheme[] = []) =>
    shownCatalogue([...themes.slice(0, count), ...more], { category, selectedId: null }).groups.length;
  expect([headings(12, 'all'), headings(13, 'all'), headings(13, 'business')]).toEqual([0, 2, 0]);
  // Shares the name "Theme 0", which is "personal". In "business" it makes two groups with a
  // common name, but within "personal" the name counts once, so no headings follow.
  const namesakeIn = (category: string) => [{ ...themes[0]!, id: 'namesake', category }];
  expect([headings(2, 'all', namesakeIn('business')), headings(2, 'all', namesakeIn('personal'))]).toEqual([2, 0]);
});
