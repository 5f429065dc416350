/** The drawings of the icons that a slide can hold. All of them are much to load, so they come when one is looked at. */
import type { IconDrawing } from '@velmora/core/render/prepared-resources';
import { useEffect, useState } from 'react';

type FindDrawing = (name: string) => IconDrawing | undefined;

let found: FindDrawing | undefined;

export function useIconDrawings(wanted: boolean): FindDrawing | undefined {
  const [drawingOf, setDrawingOf] = useState(() => found);
  useEffect(() => {
    if (!wanted || drawingOf) return undefined;
    let isOver = false;
    void import('@velmora/core/markup/icon-set').then(({ iconDrawing }) => {
      found = iconDrawing;
      if (!isOver) setDrawingOf(() => iconDrawing);
    });
    return () => {
      isOver = true;
    };
  }, [wanted, drawingOf]);
  return drawingOf;
}
