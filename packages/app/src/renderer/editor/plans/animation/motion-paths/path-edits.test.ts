/*
 * Ways along paths are aligned, straightened, bent and kept through a resize here, starting from a
 * made slide with a single step. An edit answers with an operation or an update, which is applied
 * to a plan made from the same slide, because the answer names its step and keyframes by id. The
 * outcome is then read from the resulting slide, from a handle or from a sample at some time of
 * the step.
 */
import { heldSample } from '@velmora/core/animation/edits/held-samples';
import { stepEditForm } from '@velmora/core/animation/edits/step-edit-form';
import type { PresentationStep } from '@velmora/core/animation/records';
import { resolveSlideCamera } from '@velmora/core/objects/geometry/camera';
import type { SpacePoint } from '@velmora/core/objects/records/property-values';
import { expect, test } from 'vitest';
import { applyToPlan } from '../../apply-to-plan.ts';
import { projected, spaceView } from '../../../geometry/manipulator/view.ts';
import { madePlan, madeSlide } from '../../made-slide.ts';
import { edited } from '../recording/recorded-edits.ts';
import { slideOfPlan } from '../seen-slide.ts';
import { bendMotionPath, setMotionPath } from './bend.ts';
import { motionPathHandle, motionPathOnSlide } from './handle.ts';
import { alignToPath, pathAlignment, straightenMoves } from './path-edits.ts';

const frame = { x: 100, y: 100, width: 200, height: 100 };
const box = { id: 'box', type: 'shape', shapeType: 'rectangle', frame };
/**
 * Told along the chord, so one path suits a move of whatever length. Its middle lies (3 * 0.5 + 3
 * * 0.5) / 8 = 0.375 chord lengths aside, which is 150 for a move of 400.
 */
const path = { geometry: 'M0 0 C0.3 0.5 0.7 0.5 1 0' };
/**
 * The parameter doubles as the keyframe id, which keeps two curves of one step apart in updates
 * that are keyed by id.
 */
const bent = (parameter: string, time: number) => ({
  target: { objectId: 'box', parameter },
  keyframes: [{ id: parameter, time, value: { x: 500, y: 100 }, path }],
});

const slideOf = (curves: PresentationStep['curves'], objects: readonly object[] = [box]) =>
  madeSlide(objects, [{ id: 'step', minDuration: 0, curves }]);

test('objects turn along their ways, but only along one at a time', () => {
  // The two moves overlap, from 0 to 1 and from 0 to 2, so the translation must stay unturned
  // while the object's own place turns it.
  const slide = slideOf([bent('frame.position', 1), bent('translation', 2)]);
  const { operation } = alignToPath(slide, 'step', ['box'], true);
  const turned = slideOfPlan(slide, applyToPlan(madePlan(slide), operation!));
  expect(turned.steps[0]!.curves.map(({ keyframes }) => keyframes[0]!.path?.orient)).toEqual([true, undefined]);
  expect(pathAlignment(turned.steps[0]!, ['box'])).toBe('mixed');
  // Aligning again finds the same geometry and orientation on both moves, so there is nothing to
  // change and no refusal either.
  expect(alignToPath(turned, 'step', ['box'], true)).toEqual({ operation: null });
  const straight = applyToPlan(madePlan(turned), straightenMoves(turned, 'step', ['box']).operation!);
  expect(pathAlignment(slideOfPlan(slide, straight).steps[0]!, ['box'])).toBeUndefined();
});

test('a way is bent to where its middle is dragged, also in a group that is turned', () => {
  const group = { id: 'group', type: 'group', parentInverse: { x: 40, y: -20, rotation: 30, scale: 0.5 } };
  const slide = slideOf([bent('frame.position', 1)], [group, { ...box, parent: 'group' }]);
  const handle = motionPathHandle(madePlan(slide), 'step', undefined, 'box')!;
  const pointer = { x: 321, y: 123 };
  const [contour] = motionPathOnSlide({ ...handle, geometry: bendMotionPath(handle, pointer)! });
  const [start, end] = contour!.points;
  // A cubic curve at its half is (start + 3 * out + 3 * in + end) / 8. The handles count as places
  // on the slide here, not as offsets from their points.
  const middleOf = (axis: 'x' | 'y') => (start![axis] + 3 * start!.out![axis] + 3 * end!.in![axis] + end![axis]) / 8;
  expect({ x: middleOf('x'), y: middleOf('y') }).toEqual({ x: expect.closeTo(321, 2), y: expect.closeTo(123, 2) });
});

