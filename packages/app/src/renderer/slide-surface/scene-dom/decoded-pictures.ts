/**
 * Another picture in an element that stands on a slide. The old one stays until the new one is decoded, so nothing
 * flashes; of two that come quickly the later one stays, whichever is there first.
 */
const wanted = new WeakMap<Element, string>();
const arriving = new Set<Promise<unknown>>();

/** @param attribute the one that holds the address: `src`, or `href` of a filter's picture */
export function setDecodedPicture(element: Element, attribute: 'src' | 'href', url: string): void {
  if (element.getAttribute(attribute) === url) {
    wanted.delete(element);
    return;
  }
  wanted.set(element, url);
  const picture = new Image();
  picture.src = url;
  const settled = picture
    .decode()
    .catch(() => undefined) // the element itself shows that it can't be had
    .then(() => {
      arriving.delete(settled);
      if (wanted.get(element) !== url) return;
      wanted.delete(element);
      element.setAttribute(attribute, url);
    });
  arriving.add(settled);
}

/** The element has no picture any more, or another that is there. */
export function forgetPicture(element: Element): void {
  wanted.delete(element);
}

/** Settles when all pictures that were asked for are shown. */
export async function picturesShown(): Promise<void> {
  await Promise.all(arriving);
}
