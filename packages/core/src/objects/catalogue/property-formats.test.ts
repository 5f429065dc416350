/*
 * Holds the descriptors of the catalogue against the formats that property-formats.ts makes from
 * them. Two tests walk through every row of property and kind, and the others take single cases:
 * refusals in words, formats without a kind, themes, numbers that grow, and overrides of parts.
 * The helpers at the end turn defaults into the form of files, look up paths inside formats, and
 * turn a refusal into its English sentence.
 */
import { expect, test } from 'vitest';
import { isRecord, sameData } from '../../base/data/plain-data.ts';
import { kebabCaseKeys } from '../../base/text/keys.ts';
import { authorMessageOf, englishAuthorMessage } from '../../messages/author-message.ts';
import { recordKeysOf, recordsOf, type ValueFormat } from '../../values/formats.ts';
import { readFormatValue } from '../../values/read-value.ts';
import { LIGHT_TYPES, type LightType, type ObjectType } from '../object-types.ts';
import { descriptorDefault } from './defaults.ts';
import { OBJECT_PROPERTIES, OBJECT_PROPERTY_DESCRIPTORS, type ObjectProperty } from './object-properties.ts';
import { objectScaledNumbers, partialPropertyFormat, propertyValueFormat } from './property-formats.ts';

/** Every property with every kind that has it; with every type of light, where that matters. */
const ROWS = OBJECT_PROPERTIES.flatMap((property) => {
  // A property that names no light types belongs to all of them.
  const { types, lightTypes = LIGHT_TYPES } = OBJECT_PROPERTY_DESCRIPTORS[property];
  // A property of shapes and of all four types of light gives five rows. The written return type
  // keeps each row a tuple, so that the tests can take it apart.
  return types.flatMap((type): [ObjectProperty, ObjectType, LightType?][] =>
    type === 'light' ? lightTypes.map((lightType) => [property, type, lightType]) : [[property, type]],
  );
});

test('every default is a value that files may hold', () => {
  // Rows are collected, not checked one by one, so that a failure lists every default that reads
  // back differently.
  const refused = ROWS.filter(([property, type, lightType]) => {
    const value = fileForm(property, descriptorDefault(type, property));
    if (value === undefined) return false;
    // Equal data means that the default is allowed and already in its final form: reading it
    // changes nothing.
    return !sameData(readFormatValue(propertyValueFormat(property, type, lightType)!, value, [property]), value);
  });
  expect(refused).toEqual([]);
});

test('every animated part stands in the format of its property', () => {
  const missing = ROWS.filter(([property, type]) => {
    const { componentSourceKeys = [] } = OBJECT_PROPERTY_DESCRIPTORS[property];
    // A path such as "offset.x" is followed step by step, first "offset", then "x" within it.
    return componentSourceKeys.some((path) => !holds(propertyValueFormat(property, type), path.split('.')));
  });
  expect(missing).toEqual([]);
});

// A string need only occur in the sentence, and patterns pin just the part that matters. The
// values sit at the edges of their ranges: a cone of 180 is refused because that bound is
// excluded, and in [320, 0] only the second item is at fault, hence "[1]".
test.each<[ObjectProperty, ObjectType, unknown, string | RegExp]>([
  ['opacity', 'shape', 2, '"objects.card.opacity" must be 0–1.'],
  ['coneAngle', 'light', 180, '"objects.card.cone-angle" must be more than 0 and less than 180.'],
  ['gridlines', 'table', 'some', '"objects.card.gridlines" must be one of "none", "horizontal", or "all".'],
  ['columnWidths', 'table', [320, 0], '"objects.card.column-widths[1]" must be more than 0.'],
  ['crop', 'image', { zoom: 2 }, '"zoom" isn’t a key VelMora reads in "objects.card.crop".'],
  ['repeater', 'icon', {}, '"copies" is missing from "objects.card.repeater".'],
  ['textStroke', 'text', 'Red', '"objects.card.text-stroke" must be a color role or a hex color.'],
  ['shadowColor', 'floor', '#0008', /without alpha/],
  ['poster', 'video', 'media/../still.png', /^"objects\.card\.poster" must be the path to a supported image file/],
  ['icon', 'icon', 'no-such-icon', /bundled Lucide icon/],
  ['lightType', 'light', 'sun', '"objects.card.light-type" must be one of "directional", "spot", "point", or "area".'],
])('%s of a %s refuses %o', (property, type, value, sentence) => {
  const format = propertyValueFormat(property, type)!;
  const { sourceKey } = OBJECT_PROPERTY_DESCRIPTORS[property];
  expect(sentenceOf(() => readFormatValue(format, value, ['objects', 'card', sourceKey]))).toMatch(sentence);
});

