/*
 * Checks that each preset is already in the form files hold, spans the unit box, and that masks
 * are named by their exact text.
 */
import { expect, test } from 'vitest';
import { pathContoursBounds } from '../../base/paths/contours.ts';
import { pathGeometryContours, readPathGeometry } from '../../values/path-data.ts';
import { MASK_SHAPES, maskShapeName, TEXT_PATH_PRESETS } from './path-presets.ts';

test.each(Object.entries({ ...MASK_SHAPES, ...TEXT_PATH_PRESETS }))(
  '%s fills its box and is known again',
  (_, path) => {
    // Names are found by comparing strings, so a preset that reading rewrote would lose its name.
    expect(readPathGeometry(path)).toBe(path);
    // Control points are rounded to six decimals: the top of "arch" lies at 0.00000025, not at 0.
    const [none, whole] = [expect.closeTo(0, 5), expect.closeTo(1, 5)];
    expect(pathContoursBounds(pathGeometryContours(path))).toEqual({ x: none, y: none, width: whole, height: whole });
  },
);

test('an outline that somebody drew has no name', () => {
  expect(maskShapeName(MASK_SHAPES.diamond)).toBe('diamond');
  expect(maskShapeName('M0 0 L1 0 L1 1 Z')).toBeUndefined();
});
