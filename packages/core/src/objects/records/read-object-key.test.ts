/*
 * Runs single object keys through `readObjectKey` in both directions, as an edit and as file
 * content, and compares what would be written. Refusals are told apart by their message code. The
 * last two tests look at the formats themselves: what a change may hold when the kind of object
 * isn't given, and which keys a theme's image has.
 */
import { expect, test } from 'vitest';
import { authorMessageOf } from '../../messages/author-message.ts';
import { fitsFormat } from '../../values/read-value.ts';
import type { ObjectSourceKey } from '../catalogue/object-properties.ts';
import type { ObjectType } from '../object-types.ts';
import { readObjectKey, type KeyOptions } from './read-object-key.ts';
import { objectRecordFormat, overrideKeyFormat } from './record-formats.ts';

const stops = [{ color: 'accent' }, { color: '#fff' }];

test.each<[string, ObjectType, unknown, unknown]>([
  ['fill', 'shape', { type: 'solid', color: '#e85' }, '#EE8855'],
  ['fill', 'shape', { type: 'none' }, 'none'],
  ['fill', 'text', { type: 'radial', stops }, { type: 'radial', stops: [{ color: 'accent' }, { color: '#FFFFFF' }] }],
  ['crop', 'image', { scale: 1, focalPoint: { x: 0.2, y: 0.5 } }, { 'focal-point': { x: 0.2 } }],
  [
    'enter',
    'text',
    { basedOn: 'word', interpolation: { type: 'spring', 'damping-ratio': 0.5 } },
    { 'based-on': 'word', interpolation: { type: 'spring', 'damping-ratio': 0.5 } },
  ],
  ['constraints', 'camera', [], null],
  ['parent-inverse', 'group', { x: 0, y: 0, rotation: 0, scale: 1 }, null],
  ['opacity', 'text', null, null],
])('an edit of %s of a %s to %o writes %o, which reads the same', (key, type, edited, value) => {
  // Values equal to a default drop out of what is written: a crop of scale 1 at (0.2, 0.5) leaves
  // only x 0.2.
  const reading = readObjectKey(key, edited, type, [key], { spelling: 'edit' });
  expect(reading.value).toEqual(value);
  // Null means that there is nothing to write, so no file value exists to read back. Otherwise
  // both the written value and the model must match.
  if (value !== null) expect(readObjectKey(key, value, type, [key])).toEqual(reading);
});

test.each<[string, ObjectType, unknown, KeyOptions, string]>([
  ['fill', 'shape', { type: 'solid', color: 'accent' }, {}, 'file.fill-spelling'],
  [
    'frame',
    'text',
    { height: 5 },
    { partial: true, grows: { width: false, height: true } },
    'file.frame-height-auto-size',
  ],
  ['frame', 'table', { x: 0, y: 0, width: 5, height: 5 }, {}, 'file.frame-height-table'],
  ['intensity', 'light', 5000, { lightType: 'directional' }, 'format.must-be'],
  ['rotation', 'model', { x: 0, y: 0, z: 0 }, { rotationMode: 'quaternion', partial: true }, 'file.quaternion'],
  ['glow', 'text', 1, {}, 'file.property-unknown'],
])('%s of a %s refuses %o', (key, type, value, options, code) => {
  let refused: unknown;
  try {
    readObjectKey(key, value, type, ['card', key], options);
  } catch (error) {
    refused = error;
  }
  expect(authorMessageOf(refused)?.code).toBe(code);
});

// `overrideKeyFormat` gets only the key, so it must admit the values of different kinds: 5000 is
// refused for a directional light above, yet 900,000 passes here.
test.each<[ObjectSourceKey, readonly unknown[], readonly unknown[]]>([
  ['frame', [null, { width: 20 }, { x: 0, y: 0 }], [{ depth: 2 }, 5]],
  ['rotation', [30, { y: 90 }, { w: 1, x: 0, y: 0, z: 0 }], ['left']],
  ['color', ['accent', { type: 'radial', stops }], ['Red']],
  ['intensity', [900_000], [-1]],
  ['file', ['media/a.png', 'media/a.mp3', 'media/a.glb'], ['a.png', 'media/a.txt']],
])('a change of %s may hold what any kind does', (key, taken, refused) => {
  const format = overrideKeyFormat(key);
  // One comparison covers both lists: it fails when a taken value doesn't fit and when a refused
  // one does.
  expect([...taken, ...refused].filter((value) => fitsFormat(format, value))).toEqual(taken);
});

test('themes hold finished pictures and mark placeholders', () => {
  const keys = (theme: boolean) => {
    const format = objectRecordFormat('image', { theme, placeholder: true });
    // Another kind of format gives an empty list, which fails the first expectation below.
    return format.kind === 'record' ? Object.keys(format.fields) : [];
  };
  expect(keys(true)).toEqual(expect.arrayContaining(['placeholder', 'mask']));
  // Keep a single key in this negated list: with several, the absence of one would be enough to
  // pass.
  expect(keys(true)).not.toEqual(expect.arrayContaining(['prompt']));
  expect(keys(false)).toEqual(expect.arrayContaining(['placeholder-layout', 'prompt']));
});
