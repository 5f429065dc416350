import { expect, test } from 'vitest';
import { rescaledObjectProperties, scaleHeadroom } from './scaled-lengths.ts';

const frame = { x: 0, y: 0, width: 100, height: 100 };

test('lengths of the text style are written into the object that grows', () => {
  const text = { id: 'a', type: 'text', frame, paddingTop: 3, textStyle: 'title' } as const;
  const style = { fontSize: 40, listIndent: 12, paddingTop: 8 };
  expect(rescaledObjectProperties(text, { factor: 2, defaultScale: 1, style })).toMatchObject({
    fontSize: 80,
    listIndent: 24,
    paddingTop: 6,
  });
});

test('columns of a table grow whether they were set or not', () => {
  const table = { id: 'a', type: 'table', frame, columnWidths: [100], text: '| a | b |\n| --- | --- |' } as const;
  const { columnWidths } = rescaledObjectProperties(table, { factor: 0.5, defaultScale: 1 });
  expect(columnWidths).toEqual([50, expect.any(Number)]);
});

test('a group grows until the first length in it reaches its end', () => {
  const objects = [
    { id: 'g', type: 'group' },
    { id: 'a', type: 'text', parent: 'g', frame, fontSize: 72 },
  ] as const;
  const target = { objectId: 'a', parameter: 'fontSize' };
  const keyframes = [{ id: 'k', time: 0, value: 144 }];
  const animation = { steps: [{ id: 's', minDuration: 0, curves: [{ target, keyframes }] }] };
  expect(scaleHeadroom(objects, 'g', { defaultScale: 1 })).toBe(10);
  expect(scaleHeadroom(objects, 'g', { defaultScale: 1, animation })).toBe(5);
});
