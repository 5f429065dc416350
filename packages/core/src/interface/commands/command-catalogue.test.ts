/*
 * Holds the command table to its words, its menu places and the states of a window. The first two
 * tests walk `COMMAND_IDS` and compare whole lists, so a new command has to fit them too. The rest
 * begin from `DEFAULT_MENU_STATE`, change a few fields and read the result through
 * `commandEnabled`, `commandAvailability` or `commandMenuLabel`, the last one checking which
 * reports pass as a state.
 */
import { expect, test } from 'vitest';
import { englishText } from '../text/english.ts';
import { APP_COMMANDS, COMMAND_IDS, commandEnabled, commandMenuLabel } from './command-catalogue.ts';
import { commandAvailability, DEFAULT_MENU_STATE, isEditorMenuState, type MenuState } from './menu-state.ts';

/**
 * Later fields win, so a test names just what differs from the default state.
 */
const stateWith = (changes: Partial<MenuState>): MenuState => ({ ...DEFAULT_MENU_STATE, ...changes });
const SLIDE = { hasPresentation: true, hasSlide: true, hasSlides: true };

test('the palette offers exactly the commands that can be searched', () => {
  const { commands } = englishText('other');
  const searchable = COMMAND_IDS.filter((id) => 'keywords' in commands[id]);
  expect(COMMAND_IDS.filter((id) => APP_COMMANDS[id].palette)).toEqual(searchable);
  // Adding or removing a command means changing this number as well.
  expect(COMMAND_IDS).toHaveLength(212);
  expect(COMMAND_IDS.filter((id) => APP_COMMANDS[id].agent && APP_COMMANDS[id].palette)).toEqual([]);
});

test('no two commands stand at one place of a menu', () => {
  // A missing platform joins as an empty string, so the two places of "open-settings" differ by
  // their platform.
  const places = COMMAND_IDS.flatMap((id) =>
    (APP_COMMANDS[id].menus ?? []).map(({ menu, group, order, platform }) => [menu, group, order, platform].join(' ')),
  );
  // `indexOf` finds the first of equal places, so a double one is listed from its second time on
  // and the message shows where.
  expect(places.filter((place, index) => places.indexOf(place) !== index)).toEqual([]);
});

test('a window that tells nothing can open presentations and edit none', () => {
  // Commands of the host are left out here, which is why "open-recent" is asked for separately
  // below.
  const enabled = COMMAND_IDS.filter((id) => commandEnabled(id, DEFAULT_MENU_STATE) && !APP_COMMANDS[id].main);
  expect(enabled).toEqual(['select-all', 'new-presentation', 'open-presentation', 'import-theme', 'command-palette']);
  expect(commandEnabled('open-recent', DEFAULT_MENU_STATE)).toBe(true);
});

test('each state leaves what the author can still do', () => {
  const may = (changes: Partial<MenuState>) => commandAvailability(stateWith({ ...SLIDE, ...changes }));
  expect(may({ frozen: true, dialogTakesHistory: true })).toMatchObject({ historyAvailable: true, available: false });
  expect(may({ themeMode: true, themeEditable: true, hasSlide: false }).canvasInsertable).toBe(true);
  expect(may({ hasSlide: false }).canvasInsertable).toBe(false);
  expect(may({ renderRefused: true })).toEqual({ ...may({}), outputAvailable: false });
  expect(may({ commentMode: true }).selectionAvailable).toBe(false);
  expect(may({ commentMode: true, richTextEditing: true }).selectionAvailable).toBe(true);
  const onSlides = (focusedList: MenuState['focusedList']) =>
    (['cut', 'copy', 'paste', 'duplicate-slide', 'delete'] as const).map((id) =>
      commandEnabled(id, stateWith({ ...SLIDE, hasSlides: true, commentMode: true, focusedList })),
    );
  // A set folds five equal answers into one, so `[true]` means that all five can run.
  expect([new Set(onSlides('slides')), new Set(onSlides('comments'))]).toEqual([new Set([true]), new Set([false])]);
  const theme = { themeKey: 'a', name: 'A', masterReadable: true, layoutCount: 1 };
  const themed = { ...SLIDE, canManageThemes: true, selectedThemeKey: 'a', themes: [theme] };
  expect(commandEnabled('rename-theme', stateWith(themed))).toBe(true);
  // With one theme in the list there is no other to fall back on.
  expect(commandEnabled('delete-theme', stateWith(themed))).toBe(false);
  const opening = stateWith({ ...SLIDE, loading: true }); // a show begins as soon as it can
  expect([commandEnabled('present', opening), commandEnabled('export-pdf', opening)]).toEqual([true, false]);
});

test('menus say what a command would do now', () => {
  expect(commandMenuLabel('toggle-timing', stateWith({ timingVisible: true }))).toBe('Hide timeline');
  expect(commandMenuLabel('edit-link', stateWith({ selectionLinked: true }))).toBe('Edit link…');
});

test('a report that is no menu state is refused', () => {
  // The clone shows that a state is known by its contents, not by being the same object.
  expect(isEditorMenuState(structuredClone(DEFAULT_MENU_STATE))).toBe(true);
  for (const wrong of [
    { arrangeCommands: ['bring-to-front'] },
    { canUndo: 1 },
    { focusedList: 'shopping' },
    { themes: [{ themeKey: 'a', name: 'A', masterReadable: true, layoutCount: -1 }] },
  ]) {
    expect(isEditorMenuState({ ...DEFAULT_MENU_STATE, ...wrong })).toBe(false);
  }
});
