/*
 * Covers how the steps of a slide get their lengths, join into clicks and report their cues as
 * time passes. Timing comes first: it gives each step its `pass`, the seconds of one play, and the
 * merging of steps into a click builds on that result. Later cases take ready steps or curves and
 * check single transformations, such as splitting a point into axes or keeping a loop in its
 * place. Small builders make the steps, so that nearly every expected number is a sum of the times
 * given in the test.
 */
import { describe, expect, it } from 'vitest';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type { ClipCue, PresentationStep } from '../records.ts';
import { actionLengthsRecord } from './action-lengths.ts';
import { playedPresentationAnimation, repeatCountProblems, timedPresentationAnimation } from './clicks.ts';
import { presentationStepCueCrossings, presentationStepLatestCueCrossings } from './cue-crossings.ts';
import { presentationFollowedLoopStarts } from './loop-starts.ts';
import { presentationStepByComponents } from './point-curves.ts';
import { shownPresentationAnimation } from './shown-steps.ts';

const cue = (id: string, time: number) => ({ id, time, cue: { type: 'play', object: 'film' } }) as const;
/**
 * Its single keyframe is also its end, so `time` decides how long a step with this curve lasts.
 */
const fade = (time: number, objectId = 'card') => ({
  target: { objectId, parameter: 'opacity' },
  keyframes: [{ id: 'k1', time, value: 1 }],
});

/**
 * With `minDuration` at 0 the length comes from the curve, unless `rest` brings cues or other
 * values that last longer.
 */
function step(id: string, seconds: number, rest: Partial<PresentationStep> = {}): PresentationStep {
  return { id, minDuration: 0, curves: [fade(seconds)], ...rest };
}

function played(...steps: PresentationStep[]) {
  return playedPresentationAnimation(timedPresentationAnimation({ steps }, [])).steps;
}

describe('playedPresentationAnimation', () => {
  // 'after' begins at 1, when 'with' ends, and not at 2, when 'lead' does. It ends at 1 + 1 = 2,
  // so the whole click lasts 2 seconds. The nine plays of 'with' don't count: it is over at 1.
  it('lets a step follow the one just before it, however long an earlier one lasts', () => {
    const [click, ...others] = played(
      step('lead', 2, { cues: [cue('a', 0.5)] }),
      step('with', 1, { start: 'with-previous', repeatCount: 9 }),
      step('after', 1, { start: 'after-previous', cues: [cue('a', 0.25)] }),
    );
    expect(others).toEqual([]);
    expect(click).toMatchObject({ id: 'lead', minDuration: 2, pass: 2 });
    expect(
      click!.curves.map(({ member, from, until, keyframes }) => [member, from, until, keyframes[0]!.time]),
    ).toEqual([
      ['lead', undefined, undefined, 2],
      ['with', undefined, 1, 1],
      ['after', 1, undefined, 2],
    ]);
    // Both steps have a cue 'a', so the place of the step in the click goes before the id to keep
    // them apart, and `ids` keeps the originals. The second cue comes at 1 + 0.25 = 1.25.
    expect(click!.cues).toEqual([
      { ...cue('000.a', 0.5), ids: { stepId: 'lead', cueId: 'a' } },
      { ...cue('002.a', 1.25), ids: { stepId: 'after', cueId: 'a' } },
    ]);
  });

  it('leaves a click of one step as it is', () => {
    const alone = step('lead', 2, { start: 'after-previous', repeatCount: 3, loopStart: 1 });
    // A lone step keeps its repeats and loop, and its cues and curves get no member marks. Only
    // `start` goes, as there is nothing before it to follow.
    const { start: _start, ...rest } = alone;
    expect(played(alone)).toEqual([{ ...rest, pass: 2 }]);
  });

  it('makes a loop that of its click only when everything else has ended before it', () => {
    const looping = { start: 'after-previous', loopStart: 0.5 } as const;
    // 'loop' begins when 'lead' ends at 1, so its own loop start of 0.5 becomes 1.5 in the click.
    expect(played(step('lead', 1), step('loop', 2, looping))[0]).toMatchObject({ loopStart: 1.5, loopMember: 'loop' });

    // Now 'lead' loops as well and never ends before the other, so the click as a whole has no
    // loop and each curve carries its own: 0 to 1, and 1.5 to 1 + 2 = 3.
    const [apart] = played(step('lead', 1, { loopStart: 0 }), step('loop', 2, looping));
    expect(apart).not.toHaveProperty('loopStart');
    expect(apart!.curves).toMatchObject([
      { until: 1, playedLoop: { start: 0, end: 1 } },
      { until: 3, playedLoop: { start: 1.5, end: 3 } },
    ]);
  });
});

