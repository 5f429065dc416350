/**
 * What is dragged in the timeline. The panel holds the pointer, not the element that was pressed: that one may go while it
 * is held, when somebody else deletes it, and no release would come.
 */
import { text } from '@velmora/core/interface/text/current-text';
import {
  createContext,
  type PointerEvent as ReactPointerEvent,
  type RefObject,
  useCallback,
  useEffect,
  useRef,
} from 'react';
import { createStore } from 'zustand/vanilla';
import { useHoldRelease } from '../../kit/fields/hold-release.ts';
import { showNotice } from '../../session/notices.ts';
import { activeSlide } from '../state/shown-objects.ts';
import { shownStep } from './shown-step.ts';

export interface PanelDrag {
  readonly move: (event: PointerEvent) => void;
  readonly release: (event: PointerEvent) => void;
  readonly cancel: () => void;
  /** The pointer was let go where it was pressed. */
  readonly click?: () => void;
}

export type BeginDrag = (event: ReactPointerEvent, drag: PanelDrag) => void;

export const BeginDragContext = createContext<BeginDrag>(() => undefined);

/** While something is held the timeline keeps its scale. */
export const panelDrag = createStore<{ readonly isHeld: boolean }>(() => ({ isHeld: false }));

interface Held {
  readonly drag: PanelDrag;
  readonly pointerId: number;
  readonly from: { readonly x: number; readonly y: number };
  readonly step: { readonly slideId: string; readonly stepId: string } | null;
  /** Hands tremble: a click isn't a drag yet. */
  readonly moved: boolean;
}

const TREMBLE = 3;

export function usePanelDrags(panel: RefObject<HTMLElement | null>): BeginDrag {
  const held = useRef<Held | null>(null);
  useHoldRelease({
    holds: () => held.current !== null,
    letGo: () => {
      const left = letGoOf(held);
      left?.drag.cancel();
      if (left?.step && !isThere(left.step)) showNotice(text.animation.refusals.stepRemovedBeforeTiming);
    },
  });
  useEffect(() => {
    const element = panel.current!;
    const move = (event: PointerEvent): void => {
      const { current } = held;
      if (current?.pointerId !== event.pointerId) return;
      const { x, y } = current.from;
      if (!current.moved && Math.hypot(event.clientX - x, event.clientY - y) < TREMBLE) return;
      if (!current.moved) held.current = { ...current, moved: true };
      current.drag.move(event);
    };
    const release = (event: PointerEvent): void => {
      if (held.current?.pointerId !== event.pointerId) return;
      const { drag, moved } = letGoOf(held)!;
      if (moved) drag.release(event);
      else if (drag.click) drag.click();
      else drag.cancel();
    };
    element.addEventListener('pointermove', move);
    element.addEventListener('pointerup', release);
    return () => {
      element.removeEventListener('pointermove', move);
      element.removeEventListener('pointerup', release);
    };
  }, [panel]);
  // The same one for good: every keyframe has it.
  return useCallback<BeginDrag>(
    (event, drag) => {
      const shown = shownStep();
      panel.current!.setPointerCapture(event.pointerId);
      const { pointerId, clientX: x, clientY: y } = event;
      const step = shown && { slideId: shown.slide.id, stepId: shown.step.id };
      held.current = { drag, pointerId, from: { x, y }, step, moved: false };
      panelDrag.setState({ isHeld: true });
    },
    [panel],
  );
}

function letGoOf(held: { current: Held | null }): Held | null {
  const { current } = held;
  held.current = null;
  panelDrag.setState({ isHeld: false });
  return current;
}

function isThere({ slideId, stepId }: NonNullable<Held['step']>): boolean {
  const slide = activeSlide();
  return slide?.id !== slideId || slide.steps.some(({ id }) => id === stepId);
}
