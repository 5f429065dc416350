/*
 * Checks the palette's ranking and filtering, then the list of shortcuts that is searched in a
 * similar way. A made-up context stands in for the window, and `labels` reduces the entries to
 * their labels in ranked order. The last test takes groups from the same context and deals them
 * into columns.
 */
import { US_LAYOUT } from '@velmora/core/interface/commands/accelerators';
import { DEFAULT_MENU_STATE, type MenuState } from '@velmora/core/interface/commands/menu-state';
import { text } from '@velmora/core/interface/text/current-text';
import { expect, it } from 'vitest';
import { type PaletteContext, paletteEntries } from './palette-entries.ts';
import { dealtIntoColumns, shortcutGroups } from './shortcut-groups.ts';

/**
 * The base state has a presentation with slides, so a test names only the state that it changes;
 * later keys win in the spread.
 */
const context = (state: Partial<MenuState> = {}): PaletteContext => ({
  state: { ...DEFAULT_MENU_STATE, hasPresentation: true, hasSlide: true, hasSlides: true, ...state },
  offers: (command) => command !== 'light-table-view',
  layout: US_LAYOUT,
  platform: 'other',
});
const labels = (query: string, state?: Partial<MenuState>) =>
  paletteEntries(context(state), query).map(({ label }) => label);

it('commands are ranked by how their label matches, then by name', () => {
  // For `sl`, Slides begins with the query (rank 1), while the other two only have a later word
  // that does (rank 2), so their labels decide.
  const found = labels('sl');
  expect(found.indexOf('Slides')).toBeLessThan(found.indexOf('Delete slide'));
  expect(found.indexOf('Delete slide')).toBeLessThan(found.indexOf('Next slide'));
  expect(labels('find')[0]).toBe('Find…'); // its name is just that
  // The query is matched against label and keywords, not the displayed keys, which read Ctrl here.
  expect(labels('cmd shift d')).toContain('New slide');
  expect(labels('oval')).toEqual(['Insert ellipse']);
  expect(labels('no such thing')).toEqual([]);
});

it('what can’t run now isn’t offered, and commands are told as what they do now', () => {
  expect(labels('new slide', { readOnly: true })).not.toContain('New slide');
  // Refused by `offers`, whatever the state says.
  expect(labels('light table')).toEqual([]);
  expect(labels('exit theme', { themeMode: true })).toEqual(['Exit theme']);
  const [newSlide] = paletteEntries(context({ hasSectionSelection: true }), 'new slide');
  expect(newSlide).toMatchObject({ detail: text.palette.section.newSlideDetail, keys: 'Ctrl+Shift+D' });
});

it('shortcuts are found by label or keys, and dealt into columns of about one height', () => {
  const all = shortcutGroups(context());
  expect(all.map(({ title }) => title)).toEqual(Object.values(text.shortcuts.groups));
  const keys = shortcutGroups(context(), 'ctrl+shift+d').flatMap(({ rows }) => rows);
  expect(keys).toEqual([{ label: 'New slide', keys: 'Ctrl+Shift+D' }]);
  expect(shortcutGroups(context(), 'nudge')).toHaveLength(1);
  expect(shortcutGroups(context(), 'nothing')).toEqual([]);
  const columns = dealtIntoColumns(all, 3);
  // No group gets lost or doubled on the way.
  expect(columns.flat()).toHaveLength(all.length);
  expect(columns.every((column) => column.length > 0)).toBe(true);
});
