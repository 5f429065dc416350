import type { SlideSchedule } from '@velmora/core/animation/schedule/show-schedule';
import { describe, expect, it, test } from 'vitest';
import type { MovieManifests } from '../scene3d-movies/manifest.ts';
import {
  type LandingChoice,
  landingsAhead,
  landingVideo,
  type MovieContext,
  nextSlideLanding,
  stepMotionVideo,
  videoStillPlaying,
} from './landing-movies.ts';
import { landingTickets } from './landings.ts';
import { applyShowCommand, beginShow } from './running-show.ts';

const click = { id: 'a', duration: 1 };
const slides: readonly SlideSchedule[] = [
  { transitionDuration: 2, steps: [click] },
  { transitionDuration: 0, steps: [click], autoStart: true },
  { transitionDuration: 0, steps: [] },
];

/** The first slide leads to the second in 3D, whose first click plays by itself; the third one is flat. */
const transition = { slide: 'two', videos: { leaving: { key: 'leaves' }, arriving: { key: 'arrives' } }, seconds: 2 };
const still = { still: { key: 'still' } };
const motion = (key: string, changes: object = {}) => ({ from: 0, to: 1, video: { key }, seconds: 3, ...changes });
const manifests = [
  {
    slide: 'one',
    states: [still, still],
    motions: [motion('turns')],
    stepMotions: [null, 0],
    transitions: [transition],
  },
  {
    slide: 'two',
    states: [still, still],
    motions: [motion('enters', { click: { at: 2 } })],
    stepMotions: [null, 0],
    transitions: [],
  },
  undefined,
] as unknown as MovieManifests;

const context = (changes: Partial<MovieContext> = {}, failed = ''): MovieContext => ({
  manifests,
  transitions: true,
  piece: (key) => (key === failed ? 'failed' : 'ready'),
  ...changes,
});

describe('the first movie of a slide', () => {
  const landed = { slide: 1, step: 1, stepAt: 2, atEnd: false };
  it.each<[string, MovieContext, object, string, LandingChoice]>([
    ['is that of the transition to it', context(), {}, 'next', { key: 'arrives' }],
    ['or its own where that couldn’t be made', context({}, 'leaves'), {}, 'next', { key: 'enters' }],
    ['from where nobody waits for a transition', context(), { stepAt: 0 }, 'slide', { key: 'enters', at: 2 }],
    ['or a still where both failed', context({ transitions: false }, 'enters'), {}, 'next', { state: 1 }],
    ['or where the slide shows its end', context(), { atEnd: true }, 'next', { state: 1 }],
    ['or is come back to', context(), { step: 0 }, 'previous', { state: 0 }],
    ['or less motion is wanted', context({ reducedMotion: true }), {}, 'next', { state: 1 }],
  ])('%s', (_, given, changes, type, expected) => {
    expect(landingVideo(given, 0, { ...landed, ...changes }, { type: type as 'next' })).toEqual(expected);
  });

  it('isn’t that of a transition which follows another movie', () => {
    const following = structuredClone(manifests) as unknown as { transitions: { after?: string }[] }[];
    following[0]!.transitions[0]!.after = 'turns';
    const given = context({ manifests: following as unknown as MovieManifests });
    expect(landingVideo(given, 0, landed, { type: 'next' }, 'another')).toEqual({ key: 'enters' });
    expect(landingVideo(given, 0, landed, { type: 'next' }, 'turns')).toEqual({ key: 'arrives' });
  });
});

test('only the last move lands, and once', () => {
  const dropped: number[] = [];
  const tickets = landingTickets(({ slide }) => dropped.push(slide));
  const state = beginShow({ slide: 0 }, { slides }, 0);
  const first = tickets.take(state, { type: 'slide', slide: 1 }, slides, 1000)!;
  const second = tickets.take(state, { type: 'go-to', slide: 2 }, slides, 1000)!;
  expect(second).toMatchObject({ slide: 2, action: { type: 'go-to', slide: 2, landing: true }, ticket: 2 });
  expect(tickets.take(state, { type: 'toggle-notes' }, slides, 1000)).toBeNull();
  expect([tickets.land(first.ticket), tickets.land(second.ticket), tickets.land(second.ticket)]).toEqual([
    false,
    true,
    false,
  ]);
  expect([dropped, tickets.waiting()]).toEqual([[1], false]);
});

test('a step plays its movie, which the slide shows until its end', () => {
  const before = beginShow({ slide: 0 }, { slides }, 0);
  const { state } = applyShowCommand(before, { type: 'next' }, { slides }, 4000);
  const playing = stepMotionVideo(context(), before, state, { type: 'next' }, undefined);
  expect(playing).toEqual({ key: 'turns', step: 1, from: 4000 });
  expect([3.9, 4, 9].map((seconds) => videoStillPlaying(playing, manifests, 0, seconds))).toEqual([false, true, true]);
  const primed = { ...playing!, primed: 500 };
  expect([4.4, 7.4, 7.5].map((seconds) => videoStillPlaying(primed, manifests, 0, seconds))).toEqual([
    false,
    true,
    false,
  ]);

  // A transition begins where the movie rests.
  expect(nextSlideLanding(context(), state, slides, playing, 5000)).toMatchObject({ now: true, landing: { state: 1 } });
  expect(nextSlideLanding(context(), state, slides, playing, 7000)).toMatchObject({ landing: { key: 'arrives' } });
});

test('a show that plays itself knows its next slides, until it comes to one again', () => {
  const state = beginShow({ slide: 1, loops: true }, { slides }, 0);
  const ahead = landingsAhead(context({ loops: true }), state, slides, undefined, { slideDelay: 1, clickDelay: 1 });
  expect(ahead.map(({ slide, landing }) => [slide, landing])).toEqual([
    [2, undefined],
    [0, { state: 0 }],
  ]);
});
