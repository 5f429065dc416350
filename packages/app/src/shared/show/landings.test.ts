/*
 * Takes landing tickets for two moves from one running show and then redeems them, with the list
 * of dropped slides as a record of what the second move replaced.
 */
import type { SlideSchedule } from '@velmora/core/animation/schedule/show-schedule';
import { expect, test } from 'vitest';
import { landingTickets } from './landings.ts';
import { beginShow } from './running-show.ts';

const click = { id: 'a', duration: 1 };
const slides: readonly SlideSchedule[] = [
  { transitionDuration: 2, steps: [click] },
  { transitionDuration: 0, steps: [click], autoStart: true },
  { transitionDuration: 0, steps: [] },
];

test('only the last move lands, and once', () => {
  const dropped: number[] = [];
  const tickets = landingTickets(({ slide }) => dropped.push(slide));
  const state = beginShow({ slide: 0 }, { slides }, 0);
  const first = tickets.take(state, { type: 'slide', slide: 1 }, slides, 1000)!;
  const second = tickets.take(state, { type: 'go-to', slide: 2 }, slides, 1000)!;
  expect(second).toMatchObject({ slide: 2, action: { type: 'go-to', slide: 2, landing: true }, ticket: 2 });
  // Notes don't move the show, so this returns null before it touches the pending ticket. Ticket 2
  // can still land below, while ticket 1 was replaced and its slide 1 reported.
  expect(tickets.take(state, { type: 'toggle-notes' }, slides, 1000)).toBeNull();
  expect([tickets.land(first.ticket), tickets.land(second.ticket), tickets.land(second.ticket)]).toEqual([
    false,
    true,
    false,
  ]);
  expect([dropped, tickets.waiting()]).toEqual([[1], false]);
});
