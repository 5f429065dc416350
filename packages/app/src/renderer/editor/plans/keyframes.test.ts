/*
 * Checks which parameters of an object can have keyframes, and what toggling or resetting them
 * does at the start of a slide and within a step. A toggle yields an operation, which is applied
 * to a plan and read back as a slide, so the tests judge the resulting slide and its drawn motion
 * instead of the operation itself.
 */
import type { PresentationStep } from '@velmora/core/animation/records';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { expect, test } from 'vitest';
import type { AnimationScope } from '../../session/edit-scope.ts';
import { drawnAt, edited, playingSlide, transform } from './animation/recording/recorded-edits.ts';
import { slideOfPlan } from './animation/seen-slide.ts';
import { applyToPlan } from './apply-to-plan.ts';
import { animatedParametersOf, keyframeStateAt, resetLandsInScope, toggleKeyframes } from './keyframes.ts';
import { madePlan, madeSlide, SLIDE_ID } from './made-slide.ts';

const frame = { x: 100, y: 100, width: 200, height: 100 };
const box = { id: 'box', type: 'shape', shapeType: 'rectangle', frame };
/**
 * Without curves of its own, so any keyframe a test finds was put there by that test. Its 0.5
 * seconds leave room for the times used below.
 */
const step: PresentationStep = { id: 'step', minDuration: 0.5, curves: [] };

const parametersOf = (objects: readonly object[], property: string, ids = ['box'], locked = false) =>
  animatedParametersOf(madeSlide(objects), ids, property, { locked }).map(({ parameter }) => parameter);

// The same property leads to different parameters by type: a group has no frame of its own to
// move, so its x becomes a translation, and a table's height becomes the heights of its rows. An
// empty list means that nothing can be animated.
test.each([
  [box, 'frame.x', ['frame.x']],
  [{ id: 'box', type: 'group' }, 'frame.x', ['translation.x']],
  [{ ...box, type: 'table', text: '| a |\n| - |' }, 'frame.height', ['minRowHeights']],
  [{ ...box, type: 'text', text: 'a' }, 'frame.width', []],
  [{ id: 'box', type: 'group' }, 'frame.width', []],
  [{ id: 'box', type: 'group' }, 'scale', ['scale']],
  [box, 'scale', ['scale.x', 'scale.y']],
  [box, 'opacity', ['opacity']],
  [box, 'dropShadow.blur', ['dropShadow']],
  [box, 'blendMode', []],
] as const)('%o animates %s', (object, property, parameters) => {
  // The member gives the group something to hold; only 'box' is asked about.
  expect(parametersOf([object, { ...box, id: 'member', parent: 'box' }], property)).toEqual(parameters);
});

test('locked objects count only when they are asked for', () => {
  const objects = [
    { ...box, locked: true },
    { ...box, id: 'free' },
  ];
  expect(parametersOf(objects, 'opacity', ['box', 'free'])).toHaveLength(1);
  expect(parametersOf(objects, 'opacity', ['box', 'free'], true)).toHaveLength(2);
});

function toggled(slide: ResolvedSlide, scope: AnimationScope, property: string) {
  const targets = animatedParametersOf(slide, ['box'], property);
  const aim = { sessionId: 'session', slideId: SLIDE_ID, scope, geometrySpace: 'parameter' } as const;
  const scene = madePlan(slide);
  const { operation } = toggleKeyframes(slide, aim, targets, { scene });
  // When nothing can be toggled the slide stays as it was, and the state returned is that of the
  // unchanged slide.
  const after = operation ? slideOfPlan(slide, applyToPlan(scene, operation)) : slide;
  return { slide: after, state: keyframeStateAt(after, scope, targets) };
}

test('a keyframe comes and goes where the playhead is, and the move stays', () => {
  const end = { kind: 'step', stepId: 'step' } as const;
  const middle = { ...end, time: 0.2 };
  const moved = edited(
    madeSlide([box], [step]),
    end,
    transform({ objectId: 'box', frame: { ...frame, x: 500 } }),
  ).slide;
  const targets = animatedParametersOf(moved, ['box'], 'frame.x');
  // The move from 100 to 500 has its keyframe at the end of the step. At 0.2 the same curve only
  // has one elsewhere, and before the first step there is none.
  expect([end, middle, { kind: 'start' } as const].map((scope) => keyframeStateAt(moved, scope, targets))).toEqual([
    'here',
    'elsewhere',
    'none',
  ]);
  const keyed = toggled(moved, middle, 'frame.x');
  expect(keyed.state).toBe('here');
  const left = toggled(keyed.slide, middle, 'frame.x');
  expect(left.state).toBe('elsewhere');
  // The new keyframe must take the value the curve already has at 0.2, and removing it must
  // restore the curve. Times on both sides of it are compared, within 0.05, since a changed easing
  // would show between keyframes.
  for (const time of [0.1, 0.2, 0.3, 0.4]) {
    const [before, ...after] = [moved, keyed.slide, left.slide].map((slide) => drawnAt(slide, time).get('box'));
    for (const each of after) {
      expect(each).toMatchObject({ frame: { x: expect.closeTo((before as typeof box).frame.x, 1) } });
    }
  }
});

test.each([
  ['opacity', 1],
  ['dropShadow', null],
])('before the first step %s gets an initial value, also where it is not set', (property, value) => {
  const slide = madeSlide([box], [step]);
  const set = toggled(slide, { kind: 'start' }, property);
  expect(set.state).toBe('here');
  expect(set.slide.initial).toMatchObject([{ value }]);
  // A second toggle takes the value away again; the list may then be empty or absent.
  expect(toggled(set.slide, { kind: 'start' }, property).slide.initial ?? []).toEqual([]);
  // Within a step the same toggle writes a curve instead, with exactly one keyframe, since
  // toMatchObject also compares the length of arrays.
  expect(toggled(slide, { kind: 'step', stepId: 'step' }, property).slide.steps[0]!.curves).toMatchObject([
    { keyframes: [{ value }] },
  ]);
});

// The pulse runs in the first step only. There the state is 'effect' and a reset of the opacity
// doesn't land, while in the next step, which has no effects, it does.
test('an effect leaves no room for keyframes, and nothing is reset in its step', () => {
  const effects = [{ objectId: 'box', kind: 'emphasis', effect: 'pulse', duration: 0.5 }] as const;
  const slide = playingSlide(
    [{ ...box, opacity: 0.5 }],
    [
      { ...step, effects },
      { ...step, id: 'next' },
    ],
  );
  const targets = animatedParametersOf(slide, ['box'], 'opacity');
  expect(keyframeStateAt(slide, { kind: 'step', stepId: 'step' }, targets)).toBe('effect');
  const lands = (stepId: string) => {
    const scope = { kind: 'step', stepId } as const;
    const aim = { sessionId: 'session', slideId: slide.id, scope, geometrySpace: 'parameter' } as const;
    return resetLandsInScope(slide, aim, ['box'], { property: 'opacity' }, { scene: madePlan(slide) });
  };
  expect([lands('step'), lands('next')]).toEqual([false, true]);
});
