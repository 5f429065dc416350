/** What stands where a picture or a video can't be shown. */
import { element, type MarkupElement } from './write.ts';

export type MediaPlaceholderKind = 'image' | 'video' | 'video-unavailable';

/** A camera that is crossed out. Drawn as lines of width 1.75 with round ends. */
export const STRUCK_CAMERA_PATHS = ['M3 7h11v10H3z', 'M14 11l7-3.5v9L14 13', 'M4 3.5l16 17'] as const;

export function mediaPlaceholder(kind: MediaPlaceholderKind): MarkupElement {
  return element(
    'div',
    { class: 'vq-scene-placeholder', 'data-vq-placeholder': kind, 'aria-hidden': 'true' },
    element('svg', { viewBox: '0 0 24 24' }, ...placeholderDrawing(kind)),
  );
}

/** On a grid of 24, in lines of width 1.75. */
export const placeholderDrawing = (kind: MediaPlaceholderKind): MarkupElement[] => drawings[kind]();

const drawings: Readonly<Record<MediaPlaceholderKind, () => MarkupElement[]>> = {
  image: () => [
    element('rect', { x: 3, y: 4, width: 18, height: 16, rx: 1 }),
    element('circle', { cx: 9, cy: 9, r: 2 }),
    element('path', { d: 'M4 17l5-5 3 3 2-2 6 5' }),
  ],
  video: () => [
    element('circle', { cx: 12, cy: 12, r: 9 }),
    element('path', { d: 'M10 8l6 4-6 4z', fill: 'currentColor', stroke: 'none' }),
  ],
  'video-unavailable': () =>
    STRUCK_CAMERA_PATHS.map((d) => element('path', { d, 'stroke-linecap': 'round', 'stroke-linejoin': 'round' })),
};
