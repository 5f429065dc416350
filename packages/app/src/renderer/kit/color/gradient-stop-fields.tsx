/** The stops of a gradient: a bar on which they are added, moved and removed, and the colour and place of the selected one. */
import { ArrowLeftRight, Minus, Plus } from 'lucide';
import { type KeyboardEvent, type MouseEvent, type PointerEvent, useLayoutEffect, useRef, useState } from 'react';
import { fillCss } from '@velmora/core/objects/paint/fills';
import type { Gradient } from '@velmora/core/objects/records/property-values';
import { text } from '@velmora/core/interface/text/current-text';
import { IconButton } from '../controls/icon-button.tsx';
import { InspectorTitle } from '../controls/section.tsx';
import { framePreview } from '../fields/frame-preview.ts';
import { useHoldRelease } from '../fields/hold-release.ts';
import { NumberField } from '../fields/number-field.tsx';
import { takeKey } from '../focus/taken-keys.ts';
import { encodeInfoRows } from '../help/info-rows.ts';
import { useLatest } from '../latest.ts';
import { paintOf } from './color-choice.ts';
import type { GradientFillProps } from './color-props.ts';
import { ColorRow } from './color-row.tsx';
import {
  addGradientStop,
  gradientOfPercent,
  moveGradientStop,
  removeGradientStop,
  reverseGradient,
  stopPercents,
  withStopColor,
} from './gradient-stops.ts';

/**
 * The selected stop is held here. The bar, the colour row and the position field all commit
 * through change(), which sets the selection along with the edit; their unfinished values go out
 * through onPreview alone.
 */
export function GradientStops(props: GradientFillProps) {
  const { fill, roles, colorValues, onCommit, onPreview, onEditorSessionChange } = props;
  const words = text.fill.gradient.stops;
  const [selected, setSelected] = useState(0);
  // The fill can come back with fewer stops than when the selection was made. The limit keeps
  // stops[index] defined: with index 3 selected and two stops left, index 1 is used.
  const index = Math.min(selected, fill.stops.length - 1);
  const stop = fill.stops[index]!;
  const isLeast = fill.stops.length <= 2;
  const colorRow = useRef<HTMLDivElement>(null);
  /** How many stops there are once a press on a button has done its work. */
  const [awaited, setAwaited] = useState<number | null>(null);

  // The edit is applied to the fill that onCommit hands over, not to the rendered one, and gives
  // undefined when that fill has no stop at this index. Without next the selection stays where it
  // is.
  const change = (part: (fill: Gradient) => Gradient, next = index) => {
    onCommit((current) => (index < current.stops.length ? part(current) : undefined));
    setSelected(next);
  };
  /** Delete and arrows are meant for the stop that is selected then. Whoever pressed a button by a key stays there. */
  const press = ({ detail }: MouseEvent, count: number, edit: () => void) => {
    // detail counts the clicks of a pointer and is 0 when a key pressed the button. The count is
    // compared with the rendered number of stops, so after adding or removing, the bar takes the
    // focus only once the new fill has arrived.
    if (detail > 0) setAwaited(count);
    edit();
  };
  const add = (at?: number) => {
    // The stop goes into the current fill, while the index to select is worked out from the
    // rendered one. Without a place it lands in the widest gap.
    change((current) => addGradientStop(current, at).fill, addGradientStop(fill, at).index);
  };
  const remove = () => {
    // Delete on a handle comes here as well, where no disabled button holds it back, so the
    // minimum of two is checked again. Removing index 2 selects 1; removing 0 selects the new
    // first stop.
    if (!isLeast) change((current) => removeGradientStop(current, index), Math.max(0, index - 1));
  };
  const move = (to: number) => {
    // Passing other stops changes the index, and the selection has to follow. With stops at 0, 50
    // and 100, moving the first to 75 gives it index 1.
    const moved = moveGradientStop(fill, index, to);
    change((current) => moveGradientStop(current, index, to).fill, moved.index);
  };
  return (
    <>
      <InspectorTitle
        sub
        actions={
          <>
            <IconButton
              icon={ArrowLeftRight}
              label={words.reverse.label}
              info={words.reverse.info}
              onClick={(event) =>
                press(event, fill.stops.length, () => change(reverseGradient, fill.stops.length - 1 - index))
              }
            />
            <IconButton
              icon={Minus}
              label={words.remove.label(index + 1)}
              infoTitle={words.remove.title}
              info={words.remove.info}
              data-info-reason={words.remove.lastReason}
              disabled={isLeast}
              onClick={(event) => press(event, fill.stops.length - 1, remove)}
            />
            <IconButton
              icon={Plus}
              label={words.add.label}
              infoTitle={words.add.title}
              info={words.add.info}
              data-info-keys={encodeInfoRows(words.add.rows)}
              onClick={(event) => press(event, fill.stops.length + 1, add)}
            />
          </>
        }
      >
        {words.heading}
      </InspectorTitle>
      <StopBar
        {...props}
        selected={index}
        takesKeys={awaited === fill.stops.length}
        onLeave={() => setAwaited(null)}
        onSelect={setSelected}
        onAdd={(event, at) => press(event, fill.stops.length + 1, () => add(at))}
        onMove={move}
        onRemove={remove}
        onEditColor={() => colorRow.current?.querySelector<HTMLElement>('.scene-color-button')?.click()}
      />
      <div ref={colorRow}>
        <ColorRow
          label={words.color}
          ariaLabel={words.stop(index + 1)}
          value={stop.color}
          roles={roles}
          colorValues={colorValues}
          onPreview={(color) => onPreview?.(color === null ? null : withStopColor(fill, index, color))}
          onCommit={(color) => change((current) => withStopColor(current, index, color))}
          onEditorSessionChange={onEditorSessionChange}
        />
      </div>
      <NumberField
        label={words.position.label}
        ariaLabel={words.position.ariaLabel(index + 1)}
        info={words.position.info}
        unit="%"
        digits={1}
        min={0}
        max={100}
        value={stopPercents(fill.stops)[index]!}
        onPreview={(to) => onPreview?.(to === null ? null : moveGradientStop(fill, index, to).fill)}
        onCommit={(to) => {
          // A null carries no place to move to, so it is refused.
          if (to === null) return false;
          move(to);
          return true;
        }}
        onEditorSessionChange={onEditorSessionChange}
      />
    </>
  );
}

