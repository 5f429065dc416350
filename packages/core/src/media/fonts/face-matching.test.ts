/*
 * Checks which face is chosen for a weight and a slant, and which faces are taken along with it
 * because they share its description.
 */
import { expect, test } from 'vitest';
import { matchFace, matchFaces } from './face-matching.ts';
import type { FaceDescriptor } from './face-matching.ts';

const upright = (...weights: string[]): FaceDescriptor[] => weights.map((weight) => ({ weight, style: 'normal' }));
const italic: FaceDescriptor = { weight: '400', style: 'italic' };

// At 450 a heavier face wins only up to 500: 500 beats 300, but 600 doesn't. Below 400 the lighter
// one comes first, above 500 the heavier.
test.each([
  [['400', '700'], 600, '700'],
  [['400', '700'], 450, '400'],
  [['400', '700'], 300, '400'],
  [['400', '700'], 800, '700'],
  [['300', '600'], 450, '300'],
  [['300', '500'], 450, '500'],
  [['200', '300', '600', '900'], 550, '600'],
  [['100', '300', '600'], 350, '300'],
  [['100 900', '700'], 700, '700'], // the later of two that fit
  [['700', '100 900'], 700, '100 900'],
])('of the weights %j, %i is drawn with %s', (weights, weight, chosen) => {
  expect(matchFace(upright(...weights), weight, false)?.weight).toBe(chosen);
});

test('the slant counts before the weight, where the family has it', () => {
  // The italic is 400 and the upright an exact 700, yet the slant decides.
  expect(matchFace([italic, ...upright('700')], 700, true)).toBe(italic);
  expect(matchFace(upright('700'), 700, true)).toMatchObject({ weight: '700' });
  expect(matchFace([], 400, false)).toBeUndefined();
});

test('faces that share a description are all taken, the last one first', () => {
  const [first, second, bold] = upright('400', '400', '700') as [FaceDescriptor, FaceDescriptor, FaceDescriptor];
  // No face fits 500 and 700 is too heavy to go first, so 400 is chosen; the italic 400 differs in
  // style and stays out.
  expect(matchFaces([first, italic, second, bold], 500, false)).toEqual([second, first]);
  expect(matchFaces([], 400, false)).toEqual([]);
});
