/*
 * Takes each chip in turn off one subject, with a selected title and the playhead at the start,
 * and checks what `withoutChips` leaves.
 */
import { resolved } from '@velmora/core/scene/made-slides';
import { expect, test } from 'vitest';
import { NO_SUBJECT, type SubjectChip, subjectOn, withoutChips } from './agent-subject.ts';

const subject = subjectOn(resolved({}).slide, 4, ['title'], { stepId: null, time: 0 });

test.each<[SubjectChip, object]>([
  ['slide', NO_SUBJECT],
  ['selection', { slideId: 'one', objectIds: [], at: subject.at, labels: { slide: 'Slide 4', playhead: 'Start' } }],
  ['playhead', { slideId: 'one', objectIds: ['title'], labels: { slide: 'Slide 4', playhead: null } }],
])('without the chip of its %s a request is about less', (chip, expected) => {
  const left = withoutChips(subject, new Set([chip]));
  expect(left).toMatchObject(expected);
  // `toMatchObject` passes over keys it isn't told of, so a leftover `at` would go unnoticed
  // above.
  expect('at' in left).toBe(chip === 'selection');
});
