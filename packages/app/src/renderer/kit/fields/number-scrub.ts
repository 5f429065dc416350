/** Dragging a number's name sideways changes the number. */
import { useEffect, useState, type MouseEvent, type PointerEvent, type RefObject } from 'react';
import { clamp, millionths } from '@velmora/core/base/numbers/rounding';
import { useEditorHost } from '../editor-host.ts';
import { takeKey } from '../focus/taken-keys.ts';
import { useLatest } from '../latest.ts';

/** What a value may be. */
export interface NumberBounds {
  readonly min?: number | undefined;
  readonly max?: number | undefined;
  readonly integer?: boolean | undefined;
  /** The only values that are allowed, in rising order. */
  readonly values?: readonly number[] | undefined;
}

export interface ScrubOptions extends NumberBounds {
  readonly input: RefObject<HTMLInputElement | null>;
  readonly value: () => number | null;
  readonly step: number;
  /** What dragging covers, where the allowed range is wider. */
  readonly dragRange?: { readonly min: number; readonly max: number } | undefined;
  readonly active: () => boolean;
  /** False: the drag may not start. */
  readonly begin: () => boolean;
  readonly change: (value: number) => void;
  readonly finish: () => void;
  readonly cancel: () => void;
}

export interface ScrubHandlers {
  readonly onClick: (event: MouseEvent) => void;
  readonly onPointerDown: (event: PointerEvent<HTMLElement>) => void;
  readonly onPointerMove: (event: PointerEvent) => void;
  readonly onPointerUp: (event: PointerEvent<HTMLElement>) => void;
  readonly onPointerCancel: () => void;
  readonly onLostPointerCapture: () => void;
}

export interface NumberScrub {
  readonly held: boolean;
  cancel(): void;
  bindings(options: ScrubOptions): ScrubHandlers;
}

/**
 * In pixels; below this a press stays a click.
 */
const FIRST_MOVE = 3;
/**
 * Pixels to one step: 24 pixels are two steps for whole numbers or fixed values, and twelve for
 * others.
 */
const PIXELS_PER_STEP = { whole: 12, fine: 2 };

/**
 * Each move is counted from x and start, not from the move before, so rounding doesn't add up. The
 * bounds are those at the press and stay so through the drag.
 */
interface Held {
  readonly x: number;
  readonly start: number;
  readonly bounds: NumberBounds;
  value: number;
  dragged: boolean;
}

