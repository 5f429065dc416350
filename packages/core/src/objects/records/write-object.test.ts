/*
 * Checks that writing an object undoes reading it: a source is put together from sample tables,
 * read into a record with its companions, and written back as ordered entries. The round trips
 * compare JSON text, so the order of keys counts as much as the values. Other tests hand the
 * writer records with defaults filled in, fields set by hand or keys left unread, to settle what
 * is dropped, kept or overruled.
 */
import { expect, test } from 'vitest';
import type { PlainRecord } from '../../base/data/plain-data.ts';
import { fitsFormat } from '../../values/read-value.ts';
import { descriptorDefault } from '../catalogue/defaults.ts';
import { LIGHT_TYPE_KEYS, OBJECT_REQUIRED_KEYS, PRESENTATION_OBJECT_SOURCE_KEYS } from '../catalogue/object-keys.ts';
import { hasProperty, OBJECT_PROPERTIES, type ObjectSourceKey } from '../catalogue/object-properties.ts';
import { LIGHT_TYPES, PRESENTATION_OBJECT_TYPES, type ObjectType } from '../object-types.ts';
import type { Issue } from '../../issues/issue.ts';
import type { ObjectRecord } from './object-record.ts';
import { readObjectWithMedia } from './read-object.ts';
import { objectRecordFormat } from './record-formats.ts';
import { objectSourceEntries } from './write-object.ts';

/**
 * `0a` 32 times makes 64 hex digits, the length of a SHA-256 digest.
 */
const sha = `sha256:${'0a'.repeat(32)}`;
const point = { x: 12, y: 34.5 };
const spacePoint = { ...point, z: -6 };
const path = 'M0 0 L1 0 L1 1 Z';

/** A value for every key that files can hold, as an author would write it. */
const SAMPLES: Readonly<Record<Exclude<ObjectSourceKey, 'type'>, unknown>> = {
  name: 'Card',
  parent: 'stage',
  'parent-node': 'hand',
  'parent-inverse': { x: 10, scale: 0.5 },
  file: 'media/photo.png',
  url: 'https://vimeo.com/123456',
  frame: { ...point, width: 300, height: 40 },
  start: point,
  end: { object: 'card', side: 'left' },
  position: spacePoint,
  'rotation-mode': 'quaternion',
  rotation: 30,
  scale: { x: 2, y: 1 },
  locked: true,
  visible: false,
  opacity: 0.5,
  blur: 4,
  'blend-mode': 'multiply',
  wipe: { progress: 0.5 },
  link: 'slide:intro',
  'anchor-point': { x: 0, y: 1 },
  'constrain-proportions': true,
  alt: 'A card',
  decorative: true,
  fill: { type: 'linear', angle: 90, stops: [{ color: 'accent' }, { color: '#FFFFFF', position: 1 }] },
  color: '#E85D3F',
  stroke: 'accent',
  'stroke-weight': 2.5,
  'stroke-style': 'dashed',
  'corner-radius': 8,
  'drop-shadow': { color: '#336699', offset: { x: 1 } },
  flip: 'both',
  'use-as-mask': true,
  repeater: { copies: 3, position: { x: 40 }, 'end-opacity': 0.5 },
  'text-style': 'title',
  'font-family': 'mono',
  'font-style': 'italic',
  'number-spacing': 'tabular',
  kerning: 'none',
  'font-size': 24,
  'font-weight': 600,
  align: 'right',
  'text-direction': 'rtl',
  'vertical-align': 'bottom',
  'padding-top': 1,
  'padding-bottom': 2,
  'paragraph-spacing': 3,
  'list-indent': 4,
  'bullet-styles': ['square', 'disc'],
  'line-height': 1.5,
  tracking: 0.1,
  case: 'upper',
  'text-stroke': 'text',
  'text-stroke-weight': 0.05,
  inset: 6,
  'auto-size': 'both',
  'min-height': 20,
  'column-count': 2,
  'column-gutter': 10,
  'text-path': path,
  'path-offset': -0.5,
  model: { type: 'extrusion', depth: 1 },
  z: 5,
  tilt: { x: 0, y: 20 },
  'cast-shadow': false,
  enter: { 'based-on': 'word', from: { scale: 0, opacity: 1 } },
  exit: { 'based-on': 'character', order: 'random', seed: 7, progress: 0.5 },
  'column-widths': [100, 200],
  'min-row-heights': [0, 30],
  'header-row': false,
  'header-column': true,
  'alternating-rows': true,
  gridlines: 'none',
  'chart-type': 'pie',
  progress: 0.5,
  delivery: 'by-element',
  spread: 2,
  digits: 'roll',
  'leading-zero-opacity': 0.5,
  'value-labels': 'none',
  legend: 'none',
  'series-colors': [null, 'accent'],
  'category-colors': ['#112233'],
  'shape-type': 'star',
  direction: 'left',
  'point-count': 7,
  tail: point,
  geometry: path,
  'fill-rule': 'evenodd',
  trim: { start: 0.25 },
  icon: 'star',
  'scale-mode': 'fit',
  crop: { scale: 2, 'focal-point': { x: 0.2 } },
  grayscale: 1,
  exposure: 0.1,
  contrast: 0.2,
  saturation: -0.3,
  temperature: -0.4,
  mask: path,
  'transparent-background': true,
  prompt: 'A red boat',
  'image-style': 'Ink',
  restyle: { name: 'Ink', prompt: 'As an ink drawing' },
  'restyled-from': 'media/boat.jpg',
  source: { type: 'latex', code: 'x^2' },
  'built-from': `velmora/latex/1:${sha}`,
  poster: 'media/still.png',
  'poster-time': 2.5,
  'media-trim': { start: 1, end: 9 },
  'start-on': 'slide',
  loop: 'repeat',
  volume: 0,
  'audio-fade-in': 1,
  'audio-fade-out': 2,
  'fade-in': 3,
  'fade-out': 4,
  'cap-start': 'arrow',
  'cap-end': 'arrow',
  connection: 'curved',
  bend: -0.5,
  'focal-length': 85,
  'lens-shift': 10,
  'motion-blur': { samples: 16 },
  'render-effects': { 'ambient-occlusion': true, distance: 80 },
  'point-of-interest': spacePoint,
  constraints: [{ id: 'follow', type: 'position', target: 'boat', 'relative-to-target': false }],
  'light-type': 'spot',
  intensity: 40,
  'cone-angle': 60,
  'falloff-angle': 5,
  'light-radius': 3,
  'light-angle': 2,
  shape: 'disc',
  size: { x: 100 },
  environment: 'sunset',
  'environment-rotation': 45,
  'shadow-color': '#222222',
  reflection: 0.5,
  roughness: 0.5,
  reach: 100,
  width: 500,
  height: 300,
  orientation: 'z',
};

