/** What a double click opens of an object. */
import type { SlideObject } from '@velmora/core/scene/resolution-types';

export type OpenKind = 'group' | 'text' | 'media' | 'path' | 'code' | 'fill';

export function openKindOf(object: SlideObject | undefined): OpenKind | undefined {
  switch (object?.type) {
    case 'group':
      return 'group';
    case 'text':
    case 'shape':
    case 'table':
      return 'text';
    case 'path':
      return 'path';
    case 'image':
      if (object.file === undefined) return object.prompt === undefined ? 'fill' : undefined;
      return object.source ? 'code' : 'media';
    case 'video':
      return object.file === undefined ? 'fill' : 'media';
    default:
      return undefined;
  }
}
