/** Objects in a row or a column with equal gaps: dragging one gap changes all of them. */
import { text } from '@velmora/core/interface/text/current-text';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { EditAim } from '../../../session/submit-edit.ts';
import { type EqualSpacing, equalSpacing, respacedOffsets } from '../../geometry/equal-spacing.ts';
import { offsetSelectionFrames } from '../../plans/selection-moves.ts';
import type { CanvasContext } from '../canvas-context.ts';
import { aimNow, type GestureEdit, previewEdit, submitEdit } from './edits.ts';
import type { Gesture, PointerPlace } from './gesture.ts';

/**
 * Changes every gap in an evenly spaced row or column by dragging one of them. The spacing is
 * measured before the gesture and stays fixed, begin notes the press point, and drag derives a new
 * gap from the distance to it. The resulting edit is previewed at each move and submitted by
 * commit.
 */
export class SpacingGesture implements Gesture {
  readonly #context: CanvasContext;
  readonly #aim: EditAim | null;
  readonly #spacing: EqualSpacing;
  /** Which gap is dragged, from the first one on. */
  readonly #gap: number;
  #from: Point | undefined;
  #edit: GestureEdit | null = null;

  constructor(context: CanvasContext, spacing: EqualSpacing, gap: number) {
    this.#context = context;
    this.#aim = aimNow(context);
    this.#spacing = spacing;
    this.#gap = gap;
  }

  begin({ slide }: PointerPlace): boolean {
    this.#from = slide;
    this.#context.store.setState({ gesture: { kind: 'adjust', handle: 'spacing' } });
    return this.#aim !== null;
  }

  drag({ slide, client, command }: PointerPlace): void {
    const { axis, gap, members } = this.#spacing;
    const along = axis === 'horizontal' ? 'x' : 'y';
    // The middle of the gap stays under the pointer, while the first object stays where it is.
    const wanted = gap + (slide[along] - this.#from![along]) / (this.#gap + 0.5);
    // With a gap of 20, dragging the second gap by 10 asks for 20 + 10 / 1.5, about 26.67. That is
    // rounded to 27 unless command is held.
    const next = command ? wanted : Math.round(wanted);
    const offsets = respacedOffsets(this.#spacing, next - gap);
    const ids = members.map(({ object }) => object.id);
    const { slideId } = this.#aim!;
    const edit: GestureEdit = (now) => {
      // The edit checks the objects it is given: if their gap is no longer the one the drag began
      // with, the offsets would not fit, and it yields null.
      const isSpaced = equalSpacing(now, ids)?.gap === gap;
      const transforms = isSpaced ? offsetSelectionFrames(now, ids, ({ id }) => offsets.get(id)!) : [];
      return transforms.length > 0 ? { type: 'transformObjects', slideId, transforms } : null;
    };
    // A drag that rounds back to the starting gap leaves nothing to submit.
    this.#edit = next === gap ? null : edit;
    previewEdit(this.#context, this.#edit, this.#aim!);
    this.#context.store.setState({ readout: { text: text.canvas.readout.pixels(next), at: client } });
  }

  stillApplies(): boolean {
    const { objects } = this.#context.store.getState();
    // The offsets cover the whole row, so losing one member ends the gesture.
    return this.#spacing.members.every(({ object }) => objects.get(object.id) !== undefined);
  }

  commit(): void {
    if (this.#edit) void submitEdit(this.#context, this.#edit, this.#aim!);
  }
}
