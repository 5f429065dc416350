/*
 * Checks how arriving operation records are read or refused, which ones windows may send, how
 * several join into one, and how the id effects of two operations merge. The cases share one valid
 * record and spread it into variants, so a refusal comes from the part that differs. No test
 * changes that record.
 */
import { expect, test } from 'vitest';
import { appendPresentationIdEffects, emptyPresentationIdEffects } from './operation-results.ts';
import { canonicalOperation, isWindowOperationType, joinOperations, type OperationRecord } from './operations.ts';

const name: OperationRecord = { type: 'setObjectName', slideId: 'a', objectId: 'b', name: null };

// `constructor` exists on every plain object's prototype, so its row holds only while types are
// looked up among the catalogue's own keys.
test.each([
  [null, 'An operation must be an object'],
  [{ type: 1 }, 'An operation must name its type'],
  [{ type: 'constructor' }, 'Unknown operation type "constructor"'],
  [{ ...name, extra: 1 }, 'extra'],
  [{ type: 'setObjectName', slideId: 'a', objectId: 'b' }, 'name'],
  [{ ...name, name: 'half \ud800' }, 'text with no unpaired surrogate'],
  [{ type: 'batch', operations: [] }, 'batch.operations must contain a leaf operation'],
  [{ type: 'batch', operations: [name, 1] }, 'batch child must be an object'],
  [{ type: 'batch', operations: [name, { type: 1 }] }, 'An operation must name its type'],
  [
    { type: 'batch', operations: [{ type: 'batch', operations: [name] }] },
    'batch children must be non-batch presentation operations',
  ],
])('%j is refused', (operation, message) => {
  // A string given to `toThrow` matches any part of the message, so `extra` need only appear in
  // it.
  expect(() => canonicalOperation(operation)).toThrow(message);
});

test('an operation keeps its own keys, and batches are read with all that is in them', () => {
  const operation = { ...name, name: 'Logo' };
  const group = { type: 'groupObjects', slideId: 'a', objectIds: ['b', 'c'], groupId: undefined };
  // `batched` sits on the prototype, where `Object.entries` does not see it.
  const read = canonicalOperation({
    type: 'batch',
    operations: [Object.assign(Object.create({ batched: true }), operation), group],
  });
  // `toStrictEqual` tells an undefined key from an absent one, so `groupId` must really be gone.
  expect(read).toStrictEqual({
    type: 'batch',
    operations: [operation, { type: 'groupObjects', slideId: 'a', objectIds: ['b', 'c'] }],
  });
});

test('windows send no operation that only the host makes, in a batch neither', () => {
  // The catalogue lets this type stand in a batch; only the host-only set keeps it from windows.
  const placed = { type: 'placeGeneratedPicture', target: {}, file: 'generated/a.png' };
  expect([name, placed, { type: 'batch', operations: [name, placed] }].map(isWindowOperationType)).toEqual([
    true,
    false,
    false,
  ]);
});

test('joined operations are one record without batches inside', () => {
  expect([joinOperations([]), joinOperations([name])]).toEqual([null, name]);
  // Two members from the batch and one beside it give three in a flat list.
  expect(joinOperations([{ type: 'batch', operations: [name, name] }, name])).toEqual({
    type: 'batch',
    operations: [name, name, name],
  });
});

test('a step that was made as a whole is not told object by object', () => {
  const target = emptyPresentationIdEffects();
  const added = emptyPresentationIdEffects();
  // Both entries name object `x`, so only the step id decides: `a two` is dropped and `a one`
  // stays.
  target.animation.objects.push(
    { slideId: 'a', stepId: 'one', objectId: 'x' },
    { slideId: 'a', stepId: 'two', objectId: 'x' },
  );
  added.animation.steps.push({ slideId: 'a', id: 'two' });
  added.objects.created.push({ slideId: 'a', id: 'y' });
  appendPresentationIdEffects(target, added);
  expect(target).toEqual({
    ...emptyPresentationIdEffects(),
    objects: { created: [{ slideId: 'a', id: 'y' }], deleted: [], moved: [] },
    animation: {
      steps: [{ slideId: 'a', id: 'two' }],
      objects: [{ slideId: 'a', stepId: 'one', objectId: 'x' }],
    },
  });
});
