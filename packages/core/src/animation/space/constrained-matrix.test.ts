/*
 * The first tests feed plain scale matrices to the volume constraint and read the resulting scale
 * off the diagonal. The last one splits matrices into rotation and stretch, and checks the signs
 * of a mirror and that the two parts multiply back to the input.
 */
import { expect, test } from 'vitest';
import { composeMatrix4, multiplyMatrix4, type Matrix4 } from '../../base/numbers/matrices.ts';
import type { Vector3 } from '../../base/numbers/quaternions.ts';
import type { SquashAndStretchConstraint } from '../../objects/records/property-values.ts';
import { constrainedMatrix, rotationAndStretch } from './constrained-matrix.ts';

const scaling = (...scale: Vector3 | number[]) => composeMatrix4([0, 0, 0], [0, 0, 0, 1], scale as unknown as Vector3);
/**
 * Adding 0 turns -0 into 0, which `toEqual` would otherwise tell apart.
 */
const diagonal = (matrix: Matrix4) =>
  [matrix[0], matrix[5], matrix[10]].map((part) => Math.round(part * 1e6) / 1e6 + 0);

const squash: SquashAndStretchConstraint = {
  id: 'soft',
  type: 'squash-and-stretch',
  mode: 'strict',
  freeAxis: 'y',
  volume: 1,
  strength: 1,
};
const base = { x: 1, y: 1, z: 1 };

// For a scale of 1, 4, 1 the strict volume is 4, so both other axes shrink by the square root of
// 1/4, to 0.5. Uniform mode takes the free axis cubed, 64, and so a factor of 1/8. Half strength
// lands midway between 1 and 0.5. A flat model gives no finite factor and stays as it is.
test.each<[string, Partial<SquashAndStretchConstraint>, number[], number[]]>([
  ['as one axis grows', {}, [1, 4, 1], [0.5, 4, 0.5]],
  ['whatever the others do', {}, [8, 4, 2], [1, 4, 0.25]],
  ['as all grow evenly', { mode: 'uniform' }, [4, 4, 4], [0.5, 4, 0.5]],
  ['as only one grows', { mode: 'single-axis' }, [2, 4, 1], [1, 4, 0.5]],
  ['of another size', { volume: 4 }, [1, 1, 1], [2, 1, 2]],
  ['by half', { strength: 0.5 }, [1, 4, 1], [0.75, 4, 0.75]],
  ['not at all', { strength: 0 }, [1, 4, 1], [1, 4, 1]],
  ['not when it is flat', {}, [1, 0, 1], [1, 0, 1]],
])('a model keeps its volume %s', (_name, constraint, scale, kept) => {
  const place = { base, target: () => undefined };
  expect(diagonal(constrainedMatrix(scaling(...scale), [{ ...squash, ...constraint }], place))).toEqual(kept);
  // Volume is measured inside the frame, so its threefold scale must not count as growth and only
  // multiplies the result.
  const turned = { ...place, frame: scaling(3, 3, 3) };
  const inFrame = multiplyMatrix4(turned.frame, scaling(...scale));
  const kept3 = kept.map((part) => part * 3);
  expect(diagonal(constrainedMatrix(inFrame, [{ ...squash, ...constraint }], turned))).toEqual(kept3);
});

test('any matrix is a stretch and a rotation after it, and the rotation never mirrors', () => {
  expect(diagonal(rotationAndStretch(scaling(2, 2, 2)).rotation)).toEqual([1, 1, 1]);
  // The stretch carries the mirror as -1 on all axes, so the rotation needs 1, -1, -1 for the
  // product to remain -1, 1, 1.
  const mirror = rotationAndStretch(scaling(-1, 1, 1));
  expect([diagonal(mirror.rotation), diagonal(mirror.stretch)]).toEqual([
    [1, -1, -1],
    [-1, -1, -1],
  ]);
  // Zero scales leave some directions without a length, and the rotation must still get a full set
  // of axes.
  for (const scale of [
    [1, 2, 3],
    [1, -2, 3],
    [1, 0, 3],
    [0, 0, 3],
    [0, 0, 0],
  ]) {
    const matrix = multiplyMatrix4(composeMatrix4([0, 0, 0], [0.5, 0.5, -0.5, 0.5], [1, 1, 1]), scaling(...scale));
    const sheared = multiplyMatrix4(scaling(1, 3, 1), matrix);
    const { rotation, stretch } = rotationAndStretch(sheared);
    expect(multiplyMatrix4(rotation, stretch)).toEqual(sheared.map((part) => expect.closeTo(part, 9)));
  }
});
