/*
 * Runs the two credential handlers on an in-memory store and a recording model service. A key goes
 * through the provider check into the store, the answer carries only flags, and the model service
 * hears of each change in order.
 */
import type { Page } from '@velmora/shell/desktop-shell';
import { expect, test } from 'vitest';
import type { Credentials } from '../stores/credentials.ts';
import { settingsHandlers, type SettingsServices } from './settings.ts';

test('a page saves keys and learns only that they are there; sign-ins are out of its reach', async () => {
  let kept: Credentials = {};
  const credentials: SettingsServices['credentials'] = {
    load: async () => kept,
    set: async (provider, secret) => void (kept = { ...kept, [provider]: secret }),
    clear: async (provider) => void (kept = { ...kept, [provider]: undefined }),
  };
  const told: string[] = [];
  const models = { keyAdded: (key: string) => told.push(key), keyCleared: (key: string) => told.push(`no ${key}`) };
  const { setCredential, clearCredential } = settingsHandlers({ credentials, models } as unknown as SettingsServices);
  // An empty object will do, because neither handler looks at the page it is given.
  const page = {} as Page;
  const saved = await setCredential.handle(page, setCredential.validate[0]('openai'), 'sk-1');
  expect(kept).toEqual({ openai: 'sk-1' });
  expect(saved).toMatchObject({ openai: true, gemini: false });
  expect(await clearCredential.handle(page, 'openai')).toMatchObject({ openai: false });
  expect(told).toEqual(['openai', 'no openai']);
  // The check itself refuses the word, so no handler would run and the store stays untouched.
  expect(() => setCredential.validate[0]('velmora')).toThrow();
});
