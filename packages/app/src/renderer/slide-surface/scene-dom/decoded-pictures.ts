/**
 * Another picture in an element that stands on a slide. The old one stays until the new one is decoded, so nothing
 * flashes; of two that come quickly the later one stays, whichever is there first.
 */
const wanted = new WeakMap<Element, string>();

/** @param attribute the one that holds the address: `src`, or `href` of a filter's picture */
export function setDecodedPicture(element: Element, attribute: 'src' | 'href', url: string): void {
  if (element.getAttribute(attribute) === url) {
    wanted.delete(element);
    return;
  }
  wanted.set(element, url);
  const picture = new Image();
  picture.src = url;
  void picture
    .decode()
    .catch(() => undefined) // the element itself shows that it can't be had
    .then(() => {
      if (wanted.get(element) !== url) return;
      wanted.delete(element);
      element.setAttribute(attribute, url);
    });
}

/** The element has no picture any more, or another that is there. */
export function forgetPicture(element: Element): void {
  wanted.delete(element);
}
