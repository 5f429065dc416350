/*
 * Feeds the readers of agent requests plain values, as a page would send them, and checks what
 * comes back or the words of the refusal. One valid request is the base, and each refused case
 * changes a single part of it, so that the refusal can only stem from that part.
 */
import { expect, test } from 'vitest';
import { readAgentChatRequest, readCostAnswer } from './agent-chat.ts';

const REQUEST = {
  sessionId: 's',
  text: 'Make it red',
  context: { slideId: 'one', objectIds: ['title'], at: { stepId: null, time: 0 } },
  contextLabels: { slide: 'Slide 1', selection: 'Title', selectionNamed: true, playhead: null },
  attachments: [{ name: 'a.png', mimeType: 'image/png', data: 'eA==' }],
};
/**
 * Puts a new playhead into the valid request; the step stays null unless the case names one.
 */
const at = (playhead: object) => ({ ...REQUEST, context: { ...REQUEST.context, at: { stepId: null, ...playhead } } });
const attached = (change: object) => ({ ...REQUEST, attachments: [{ ...REQUEST.attachments[0], ...change }] });

test('a request to the agent passes as it is', () => {
  expect(readAgentChatRequest(REQUEST)).toEqual(REQUEST);
});

test.each([
  [at({ time: -1 }), 'must be a nonnegative number'],
  [at({ time: Infinity }), 'must be a nonnegative number'],
  [at({ time: 0, running: false }), 'must be true when given'],
  [attached({ mimeType: 'image/svg+xml' }), 'not a supported picture'],
  [attached({ path: '/etc/passwd' }), 'may not have the key "path"'],
  [{ ...REQUEST, contextLabels: { ...REQUEST.contextLabels, slide: 4 } }, 'must name the slide'],
])('a request that nobody could make is refused: %#', (request, words) => {
  expect(() => readAgentChatRequest(request)).toThrow(words);
});

test('a question of cost is named by its id', () => {
  const answer = { sessionId: 's', costId: 'cost-3f2b1c9e-5a53-4a7e-9a37-0f9a3b1c2d4e', allowed: true };
  expect(readCostAnswer(answer)).toEqual(answer);
  // Upper case breaks both the "cost-" prefix and the hexadecimal letters.
  expect(() => readCostAnswer({ ...answer, costId: answer.costId.toUpperCase() })).toThrow('Cost id is invalid');
});
