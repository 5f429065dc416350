/*
 * Decodes accessors of one small model whose first accessor and buffer view can be swapped for
 * each case. The other accessors supply spaced values, sparse changes and broken floats. Expected
 * arrays are compared by type too, so double and single precision can't be mixed up.
 */
import { expect, test } from 'vitest';
import { glbAccessorReader } from './gltf-accessors.ts';
import type { GltfAccessor, GltfBufferView } from './gltf.ts';
import { filledModel } from './tiny-models.ts';

/**
 * The order matters: accessors and buffer views are named by their index below, from 0 for `bytes`
 * to 4 for `broken`.
 */
const { json, bin } = filledModel(
  {
    bytes: { data: Int8Array.of(-128, 127, 0, 64), normalized: true },
    spaced: { data: [1, 2, 3, 4, 5, 6], count: 2, type: 'VEC2' },
    places: { data: Uint8Array.of(2, 0) },
    changes: { data: [7, 8] },
    broken: { data: [Number.NaN, -Infinity, 5] },
  },
  {},
);
const [bytes] = json.accessors!;
/**
 * A pair of floats has 8 bytes, so a stride of 12 skips one float: the second pair is 4 and 5, and
 * 3 is never read.
 */
const views = json.bufferViews!.with(1, { ...json.bufferViews![1]!, byteStride: 12 });
/**
 * The places are 2 and 0 and the changes 7 and 8, so element 2 becomes 7 and element 0 becomes 8.
 */
const sparse = { count: 2, indices: { bufferView: 2, componentType: 5121 }, values: { bufferView: 3 } };

/**
 * Each call makes a new reader, because a reader keeps what it has decoded.
 */
function reader(accessor: Partial<GltfAccessor>, view: Partial<GltfBufferView> = {}) {
  const bufferViews = views.with(0, { ...views[0]!, ...view });
  const first = { ...bytes!, ...accessor };
  return glbAccessorReader({
    json: { ...json, bufferViews, accessors: [first, ...json.accessors!.slice(1)] },
    bin: bin!,
  });
}

test('small integers stand for fractions, where the file says so', () => {
  // -128 / 127 is below -1 and is raised to it.
  expect(reader({}).read(0)).toEqual(Float64Array.of(-1, 1, 0, 64 / 127));
  expect(reader({}).readStored(0)).toEqual(Float64Array.of(-128, 127, 0, 64));
  expect(reader({ normalized: false }).read(0)).toEqual(Float64Array.of(-128, 127, 0, 64));
  // A factor applies to the stored integers, not to the fractions: -128 * 0.5 is -64.
  expect(reader({}).single(0, 0.5)).toEqual(Float32Array.of(-64, 63.5, 0, 32));
});

test('values may lie apart, and some may be told as changes of the others, or of zeros', () => {
  expect(reader({}).read(1)).toEqual(Float64Array.of(1, 2, 4, 5));
  const float = { componentType: 5126, normalized: false, count: 3, sparse };
  expect(reader({ ...float, bufferView: 4 }).read(0)).toEqual(Float64Array.of(8, 0, 7));
  const { bufferView: _, ...nowhere } = bytes!;
  const zeros = { ...nowhere, ...float };
  expect(glbAccessorReader({ json: { ...json, accessors: [zeros] }, bin: bin! }).read(0)).toEqual(
    Float64Array.of(8, 0, 7),
  );
});

test('what is no number counts as 0', () => {
  expect(reader({}).read(4)).toEqual(Float64Array.of(0, 0, 5));
});

// The sparse case shortens the accessor to two elements, so that place 2 no longer exists. The
// last case has no buffer view to run past, and must be refused before memory for its zeros is
// asked for.
test.each<[string, Partial<GltfAccessor>, Partial<GltfBufferView>?]>([
  ['type MAT3 is not read', { type: 'MAT3' }],
  ['component type 1 is not glTF', { componentType: 1 }],
  ['buffer view 9 does not exist', { bufferView: 9 }],
  ['buffer view 0 is compressed (A, B)', {}, { extensions: { A: {}, B: {} } }],
  ['its data is outside the GLB', {}, { buffer: 1 }],
  ['buffer view 0 runs past the BIN chunk', {}, { byteLength: 1000 }],
  ['its values run past their buffer view', { count: 5 }],
  ['its values run past their buffer view', { byteOffset: 1 }],
  ['its values run past their buffer view', { count: -1 }],
  ['a sparse index 2 is past its 2 values', { count: 2, sparse }],
  ['it holds no 1000000000000 values', { count: 1e12, bufferView: undefined! }],
])('%s', (problem, accessor, view) => {
  expect(() => reader(accessor, view).read(0)).toThrow(`Accessor 0: ${problem}`);
});
