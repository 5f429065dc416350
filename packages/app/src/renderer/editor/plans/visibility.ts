/** Showing and hiding the selected objects, on the slide itself or from a new step on. */
import { mintId } from '@velmora/core/base/text/stable-ids';
import { batchOperation, type OperationOf } from '@velmora/core/edits/operations';
import { isFixedObjectType } from '@velmora/core/objects/object-types';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { objectsBesideKeptWords } from './kept-words.ts';
import { slideHierarchy } from '../../../shared/plans/slide-hierarchy.ts';

type Slide = Pick<ResolvedSlide, 'id' | 'objects' | 'provenance'>;

export interface HideState {
  /** What the command changes. */
  readonly objects: readonly SlideObject[];
  readonly selected: readonly SlideObject[];
  /** Why nothing can be changed; null when something can. */
  readonly held: 'locked' | 'hidden' | null;
}

function hideState(slide: Slide, selectedIds: Iterable<string>): HideState {
  const ids = new Set(selectedIds);
  const beside = objectsBesideKeptWords(slide);
  const selected = slide.objects.filter(({ id, type }) => ids.has(id) && !isFixedObjectType(type));
  const objects = selected.filter(({ id }) => !beside.has(id));
  const held = selected.length > 0 ? 'locked' : 'hidden';
  return { objects, selected, held: objects.length > 0 ? null : held };
}

export interface HiddenToggle extends Pick<HideState, 'held'> {
  /** All of them are hidden now. */
  readonly hidden: boolean;
  readonly operation: OperationOf<'setObjectFlags'> | null;
}

/** Hides all of them, or shows them when all are hidden. */
export function toggleHiddenOperation(slide: Slide, selectedIds: Iterable<string>): HiddenToggle {
  const { objects, selected, held } = hideState(slide, selectedIds);
  const examined = objects.length > 0 ? objects : selected;
  const hidden = examined.length > 0 && examined.every(isHidden);
  if (objects.length === 0) return { hidden, held, operation: null };
  const objectIds = objects.map(({ id }) => id);
  return { hidden, held, operation: { type: 'setObjectFlags', slideId: slide.id, objectIds, visible: hidden } };
}

/** By itself: what stands in a hidden group isn't hidden more for that. */
function isHidden(object: SlideObject): boolean {
  return 'visible' in object && object.visible === false;
}

// With a step

type AnimatedSlide = Slide & Pick<ResolvedSlide, 'steps' | 'stepDuration'>;

/** The selected objects that can wait for a step: seen, unlocked, and not animated in their sight yet. */
function revealableObjects(slide: AnimatedSlide, selectedIds: Iterable<string>): readonly SlideObject[] {
  const hierarchy = slideHierarchy(slide);
  const beside = objectsBesideKeptWords(slide);
  const shown = new Set(
    slide.steps.flatMap(({ curves, effects = [] }) => [
      ...curves.flatMap(({ target }) => (target.parameter === 'visible' ? [target.objectId] : [])),
      ...effects.flatMap(({ kind, objectId }) => (kind === 'enter' ? [objectId] : [])),
    ]),
  );
  return hierarchy.selectionRoots(selectedIds).filter(({ id, type }) => {
    const isFree = !isFixedObjectType(type) && !beside.has(id) && !hierarchy.hasFlag(id, 'locked');
    return isFree && hierarchy.isVisible(id) && !shown.has(id);
  });
}

/**
 * Hides the objects until a new step shows them. Null when none of them can wait.
 *
 * @param position the place of the new step among those of the slide
 */
export function revealInNextStep(
  slide: AnimatedSlide,
  selectedIds: Iterable<string>,
  position: number,
  newKeyframeId: () => string = () => mintId('keyframe', new Set()),
): OperationOf<'batch'> | null {
  const targets = revealableObjects(slide, selectedIds).map(({ id }) => ({ objectId: id, parameter: 'visible' }));
  if (targets.length === 0) return null;
  const curves = targets.map((target) => ({ target, keyframes: [{ id: newKeyframeId(), time: 0, value: true }] }));
  return batchOperation([
    { type: 'updateInitial', slideId: slide.id, values: targets.map((target) => ({ target, value: false })) },
    {
      type: 'insertSteps',
      slideId: slide.id,
      steps: [{ minDuration: slide.stepDuration, curves }],
      afterStepId: slide.steps[position - 1]?.id ?? null,
    },
  ]);
}
