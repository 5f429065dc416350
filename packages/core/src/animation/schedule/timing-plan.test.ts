/*
 * Checks the clock of a slide from several sides: the plan of its items, the moments read from
 * that plan, loop periods, the departure and the motions of the 3D layer. The helpers build small
 * slides from a flat box, a robot with two Actions and, where needed, a camera on a spring.
 * `input` joins them into what the planning functions take, and a test overrides single fields
 * through `more`. In a plan the entry comes first, so the first click is at index 1 unless it
 * plays by itself.
 */
import { describe, expect, it } from 'vitest';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type { AnimationCurve, ClipCue, PresentationStep, TimingInput } from '../records.ts';
import { modelActionDurations } from '../steps/action-lengths.ts';
import { departureSchedule } from './departure.ts';
import { frameFittedLoopPeriod, REST_LOOP } from './loop-fitting.ts';
import { motionKeyJson, scene3dMotionPlan } from './motion-plan.ts';
import { momentOfItem, momentWithWaits, positionInStep, slideTimingPlan } from './timing-plan.ts';

const SIZE = { width: 1920, height: 1080 };
const ACTIONS = { wave: { duration: 1.2 }, bow: { duration: 3.5 } };

const record = (fields: object) => fields as unknown as ObjectRecord;
const box = record({ id: 'box', type: 'shape', frame: { x: 0, y: 0, width: 10, height: 10 } });
const robot = record({ id: 'robot', type: 'model', file: 'robot.glb', position: { x: 0, y: 0, z: 0 } });

function camera(spring: object): ObjectRecord {
  const follow = { id: 'follow', type: 'position', target: 'robot', axes: ['x', 'y', 'z'], relativeToTarget: true };
  return record({ id: 'camera', type: 'camera', constraints: [{ ...follow, strength: 1, spring }] });
}

function move(objectId: string, parameter: string, seconds: number): AnimationCurve {
  // The value equals the time, so the target changes by 1 per second and the curve lasts for
  // `seconds`.
  const keyframes = [0, seconds].map((time) => ({ id: `k${time}`, time, value: time }));
  return { target: { objectId, parameter }, keyframes };
}

function step(id: string, fields: Partial<PresentationStep> = {}): PresentationStep {
  return { id, minDuration: 0, curves: [], ...fields };
}

function clip(action: string, time: number, more: Partial<ClipCue> = {}) {
  return { id: `${action}-${time}`, time, cue: { type: 'clip' as const, object: 'robot', action, ...more } };
}

function input(steps: readonly PresentationStep[], more: Partial<TimingInput> = {}): TimingInput {
  const objects = more.objects ?? [box, robot];
  // The lengths are worked out from the same objects that go into the input, so a test that
  // replaces `objects` gets matching ones.
  const actions = modelActionDurations(objects, (object) => (object.id === 'robot' ? ACTIONS : undefined));
  // The cast only satisfies the type: a name such as `jump` gives undefined, which the test of a
  // lacking Action relies on.
  const action = (_id: string, name: string) => ACTIONS[name as 'wave'];
  return { animation: { steps }, objects, actions, action, restLoop: REST_LOOP, ...more };
}

