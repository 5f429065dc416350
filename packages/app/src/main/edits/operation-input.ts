/** Values that many operations have, read with refusals that name their place. */
import type { KeyPath } from '@velmora/core/messages/any-message';
import { locationText } from '@velmora/core/messages/format-message';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { requireStableId } from '@velmora/core/values/ids';
import type { SlideEditContext } from './slide-edit-context.ts';

/** A list of different ids, with at least one. */
export function idsAt(value: unknown, at: KeyPath): readonly string[] {
  if (!Array.isArray(value)) throw new TypeError(`${locationText(at)} must be an array`);
  if (value.length === 0) throw new RangeError(`${locationText(at)} must contain at least one id`);
  const ids = new Set<string>();
  value.forEach((id: unknown, index) => {
    requireStableId(id, [...at, index]);
    if (ids.has(id)) throw new TypeError(`${locationText([...at, index])} repeats "${id}"`);
    ids.add(id);
  });
  return [...ids];
}

export function objectIdsAt(view: SlideEditContext, value: unknown, at: KeyPath): readonly SlideObject[] {
  return idsAt(value, at).map((id) => view.object(id, at));
}
