/**
 * The keys of each kind of object as files spell them, in the one order in which they are written. All of it follows
 * from the catalogue.
 */
import { compareText } from '../../base/data/lists.ts';
import { LIGHT_TYPES, PRESENTATION_OBJECT_TYPES, type LightType, type ObjectType } from '../object-types.ts';
import { RELATION_KEYS } from './key-families.ts';
import { OBJECT_PROPERTIES, OBJECT_PROPERTY_DESCRIPTORS } from './object-properties.ts';
import { STRUCTURAL_KEYS, type StructuralKey } from './structure.ts';

interface KeyRow {
  readonly key: string;
  readonly types: readonly ObjectType[];
  readonly requiredBy: readonly ObjectType[];
  /** Absent when all lights have the key. */
  readonly lightTypes?: readonly LightType[];
  readonly requiredByLights: readonly LightType[];
}

const STRUCTURE: readonly KeyRow[] = Object.entries<StructuralKey>(STRUCTURAL_KEYS).map(
  ([key, { types, required = [] }]) => ({ key, types, requiredBy: required, requiredByLights: [] }),
);

const PROPERTIES: readonly KeyRow[] = OBJECT_PROPERTIES.map((property) => {
  const { sourceKey, types, required, lightTypes } = OBJECT_PROPERTY_DESCRIPTORS[property];
  return {
    key: sourceKey,
    types: property === 'poster' ? [...types, 'web-video'] : types, // in memory a web video holds its poster itself
    requiredBy: required === true ? types : [],
    ...(lightTypes && { lightTypes }),
    requiredByLights: Array.isArray(required) ? required : [],
  };
});

const KEY_ORDER = [
  ...new Set([
    'id',
    'type',
    'placeholder',
    'placeholder-layout',
    'name',
    ...RELATION_KEYS,
    ...[...STRUCTURE, ...PROPERTIES].map(({ key }) => key),
  ]),
];
const KEY_PLACES: ReadonlyMap<string, number> = new Map(KEY_ORDER.map((key, place) => [key, place]));

const ROWS = [...STRUCTURE, ...PROPERTIES].sort((a, b) => compareObjectSourceKeys(a.key, b.key));

/** The order in which an object's keys are written. Keys that this version doesn't know come last. */
export function compareObjectSourceKeys(a: string, b: string): number {
  const first = KEY_PLACES.get(a) ?? Infinity;
  const second = KEY_PLACES.get(b) ?? Infinity;
  return first === second ? compareText(a, b) : first - second;
}

/** The keys that the records of each kind may hold beside "id". */
export const PRESENTATION_OBJECT_SOURCE_KEYS = keysFor(PRESENTATION_OBJECT_TYPES, (type, row) =>
  row.types.includes(type),
);

/** The keys that no object of the kind can do without. Some lights need more. */
export const OBJECT_REQUIRED_KEYS = keysFor(PRESENTATION_OBJECT_TYPES, (type, row) => row.requiredBy.includes(type));

/** The keys that lights of each type may hold. */
export const LIGHT_TYPE_KEYS = keysFor(
  LIGHT_TYPES,
  (type, row) => row.types.includes('light') && (!row.lightTypes || row.lightTypes.includes(type)),
);

/** The keys that lights of all types may hold. */
export const EVERY_LIGHT_KEYS: ReadonlySet<string> = keySet((row) => row.types.includes('light') && !row.lightTypes);

/** What lights of each type need beyond the required keys of every light. */
export const LIGHT_TYPE_REQUIRED_KEYS = keysFor(LIGHT_TYPES, (type, row) => row.requiredByLights.includes(type));

function keysFor<Type extends string>(
  types: readonly Type[],
  has: (type: Type, row: KeyRow) => boolean,
): Readonly<Record<Type, ReadonlySet<string>>> {
  const entries = types.map((type) => [type, keySet((row) => has(type, row))] as const);
  return Object.fromEntries(entries) as Record<Type, ReadonlySet<string>>;
}

function keySet(has: (row: KeyRow) => boolean): ReadonlySet<string> {
  return new Set(ROWS.filter(has).map(({ key }) => key));
}