describe('slideTimingPlan', () => {
  it('plays the first click with the entry where nobody has to click', () => {
    const steps = [step('a', { minDuration: 2 })];
    // This replaces the whole animation, so the empty list of steps passed to `input` below has no
    // effect.
    const itself = { animation: { autoStart: true as const, steps }, transition: { seconds: 0.5 } };
    expect(slideTimingPlan(input([], { transition: { seconds: 0.5 } }))).toEqual([
      { id: 'entry', start: { stepId: null, time: 0 }, seconds: 0.5, tail: { kind: 'still' }, transition: 0.5 },
    ]);
    const [entry, ...others] = slideTimingPlan(input([], itself));
    expect(entry).toMatchObject({ seconds: 2.5, click: { id: 'a', at: 0.5, length: 2 }, transition: 0.5 });
    expect(others).toEqual([]);
    // A scrolling entry starts the first click even without `autoStart`, and at 0 rather than
    // after the transition. The click has no length, so the item still lasts the 0.5 seconds of
    // the entry.
    const scrolled = slideTimingPlan(input([step('a')], { transition: { seconds: 0.5, scroll: true } }));
    expect(scrolled).toMatchObject([{ seconds: 0.5, click: { at: 0 } }]);
  });

  it('waits for Actions of earlier clicks, and tells the clicks after it', () => {
    // Plain objects inherit a property called `constructor`, so this id shows that waits are
    // looked up among stored ids only. The wave lasts 1.2 seconds but blends in for 2, which
    // leaves a wait of 0.8.
    const steps = [step('constructor', { cues: [clip('wave', 0, { blendIn: 2 })] }), step('b', { minDuration: 1 })];
    const [, first, second] = slideTimingPlan(input(steps));
    expect(first).toMatchObject({ seconds: 2, tail: { kind: 'still' } });
    expect(second!.start.waited).toEqual({ constructor: 0.8 });
  });

  it.each([
    ['two loops that share a period', [2, 3], [], { kind: 'loop', period: 6 }],
    ['an Action that repeats', [], [clip('wave', 0, { loop: 'repeat' })], { kind: 'loop', period: 1.2 }],
    ['an Action that the file lacks', [2], [clip('jump', 0)], { hold: { cause: 'action', action: 'jump' } }],
    ['loops that never line up', [50, 59], [], { hold: { cause: 'loops', steps: ['a', 'loop1'], looped: ['box'] } }],
  ])('tells what a wait does: %s', (_, loops, cues, tail) => {
    // Two different parameters, so that the loops run side by side instead of driving the same
    // value.
    const parameters = ['rotation', 'opacity'];
    const looping = loops.map((seconds, index) => {
      const curves = [move('box', parameters[index]!, seconds)];
      // Later loops start with the first one and belong to its click, so `plan[1]` below covers
      // them all. Periods of 2 and 3 meet after 6 seconds, but 50 and 59 only after 2950.
      const start = { start: 'with-previous' as const };
      return step(index === 0 ? 'a' : `loop${index}`, { ...(index > 0 && start), loopStart: 0, curves });
    });
    // Without loops the list is empty, and a bare step `a` carries the cues.
    const [first = step('a'), ...others] = looping;
    const plan = slideTimingPlan(input([{ ...first, ...(cues.length > 0 && { cues }) }, ...others]));
    expect(plan[1]!.tail).toMatchObject(tail);
  });

  it('waits for a camera that follows on a spring, unless it is too slow', () => {
    const steps = [
      step('a', { curves: [move('robot', 'position.x', 1)] }),
      step('b', { loopStart: 0, minDuration: 1 }),
    ];
    const plan = (response: number) =>
      slideTimingPlan(input(steps, { size: SIZE, objects: [robot, camera({ dampingRatio: 1, response })] }));
    // The robot stops after 1 second and the camera trails behind it, which lengthens the first
    // click. The second keeps its exact 1 second, as the camera has settled by then.
    const [, moved, after] = plan(0.5);
    expect(moved!.seconds).toBeGreaterThan(1.5);
    expect(moved!.seconds).toBeLessThan(2.5);
    expect(after!.seconds).toBe(1);
    expect(plan(60)[1]!.tail).toEqual({ kind: 'still', hold: { cause: 'camera', objectId: 'camera' } });
  });
});

describe('moments', () => {
  it('takes what goes past a click as its wait, unless the click goes on', () => {
    // At 3.5 seconds a still click stops at its length of 2 and the other 1.5 become its wait. A
    // looping tail keeps counting instead and records no wait.
    const click = { id: 'a', length: 2, tailLoops: false, at: 0 };
    expect(positionInStep(click, 3.5)).toEqual({ stepId: 'a', time: 2, waited: { a: 1.5 }, running: true });
    expect(positionInStep({ ...click, tailLoops: true }, 3.5)).toEqual({ stepId: 'a', time: 3.5, running: true });
  });

  it('tells how long the loop of a wait has run, into which whole Actions then fit', () => {
    const cues = [clip('wave', 0, { loop: 'repeat' }), clip('bow', 0, { loop: 'repeat' })];
    const item = slideTimingPlan(input([step('a', { minDuration: 1, cues })]))[1]!;
    const period = item.tail.kind === 'loop' && item.tail.period;
    // Exactly at the end of the item nothing has rested yet, and `rest` appears only for more than
    // 0 seconds.
    expect(momentOfItem(item, item.seconds).rest).toBeUndefined();
    expect(momentOfItem(item, item.seconds + 1).rest).toEqual({ seconds: 1, period });
  });

  it('gives a moment the waits of the clicks that are over', () => {
    const scene = input([step('a', { minDuration: 1 }), step('b', { minDuration: 1 })]);
    // These are whole durations, not waits: each click is 1 second long, so `a` waits 2 and `b`
    // waits 3. At 0.5 `b` isn't over and adds nothing.
    const seconds = { a: 3, b: 4 };
    expect(momentWithWaits(scene, seconds, { stepId: 'b', time: 0.5 }).waited).toEqual({ a: 2 });
    // The moment's own wait of 1 for `a` wins over the computed 2, and only the missing one for
    // `b` is filled in.
    const given = { stepId: 'b', time: 1, waited: { a: 1 } };
    expect(momentWithWaits(scene, seconds, given).waited).toEqual({ a: 1, b: 3 });
    // A running moment at the end of `b` doesn't count as over, so `b` gets no wait.
    expect(momentWithWaits(scene, seconds, { stepId: 'b', time: 1, running: true }).waited).toEqual({ a: 2 });
  });
});

