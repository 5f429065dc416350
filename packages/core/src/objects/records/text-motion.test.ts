/*
 * Reads text motions from their file form and writes them back, checking that defaults come and go
 * and that keys which don't fit together are refused.
 */
import { expect, test } from 'vitest';
import { readingNewerMinor } from '../../values/format-reading.ts';
import { readTextMotion, writtenTextMotion } from './text-motion.ts';

test('a motion in memory is whole where it is drawn, and short in files', () => {
  const source = {
    'based-on': 'word',
    from: { offset: { x: 0, y: 1 } },
    order: 'random',
    seed: 7,
    spread: 2,
  };
  // Every value here is a default, so none of it may return when the motion is written.
  const plain = {
    interpolation: { type: 'cubic-bezier', x1: 0, y1: 0, x2: 0.58, y2: 1 },
    fade: 1,
    pause: 0,
    progress: 1,
  };
  const motion = readTextMotion('enter', { ...source, ...plain }, []);
  // `progress` stays although it is a default, since reading drops just the shared ones:
  // interpolation, fade, order and pause.
  expect(motion).toEqual({
    basedOn: 'word',
    from: { offset: { x: 0, y: 1 }, scale: 1, rotation: 0, blur: 0, opacity: 0, wipe: 1 },
    order: 'random',
    seed: 7,
    spread: 2,
    progress: 1,
  });
  // Comparing the JSON text also checks the order of the keys, which `toEqual` would ignore.
  expect(JSON.stringify(writtenTextMotion('enter', motion))).toBe(JSON.stringify(source));
});

test.each([
  ['enter', { 'based-on': 'paragraph', delivery: 'by-paragraph', duration: 2, from: { opacity: 1 }, fade: 0.5 }],
  ['exit', { 'based-on': 'character', to: { scale: 0 }, interpolation: 'linear', pause: 2, progress: 0.5 }],
  ['exit', { 'based-on': 'word' }],
] as const)('an %s of %o is written as it was read', (kind, source) => {
  expect(writtenTextMotion(kind, readTextMotion(kind, source, []))).toEqual(source);
});

const delivered = { 'based-on': 'paragraph', delivery: 'by-paragraph' };

// In the last row `order` is named although `spread` comes first in the source, because the check
// goes through its own list, where `order` leads.
test.each([
  [{ 'based-on': 'word', seed: 7 }, 'seed', 'file.motion-seed'],
  [{ ...delivered, 'based-on': 'word' }, 'delivery', 'file.motion-delivery'],
  [{ ...delivered, spread: 3, order: 'backward' }, 'order', 'file.motion-delivered'],
])('%o is refused for its %s', (source, key, code) => {
  expect(() => readTextMotion('enter', source, ['enter'])).toThrow(
    expect.objectContaining({ at: ['enter', key], authorMessage: expect.objectContaining({ code }) }),
  );
});

test('a newer file may deliver words, which we show all at once', () => {
  const read = readingNewerMinor((reading) =>
    readTextMotion('enter', { ...delivered, 'based-on': 'word' }, ['enter'], reading),
  );
  // The refusal of `delivery` counts as an unknown value here, so reading goes on as if the motion
  // had none.
  expect(read.kept).toBe(true);
  expect(read.value).not.toHaveProperty('delivery');
});
