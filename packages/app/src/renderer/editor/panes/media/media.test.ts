/*
 * Checks the rows of the media library and the moves of its selection on plain data, without
 * drawing anything. One small inventory serves all tests, and viewOf turns it into a view with a
 * given filter, closed folders and selection. The first table compares the rows of such a view,
 * the second feeds the view to mediaListMove, and the last test asks where folders may go and what
 * can replace a missing file.
 */
import { expect, test } from 'vitest';
import type { MediaInventory, MediaRow } from '../../../../shared/contracts/media-library.ts';
import { NO_ROWS } from '../../../session/list-selection.ts';
import { foldersForMove, type MediaFilter, mediaLibraryView, standInsFor } from '../../plans/media-rows.ts';
import { mediaListMove, type MediaMovement } from './media-moves.ts';

/**
 * An image that exists and is used, unless the facts say otherwise; they are spread last so that
 * they win.
 */
const file = (path: string, facts: Partial<MediaRow> = {}): MediaRow => ({
  file: path,
  type: 'image',
  missing: false,
  used: true,
  slides: [],
  soundtrack: false,
  ...facts,
});
/**
 * The order of the files matters, since the last test takes the missing one by its index, 3.
 */
const library: MediaInventory = {
  folders: ['media/Trees', 'media/Trees/Old', 'media/Walls'],
  files: [
    file('generated/graph.png'),
    file('media/Trees/lime.jpg'),
    file('media/Trees/Old/oak.jpg', { used: false }),
    file('media/oak.png', { missing: true }),
    file('media/tree.mp4', { type: 'video', used: false }),
  ],
  misnamed: [],
};
/**
 * The last key given becomes the cursor, so the order of the selected keys counts.
 */
const viewOf = (filter: MediaFilter = 'all', closed: readonly string[] = [], selected: readonly string[] = []) =>
  mediaLibraryView(library, {
    filter,
    closed: new Set(closed),
    selection: selected.length > 0 ? { selected: new Set(selected), cursor: selected.at(-1)! } : NO_ROWS,
  });

// Each dot stands for one level of depth. Closing Trees also hides Old inside it, but under the
// filter for unused files oak.jpg appears although its folder is closed, and without any depth.
test.each<[MediaFilter, readonly string[], string]>([
  ['all', [], 'Trees .Old ..oak.jpg .lime.jpg Walls graph.png oak.png tree.mp4'],
  ['all', ['media/Trees'], 'Trees Walls graph.png oak.png tree.mp4'],
  ['unused', ['media/Trees'], 'oak.jpg tree.mp4'],
  ['missing', [], 'oak.png'],
])('with the filter "%s" and %j closed, the rows are %s', (filter, closed, expected) => {
  const { rows } = viewOf(filter, closed);
  expect(rows.map(({ name, depth }) => '.'.repeat(depth) + name).join(' ')).toBe(expected);
});

// The expected text holds the selected keys joined by spaces, and undefined stands for no change.
// Keys of folders end with a slash, unlike their paths.
test.each<[readonly string[], MediaMovement, string | undefined]>([
  [[], { kind: 'move', toward: 'down' }, 'media/Trees/'],
  [['media/Walls/'], { kind: 'step', toward: 'down' }, 'media/Walls/ generated/graph.png'],
  [['media/tree.mp4'], { kind: 'move', toward: 'down' }, undefined],
  // One letter goes on to the next name, a longer start stays with its row.
  [['media/Trees/'], { kind: 'type', text: 't' }, 'media/tree.mp4'],
  [['media/tree.mp4'], { kind: 'type', text: 'tree.' }, undefined],
  // What is selected in a closed folder doesn't count.
  [['gone.png'], { kind: 'end', toward: 'up', extend: true }, 'media/Trees/'],
])('from %j, %j', (selected, movement, expected) => {
  const next = mediaListMove(viewOf('all', [], selected), movement);
  expect(next ? [...next.selected].join(' ') : undefined).toBe(expected);
});

// Trees can't go into itself, into Old inside it, or into media, where it already is, which leaves
// Walls. The missing oak.png is matched with oak.jpg, so neither the ending nor the folder has to
// agree.
test('folders go neither into themselves nor to where they are, and a missing file finds its namesake', () => {
  const { rows } = viewOf();
  const trees = rows.filter(({ path }) => path === 'media/Trees');
  expect(foldersForMove(library, trees)).toEqual(['media/Walls']);
  expect(standInsFor(library, library.files[3]!)).toEqual(['media/Trees/Old/oak.jpg']);
});
