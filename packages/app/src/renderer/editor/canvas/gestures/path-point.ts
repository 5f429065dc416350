/** Dragging a point of a path, or one of its handles. */
import type { PathContour } from '@velmora/core/base/paths/contours';
import { text } from '@velmora/core/interface/text/current-text';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { EditAim } from '../../../session/submit-edit.ts';
import { type EditedPath, onPlane, onSlide } from '../../geometry/edited-path.ts';
import {
  type HandleSide,
  movedPathHandle,
  movedPathPoint,
  pathPointAt,
  pulledPathPoint,
} from '../../geometry/path-points.ts';
import { pointAlong45, snapAlongRay, snapPoint } from '../../geometry/point-snapping.ts';
import { snapToleranceAt } from '../../geometry/screen-distances.ts';
import type { PathPointAddress } from '../../geometry/smooth-point.ts';
import type { GuideElection, SnapCandidate, SnapContext } from '../../geometry/snapping.ts';
import { gestureCommit } from '../../plans/handle-commit.ts';
import { pathCommit } from '../../plans/path-commit.ts';
import type { CanvasContext } from '../canvas-context.ts';
import { aimNow, type GestureEdit, previewEdit, submitEdit } from './edits.ts';
import type { Gesture, PointerPlace } from './gesture.ts';
import { frameSnapContext } from './snap-contexts.ts';

/**
 * What a press took hold of. When no point was added, `contours` must be the very array in
 * `path.contours`: `click` compares the two by identity, so an equal copy would be written as a
 * change.
 */
export interface HeldPathPoint {
  readonly object: CanvasObject;
  readonly path: EditedPath;
  /** Those of the path, or with a point that was just added to them. */
  readonly contours: readonly PathContour[];
  /**
   * An address within `contours`, since `path.contours` may lack a point that was just added.
   * `drag` asserts that it finds a point there.
   */
  readonly at: PathPointAddress;
  /**
   * A side may only be held if the point has that handle, because `drag` reads it with an
   * assertion.
   */
  readonly part: 'point' | HandleSide;
}

/**
 * Each move starts again from the held contours and adds the whole way of the pointer since
 * `begin`, so small errors don't add up over many moves. The result lies in `#contours`, from
 * which the edit is made for the preview as well as for the commit.
 */
export class PathPointGesture implements Gesture {
  readonly #context: CanvasContext;
  readonly #aim: EditAim | null;
  readonly #held: HeldPathPoint;
  readonly #written: (contours: readonly PathContour[]) => void;
  /**
   * Starts as the held contours, so that a click without a drag can write a point that was just
   * added.
   */
  #contours: readonly PathContour[];
  #from: PointerPlace | undefined;
  #snapping: SnapContext | undefined;
  /**
   * The guides of the last move, handed to the next snap. Dragged handles don't snap and leave
   * them alone.
   */
  #guides: GuideElection = {};

  /** @param written is told what was written, before the slide shows it */
  constructor(context: CanvasContext, held: HeldPathPoint, written: (contours: readonly PathContour[]) => void) {
    this.#context = context;
    this.#aim = aimNow(context);
    this.#held = held;
    this.#contours = held.contours;
    this.#written = written;
  }

  begin(from: PointerPlace): boolean {
    const { store } = this.#context;
    const { object, part } = this.#held;
    this.#from = from;
    // The snap context is built for a frame, and a point has none, so an empty one is passed.
    const none = { x: 0, y: 0, width: 0, height: 0 };
    // The object itself counts as moving here. Its points come in separately through
    // `#ownCandidates`, which knows which one is held.
    const others = frameSnapContext(this.#context, store.getState().objects, new Set([object.id]), none);
    const own = this.#ownCandidates();
    this.#snapping = {
      ...others,
      xCandidates: [...others.xCandidates, ...own.filter(({ axis }) => axis === 'x')],
      yCandidates: [...others.yCandidates, ...own.filter(({ axis }) => axis === 'y')],
    };
    store.setState({ gesture: { kind: 'adjust', handle: part } });
    // `drag`, `#edit` and `commit` assert that there is an aim, so they count on a gesture that
    // got false here not going on.
    return this.#aim !== null;
  }

