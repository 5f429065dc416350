/*
 * Runs drags, turns and arrow keys through the functions that plan edits, mostly by applying the
 * resulting operation to a small slide and reading the changed object back. The arrow key test
 * compares the planned transforms themselves, and the one for locked objects expects no operation
 * at all. Upward is positive in a drag: it raises the y of a model but lowers the y of a text's
 * frame, so expected signs differ between the two.
 */
import { composeMatrix4 } from '@velmora/core/base/numbers/matrices';
import { turnedVector } from '@velmora/core/geometry/rotations';
import { turnAbout } from '@velmora/core/geometry/turned-rotation';
import type { TextObject } from '@velmora/core/objects/records/object-record';
import { expect, test } from 'vitest';
import type { SpaceEntry } from '../geometry/manipulator/changes.ts';
import { AXES } from '../geometry/manipulator/handles.ts';
import { madeSlide, objectsAfter } from './made-slide.ts';
import { textAxes } from './space-texts.ts';
import { cameraOperation, spaceMoves, spaceOperation } from './space-writes.ts';

const position = { x: 10, y: 20, z: 0 };
const model = { id: 'model', type: 'model', file: 'media/box.glb', position };
/**
 * The text must stay last, because a later test takes it with at(-1). It needs its model too:
 * without one, a text gets no changes in space. The camera has no position and the lamp no size,
 * so both start from defaults.
 */
const slide = madeSlide([
  model,
  { ...model, id: 'flat', scale: { x: 0, y: -2, z: 1 } },
  { ...model, id: 'locked', locked: true },
  { id: 'floor', type: 'floor', position: { y: 100 } },
  { id: 'wall', type: 'shadow-catcher', position, width: 400, height: 300, orientation: 'z' },
  { id: 'lamp', type: 'light', lightType: 'area', position, pointOfInterest: { x: 0, y: 0, z: 0 } },
  { id: 'camera', type: 'camera' },
  {
    id: 'word',
    type: 'text',
    frame: { x: 0, y: 0, width: 9, height: 9 },
    model: { type: 'file', file: 'media/up.glb' },
    z: 5,
    tilt: { x: 90, y: 10 },
  },
]);
/**
 * Sine and cosine of 45 degrees. As one axis part and the w of a quaternion they make a turn of 90
 * degrees.
 */
const half = Math.SQRT1_2;
const SIZE = { width: 1920, height: 1080 };

// With a parentFrame the drag is first taken into the parent: [0, 10, 0] under a quarter turn
// about z and a scale of 2 becomes [5, 0, 0], so x goes from 10 to 15, while the parent's own
// place adds nothing. For the flat model, a factor of 0 stops at the least positive size instead
// of reaching none.
test.each<[what: string, entry: SpaceEntry, after: object]>([
  ['a model goes by whole units', { id: 'model', delta: [1.4, -2.6, 3] }, { position: { x: 11, y: 17, z: 3 } }],
  ['a floor only goes up and down', { id: 'floor', delta: [50, 12.2, 9] }, { position: { y: 112 } }],
  ['a quarter turn', { id: 'model', turn: [0, half, 0, half] }, { rotation: { x: 0, y: 90, z: 0 } }],
  [
    'what hangs on a turned and larger object goes the way that is seen',
    { id: 'model', delta: [0, 10, 0], parentFrame: composeMatrix4([5, 5, 5], [0, 0, half, half], [2, 2, 2]) },
    { position: { x: 15, y: 20, z: 0 } },
  ],
  [
    'no size stays none, and a mirrored one mirrored',
    { id: 'flat', factors: [2, 2, 0] },
    { scale: { x: 0, y: -4, z: 0.000001 } },
  ],
  ['a wall grows in its own plane', { id: 'wall', factors: [2, 0.5, 9] }, { width: 800, height: 150 }],
  ['the surface of a light has a size', { id: 'lamp', factors: [2, 1, 1] }, { size: { x: 400, y: 200 } }],
  ['a text comes nearer', { id: 'word', delta: [0, 0, 20.4] }, { z: 25 }],
  ['a text tilts', { id: 'word', turn: [half, 0, 0, half] }, { tilt: { x: 0, y: 10 } }],
  ['a tilted text turns about its own height', { id: 'word', turn: [0, 0, -half, half] }, { tilt: { x: 90, y: 100 } }],
  ['a text goes along the slide', { id: 'word', delta: [7.4, -3, 0] }, { frame: { x: 7, y: 3 }, z: 5 }],
  ['a text is drawn larger', { id: 'word', factors: [2, 3, 9], shift: [0, 0, 0] }, { scale: { x: 2, y: 3 } }],
  ['a light is aimed', { id: 'lamp', aim: [7, 0, 0] }, { pointOfInterest: { x: 7, y: 0, z: 0 } }],
])('%s', (_, entry, after) => {
  // Only the named properties are compared, so a row says nothing about what else changed.
  const changed = objectsAfter(slide, spaceOperation(slide, [entry])).find(({ id }) => id === entry.id);
  expect(changed).toMatchObject(after);
});

