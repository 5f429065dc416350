/** Where words and objects lead when they are clicked. */
import { linkDestination } from '@velmora/core/scene/link-reader';
import { element, type XmlElement } from './package/elements.ts';

/**
 * Nothing for a link that leads nowhere in the file.
 *
 * @param slidePaths the parts of the slides, by their ids
 */
export function linkElement(link: string, slidePaths: ReadonlyMap<string, string>): XmlElement | undefined {
  const destination = linkDestination(link);
  if (destination.kind === 'external') {
    return element('a:hlinkClick', { 'r:id': { type: 'hyperlink', address: new URL(destination.href).href } });
  }
  const part = destination.kind === 'slide' ? slidePaths.get(destination.slideId) : undefined;
  if (part === undefined) return undefined;
  return element('a:hlinkClick', { 'r:id': { type: 'slide', part }, action: 'ppaction://hlinksldjump' });
}

/** Of words: they keep their colour, which PowerPoint would take from its own theme. */
export function wordLinkElement(link: string, slidePaths: ReadonlyMap<string, string>): XmlElement | undefined {
  const leading = linkElement(link, slidePaths);
  const colored = element(
    'a:ext',
    { uri: '{A12FA001-AC4F-418D-AE19-62706E023703}' },
    element('ahyp:hlinkClr', { val: 'tx' }),
  );
  return leading && { ...leading, children: [element('a:extLst', {}, colored)] };
}
