/** Turning an object by its handle, about its middle or the anchor point that its author gave it. */
import { frameCenter } from '@velmora/core/geometry/plane';
import { nearestEquivalentAngle } from '@velmora/core/geometry/rotations';
import { text } from '@velmora/core/interface/text/current-text';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import { drawnPoint } from '@velmora/core/objects/geometry/scaled-records';
import type { Point } from '@velmora/core/objects/records/property-values';
import { millionths } from '@velmora/core/base/numbers/rounding';
import type { EditAim } from '../../../session/submit-edit.ts';
import { snapToleranceAt } from '../../geometry/screen-distances.ts';
import type { GuideElection, SnapContext } from '../../geometry/snapping.ts';
import { angleMarks, frameTurnedAbout, snapAngle, turnedByPointer } from '../../geometry/turns.ts';
import type { DrawnObjects } from '../../../../shared/plans/drawn-objects.ts';
import { scopedTransforms } from '../../plans/transforms.ts';
import type { CanvasContext } from '../canvas-context.ts';
import { rotationOf } from '../rotation-of.ts';
import { aimNow, type GestureEdit, previewEdit, seenObjects, submitEdit } from './edits.ts';
import type { Gesture, PointerPlace } from './gesture.ts';
import { frameSnapContext } from './snap-contexts.ts';

/**
 * Turns one framed object while the pointer drags its handle. The constructor fixes the aim, the
 * drawn objects and the pivot for the whole gesture, and begin adds the press point and what to
 * snap to. Every drag then works out the angle afresh from that starting state and leaves behind
 * an edit function, which is previewed at once and submitted by commit. A begin that returned true
 * has to come before drag, which reads the aim, the press point and the snap context without
 * checking them.
 */
type Framed = Exclude<CanvasObject, { type: 'line' | 'audio' }>;

export class RotateGesture implements Gesture {
  readonly #context: CanvasContext;
  readonly #aim: EditAim | null;
  readonly #objects: DrawnObjects;
  readonly #object: Framed;
  readonly #pivot: Point;
  #from: Point | undefined;
  #snapping: SnapContext | undefined;
  /**
   * The angle that the last move snapped to, handed back to snapAngle at the next one.
   */
  #held: GuideElection = {};
  #edit: GestureEdit | null = null;

  constructor(context: CanvasContext, object: Framed) {
    this.#context = context;
    this.#aim = aimNow(context);
    this.#objects = context.store.getState().objects;
    this.#object = object;
    const anchor = authoredAnchor(context, object.id);
    const box = { frame: object.frame, rotation: rotationOf(object) };
    // An anchor is placed through the frame and rotation the object starts with, so the pivot
    // stays put while the object turns about it.
    this.#pivot = anchor ? drawnPoint(box, anchor) : frameCenter(object.frame);
  }

  begin({ slide }: PointerPlace): boolean {
    if (!this.#aim) return false;
    const { store } = this.#context;
    // What expands from the object turns with it, so it is kept out of the snap references.
    const moving = new Set(this.#objects.expand([this.#object.id]).map(({ id }) => id));
    this.#from = slide;
    this.#snapping = frameSnapContext(this.#context, this.#objects, moving, this.#object.frame);
    store.setState({ gesture: { kind: 'rotate', handle: 'rotate' } });
    return true;
  }

  drag({ slide, client, shift, command }: PointerPlace): void {
    const { store, viewport } = this.#context;
    const { id, frame } = this.#object;
    const before = rotationOf(this.#object);
    const pivot = this.#pivot;
    // Measured from the press and the starting rotation, not from the previous move, so rounding
    // does not add up over a long drag.
    const turned = turnedByPointer(before, pivot, this.#from!, slide, shift);
    const reach = Math.hypot(slide.x - pivot.x, slide.y - pivot.y);
    // The tolerance is taken again at each move, from the scale the viewport has then.
    const snapping = { ...this.#snapping!, tolerance: snapToleranceAt(viewport.scale) };
    const snapped = snapAngle(snapping, turned, reach, shift || command, this.#held);
    this.#held = { angle: snapped.angle };

    // Without command the angle is rounded to a tenth of a degree, so 33.27 becomes 33.3.
    const rotation = millionths(nearestEquivalentAngle(command ? snapped.rotation : tenths(snapped.rotation), before));
    const place = frameTurnedAbout(frame, pivot, rotation - before);
    const { slideId } = this.#aim!;
    this.#edit = (now) => {
      const transforms = scopedTransforms([{ objectId: id, frame: place, rotation }], { before: this.#objects, now });
      return transforms && { type: 'transformObjects', slideId, transforms };
    };
    previewEdit(this.#context, this.#edit, this.#aim!);
    const guides = angleMarks(snapping, { ...snapped, rotation }, place);
    store.setState({
      guides: { ...guides, marks: [...guides.marks, { kind: 'pivot', from: pivot, to: pivot }] },
      readout: { text: text.canvas.readout.angle(tenths(nearestEquivalentAngle(rotation, 0))), at: client },
    });
  }

  stillApplies(): boolean {
    const { objects } = this.#context.store.getState();
    // An object that is gone yields undefined here, which equals no type, so the gesture ends with
    // it too.
    return objects.get(this.#object.id)?.type === this.#object.type;
  }

  commit(): void {
    if (this.#edit) void submitEdit(this.#context, this.#edit, this.#aim!);
  }
}

const tenths = (degrees: number): number => Math.round(degrees * 10) / 10;

function authoredAnchor(context: CanvasContext, id: string): Point | undefined {
  // Undefined for an object that is not found or has no anchor point, and the constructor then
  // takes the middle of the frame.
  const object = seenObjects(context).find((each) => each.id === id);
  return object && 'anchorPoint' in object ? object.anchorPoint : undefined;
}
