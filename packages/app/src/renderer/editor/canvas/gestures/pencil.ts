/** Drawing freehand. What the hand drew becomes a few smooth curves when the pencil is lifted. */
import type { Point } from '@velmora/core/objects/records/property-values';
import { fittedFreehand } from '../../geometry/freehand.ts';
import type { CanvasContext } from '../canvas-context.ts';
import { insertDrawnPath } from './drawn-path.ts';
import type { Gesture, PointerPlace } from './gesture.ts';

/** In pixels: how far the path may miss the line, and within how much a hand trembles. */
const TOLERANCE = 1.5;
const TREMOR = 6;

export class PencilGesture implements Gesture {
  readonly #context: CanvasContext;
  readonly #points: Point[];
  #stroke: string;

  constructor(context: CanvasContext, { slide }: PointerPlace) {
    this.#context = context;
    this.#points = [slide];
    this.#stroke = `M${slide.x} ${slide.y}`;
  }

  begin(): boolean {
    this.#context.store.setState({ gesture: { kind: 'draw' } });
    return true;
  }

  trace(event: PointerEvent): void {
    const passed = event.getCoalescedEvents();
    for (const each of passed.length > 0 ? passed : [event]) {
      const point = this.#context.viewport.slidePoint(each);
      this.#points.push(point);
      this.#stroke += `L${point.x} ${point.y}`;
    }
  }

  drag(): void {
    this.#context.store.setState({ pencilStroke: this.#stroke });
  }

  commit(): void {
    const { scale } = this.#context.viewport;
    const path = fittedFreehand(this.#points, { tolerance: TOLERANCE / scale, reach: TREMOR / scale });
    if (path) void insertDrawnPath(this.#context, path).then(() => this.#clear());
    else this.#clear();
  }

  cancel(): void {
    this.#clear();
  }

  /** Another line may have been begun meanwhile. */
  #clear(): void {
    const { store } = this.#context;
    if (store.getState().pencilStroke === this.#stroke) store.setState({ pencilStroke: null });
  }
}
