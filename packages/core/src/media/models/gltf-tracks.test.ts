/*
 * Samples small tracks at chosen times and compares them with values worked out by hand, then
 * lists the Actions of a small model. The tracks share keys at 0, 1 and 2 seconds, so the cases
 * differ in path, interpolation, output and time alone.
 */
import { expect, test } from 'vitest';
import { glbAccessorReader } from './gltf-accessors.ts';
import { glbActions, sampleGltfTrack, type GltfTrack } from './gltf-tracks.ts';
import { filledModel } from './tiny-models.ts';

function track(path: GltfTrack['path'], interpolation: GltfTrack['interpolation'], output: number[]): GltfTrack {
  const width = path === 'rotation' ? 4 : path === 'weights' ? 1 : 3;
  return { node: 0, path, interpolation, width, input: Float32Array.of(0, 1, 2), output: Float32Array.from(output) };
}

const half = Math.fround(Math.SQRT1_2);
/**
 * `quarter` is a turn of 90 degrees about y, made of the sine and cosine of 45.
 */
const [still, quarter] = [
  [0, 0, 0, 1],
  [0, half, 0, half],
];
const flat = [0, 0, 0, 0];
/**
 * Three groups for each key: the tangent before it, its value, the tangent after it.
 */
const eased = [flat, still, flat, flat, quarter, flat, flat, quarter, flat].flat() as number[];

// At 1.25 the value is 4 + 0.25 * (8 - 4) = 5. The spline leaves its first key with a tangent of
// 8, which halfway weighs 0.125 - 0.5 + 0.5, giving 1. A third of 90 degrees is 30, and 0.2588 is
// the sine of 15. NaN is less than no key's time, so it gets the last value.
test.each<[string, GltfTrack, number, number[]]>([
  ['a track before its first key', track('weights', 'LINEAR', [3, 4, 8]), -1, [3]],
  ['one at a key', track('weights', 'LINEAR', [3, 4, 8]), 1, [4]],
  ['one between keys', track('weights', 'LINEAR', [3, 4, 8]), 1.25, [5]],
  ['one after its last key', track('weights', 'LINEAR', [3, 4, 8]), 9, [8]],
  ['one at no time at all', track('weights', 'LINEAR', [3, 4, 8]), Number.NaN, [8]],
  ['one in steps', track('weights', 'STEP', [3, 4, 8]), 1.999, [4]],
  ['a spline with tangents', track('weights', 'CUBICSPLINE', [0, 0, 8, 0, 0, 0, 0, 0, 0]), 0.5, [1]],
  ['a turn', track('rotation', 'LINEAR', [still, quarter, still].flat() as number[]), 1 / 3, [0, 0.2588, 0, 0.9659]],
  ['an eased turn', track('rotation', 'CUBICSPLINE', eased), 0.5, [0, 0.3827, 0, 0.9239]],
])('%s', (_name, given, time, value) => {
  expect(sampleGltfTrack(given, time)).toEqual(value.map((part) => expect.closeTo(part, 4)));
});

test('each Action has a name of its own and knows when it ends', () => {
  const channels = [{ sampler: 0, target: { node: 0, path: 'translation' } }];
  const samplers = [{ input: 'times', output: 'places' }];
  // The unnamed one would be 'Animation 2' and the third 'Walk 2', but later Actions bear those
  // names, so both must go on to a free one.
  const names = ['Walk', undefined, 'Walk', 'Walk 2', 'Animation 2'];
  const model = filledModel(
    { times: { data: [0.5, 2] }, places: { data: [0, 0, 0, 1, 1, 1], type: 'VEC3' } },
    { nodes: [{}], animations: names.map((name) => ({ name, channels, samplers })) },
  );
  const actions = glbActions(model.json, glbAccessorReader(model));
  expect(actions.map(({ name }) => name)).toEqual(['Walk', 'Animation 2 2', 'Walk 3', 'Walk 2', 'Animation 2']);
  expect(actions[0]).toEqual({ name: 'Walk', start: 0.5, end: 2 });
});
