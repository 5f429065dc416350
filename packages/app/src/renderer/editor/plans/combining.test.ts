/*
 * Checks what comes of combining shapes, and of masking a picture with a shape, on small slides
 * built from 100 by 100 squares. mergeableShapes tells whether shapes may become one, and
 * combineShapes answers with either an operation or a word for why there is none. Masking goes in
 * two steps: maskPair sorts out the two objects, and maskWithShape needs its result. drawnAfter
 * then gives the objects as the edit leaves them, so that their bounds can be measured.
 */
import { describe, expect, it } from 'vitest';
import { combineShapes, mergeableShapes } from '../../../shared/plans/combine-shapes.ts';
import { drawnAfter, madeSlide } from './made-slide.ts';
import { objectBounds } from '../../../shared/plans/object-bounds.ts';
import { maskPair, maskWithShape } from '../../../shared/plans/mask-with-shape.ts';

/**
 * The changes are spread last, so they can replace the frame or the type as well as add to them.
 */
const square = (id: string, x: number, changes: object = {}) => ({
  id,
  type: 'shape',
  shapeType: 'rectangle',
  frame: { x, y: 0, width: 100, height: 100 },
  ...changes,
});
const ids = ['a', 'b'];

describe('shapes that become one', () => {
  it.each([
    ['one is locked', square('b', 50, { locked: true })],
    ['one stands in another group', square('b', 50, { parent: 'g' })],
    ['one has words', square('b', 50, { text: 'Words' })],
    ['one is repeated', square('b', 50, { repeater: { copies: 3 } })],
    ['one is a picture', { ...square('b', 50), type: 'image' }],
  ])('stay apart when %s', async (_why, other) => {
    // The group is there so that the row with parent g names an object of the slide, while a stays
    // outside it.
    const slide = madeSlide([{ id: 'g', type: 'group' }, square('a', 0), other]);
    expect(mergeableShapes(slide, ids)).toBeNull();
    expect(await combineShapes(slide, ids, 'unite')).toBe('cannot');
  });

  it('stay apart when one is clipped or clips', () => {
    const inGroup = { parent: 'g' };
    const group = { id: 'g', type: 'group' };
    const mask = square('m', 0, { ...inGroup, useAsMask: true });
    // The mask comes after a and before b and c in the list, so b joins only with c, on the same
    // side of it.
    const slide = madeSlide([group, square('a', 0, inGroup), mask, square('b', 50, inGroup), square('c', 9, inGroup)]);
    expect(['a', 'm', 'c'].map((id) => mergeableShapes(slide, ['b', id])?.length ?? null)).toEqual([null, null, 2]);
  });

  it('take the place and the look of the front one, or of the back one that was cut', async () => {
    const slide = madeSlide([
      square('a', 0, { strokeWeight: 6 }),
      square('b', 50, { fill: { type: 'solid', color: '#FF0000' } }),
    ]);
    // The first operation is the paste that holds the new shape. The cast is needed because
    // combineShapes can also return a word.
    const made = async (...given: ['unite' | 'subtract', string?]) => {
      const operation = await combineShapes(slide, ids, ...given);
      return (operation as unknown as { operations: [{ objects: [object]; beforeObjectId: string }] }).operations[0];
    };
    expect(await made('unite')).toMatchObject({
      beforeObjectId: 'b',
      objects: [{ frame: { x: 0, width: 150 }, fill: { color: '#FF0000' }, strokeWeight: 0 }],
    });
    const cut = await made('subtract');
    expect(cut).toMatchObject({ beforeObjectId: 'a', objects: [{ frame: { x: 0, width: 50 }, strokeWeight: 6 }] });
    expect(cut.objects[0]).toMatchObject({ fill: { type: 'solid', color: 'accent' } }); // a path alone would be empty
    // Naming a changes whose look is taken, not the place: the result still goes in before b.
    expect(await made('unite', 'a')).toMatchObject({ beforeObjectId: 'b', objects: [{ strokeWeight: 6 }] });
  });

  it('turn what was turned with the shape', async () => {
    const gradient = { type: 'linear', angle: 90, stops: [{ color: '#000000' }, { color: '#FFFFFF' }] };
    const dropShadow = { color: '#000000', opacity: 1, size: 2, spread: 0, offset: { x: 10, y: 0 } };
    const slide = madeSlide([square('a', 0), square('b', 50, { rotation: 90, fill: gradient, dropShadow })]);
    // The turn of b goes into its values: the angle 90 becomes 180, and the offset 10 to the right
    // becomes 10 down.
    expect(await combineShapes(slide, ids, 'unite')).toMatchObject({
      operations: [{ objects: [{ fill: { angle: 180 }, dropShadow: { offset: { x: 0, y: 10 } } }] }, {}],
    });
  });

  it('keep both outer parts when they exclude each other', async () => {
    const operation = await combineShapes(madeSlide([square('a', 0), square('b', 50)]), ids, 'exclude');
    // The squares span 0 to 100 and 50 to 150, so the overlap begins at 50/150 = 0.333333 and ends
    // at 100/150 = 0.666667 of the new width. [^M]+ allows no third part.
    const geometry = expect.stringMatching(/^M0 0 L0\.333333 0 [^M]+M1 1 L1 0 L0\.666667 0 [^M]+$/);
    expect(operation).toMatchObject({ operations: [{ objects: [{ frame: { x: 0, width: 150 }, geometry }] }, {}] });
  });

  it('are refused when they move, or when nothing would be left', async () => {
    // A curve without keyframes is enough to count as movement.
    const curve = { target: { objectId: 'a', parameter: 'opacity' }, keyframes: [] };
    const moving = madeSlide([square('a', 0), square('b', 50)], [
      { id: 's', minDuration: 0, curves: [curve] },
    ] as never);
    expect(await combineShapes(moving, ids, 'unite')).toBe('animated');
    expect(await combineShapes(madeSlide([square('a', 0), square('b', 200)]), ids, 'intersect')).toBe('empty');
  });
});

it('masks a turned picture with just the place that the shape covered, and ends its frame there', async () => {
  const picture = { ...square('p', 0, { rotation: 90 }), type: 'image', file: 'media/a.png' };
  const slide = madeSlide([picture, square('a', 50)]);
  expect(maskPair(slide, ['a', 'b'])).toBeNull();
  const pair = maskPair(slide, ['a', 'p'])!;
  // Its right half is the upper one of the picture, which lies on its side.
  expect(await maskWithShape(slide, pair, undefined)).toMatchObject({
    operations: [{ changes: [{ property: 'mask', value: expect.stringMatching(/^M0 0\.5 L0 -0\.5/) }] }, {}],
  });
  // The half that stays is 50 high before the turn, with its middle at 0.25 of the picture.
  // Measured by that half, the mask's 0.5 and -0.5 become 1 and -1.
  const masked = drawnAfter(slide, await maskWithShape(slide, pair, { width: 40, height: 40 })).get('p')!;
  expect(objectBounds(masked)).toMatchObject({ x: 50, width: 50, height: 100 });
  expect(masked).toMatchObject({
    crop: { scale: 1, focalPoint: { x: 0.5, y: 0.25 } },
    mask: expect.stringMatching(/^M0 1 L0 -1/),
  });
});
