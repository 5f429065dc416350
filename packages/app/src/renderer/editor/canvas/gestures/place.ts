/** Placing a new object: with a click, or by drawing its frame or its line. */
import type { AttachedLineEnd, LineEnd, Point } from '@velmora/core/objects/records/property-values';
import { text } from '@velmora/core/interface/text/current-text';
import { isEmptyText } from '@velmora/core/scene/slide-facts';
import { snapDrawnFrame } from '../../geometry/drawn-frames.ts';
import { findAttachment, type LineView, routeLineEnds, snapLineEnd, tiltView } from '../../geometry/line-ends.ts';
import { snapPoint } from '../../geometry/point-snapping.ts';
import { ATTACH_DISTANCE, leastFrameSide, snapToleranceAt } from '../../geometry/screen-distances.ts';
import type { GuideElection, SnapContext } from '../../geometry/snapping.ts';
import { objectsBesideKeptWords } from '../../plans/kept-words.ts';
import { type PlacementTool, putDownTool } from '../../state/editor-ui-store.ts';
import { activeSlide } from '../../state/shown-objects.ts';
import type { CanvasContext } from '../canvas-context.ts';
import type { Placed } from '../ports.ts';
import type { Gesture, PointerPlace } from './gesture.ts';
import { isLineTool } from './placement-tools.ts';
import { frameSnapContext } from './snap-contexts.ts';

const NOTHING_MOVES: ReadonlySet<string> = new Set();

/**
 * `begin` fixes the start, each `drag` works out anew what would be placed, and `commit` hands the
 * last result to the port. A click skips all that and passes only the place that was pressed.
 */
export class PlaceGesture implements Gesture {
  readonly #context: CanvasContext;
  readonly #tool: PlacementTool;
  /**
   * Taken once from the store, so the whole gesture routes its lines among the same objects.
   * `attachmentAt` reads the store each time instead.
   */
  readonly #view: LineView;
  /** A text that is clicked with the text tool is edited, not covered with another one. */
  readonly #editClicked: (() => boolean) | undefined;
  #start: Point = { x: 0, y: 0 };
  #startAnchor: AttachedLineEnd | undefined;
  #snapping: SnapContext | undefined;
  #held: GuideElection = {};
  /**
   * Undefined as long as the drawn frame or line is too small to count; `commit` then does
   * nothing.
   */
  #placed: Placed | undefined;

  constructor(context: CanvasContext, tool: PlacementTool, editClicked?: () => boolean) {
    this.#context = context;
    this.#tool = tool;
    this.#editClicked = editClicked;
    const { objects, space } = context.store.getState();
    this.#view = { objects, planeOf: tiltView(space) };
  }

  begin({ slide, command }: PointerPlace): boolean {
    const { store } = this.#context;
    const none = { ...slide, width: 0, height: 0 };
    this.#snapping = frameSnapContext(this.#context, this.#view.objects, NOTHING_MOVES, none);
    // The command key suspends holding on to objects, just as it is passed on to suspend snapping.
    this.#startAnchor = isLineTool(this.#tool) && !command ? attachmentAt(this.#context, slide) : undefined;
    // No guides are held yet at the first point, hence the empty election.
    this.#start = snapPoint(this.#snapping, slide, command, {}).point;
    store.setState({ gesture: { kind: 'place' } });
    return true;
  }

