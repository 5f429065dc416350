/*
 * Holds the movie's timeline against the rules of a running show. One schedule of three slides is
 * played twice: once into a timeline, and once as a show that is advanced frame by frame, and both
 * must agree on slide, step, time and transition. The other tests cover the rounding of frame
 * times, early stops and the greatest length.
 */
import type { SlideSchedule } from '@velmora/core/animation/schedule/show-schedule';
import { expect, it } from 'vitest';
import { beginShow, showAfter, type ShownShow } from '../show/running-show.ts';
import { nextAutomaticAdvance } from '../show/automatic-advance.ts';
import { shownMoment } from '../show/shown-moment.ts';
import { frameMicroseconds, frameSeconds, MOVIE_MAX_FRAMES, movieFrameAt } from './movie-clock.ts';
import { movieMomentAt, type MovieStop, playedMovie } from './movie-timeline.ts';

const delays = { 'slide-delay': 2, 'click-delay': 1 };
const empty: SlideSchedule = { transitionDuration: 0, steps: [] };

/** A film that outlasts its step, a slide that gives way by itself, and a scroll that brings its first step along. */
const schedule: readonly SlideSchedule[] = [
  { ...empty, transitionDuration: 0.5, steps: [{ id: 'film', duration: 1, sounds: [{ objectId: 'f', end: 3 }] }] },
  { ...empty, transitionDuration: 0.4, scroll: true, automaticTransition: { delay: 0.7 } },
  { ...empty, steps: [{ id: 'in', duration: 1.5, tailLoops: true }] },
];

it('knows the frame of every time that a frame begins at', () => {
  // 997 leaves 1 when divided by 3, so the samples pass through each way in which a thirtieth of a
  // second is rounded to microseconds.
  for (let frame = 0; frame < MOVIE_MAX_FRAMES; frame += 997) expect(movieFrameAt(frameSeconds(frame))).toBe(frame);
  expect([movieFrameAt(0.0333), frameMicroseconds(1)]).toEqual([0, 33_333]);
});

it('plays what a show plays that runs by itself', () => {
  const timeline = playedMovie(schedule, delays);
  expect(timeline.slides.map(({ start, transitionEnd, end }) => [start, transitionEnd, end])).toEqual([
    [0, 0, 6],
    [6, 6.5, 7.2],
    [7.2, 7.6, 10.7],
  ]);
  // The film's sound lasts 3 seconds, so the step that began at 1 ends at 4, and the slide delay
  // of 2 runs from there to 6.
  expect(timeline.slides[0]!.steps).toMatchObject([{ stepId: 'film', start: 1, end: 4, until: 6 }]);
  expect(timeline.frames).toBe(321);

  const course = { slides: schedule };
  let shown: ShownShow = { state: beginShow({ slide: 0 }, course, 5000) };
  for (let frame = 0; frame < timeline.frames; frame += 1) {
    const time = frameSeconds(frame);
    const now = 5000 + time * 1000;
    const advance = nextAutomaticAdvance(shown.state, schedule, { slideDelay: 2, clickDelay: 1 });
    // The action is applied at its own time, not at the frame's. Otherwise each one could come up
    // to a frame late and the show would drift from the movie.
    if (advance?.action && advance.at <= now) shown = showAfter(shown, advance.action, course, advance.at);
    const [movie, show] = [movieMomentAt(timeline, time), shownMoment(shown, schedule, now)];
    expect([movie.slide, movie.moment.stepId]).toEqual([show.slide, show.moment.stepId]);
    expect(movie.moment.time).toBeCloseTo(show.moment.time, 5);
    expect(movie.transition?.progress ?? 1).toBeCloseTo(show.transition?.progress ?? 1, 5);
  }
});

it.each<[string, MovieStop, number]>([
  ['after the slide has come', { slide: 0, click: 0, after: 1.5 }, 1.5],
  ['after a click', { slide: 0, click: 1, after: 0.25 }, 1.25],
])('stops %s', (_, stop, at) => {
  const timeline = playedMovie(schedule, delays, stop);
  // The frame that shows the stop is still part of the movie: 1.5 falls on frame 45, which makes
  // 46 frames.
  expect([timeline.stop, timeline.frames]).toEqual([at, movieFrameAt(at) + 1]);
});

it('refuses a movie that nobody would see to its end', () => {
  // Thirty slides of an hour each go well beyond the limit.
  const slides = Array.from({ length: 30 }, () => empty);
  expect(() => playedMovie(slides, { ...delays, 'slide-delay': 3600 })).toThrow('12 hours and 0 minutes');
});
