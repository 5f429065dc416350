/**
 * What the reference says of the keys of objects: which kinds have a key, what each of them takes there, what an object
 * without it shows and what of it can be animated. All but the words comes from the catalogue.
 */
import { appendTo } from '../base/data/lists.ts';
import { ownEntry } from '../base/data/plain-data.ts';
import { kebabCaseKey } from '../base/text/keys.ts';
import { animationParameterToSource } from '../animation/targets.ts';
import { englishList } from '../messages/english/words.ts';
import { presentationAnimationParameters } from '../objects/catalogue/animation-parameters.ts';
import { INHERITED_TEXT_PROPERTIES } from '../objects/catalogue/key-families.ts';
import { EVERY_LIGHT_KEYS, LIGHT_TYPE_KEYS, LIGHT_TYPE_REQUIRED_KEYS } from '../objects/catalogue/object-keys.ts';
import {
  OBJECT_PROPERTY_DESCRIPTORS,
  OBJECT_PROPERTY_VALUES,
  type ObjectProperty,
  propertyOfSourceKey,
} from '../objects/catalogue/object-properties.ts';
import type { CataloguedProperty } from '../objects/catalogue/descriptor.ts';
import { LIGHT_TYPES, type ObjectType, PRESENTATION_OBJECT_TYPES } from '../objects/object-types.ts';
import type { ObjectRecord } from '../objects/records/object-record.ts';
import { OBJECT_VALUE, OVERRIDES_VALUE } from '../objects/records/slide-object-formats.ts';
import {
  type About,
  type AnyOfFormat,
  type RecordField,
  type RecordFormat,
  recordKeysOf,
  recordsOf,
} from '../values/formats.ts';
import { assertSameKeys, commonRange, type KeyFacts, type ValueForms, valueForms } from './key-table.ts';
import { animatesWords, referenceRangeWords, valueWords } from './phrases.ts';
import { ABSENT_WORDS } from './texts/object-notes.ts';

/**
 * Works out what the reference says of object keys and turns it into the words of table cells.
 * Authored texts are first matched against the object grammar, which adds ranges, accepted forms
 * and needs; a mismatch throws instead of yielding incomplete facts. The facts of one key then go
 * into a row, whose other cells are read from the property descriptors and the light tables.
 * `RECORDS`, built once when the module loads, is the shared view of which kind has which keys.
 * Two smaller functions answer for a single kind what it needs and what can be animated on it.
 */
export interface ObjectKeyFacts extends KeyFacts {
  /** What the kinds take that differ from most. */
  readonly formsByType?: readonly FormsOfTypes[];
}

/**
 * One group of kinds whose values and forms came out identical, so that they can be told together.
 */
export interface FormsOfTypes extends ValueForms {
  readonly types: readonly ObjectType[];
}

/**
 * `described` covers the formats of objects and of overrides, while `keys` has facts for object
 * keys alone, in the order in which they were authored.
 */
export interface DescribedObjectKeys {
  readonly described: AnyOfFormat;
  readonly keys: ReadonlyMap<string, ObjectKeyFacts>;
}

/** The records of each kind: lights have one for each of their types. */
const RECORDS: ReadonlyMap<ObjectType, readonly RecordFormat[]> = new Map(
  PRESENTATION_OBJECT_TYPES.map((type) => [type, recordsOf(OBJECT_VALUE.records[type]!)]),
);

export function describedObjectKeys(authored: Readonly<Record<string, About>>): DescribedObjectKeys {
  const objects = [...RECORDS.values()].flat();
  // Comes before the lookups below because `every` is true of an empty list: a key that no record
  // holds would otherwise count as required.
  assertSameKeys(Object.keys(authored), recordKeysOf(OBJECT_VALUE), 'object grammar');
  const keys = Object.entries(authored).map(([key, about]): [string, ObjectKeyFacts] => {
    const holders = objects.filter((record) => Object.hasOwn(record.fields, key));
    const fields = holders.map((record) => record.fields[key]!);
    const range = commonRange(fields.map(({ value }) => value));
    // Just the records that have the key are asked. A key that two kinds have and both need is
    // thus `true`, though other kinds lack it; if one of the two can do without it, the authored
    // phrase is used instead.
    const required = fields.every((field) => field.required) || about.required;
    // A need can also come from a neighbour: a key counts as needed when another field of some
    // object lists it in `requires`, even if no record marks it as required.
    const isNeeded =
      fields.some((field) => field.required) ||
      objects.some((record) => Object.values(record.fields).some(({ requires }) => requires?.includes(key)));
    if (isNeeded && !required) {
      throw new Error(`The reference says nothing of when an object needs ${key}, which some objects' grammar needs`);
    }
    const forms = formsByObjectType(key, RECORDS, (record) => record.fields[key]);
    // No sentence on the default is added to the text, unlike in `referenceKeyTable`: for objects,
    // defaults have a cell of their own in the row.
    return [key, { text: about.text, ...(range && { range }), ...forms, ...(required && { required }) }];
  });
  // Overrides hold records in two places, under the named entries and under the fixed fields, and
  // both are gathered.
  const overrides = [
    ...recordsOf(OVERRIDES_VALUE.named!.value),
    ...Object.values(OVERRIDES_VALUE.fields).flatMap(({ value }) => recordsOf(value)),
  ];
  return { described: { kind: 'any-of', of: [OBJECT_VALUE, ...overrides] }, keys: new Map(keys) };
}

