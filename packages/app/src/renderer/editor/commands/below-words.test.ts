/*
 * Checks middleBelowWords with short and with long words in the same box.
 */
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { expect, test } from 'vitest';
import { middleBelowWords } from './below-words.ts';

test('a diagram goes below the words of a slide, not to the end of their box', () => {
  const size = { width: 1920, height: 1080 };
  const frame = { x: 540, y: 348, width: 1284, height: 624 };
  const body = { id: 'body', type: 'text', text: 'One\n\nTwo', frame };
  const placed = (words: number) =>
    middleBelowWords({ objects: [body] } as unknown as ResolvedSlide, { body: { width: 600, height: words } }, size).y;
  // Words end at 448 or 948, and room at 972. The middle of 448 and 972 is 710; 24 is too little,
  // so the centre, 540, is taken.
  expect([placed(100), placed(600)]).toEqual([710, 540]);
});
