/** The numbers of the step as curves. Keyframes are dragged in time and value at once, and moves shaped by their handles. */
import type { AnimationTarget } from '@velmora/core/animation/records';
import { animationValueBounds } from '@velmora/core/animation/target-values';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import { type CSSProperties, useContext, useRef, useState } from 'react';
import { useStore } from 'zustand';
import { madeByKeys } from '../../../kit/focus/press-handling.ts';
import { numberText } from '../../../kit/fields/number-text.ts';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';
import { valuesBefore } from '../../plans/animation/steps/spans.ts';
import { chooseKeyframes, chosenKeyframes, toggleKeyframe } from '../chosen-keyframes.ts';
import { nameOfTarget } from '../curve-row.tsx';
import { openKeyframeMenu } from '../keyframe-menu.ts';
import { goToKeyframe } from '../keyframe-presses.ts';
import { BeginDragContext, panelDrag } from '../panel-drags.ts';
import type { ShownStep } from '../shown-step.ts';
import type { ObjectRows } from '../step-rows.ts';
import { valueForm, writtenSeconds, writtenValue } from '../value-form.ts';
import { type GraphHandle, graphBezierHandles } from './bezier-handles.ts';
import { graphHandlePress, graphKeyframePress } from './graph-presses.ts';
import { type GraphLine, useGraphLines } from './graph-lines.ts';
import { type GraphMode, graphValueRange, type ValueRange } from './plot.ts';

export interface TimelineGraphProps {
  readonly shown: ShownStep;
  readonly rows: readonly ObjectRows[];
  /**
   * The time that the width of the plot stands for.
   */
  readonly seconds: number;
  readonly mode: GraphMode;
  /**
   * A reason disables the keyframes and handles of that object, while its lines stay drawn.
   */
  readonly reasonOf: (objectId: string) => string | undefined;
}

/**
 * The buttons list all lines, but the plot and its scale get only those that are graphed. Pressing
 * a button thus shows one line at its own scale, and pressing it again brings back the rest.
 */
export function TimelineGraph({ shown, rows, seconds, mode, reasonOf }: TimelineGraphProps) {
  // The key is kept rather than the line, as lines are made anew when curves change.
  const [alone, setAlone] = useState<string | null>(null);
  const lines = useGraphLines(shown, rows, seconds, mode);
  // If the line has gone, for instance with its object's row, nothing is found and all lines are
  // shown again.
  const single = lines.find(({ key }) => key === alone);
  const graphed = single ? [single] : lines;
  const range = useKeptRange(graphed);
  const words = text.timeline.graph;
  // Must stay below the hooks, which have to run in every render. The lookup of the first line
  // further down relies on it.
  if (lines.length === 0) return <p className="timeline-empty">{words.empty}</p>;
  // There is room for the object's name or for that of its property.
  const isOfOne = lines.every(({ object }) => object.id === lines[0]!.object.id);
  return (
    <div className="timeline-graph">
      <div className="timeline-lines" role="group" aria-label={words.curves}>
        {lines.map(({ key, object, curve, color }) => (
          <button
            key={key}
            type="button"
            className={single && key !== alone ? 'is-quiet' : ''}
            style={{ '--series': color }}
            aria-pressed={key === alone}
            data-info-title={words.curve.title(objectDisplayName(object), nameOfTarget(curve, object))}
            data-info={words.curve.info}
            onClick={() => setAlone(key === alone ? null : key)}
          >
            <span>
              {isOfOne
                ? nameOfTarget(curve, object)
                : words.curve.title(objectDisplayName(object), nameOfTarget(curve, object))}
            </span>
          </button>
        ))}
      </div>
      <GraphPlotArea shown={shown} lines={graphed} seconds={seconds} range={range} mode={mode} reasonOf={reasonOf} />
    </div>
  );
}

/** The scale stays while something is held: else the curve would run from under the pointer. */
function useKeptRange(lines: readonly GraphLine[]): ValueRange {
  // Read from the store that all drags of the panel share, so the scale stays for those outside
  // the graph too.
  const isHeld = useStore(panelDrag, (drag) => drag.isHeld);
  const next = graphValueRange(
    lines.map(({ plot }) => plot),
    ({ target }) => isFraction(target),
  );
  const [kept, setKept] = useState(next);
  // Setting state while rendering makes React render again at once. The range is a new object each
  // time, so its numbers are compared: without that this would never settle.
  if (!isHeld && (kept.low !== next.low || kept.high !== next.high)) setKept(next);
  // The new range is used directly when nothing is held, and the kept one is the last from before
  // the hold.
  return isHeld ? kept : next;
}

/**
 * Only bounds of exactly 0 and 1 count. The answer sets how much room a flat line gets.
 */
function isFraction({ parameter }: AnimationTarget): boolean {
  const bounds = animationValueBounds(parameter);
  return bounds?.minimum === 0 && bounds.maximum === 1;
}

