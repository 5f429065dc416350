/**
 * Objects that an arrow key moves. While the key is held they move on the canvas only; when it is let go, or before its
 * author does anything else, the whole way is written as one edit.
 */
import { isRecord } from '@velmora/core/base/data/plain-data';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { CommandResult } from '../../../../shared/contracts/runtime-edits.ts';
import type { EditAim } from '../../../session/submit-edit.ts';
import { offsetSelectionFrames } from '../../plans/selection-moves.ts';
import { spaceMoves } from '../../plans/space-writes.ts';
import type { HeldNudge } from '../../state/canvas-slots.ts';
import type { CanvasContext } from '../canvas-context.ts';
import { aimNow, type GestureEdit, mayEditNow, plannedOperation, previewEdit } from './edits.ts';

interface Held extends Omit<HeldNudge, 'delta'> {
  readonly aim: EditAim;
  readonly way: Point;
}

export class Nudges {
  readonly #context: CanvasContext;
  readonly #isBusy: () => boolean;
  readonly #listening = new AbortController();
  #held: Held | undefined;
  /** The next frame shows how far they are. */
  #isDue = false;

  constructor(context: CanvasContext, isBusy: () => boolean) {
    this.#context = context;
    this.#isBusy = isBusy;
    const { signal } = this.#listening;
    const release = (): void => this.release();
    window.addEventListener('keydown', ({ key }) => key !== this.#held?.key && release(), { capture: true, signal });
    window.addEventListener('keyup', ({ key }) => key === this.#held?.key && release(), { capture: true, signal });
    window.addEventListener('pointerdown', release, { capture: true, signal });
    window.addEventListener('blur', release, { signal });
  }

  /** False: the canvas can't show it, and the nudge is written by itself. */
  hold({ delta, ...nudge }: HeldNudge): boolean {
    const aim = aimNow(this.#context);
    if (!aim || this.#isBusy() || !mayEditNow(this.#context)) return false;
    if (this.#held && (this.#held.holdKey !== nudge.holdKey || this.#held.key !== nudge.key)) this.release();
    const { x, y } = this.#held?.way ?? { x: 0, y: 0 };
    this.#held = { ...nudge, aim, way: { x: x + delta.x, y: y + delta.y } };
    if (!this.#isDue) requestAnimationFrame(() => this.#show());
    this.#isDue = true;
    return true;
  }

  /** Once a frame, however fast the key repeats. */
  #show(): void {
    this.#isDue = false;
    if (this.#held) previewEdit(this.#context, editOf(this.#held), this.#held.aim);
  }

  release(): void {
    const held = this.#held;
    if (!held) return;
    this.#held = undefined;
    const { pendingWrites } = this.#context.session;
    const { painter } = this.#context;
    const out = painter.together(() => {
      painter.preview(null);
      return pendingWrites.open(held.aim.slideId, plannedOperation(this.#context, editOf(held), held.aim));
    });
    held.run(held.way).then(
      (result) => out.answer(isResult(result) ? result : null),
      () => out.answer(null),
    );
  }

  dispose(): void {
    this.release();
    this.#listening.abort();
  }
}

function editOf({ aim: { slideId }, objectIds, way }: Held): GestureEdit {
  return (objects, slide) => {
    const flat = offsetSelectionFrames(objects, objectIds, () => way);
    const transforms = [...flat, ...spaceMoves(slide.objects, objectIds, way)];
    return transforms.length > 0 ? { type: 'transformObjects', slideId, transforms } : null;
  };
}

function isResult(value: unknown): value is CommandResult {
  return isRecord(value) && typeof value.status === 'string';
}
