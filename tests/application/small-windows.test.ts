/** The windows beside the editor, as the menu brings them up. */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { systemKeyring } from '../../packages/app/src/main/stores/protected-storage.ts';
import { openGallery } from './open-gallery.ts';
import { startApplication } from './start-application.ts';

const PATIENTLY = { timeout: 20_000 };

test('the small windows come from the menu, one of each, and go with Escape', async () => {
  await using application = await startApplication();
  const editor = application.windows()[0]!;
  await editor.shows('Editorial');
  // True while the focus is in the element that shows the menu. Keys that are pressed before that
  // would go to the editor instead.
  const asks = () => editor.window.page.runScript(`document.activeElement.localName === 'velmora-questions'`);
  /** Chooses an entry of the Help menu by its place. */
  const help = async (place: number) => {
    await editor.press('F10');
    await expect.poll(asks).toBe(true);
    // The letter opens the menu with its first entry chosen, and each arrow goes one further:
    // place 0 is h and Enter, place 1 is h, ArrowDown and Enter.
    for (const key of ['h', ...Array<string>(place).fill('ArrowDown'), 'Enter']) await editor.press(key);
  };
  for (const [place, words] of [
    [0, 'Plain files'],
    [1, 'Version 1.0.1'],
  ] as const) {
    await help(place);
    await expect.poll(() => application.windows().length, PATIENTLY).toBe(2);
    const window = application.windows()[1]!;
    await window.shows(words);
    // The focus goes back to the editor, so that the second choice has something to change: the
    // window that is already open must get the focus, and the count must stay at two.
    await editor.window.focus();
    await help(place);
    await expect.poll(() => window.window.isFocused).toBe(true);
    expect(application.windows()).toHaveLength(2);
    await window.press('Escape').catch(() => undefined); // it has gone before the key is released
    await expect.poll(() => application.windows().length, PATIENTLY).toBe(1);
  }
});

test('undo in a field of the settings leaves the presentation behind them alone', async () => {
  const { application, window: editor, painted } = await openGallery();
  const slides = () => editor.window.page.runScript(`document.querySelectorAll('.scene-thumbnail').length`);
  await expect.poll(slides, PATIENTLY).toBe(14);
  await painted();
  // Gives the presentation something to undo. If the undo in the settings window also reached the
  // editor, the 15 slides would be 14 again.
  await editor.press('Control+d');
  await expect.poll(slides, PATIENTLY).toBe(15);

  await editor.press('Control+,');
  await expect.poll(() => application.windows().length, PATIENTLY).toBe(2);
  const settings = application.windows()[1]!;
  await settings.shows('Presenting');
  await settings.click('Defaults');
  const field = 'input[type=text]';
  const value = () => settings.window.page.runScript(`document.querySelector('${field}')?.value`);
  // The field has to show its default before anything is typed, since this is the value that the
  // undo must bring back.
  await expect.poll(value).toBe('100');
  await settings.click(field);
  await settings.press('Control+a');
  await settings.type('42');
  expect(await value()).toBe('42');
  await settings.press('Control+z');
  await expect.poll(value).toBe('100');
  // Read once, without polling: the field has its old value again by now, so the undo has been
  // dealt with.
  expect(await slides()).toBe(15);
});

test('a key of a provider is saved where nobody can read it, and removed again', async () => {
  // Takes the place of the system's keyring, so that the test neither reads nor changes that of
  // the computer. It is null until the first write, and after that reading gives back the bytes
  // that were written.
  let kept: Uint8Array | null = null;
  vi.spyOn(systemKeyring, 'read').mockImplementation(async () => kept);
  vi.spyOn(systemKeyring, 'write').mockImplementation(async (key) => void (kept = key));
  // The spies sit on an object that the whole module shares, so they are taken off even when the
  // test fails.
  onTestFinished(() => void vi.restoreAllMocks());
  await using application = await startApplication();
  const editor = application.windows()[0]!;
  await editor.shows('Editorial');
  await editor.press('Control+,');
  await expect.poll(() => application.windows().length, PATIENTLY).toBe(2);
  const settings = application.windows()[1]!;
  await settings.shows('Presenting');
  await settings.click('AI');
  await settings.shows('Anthropic');
  await settings.click('Add key');
  // The typed text goes to whatever has the focus, so the password field must have it first.
  await expect.poll(() => settings.window.page.runScript(`document.activeElement.type`)).toBe('password');
  await settings.type('sk-secret-1');
  await settings.press('Enter');
  // This button shows that the key has been saved. The file is read straight after it without
  // polling, so the wait cannot be left out.
  await settings.shows('Remove key');
  const file = () => readFile(join(application.state, 'credentials.json'), 'utf8');
  expect(await file()).toContain('openai');
  // The provider can be read in the file, but the key as it was typed cannot.
  expect(await file()).not.toContain('sk-secret-1');
  await settings.click('Remove key');
  await expect.poll(file).not.toContain('openai');
});
