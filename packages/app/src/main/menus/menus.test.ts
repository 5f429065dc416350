/*
 * Checks the menus from the template up to the choice of an entry, mostly without a real window.
 * Templates are built from a default state with a few fields changed, and entries are compared by
 * label or id. Where `ApplicationMenus` takes part, a small host stands in for the shell: it
 * catches the listener that the test needs and keeps each template it is given. Builds that go
 * through `changed()` come later and have to be polled for, while those for `menusAsked` can be
 * read at once.
 */
import { US_LAYOUT } from '@velmora/core/interface/commands/accelerators';
import { DEFAULT_MENU_STATE, type MenuState } from '@velmora/core/interface/commands/menu-state';
import type { MenuEntry, Window } from '@velmora/shell/desktop-shell';
import { expect, test } from 'vitest';
import type { GivenCommand } from '../commands/host-commands.ts';
import { applicationMenuTemplate, type MenuBuildContext } from './application-menu.ts';
import { ApplicationMenus, type ApplicationMenusHost } from './application-menus.ts';
import { MenuStates } from './menu-states.ts';
import { menuItems, rendererMenuItem } from './page-menus.ts';
import { textContextMenu } from './text-field-menu.ts';

/**
 * Takes the access keys out of a label: `&1 A && B` becomes `1 A & B`, since a doubled ampersand
 * leaves one behind.
 */
const plain = (label = '') => label.replace(/&(.?)/g, '$1');

/**
 * The entries of one top menu, found by its label without access keys. `context` is spread last,
 * so a test can replace any default, even the whole state.
 */
function menu(name: string, state: Partial<MenuState> = {}, context: Partial<MenuBuildContext> = {}): MenuEntry[] {
  const template = applicationMenuTemplate({
    state: { ...DEFAULT_MENU_STATE, ...state },
    fullScreen: false,
    platform: 'other',
    layout: US_LAYOUT,
    recents: [],
    nonDocument: false,
    installed: true,
    offers: () => true,
    ...context,
  });
  return [...template.find(({ label }) => plain(label) === name)!.submenu!];
}

test('groups stand in their order with lines between them, and extras before commands', () => {
  const labels = menu('File').map(({ type, label }) => (type === 'separator' ? '—' : plain(label)));
  expect(labels.slice(0, 11)).toEqual([
    'New presentation…',
    'Browse themes…',
    'Open presentation…',
    'Open recent',
    '—',
    'Close',
    'Save',
    'Save a copy…',
    'Rename…',
    'Save version…',
    'Show version history',
  ]);
  expect(labels.at(-1)).toBe('Exit');
  // Index 3 is "Open recent", the fourth label in the list above.
  const recent = (recents: MenuBuildContext['recents']) => menu('File', {}, { recents })[3]!.submenu;
  expect(recent([])).toMatchObject([{ enabled: false }]);
  // The digit is the access key of the first recent presentation, and the ampersand in its name is
  // doubled so that it shows as text.
  expect(recent([{ name: 'A & B', root: '/a', location: '~' }])).toMatchObject([{ label: '&1 A && B', sublabel: '~' }]);
});

test('the recent presentation opens that the menu showed, though another one was opened meanwhile', async () => {
  const built: MenuEntry[][] = [];
  const opened: unknown[] = [];
  // The constructor takes the first list and `refreshRecents` the second, which puts `/new` in
  // front.
  const lists = [
    ['/plan', '/talk'],
    ['/new', '/plan', '/talk'],
  ].map((roots) => roots.map((root) => ({ root, name: root, location: '~', openedAt: 0 })));
  let choose: (window: Window, id: string) => void = () => undefined;
  const menus = new ApplicationMenus({
    questions: {
      on: (event: string, listener: typeof choose) => event === 'menuChosen' && (choose = listener),
      setApplicationMenu: (template: MenuEntry[]) => built.push(template),
    },
    windows: { focused: () => undefined },
    recents: { shown: async () => lists.shift()! },
    layout: () => US_LAYOUT,
    isEditor: () => true,
    offers: () => true,
    dispatch: ({ recentRoot }: GivenCommand) => opened.push(recentRoot),
  } as unknown as ApplicationMenusHost);
  // The first build waits for the list and then for `setImmediate`, so it can't be expected right
  // after the constructor.
  await expect.poll(() => built.length).toBe(1);
  const shown = built[0]![0]!.submenu!.find(({ label }) => plain(label) === 'Open recent')!.submenu!;
  menus.refreshRecents();
  await expect.poll(() => built.length).toBe(2);
  // The first entry shown was `/plan`, but the first of the present list is `/new`. Only the root
  // inside the id leads to the right one; its index would not.
  choose({ page: { id: 1 } } as Window, shown[0]!.id!);
  expect(opened).toEqual(['/plan']);
});

