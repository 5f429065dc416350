/** Dragging rows of the list of layers to another place or into a group. */
import { sameData } from '@velmora/core/base/data/plain-data';
import { clamp } from '@velmora/core/base/numbers/rounding';
import { isSpaceParentType } from '@velmora/core/objects/parents';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { type DragEvent, useRef, useState } from 'react';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import { type DropPlace, dropPlace, layersDropOperation } from '../../plans/layer-drops.ts';
import type { LayerRow } from '../../plans/layer-rows.ts';
import { dropLayers } from './layer-edits.ts';
import type { LayerDrop } from './layer-row.tsx';

export interface LayersDrop {
  /** The row that shows the mark; null below all of them. */
  readonly at: string | null;
  /**
   * 'inside' puts the mark on the holder itself; the other two put it at an edge of the row.
   */
  readonly side: LayerDrop;
  readonly depth: number;
  /**
   * What the edit gets in the end. The other fields only tell the rows where to draw the mark.
   */
  readonly place: DropPlace;
}

export interface LayersDrag {
  /**
   * Null as well while dragging is disabled, even if a place is still held in the state.
   */
  readonly drop: LayersDrop | null;
  begin(event: DragEvent, objectIds: readonly string[]): void;
  over(event: DragEvent): void;
  clear(): void;
  finish(event: DragEvent): void;
  end(): void;
}

/**
 * The data under this type is only a fixed word. The ids stay in the ref below, so a drag that
 * didn't begin in this list finds none there and is ignored.
 */
const DRAG_TYPE = 'application/x-velmora-layers';

export function useLayersDrag(slide: ResolvedSlide | null, rows: readonly LayerRow[], disabled: boolean): LayersDrag {
  // A ref, because the handlers need the ids at once and nothing that is drawn depends on them.
  const dragged = useRef<readonly string[] | null>(null);
  const [drop, setDrop] = useState<LayersDrop | null>(null);
  const end = (): void => {
    dragged.current = null;
    setDrop(null);
  };
  return {
    drop: disabled ? null : drop,
    begin(event, objectIds) {
      // Cancelling the `dragstart` event keeps the browser from starting the drag at all.
      if (disabled || !editorSessions.prepareForChange()) {
        event.preventDefault();
        return;
      }
      dragged.current = objectIds;
      event.dataTransfer.setData(DRAG_TYPE, 'move');
      event.dataTransfer.effectAllowed = 'move';
    },
    over(event) {
      const objectIds = dragged.current;
      if (disabled || !objectIds || !slide) return;
      const next = dropAt(event, slide, rows);
      // Asks for the operation that the drop would cause; null means that it can't be done there,
      // and the mark goes away.
      const isAllowed = next && layersDropOperation(slide, { objectIds, ...next.place }) !== null;
      if (!isAllowed) {
        setDrop(null);
        return;
      }
      // A browser takes an element as a drop target only if `dragover` is cancelled; without this
      // no `drop` event would follow.
      event.preventDefault();
      event.dataTransfer.dropEffect = 'move';
      // `dragover` keeps firing while the pointer rests. Returning the held object for an equal
      // place lets React skip the render.
      setDrop((held) => (sameData(held, next) ? held : next));
    },
    clear: () => setDrop(null),
    finish(event) {
      // Read before `end()`, which empties the ref.
      const objectIds = dragged.current;
      if (!objectIds || !drop) return;
      event.preventDefault();
      end();
      dropLayers(objectIds, drop.place);
    },
    end,
  };
}

/**
 * Width of one level of nesting, in the pixels of `clientX`.
 */
const LEVEL = 20;
/** From the edge of a row to where its first level begins. */
const INDENT = 20;

function dropAt(
  { target, clientX, clientY }: DragEvent,
  { objects }: ResolvedSlide,
  rows: readonly LayerRow[],
): LayersDrop | null {
  const element = (target as Element).closest<HTMLElement>('[data-vq-layer]');
  // The pointer is over the list but not over a row, so the drop goes below all of them.
  if (!element) return { at: null, side: 'after', depth: 0, place: dropPlace(objects, undefined, 'after') };
  const at = element.dataset.vqLayer!;
  const index = rows.findIndex(({ object }) => object.id === at);
  const row = rows[index];
  // Rows of master objects and of the camera are drawn by the list but aren't in `rows`, so
  // nothing lands on them.
  if (!row) return null;
  const { left, top, height } = element.getBoundingClientRect();
  // 0 at the upper edge of the row, 1 at the lower one.
  const down = (clientY - top) / height;
  // After the last row this is 0, so a drop there can go all the way out.
  const next = rows[index + 1]?.depth ?? 0;
  const isHolder = row.object.type === 'group' || isSpaceParentType(row.object.type);
  // Below an open group there is its inside.
  if (isHolder && down > 0.25 && (down < 0.75 || next > row.depth)) {
    return { at, side: 'inside', depth: row.depth, place: dropPlace(objects, at, 'inside') };
  }
  // A holder keeps its middle for 'inside', so only its upper quarter means 'before'. Other rows
  // are split in half.
  const side = down < (isHolder ? 0.25 : 0.5) ? 'before' : 'after';
  // Behind the last one of a group the pointer says whether it still belongs to the group.
  const wanted = Math.floor((clientX - left - INDENT) / LEVEL);
  // A row at depth 2 followed by one at depth 0 allows 0 to 2. With the pointer 45 from the left
  // edge, floor((45 - 20) / 20) gives 1, so the object lands one level further out than the row.
  const depth = side === 'before' ? row.depth : clamp(wanted, Math.min(next, row.depth), row.depth);
  return { at, side, depth, place: dropPlace(objects, at, side, depth) };
}
