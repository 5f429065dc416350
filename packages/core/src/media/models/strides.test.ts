/*
 * Feeds strideOf with foot and root tracks computed from formulas, so that expected speeds and
 * angles can be worked out by hand. One builder samples a place over time, another adds the lift
 * of a swinging foot, and a third joins two feet and a root. The cases yield a walk, a turn, root
 * motion or no stride.
 */
import { expect, test } from 'vitest';
import type { Vector3 } from '../../base/numbers/quaternions.ts';
import type { FootTracks, Track } from './strides.ts';
import { STRIDE_SAMPLE_COUNT, strideOf } from './strides.ts';

const HEIGHT = 1.8;
const LENGTH = 2;
const NAMES = ['Hips', 'Left', 'Right'];

function track(place: (time: number) => Vector3): Track {
  // Time 1 is sampled too, so a foot ends where it began and passes the return check.
  return Array.from({ length: STRIDE_SAMPLE_COUNT + 1 }, (_, sample) => place(sample / STRIDE_SAMPLE_COUNT));
}

/** A foot that stands for the first half of its cycle and swings back through the air in the other half. */
function foot(cycle: number, place: (progress: number) => readonly [x: number, z: number]): Track {
  return track((time) => {
    const phase = (time + cycle) % 1;
    // Progress runs from 0 to 1 in the stance and back in the swing: phases 0.25 and 0.75 both
    // give 0.5.
    const [x, z] = place(phase < 0.5 ? 2 * phase : 2 - 2 * phase);
    return [x, 0.1 + (phase < 0.5 ? 0 : 0.2 * Math.sin((phase - 0.5) * 2 * Math.PI)), z];
  });
}

function feet(left: Track, right: Track, root: Track = track(() => [0, 1, 0])): FootTracks {
  return { dt: LENGTH / STRIDE_SAMPLE_COUNT, feet: [left, right], root };
}

const strideFrom = (tracks: FootTracks) => strideOf(tracks, LENGTH, [1, 2], NAMES, HEIGHT);

const back = (progress: number) => [0.1, 0.4 - 0.8 * progress] as const;
/**
 * Half a cycle apart, the feet don't rise together, which would rule out a stride.
 */
const walk = feet(foot(0, back), foot(0.5, back));

test('a walk on the spot goes against the way in which its feet slide', () => {
  const speed = expect.closeTo(0.8); // 0.8 m in half of the two seconds
  const contact = expect.closeTo(0.5, 1);
  expect(strideFrom(walk)).toEqual({
    type: 'inPlace',
    distance: expect.closeTo(1.6),
    speed,
    forward: { x: expect.closeTo(0), y: 0, z: expect.closeTo(1) },
    certain: true,
    feet: [
      { nodeIndex: 1, name: 'Left', contact, speed },
      { nodeIndex: 2, name: 'Right', contact, speed },
    ],
  });
});

test('a turn on the spot swings the front the other way than its feet', () => {
  const round = (side: number) => (progress: number) => {
    const angle = (Math.PI / 4) * (0.5 - progress); // the body turns by 45° over a foot that stands
    return [side * Math.cos(angle), -side * Math.sin(angle)] as const;
  };
  // The feet slide opposite ways, so no straight drift fits them. 45° in one second of standing
  // makes 90° over the two seconds.
  const stride = strideFrom(feet(foot(0, round(0.2)), foot(0.5, round(-0.2))));
  expect(stride).toMatchObject({ type: 'turn', degrees: expect.closeTo(90, 0), certain: true });
});

const still = track(() => [0, 0.1, 0]);
const hop = foot(0, () => [0, 0]);
/**
 * As a foot it fails the return check; as a root its 3 exceeds the 0.4 that a quarter of the
 * walk's 1.6 allows.
 */
const ahead = track((time) => [0, 1, 3 * time]);

test.each<[string, FootTracks, object]>([
  ['standing', feet(still, still), { type: 'none' }],
  ['hopping', feet(hop, hop), { type: 'none' }],
  ['feet that slide together', feet(foot(0, back), foot(0, back)), { type: 'none' }],
  ['feet that end elsewhere', feet(ahead, still), { type: 'none' }],
  ['a body that flies ahead', feet(still, still, ahead), { type: 'rootMotion', distance: 3 }],
  ['a walk that moves the body as well', { ...walk, root: ahead }, { type: 'rootMotion', distance: 3 }],
])('the stride of %s', (_name, tracks, stride) => {
  expect(strideFrom(tracks)).toEqual(stride);
});
