/*
 * These tests cover what happens once all parts of an operation are planned: animation without a
 * target is dropped, edits that leave a slide worse are refused, and objects that lost their
 * parent are kept in place unless the edit placed them. Each runs a real operation on an opened
 * presentation and looks at the slide or at the encoded bytes afterwards.
 */
import { expect, test } from 'vitest';
import { openPresentation } from './edits-fixture.ts';
import { planOperation } from './run-operation.ts';

const frame = { x: 100, y: 100, width: 200, height: 100 };
const card = { id: 'card', type: 'shape', 'shape-type': 'rectangle', frame };
const photo = { id: 'photo', type: 'image', frame, file: 'media/a.png' };
const note = { id: 'note', type: 'text', frame };
/**
 * A curve with a single keyframe, named after its target: photo.exposure gets the keyframe
 * photo-exposure.
 */
const keyed = (target: string, time: number, value: number) => ({
  [target]: { keyframes: { [target.replace('.', '-')]: { time, value } } },
});
const onObject = (objectId: string) => ({ slideId: 'one', objectId });

test('what animates something that an edit takes away goes with it, and so do loops and steps that need it', () => {
  const initial = { 'photo.exposure': 0.2, 'photo.opacity': 0.5 };
  const steps = [
    { id: 'lighten', curves: keyed('photo.exposure', 1, 0.5) },
    {
      id: 'both',
      loop: 'repeat',
      'loop-start': 2,
      curves: { ...keyed('card.opacity', 1, 0), ...keyed('photo.exposure', 3, 0) },
    },
  ];
  const { run, slide } = openPresentation({ one: { objects: [card, photo], initial, steps } });
  // A video takes the place of the image, and exposure goes while opacity stays.
  run({ type: 'replaceMedia', ...onObject('photo'), file: 'media/b.mp4' });
  const { initial: left, steps: [step, ...others] = [] } = slide('one');
  expect(left).toMatchObject([{ target: { parameter: 'opacity' } }]);
  // The first step had nothing but exposure and is gone. The second keeps the curve of the card,
  // which ends at 1, so a loop start at 2 has nothing left to loop and goes too.
  expect([step?.id, step?.loopStart, step?.curves.length, others]).toEqual(['both', undefined, 1, []]);
});

const row = (cell: string) => `|${` ${cell} |`.repeat(100)}`;
/**
 * The header and 627 rows of 100 cells come to 62,800 cells, against 200 in the table that stands
 * at first.
 */
const cells = (rows: number) => [row('a'), row('-'), ...Array.from({ length: rows }, () => row('b'))].join('\n');

test.each([
  ['table.too-many-cells', { type: 'setText', ...onObject('sums'), value: cells(627) }],
  [
    'scene.path-delivery',
    {
      type: 'updateObjectProperties',
      ...onObject('note'),
      changes: [{ property: 'textPath', value: 'M 0 0 L 1 0' }],
    },
  ],
] as const)('an edit that makes a slide worse is refused: %s', (code, operation) => {
  // Text that enters by paragraph is what the path in the second case collides with; without this
  // the path alone wouldn't give the expected refusal.
  const enter = { 'based-on': 'paragraph', delivery: 'by-paragraph', from: { opacity: 0 } };
  const objects = [
    { ...note, enter },
    { id: 'sums', type: 'table', frame: { x: 0, y: 0 } },
  ];
  const { run, bytes, handles, context } = openPresentation(
    { one: { objects } },
    { one: { note: 'A', sums: cells(1) } },
  );
  const before = bytes();
  const refusal = expect.objectContaining({ authorMessage: expect.objectContaining({ code }) });
  // Planning alone has to give the same refusal as the run, so that a check answers as the edit
  // would.
  expect(() => planOperation(handles, operation, context)).toThrow(refusal);
  expect(() => run(operation)).toThrow(refusal);
  expect(bytes()).toEqual(before);
});

test('a light that is taken off its model can be moved in the same edit', () => {
  const robot = { id: 'robot', type: 'model', file: 'media/robot.glb', position: { x: 100, y: 0, z: 0 } };
  const light = { id: 'lamp', type: 'light', 'light-type': 'point', intensity: 10, position: { x: 10, y: 0, z: 0 } };
  const { run, slide } = openPresentation({ one: { objects: [robot, { ...light, parent: 'robot' }] } });
  // Both operations are planned before the end of the run looks at stranded objects. The lamp no
  // longer names a parent by then, so its old place isn't written over the new x of 7.
  run({
    type: 'batch',
    operations: [
      { type: 'reparentObjects', slideId: 'one', objectIds: ['lamp'], parent: null },
      { type: 'transformObjects', slideId: 'one', transforms: [{ objectId: 'lamp', space: { position: { x: 7 } } }] },
    ],
  });
  expect(slide('one').objects.lamp).toMatchObject({ object: { position: { x: 7 } } });
});
