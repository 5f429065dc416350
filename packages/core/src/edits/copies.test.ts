/*
 * Plans duplicates of objects on one small slide and checks where the copies land and what they
 * refer to. The slide mixes flat boxes, a line held by two of them, nested groups and objects in
 * space, so that each way of working out a move is met. The last test passes a duplicate plan on
 * to the animation copier, which reads the ids and moves from it.
 */
import { expect, test } from 'vitest';
import type { PresentationStep } from '../animation/records.ts';
import type { ObjectRecord } from '../objects/records/object-record.ts';
import { copyAnimationToCopies, planDuplicateObjects } from './copies.ts';

const box = (id: string, x: number, more: object = {}): ObjectRecord => ({
  id,
  type: 'shape',
  shapeType: 'rectangle',
  frame: { x, y: 0, width: 100, height: 100 },
  ...more,
});
/**
 * Box 'c' stands in a group that is turned by 90 degrees and scaled by 2, so a way on the slide
 * differs from the same way in its record.
 */
const slide: ObjectRecord[] = [
  box('a', 0),
  box('b', 300),
  { id: 'line', type: 'line', start: { object: 'a', side: 'right' }, end: { object: 'b', side: 'left' } },
  { id: 'o', type: 'group' },
  { id: 'g', type: 'group', parent: 'o', parentInverse: { x: 0, y: 0, rotation: 90, scale: 2 } },
  box('c', 600, { parent: 'g' }),
  { id: 'lamp', type: 'light', lightType: 'point', position: { x: 0, y: 0, z: 0 } },
  {
    id: 'model',
    type: 'model',
    position: { x: 1, y: 1, z: 1 },
    parent: 'lamp',
    constraints: [{ id: 'aim', type: 'aim', target: 'lamp', axis: 'z', strength: 1 }],
  },
];
/**
 * The filter keeps the order of the slide, which the planner expects, whatever order the ids are
 * given in.
 */
const duplicate = (ids: readonly string[], offset = { x: 10, y: 20 }) =>
  planDuplicateObjects(
    slide,
    slide.filter(({ id }) => ids.includes(id)),
    {
      offset,
      spaceOffset: { x: 5, y: 0, z: 0 },
      idOf: ({ id }) => `${id}-2`,
    },
  );
const copyOf = (ids: readonly string[], id: string) =>
  duplicate(ids).copies.find(({ source }) => source.id === id)!.copy;

test('a line is copied with what it joins, or away from it', () => {
  expect(copyOf(['a', 'b', 'line'], 'line')).toMatchObject({
    start: { object: 'a-2', side: 'right' },
    end: { object: 'b-2', side: 'left' },
  });
  // Copied alone, the line gets free ends. The right side of 'a' has its middle at (100, 50) and
  // the left side of 'b' at (300, 50); the offset (10, 20) makes them (110, 70) and (310, 70).
  expect(copyOf(['line'], 'line')).toMatchObject({ start: { x: 110, y: 70 }, end: { x: 310, y: 70 } });
});

test('a copy is as far away on the slide as was asked, whatever poses its group', () => {
  // The offset (10, 20) turned back by 90 degrees is (20, -10), and halved (10, -5). So the frame
  // goes from (600, 0) to (610, -5), with its size unchanged.
  expect(copyOf(['c'], 'c')).toMatchObject({ parent: 'g', frame: { x: 610, y: -5, width: 100, height: 100 } });
  expect(copyOf(['g', 'c'], 'c')).toMatchObject({ parent: 'g-2' });
});

test('what hangs on a copied object moves with it, and aims at copies', () => {
  // The parent is copied as well and carries the model along, so the position in the record must
  // stay as it was.
  expect(copyOf(['lamp', 'model'], 'model')).toMatchObject({
    parent: 'lamp-2',
    position: { x: 1, y: 1, z: 1 },
    constraints: [{ target: 'lamp-2' }],
  });
  // The lamp stays behind, so the model itself moves by the space offset: x goes from 1 to 6.
  expect(copyOf(['model'], 'model')).toMatchObject({
    parent: 'lamp',
    position: { x: 6 },
    constraints: [{ target: 'lamp' }],
  });
});

test('no copy lands where no object can be', () => {
  expect(() => duplicate(['a'], { x: 1e12, y: 0 })).toThrow(
    expect.objectContaining({ authorMessage: { code: 'edit.copy-too-far', values: { action: 'duplicate' } } }),
  );
});

test('copies do in each step what their sources do', () => {
  const target = { objectId: 'a', parameter: 'frame.x' };
  const still: PresentationStep = { id: 'still', minDuration: 0, curves: [] };
  const step: PresentationStep = {
    id: 'step',
    minDuration: 0,
    curves: [
      {
        target,
        keyframes: [
          { id: 'one', time: 0, value: 1 },
          { id: 'two', time: 1, value: 2 },
        ],
        loop: { mode: 'repeat', loopKeyframe: 'two' },
      },
    ],
    cues: [{ id: 'cue', time: 0, cue: { type: 'play', object: 'a' } }],
  };
  const { animation, cued } = copyAnimationToCopies({ steps: [still, step] }, duplicate(['a']));
  // Identity is checked, not equality: a step that has nothing to copy must be the same object.
  expect(animation.steps[0]).toBe(still);
  const { curves, cues } = animation.steps[1]!;
  const copied = curves.find((curve) => curve.target.objectId === 'a-2')!;
  // The offset adds 10 to values of `frame.x`, so 1 and 2 become 11 and 12.
  expect(copied.keyframes.map(({ value }) => value)).toEqual([11, 12]);
  expect(copied.loop).toEqual({ mode: 'repeat', loopKeyframe: copied.keyframes[1]!.id });
  const ids = [...curves.flatMap(({ keyframes }) => keyframes.map(({ id }) => id)), ...cues!.map(({ id }) => id)];
  // Two keyframes and one cue, each with its copy, make six ids with no repeats.
  expect(new Set(ids).size).toBe(6);
  expect([...cued]).toEqual(['a-2']);
});
