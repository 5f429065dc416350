/*
 * Checks what a slide's objects hold at a given step and second, both through whole-slide samples
 * and through the step-by-step walk that effects use while they become curves. The helpers build
 * short animations from `box`, whose frame starts at 0, 0, so expected numbers can be worked out
 * by linear interpolation from a target's previous value. `samples` fixes the slide and animation
 * once and hands back a function of step and time. Identity checks with `toBe` depend on that
 * sharing, and on the one `context` record used throughout.
 */
import { describe, expect, it } from 'vitest';
import type { FramedObject, ObjectRecord } from '../../objects/records/object-record.ts';
import { playableAnimation } from '../effects/expansion.ts';
import type { AnimationCurve, AnimationKeyframe, AnimationMoment, EffectKind, PresentationStep } from '../records.ts';
import { sampleSlide, type SampledSlide, type SamplingOptions } from './sample-slide.ts';
import { stepSampler } from './step-values.ts';

const context = { size: { width: 1920, height: 1080 } };
const box = {
  id: 'box',
  type: 'shape',
  shapeType: 'rectangle',
  frame: { x: 0, y: 0, width: 100, height: 50 },
} as ObjectRecord;

/**
 * Only the first dot separates the object from its parameter: 'box.frame.x' becomes object 'box'
 * and parameter 'frame.x'. A keyframe that names no value gets 0, and one that names its own id
 * keeps it, because the spread comes last.
 */
function curve(target: string, ...keyframes: (Partial<AnimationKeyframe> & { time: number })[]): AnimationCurve {
  const [objectId, ...path] = target.split('.');
  return {
    target: { objectId: objectId!, parameter: path.join('.') },
    keyframes: keyframes.map((keyframe, index) => ({ id: `k${index}`, value: 0, ...keyframe })),
  };
}

function step(id: string, curves: AnimationCurve[], rest: Partial<PresentationStep> = {}): PresentationStep {
  return { id, minDuration: 0, curves, ...rest };
}

/**
 * The slide and animation records are made here and not in the returned function, so that repeated
 * moments can reuse what was kept for them.
 */
function samples(objects: readonly ObjectRecord[], steps: readonly PresentationStep[], initial = {}) {
  const slide: SampledSlide = { objects };
  const animation = { steps, ...initial };
  return (stepId: string | null, time: number, more: Partial<AnimationMoment> & Partial<SamplingOptions> = {}) => {
    // `travel` belongs to the sampling options, while everything else, such as `running` or
    // `ended`, is part of the moment.
    const { travel, ...moment } = more;
    return sampleSlide(slide, animation, { stepId, time, ...moment }, { context, travel });
  };
}