/** What most kinds take under the key, and what the others take instead. */
export function formsByObjectType(
  key: string,
  records: ReadonlyMap<ObjectType, readonly RecordFormat[]>,
  fieldOf: (record: RecordFormat) => RecordField | undefined,
): ValueForms & { readonly formsByType?: readonly FormsOfTypes[] } {
  const groups = new Map<string, ObjectType[]>();
  const forms = new Map<string, ValueForms>();
  for (const [type, ofType] of records) {
    // Records without the key drop out here. A light has several records, so what its types take
    // is merged into one answer for the kind.
    const fields = ofType.flatMap((record) => fieldOf(record) ?? []);
    if (fields.length === 0) continue;
    const taken = valueForms(fields.map(({ value }) => value));
    // If one kind has the key but nothing can be listed for it, the whole key goes without forms.
    // Listing the other kinds alone would suggest that theirs are the only ones.
    if (!taken.values && !taken.forms) return {};
    // The text serves as the group's identity. It depends on order, so the same words listed in a
    // different order make a separate group.
    const same = JSON.stringify(taken);
    forms.set(same, taken);
    appendTo(groups, same, type);
  }
  // The sort is stable, so among groups of equal size the one met first wins. With groups of 3, 5
  // and 3 kinds, the 5 become the general answer and the others follow in their old order.
  const [most, ...others] = [...groups].sort(([, a], [, b]) => b.length - a.length);
  if (!most || key === 'type') return {}; // each kind is one word there
  const formsByType = others.map(([same, types]): FormsOfTypes => ({ types, ...forms.get(same) }));
  return { ...forms.get(most[0]), ...(formsByType.length > 0 && { formsByType }) };
}

export interface ObjectPropertyRow {
  readonly on: string;
  readonly takes: string;
  readonly default: string;
  readonly animates: string;
}

/**
 * A kind counts as having the key when any of its records does, so `light` is listed even if a
 * single light type has it. Keys without a catalogued property get an empty default.
 */
export function objectPropertyRow(key: string, facts: ObjectKeyFacts): ObjectPropertyRow {
  const types = [...RECORDS].flatMap(([type, records]) => (records.some(({ fields }) => key in fields) ? [type] : []));
  const property = propertyOfSourceKey(key);
  return {
    on: propertyOnWords(key, types),
    takes: propertyTakesWords(property, facts),
    default: property === undefined ? '' : propertyDefaultWords(property),
    animates: propertyAnimatesWords(key, types),
  };
}

function propertyOnWords(key: string, types: readonly ObjectType[]): string {
  // Returns before any note is made, so a key that all kinds have is shown without the remarks on
  // lights or undrawn kinds.
  if (types.length === PRESENTATION_OBJECT_TYPES.length) return 'every object';
  const property = propertyOfSourceKey(key);
  const undrawn: readonly string[] = (property && OBJECT_PROPERTY_DESCRIPTORS[property].undrawn) ?? [];
  return types
    .map((type) => {
      // For a light, a key that not every light has is explained by the light types that do have
      // it, and this takes precedence over the note on drawing.
      const note =
        type === 'light' && !EVERY_LIGHT_KEYS.has(key)
          ? LIGHT_TYPES.filter((light) => LIGHT_TYPE_KEYS[light].has(key)).join(', ')
          : undrawn.includes(type) && 'kept, not drawn';
      return note ? `${type} (${note})` : type;
    })
    .join(', ');
}

function propertyTakesWords(property: ObjectProperty | undefined, facts: ObjectKeyFacts): string {
  const descriptor = property && OBJECT_PROPERTY_DESCRIPTORS[property];
  const domain = descriptor?.numeric;
  const fixed = property && OBJECT_PROPERTY_VALUES[property];
  // The first source with an answer wins: fixed values, the numeric domain, the domain of list
  // items, then the grammar's forms and last its range. The final step uses `||` because
  // `formWords` gives an empty string, not undefined, when there is nothing to list.
  const general =
    fixed?.join(', ') ??
    (domain && referenceRangeWords(domain)) ??
    (descriptor?.numericItems && `a list of lengths, ${referenceRangeWords(descriptor.numericItems)}`) ??
    (formWords(facts) || (facts.range && referenceRangeWords(facts.range)) || '');
  // The parameter type `never` lets one helper accept formatters of ranges and of word lists
  // alike; a descriptor without such a table adds nothing.
  const ofTypes = (ranges: Readonly<Record<string, unknown>> = {}, words: (each: never) => string, suffix = '') =>
    Object.entries(ranges).map(([type, each]) => `${type}${suffix}: ${words(each as never)}`);
  // Differences between kinds were measured against the grammar's most common form, so they are
  // left out where the descriptor supplied the general words.
  const others = domain || fixed ? [] : (facts.formsByType ?? []);
  return [
    general,
    ...others.map((forms) => `${forms.types.join(', ')}: ${formWords(forms)}`),
    ...ofTypes(descriptor?.numericByLightType, referenceRangeWords, ' light'),
    ...ofTypes(descriptor?.numericByType, referenceRangeWords),
    ...ofTypes(descriptor?.valuesByType, (values: readonly string[]) => values.join(', ')),
  ]
    .filter((part) => part !== '')
    .join('; ');
}