describe('frameFittedLoopPeriod', () => {
  const rest = { frameRate: 30, longest: 60 };

  it('repeats in whole frames', () => {
    const fitted = (loops: number[], followed: number[] = [], others: number[] = []) =>
      frameFittedLoopPeriod({ loops, followed, others }, rest);
    // Shorter than a frame, so it becomes one whole frame of 1/30 second, rounded to the
    // microsecond.
    expect(fitted([0.01])).toBe(0.033333);
    // At 30 frames per second these are 30 and 36 frames, which meet after 180, or 6 seconds.
    expect(fitted([1], [], [1.2])).toBe(6);
    expect(fitted([1], [Math.PI])).toBeUndefined();
    expect(fitted([], [], [0.7, 0.9])).toBe(6.3);
  });
});

it('leaves a slide by itself after its clicks, the first of which waits for the transition', () => {
  const departs = { delay: 3 };
  // The transition of 0.5, the clicks of 1 and 2 and the delay of 3 add up to 6.5.
  expect(departureSchedule([1, 2], { incoming: { seconds: 0.5 }, departs })).toEqual({
    starts: [0, 0.5, 1.5],
    at: 6.5,
  });
  // While scrolling, the click runs during the entry and ends at 1, but the transition lasts until
  // 2, and the delay counts from there.
  expect(departureSchedule([1], { incoming: { seconds: 2, scroll: true }, departs })).toEqual({
    starts: [0, 0],
    at: 5,
  });
  expect(departureSchedule([1], {})).toBeUndefined();
});

describe('scene3dMotionPlan', () => {
  it('has a motion for each click that does something in the 3D layer', () => {
    const steps = [
      step('flat', { curves: [move('box', 'opacity', 1)] }),
      step('turn', { minDuration: 3, curves: [move('robot', 'position.x', 1.2)] }),
      step('round', { loopStart: 0, curves: [move('robot', 'position.x', 2)] }),
      step('end', { curves: [move('box', 'opacity', 1)] }),
      step('last'),
    ];
    const plan = scene3dMotionPlan(input(steps, { scene3d: new Set(['robot']) }));
    // `flat` and `last` get no motion. `end` moves just the box too, yet has one, as it follows
    // the looping `round`.
    expect(plan.motions.map(({ id }) => id)).toEqual(['entry', 'turn', 'round', 'end']);
    // The robot's curve counts here, not the `minDuration` of 3.
    expect(plan.motions[1]!.seconds).toBe(1.2);
    expect(plan.motions[2]!.tail).toEqual({ kind: 'loop', period: 2 });
    // The entry has the first place, so a click's number stands one place further on than in
    // `keyNames`, which starts with `flat`.
    expect(plan.stepMotions).toEqual([0, null, 1, 2, 3, null]);
    expect(plan.keyNames).toEqual(['~0', '1', '2', '~2', '~2']);
    // `end` and `last` share the key name `~2`, so their waits of 2 and 1 are added up to 3.
    const moment = { stepId: 'turn', waited: { last: 1, end: 2, turn: 1 } };
    expect(motionKeyJson(plan, moment)).toBe('{"stepId":"1","waited":{"1":1,"~2":3}}');
  });
});
