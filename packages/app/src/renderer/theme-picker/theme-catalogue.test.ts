import { expect, test } from 'vitest';
import type { NewPresentationTheme } from '../../shared/contracts/new-presentations.ts';
import { shownCatalogue } from './theme-catalogue.ts';

test('only many themes need headings, and those of one category never', () => {
  const themes = Array.from({ length: 13 }, (_, index) => {
    const category = index % 2 ? 'business' : 'personal';
    return { id: String(index), category } as unknown as NewPresentationTheme;
  });
  const headings = (count: number, category: string) =>
    shownCatalogue(themes.slice(0, count), { category, selectedId: null }).groups.length;
  expect([headings(12, 'all'), headings(13, 'all'), headings(13, 'business')]).toEqual([0, 2, 0]);
});
