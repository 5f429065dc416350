/** A slide in the sidebar: its own markup, small. Slides that are far from being seen aren't drawn. */
import { text } from '@velmora/core/interface/text/current-text';
import { type MouseEvent, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { renderEntryOf } from '../../../session/render-state.ts';
import { SlideSurface } from '../../../slide-surface/materializer.ts';
import { useRuntime } from '../../state/editor-page.ts';

export interface SlideThumbnailProps {
  readonly slideId: string;
  readonly number: number;
  readonly skipped: boolean;
  readonly active: boolean;
  readonly selected: boolean;
  readonly onPress: (event: MouseEvent) => void;
}

/**
 * The class names, the label and the number shown all derive from the props, and a press is only
 * passed on to the owner. What the slide looks like is left to the preview, which reads it from
 * the runtime by its id.
 */
export function SlideThumbnail({ slideId, number, skipped, active, selected, onPress }: SlideThumbnailProps) {
  const { slideName, skippedNumber } = text.slideList;
  const look = `${active ? ' is-active' : ''}${selected ? ' is-selected' : ''}${skipped ? ' is-skipped' : ''}`;
  return (
    <div
      className={`scene-thumbnail${look}`}
      role="option"
      aria-selected={selected}
      aria-current={active || undefined}
      aria-label={slideName(skipped ? 'skipped' : '', number)}
      data-number={skipped ? skippedNumber(number) : number}
      onMouseDown={onPress}
    >
      <SlidePreview slideId={slideId} />
    </div>
  );
}

/**
 * The frame stays mounted at the slide's proportions whether or not anything is drawn in it, so it
 * can be observed and the list keeps its height. The host inside exists only while the frame is
 * near.
 */
function SlidePreview({ slideId }: { readonly slideId: string }) {
  const frame = useRef<HTMLDivElement>(null);
  const host = useRef<HTMLDivElement>(null);
  const isNear = useNear(frame);
  const section = useRuntime((state) => renderEntryOf(state, slideId)?.section);
  const fonts = useRuntime((state) => renderEntryOf(state, slideId)?.inputs.projection.fonts);
  const size = useRuntime((state) => (state.snapshot?.master?.document ?? state.surfaceRender?.master)?.size);
  const { width, height } = size ?? { width: 1920, height: 1080 };
  const surface = useRef<SlideSurface | null>(null);

  // This effect must stand before the one that shows the slide: effects run in order, so the
  // surface exists when the other first needs it. The other way round, a thumbnail coming near
  // would stay empty until its slide changed. Going far away closes the surface and clears the
  // reference.
  useLayoutEffect(() => {
    if (!isNear || !host.current) return undefined;
    const shown = new SlideSurface(host.current);
    surface.current = shown;
    return () => {
      shown.close();
      surface.current = null;
    };
  }, [isNear]);
  useLayoutEffect(() => {
    if (isNear) surface.current?.show({ key: slideId, width, height, fonts: fonts ?? [], written: section });
  }, [isNear, slideId, section, fonts, width, height]);

  // The slide is laid out at full size and then scaled to a width of 176: at 1920 by 1080 the
  // factor is about 0.092, which gives a height of 99.
  return (
    <div ref={frame} className="scene-thumbnail-preview" style={{ aspectRatio: `${width} / ${height}` }}>
      {isNear && (
        <div ref={host} className="scene-thumbnail-slide" style={{ width, height, scale: `${176 / width}` }} />
      )}
    </div>
  );
}

/** Whether the element is seen, or would be after a little scrolling. */
function useNear(element: { readonly current: Element | null }): boolean {
  const [isNear, setNear] = useState(false);
  useEffect(() => {
    // Several changes can arrive in one call, oldest first, so the last entry holds the present
    // state. The margin widens the list's box by its own size on each side, so a slide is drawn up
    // to one list height ahead.
    const observer = new IntersectionObserver((entries) => setNear(entries.at(-1)!.isIntersecting), {
      root: element.current!.closest('.scene-slide-list'),
      rootMargin: '100%',
    });
    observer.observe(element.current!);
    return () => observer.disconnect();
  }, [element]);
  return isNear;
}
