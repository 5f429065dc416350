/** While a step gets other times its playhead goes along, so that the canvas goes on showing the same. */
import type { EditScope } from '../../../session/edit-scope.ts';
import { windowSession } from '../editor-page.ts';

export interface Playhead {
  readonly slideId: string;
  readonly stepId: string;
  readonly time: number;
}

/** When in the step now happens what happened at that time. */
export type TimeAfter = (time: number) => number;

/** Where it stood before times were tried out. Whoever has moved it since has another scope. */
let carried: { readonly from: Playhead; readonly editing: EditScope } | null = null;

const editingNow = (): EditScope => windowSession().scopes.getState().editing;

/** Nothing where it stands at the end of the step: there it stays by itself. */
export function takePlayhead(): Playhead | null {
  const editing = editingNow();
  const { slideId, scope } = editing;
  const from = carried?.editing === editing ? carried.from : null;
  carried = null;
  if (from || slideId === null || scope.kind !== 'step' || scope.time === undefined) return from;
  return { slideId, stepId: scope.stepId, time: scope.time };
}

export function putPlayhead({ slideId, stepId, time }: Playhead, timeAfter: TimeAfter = (same) => same): void {
  windowSession().scopes.retime(slideId, stepId, () => timeAfter(time));
}

/** @param timeAfterIn gives nothing for steps that keep their times */
export function carryPlayhead(timeAfterIn: (stepId: string) => TimeAfter | undefined): void {
  const from = takePlayhead();
  if (!from) return;
  putPlayhead(from, timeAfterIn(from.stepId));
  carried = { from, editing: editingNow() };
}
