/** What the list of steps does to the slide: it moves its steps, names them and takes them away. */
import type { OperationRecord } from '@velmora/core/edits/operations';
import { authoredAnimation } from '@velmora/core/animation/effects/expansion';
import { joinOperations } from '@velmora/core/edits/operations';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { moveSteps, removeSteps } from '../../plans/animation/step-removal.ts';
import { windowSession } from '../editor-page.ts';
import { commitAnimationChange } from './commits.ts';

export type StepListAction =
  | { readonly kind: 'drop'; readonly stepIds: readonly string[]; readonly target: string; readonly edge: StepEdge }
  | { readonly kind: 'move'; readonly stepIds: readonly string[]; readonly toward: 'start' | 'end' }
  | { readonly kind: 'delete'; readonly stepIds: readonly string[] }
  /** Null gives the step its number back. */
  | { readonly kind: 'name'; readonly stepId: string; readonly name: string | null };

export type StepEdge = 'before' | 'after';

/** What comes after the steps may have to start otherwise then: that is no step of its own. */
const STEP_KINDS = { drop: 'moveStep', move: 'moveStep', delete: 'deleteStep', name: undefined } as const;

export function runStepListAction(slideId: string, action: StepListAction): Promise<boolean> {
  const change = (slide: ResolvedSlide): OperationRecord | null => {
    const operation = slide.id === slideId ? stepListOperation(slide, action) : null;
    // The scope leaves first: the steps around them are still known.
    if (operation && action.kind === 'delete') windowSession().scopes.leaveSteps(slide, action.stepIds);
    return operation;
  };
  return commitAnimationChange(change, { step: STEP_KINDS[action.kind] });
}

/** Null when nothing would change. Steps that are gone by now are left out. */
function stepListOperation(slide: ResolvedSlide, action: StepListAction): OperationRecord | null {
  const { steps } = authoredAnimation(slide);
  const authored = { id: slide.id, steps };
  if (action.kind === 'name') {
    const { stepId, name } = action;
    const step = steps.find(({ id }) => id === stepId);
    if (!step || (step.name ?? null) === name) return null;
    return { type: 'updateStep', slideId: slide.id, stepId, name };
  }
  const order = steps.map(({ id }) => id);
  const chosen = order.filter((id) => action.stepIds.includes(id));
  if (chosen.length === 0) return null;
  if (action.kind === 'delete') return joinOperations(removeSteps(authored, chosen));
  const next = action.kind === 'move' ? movedOrder(order, chosen, action.toward) : droppedOrder(order, chosen, action);
  return next && next.some((id, place) => id !== order[place]) ? moveSteps(authored, next, chosen) : null;
}

/** One place further, all together. Null at the end of the list. */
function movedOrder(order: readonly string[], chosen: readonly string[], toward: 'start' | 'end'): string[] | null {
  const places = chosen.map((id) => order.indexOf(id));
  const past = toward === 'start' ? order[places[0]! - 1] : order[places.at(-1)! + 1];
  if (past === undefined) return null;
  return droppedOrder(order, chosen, { target: past, edge: toward === 'start' ? 'before' : 'after' });
}

/** Null where they can't go, as onto one of themselves. */
function droppedOrder(
  order: readonly string[],
  chosen: readonly string[],
  { target, edge }: { readonly target: string; readonly edge: StepEdge },
): string[] | null {
  const others = order.filter((id) => !chosen.includes(id));
  const place = others.indexOf(target);
  return place < 0 ? null : others.toSpliced(edge === 'before' ? place : place + 1, 0, ...chosen);
}
