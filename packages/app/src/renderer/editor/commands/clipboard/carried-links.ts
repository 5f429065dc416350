/** Links of objects that come from another presentation. Its slides stayed there, and those of this one are others. */
import { idsOfSlidesLeftBehind, linkRewriter } from '@velmora/core/edits/landing/slide-links';
import { type ObjectType, presentationTextSchema } from '@velmora/core/objects/object-types';
import type { ClipboardObject } from './clipboard-object.ts';

export function withoutLinksHere(objects: readonly ClipboardObject[]): readonly ClipboardObject[] {
  const { relink, relinkWords } = linkRewriter(idsOfSlidesLeftBehind());
  return objects.map((object) => {
    const { type, link, text } = object;
    return {
      ...object,
      ...(typeof link === 'string' && { link: relink(link) }),
      ...(typeof text === 'string' && { text: relinkWords(text, presentationTextSchema(type as ObjectType)) }),
    };
  });
}
