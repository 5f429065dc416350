/*
 * Checks how rows of keys read on each platform, as caps and as sentences. The caps depend on the
 * interface text that is installed, so a test for a platform installs its text first.
 */
import { commandRow, inputRow } from '@velmora/core/interface/text/entry-shapes';
import { englishText } from '@velmora/core/interface/text/english';
import { installInterfaceText } from '@velmora/core/interface/text/current-text';
import { afterEach, expect, test } from 'vitest';
import { keyCapParts, rowInput, rowsSentence } from './key-caps.ts';

// The installed text is shared by the tests, and the last one expects Ctrl, so the other
// platform's text is put back.
afterEach(() => installInterfaceText(englishText('other')));

const shown = (...input: string[]) =>
  keyCapParts(input)
    .map(({ separator, part, key }) => separator + (key ? `[${part}]` : part))
    .join('');

// Enter gets no cap after "or": a key that is no modifier has one only right after a modifier.
test.each([
  ['other', ['option', 'command', 'drag'], '[Ctrl]+[Alt] + drag'],
  ['other', ['shift', 'F6'], '[Shift]+[F6]'],
  ['macos', ['command', 'shift', 'Z'], '[⇧][⌘][Z]'],
  ['macos', ['shift', 'drag'], '[⇧] + drag'],
  ['other', ['Double-click', 'or', 'Enter'], 'Double-click or Enter'],
] as const)('on %s, %j reads %s', (platform, input, expected) => {
  installInterfaceText(englishText(platform));
  expect(shown(...input)).toBe(expected);
});

test('a command shows the keys that run it now, and no row without one', () => {
  const row = commandRow('undo', 'Take it back');
  expect(rowInput(row)).toEqual(['command', 'Z']);
  expect(rowsSentence([row, inputRow('Drag', 'Move it')])).toBe('Ctrl+Z: Take it back. Drag: Move it.');
  expect(rowInput(commandRow('place-media-beside', 'Beside'))).toBe(undefined);
});
