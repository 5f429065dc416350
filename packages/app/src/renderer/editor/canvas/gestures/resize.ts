/**
 * Resizing one object by a handle. A text whose height follows its words grows while they wrap anew; a group that is
 * dragged by a corner is scaled with everything in it.
 */
import { turnedPoint } from '@velmora/core/geometry/plane';
import { joinOperations, type OperationRecord } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import { grownSides } from '@velmora/core/objects/catalogue/grown-sides';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import type { ObjectType } from '@velmora/core/objects/object-types';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { sumOfTracks, tableRowFloors } from '@velmora/core/objects/tables/tracks';
import type { TextNeed } from '@velmora/core/scene/resolution-types';
import type { SlideSize } from '@velmora/core/themes/records';
import type { EditAim } from '../../../session/submit-edit.ts';
import { measureTextObjects } from '../../../slide-text/text-sizes.ts';
import { handleSigns, isCorner, type ResizeHandle } from '../../geometry/resize.ts';
import { resizeFrame, resizeGuides } from '../../geometry/resize-snapping.ts';
import { snapToleranceAt } from '../../geometry/screen-distances.ts';
import type { GuideElection, SnapContext } from '../../geometry/snapping.ts';
import type { DrawnObjects } from '../../../../shared/plans/drawn-objects.ts';
import { resizeOperation } from '../../../../shared/plans/resize-operation.ts';
import {
  awaitsPicture,
  isUnstretchable,
  keepsProportions,
  keepsProportionsInSteps,
  scalesInSteps,
} from '../../../../shared/plans/proportions.ts';
import { autoSizeAfterResize } from '../../../../shared/plans/auto-size.ts';
import { type GeometryUpdate, scopedTransforms } from '../../plans/transforms.ts';
import { generatingObjects } from '../../state/image-generations.ts';
import type { CanvasContext } from '../canvas-context.ts';
import { rotationOf } from '../rotation-of.ts';
import { aimNow, type GestureEdit, previewEdit, submitEdit } from './edits.ts';
import type { Gesture, PointerPlace } from './gesture.ts';
import { frameSnapContext } from './snap-contexts.ts';

/**
 * Lines and audio are excluded by type, so the code below can read `frame` without asking.
 */
type Framed = Exclude<CanvasObject, { type: 'line' | 'audio' }>;

/** Corners of these keep the proportions unless Shift frees them. */
const PROPORTIONAL: ReadonlySet<ObjectType> = new Set<ObjectType>(['image', 'video', 'web-video', 'icon', 'group']);

/**
 * Each move resizes the frame the object had at the start. For a text or table whose words decide
 * its height this takes two passes: the new width is shown, the words are measured in it, and the
 * edit is made again with the height they need. The last edit shown is the one that is committed.
 */
export class ResizeGesture implements Gesture {
  readonly #context: CanvasContext;
  readonly #aim: EditAim | null;
  /**
   * The objects as they were when the handle was grabbed. Edits compare them with the current
   * ones, so this must not be refreshed during the drag.
   */
  readonly #objects: DrawnObjects;
  readonly #object: Framed;
  readonly #handle: ResizeHandle;
  #from: Point | undefined;
  #snapping: SnapContext | undefined;
  #held: GuideElection = {};
  /**
   * Stays 0 for everything but a table on the base of the slide.
   */
  #leastHeight = 0;
  #edit: GestureEdit | null = null;

  constructor(context: CanvasContext, object: Framed, handle: ResizeHandle) {
    this.#context = context;
    this.#aim = aimNow(context);
    this.#objects = context.store.getState().objects;
    this.#object = object;
    this.#handle = handle;
  }

