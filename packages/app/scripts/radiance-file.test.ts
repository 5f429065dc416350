/*
 * Writes a picture of nine by two pixels with `radianceFile` and reads it with the loader of
 * three, so that the writer is held against a separate reader.
 */
import { FloatType } from 'three';
import { HDRLoader } from 'three/addons/loaders/HDRLoader.js';
import { expect, test } from 'vitest';
import { radianceFile } from './radiance-file.ts';

test('a picture of light reads back as it was, from the dark to the sun, with the sky above', () => {
  const [width, height] = [9, 2];
  const ground = Array.from({ length: width }, (_, at) => [0, 0.001 * at, 0.5, 1]);
  const sky = Array.from({ length: width }, (_, at) => [60_000, 2 ** at, 1, 1]);
  const file = radianceFile({ width, height, data: new Float32Array([...ground, ...sky].flat()) });
  const read = new HDRLoader().setDataType(FloatType).parse(file.buffer as ArrayBuffer);
  expect([read.width, read.height]).toEqual([width, height]);
  for (const [index, pixel] of [...sky, ...ground].entries()) {
    // One step of a part is 2 ** (exponent - 8), at most 1/128 of the largest part, and cutting to
    // whole bytes loses less than a step.
    const most = Math.max(...pixel.slice(0, 3));
    for (const part of [0, 1, 2]) {
      expect(Math.abs(read.data![4 * index + part]! - pixel[part]!)).toBeLessThanOrEqual(most / 128);
    }
  }
});
