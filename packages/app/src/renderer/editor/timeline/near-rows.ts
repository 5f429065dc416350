/**
 * Leaves out the drawing of rows that are far from view. The browser's own way keeps all that lies within thousands of
 * pixels, and that is most timelines as a whole: each keyframe there would cost something in every frame.
 */
import type { RefCallback } from 'react';

/** For the `ref` of each row, whose parent scrolls. */
export function nearRows(): RefCallback<HTMLElement> {
  let observer: IntersectionObserver | undefined;
  return (row) => {
    if (!row) return undefined;
    observer ??= new IntersectionObserver(mark, { root: row.parentElement, rootMargin: '100% 0px' });
    observer.observe(row);
    return () => observer?.unobserve(row);
  };
}

function mark(entries: readonly IntersectionObserverEntry[]): void {
  for (const { target, isIntersecting } of entries) target.toggleAttribute('data-far', !isIntersecting);
}
