/** Links as this output can follow them. One that leads nowhere here keeps its look and loses its address. */
import { ownEntry } from '../base/data/plain-data.ts';
import { linkDestination } from '../scene/link-reader.ts';
import type { LinkOptions } from './types.ts';
import { slideLinkId } from './vocabulary.ts';
import { element, type Declarations, type MarkupElement } from './write.ts';

/** The address to write, if there is one. The set of slides is asked every time: whoever keeps markup listens there. */
export function linkHref(link: string, slideIds: LinkOptions['linkSlideIds']): string | undefined {
  const destination = linkDestination(link);
  if (destination.kind === 'external') return destination.href;
  if (destination.kind === 'slide' && slideIds?.has(destination.slideId)) return `#${slideLinkId(destination.slideId)}`;
  return undefined;
}

/** What a link tells whoever points at it: where it leads outside of the slides. */
export function linkTitleAttributes(link: string): { readonly title?: string } {
  const destination = linkDestination(link);
  return destination.kind === 'external' ? { title: destination.href } : {};
}

/** The link of a whole object: an area over it. */
export function objectLink(
  link: string | undefined,
  options: LinkOptions,
  style?: Declarations,
): MarkupElement | undefined {
  if (!link) return undefined;
  const href = linkHref(link, options.linkSlideIds);
  if (!href) return deadLink(link, style);
  return element('a', {
    class: 'vq-object-link',
    'data-vq-link': link,
    href,
    'aria-label': ownEntry(options.linkLabels, link) ?? link,
    ...(options.linkTitles && linkTitleAttributes(link)),
    style,
  });
}

/** A link to a skipped slide does nothing: the click on it isn't one on the slide, which would go on. */
function deadLink(link: string, style: Declarations | undefined): MarkupElement | undefined {
  if (linkDestination(link).kind !== 'slide') return undefined;
  return element('span', { class: 'vq-object-link', 'data-vq-link': link, style });
}
