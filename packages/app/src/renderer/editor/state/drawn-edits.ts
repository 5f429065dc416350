/** Edits whose outcome is shown before the host has answered. */
import type { OperationRecord } from '@velmora/core/edits/operations';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { PendingWriteHandle } from '../../session/pending-writes.ts';
import type { EditAim } from '../../session/submit-edit.ts';
import { addPlannedSides } from '../plans/animation/recording/planned-sides.ts';
import { resolveAimedOperation } from '../plans/animation/recording/resolve.ts';
import { seenSlide, slideOfPlan } from '../plans/animation/seen-slide.ts';
import { canvasSlot } from './canvas-slots.ts';
import { windowSession, runtimeNow } from './editor-page.ts';

/** Makes the operation for the slide as its author sees it. */
export type DrawnEditProducer = (
  slide: ResolvedSlide,
  keyframeId: PendingWriteHandle['keyframeId'],
) => OperationRecord | null;

/**
 * Opens a write that the canvas paints at once. Hand it to `submitEdit` as `out`. Null when there is nothing to show: the
 * edit is then written all the same.
 */
export function openDrawnEdit(aim: EditAim | null, producer: DrawnEditProducer): PendingWriteHandle | null {
  const slide = aim && runtimeNow().snapshot?.document.presentation.slides.find(({ id }) => id === aim.slideId);
  const drawn = aim && canvasSlot('drawn')?.(aim.slideId);
  if (!aim || !slide || !drawn) return null;
  const { pendingWrites } = windowSession();
  const out = pendingWrites.open(aim.slideId, null, { atTurn: true });
  try {
    const scene = drawn.plan;
    const standing = slideOfPlan(slide, scene);
    const { keyframeId } = out;
    const asked = producer(seenSlide(standing, aim, scene), keyframeId);
    const operation = asked && resolveAimedOperation(asked, aim, standing, { keyframeId, scene }).operation;
    if (operation) {
      out.plan(addPlannedSides(operation, standing));
      return out;
    }
  } catch {
    // What can't be shown beforehand is refused by the host, with its reason, or goes well without.
  }
  out.answer(null);
  return null;
}