function formWords({ values = [], forms = [] }: ValueForms): string {
  return [...values, ...forms].join(', ');
}

function propertyDefaultWords(property: ObjectProperty): string {
  const descriptor: CataloguedProperty = OBJECT_PROPERTY_DESCRIPTORS[property];
  const { sourceKey, defaultValue, defaultsByType = {}, types } = descriptor;
  // Words written for the key replace the entire cell, including defaults by kind.
  const fixed = ownEntry(ABSENT_WORDS, sourceKey);
  if (fixed !== undefined) return fixed;
  const general = defaultValue === undefined ? '' : valueWords(defaultValue);
  // A light type that needs the key has no default to tell. If one type needs it and types A and B
  // may omit it, with a default of 1, the result is "A light: 1; B light: 1".
  const needing = LIGHT_TYPES.filter((light) => LIGHT_TYPE_REQUIRED_KEYS[light].has(sourceKey));
  const ofLights = LIGHT_TYPES.filter((light) => LIGHT_TYPE_KEYS[light].has(sourceKey) && !needing.includes(light));
  const byType = Object.entries(defaultsByType).map(([type, value]) => {
    // Written words for this key and kind come before the value. An entry whose value is undefined
    // must have such words, or the error below is thrown.
    const words =
      ownEntry(ABSENT_WORDS, `${sourceKey} ${type}`) ?? (value === undefined ? undefined : valueWords(value));
    if (words !== undefined) return `${type}: ${words}`;
    throw new Error(`The reference has no words for ${sourceKey}'s default on ${type}, which no value spells`);
  });
  const inherits = (INHERITED_TEXT_PROPERTIES as readonly string[]).includes(property);
  const own = needing.length > 0 ? ofLights.map((light) => `${light} light: ${general}`).join('; ') : general;
  // A chart is told apart from the kinds that inherit from the text style, unless it has a default
  // of its own. With a default of 12 the cell reads "from the text style, else 12; chart: 12".
  const chart = inherits && types.includes('chart') && !('chart' in defaultsByType) ? `chart: ${general}` : '';
  const first = inherits ? ['from the text style', ...(own === '' ? [] : [`else ${own}`])].join(', ') : own;
  return [first, ...byType, chart].filter((part) => part !== '').join('; ');
}

/** Places move by parameters of their own; every other property is one itself, or its parts are. */
function propertyAnimatesWords(key: string, types: readonly ObjectType[]): string {
  const property = propertyOfSourceKey(key);
  if (property === undefined) {
    // The dot in the prefix keeps keys with a common beginning apart: `size` matches `size.width`
    // but not `sizes`.
    const ofType = (type: ObjectType) =>
      presentationAnimationParameters({ type, constraints: [] } as unknown as ObjectRecord)
        .map(animationParameterToSource)
        .filter((parameter) => parameter === key || parameter.startsWith(`${key}.`));
    return animatesWords(new Map(types.map((type) => [type, ofType(type)])));
  }
  const { animation } = OBJECT_PROPERTY_DESCRIPTORS[property];
  if (animation === false) return 'none';
  // Components can be paths themselves, so each segment is converted separately and the dots stay.
  return typeof animation === 'string'
    ? key
    : animation.components.map((part) => `${key}.${part.split('.').map(kebabCaseKey).join('.')}`).join(', ');
}

/** The keys that every object of the kind needs. */
export function neededKeys(type: ObjectType): string {
  const records = RECORDS.get(type)!;
  // Looking through the first record is enough, since a key that all records need is also in that
  // one. For lights, this leaves the keys that all light types need.
  const needed = Object.keys(records[0]!.fields).filter((key) => records.every(({ fields }) => fields[key]?.required));
  return englishList(needed.map((key) => `\`${key}\``));
}

/** What can be animated on an object of the kind. */
export function animatedParameters(type: ObjectType): readonly string[] {
  const object = { type, constraints: [] } as unknown as ObjectRecord;
  return presentationAnimationParameters(object).map(animationParameterToSource);
}
