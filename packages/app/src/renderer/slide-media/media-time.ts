/**
 * Follows a sound or a video to a moment inside it. Browsers tell the time a few times a second only, so from shortly
 * before the moment it is looked at with every frame.
 */

/** In seconds of the file. Without an end it is played to its own. */
export interface MediaPart {
  readonly start?: number;
  readonly end?: number;
}

export function partOfMedia(media: HTMLMediaElement, { start = 0, end }: MediaPart = {}) {
  return { start, end: end ?? (Number.isNaN(media.duration) ? Infinity : media.duration) };
}

/** How long before the next time update something can happen, in seconds of a file that plays at its own speed. */
const MARGIN = 0.5;

export interface TimeFollower {
  readonly check: () => void;
  /** Whether the moment comes within so many seconds. */
  readonly isClose: (margin: number) => boolean;
}

/** @returns what ends it */
export function followTime(media: HTMLMediaElement, { check, isClose }: TimeFollower): () => void {
  let frame = 0;
  let isWaiting = false;
  const poll = (): void => {
    const isMoving = !media.paused && !isWaiting;
    if (frame !== 0 || !isMoving || !isClose(MARGIN * media.playbackRate)) return;
    frame = requestAnimationFrame(() => {
      frame = 0;
      check();
      poll();
    });
  };
  const rest = (): void => {
    cancelAnimationFrame(frame);
    frame = 0;
  };
  const look = (): void => {
    check();
    poll();
  };
  const handlers: Readonly<Record<string, () => void>> = {
    play: look,
    timeupdate: look,
    seeking: check,
    seeked: check,
    durationchange: check,
    pause: rest,
    waiting() {
      isWaiting = true;
      rest();
    },
    playing() {
      isWaiting = false;
      poll();
    },
  };
  for (const [name, handler] of Object.entries(handlers)) media.addEventListener(name, handler);
  return () => {
    rest();
    for (const [name, handler] of Object.entries(handlers)) media.removeEventListener(name, handler);
  };
}
