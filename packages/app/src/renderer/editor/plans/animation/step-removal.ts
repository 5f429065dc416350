/**
 * Steps that go, and steps that change places. The steps of one click follow its first one: when that goes, the next
 * takes over its start, or it would play with the click before, or without any.
 */
import type { PresentationStep } from '@velmora/core/animation/records';
import { presentationStepJoinsClick } from '@velmora/core/animation/steps/clicks';
import { joinOperations, type OperationOf, type OperationRecord } from '@velmora/core/edits/operations';

type StepUpdate = OperationOf<'updateStep'>;
/** What an edit changes in a step; null takes an entry out. */
export type StepChange = Omit<StepUpdate, 'type' | 'slideId'>;

type NewStart = NonNullable<PresentationStep['start']> | null;

interface SteppedSlide {
  readonly id: string;
  /** As their author wrote them. */
  readonly steps: readonly PresentationStep[];
}

/** The steps that the changes leave without anything that plays. */
export function emptiedSteps({ steps }: SteppedSlide, changes: readonly StepChange[]): readonly string[] {
  const byStep = new Map(changes.map((change) => [change.stepId, change]));
  return steps.flatMap((step) => {
    const change = byStep.get(step.id);
    return change && isEmptied(step, change) ? [step.id] : [];
  });
}

function isEmptied(
  { curves, cues = [], effects = [] }: PresentationStep,
  { keyframes = {}, cues: cued = {}, effects: played = {} }: StepChange,
): boolean {
  const addsNothing = [keyframes, cued, played].every((entries) => Object.values(entries).every((entry) => !entry));
  return (
    addsNothing &&
    curves.every((curve) => curve.keyframes.every(({ id }) => Object.hasOwn(keyframes, id))) &&
    cues.every(({ id }) => Object.hasOwn(cued, id)) &&
    effects.every(({ objectId }) => Object.hasOwn(played, objectId))
  );
}

/** Takes steps out, and makes the changes of those that stay. */
export function removeSteps(
  { id: slideId, steps }: SteppedSlide,
  stepIds: readonly string[],
  changes: readonly StepChange[] = [],
): readonly OperationRecord[] {
  const gone = new Set(stepIds);
  const starts = startsHandedOn(steps, (id) => gone.has(id));
  const updates = new Map(changes.filter(({ stepId }) => !gone.has(stepId)).map((change) => [change.stepId, change]));
  for (const [stepId, start] of starts) updates.set(stepId, { start, ...updates.get(stepId), stepId });
  return [
    ...Array.from(updates.values(), (change): StepUpdate => ({ type: 'updateStep', slideId, ...change })),
    ...(gone.size > 0 ? [{ type: 'deleteSteps', slideId, stepIds: [...gone] } as const] : []),
  ];
}

/** @param order the ids of all steps, with those that were moved at their new places */
export function moveSteps(
  { id: slideId, steps }: SteppedSlide,
  order: readonly string[],
  movedIds: readonly string[],
): OperationRecord | null {
  const moved = new Set(movedIds);
  const starts = startsHandedOn(steps, (id) => moved.has(id));
  const first = steps.find(({ id }) => id === order[0]);
  // Only the slide's first step can say that nobody has to click.
  if (first && first !== steps[0] && first.start !== undefined && !starts.has(first.id)) starts.set(first.id, null);
  return joinOperations([
    ...Array.from(starts, ([stepId, start]): StepUpdate => ({ type: 'updateStep', slideId, stepId, start })),
    { type: 'reorderSteps', slideId, order },
  ]);
}

/** By the id of the step that leads its click from now on. */
function startsHandedOn(
  steps: readonly PresentationStep[],
  leaves: (stepId: string) => boolean,
): Map<string, NewStart> {
  const starts = new Map<string, NewStart>();
  let [lead, isLed]: [PresentationStep | undefined, boolean] = [undefined, false];
  for (const [index, step] of steps.entries()) {
    if (!presentationStepJoinsClick(steps, index)) [lead, isLed] = [step, false];
    if (isLed || leaves(step.id)) continue;
    isLed = true;
    if (step !== lead) starts.set(step.id, lead!.start ?? null);
  }
  return starts;
}
