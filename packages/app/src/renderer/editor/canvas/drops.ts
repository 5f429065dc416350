/** Takes what is dragged from elsewhere onto the slide: files of the desktop, pictures of web pages, the media library. */
import type { Point } from '@velmora/core/objects/records/property-values';
import { editKindOf } from '../state/edit-kind.ts';
import { activeSlide, slideHierarchy } from '../state/shown-objects.ts';
import type { CanvasContext } from './canvas-context.ts';
import { boxHolds } from './pointer/hit-test.ts';

/** @returns what ends it */
export function installDrops(context: CanvasContext): () => void {
  const { elements, ports, store, viewport } = context;
  const { drops } = ports;
  if (!drops) return () => undefined;
  const { container } = elements;
  let shown: string | null = null;
  const show = (frame: string | null): void => {
    if (shown !== frame) store.setState({ hovered: frame });
    shown = frame;
  };

  const over = (event: DragEvent): void => {
    if (event.defaultPrevented || !event.dataTransfer || !drops.takes(event.dataTransfer)) return;
    event.preventDefault();
    event.dataTransfer.dropEffect = 'copy';
    show(emptyFrameAt(context, viewport.slidePoint(event)) ?? null);
  };
  const leave = (event: DragEvent): void => {
    if (!container.contains(event.relatedTarget as Node | null)) show(null);
  };
  const drop = (event: DragEvent): void => {
    show(null);
    if (event.defaultPrevented || !event.dataTransfer || !drops.takes(event.dataTransfer)) return;
    event.preventDefault();
    const { x, y } = viewport.slidePoint(event);
    const frame = emptyFrameAt(context, { x, y });
    drops.drop(event.dataTransfer, { x: Math.round(x), y: Math.round(y) }, frame);
  };
  container.addEventListener('dragover', over);
  container.addEventListener('dragleave', leave);
  container.addEventListener('drop', drop);
  return () => {
    container.removeEventListener('dragover', over);
    container.removeEventListener('dragleave', leave);
    container.removeEventListener('drop', drop);
  };
}

/** The frontmost frame there that waits for a picture. */
function emptyFrameAt({ store }: CanvasContext, point: Point): string | undefined {
  const slide = activeSlide();
  if (!slide) return undefined;
  const hierarchy = slideHierarchy(slide);
  const drawn = store.getState().objects;
  return slide.objects.findLast((object) => {
    const shown = drawn.get(object.id);
    const isWaiting = editKindOf(object) === 'fill' && hierarchy.isVisible(object.id);
    return isWaiting && !hierarchy.hasFlag(object.id, 'locked') && shown !== undefined && boxHolds(shown, point);
  })?.id;
}