  drag(to: PointerPlace): void {
    if (isLineTool(this.#tool)) this.#dragLine(to);
    else this.#dragBox(to);
  }

  #dragBox({ slide, client, shift, alt, command }: PointerPlace): void {
    const { store, viewport } = this.#context;
    // Shift turns the rule around: an icon is square unless Shift is pressed, and everything else
    // is square only if it is.
    const isIcon = typeof this.#tool === 'object';
    const drawn = snapDrawnFrame(
      { ...this.#snapping!, tolerance: snapToleranceAt(viewport.scale) },
      this.#start,
      slide,
      { square: isIcon !== shift, fromCenter: alt, suspended: command },
      this.#held,
    );
    const { frame, guideX, guideY, width, height } = drawn;
    this.#held = { x: guideX, y: guideY, width, height };
    const least = leastFrameSide(viewport.slideSize.height);
    // A text is as high as its words, however flat it is drawn.
    const counts = frame.width >= least && (this.#tool === 'text' || frame.height >= least);
    // Decided anew on each move, so a frame that was large enough and is drawn small again takes
    // the placement back.
    this.#placed = counts ? { frame } : undefined;
    store.setState({
      guides: { x: guideX?.line ?? null, y: guideY?.line ?? null, marks: [] },
      placement: counts ? { tool: this.#tool, frame } : null,
      readout: counts ? { text: text.canvas.readout.size(frame.width, frame.height), at: client } : null,
    });
  }

  #dragLine({ slide, shift, command }: PointerPlace): void {
    const { store, viewport } = this.#context;
    // An object under the start wins over the snapped point.
    const fixed: LineEnd = this.#startAnchor ?? this.#start;
    // Snapping needs a point for the fixed end, but an anchor names an object. So the line is
    // first routed to the bare pointer to learn where it starts, and `#start` serves if no route
    // is found.
    const from = this.#routed(fixed, slide)?.start.point ?? this.#start;
    // While the pointer is over the object that the line starts from, the end doesn't attach, or
    // both ends would hold on to the same object.
    const isOverStart =
      this.#startAnchor !== undefined && attachmentAt(this.#context, slide)?.object === this.#startAnchor.object;
    // Distances meant in pixels are divided by the scale: at scale 2 the end attaches within half
    // as many slide units.
    const snapped = snapLineEnd(
      { ...this.#snapping!, tolerance: snapToleranceAt(viewport.scale) },
      this.#view,
      slide,
      {
        moving: 'end',
        fixed: { end: fixed, point: from },
        constrained: shift,
        suspended: command,
        attachTolerance: ATTACH_DISTANCE / viewport.scale,
        attach: !isOverStart,
        takesNothing: takesNoLine(),
      },
      this.#held,
    );
    this.#held = { x: snapped.guideX, y: snapped.guideY };
    const end: LineEnd = snapped.attachment ?? snapped.point;
    // Routed a second time, now to the snapped end, as that can change where the line runs.
    const ends = routeLineEnds(this.#view, { start: fixed, end }, { constrained: shift });
    // A line shorter than one slide unit isn't placed: from (10, 10) to (10.6, 10.7) is about
    // 0.92, so letting go there leaves no object.
    const isLong =
      ends && Math.hypot(ends.end.point.x - ends.start.point.x, ends.end.point.y - ends.start.point.y) >= 1;
    // Anchors are kept where there are any, so that the new line stays attached; the preview below
    // needs only the points.
    this.#placed = isLong
      ? { start: ends.start.anchor ?? ends.start.point, end: ends.end.anchor ?? ends.end.point }
      : undefined;
    // Guides are hidden while the end is attached, because then the object decides where it lies
    // and not a guide.
    const guides = { x: snapped.guideX?.line ?? null, y: snapped.guideY?.line ?? null, marks: [] };
    store.setState({
      attachment: snapped.attachment ?? null,
      guides: snapped.attachment ? null : guides,
      placement: isLong ? { tool: this.#tool, start: ends.start.point, end: ends.end.point } : null,
    });
  }

  #routed(start: LineEnd, end: Point) {
    return routeLineEnds(this.#view, { start, end });
  }

  commit(): void {
    // If nothing counts, the tool isn't put down either, and the next press can try again.
    if (this.#placed) this.#place(this.#placed);
  }

  click({ slide }: PointerPlace): void {
    // The callback is asked only for the text tool. If it returns true, a text is being edited and
    // no object is placed; if it is absent or returns false, a new text goes where the pointer is.
    if (this.#tool === 'text' && this.#editClicked?.()) putDownTool();
    else this.#place({ at: slide });
  }

  #place(placed: Placed): void {
    // The gesture holds its own `#tool`, so what is to be placed isn't lost when the tool is put
    // down first.
    putDownTool();
    this.#context.ports.place?.(this.#tool, placed);
  }
}

/** What the end of a new line would hold on to. */
export function attachmentAt({ store, viewport }: CanvasContext, point: Point): AttachedLineEnd | undefined {
  const { objects, space } = store.getState();
  const view: LineView = { objects, planeOf: tiltView(space) };
  return findAttachment(view, point, ATTACH_DISTANCE / viewport.scale, { takesNothing: takesNoLine() });
}

/**
 * Texts that show nothing, and objects that can't be named in a file: that would mean the words that are kept under their
 * id.
 */
export function takesNoLine(): ReadonlySet<string> {
  const slide = activeSlide();
  if (!slide) return new Set();
  const empty = slide.objects.filter(isEmptyText).map(({ id }) => id);
  // A set, so an object that is found for both reasons counts once. Without an active slide
  // nothing is excluded.
  return new Set([...objectsBesideKeptWords(slide), ...empty]);
}
