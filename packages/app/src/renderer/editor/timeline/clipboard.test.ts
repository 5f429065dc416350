/*
 * Checks that keyframes survive the way through the clipboard: copied, written as JSON, read back
 * and placed at another time. It also checks which keyframes of the curves are taken for the
 * pasted ones afterwards, and that text which isn't a proper list of keyframes is turned down as a
 * whole, while bad extras beside a good value are just dropped.
 */
import { expect, test } from 'vitest';
import { landedKeyframes } from './chosen-keyframes.ts';
import { copiedKeyframes, keyframesAt, readKeyframeClipboard } from './clipboard.ts';

const target = { objectId: 'sun', parameter: 'opacity' };

test('keyframes come back at another time as they were', () => {
  // The earliest keyframe is at 1, so the second is copied with an offset of 1 and a move of 0.5.
  // Pasted at 3, it lands at 4 and its move starts at 3.5.
  const keyframes = [
    { id: 'a', time: 1, value: 0 },
    { id: 'b', time: 2, start: 1.5, value: 1, interpolation: 'ease-out' },
  ] as const;
  const curve = { target, keyframes };
  const copied = copiedKeyframes(keyframes.map((keyframe) => ({ entry: { target, keyframeId: '' }, curve, keyframe })));
  const pasted = keyframesAt(readKeyframeClipboard(JSON.stringify(copied))!, 3);
  expect(pasted.map(({ keyframe }) => keyframe)).toEqual([
    { time: 3, value: 0 },
    { time: 4, start: 3.5, value: 1, interpolation: 'ease-out' },
  ]);
  // Pasted keyframes get new ids, which must differ within one paste.
  expect(new Set(pasted.map(({ keyframeId }) => keyframeId)).size).toBe(2);
});

test('pasted keyframes are found again where they replaced others, and on the axes of their point', () => {
  const pasted = [
    { target, keyframeId: 'new-1', keyframe: { time: 1, value: 0 } },
    { target: { objectId: 'sun', parameter: 'frame.position' }, keyframeId: 'new-2', keyframe: { time: 2, value: {} } },
  ];
  // Builds a curve of the same object from pairs of id and time.
  const curve = (parameter: string, ...keyframes: readonly (readonly [id: string, time: number])[]) => ({
    target: { objectId: 'sun', parameter },
    keyframes: keyframes.map(([id, time]) => ({ id, time, value: 0 })),
  });
  const curves = [
    curve('opacity', ['old', 1], ['other', 2]),
    curve('frame.x', ['x', 2], ['before', 1]),
    curve('frame.y', ['y', 2]),
  ];
  // `old` stands at the time of the pasted opacity, and `x` and `y` are the axes of the pasted
  // position at 2. `other` and `before` share a time with a pasted keyframe, but of another
  // parameter, so they stay out.
  expect(landedKeyframes(pasted, { curves }).map(({ keyframeId }) => keyframeId)).toEqual(['old', 'x', 'y']);
});

/**
 * A complete record, so that the cases built from it fail only for what they change.
 */
const plain = { ...target, offset: 0, value: 1 };

// The endless offset is written by hand because `JSON.stringify` turns Infinity into null, whereas
// `JSON.parse` reads 1e999 as Infinity. The last list is one longer than the limit of 10,000.
test.each([
  ['no JSON', '{'],
  ['no list', '{"offset":0}'],
  ['nothing', '[]'],
  ['a negative offset', JSON.stringify([{ ...plain, offset: -1 }])],
  ['no value', JSON.stringify([{ ...target, offset: 0 }])],
  ['an endless offset', '[{"objectId":"a","parameter":"opacity","offset":1e999,"value":1}]'],
  ['more than anybody copies', JSON.stringify(Array.from({ length: 10_001 }, () => plain))],
])('a clipboard with %s holds no keyframes', (_what, record) => {
  expect(readKeyframeClipboard(record)).toBeNull();
});

test('what a stranger wrote beside the value is left out when it can’t be', () => {
  // Each extra is wrong in its own way: a move that is no number, an easing and a path that can't
  // be read, and a 1 where only `true` counts.
  const hostile = {
    ...plain,
    move: 'x',
    interpolation: { type: 'evil' },
    path: { geometry: 'M0 0L' },
    exponentialScale: 1,
  };
  expect(keyframesAt(readKeyframeClipboard(JSON.stringify([hostile]))!, 1)[0]!.keyframe).toEqual({ time: 1, value: 1 });
});
