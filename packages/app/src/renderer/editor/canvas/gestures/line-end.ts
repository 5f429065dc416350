/** Dragging the end of a line: onto an object it holds on to it, anywhere else it is free. */
import { text } from '@velmora/core/interface/text/current-text';
import type { CanvasLine } from '@velmora/core/objects/geometry/canvas-objects';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { EditAim } from '../../../session/submit-edit.ts';
import { type LineEndSnap, type LineView, routeLineEnds, snapLineEnd, tiltView } from '../../geometry/line-ends.ts';
import { ATTACH_DISTANCE, snapToleranceAt } from '../../geometry/screen-distances.ts';
import type { GuideElection, SnapContext } from '../../geometry/snapping.ts';
import type { DrawnObjects } from '../../../../shared/plans/drawn-objects.ts';
import { type GeometryUpdate, scopedTransforms } from '../../plans/transforms.ts';
import type { CanvasContext } from '../canvas-context.ts';
import { aimNow, type GestureEdit, previewEdit, submitEdit } from './edits.ts';
import type { Gesture, PointerPlace } from './gesture.ts';
import { takesNoLine } from './place.ts';
import { frameSnapContext } from './snap-contexts.ts';

/**
 * Moves one end of a line while the other keeps its point or anchor. Each move is worked out from
 * the line and the objects as they were at the press, previewed, and kept as the edit that commit
 * writes.
 */
export class LineEndGesture implements Gesture {
  readonly #context: CanvasContext;
  readonly #aim: EditAim | null;
  readonly #objects: DrawnObjects;
  readonly #line: CanvasLine;
  readonly #end: 'start' | 'end';
  /**
   * Where the press was, on the slide. Set in begin, which has to run before the first drag.
   */
  #from: Point | undefined;
  #snapping: SnapContext | undefined;
  /**
   * The guides that the last move snapped to, passed into the next one so that the choice can take
   * them into account.
   */
  #held: GuideElection = {};
  /**
   * Stays null until the first drag, and then commit has nothing to write.
   */
  #edit: GestureEdit | null = null;

  constructor(context: CanvasContext, line: CanvasLine, end: 'start' | 'end') {
    this.#context = context;
    this.#aim = aimNow(context);
    this.#objects = context.store.getState().objects;
    this.#line = line;
    this.#end = end;
  }

  begin({ slide }: PointerPlace): boolean {
    if (!this.#aim) return false;
    const { store } = this.#context;
    const { x, y } = this.#line[this.#end];
    this.#from = slide;
    // The end snaps like a frame without size. Its own line is left out, or it would snap to
    // itself.
    this.#snapping = frameSnapContext(this.#context, this.#objects, new Set([this.#line.id]), {
      x,
      y,
      width: 0,
      height: 0,
    });
    store.setState({ gesture: { kind: 'endpoint', handle: this.#end } });
    return true;
  }

  drag({ slide, client, shift, command }: PointerPlace): void {
    const { store, viewport } = this.#context;
    const line = this.#line;
    const other = this.#end === 'start' ? 'end' : 'start';
    const [from, was] = [this.#from!, line[this.#end]];
    const view: LineView = { objects: this.#objects, planeOf: tiltView(store.getState().space) };
    const anchors = { start: line.startAnchor, end: line.endAnchor };
    // With Shift an automatic side on the other end could change while this one moves, so the side
    // it has now is fixed. A chosen side or a free end is taken as it is.
    const held = shift && anchors[other]?.side === 'auto' ? heldSide(view, line, anchors, other) : anchors[other];
    // The end keeps its distance from the pointer: with the end at 100, 50, a press at 102, 51 and
    // the pointer now at 132, 61, it is wanted at 130, 60. Tolerances follow the zoom, so twice
    // the scale halves the attach distance in units of the slide.
    const snapped = snapLineEnd(
      { ...this.#snapping!, tolerance: snapToleranceAt(viewport.scale) },
      view,
      { x: was.x + slide.x - from.x, y: was.y + slide.y - from.y },
      {
        line: line.id,
        moving: this.#end,
        fixed: { end: held ?? line[other], point: line[other] },
        constrained: shift,
        suspended: command,
        attachTolerance: ATTACH_DISTANCE / viewport.scale,
        takesNothing: takesNoLine(),
      },
      this.#held,
    );
    this.#held = { x: snapped.guideX, y: snapped.guideY };

    // The other end is written only if its side was fixed just now; otherwise the update names the
    // moving end alone.
    const update: GeometryUpdate = {
      objectId: line.id,
      ...endUpdate(this.#end, snapped),
      ...(held && held !== anchors[other] && { [`${other}Anchor`]: held }),
    };
    const { slideId } = this.#aim!;
    // Compares the objects from the press with those of the moment it runs, for the preview and
    // again for the write. Without transforms it gives null, and nothing is written.
    this.#edit = (now) => {
      const transforms = scopedTransforms([update], { before: this.#objects, now });
      return transforms && { type: 'transformObjects', slideId, transforms };
    };
    previewEdit(this.#context, this.#edit, this.#aim!);
    // An attached end shows what it holds on to; guides and the readout of its position are for a
    // free end only.
    const { attachment, point } = snapped;
    store.setState({
      attachment: attachment ?? null,
      guides: attachment ? null : { x: snapped.guideX?.line ?? null, y: snapped.guideY?.line ?? null, marks: [] },
      readout: attachment ? null : { text: text.canvas.readout.position(point.x, point.y), at: client },
    });
  }

  stillApplies(): boolean {
    // It is enough that the line still exists as a line; changes to its geometry are left to the
    // edit.
    return this.#context.store.getState().objects.get(this.#line.id)?.type === 'line';
  }

  commit(): void {
    if (this.#edit) void submitEdit(this.#context, this.#edit, this.#aim!);
  }
}

function endUpdate(end: 'start' | 'end', { point, attachment }: LineEndSnap): Partial<GeometryUpdate> {
  // An attachment wins over the point, so exactly one of anchor and point is written for the end.
  return attachment ? { [`${end}Anchor`]: attachment } : { [end]: point };
}

type Anchors = Readonly<Record<'start' | 'end', CanvasLine['startAnchor']>>;

/** The side on which the other end holds on now: it stays there while the line is kept straight. */
function heldSide(view: LineView, { start, end }: CanvasLine, anchors: Anchors, other: 'start' | 'end') {
  // An end without an anchor goes into the route as its plain point.
  const ends = { start: anchors.start ?? start, end: anchors.end ?? end };
  // If no straight route is found, the anchor stays as it was; the caller then sees the same
  // object and writes nothing for that end.
  return routeLineEnds(view, ends, { constrained: true })?.[other].anchor ?? anchors[other];
}
