/**
 * What follows from an operation as a whole, once all of it is planned: groups that lost their last member go, lines and
 * 3D objects that lost what they held on to stay where they were drawn, and edits that would leave a slide broken are
 * refused. A check of an operation comes here too, so that it answers as the edit would.
 */
import { endsFreedByChange } from '@velmora/core/edits/line-ends';
import { strandedSpaceChildren } from '@velmora/core/edits/space-parents';
import { PresentationOperationRefusedError } from '@velmora/core/messages/refused-operation';
import { deletionWrites } from './object-deletion.ts';
import type { AppliedOperation, OperationRun } from './operation-run.ts';
import { ObjectPropertyWriter } from './property-writer.ts';
import { slideAsPlanned, type SlideEditContext } from './slide-edit-context.ts';
import { writeSpaceRelation } from './space-relations.ts';
import { OperationStaging } from './staging.ts';

/** The slides of one run, as they were before it and as they are planned. */
export interface FinishedRun {
  readonly run: OperationRun;
  readonly applied: AppliedOperation;
  readonly slideIds: readonly string[];
  /** Nothing for a slide that is new, or that couldn't be shown. */
  before(slideId: string): SlideEditContext | undefined;
  /** With what has been staged until now. */
  after(slideId: string): SlideEditContext;
}

/** @returns what to tell the editing session once everything is written */
export function finishRun(run: OperationRun, applied: AppliedOperation): () => void {
  const untouched: OperationRun = { ...run, staged: new OperationStaging(run.handles) };
  const { landing, ...context } = run.context;
  const isLanded =
    landing !== undefined &&
    run.staged.get(run.handles.settings, 'theme') !== untouched.staged.get(run.handles.settings, 'theme');
  const landed = isLanded ? { ...run, context: { ...context, theme: landing.theme } } : run;
  const finished: FinishedRun = {
    run,
    applied,
    slideIds: run.staged.touchedSlides.filter((slideId) => run.staged.slide(slideId)),
    before: (slideId) => viewBefore(untouched, slideId),
    after: (slideId) => slideAsPlanned(landed, slideId),
  };
  for (const slideId of finished.slideIds) dissolveEmptiedGroups(finished, slideId);
  for (const slideId of finished.slideIds) keepStrandedObjects(finished, slideId);
  return () => undefined;
}

function viewBefore(run: OperationRun, slideId: string): SlideEditContext | undefined {
  if (!run.staged.slide(slideId)) return undefined;
  try {
    return slideAsPlanned(run, slideId);
  } catch (error) {
    if (error instanceof PresentationOperationRefusedError) return undefined;
    throw error;
  }
}

/** Own groups that had members before and have none left. A group that holds only such groups is one of them. */
function dissolveEmptiedGroups({ run, applied, before, after }: FinishedRun, slideId: string): void {
  const was = before(slideId);
  if (!was) return;
  const groups = was.scene.filter(
    ({ id, type }) => type === 'group' && was.ownEntry(id) && was.hierarchy.descendants(id).length > 0,
  );
  if (groups.length === 0) return;
  const { hierarchy } = after(slideId);
  const candidates = new Set(groups.map(({ id }) => id).filter((id) => hierarchy.get(id)));
  const emptied = Array.from(candidates).filter((id) =>
    hierarchy.descendants(id).every((member) => candidates.has(member.id)),
  );
  if (emptied.length === 0) return;
  run.staged.stage(deletionWrites(after(slideId), emptied));
  applied.ids.objects.deleted.push(...emptied.map((id) => ({ slideId, id })));
}

/** Ends of lines and 3D objects whose target, model or light is gone are freed where they were drawn. */
function keepStrandedObjects({ before, after }: FinishedRun, slideId: string): void {
  const was = before(slideId);
  if (!was) return;
  const view = after(slideId);
  const writer = new ObjectPropertyWriter(view);
  for (const [id, ends] of endsFreedByChange(view.scene, () => was.scene)) {
    for (const name of ['start', 'end'] as const) {
      const end = ends[name];
      if (end) writer.setLineEnd(id, name, end);
    }
  }
  const { theme, modelRig } = view.context;
  const placing = { size: theme.master.size, ...modelRig?.(was.scene) };
  for (const [id, relation] of strandedSpaceChildren(was.scene, view.scene, placing)) {
    writeSpaceRelation(writer, id, relation);
  }
  writer.stage();
}
