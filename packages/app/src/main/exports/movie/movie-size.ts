/** How large the picture of a movie is. */
import type { MovieResolution } from '@velmora/core/automation/movie-options';
import { text } from '@velmora/core/interface/text/current-text';
import { MOVIE_MAX_LONG_SIDE } from '@velmora/core/interface/text/shown-limits';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { SlideSize } from '@velmora/core/themes/records';

/** Encoders take nothing smaller. */
const LEAST_SIDE = 16;

/** The shorter side has as many pixels as was asked for, unless the longer one then had too many. Both are even. */
export function movieSize({ width, height }: SlideSize, resolution: MovieResolution): SlideSize {
  const scale = Math.min(resolution / Math.min(width, height), MOVIE_MAX_LONG_SIDE / Math.max(width, height));
  const even = (length: number) => Math.round((length * scale) / 2) * 2;
  const size = { width: even(width), height: even(height) };
  if (Math.min(size.width, size.height) < LEAST_SIDE) throw new AuthorError(text.movie.sizeUnsupported);
  return size;
}
