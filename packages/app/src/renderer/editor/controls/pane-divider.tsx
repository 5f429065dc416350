/** The edge of a pane, which its author drags to resize it. */
import { clamp } from '@velmora/core/base/numbers/rounding';
import type { InfoRow } from '@velmora/core/interface/text/entry-shapes';
import { type CSSProperties, type KeyboardEvent, type PointerEvent, useRef, useState } from 'react';
import { takeKey } from '../../kit/focus/taken-keys.ts';
import { encodeInfoRows } from '../../kit/help/info-rows.ts';
import type { PaneWidthChange } from '../../kit/stored/pane-widths.ts';

export interface PaneDividerProps {
  readonly axis: 'x' | 'y';
  /** 1 when the pane grows with the pointer's coordinate, −1 when it shrinks. */
  readonly toward: 1 | -1;
  readonly size: number;
  readonly minimum: number;
  readonly maximum?: number;
  /** What the window has room for now. */
  readonly room?: () => number;
  readonly label: string;
  readonly info: string;
  readonly infoKeys?: readonly InfoRow[];
  readonly className?: string;
  readonly style?: CSSProperties;
  readonly onResize: (change: PaneWidthChange) => void;
  /** False: the pane keeps its size. */
  readonly onPrepare?: () => boolean;
  readonly onDraggingChange?: (dragging: boolean) => void;
}

const KEY_STEP = 16;

/**
 * from and size stay as they were at the press, so each move is reckoned from the start and
 * rounding doesn't add up. last is the size most recently reported.
 */
interface Drag {
  readonly from: number;
  readonly size: number;
  last: number;
}

export function PaneDivider(props: PaneDividerProps) {
  const { axis, toward, size, minimum, maximum = Infinity, label, info, infoKeys, className = '', style } = props;
  const { onResize, onPrepare, onDraggingChange } = props;
  // A ref, because the next pointer event must see the change without waiting for a render.
  const drag = useRef<Drag | null>(null);
  const [isDragging, setDragging] = useState(false);
  const [limit, setLimit] = useState(maximum);

  // Asks for the room anew each time, since the window may have changed, and keeps the answer for
  // aria-valuemax. The clamp keeps little room from pushing the limit below the minimum.
  const roomNow = (): number => {
    const room = clamp(props.room?.() ?? Infinity, minimum, maximum);
    setLimit(room);
    return room;
  };
  const allowed = (wanted: number): number => Math.round(clamp(wanted, minimum, roomNow()));
  const place = (event: PointerEvent): number => (axis === 'x' ? event.clientX : event.clientY);
  const turn = (dragging: boolean): void => {
    setDragging(dragging);
    onDraggingChange?.(dragging);
  };

  const move = (event: PointerEvent): void => {
    const held = drag.current;
    if (!held) return;
    // With toward −1, a pane of 300 pressed at 500 and dragged to 480 becomes 300 + (−20 × −1) =
    // 320, if that is allowed.
    const next = allowed(held.size + (place(event) - held.from) * toward);
    // Past a limit the clamped size stays the same, so nothing is reported again.
    if (next === held.last) return;
    held.last = next;
    onResize({ size: next, dragging: true });
  };
  const end = (event: PointerEvent, isReleased: boolean): void => {
    // Has to come before the drag is cleared, since move does nothing without one. A cancelled
    // drag skips this and ends at the last reported size.
    if (isReleased) move(event);
    const held = drag.current;
    drag.current = null;
    if (!held) return;
    turn(false);
    // The closing change carries no dragging flag, and is sent only when the size differs from
    // that at the press.
    if (held.last !== held.size) onResize({ size: held.last });
  };
  const press = (event: KeyboardEvent): void => {
    const [more, less] = axis === 'x' ? ['ArrowRight', 'ArrowLeft'] : ['ArrowDown', 'ArrowUp'];
    // Arrows follow the direction on screen: with toward −1, ArrowLeft gives +1 and widens the
    // pane. Zero is left for Enter, which resets.
    const way = event.key === more ? toward : event.key === less ? -toward : 0;
    if (way === 0 && event.key !== 'Enter') return;
    takeKey(event);
    event.preventDefault();
    // Only an explicit false stops the edit; without onPrepare it goes on.
    if (onPrepare?.() === false) return;
    if (way === 0) {
      onResize({ reset: true });
      return;
    }
    const next = allowed(size + way * KEY_STEP);
    if (next !== size) onResize({ size: next });
  };

  // An endless limit is left out of the ARIA values.
  const shownMaximum = Number.isFinite(limit) ? Math.round(limit) : undefined;
  return (
    <div
      className={`scene-divider ${axis === 'x' ? 'is-column' : 'is-row'} ${className}${isDragging ? ' is-dragging' : ''}`}
      style={style}
      role="separator"
      tabIndex={0}
      aria-label={label}
      aria-orientation={axis === 'x' ? 'vertical' : 'horizontal'}
      aria-valuenow={Math.min(size, shownMaximum ?? size)}
      aria-valuemin={minimum}
      aria-valuemax={shownMaximum}
      data-info-title={label}
      data-info={info}
      data-info-keys={encodeInfoRows(infoKeys)}
      onPointerDown={(event) => {
        // The button is checked first, so onPrepare isn't called for other buttons.
        if (event.button !== 0 || onPrepare?.() === false) return;
        event.preventDefault();
        // Keeps the moves and the release coming here when the pointer leaves the narrow edge.
        event.currentTarget.setPointerCapture(event.pointerId);
        drag.current = { from: place(event), size, last: size };
        turn(true);
      }}
      onPointerMove={move}
      onPointerUp={(event) => end(event, true)}
      onPointerCancel={(event) => end(event, false)}
      onDoubleClick={() => onPrepare?.() !== false && onResize({ reset: true })}
      onFocus={roomNow}
      onKeyDown={press}
    />
  );
}
