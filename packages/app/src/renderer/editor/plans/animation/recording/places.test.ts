/** Whatever is dragged, resized and turned at a moment is drawn there, however its groups and itself are in motion. */
import type { AnimationValue, PresentationStep } from '@velmora/core/animation/records';
import type { Frame } from '@velmora/core/objects/records/property-values';
import * as fc from 'fast-check';
import { expect, test } from 'vitest';
import { drawnObjects } from '../../../../../shared/plans/drawn-objects.ts';
import { madePlan } from '../../made-slide.ts';
import { type TypedGeometry, typedTransforms } from '../../typed-transforms.ts';
import { seenSlide } from '../seen-slide.ts';
import { drawnAt, edited, playingSlide, transform } from './recorded-edits.ts';

const frame = { x: 100, y: 100, width: 200, height: 100 };
const box = { type: 'shape', shapeType: 'rectangle', frame, rotation: 30, anchorPoint: { x: 0, y: 0 } };
const aside = { ...frame, x: 500 };
const parentInverse = { x: 40, y: -30, rotation: 20, scale: 1.5 };
/**
 * Covers the nestings a place has to be worked back through: no parent, one group, and a group
 * inside a turned group. `member` has its own uneven scale, and `new` has a `parentInverse`.
 * `new-other` is never dragged, but it keeps `new-group` from having a single member.
 */
const objects = [
  { ...box, id: 'alone' },
  { id: 'outer', type: 'group' },
  { id: 'inner', type: 'group', parent: 'outer', rotation: 10 },
  { ...box, id: 'member', parent: 'inner', scale: { x: 2, y: 1 } },
  { ...box, id: 'new', parent: 'inner', frame: aside, parentInverse },
  { ...box, id: 'words', type: 'text', text: 'Hello', parent: 'outer' },
  { id: 'new-group', type: 'group' },
  { ...box, id: 'new-member', parent: 'new-group' },
  { ...box, id: 'new-other', parent: 'new-group', rotation: 120, frame: aside },
];

/**
 * Splits the name at its first dot for the object and joins the rest again, so
 * `outer.translation.x` becomes object `outer` with parameter `translation.x`. Object ids here can
 * therefore hold hyphens but no dots. The whole name also serves as the keyframe id.
 */
function keyed(name: string, value: AnimationValue, time = 1, more = {}): PresentationStep['curves'][number] {
  const [objectId, ...parameter] = name.split('.') as [string, ...string[]];
  return { target: { objectId, parameter: parameter.join('.') }, keyframes: [{ id: name, time, value, ...more }] };
}

const path = { geometry: 'M0 0 C0.3 0.4 0.7 0.4 1 0' };
/**
 * The first step moves the outer group, while the second turns the inner one and brings in `new`
 * and `new-group` at time 0. Keyframes at 0.5 and 0.8 lie before the step's end, so the sampled
 * times fall before, at and after them.
 */
const steps: readonly PresentationStep[] = [
  {
    id: 'first',
    minDuration: 1,
    curves: [
      keyed('outer.translation.x', 50),
      keyed('outer.rotation', 25),
      keyed('outer.scale', 1.5),
      keyed('alone.translation.x', 80),
      keyed('member.frame.x', 300),
      keyed('new-group.rotation', 33),
    ],
  },
  {
    id: 'second',
    minDuration: 1,
    curves: [
      keyed('inner.rotation', 70),
      keyed('inner.translation.y', 70),
      keyed('member.frame.y', 70, 0.5),
      keyed('new.visible', true, 0),
      keyed('new.frame.position', { x: 700, y: 300 }, 1, { path }),
      keyed('new.rotation', 77, 0.8),
      keyed('new-group.visible', true, 0),
      keyed('new-group.scale', 0.5, 0.8),
    ],
  },
];
/**
 * Only the target of the made curve is used. The value passed to `keyed` is dropped and given
 * again beside it.
 */
const initial = ['new.visible', 'new-group.visible'].map((name) => ({
  target: keyed(name, false).target,
  value: false,
}));
/**
 * With this initial value the outer group is already displaced before the first step, so the start
 * is not simply the objects as recorded.
 */
const slide = playingSlide(objects, steps, [...initial, { target: keyed('outer.translation.y', 0).target, value: 33 }]);

const boxAt = (each: typeof slide, id: string, time: number, stepId: string | null) =>
  drawnAt(each, time, stepId).get(id) as { readonly frame: Frame; readonly rotation?: number };

