/*
 * Samples a slide with a single model at chosen moments and checks which Action it shows, how far
 * that Action has got and which way the model faces. Small builders make the cues and moving
 * steps; each test passes its authored steps through `sampleSlide`, so timing, merging into clicks
 * and clip selection all run together.
 */
import { expect, it } from 'vitest';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type { AnimationMoment, ClipCue, PresentationStep } from '../records.ts';
import { sampleSlide } from './sample-slide.ts';

const robot = { id: 'robot', type: 'model', position: { x: 0, y: 0, z: 0 } } as ObjectRecord;

/**
 * The id serves as both the cue's id and the Action's name, so expected poses can name the cue.
 */
function clip(id: string, time: number, rest: Partial<ClipCue> = {}) {
  return { id, time, cue: { type: 'clip', object: 'robot', action: id, ...rest } as const };
}

function walk(id: string, value: object, rest: Partial<PresentationStep> = {}): PresentationStep {
  // A straight path leaves the way unchanged; it is there for `orient`, which turns the model.
  const path = { geometry: 'M0 0 L1 0', orient: true as const };
  const target = { objectId: 'robot', parameter: 'position.xyz' };
  return { id, minDuration: 0, curves: [{ target, keyframes: [{ id: 'k', time: 2, value, path }] }], ...rest };
}

function posed(steps: readonly PresentationStep[], moment: AnimationMoment): Readonly<Record<string, unknown>> {
  const [object] = sampleSlide({ objects: [robot] }, { steps }, moment, { context: { unitScale: 0.01 } }).objects;
  return object as unknown as Readonly<Record<string, unknown>>;
}

it('takes a step for each stretch of its way, and turns to where it goes', () => {
  const steps = [
    walk('a', { x: 500, y: 0, z: 0 }, { cues: [clip('walk', 0, { loop: 'repeat', stride: 2 })] }),
    walk('b', { x: 500, y: 0, z: 100 }),
  ];
  const moments: AnimationMoment[] = [
    { stepId: 'a', time: 1 },
    { stepId: 'a', time: 2 },
    { stepId: 'b', time: 2 },
  ];
  const looks = moments.map((moment) => posed(steps, moment));
  const cycles = looks.map(({ actionPose }) => (actionPose as { cycles: number }).cycles);
  // With 0.01 as unit scale, 500 becomes 5 and a stride of 2 gives 2.5 cycles, half of that at 1
  // s. Click `b` has no cue, yet its 100 adds 0.5 to the walk begun in `a`.
  for (const [index, expected] of [1.25, 2.5, 3].entries()) expect(cycles[index]).toBeCloseTo(expected);
  const turns = looks.map(({ rotation }) => (rotation as { y: number } | undefined)?.y ?? 0);
  for (const [index, expected] of [90, 90, 0].entries()) expect(turns[index]).toBeCloseTo(expected);
});

it('begins with its first Action, and lays later ones over those before them', () => {
  const steps: PresentationStep[] = [
    { id: 'a', minDuration: 1, curves: [] },
    { id: 'b', minDuration: 4, curves: [], cues: [clip('sit', 1), clip('wave', 2, { blendIn: 1, clipScale: 2 })] },
  ];
  const pose = (stepId: string | null, time: number) => posed(steps, { stepId, time }).actionPose;
  expect(pose(null, 0)).toEqual({ action: 'sit', elapsed: 0 });
  // `wave` began 0.5 s ago: halved by `clipScale` for its elapsed time, but not for its blend.
  expect(pose('b', 2.5)).toEqual({ action: 'wave', elapsed: 0.25, blend: 0.5, under: { action: 'sit', elapsed: 1.5 } });
  // The blend is over after 1 s, so `sit` is covered and drops out.
  expect(pose('b', 4)).toEqual({ action: 'wave', elapsed: 1 });
});

it('plays no Action at the end of a step that the one after it starts', () => {
  const steps: PresentationStep[] = [
    { id: 'a', minDuration: 1, curves: [], cues: [clip('sit', 0)] },
    { id: 'b', minDuration: 1, curves: [], cues: [clip('wave', 0)], start: 'after-previous' },
  ];
  // Both steps share one click, and `wave` starts at this very second; `ended` keeps the moment
  // with `a`.
  expect(posed(steps, { stepId: 'a', time: 1, ended: true }).actionPose).toEqual({ action: 'sit', elapsed: 1 });
});
