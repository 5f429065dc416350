/** How an object's keys are called in memory and in files. Only the place of a sound has two names of its own. */
import { camelCaseKey, kebabCaseKey } from '../../base/text/keys.ts';
import { propertyOfSourceKey } from '../catalogue/object-properties.ts';
import type { ObjectType } from '../object-types.ts';

export function objectModelKey(type: ObjectType | undefined, sourceKey: string): string {
  if (type === 'audio' && sourceKey === 'frame') return 'iconPosition';
  return propertyOfSourceKey(sourceKey) ?? camelCaseKey(sourceKey);
}

export function objectSourceKeyOf(type: ObjectType | undefined, modelKey: string): string {
  return type === 'audio' && modelKey === 'iconPosition' ? 'frame' : kebabCaseKey(modelKey);
}
