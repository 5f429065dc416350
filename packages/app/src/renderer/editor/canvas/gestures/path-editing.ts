/** The points of one path, open for editing. One of them can be selected, for the keys. */
import type { PathContour } from '@velmora/core/base/paths/contours';
import { type EditedPath, editedPath, onPlane, onSlide } from '../../geometry/edited-path.ts';
import {
  type HandleSide,
  movedPathPoint,
  pathPointAt,
  withoutPathPoint,
  withPathPoint,
} from '../../geometry/path-points.ts';
import { type PathPointAddress, togglePointSmooth } from '../../geometry/smooth-point.ts';
import type { Point } from '@velmora/core/objects/records/property-values';
import { gestureCommit } from '../../plans/handle-commit.ts';
import { pathCommit } from '../../plans/path-commit.ts';
import type { PathEditSlot } from '../../state/canvas-slots.ts';
import { followSelection, selectionNow, selectObjects } from '../../state/selection.ts';
import type { CanvasContext } from '../canvas-context.ts';
import type { GestureController } from './controller.ts';
import { aimNow, type GestureEdit, mayEditNow, plannedOperation, submitEdit } from './edits.ts';
import { type HeldPathPoint, PathPointGesture } from './path-point.ts';

export interface PathPresses {
  point(at: PathPointAddress, part: 'point' | HandleSide, event: PointerEvent): void;
  /** In the middle of the stretch that begins there. */
  midpoint(at: PathPointAddress, event: PointerEvent): void;
  toggle(at: PathPointAddress): void;
}

/**
 * Which path is open, and which of its points is selected, is kept in the edits of the context;
 * this class adds the point counts that tell whether the address still fits. Presses on points and
 * midpoints become drags, while toggling and the keys write an edit at once.
 */
export class PathEditing implements PathPresses, PathEditSlot {
  readonly #context: CanvasContext;
  readonly #gestures: GestureController;
  readonly #ends: readonly (() => void)[];
  /** How many points the contours had when one of them was selected. With others its address means another point. */
  #counts = '';

  constructor(context: CanvasContext, gestures: GestureController) {
    this.#context = context;
    this.#gestures = gestures;
    this.#ends = [
      followSelection(() => this.#follow()),
      context.store.subscribe((state, before) => {
        // Changes during a gesture are passed over. A press on a midpoint notes the counts with
        // the new point before the stored path has it, so following then would drop the selection.
        if (state.objects !== before.objects && !gestures.isActive) this.#follow();
      }),
    ];
  }

  dispose(): void {
    for (const end of this.#ends) end();
  }

  open(objectId: string): boolean {
    const { edits, store } = this.#context;
    const { objects } = store.getState();
    const path = editedPath(objects.get(objectId));
    if (!path || objects.hasFlag(objectId, 'locked') || !mayEditNow(this.#context)) return false;
    const selected = selectionNow()?.objectIds ?? [];
    // The path has to be the only selected object, or following the selection would close it
    // again.
    if (selected.length !== 1 || selected[0] !== objectId) void selectObjects([objectId]);
    return edits.openPath(objectId);
  }

  /** True: there was something to close. */
  close(): boolean {
    const { edits } = this.#context;
    // Has to be read before closing. The Escape key goes on to the object editor only when this
    // was false.
    const isOpen = edits.pathEdit !== null;
    edits.closePath();
    return isOpen;
  }

  /**
   * Keeps the path open only while its object still is an editable path, unlocked and selected
   * alone. If just the number of points has changed, the path stays open and the point is
   * deselected, as its index may now mean a neighbour.
   */
  #follow(): void {
    const { edits, store } = this.#context;
    const edit = edits.pathEdit;
    if (!edit) return;
    const { objects } = store.getState();
    const path = editedPath(objects.get(edit.objectId));
    const [only, ...more] = selectionNow()?.objectIds ?? [];
    const isStill = path && only === edit.objectId && more.length === 0 && !objects.hasFlag(only, 'locked');
    if (!isStill) edits.closePath();
    else if (edit.selected && countsOf(path.contours) !== this.#counts) edits.selectPathPoint(edit.objectId, null);
  }

  // Presses

  point(at: PathPointAddress, part: 'point' | HandleSide, event: PointerEvent): void {
    const open = this.#pressed(event);
    if (open) this.#drag({ ...open, contours: open.path.contours, at, part }, event);
  }

  midpoint(at: PathPointAddress, event: PointerEvent): void {
    const open = this.#pressed(event);
    if (!open) return;
    const contours = withPathPoint(open.path.contours, at, event.ctrlKey || event.metaKey);
    // The new point comes right after the one where the stretch begins: a press on the stretch
    // from index 2 drags index 3. Nothing is written yet, the gesture merely starts from contours
    // that hold the point.
    this.#drag({ ...open, contours, at: { ...at, index: at.index + 1 }, part: 'point' }, event);
  }

  #pressed(event: PointerEvent): Pick<HeldPathPoint, 'object' | 'path'> | undefined {
    // Comes before the checks, so the browser's own response is held back for other buttons too,
    // and when editing isn't allowed.
    event.preventDefault();
    return event.button === 0 && mayEditNow(this.#context) ? this.#opened() : undefined;
  }

  /**
   * Reads object and path afresh at each press, so a drag starts from what the store holds now.
   * Undefined when no path is open or its object is gone.
   */
  #opened(): Pick<HeldPathPoint, 'object' | 'path'> | undefined {
    const { edits, store } = this.#context;
    const object = edits.pathEdit ? store.getState().objects.get(edits.pathEdit.objectId) : undefined;
    const path = editedPath(object);
    return object && path && { object, path };
  }

  #drag(held: HeldPathPoint, event: PointerEvent): void {
    this.#select(held.at, held.contours);
    // Selects the same address again with the counts of the contours that the gesture hands back.
    const written = (contours: readonly PathContour[]): void => this.#select(held.at, contours);
    this.#gestures.start(event, new PathPointGesture(this.#context, held, written));
  }

  #select({ contour, index }: PathPointAddress, contours: readonly PathContour[]): void {
    const { edits } = this.#context;
    // Address and counts have to be noted together, since an address is valid only for contours
    // with these counts.
    this.#counts = countsOf(contours);
    if (edits.pathEdit) edits.selectPathPoint(edits.pathEdit.objectId, { contour, index });
  }

