/** Links of objects that go into another presentation: they lead to the slides that went there, or will. */
import { namedRecord } from '@velmora/core/base/data/plain-data';
import { linkRewriter } from '@velmora/core/edits/landing/slide-links';
import { type KnownSlides, linkedIdHere, linkedSlideIds } from '@velmora/core/edits/landing/slides-elsewhere';
import { type ObjectType, presentationTextSchema } from '@velmora/core/objects/object-types';
import type { ResolvedPresentation } from '@velmora/core/render/resolved-pair';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { ownWords } from '@velmora/core/scene/words/plain-text';
import type { ClipboardObject } from './clipboard-object.ts';

/** What a copy says of the slides to which it leads; nothing when it leads to none. */
export function slidesLinkedFrom(
  objects: readonly ClipboardObject[],
  presentation: ResolvedPresentation,
): KnownSlides | undefined {
  // Only slides that the copied objects link to are described, which keeps the copy small.
  // Undefined, and not an empty record, tells that there are none.
  const linked = linkedSlideIds(objects);
  return linked.size > 0 ? knownSlides(presentation, ({ id }) => linked.has(id)) : undefined;
}

/**
 * Rewrites links in copies of the objects; the given ones stay unchanged. It needs what
 * slidesLinkedFrom noted when they were copied.
 */
export function withLinksHere(
  objects: readonly ClipboardObject[],
  from: KnownSlides,
  presentation: ResolvedPresentation,
): readonly ClipboardObject[] {
  // All slides of this presentation are described here, since any of them may be the one that a
  // link means.
  const here = knownSlides(presentation);
  const { relink, relinkWords } = linkRewriter((id) => linkedIdHere(id, { from, here }));
  return objects.map((object) => {
    const { type, link, text } = object;
    // A link on the object and links within its words are rewritten separately. Words are read by
    // the text schema of their object's type.
    return {
      ...object,
      ...(typeof link === 'string' && { link: relink(link) }),
      ...(typeof text === 'string' && { text: relinkWords(text, presentationTextSchema(type as ObjectType)) }),
    };
  });
}

/**
 * Gives the words of each chosen slide by its id. Objects without words add nothing.
 */
function knownSlides({ id, slides }: ResolvedPresentation, isMeant: (slide: ResolvedSlide) => boolean = () => true) {
  const wordsOf = (slide: ResolvedSlide) => slide.objects.flatMap((object) => ownWords(object, slide) ?? []);
  return { id, words: namedRecord(slides.filter(isMeant).map((slide) => [slide.id, wordsOf(slide)])) };
}
