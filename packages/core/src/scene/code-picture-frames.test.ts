import { expect, test } from 'vitest';
import { newPictureFrame } from './code-picture-frames.ts';

test('a new picture stands within the margins, also where its middle is wanted near the edge', () => {
  const slide = { width: 1920, height: 1080 };
  const corner = { x: 300, y: 1000 };
  expect(newPictureFrame({ width: 1500, height: 200 }, corner, slide)).toEqual({
    x: 96,
    y: 826,
    width: 1500,
    height: 200,
  });
  expect(newPictureFrame({ width: 3456, height: 200 }, corner, slide)).toEqual({
    x: 96,
    y: 926,
    width: 1728,
    height: 100,
  });
});
