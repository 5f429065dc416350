/**
 * Edits of a theme's page that put other objects in the place of some: a group is taken apart, shapes are combined, a
 * chart becomes shapes. What layouts and slides have changed on the old ones says nothing of the new ones.
 */
import { ownEntry } from '../../base/data/plain-data.ts';
import type { ObjectEntry } from '../../objects/records/object-record.ts';
import { batchMembers, type OperationRecord } from '../operations.ts';

export interface Replacement {
  readonly kind: 'group' | 'chart' | 'shapes';
  /** The ids of the objects that go. */
  readonly replaced: readonly string[];
}

/** @param typeOf the kind of an object on the page */
export function objectReplacements(
  operation: OperationRecord,
  typeOf: (id: string) => string | undefined,
): readonly Replacement[] {
  if (operation.type === 'ungroupObjects') return [{ kind: 'group', replaced: operation.objectIds }];
  const [paste, removal, another] = batchMembers(operation);
  if (paste?.type !== 'pasteObjects' || removal?.type !== 'deleteObjects' || another) return [];
  const { beforeObjectId: anchor } = paste;
  if (anchor === undefined || !removal.objectIds.includes(anchor)) return [];
  return [{ kind: typeOf(anchor) === 'chart' ? 'chart' : 'shapes', replaced: removal.objectIds }];
}

/** Whether somebody who inherits the objects says anything of one of them. */
export function changesReplaced(
  { objects, text }: Readonly<Record<'objects', Readonly<Record<string, ObjectEntry>>>> & { readonly text: object },
  { replaced }: Replacement,
): boolean {
  return replaced.some((id) => ownEntry(objects, id) !== undefined || Object.hasOwn(text, id));
}