describe('sampleSlide', () => {
  it('brings an object in at its click, and keeps it as its author made it from then on', () => {
    // With a single keyframe the curve runs from what the target held before, here the initial 0.
    // Halfway to second 1 it is therefore at 0.4.
    const fade = curve('box.opacity', { time: 1, value: 0.8 });
    const sampled = samples([box], [step('a', []), step('b', [fade]), step('c', [])], {
      initial: [{ target: fade.target, value: 0 }],
    });
    const opacity = (id: string | null, time: number) => sampled(id, time).value(fade.target);
    // Before step b the initial 0 holds, even a second into step a. Long after the curve's end,
    // and in step c, which has no curves, its last value 0.8 stays.
    expect([opacity(null, 0), opacity('a', 1), opacity('b', 0.5), opacity('b', 9), opacity('c', 0)]).toEqual([
      0, 0, 0.4, 0.8, 0.8,
    ]);
    expect(sampled('c', 0).objects[0]).toMatchObject({ opacity: 0.8 });
  });

  it('refuses moments that no slide has', () => {
    const sampled = samples([box], []);
    // Time is checked even where there is no step; the smallest negative value here is a single
    // microsecond.
    for (const time of [-0.000001, NaN, Infinity]) {
      expect(() => sampled(null, time)).toThrow('Animation sample time must be finite nonnegative seconds');
    }
    expect(() => sampled('gone', 0)).toThrow('Unknown animation step "gone"');
  });

  it('gives the very objects back that nothing moves', () => {
    const other = { ...box, id: 'other' };
    const sampled = samples([box, other], [step('a', [curve('box.opacity', { time: 1, value: 0 })])]);
    const [first, second] = [sampled('a', 0.2), sampled('a', 0.4)];
    expect(first.objects[1]).toBe(other);
    // Opacity is on its way from 1 to 0, at 0.8 and then 0.6, so the two records must differ.
    expect(second.objects[0]).not.toBe(first.objects[0]);
    // Both moments lie after the curve's end at second 1. The states are the same, so the record
    // must be the same one and not merely an equal one.
    expect(sampled('a', 2).objects[0]).toBe(sampled('a', 3).objects[0]);
    expect(samples([box], [])(null, 0).painted).toEqual([box]);
  });

  it('starts a curve from what an earlier step of its click has made of the target by then', () => {
    const sampled = samples(
      [box],
      [
        step('a', [curve('box.frame.x', { time: 2, value: 100 })]),
        step('b', [curve('box.frame.x', { start: 1, time: 2, value: 0 })], { start: 'with-previous' }),
      ],
    );
    // Step a alone gives 25 at 0.5 and 50 at 1. There the later curve takes over from 50, not from
    // the 0 that x had as the click began: halfway through its second it is at 25, and at 2 it
    // reaches 0.
    const x = (time: number) => sampled('a', time).value({ objectId: 'box', parameter: 'frame.x' });
    expect([x(0.5), x(1), x(1.5), x(2)]).toEqual([25, 50, 25, 0]);
  });

  it('brings an object back that appears at the very end of the click in which it has left', () => {
    const visible = (value: boolean) => curve('box.visible', { time: 0, value });
    // `minDuration` makes step a last a second although its keyframe is at 0. Step b then begins
    // at second 1 of the click, with its keyframe on the very last moment of it, which must still
    // count.
    const steps = [
      step('a', [visible(false)], { minDuration: 1 }),
      step('b', [visible(true)], { start: 'after-previous' }),
    ];
    const sampled = samples([box], [...steps, step('c', [])]);
    expect([sampled('a', 0.5), sampled('b', 0), sampled('c', 0)].map(({ visible: seen }) => seen.get('box'))).toEqual([
      false,
      true,
      true,
    ]);
  });

  it('ends a step before the one that comes after it, and with those that start with it', () => {
    const appear = (id: string) => curve(`${id}.visible`, { time: 0, value: true });
    const objects = ['one', 'two', 'three'].map((id) => ({ ...box, id }));
    const steps = [
      step('a', [appear('one')]),
      step('b', [appear('two')], { start: 'with-previous' }),
      step('c', [appear('three')], { start: 'after-previous' }),
    ];
    // All three start hidden, so a true value can only come from a step that has been played.
    const initial = objects.map(({ id }) => ({ target: { objectId: id, parameter: 'visible' }, value: false }));
    const sampled = samples(objects, steps, { initial });
    // None of these steps takes any time, so time alone cannot tell them apart: a, b and c all
    // fall on second 0. `ended` is what holds back the step that comes after.
    const seen = (id: string, ended?: true) => [...sampled(id, 0, { ...(ended && { ended }) }).visible.values()];
    expect([seen('a', true), seen('b', true)]).toEqual([
      [true, true, false],
      [true, true, false],
    ]);
    // Without `ended`, step a at 0 already shows all three, since step c begins at that same
    // second.
    expect([seen('c', true), seen('a')]).toEqual([
      [true, true, true],
      [true, true, true],
    ]);
  });

  it('repeats a step, and then what it repeats while the show waits', () => {
    const move = curve('box.frame.x', { time: 0, value: 0 }, { time: 3, value: 300 });
    const sampled = samples([box], [step('a', [move], { repeatCount: 2, loopStart: 1 })]);
    const x = (time: number, running?: true) =>
      sampled('a', time, { ...(running && { running }) }).value({ objectId: 'box', parameter: 'frame.x' });
    // One pass takes 3 seconds and moves x by 100 a second. Second 3.5 is 0.5 into the second
    // pass, giving 50, and both passes are over at 6. While the show runs on, the stretch from 1
    // to 3 repeats: 6.5 is 0.5 into it, so 1.5 in the pass, giving 150, and 8.5 is the same place
    // one round later.
    expect([x(3.5), x(6), x(7), x(6.5, true), x(8.5, true)]).toEqual([50, 300, 300, 150, 150]);
  });

  it('lets steps of one click loop each for itself', () => {
    const sampled = samples(
      [box, { ...box, id: 'other' }],
      [
        step('a', [curve('box.frame.x', { time: 2, value: 200 })], { loopStart: 0 }),
        step('b', [curve('other.frame.x', { time: 3, value: 300 })], { start: 'with-previous', loopStart: 0 }),
      ],
    );
    // Step a goes round every 2 seconds and step b every 3. Second 5 is thus 1 second into a round
    // of the first, x 100, and 2 seconds into a round of the second, x 200. A shared loop would
    // not give both.
    const { objects } = sampled('a', 5, { running: true });
    expect(objects).toMatchObject([{ frame: { x: 100 } }, { frame: { x: 200 } }]);
    // Settled travel leaves the looping out, so each object stands where its curve ends.
    expect(sampled('a', 5, { travel: 'settled' }).objects).toMatchObject([
      { frame: { x: 200 } },
      { frame: { x: 300 } },
    ]);
  });

  it('turns an object along its path, and leaves it turned', () => {
    const path = { geometry: 'M0 0 L0.5 0.5 L1 0', orient: true as const };
    const move = curve('box.frame.position', { time: 2, value: { x: 100, y: 0 }, path });
    const sampled = samples([box], [step('a', [move]), step('b', [curve('box.opacity', { time: 1 })])]);
    // The path is stretched over the 100 units of travel, with its peak at 50, 50. A quarter of
    // the way is the middle of the first leg, at 25, 25 and heading 45 degrees; the second leg
    // heads the other way, at -45.
    expect(sampled('a', 0.5).objects).toMatchObject([{ frame: { x: 25, y: 25 }, rotation: 45 }]);
    expect(sampled('a', 1.5).facing.get('box')).toBeCloseTo(-45);
    expect(sampled('a', 2).facing.get('box')).toBeCloseTo(-45);
    // Step b has no path of its own, so position and turn are both carried over from the click
    // before. The opacity of 0 is the value that `curve` fills in.
    expect(sampled('b', 1).objects[0]).toMatchObject({ frame: { x: 100, y: 0 }, opacity: 0 });
    expect(sampled('b', 1).facing.get('box')).toBeCloseTo(-45);
  });

  it('moves everything in a group as one, about a point that stays', () => {
    const group = { id: 'group', type: 'group' } as ObjectRecord;
    const member = { ...box, parent: 'group' } as ObjectRecord;
    const moves = [
      curve('group.rotation', { time: 1, value: 90 }),
      curve('group.scale', { time: 1, value: 2 }),
      curve('group.translation.x', { time: 1, value: 10 }),
    ];
    const sampled = samples([group, member], [step('a', moves)])('a', 1);
    // The only member spans 100 by 50, which puts the group's centre at 50, 25. Rotation and scale
    // work about that point, and the translation of 10 is not scaled with them.
    expect(sampled.groupPoses).toMatchObject([{ id: 'group', center: { x: 50, y: 25 }, x: 10, y: 0, angle: 90, k: 2 }]);
    // The member shares its centre with the group, so turning and growing leave its frame in place
    // and only the translation shifts it. The growth goes into `scale`, not into the frame's size.
    expect(sampled.objects[1]).toMatchObject({ frame: { x: 10, y: 0 }, rotation: 90, scale: { x: 2, y: 2 } });
  });

  it('hides what is out of sight, and moves lines by their ends', () => {
    const line = { id: 'line', type: 'line', start: { x: 0, y: 0 }, end: { x: 10, y: 0 } } as ObjectRecord;
    const initial = [
      { target: { objectId: 'box', parameter: 'visible' }, value: false },
      { target: { objectId: 'line', parameter: 'translation.y' }, value: 5 },
    ];
    // With no steps at all, initial values must still be written in. Hiding marks the record, and
    // a translation shifts both ends of a line, as it has no frame to move.
    const { objects, visible } = samples([box, line], [], { initial })(null, 0);
    expect(visible.get('box')).toBe(false);
    expect(objects).toMatchObject([{ visible: false }, { start: { x: 0, y: 5 }, end: { x: 10, y: 5 } }]);
  });
});

