/*
 * Runs sums of Base64 characters against the limits: none for a local provider, 30,000,000 for
 * OpenAI, 20,000,000 while no provider is known.
 */
import { expect, test } from 'vitest';
import { attachmentSizeProblem } from './attachment-limits.ts';

/**
 * Either fits OpenAI alone; together their 31,000,000 characters don't.
 */
const [large, small] = [
  { name: 'Sea', characters: 16_000_000 },
  { name: 'Sky', characters: 15_000_000 },
];

test.each([
  ['ollama', [large, large, large], null],
  ['openai', [large], null],
  ['openai', [large, small], { megabytes: 22.5 }],
  [null, [small], null],
  [null, [small, { name: 'All', characters: 20_000_001 }], { attachment: 'All', megabytes: 15 }],
])('%s takes the pictures %j, or says how large they may be', (provider, attachments, problem) => {
  expect(attachmentSizeProblem(provider, attachments)).toEqual(problem);
});