  /** A point lines up with the other points of its path, too. */
  #ownCandidates(): readonly SnapCandidate[] {
    const { path, contours, at } = this.#held;
    return contours.flatMap(({ points }, contour) =>
      points.flatMap((point, index): SnapCandidate[] => {
        // The held point is left out, or it would be drawn back to the place it is leaving.
        // Contours of 4 and 3 points thus give 6 points and 12 candidates.
        if (contour === at.contour && index === at.index) return [];
        const { x, y } = onSlide(path, point);
        return [
          { axis: 'x', position: x, kind: 'object' },
          { axis: 'y', position: y, kind: 'object' },
        ];
      }),
    );
  }

  drag(to: PointerPlace): void {
    const { path, contours, at, part } = this.#held;
    const point = pathPointAt(contours, at)!;
    const isCorner = !point.in && !point.out;
    if (part !== 'point') {
      // With Shift the handle turns around its point, so the point is the center; without it the
      // handle follows the pointer freely.
      const handle = this.#dragged(point[part]!, to, to.shift ? point : undefined);
      this.#contours = movedPathHandle(contours, at, part, handle, to.alt);
    } else if (to.alt && isCorner) {
      // There are no handles yet that could be dragged.
      const pulled = pulledPathPoint(point, this.#dragged(point, to, to.shift ? point : undefined));
      // `with` copies both lists. The held contours stay as they were, and the next move needs
      // them as its start.
      const { points, closed } = contours[at.contour]!;
      this.#contours = contours.with(at.contour, { closed, points: points.with(at.index, pulled) });
    } else {
      // This also takes a point that already has handles while Alt is pressed: it just moves.
      this.#contours = movedPathPoint(contours, at, this.#snapped(point, to));
    }
    previewEdit(this.#context, this.#edit, this.#aim!);
    // Read back from the new contours, so the numbers are those of the snapped point and not of
    // the pointer.
    const { x, y } = onSlide(path, pathPointAt(this.#contours, at)!);
    const readout = part === 'point' ? { text: text.canvas.readout.position(x, y), at: to.client } : null;
    this.#context.store.setState({ readout });
  }

  /** The place after the way of the pointer, on one of eight directions from the center if there is one. */
  #dragged(place: Point, { slide }: PointerPlace, center?: Point): Point {
    const { path } = this.#held;
    // Adding the way of the pointer, not its place, keeps the distance at which the point was
    // grabbed. A point at (100, 50) that is pressed at (103, 52) and dragged to (123, 42) goes to
    // (120, 40). The sum is made on the slide, and only the result goes back to the plane of the
    // path.
    const from = this.#from!.slide;
    const { x, y } = onSlide(path, place);
    const moved = { x: x + slide.x - from.x, y: y + slide.y - from.y };
    return onPlane(path, center ? pointAlong45(onSlide(path, center), moved) : moved);
  }

  #snapped(point: Point, to: PointerPlace): Point {
    const { store, viewport } = this.#context;
    const { path } = this.#held;
    const context = { ...this.#snapping!, tolerance: snapToleranceAt(viewport.scale) };
    const origin = onSlide(path, point);
    // With Shift this place already lies on one of the eight directions from the origin.
    // `snapAlongRay` is given that origin too, while `snapPoint` knows nothing of the direction
    // and could pull the point off it.
    const moved = onSlide(path, this.#dragged(point, to, to.shift ? point : undefined));
    const snapped = to.shift
      ? snapAlongRay(context, origin, moved, to.command, this.#guides)
      : snapPoint(context, moved, to.command, this.#guides);
    const { guideX, guideY } = snapped;
    this.#guides = { x: guideX, y: guideY };
    store.setState({ guides: { x: guideX?.line ?? null, y: guideY?.line ?? null, marks: [] } });
    return onPlane(path, snapped.point);
  }

  /**
   * Reads `#contours` when it is called, not when it is made, so one function serves each preview
   * and the commit. As an arrow function it keeps `this` when it is passed on.
   */
  readonly #edit: GestureEdit = (now, slide) => {
    const { object, path } = this.#held;
    return gestureCommit(slide.id, pathCommit(object, path, this.#contours, slide, this.#aim!.scope), now);
  };

  stillApplies(): boolean {
    const { objects } = this.#context.store.getState();
    return objects.get(this.#held.object.id)?.type === this.#held.object.type;
  }

  commit(): void {
    // Not awaited, so `#written` hears of the contours in the same turn.
    void submitEdit(this.#context, this.#edit, this.#aim!);
    this.#written(this.#contours);
  }

  /** A point that was just added stays where it is. */
  click(): void {
    // Without a drag `#contours` is still what was held, so this writes the added point and
    // nothing else. A click on a point that was there before writes nothing.
    if (this.#held.contours !== this.#held.path.contours && this.#aim) this.commit();
  }
}
