/** The order, places and sizes of the selected objects. Objects are compared as they are drawn. */
import type { ArrangeCommand } from '@velmora/core/interface/commands/menu-state';
import { text } from '@velmora/core/interface/text/current-text';
import type { OperationRecord } from '@velmora/core/edits/operations';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { showNotice } from '../../session/notices.ts';
import { arrangeOperation, type ArrangePlan, arrangePlan, fitToSlidePlan } from '../../../shared/plans/arrange.ts';
import { type FlipDirection, flipOperation, flipRefusal } from '../../../shared/plans/flip.ts';
import { type StackingDirection, stackingOrder } from '../../../shared/plans/stacking.ts';
import { runtimeNow, windowSession } from '../state/editor-page.ts';
import { generatingObjects } from '../state/image-generations.ts';
import { slideSizeOf } from '../state/shown-objects.ts';
import type { CommandHandler } from './command-request.ts';
import { editSelection, lockedRoots, tellSkipped } from './objects.ts';

/**
 * The command is bound first and the request comes later. State is therefore read inside the
 * innermost function, when the edit is planned, and not when the handler is made.
 */
export const arrange =
  (command: ArrangeCommand): CommandHandler =>
  (request) =>
    editSelection((slide, objectIds) => {
      const { snapshot } = runtimeNow();
      // Null when no snapshot or no primary object exists; the plan has to do without one then.
      const primaryId = snapshot?.document.selection.primaryObjectId ?? null;
      const size = slideSizeOf(runtimeNow());
      return moved(
        slide,
        arrangePlan(command, { objects: slide.objects, size, primaryId, generating: generatingObjects() }, objectIds),
      );
    }, request);

export const fitToSlide: CommandHandler = (request) =>
  editSelection((slide, objectIds) => {
    // The defaults let a refusal come without lists, so that the code below needs no further
    // checks.
    const {
      refusal,
      transforms = [],
      skipped = [],
    } = fitToSlidePlan(
      { objects: slide.objects, size: slideSizeOf(runtimeNow()), generating: generatingObjects() },
      objectIds,
    );
    if (refusal) showNotice(text.inspector.arrange.fitToSlideReasons[refusal]);
    // A refusal becomes a null plan, which leaves the slide and the copy offsets as they were.
    return moved(slide, refusal ? null : { transforms, skipped });
  }, request);

/**
 * The shared end of aligning and fitting. Offsets are reset only when there is a plan, so a
 * command that does nothing doesn't forget the distance between copies.
 */
function moved(slide: ResolvedSlide, plan: ArrangePlan | null): OperationRecord | null {
  if (!plan) return null;
  tellSkipped(plan.skipped);
  windowSession().offsets.reset(); // the way to where it belongs is no distance between copies
  return arrangeOperation(slide, plan);
}

export const restack =
  (direction: StackingDirection): CommandHandler =>
  (request) =>
    editSelection((slide, objectIds) => {
      const plan = stackingOrder(slide.objects, objectIds, direction);
      // Without a plan the locked objects are named instead, so that the author learns why nothing
      // moved.
      tellSkipped(plan?.skipped ?? lockedRoots(slide, objectIds));
      if (!plan) return null;
      return { type: 'reorderObjects', slideId: slide.id, order: plan.order };
    }, request);

export const flip =
  (direction: FlipDirection): CommandHandler =>
  (request) => {
    // The scope is read before the edit is planned: it is the one in which the command was given.
    const { scope } = windowSession().scopes.getState().editing;
    return editSelection((slide, objectIds) => {
      const refusal = flipRefusal(slide, objectIds, scope.kind);
      if (!refusal) return flipOperation(slide, objectIds, direction);
      // The refusal is itself the key of its sentence in the notices.
      showNotice(text.notices[refusal]);
      return null;
    }, request);
  };
