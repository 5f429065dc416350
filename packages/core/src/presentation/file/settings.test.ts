/*
 * Checks how settings of a presentation are read into the form that memory holds, and with which
 * code and place a wrong one is refused. Values go in as a file spells them, or as an edit does in
 * camel case, and the results leave out transition and soundtrack keys that equal their defaults.
 * Refusals are thrown, so these tests look at the error itself and not at a list of issues.
 */
import { expect, test } from 'vitest';
import { readingNewerMinor } from '../../values/format-reading.ts';
import {
  canonicalPresentationSelfPlaying,
  canonicalPresentationTransition,
  presentationSelfPlayingFromSource,
  readCountdown,
  readSoundtrack,
  readSwatches,
  soundtrackFromChange,
} from './settings.ts';

// Each pair holds the source and what memory keeps of it. A delay of 0 goes because it is the
// default, while a delay of 3 stays, and it may stand there only because the start is automatic.
test.each([
  [{ type: 'push' }, { type: 'push', duration: 0.5 }],
  [
    { type: 'carry-over', duration: 1, interpolation: 'ease-in-out', match: 'word', start: 'on-click' },
    { type: 'carry-over', duration: 1, match: 'word' },
  ],
  [
    { type: 'fade-through-color', duration: 2, color: '#000' },
    { type: 'fade-through-color', duration: 2 },
  ],
  [
    { type: 'none', start: 'automatically', delay: 3 },
    { type: 'none', start: 'automatically', delay: 3 },
  ],
  [
    { type: 'none', start: 'automatically', delay: 0 },
    { type: 'none', start: 'automatically' },
  ],
])('the transition %j', (source, transition) => {
  expect(canonicalPresentationTransition(source)).toEqual(transition);
});

// The last column is the place that the refusal carries. A delay without an automatic start is
// refused at the delay itself. An unknown type is reported before its stray `match`, since the
// check for stray keys needs a known type.
test.each([
  [{ type: 'none', duration: 1 }, 'file.transition-key', ['transition']],
  [{ type: 'push', match: 'word' }, 'file.transition-key', ['transition']],
  [{ type: 'push', delay: 1 }, 'file.transition-delay', ['transition', 'delay']],
  [{ type: 'shuffle', match: 'word' }, 'format.must-be', ['transition', 'type']],
])('the transition %j is refused', (source, code, at) => {
  expect(() => canonicalPresentationTransition(source)).toThrow(
    expect.objectContaining({ at, authorMessage: expect.objectContaining({ code }) }),
  );
});

// The same stray key that is refused above is dropped here, and `kept` tells that something
// unknown was met.
test('a newer file may let a transition take more keys', () => {
  const read = readingNewerMinor((reading) =>
    canonicalPresentationTransition({ type: 'push', duration: 1, match: 'word' }, ['transition'], reading),
  );
  expect(read).toEqual({ value: { type: 'push', duration: 1 }, kept: true });
});

// Volume 1, a fade of 0 and no loop are defaults, so only `fadeOut` is left. An edit that spells a
// key as files do is refused.
test('a soundtrack keeps what its author chose, from a file and from an edit', () => {
  const files = ['media/a.mp3'];
  expect(readSoundtrack({ files, volume: 1, 'fade-in': 0, 'fade-out': 2, loop: false })).toEqual({ files, fadeOut: 2 });
  expect(soundtrackFromChange({ files, loop: true, fadeIn: 1 })).toEqual({ files, loop: true, fadeIn: 1 });
  expect(() => soundtrackFromChange({ files, 'fade-in': 1 })).toThrow('fade-in');
  expect(() => readSoundtrack({ files: [] })).toThrow('files');
  expect(() => readSoundtrack({ files: ['media/a.png'] })).toThrow('supported audio file');
  expect(() => readSoundtrack({ files: ['../a.mp3'] })).toThrow('media or generated folder');
});

test('pace, countdown and swatches', () => {
  const pace = { slideDelay: 3, clickDelay: 0, loop: 'repeat' };
  expect(presentationSelfPlayingFromSource({ 'slide-delay': 3, 'click-delay': 0, loop: 'repeat' })).toEqual(pace);
  expect(canonicalPresentationSelfPlaying(pace)).toEqual(pace);
  expect(readCountdown(1)).toBe(1);
  for (const wrong of [0, 1.5, 'ten']) expect(() => readCountdown(wrong)).toThrow('countdown');
  expect([readSwatches([]), readSwatches(['#26d', 'accent'])]).toEqual([null, ['#2266DD', 'accent']]);
});
