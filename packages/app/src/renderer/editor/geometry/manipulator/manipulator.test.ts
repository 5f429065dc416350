/*
 * Checks the manipulator through numbers that can be worked out by hand. A slide of 1920 by 1080
 * is seen by its own camera at one pixel per unit, so on the plane of the slide a way of the
 * pointer equals a way in space. Most tests press a handle, feed places of the pointer to the
 * follower and compare the change that comes back; others look at which handles exist and how they
 * are laid out. The view is shared and never changed, while each follower is made anew for its
 * drag.
 */
import { composeMatrix4 } from '@velmora/core/base/numbers/matrices';
import { resolveSlideCamera } from '@velmora/core/objects/geometry/camera';
import { expect, test } from 'vitest';
import { cameraFollow, heldCamera } from './camera-moves.ts';
import { manipulatorFollow } from './follow.ts';
import { floorManipulator, type Handle, lightManipulator, manipulatorHandles, nodeManipulator } from './handles.ts';
import { layoutHandles } from './layout.ts';
import { manipulatorHandleOutline } from './outlines.ts';
import { projected, spaceView } from './view.ts';

const SIZE = { width: 1920, height: 1080 };
const view = spaceView(SIZE, resolveSlideCamera(SIZE), 1);
const MIDDLE = { x: 960, y: 540 };
/**
 * Its size of 2 must not show in any result, as the axes of a manipulator have length one.
 */
const model = (tool: 'move' | 'rotate' | 'scale', z = 0) =>
  nodeManipulator('model', composeMatrix4([960, 540, z], [0, 0, 0, 1], [2, 2, 2]), tool);
/**
 * Counted from the middle of the slide, with y downward as on the screen.
 */
const at = (x: number, y: number) => ({ x: MIDDLE.x + x, y: MIDDLE.y + y });
/**
 * Six decimals absorb the noise of floating point, so that `toEqual` can compare whole changes.
 * Null passes through.
 */
const rounded = (change: unknown) =>
  JSON.parse(
    JSON.stringify(change, (_, value) => (typeof value === 'number' ? Math.round(value * 1e6) / 1e6 || 0 : value)),
  );

test('what stands on the plane of the slide is seen where it lies', () => {
  // Space counts y upward and the screen downward: 1080 - 1000 = 80.
  expect(projected(view, [300, 1000, 0])).toEqual({ x: 300, y: 80 });
  expect(projected(view, [300, 1000, 1e5])).toBeUndefined();
  // A shifted lens must leave the plane of the slide where it was.
  const shifted = spaceView(SIZE, resolveSlideCamera(SIZE, { lensShift: 200 }), 1);
  expect(rounded(projected(shifted, [300, 1000, 0]))).toEqual({ x: 300, y: 80 });
});

test('each kind has the handles that mean something for it', () => {
  const light = { id: 'l', color: '#fff', intensity: 1, castShadow: false, radius: 0, position: { x: 0, y: 0, z: 9 } };
  const target = { x: 0, y: 0, z: 0 };
  const parts = (handles: readonly Handle[]) => handles.map(({ part }) => part).join(' ');
  expect(floorManipulator(100, 1920, 'move').handles).toEqual([{ part: 'axis', axis: 'y' }]);
  expect(floorManipulator(100, 1920, 'rotate').handles).toEqual([]);
  // A light with a point of interest turns by its crosshair, so its rings are gone and only the
  // aim is left.
  expect(parts(lightManipulator({ ...light, lightType: 'spot', target }, 'rotate', true).handles)).toBe('aim');
  // A point light shines everywhere: its target gives it no aim, and without an area it has no
  // size.
  expect(parts(lightManipulator({ ...light, lightType: 'point', target }, 'scale', false).handles)).toBe('');
  expect(parts(manipulatorHandles('shadow-catcher', 'scale', { up: 'z' }))).toBe('plane axis axis center');
});

test('an arrow moves along its axis only, in steps when asked, and toward the viewer without ever arriving', () => {
  const along = (axis: 'x' | 'y' | 'z', to: { x: number; y: number }, steps = false) =>
    rounded(manipulatorFollow(model('move'), { part: 'axis', axis }, view, MIDDLE)!(to, steps));
  // The 50 pixels beside the axis don't count.
  expect(along('x', at(33, 50))).toEqual({ move: [33, 0, 0] });
  expect(along('y', at(33, -50))).toEqual({ move: [0, 50, 0] });
  expect(along('x', at(33, 0), true)).toEqual({ move: [30, 0, 0] });
  // With the model on the plane of the slide, the distance of the eye is the limit that the move
  // may approach.
  const { move } = along('z', at(0, 1e4));
  expect(move[2]).toBeGreaterThan(1000);
  expect(move[2]).toBeLessThan(view.eye[2]);
  // What is nearer to the camera than the others stays in front of it, too.
  const several = { ...model('move'), carried: [[960, 540, -900] as const, [960, 540, 900] as const] };
  // The object at 900 would end up behind the camera, so the move is refused for both.
  expect(manipulatorFollow(several, { part: 'axis', axis: 'z' }, view, MIDDLE)!(at(0, 1e4), false)).toBeNull();
});