interface PlotAreaProps extends Omit<TimelineGraphProps, 'rows'> {
  readonly lines: readonly GraphLine[];
  readonly range: ValueRange;
}

/** The drawing has units of its own, and is stretched to its box. */
const UNITS = 1000;

/**
 * Lines, grid and arms are drawn in an image that is stretched to the box. Keyframes, handles and
 * numbers are elements laid over it by percentages, so they keep their shape. Both use the same
 * two scales, which is what keeps a keyframe on its line.
 */
function GraphPlotArea({ shown, lines, seconds, range, mode, reasonOf }: PlotAreaProps) {
  const begin = useContext(BeginDragContext);
  const area = useRef<HTMLDivElement>(null);
  const chosen = useStore(chosenKeyframes, ({ ids }) => ids);
  const { low, high } = range;
  // In percent of the width: second 1 of 4 is at 25.
  const across = (time: number): number => (time / seconds) * 100;
  // The highest value is at the top: with a range from 0 to 1, 0.25 is at 75 percent.
  const down = (value: number): number => ((high - value) / (high - low)) * 100;
  const place = ({ time, value }: { readonly time: number; readonly value: number }): CSSProperties => ({
    left: `${across(time)}%`,
    top: `${down(value)}%`,
  });
  // From percent to units of the drawing, so 25 becomes 250.00.
  const units = (percent: number): string => ((percent * UNITS) / 100).toFixed(2);
  const pointOf = ({ time, value }: { readonly time: number; readonly value: number }): string =>
    `${units(across(time))} ${units(down(value))}`;
  const levels = levelsOf(range);
  // Handles stand at values, so there are none on a graph of speeds.
  const handles = mode === 'value' ? handlesOf(shown, lines, chosen) : [];
  // As soon as one line has a chosen keyframe, the lines without any are drawn quietly.
  const isAnyChosen = lines.some(({ curve }) => curve.keyframes.some(({ id }) => chosen.has(id)));
  // What presses on keyframes and handles have in common. The box is asked for only when a press
  // needs it, by which time the element exists.
  const press = { area: () => area.current!.getBoundingClientRect(), range, seconds, mode, lines, begin };
  const words = text.timeline.graph;
  return (
    <div ref={area} className="timeline-plot" role="group" aria-label={words.area}>
      <svg viewBox={`0 0 ${UNITS} ${UNITS}`} preserveAspectRatio="none" aria-hidden="true">
        {levels.map((level) => (
          <path key={level} className="grid" d={`M0 ${units(down(level))}H${UNITS}`} />
        ))}
        {lines.map(({ key, plot, curve, color }) => {
          // Asks the curve, not the plot, whether one of its keyframes is chosen.
          const isQuiet = isAnyChosen && !curve.keyframes.some(({ id }) => chosen.has(id));
          const style = { '--series': color };
          return (
            <path
              key={key}
              className={isQuiet ? 'line is-quiet' : 'line'}
              style={style}
              d={`M${plot.points.map(pointOf).join('L')}`}
            />
          );
        })}
        {handles.map(({ handle }) => (
          <path
            key={`${handle.owner} ${handle.end}`}
            className="arm"
            d={`M${pointOf(handle.anchor)}L${pointOf(handle.point)}`}
          />
        ))}
      </svg>
      {levels.map((level) => (
        <span key={level} className="timeline-level" style={{ top: `${down(level)}%` }}>
          {levelText(level, lines)}
        </span>
      ))}
      {lines.map(({ key, ...line }) => (
        <GraphKeyframes
          key={key}
          line={{ key, ...line }}
          chosen={chosen}
          place={place}
          reason={reasonOf(line.object.id)}
          onPress={(event, id) => graphKeyframePress(event, { ...press, pressed: { curve: line.curve, id } })}
        />
      ))}
      {handles.map(({ handle, line }) => (
        <button
          key={`${handle.owner} ${handle.end}`}
          type="button"
          tabIndex={-1}
          className="timeline-handle"
          style={place(handle.point)}
          aria-label={handleName(handle, line)}
          data-info={words.handle.info}
          data-info-title={handleName(handle, line)}
          disabled={reasonOf(line.object.id) !== undefined}
          onPointerDown={(event) => graphHandlePress(event, { ...press, handle, curve: line.curve })}
        />
      ))}
    </div>
  );
}

function handleName({ owner, end }: GraphHandle, { object, curve }: GraphLine): string {
  const { label, start } = text.timeline.graph.handle;
  const name = objectDisplayName(object);
  // No keyframe stands before the first move.
  return end === 0 && owner === curve.keyframes[0]?.id ? start(name) : label(name, end);
}

