/**
 * Which thumbnails are drawn: those that are seen, and those that would be after scrolling by one length of the list. The
 * browser tells when one comes or goes, so scrolling costs the same however many slides there are.
 */
import { useEffect, useRef, useState } from 'react';

export type FollowShown = (thumbnail: Element, changed: (isNear: boolean) => void) => () => void;

/** The rows follow it before the effects of their list run, so the first of them begins it. */
export function useShownThumbnails(): FollowShown {
  const shown = useRef<ShownThumbnails | null>(null);
  useEffect(
    () => () => {
      shown.current?.end();
      shown.current = null;
    },
    [],
  );
  const [follow] = useState<FollowShown>(() => (thumbnail: Element, changed: (isNear: boolean) => void) => {
    shown.current ??= trackShownThumbnails(thumbnail.closest('.scene-slide-list')!);
    return shown.current.follow(thumbnail, changed);
  });
  return follow;
}

interface ShownThumbnails {
  readonly follow: FollowShown;
  readonly end: () => void;
}

function trackShownThumbnails(list: Element): ShownThumbnails {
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
