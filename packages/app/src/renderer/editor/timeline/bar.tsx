/** A bar in the timeline: a clip or an effect. It is moved as a whole, and some can be made longer at their end. */
import type { InfoRow } from '@velmora/core/interface/text/entry-shapes';
import { MAX_PRESENTATION_ANIMATION_TIME } from '@velmora/core/base/limits';
import { clamp } from '@velmora/core/base/numbers/rounding';
import { type MouseEvent, type PointerEvent as ReactPointerEvent, type ReactNode, useContext, useState } from 'react';
import { isSecondaryClick, madeByKeys } from '../../kit/focus/press-handling.ts';
import { encodeInfoRows } from '../../kit/help/info-rows.ts';
import { chooseKeyframes } from './chosen-keyframes.ts';
import { at } from './track-places.ts';
import type { BarChange } from './item-edits.ts';
import { draggedSeconds } from './keyframe-drag.ts';
import { BeginDragContext } from './panel-drags.ts';

export interface TimelineBarProps {
  readonly start: number;
  readonly end: number;
  readonly label: string;
  readonly title: string;
  readonly info: string;
  readonly infoKeys: readonly InfoRow[];
  /**
   * When this is set, the bar can still be selected, but dragging has no effect, its menu stays
   * closed and it has no handle at its end.
   */
  readonly reason?: string | undefined;
  readonly selected: boolean;
  readonly className?: string;
  readonly lane?: number;
  /**
   * Written to the button as `data-clip-id`; it plays no part in dragging or selecting.
   */
  readonly clipId?: string;
  /** Its end can be dragged. */
  readonly stretches?: boolean;
  readonly onSelect: () => void;
  /** Null: it isn't held any more. */
  readonly onHold: (change: BarChange | null) => void;
  readonly onDrop: (change: BarChange) => void;
  readonly onMenu: (event: MouseEvent) => void;
  readonly children: ReactNode;
}

/**
 * The row around the bars works out its height with a lane height of its own, so both numbers have
 * to stay equal, or bars in lower lanes stick out of their row.
 */
const LANE = 22;

export function TimelineBar(props: TimelineBarProps) {
  const { start, end, label, title, info, infoKeys, reason, selected, className = '', lane = 0, children } = props;
  const begin = useContext(BeginDragContext);
  const [held, setHeld] = useState<BarChange | null>(null);
  // A held value is a new start for the middle and a new length for the end. With a bar from 2 to
  // 5, holding the middle at 3 draws it from 3 to 6, and holding the end at 4 draws it from 2 to
  // 6.
  const from = held?.part === 'middle' ? held.value : start;
  const to = held?.part === 'end' ? start + held.value : end + from - start;

  // Choosing keyframes clears the chosen item, and here the reverse is done, so keyframes and a
  // bar aren't selected together.
  const select = () => {
    chooseKeyframes([]);
    props.onSelect();
  };
  const press = (event: ReactPointerEvent<HTMLElement>) => {
    if (event.button !== 0 || isSecondaryClick(event)) return;
    event.stopPropagation();
    const part = event.target instanceof Element && event.target.matches('.timeline-bar-end') ? 'end' : 'middle';
    const track = event.currentTarget.closest('.timeline-track')!.getBoundingClientRect();
    // How many seconds the whole width of the track stands for, as the timeline element tells it
    // in `data-shown`. It is read once per press, and so is the width, so a drag keeps one scale
    // throughout.
    const seconds = Number(event.currentTarget.closest<HTMLElement>('.timeline')!.dataset['shown']);
    const { clientX: startX } = event;
    const changeAt = ({ clientX }: PointerEvent): BarChange => {
      // Pixels become seconds by the share of the track they cross: 100 pixels on a track 800 wide
      // that shows 16 seconds are 2 seconds, before `draggedSeconds` has its say.
      const moved = draggedSeconds(((clientX - startX) * seconds) / track.width);
      const value = (part === 'middle' ? start : end - start) + moved;
      // A start may be 0, but a length stays at 0.01 or more, so the bar can't be dragged to
      // nothing. Only the value itself is limited: a moved bar's end isn't checked here.
      return { part, value: clamp(value, part === 'middle' ? 0 : 0.01, MAX_PRESENTATION_ANIMATION_TIME) };
    };
    // A click with the pointer selects through this drag handling. The button's own `onClick`
    // answers only to the keyboard, so a press doesn't select twice.
    begin(event, {
      click: select,
      cancel() {
        setHeld(null);
        props.onHold(null);
      },
      move(moved) {
        if (reason !== undefined) return;
        const change = changeAt(moved);
        setHeld(change);
        props.onHold(change);
      },
      // The change is worked out again from where the pointer was released, not taken from `held`.
      // `onHold` isn't called with null here, as it is on cancel: the owner hears of the end
      // through `onDrop`.
      release(released) {
        if (reason === undefined) props.onDrop(changeAt(released));
        setHeld(null);
      },
    });
  };
  return (
    <button
      type="button"
      className={`timeline-bar ${className}${selected ? ' is-selected' : ''}`}
      style={{ ...at(from, to), top: lane * LANE + 3 }}
      aria-label={label}
      aria-pressed={selected}
      aria-disabled={reason !== undefined || undefined}
      data-clip-id={props.clipId}
      data-info-title={title}
      data-info={info}
      data-info-keys={encodeInfoRows(infoKeys)}
      data-info-reason={reason}
      onPointerDown={press}
      onClick={(event) => madeByKeys(event.nativeEvent) && select()}
      onContextMenu={(event) => {
        // The browser's own menu is kept away even when a reason forbids this one.
        event.preventDefault();
        event.stopPropagation();
        if (reason === undefined) props.onMenu(event);
      }}
    >
      {children}
      {props.stretches && reason === undefined && <i className="timeline-bar-end" />}
    </button>
  );
}
