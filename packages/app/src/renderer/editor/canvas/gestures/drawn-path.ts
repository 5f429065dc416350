/** A path that was drawn on the canvas becomes an object of the slide. */
import type { PathContour } from '@velmora/core/base/paths/contours';
import { writePathData } from '@velmora/core/base/paths/write-path-data';
import type { CanvasContext } from '../canvas-context.ts';

/** How long a drawing is waited for that may never come. */
const PATIENCE_MS = 2000;

/** Settles once the slide shows the path itself, so that its author's drawing can stay until then. */
export async function insertDrawnPath({ session, store }: CanvasContext, contour: PathContour): Promise<void> {
  const { slideId } = store.getState();
  if (slideId === null) return;
  const object = { type: 'path', pathData: writePathData([contour], { precision: 2 }) } as const;
  const result = await session.submitEdit({ type: 'insertObject', slideId, object });
  const id = result?.status === 'applied' ? result.ids.objects.created[0]?.id : undefined;
  if (id === undefined || store.getState().objects.get(id)) return;
  await new Promise<void>((shown) => {
    const end = store.subscribe(({ objects }) => objects.get(id) && stop());
    const timer = setTimeout(() => stop(), PATIENCE_MS);
    const stop = (): void => {
      end();
      clearTimeout(timer);
      shown();
    };
  });
}