/** @param moves told when a value begins to move, and when it no longer does */
function createNumberScrub(moves: (moving: boolean) => void): NumberScrub {
  let held: Held | null = null;
  let escape: ((event: KeyboardEvent) => void) | null = null;

  // held is cleared before anything is called. After a pointer up the browser also sends
  // lostpointercapture, and letGo then finds nothing held, or it would cancel the edit that was
  // just finished.
  function drop(): Held | null {
    if (escape) window.removeEventListener('keydown', escape, { capture: true });
    escape = null;
    const dropped = held;
    held = null;
    if (dropped?.dragged) moves(false);
    return dropped;
  }

  const bindings = (options: ScrubOptions): ScrubHandlers => {
    const letGo = () => {
      if (drop()) options.cancel();
    };
    return {
      // In a compact field the name lies in the label, whose click would focus the input by
      // itself; onPointerUp decides that instead.
      onClick: (event) => event.preventDefault(),
      onPointerDown(event) {
        const input = options.input.current;
        const value = options.value();
        if (!input || input.matches(':disabled') || event.button !== 0 || !Number.isFinite(value ?? NaN)) return;
        event.preventDefault();
        // Asked before held and the key listener are set, so that a refusal leaves nothing behind.
        if (!options.begin()) return;
        const bounds = draggedBounds(options, value!);
        const start = nearestAllowed(value!, bounds);
        held = { x: event.clientX, start, bounds, value: start, dragged: false };
        escape = (key) => {
          if (key.key !== 'Escape') return;
          takeKey(key);
          key.preventDefault();
          key.stopPropagation();
          letGo();
        };
        window.addEventListener('keydown', escape, { capture: true });
        event.currentTarget.setPointerCapture(event.pointerId);
      },
      onPointerMove(event) {
        if (!held || !options.active()) return;
        const distance = event.clientX - held.x;
        if (!held.dragged && Math.abs(distance) < FIRST_MOVE) return;
        const isWhole = options.integer || options.values;
        const steps = Math.round(distance / (isWhole ? PIXELS_PER_STEP.whole : PIXELS_PER_STEP.fine));
        // From 10 with step 1, 24 pixels make two whole steps and give 12.
        const value = nearestAllowed(millionths(held.start + steps * options.step), held.bounds);
        if (value === held.value) return;
        // Told once per drag; drop tells the end.
        if (!held.dragged) moves(true);
        held.dragged = true;
        held.value = value;
        options.change(value);
      },
      onPointerUp({ currentTarget: name }) {
        const dropped = drop();
        if (!dropped || !options.active()) return;
        if (dropped.dragged) {
          // Back at the start there is nothing to write, so the edit is taken back.
          if (dropped.value === dropped.start) options.cancel();
          else options.finish();
          options.input.current?.blur();
        } else {
          // A press without a drag was a click: whatever has the focus loses it, and the session
          // begun at the press is cancelled before the focus below opens a new one.
          const { activeElement } = document;
          if (activeElement instanceof HTMLElement) activeElement.blur();
          options.cancel();
          const { current: input } = options.input;
          // The name of a row stands outside of the label, so a click on it stops here.
          if (!input || !name.closest('label')?.contains(input)) return;
          input.focus(); // a sign in the field's own box is a part of the field
          input.select();
        }
      },
      onPointerCancel: letGo,
      onLostPointerCapture: letGo,
    };
  };

  return {
    get held() {
      return held !== null;
    },
    cancel: () => void drop(),
    bindings,
  };
}

/** The handlers for a number's name. */
export function useNumberScrub(options: ScrubOptions): ScrubHandlers {
  const host = useLatest(useEditorHost());
  const [scrub] = useState(() => {
    const made: NumberScrub = createNumberScrub((moving) => host.current.surfaceMotion(made, moving));
    return made;
  });
  // A field that goes away in the middle of a drag would otherwise leave its key listener on the
  // window.
  useEffect(() => () => scrub.cancel(), [scrub]);
  return scrub.bindings(options);
}

/** The allowed value next to this one. */
export function nearestAllowed(
  value: number,
  { min = -Infinity, max = Infinity, integer, values }: NumberBounds,
): number {
  const inside = clamp(value, min, max);
  // Values outside of min and max are left out; with none left, the bounds and integer alone
  // decide.
  const allowed = values?.filter((each) => each >= min && each <= max);
  if (allowed?.length) {
    // The earlier one wins a tie: of 2 and 4, 3 gives 2.
    return allowed.reduce((best, each) => (Math.abs(each - inside) < Math.abs(best - inside) ? each : best));
  }
  // The bounds are rounded inwards: with max 3.7, 3.7 rounds to 4 and comes back to 3.
  return integer ? clamp(Math.round(inside), Math.ceil(min), Math.floor(max)) : inside;
}

/** A value beyond the range that dragging covers widens it, so that it doesn't jump. */
function draggedBounds({ min = -Infinity, max = Infinity, dragRange, integer, values }: ScrubOptions, value: number) {
  if (!dragRange) return { min, max, integer, values };
  // With a dragRange of 0 to 100 and a value of 150 the drag covers 0 to 150, though never beyond
  // min and max.
  return {
    min: Math.max(min, Math.min(dragRange.min, value)),
    max: Math.min(max, Math.max(dragRange.max, value)),
    integer,
    values,
  };
}