test('an object goes where it is dragged at a moment, and nothing before that step changes', () => {
  const place = fc.integer({ min: -300, max: 900 });
  // Four times in each of two steps, and the start, make nine moments. A null step id stands for
  // the start.
  const moment = fc.constantFrom(
    ...[0, 0.3, 0.8, 1].flatMap((time) => ['first', 'second'].map((stepId) => ({ stepId, time }))),
    { stepId: null, time: 0 },
  );
  const id = fc.constantFrom('alone', 'outer', 'inner', 'member', 'new', 'words', 'new-group', 'new-member');
  const change = fc.record({
    x: place,
    y: place,
    factor: fc.constantFrom(1, 0.5, 2),
    turn: fc.constantFrom(0, 45, -100),
  });
  fc.assert(
    fc.property(id, moment, change, (objectId, { stepId, time }, { x, y, factor, turn }) => {
      const was = boxAt(slide, objectId, time, stepId);
      // The place is absolute, but the size is relative to what is drawn at that moment. Both
      // sides take the same factor, so the proportions stay.
      const wanted = { x, y, width: was.frame.width * factor, height: was.frame.height * factor };
      const rotation = (was.rotation ?? 0) + turn;
      const scope = stepId === null ? ({ kind: 'start' } as const) : ({ kind: 'step', stepId, time } as const);
      const after = edited(slide, scope, transform({ objectId, frame: wanted, rotation })).slide;
      const is = boxAt(after, objectId, time, stepId);
      for (const side of ['x', 'y', 'width', 'height'] as const) expect(is.frame[side]).toBeCloseTo(wanted[side], 1);
      // Comparing through the cosine lets whole turns count as equal: 350 and -10 degrees pass as
      // the same rotation.
      expect(Math.cos((((is.rotation ?? 0) - rotation) * Math.PI) / 180)).toBeCloseTo(1, 6);
      // Only an edit in the second step has an earlier step to preserve. Objects that this step
      // brings in are left out, because an edit may change their own records.
      if (stepId !== 'second' || objectId.startsWith('new')) return;
      expect(after.objects).toEqual(slide.objects);
      expect(after.steps[0]).toEqual(slide.steps[0]);
    }),
    { numRuns: 200 },
  );
});

test('a number that is typed stands in its field afterwards', () => {
  const moment = fc.constantFrom(
    ...[0, 0.3, 1].flatMap((time) => ['first', 'second'].map((stepId) => ({ kind: 'step', stepId, time }) as const)),
    { kind: 'start' } as const,
  );
  const id = fc.constantFrom('alone', 'outer', 'inner', 'member', 'new', 'words', 'new-group', 'new-member');
  // 400 is more than a full turn on purpose: the field has to show 400 again and not 40, so the
  // check below compares plain numbers instead of cosines.
  const typed = fc.constantFrom<TypedGeometry>(
    { frame: { x: 321 } },
    { frame: { y: 54 } },
    { frame: { width: 80 } },
    { rotation: 400 },
  );
  const keepsWidth = new Set(['outer', 'inner', 'new-group', 'words']);
  fc.assert(
    fc.property(id, moment, typed, (objectId, scope, change) => {
      // Skips the combinations of a typed width with a group or the text. Skipped cases don't
      // count towards the 200 runs.
      fc.pre(change.frame?.width === undefined || !keepsWidth.has(objectId));
      // The edit is a function because the transforms have to be worked out from the objects as
      // they are seen in the scope, not from the records at rest.
      const edit = (seen: typeof slide) => {
        const transforms = typedTransforms(seen.objects, [{ id: objectId, ...change }], true)!;
        return { type: 'transformObjects', slideId: slide.id, transforms } as const;
      };
      const after = edited(slide, scope, edit, 'parameter').slide;
      const { objects: seen } = seenSlide(after, { scope, geometrySpace: 'parameter' }, madePlan(after));
      const shown = seen.find((object) => object.id === objectId)!;
      // The groups here have no frame in their records, so their box is taken from the drawn
      // objects. Other objects show the numbers of their own record.
      const field = (shown.type === 'group' ? drawnObjects(seen).get(objectId) : shown) as {
        frame: Frame;
        rotation?: number;
      };
      for (const [name, value] of Object.entries(change.frame ?? {}))
        expect(field.frame[name as 'x']).toBeCloseTo(value, 1);
      if (change.rotation !== undefined) expect(field.rotation).toBeCloseTo(change.rotation, 1);
    }),
    { numRuns: 200 },
  );
});
