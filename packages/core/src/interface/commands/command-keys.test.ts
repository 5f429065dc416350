import { expect, test } from 'vitest';
import { COMMAND_KEYS } from './command-keys.ts';

/** Pairs that share a key on purpose: the selection or the list that has the focus decides between them. */
const SHARED = new Set(['Backspace', 'Delete', 'Enter', 'R', 'A+Cmd', 'A+Ctrl']);

test.each(['macos', 'other'])('on %s no key runs two commands', (platform) => {
  const owners = new Map<string, string>();
  const clashes: string[] = [];
  for (const [id, { windows, ...keys }] of Object.entries(COMMAND_KEYS)) {
    const { menu, page } = platform === 'macos' ? keys : { ...keys, ...windows };
    for (const accelerator of [menu, page].flatMap((key) => key?.split('|') ?? [])) {
      const key = accelerator
        .replace('CmdOrCtrl', platform === 'macos' ? 'Cmd' : 'Ctrl')
        .split('+')
        .sort()
        .join('+');
      if (platform === 'other') expect(key).not.toContain('Cmd');
      const owner = owners.get(key);
      if (owner && !SHARED.has(key)) clashes.push(`${key}: ${owner}, ${id}`);
      owners.set(key, id);
    }
  }
  expect(clashes).toEqual([]);
});
