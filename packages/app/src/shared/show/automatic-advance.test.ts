/*
 * Checks when a show goes on by itself, and with which command. The table adds its changes to a
 * running state on the first of two slides, so a next slide exists; the last test has a single
 * slide, where the show can end or loop. Delays and step times are in seconds, while facts and
 * results are in milliseconds on the show's clock.
 */
import type { SlideSchedule } from '@velmora/core/animation/schedule/show-schedule';
import { expect, it } from 'vitest';
import { type AdvanceFacts, nextAutomaticAdvance } from './automatic-advance.ts';
import type { ShowState } from './show-state.ts';

const delays = { slideDelay: 5, clickDelay: 2 };
const song = { objectId: 'song', start: 0.5, end: 4 };
const empty: SlideSchedule = { transitionDuration: 0, steps: [] };
const stepped = { ...empty, steps: [{ id: 'a', duration: 1 }] };
/**
 * Clicked at 3, the song ends at 3 + 4 = 7 seconds; shown at its end, the step counts shownSounds
 * from 3 + 1, which gives 6.
 */
const sounding = {
  ...empty,
  steps: [{ id: 'a', duration: 1, sounds: [song], shownSounds: [{ objectId: 'song', end: 2 }] }],
};
const givesWay = { automaticTransition: { delay: 2 } };
const clicked = { step: 1, stepAt: 3 };

/** A slide that began after a second, and another one behind it. */
it.each<[string, SlideSchedule, Partial<ShowState>, number | null, AdvanceFacts?]>([
  ['a click comes when the slide is shown', stepped, { shownAt: 1 }, 4000],
  ['and when the sounds of the step before are over', sounding, clicked, 13_000],
  ['which may have begun later', sounding, clicked, 14_500, { soundsAt: new Map([['song', 6000]]) }],
  ['or with the end of the step', sounding, { ...clicked, shownAtEnd: true }, 12_000],
  ['sounds of the slide count, too', { ...empty, sounds: [song] }, { shownAt: 1 }, 11_000],
  ['a slide that gives way by itself waits for none', { ...sounding, ...givesWay }, clicked, 7000],
  ['but for displays that are behind', { ...empty, ...givesWay }, {}, 3300, { late: 300 }],
  ['a scroll goes on with the last step', { ...stepped, scroll: true }, clicked, 5000],
  ['nothing goes on under a blank screen', empty, { clockHeld: 1 }, null],
  ['nor while the presenter leads', empty, { advancePaused: true }, null],
  ['nor while a slide is being chosen', empty, { goTo: '' }, null],
])('%s', (_, slide, changes, at, facts) => {
  // The clock starts at 1000, so a slide shown at 1 second is ready at 2000, and a click delay of
  // 2 seconds gives 4000.
  const state = { slide: 0, step: 0, blankScreen: null, notesVisible: false, clock: { startedAt: 1000 }, ...changes };
  const advance = nextAutomaticAdvance(state, [slide, empty], delays, facts);
  expect(advance).toEqual(at === null ? null : { at, action: { type: 'next' } });
});

it('leaves clicks to the presenter unless the show plays itself, and tells when it is over', () => {
  const state = { slide: 0, step: 0, blankScreen: null, notesVisible: false, clock: { startedAt: 0 } };
  // A step is still to come here, and without delays it gets no automatic click.
  expect(nextAutomaticAdvance(state, [stepped], undefined)).toBeNull();
  // The slide counts as shown from 2000 instead of 0, and the slide delay of 5 seconds leads to
  // 7000.
  expect(nextAutomaticAdvance(state, [empty], delays, { notBefore: 2000 })).toEqual({ at: 7000, action: null });
  expect(nextAutomaticAdvance({ ...state, loops: true }, [empty], delays)?.action).toEqual({ type: 'next' });
});