interface GraphKeyframesProps {
  readonly line: GraphLine;
  readonly chosen: ReadonlySet<string>;
  /**
   * Comes from the plot area, so the buttons follow the scale of the lines.
   */
  readonly place: (point: { readonly time: number; readonly value: number }) => CSSProperties;
  readonly reason: string | undefined;
  readonly onPress: (event: React.PointerEvent, id: string) => void;
}

/**
 * Places come from the keyframes of the plot, whose values are numbers on the graph's scale. The
 * curve supplies the target by which a keyframe is chosen and opened in the menu.
 */
function GraphKeyframes({ line, chosen, place, reason, onPress }: GraphKeyframesProps) {
  const { object, curve, plot, color } = line;
  const words = text.timeline.graph;
  const [name, parameter] = [objectDisplayName(object), nameOfTarget(curve, object)];
  // The form depends on the type of the object as well as on the curve, and writes the value in
  // the label.
  const form = valueForm(curve, object.type);
  return plot.keyframes.map(({ id, time, value }) => {
    const reference = { target: curve.target, keyframeId: id };
    return (
      <button
        key={id}
        type="button"
        className="timeline-point"
        style={{ ...place({ time, value }), '--series': color }}
        data-keyframe={id}
        aria-pressed={chosen.has(id)}
        aria-label={words.keyframe(name, parameter, writtenSeconds(time), writtenValue(value, form))}
        data-info-title={text.timeline.keyframe.infoTitle(parameter)}
        data-info={words.keyframeInfo}
        data-info-keys={encodeInfoRows(words.keyframeRows)}
        data-info-reason={reason}
        disabled={reason !== undefined}
        onPointerDown={(event) => onPress(event, id)}
        onClick={(event) => {
          // A press with the pointer has been dealt with by onPointerDown, and its click by the
          // drag. Taking the click that follows here too would toggle a keyframe twice with shift
          // held.
          if (!madeByKeys(event.nativeEvent)) return;
          if (event.shiftKey) toggleKeyframe(reference);
          else {
            // The same two steps as a click with the pointer, so the keyboard gives the same
            // result.
            chooseKeyframes([reference]);
            goToKeyframe(reference);
          }
        }}
        onContextMenu={(event) => openKeyframeMenu(event, reference)}
      />
    );
  });
}

/**
 * Goes through the chosen keyframes of each line and gathers the handles around them, each with
 * the line whose curve and colour it belongs to.
 */
function handlesOf(
  { slide, step, scene }: ShownStep,
  lines: readonly GraphLine[],
  chosen: ReadonlySet<string>,
): readonly { readonly handle: GraphHandle; readonly line: GraphLine }[] {
  // The first move of a curve starts from the value before the step, which isn't in the curve
  // itself.
  const before = valuesBefore(slide, step.id, scene);
  const found = new Map<string, { readonly handle: GraphHandle; readonly line: GraphLine }>();
  for (const line of lines) {
    if (line.curve.point) continue; // one easing shapes all its axes
    for (const { id } of line.curve.keyframes) {
      if (!chosen.has(id)) continue;
      for (const handle of graphBezierHandles(line.curve, before(line.curve.target), id)) {
        // Owner and end are also the key of the rendered elements, so a pair that is found again
        // replaces the earlier one and keys stay unique.
        found.set(`${handle.owner} ${handle.end}`, { handle, line });
      }
    }
  }
  return [...found.values()];
}

/** Round numbers at which the graph has a line: three or four. */
function levelsOf({ low, high }: ValueRange): readonly number[] {
  // The power of ten at or below a third of the range. For 0 to 1 that is 0.1.
  const decade = 10 ** Math.floor(Math.log10((high - low) / 3));
  // Takes the smallest step that fits at most four times. For 0 to 1, 0.1 fits ten times and 0.2
  // five times, so it is 0.5, with levels at 0, 0.5 and 1. The last candidate fits fewer than
  // three times, so the fallback is there for the type.
  const step = [1, 2, 5, 10].map((each) => each * decade).find((each) => (high - low) / each <= 4) ?? decade * 10;
  // Counted in steps from zero, so levels are multiples of the step even if the range starts
  // between two.
  const first = Math.ceil(low / step);
  const count = Math.floor(high / step) - first + 1;
  // Rounding removes the remainders of binary fractions: three times 0.1 would otherwise be
  // 0.30000000000000004, which also serves as a key.
  return Array.from({ length: Math.max(0, count) }, (_, index) => Math.round((first + index) * step * 1e6) / 1e6);
}

/** As the fields show it. Lines that are written in different ways share the plain number. */
function levelText(level: number, lines: readonly GraphLine[]): string {
  // One line alone has no others to differ from and uses its own form. Without a form for the
  // first line the plain number is written.
  const [form, ...others] = lines.map(({ curve, object }) => valueForm(curve, object.type));
  return numberText(form && others.every((each) => each?.unit === form.unit) ? form.shown(level) : level, 2);
}