test('without a kind, a format takes what any kind does', () => {
  const format = propertyValueFormat('color');
  // Alternatives that are themselves any-of formats are flattened, which is why three plain kinds
  // stand side by side here.
  const alternatives = format?.kind === 'any-of' ? format.of : [];
  expect(alternatives.map(({ kind }) => kind)).toEqual(['text', 'one-of', 'text']);
  // Short hex is written out by doubling each digit, alpha included, and in capitals.
  expect(readFormatValue(format!, '#f008', ['color'])).toBe('#FF000088');
});

test('themes name pictures in their own folder', () => {
  // The same path goes through both formats, so only the theme flag can make the difference.
  const read = (theme: boolean, file: string) =>
    readFormatValue(propertyValueFormat('poster', 'video', undefined, theme)!, file, ['poster']);
  expect(read(true, 'art/still.png')).toBe('art/still.png');
  expect(() => read(false, 'art/still.png')).toThrow();
});

test('what grows with an object', () => {
  // Spells each number as a short path: a dot before a part of a record, "[]" for the items of a
  // list, and "^2" for a power above 1. A plain length gets no mark.
  const paths = (type: ObjectType) =>
    objectScaledNumbers(type).map(({ sourceKey, component, items, exponent }) =>
      [sourceKey, component && `.${component.sourceKey}`, items && '[]', exponent > 1 && `^${exponent}`]
        .filter(Boolean)
        .join(''),
    );
  expect(paths('image')).toEqual([
    'blur',
    'wipe.feather',
    'stroke-weight',
    'corner-radius',
    'drop-shadow.size',
    'drop-shadow.offset.x',
    'drop-shadow.offset.y',
    'repeater.position.x',
    'repeater.position.y',
    'repeater.position-randomness',
  ]);
  expect(paths('table')).toContain('column-widths[]');
  expect(paths('table')).not.toContain('drop-shadow.size'); // it is measured by the size of the words
  expect(paths('icon')).not.toContain('stroke-weight');
  // Intensity goes with the square of the growth: a light made twice as large needs four times as
  // much.
  expect(paths('light')).toContain('intensity^2');
});

test('an override may change a part of a record', () => {
  // Leaves out the sides that grow by themselves; the one case that needs them calls the function
  // directly.
  const partial = (key: string, ...rest: [ObjectType, 'quaternion'?]) => partialPropertyFormat(key, ...rest);
  expect(readFormatValue(partial('frame', 'shape')!, { width: 200 }, ['frame'])).toEqual({ width: 200 });
  expect(readFormatValue(partial('render-effects', 'camera')!, { distance: 80 }, [])).toEqual({ distance: 80 });
  // The height of this text grows by itself, so an override can't set it and the key is gone.
  expect(recordKeysOf(partialPropertyFormat('frame', 'text', undefined, { width: false, height: true })!)).toEqual([
    'x',
    'y',
    'width',
  ]);
  expect(recordKeysOf(partial('position', 'floor')!)).toEqual(['y']);
  expect(partial('rotation', 'model')).toBeDefined();
  // A quaternion is taken whole, since its parts mean nothing alone. A crop is a record too, but
  // its key isn't among those that may change in part.
  expect(partial('rotation', 'model', 'quaternion')).toBeUndefined();
  expect(partial('rotation', 'shape')).toBeUndefined();
  expect(partial('crop', 'image')).toBeUndefined();
});

/** A default as files write it. Only fills have a form of their own. */
function fileForm(property: ObjectProperty, value: unknown): unknown {
  if (property !== 'fill' || !isRecord(value)) return kebabCaseKeys(value);
  // A solid fill is written as its color alone, and a fill of another type as the name of that
  // type.
  return value.type === 'solid' ? value.color : value.type;
}

function holds(format: ValueFormat | undefined, [key, ...rest]: readonly string[]): boolean {
  if (key === undefined) return true;
  // One record that holds the whole rest of the path is enough, as a format may offer several
  // alternatives.
  return recordsOf(format!).some(({ fields }) => fields[key] && holds(fields[key].value, rest));
}

function sentenceOf(read: () => unknown): string {
  try {
    // A value that is wrongly accepted comes back as text that no expected sentence matches, so
    // the failure shows what was read.
    return `read: ${JSON.stringify(read())}`;
  } catch (error) {
    return englishAuthorMessage(authorMessageOf(error)!);
  }
}
