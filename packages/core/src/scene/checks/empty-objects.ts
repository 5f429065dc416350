/** Icons and videos that were never told what to show. Placeholders wait for it, and a shape is a rectangle by itself. */
import { ownEntry } from '../../base/data/plain-data.ts';
import { propertyPlace } from '../inherit/provenance.ts';
import type { ResolvedSlide, SlideObject } from '../resolution-types.ts';
import { pushPlacedWarning, type CheckContext } from './placed-warnings.ts';

export function checkEmptyObjects(context: CheckContext, slide: ResolvedSlide): void {
  for (const object of slide.objects) {
    const key = missingKey(object);
    const { id } = object;
    if (!key || ownEntry(slide.provenance.objects, id)?.placeholder) continue;
    const message = { code: 'file.key-drawn-without', values: { key, object: id } } as const;
    const place = propertyPlace(slide, object, key)?.place;
    pushPlacedWarning(context, 'missing-key', message, place, { objectId: id, property: key });
  }
}

function missingKey(object: SlideObject): 'icon' | 'file' | undefined {
  if (object.type === 'icon') return object.icon === undefined ? 'icon' : undefined;
  return object.type === 'video' && object.file === undefined && object.fileMap === undefined ? 'file' : undefined;
}
