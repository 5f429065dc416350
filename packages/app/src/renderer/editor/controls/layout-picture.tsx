/** A layout or the master in small, with its frames marked where something is to be put in. */
import type { PageFontFace } from '@velmora/core/render/prepared-resources';
import type { SlideSize } from '@velmora/core/themes/records';
import { useEffect, useLayoutEffect, useRef } from 'react';
import type { LayoutPreview } from '../../../shared/contracts/layouts.ts';
import { SlideSurface } from '../../slide-surface/materializer.ts';

/** What is empty there would hardly be seen in so small a picture. */
const FRAMES = `
.vq-scene-ghost{background:rgb(128 128 128 / 18%)}
.vq-scene-ghost>svg{width:160px;height:160px}
.vq-scene-ghost>span{display:none}`;

interface LayoutPictureProps {
  readonly preview: LayoutPreview;
  readonly fonts: readonly PageFontFace[];
  readonly size: SlideSize;
}

export function LayoutPicture({ preview, fonts, size }: LayoutPictureProps) {
  const host = useRef<HTMLDivElement>(null);
  const surface = useRef<SlideSurface | null>(null);
  const { width, height } = size;
  const { layout, scheme, written } = preview;

  useLayoutEffect(() => {
    const shown = new SlideSurface(host.current!);
    const frames = new CSSStyleSheet();
    frames.replaceSync(FRAMES);
    shown.root.adoptedStyleSheets = [frames];
    surface.current = shown;
    return () => shown.close();
  }, []);
  useEffect(() => {
    surface.current!.show({ key: `${layout} ${scheme}`, width, height, fonts, written });
  }, [layout, scheme, width, height, fonts, written]);
  return <div ref={host} className="scene-thumbnail-slide" style={{ width, height }} inert />;
}
