/** Where the other people are who have a presentation open. */

export interface RoomPerson {
  readonly id: string;
  /** Empty when the account has no name that can be shown. */
  readonly name: string;
  /** As `#rrggbb`. */
  readonly color: string;
}

/** One window of somebody else. */
export interface RoomPeer {
  readonly peer: string;
  readonly user: RoomPerson;
  /** Null when it isn't known. */
  readonly slide: string | null;
  /** What is selected there. */
  readonly objects: readonly string[];
}

/** A place on a slide, as fractions of its width and height. */
export interface SlidePointer {
  readonly slide: string;
  readonly x: number;
  readonly y: number;
}

export function isFraction(value: unknown): value is number {
  return typeof value === 'number' && value >= 0 && value <= 1;
}

export interface RoomPointer extends SlidePointer {
  readonly peer: string;
  readonly user: RoomPerson;
}
