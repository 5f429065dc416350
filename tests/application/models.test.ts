/** An author gives the application a key, and says which model does which work. */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { APP_SETTINGS_FILE } from '../../packages/storage/src/files/state-folder.ts';
import { startAiStandIn } from '../ai-stand-in/server.ts';
import { type PagePoint, startApplication, type TestWindow } from './start-application.ts';

const chosen = (window: TestWindow, role: string) =>
  window.window.page.runScript(
    `document.querySelector('select[aria-label="${role}"]')?.selectedOptions[0]?.textContent`,
  );

/** Presses the button of the row that begins with these words. */
const pressIn = async (window: TestWindow, row: string) => {
  const place = await window.window.page.runScript(`(() => {
    const rows = [...document.querySelectorAll('.scene-property-row')];
    const button = rows.find((row) => row.innerText.startsWith(${JSON.stringify(row)})).querySelector('button');
    button.scrollIntoView({ block: 'center' });
    const { x, y, width, height } = button.getBoundingClientRect();
    return { x: x + width / 2, y: y + height / 2 };
  })()`);
  await window.click(place as PagePoint);
};

test('a key brings models, another one is chosen, and a wrong key is told without any of it', async () => {
  const standIn = await startAiStandIn();
  onTestFinished(() => standIn.stop());
  await using application = await startApplication({ providerHosts: standIn.hosts });
  const editor = application.windows()[0]!;
  await editor.shows('Editorial');
  await editor.press('Control+,');
  await expect.poll(() => application.windows().length, { timeout: 10_000 }).toBe(2);
  const settings = application.windows()[1]!;
  await settings.shows('Presenting');
  await settings.click('AI');
  await settings.shows('Providers');

  const addKey = async (provider: string, key: string) => {
    await pressIn(settings, provider);
    await settings.type(key);
    await settings.press('Enter');
  };
  await addKey('OpenAI', standIn.keys.openai);
  await expect.poll(() => chosen(settings, 'Agent'), { timeout: 5000 }).toBe('Latest GPT Sol');
  await settings.window.page.runScript(`(() => {
    const select = document.querySelector('select[aria-label="Agent"]');
    select.value = [...select.options].find(({ text }) => text === 'GPT-6 Sol').value;
    select.dispatchEvent(new Event('change', { bubbles: true }));
  })()`);
  await expect.poll(() => chosen(settings, 'Agent')).toBe('GPT-6 Sol');
  await addKey('Anthropic', 'sk-ant-wrong-0123');
  await settings.shows('Anthropic rejected');
  expect(await settings.text()).not.toContain('0123');
  const saved = JSON.parse(await readFile(join(application.state, APP_SETTINGS_FILE), 'utf8')) as { ai: object };
  expect(saved.ai).toMatchObject({ writing: { tier: 'balanced' }, agent: { model: 'gpt-6-sol', label: 'GPT-6 Sol' } });
});
