/**
 * What follows from an operation as a whole, once all of it is planned: groups that lost their last member go, what
 * animated something that is gone goes, too; lines and 3D objects that lost what they held on to stay where they were
 * drawn; and edits that would leave a slide broken are refused. A check of an operation comes here too, so that it answers as the edit would.
 */
import { animationEditRefusal } from '@velmora/core/edits/animation-checks';
import { endsFreedByChange } from '@velmora/core/edits/line-ends';
import { strandedSpaceChildren } from '@velmora/core/edits/space-parents';
import { PresentationOperationRefusedError } from '@velmora/core/messages/refused-operation';
import { writtenAnimation } from './animation-writes.ts';
import { dropLeftAnimation } from './follow-ups/gone-animation.ts';
import { refuseNewIssues } from './follow-ups/new-issues.ts';
import { keepTiltedTexts } from './follow-ups/tilted-texts.ts';
import { stageDeletion } from './object-deletion.ts';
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

export function finishRun(run: OperationRun, applied: AppliedOperation): void {
  const untouched: OperationRun = { ...run, staged: new OperationStaging(run.handles) };
  const { landing, ...context } = run.context;
  const isLanded =
    landing !== undefined &&
    (landing.master.themeKey === context.theme.master.themeKey || // it has another size
      run.staged.get(run.handles.settings, 'theme') !== untouched.staged.get(run.handles.settings, 'theme'));
  const landed = isLanded ? { ...run, context: { ...context, theme: landing.theme } } : run;
  const finished: FinishedRun = {
    run,
    applied,
    slideIds: run.staged.touchedSlides.filter((slideId) => run.staged.slide(slideId)),
    before: (slideId) => viewBefore(untouched, slideId),
    after: (slideId) => slideAsPlanned(landed, slideId),
  };
  for (const slideId of finished.slideIds) finishSlide(finished, slideId, isLanded);
}

function finishSlide(finished: FinishedRun, slideId: string, isLanded: boolean): void {
  const { run, before, after } = finished;
  const was = before(slideId);
  if (was) {
    dissolveEmptiedGroups(finished, slideId, was);
    dropLeftAnimation(was, after(slideId));
  }
  if (run.staged.judgesAnimation(slideId)) judgeAnimation(was, after(slideId));
  if (was) {
    keepStrandedObjects(was, after(slideId));
    keepTiltedTexts(was, after(slideId));
  }
  const view = after(slideId);
  // Another theme or layout brings what it brings; nobody could do anything about it beforehand.
  if (!isLanded && (!was || was.record.layout === view.record.layout)) refuseNewIssues(was, view);
}

function judgeAnimation(was: SlideEditContext | undefined, view: SlideEditContext): void {
  const { size, textStyles } = view.context.theme.master;
  const before = { objects: (was ?? view).scene, ...(was ? writtenAnimation(was) : { steps: [] }) };
  const refusal = animationEditRefusal(
    before,
    { objects: view.scene, ...writtenAnimation(view) },
    { size, textStyles, defaultScale: view.materialized.defaultScale },
  );
  if (refusal) throw new PresentationOperationRefusedError(refusal);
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
function dissolveEmptiedGroups({ applied, after }: FinishedRun, slideId: string, was: SlideEditContext): void {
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
  stageDeletion(after(slideId), emptied);
  applied.ids.objects.deleted.push(...emptied.map((id) => ({ slideId, id })));
}

/** Ends of lines and 3D objects whose target, model or light is gone are freed where they were drawn. */
function keepStrandedObjects(was: SlideEditContext, view: SlideEditContext): void {
  const writer = new ObjectPropertyWriter(view);
  const { theme, modelRig } = view.context;
  const { size, unitScale } = theme.master;
  for (const [id, ends] of endsFreedByChange(view.scene, () => was.scene, size)) {
    for (const name of ['start', 'end'] as const) {
      const end = ends[name];
      if (end) writer.setLineEnd(id, name, end);
    }
  }
  const placing = { size, unitScale, modelRig };
  for (const [id, relation] of strandedSpaceChildren(was.scene, view.scene, placing)) {
    if (stillNamesParent(view, id)) writeSpaceRelation(writer, id, relation);
  }
  writer.stage();
}

/** What was taken off its parent by the edit itself has a place of its own already. */
function stillNamesParent(view: SlideEditContext, id: string): boolean {
  const own = view.ownEntry(id);
  if (own) return typeof view.staged.get(own, 'parent') === 'string';
  const { parent = view.inheritedValue(id, 'parent') } = view.overridesOf(id);
  return typeof parent === 'string';
}
