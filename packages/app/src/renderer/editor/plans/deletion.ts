/**
 * What Delete and Cut take off a slide.
 *
 * A filled place of the layout loses its words or its picture and waits for others, with its own place, size and
 * animation. Deleted once more, it goes itself.
 */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { joinOperations, type OperationRecord } from '@velmora/core/edits/operations';
import { holdsWords } from '@velmora/core/objects/object-words';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { slideHierarchy } from '../../../shared/plans/slide-hierarchy.ts';

type Slide = Pick<ResolvedSlide, 'id' | 'objects' | 'provenance'>;

/** Locked objects are passed over, unless all are locked: the host says why nothing goes then. */
export function deletionOperation(slide: Slide, objectIds: readonly string[]): OperationRecord | null {
  const hierarchy = slideHierarchy(slide);
  const roots = hierarchy.selectionRoots(objectIds);
  const free = roots.filter(({ id }) => !hierarchy.hasFlag(id, 'locked'));
  const emptied = new Map(free.map((object) => [object, emptyingOperation(slide, object)]));
  const gone = (free.length > 0 ? free : roots).filter((object) => !emptied.get(object)).map(({ id }) => id);
  return joinOperations([
    ...[...emptied.values()].filter((operation) => operation !== null),
    ...(gone.length > 0 ? [{ type: 'deleteObjects', slideId: slide.id, objectIds: gone } as const] : []),
  ]);
}

/** Null for what fills no place of the layout, and for empty places. */
function emptyingOperation({ id: slideId, provenance }: Slide, object: SlideObject): OperationRecord | null {
  const { level, placeholder, kept, appliedOverrides = [] } = ownEntry(provenance.objects, object.id) ?? {};
  if (level !== 'layout' || !placeholder || kept) return null;
  if (object.type === 'image' || object.type === 'video') {
    const isFilled = object.file !== undefined && appliedOverrides.includes('file');
    return isFilled ? { type: 'replaceMedia', slideId, objectId: object.id, file: null } : null;
  }
  if (!holdsWords(object.text)) return null;
  return { type: 'revertObjects', slideId, objectIds: [object.id], properties: ['text'] };
}
