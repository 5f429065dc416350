/** What the canvas shows for an edit before its answer, and what the host makes of the same edit. */
import { canvasObjectGeometry } from '@velmora/core/objects/geometry/canvas-objects';
import { restPlacement } from '@velmora/core/objects/geometry/group-poses';
import type { ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { ObjectPropertyChange, OperationRecord } from '@velmora/core/edits/operations';
import { NO_ACTIONS } from '@velmora/core/animation/steps/action-lengths';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import { theme } from '@velmora/core/scene/made-slides';
import { resolveSlide } from '@velmora/core/scene/resolve-slide';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import * as fc from 'fast-check';
import { expect, test } from 'vitest';
import { openPresentation } from '../../packages/app/src/main/edits/edits-fixture.ts';
import { resolveAimedOperation } from '../../packages/app/src/renderer/editor/plans/animation/recording/resolve.ts';
import { applyToPlan } from '../../packages/app/src/renderer/editor/plans/apply-to-plan.ts';
import type { AnimationScope } from '../../packages/app/src/renderer/session/edit-scope.ts';

const { master } = theme;
const frame = { x: 100, y: 100, width: 200, height: 100 };
/**
 * Moved, turned and scaled at once, so that an error in any part of the way from the group to its
 * member shows in the result.
 */
const inverse = { x: 40, y: -30, rotation: 20, scale: 1.5 };
/**
 * Written as in the file, and mixed on purpose: a turn about a corner, an uneven scale, a group
 * without a frame of its own, members with and without an inverse, and a line that hangs on the
 * box. An edit of one object can therefore change how another is drawn.
 */
const objects = [
  { id: 'box', type: 'shape', 'shape-type': 'rectangle', frame, rotation: 30, 'anchor-point': { x: 0, y: 0 } },
  {
    id: 'words',
    type: 'text',
    frame: { ...frame, x: 500 },
    rotation: -45,
    scale: { x: 2, y: 0.5 },
    'text-style': 'body',
  },
  { id: 'group', type: 'group' },
  { id: 'carried', type: 'shape', 'shape-type': 'star', frame, parent: 'group', 'parent-inverse': inverse },
  { id: 'member', type: 'icon', icon: 'star', frame: { ...frame, y: 400 }, parent: 'group' },
  { id: 'held', type: 'line', start: { object: 'box', side: 'auto' }, end: { x: 900, y: 900 } },
  { id: 'table', type: 'table', frame: { x: 50, y: 700 }, 'column-widths': [100, 200], 'min-row-heights': [50, 50] },
];
/**
 * The curve starts at 50, while the frame of the box says 100, so a mix-up of the animated place
 * and the place at rest can't go unnoticed.
 */
const steps = [
  {
    id: 'one-step',
    curves: { 'box.frame.x': { keyframes: { first: { time: 0, value: 50 }, second: { time: 1, value: 300 } } } },
  },
];

const place = fc.integer({ min: -500, max: 1500 });
const side = fc.integer({ min: 10, max: 900 });
const angle = fc.integer({ min: -180, max: 180 });
/**
 * The line and the group are left out because they need changes of another form, which line and
 * groupChange make.
 */
const framed = fc.constantFrom('box', 'words', 'carried', 'member', 'table');
const transform = fc.record({
  objectId: framed,
  frame: fc.record({ x: place, y: place, width: side, height: side }),
  rotation: angle,
  withAnimation: fc.constant(true as const),
});
const line = fc.record({ objectId: fc.constant('held'), end: fc.record({ x: place, y: place }) });
const change: fc.Arbitrary<ObjectPropertyChange> = fc.oneof(
  fc.record({
    property: fc.constant('anchorPoint' as const),
    value: fc.record({ x: fc.constantFrom(0, 0.5, 1), y: fc.constantFrom(0, 1) }),
  }),
  fc.record({ property: fc.constant('opacity' as const), value: fc.constantFrom(0.25, 0.5, null) }),
);
const slideId = 'one';
/**
 * Transforms are unique by object, so the outcome never hangs on which of two changes to one
 * object comes last. Copies get their ids from the operation, also for the members of the group,
 * so preview and host name them alike.
 */
const operation: fc.Arbitrary<OperationRecord> = fc.oneof(
  fc
    .uniqueArray(fc.oneof(transform, line), { minLength: 1, selector: ({ objectId }) => objectId })
    .map((transforms) => ({
      type: 'transformObjects' as const,
      slideId,
      transforms,
    })),
  fc.tuple(fc.constantFrom('box', 'words', 'member'), change).map(([objectId, each]) => ({
    type: 'updateObjectProperties' as const,
    slideId,
    objectId,
    changes: [each],
  })),
  fc.constantFrom('box', 'group').map((id) => ({
    type: 'duplicateObjects' as const,
    slideId,
    objectIds: [id],
    offset: { x: 20, y: 30 },
    copyIds: { box: 'box-copy', group: 'group-copy', carried: 'carried-copy', member: 'member-copy' },
  })),
  fc
    .tuple(place, fc.constantFrom(0.5, 2))
    .map(
      ([x, factor]) => ({ type: 'transformObjects', slideId, transforms: [groupChange(x, factor)] }) as OperationRecord,
    ),
);

/**
 * The group's frame is not in the file and follows from its members, so it is first measured in a
 * presentation opened for this alone. A frame 400 wide with a factor of 0.5 becomes 200 wide; y
 * stays as it was.
 */
function groupChange(x: number, factor: number) {
  const slide = open().slide();
  const group = drawn(slide.objects).get('group') as { frame: typeof frame };
  const { y, width, height } = group.frame;
  return {
    objectId: 'group',
    frame: { x, y, width: width * factor, height: height * factor },
    rotation: 15,
    scaleLengths: true as const,
  };
}

/**
 * Each call opens a presentation of its own, so that no run sees the edits of another. The table's
 * words have two columns, as many as its record has widths.
 */
function open(played: readonly object[] = steps) {
  const words = { one: { table: '| a | b |\n| --- | --- |\n| 1 | 2 |' } };
  const { run, read } = openPresentation({ one: { objects, steps: played } }, words);
  return {
    run,
    // Reads and resolves anew at each call. Take the state before an edit ahead of run, and call
    // this again for the state after it.
    slide(): ResolvedSlide {
      const record = read();
      return resolveSlide(record, record.slides[0]!, theme).slide;
    },
  };
}

function drawn(all: readonly ObjectRecord[]) {
  return canvasObjectGeometry(restPlacement(all).records).held;
}

/**
 * Holds just the fields listed here, and the cast hides that from the type checker. If applyToPlan
 * comes to read another one, it has to be added. Parts that the slide lacks are left out, not set
 * to undefined.
 */
function planOf({ objects: all, initial, steps: played, heldAnimation }: ResolvedSlide): AnimationScene {
  const { size, textStyles } = master;
  return {
    objects: all,
    animation: { ...(initial && { initial }), steps: played, ...(heldAnimation && { heldAnimation }) },
    context: { slideId, size, textStyles, defaultScale: 1, colorRoles: {}, motionParagraphs: [] },
    actions: NO_ACTIONS,
  } as unknown as AnimationScene;
}

test('previews show what the host answers', () => {
  fc.assert(
    fc.property(operation, (asked) => {
      const { run, slide } = open();
      const before = slide();
      const aim = { sessionId: 'session', slideId, scope: { kind: 'base' }, geometrySpace: 'canvas' } as const;
      const { operation: landed } = resolveAimedOperation(asked, aim, before, undefined);
      // Preview and host get the same resolved operation. The preview is made from the state
      // before the edit, so it can't borrow from the host's answer.
      const preview = applyToPlan(planOf(before), landed!, before.provenance);
      try {
        run(landed!);
      } catch (error) {
        // An edit that changes nothing is refused by the host under this name, and that is fine:
        // the state after it is the one before it, and the preview still has to match. An error
        // with another name fails the test.
        expect((error as Error).name).toBe('PresentationNoChangeError');
      }
      const after = slide();
      // Compared by id, so the order of the list plays no part here.
      const byId = (all: readonly ObjectRecord[]) => new Map(all.map((object) => [object.id, rounded(object)]));
      expect(byId(preview.objects)).toEqual(byId(after.objects));
      expect(rounded(preview.animation.steps)).toEqual(rounded(after.steps));
    }),
    { numRuns: 100 },
  );
});

const curve = (objectId: string, parameter: string) => ({ objectId, parameter });
/**
 * These edits name the steps one-step and fades and the keyframe first, so they need the
 * presentation from openSteps: the one that open makes by default has no step called fades.
 */
const stepEdits: readonly OperationRecord[] = [
  { type: 'insertSteps', slideId, steps: [{ id: 'new', minDuration: 0.5, curves: [] }], afterStepId: null },
  {
    type: 'insertSteps',
    slideId,
    steps: [{ id: 'out', minDuration: 0, curves: [], effects: [{ objectId: 'member', ...fade('exit') }] }],
  },
  { type: 'reorderSteps', slideId, order: ['fades', 'one-step'] },
  { type: 'deleteSteps', slideId, stepIds: ['one-step'] },
  { type: 'updateInitial', slideId, values: [{ target: curve('box', 'opacity'), value: 0.5 }] },
  { type: 'updateStep', slideId, stepId: 'fades', effects: { member: null, box: fade('emphasis', 'pulse') } },
  { type: 'updateStep', slideId, stepId: 'one-step', keyframes: { first: null } },
  {
    type: 'updateStep',
    slideId,
    stepId: 'one-step',
    keyframes: { turn: { target: curve('member', 'rotation'), time: 0.5, value: 90 } },
  },
];

function fade(kind: 'enter' | 'exit' | 'emphasis', effect = 'fade') {
  return { kind, effect, duration: 1 } as const;
}

/** With a fade that starts after all that the first step does. */
function openSteps() {
  // This is the form of the file, where the kind of an effect is called type. The operations above
  // say kind, as fade returns it.
  const effects = { member: { type: 'enter', effect: 'fade', duration: 1 } };
  return open([...steps, { id: 'fades', start: 'after-previous', effects }]);
}

test('the steps of a preview are those that the host makes', () => {
  const [scopes, spaces] = [
    fc.constantFrom<AnimationScope>(
      { kind: 'start' },
      { kind: 'step', stepId: 'one-step' },
      { kind: 'step', stepId: 'one-step', time: 0.25 },
      { kind: 'step', stepId: 'fades', time: 0.5 },
    ),
    fc.constantFrom('canvas' as const, 'parameter' as const),
  ];
  fc.assert(
    fc.property(fc.oneof(operation, fc.constantFrom(...stepEdits)), scopes, spaces, (asked, scope, geometrySpace) => {
      const { run, slide } = openSteps();
      const before = slide();
      const scene = planOf(before);
      const aim = { sessionId: 'session', slideId, scope, geometrySpace };
      const { operation: landed } = resolveAimedOperation(asked, aim, before, { scene });
      // Some edits come to nothing within the drawn scope. Then there is nothing to run or to
      // preview, and the case counts as passed.
      if (!landed) return;
      const preview = applyToPlan(scene, landed, before.provenance);
      try {
        run(landed);
      } catch (error) {
        expect((error as Error).name).toBe('PresentationNoChangeError');
      }
      const after = slide();
      expect(rounded(preview.animation.steps)).toEqual(rounded(after.steps));
      // A missing list of initial values and an empty one mean the same here.
      expect(rounded(preview.animation.initial ?? [])).toEqual(rounded(after.initial ?? []));
    }),
    { numRuns: 200 },
  );
});

/** Without what goes without saying and without new ids, and with numbers that may differ in their last digit. */
function rounded(value: unknown): unknown {
  return JSON.parse(
    JSON.stringify(value, (key, each: unknown) => {
      // Returning undefined drops the key from the text, so a rotation of 0 equals one that is not
      // written down, and keyframe ids given out separately on each side don't count.
      if ((key === 'rotation' && each === 0) || String(each).startsWith('keyframe-')) return undefined;
      // 112.50004 and 112.5 both become 112.5, while a difference of a hundredth is still found.
      return typeof each === 'number' ? Math.round(each * 1000) / 1000 : each;
    }),
  );
}