test('a text turns like everything around it, however it stood', () => {
  const text = { ...slide.objects.at(-1)!, rotation: 25, tilt: { x: 40, y: -30 } } as TextObject;
  const turn = turnAbout([0.6, 0, 0.8], 1.2);
  const [after] = objectsAfter(madeSlide([text]), spaceOperation(madeSlide([text]), [{ id: 'word', turn }]));
  // Axes are compared instead of angles, since different angles can describe the same stance.
  const [was, is] = [text, after as TextObject].map(({ rotation, tilt }) => textAxes(rotation!, tilt));
  for (const axis of AXES) {
    const expected = turnedVector(turn, was![axis]);
    // Written angles are rounded to millionths, so the axes agree only nearly.
    expect(is![axis]).toEqual(expected.map((part) => expect.closeTo(part, 5)));
  }
});

// The hanging model is left out because its parent is selected too; moving both would carry it
// twice as far. The slide's y of -10 becomes 10 upward, hence 20 + 10 = 30, and axes that stay are
// not written.
test('an arrow key moves along the slide, and what hangs on a selected object goes with it once', () => {
  const hanging = { ...model, id: 'hanging', parent: 'model' };
  const { objects } = madeSlide([model, hanging, { ...model, id: 'far' }]);
  expect(spaceMoves(objects, ['hanging', 'model', 'far'], { x: 0, y: -10 })).toEqual(
    ['model', 'far'].map((objectId) => ({ objectId, space: { position: { y: 30 } } })),
  );
});

test('what is locked stays, and so does the slide', () => {
  expect(spaceOperation(slide, [{ id: 'locked', delta: [9, 9, 9] }])).toBeNull();
});

test('what a camera looks at follows a drag as far as nothing else holds the camera', () => {
  // The hold counts only while its target is on the slide. A strength of 0.25 leaves 0.75 of the
  // way along x: 8 becomes 6 and 10 becomes 16, while y gets the full 8.
  const held = { id: 'hold', type: 'position', target: 'model', axes: ['x'], relativeToTarget: false, strength: 0.25 };
  const looking = { id: 'camera', type: 'camera', pointOfInterest: position, constraints: [held] };
  const aimed = madeSlide([model, looking]);
  const operation = cameraOperation(aimed, { move: [8, 8, 0], target: [8, 8, 0] }, SIZE);
  const camera = objectsAfter(aimed, operation).find(({ id }) => id === 'camera');
  expect(camera).toMatchObject({ pointOfInterest: { x: 16, y: 28, z: 0 } });
});

// The start is the middle of the slide, 960 and 540, to which the drag adds 10 along x.
test('a camera without a place of its own starts where every slide has it', () => {
  const operation = cameraOperation(slide, { move: [10, 0, 0] }, SIZE);
  const camera = objectsAfter(slide, operation).find(({ id }) => id === 'camera');
  expect(camera).toMatchObject({ position: { x: 970, y: 540 } });
});

// Here the parent's frame is worked out from the slide's objects, not handed in. Seen from a
// parent turned 90 degrees about z, 10 to the right is -10 along its y, so y goes from 20 to 10
// and x stays.
test('a camera that hangs on a turned object goes the way that is seen', () => {
  const turned = { ...model, rotation: { x: 0, y: 0, z: 90 } };
  const hanging = madeSlide([turned, { id: 'camera', type: 'camera', parent: 'model', position }]);
  const operation = cameraOperation(hanging, { move: [10, 0, 0] }, SIZE);
  const camera = objectsAfter(hanging, operation).find(({ id }) => id === 'camera');
  expect(camera).toMatchObject({ position: { x: 10, y: 10, z: 0 } });
});
