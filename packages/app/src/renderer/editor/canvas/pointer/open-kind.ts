/** What a double click opens of an object. */
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { isUnfilledPlaceholder } from '@velmora/core/scene/slide-facts';
import { editKindOf } from '../../state/edit-kind.ts';

export type OpenKind = 'group' | 'text' | 'media' | 'path' | 'code' | 'fill';

/**
 * Groups and paths are settled by their type, before anything else is asked. An unfilled
 * placeholder comes next, so it is filled rather than edited. Cropping counts as opening the
 * media.
 */
export function openKindOf(object: SlideObject | undefined): OpenKind | undefined {
  if (object?.type === 'group' || object?.type === 'path') return object.type;
  if (object && isUnfilledPlaceholder(object)) return 'fill';
  const kind = editKindOf(object);
  return kind === 'crop' ? 'media' : kind;
}
