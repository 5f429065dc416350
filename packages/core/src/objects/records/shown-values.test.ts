/*
 * Checks that `withoutShownValues` strips what a slide adds to a record for showing it, and leaves
 * the record's own keys alone.
 */
import { expect, test } from 'vitest';
import type { ObjectRecord } from './object-record.ts';
import { withoutShownValues } from './shown-values.ts';

test('a record stays as it is without what a slide shows with it', () => {
  const frame = { x: 0, y: 0, width: 100, height: 50 };
  const film: ObjectRecord = { id: 'film', type: 'video', frame, poster: 'media/a.png' };
  const talk: ObjectRecord = { id: 'talk', type: 'web-video', frame, alt: 'A talk' };
  const sound: ObjectRecord = { id: 'song', type: 'audio', iconPosition: { x: 1, y: 2 } };
  // What goes depends on the kind: a video loses its `file` but keeps its `poster`.
  expect(withoutShownValues({ ...film, file: 'media/film.mp4', scope: 'theme' } as ObjectRecord)).toEqual(film);
  expect(withoutShownValues({ ...talk, webVideo: {}, text: 'Words' } as ObjectRecord)).toEqual(talk);
  // With nothing to strip, the very same object comes back, not a copy, hence `toBe`.
  expect(withoutShownValues(sound)).toBe(sound);
});