  /** A smooth point becomes a corner, and a corner smooth. */
  toggle(at: PathPointAddress): void {
    this.#write((contours) => togglePointSmooth(contours, at));
  }

  // Keys

  get selectedPoint() {
    const edit = this.#context.edits.pathEdit;
    return edit?.selected ? { objectId: edit.objectId, ...edit.selected } : null;
  }

  deleteSelectedPoint(expected: () => boolean = () => true): boolean {
    const at = this.selectedPoint;
    // The expectation is asked only when a point is selected, and before anything is written.
    if (!at || !expected() || !this.#write((contours) => withoutPathPoint(contours, at))) return false;
    // The old index would now mean the point that followed the deleted one.
    this.#context.edits.selectPathPoint(at.objectId, null);
    return true;
  }

  /** Whole units of the slide, from wherever the point is when the edit is made. */
  moveSelectedPoint(by: Point, coalesceKey: string): void {
    const at = this.selectedPoint;
    if (!at) return;
    this.#write((contours, path) => {
      // The step is in units of the slide, but contours lie in the plane of the path, so the point
      // goes to the slide, is shifted there and is taken back. That the point exists rests on the
      // comparison of counts in the write.
      const { x, y } = onSlide(path, pathPointAt(contours, at)!);
      return movedPathPoint(contours, at, onPlane(path, { x: x + by.x, y: y + by.y }));
    }, coalesceKey);
  }

  #write(change: PathChange, coalesceKey?: string): boolean {
    const id = this.#context.edits.pathEdit?.objectId;
    const aim = aimNow(this.#context);
    if (id === undefined || !aim || !mayEditNow(this.#context)) return false;
    // Taken now, so that selecting another point later can't change what this edit is checked
    // against. They stem from the last selected point; a path with other counts isn't changed.
    const counts = this.#counts;
    const edit: GestureEdit = (now, slide) => {
      const object = now.get(id);
      const path = editedPath(object);
      const contours = path && countsOf(path.contours) === counts ? change(path.contours, path) : null;
      return contours && gestureCommit(slide.id, pathCommit(object!, path!, contours, slide, aim.scope), now);
    };
    // Planned once beforehand, so the caller learns at once whether there is anything to write,
    // without waiting for the submitted edit.
    if (!plannedOperation(this.#context, edit, aim)) return false;
    void submitEdit(this.#context, edit, aim, {}, coalesceKey);
    return true;
  }
}

/**
 * Null means that the change can't be made, and then nothing is written.
 */
type PathChange = (contours: readonly PathContour[], path: EditedPath) => readonly PathContour[] | null;

/**
 * Contours of 4 and 3 points give "4 3". Moving a point keeps that, adding one to the first
 * contour makes it "5 3". The space keeps 1 and 23 apart from 12 and 3.
 */
const countsOf = (contours: readonly PathContour[]): string => contours.map(({ points }) => points.length).join(' ');
