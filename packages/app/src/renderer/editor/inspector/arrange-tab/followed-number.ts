/** While objects move on the canvas their numbers follow. They are written into the field itself: no row is drawn anew. */
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { type RefObject, useEffect, useRef } from 'react';
import { useLatest } from '../../../kit/latest.ts';
import { canvasSlot } from '../../state/canvas-slots.ts';

/**
 * @param read the text of the field for the objects as they are painted
 * @returns for the element around the field
 */
export function useFollowedNumber(read: (painted: readonly SlideObject[]) => string): RefObject<HTMLDivElement | null> {
  const row = useRef<HTMLDivElement>(null);
  const latest = useLatest(read);
  useEffect(
    () =>
      canvasSlot('painted')?.subscribe(() => {
        const painted = canvasSlot('painted')?.objects();
        const field = row.current?.querySelector('input');
        if (!painted || !field || field === document.activeElement) return;
        const text = latest.current(painted);
        if (field.value !== text) field.value = text;
      }),
    [latest],
  );
  return row;
}