test('the menus that come up in a window are its own, though no system told that it is in front', () => {
  let built: readonly MenuEntry[] = [];
  let ask: (window: Window) => void = () => undefined;
  const menus = new ApplicationMenus({
    questions: {
      on: (event: string, listener: typeof ask) => event === 'menusAsked' && (ask = listener),
      setApplicationMenu: (template: MenuEntry[]) => (built = template),
    },
    windows: { focused: () => undefined },
    recents: { shown: async () => [] },
    layout: () => US_LAYOUT,
    isEditor: () => true,
    offers: () => true,
  } as unknown as ApplicationMenusHost);
  // The first window to report becomes the active one, so window 1 would be followed if nobody
  // asked.
  menus.states.update(1, { ...DEFAULT_MENU_STATE, hasPresentation: true, canUndo: true });
  menus.states.update(2, DEFAULT_MENU_STATE);
  const undoes = (id: number) => {
    // The build is finished when `ask` returns, which is why the result is read without polling.
    ask({ page: { id } } as Window);
    return built.flatMap(({ submenu = [] }) => submenu).find((entry) => entry.id === 'undo')?.enabled;
  };
  // Window 2 is asked first, because window 1 is active already and would prove nothing.
  expect([undoes(2), undoes(1)]).toEqual([false, true]);
});

test('every theme but the one in use can be deleted by its name', () => {
  const themes = ['basic', 'A & B'].map((name) => ({ themeKey: name, name, masterReadable: true, layoutCount: 1 }));
  const entry = (state: Partial<MenuState>) =>
    menu('Format', { hasPresentation: true, canManageThemes: true, selectedThemeKey: 'basic', ...state }).find(
      ({ label }) => plain(label) === 'Delete theme',
    );
  // `basic` is in use and left out. The id keeps the theme key as it is, without the doubled
  // ampersand that a label gets.
  expect(entry({ themes })).toMatchObject({ submenu: [{ id: 'delete-theme:A & B' }] });
  expect(entry({ themes: themes.slice(0, 1) })).toMatchObject({ enabled: false });
});

test('a field without a selection has nothing to cut or copy', () => {
  const context = { state: DEFAULT_MENU_STATE, platform: 'other', layout: US_LAYOUT, inEditor: true } as const;
  // The ids of what can be chosen. An entry without `enabled` counts as enabled, and separators
  // fall out because they have no id.
  const offered = (selection: string) =>
    textContextMenu({ field: 'input', selection }, context).flatMap(({ id, enabled }) =>
      id && enabled !== false ? id : [],
    );
  expect(offered('word').slice(0, 3)).toEqual(['role:cut', 'role:copy', 'role:paste']);
  expect(offered('')[0]).toBe('role:paste');
});

test('in a plain field the browser edits, and its keys reach the field', () => {
  const ids = (state: Partial<MenuState>) => menu('Edit', state).flatMap(({ id }) => id ?? []);
  expect(ids({ editingText: true }).slice(0, 3)).toEqual(['role:undo', 'role:redo', 'role:cut']);
  // A field with its own history takes our undo and redo, while cutting stays with the browser.
  expect(ids({ editingText: true, fieldHistory: true }).slice(0, 3)).toEqual(['undo', 'redo', 'role:cut']);
  expect(ids({ editingText: true, richTextEditing: true }).slice(0, 3)).toEqual(['undo', 'redo', 'cut']);
  // No command is offered here, yet the edits stand: `editMenu` lets through what the browser can
  // do in the field.
  const [undo] = menu('Edit', {}, { nonDocument: true, offers: () => false });
  expect(undo).toMatchObject({ id: 'role:undo', accelerator: 'CmdOrCtrl+Z', registerAccelerator: false });
});

test('the menus follow the focused presentation, and none while another window has the focus', () => {
  const menus = new MenuStates();
  const state = { ...DEFAULT_MENU_STATE, hasPresentation: true };
  // An equal copy of the state is no change, and the report of window 2 doesn't take the menus
  // from window 1.
  expect([menus.update(1, state), menus.update(1, { ...state }), menus.update(2, state)]).toEqual([true, false, true]);
  expect(menus.active).toBe(1);
  menus.focusNonDocument(3);
  expect([menus.active, menus.activeState]).toEqual([undefined, DEFAULT_MENU_STATE]);
  // True because window 3 has the focus, so the menus must be built again to show its info view.
  expect(menus.infoViewOpen(3, true)).toBe(true);
  expect(menus.activeState.infoViewVisible).toBe(true);
  menus.focus(1);
  expect(menus.remove(1)).toBe(true);
  // Once the active window is gone, the first one left that has reported takes its place.
  expect(menus.active).toBe(2);
});

test('of what a page wants in a menu only what is understood is kept', () => {
  expect(rendererMenuItem({ type: 'separator', label: 'x', id: 'y' })).toEqual({ type: 'separator' });
  // Wrong types are dropped one by one, and the entry itself stays because its label is good.
  expect(rendererMenuItem({ label: 'Cut', enabled: 'no', checked: 1, id: 7 })).toEqual({ label: 'Cut' });
  expect(menuItems([{ id: 'a' }, { label: 'b', submenu: [{ label: 'c', enabled: false }] }])).toEqual([
    { label: 'b', submenu: [{ label: 'c', enabled: false }] },
  ]);
  // An entry that contains itself would never end without the limit on depth.
  const endless: Record<string, unknown> = { label: 'again' };
  endless.submenu = [endless];
  expect(menuItems([endless])).toHaveLength(1);
});
