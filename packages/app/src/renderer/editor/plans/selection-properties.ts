/** A property that is set or given up on everything that is selected. */
import { joinOperations, type ObjectPropertyChange, type OperationRecord } from '@velmora/core/edits/operations';
import { hasProperty, type ObjectProperty } from '@velmora/core/objects/catalogue/object-properties';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { objectsBesideKeptWords } from './kept-words.ts';
import { slideHierarchy } from '../../../shared/plans/slide-hierarchy.ts';

export type PropertyEdit =
  | { readonly property: ObjectProperty; readonly value: unknown }
  /** Back to what the layout gives, or one part of it. */
  | { readonly property: ObjectProperty; readonly reset: true; readonly part?: string };

type Slide = Pick<ResolvedSlide, 'id' | 'objects' | 'provenance'>;

/**
 * The objects that the property of a selection belongs to. A group that doesn't have it stands for everything in it that
 * does.
 */
export function propertyReach(
  slide: Pick<Slide, 'objects'>,
  objectIds: Iterable<string>,
  property: ObjectProperty,
): readonly SlideObject[] {
  const hierarchy = slideHierarchy(slide);
  const reached = new Set(
    [...objectIds].flatMap((id) => {
      const object = hierarchy.get(id);
      if (object?.type !== 'group' || hasProperty('group', property)) return object ? [object] : [];
      return hierarchy.subtree(id).filter(({ type }) => hasProperty(type, property));
    }),
  );
  return reached.size < 2 ? [...reached] : slide.objects.filter((object) => reached.has(object));
}

/** Null when the selection has changed, or some object of it has no such property. Locked objects stay as they are. */
export function selectionPropertyEdits(
  slide: Slide,
  objectIds: readonly string[],
  edits: readonly PropertyEdit[],
): OperationRecord | null {
  const hierarchy = slideHierarchy(slide);
  if (edits.length === 0 || objectIds.some((id) => !hierarchy.get(id))) return null;
  const beside = objectsBesideKeptWords(slide);
  const changes = new Map<string, ObjectPropertyChange[]>();
  for (const edit of edits) {
    for (const { id, type } of propertyReach(slide, objectIds, edit.property)) {
      if (!hasProperty(type, edit.property)) return null;
      if (hierarchy.hasFlag(id, 'locked') || beside.has(id)) continue;
      const ofObject = changes.get(id) ?? [];
      changes.set(id, [...ofObject, changeOf(edit)]);
    }
  }
  return joinOperations(
    Array.from(changes, ([objectId, each]): OperationRecord => {
      return { type: 'updateObjectProperties', slideId: slide.id, objectId, changes: each };
    }),
  );
}

function changeOf(edit: PropertyEdit): ObjectPropertyChange {
  const { property } = edit;
  if ('reset' in edit) return { property, value: null, ...(edit.part !== undefined && { part: edit.part }) };
  // Nothing is a value, too: the object then has none, whatever its layout says.
  return edit.value === null ? { property, value: null, clear: true } : { property, value: edit.value };
}
