import { join } from 'node:path';
import type { RoleChoices } from '@velmora/core/ai/model-choices/role-choices';
import { afterAll, expect, onTestFinished, vi } from 'vitest';
import { startAiStandIn } from '../../../../../tests/ai-stand-in/server.ts';
import { test } from '../../../../../tests/scratch-folder.ts';
import { DEFAULT_APP_SETTINGS } from '../../shared/app-settings.ts';
import { AppSettingsStore } from '../stores/app-settings.ts';
import type { Credentials } from '../stores/credentials.ts';
import { ModelChoiceService } from './model-choice-service.ts';

const standIn = await startAiStandIn();
afterAll(() => standIn.stop());

async function made(
  folder: string,
  { cloudAi = true, ai = {} as RoleChoices, keys = {} as Credentials, hosts = standIn.hosts } = {},
) {
  const settings = new AppSettingsStore(join(folder, 'settings.json'));
  await settings.update(() => ({
    ...DEFAULT_APP_SETTINGS,
    ai,
    ollama: standIn.addressOf('ollama'),
    lmstudio: 'http://127.0.0.1:9',
  }));
  let saved = keys;
  const changed = vi.fn();
  const models = new ModelChoiceService({
    settings,
    credentials: { load: async () => saved },
    policy: { cloudAi },
    hosts,
    changed,
  });
  const add = async (provider: 'openai' | 'gemini' | 'anthropic', key: string) => {
    const count = changed.mock.calls.length;
    saved = { ...saved, [provider]: key };
    models.keyAdded(provider);
    await expect.poll(() => changed.mock.calls.length).toBeGreaterThan(count);
  };
  return { models, add, changed, choices: async () => (await settings.load()).ai };
}

const listings = () => standIn.asked.filter(({ method, path }) => method === 'GET' && path.includes('/models')).length;

test('a new key brings models to the work that has none', async ({ folder }) => {
  const { models, add, choices } = await made(folder);
  expect(await models.agentModelFor()).toEqual({ notice: expect.stringContaining('add a key') });
  await add('gemini', standIn.keys.google);
  await add('openai', standIn.keys.openai);
  expect(await choices()).toEqual({
    image: { provider: 'google', tier: 'balanced', label: 'Nano Banana' },
    writing: { provider: 'google', tier: 'balanced', label: 'Gemini Flash' },
    agent: { provider: 'openai', tier: 'strong', label: 'GPT Sol' },
  });
  expect((await models.writingModelFor()).selection).toEqual({ provider: 'google', model: 'gemini-3.5-flash' });
  expect(await models.agentModelFor()).toMatchObject({ selection: { model: 'gpt-6-sol' }, key: standIn.keys.openai });
  expect(await models.listedImageModel()).toMatchObject({ size: '2K', key: standIn.keys.google });
  await models.chooseAi('writing', { model: 'gpt-6-luna' });
  await models.chooseAi('writing', { setting: 'reasoning', value: 'low' });
  expect(await models.writingModelFor()).toEqual({
    selection: { provider: 'openai', model: 'gpt-6-luna' },
    reasoning: 'low',
  });
  await expect(models.chooseAi('writing', { model: 'gpt-4-luna' })).rejects.toThrow(
    '“gpt-4-luna” is no longer available',
  );
});

test('a wrong key is told without any part of it, and brings nothing', async ({ folder }) => {
  const { models, add, choices } = await made(folder);
  await add('anthropic', 'sk-ant-wrong');
  await add('gemini', 'AIzaWrong');
  const { text, refusals } = await models.aiModels({ fresh: false });
  expect(text).toEqual([]);
  expect(refusals).toEqual({
    anthropic: 'Anthropic rejected this key. Check it on Anthropic’s website.',
    gemini: 'Google Gemini rejected this key. Check it on Google Gemini’s website.',
  });
  expect(await choices()).toEqual({});
});

test('what begins once the connection is back finds its model, and every window hears of it', async ({ folder }) => {
  const hosts = { ...standIn.hosts, anthropic: 'http://127.0.0.1:9' };
  const choice = { provider: 'anthropic', tier: 'balanced', reasoning: 'max' } as const; // which Sonnet doesn't know
  const ai: RoleChoices = { writing: choice, agent: choice };
  const { models, changed } = await made(folder, { ai, hosts, keys: { anthropic: standIn.keys.anthropic } });
  await expect(models.agentModelFor()).rejects.toThrow('Couldn’t reach Anthropic');
  await expect(models.writingModelFor('failed')).rejects.toThrow('Couldn’t reach Anthropic');
  hosts.anthropic = standIn.hosts.anthropic;
  expect(await models.writingModelFor('failed')).toEqual({
    selection: { provider: 'anthropic', model: 'claude-sonnet-5' },
  });
  expect(changed).toHaveBeenCalledOnce();

  const wrong = await made(folder, { ai, keys: { anthropic: 'sk-ant-wrong' } });
  expect(await wrong.models.agentModelFor()).toEqual({ notice: expect.stringContaining('rejected the API key') });
});

test('lists stand: those who ask at once or again send one request', async ({ folder }) => {
  const { models } = await made(folder, { keys: { anthropic: standIn.keys.anthropic } });
  const count = listings();
  const lists = await Promise.all([models.aiModels({ fresh: true }), models.aiModels({ fresh: false })]);
  expect(lists.map(({ text }) => text.length)).toEqual([5, 5]);
  await models.aiModels({ fresh: true });
  expect(listings()).toBe(count + 1);
});

test('where models must stay on this computer, keys open nothing and local models work', async ({ folder }) => {
  const variable = process.env.OPENAI_API_KEY;
  process.env.OPENAI_API_KEY = standIn.keys.openai;
  onTestFinished(() => {
    if (variable === undefined) delete process.env.OPENAI_API_KEY;
    else process.env.OPENAI_API_KEY = variable;
  });
  expect(await (await made(folder)).models.aiModels({ fresh: true })).toMatchObject({ environment: ['openai'] });
  const ai: RoleChoices = {
    writing: { provider: 'ollama', model: 'phi5:4b' },
    agent: { provider: 'anthropic', tier: 'best' },
  };
  const { models } = await made(folder, { cloudAi: false, ai, keys: { anthropic: standIn.keys.anthropic } });
  const count = listings();
  expect(await models.aiModels({ fresh: true })).toEqual({ text: [], image: [], refusals: {}, environment: [] });
  expect(await models.agentModelFor()).toEqual({ notice: expect.stringContaining('turned off AI') });
  await expect(models.chooseAi('writing', { provider: 'openai', tier: 'fast' })).rejects.toThrow('turned off AI');
  await expect(models.setProviderAddress('ollama', 'models.example:1')).rejects.toThrow('turned off AI');
  expect(listings()).toBe(count);
  expect((await models.writingModelFor()).selection).toMatchObject({ provider: 'ollama', localOnly: true });
  expect((await models.localModels()).map(({ state }) => state)).toEqual(['running', 'missing']);
});

test.for([
  ['localhost:8080', 'http://localhost:8080'],
  [' HTTP://Models.example/base/ ', 'http://models.example/base'],
  ['', 'http://127.0.0.1:11434'],
  ['not an address', null],
  ['http://me:secret@there', null],
] as const)('the address %j leads to %j', async ([entered, address], { folder }) => {
  const { models } = await made(folder, { ai: { writing: { provider: 'ollama', model: 'x' } } });
  const set = models.setProviderAddress('ollama', entered);
  if (address === null) return void (await expect(set).rejects.toThrow('Enter an address and port'));
  await set;
  expect((await models.writingModelFor()).selection).toMatchObject({ address });
});
