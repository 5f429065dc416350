/** One thing that the pointer does on the canvas, from its press to its release. */
import type { Point } from '@velmora/core/objects/records/property-values';

export interface PointerPlace {
  /** In pixels of the window. */
  readonly client: Point;
  /** In units of the slide. */
  readonly slide: Point;
  readonly shift: boolean;
  readonly alt: boolean;
  /** The command key of the platform. */
  readonly command: boolean;
}

export interface Gesture {
  /** The pointer has left the place of its press: what moves is gathered now. False: nothing can be dragged. */
  begin?(from: PointerPlace): boolean;
  /** Every move of the pointer, for what must miss none. */
  trace?(event: PointerEvent): void;
  /** At most once a frame, also when only a modifier key changed. */
  drag?(to: PointerPlace): void;
  /** What it changes is still there, and as it was. */
  stillApplies?(): boolean;
  /** The button was let go after a drag. */
  commit?(): void;
  /** The button was let go where it was pressed. */
  click?(at: PointerPlace): void;
  /** Nothing came of it. */
  cancel?(): void;
  /** Whatever happened, it is over. */
  end?(): void;
}
