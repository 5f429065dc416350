/*
 * Checks where a slide stands between clicks and which moment of its animation it shows there. The
 * helper `waits` puts partial steps on a slide with one box, names them `s0`, `s1` and so on by
 * place, and hands the result to `slideWaits`. The tests compare slide times, which add up from
 * item to item, and ask `momentAt(0)` for the moment at which everything has just settled.
 */
import { expect, test } from 'vitest';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type { PresentationStep, TimingInput } from '../records.ts';
import { NO_ACTIONS } from '../steps/action-lengths.ts';
import { REST_LOOP } from './loop-fitting.ts';
import { slideWaits } from './slide-waits.ts';

const box = { id: 'box', type: 'shape', frame: { x: 0, y: 0, width: 10, height: 10 } } as unknown as ObjectRecord;

function waits(steps: readonly Partial<PresentationStep>[], more: Partial<TimingInput> & { autoStart?: true } = {}) {
  // `autoStart` belongs to the animation and the other fields to the input itself, so it is split
  // off before `rest` is spread.
  const { autoStart, ...rest } = more;
  const clicks = steps.map((step, place) => ({ id: `s${place}`, minDuration: 0, curves: [], ...step }));
  const animation = { steps: clicks, ...(autoStart && { autoStart }) };
  const shared = { objects: [box], actions: NO_ACTIONS, action: () => undefined, restLoop: REST_LOOP };
  return slideWaits({ ...shared, animation, ...rest });
}

test('a slide waits after its entry and after each click', () => {
  const [entered, first, last] = waits([{ minDuration: 1 }, { minDuration: 0.5 }], { transition: { seconds: 0.25 } });
  expect([entered, first, last]).toMatchObject([
    { afterClickStepId: null, beforeClickStepId: 's0', slideTime: 0.25, motion: 'still' },
    { afterClickStepId: 's0', beforeClickStepId: 's1', slideTime: 1.25 },
    { afterClickStepId: 's1', beforeClickStepId: null, slideTime: 1.75 },
  ]);
  expect([entered!.momentAt(0), first!.momentAt(0)]).toMatchObject([{ stepId: null }, { stepId: 's0', time: 1 }]);
});

test('a first click that plays by itself waits for the transition', () => {
  // The plan has a single item of 3 seconds here: 1 of transition and 2 of click. The wait at 1
  // comes from the click's `at` and is put before that item's own.
  const found = waits([{ minDuration: 2 }], { autoStart: true, transition: { seconds: 1 } });
  expect(found).toMatchObject([
    { afterClickStepId: null, beforeClickStepId: 's0', slideTime: 1, motion: 'still' },
    { afterClickStepId: 's0', beforeClickStepId: null, slideTime: 3 },
  ]);
  expect(found[0]!.momentAt(0)).toEqual({ stepId: null, time: 0 });
});
