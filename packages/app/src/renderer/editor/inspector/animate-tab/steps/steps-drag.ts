/** Dragging steps of the list to another place among the others. */
import { sameData } from '@velmora/core/base/data/plain-data';
import { type DragEvent, useRef, useState } from 'react';
import { editorSessions } from '../../../../kit/editor-sessions.ts';
import { runStepListAction, type StepEdge } from '../../../state/animation/step-list.ts';

export interface StepDrop {
  readonly target: string;
  readonly edge: StepEdge;
}

const DRAG_TYPE = 'application/x-velmora-steps';

/**
 * A drag runs through `begin`, `over` and `finish`. The dragged ids sit in a ref since nothing is
 * drawn from them, while the landing place is state. `finish` clears nothing when there is no
 * landing place, so `end` must be called for a drag that is given up.
 */
export function useStepsDrag(slideId: string, disabled: boolean) {
  const dragged = useRef<readonly string[] | null>(null);
  const [drop, setDrop] = useState<StepDrop | null>(null);
  const end = (): void => {
    dragged.current = null;
    setDrop(null);
  };
  return {
    drop: disabled ? null : drop,
    begin(event: DragEvent, stepIds: readonly string[]): void {
      // Preventing the default of a drag start cancels the drag.
      if (disabled || !editorSessions.prepareForChange()) {
        event.preventDefault();
        return;
      }
      dragged.current = stepIds;
      event.dataTransfer.setData(DRAG_TYPE, 'move');
      event.dataTransfer.effectAllowed = 'move';
    },
    over(event: DragEvent): void {
      const next = dragged.current && dropAt(event);
      // No ids means the drag didn't begin here. A dragged step is no target for itself.
      if (!next || dragged.current!.includes(next.target)) {
        setDrop(null);
        return;
      }
      // Browsers allow a drop only where the default is prevented.
      event.preventDefault();
      event.dataTransfer.dropEffect = 'move';
      // The event repeats while the pointer rests; keeping the held object spares a render.
      setDrop((held) => (sameData(held, next) ? held : next));
    },
    finish(event: DragEvent): void {
      const stepIds = dragged.current;
      if (!stepIds || !drop) return;
      event.preventDefault();
      end();
      void runStepListAction(slideId, { kind: 'drop', stepIds, ...drop });
    },
    end,
  };
}

function dropAt({ target, clientY }: DragEvent): StepDrop | null {
  const row = (target as Element).closest<HTMLElement>('[data-vq-step]');
  if (!row) return null;
  const { top, height } = row.getBoundingClientRect();
  // With top 100 and height 40, 119 lands before the row and 120 after it.
  return { target: row.dataset['vqStep']!, edge: clientY < top + height / 2 ? 'before' : 'after' };
}
