/*
 * Checks how descriptions of new objects become records, and with which code or message wrong ones
 * are refused. The refusals come in two tables, one for coded messages and one for plain text. The
 * remaining tests follow what is converted on the way: places of a path, the height of a growing
 * text, and first words.
 */
import { expect, test } from 'vitest';
import { insertObjectSource } from './object-input.ts';

const frame = { x: 10, y: 20, width: 200, height: 100 };

// The order of the checks shows here. A camera is refused before its unknown key is looked at, a
// misspelt `frame` is reported as unknown and missing at once, and a wrong light type comes before
// keys that depend on it.
test.each([
  [
    { type: 'camera', nonsense: 1 },
    { code: 'edit.insert-fixed', values: { at: expect.anything(), type: 'camera' } },
  ],
  [
    { type: 'image', frmae: frame },
    { code: 'file.record-keys', values: { at: expect.anything(), unknown: ['frmae'], missing: ['frame'] } },
  ],
  [
    { type: 'light', lightType: 'neon', position: { x: 0, y: 0, z: 0 }, coneAngle: 4 },
    { code: 'file.light-type', values: expect.objectContaining({ words: ['directional', 'spot', 'point', 'area'] }) },
  ],
])('%j is refused with its code', (input, authorMessage) => {
  expect(() => insertObjectSource(input, 'new')).toThrow(expect.objectContaining({ authorMessage }));
});

test.each([
  [
    { type: 'image', frame, file: '../secret.png' },
    "file must be a file in the presentation's media or generated folder",
  ],
  [{ type: 'image', frame, file: 'media/a.mp4' }, 'file does not match image object'],
  [{ type: 'image', frame, alt: null }, 'insertObject.object.alt cannot be null'],
  [{ type: 'image', frame, text: 'Words' }, 'text is allowed only for text, table, chart, or shape objects'],
  [{ type: 'path', geometry: 'M0 0L1 1' }, 'takes pathData in slide coordinates; geometry is the stored form'],
  [{ type: 'path', pathData: 'M0 0L1 1', points: [] }, 'takes either pathData or points'],
  [{ type: 'path', points: [{ x: 0, y: 0 }] }, 'points is invalid'],
])('%j is refused', (input, message) => {
  // A string given to `toThrow` has to be only a part of the message, so the place in front of it
  // can be left out above.
  expect(() => insertObjectSource(input, 'new')).toThrow(message);
});

test('paths are drawn on the slide and stored on their frame', () => {
  // The points span 20 by 40 from (10, 10), which becomes the frame. Each is then a fraction of
  // it: (30, 10) turns into `1 0` and (30, 50) into `1 1`.
  const points = [
    { x: 10, y: 10, corner: true },
    { x: 30, y: 10, corner: true },
    { x: 30, y: 50, corner: true },
  ];
  const { object } = insertObjectSource({ type: 'path', points, closed: true }, 'new');
  expect(object).toMatchObject({ frame: { x: 10, y: 10, width: 20, height: 40 }, geometry: 'M0 0 L1 0 L1 1 Z' });
});

test('a text that grows keeps the height it was drawn with', () => {
  const input = { type: 'text', frame, autoSize: 'height', text: '\r\nHello\r\n' };
  // The growing height is taken out before the record is read and put back afterwards. Line breaks
  // around the words are dropped.
  expect(insertObjectSource(input, 'new')).toMatchObject({ object: { id: 'new', frame }, text: 'Hello' });
  const { height: _, ...open } = frame;
  // A height that isn't told comes out as 0, which stands for not measured yet.
  expect(insertObjectSource({ ...input, frame: open }, 'new').object).toMatchObject({ frame: { ...open, height: 0 } });
});

test('tables and charts are born with words, shapes only with their own', () => {
  const words = (type: string, more = {}) => insertObjectSource({ type, frame, ...more }, 'new').text;
  expect(words('table')).toContain('| --- | --- | --- |');
  expect(words('chart', { chartType: 'column' })).toContain('| 3 | 7 | 5 |');
  // A shape without text has no words at all, which differs from an empty string.
  expect([words('shape', { shapeType: 'star' }), words('shape', { shapeType: 'star', text: 'Yes' })]).toEqual([
    undefined,
    'Yes',
  ]);
});
