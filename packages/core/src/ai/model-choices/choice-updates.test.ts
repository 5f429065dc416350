/*
 * Applies one update at a time to the same stored choices and looks at the role it was meant for.
 * The three outcomes are a new choice, the very same object when the update doesn't apply, and
 * null when the model isn't offered.
 */
import { expect, test } from 'vitest';
import { type AiChoice, applyAiChoiceUpdate } from './choice-updates.ts';
import type { ImageModel, ModelCatalogue, TextModel } from './models.ts';
import type { AiRole, RoleChoices } from './role-choices.ts';

/**
 * All share a provider and a tier, so version, preview and retirement alone decide which is
 * newest.
 */
const model = (name: string, version: number, changes: Partial<TextModel> = {}): TextModel => ({
  provider: 'openai',
  model: `${name}-${version}`,
  label: `${name} ${version}`,
  line: name,
  tier: 'fast',
  version: [version],
  preview: false,
  levels: ['low', 'high'],
  agent: true,
  ...changes,
});
const picture: ImageModel = { ...model('P', 1), sizes: ['2K', '1K'], inPixels: false, qualities: [] };
/**
 * The tier stands for A 2, as a preview and a retiring model sort behind it. A 2 lacks “high”, so
 * choosing the tier drops that setting, while choosing A 3 keeps it.
 */
const CATALOGUE: ModelCatalogue = {
  text: [
    model('A', 1),
    model('A', 2, { levels: ['low'] }),
    model('A', 3, { preview: true }),
    model('A', 4, { retiring: true }),
  ],
  image: [picture],
};
/**
 * The agent's model is local and has no settings, so an update of its reasoning must change
 * nothing.
 */
const BEFORE: RoleChoices = {
  writing: { provider: 'openai', tier: 'fast', model: 'A-1', label: 'A 1', reasoning: 'high' },
  agent: { provider: 'ollama', model: 'x' },
};

test.each<[AiRole, AiChoice, object | 'unchanged' | null]>([
  ['writing', { provider: 'openai', tier: 'fast' }, { provider: 'openai', tier: 'fast', label: 'A' }],
  ['writing', { model: 'A-3' }, { provider: 'openai', tier: 'fast', model: 'A-3', label: 'A 3', reasoning: 'high' }],
  ['writing', { model: 'A-4' }, null],
  ['writing', { setting: 'reasoning', value: 'low' }, { ...BEFORE.writing, reasoning: 'low' }],
  ['writing', { setting: 'reasoning', value: 'max' }, 'unchanged'],
  [
    'writing',
    { setting: 'reasoning', value: 'auto' },
    { provider: 'openai', tier: 'fast', model: 'A-1', label: 'A 1' },
  ],
  ['writing', { provider: 'lmstudio', model: 'y', label: 'Y' }, { provider: 'lmstudio', model: 'y', label: 'Y' }],
  ['image', { provider: 'lmstudio', model: 'y' }, 'unchanged'],
  ['image', { provider: 'anthropic', tier: 'best' }, 'unchanged'],
  ['agent', { provider: 'google', tier: 'best' }, 'unchanged'],
  ['agent', { setting: 'reasoning', value: 'low' }, 'unchanged'],
])('for %s, choosing %j leaves %j', (role, update, kept) => {
  const after = applyAiChoiceUpdate(BEFORE, role, update, CATALOGUE);
  // Identity is checked here, since an equal copy would not tell a caller that nothing changed.
  if (kept === 'unchanged') expect(after).toBe(BEFORE);
  else expect(after && after[role]).toEqual(kept);
});
