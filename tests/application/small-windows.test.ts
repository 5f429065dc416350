/** The windows beside the editor, as the menu brings them up. */
import { expect, test } from 'vitest';
import { startApplication } from './start-application.ts';

const PATIENTLY = { timeout: 20_000 };

test('the small windows come from the menu, one of each, and go with Escape', async () => {
  await using application = await startApplication();
  const editor = application.windows()[0]!;
  await editor.shows('Editorial');
  const asks = () => editor.window.page.runScript(`document.activeElement.localName === 'velmora-questions'`);
  /** Chooses an entry of the Help menu by its place. */
  const help = async (place: number) => {
    await editor.press('F10');
    await expect.poll(asks).toBe(true);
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
    await help(place);
    expect(application.windows()).toHaveLength(2);
    await window.press('Escape');
    await expect.poll(() => application.windows().length, PATIENTLY).toBe(1);
  }
});
