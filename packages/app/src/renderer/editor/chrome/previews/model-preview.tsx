/** A model that slowly turns. Nothing is drawn while nobody sees it. */
import { useEffect, useRef } from 'react';
import { prefersReducedMotion } from '../../../kit/style/motion.ts';
import type { ModelFile } from '../../../scene3d/models/model-files.ts';
import { modelBox } from '../../state/model-files.ts';
import { FrameLoop } from './frame-loop.ts';
import { turningModel } from './turning-model.ts';

/** Of one turn, in milliseconds. */
const TURN = 12_000;

/**
 * The effect depends on the two strings and not on an object, so a new label alone doesn't tear
 * down the renderer and build another.
 */
export function ModelPreview({ path, url, label }: ModelFile & { readonly label: string }) {
  const place = useRef<HTMLDivElement>(null);
  useEffect(() => showModel(place.current!, { path, url }), [path, url]);
  return <div ref={place} className="model-sheet-preview" role="img" aria-label={label} />;
}

/** @returns what takes it away again */
function showModel(place: HTMLElement, file: ModelFile): () => void {
  const ends: (() => void)[] = [];
  let isGone = false;
  const show = async (): Promise<void> => {
    const [{ Scene3dRenderer }, box] = await Promise.all([import('../../../scene3d/renderer.ts'), modelBox(file.url)]);
    // The component may have unmounted during the wait. Leaving here, before a renderer exists,
    // means there is nothing to dispose of.
    if (isGone || !box) return;
    const renderer = new Scene3dRenderer();
    ends.push(() => renderer.dispose());
    // At least one pixel each way, because the focal length is divided by the larger side, and a
    // place without a layout measures 0.
    const sizeNow = () => ({ width: Math.max(1, place.clientWidth), height: Math.max(1, place.clientHeight) });
    await renderer.prepare(turningModel(file, box, sizeNow(), 0));
    // When this is reached after the cleanup, the renderer has already been disposed of, as its
    // end was registered before the wait.
    if (isGone) return;
    place.append(renderer.canvas);
    ends.push(() => renderer.canvas.remove());

    const turning = !prefersReducedMotion();
    let start: number | undefined;
    const loop = new FrameLoop({
      turning,
      draw(time) {
        // The first frame sets the zero point, so the turn starts at angle 0. A frame 3,000 ms
        // later gives 3,000 / 12,000 of a turn, which is π/2.
        start ??= time;
        const angle = turning ? ((time - start) / TURN) * 2 * Math.PI : 0;
        renderer.pixelRatio = devicePixelRatio;
        renderer.draw(turningModel(file, box, sizeNow(), angle));
      },
    });
    const observer = new IntersectionObserver(([entry]) => (loop.seen = entry!.isIntersecting));
    observer.observe(place);
    ends.push(
      () => observer.disconnect(),
      () => loop.close(),
    );
    loop.ready();
  };
  // Without 3D, or without the file, the place stays empty: the model is saved all the same.
  show().catch((error: unknown) => console.warn('The model isn’t shown:', error));
  return () => {
    isGone = true;
    // Last in, first out: the loop is closed and the observer disconnected before the canvas goes
    // and the renderer is disposed of, so no frame is drawn with a disposed renderer.
    for (const end of ends.toReversed()) end();
  };
}
