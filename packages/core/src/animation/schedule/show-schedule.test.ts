/*
 * Checks the schedule from both ends: slideShowSchedule makes it from clicks and media, and
 * checkShowSchedule refuses one that doesn't fit its slides. The first group builds tiny
 * animations around one audio object and passes its own test of visibility where the sight
 * matters. The second changes one field at a time of a schedule that fits and expects the message
 * to name the exact place.
 */
import { describe, expect, it } from 'vitest';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type { PlayedAnimation } from '../records.ts';
import { checkShowSchedule } from './check-schedule.ts';
import { slideShowSchedule } from './show-schedule.ts';

describe('slideShowSchedule', () => {
  const tune = { id: 'tune', type: 'audio' } as unknown as ObjectRecord;
  // The casts let a step carry just the fields that a test needs.
  const played = (...steps: object[]) => ({ steps }) as unknown as PlayedAnimation;
  const plays = { id: 'c', time: 1, cue: { type: 'play', object: 'tune' } };
  const sight = (values: readonly [number, boolean][]) => ({
    target: { objectId: 'tune', parameter: 'visible' },
    keyframes: values.map(([time, value]) => ({ id: `k${time}`, time, value })),
  });

  // The trim from 1 to 4 leaves 3 seconds. The cue at 1 makes the sound play from 1 to 4, though
  // the click is over at 2. Shown after the click, it starts at its end: 2 to 5, less the length
  // of 2, is 0 to 3, and a start of 0 is left out.
  it('plays sounds past the end of their click', () => {
    const click = { id: 'a', pass: 2, curves: [], cues: [plays] };
    const media = [{ objectId: 'tune', duration: 5, mediaTrim: { start: 1, end: 4 } }];
    expect(slideShowSchedule({ animation: played(click), objects: [tune] }, media)).toEqual({
      transitionDuration: 0,
      steps: [
        {
          id: 'a',
          duration: 2,
          sounds: [{ objectId: 'tune', start: 1, end: 4 }],
          shownSounds: [{ objectId: 'tune', end: 3 }],
        },
      ],
    });
  });

  it('plays them only while they show, however often the click repeats', () => {
    // The keyframes tell where the sight can change; whether the object shows is up to the
    // function passed below, which says yes in the first second of every two.
    const blinks = sight([
      [0, true],
      [1, false],
      [2, false],
    ]);
    const cues = [{ ...plays, time: 0 }];
    const sounds = (seconds: number, click: object) => {
      const animation = played({ id: 'a', pass: 2, curves: [blinks], cues, ...click });
      const media = [{ objectId: 'tune', duration: seconds }];
      return slideShowSchedule({ animation, objects: [tune] }, media, (_, { time }) => time % 2 < 1).steps[0]!.sounds;
    };
    // Hidden seconds don't use up the sound: 2.5 seconds are played from 0 to 1, 2 to 3 and 4 to
    // 4.5.
    expect(sounds(2.5, { loopStart: 0 })).toEqual([{ objectId: 'tune', end: 4.5 }]);
    // The last of a million seconds begins after 999,999 passes of 2 seconds, at 1,999,998, and
    // ends one later.
    expect(sounds(1e6, { loopStart: 0 })).toEqual([{ objectId: 'tune', end: 1999999 }]);
  });

  it('starts a sound that plays by itself when its object appears', () => {
    const appears = sight([[0.5, true]]);
    const animation = played({ id: 'a', pass: 1, curves: [] }, { id: 'b', pass: 1, curves: [appears] });
    const media = [{ objectId: 'tune', autoplay: true, duration: 3 }];
    // Hidden at the slide's Start, where the step id is null, and throughout the first click.
    const shows = (_: string, { stepId, time }: { stepId: string | null; time: number }) =>
      stepId === 'b' && time >= 0.5;
    const schedule = slideShowSchedule({ animation, objects: [tune] }, media, shows);
    expect(schedule.steps).toMatchObject([{ id: 'a' }, { sounds: [{ start: 0.5, end: 3.5 }] }]);
    // The sound belongs to the click that reveals its object, so it mustn't be listed for the
    // slide as well.
    expect(schedule.sounds).toBeUndefined();
    // Without a test of visibility everything shows, and the sound plays from the start of the
    // slide.
    expect(slideShowSchedule({ animation, objects: [tune] }, media).sounds).toEqual([{ objectId: 'tune', end: 3 }]);
  });
});

describe('checkShowSchedule', () => {
  const slides = [
    { media: [{ objectId: 'tune', kind: 'audio' }], animationScene: { animation: { steps: [{ id: 'a' }] } } },
  ];
  // The fields come last, so a case can replace the id as well as add something.
  const schedule = (fields: object) => [{ transitionDuration: 0, steps: [{ id: 'a', duration: 1, ...fields }] }];

  it.each([
    [{ tailLoops: false }, 'slide 0.steps[0].tailLoops'],
    [{ sounds: [] }, 'slide 0.steps[0].sounds'],
    [{ sounds: [{ objectId: 'tune', start: 2, end: 1 }] }, 'slide 0.steps[0].sounds[0].end'],
    [{ sounds: [{ objectId: 'logo', end: 1 }] }, 'slide 0.steps[0].sounds[0].objectId'],
    [{ id: 'b' }, 'slide 0.steps[0].id'],
    [{ extra: 1 }, 'slide 0.steps[0].extra'],
  ])('refuses %j', (fields, place) => {
    expect(() => checkShowSchedule(schedule(fields), slides)).toThrow(
      `The schedule's ${place} isn't one the page's slides have`,
    );
    // The same schedule without the extra field passes, so the refusal is due to that field. It
    // comes back as the same object, not a copy.
    const fitting = schedule({});
    expect(checkShowSchedule(fitting, slides)).toBe(fitting);
  });
});
