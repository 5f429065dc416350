/**
 * What the runtime can hold, the same for the host, the pages and the command-line tool: reads, texts, pictures,
 * layouts and timers are kept inside these limits, or refused with a sentence, before something breaks.
 */

/** The longest text, in UTF-16 code units. */
const MAX_STRING_LENGTH = 2 ** 29 - 24;

/** The largest file read as text: a code unit takes at most three bytes of UTF-8. */
export const MAX_TEXT_FILE_BYTES = 3 * MAX_STRING_LENGTH;

/** The largest file read into memory at once. */
export const MAX_FILE_READ_BYTES = 2 ** 31 - 1;

/** The largest side of a drawing canvas, in pixels. */
export const MAX_CANVAS_SIDE = 65535;

/** The largest side of a captured slide picture, in pixels. */
export const MAX_CAPTURE_SIDE = 16384;

export const MAX_COLUMN_COUNT = 65535;

/** The most pixels that the pictures of one file may decode to, together. */
export const MAX_DECODED_IMAGE_PIXELS = 16384 * 16384;

export const MAX_LAYOUT_LENGTH = (2 ** 31 - 1) / 64;

/** In seconds. */
export const MAX_PRESENTATION_ANIMATION_TIME = 2 ** 32;

/** In degrees. */
export const MAX_PRESENTATION_ANIMATION_ROTATION = 2 ** 33;

/** In milliseconds, nearly 25 days. A timer set for longer rings at once. */
export const LONGEST_TIMER_WAIT = 2 ** 31 - 1;

/** The length of the Base64 text of so many bytes. */
export function base64Length(bytes: number): number {
  return 4 * Math.ceil(bytes / 3);
}

/** What stands before the Base64 text in a data URL. */
export function dataUrlPrefix(mediaType: string): string {
  return `data:${mediaType};base64,`;
}