/**
 * The identity but for three fractions near the end, which have to come back digit for digit.
 */
const MATRIX = [1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0.1, 0.2, 0.3, 1];
/**
 * The squares of the four parts are 0.25 each and add up to 1, so this is a unit quaternion, in
 * keeping with the `quaternion` rotation mode in SAMPLES.
 */
const IN_SPACE = { 'parent-inverse': MATRIX, rotation: { w: 0.5, x: 0.5, y: -0.5, z: 0.5 } };

/** Where a kind holds something else under a key. */
const OWN_SAMPLES: Partial<Record<ObjectType, PlainRecord>> = {
  table: { frame: point },
  video: { file: 'media/film.mp4' },
  audio: { file: 'media/song.mp3', frame: point },
  camera: { ...IN_SPACE, position: { z: 900 } },
  model: { ...IN_SPACE, file: 'media/boat.glb', scale: spacePoint },
  light: { ...IN_SPACE, scale: spacePoint, 'cast-shadow': true },
  'shadow-catcher': IN_SPACE,
  floor: { position: { y: 12 } },
};

/**
 * The source follows the order in which `keys` is iterated, with `id` in front. The round trips
 * therefore also require the catalogue's key sets to be in the order that the writer sorts by.
 */
function everyKey(type: ObjectType, keys: ReadonlySet<string> = PRESENTATION_OBJECT_SOURCE_KEYS[type]): PlainRecord {
  const id = type === 'camera' || type === 'world' ? type : 'card';
  // Later spreads win: a table gets the bare point as its frame instead of the one with width and
  // height. SAMPLES is typed over all source keys but `type`, so a key added to ObjectSourceKey
  // fails the type check until it has a sample.
  const samples: PlainRecord = { ...SAMPLES, ...OWN_SAMPLES[type], type };
  return { id, ...Object.fromEntries(Array.from(keys, (key) => [key, samples[key]])) };
}

function read(source: PlainRecord) {
  const issues: Issue[] = [];
  const whole = readObjectWithMedia(source.id as string, source, [], issues);
  // Comes before the return so that a sample the reader objects to fails here with its issues
  // listed, not later as a puzzling difference in the output.
  expect(issues).toEqual([]);
  return whole!;
}

function rewritten(source: PlainRecord): PlainRecord {
  // Whatever the reader returns beside the object goes on to the writer as companions. Without
  // them `file`, `url` and `poster` would be missing, since the writer takes these from there and
  // not from the record.
  const { object, ...companions } = read(source);
  return Object.fromEntries(objectSourceEntries(object, companions).map(({ key, value }) => [key, value]));
}

