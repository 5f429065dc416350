/** The canvases that the markup of slides has for their 3D layers, with what is to be drawn on them. */
import type { Scene3dFrame } from '@velmora/core/markup/scene-3d';
import { SCENE_3D_FRAME_ATTRIBUTE } from '@velmora/core/markup/vocabulary';
import { pageFrame, viewsOf, type PageFrame } from '../frame/page-frame.ts';

export interface SlideCanvas {
  readonly canvas: HTMLCanvasElement;
  readonly slide: HTMLElement;
  readonly frame: PageFrame;
}

/** Those below the root on which there is anything to draw. */
export function slideCanvases(root: Element): SlideCanvas[] {
  const canvases = [...root.querySelectorAll<HTMLCanvasElement>(`canvas[${SCENE_3D_FRAME_ATTRIBUTE}]`)];
  return canvases.flatMap((canvas) => {
    const slide = canvas.closest('section');
    const frame = pageFrame(JSON.parse(canvas.getAttribute(SCENE_3D_FRAME_ATTRIBUTE)!) as Scene3dFrame);
    return slide && viewsOf(frame).some(({ nodes }) => nodes.length > 0) ? [{ canvas, slide, frame }] : [];
  });
}