describe('cued paragraphs', () => {
  const text = {
    id: 'text',
    type: 'text',
    frame: { x: 0, y: 0, width: 100, height: 100 },
    text: 'First\n\n- Second <!-- id: b -->\n  - Third\n- Fourth <!-- id: d -->',
    enter: { basedOn: 'paragraph', delivery: 'by-paragraph', duration: 0.5, spread: 3, progress: 1, from: {} },
  } as unknown as ObjectRecord;
  const cue = (id: string, time: number, paragraph: string) => ({
    id,
    time,
    cue: { type: 'paragraph', object: 'text', paragraph } as const,
  });
  const sampled = samples([text], [step('a', [], { cues: [cue('b', 1, 'b'), cue('d', 2, 'd')] })]);
  // Paragraph numbers count the lines of the text, the blank one included: First is 0, Second 2,
  // Third 3 and Fourth 4. First comes before any cue and never waits. Third is nested in Second
  // and comes with it, entering from second 1 to 1.5.
  it.each([
    [0, { paragraphsAhead: [2, 3, 4] }],
    [1.2, { paragraphsAhead: [4], paragraphEnters: [{ paragraph: 2, nested: [3] }] }],
    [1.5, { paragraphsAhead: [4] }],
  ])('stand ahead, come in and stay: after %s seconds', (time, look) => {
    const [object] = sampled('a', time).objects;
    expect(object).toMatchObject(look);
    // `toMatchObject` lets additional properties pass, so a finished entrance has to be ruled out
    // separately.
    if (!('paragraphEnters' in look)) expect(object).not.toHaveProperty('paragraphEnters');
  });

  it('stand ahead at the end of a step when the one that comes after it brings them in', () => {
    const next = step('next', [], { start: 'after-previous', cues: [cue('d', 0, 'd')] });
    const ended = samples([text], [step('a', [], { cues: [cue('b', 0, 'b')] }), next])('a', 0.5, { ended: true });
    expect(ended.objects[0]).toMatchObject({ paragraphsAhead: [4] });
  });
});

