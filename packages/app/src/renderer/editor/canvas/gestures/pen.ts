/**
 * The pen: each click places a point, a drag pulls its handles out, and a click on the first point closes the path. A path
 * is drawn in many gestures; it becomes an object when it is finished.
 */
import type { PathPoint } from '@velmora/core/base/paths/contours';
import { text } from '@velmora/core/interface/text/current-text';
import type { Point } from '@velmora/core/objects/records/property-values';
import { type EditorSession, editorSessions } from '../../../kit/editor-sessions.ts';
import { pulledPathPoint } from '../../geometry/path-points.ts';
import { pointAlong45, type PointSnap, snapAlongRay, snapPoint } from '../../geometry/point-snapping.ts';
import { snapToleranceAt } from '../../geometry/screen-distances.ts';
import type { GuideElection, SnapContext } from '../../geometry/snapping.ts';
import type { DrawnObjects } from '../../../../shared/plans/drawn-objects.ts';
import { putDownTool } from '../../state/editor-ui-store.ts';
import type { CanvasContext } from '../canvas-context.ts';
import { insertDrawnPath } from './drawn-path.ts';
import type { Gesture, PointerPlace } from './gesture.ts';
import { frameSnapContext } from './snap-contexts.ts';

/** How near a press must come to a point to mean it, in pixels. */
const REACH = 8;
const NOTHING_MOVES: ReadonlySet<string> = new Set();
const NOTHING_DRAWN = { penPoints: [], penNext: null };

export class Pen {
  readonly #context: CanvasContext;
  readonly #session: EditorSession;
  #points: readonly PathPoint[] = [];
  #snapping: { readonly objects: DrawnObjects; readonly context: SnapContext } | undefined;
  #held: GuideElection = {};

  constructor(context: CanvasContext) {
    this.#context = context;
    this.#session = penSession(this);
  }

  get isDrawing(): boolean {
    return this.#points.length > 0;
  }

  /** @returns what follows the pointer until the button is let go */
  press(at: PointerPlace): Gesture | undefined {
    const before = this.#points;
    if (before.length === 0 && !editorSessions.publish(this.#session)) return undefined;
    const closes = before.length > 1 && this.#meets(before[0], at);
    const repeats = !closes && this.#meets(before.at(-1), at); // the second click of a double click
    const place = closes ? 0 : before.length - Number(repeats);
    const point = before[place] ?? this.#snapped(at).point;
    this.#show(before.toSpliced(place, 1, point));
    const placed = (): void => void (closes && this.#finish(true));
    return {
      begin: () => {
        this.#context.store.setState({ gesture: { kind: 'draw' } });
        return true;
      },
      drag: ({ slide, shift, alt }) => {
        const pulled = pulledPathPoint(point, shift ? pointAlong45(point, slide) : slide);
        // The end of a closed path bends alone, and so does any side with the option key.
        const bent = closes ? { ...point, in: pulled.in! } : alt ? { ...point, out: pulled.out! } : pulled;
        this.#show(this.#points.with(place, bent));
      },
      commit: placed,
      click: placed,
      cancel: () => this.#show(before),
    };
  }

  /** The pointer moves on, and the path shows how it would go on. */
  hover(at: PointerPlace): void {
    const { store } = this.#context;
    const [first] = this.#points;
    if (first && this.#points.length > 1 && this.#meets(first, at)) {
      store.setState({ penNext: { x: first.x, y: first.y }, guides: null });
      return;
    }
    const { point, guideX, guideY } = this.#snapped(at);
    const guides = guideX || guideY ? { x: guideX?.line ?? null, y: guideY?.line ?? null, marks: [] } : null;
    store.setState({ penNext: point, guides });
  }

  /** Ends the path as it is, open. */
  finish(): void {
    this.#finish(false);
  }

  removeLast(): boolean {
    if (this.#points.length === 0) return false;
    this.#show(this.#points.slice(0, -1));
    if (this.#points.length === 0) editorSessions.publish(null, this.#session);
    return true;
  }

  /** Takes everything back that isn't finished. */
  drop(): void {
    if (this.isDrawing) editorSessions.publish(null, this.#session);
    this.#points = [];
    this.#context.store.setState({ ...NOTHING_DRAWN, guides: null });
  }

  #finish(closed: boolean): void {
    const { store } = this.#context;
    const points = this.#points;
    this.#points = []; // whoever asks from now on finds nothing to end
    editorSessions.publish(null, this.#session);
    putDownTool();
    if (points.length < 2) {
      store.setState(NOTHING_DRAWN);
      return;
    }
    const drawn = closed ? [...points, points[0]!] : points;
    store.setState({ penPoints: drawn, penNext: null, guides: null });
    void insertDrawnPath(this.#context, { closed, points }).then(() => {
      if (store.getState().penPoints === drawn) store.setState(NOTHING_DRAWN);
    });
  }

  #show(points: readonly PathPoint[]): void {
    this.#points = points;
    this.#context.store.setState({ penPoints: points, penNext: null });
    editorSessions.historyChanged();
  }

  #meets(point: Point | undefined, { slide }: PointerPlace): boolean {
    const { scale } = this.#context.viewport;
    return point !== undefined && Math.hypot(point.x - slide.x, point.y - slide.y) * scale <= REACH;
  }

  #snapped({ slide, shift, command }: PointerPlace): PointSnap {
    const { store, viewport } = this.#context;
    const { objects } = store.getState();
    if (this.#snapping?.objects !== objects) {
      const none = { x: 0, y: 0, width: 0, height: 0 };
      this.#snapping = { objects, context: frameSnapContext(this.#context, objects, NOTHING_MOVES, none) };
    }
    const context = { ...this.#snapping.context, tolerance: snapToleranceAt(viewport.scale) };
    const last = this.#points.at(-1);
    const snapped =
      shift && last
        ? snapAlongRay(context, last, pointAlong45(last, slide), command, this.#held)
        : snapPoint(context, slide, command, this.#held);
    this.#held = { x: snapped.guideX, y: snapped.guideY };
    return snapped;
  }
}

/** Undo takes back points for as long as a path is drawn, and every other command finishes it first. */
function penSession(pen: Pen): EditorSession {
  const canHistory = (direction: 'undo' | 'redo'): boolean => direction === 'undo' && pen.isDrawing;
  return {
    get dirty() {
      return pen.isDrawing;
    },
    holdsNoWords: true,
    ownsHistory: true,
    commit() {
      pen.finish();
      return true;
    },
    flush: () => true,
    cancel: () => pen.drop(),
    history: (direction) => canHistory(direction) && pen.removeLast(),
    canHistory,
    historyName: () => text.historySteps.addPoint,
    delete: () => pen.removeLast(),
    toggleFormat: () => false,
  };
}