test('a way stays where the step takes it when the next one moves the group at its end', () => {
  const slide = slideOf(
    [bent('frame.position', 1)],
    [
      { id: 'group', type: 'group' },
      { ...box, parent: 'group' },
    ],
  );
  // The group jumps by 300 as soon as the following step begins, which is right when the box
  // arrives. A handle that took the group's place from after the jump would be shifted.
  const jump = {
    target: { objectId: 'group', parameter: 'translation.x' },
    keyframes: [{ id: 'k', time: 0, value: 300 }],
  };
  const next = { id: 'next', start: 'after-previous', minDuration: 0, curves: [jump] } as const;
  const [alone, followed] = [slide, { ...slide, steps: [...slide.steps, next] }].map((each) =>
    motionPathHandle(madePlan(each), 'step', undefined, 'box'),
  );
  expect(followed).toEqual(alone);
});

/**
 * Keys a single number, not a point. The group below has only its x keyed and the model its x and
 * z, so neither step holds a whole point that could already carry a path.
 */
const axis = (objectId: string, parameter: string, value: number) => ({
  target: { objectId, parameter },
  keyframes: [{ id: parameter, time: 1, value }],
});

// The centre of the box starts at 200, 150 and is carried 400 to the right, so a straight way
// would pass 400, 150 at its half. The pointer pulls that place down by 200.
test.each([
  [
    'a group',
    [
      { id: 'group', type: 'group' },
      { ...box, parent: 'group' },
    ],
    [axis('group', 'translation.x', 400)],
    { x: 400, y: 350 },
  ],
  [
    'a model on the ground',
    [{ id: 'group', type: 'model', position: { x: 760, y: 0, z: 0 } }],
    [axis('group', 'position.x', 1160), axis('group', 'position.z', 0)],
    { x: 960, y: 1000 },
  ],
])('%s passes the place to which its way was bent', (_what, objects, curves, pointer) => {
  const slide = slideOf(curves, objects);
  const handle = motionPathHandle(madePlan(slide), 'step', undefined, 'group')!;
  const geometry = bendMotionPath(handle, pointer)!;
  const step = stepEditForm(slide, 'step')!;
  const { objectId, keyframeId } = handle;
  const update = setMotionPath(slide, step, { objectId, keyframeId, path: { geometry } }, madePlan(slide));
  const bentPlan = applyToPlan(madePlan(slide), { type: 'updateStep', slideId: slide.id, stepId: 'step', ...update });
  const sample = heldSample(
    slideOfPlan(slide, bentPlan),
    { stepId: 'step', time: 0.5 },
    { size: bentPlan.context.size },
  );
  // The last object is the box that the group carries in the first case, and the model itself in
  // the second.
  const own = sample.objects.at(-1) as unknown as typeof box & { readonly position?: SpacePoint };
  const { size } = bentPlan.context;
  // A model has a place in space that must be seen through the camera before it compares with the
  // pointer; for the box the centre of its frame is what travels.
  const place = own.position
    ? projected(spaceView(size, resolveSlideCamera(size), 1), [own.position.x, own.position.y, own.position.z])!
    : { x: own.frame.x + own.frame.width / 2, y: own.frame.y + own.frame.height / 2 };
  expect(place).toEqual({ x: expect.closeTo(pointer.x, 1), y: expect.closeTo(pointer.y, 1) });
});

test.each([undefined, 0.4])('an object that is resized on its way at %s keeps facing as it did', (time) => {
  const turning = bent('frame.position', 1);
  const [end] = turning.keyframes;
  // Leads from 500, 100 to 100, 400, so the way changes direction at the first keyframe and
  // bending one side can't stand in for the other.
  const back = { ...end!, id: 'back', time: 2, value: { x: 100, y: 400 }, path: { ...path, orient: true as const } };
  const keyframes = [{ ...end!, path: back.path }, back];
  const slide = slideOf([{ ...turning, keyframes }]);
  const scope = { kind: 'step', stepId: 'step', ...(time !== undefined && { time }) } as const;
  const larger = edited(
    slide,
    scope,
    (seen) => {
      const { frame: now } = seen.objects.find(({ id }) => id === 'box') as typeof box;
      // The lower edge stays and the upper one rises by 80. That moves the frame's position, which
      // would tilt the way if nothing made up for it.
      const grown = { ...now, y: now.y - 80, height: now.height + 80 };
      return { type: 'transformObjects', slideId: slide.id, transforms: [{ objectId: 'box', frame: grown }] };
    },
    'parameter',
  ).slide;
  // Without a time the facing is compared at 2, where the last move ends.
  const facing = (each: typeof slide) => heldSample(each, { stepId: 'step', time: time ?? 2 }, {}).facing.get('box');
  // Makes sure that the object is turned at all; otherwise the next line would also hold for one
  // that never turns.
  expect(facing(slide)).not.toBeCloseTo(0, 0);
  expect(facing(larger)).toBeCloseTo(facing(slide)!, 1);
});
