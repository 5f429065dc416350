/*
 * Checks what the model is offered and what is refused when it calls a tool anyway. The offered
 * schemas and texts are inspected as a whole, so a newly offered method is covered too.
 */
import { expect, test } from 'vitest';
import { ChatToolError } from './allowance.ts';
import { chatTools, checkedOffer, readCostQuestion } from './chat-tools.ts';
import { SYSTEM_TEXT } from './request-text.ts';

test('no tool of the agent names a place on this computer, and each one that it is told of exists', () => {
  const tools = chatTools({ cloudAi: true });
  expect(JSON.stringify(tools.map(({ inputSchema }) => inputSchema))).not.toMatch(/absolute path|folder/i);
  // Leaving a field out of the schema doesn't stop a model from sending it, so the call itself
  // must be refused.
  expect(() => checkedOffer('slides.render', { slideId: 'one', output: '/home/me/a.png' })).toThrow(ChatToolError);
  const names = tools.map(({ name }) => name);
  const told = [SYSTEM_TEXT, ...tools.map(({ description }) => description)].join(' ');
  // Finds tool names in the prose by their prefix. Names with another prefix aren't checked.
  const named = new Set(told.match(/\b(?:files|slides|images|media|models|exports|presentations)_[a-z_]+/g));
  expect([...named].filter((name) => !names.includes(name))).toEqual([]);
  expect(chatTools({ cloudAi: false }).map(({ name }) => name)).not.toContain('images_generate');
});

// In turn: two units at once, a fraction, zero, and a blank purpose.
test.each([
  { purpose: 'A photo', images: 1, credits: 1 },
  { purpose: 'A photo', credits: 2.5 },
  { purpose: 'A photo', images: 0 },
  { purpose: ' ', images: 1 },
])('a question of cost says for what and how much: %j', (input) => {
  expect(() => readCostQuestion(input)).toThrow(ChatToolError);
});
