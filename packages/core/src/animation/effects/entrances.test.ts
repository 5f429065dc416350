/*
 * Checks, on small hand-built slides, how entrances and exits are told apart by the values that
 * steps leave behind. `card` sits inside `group`, and both start at opacity 0, so a curve to 1
 * brings an object in and a curve to 0 takes it out. Step order and `start` then decide which
 * entrances an exit meets.
 */
import { describe, expect, it } from 'vitest';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type { AnimationValue, AuthoredSlide, PresentationStep } from '../records.ts';
import {
  exitJoinsEntranceFindings,
  initialValuesTakenWithSteps,
  stepEntranceCurves,
  stepsLiftedAfterPrevious,
} from './entrances.ts';

const objects = [
  { id: 'group', type: 'group' },
  { id: 'card', type: 'shape', parent: 'group' },
  { id: 'other', type: 'shape' },
] as unknown as ObjectRecord[];

const target = (objectId: string, parameter = 'opacity') => ({ objectId, parameter });

function step(
  id: string,
  objectId: string,
  value: AnimationValue,
  start?: PresentationStep['start'],
): PresentationStep {
  // With its only keyframe at time 1, a step states no value for its own start, so what came
  // before decides whether the object enters or leaves.
  const curves = [{ target: target(objectId), keyframes: [{ id: 'k1', time: 1, value }] }];
  return { id, minDuration: 0, curves, ...(start && { start }) };
}

/**
 * Tests below pick these by index: 0 is the card, 1 the group.
 */
const hidden = [
  { target: target('card'), value: 0 },
  { target: target('group'), value: 0 },
];

function slide(...steps: PresentationStep[]): AuthoredSlide {
  return { objects, initial: hidden, steps };
}

describe('exits that join entrances', () => {
  it.each([
    ['the object itself', [step('in', 'card', 1), step('out', 'card', 0, 'with-previous')], ['in']],
    ['a later start', [step('in', 'card', 1), step('out', 'card', 0, 'after-previous')], undefined],
    ['another object', [step('in', 'card', 1), step('out', 'other', 0, 'with-previous')], undefined],
  ] as const)('finds them for %s', (_, steps, entrances) => {
    const found = exitJoinsEntranceFindings(slide(...steps));
    expect(found.map((each) => each.entrances)).toEqual(entrances ? [entrances] : []);
  });

  it('counts a group that came in with its member still there', () => {
    const steps = [step('in', 'group', 1), step('out', 'card', 0, 'with-previous')];
    // Only the group starts hidden. Were the card at 0 as well, its exit would change nothing and
    // not count.
    const found = exitJoinsEntranceFindings({ objects, initial: [hidden[1]!], steps });
    expect(found).toMatchObject([{ issue: { stepId: 'out', objectId: 'card' }, entrances: ['in'] }]);
  });

  it('lifts only the steps that an edit made clash', () => {
    const before = [step('in', 'card', 1), step('out', 'card', 0, 'with-previous')];
    const again = [step('again', 'card', 1, 'after-previous'), step('gone', 'card', 0, 'with-previous')];
    // The pair of `out` and `in` was there before, so it stays. `gone` newly meets `again`, and
    // one lift to `after-previous` separates them.
    expect(stepsLiftedAfterPrevious(slide(...before), slide(...before, ...again), objects)).toEqual(['gone']);
  });
});

it('names the curves that bring an object in, unless it stays hidden', () => {
  const enter = step('in', 'card', 1);
  expect(stepEntranceCurves(slide(step('first', 'group', 1), enter), enter, 'card')).toEqual(enter.curves);
  // The card reaches 1, but its group is still at 0.
  expect(stepEntranceCurves(slide(enter), enter, 'card')).toEqual([]);
});

it('takes initial values along that no other step needs', () => {
  const taken = (...remaining: PresentationStep[]) =>
    initialValuesTakenWithSteps({ objects }, hidden, [step('in', 'card', 1)], remaining);
  expect(taken()).toEqual([hidden[0]]);
  expect(taken(step('rest', 'card', 0))).toEqual([hidden[0]]);
  // A remaining curve to 1 needs the hidden start to come from; one to 0 hides the card anyway.
  expect(taken(step('rest', 'card', 1))).toEqual([]);
});
