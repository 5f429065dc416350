/** Limits that texts name in every language. What they limit reads them here too. */

/** The long side of an exported movie, in pixels. */
export const MOVIE_MAX_LONG_SIDE = 4096;
