/** Files that are held over a slide of the list go onto it. */
import { type DragEvent, useState } from 'react';
import { slideDrops } from '../../commands/media-drag.ts';
import { rowAt } from './list-rows.ts';

export interface MediaDrop {
  /** The slide that would get them. */
  readonly slideId: string | null;
  /** Each answers whether the event was about files. */
  over(event: DragEvent): boolean;
  finish(event: DragEvent): boolean;
  clear(): void;
}

export function useMediaDrop(disabled: boolean): MediaDrop {
  const [slideId, setSlideId] = useState<string | null>(null);
  return {
    slideId: disabled ? null : slideId,
    over(event) {
      if (disabled || !slideDrops.takes(event.dataTransfer)) return false;
      const row = rowAt(event.target);
      setSlideId(row?.kind === 'slide' ? row.id : null);
      if (row?.kind === 'slide') {
        event.preventDefault();
        event.dataTransfer.dropEffect = 'copy';
      }
      return true;
    },
    finish(event) {
      setSlideId(null);
      if (disabled || slideId === null) return false;
      event.preventDefault();
      slideDrops.drop(event.dataTransfer, slideId);
      return true;
    },
    clear: () => setSlideId(null),
  };
}
