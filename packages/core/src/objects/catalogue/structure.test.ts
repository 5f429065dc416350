/*
 * Checks which values structural keys accept, by reading them through their formats and turning a
 * refusal into false. For texts, it also holds the rule of the format against
 * `grownSidesAsWritten`, so that the two can't drift apart about which sides grow.
 */
import { expect, test } from 'vitest';
import { formatRecord, type RecordFormat } from '../../values/formats.ts';
import { readFormatValue } from '../../values/read-value.ts';
import { grownSidesAsWritten } from './grown-sides.ts';
import { propertyValueFormat } from './property-formats.ts';
import { structuralKeyFormat, TEXT_FRAME_PARTS } from './structure.ts';

/**
 * The frame format alone lets both sides be missing; `gives` adds the rule that ties them to the
 * other three keys.
 */
const TEXT: RecordFormat = {
  ...formatRecord({
    frame: { value: structuralKeyFormat('frame', 'text'), required: true },
    'auto-size': { value: propertyValueFormat('autoSize', 'text')! },
    'column-count': { value: propertyValueFormat('columnCount', 'text')! },
    'text-path': { value: propertyValueFormat('textPath', 'text')! },
  }),
  gives: TEXT_FRAME_PARTS,
};

test.each([
  [{}, 'width height'],
  [{ 'auto-size': 'height' }, 'width'],
  [{ 'auto-size': 'both' }, ''],
  [{ 'auto-size': 'both', 'column-count': 1 }, ''],
  [{ 'auto-size': 'both', 'column-count': 2 }, 'width'],
  [{ 'auto-size': 'both', 'text-path': 'M0 0 L1 1' }, 'width height'],
])('a text with %o says how long these sides are: %s', (settings, sides) => {
  // Trying all four combinations shows both errors: a needed side left out, and a growing side
  // given. Exactly one may pass.
  const accepted = ['', 'width', 'height', 'width height'].filter((given) => {
    // Splitting '' gives one empty string, which is dropped so that the frame gets no sides.
    const lengths = Object.fromEntries(given.split(' ').flatMap((side) => (side ? [[side, 100]] : [])));
    return reads({ ...settings, frame: { x: 0, y: 0, ...lengths } });
  });
  expect(accepted).toEqual([sides]);

  // The sides that don't grow must be the ones the format demands: with 'both' and two columns,
  // only the width.
  const grows = grownSidesAsWritten(settings);
  expect(['width', 'height'].filter((side) => !grows[side as keyof typeof grows]).join(' ')).toBe(sides);
});

test.each([
  ['image', 'media/photo.png', true],
  ['image', 'media/film.mp4', false],
  ['image', 'photo.png', false],
  ['model', 'media/robot.glb', true],
] as const)('the file of an %s can be %s: %s', (type, file, fits) => {
  expect(reads(file, structuralKeyFormat('file', type))).toBe(fits);
});

test('in a theme, a picture can have a file for each scheme', () => {
  const format = structuralKeyFormat('file', 'image', { theme: true });
  expect(reads({ light: 'art/day.svg', dark: 'art/night.svg' }, format)).toBe(true);
  // One scheme alone is no reason for refusal here; the path that climbs out with `..` is.
  expect(reads({ light: '../day.svg' }, format)).toBe(false);
});

function reads(value: unknown, format = TEXT as Parameters<typeof readFormatValue>[0]): boolean {
  try {
    readFormatValue(format, value, []);
    return true;
  } catch {
    return false;
  }
}
