/**
 * The objects that a step brings in for the first time. Nobody has seen them before, so what is done to them there
 * changes the objects themselves, and their entrance stays as it is.
 */
import { objectCurves } from '@velmora/core/animation/edits/step-edit-form';
import { stepEntranceCurves } from '@velmora/core/animation/effects/entrances';
import { HIDING_PARAMETERS } from '@velmora/core/animation/effects/sampled-values';
import type { PresentationStep } from '@velmora/core/animation/records';
import { Memo } from '@velmora/core/base/caches/carried';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { slideHierarchy } from '../../../../../shared/plans/slide-hierarchy.ts';

type Slide = Pick<ResolvedSlide, 'objects' | 'initial' | 'steps'>;

const answers = new Memo<readonly SlideObject[], Map<string, boolean>>();

/**
 * Alone or with a group around it. What left and comes back has been seen: its earlier clicks must stay as they are.
 *
 * @param slide with the curves of its effects
 */
export function isBroughtInBy(slide: Slide, stepId: string, objectId: string): boolean {
  const { objects, steps, initial } = slide;
  const known = answers.get(objects, (_objects, ..._same: readonly unknown[]) => new Map(), steps, initial, stepId);
  let answer = known.get(objectId);
  if (answer === undefined) known.set(objectId, (answer = comesFirst(slide, stepId, objectId)));
  return answer;
}

function comesFirst({ initial = [], steps, ...slide }: Slide, stepId: string, objectId: string): boolean {
  const place = steps.findIndex(({ id }) => id === stepId);
  const step = steps[place];
  const hierarchy = slideHierarchy(slide);
  const object = hierarchy.get(objectId);
  if (!step || !object) return false;
  const line = [object, ...hierarchy.ancestorChain(objectId)];
  const coming = comingAndGoing.get(step.curves, objectsComingAndGoing);
  if (!line.some(({ id }) => coming.has(id))) return false;

  // Only these decide whether the object is seen, however much else there is.
  const ids = new Set(line.map(({ id }) => id));
  const alone = {
    objects: line,
    initial: initial.filter(({ target }) => ids.has(target.objectId)),
    steps: steps
      .slice(0, place + 1)
      .map((each) => ({ ...each, curves: line.flatMap(({ id }) => objectCurves(each, id)) })),
  };
  const own = alone.steps[place]!;
  const isOutAtFirst = stepEntranceCurves({ ...alone, steps: [own] }, own, objectId).length > 0;
  return (
    isOutAtFirst && alone.steps.slice(0, -1).every((each) => stepEntranceCurves(alone, each, objectId).length === 0)
  );
}

const comingAndGoing = new Memo<PresentationStep['curves'], ReadonlySet<string>>();

function objectsComingAndGoing(curves: PresentationStep['curves']): ReadonlySet<string> {
  return new Set(curves.flatMap(({ target }) => (HIDING_PARAMETERS.has(target.parameter) ? [target.objectId] : [])));
}