type StopBarProps = GradientFillProps & {
  readonly selected: number;
  readonly onSelect: (index: number) => void;
  /** The selected stop gets the keyboard. */
  readonly takesKeys: boolean;
  /**
   * Called when a handle loses the focus. It clears the awaited count, so that a later render
   * doesn't pull the keyboard back.
   */
  readonly onLeave: () => void;
  /**
   * For a click on the bar itself, not on a handle. The place is a whole percentage.
   */
  readonly onAdd: (event: MouseEvent, at: number) => void;
  /** Moves the selected stop. */
  readonly onMove: (to: number) => void;
  readonly onRemove: () => void;
  readonly onEditColor: () => void;
};

interface DraggedStop {
  /**
   * The index in the committed fill. It stays the same through the drag, even while the stop is
   * drawn past others.
   */
  readonly index: number;
  /** Where the pointer took hold. */
  readonly from: number;
  /**
   * The percentage under the pointer at the last move; at first the stop's own place.
   */
  readonly to: number;
}

function StopBar(props: StopBarProps) {
  const { fill, colorValues, selected, takesKeys, onSelect, onLeave, onAdd, onRemove, onEditColor } = props;
  const latest = useLatest(props);
  const bar = useRef<HTMLDivElement>(null);
  const words = text.fill.gradient.stops;
  const [dragged, setDragged] = useState<DraggedStop | null>(null);
  // Made once and kept across renders, so it reads onPreview through latest. Closed over directly,
  // the callback would stay that of the first render.
  const [preview] = useState(() => framePreview<Gradient>((next) => latest.current.onPreview?.(next)));
  const usesKeys = useRef(false);
  // Keys take a stop past others, or away. The keyboard goes to what is selected then.
  useLayoutEffect(() => {
    // Handles are keyed by their place, so after a move past a neighbour the focused button stands
    // for that neighbour. Focus goes to the selected stop instead, and the flag is cleared so that
    // later renders leave the focus alone.
    if (usesKeys.current) bar.current!.querySelectorAll('button')[selected]?.focus();
    usesKeys.current = false;
  });
  useLayoutEffect(() => {
    if (takesKeys) bar.current!.querySelectorAll('button')[selected]?.focus();
  }, [takesKeys, selected]);
  // During a drag the bar draws a moved copy, and the selected mark follows the index in that
  // copy. The fill itself changes only by a commit.
  const shown = dragged ? moveGradientStop(fill, dragged.index, dragged.to) : { fill, index: selected };
  const percents = stopPercents(shown.fill.stops);

  // Ends a drag without committing, so the stop is drawn at its old place again.
  const drop = () => {
    setDragged(null);
    preview.end();
  };
  useHoldRelease({ holds: () => dragged !== null, letGo: drop });

  const percentAt = (event: { readonly clientX: number }) => {
    const { left, width } = bar.current!.getBoundingClientRect();
    // Limited before it is scaled, so a pointer beyond the bar gives 0 or 100. On a bar that
    // starts at 100 and is 200 wide, a pointer at 150 gives 25.
    return Math.round(Math.min(1, Math.max(0, (event.clientX - left) / width)) * 100);
  };
  const drag = (event: PointerEvent) => {
    if (!dragged) return;
    const to = percentAt(event);
    setDragged({ ...dragged, to });
    // Each step starts from the committed fill and the first index, so passing several stops in
    // one drag doesn't add up.
    preview.show(moveGradientStop(fill, dragged.index, to).fill);
  };
  const release = (event: PointerEvent) => {
    if (!dragged) return;
    // A press that ends where it began keeps this exact value. A stop at 33.33 would otherwise
    // jump to the whole percentage under the pointer.
    const start = stopPercents(fill.stops)[dragged.index];
    // The last moves may not have been drawn yet, so the place of the release counts.
    const to = event.clientX === dragged.from ? start : percentAt(event);
    preview.flush();
    setDragged(null);
    if (to !== undefined && to !== start) latest.current.onMove(to);
    preview.end();
  };
  return (
    <div
      ref={bar}
      className="gradient-bar"
      style={{ background: barPaint(shown.fill, colorValues) }}
      data-info-title={words.track.title}
      data-info={words.track.info}
      data-info-keys={encodeInfoRows(words.track.rows)}
      onClick={(event) => event.target === event.currentTarget && onAdd(event, percentAt(event))}
      onPointerMove={drag}
      onPointerUp={release}
    >
      {shown.fill.stops.map((stop, index) => (
        <button
          key={index}
          type="button"
          role="slider"
          className={index === shown.index ? 'gradient-stop is-selected' : 'gradient-stop'}
          style={{ left: `${percents[index]}%`, '--paint': paintOf(stop.color, colorValues) }}
          aria-label={words.stop(index + 1)}
          aria-valuemin={0}
          aria-valuemax={100}
          aria-valuenow={percents[index]}
          data-keeps-keys=""
          data-info-title={words.handle.title(index + 1)}
          data-info={words.handle.info}
          data-info-keys={encodeInfoRows(words.handle.rows)}
          onFocus={() => onSelect(index)}
          onBlur={onLeave}
          onPointerDown={(event) => {
            if (event.button !== 0) return;
            // onMove works on the selected stop, so the one that is dragged has to be selected by
            // the time of the release.
            onSelect(index);
            setDragged({ index, from: event.clientX, to: percents[index]! });
            // The moves and the release still reach the handle, and bubble to the bar, when the
            // pointer leaves both.
            event.currentTarget.setPointerCapture(event.pointerId);
          }}
          onDoubleClick={onEditColor}
          onKeyDown={(event) => {
            usesKeys.current = true;
            stopKey(event, percents[index]!, latest.current.onMove, onRemove);
          }}
        />
      ))}
    </div>
  );
}

