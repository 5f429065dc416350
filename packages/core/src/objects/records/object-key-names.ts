/** How memory calls what files hold under a key. */
import { camelCaseKey } from '../../base/text/keys.ts';
import { propertyOfSourceKey } from '../catalogue/object-properties.ts';
import type { ObjectType } from '../object-types.ts';

export function objectModelKey(type: ObjectType | undefined, sourceKey: string): string {
  if (type === 'audio' && sourceKey === 'frame') return 'iconPosition'; // a sound has no frame, only a place
  return propertyOfSourceKey(sourceKey) ?? camelCaseKey(sourceKey);
}