test('a ring that faces the viewer counts whole turns, one seen from its edge is rolled', () => {
  const turned = (handle: Handle, places: readonly { x: number; y: number }[]) => {
    const follow = manipulatorFollow(model('rotate'), handle, view, places[0]!)!;
    // Every place is passed on in turn, because the ring adds up the steps between them; the last
    // place alone would show no turn after a full circle.
    const changes = places.map((place) => follow(place, false));
    return rounded(changes.at(-1)) as { turn: number[] };
  };
  // Seventeen places, 45 degrees apart, make two rounds; the minus sign makes them
  // counterclockwise as seen.
  const circle = Array.from({ length: 17 }, (_, step) =>
    at(70 * Math.cos((step * Math.PI) / 4), -70 * Math.sin((step * Math.PI) / 4)),
  );
  // Three places span 90 degrees, and a quaternion holds the sine of half the angle, here of 45
  // degrees.
  expect(turned({ part: 'ring', axis: 'z' }, circle.slice(0, 3)).turn[2]).toBeCloseTo(Math.SQRT1_2);
  expect(turned({ part: 'ring', axis: 'z' }, circle).turn).toEqual([0, 0, 0, 1]); // two whole turns
  const { turn } = turned({ part: 'ring', axis: 'y' }, [at(0, 0), at(120, 0)]);
  expect(turn[1]).toBeCloseTo(Math.sin(0.5)); // one radian, with its front to the right
});

test('a scale handle goes with the pointer, and never turns anything inside out', () => {
  // Pressed at the tip of the arrow, 76 pixels out, so 152 is twice the reach.
  const follow = manipulatorFollow(model('scale'), { part: 'axis', axis: 'x' }, view, at(76, 0))!;
  expect(rounded(follow(at(152, 9), false))).toEqual({ scale: [2, 1, 1] });
  expect(rounded(follow(at(-50, 0), false))).toEqual({ scale: [0, 1, 1] });
});

test('a short arrow has a smaller head', () => {
  const laid = { handle: { part: 'axis', axis: 'x' }, form: 'line', from: { x: 0, y: 0 } } as const;
  const reach = (length: number) => {
    const outline = manipulatorHandleOutline({ ...laid, to: { x: length, y: 0 } }, 'move', 1);
    return outline.kind === 'arrow' ? outline.reach.x - length : NaN;
  };
  // How far the head reaches past the end of its line.
  expect(reach(6.5)).toBe(reach(100) / 2);
  expect(layoutHandles(model('move', 1e5), view)).toEqual([]);
});

test('the camera orbits what it looks at, and stops before it would topple over', () => {
  const looksAt = [960, 540, 0] as const;
  const orbit = cameraFollow('orbit', { looksAt, targeted: true }, view, { x: 0, y: 0 });
  // The way from what it looks at to the eye, after the drag.
  const eyeAfter = (x: number, y: number) =>
    orbit({ x, y }).move.map((part, axis) => part + view.eye[axis]! - looksAt[axis]!);
  expect(Math.hypot(...eyeAfter(100, 60))).toBeCloseTo(view.eye[2]);
  // However far it is dragged, the camera stops 2 degrees short of straight above.
  expect(eyeAfter(0, 1e5)[2]).toBeCloseTo(view.eye[2] * Math.sin((2 * Math.PI) / 180));

  const aside = { position: { x: 2960, y: 540, z: 2000 }, pointOfInterest: { x: 960, y: 540, z: 0 } };
  const drawn = resolveSlideCamera(SIZE, aside);
  const again = cameraFollow('orbit', heldCamera(SIZE, drawn, aside), spaceView(SIZE, drawn, 1), { x: 0, y: 0 });
  // At 0.4 degrees per pixel, 112.5 pixels are 45 degrees. The camera stood 2000 to the side and
  // 2000 in front, so it ends straight in front at 2000 times the root of 2.
  const [x, , z] = again({ x: (45 * 10) / 4, y: 0 }).move; // an eighth of a turn, back to the front
  expect([2960 + x, 2000 + z].map(Math.round)).toEqual([960, Math.round(2000 * Math.SQRT2)]);

  // 200 pixels to the right halve the distance.
  const { move } = cameraFollow('dolly', { looksAt, targeted: false }, view, { x: 0, y: 0 })({ x: 200, y: 0 });
  expect(move[2]).toBeCloseTo(-view.eye[2] / 2);
});
