/*
 * Turns the accelerators in COMMAND_KEYS into the keys pressed on each platform, groups command
 * ids by key, and compares the keys with several ids to an exact list. A new clash fails, and so
 * does a listed one that has gone.
 */
import { expect, test } from 'vitest';
import { COMMAND_KEYS } from './command-keys.ts';

/** The focus or the selection decides between two commands that share a key. */
const SHARED = [
  'Enter: new-slide, edit-selection',
  'Backspace: delete-slide, delete',
  'Delete: delete-slide, delete',
  'R: insert-rectangle, scale-tool',
];

test.each([
  ['macos', [...SHARED, 'Cmd+A: select-all-slides, select-all']],
  [
    'other',
    [
      ...SHARED,
      'Ctrl+A: select-all-slides, select-all',
      'Ctrl+=: format-subscript, zoom-in',
      'Ctrl+Shift+=: format-superscript, zoom-in',
      'Ctrl+]: list-indent, bring-forward',
      'Ctrl+[: list-outdent, send-backward',
      'Ctrl+Shift+V: paste-style, paste-and-match-style',
    ],
  ],
])('on %s only these keys run two commands', (platform, shared) => {
  const commands = new Map<string, string[]>();
  for (const [id, { windows, ...keys }] of Object.entries(COMMAND_KEYS)) {
    // Fields in `windows` replace the general ones; macOS ignores them.
    const { menu, page } = platform === 'macos' ? keys : { ...keys, ...windows };
    for (const accelerator of [menu, page].flatMap((key) => key?.split('|') ?? [])) {
      const key = typedKeys(accelerator, platform);
      // An id is added twice if its `menu` and `page` give the same press, which then counts as a
      // clash.
      commands.set(key, [...(commands.get(key) ?? []), id]);
    }
  }
  if (platform === 'other') expect([...commands.keys()].filter((key) => key.includes('Cmd'))).toEqual([]);
  const found = [...commands].filter(([, ids]) => ids.length > 1).map(([key, ids]) => `${key}: ${ids.join(', ')}`);
  // Ids within a line stay in COMMAND_KEYS order, so reordering entries there can fail this.
  expect(found.toSorted()).toEqual(shared.toSorted());
});

/** What the hand does: modifiers in one order, and the plus sign as the key that it stands on. */
function typedKeys(accelerator: string, platform: string): string {
  // Off macOS, `CmdOrCtrl+Plus` becomes `Ctrl+Shift+=`.
  const parts = accelerator
    .replace('CmdOrCtrl', platform === 'macos' ? 'Cmd' : 'Ctrl')
    .replace('Plus', 'Shift+=')
    .split('+');
  return [...parts.slice(0, -1).toSorted(), parts.at(-1)].join('+');
}
