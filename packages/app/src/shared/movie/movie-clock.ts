/** The clock of every movie: its frames, and which of them shows a time. */
export const MOVIE_FRAME_RATE = 30;
/** Frames from one key frame to the next: players can begin at these only. */
export const MOVIE_KEY_FRAME_DISTANCE = 2 * MOVIE_FRAME_RATE;
const LONGEST_MOVIE = 12 * 60 * 60;
export const MOVIE_MAX_FRAMES = LONGEST_MOVIE * MOVIE_FRAME_RATE;

/**
 * The frame that shows the time. Times are whole microseconds, so a frame begins up to half of one beside its third of a
 * second: 0.033333 × 30 is 0.99999, and means frame 1.
 */
export function movieFrameAt(seconds: number): number {
  return Math.floor(seconds * MOVIE_FRAME_RATE + TOLERANCE);
}

const TOLERANCE = MOVIE_FRAME_RATE / 1e6;

/** When the frame begins, in whole microseconds. */
export function frameMicroseconds(frame: number): number {
  return Math.round((frame * 1e6) / MOVIE_FRAME_RATE);
}

export function frameSeconds(frame: number): number {
  return frameMicroseconds(frame) / 1e6;
}
