/**
 * Masks. A shape or path that is used as a mask clips what follows it in its group, and everything inside of that. A
 * later mask of the group takes its place, and a hidden one ends it.
 */
import type { ObjectHierarchy } from '../hierarchy.ts';
import type { TreeObject } from '../parents.ts';

interface MaskedObject extends TreeObject {
  readonly visible?: boolean;
  readonly useAsMask?: boolean;
}

export function isClipSource({ type, useAsMask }: MaskedObject): boolean {
  return useAsMask === true && (type === 'shape' || type === 'path');
}

/** The mask of each object and group that has one. Of several around an object the nearest counts. */
export function siblingMasks<Item extends TreeObject>(
  objects: readonly Item[],
  hierarchy: ObjectHierarchy<Item>,
): ReadonlyMap<string, Item> {
  const inForce = new Map<string, Item>();
  const masks = new Map<string, Item>();
  const between = new Set<string>();
  for (const object of objects) {
    if (object.type === 'group') continue;
    if (isClipSource(object)) {
      if (object.parent === undefined) continue;
      if ((object as MaskedObject).visible === false) inForce.delete(object.parent);
      else inForce.set(object.parent, object);
    } else if (inForce.size > 0) {
      clipWithin(hierarchy.ancestorChain(object.id), object.id);
    }
  }
  for (const id of between) masks.delete(id);
  return masks;

  function clipWithin(groups: readonly Item[], id: string) {
    let inside = [id];
    let isMasked = false;
    for (const group of groups) {
      const mask = inForce.get(group.id);
      if (mask) {
        for (const each of inside) {
          if (isMasked) between.add(each); // a mask further in has the say there
          else masks.set(each, mask);
        }
        inside = [];
        isMasked = true;
      }
      inside.push(group.id);
    }
  }
}