// Lights are left out because their keys depend on the light type; the next test takes them one
// type at a time.
test.each(PRESENTATION_OBJECT_TYPES.filter((type) => type !== 'light'))(
  'a %s with every key is written as it was read',
  (type) => {
    const source = everyKey(type);
    // Compared as text because `toEqual` would accept the same keys in another order.
    expect(JSON.stringify(rewritten(source))).toBe(JSON.stringify(source));
    expect(fitsFormat(objectRecordFormat(type), source)).toBe(true); // what schemas tell other programs
  },
);

test.each(LIGHT_TYPES)('a %s light with every key is written as it was read', (lightType) => {
  // Setting a key that the spread already holds changes its value but not its place, so the `spot`
  // of the samples can be replaced without upsetting the order.
  const source = { ...everyKey('light', LIGHT_TYPE_KEYS[lightType]), 'light-type': lightType };
  expect(JSON.stringify(rewritten(source))).toBe(JSON.stringify(source));
});

/** A theme may have another default scale, so lengths are written; and where words start depends on their direction. */
const WRITTEN_DEFAULTS: Partial<Record<ObjectType, string>> = {
  text: 'anchor-point font-size align column-gutter',
  table: 'anchor-point stroke-weight font-size align inset',
  image: 'anchor-point',
  video: 'anchor-point',
  shape: 'anchor-point font-size align inset',
  path: 'anchor-point stroke-weight',
  icon: 'anchor-point',
  line: 'stroke-weight',
  group: 'anchor-point',
  chart: 'anchor-point',
  light: 'size',
  floor: 'reach',
};

test.each(PRESENTATION_OBJECT_TYPES)('a %s made of defaults is written without them', (type) => {
  const required = everyKey(type, OBJECT_REQUIRED_KEYS[type]);
  const source = type === 'light' ? { ...required, 'light-type': 'directional' } : required;
  const { object, ...companions } = read(source);
  // Collects the catalogue's default for each property that the type has; those without one are
  // skipped.
  const defaults = OBJECT_PROPERTIES.flatMap((property) => {
    const value = hasProperty(type, property) ? descriptorDefault(type, property) : undefined;
    return value === undefined ? [] : [[property, value]];
  });
  // Defaults go in first, so that what was read from the required keys overrides them.
  const whole = { ...Object.fromEntries(defaults), ...object } as ObjectRecord;
  const keys = objectSourceEntries(whole, companions).map(({ key }) => key);
  // What remains are keys written although their value is a default. They are compared in written
  // order, and a type missing from WRITTEN_DEFAULTS must have none.
  expect(keys.filter((key) => !(key in required)).join(' ')).toBe(WRITTEN_DEFAULTS[type] ?? '');
});

// Each row gives fields of the record, unread keys and the expected output. With `opacity: 1` the
// default isn't written, yet the record has its own say about opacity, so the unread `half` is
// dropped too. `glow` and `aura` are unknown to the record and survive, sorted.
test.each<[string, Partial<ObjectRecord>, PlainRecord, PlainRecord]>([
  ['what goes without saying', { locked: false, visible: true, rotation: 0 }, {}, {}],
  ['a cleared property', { opacity: null } as never, {}, { opacity: null }],
  ['what a newer version added', {}, { glow: 2, aura: 1 }, { aura: 1, glow: 2 }],
  ['the value of this version, where both have one', { align: 'center' }, { align: 'start' }, { align: 'center' }],
  ['nothing, where an edit went back to the default', { opacity: 1 }, { opacity: 'half' }, {}],
  ['a value that it cannot judge', { align: 'start' } as never, {}, { align: 'start' }],
])('a text is written with %s', (_, fields, unread, written) => {
  const text = { id: 'words', type: 'text', frame: SAMPLES.frame, ...fields } as ObjectRecord;
  // The three entries cut off are `id`, `type` and `frame`. The file is passed on purpose: a text
  // takes none, so if the writer let it through, a fourth entry would shift the rest and fail the
  // rows.
  const entries = objectSourceEntries(text, { file: 'media/photo.png' }, unread).slice(3);
  expect(entries).toEqual(Object.entries(written).map(([key, value]) => ({ key, value })));
});

// Covers the exception for keys whose model value stands in when nobody chose one: having such a
// value doesn't settle the key, only writing it does.
test('the shape of a newer version stays until somebody chooses another', () => {
  // No `shape-type` here, so the shape in the record is not the author's choice.
  const source = { id: 'card', type: 'shape', frame: SAMPLES.frame } as const;
  const { object } = read(source);
  const shapeOf = (shape: ObjectRecord) =>
    objectSourceEntries(shape, {}, { 'shape-type': 'cloud' }).find(({ key }) => key === 'shape-type')?.value;
  expect(shapeOf(object)).toBe('cloud');
  // `star` differs from the default and is written, which settles the key and discards `cloud`.
  expect(shapeOf({ ...object, shapeType: 'star' } as ObjectRecord)).toBe('star');
});
