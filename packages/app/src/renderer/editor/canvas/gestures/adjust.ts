/** Dragging one of the handles that change an object itself: what they do is told by an adjustment. */
import { sameData } from '@velmora/core/base/data/plain-data';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { EditAim } from '../../../session/submit-edit.ts';
import type { TrackAxis } from '../../geometry/table-edges.ts';
import { gestureCommit, type HandleCommit } from '../../plans/handle-commit.ts';
import { trackIds } from '../../state/table-tracks.ts';
import type { CanvasContext } from '../canvas-context.ts';
import { aimNow, type GestureEdit, previewEdit, submitEdit } from './edits.ts';
import type { Gesture, PointerPlace } from './gesture.ts';

export interface AdjustmentMove {
  readonly from: Point;
  readonly to: Point;
  /** From the one to the other. */
  readonly offset: Point;
  readonly shift: boolean;
  readonly command: boolean;
  /** Pixels for a unit of the slide. */
  readonly zoom: number;
}

export interface AdjustmentStep {
  readonly commit: HandleCommit;
  readonly readout?: string;
}

export interface Adjustment {
  /** The handle that stays to be seen. */
  readonly handle: string;
  readonly objectId: string;
  /** Of a table: what is dragged are its rows or its columns. */
  readonly tracks?: TrackAxis;
  readonly move: (move: AdjustmentMove) => AdjustmentStep;
}

export class AdjustGesture implements Gesture {
  readonly click: () => void;
  readonly #context: CanvasContext;
  readonly #aim: EditAim | null;
  readonly #adjustment: Adjustment;
  /** The rows or columns at the press. Somebody else may put others among them meanwhile. */
  readonly #tracks: readonly string[];
  #from: Point | undefined;
  #edit: GestureEdit | null = null;

  constructor(context: CanvasContext, adjustment: Adjustment, click: () => void) {
    this.click = click;
    this.#context = context;
    this.#aim = aimNow(context);
    this.#adjustment = adjustment;
    this.#tracks = this.#tracksNow();
  }

  begin({ slide }: PointerPlace): boolean {
    this.#from = slide;
    this.#context.store.setState({ gesture: { kind: 'adjust', handle: this.#adjustment.handle } });
    return this.#aim !== null;
  }

  drag({ slide, client, shift, command }: PointerPlace): void {
    const from = this.#from!;
    const offset = { x: slide.x - from.x, y: slide.y - from.y };
    const zoom = this.#context.viewport.scale;
    const { commit, readout } = this.#adjustment.move({ from, to: slide, offset, shift, command, zoom });
    const { slideId } = this.#aim!;
    const found = { ...commit, trackIds: this.#tracks };
    this.#edit = (now) => gestureCommit(slideId, found, now, this.#tracksNow());
    previewEdit(this.#context, this.#edit, this.#aim!);
    this.#context.store.setState({ readout: readout === undefined ? null : { text: readout, at: client } });
  }

  stillApplies(): boolean {
    const { objects } = this.#context.store.getState();
    return objects.get(this.#adjustment.objectId) !== undefined && sameData(this.#tracks, this.#tracksNow());
  }

  #tracksNow(): readonly string[] {
    const { objectId, tracks } = this.#adjustment;
    return tracks && this.#aim ? trackIds({ slideId: this.#aim.slideId, objectId }, tracks) : [];
  }

  commit(): void {
    if (this.#edit) void submitEdit(this.#context, this.#edit, this.#aim!);
  }
}
