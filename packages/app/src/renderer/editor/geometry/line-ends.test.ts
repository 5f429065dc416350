/*
 * Checks what the end of a line takes hold of, where a dragged end lands, and when objects count
 * as evenly spaced. The cases build small slides from plain records, listed from back to front,
 * and hand them to the functions as a view without tilted planes unless a case supplies one.
 */
import { canvasObjectGeometry } from '@velmora/core/objects/geometry/canvas-objects';
import { tiltedPlane } from '@velmora/core/objects/geometry/tilted-planes';
import type { ObjectRecord } from '@velmora/core/objects/records/object-record';
import { describe, expect, it } from 'vitest';
import { equalSpacing, respacedOffsets } from './equal-spacing.ts';
import { findAttachment, type LineView, snapLineEnd } from './line-ends.ts';

/**
 * Spans x 100 to 300 and y 100 to 200, so the middles of its sides are at (300, 150), (100, 150),
 * (200, 100) and (200, 200).
 */
const frame = { x: 100, y: 100, width: 200, height: 100 };
const shape = (id: string, changes: object = {}) => ({ id, type: 'shape', shapeType: 'rectangle', frame, ...changes });

function view(...objects: object[]): LineView {
  return { objects: canvasObjectGeometry(objects as ObjectRecord[]).held, planeOf: () => undefined };
}

describe('the end of a line', () => {
  const line = { id: 'line', type: 'line', start: { x: 0, y: 150 }, end: { x: 600, y: 150 } };

  // The point (305, 148) is about 5.4 from the right side, within the tolerance of 12, while (150,
  // 130) is over 50 from the nearest side and depends on the outline. The ellipse case lies in the
  // frame but off the curve. A picture in front ends the search, so the shape behind it isn't
  // taken either.
  it.each<[string, object[], [number, number], object | undefined]>([
    ['a side that is near', [shape('a')], [305, 148], { object: 'a', side: 'right' }],
    ['the object, away from its sides', [shape('a')], [150, 130], { object: 'a', side: 'auto' }],
    ['the frontmost object', [shape('a'), shape('b')], [150, 130], { object: 'b', side: 'auto' }],
    ['what is behind hidden ones', [shape('a'), shape('b', { visible: false })], [150, 130], { object: 'a' }],
    ['no empty corner of an ellipse', [shape('a', { shapeType: 'ellipse' })], [105, 105], undefined],
    [
      'nothing deep in a picture',
      [shape('a'), { id: 'p', type: 'image', file: 'p.png', frame }],
      [150, 130],
      undefined,
    ],
    ['the side of a picture', [{ id: 'p', type: 'image', file: 'p.png', frame }], [305, 148], { object: 'p' }],
    ['a turned object', [shape('a', { rotation: 90 })], [200, 60], { object: 'a' }],
    [
      'nothing in a tilted group',
      [{ id: 'g', type: 'group', tilt: { x: 40, y: 0 } }, shape('a', { parent: 'g' })],
      [150, 130],
      undefined,
    ],
  ])('takes %s', (_, objects, [x, y], expected) => {
    const found = findAttachment(view(...objects, line), { x, y }, 12, { line: 'line' });
    // `toMatchObject` needs an object to compare with, so the cases that expect nothing go another
    // way.
    if (expected) expect(found).toMatchObject(expected);
    else expect(found).toBeUndefined();
  });

  it('follows the picture of a tilted object', () => {
    const plane = tiltedPlane({ origin: { x: 200, y: 150 }, rotationX: 0, rotationY: 60 }, 1000);
    const tilted = { ...view(shape('a')), planeOf: () => plane };
    // Tilted by 60 degrees, the frame is seen at about half its width: x 290 is in the flat frame
    // but off the picture, and 230 is on it. The small tolerance keeps the sides out of it.
    expect(findAttachment(tilted, { x: 290, y: 110 }, 2)).toBeUndefined();
    expect(findAttachment(tilted, { x: 230, y: 130 }, 2)).toEqual({ object: 'a', side: 'auto' });
  });

  it('lets go of what would bend it while Shift is held', () => {
    const drag = {
      moving: 'end',
      fixed: { end: { x: 0, y: 150 }, point: { x: 0, y: 150 } },
      constrained: true,
      suspended: false,
      attachTolerance: 12,
    } as const;
    // The left side at (100, 150) is level with the fixed end, so holding on to it keeps the line
    // straight.
    const straight = snapLineEnd(null, view(shape('a')), { x: 102, y: 147 }, drag, {});
    expect(straight).toMatchObject({ point: { x: 100, y: 150 }, attachment: { object: 'a', side: 'left' } });
    // From a height of 120 the same side is 30 lower over a run of 100, which is none of the eight
    // directions, so the attachment is dropped.
    const slanted = { ...drag, fixed: { end: { x: 0, y: 120 }, point: { x: 0, y: 120 } } };
    expect(snapLineEnd(null, view(shape('a')), { x: 102, y: 147 }, slanted, {}).attachment).toBeUndefined();
    expect(
      snapLineEnd(null, view(shape('a')), { x: 102.5, y: 147 }, { ...drag, constrained: false, suspended: true }, {}),
    ).toEqual({
      point: { x: 102.5, y: 147 },
      guideX: null,
      guideY: null,
    });
  });
});

describe('equal spacing', () => {
  const at = (id: string, x: number, y = 0) => shape(id, { frame: { x, y, width: 50, height: 50 } });
  const spacing = (...objects: object[]) =>
    equalSpacing(
      view(...objects).objects,
      (objects as { id: string }[]).map(({ id }) => id),
    );

  it('is found in a row, whatever its order on the slide', () => {
    // Sorted by place, the gaps are 70 - 50 = 20 and 20.00001, which count as equal. The 5 is
    // added to each gap, so the offsets add up along the row: 0, 5, 10.
    const row = spacing(at('b', 70), at('c', 140.00001), at('a', 0))!;
    expect(row).toMatchObject({ axis: 'horizontal', gap: 20 });
    expect([...respacedOffsets(row, 5)]).toEqual([
      ['a', { x: 0, y: 0 }],
      ['b', { x: 5, y: 0 }],
      ['c', { x: 10, y: 0 }],
    ]);
  });

  // The first row has gaps of 20 and 21, two objects have just one gap, the diagonal boxes overlap
  // along both axes, and the last row would be even but for its lock.
  it.each([
    ['other gaps', [at('a', 0), at('b', 70), at('c', 141)]],
    ['too few', [at('a', 0), at('b', 70)]],
    ['a diagonal', [at('a', 0, 0), at('b', 40, 40), at('c', 80, 80)]],
    ['a locked member', [at('a', 0), at('b', 70), { ...at('c', 140), locked: true }]],
  ])('is not found with %s', (_, objects) => {
    expect(spacing(...objects)).toBeNull();
  });
});