  begin({ slide }: PointerPlace): boolean {
    if (!this.#aim) return false;
    const { store } = this.#context;
    // A group brings its contents along, and none of them may be snapped to while they move.
    const moving = new Set(this.#objects.expand([this.#object.id]).map(({ id }) => id));
    this.#from = slide;
    this.#snapping = frameSnapContext(this.#context, this.#objects, moving, this.#object.frame);
    // Measured once, before the first preview changes the table.
    this.#leastHeight = this.#heightOfRows();
    store.setState({ gesture: { kind: 'resize', handle: this.#handle } });
    return true;
  }

  drag({ slide, client, shift, alt, command }: PointerPlace): void {
    const { store, viewport } = this.#context;
    const { type, frame, id } = this.#object;
    const rotation = rotationOf(this.#object);
    const from = this.#from!;
    const snapping = { ...this.#snapping!, tolerance: snapToleranceAt(viewport.scale) };
    // If the words find the height, proportions are not kept, as the height couldn't obey both.
    const snapped = resizeFrame(
      snapping,
      {
        frame,
        handle: this.#handle,
        rotation,
        keepAspect: this.#isProportional(shift) && !this.#findsHeight(),
        fromCenter: alt,
        suspended: command,
        leastHeight: this.#leastHeight,
      },
      { x: slide.x - from.x, y: slide.y - from.y },
      this.#held,
    );
    this.#held = { x: snapped.guideX, y: snapped.guideY, width: snapped.width, height: snapped.height };

    // Only a corner scales what is in a group, and Shift switches that off.
    const scaleLengths = type === 'group' && isCorner(this.#handle) && !shift;
    // The height is split off so that an update can leave it out altogether. That differs from
    // passing the old height, which would fix it.
    const { height, ...growing } = snapped.frame;
    const update = { objectId: id, rotation, ...(scaleLengths && { scaleLengths }) };
    // Keeps the edit as well as showing it, so `commit` writes exactly what was previewed last.
    const show = (edit: GestureEdit): void => {
      this.#edit = edit;
      previewEdit(this.#context, edit, this.#aim!);
    };
    // This must come before the measuring below: the words only wrap at the new width once it is
    // shown.
    show(this.#editOf({ ...update, frame: this.#findsHeight() ? growing : { ...growing, height } }));
    const fitted = this.#findsHeight() ? this.#fittedToWords(snapped.frame, rotation) : snapped.frame;
    // `#fittedToWords` returns the same frame object if nothing is to change, so this comparison
    // by identity saves a second preview.
    if (fitted !== snapped.frame) show(this.#editOf({ ...update, frame: growing }, fitted));
    store.setState({
      guides: resizeGuides(snapping, { ...snapped, frame: fitted }, rotation),
      readout: { text: text.canvas.readout.size(fitted.width, fitted.height), at: client },
    });
  }

  #isProportional(shift: boolean): boolean {
    const object = this.#object;
    const generating = generatingObjects();
    // These reasons come first because Shift must not override them.
    if (isUnstretchable(object, this.#objects) || awaitsPicture(object, this.#objects, generating)) return true;
    const isAnimated = this.#aim!.scope.kind !== 'base';
    if (isAnimated && keepsProportionsInSteps(object.type)) return true;
    const isScaled = isAnimated && scalesInSteps(object.type);
    // Shift reverses the usual behavior. An image keeps its proportions (true, no Shift) and is
    // freed by Shift; an object with none of these reasons is free and is held to its proportions
    // by Shift.
    return (isScaled || PROPORTIONAL.has(object.type) || keepsProportions(object, this.#objects, generating)) !== shift;
  }

  /** A table can't be lower than the words of its rows. In a step it is scaled with them. */
  #heightOfRows(): number {
    const { type, id, frame } = this.#object;
    if (type !== 'table' || this.#aim!.scope.kind !== 'base') return 0;
    const need = ownEntry(measureTextObjects(this.#context.surface.dom!.section, new Set([id])), id);
    // The lowest height never exceeds the one the table has. If its rows need 40 and 60 but the
    // frame is only 90 high, the limit is 90 and not 100, so the table doesn't jump at the first
    // move.
    return Array.isArray(need) ? Math.min(sumOfTracks(need as readonly number[]), frame.height) : 0;
  }

  /** Its words decide how high it is, as long as only its width is dragged. */
  #findsHeight(): boolean {
    const object = this.#object;
    // Only the two side handles count. A corner or an upper or lower handle sets the height by
    // hand.
    const isAcross = this.#handle === 'e' || this.#handle === 'w';
    return isAcross && (object.type === 'table' || (object.type === 'text' && grownSides(object).height));
  }

  /** The frame as high as the words that wrap in it now. Its upper edge stays where it is. */
  #fittedToWords(frame: Frame, rotation: number): Frame {
    const { section } = this.#context.surface.dom!;
    const { id } = this.#object;
    const height = heightOfWords(this.#object, ownEntry(measureTextObjects(section, new Set([id])), id));
    // Without a usable measurement the frame stays as it was resized.
    if (height === undefined) return frame;
    const more = height - frame.height;
    // Differences below half a unit are ignored, which also spares `drag` its second preview.
    if (Math.abs(more) < 0.5) return frame;
    // A frame turns around its center, so a new height shifts the turned upper edge unless the
    // center moves along. With y 100 and height 40 growing to 60, `more` is 20: unturned, y stays
    // 100 + 10 - 10 = 100. Turned by half a turn, y becomes 100 - 10 - 10 = 80, and the edge that
    // is upper in the object stays at 140 on the slide.
    const down = turnedPoint({ x: 0, y: more / 2 }, rotation);
    return { ...frame, x: frame.x + down.x, y: frame.y + down.y - more / 2, height };
  }

  /** @param size what the words need, so that the box is shown around them before the host has measured them */
  #editOf(update: GeometryUpdate, size?: SlideSize): GestureEdit {
    const { slideId } = this.#aim!;
    return (now, slide): OperationRecord | null => {
      // Worked out from the objects of the moment each time the edit runs; if that gives no
      // transforms, there is no edit.
      const transforms = scopedTransforms([update], { before: this.#objects, now });
      if (!transforms) return null;
      // A side that is dragged no longer follows the words.
      const resized = update.scaleLengths ? [] : [{ id: update.objectId, sides: draggedSides(this.#handle) }];
      const own = autoSizeAfterResize(slide, resized);
      // Given only in the second pass, when the words have been measured. The update itself still
      // carries no height, so the height goes on following the words.
      const plannedSides = size && { [update.objectId]: { width: size.width, height: size.height } };
      return joinOperations([...own, resizeOperation(slideId, now, transforms, plannedSides && { plannedSides })]);
    };
  }

  stillApplies(): boolean {
    // The same id isn't enough: if the object has become another type, the rules chosen for it no
    // longer hold.
    const { objects } = this.#context.store.getState();
    return objects.get(this.#object.id)?.type === this.#object.type;
  }

  commit(): void {
    if (this.#edit) void submitEdit(this.#context, this.#edit, this.#aim!);
  }
}

/** Of a table: its rows, which are at least as high as their words and as their author wants them. */
function heightOfWords(object: Framed, need: TextNeed | undefined): number | undefined {
  // For a table the need is a list with one height for each row, not a size.
  if (object.type === 'table' && Array.isArray(need)) {
    return sumOfTracks(tableRowFloors(object, need.length, need as readonly number[]));
  }
  // A text never gets lower than its own minimum: words that need 30 with a `minHeight` of 48 give
  // 48. Anything else yields undefined, and the caller keeps its frame.
  const isText = object.type === 'text' && need !== undefined && 'height' in need;
  return isText ? Math.max(need.height, object.minHeight ?? 0) : undefined;
}

export function draggedSides(handle: ResizeHandle): { readonly width: boolean; readonly height: boolean } {
  // A sign of 0 means that the handle doesn't move that axis, so `e` gives only the width and a
  // corner gives both.
  const { x, y } = handleSigns(handle);
  return { width: x !== 0, height: y !== 0 };
}
