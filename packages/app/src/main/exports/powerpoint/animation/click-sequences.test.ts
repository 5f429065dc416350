/*
 * Checks how the plays of a slide are split between its start and its clicks. Small helpers make
 * steps, cues and sounds, and sequencesOf runs them through clickSequences and turns the result
 * into short strings, so an expectation shows the order, the delays and the click at once. A shape
 * is known there only by the description of its symbol, which the sound helper takes from the
 * object's id.
 */
import type { StepCue } from '@velmora/core/animation/records';
import { NO_ACTIONS } from '@velmora/core/animation/steps/action-lengths';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { expect, test } from 'vitest';
import type { BuildRecord } from './build-record.ts';
import { clickSequences, type SequenceEntry } from './click-sequences.ts';
import type { SlideSound } from './slide-sounds.ts';

const sound = (objectId: string, more: Partial<SlideSound> = {}): SlideSound => ({
  objectId,
  kind: 'video',
  shape: Symbol(objectId),
  loop: false,
  volume: 1,
  autoplay: false,
  visible: true,
  hasOwnClick: false,
  ...more,
});
const plays = (object: string, time = 0): StepCue => ({ id: object, time, cue: { type: 'play', object } });
/**
 * Tests spread this and add start or loopStart, which decide how steps join into clicks.
 */
const step = (id: string, ...cues: StepCue[]) => ({ id, minDuration: 2, curves: [], cues });
const told = (entries: readonly SequenceEntry[]) =>
  entries.map((entry) => ('plays' in entry ? `${entry.plays.description} at ${entry.delay}` : 'build'));

function sequencesOf(
  steps: readonly object[],
  sounds: readonly SlideSound[],
  builds: readonly [string, BuildRecord][] = [],
) {
  const objects = sounds.map(({ objectId }) => ({ id: objectId, type: 'video' }));
  const slide = { objects, steps } as unknown as ResolvedSlide;
  // With no records, an entry told as 'build' can only be the appearance put before a movement
  // that comes.
  const played = { builds: new Map(builds.map(([id, build]) => [id, [build]])), records: new Map() };
  const { start, clicks, isCut } = clickSequences({ slide, actions: NO_ACTIONS }, sounds, played);
  return { start: told(start), clicks: clicks.map(told), isCut };
}

// The second click, led by 'none' and joined by 'after', plays nothing and is dropped, so three of
// four remain with the sound's own click last. The hidden film doesn't start although it is set to
// autoplay.
test('films and sounds start with the slide, with their clicks, or with a click of their own', () => {
  const steps = [
    step('one', plays('film', 0.5)),
    step('none'),
    { ...step('after'), start: 'after-previous' },
    step('two', plays('film')),
  ];
  const alone = sound('sound', { kind: 'audio', hasOwnClick: true });
  const sounds = [sound('film', { autoplay: true }), alone, sound('hidden', { autoplay: true, visible: false })];
  expect(sequencesOf(steps, sounds)).toEqual({
    start: ['film at 0'],
    clicks: [['film at 0.5'], ['film at 0'], ['sound at 0']],
    isCut: false,
  });
});

// The film's entrance at 0.25 in click 'one' takes it out of the start and gives its delay.
// Movement 2 belongs to the second click, as 0 is the start.
test('a film that comes in later plays then, and movements of the 3D layer play with their clicks', () => {
  const entrance = { objectId: 'film', kind: 'enter', effect: 'fade', duration: 1, time: 0.25 } as const;
  const movement = (number: number) => sound(`movement ${number}`, { movement: number });
  const sounds = [sound('film', { autoplay: true }), movement(0), { ...movement(2), comes: true as const }];
  expect(sequencesOf([step('one'), step('two')], sounds, [['one', entrance]])).toMatchObject({
    start: ['movement 0 at 0'],
    clicks: [['film at 0.25'], ['build', 'movement 2 at 0']],
  });
});

// Both the loop and the cue are at 0, so the film would start again with each round.
test('a slide that begins by itself needs one click less, and loops of a wait are cut', () => {
  const steps = [{ ...step('one', plays('film')), start: 'with-previous', loopStart: 0 }, step('two', plays('film'))];
  expect(sequencesOf(steps, [sound('film')])).toEqual({ start: ['film at 0'], clicks: [['film at 0']], isCut: true });
});