describe('stepSampler', () => {
  it('tells what targets hold as steps begin that are still being made', () => {
    const steps = [
      step('a', [curve('box.frame.x', { time: 2, value: 100 })]),
      step('b', [], { start: 'with-previous' }),
      step('c', []),
    ];
    const sampler = stepSampler(context)({ objects: [box], steps });
    const x = { objectId: 'box', parameter: 'frame.x' };
    // Asking about step b plays only the steps before it. A quarter of the way through step a's 2
    // seconds, x is at 25.
    expect(sampler.inClick('b', 0.5)!.value(x)).toBe(25);
    // The sampler holds on to this very array, so a step may be replaced as long as the walk has
    // not taken it. The walk only goes forward: once step c has been asked about, step b would
    // yield undefined.
    steps[1] = step('b', [curve('box.opacity', { time: 1, value: 0.5 })], { start: 'with-previous' });
    const last = sampler.sample('c')!;
    // Step c starts a click of its own, so both earlier steps count as finished, and the opacity
    // proves that the replaced step was read.
    expect([last.value(x), last.value({ ...x, parameter: 'opacity' })]).toEqual([100, 0.5]);
  });

  it.each([
    ['rise', 'bounce'],
    ['scale', 'pulse'],
    ['fade', 'blink'],
  ])('lets an object that comes in with %s and %s at once end up in its place', (enter, emphasis) => {
    const played = (id: string, kind: EffectKind, effect: string): PresentationStep => ({
      ...step(id, []),
      ...(id === 'b' && { start: 'with-previous' }),
      effects: [{ objectId: 'box', kind, effect, duration: 1 }],
    });
    const steps = [played('a', 'enter', enter), played('b', 'emphasis', emphasis), step('c', [])];
    // The second effect is expanded against the first one's curves through the step sampler, so
    // that the two can overlap on the same targets.
    const playing = playableAnimation({ objects: [box], steps }, { ...context, stepSampler: stepSampler(context) });
    const [seen] = samples([box], playing.steps, { initial: playing.initial })('c', 0).objects;
    // A record may leave out opacity or scale, and then counts as fully opaque and unscaled.
    const { opacity = 1, scale = { x: 1, y: 1 }, frame } = seen as FramedObject;
    // Spreading the frame into its own expectation leaves only x and y to be compared.
    expect({ opacity, scale, frame }).toEqual({ opacity: 1, scale: { x: 1, y: 1 }, frame: { ...frame, x: 0, y: 0 } });
  });
});
