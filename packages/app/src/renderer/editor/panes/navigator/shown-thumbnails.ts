/**
 * Which thumbnails are drawn: those that are seen, and those that would be after scrolling by one length of the list. The
 * browser tells when one comes or goes, so scrolling costs the same however many slides there are.
 */

export type FollowShown = (thumbnail: Element, changed: (isNear: boolean) => void) => () => void;

export interface ShownThumbnails {
  readonly follow: FollowShown;
  readonly end: () => void;
}

export function trackShownThumbnails(list: Element): ShownThumbnails {
  const followers = new Map<Element, (isNear: boolean) => void>();
  const observer = new IntersectionObserver(
    (entries) => {
      for (const { target, isIntersecting } of entries) followers.get(target)?.(isIntersecting);
    },
    { root: list, rootMargin: '100%' },
  );
  return {
    follow(thumbnail, changed) {
      followers.set(thumbnail, changed);
      observer.observe(thumbnail);
      return () => {
        followers.delete(thumbnail);
        observer.unobserve(thumbnail);
      };
    },
    end: () => observer.disconnect(),
  };
}
