/**
 * What an object's `parent` names. A flat object stands in a group; an object in space hangs on a model or a light.
 * The two never meet: no group holds objects of the 3D scene, and they count as standing at its top.
 */
import { takesFlatParentInverse, takesSpaceParent, type ObjectType } from './object-types.ts';
import type { ObjectOf, ObjectRecord } from './records/object-record.ts';

/** What the tree of a slide's objects is made of. */
export interface TreeObject {
  readonly id: string;
  readonly type: ObjectType;
  readonly parent?: string | undefined;
}

export type SpaceParentType = 'model' | 'light';

/** Whether the object can stand in no group. The letters of a 3D text belong to the 3D scene. */
export function isRootOnlyObject(object: TreeObject & { readonly model?: unknown }): boolean {
  return !takesFlatParentInverse(object.type) || (object.type === 'text' && object.model !== undefined);
}

/** Whether the object hangs on a model or a light. */
export function hasSpaceParent<Item extends TreeObject>(object: Item): object is Item & { readonly parent: string } {
  return takesSpaceParent(object.type) && typeof object.parent === 'string';
}

/** The group that the object says it stands in. */
export function groupOf({ type, parent }: TreeObject): string | undefined {
  return takesSpaceParent(type) ? undefined : parent;
}

export function isSpaceParentType(type: unknown): type is SpaceParentType {
  return type === 'model' || type === 'light';
}

/** What the object hangs on; nothing when its parent is gone or can hold nothing. */
export function spaceParentType(object: TreeObject, typeOf: (id: string) => unknown): SpaceParentType | undefined {
  const type = hasSpaceParent(object) ? typeOf(object.parent) : undefined;
  return isSpaceParentType(type) ? type : undefined;
}

/** What the object says about its place on a model or a light; nothing for one that stands by itself. */
export function spaceParentOf(object: ObjectRecord): Pick<ObjectOf<'model'>, (typeof SPACE_PARENT_FIELDS)[number]> {
  const fields = hasSpaceParent(object) ? SPACE_PARENT_FIELDS.filter((field) => Object.hasOwn(object, field)) : [];
  return Object.fromEntries(fields.map((field) => [field, (object as ObjectOf<'model'>)[field]]));
}

const SPACE_PARENT_FIELDS = ['parent', 'parentNode', 'parentInverse'] as const;

export type SpaceParentLink =
  | { readonly parent: string; readonly type: SpaceParentType }
  | { readonly refused: 'invalid' | 'loop' };

/** The object's place in space, or why it can't hang there. Nothing for an object that stands by itself. */
export function spaceParentLink(
  object: TreeObject,
  find: (id: string) => TreeObject | undefined,
): SpaceParentLink | undefined {
  if (!hasSpaceParent(object)) return undefined;
  const typeOf = (id: string) => find(id)?.type;
  const parentOf = (child: TreeObject) => (spaceParentType(child, typeOf) ? find(child.parent!) : undefined);

  const type = spaceParentType(object, typeOf);
  if (!type) return { refused: 'invalid' };
  const met = new Set<string>();
  for (let above = parentOf(object); above && !met.has(above.id); above = parentOf(above)) {
    if (above.id === object.id) return { refused: 'loop' };
    met.add(above.id);
  }
  return { parent: object.parent, type };
}
