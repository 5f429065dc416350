/**
 * A slide in small: its own markup, scaled. When the slide changes, only what differs is changed here as well, and not
 * before its author has rested: typing and dragging have the page to themselves.
 */
import { useEffect, useLayoutEffect, useRef } from 'react';
import { renderEntryOf } from '../../../session/render-state.ts';
import { SlideSurface } from '../../../slide-surface/materializer.ts';
import { runtimeNow, useRuntime } from '../../state/editor-page.ts';
import { slideSizeOf } from '../../state/shown-objects.ts';

const REST_MS = 300;
/** Somebody else may never rest. */
const MOST_MS = 2000;

export function ThumbnailPicture({ slideId }: { readonly slideId: string }) {
  const host = useRef<HTMLDivElement>(null);
  const surface = useRef<SlideSurface | null>(null);
  /** Since when it shows an older slide. */
  const oldSince = useRef<number | null>(null);
  const section = useRuntime((state) => renderEntryOf(state, slideId)?.section);
  const { width, height } = useRuntime(slideSizeOf);

  useLayoutEffect(() => {
    const shown = new SlideSurface(host.current!);
    surface.current = shown;
    return () => {
      surface.current = null;
      shown.close();
    };
  }, []);

  useEffect(() => {
    const show = (): void => {
      oldSince.current = null;
      const fonts = renderEntryOf(runtimeNow(), slideId)?.inputs.projection.fonts ?? [];
      surface.current?.show({ key: slideId, width, height, fonts, written: section });
    };
    if (!surface.current?.dom) {
      show();
      return undefined;
    }
    oldSince.current ??= performance.now();
    const left = oldSince.current + MOST_MS - performance.now();
    const wait = setTimeout(show, Math.max(0, Math.min(REST_MS, left)));
    return () => clearTimeout(wait);
  }, [slideId, section, width, height]);

  return <div ref={host} className="scene-thumbnail-slide" style={{ width, height }} inert />;
}
