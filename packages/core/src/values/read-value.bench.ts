/*
 * Times reading in two situations: large lists of objects that fit their format, and a value
 * offered to twenty formats in turn. Each entry builds its input in prepare and returns a closure
 * that holds only the reading, so making the data is no part of that closure. The objects are made
 * to fit, so the first benchmark follows the path without refusals, while the second consists
 * mostly of refusals.
 */
import {
  formatNumber,
  formatRecord,
  formatWords,
  numberRecordFormat,
  type RecordFields,
  type ValueFormat,
} from './formats.ts';
import { fitsFormat, readFormatValue } from './read-value.ts';

const FRACTION = formatNumber({ minimum: 0, maximum: 1 });
const LENGTH = { minimum: -33_554_431, maximum: 33_554_431 };
const COLOR: ValueFormat = {
  kind: 'text',
  pattern: /^(?:[a-z][a-z0-9-]*|#[0-9a-fA-F]{6})$/,
  // Takes one parameter on purpose: readText looks at the declared parameters and writes out the
  // path only for a check that has a second one.
  check: (text) => text.toUpperCase(),
};
const GRADIENT = formatRecord({
  type: { value: formatWords(['linear']), required: true },
  stops: { value: { kind: 'list', item: formatRecord({ color: { value: COLOR, required: true } }) }, required: true },
});

/** Forty fields, as an object has them; a text holds about a dozen. */
const LOOK: RecordFields = {
  id: { value: { kind: 'text', pattern: /^[a-z][a-z0-9-]*$/ }, required: true },
  name: { value: { kind: 'text' } },
  frame: { value: numberRecordFormat({ x: LENGTH, y: LENGTH, width: LENGTH, height: LENGTH }), required: true },
  fill: { value: { kind: 'any-of', of: [formatWords(['none']), COLOR, GRADIENT] } },
  color: { value: { kind: 'any-of', of: [COLOR, GRADIENT] } },
  opacity: { value: FRACTION, default: 1 },
  align: { value: formatWords(['left', 'center', 'right', 'justify']) },
  'drop-shadow': {
    value: numberRecordFormat({ size: LENGTH, spread: LENGTH, opacity: LENGTH }, { size: 24, spread: 0, opacity: 1 }),
  },
  ...Object.fromEntries(Array.from({ length: 32 }, (_, index) => [`setting-${index}`, { value: FRACTION }])),
};
const OBJECT: ValueFormat = {
  kind: 'one-of',
  key: 'type',
  records: Object.fromEntries(
    ['text', 'shape', 'image'].map((type) => [
      type,
      formatRecord({ type: { value: formatWords([type]), required: true }, ...LOOK }),
    ]),
  ),
};
const OBJECTS: ValueFormat = { kind: 'list', item: OBJECT };

/**
 * The index varies kind and colour: object 0 is a text with a gradient, object 1 a shape with a
 * plain colour. Every key must be one that LOOK knows, or the read throws.
 */
function objectSource(index: number) {
  return {
    type: ['text', 'shape', 'image'][index % 3],
    id: `object-${index}`,
    frame: { x: index, y: 0.5, width: 400, height: 20.25 },
    fill: 'none',
    color: index % 2 ? '#E85D3F' : { type: 'linear', stops: [{ color: 'accent' }, { color: '#FFFFFF' }] },
    align: 'center',
    'drop-shadow': { size: 12 },
    'setting-3': 0.5,
    'setting-9': 0.25,
    'setting-20': 1,
  };
}

export const benchmarks = [
  {
    name: 'Values: objects read against their format',
    sizes: [1500, 6000, 24000],
    unit: 'objects',
    prepare(size: number) {
      // The round trip through JSON hands the reader separate plain objects, as a parser makes
      // them.
      const objects: unknown = JSON.parse(
        JSON.stringify(Array.from({ length: size }, (_, index) => objectSource(index))),
      );
      return () => readFormatValue(OBJECTS, objects, []);
    },
  },
  {
    name: 'Values: which of twenty formats takes a value',
    sizes: [500, 2000, 8000],
    unit: 'values',
    prepare(size: number) {
      const formats = Array.from({ length: 20 }, (_, index) =>
        formatRecord({ [`part-${index}`]: { value: FRACTION } }),
      );
      // Only the last format knows part-19, so each search passes nineteen refusals before it ends
      // at index 19.
      const values = Array.from({ length: size }, () => ({ 'part-19': 0.5 }));
      return () => values.map((value) => formats.findIndex((format) => fitsFormat(format, value)));
    },
  },
];
