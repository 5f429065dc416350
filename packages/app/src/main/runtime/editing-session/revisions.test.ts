/*
 * Tests whether an edit still applies when a colleague has changed the document in the meantime.
 * In the first test the edit carries the revision from before the change, and the outcome depends
 * on whether the change touches what the edit builds on. In the second it carries none, and a
 * deleted object must still give a stale answer instead of an error.
 */
import type { OperationRecord } from '@velmora/core/edits/operations';
import { expect, onTestFinished, test } from 'vitest';
import { colleague, openSession, type Slides } from './made-session.ts';

const types = (objectId: string) => (slides: Slides) =>
  slides.with(0, { ...slides[0]!, text: { ...slides[0]!.text, [objectId]: 'Words of a colleague' } });
/**
 * Words are kept apart from the objects under the same id, so both entries have to go.
 */
const deletes = ([slide, ...others]: Slides): Slides => {
  const { one: _, ...objects } = slide!.objects;
  const { one: __, ...text } = slide!.text;
  return [{ ...slide!, objects, text }, ...others];
};

const on = { slideId: 'a', objectId: 'one' } as const;
const copied: OperationRecord = { type: 'duplicateObjects', slideId: 'a', objectIds: ['one'], offset: { x: 9, y: 9 } };
const reworded: OperationRecord = { type: 'setText', ...on, value: 'One, in bold' };
const named: OperationRecord = { type: 'setObjectName', ...on, name: 'First' };

test.each([
  ['types elsewhere', types('two'), reworded, 'applied'],
  ['types in the object', types('one'), copied, 'applied'],
  ['types in words that it writes anew', types('one'), reworded, 'stale'],
  ['deletes the object', deletes, copied, 'stale'],
  ['deletes its slide', (slides: Slides) => slides.slice(1), { type: 'deleteSlides', slideIds: ['a'] }, 'stale'],
] as const)('an edit meets a colleague who %s', async (_, change, operation, status) => {
  const session = await openSession(onTestFinished);
  // Read before the colleague acts; afterwards it would name the state that already includes the
  // change.
  const { revision } = session;
  colleague(session, change);
  const unchangedSince = { revision, slides: ['a'] };
  expect(await session.mutate({ operation, unchangedSince })).toMatchObject({ status });
});

test('an edit of something that a colleague has just deleted isn’t a failure', async () => {
  const session = await openSession(onTestFinished);
  colleague(session, deletes);
  expect(await session.mutate({ operation: named })).toEqual({ status: 'stale' });
  expect(session.snapshot.presentation.slides[0]!.objects.map(({ id }) => id)).not.toContain('one'); // published
});
