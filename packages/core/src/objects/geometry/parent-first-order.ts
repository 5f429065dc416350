/**
 * The objects of a slide with every group before what it holds.
 *
 * Slides are sampled many times a second while only values change. So the order is kept from one call to the next, and
 * played back for as long as nothing changes that the tree depends on.
 */
import { normalizeObjectHierarchy, withoutParent } from '../hierarchy-repair.ts';
import { isRootOnlyObject, type TreeObject } from '../parents.ts';

/** Belongs to the caller: one for each slide. */
export interface ParentOrderMemo {
  shape?: OrderShape;
}

interface OrderShape {
  readonly links: readonly Link[];
  /** The places in the input, in the order of the output; absent when the input was in order. */
  readonly order?: readonly number[];
  /** The places of objects whose parent won't do. */
  readonly dropped: ReadonlySet<number>;
}

type Link = Pick<TreeObject, 'id' | 'type' | 'parent'> & { readonly rootOnly: boolean };

/** The records as given; those whose parent can't hold them come as copies without it. */
export function parentOrderedObjects<Item extends TreeObject>(
  objects: readonly Item[],
  memo?: ParentOrderMemo,
): readonly Item[] {
  if (memo?.shape && fits(memo.shape, objects)) return replayed(memo.shape, objects);

  const { objects: ordered } = normalizeObjectHierarchy(objects);
  if (memo) keepShape(memo, objects, ordered);
  return ordered;
}

function fits({ links }: OrderShape, objects: readonly TreeObject[]): boolean {
  return (
    objects.length === links.length &&
    objects.every((object, place) => {
      const { id, type, parent, rootOnly } = links[place]!;
      return (
        object.id === id &&
        object.type === type &&
        object.parent === parent &&
        (parent === undefined || isRootOnlyObject(object) === rootOnly)
      );
    })
  );
}

function replayed<Item extends TreeObject>({ order, dropped }: OrderShape, objects: readonly Item[]): readonly Item[] {
  if (!order) return objects;
  return order.map((place) => (dropped.has(place) ? withoutParent(objects[place]!) : objects[place]!));
}

function keepShape(memo: ParentOrderMemo, objects: readonly TreeObject[], ordered: readonly TreeObject[]): void {
  delete memo.shape;
  const places = new Map(objects.map(({ id }, place) => [id, place]));
  if (places.size < objects.length) return; // of two objects with one id, nobody could tell which goes where

  const order = ordered.map(({ id }) => places.get(id)!);
  memo.shape = {
    links: objects.map((object) => {
      const { id, type, parent } = object;
      return { id, type, parent, rootOnly: isRootOnlyObject(object) };
    }),
    ...(ordered !== objects && { order }),
    dropped: new Set(order.filter((place, index) => ordered[index] !== objects[place])),
  };
}
