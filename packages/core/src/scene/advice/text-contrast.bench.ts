/*
 * Times textContrastAdvice on made scenes with three shapes for each text. The two layouts differ
 * in how many shapes lie behind a text: few in rows, all of them in a heap.
 */
import { madeScene, madeShape, madeText } from '../made-scenes.ts';
import type { SceneNode } from '../node-types.ts';
import { textContrastAdvice } from './text-contrast.ts';

/** Three shapes for each text: beside each other in rows, or all in one heap that shows through. */
function nodes(texts: number, isHeap: boolean): SceneNode[] {
  // Rows hold 20 places, so index 25 lies at x 450 and y 30.
  const place = (index: number) => ({
    x: isHeap ? 100 : (index % 20) * 90,
    y: isHeap ? 100 : Math.floor(index / 20) * 30,
  });
  const shapes = Array.from({ length: texts * 3 }, (_, index) =>
    madeShape({ id: `shape-${index}`, frame: { ...place(index), width: 85, height: 25 }, opacity: 0.5 }),
  );
  const words = Array.from({ length: texts }, (_, index) =>
    madeText({ id: `text-${index}`, frame: { ...place(index), width: 80, height: 20 } }),
  );
  // Shapes come first because later nodes stand in front.
  return [...shapes, ...words];
}

const contrast = (name: string, isHeap: boolean) => ({
  name: `Contrast: ${name}`,
  sizes: [10, 100],
  unit: 'texts',
  prepare(size: number) {
    // Made once, outside the returned function.
    const scene = madeScene(nodes(size, isHeap));
    return () =>
      textContrastAdvice(
        'one',
        scene,
        () => undefined,
        () => false,
      );
  },
});

export const benchmarks = [contrast('texts over shapes in rows', false), contrast('texts over a heap of shapes', true)];
