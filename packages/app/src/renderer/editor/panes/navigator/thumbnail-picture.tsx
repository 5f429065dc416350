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

export function ThumbnailPicture({ slideId }: { readonly slideId: string }) {
  const host = useRef<HTMLDivElement>(null);
  const surface = useRef<SlideSurface | null>(null);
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
      const fonts = renderEntryOf(runtimeNow(), slideId)?.inputs.projection.fonts ?? [];
      surface.current?.show({ key: slideId, width, height, fonts, written: section });
    };
    if (!surface.current?.dom) {
      show();
      return undefined;
    }
    const wait = setTimeout(show, REST_MS);
    return () => clearTimeout(wait);
  }, [slideId, section, width, height]);

  return <div ref={host} className="scene-thumbnail-slide" style={{ width, height }} inert />;
}
