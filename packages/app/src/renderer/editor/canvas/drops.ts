/** Takes what is dragged from elsewhere onto the slide: files of the desktop, pictures of web pages, the media library. */
import type { Point } from '@velmora/core/objects/records/property-values';
import { slideHierarchy } from '../../../shared/plans/slide-hierarchy.ts';
import { activeSlide } from '../state/shown-objects.ts';
import type { CanvasContext } from './canvas-context.ts';
import { boxHolds } from './pointer/hit-test.ts';

/** @returns what ends it */
export function installDrops(context: CanvasContext): () => void {
  const { elements, ports, store, viewport } = context;
  const { drops } = ports;
  if (!drops) return () => undefined;
  const { container } = elements;
  const show = (dropTarget: string | null): void => {
    if (store.getState().dropTarget !== dropTarget) store.setState({ dropTarget });
  };

  const over = (event: DragEvent): void => {
    if (event.defaultPrevented || !event.dataTransfer || !drops.takes(event.dataTransfer)) return;
    event.preventDefault();
    event.dataTransfer.dropEffect = 'copy';
    show(pictureAt(context, event.dataTransfer, viewport.slidePoint(event)) ?? null);
  };
  const leave = (event: DragEvent): void => {
    if (!container.contains(event.relatedTarget as Node | null)) show(null);
  };
  const drop = (event: DragEvent): void => {
    show(null);
    if (event.defaultPrevented || !event.dataTransfer || !drops.takes(event.dataTransfer)) return;
    event.preventDefault();
    const { x, y } = viewport.slidePoint(event);
    const target = pictureAt(context, event.dataTransfer, { x, y });
    drops.drop(event.dataTransfer, { x: Math.round(x), y: Math.round(y) }, target);
  };
  // Where the slide is drawn anew below the pointer, the answer to its entering counts.
  container.addEventListener('dragenter', over);
  container.addEventListener('dragover', over);
  container.addEventListener('dragleave', leave);
  container.addEventListener('drop', drop);
  return () => {
    container.removeEventListener('dragenter', over);
    container.removeEventListener('dragover', over);
    container.removeEventListener('dragleave', leave);
    container.removeEventListener('drop', drop);
  };
}

/** The frontmost picture or video there, whose place a single dropped one takes. */
function pictureAt({ store }: CanvasContext, { items }: DataTransfer, point: Point): string | undefined {
  // A picture of a web page comes with its address and more.
  const files = Array.from(items).filter(({ kind }) => kind === 'file');
  const [item, ...more] = files.length > 0 ? files : items;
  const slide = activeSlide();
  if (!slide || !item || more.length > 0 || !/^(image|video)\//.test(item.type)) return undefined;
  const hierarchy = slideHierarchy(slide);
  const drawn = store.getState().objects;
  return slide.objects.findLast(({ id, type }) => {
    const shown = drawn.get(id);
    const isOpen =
      (type === 'image' || type === 'video') && hierarchy.isVisible(id) && !hierarchy.hasFlag(id, 'locked');
    return isOpen && shown !== undefined && boxHolds(shown, point);
  })?.id;
}
