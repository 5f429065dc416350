/*
 * Drives the models pane in a browser against hosts that live in memory. A shared setup function
 * keeps keys, settings and one local server in variables of its own, so what one call writes, the
 * next read answers; it reads a first snapshot, shows the pane and hides it when the test ends.
 * The tests then act through labels and roles: a key entered by keyboard, model choices that open
 * up once there is a key, and a local program found at a new address.
 */
import { AuthorError } from '@velmora/core/messages/author-message';
import { expect, onTestFinished, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { DEFAULT_APP_SETTINGS, type AppSettings } from '../../../shared/app-settings.ts';
import type { TextModel } from '@velmora/core/ai/model-choices/models';
import type { LocalServer } from '../../../shared/contracts/ai-models.ts';
import '../../kit/page/page-setup.ts'; // brings the look
import { show } from '../../kit/testing/show.ts';
import type { AiHost } from './ai-host.ts';
import { AiPane } from './ai-pane.tsx';
import type { KeysHost } from './provider-keys.tsx';
import { createSettingsStore } from './settings-store.ts';

const MODEL: TextModel = {
  provider: 'openai',
  model: 'o-1',
  label: 'O 1',
  line: 'O',
  tier: 'fast',
  version: [1],
  preview: false,
  levels: ['low', 'high'],
  agent: true,
};

/** Keeps keys and settings; a key that says "bad" is refused. */
async function pane(withModels = true) {
  let settings: AppSettings = DEFAULT_APP_SETTINGS;
  let saved: Record<string, boolean> = {};
  let ollama: LocalServer = { provider: 'ollama', address: 'localhost:11434', state: 'missing', models: [] };
  const updateAppSettings = vi.fn<AiHost['updateAppSettings']>(async (update) => {
    // A new address is enough to make the program run here, so the next `localModels` answers
    // 'running' for 'other:1'.
    if ('providerAddress' in update) ollama = { ...ollama, address: update.providerAddress.address, state: 'running' };
    if (!('ai' in update)) return;
    const { role, choice } = update.ai;
    // A role without a choice starts from the fast OpenAI one. Only a single setting, such as
    // reasoning, is merged into it; a choice of provider and tier leaves `before` as it is, which
    // already matches the 'Latest O' that the test picks.
    const before = settings.ai[role] ?? { provider: 'openai', tier: 'fast', label: 'O' };
    const next = 'setting' in choice ? { ...before, [choice.setting]: choice.value } : before;
    settings = { ...settings, ai: { ...settings.ai, [role]: next } };
  });
  const keys: KeysHost = {
    setCredential: async (provider, key) => {
      if (key === 'bad') throw new AuthorError('Secure storage is unavailable.');
      // Makes a new object instead of changing the old one, because snapshots handed out earlier
      // hold the same reference and would change along with it.
      return (saved = { ...saved, [provider]: true });
    },
    clearCredential: async (provider) => (saved = { ...saved, [provider]: false }),
  };
  const ai: AiHost = {
    // The one model is there only after an OpenAI key is saved, and that is what enables the
    // writing row.
    aiModels: async () => ({ text: saved.openai ? [MODEL] : [], image: [], refusals: {}, environment: [] }),
    localModels: async () => [ollama],
    // Signals nothing, so here the pane learns about new models only from the credentials in the
    // store.
    onAiModelsChanged: () => () => undefined,
    updateAppSettings,
    openLink: async () => undefined,
  };
  const store = createSettingsStore({
    settingsSnapshot: async () => ({
      appSettings: settings,
      credentialStatus: saved,
      systemInterfaceLanguage: 'en',
      appLocale: 'en-US',
    }),
    updateAppSettings,
    restartInInterfaceLanguage: async () => undefined,
  });
  // Read before the pane is shown, so that the rows have settings from their first render.
  await store.readSettingsSnapshot();
  const shown = show(<AiPane store={store} host={keys} ai={withModels ? ai : undefined} />);
  onTestFinished(() => shown.hide());
  return { updateAppSettings, shown };
}

/**
 * Exact, so that a short name such as 'Save' doesn't also match longer names that contain it.
 */
const button = (name: string) => page.getByRole('button', { name, exact: true });

test('a key is saved and removed by keyboard alone, and one that can’t be saved stays in its field', async () => {
  const { shown } = await pane(false);
  expect(shown.element.querySelectorAll('h2')).toHaveLength(1); // without models only the keys are there
  await expect.element(button('Add key OpenAI')).toBeEnabled();
  // Focus is set by hand just this once. From here on the keys go wherever the pane itself moves
  // the focus.
  shown.find('button').focus();
  await userEvent.keyboard('{Enter}');
  await userEvent.keyboard('bad{Enter}');
  await expect.element(page.getByRole('alert')).toHaveTextContent(/Couldn’t save the OpenAI key.*Secure storage/);
  const field = page.getByLabelText('OpenAI API key');
  await expect.element(field).toHaveValue('bad');
  // The entry trims the spaces before it saves, and typing takes the earlier refusal away.
  await field.fill(' good ');
  await userEvent.keyboard('{Enter}');
  await expect.element(button('Remove key OpenAI')).toHaveFocus();
  await userEvent.keyboard('{Enter}');
  await expect.element(button('Add key OpenAI')).toHaveFocus();
  await userEvent.keyboard('{Enter}');
  // Escape leaves the field without saving, and the button gets the focus back just as it does
  // after a save.
  await userEvent.keyboard('{Escape}');
  await expect.element(button('Add key OpenAI')).toHaveFocus();
});

test('models are offered once there is a key for them, and each choice is written', async () => {
  const { updateAppSettings } = await pane();
  const writing = page.getByLabelText('Writing', { exact: true });
  await expect.element(writing).toBeDisabled();
  await button('Add key OpenAI').click();
  await page.getByLabelText('OpenAI API key').fill('good');
  await button('Save').click();
  await expect.element(writing).toBeEnabled();
  await writing.selectOptions('Latest O');
  await page.getByLabelText('Reasoning effort').selectOptions('High');
  await expect.element(page.getByLabelText('Reasoning effort')).toHaveValue('high');
  // Compares the whole list of writes, so an extra or a repeated one fails too. The label 'High'
  // has to arrive as the value 'high'.
  expect(updateAppSettings.mock.calls.map(([update]) => update)).toEqual([
    { ai: { role: 'writing', choice: { provider: 'openai', tier: 'fast' } } },
    { ai: { role: 'writing', choice: { setting: 'reasoning', value: 'high' } } },
  ]);
});

test('a program of the author’s own is found at another address', async () => {
  await pane();
  const status = page.getByRole('status');
  await expect.element(status).toHaveTextContent('Not found');
  await button('Change address… Ollama').click();
  await page.getByLabelText('Ollama address').fill('other:1');
  await button('Save').click();
  // This status comes from the list that the row asks for again after it has written the address.
  await expect.element(status).toHaveTextContent('Running');
});
