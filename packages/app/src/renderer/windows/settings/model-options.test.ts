/*
 * Checks which models `modelOptionGroups` offers for each kind of work, and in which order. One
 * set of made-up cloud models and local servers goes through it once per role, and the groups are
 * flattened to plain labels for comparing.
 */
import { expect, test } from 'vitest';
import type { TextModel } from '@velmora/core/ai/model-choices/models';
import type { AiModels } from '../../../shared/contracts/ai-models.ts';
import { modelOptionGroups } from './model-options.ts';

/**
 * A Google model of the fast tier, unless the changes say otherwise, so each entry below names
 * only what sets it apart.
 */
const model = (changes: Partial<TextModel>): TextModel => ({
  provider: 'google',
  model: 'g-1',
  label: 'G 1',
  line: 'G',
  tier: 'fast',
  version: [1],
  preview: false,
  levels: [],
  agent: true,
  ...changes,
});

const MODELS: AiModels = {
  text: [
    model({}),
    model({ model: 'g-1.10', label: 'G 1.10', version: [1, 10] }),
    model({ model: 'g-2', label: 'G 2 preview', version: [2], preview: true }),
    model({ model: 'g-0', label: 'G 0', retiring: true }),
    model({ provider: 'openai', model: 'o', label: 'O', agent: false }),
  ],
  image: [],
  refusals: {},
  environment: [],
};
/**
 * The first server lists a model but isn't running, so no group may appear for it.
 */
const SERVERS = [
  { provider: 'lmstudio', address: '', state: 'missing', models: [{ model: 'x', label: 'X', agent: true }] },
  {
    provider: 'ollama',
    address: '',
    state: 'running',
    models: [{ model: 'small', label: 'Small', agent: false }],
  },
] as const;

test('a kind of work is offered the models that can do it, by provider and the newest first', () => {
  // Each group becomes its label followed by its entries, with a disabled entry in parentheses.
  const offered = (role: 'writing' | 'agent' | 'image') =>
    modelOptionGroups(role, MODELS, SERVERS).map(({ label, entries }) => [
      label,
      ...entries.map((entry) => (entry.disabled ? `(${entry.label})` : entry.label)),
    ]);
  // Version 1.10 comes before 1, the preview comes last despite its higher number, and the
  // retiring G 0 is absent.
  const google = ['Google Gemini', 'Latest G', 'G 1.10', 'G 1', 'G 2 preview'];
  expect(offered('writing')).toEqual([google, ['OpenAI', 'Latest G', 'O'], ['Ollama', 'Small']]);
  expect(offered('agent')).toEqual([['Ollama', '(Small)']]);
  expect(offered('image')).toEqual([]);
});
