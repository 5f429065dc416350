/** Lists of kinds that several properties share. */
import type { ObjectType } from '../object-types.ts';

/** Kinds that hold words in a style of their own. */
export const WORDED = ['text', 'table', 'shape'] as const satisfies readonly ObjectType[];

/** The list without the kinds named. */
export function without<Type extends ObjectType, Left extends Type>(
  types: readonly Type[],
  ...left: readonly Left[]
): readonly Exclude<Type, Left>[] {
  return types.filter((type): type is Exclude<Type, Left> => !(left as readonly Type[]).includes(type));
}
