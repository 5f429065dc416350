/*
 * Checks both ends of a shortcut: whether a key press matches an accelerator, and which
 * accelerator a command gets and shows. Presses are plain objects made by `press`, so no browser
 * is needed. The later tests go through the real command keys, so changing those for the commands
 * named here can break them.
 */
import { expect, test } from 'vitest';
import { acceleratorTables, commandShortcut, US_LAYOUT } from './accelerators.ts';
import { matchesAccelerator } from './key-presses.ts';

/** A press as "Ctrl Shift" and what the browser tells of the key: what it types, and its place. */
function press(modifiers: string, key: string, code: string, keyCode = 0) {
  // Looks for the name within the string, so the order of the modifiers doesn't matter.
  const has = (name: string) => modifiers.includes(name);
  return {
    key,
    code,
    keyCode,
    metaKey: has('Cmd'),
    ctrlKey: has('Ctrl'),
    altKey: has('Alt'),
    shiftKey: has('Shift'),
  };
}

// Columns: platform, modifiers, typed key, place of the key, accelerator, expected match. The rows
// set what is typed against where it is typed: `ы` at KeyS still counts as S, but `q` at KeyA
// isn't A, since it is a Latin letter of its own.
test.each([
  ['macos', 'Cmd', 's', 'KeyS', 'CmdOrCtrl+S', true],
  ['macos', 'Ctrl', 's', 'KeyS', 'CmdOrCtrl+S', true],
  ['macos', 'Cmd Ctrl', 's', 'KeyS', 'CmdOrCtrl+S', false],
  ['other', 'Ctrl', 's', 'KeyS', 'CmdOrCtrl+S', true],
  ['other', 'Cmd', 's', 'KeyS', 'CmdOrCtrl+S', false],
  ['other', 'Ctrl Shift', 'S', 'KeyS', 'CmdOrCtrl+S', false],
  ['other', '', 'Delete', 'Delete', 'Backspace|Delete', true],
  ['other', 'Ctrl', 'k', 'KeyK', 'Ctrl+K then Ctrl+S', false],
  ['other', 'Ctrl', 'ы', 'KeyS', 'CmdOrCtrl+S', true], // Russian
  ['other', 'Ctrl', 'q', 'KeyA', 'CmdOrCtrl+A', false], // French
  ['other', 'Ctrl', '&', 'Digit1', 'CmdOrCtrl+1', true], // French
  ['other', 'Ctrl Shift', '*', 'Digit8', 'CmdOrCtrl+Shift+8', true],
  ['other', 'Ctrl', 'ü', 'BracketLeft', 'CmdOrCtrl+[', true], // German
  ['other', 'Ctrl', '-', 'Slash', 'CmdOrCtrl+-', true], // German
  ['other', 'Ctrl', '-', 'Slash', 'CmdOrCtrl+/', false],
  ['other', 'Ctrl Shift', '/', 'Digit7', 'CmdOrCtrl+/', true], // German
  ['other', 'Ctrl Shift', '/', 'Digit7', 'CmdOrCtrl+Shift+7', false],
  ['other', 'Ctrl Shift', '+', 'Equal', 'CmdOrCtrl+Plus', true],
  ['other', 'Ctrl', 'Dead', 'BracketLeft', 'CmdOrCtrl+[', false],
] as const)('on %s, %s with %s at %s is %s: %s', (platform, modifiers, key, code, accelerator, matches) => {
  expect(matchesAccelerator(press(modifiers, key, code), accelerator, platform)).toBe(matches);
});

test('in a field of macOS, Control is left to the field', () => {
  const control = press('Ctrl', 'a', 'KeyA');
  // The same press without `inField` would match, as the second row of the table above shows for
  // S.
  expect(matchesAccelerator(control, 'CmdOrCtrl+A', 'macos', { inField: true })).toBe(false);
  expect(matchesAccelerator(press('Cmd', 'a', 'KeyA'), 'CmdOrCtrl+A', 'macos', { inField: true })).toBe(true);
});

test('the palette takes the key that types a slash, from whichever command had it', () => {
  // Shift+7 types the slash here, so the palette moves to `CmdOrCtrl+Shift+7`. The layout is an
  // object of its own, and tables are kept by object, so those of `US_LAYOUT` stay as they are.
  const german = { slash: { key: '7', shift: true }, names: {} };
  const { menu, palette } = acceleratorTables('other', german);
  expect(palette.split('|')[0]).toBe('CmdOrCtrl+Shift+7');
  expect(menu.get('command-palette')).toBe(palette);
  // This was the command's one key in the menu, so its entry goes altogether.
  expect(menu.has('list-number')).toBe(false);
  expect(acceleratorTables('other', US_LAYOUT).menu.get('list-number')).toBe('CmdOrCtrl+Shift+7');
});

test('the selection decides which of two commands shows a shared key', () => {
  const shown = (inSpace: boolean) =>
    (['insert-rectangle', 'scale-tool', 'move-tool'] as const).map(
      (id) => commandShortcut(id, 'other', US_LAYOUT, inSpace)?.accelerator,
    );
  // `R` belongs to the rectangle until a 3D object is selected, then to the scale tool. `W` shows
  // both times, because a tool gives way only to a command with the same key.
  expect(shown(false)).toEqual(['R', undefined, 'W']);
  expect(shown(true)).toEqual([undefined, 'R', 'W']);
});