describe('timedPresentationAnimation', () => {
  it('waits for copies that follow later, for paragraphs that come in and for Actions', () => {
    const objects = [
      { id: 'group', type: 'group', repeater: { copies: 3, stagger: 0.5, staggerRandomness: 0 } },
      { id: 'card', type: 'shape', parent: 'group' },
      { id: 'text', type: 'text', enter: { delivery: 'by-paragraph', duration: 4 } },
    ] as unknown as ObjectRecord[];
    const clip = (id: string, time: number, rest: Partial<ClipCue> = {}) =>
      ({ id, time, cue: { type: 'clip', object: 'robot', action: '__proto__', ...rest } }) as const;
    const steps = [
      step('copies', 1),
      step('words', 1, { cues: [{ id: 'p', time: 1, cue: { type: 'paragraph', object: 'text', paragraph: 'abc' } }] }),
      step('walk', 1, { cues: [clip('a', 1, { clipScale: 2 })] }),
      step('endless', 1, {
        cues: [clip('a', 1, { loop: 'repeat' }), clip('b', 5, { clipTrim: { start: 1, end: 2 } })],
      }),
    ];
    // Parsed from JSON because an object literal would take `__proto__` as the prototype, while
    // here it must be an own key like the name of any Action.
    const lengths = JSON.parse('{ "robot": { "__proto__": 3 } }');
    const timed = timedPresentationAnimation({ steps }, objects, actionLengthsRecord(lengths));
    // The third copy starts 2 × 0.5 late, so 1 + 1 = 2. The paragraph comes in from 1 to 1 + 4 =
    // 5. The walk takes 1 + 3 × 2 = 7. The endless clip is cut at 5 by the second one, which plays
    // 2 - 1 = 1 second and ends at 6.
    expect(timed.steps.map(({ pass }) => pass)).toEqual([2, 5, 7, 6]);
  });

  it('repeats a step no longer than an animation can last', () => {
    const long = step('long', 5_000_000, { repeatCount: 1000 });
    // 858 plays take 4.29 billion seconds, and one more would be too long. The short step's 1000
    // plays fit, so it isn't reported.
    expect(repeatCountProblems({ steps: [long, step('short', 1, { repeatCount: 1000 })] }, [])).toMatchObject([
      { stepId: 'long', message: { values: { plays: 858 } } },
    ]);
  });
});

describe('cue crossings', () => {
  // The cue falls at 0.5, 2.5 and 4.5, once in each pass.
  const playing = { pass: 2, repeatCount: 3, cues: [cue('a', 0.5)] };
  const passes = (crossings: readonly { pass: number }[]) => crossings.map(({ pass }) => pass);

  it('tells each play of a cue, or only the last', () => {
    expect(passes(presentationStepCueCrossings(playing, 0, 6))).toEqual([0, 1, 2]);
    // The start of the span is left out and its end counts: 0.5 is not told again, 2.5 is. Spans
    // that follow one another therefore tell no cue twice.
    expect(passes(presentationStepCueCrossings(playing, 0.5, 2.5))).toEqual([1]);
    expect(passes(presentationStepLatestCueCrossings(playing, 0, 6))).toEqual([2]);
    expect(passes(presentationStepLatestCueCrossings(playing, 4.5, 6))).toEqual([]);
    // A step without length gives its cue once, at 0, despite the cue's time of 0.5 and the three
    // repeats.
    expect(passes(presentationStepCueCrossings({ ...playing, pass: 0 }, -1, 0))).toEqual([0]);
    expect(passes(presentationStepCueCrossings({ ...playing, pass: 0 }, 0, 1))).toEqual([]);
  });

  it('stays within bounds for a step that repeats billions of times', () => {
    // 4e9 plays of a millionth of a second fill 4000 seconds. Listing each would exhaust memory,
    // so the list is bounded but must still end with the last play, counted from 0.
    const flicker = { pass: 0.000001, repeatCount: 4e9, cues: [cue('a', 0)] };
    const crossings = presentationStepCueCrossings(flicker, 0, 4000);
    expect(crossings.length).toBeLessThan(20_000);
    expect(crossings.at(-1)!.pass).toBe(3_999_999_999);
    expect(passes(presentationStepLatestCueCrossings(flicker, 0, 4000))).toEqual([3_999_999_999]);
  });
});

it('keeps the length of a step whose object is hidden', () => {
  const hidden = step('hidden', 3);
  const other = { ...step('other', 1), curves: [fade(1, 'shown')] };
  const objects = [{ id: 'shown', type: 'shape' } as ObjectRecord];
  const { steps } = shownPresentationAnimation({ steps: [hidden, other] }, objects, actionLengthsRecord({}));
  // The curve goes with its object, which isn't in the list, and `minDuration` rises from 0 to 3
  // to hold the time it took.
  expect(steps).toEqual([{ id: 'hidden', minDuration: 3, curves: [] }, other]);
});

it('takes a point by its axes, and leaves out an axis that the point moves already', () => {
  const curve = (parameter: string, value: object | number) => ({
    target: { objectId: 'card', parameter },
    keyframes: [{ id: 'k1', time: 1, value }],
  });
  // Both curves move x. The point's 1 wins over the separate 5, which is dropped.
  const point = { curves: [curve('translation', { x: 1, y: 2 }), curve('translation.x', 5)] };
  expect(presentationStepByComponents(point).curves).toEqual([
    { ...curve('translation.x', 1), point: 'translation' },
    { ...curve('translation.y', 2), point: 'translation' },
  ]);
});

it('moves the loop of a curve to the keyframe that now starts where it did', () => {
  const curve = (...keyframes: { id: string; time: number; start?: number }[]) => ({
    target: { objectId: 'card', parameter: 'opacity' },
    keyframes: keyframes.map((keyframe) => ({ value: 1, ...keyframe })),
    loop: { mode: 'repeat', loopKeyframe: 'a' } as const,
  });
  // The loop begins where 'a' starts, at 1.
  const before = curve({ id: 'a', time: 2, start: 1 }, { id: 'b', time: 3 });
  const follow = (after: typeof before) => presentationFollowedLoopStarts([before], [after], new Set());
  const toB = [['card.opacity', { mode: 'repeat', loopKeyframe: 'b' }]];
  // 'b' starts at 1 now, so it takes over the loop, as it does below when 'a' is gone.
  expect(follow(curve({ id: 'a', time: 2, start: 1.5 }, { id: 'b', time: 3, start: 1 }))).toEqual(toB);
  expect(follow(curve({ id: 'b', time: 3 }))).toEqual(toB);
  // Here the time of 'a' has changed too, from 2 to 2.5, and the loop stays with it.
  expect(follow(curve({ id: 'a', time: 2.5, start: 1.5 }, { id: 'b', time: 3, start: 1 }))).toEqual([]);
});
