/*
 * Checks which stored choices are accepted for a role. A choice fails for a missing member, a
 * value outside its list, or a member that doesn't belong to its kind, such as a tier on a local
 * model or reasoning on an image model.
 */
import { expect, test } from 'vitest';
import { type AiRole, isRoleChoice } from './role-choices.ts';

test.each<[AiRole, object, boolean]>([
  ['agent', { provider: 'ollama', model: 'x' }, true],
  ['agent', { provider: 'ollama', model: 'x', tier: 'best' }, false],
  ['image', { provider: 'ollama', model: 'x' }, false],
  ['image', { provider: 'google', tier: 'best', size: '2K' }, true],
  ['image', { provider: 'google', tier: 'best', reasoning: 'low' }, false],
  ['image', { provider: 'anthropic', tier: 'best' }, false],
  ['agent', { provider: 'google', tier: 'best' }, false],
  ['writing', { provider: 'openai', tier: 'fast', reasoning: 'low' }, true],
  ['writing', { provider: 'openai', tier: 'fast', reasoning: 'huge' }, false],
  ['writing', { provider: 'openai' }, false],
])('for %s, the choice %j is kept: %s', (role, choice, isKept) => {
  expect(isRoleChoice(choice, role)).toBe(isKept);
});
