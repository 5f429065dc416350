import { expect, test } from 'vitest';
import type { OpenWindowOptions } from '../windows/editor-windows.ts';
import { appCommandDispatcher } from './dispatch.ts';

function dispatcher({ count = 1 } = {}) {
  const delivered: unknown[] = [];
  // Does nothing until the dispatcher has asked for the clipboard; from then on it settles that
  // promise.
  let giveText = (_text: string) => {};
  const note = (road: string, options?: OpenWindowOptions) => {
    const { command, plainText } = options!.command as { command: string; plainText?: string };
    delivered.push(
      [road, command, plainText, options!.requestedId, options!.reveal].filter((item) => item !== undefined),
    );
  };
  const dispatch = appCommandDispatcher({
    editors: {
      count,
      open: async (options) => (note('open', options), undefined as never),
      send: (window, command) => note(`send to ${window}`, { command }),
    },
    queue: { openInitialWindow: (options) => (note('first window', options), true) },
    commands: { about: async () => delivered.push('about') },
    clipboardText: () => new Promise((settle) => (giveText = settle)),
    log: (tag, error) => delivered.push([tag, String(error)]),
  });
  return { dispatch, delivered, paste: (words: string) => giveText(words) };
}

test('what comes after a paste waits until the clipboard was read', async () => {
  const { dispatch, delivered, paste } = dispatcher();
  dispatch({ command: 'paste-and-match-style' }, 5);
  dispatch({ command: 'select-all' }, 5);
  // The clipboard is asked for a moment after the dispatch, so a single `paste` could come too
  // early. Each poll pastes again; once the promise is settled, more calls change nothing.
  await expect.poll(() => (paste('words'), delivered.length)).toBe(2);
  expect(delivered).toEqual([
    ['open', 'paste-and-match-style', 'words', 5],
    ['open', 'select-all', 5],
  ]);
});

test('a command finds its place: the host, another window, or the first window there is', () => {
  const { dispatch, delivered } = dispatcher({ count: 0 });
  dispatch({ command: 'about' }, null);
  dispatch({ command: 'find' }, 5, 6);
  dispatch({ command: 'new-presentation' }, null);
  // Needs no waiting: all three roads reach `delivered` before their first `await`. The target 6
  // wins over the asking window 5, and is tried before the count of windows matters.
  expect(delivered).toEqual(['about', ['send to 6', 'find'], ['first window', 'new-presentation', true]]);
});
