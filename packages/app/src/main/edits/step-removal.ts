/** Steps taken off a slide, with what was there for them alone. */
import { initialValuesTakenWithSteps, stepsLiftedAfterPrevious } from '@velmora/core/animation/effects/entrances';
import { presentationStepByComponents } from '@velmora/core/animation/steps/point-curves';
import { animationCurveName, presentationAnimationTargetKey } from '@velmora/core/animation/targets';
import { DELETED } from '../../shared/document/layout.ts';
import { initialValueSource, readStoredInitialValues } from '../../shared/document/stored-values.ts';
import { writtenAnimation } from './animation-writes.ts';
import { slideAsPlanned, type SlideEditContext } from './slide-edit-context.ts';
import type { StagedWrite } from './staged-values.ts';

/** Plans the removal. Initial values that nobody else needs are marked, so that they come back with the steps. */
export function removeSteps(view: SlideEditContext, stepIds: readonly string[]): void {
  const { staged, slide } = view;
  const gone = new Set(stepIds);
  const { initial = [], steps } = writtenAnimation(view);
  const removed = steps.filter(({ id }) => gone.has(id));
  const remaining = steps.filter(({ id }) => !gone.has(id));
  const taken = initialValuesTakenWithSteps({ objects: view.scene }, initial, removed, remaining);
  const takenBy = new Map(
    taken.map(({ target }) => {
      const key = presentationAnimationTargetKey(target);
      const animating = removed.filter((step) =>
        presentationStepByComponents(step).curves.some((curve) => presentationAnimationTargetKey(curve.target) === key),
      );
      return [view.storedTarget(animationCurveName(target)), animating.map(({ id }) => id)] as const;
    }),
  );
  const marks = readStoredInitialValues(staged.values(slide)).flatMap((stored): StagedWrite[] => {
    const { removedWith: earlier, ...value } = stored;
    const taking = takenBy.get(animationCurveName(value.target));
    const removedWith = taking ?? earlier?.filter((id) => !gone.has(id));
    if (removedWith === undefined || (!taking && removedWith.length === earlier?.length)) return [];
    const [key, source] = initialValueSource({ ...value, ...(removedWith.length > 0 && { removedWith }) });
    return [[slide, key, source]];
  });
  const deletions = staged
    .steps(slide)
    .flatMap(([id, step]): StagedWrite[] => (gone.has(id) ? [[step, DELETED, true]] : []));
  staged.stage([...marks, ...deletions]);
  keepExitsApart(view);
}

/**
 * With other steps around them, objects may leave in the same moment in which they come. Their exits then wait for the
 * step before.
 *
 * @param before the slide before its steps were changed
 */
export function keepExitsApart(before: SlideEditContext): void {
  const { run, slideId, staged, slide } = before;
  const after = slideAsPlanned(run, slideId);
  const { steps } = after.materialized;
  if (!steps.some(({ start }) => start === 'with-previous')) return;
  const lifted = new Set(stepsLiftedAfterPrevious(before.materialized, after.materialized, after.scene));
  staged.stage(
    staged
      .steps(slide)
      .flatMap(([id, step]): StagedWrite[] => (lifted.has(id) ? [[step, 'start', 'after-previous']] : [])),
  );
}
