/** Resizing several objects by the box around them, as if they were a group for as long as it takes. */
import { joinOperations } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { EditAim } from '../../../session/submit-edit.ts';
import type { ResizeHandle } from '../../geometry/resize.ts';
import { resizeFrame, resizeGuides } from '../../geometry/resize-snapping.ts';
import { snapToleranceAt } from '../../geometry/screen-distances.ts';
import type { GuideElection, SnapContext } from '../../geometry/snapping.ts';
import { groupResizeTransforms, type HeldGroup, heldGroup } from '../../plans/held-group.ts';
import { autoSizeAfterResize } from '../../../../shared/plans/auto-size.ts';
import { keepsProportionsInSteps } from '../../../../shared/plans/proportions.ts';
import { isStillEditable, sameGeometry } from '../../plans/transforms.ts';
import { generatingObjects } from '../../state/image-generations.ts';
import type { CanvasContext } from '../canvas-context.ts';
import { aimNow, type GestureEdit, previewEdit, submitEdit } from './edits.ts';
import type { Gesture, PointerPlace } from './gesture.ts';
import { draggedSides } from './resize.ts';
import { frameSnapContext } from './snap-contexts.ts';

/**
 * The box is resized from its state at the start by the whole way of the pointer, and each move
 * makes a new edit from the resulting frame. The edit checks the members again whenever it runs,
 * because the slide may have changed between the preview and the commit.
 */
export class ResizeSelectionGesture implements Gesture {
  readonly #context: CanvasContext;
  readonly #aim: EditAim | null;
  readonly #group: HeldGroup;
  readonly #handle: ResizeHandle;
  #from: Point | undefined;
  #snapping: SnapContext | undefined;
  #held: GuideElection = {};
  /**
   * Null until the first drag, so that letting go without one writes nothing.
   */
  #edit: GestureEdit | null = null;

  constructor(context: CanvasContext, group: HeldGroup, handle: ResizeHandle) {
    this.#context = context;
    this.#aim = aimNow(context);
    this.#group = group;
    this.#handle = handle;
  }

  begin({ slide }: PointerPlace): boolean {
    // The later methods assert that there is an aim, so the gesture ends here without one.
    if (!this.#aim) return false;
    const { store } = this.#context;
    // Everything in the group moves along, so none of it may serve as something to snap to.
    const moving = new Set(this.#group.objects.keys());
    this.#from = slide;
    this.#snapping = frameSnapContext(this.#context, store.getState().objects, moving, this.#group.box);
    store.setState({ gesture: { kind: 'resize', handle: this.#handle } });
    return true;
  }

  drag({ slide, client, shift, alt, command }: PointerPlace): void {
    const { box: frame, proportional } = this.#group;
    const from = this.#from!;
    const snapping = { ...this.#snapping!, tolerance: snapToleranceAt(this.#context.viewport.scale) };
    // Any one of the four reasons keeps the proportions. Shift can only add to them here, while in
    // `ResizeGesture` it can also free an object. The rotation is 0 because the box around a
    // selection isn't turned.
    const options = {
      frame,
      handle: this.#handle,
      rotation: 0,
      keepAspect: proportional || shift || this.#awaitsPicture() || this.#scalesGroups(),
      fromCenter: alt,
      suspended: command,
    };
    const snapped = resizeFrame(snapping, options, { x: slide.x - from.x, y: slide.y - from.y }, this.#held);
    // Widths and heights are remembered beside the guides, so that the next move can take into
    // account what this one snapped to.
    this.#held = { x: snapped.guideX, y: snapped.guideY, width: snapped.width, height: snapped.height };
    this.#edit = this.#editTo(snapped.frame);
    previewEdit(this.#context, this.#edit, this.#aim!);
    const { width, height } = snapped.frame;
    this.#context.store.setState({
      guides: resizeGuides(snapping, snapped, 0),
      readout: { text: text.canvas.readout.size(width, height), at: client },
    });
  }

  /** It will have the proportions that were asked for. */
  #awaitsPicture(): boolean {
    // Asked on each move, since a picture may arrive or be requested during the drag. One such
    // object is enough to hold the whole box to its proportions.
    const generating = generatingObjects();
    return generating.size > 0 && [...this.#group.objects.keys()].some((id) => generating.has(id));
  }

  /** A step refuses to stretch them. */
  #scalesGroups(): boolean {
    const { members, objects } = this.#group;
    // On the base of the slide this doesn't apply, and groups may be stretched there unless
    // another reason forbids it.
    return this.#aim!.scope.kind !== 'base' && members.some((id) => keepsProportionsInSteps(objects.get(id)!.type));
  }

  #editTo(frame: HeldGroup['box']): GestureEdit {
    const { slideId } = this.#aim!;
    const { id, members, objects } = this.#group;
    return (now, slide) => {
      // Each member must still exist, be editable and have the geometry it had when it was
      // grabbed. If one was moved meanwhile, the frame that was worked out no longer fits the
      // members, and the edit yields null instead of scaling them wrongly.
      const isAsFound = members.every((member) => {
        const [was, is] = [objects.get(member), now.get(member)];
        return was !== undefined && is !== undefined && isStillEditable(was, now) && sameGeometry(was, is);
      });
      // The group is built again from the objects of the slide at hand, under the same id, so that
      // the transform below still finds it.
      const group = isAsFound ? heldGroup(slide.objects, members, id) : undefined;
      if (!group) return null;
      const resized = groupResizeTransforms(group, slideId, [{ objectId: id, frame, rotation: 0 }]);
      // The sides follow from the handle alone and are the same for all members: dragging `e`
      // concerns the width of each, and a corner both sides.
      const sides = draggedSides(this.#handle);
      return joinOperations([
        ...autoSizeAfterResize(
          slide,
          members.map((member) => ({ id: member, sides })),
        ),
        { type: 'transformObjects', slideId, transforms: resized.transforms },
        ...resized.repeaters,
      ]);
    };
  }

  stillApplies(): boolean {
    // Only the members are looked up, and only whether they exist. Changed geometry is left to the
    // edit, which then returns null.
    const { objects } = this.#context.store.getState();
    return this.#group.members.every((id) => objects.get(id) !== undefined);
  }

  commit(): void {
    if (this.#edit) void submitEdit(this.#context, this.#edit, this.#aim!);
  }
}
