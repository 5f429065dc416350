/**
 * The slide with all edits that are on their way to the host, oldest first. It is what the author sees: gestures and
 * predicted edits are planned on it.
 */
import { UnevenScaleError } from '@velmora/core/edits/group-transforms';
import type { OperationRecord } from '@velmora/core/edits/operations';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import type { PendingWrite } from '../../../session/pending-writes.ts';
import type { DrawnSlideState } from '../../state/canvas-slots.ts';
import { applyToPlan } from '../../plans/apply-to-plan.ts';

export class DrawnState {
  #base: AnimationScene | undefined;
  #applied: readonly { readonly operation: OperationRecord; readonly plan: AnimationScene }[] = [];

  /** The very same plan as before, as long as neither the slide nor its edits changed. */
  of(base: AnimationScene, slideId: string, writes: readonly PendingWrite[]): DrawnSlideState {
    const operations = writes.flatMap((write) => (write.slideId === slideId ? (write.operation ?? []) : []));
    const known = base === this.#base ? this.#applied : [];
    const same = operations.findIndex((operation, index) => known[index]?.operation !== operation);
    const applied = known.slice(0, same < 0 ? operations.length : same);
    for (const operation of operations.slice(applied.length)) {
      const before = applied.at(-1)?.plan ?? base;
      applied.push({ operation, plan: withEdit(before, operation) });
    }
    this.#base = base;
    this.#applied = applied;
    return { base, plan: applied.at(-1)?.plan ?? base, edits: applied.length > 0 };
  }
}

/** The host still decides about an edit that can't be shown ahead, and everything else is drawn. */
function withEdit(plan: AnimationScene, operation: OperationRecord): AnimationScene {
  try {
    return applyToPlan(plan, operation);
  } catch (error) {
    // The slide can show the edit already, before its answer comes. A group whose lines are attached to something has
    // other proportions by then.
    if (!(error instanceof UnevenScaleError)) reportError(error);
    return plan;
  }
}
