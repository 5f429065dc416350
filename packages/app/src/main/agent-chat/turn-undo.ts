/** Whether what a turn changed can be taken back in one go: as long as nothing else came after it. */
import type { AgentTurn } from '../../shared/contracts/agent-chat.ts';

/** A step of the presentation's history that a turn made. */
export interface TurnStep {
  readonly id: string;
  readonly isUndone: boolean;
}

/** The ids of steps, the newest first. */
export interface StepStacks {
  /** All that stand. */
  readonly done: readonly string[];
  /** Those of them that Undo takes back next, before it comes to something else. */
  readonly next: readonly string[];
  readonly undone: readonly string[];
}

/** A step that is in neither stack can't be turned any more, and stays what it was. */
export function followSteps(steps: readonly TurnStep[], { done, undone }: StepStacks): readonly TurnStep[] {
  const [standing, gone] = [new Set(done), new Set(undone)];
  return steps.map((step) => {
    const isUndone = standing.has(step.id) ? false : gone.has(step.id) || step.isUndone;
    return isUndone === step.isUndone ? step : { ...step, isUndone };
  });
}

export function undoStanding(
  steps: readonly TurnStep[],
  { next }: StepStacks,
  isLast: boolean,
): Pick<AgentTurn, 'undo' | 'partlyUndone'> {
  const standing = steps.filter(({ isUndone }) => !isUndone);
  if (standing.length === 0) return { undo: steps.length > 0 ? 'undone' : 'unavailable' };
  const newest = new Set(next.slice(0, standing.length));
  const isOnTop = standing.every(({ id }) => newest.has(id));
  return {
    undo: isLast && isOnTop ? 'available' : 'unavailable',
    ...(standing.length < steps.length && { partlyUndone: true }),
  };
}
