/** How memory calls what files hold under a key, and what of it travels beside the record. */
import { camelCaseKey } from '../../base/text/keys.ts';
import { propertyOfSourceKey } from '../catalogue/object-properties.ts';
import type { ObjectType } from '../object-types.ts';

export function objectModelKey(type: ObjectType | undefined, sourceKey: string): string {
  if (type === 'audio' && sourceKey === 'frame') return 'iconPosition'; // a sound has no frame, only a place
  return propertyOfSourceKey(sourceKey) ?? camelCaseKey(sourceKey);
}

/** Whether the key says what the object shows. Memory keeps that apart from the record. */
export function isShownBeside(type: ObjectType, sourceKey: string): boolean {
  return sourceKey === 'file' || sourceKey === 'url' || (type === 'web-video' && sourceKey === 'poster');
}
