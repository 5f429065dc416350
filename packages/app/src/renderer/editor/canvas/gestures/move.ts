/** Dragging objects: they follow the pointer, pulled onto the guides of the slide. */
import { authoredId } from '@velmora/core/objects/derived-ids';
import type { ObjectTransform, OperationRecord } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import type { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import type { EditAim } from '../../../session/submit-edit.ts';
import { constrainedMove, moveGuides, snapMove } from '../../geometry/move-snapping.ts';
import { snapToleranceAt } from '../../geometry/screen-distances.ts';
import { edgeSpacingCandidates, moveSnapBase } from '../../geometry/snap-candidates.ts';
import type { GuideElection, SnapContext } from '../../geometry/snapping.ts';
import type { CanvasContext } from '../canvas-context.ts';
import { boundsOf } from '../overlays/selection.ts';
import { aimNow, plannedOperation, submitGesture } from './edits.ts';
import type { Gesture, PointerPlace } from './gesture.ts';
import { movedTransforms } from './moved-transforms.ts';

export class MoveGesture implements Gesture {
  readonly click?: (at: PointerPlace) => void;
  readonly #context: CanvasContext;
  readonly #aim: EditAim | null;
  /** As they stood at the press. */
  readonly #objects: ObjectHierarchy<CanvasObject>;
  readonly #ids: readonly string[];
  #from: PointerPlace | undefined;
  #snapping: SnapContext | null = null;
  #held: GuideElection = {};
  #operation: OperationRecord | undefined;

  constructor(context: CanvasContext, ids: readonly string[], click?: (at: PointerPlace) => void) {
    this.#context = context;
    this.#aim = aimNow(context);
    this.#objects = context.store.getState().objects;
    this.#ids = movableRoots(this.#objects, ids);
    if (click) this.click = click;
  }

  begin(from: PointerPlace): boolean {
    if (this.#ids.length === 0 || !this.#aim) return false;
    this.#from = from;
    const { store, viewport } = this.#context;
    const moving = new Set(this.#objects.expand(this.#ids).map(({ id }) => id));
    const bounds = boundsOf(this.#ids.flatMap((id) => this.#objects.get(id) ?? []));
    if (bounds) {
      const size = viewport.slideSize;
      const { base, candidates } = moveSnapBase(this.#objects.byId, moving, size);
      this.#snapping = {
        bounds,
        xCandidates: [...base, ...edgeSpacingCandidates(candidates, 'x', bounds.width, size)],
        yCandidates: [...base, ...edgeSpacingCandidates(candidates, 'y', bounds.height, size)],
        tolerance: snapToleranceAt(viewport.scale),
      };
    }
    store.setState({ gesture: { kind: 'move' } });
    return true;
  }

  drag({ slide, client, shift, command }: PointerPlace): void {
    const { store, viewport, painter } = this.#context;
    const start = this.#from!.slide;
    const way = { dx: slide.x - start.x, dy: slide.y - start.y };
    const { constraint, ...kept } = shift ? constrainedMove(way.dx, way.dy) : { ...way, constraint: null };
    const snapping = this.#snapping && { ...this.#snapping, tolerance: snapToleranceAt(viewport.scale) };
    const snapped = snapMove(snapping, kept, command, constraint, this.#held);
    this.#held = { x: snapped.guideX, y: snapped.guideY };

    const transforms = movedTransforms(this.#objects, this.#ids, snapped.dx, snapped.dy);
    this.#operation = transforms.length > 0 ? this.#moveOf(transforms) : undefined;
    painter.preview(this.#operation ? plannedOperation(this.#context, this.#operation, this.#aim!) : null);
    const bounds = this.#snapping?.bounds;
    const { position } = text.canvas.readout;
    store.setState({
      guides: moveGuides(snapped, snapping),
      readout: bounds ? { text: position(bounds.x + snapped.dx, bounds.y + snapped.dy), at: client } : null,
    });
  }

  #moveOf(transforms: readonly ObjectTransform[]): OperationRecord {
    return { type: 'transformObjects', slideId: this.#aim!.slideId, transforms };
  }

  stillApplies(): boolean {
    const { objects } = this.#context.store.getState();
    return this.#ids.some((id) => objects.get(id) !== undefined);
  }

  commit(): void {
    if (this.#operation) submitGesture(this.#context, this.#operation, this.#aim!);
  }
}

function movableRoots(objects: ObjectHierarchy<CanvasObject>, ids: readonly string[]): readonly string[] {
  const roots = objects.selectionRoots(ids).filter(({ id }) => !objects.hasFlag(id, 'locked'));
  return [...new Set(roots.map(authoredId))];
}
