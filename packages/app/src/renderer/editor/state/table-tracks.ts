/** The rows and columns of tables as the window's copy of the document names them, so that they are found again. */
import type { TrackAxis } from '../../../shared/document/layout.ts';
import { liveTracks } from '../../../shared/document/tables/grid.ts';
import type { WordsPlace } from '../../kit/editor-sessions.ts';
import { windowSession } from './editor-page.ts';

/** In their order. None for a table whose words are the theme's. */
export function trackIds(place: WordsPlace, axis: TrackAxis): readonly string[] {
  const grid = windowSession().runtime.mirror.tableFor(place);
  return grid ? liveTracks(grid, axis).map(({ id }) => id) : [];
}