function barPaint(fill: Gradient, colorValues: GradientFillProps['colorValues']): string {
  const stops = fill.stops.map((stop) => ({ ...stop, color: paintOf(stop.color, colorValues) ?? stop.color }));
  // The bar is drawn as a linear gradient at 90 degrees, whatever type and angle the fill has. Its
  // positions are turned back from percentages before fillCss reads them.
  return fillCss(gradientOfPercent({ type: 'linear', angle: 90, stops })).image ?? '';
}

function stopKey(event: KeyboardEvent, at: number, move: (to: number) => void, remove: () => void): void {
  const step = event.shiftKey ? 10 : 1;
  // These may lie outside the bar: at 95, Shift with ArrowRight gives 105. They are limited below
  // for the comparison, and again in moveGradientStop.
  const targets: Readonly<Record<string, number>> = {
    ArrowLeft: at - step,
    ArrowDown: at - step,
    ArrowRight: at + step,
    ArrowUp: at + step,
    Home: 0,
    End: 100,
  };
  const to = targets[event.key];
  // Checked first, so these two keys remove the stop with modifiers too. Arrows, Home and End with
  // Alt, Control or Meta are left alone, like keys that have no target.
  if (event.key === 'Delete' || event.key === 'Backspace') remove();
  else if (to === undefined || event.altKey || event.ctrlKey || event.metaKey) return;
  else if (Math.min(100, Math.max(0, to)) !== at) move(to);
  // Also reached when nothing moves: ArrowRight at 100 is still used up here.
  event.preventDefault();
  takeKey(event);
}
