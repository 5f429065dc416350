/*
 * Keeps choices for one session, then asks for them with a slide count that has grown from 3 to 4.
 */
import { expect, test } from 'vitest';
import { keepMovieChoices, movieChoices } from './movie-export.ts';

test('the slides that were chosen for the last movie are offered again, and new ones after a movie of all', () => {
  const all = movieChoices('talk', undefined, 3);
  keepMovieChoices({ sessionId: 'talk', selfPlaying: undefined, choices: { ...all, resolution: 720 } });
  expect(movieChoices('talk', undefined, 4)).toMatchObject({ resolution: 720, first: '1', last: '4' });
  // `all` was made for three slides: with the range `from`, its `last` of '3' is kept as typed.
  keepMovieChoices({ sessionId: 'talk', selfPlaying: undefined, choices: { ...all, range: 'from', first: '2' } });
  expect(movieChoices('talk', undefined, 4)).toMatchObject({ range: 'from', first: '2', last: '3' });
});
