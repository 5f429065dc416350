/**
 * Pictures that couldn't be read. Their folder may be on a drive that is gone for a while: they stay unseen instead of
 * broken, and are asked for again once it is back.
 */

export const UNREAD_PICTURE_CSS = 'img[data-vq-unread]{visibility:hidden}';

const unread = new Set<HTMLImageElement>();

export function watchPictures(slide: ShadowRoot): void {
  const told = ({ type, target }: Event): void => {
    if (!(target instanceof HTMLImageElement)) return;
    target.toggleAttribute('data-vq-unread', type === 'error');
    if (type === 'error') unread.add(target);
    else unread.delete(target);
  };
  // These events don't bubble.
  slide.addEventListener('error', told, { capture: true });
  slide.addEventListener('load', told, { capture: true });
}

/** Of all slides that the page shows. */
export function reloadUnreadPictures(): void {
  for (const picture of unread) {
    const address = picture.getAttribute('src');
    unread.delete(picture);
    if (!picture.isConnected || address === null) continue;
    picture.removeAttribute('src');
    picture.setAttribute('src', address);
  }
}
