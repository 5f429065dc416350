/*
 * Checks that properties written into a record's sequence read back whole, and that changes made
 * apart survive a merge. Most tests fill one document from a shared table of values, carry it over
 * to a second, write on one or both sides, then exchange updates and compare what is read.
 */
import { expect, test } from 'vitest';
import { applyCheckedUpdate, encodeDocument, newSharedDocument, type SharedDocument } from './crdt.ts';
import {
  initSequenceValues,
  readSequenceValue,
  readSequenceValues,
  writeSequenceValue,
  writeSequenceValues,
} from './entity-values.ts';

const recordOf = (doc: SharedDocument) => doc.getArray<unknown>('record');

/**
 * Both states are encoded before either update is applied, so each side receives what the other
 * wrote apart. The comparison at the end makes every caller check that the copies agree.
 */
function meet(a: SharedDocument, b: SharedDocument): void {
  const [fromA, fromB] = [encodeDocument(a), encodeDocument(b)];
  applyCheckedUpdate(a, fromB, 'meet');
  applyCheckedUpdate(b, fromA, 'meet');
  expect(readSequenceValues(recordOf(a))).toEqual(readSequenceValues(recordOf(b)));
}

/**
 * Only `a` is filled, and `b` gets the entries through the merge. Filling both would leave two
 * sets of entries in the merged array.
 */
function twoCopies(values: object): [SharedDocument, SharedDocument] {
  const [a, b] = [newSharedDocument(), newSharedDocument()];
  initSequenceValues(recordOf(a), values as Record<string, unknown>);
  meet(a, b);
  return [a, b];
}

const values = {
  type: 'text',
  align: 'left',
  frame: { x: 1, y: 2, width: 3 },
  rotation: 45,
  poster: 'media/a.png',
  constraints: [
    { id: 'far', distance: 2 },
    { id: 'near', distance: 1 },
  ],
  'drop-shadow': { blur: 4, color: '#000' },
  'object:logo.frame': { x: 5 },
  'object:logo.align': 'right',
  'object:logo.fill': null,
  'event:k1': { kind: 'keyframe', target: 'logo.x', time: 1, value: 3 },
  'placed:logo': 'a0',
};

test('what an entity begins with is read back, and writing it again changes nothing', () => {
  const doc = newSharedDocument();
  initSequenceValues(recordOf(doc), { ...values, made: true, missing: undefined });
  expect({ ...readSequenceValues(recordOf(doc)) }).toEqual(values);
  for (const [key, value] of Object.entries(values)) expect(readSequenceValue(recordOf(doc), key)).toEqual(value);
  // Equal bytes show that nothing was added to the document, which equal values alone would not.
  const before = encodeDocument(doc);
  writeSequenceValues(recordOf(doc), Object.entries(values));
  expect(encodeDocument(doc)).toEqual(before);
});

// Each row holds one write for each side and what must stand afterwards. In the first, both begin
// at x 1 and width 3; one gives x 9, the other width 8, and the merged frame has both, although
// each handed over a whole frame.
test.each<[string, unknown, string, unknown, object]>([
  ['frame', { x: 9, y: 2, width: 3 }, 'frame', { x: 1, y: 2, width: 8 }, { frame: { x: 9, y: 2, width: 8 } }],
  ['align', 'right', 'frame', { x: 7, y: 2, width: 3 }, { align: 'right', frame: { x: 7, y: 2, width: 3 } }],
  ['object:logo.frame', { x: 5, y: 1 }, 'object:logo.frame', { x: 6 }, { 'object:logo.frame': { x: 6, y: 1 } }],
  [
    'constraints',
    [values.constraints[0], { id: 'near', distance: 7 }],
    'constraints',
    [{ id: 'new' }, ...values.constraints],
    { constraints: [{ id: 'new' }, values.constraints[0], { id: 'near', distance: 7 }] },
  ],
  [
    'event:k1',
    { ...values['event:k1'], time: 2, begin: 1 },
    'event:k1',
    { ...values['event:k1'], value: 8 },
    { 'event:k1': { ...values['event:k1'], time: 2, begin: 1, value: 8 } },
  ],
  ['scale', { x: 2, y: 1 }, 'scale', { x: 2, y: 1 }, { scale: { x: 2, y: 1 } }],
  ['drop-shadow', undefined, 'rotation', 90, { rotation: 90, 'drop-shadow': undefined }],
])('%s and %s of two people both stand', (key, value, otherKey, otherValue, expected) => {
  const [a, b] = twoCopies(values);
  writeSequenceValue(recordOf(a), key, value);
  writeSequenceValue(recordOf(b), otherKey, otherValue);
  meet(a, b);
  expect({ ...readSequenceValues(recordOf(a)) }).toEqual(JSON.parse(JSON.stringify({ ...values, ...expected })));
});

test('of two colours that two people give at the same time, both see the same one', () => {
  const [a, b] = twoCopies(values);
  writeSequenceValue(recordOf(a), 'fill', '#f00');
  writeSequenceValue(recordOf(b), 'fill', '#00f');
  meet(a, b);
  // Either colour may win, so both pass; that the copies agree is already asserted in `meet`.
  expect(['#f00', '#00f']).toContain(readSequenceValue(recordOf(a), 'fill'));
});

test('a frame that was rewritten with its alignment takes nothing of the old one', () => {
  const [a, b] = twoCopies(values);
  const frame = { x: 10, y: 2 };
  writeSequenceValues(recordOf(a), [
    ['align', 'right'],
    ['frame', frame],
  ]);
  // This width is written as a part against the old frame and carries that frame's mark. The other
  // side has replaced the whole under a new mark, so the 100 is passed over when the two are
  // merged.
  writeSequenceValue(recordOf(b), 'frame', { x: 1, y: 2, width: 100 });
  meet(a, b);
  expect(readSequenceValues(recordOf(a))).toMatchObject({ align: 'right', frame });
  // `toMatchObject` would let a leftover width through, so the frame is compared exactly as well.
  expect(readSequenceValue(recordOf(a), 'frame')).toEqual(frame);
});

test('one field changed adds one entry, and a value comes back after its removal', () => {
  const [, b] = twoCopies(values);
  const length = recordOf(b).length;
  writeSequenceValue(recordOf(b), 'frame', { x: 1, y: 3, width: 3 });
  expect(recordOf(b).length).toBe(length + 1);
  writeSequenceValue(recordOf(b), 'frame', undefined);
  expect(readSequenceValue(recordOf(b), 'frame')).toBeUndefined();
  expect(readSequenceValue(recordOf(b), 'align')).toBe('left');
  // Each value has to displace the one before it, including null and the empty list, which stand
  // by themselves without items. The first round also brings back the removed frame.
  for (const constraints of [undefined, null, [], values.constraints, undefined]) {
    writeSequenceValues(recordOf(b), [
      ['constraints', constraints],
      ['frame', { x: 4 }],
    ]);
    expect(readSequenceValue(recordOf(b), 'constraints')).toEqual(constraints);
    expect(readSequenceValue(recordOf(b), 'frame')).toEqual({ x: 4 });
  }
});
