/** When a step starts, how often it plays, and where it loops: what depends on the steps beside it. */
import { exitJoinsEntranceFindings } from '@velmora/core/animation/effects/entrances';
import type { PresentationStep } from '@velmora/core/animation/records';
import { presentationStepSharesClick } from '@velmora/core/animation/steps/clicks';
import { loopsPastItsEnd } from '@velmora/core/animation/steps/loop-starts';
import { presentationStepReach, stepSurroundings } from '@velmora/core/animation/steps/step-reach';
import { wholeMicroseconds } from '@velmora/core/base/numbers/rounding';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { DrawnScene } from '../../../../session/submit-edit.ts';
import { stepName } from '../names.ts';
import type { StepAnswer } from './retime.ts';

/** Null takes it away: a step without a start waits for its click. */
export interface StepArrangement {
  /**
   * A field that is left out stays as it is, which is not the same as null: only the keys that are
   * present reach the operation.
   */
  readonly start?: NonNullable<PresentationStep['start']> | null;
  readonly repeatCount?: number | null;
  readonly loopStart?: number | null;
}

/**
 * Changes only the start and leaves the check against the neighbouring steps to arranged.
 */
export function setStepStart(
  slide: ResolvedSlide,
  stepId: string,
  start: NonNullable<PresentationStep['start']> | null,
  scene: DrawnScene,
): StepAnswer {
  const step = slide.steps.find(({ id }) => id === stepId);
  if (!step) return { operation: null, refusal: text.steps.refusals.startRemoved };
  // A step without a start and a start of null mean the same, so asking for a click where the step
  // already waits for one makes no operation.
  if ((step.start ?? null) === start) return { operation: null };
  return arranged(slide, stepId, { start }, scene);
}

export function repeatAndLoopEdit(
  slide: ResolvedSlide,
  stepId: string,
  change: Omit<StepArrangement, 'start'>,
  scene: DrawnScene,
): StepAnswer {
  const step = slide.steps.find(({ id }) => id === stepId);
  if (!step) return { operation: null, refusal: text.animation.refusals.stepRemovedBeforeTiming };
  const { loopStart } = change;
  // Only a number needs measuring, and 0 is one. Taking the loop away, or changing nothing but the
  // repeats, goes straight to the check.
  if (typeof loopStart !== 'number') return arranged(slide, stepId, change, scene);
  // What goes on longer than the step says can be looped, too: the step then lasts as long by itself.
  const at = wholeMicroseconds(loopStart);
  // The length is measured with the actions of the scene, isDropped without them. If the step
  // reaches 1 s without and 3 s with them, a loop at 2 s would be dropped, so minDuration becomes
  // 3 and holds the step open by itself. A loop at 3 s isn't before the end and gets no such help.
  const surroundings = stepSurroundings(slide.objects, slide.initial, scene.actions);
  const length = wholeMicroseconds(presentationStepReach(step, surroundings));
  const isDropped = loopsPastItsEnd({ ...step, loopStart: at }, stepSurroundings(slide.objects, slide.initial));
  const longer = isDropped && at < length ? { minDuration: length } : {};
  // The rounded loopStart has to come after the spread of change, which still holds the unrounded
  // one.
  return arranged(slide, stepId, { ...change, loopStart: at, ...longer }, scene);
}

function arranged(
  slide: ResolvedSlide,
  stepId: string,
  change: StepArrangement & { readonly minDuration?: number },
  scene: DrawnScene,
): StepAnswer {
  // Nothing is written unless the step as it would become passes beside the others; the refusal
  // goes back in place of an operation.
  const refusal = stepArrangementRefusal(slide, stepId, change, scene);
  if (refusal !== undefined) return { operation: null, refusal };
  return { operation: { type: 'updateStep', slideId: slide.id, stepId, ...change } };
}

/** Why the step can't be so beside the others; what was wrong before isn't told again. */
function stepArrangementRefusal(
  slide: ResolvedSlide,
  stepId: string,
  change: StepArrangement & { readonly minDuration?: number },
  { actions }: DrawnScene,
): string | undefined {
  const { loopPastEnd, repeatsBesideOthers, exitWithEntrance } = text.steps.refusals;
  // Both callers have found the step before they get here. That matters, as with() counts a place
  // of -1 from the end and would replace the last step.
  const place = slide.steps.findIndex(({ id }) => id === stepId);
  // Puts together the step as it would be after the edit. Entries that are null are dropped, so
  // that a start or loop taken away is absent, as it is in a stored step.
  const entries = Object.entries({ ...slide.steps[place], ...change }).filter(([, value]) => value !== null);
  const step = Object.fromEntries(entries) as unknown as PresentationStep;
  const { loopStart } = change;
  if (typeof loopStart === 'number' && loopsPastItsEnd(step, stepSurroundings(slide.objects, slide.initial, actions))) {
    return loopPastEnd(stepName(slide.steps, stepId), loopStart);
  }
  const steps = slide.steps.with(place, step);
  // Runs on the steps before and after the edit, and only a step that is new in the second list is
  // refused. It needn't be the edited one: a step made to start with a repeating neighbour gets
  // that neighbour named.
  const repeatsShared = (all: readonly PresentationStep[]) =>
    all.filter(({ repeatCount = 1 }, index) => repeatCount > 1 && presentationStepSharesClick(all, index));
  const known = new Set(repeatsShared(slide.steps).map(({ id }) => id));
  const repeating = repeatsShared(steps).find(({ id }) => !known.has(id));
  if (repeating) return repeatsBesideOthers(stepName(slide.steps, repeating.id));

  // Findings from the two runs are matched by step and object together, since the same object may
  // be found in more than one step.
  const exits = ({ issue }: ReturnType<typeof exitJoinsEntranceFindings>[number]) =>
    `${issue.stepId} ${issue.objectId}`;
  const leaving = new Set(exitJoinsEntranceFindings(slide).map(exits));
  const found = exitJoinsEntranceFindings({ ...slide, steps }).find((finding) => !leaving.has(exits(finding)));
  // Without a new finding there is no object, and the undefined returned here means that the edit
  // may go ahead.
  const object = slide.objects.find(({ id }) => id === found?.issue.objectId);
  return object && exitWithEntrance(objectDisplayName(object));
}
