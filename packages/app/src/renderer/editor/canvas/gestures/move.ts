/**
 * Dragging objects: they follow the pointer, pulled onto the guides of the slide. With the option key they stay, and
 * copies follow instead; together with the command key the animation of the objects moves along.
 */
import { mintId } from '@velmora/core/base/text/stable-ids';
import type { OperationRecord } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import { authoredId } from '@velmora/core/objects/derived-ids';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import { isTiltedGroup } from '@velmora/core/objects/geometry/standing-planes';
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import { isFixedObjectType, isPresentationSpaceObject } from '@velmora/core/objects/object-types';
import type { ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { EditAim } from '../../../session/submit-edit.ts';
import { constrainedMove, moveGuides, snapMove } from '../../geometry/move-snapping.ts';
import { snapToleranceAt } from '../../geometry/screen-distances.ts';
import type { GuideElection, SnapContext } from '../../geometry/snapping.ts';
import type { DrawnObjects } from '../../../../shared/plans/drawn-objects.ts';
import { moveTransform } from '../../../../shared/plans/move-transform.ts';
import { withAnimation, withHeldObjects } from '../../plans/selection-moves.ts';
import { spaceMoves } from '../../plans/space-writes.ts';
import { isStillEditable } from '../../plans/transforms.ts';
import { selectionNow } from '../../state/selection.ts';
import { activeSlide } from '../../state/shown-objects.ts';
import type { CanvasContext } from '../canvas-context.ts';
import { paintedObject, seenBounds } from '../seen-places.ts';
import { aimNow, type GestureEdit, previewEdit, submitEdit } from './edits.ts';
import type { Gesture, PointerPlace } from './gesture.ts';
import { moveSnapContext, nearSnapContext } from './snap-contexts.ts';

export class MoveGesture implements Gesture {
  readonly click?: (at: PointerPlace) => void;
  readonly #context: CanvasContext;
  readonly #aim: EditAim | null;
  readonly #atRest: EditAim | null;
  /** As they stood at the press. */
  readonly #objects: DrawnObjects;
  readonly #ids: readonly string[];
  /** What of them stands in the slide's space, and goes along. */
  readonly #inSpace: readonly string[];
  /** What follows the pointer, unless copies do. */
  readonly #moving: readonly string[];
  #from: PointerPlace | undefined;
  /** What stays offers its guides. When copies move, lines that hold on to the objects are among that. */
  #snapping: Readonly<Record<'move' | 'copy', SnapContext | null>> | null = null;
  #copyIds: Readonly<Record<string, string>> | undefined;
  #isCopy = false;
  #held: GuideElection = {};
  #edit: GestureEdit | null = null;
  #isWithAnimation = false;

  constructor(context: CanvasContext, ids: readonly string[], click?: (at: PointerPlace) => void) {
    this.#context = context;
    this.#aim = aimNow(context);
    this.#atRest = this.#aim && { ...this.#aim, scope: { kind: 'base' } };
    this.#objects = context.store.getState().objects;
    this.#ids = movableRoots(this.#objects, ids);
    this.#inSpace = movableInSpace(context, ids);
    this.#moving = withHeldObjects(this.#objects, this.#ids);
    if (click) this.click = click;
  }

  begin(from: PointerPlace): boolean {
    if (this.#all.length === 0 || !this.#aim) return false;
    this.#from = from;
    const partsOf = (ids: readonly string[]) => new Set(this.#objects.expand(ids).map(({ id }) => id));
    this.#snapping = {
      move: this.#snapContext(this.#moving, withAttachedLines(this.#objects, partsOf(this.#moving))),
      copy: this.#snapContext(this.#ids, partsOf(this.#ids)),
    };
    this.#context.store.setState({ gesture: { kind: 'move' } });
    return true;
  }

  get #all(): readonly string[] {
    return [...this.#ids, ...this.#inSpace];
  }

  #snapContext(ids: readonly string[], left: ReadonlySet<string>): SnapContext | null {
    const isFloor = (id: string): boolean => paintedObject(this.#context, id)?.type === 'floor'; // it has no end
    const bounds = seenBounds(this.#context, [...ids, ...this.#inSpace.filter((id) => !isFloor(id))]);
    return bounds ? moveSnapContext(this.#context, this.#objects, left, bounds) : null;
  }

  drag({ slide, client, shift, command, alt }: PointerPlace): void {
    const { store, viewport } = this.#context;
    const isAnimated = alt && command;
    const isCopy = alt && !command;
    const start = this.#from!.slide;
    const way = { dx: slide.x - start.x, dy: slide.y - start.y };
    const { constraint, ...kept } = shift ? constrainedMove(way.dx, way.dy) : { ...way, constraint: null };
    const all = this.#snapping?.[isCopy ? 'copy' : 'move'];
    const tolerance = snapToleranceAt(viewport.scale);
    const snapping = all ? nearSnapContext({ ...all, tolerance }, { x: kept.dx, y: kept.dy }) : null;
    const snapped = snapMove(snapping, kept, command && !isAnimated, constraint, this.#held);
    this.#held = { x: snapped.guideX, y: snapped.guideY };

    const by = { x: snapped.dx, y: snapped.dy };
    const isStill = (by.x === 0 && by.y === 0) || (!isCopy && this.#moving.length + this.#inSpace.length === 0);
    this.#isCopy = isCopy;
    this.#edit = isStill ? null : isCopy ? this.#copyBy(by) : this.#moveBy(by, isAnimated);
    this.#isWithAnimation = isAnimated;
    previewEdit(this.#context, this.#edit, this.#landing);
    const bounds = all?.bounds;
    const { position } = text.canvas.readout;
    store.setState({
      gesture: { kind: 'move', ...(isCopy && !isStill && this.#copyIds && { copies: this.#copyIds }) },
      guides: moveGuides(snapped, snapping),
      readout: bounds ? { text: position(bounds.x + by.x, bounds.y + by.y), at: client } : null,
    });
  }

  /** Somebody may have deleted or locked some of the objects meanwhile. The others move all the same. */
  #moveBy(by: Point, isAnimated: boolean): GestureEdit {
    const { slideId } = this.#aim!;
    return (now, { objects }) => {
      const transforms = this.#standingIn(now).flatMap((id) => {
        const [was, is] = [this.#objects.get(id), now.get(id)];
        if (!was || !is || !isStillEditable(was, now)) return [];
        return moveTransform(isAnimated ? is : standingAt(was, is), by) ?? [];
      });
      const moved = [
        ...(isAnimated ? transforms.map(withAnimation) : transforms),
        ...spaceMoves(objects, this.#inSpace, by),
      ];
      return moved.length > 0 ? { type: 'transformObjects', slideId, transforms: moved } : null;
    };
  }

  /** A group that is taken apart while it moves goes on as what it held. */
  #standingIn(now: DrawnObjects): readonly string[] {
    return this.#moving.flatMap((id) => {
      if (now.get(id)) return [id];
      return now.selectionRoots(this.#objects.descendants(id).map((held) => held.id)).map((held) => held.id);
    });
  }

  #copyBy(offset: Point): GestureEdit {
    const { slideId } = this.#aim!;
    const copyIds = (this.#copyIds ??= newIds(this.#context, this.#all));
    const spaceOffset = { x: Math.round(offset.x), y: -Math.round(offset.y) || 0, z: 0 };
    return (_, { objects }): OperationRecord | null => {
      const present = new Set(objects.map(({ id }) => id));
      const objectIds = this.#all.filter((id) => present.has(id));
      return objectIds.length > 0
        ? { type: 'duplicateObjects', slideId, objectIds, offset, spaceOffset, copyIds }
        : null;
    };
  }

  /** Whatever is shown, an object that moves with its animation moves at rest. */
  get #landing(): EditAim {
    return this.#isWithAnimation ? this.#atRest! : this.#aim!;
  }

  stillApplies(): boolean {
    const held = this.#objects.expand(this.#ids).map(({ id }) => id);
    return [...this.#all, ...held].some((id) => paintedObject(this.#context, id) !== undefined);
  }

  commit(): void {
    if (!this.#edit) return;
    const { offsets } = this.#context.session;
    const slide = activeSlide();
    const copies = this.#isCopy && slide ? offsets.plan(slide, this.#all) : null;
    const written = submitEdit(this.#context, this.#edit, this.#landing, this.#isCopy ? {} : { step: 'move' });
    if (!copies) return;
    // Duplicating the copies goes on by the same way.
    void written.then((result) => {
      if (result?.status === 'applied') offsets.finish(copies, selectionNow()?.objectIds ?? []);
    });
  }
}

/** The object as it is now, where it stood at the press: somebody may have turned it or changed its size since. */
function standingAt(was: CanvasObject, is: CanvasObject): CanvasObject {
  if (was.type === 'audio' || is.type === 'audio') return was;
  if (was.type !== 'line' && is.type !== 'line') {
    return { ...is, frame: { ...is.frame, x: was.frame.x, y: was.frame.y } };
  }
  if (was.type !== 'line' || is.type !== 'line' || is.startAnchor || is.endAnchor) return was;
  const way = { x: is.end.x - is.start.x, y: is.end.y - is.start.y };
  return { ...is, start: was.start, end: { x: was.start.x + way.x, y: was.start.y + way.y } };
}

function movableRoots(objects: DrawnObjects, ids: readonly string[]): readonly string[] {
  const roots = objects
    .selectionRoots(ids)
    .filter((object) => !objects.hasFlag(object.id, 'locked') && !standsTilted(objects, object));
  return [...new Set(roots.map(authoredId))];
}

/** Floors and models move by handles of their own, but go with what is dragged. */
function movableInSpace({ painter }: CanvasContext, ids: readonly string[]): readonly string[] {
  const selected = new Set(ids);
  const objects = painter.painted?.objects ?? [];
  return objects
    .filter((object) => selected.has(object.id) && isPresentationSpaceObject(object) && !isFixedObjectType(object.type))
    .filter((object) => !('locked' in object && object.locked) && !('visible' in object && object.visible === false))
    .map(({ id }) => id);
}

/** In a tilted group nothing follows the pointer: there a way on the slide is no way of the object. */
function standsTilted(objects: DrawnObjects, { id }: CanvasObject): boolean {
  return objects.ancestorChain(id).some((group) => isTiltedGroup(group as ObjectRecord));
}

function withAttachedLines(objects: DrawnObjects, moving: ReadonlySet<string>): ReadonlySet<string> {
  const follows = (object: CanvasObject): boolean =>
    object.type === 'line' &&
    [object.startAnchor, object.endAnchor].some((anchor) => anchor !== undefined && moving.has(anchor.object));
  return new Set([...moving, ...objects.objects.filter(follows).map(({ id }) => id)]);
}

/** The ids that copies take, so that what is shown and what is written are the same. Members of groups are among them. */
function newIds({ painter }: CanvasContext, ids: readonly string[]): Readonly<Record<string, string>> {
  const hierarchy = new ObjectHierarchy(painter.painted?.objects ?? []);
  const taken = new Set(hierarchy.byId.keys());
  return Object.fromEntries(
    hierarchy.expand(ids).map(({ id, type }) => {
      const copy = mintId(type, taken);
      taken.add(copy);
      return [id, copy];
    }),
  );
}
