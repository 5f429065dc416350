/**
 * The property catalogue: one descriptor for each property of objects, in the order in which files write them.
 *
 * Reading and writing, animation, scaling, the inspector, schemas, the format reference and the shared document all
 * ask this table. Whoever needs a list of properties derives it from here.
 */
import { descriptorsWithSourceKeys } from '../../base/text/keys.ts';
import type { ObjectType } from '../object-types.ts';
import { camera } from './camera.ts';
import { charts } from './charts.ts';
import { common } from './common.ts';
import type { CataloguedProperty, PropertyDescriptor } from './descriptor.ts';
import { flatLook } from './flat-look.ts';
import { lights } from './lights.ts';
import { lines } from './lines.ts';
import { outlines } from './outlines.ts';
import { pictures } from './pictures.ts';
import { playback } from './playback.ts';
import type { StructuralKeyName } from './structure.ts';
import { tables } from './tables.ts';
import { textBox } from './text-box.ts';
import { type } from './type.ts';

const table = {
  ...common,
  ...flatLook,
  ...type,
  ...textBox,
  ...tables,
  ...charts,
  ...outlines,
  ...pictures,
  ...playback,
  ...lines,
  ...camera,
  ...lights,
};

/** The rows as they are written, for types that are derived from them. */
export type ObjectPropertyTable = typeof table;

/** The name of a property in memory. */
export type ObjectProperty = keyof ObjectPropertyTable;

type KebabCase<Key extends string> = Key extends `${infer Letter}${infer Rest}`
  ? `${Letter extends Lowercase<Letter> ? Letter : `-${Lowercase<Letter>}`}${KebabCase<Rest>}`
  : '';

/** A key of objects as files spell it. */
export type ObjectSourceKey = StructuralKeyName | KebabCase<ObjectProperty>;

export const OBJECT_PROPERTY_DESCRIPTORS: Readonly<Record<ObjectProperty, CataloguedProperty>> =
  descriptorsWithSourceKeys<ObjectProperty, PropertyDescriptor>(table);

export const OBJECT_PROPERTIES = Object.keys(OBJECT_PROPERTY_DESCRIPTORS) as readonly ObjectProperty[];

/** The words that a property takes, where it takes nothing else. */
export const OBJECT_PROPERTY_VALUES: Readonly<Partial<Record<ObjectProperty, readonly string[]>>> = Object.fromEntries(
  OBJECT_PROPERTIES.flatMap((property) => {
    const { values } = OBJECT_PROPERTY_DESCRIPTORS[property];
    return values ? [[property, values]] : [];
  }),
);

const BY_SOURCE_KEY: ReadonlyMap<string, ObjectProperty> = new Map(
  OBJECT_PROPERTIES.map((property) => [OBJECT_PROPERTY_DESCRIPTORS[property].sourceKey, property]),
);

/** The property that files write under the key; nothing for structural keys and those that nobody knows. */
export function propertyOfSourceKey(sourceKey: string): ObjectProperty | undefined {
  return BY_SOURCE_KEY.get(sourceKey);
}

export function hasProperty(type: ObjectType, property: ObjectProperty): boolean {
  return OBJECT_PROPERTY_DESCRIPTORS[property].types.includes(type);
}
